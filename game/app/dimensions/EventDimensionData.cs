namespace Stellan.Beta;

/// <summary>An event's world: its stages, its first quest, its stamp card and its screens.</summary>
public sealed class EventDimensionData : AbstractDimensionData
{
    /// <summary>The stages that can be fought only while the event lasts.</summary>
    [Authored] public List<GameStageDefinition> stages = [];

    /// <summary>Leads through the event's first steps.</summary>
    [Authored] public AbstractQuestAsset? tutorial;

    /// <summary>The card that is stamped while the event lasts.</summary>
    [Authored(Required = true)] public StampAsset stamp;

    /// <summary>Goods among its packs that cost nothing.</summary>
    [Authored] public ProductAsset? gift;

    /// <summary>The screen on which the event's levels are chosen; none when left out.</summary>
    [Authored] public Lazy<UIEventSectorDisplay?>? sectorDisplay;

    /// <summary>Clears levels without a battle.</summary>
    [Authored] public Lazy<UIEventSectorInstantClearPopup?>? sectorInstantClearPopup;

    /// <summary>The screen of the event's levels, one above the other; none when left out.</summary>
    [Authored] public Lazy<UITowerDisplay?>? towerPopup;

    /// <summary>The screen of what the event's tokens buy; none when left out.</summary>
    [Authored] public Lazy<UIEventStorePopup?>? storePopup;

    /// <summary>The screen of the event's quests; none when left out.</summary>
    [Authored] public Lazy<UIEventQuestPopup?>? eventQuestPopup;

    /// <summary>The screen of the event's packs; none when left out.</summary>
    [Authored] public Lazy<UIEventPackagePopup?>? packagePopup;

    /// <summary>A stamp or the free goods can be taken.</summary>
    public bool HasGift => stamp.IsConsumable || gift != null && DataHub.Products[gift]?.IsPurchasable == true;

    /// <summary>Lanes leave its stages, and all that was won there is forgotten.</summary>
    public override void Renew()
    {
        if (stages.Count > 0)
        {
            foreach (var slot in GameSlotFactory.Instance.Instances.Values)
                if (slot.HasStage && stages.Exists(s => s.Id == slot.StageId)) slot.ResetStageLevel();
            foreach (var stage in GameStageFactory.Instance.Instances.Values)
                if (stages.Contains(stage.Definition)) stage.ResetAllSaveData(SettingHub.I.Dimension.stageResetData);
        }
        if (tutorial != null && StellanManager.I.Quest.TryGetValue(tutorial.Id, out var quest)) quest.Reset();
    }

    public override AbstractDimension GetScript(DimensionAssetInstance instance) => new EventDimension(instance, this);

    public void OpenSectorDisplay(GameStageDefinition gameStage) => Open(sectorDisplay, t => UIEventSectorDisplay.Open(new UIEventSectorRegistry(t, gameStage)));

    public void OpenSectorInstantClearPopup(GameStage gameStage, int level) =>
        Open(sectorInstantClearPopup, t => UIEventSectorInstantClearPopup.Open(new UIEventSectorInstantClearRegistry(t, gameStage, level)));

    public void OpenTowerDisplay() => Open(towerPopup, static t => UITowerDisplay.Open(new UITowerRegistry(t)));

    public void OpenStorePopup(string description) => Open(storePopup, t => UIEventStorePopup.Open(new UIEventStoreRegistry(t, description)));

    public void OpenStampPopup() => SettingHub.I.UI.OpenStampPopup(stamp);

    public void OpenEventPopup() => Open(eventQuestPopup, static t => UIEventQuestPopup.Open(new UIEventQuestRegistry(t)));

    public void OpenPackagePopup() => Open(packagePopup, static t => UIEventPackagePopup.Open(new UIEventPackageRegistry(t)));

    /// <summary>What the event has no template for says that it comes later.</summary>
    private static void Open<T>(Lazy<T?>? template, Action<SceneObject> open) where T : Component
    {
        if (template?.Value is { } canvas) open(canvas.Owner);
        else UIMessageOverlay.ShowRefusal(SettingHub.I.UI.underConstructionMsgKey);
    }
}

namespace Stellan.Beta;

/// <summary>Data of an event's world: its stages, first quest, stamp card and screens.</summary>
public sealed class EventDimensionData : AbstractDimensionData
{
    /// <summary>The stages that are available only during the event.</summary>
    [Authored] public List<GameStageDefinition> stages = [];

    /// <summary>The quest that introduces the event.</summary>
    [Authored] public AbstractQuestAsset? tutorial;

    /// <summary>The stamp card of the event.</summary>
    [Authored(Required = true)] public StampAsset stamp;

    /// <summary>The free product among the event's packs.</summary>
    [Authored] public ProductAsset? gift;

    /// <summary>The screen for choosing the event's levels; none if left out.</summary>
    [Authored] public Lazy<UIEventSectorDisplay?>? sectorDisplay;

    /// <summary>The popup for clearing levels without a battle; none if left out.</summary>
    [Authored] public Lazy<UIEventSectorInstantClearPopup?>? sectorInstantClearPopup;

    /// <summary>The screen that shows the event's levels as a tower; none if left out.</summary>
    [Authored] public Lazy<UITowerDisplay?>? towerPopup;

    /// <summary>The screen on which the event's tokens are spent; none if left out.</summary>
    [Authored] public Lazy<UIEventStorePopup?>? storePopup;

    /// <summary>The screen of the event's quests; none if left out.</summary>
    [Authored] public Lazy<UIEventQuestPopup?>? eventQuestPopup;

    /// <summary>The screen of the event's packs; none if left out.</summary>
    [Authored] public Lazy<UIEventPackagePopup?>? packagePopup;

    /// <summary>Whether the player can take a stamp's reward or the free product.</summary>
    public bool HasGift => stamp.IsConsumable || gift != null && DataHub.Products[gift]?.IsPurchasable == true;

    /// <summary>Sends the lanes away from the event's stages and resets the stages and the first quest.</summary>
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

    /// <summary>Opens a screen. If the event has no template for it, shows a message that it will come later.</summary>
    private static void Open<T>(Lazy<T?>? template, Action<SceneObject> open) where T : Component
    {
        if (template?.Value is { } canvas) open(canvas.Owner);
        else UIMessageOverlay.ShowRefusal(SettingHub.I.UI.underConstructionMsgKey);
    }
}

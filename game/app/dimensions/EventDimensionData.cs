namespace Stellan.Beta;

/// <summary>An event's world: its stages, its first quest, its stamp card and its screens.</summary>
public sealed class EventDimensionData : AbstractDimensionData
{
    /// <summary>The event's own stages.</summary>
    [Authored] public List<GameStageDefinition> stages = [];

    /// <summary>Leads through the event's first steps.</summary>
    [Authored] public AbstractQuestAsset? tutorial;

    /// <summary>The event's card.</summary>
    [Authored(Required = true)] public StampAsset? stamp;

    /// <summary>The event's stage.</summary>
    [Authored] public Lazy<UIEventSectorDisplay?>? sectorDisplay;

    /// <summary>Clears levels without a battle.</summary>
    [Authored] public Lazy<UIEventSectorInstantClearPopup?>? sectorInstantClearPopup;

    /// <summary>The event's tower.</summary>
    [Authored] public Lazy<UITowerDisplay?>? towerPopup;

    /// <summary>The event's shop.</summary>
    [Authored] public Lazy<UIEventStorePopup?>? storePopup;

    /// <summary>The event's quests.</summary>
    [Authored] public Lazy<UIEventQuestPopup?>? eventQuestPopup;

    /// <summary>The event's offers.</summary>
    [Authored] public Lazy<UIEventPackagePopup?>? packagePopup;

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

    public void OpenSectorDisplay(GameStageDefinition gameStage) => UIEventSectorDisplay.Open(new UIEventSectorRegistry(Template(sectorDisplay), gameStage));

    public void OpenSectorInstantClearPopup(GameStage gameStage, int level) =>
        UIEventSectorInstantClearPopup.Open(new UIEventSectorInstantClearRegistry(Template(sectorInstantClearPopup), gameStage, level));

    public void OpenTowerDisplay() => UITowerDisplay.Open(new UITowerRegistry(Template(towerPopup)));

    public void OpenStorePopup(string description) => UIEventStorePopup.Open(new UIEventStoreRegistry(Template(storePopup), description));

    public void OpenStampPopup() => UIStampPopup.Open(new UIStampRegistry(stamp!.PopupTemplate!.Owner, stamp));

    public void OpenEventPopup() => UIEventQuestPopup.Open(new UIEventQuestRegistry(Template(eventQuestPopup)));

    public void OpenPackagePopup() => UIEventPackagePopup.Open(new UIEventPackageRegistry(Template(packagePopup)));

    private static SceneObject Template<T>(Lazy<T?>? template) where T : Component =>
        template?.Value?.Owner ?? throw new InvalidOperationException($"The event has no template for {typeof(T).Name}");
}

namespace Stellan.Beta;

/// <summary>At its highest level, unless another one is meant.</summary>
public readonly record struct UISectorRegistry(SceneObject Prefab, SectorType type, int? level = null) : IUICanvasRegistry;

/// <summary>A special place with its levels. The player climbs them one by one, by hand or by itself, and clears again at once what was won.</summary>
public sealed class UISectorDisplay : LevelDisplay<UISectorDisplay, UISectorRegistry>
{
    /// <summary>Show what the player has of the fee, and of the key that an advert needs.</summary>
    [Authored(Required = true)] public CurrencyContextHolder feeContextHolder, advertsiementContextHolder;

    /// <summary>The plain place and its deeper one.</summary>
    [Authored(Required = true)] public TabGroup tabGroup;

    /// <summary>The captions of the tabs.</summary>
    [Authored] public RectShape? sanctumTypeTab, hallTypeTab;

    /// <summary>Lets guides point at the deeper place's tab.</summary>
    [Authored] public UIGuideOverlayTracker? deepTabTracker;

    /// <summary>Gets what a hall's level pays, to name it with what the player has: the next level pays something else.</summary>
    [Authored(Required = true)] public CurrencyContextHolder stockContextHolder;

    /// <summary>What only that place shows.</summary>
    [Authored] public RectShape[] sanctumObjects = [], sanctumNightmareObjects = [], hallObjects = [], hallNightmareObjects = [], mineObjects = [];

    static UISectorDisplay() => World.Resetting += static () => IsValid = false;

    /// <summary>It is open.</summary>
    public static bool IsValid { get; private set; }

    public SectorType SectorType { get; private set; } = SectorType.Unknown;

    private bool IsHall => Registry.type is SectorType.Hall or SectorType.HallNightmare;

    private bool IsSanctum => Registry.type is SectorType.Sanctum or SectorType.SanctumNightmare;

    public void OpenTrialDetail()
    {
        if (IsActive && TrialEntrance.Test(GameStageLevel, true)) SettingHub.I.UI.OpenTrialDetailDisplay(GameStageLevel);
    }

    /// <summary>Clears the level again without a battle: for its fee, else for an advert.</summary>
    public void OpenInstantClear() => OpenInstantClear(GameStageLevel);

    /// <summary>The same, but whoever stands before a level that he has yet to win gets the one below it.</summary>
    public void OpenBestInstantClear() => OpenInstantClear(GameStageLevel.GetLevelToCollect());

    /// <summary>Leads to the milestones of the place that was opened; its deeper one has none of its own. They stand between status bar and menu, and would open behind this screen and whatever led here.</summary>
    public void OpenTrialBattlepass()
    {
        if (!IsActive) return;
        var (type, back) = (Registry.type, SectorType);
        PingSystem.Ping(this, new UICanvasDisposeRequest(CanvasType.Display));
        SettingHub.I.UI.OpenTrialBattlepassDisplay(type, back);
    }

    /// <summary>0 is the plain place, any other the deeper one.</summary>
    public void ChangeGameStage(int tabIndex)
    {
        if (!IsHall && !IsSanctum) return;
        bool isPlain = tabIndex == 0;
        var type = IsHall ? isPlain ? SectorType.Hall : SectorType.HallNightmare : isPlain ? SectorType.Sanctum : SectorType.SanctumNightmare;
        // The tabs name their first choice when they appear: the level that was asked for stays.
        if (type != SectorType) SetGameStage(type);
    }

    protected override void ConstructDisplay()
    {
        base.ConstructDisplay();
        activateAction += static () => IsValid = true;
        deactivateAction += static () => IsValid = false;
        launchAction += () =>
        {
            // The tabs say nothing when theirs is chosen already.
            SetGameStage(Registry.type);
            if (deepTabTracker != null) deepTabTracker.type = IsHall ? TrackerType.SectorHall2Tab : TrackerType.SectorSanctum2Tab;
            if (IsHall || IsSanctum) tabGroup.Select(Registry.type is SectorType.HallNightmare or SectorType.SanctumNightmare ? 1 : 0);
            if (Registry.level is { } level) ToLevel(level);
        };
    }

    protected override bool CanGoOn(GameStageLevel level) => TrialEntrance.CanGoOn(level);

    protected override void SetLevel()
    {
        base.SetLevel();
        feeContextHolder.SetContext(GameStageLevel.GetEnteringCurrency());
        stockContextHolder.Owner.ActiveSelf = IsHall;
        if (IsHall) stockContextHolder.SetContext(GameStageLevel.GetVictoryOnRetryRewards(true)?.FirstOrDefault()?.Currency);
    }

    private void OpenInstantClear(GameStageLevel level)
    {
        if (!IsActive || !TrialEntrance.TestCleared(level) || !TrialEntrance.Test(level, true)) return;
        var router = SettingHub.I.UI;
        if (level.EnoughEnteringFee()) router.OpenSectorInstantClearPopup(Registry.type, GameStage!.Definition, level.StageLevel);
        else router.OpenSectorInstantClearAdvertisementPopup(Registry.type, GameStage!.Definition, level.StageLevel);
    }

    private static GameStageDefinition? Find(SectorType type)
    {
        var settings = SettingHub.I.GameStage;
        return type switch
        {
            SectorType.Mine => settings.mine,
            SectorType.Hall => settings.hall,
            SectorType.Sanctum => settings.sanctum,
            SectorType.HallNightmare => settings.hallNightmare,
            SectorType.SanctumNightmare => settings.sanctumNightmare,
            _ => null,
        };
    }

    private void SetGameStage(SectorType type)
    {
        SectorType = type;
        ToggleAutoStart(false);
        if (Find(type) is not { } definition) return;
        SetDisplay();
        Show(definition);
        if (SettingHub.I.GameStage.TryGetAdvertisementFee(definition, out var key)) advertsiementContextHolder.SetContext(key);
    }

    private void SetDisplay()
    {
        ProjectManager.I.GameStage.ToggleSectorAlert(SectorType, false);
        Show(sanctumObjects, SectorType.Sanctum);
        Show(sanctumNightmareObjects, SectorType.SanctumNightmare);
        Show(hallObjects, SectorType.Hall);
        Show(hallNightmareObjects, SectorType.HallNightmare);
        Show(mineObjects, SectorType.Mine);
        tabGroup.Owner.ActiveSelf = IsHall || IsSanctum;
        if (hallTypeTab != null) hallTypeTab.Owner.ActiveSelf = IsHall;
        if (sanctumTypeTab != null) sanctumTypeTab.Owner.ActiveSelf = IsSanctum;
    }

    private void Show(RectShape[] shapes, SectorType type)
    {
        foreach (var shape in shapes) shape.Owner.ActiveSelf = SectorType == type;
    }
}

namespace Stellan.Beta;

/// <summary>
/// The parameters of a special place's screen. Without a level, it opens at the highest one. If a shown place is given, its tab is open
/// first, instead of that of the type.
/// </summary>
public readonly record struct UISectorRegistry(SceneObject Prefab, SectorType type, int? level = null, SectorType? shown = null) : IUICanvasRegistry;

/// <summary>
/// Shows a special place with its levels. The player wins them one by one, by hand or automatically, and can clear won levels again without
/// a battle.
/// </summary>
public sealed class UISectorDisplay : LevelDisplay<UISectorDisplay, UISectorRegistry>
{
    /// <summary>Show how much the player has of the currency for the fee, and of the keys that adverts need.</summary>
    [Authored(Required = true)] public CurrencyContextHolder feeContextHolder, advertsiementContextHolder;

    /// <summary>The tabs of the normal place and its deeper one.</summary>
    [Authored(Required = true)] public TabGroup tabGroup;

    /// <summary>Captions of the tabs in the sanctum and in the hall.</summary>
    [Authored] public RectShape? sanctumTypeTab, hallTypeTab;

    /// <summary>Lets guides point at the deeper place's tab.</summary>
    [Authored] public UIGuideOverlayTracker? deepTabTracker;

    /// <summary>
    /// Shows the currency that a hall's level pays and how much of it the player has, because every level pays another one.
    /// </summary>
    [Authored(Required = true)] public CurrencyContextHolder stockContextHolder;

    /// <summary>Objects that are shown only in the place after which they are named.</summary>
    [Authored] public RectShape[] sanctumObjects = [], sanctumNightmareObjects = [], hallObjects = [], hallNightmareObjects = [], mineObjects = [];

    static UISectorDisplay() => World.Resetting += static () => IsValid = false;

    /// <summary>Whether the screen is open.</summary>
    public static bool IsValid { get; private set; }

    public SectorType SectorType { get; private set; } = SectorType.Unknown;

    private bool IsHall => Registry.type is SectorType.Hall or SectorType.HallNightmare;

    private bool IsSanctum => Registry.type is SectorType.Sanctum or SectorType.SanctumNightmare;

    public void OpenTrialDetail()
    {
        if (IsActive && TrialEntrance.Test(GameStageLevel, true)) SettingHub.I.UI.OpenTrialDetailDisplay(GameStageLevel);
    }

    /// <summary>Opens the popup that clears the level again without a battle: for its fee, or else for an advert.</summary>
    public void OpenInstantClear() => OpenInstantClear(GameStageLevel);

    /// <summary>
    /// Does the same as <see cref="OpenInstantClear()"/>, but with the level below if the player hasn't won this one yet.
    /// </summary>
    public void OpenBestInstantClear() => OpenInstantClear(GameStageLevel.GetLevelToCollect());

    /// <summary>
    /// Opens the milestones of the place; the deeper place has none of its own. All displays are closed first, because the milestones lie
    /// between status bar and menu and would open behind them.
    /// </summary>
    public void OpenTrialBattlepass()
    {
        if (!IsActive) return;
        // The way back keeps the type, because that decides which milestones the button leads to. It may lead to a new object, because a
        // display that has been closed for long is destroyed.
        var here = Registry with { level = GameStageLevel.StageLevel, shown = SectorType };
        PingSystem.Ping(this, new UICanvasDisposeRequest(CanvasType.Display));
        SettingHub.I.UI.OpenTrialBattlepassDisplay(here.type, () => Open(here));
    }

    /// <summary>Called when a tab is chosen. Index 0 is the normal place, any other index the deeper one.</summary>
    public void ChangeGameStage(int tabIndex)
    {
        if (!IsHall && !IsSanctum) return;
        bool isPlain = tabIndex == 0;
        var type = IsHall ? isPlain ? SectorType.Hall : SectorType.HallNightmare : isPlain ? SectorType.Sanctum : SectorType.SanctumNightmare;
        // The tabs also report their first choice when they appear. This must not change the requested level.
        if (type != SectorType) SetGameStage(type);
    }

    protected override void ConstructDisplay()
    {
        base.ConstructDisplay();
        activateAction += static () => IsValid = true;
        deactivateAction += static () => IsValid = false;
        launchAction += () =>
        {
            var shown = Registry.shown ?? Registry.type;
            // The tabs report nothing if the right one is already chosen.
            SetGameStage(shown);
            if (deepTabTracker != null) deepTabTracker.type = IsHall ? TrackerType.SectorHall2Tab : TrackerType.SectorSanctum2Tab;
            if (IsHall || IsSanctum) tabGroup.Select(shown is SectorType.HallNightmare or SectorType.SanctumNightmare ? 1 : 0);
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

namespace Stellan.Beta;

public readonly record struct UIHallRegistry(SceneObject Prefab) : IUICanvasRegistry
{
    /// <summary>The currency that the player is looking for, if any.</summary>
    public Currency? Sought { get; init; }
}

public readonly record struct UIHallDetailRegistry(SceneObject Prefab, GameStage GameStage) : IUICanvasRegistry
{
    /// <summary>The level to show. When left out, it is the current one.</summary>
    public int? Level { get; init; }
}

/// <summary>
/// Lets the player choose a hall. Each level of a hall pays another currency, so the halls open at the level that pays what the player is
/// looking for.
/// </summary>
public sealed class UIHallPopup : AbstractUIPopupCanvas<UIHallPopup, UIHallRegistry>
{
    /// <summary>Template of the popup that shows the chosen hall.</summary>
    [Authored] public UIHallDetailPopup? detail;

    /// <summary>The halls.</summary>
    [Authored] public GameStageContextHolder[] halls = [];

    public void OpenDetail(GameStageContextHolder holder)
    {
        if (IsActive && detail != null && holder.GameStage is { } stage) UIHallDetailPopup.Open(new UIHallDetailRegistry(detail.Owner, stage) { Level = FindLevel(stage) });
    }

    protected override void ConstructPopup()
    {
        launchAction += Show;
        Listen<GameStageSaveDataChangedEvent>(OnStageChanged);
    }

    private void Show()
    {
        foreach (var hall in halls)
            if (hall.GameStage is { } stage) hall.SetContext(stage, FindLevel(stage) ?? stage.LevelIndex);
    }

    /// <summary>Updates the halls after a level has been won, because the next one pays another currency.</summary>
    private bool OnStageChanged(GameStageSaveDataChangedEvent message)
    {
        if (!Array.Exists(halls, h => h.GameStage?.Id == message.GameStageId)) return false;
        Show();
        return true;
    }

    /// <summary>
    /// Returns the highest level that pays the sought currency. Levels that have been won are preferred, because they can be won again.
    /// </summary>
    private int? FindLevel(GameStage stage) => Registry.Sought is not { } sought ? null : Enumerable.Range(0, stage.LevelMax + 1).Select(stage.Definition.GetLevel)
        .Where(l => l.victoryRewardsOnRetry?.Any(r => r.Currency?.Id == sought.Id) == true).OrderBy(static l => l.IsLevelCleared()).LastOrDefault()?.StageLevel;
}

/// <summary>Shows one of the halls.</summary>
public sealed class UIHallDetailPopup : AbstractUIPopupCanvas<UIHallDetailPopup, UIHallDetailRegistry>
{
    /// <summary>Provides the hall to everything below it.</summary>
    [Authored(Required = true)] public GameStageContextHolder contextHolder;

    /// <summary>
    /// Opens the popup that clears a level again without a battle: for the fee if the player has it, or else for an advert.
    /// </summary>
    public void OpenInstantClear()
    {
        if (!IsActive || contextHolder.Context?.TargetStageLevel is not { } level || !TrialEntrance.TestCleared(level) || !TrialEntrance.Test(level, true)) return;
        var (screens, hall) = (SettingHub.I.UI, Registry.GameStage.Definition);
        var type = hall == SettingHub.I.GameStage.hallNightmare ? SectorType.HallNightmare : SectorType.Hall;
        if (level.EnoughEnteringFee()) screens.OpenSectorInstantClearPopup(type, hall, level.StageLevel);
        else screens.OpenSectorInstantClearAdvertisementPopup(type, hall, level.StageLevel);
    }

    protected override void ConstructPopup()
    {
        launchAction += Show;
        Listen<GameStageSaveDataChangedEvent>(OnStageChanged);
    }

    private void Show() => contextHolder.SetContext(Registry.GameStage, Registry.Level ?? Registry.GameStage.LevelIndex);

    private bool OnStageChanged(GameStageSaveDataChangedEvent message)
    {
        if (message.GameStageId != Registry.GameStage.Id) return false;
        Show();
        return true;
    }
}

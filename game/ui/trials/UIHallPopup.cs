namespace Stellan.Beta;

public readonly record struct UIHallRegistry(SceneObject Prefab) : IUICanvasRegistry
{
    /// <summary>What the player is looking for, if anything.</summary>
    public Currency? Sought { get; init; }
}

public readonly record struct UIHallDetailRegistry(SceneObject Prefab, GameStage GameStage) : IUICanvasRegistry
{
    /// <summary>The present one when left out.</summary>
    public int? Level { get; init; }
}

/// <summary>Several halls to choose from. Each level pays something else: whoever looks for it finds the level that does.</summary>
public sealed class UIHallPopup : AbstractUIPopupCanvas<UIHallPopup, UIHallRegistry>
{
    /// <summary>Opens over the list for the hall that was chosen.</summary>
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

    /// <summary>A level was won from here, and the next one pays something else.</summary>
    private bool OnStageChanged(GameStageSaveDataChangedEvent message)
    {
        if (!Array.Exists(halls, h => h.GameStage?.Id == message.GameStageId)) return false;
        Show();
        return true;
    }

    /// <summary>The highest level that pays what is sought: of those that were won, for they can be won again, else the next one.</summary>
    private int? FindLevel(GameStage stage) => Registry.Sought is not { } sought ? null : Enumerable.Range(0, stage.LevelMax + 1).Select(stage.Definition.GetLevel)
        .Where(l => l.victoryRewardsOnRetry?.Any(r => r.Currency?.Id == sought.Id) == true).OrderBy(static l => l.IsLevelCleared()).LastOrDefault()?.StageLevel;
}

/// <summary>One of the halls.</summary>
public sealed class UIHallDetailPopup : AbstractUIPopupCanvas<UIHallDetailPopup, UIHallDetailRegistry>
{
    /// <summary>Shows the hall to everything below it.</summary>
    [Authored(Required = true)] public GameStageContextHolder contextHolder;

    /// <summary>Takes what a level pays that was won before, without a battle: for its fee, else for an advert.</summary>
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

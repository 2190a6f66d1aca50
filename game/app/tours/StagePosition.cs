namespace Stellan.Beta;

/// <summary>
/// A level of a stage, with the trials that stand in the way there. The trials are only looked up when the level changes, because battles
/// send many messages, and most levels are calculated anew for each request.
/// </summary>
internal sealed class StagePosition
{
    private GameStageLevel? _nextTrial, _trialAhead;
    private int _cleared;

    public GameStage? Stage { get; private set; }

    public GameStageLevel? Level { get; private set; }

    /// <summary>The trial that opens the stage. Null if it can't be fought now.</summary>
    public GameStageLevel? UnlockTrial =>
        Stage is { IsUnlocked: false } && GameStageUnlockFlowMonitor.Instance.GetDungeonUnlockTrial(Stage.Id, out var trial) ? IfOpen(trial) : null;

    /// <summary>The trial that leads to the next level. Null if there is none, or if it can't be fought now.</summary>
    public GameStageLevel? ProgressTrial => Stage is { IsUnlocked: true } ? IfOpen(_nextTrial) : null;

    /// <summary>The same trial, also for a party that a defeat has led back some levels, and that will meet the trial again.</summary>
    public GameStageLevel? TrialAhead => ProgressTrial ?? (Stage is { IsUnlocked: true } && Level!.IsLevelCleared() ? IfOpen(_trialAhead) : null);

    /// <summary>The trial that conquers the stage. Null if it can't be fought now.</summary>
    public GameStageLevel? ConquerTrial =>
        Stage is { IsUnlocked: true } && DungeonConquerTrialClearFlowMonitor.Instance.GetDungeonConquerTrial(Stage.Id, out var trial) ? IfOpen(trial) : null;

    /// <summary>
    /// The land that has to be conquered before this one, because lands are conquered in their order. Null if there is none.
    /// </summary>
    public GameStage? LandBefore
    {
        get
        {
            var order = DungeonConquerTrialClearFlowMonitor.Instance;
            if (Stage is not { IsUnlocked: true, IsConquered: false } || !order.GetDungeonConquerTrial(Stage.Id, out var trial) || IfOpen(trial) != null) return null;
            var next = order.SheetObjects.Select(static row => GameStageFactory.Instance.Instances[row.TargetStageId]).First(static land => !land.IsConquered);
            return next == Stage ? null : next;
        }
    }

    /// <summary>Returns the lowest level to which a party falls back if it is beaten at the given level and at those before.</summary>
    public static GameStageLevel FindRefuge(GameStageLevel level)
    {
        while (level.StageLevelPrev is var former && former < level.StageLevel) level = level.GetStage()!.Definition.GetLevel(former);
        return level;
    }

    /// <summary>Returns the trial if it can be fought now. Otherwise null.</summary>
    public static GameStageLevel? IfOpen(GameStageLevel? trial) => trial?.GetStage() is { IsUnlocked: true } && trial.IsLevelUnlocked() ? trial : null;

    /// <summary>
    /// Returns what a lane that goes to the stage has to win first. If a boss waits there, that is his trial, because the lane's page is
    /// only about him then.
    /// </summary>
    public static GameStageLevel FindGoal(GameStage stage)
    {
        var position = new StagePosition();
        position.MoveTo(stage, stage.LevelIndex);
        return position.ProgressTrial ?? position.Level!;
    }

    public void MoveTo(GameStage? stage, int level)
    {
        int cleared = stage?.LevelCleared ?? -1;
        if (stage == Stage && Level?.StageLevel == level && cleared == _cleared) return;
        (Stage, Level, _cleared) = (stage, stage?.Definition.GetLevel(level), cleared);
        (_nextTrial, _trialAhead) = (FindTrial(level), stage is { IsCleared: false } ? FindTrial(cleared) : null);
    }

    private GameStageLevel? FindTrial(int level) =>
        Stage != null && level >= 0 && DungeonProgressTrialClearFlowMonitor.Instance.GetDungeonProgressTrial(Stage.Id, level, out var trial) ? trial : null;
}

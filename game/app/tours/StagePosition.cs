namespace Stellan.Beta;

/// <summary>
/// A level of a stage, with the trials that stand in the way there. Most levels are worked out anew whenever they are
/// asked for, and battles send many messages: only another level is asked for.
/// </summary>
internal sealed class StagePosition
{
    private GameStageLevel? _nextTrial, _trialAhead;
    private int _cleared;

    public GameStage? Stage { get; private set; }

    public GameStageLevel? Level { get; private set; }

    /// <summary>Opens the stage.</summary>
    public GameStageLevel? UnlockTrial =>
        Stage is { IsUnlocked: false } && GameStageUnlockFlowMonitor.Instance.GetDungeonUnlockTrial(Stage.Id, out var trial) ? IfOpen(trial) : null;

    /// <summary>Leads to the next level.</summary>
    public GameStageLevel? ProgressTrial => Stage is { IsUnlocked: true } ? IfOpen(_nextTrial) : null;

    /// <summary>The same for a party that a defeat has led back some levels: it comes again.</summary>
    public GameStageLevel? TrialAhead => ProgressTrial ?? (Stage is { IsUnlocked: true } && Level!.IsLevelCleared() ? IfOpen(_trialAhead) : null);

    /// <summary>Conquers the stage.</summary>
    public GameStageLevel? ConquerTrial =>
        Stage is { IsUnlocked: true } && DungeonConquerTrialClearFlowMonitor.Instance.GetDungeonConquerTrial(Stage.Id, out var trial) ? IfOpen(trial) : null;

    /// <summary>Lands are conquered in their order: the one that comes first, while a finished one has to wait for it.</summary>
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

    /// <summary>Whoever is beaten at the level, and again and again at those before, falls back no further than to this one.</summary>
    public static GameStageLevel FindRefuge(GameStageLevel level)
    {
        while (level.StageLevelPrev is var former && former < level.StageLevel) level = level.GetStage()!.Definition.GetLevel(former);
        return level;
    }

    /// <summary>The trial, when it can be fought now.</summary>
    public static GameStageLevel? IfOpen(GameStageLevel? trial) => trial?.GetStage() is { IsUnlocked: true } && trial.IsLevelUnlocked() ? trial : null;

    /// <summary>What a lane that goes there has to win first. While a boss waits its page speaks of nothing else.</summary>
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

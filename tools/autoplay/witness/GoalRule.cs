using Corvane.Halcyte.FactorySheetTypes;

namespace Autoplay;

/// <summary>
/// Checks that the player can make progress with his goal: something about it must change while he plays. From the second day on, a goal
/// may also have to wait for the next day.
/// </summary>
public sealed class GoalRule(Witness witness) : Rule(witness)
{
    private const double MostMinutesAtFirst = 20, MostMinutes = 180, SecondsBetweenReadings = 2;

    private (string Goal, int Count, int Level, int Strength) _stand;
    private double _readAt, _idleSeconds;

    /// <summary>Keeps the progress, because a goal continues from one run to the next.</summary>
    public override void Begin() => _readAt = 0;

    public override void Look()
    {
        double passed = Clock.Seconds - _readAt;
        if (passed < SecondsBetweenReadings) return;
        _readAt += passed;
        if (ProjectManager.I.Guide.Current is not { IsAchieved: false } goal || goal.Asset.spec.data.IsSpent) return;
        bool isFirstDay = ProjectManager.I.ServerTime.UtcNow.Date == GameRun.FirstDay.Date;
        var stand = Describe(goal, isFirstDay);
        double most = isFirstDay ? MostMinutesAtFirst : MostMinutes;
        if (stand != _stand) (_stand, _idleSeconds) = (stand, 0);
        else if ((_idleSeconds += passed) > most * 60) Tell($"the goal {goal.AssetID} has stood for {most} minutes of play, and nothing of it moves");
    }

    /// <summary>Returns the land in which the goal has to be won; null for goals of other kinds.</summary>
    public static GameStage? FindLand(AbstractGuideData goal)
    {
        var land = (goal as ILandGoal)?.Land;
        return land == null ? null : GameStageFactory.Instance.Instances[land.Id];
    }

    private static (string, int, int, int) Describe(GuideAssetInstance goal, bool isFirstDay)
    {
        var data = goal.Asset.spec.data;
        var land = FindLand(data);
        return (goal.AssetID, goal.Value,
            land?.LevelCleared ?? (data is LevelUpPracticeGuideData { character: { } pupil } ? CharacterFactory.Instance.Instances[pupil.Id].Level : 0),
            // Some fights are for stronger parties, and say so. There, a higher score is progress, too.
            data is InvasionClearGuideData || (!isFirstDay && land != null && IsTooStrong(land.Definition.GetLevel(land.LevelMax))) ? Player.BestScore : 0);
    }

    private static bool IsTooStrong(GameStageLevel level) => level.RecommendedBattleScore > PartyWorth.ScoreAt(level, FreeLands.FindParty(level));
}

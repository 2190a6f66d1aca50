using Corvane.Halcyte.GameModes;

namespace Stellan.Beta;

/// <summary>The land to which a lane's party is called: it has nothing left to win where it is, or is beaten there and would win elsewhere.</summary>
public static class LaneDestination
{
    /// <summary>For less than so many times another party's score nobody changes lands.</summary>
    private const float Stronger = 1.1f;

    /// <summary>Part of what a beaten party's land pays while the player is away. For less, the victories elsewhere don't make up for that.</summary>
    private const float Worthwhile = 0.7f;

    /// <summary>With less than this part of what a land advises no better party would make up for it: there it would only lose.</summary>
    private const float LeastPart = 0.5f;

    private static IEnumerable<GameStage> Lands => SettingHub.I.GameStage.Lands;

    /// <summary>Null while the lane does well where it is.</summary>
    public static GameStage? Find(LaneProgress lane) => FindNext(lane) ?? FindBetter(lane);

    /// <summary>Where a party goes that has nothing left to win: the furthest open land where nobody fights and it isn't hopeless, or else where it is needed more than who fights there.</summary>
    public static GameStage? FindNext(LaneProgress lane) => !lane.IsLandDone ? null : Lands
        .Where(s => s is { IsUnlocked: true, IsCleared: false, Definition.mode: Tour } && (s.Slot == null ? IsWorthTry(lane, s.Definition.GetLevel(s.LevelIndex)) : IsNeeded(lane, LaneProgress.Of(s.Slot))))
        .Reverse().MinBy(static s => s.HasSlot);

    /// <summary>The furthest free land where the party would win, while it is beaten where nothing easier is left in its own. Whoever has won levels there isn't called to a land that pays much less.</summary>
    public static GameStage? FindBetter(LaneProgress lane) => lane.Wall is not { } wall || !lane.IsStuck && wall.StageLevel > 0 || lane.IsInReach(wall) ? null
        : Lands.LastOrDefault(s => s is { IsUnlocked: true, HasSlot: false, Definition.mode: Tour } && s.Definition.GetLevel(s.LevelIndex) is var there && lane.IsInReach(there)
            && (wall.StageLevel == 0 || FreeLands.PayOf(there) >= FreeLands.PayOf(wall) * Worthwhile));

    /// <summary>The party has won its land, and no free one is better for it. A swap with another lane would change nothing either: both go on earning what their lands pay.</summary>
    public static bool IsBestHere(LaneProgress lane) => lane.IsLandDone && FindNext(lane) == null && FreeLands.FindBest(lane.Slot) == null;

    private static bool IsWorthTry(LaneProgress lane, GameStageLevel level) => lane.ScoreAt(level) >= level.RecommendedBattleScore * LeastPart;

    /// <summary>The other party is too weak for the level that it fights for, and this one would win it.</summary>
    private static bool IsNeeded(LaneProgress lane, LaneProgress? other) => other is { IsBeaten: true, Wall: { } wall } && !other.IsInReach(wall)
        && lane.ScoreAt(wall) is var score && score > other.ScoreAt(wall) * Stronger && score >= wall.RecommendedBattleScore;
}

using Corvane.Halcyte.GameModes;

namespace Stellan.Beta;

/// <summary>The land to which a lane's party is called: it has nothing left to win where it is, or is beaten there and would win elsewhere.</summary>
public static class LaneDestination
{
    /// <summary>Part of what a beaten party's land pays while the player is away. For less, the victories elsewhere don't make up for that.</summary>
    private const float Worthwhile = 0.7f;

    private static IEnumerable<GameStage> Lands => SettingHub.I.GameStage.Lands;

    private static IEnumerable<LaneProgress> Lanes => GameSlotFactory.Instance.Tours.Where(static l => l.IsUnlocked).Select(LaneProgress.Of).OfType<LaneProgress>();

    /// <summary>Null while the lane does well where it is.</summary>
    public static GameStage? Find(LaneProgress lane) => FindNext(lane) ?? FindBetter(lane);

    /// <summary>
    /// Where a party goes that has nothing left to win: the furthest open land where nobody fights and it may win what comes first, or else where it is needed more than who
    /// fights there. Of several that could go to the same land only the one that gains most is called there.
    /// </summary>
    public static GameStage? FindNext(LaneProgress lane) => lane.IsLandDone ? FindCalls().FirstOrDefault(c => c.Lane == lane).Land : null;

    /// <summary>The lane that would gain most by going there, of those that may win what comes first and that no goal soon asks back; null where none of them would earn more than now, unless the running goal needs somebody there.</summary>
    public static GameSlot? FindGainer(GameStage land)
    {
        int pay = LandGoals.IsRunningIn(land) ? int.MaxValue : FreeLands.PayOf(land.Definition.GetLevel(land.LevelIndex));
        return FindGainer(Lanes.Where(l => FreeLands.PayOf(l.Here) < pay && !LandGoals.IsNearIn(l.Land)), land)?.Slot;
    }

    /// <summary>The furthest free land where the party would win, while it is beaten where nothing easier is left in its own. Whoever has won levels there isn't called to a land that pays much less, and nobody to a won one from which <see cref="FindNext"/> would send him back.</summary>
    public static GameStage? FindBetter(LaneProgress lane) => lane.Wall is not { } wall || !lane.IsStuck && wall.StageLevel > 0 || lane.IsInReach(wall) ? null
        : Lands.LastOrDefault(s => s is { IsUnlocked: true, HasSlot: false, Definition.mode: Tour } && s.Definition.GetLevel(s.LevelIndex) is var there && lane.IsInReach(there)
            && (wall.StageLevel == 0 || FreeLands.PayOf(there) >= FreeLands.PayOf(wall) * Worthwhile)
            && !(s.IsCleared && IsWorthTry(lane, lane.Land!)));

    /// <summary>The free land that pays most where the party wins, if that is more than its own and no goal soon asks it back. What is left to win there may be another's who was called: see <see cref="FindNext"/>.</summary>
    public static GameStage? FindRicher(LaneProgress lane) => !LandGoals.IsNearIn(lane.Land) && FreeLands.FindBest(lane.Slot) is { } land && (!lane.IsLandDone || land.IsCleared || FindCalls().All(c => c.Land != land)) ? land : null;

    /// <summary>The party has won its land, and no free one is better for it. A swap with another lane would change nothing either: both go on earning what their lands pay.</summary>
    public static bool IsBestHere(LaneProgress lane) => lane.IsLandDone && FindNext(lane) == null && FindRicher(lane) == null;

    /// <summary>Who of those that have nothing left to win goes where.</summary>
    private static IEnumerable<(LaneProgress Lane, GameStage Land)> FindCalls()
    {
        List<LaneProgress> waiting = [.. Lanes.Where(static l => l.IsLandDone)];
        foreach (var land in Lands.Where(static s => s is { IsUnlocked: true, IsCleared: false, Definition.mode: Tour }).Reverse().OrderBy(static s => s.HasSlot))
        {
            if (FindGainer(waiting, land) is not { } called) continue;
            waiting.Remove(called);
            yield return (called, land);
        }
    }

    /// <summary>All would earn the same there: whoever earns least now gains most.</summary>
    private static LaneProgress? FindGainer(IEnumerable<LaneProgress> lanes, GameStage land) =>
        lanes.Where(l => land.Slot == null ? IsWorthTry(l, land) : IsNeeded(l, LaneProgress.Of(land.Slot))).MinBy(static l => FreeLands.PayOf(l.Here));

    private static bool IsWorthTry(LaneProgress lane, GameStage land) => StagePosition.FindGoal(land) is var goal && ScoreOutlook.IsHopeful(lane.ScoreAt(goal), goal.RecommendedBattleScore);

    /// <summary>The other party is too weak for the level that it fights for, and this one would win it.</summary>
    private static bool IsNeeded(LaneProgress lane, LaneProgress? other) => other is { IsBeaten: true, Wall: { } wall } && !other.IsInReach(wall)
        && lane.ScoreAt(wall) is var score && score > other.ScoreAt(wall) * PartyWorth.ClearGain && score >= wall.RecommendedBattleScore;
}

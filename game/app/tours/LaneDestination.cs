using Corvane.Halcyte.GameModes;

namespace Stellan.Beta;

/// <summary>
/// Finds the land to which a lane's party should go, because it has nothing left to win where it is, or is beaten there and would win
/// elsewhere.
/// </summary>
public static class LaneDestination
{
    /// <summary>
    /// Part of what a beaten party's land pays while the player is away. If another land pays less than that, victories there don't make up
    /// for it.
    /// </summary>
    private const float Worthwhile = 0.7f;

    private static IEnumerable<GameStage> Lands => SettingHub.I.GameStage.Lands;

    private static IEnumerable<LaneProgress> Lanes => GameSlotFactory.Instance.Tours.Where(static l => l.IsUnlocked).Select(LaneProgress.Of).OfType<LaneProgress>();

    /// <summary>Returns the land to which the party should go, or null while the lane does well where it is.</summary>
    public static GameStage? Find(LaneProgress lane) => FindNext(lane) ?? FindBetter(lane);

    /// <summary>
    /// Returns where a party should go that has nothing left to win: to the furthest open land in which no lane fights and the party may
    /// win what comes first, or else to where it is needed more than the party that fights there. If several parties could go to the same
    /// land, only the one that gains most is sent there.
    /// </summary>
    public static GameStage? FindNext(LaneProgress lane) => lane.IsLandDone ? FindCalls().FirstOrDefault(c => c.Lane == lane).Land : null;

    /// <summary>
    /// Returns the lane that would gain most by going to the land, out of those that may win what comes first there and that no goal will
    /// soon call back. Null if none of them would earn more than now, unless the current goal needs a party there. An empty lane comes first
    /// if free heroes may win there, because they leave no other land.
    /// </summary>
    public static GameSlot? FindGainer(GameStage land)
    {
        if (!land.HasSlot && GameSlotFactory.Instance.Tours.FirstOrDefault(IsEmpty) is { } empty
            && IsWorthTry(new LaneFill(empty).FindChange().After.FindCharacters(), land)) return empty;
        int pay = LandGoals.IsRunningIn(land) ? int.MaxValue : FreeLands.PayOf(land.Definition.GetLevel(land.LevelIndex));
        return FindGainer(Lanes.Where(l => FreeLands.PayOf(l.Here) < pay && !LandGoals.IsNearIn(l.Land)), land)?.Slot;
    }

    /// <summary>
    /// Returns the furthest free land in which the party would win, if the party is beaten and nothing easier is left in its own land. A
    /// party that has won levels isn't sent to a land that pays much less. No party is sent to a won land from which <see cref="FindNext"/>
    /// would send it back.
    /// </summary>
    public static GameStage? FindBetter(LaneProgress lane) => lane.Wall is not { } wall || !lane.IsStuck && wall.StageLevel > 0 || lane.IsInReach(wall) ? null
        : Lands.LastOrDefault(s => s is { IsUnlocked: true, HasSlot: false, Definition.mode: Tour } && s.Definition.GetLevel(s.LevelIndex) is var there && lane.IsInReach(there)
            && (wall.StageLevel == 0 || FreeLands.PayOf(there) >= FreeLands.PayOf(wall) * Worthwhile)
            && !(s.IsCleared && IsWorthTry(lane.Slot.GetCharacters(), lane.Land!)));

    /// <summary>
    /// Returns the free land that pays most where the party wins, if it pays more than the party's own land, and no goal will soon call the
    /// party back. If something is left to win there, it may be reserved for another party by <see cref="FindNext"/>.
    /// </summary>
    public static GameStage? FindRicher(LaneProgress lane) =>
        !LandGoals.IsNearIn(lane.Land) && FreeLands.FindBest(lane.Slot) is { } land
        && (!lane.IsLandDone || land.IsCleared || FindCalls().All(c => c.Land != land))
            ? land
            : null;

    /// <summary>
    /// Returns whether the party has won its land, and no free land is better for it. Exchanging lands with another lane would change
    /// nothing either, because the lands would pay the same as before.
    /// </summary>
    public static bool IsBestHere(LaneProgress lane) => lane.IsLandDone && FindNext(lane) == null && FindRicher(lane) == null;

    /// <summary>Returns which of the parties with nothing left to win should go to which land.</summary>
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

    /// <summary>
    /// Returns the lane that gains most by going to the land. All lanes would earn the same there, so that it is the one that earns least
    /// now.
    /// </summary>
    private static LaneProgress? FindGainer(IEnumerable<LaneProgress> lanes, GameStage land) =>
        lanes.Where(l => land.Slot == null ? IsWorthTry(l.Slot.GetCharacters(), land) : IsNeeded(l, LaneProgress.Of(land.Slot))).MinBy(static l => FreeLands.PayOf(l.Here));

    /// <summary>Returns whether the lane waits for heroes, or will as soon as the player takes the reward of the goal that opens it.</summary>
    private static bool IsEmpty(GameSlot lane) => lane is { HasCharacters: false, HasStage: false }
        && (lane.IsUnlocked || (ProjectManager.I.Guide.Current is { IsAchieved: true, Asset.spec: { isGameSlotUnlock: true, gameSlot: var next } } && next == lane.Definition));

    private static bool IsWorthTry(IEnumerable<Character?> party, GameStage land) =>
        StagePosition.FindGoal(land) is var goal && ScoreOutlook.IsHopeful(PartyWorth.ScoreAt(goal, party), goal.RecommendedBattleScore);

    /// <summary>Returns whether the other party is too weak for the level that it fights for, and this one would win it.</summary>
    private static bool IsNeeded(LaneProgress lane, LaneProgress? other) => other is { IsBeaten: true, Wall: { } wall } && !other.IsInReach(wall)
        && lane.ScoreAt(wall) is var score && score > other.ScoreAt(wall) * PartyWorth.ClearGain && score >= wall.RecommendedBattleScore;
}

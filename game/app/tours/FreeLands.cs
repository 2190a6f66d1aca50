namespace Stellan.Beta;

/// <summary>Finds the open lands in which no lane fights, and the best of them for a party.</summary>
public static class FreeLands
{
    /// <summary>
    /// Returns the free land that pays most among those in which the lane would win, if it pays more than the lane's current land. A lane
    /// without a land has to begin somewhere. If it would win nowhere, it gets the easiest land.
    /// </summary>
    public static GameStage? FindBest(GameSlot lane) => FindBest(lane.GetStageLevel(), level => PartyWorth.ScoreAt(level, lane.GetCharacters()));

    /// <summary>Does the same for a party whose score at each level is known.</summary>
    public static GameStage? FindBest(GameStageLevel? here, Func<GameStageLevel, int> scoreAt)
    {
        GameStage[] free = [.. SettingHub.I.GameStage.Lands.Where(static l => l is { IsUnlocked: true, HasSlot: false })];
        return free.Where(l => LevelOf(l) is var there && there.RecommendedBattleScore <= scoreAt(there) && (here == null || PayOf(there) > PayOf(here))).MaxBy(static l => PayOf(LevelOf(l)))
            ?? (here == null ? free.MinBy(static l => LevelOf(l).RecommendedBattleScore) : null);
    }

    /// <summary>
    /// Returns the level for which the lane's score counts: what it has to win next, or for a lane without a land, what it would have to
    /// win first in the recommended one.
    /// </summary>
    public static GameStageLevel? FindGoal(GameSlot lane) => LaneProgress.Of(lane)!.Ahead ?? (FindBest(lane) is { } land ? StagePosition.FindGoal(land) : null);

    /// <summary>Returns the party of the lane that would do best at the level.</summary>
    public static Character?[] FindParty(GameStageLevel level) =>
        GameSlotFactory.Instance.Tours.Select(static l => l.GetCharacters()).MaxBy(party => PartyWorth.ScoreAt(level, party)) ?? [];

    /// <summary>Returns what a lane earns per hour at the level while the player is away. 0 for a lane without a land.</summary>
    public static int PayOf(GameStageLevel? level) => SettingHub.I.OfflineReward.GetEarnings(level, 60)?.ValueBase ?? 0;

    private static GameStageLevel LevelOf(GameStage land) => land.Definition.GetLevel(land.LevelIndex);
}

namespace Stellan.Beta;

/// <summary>The open lands where nobody fights, and which of them is best for whom.</summary>
public static class FreeLands
{
    /// <summary>Where the lane would win, the one that pays most, if that is more than where it stands. Whoever fights nowhere yet has to begin somewhere: at worst in the easiest land.</summary>
    public static GameStage? FindBest(GameSlot lane) => FindBest(lane.GetStageLevel(), level => PartyWorth.ScoreAt(level, lane.GetCharacters()));

    /// <summary>The same for a party that has such a score at a level.</summary>
    public static GameStage? FindBest(GameStageLevel? here, Func<GameStageLevel, int> scoreAt)
    {
        GameStage[] free = [.. SettingHub.I.GameStage.Lands.Where(static l => l is { IsUnlocked: true, HasSlot: false })];
        return free.Where(l => LevelOf(l) is var there && there.RecommendedBattleScore <= scoreAt(there) && (here == null || PayOf(there) > PayOf(here))).MaxBy(static l => PayOf(LevelOf(l)))
            ?? (here == null ? free.MinBy(static l => LevelOf(l).RecommendedBattleScore) : null);
    }

    /// <summary>What the lane's score counts for: what it has to win next, or would where the map calls a party that has no land yet.</summary>
    public static GameStageLevel? FindGoal(GameSlot lane) => LaneProgress.Of(lane)!.Ahead ?? (FindBest(lane) is { } land ? StagePosition.FindGoal(land) : null);

    /// <summary>The party of the lane that does best there.</summary>
    public static Character?[] FindParty(GameStageLevel level) =>
        GameSlotFactory.Instance.Tours.Select(static l => l.GetCharacters()).MaxBy(party => PartyWorth.ScoreAt(level, party)) ?? [];

    /// <summary>What an hour there brings while the player is away; nothing for a lane without a land.</summary>
    public static int PayOf(GameStageLevel? level) => SettingHub.I.OfflineReward.GetEarnings(level, 60)?.ValueBase ?? 0;

    private static GameStageLevel LevelOf(GameStage land) => land.Definition.GetLevel(land.LevelIndex);
}

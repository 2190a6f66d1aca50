using Services;

namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public LeaderboardSettings Leaderboard = new();
}

/// <summary>Lists all rankings, and those that screens refer to directly.</summary>
public sealed class LeaderboardSettings : AbstractAsset
{
    /// <summary>The storage in which the player's own records are saved.</summary>
    [Authored(Required = true)] public UserDataDefinition saveDefinition;

    /// <summary>All rankings to which the game uploads scores and that players can open.</summary>
    [Authored] public AbstractLeaderboardAsset[] leaderboards = [];

    /// <summary>The arena's rankings over all seasons and of the running season.</summary>
    [Authored] public ArenaLeaderboardAsset? arenaAllTimeLeaderboard, arenaSeasonLeaderboard;

    /// <summary>Ranking by the damage in one battle.</summary>
    [Authored(Required = true)] public DamageTotalBasedLeaderboardAsset damageTotalBasedLeaderboard;

    /// <summary>Ranking by progress through the lands.</summary>
    [Authored] public ProgressBasedLeaderboardAsset? progressBasedLeaderboard;

    public override string ID => Id;

    /// <summary>The player's own place as last downloaded; null if there is none.</summary>
    public LeaderboardEntry? DamageTotalBasedRecord => OwnRecord(damageTotalBasedLeaderboard);

    /// <inheritdoc cref="DamageTotalBasedRecord"/>
    public LeaderboardEntry? ProgressBasedRecord => OwnRecord(progressBasedLeaderboard);

    private static LeaderboardEntry? OwnRecord(AbstractLeaderboardAsset? leaderboard) =>
        leaderboard != null && leaderboard.Module.LeaderboardIdCache.TryGetValue(leaderboard.ID, out var cached) && cached.MyRecords is [var first, ..] ? first : null;
}

namespace Stellan.Beta;

public sealed class LeaderboardSettings : AbstractAsset
{
    /// <summary>Keeps the player's own records.</summary>
    [Authored] public UserDataDefinition? saveDefinition;

    /// <summary>All rankings.</summary>
    [Authored] public AbstractLeaderboardAsset[] leaderboards = [];

    /// <summary>One ranking of the arena.</summary>
    [Authored] public ArenaLeaderboardAsset? arenaAllTimeLeaderboard, arenaSeasonLeaderboard;

    /// <summary>By the damage of one battle.</summary>
    [Authored] public DamageTotalBasedLeaderboardAsset? damageTotalBasedLeaderboard;

    /// <summary>By the way through the stages.</summary>
    [Authored] public ProgressBasedLeaderboardAsset? progressBasedLeaderboard;

    public override string ID => Id;
}

public sealed class ServerVersionSettings;

using Services;

namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public LeaderboardSettings Leaderboard = new();
}

/// <summary>All rankings, and those that screens name directly.</summary>
public sealed class LeaderboardSettings : AbstractAsset
{
    /// <summary>Keeps the player's own records.</summary>
    [Authored(Required = true)] public UserDataDefinition saveDefinition;

    /// <summary>Every ranking that is uploaded and can be opened.</summary>
    [Authored] public AbstractLeaderboardAsset[] leaderboards = [];

    /// <summary>One ranking of the arena.</summary>
    [Authored] public ArenaLeaderboardAsset? arenaAllTimeLeaderboard, arenaSeasonLeaderboard;

    /// <summary>By the damage of one battle.</summary>
    [Authored(Required = true)] public DamageTotalBasedLeaderboardAsset damageTotalBasedLeaderboard;

    /// <summary>By the way through the stages.</summary>
    [Authored] public ProgressBasedLeaderboardAsset? progressBasedLeaderboard;

    public override string ID => Id;

    /// <summary>The player's own place, as it was last downloaded.</summary>
    public LeaderboardEntry? DamageTotalBasedRecord => OwnRecord(damageTotalBasedLeaderboard);

    /// <inheritdoc cref="DamageTotalBasedRecord"/>
    public LeaderboardEntry? ProgressBasedRecord => OwnRecord(progressBasedLeaderboard);

    private static LeaderboardEntry? OwnRecord(AbstractLeaderboardAsset? leaderboard) =>
        leaderboard != null && leaderboard.Module.LeaderboardIdCache.TryGetValue(leaderboard.ID, out var cached) && cached.MyRecords is [var first, ..] ? first : null;
}

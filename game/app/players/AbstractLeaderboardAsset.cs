namespace Stellan.Beta;

public abstract class AbstractLeaderboardAsset : ProjectManager.AbstractWritableModuleItem<ProjectManager.LeaderboardModule>
{
    public override ProjectManager.LeaderboardModule Module => ProjectManager.I.Leaderboard;

    /// <summary>The player's own score as last known.</summary>
    public long ScoreCache => 0;
}

public sealed class ArenaLeaderboardAsset : AbstractLeaderboardAsset;
public sealed class DamageTotalBasedLeaderboardAsset : AbstractLeaderboardAsset;
public sealed class ProgressBasedLeaderboardAsset : AbstractLeaderboardAsset;
public sealed class RoguelikeLeaderboardAsset : AbstractLeaderboardAsset;

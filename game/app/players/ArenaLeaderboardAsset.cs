namespace Stellan.Beta;

/// <summary>Ranks players by their arena score and shows their battle score next to it. The arena uploads the scores.</summary>
public sealed class ArenaLeaderboardAsset : AbstractLeaderboardAsset<int, ArenaLeaderboardItemView>, IPingReceiver
{
    private PingSubscriptions Subscriptions => field ??= new(this);

    public override void Initialize() => Subscriptions.Listen<ArenaSeasonResetEvent>(OnSeasonReset);

    public override void Deinitialize() => Subscriptions.End();

    public override IReadOnlyList<string>? BuildExtraDataToUpload(int extraData) => ArenaLeaderboardItemView.BuildExtraDataToUpload(extraData);

    /// <summary>
    /// Sets the season's ranking to the score with which the player starts the new season. The ranking of all seasons keeps its score.
    /// </summary>
    private bool OnSeasonReset(ArenaSeasonResetEvent _)
    {
        ForgetRecords();
        if (isTitleDataBased) ResetScoreCache(ProjectManager.I.Arena.SeasonScore);
        return true;
    }
}

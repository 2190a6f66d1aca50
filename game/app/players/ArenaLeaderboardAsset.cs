namespace Stellan.Beta;

/// <summary>Ranks arena scores, with the battle score beside them. The arena uploads them.</summary>
public sealed class ArenaLeaderboardAsset : AbstractLeaderboardAsset<int, ArenaLeaderboardItemView>, IPingReceiver
{
    private PingSubscriptions Subscriptions => field ??= new(this);

    public override void Initialize() => Subscriptions.Listen<ArenaSeasonResetEvent>(OnSeasonReset);

    public override void Deinitialize() => Subscriptions.End();

    public override IReadOnlyList<string>? BuildExtraDataToUpload(int extraData) => ArenaLeaderboardItemView.BuildExtraDataToUpload(extraData);

    /// <summary>The ranking of the season starts where the season does; the other one goes on.</summary>
    private bool OnSeasonReset(ArenaSeasonResetEvent _)
    {
        ForgetRecords();
        if (isTitleDataBased) ResetScoreCache(ProjectManager.I.Arena.SeasonScore);
        return true;
    }
}

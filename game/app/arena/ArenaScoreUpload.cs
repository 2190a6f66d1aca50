using Services;

namespace Stellan.Beta;

/// <summary>
/// Stores a session's new score among the rivals and in both rankings. What fails is asked about and tried again from the
/// start, but the session counts once; and when its season has ended meanwhile, the score stays with that season.
/// </summary>
public sealed class ArenaScoreUpload(ProjectManager.ArenaModule.ScoreUpdateContext context, long newScore)
{
    private readonly string _season = Arena.SeasonLeaderboardUuid;

    /// <summary>The player has the new score. He keeps the one before when the season ended meanwhile.</summary>
    public bool IsCounted { get; private set; }

    private static ProjectManager.ArenaModule Arena => ProjectManager.I.Arena;

    /// <param name="onStored">All is done.</param>
    /// <param name="onAbandoned">The player gave up after a failure.</param>
    public void Begin(Action onStored, Action onAbandoned)
    {
        Arena.ValidateSeason(Store, result => Ask((BackendReturnObject)result.Data!));

        void Store()
        {
            if (Arena.SeasonLeaderboardUuid != _season)
            {
                Log.Warning($"[{nameof(ArenaScoreUpload)}] the season has ended; score = {newScore}");
                onStored();
                return;
            }
            var (season, allTime, power) = (Arena.Settings.seasonLeaderboard, Arena.Settings.allTimeLeaderboard, Arena.GetLocalPlayerBattleScore());
            Arena.UploadLocalPlayerMatchmakingData(IsCounted ? ProjectManager.ArenaModule.ScoreUpdateContext.Custom : context, newScore, () =>
            {
                IsCounted = true;
                season.UploadMyRecord(newScore, power, () => allTime.UploadMyRecord(newScore, power, () => season.DownloadRecords(0, onStored, Ask, true), Ask), Ask);
            }, Ask);
        }

        void Ask(BackendReturnObject reply) => SettingHub.Essential.ServerError.OpenConfirm(reply, () => Begin(onStored, onAbandoned), onAbandoned, "Answer.Leave");
    }
}

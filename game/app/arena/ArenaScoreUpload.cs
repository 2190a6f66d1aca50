using Services;

namespace Stellan.Beta;

/// <summary>
/// Stores a session's new score in the matchmaking table and in both rankings. After a failure, the player can repeat all steps, but the
/// session counts only once. If its season has ended meanwhile, the score isn't stored, because it doesn't belong to the new season.
/// </summary>
public sealed class ArenaScoreUpload(ProjectManager.ArenaModule.ScoreUpdateContext context, long newScore)
{
    private readonly string _season = Arena.SeasonLeaderboardUuid;

    /// <summary>Whether the player has the new score. Stays false if the season ended first.</summary>
    public bool IsCounted { get; private set; }

    private static ProjectManager.ArenaModule Arena => ProjectManager.I.Arena;

    /// <param name="onStored">Called when everything is stored, or when the season has ended.</param>
    /// <param name="onAbandoned">Called when the player gives up after a failure.</param>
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

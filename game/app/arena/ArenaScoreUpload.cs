using Services;

namespace Stellan.Beta;

/// <summary>
/// Stores a session's new score in the matchmaking table and in both rankings. After a failure, the player can repeat all steps, but the
/// session counts only once. If its season has ended meanwhile, the score isn't stored, because it doesn't belong to the new season.
/// </summary>
public sealed class ArenaScoreUpload(ProjectManager.ArenaModule.ScoreUpdateContext context, long newScore)
{
    private const string Place = $"[{nameof(ArenaScoreUpload)}.{nameof(Begin)}]";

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
            var (season, allTime, power) = (Arena.Settings.seasonLeaderboard, Arena.Settings.allTimeLeaderboard, Arena.GetLocalPlayerBattleScore());
            string ranking = season.Uuid;
            if (TryEnd()) return;
            Arena.UploadLocalPlayerMatchmakingData(IsCounted ? ProjectManager.ArenaModule.ScoreUpdateContext.Custom : context, newScore, () =>
            {
                IsCounted |= Arena.SeasonLeaderboardUuid == _season;
                Log.Info($"{Place} matchmaking data updated");
                if (TryEnd()) return;
                season.UploadMyRecord(newScore, power, StoreAllTime, reply =>
                {
                    if (!TryEnd()) Ask(reply);
                });
            }, Ask);

            // Ends the upload if the season is over. The title data can name the next ranking before the player starts that season.
            bool TryEnd()
            {
                if (Arena.SeasonLeaderboardUuid == _season && season.Uuid == ranking) return false;
                Log.Warning($"{Place} the season has ended; score = {newScore}");
                if (!IsCounted) Arena.CountLate(context);
                onStored();
                return true;
            }

            void StoreAllTime()
            {
                Log.Info($"{Place} season leaderboard updated");
                allTime.UploadMyRecord(newScore, power, ReadAgain, Ask);
            }

            void ReadAgain()
            {
                Log.Info($"{Place} all-time leaderboard updated");
                season.DownloadRecords(0, Finish, Ask, true);
            }
        }

        void Finish()
        {
            Log.Info($"{Place} records downloaded");
            onStored();
        }

        void Ask(BackendReturnObject reply)
        {
            Log.Error($"{Place} error;\n{reply}");
            SettingHub.Essential.ServerError.OpenConfirm(reply, () =>
            {
                Log.Warning($"{Place} error popup confirmed");
                Begin(onStored, onAbandoned);
            }, () =>
            {
                Log.Warning($"{Place} error popup aborted");
                onAbandoned();
            }, "Answer.Leave");
        }
    }
}

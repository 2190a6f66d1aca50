using Services;
using Wendmoor.Fablewick.Types;

namespace Wendmoor.Fablewick;

// Uploads the player's parties, and downloads those of rivals with a similar score.
public sealed partial class ProjectManager
{
    public sealed partial class ArenaModule
    {
        /// <summary>Reason for storing a score.</summary>
        public enum ScoreUpdateContext
        {
            SessionVictory = 0,
            SessionDefeat = 1,
            Custom = 2,
        }

        /// <summary>Players with a similar score, by their ids, from the last successful search.</summary>
        public IReadOnlyDictionary<string, RandomInformation> MatchmakingTable { get; private set; } = new Dictionary<string, RandomInformation>();

        /// <summary>The parties of the players found, by the players' ids. Players without parties are missing.</summary>
        public IReadOnlyDictionary<string, ArenaRivalData> RivalTable { get; private set; } = new Dictionary<string, ArenaRivalData>();

        /// <summary>Id of the player's row in the table of rivals; empty before the first upload.</summary>
        public string PlayerArenaRivalDataInDate
        {
            get => Storage.GetItemString(Id, "PlayerArenaRivalDataInDate", "");
            private set => Storage.SetItemString(Id, "PlayerArenaRivalDataInDate", value);
        }

        /// <summary>Server date on which the parties were last uploaded.</summary>
        public DateTime UploadDate
        {
            get => Storage.GetItemDateTime(Id, "ud", DateTimeExtensions.UtcDateTimeMinValue);
            set => Storage.SetItemDateTime(Id, "ud", value);
        }

        private static IBackendTables Tables => GameServices.Backend.Tables;
        private static IBackendRankings Rankings => GameServices.Backend.Rankings;

        public void UploadLocalPlayerArenaRivalData(Action? successCallback, Action<BackendReturnObject>? errorCallback)
        {
            RecalculateParties();
            var row = ArenaRivalData.CreateInstance(this);
            string inDate = PlayerArenaRivalDataInDate;
            var call = inDate.Length == 0 ? Tables.Insert(Id, row.ToBackEndParam()) : Tables.Update(Id, RowFilter.InDate(inDate), row.ToBackEndParam());
            call.Send(reply =>
            {
                // The row is gone or its saved id is damaged. The arena would stay closed, so a new row takes its place.
                if (inDate.Length > 0 && reply.StatusCode == "404")
                {
                    PlayerArenaRivalDataInDate = "";
                    UploadLocalPlayerArenaRivalData(successCallback, errorCallback);
                    return;
                }
                Finish(reply, nameof(UploadLocalPlayerArenaRivalData), "update", () =>
                {
                    if (reply.InDate.Length > 0) PlayerArenaRivalDataInDate = reply.InDate;
                }, successCallback, errorCallback);
            });
        }

        /// <summary>Uploads the parties and then the score, so that other players can meet them.</summary>
        public void UploadDefence(Action? successCallback, Action<BackendReturnObject>? errorCallback) =>
            UploadLocalPlayerArenaRivalData(() => UploadLocalPlayerMatchmakingData(() =>
            {
                UploadDate = ProjectManager.I.ServerTime.UtcNow.Date;
                successCallback?.Invoke();
            }, errorCallback), errorCallback);

        /// <summary>Removes the player from the arena: first the parties, then the score.</summary>
        public void DeleteLocalPlayerArenaRivalData(Action? successCallback, Action<BackendReturnObject>? errorCallback)
        {
            if (PlayerArenaRivalDataInDate.Length == 0) successCallback?.Invoke();
            else Tables.Delete(Id, RowFilter.InDate(PlayerArenaRivalDataInDate)).Send(reply => Finish(reply, nameof(DeleteLocalPlayerArenaRivalData), "local player's rival data delete",
                () => PlayerArenaRivalDataInDate = "", () => DeleteLocalPlayerMatchmakingData(successCallback, errorCallback), errorCallback));
        }

        public void UploadLocalPlayerMatchmakingData(Action? successCallback, Action<BackendReturnObject>? errorCallback) =>
            UploadLocalPlayerMatchmakingData(ScoreUpdateContext.Custom, SeasonScore, successCallback, errorCallback);

        /// <summary>Uploads a score for matchmaking. The score and its session count only after the server has stored them.</summary>
        public void UploadLocalPlayerMatchmakingData(ScoreUpdateContext context, long score, Action? successCallback, Action<BackendReturnObject>? errorCallback)
        {
            var (season, former) = (SeasonLeaderboardUuid, SeasonScore);
            Rankings.SetRandomInformation(Settings.GetMatchmakingTableUuid(), score).Send(reply => Finish(reply, nameof(UploadLocalPlayerMatchmakingData), "update", () =>
            {
                // A new season, which has a score of its own, may have begun meanwhile.
                if (season != SeasonLeaderboardUuid) return;
                // If a session has been counted meanwhile, the server now has the older score and needs the new one again.
                if (context == ScoreUpdateContext.Custom && score == former && SeasonScore != former) UploadLocalPlayerMatchmakingData(null, null);
                else Count(context, score);
            }, successCallback, errorCallback));
        }

        public void DeleteLocalPlayerMatchmakingData(Action? successCallback, Action<BackendReturnObject>? errorCallback) =>
            Rankings.DeleteRandomInformation(Settings.GetMatchmakingTableUuid()).Send(reply =>
                Finish(reply, nameof(DeleteLocalPlayerMatchmakingData), "local player's matchmaking data delete", null, successCallback, errorCallback));

        public void UploadLeaderboardRecord(Action? successCallback, Action<BackendReturnObject>? errorCallback) => UploadLeaderboardRecord(SeasonScore, successCallback, errorCallback);

        public void UploadLeaderboardRecord(long score, Action? successCallback, Action<BackendReturnObject>? errorCallback) =>
            Settings.seasonLeaderboard.UploadMyRecord(score, GetLocalPlayerBattleScore(), successCallback, errorCallback);

        public void DownloadMatchmakingTable(Action? successCallback, Action<BackendReturnObject>? errorCallback) =>
            DownloadMatchmakingTable(SeasonScore, Settings.matchmakingRange, Settings.matchmakingCount, successCallback, errorCallback);

        /// <summary>Searches for players with a similar score. If that fails, the result of the last search is kept.</summary>
        public void DownloadMatchmakingTable(long score, int range, int count, Action? successCallback, Action<BackendReturnObject>? errorCallback) =>
            Rankings.GetRandomInformation(Settings.GetMatchmakingTableUuid(), score, range, count).Send(reply =>
                Finish(reply, nameof(DownloadMatchmakingTable), "rival listing", () => MatchmakingTable = RandomInformation.ParseDictionary(reply), successCallback, errorCallback));

        /// <summary>Downloads the parties of the players found. Calls the error callback if none of them has parties.</summary>
        public void DownloadRivalTable(IReadOnlyDictionary<string, RandomInformation> matchmakingTable, Action? successCallback, Action<BackendReturnObject>? errorCallback)
        {
            RivalTable = new Dictionary<string, ArenaRivalData>();
            ReadRivals([.. matchmakingTable.Keys], nameof(DownloadRivalTable), rivals =>
            {
                RivalTable = rivals;
                successCallback?.Invoke();
            }, errorCallback);
        }

        /// <summary>Downloads the parties that a player last stored, without keeping them in <see cref="RivalTable"/>.</summary>
        /// <param name="userInDate">The player's id.</param>
        /// <param name="successCallback">Called with the parties.</param>
        /// <param name="errorCallback">Called after a failure. If the player has no parties, it gets a successful answer.</param>
        public void DownloadRivalData(string userInDate, Action<ArenaRivalData>? successCallback, Action<BackendReturnObject>? errorCallback) =>
            ReadRivals([userInDate], nameof(DownloadRivalData), rivals => successCallback?.Invoke(rivals.Values.First()), errorCallback);

        private void ReadRivals(string[] owners, string step, Action<Dictionary<string, ArenaRivalData>> onRead, Action<BackendReturnObject>? errorCallback) =>
            Tables.ReadLatest(Id, owners).Send(reply =>
            {
                Dictionary<string, ArenaRivalData>? rivals = null;
                Finish(reply, step, "rival reading", () => ArenaRivalData.TryParseDictionary(reply, out rivals), () =>
                {
                    if (rivals is { Count: > 0 }) onRead(rivals);
                    else errorCallback?.Invoke(reply);
                }, errorCallback);
            });

        private static void Finish(BackendReturnObject reply, string step, string deed, Action? onSuccess, Action? successCallback, Action<BackendReturnObject>? errorCallback)
        {
            if (!reply.IsSuccess)
            {
                Log.Error($"[{nameof(ArenaModule)}.{step}] {deed} failed;\n{reply}");
                errorCallback?.Invoke(reply);
                return;
            }
            onSuccess?.Invoke();
            Log.Info($"[{nameof(ArenaModule)}.{step}] {deed} success;\n{reply}");
            successCallback?.Invoke();
        }
    }
}

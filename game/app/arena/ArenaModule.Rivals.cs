using Services;
using Wendmoor.Fablewick.Types;

namespace Wendmoor.Fablewick;

// The player's parties go to the server, and those of players with a like score come from there.
public sealed partial class ProjectManager
{
    public sealed partial class ArenaModule
    {
        /// <summary>Why a score is stored.</summary>
        public enum ScoreUpdateContext
        {
            SessionVictory = 0,
            SessionDefeat = 1,
            Custom = 2,
        }

        /// <summary>Players with a like score, by their ids, as they were found last.</summary>
        public IReadOnlyDictionary<string, RandomInformation> MatchmakingTable { get; private set; } = new Dictionary<string, RandomInformation>();

        /// <summary>The parties of those players, as far as they have any.</summary>
        public IReadOnlyDictionary<string, ArenaRivalData> RivalTable { get; private set; } = new Dictionary<string, ArenaRivalData>();

        /// <summary>Names the player's row among the rivals; empty before the first upload.</summary>
        public string PlayerArenaRivalDataInDate
        {
            get => Storage.GetItemString(Id, "PlayerArenaRivalDataInDate", "");
            private set => Storage.SetItemString(Id, "PlayerArenaRivalDataInDate", value);
        }

        /// <summary>The server's day on which the parties were uploaded last.</summary>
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
            call.Send(reply => Finish(reply, nameof(UploadLocalPlayerArenaRivalData), "update", () =>
            {
                if (reply.InDate.Length > 0) PlayerArenaRivalDataInDate = reply.InDate;
            }, successCallback, errorCallback));
        }

        /// <summary>Stores the parties and then the score: others meet them from now on.</summary>
        public void UploadDefence(Action? successCallback, Action<BackendReturnObject>? errorCallback) =>
            UploadLocalPlayerArenaRivalData(() => UploadLocalPlayerMatchmakingData(() =>
            {
                UploadDate = ProjectManager.I.ServerTime.UtcNow.Date;
                successCallback?.Invoke();
            }, errorCallback), errorCallback);

        /// <summary>Takes the player out of the arena: his parties first, then his score.</summary>
        public void DeleteLocalPlayerArenaRivalData(Action? successCallback, Action<BackendReturnObject>? errorCallback)
        {
            if (PlayerArenaRivalDataInDate.Length == 0) successCallback?.Invoke();
            else Tables.Delete(Id, RowFilter.InDate(PlayerArenaRivalDataInDate)).Send(reply => Finish(reply, nameof(DeleteLocalPlayerArenaRivalData), "local player's rival data delete",
                () => PlayerArenaRivalDataInDate = "", () => DeleteLocalPlayerMatchmakingData(successCallback, errorCallback), errorCallback));
        }

        public void UploadLocalPlayerMatchmakingData(Action? successCallback, Action<BackendReturnObject>? errorCallback) =>
            UploadLocalPlayerMatchmakingData(ScoreUpdateContext.Custom, SeasonScore, successCallback, errorCallback);

        /// <summary>The score counts once the server has it, and with it the session.</summary>
        public void UploadLocalPlayerMatchmakingData(ScoreUpdateContext context, long score, Action? successCallback, Action<BackendReturnObject>? errorCallback) =>
            Rankings.SetRandomInformation(Settings.GetMatchmakingTableUuid(), score).Send(reply =>
                Finish(reply, nameof(UploadLocalPlayerMatchmakingData), "update", () => Count(context, score), successCallback, errorCallback));

        public void DeleteLocalPlayerMatchmakingData(Action? successCallback, Action<BackendReturnObject>? errorCallback) =>
            Rankings.DeleteRandomInformation(Settings.GetMatchmakingTableUuid()).Send(reply =>
                Finish(reply, nameof(DeleteLocalPlayerMatchmakingData), "local player's matchmaking data delete", null, successCallback, errorCallback));

        public void UploadLeaderboardRecord(Action? successCallback, Action<BackendReturnObject>? errorCallback) => UploadLeaderboardRecord(SeasonScore, successCallback, errorCallback);

        public void UploadLeaderboardRecord(long score, Action? successCallback, Action<BackendReturnObject>? errorCallback) =>
            Settings.seasonLeaderboard.UploadMyRecord(score, GetLocalPlayerBattleScore(), successCallback, errorCallback);

        public void DownloadMatchmakingTable(Action? successCallback, Action<BackendReturnObject>? errorCallback) =>
            DownloadMatchmakingTable(SeasonScore, Settings.matchmakingRange, Settings.matchmakingCount, successCallback, errorCallback);

        /// <summary>Finds players around a score. When that fails, the former ones stay.</summary>
        public void DownloadMatchmakingTable(long score, int range, int count, Action? successCallback, Action<BackendReturnObject>? errorCallback) =>
            Rankings.GetRandomInformation(Settings.GetMatchmakingTableUuid(), score, range, count).Send(reply =>
                Finish(reply, nameof(DownloadMatchmakingTable), "rival listing", () => MatchmakingTable = RandomInformation.ParseDictionary(reply), successCallback, errorCallback));

        /// <summary>Reads the parties of the players found. Nobody with parties is a failure, too.</summary>
        public void DownloadRivalTable(IReadOnlyDictionary<string, RandomInformation> matchmakingTable, Action? successCallback, Action<BackendReturnObject>? errorCallback)
        {
            RivalTable = new Dictionary<string, ArenaRivalData>();
            ReadRivals([.. matchmakingTable.Keys], nameof(DownloadRivalTable), rivals =>
            {
                RivalTable = rivals;
                successCallback?.Invoke();
            }, errorCallback);
        }

        /// <summary>Reads the parties that a player stored last, and keeps nothing.</summary>
        /// <param name="userInDate">Names the player.</param>
        /// <param name="successCallback">Gets them.</param>
        /// <param name="errorCallback">Gets a successful answer when the player has no parties.</param>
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

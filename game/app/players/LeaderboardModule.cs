/*
 * Looks after the rankings from the module's start to its end. OnInitialize starts each one in the
 * settings, OnAppReady fetches the signed-in player's places, and OnDeinitialize ends them. Two
 * tables with different keys are kept: rankings by their own ID, filled through CacheLeaderboard,
 * and the server's descriptions by Uuid, filled by DownloadLeaderboardInfoTable.
 */
using System.Text.Json;
using Services;

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>Starts and ends the rankings, keeps the server's descriptions of them, and provides the storage for their values.</summary>
    public sealed class LeaderboardModule(ProjectManager owner) : AbstractWritableModule(owner)
    {
        private const int MostRetries = 3;

        /// <summary>
        /// LeaderboardSettings looks up the player's own place here by ID; for a ranking that
        /// hasn't been cached it finds none.
        /// </summary>
        private readonly Dictionary<string, AbstractLeaderboardAsset> _leaderboardIdCache = new(StringComparer.Ordinal);

        public override string Id => "Leaderboard";

        public LeaderboardSettings Settings => SettingHub.I.Leaderboard;

        /// <summary>The rankings of which places have been downloaded, by id.</summary>
        public IReadOnlyDictionary<string, AbstractLeaderboardAsset> LeaderboardIdCache => _leaderboardIdCache;

        /// <summary>The server's descriptions of its rankings, by ranking id; null before they are downloaded.</summary>
        public IReadOnlyDictionary<string, LeaderboardData>? LeaderboardInfoTable { get; private set; }

        /// <summary>
        /// The result comes through one of the two callbacks. After a failure, an earlier table
        /// stays in place.
        /// </summary>
        public void DownloadLeaderboardInfoTable(Action? successCallback, Action<BackendReturnObject>? errorCallback) => GameServices.Backend.Rankings.GetLeaderboards().Send(reply =>
        {
            const string place = $"[{nameof(AbstractLeaderboardAsset)}.{nameof(DownloadLeaderboardInfoTable)}]";
            if (!reply.IsSuccess)
            {
                Log.Error($"{place} failed;\n{reply}");
                errorCallback?.Invoke(reply);
                return;
            }
            var table = new Dictionary<string, LeaderboardData>(StringComparer.Ordinal);
            // A reply with the property "row" holds a single ranking; otherwise the rows are read
            // from reply.Rows. If two have the same Uuid, the later one stays.
            foreach (var row in reply.ReturnValue.TryGetProperty("row", out var single) ? [single] : reply.Rows)
            {
                var data = new LeaderboardData(row);
                table[data.Uuid] = data;
            }
            // Assigned when complete and before the callback, so that the callback finds the whole
            // new table.
            LeaderboardInfoTable = table;
            Log.Info($"{place} success;\n{JsonSerializer.Serialize(table)}");
            successCallback?.Invoke();
        });

        public void CacheLeaderboard(AbstractLeaderboardAsset leaderboard)
        {
            _leaderboardIdCache[leaderboard.ID] = leaderboard;
            Log.Info($"[{nameof(LeaderboardModule)}.{nameof(CacheLeaderboard)}] leaderboard cached; {leaderboard.ID}({leaderboard.Uuid})");
        }

        protected override void OnInitialize()
        {
            foreach (var leaderboard in Settings.leaderboards) leaderboard.Initialize();
        }

        protected override void OnDeinitialize()
        {
            foreach (var leaderboard in Settings.leaderboards)
            {
                leaderboard.Deinitialize();
                leaderboard.Forget();
            }
        }

        protected override bool OnAppReady(AppReadyEvent e)
        {
            // Test scenes have no signed-in player.
            if (!GameServices.Backend.Account.IsSignedIn) return false;
            // Each ranking counts its own attempts, so one that fails doesn't use up another's.
            foreach (var leaderboard in Settings.leaderboards)
                if (leaderboard.DownloadOnAppReady) Download(leaderboard, 0);
            return true;
        }

        protected override UserDataDefinition GetSaveDefinition() => Settings.saveDefinition;

        /// <summary>
        /// A failure starts the next attempt with a count one higher. Counts 0, 1 and 2 lead to
        /// another attempt and 3 to the log entry, so a ranking gets at most four attempts.
        /// </summary>
        private static void Download(AbstractLeaderboardAsset leaderboard, int retryCount) => leaderboard.DownloadMyRecords(null, _ =>
        {
            if (retryCount < MostRetries) Download(leaderboard, retryCount + 1);
            else Log.Error($"[{nameof(LeaderboardModule)}.{nameof(OnAppReady)}][{nameof(AbstractLeaderboardAsset)}.{nameof(AbstractLeaderboardAsset.DownloadMyRecords)}] error; skip...");
        }, false);
    }
}

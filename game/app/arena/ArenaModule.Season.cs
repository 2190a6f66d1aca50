using Services;

namespace Wendmoor.Fablewick;

// A season lasts as long as its ranking. When the server names another ranking, all players start a new season.
public sealed partial class ProjectManager
{
    public sealed partial class ArenaModule
    {
        /// <summary>Number of the running season; empty if the server doesn't provide it.</summary>
        public string SeasonIndex => FablewickTitleDatabase.HasSingleton ? FablewickTitleDatabase.Instance.GetString(Settings.seasonIndexKey, "") : "";

        public long SeasonScore
        {
            get => Storage.GetItemCount(Id, "SeasonScore");
            private set => Storage.SetItemLong(Id, "SeasonScore", value);
        }

        /// <summary>Id of the ranking of the season that the score belongs to.</summary>
        public string SeasonLeaderboardUuid
        {
            get => Storage.GetItemString(Id, "SeasonLeaderboardUuid", "");
            private set => Storage.SetItemString(Id, "SeasonLeaderboardUuid", value);
        }

        public int SeasonVictoryCount
        {
            get => Storage.GetItemInt(Id, "SeasonVictoryCount", 0);
            private set => Storage.SetItemInt(Id, "SeasonVictoryCount", value);
        }

        public int SeasonDefeatCount
        {
            get => Storage.GetItemInt(Id, "SeasonDefeatCount", 0);
            private set => Storage.SetItemInt(Id, "SeasonDefeatCount", value);
        }

        /// <summary>The season before this one and its last score, in case the clock was only ahead; empty if there is none.</summary>
        private string FormerSeason
        {
            get => Storage.GetItemString(Id, "FormerSeason", "");
            set => Storage.SetItemString(Id, "FormerSeason", value);
        }

        /// <summary>Whether a new season has begun and the player hasn't been told yet.</summary>
        public bool HasSeasonNews
        {
            get => Storage.GetItemBool(Id, "HasSeasonNews", false);
            set => Storage.SetItemBool(Id, "HasSeasonNews", value);
        }

        /// <summary>Asks the server for the running season. If it isn't the player's season, the player starts it.</summary>
        public void ValidateSeason(Action? successCallback, Action<BaseSaveResult>? errorCallback) => FablewickTitleDatabase.Instance.LoadTitleData(result =>
        {
            if (!result.IsSuccess)
            {
                errorCallback?.Invoke(result);
                return;
            }
            string uuid = Settings.seasonLeaderboard.Uuid;
            if (uuid.Length == 0)
            {
                var reply = new BackendReturnObject { StatusCode = "404", ErrorCode = "NotFoundException", Message = "The server names no season" };
                Log.Error($"[{nameof(ArenaModule)}.{nameof(ValidateSeason)}] {reply}");
                errorCallback?.Invoke(new BaseSaveResult(false, reply.Message, reply));
                return;
            }
            if (SeasonLeaderboardUuid.Length == 0) BeginSeason(uuid, 0, "SetFirstSeason");
            else if (SeasonLeaderboardUuid != uuid && !FablewickTitleDatabase.IsSeasonOver) BeginSeason(uuid, FindFallback(SeasonScore) ?? SeasonScore, "SetNewSeason");
            successCallback?.Invoke();
        });

        /// <summary>
        /// Returns the score with which a player who has this score starts the next season; 0 if no rule is authored for it.
        /// </summary>
        public long GetTierFallback(long score) => FindFallback(score) ?? 0;

        private long? FindFallback(long score) => Array.Find(Settings.tierFallbacks, f => f.ContainsScore(score))?.GetScoreFallback();

        private void BeginSeason(string uuid, long score, string step)
        {
            HasSeasonNews = SeasonLeaderboardUuid.Length > 0;
            // A clock that was ahead had begun the next season too early. The former one goes on with its score.
            if (FormerSeason.Split(' ') is [var former, var points] && former == uuid && long.TryParse(points, CultureInfo.InvariantCulture, out long kept))
                (score, FormerSeason, HasSeasonNews) = (kept, "", false);
            else FormerSeason = $"{SeasonLeaderboardUuid} {SeasonScore}";
            SeasonLeaderboardUuid = uuid;
            (SeasonVictoryCount, SeasonDefeatCount, SeasonScore) = (0, 0, score);
            Log.Info($"[{nameof(ArenaModule)}.{step}] index = {SeasonIndex}, leaderboard = {SeasonLeaderboardUuid}, score = {SeasonScore}");
            PingSystem.Ping(this, new ArenaSeasonResetEvent());
        }
    }
}

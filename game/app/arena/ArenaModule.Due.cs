namespace Wendmoor.Fablewick;

// Saves a session's result and reward before the server is told, so that they aren't lost if the game is killed.
public sealed partial class ProjectManager
{
    public sealed partial class ArenaModule
    {
        private const string DueResultKey = "DueResult", DuePayKey = "DuePay";

        /// <summary>Whether the last session hasn't been counted or paid yet.</summary>
        public bool HasDue => DueResult.Length + DuePay.Length > 0;

        /// <summary>Season, kind and score of a session that hasn't been counted yet; empty if there is none.</summary>
        private string DueResult
        {
            get => Storage.GetItemString(Id, DueResultKey, "");
            set => Storage.SetItemString(Id, DueResultKey, value);
        }

        /// <summary>Reward of the last session that hasn't been paid yet; empty if there is none.</summary>
        private string DuePay
        {
            get => Storage.GetItemString(Id, DuePayKey, "");
            set => Storage.SetItemString(Id, DuePayKey, value);
        }

        /// <summary>
        /// Saves the result and the reward of a session that has just ended. If the game is killed before they are counted and paid, the
        /// next start does that.
        /// </summary>
        public void NoteDue(ScoreUpdateContext context, long score, IReadOnlyList<CurrencyExpression>? pay)
        {
            DueResult = $"{SeasonLeaderboardUuid} {context} {score}";
            DuePay = string.Join(' ', (pay ?? []).Select(static r => $"{r.Currency.Id}:{r.ValueFiltered}"));
        }

        /// <summary>Pays the saved reward, once, and ends the session.</summary>
        public void PayDue()
        {
            foreach (string[] part in DuePay.Split(' ').Select(static p => p.Split(':')))
                if (part.Length == 2 && CurrencyFactory.Instance.Instances.TryGetValue(part[0], out var currency) && int.TryParse(part[1], CultureInfo.InvariantCulture, out int amount))
                    currency.AddAmount(Math.Max(0, amount));
            ForgetDue();
        }

        /// <summary>Deletes the saved result and reward.</summary>
        public void ForgetDue() => (DueResult, DuePay) = ("", "");

        /// <summary>Counts a session whose season has ended before its score was stored. Quests count the victory all the same.</summary>
        public void CountLate(ScoreUpdateContext context)
        {
            DueResult = "";
            if (context == ScoreUpdateContext.SessionVictory) PingSystem.Ping(this, new ArenaSessionVictoryEvent());
        }

        private bool OnAppPlaying(AppPlayingEvent _)
        {
            if (!HasDue) return false;
            if (DueResult.Split(' ') is [var season, var kind, var score] && Enum.TryParse(kind, out ScoreUpdateContext context)
                && long.TryParse(score, CultureInfo.InvariantCulture, out long result))
            {
                if (season == SeasonLeaderboardUuid) Count(context, result);
                else CountLate(context);
            }
            PayDue();
            UploadScoreAgain();
            UIMessageOverlay.ShowMessage(MessageType.System, Localization.Get("Arena.Due"), "");
            return true;
        }

        /// <summary>Uploads the score unless its season is over, because the rankings may not have received it before the kill.</summary>
        private void UploadScoreAgain()
        {
            if (Settings.seasonLeaderboard.Uuid != SeasonLeaderboardUuid) return;
            RecalculateParties();
            UploadLocalPlayerMatchmakingData(null, null);
            UploadLeaderboardRecord(null, null);
            Settings.allTimeLeaderboard.UploadMyRecord(SeasonScore, GetLocalPlayerBattleScore(), null, null);
        }

        private void Count(ScoreUpdateContext context, long score)
        {
            SeasonScore = score;
            if (context != ScoreUpdateContext.Custom) DueResult = "";
            if (context == ScoreUpdateContext.SessionVictory)
            {
                SeasonVictoryCount++;
                PingSystem.Ping(this, new ArenaSessionVictoryEvent());
            }
            else if (context == ScoreUpdateContext.SessionDefeat)
            {
                SeasonDefeatCount++;
                PingSystem.Ping(this, new ArenaSessionDefeatEvent());
            }
            PingSystem.Ping(this, new ArenaSeasonScoreUpdatedEvent());
        }
    }
}

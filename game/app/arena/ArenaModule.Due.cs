namespace Wendmoor.Fablewick;

// What a session has brought is written down before the server hears of it.
public sealed partial class ProjectManager
{
    public sealed partial class ArenaModule
    {
        private const string DueResultKey = "DueResult", DuePayKey = "DuePay";

        /// <summary>Season, kind and score of a session that doesn't count yet; empty when there is none.</summary>
        private string DueResult
        {
            get => Storage.GetItemString(Id, DueResultKey, "");
            set => Storage.SetItemString(Id, DueResultKey, value);
        }

        /// <summary>What a session still pays; empty when there is nothing.</summary>
        private string DuePay
        {
            get => Storage.GetItemString(Id, DuePayKey, "");
            set => Storage.SetItemString(Id, DuePayKey, value);
        }

        /// <summary>Notes a session that has just ended. Should the game be killed before it counts and is paid, the next start makes up for it.</summary>
        public void NoteDue(ScoreUpdateContext context, long score, IReadOnlyList<CurrencyExpression>? pay)
        {
            DueResult = $"{SeasonLeaderboardUuid} {context} {score}";
            DuePay = string.Join(' ', (pay ?? []).Select(static r => $"{r.Currency.Id}:{r.ValueFiltered}"));
        }

        /// <summary>Pays what was noted, once. With that the session is over.</summary>
        public void PayDue()
        {
            foreach (string[] part in DuePay.Split(' ').Select(static p => p.Split(':')))
                if (part.Length == 2 && CurrencyFactory.Instance.Instances.TryGetValue(part[0], out var currency) && int.TryParse(part[1], CultureInfo.InvariantCulture, out int amount))
                    currency.AddAmount(amount);
            ForgetDue();
        }

        /// <summary>Nothing more comes from it.</summary>
        public void ForgetDue() => (DueResult, DuePay) = ("", "");

        private bool OnAppPlaying(AppPlayingEvent _)
        {
            if (DueResult.Length + DuePay.Length == 0) return false;
            if (DueResult.Split(' ') is [var season, var kind, var score] && season == SeasonLeaderboardUuid && Enum.TryParse(kind, out ScoreUpdateContext context)
                && long.TryParse(score, CultureInfo.InvariantCulture, out long result)) Count(context, result);
            PayDue();
            UIMessageOverlay.ShowMessage(MessageType.System, Localization.Get("Arena.Due"), "");
            return true;
        }

        private void Count(ScoreUpdateContext context, long score)
        {
            SeasonScore = score;
            DueResult = "";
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

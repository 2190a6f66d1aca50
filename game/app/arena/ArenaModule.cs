using Wendmoor.Fablewick.Types;

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>
    /// Duels against other players' parties: the player's own parties, season and tickets, and the way into a battle and back.
    /// </summary>
    public sealed partial class ArenaModule(ProjectManager owner) : AbstractWritableModule(owner), IPingSender
    {
        private const double MostSecondsToReturn = 2;

        private static bool isStopping;

        private bool hasAlert;

        static ArenaModule() => World.Resetting += static () => isStopping = false;

        /// <summary>Called after anything that the context shows may have changed.</summary>
        public Action? onPropertyChanged;

        /// <summary>Name of the module's storage, and of the server's table of rivals' parties.</summary>
        public override string Id => Settings.rivalTableName;

        public ArenaSettings Settings => SettingHub.I.arena;

        public ArenaManagerContext Context { get; } = new();

        /// <summary>The arena's lanes. Their parties fight the player's duels and also defend the player against others.</summary>
        public IReadOnlyList<GameSlot> Slots { get; private set; } = [];

        /// <summary>The stages of the duels, one for each.</summary>
        public IReadOnlyList<GameStage> Stages { get; private set; } = [];

        /// <summary>
        /// Whether the menu marks the arena because the player has a ticket. Stays true until the player opens the arena.
        /// </summary>
        public bool HasAlert => hasAlert;

        /// <summary>Number of battles that the player has begun.</summary>
        public long PlayCount
        {
            get => Storage.GetItemCount(Id, "PlayCount");
            private set => Storage.SetItemLong(Id, "PlayCount", value);
        }

        public long VictoryCount
        {
            get => Storage.GetItemCount(Id, "VictoryCount");
            private set => Storage.SetItemLong(Id, "VictoryCount", value);
        }

        public long DrawCount
        {
            get => Storage.GetItemCount(Id, "DrawCount");
            private set => Storage.SetItemLong(Id, "DrawCount", value);
        }

        public long DefeatCount
        {
            get => Storage.GetItemCount(Id, "DefeatCount");
            private set => Storage.SetItemLong(Id, "DefeatCount", value);
        }

        /// <summary>
        /// Number of battles paid for without a ticket since the tickets were last refilled. Each one makes the next more expensive.
        /// </summary>
        public int AlternateCount
        {
            get => Math.Max(0, Storage.GetItemInt(Id, "ac", 0));
            set => Storage.SetItemInt(Id, "ac", value);
        }

        private Currency Tickets => CurrencyFactory.Instance.Instances[Settings.invitationFeeDefinition.Id];

        public ArenaTier? GetTier(long score) => ArenaTier.GetTier(score);

        public ArenaTier? GetMyTier() => GetTier(SeasonScore);

        public void SetVictory() => VictoryCount++;

        public void SetDrawGame() => DrawCount++;

        public void SetDefeat() => DefeatCount++;

        /// <summary>
        /// Prepares the duels and opens their screen. The order contains, for each of the rival's parties, the index of the player's party
        /// that fights it.
        /// </summary>
        public void Play(long playerScore, ArenaRivalData playerData, int[] playerSlotOrder, long rivalScore, ArenaRivalData rivalData, UIArenaRegistry.Mode playMode)
        {
            var tier = GetTier(playerScore)!;
            for (int i = 0; i < playerSlotOrder.Length; i++)
            {
                Slots[i].SetIsUnlocked(true);
                Stages[i].SetIsUnlocked(true);
                Slots[i].SetStageLevel(null);
            }
            for (int i = 0; i < playerSlotOrder.Length; i++) Slots[playerSlotOrder[i]].SetStageLevel(BuildLevel(Stages[i], tier.themes[i], rivalData.Roster[i]));
            SettingHub.I.UI.OpenArenaPopup(playerScore, playerData, playerSlotOrder, rivalScore, rivalData, playMode);
            PlayCount++;
        }

        /// <summary>Ends the duels and sends the lanes back to their tours. Does nothing if a former call is still in progress.</summary>
        public void Stop(Action? beforeStopCallback, Action? afterStopCallback)
        {
            if (!isStopping) Owner.StartRoutine(StopAndReturn(beforeStopCallback, afterStopCallback));
        }

        public void ToggleAlert(bool value)
        {
            if (hasAlert == value) return;
            hasAlert = value;
            onPropertyChanged?.Invoke();
        }

        public void RefreshAlert()
        {
            if (!UIArenaLobbyPopup.IsValid) ToggleAlert(hasAlert || CurrencyTools.IsConsumable(Tickets, 1));
        }

        /// <summary>Refills the tickets to the daily amount. A player who has more keeps them.</summary>
        public void RechargeFee()
        {
            CurrencyTools.FillUp(Tickets, Settings.invitationRechargeAmount);
            AlternateCount = 0;
        }

        protected override void OnInitialize() { }

        protected override void OnDeinitialize() => (Slots, Stages) = ([], []);

        protected override bool OnAppReady(AppReadyEvent e)
        {
            Slots = Array.ConvertAll(Settings.slots, static s => GameSlotFactory.Instance.Instances[s.Id]);
            Stages = Array.ConvertAll(Settings.stages, static s => GameStageFactory.Instance.Instances[s.Id]);
            // Test scenes have no signed-in player, so they can't upload parties.
            if (PlayerArenaRivalDataInDate.Length == 0 && GameServices.Backend.Account.IsSignedIn)
                UploadLocalPlayerArenaRivalData(() => Log.Info($"[{Id}.{nameof(OnAppReady)}] allocation success"),
                    reply => Log.Error($"[{Id}.{nameof(OnAppReady)}] allocation failed;\n{reply}"));
            RefreshAlert();
            Context.Bind(this);
            Listen<AppPlayingEvent>(OnAppPlaying);
            Listen<ArenaSessionVictoryEvent>(OnSessionVictory);
            Listen<ArenaSessionDefeatEvent>(OnSessionDefeat);
            Listen<ArenaSeasonResetEvent>(OnSeasonReset);
            Listen<LeaderboardMyRecordsDownloadedEvent>(OnMyRecordsDownloaded);
            ListenToDays(RechargeFee);
            Listen<CurrencyEarnedEvent>(OnCurrencyEarned);
            return true;
        }

        protected override UserDataDefinition GetSaveDefinition() => Settings.saveDefinition;

        private static IEnumerator<Wait?> StopAndReturn(Action? before, Action? after)
        {
            var lanes = GameSlotFactory.Instance;
            isStopping = true;
            before?.Invoke();
            lanes.StopSlotGroup(lanes.arenaContext);
            while (!lanes.IsSlotGroupStopped(lanes.arenaContext)) yield return null;
            lanes.PlaySlotGroup(lanes.tourContext);
            // A lane that has a party but stays locked never starts to play, so the wait has a limit.
            double until = Clock.Seconds + MostSecondsToReturn;
            while (!lanes.IsSlotGroupPlaying(lanes.tourContext) && Clock.Seconds < until) yield return null;
            isStopping = false;
            after?.Invoke();
        }

        private bool Announce()
        {
            onPropertyChanged?.Invoke();
            return true;
        }

        private bool OnSessionVictory(ArenaSessionVictoryEvent _) => Announce();

        private bool OnSessionDefeat(ArenaSessionDefeatEvent _) => Announce();

        private bool OnSeasonReset(ArenaSeasonResetEvent _) => Announce();

        private bool OnMyRecordsDownloaded(LeaderboardMyRecordsDownloadedEvent e) => e.IsRefresh && e.LeaderboardUuid == SettingHub.I.Leaderboard.arenaSeasonLeaderboard!.Uuid && Announce();

        private bool OnCurrencyEarned(CurrencyEarnedEvent e)
        {
            if (e.CurrencyId != Settings.invitationFeeDefinition.Id) return false;
            RefreshAlert();
            return true;
        }
    }
}

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>
    /// Expeditions: one at a time, from floor to floor, with heroes that the player has chosen. The expedition is saved on the server, the
    /// highest floor in the player's storage.
    /// </summary>
    public sealed partial class RoguelikeModule(ProjectManager owner) : AbstractWritableModule(owner), IPingSender
    {
        private const string FloorMaxKey = "FloorMax";

        private bool hasAlert;

        /// <summary>Called after anything that the context shows may have changed.</summary>
        public Action? onPropertyChanged;

        public override string Id => "Roguelike";

        public RoguelikeSettings Settings => SettingHub.I.roguelike;

        public RoguelikeManagerContext Context { get; } = new();

        /// <summary>
        /// Whether the menu marks the expedition because the player can start or continue one. Stays true until the player opens the lobby.
        /// </summary>
        public bool HasAlert
        {
            get => hasAlert;
            set
            {
                if (hasAlert == value) return;
                hasAlert = value;
                onPropertyChanged?.Invoke();
            }
        }

        /// <summary>Index of the highest floor that counts as reached. It never decreases.</summary>
        public int FloorMax
        {
            get => Math.Clamp(Storage.GetItemInt(Id, FloorMaxKey, 0), 0, Settings.stage.LevelLimit);
            set
            {
                int former = FloorMax;
                // A damaged expedition may be on a floor that doesn't exist, or that it can't have reached.
                if (former >= value || value > FindFarthest(FloorStart)) return;
                Storage.SetItemInt(Id, FloorMaxKey, value);
                UploadLeaderboardScore(value);
                PingSystem.Ping(this, new RoguelikeMaxIndexUpdatedEvent(former, value));
            }
        }

        /// <summary>Floor on which the next expedition starts. Always low enough that there is a battle left.</summary>
        public int NextFloorStart => Math.Clamp(FloorMax - Settings.floorRollbackAmount, 0, Math.Max(0, Settings.stage.LevelLimit - 1));

        /// <summary>Whether the player can start an expedition, with a key or for an advert.</summary>
        public bool HasKey => CurrencyOf(Settings.currency).Amount + CurrencyOf(Settings.advertisementCurrency).Amount > 0;

        /// <summary>Whether an expedition has begun that hasn't been paid yet, even if the game has been restarted since.</summary>
        public bool IsOut => Due.Length > 0;

        public void UploadLeaderboardScore(int levelIndex) =>
            Settings.leaderboard.UploadMyRecord(levelIndex + 1, Owner.ServerTime.UtcNow.Ticks, static () => { }, static _ => { });

        public void ToggleAlert(bool value) => HasAlert = value;

        public void RefreshAlert()
        {
            if (!UIRoguelikeLobbyDisplay.IsValid) HasAlert |= IsOut || CurrencyTools.IsConsumable(CurrencyOf(Settings.currency), 1);
        }

        /// <summary>Refills both kinds of keys to their daily amounts. A player who has more keeps them.</summary>
        public void RechargeFee()
        {
            CurrencyTools.FillUp(CurrencyOf(Settings.currency), Settings.currencyRechargeAmount);
            CurrencyTools.FillUp(CurrencyOf(Settings.advertisementCurrency), Settings.advertisementCurrencyRechargeAmount);
        }

        protected override void OnInitialize()
        {
            Listen<DamageAppliedEvent>(OnDamageApply);
            Listen<GameSlotPlayEndedEvent>(OnBattleEnded);
        }

        protected override bool OnAppReady(AppReadyEvent e)
        {
            RefreshAlert();
            Context.Bind(this);
            ListenToDays(RechargeFee);
            Listen<CurrencyEarnedEvent>(OnCurrencyEarned);
            return true;
        }

        protected override UserDataDefinition GetSaveDefinition() => Settings.saveDataDefinition;

        private static Currency CurrencyOf(CurrencyDefinition? definition) => CurrencyFactory.Instance.Instances[definition!.Id];

        private bool OnCurrencyEarned(CurrencyEarnedEvent e)
        {
            if (e.CurrencyId != Settings.currency!.Id) return false;
            RefreshAlert();
            return true;
        }
    }
}

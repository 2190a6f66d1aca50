namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>
    /// Expeditions: one run at a time, from floor to floor with the heroes that came along. The server keeps the run, the
    /// player's storage the highest floor.
    /// </summary>
    public sealed partial class RoguelikeModule(ProjectManager owner) : AbstractWritableModule(owner), IPingSender
    {
        private const string FloorMaxKey = "FloorMax";

        private bool hasAlert;

        /// <summary>After something that the context shows may have changed.</summary>
        public Action? onPropertyChanged;

        public override string Id => "Roguelike";

        public RoguelikeSettings Settings => SettingHub.I.roguelike;

        public RoguelikeManagerContext Context { get; } = new();

        /// <summary>An expedition waits. It stays until the player looks.</summary>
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

        /// <summary>The highest floor that counts as reached, from 0. It never falls.</summary>
        public int FloorMax
        {
            get => Storage.GetItemInt(Id, FloorMaxKey, 0);
            set
            {
                int former = FloorMax;
                if (former >= value) return;
                Storage.SetItemInt(Id, FloorMaxKey, value);
                UploadLeaderboardScore(value);
                PingSystem.Ping(this, new RoguelikeMaxIndexUpdatedEvent(former, value));
            }
        }

        /// <summary>Where the next run begins: never so high that there is nothing left to fight.</summary>
        public int NextFloorStart => Math.Clamp(FloorMax - Settings.floorRollbackAmount, 0, Math.Max(0, Settings.stage.LevelLimit - 1));

        /// <summary>An expedition can set out, if need be for an advert.</summary>
        public bool HasKey => CurrencyOf(Settings.currency).Amount + CurrencyOf(Settings.advertisementCurrency).Amount > 0;

        /// <summary>One is still on its way, also after a restart: its key is owed until it ends.</summary>
        public bool IsOut => Due == Settings.currency!.Id;

        public void UploadLeaderboardScore(int levelIndex) =>
            Settings.leaderboard.UploadMyRecord(levelIndex + 1, Owner.ServerTime.UtcNow.Ticks, static () => { }, static _ => { });

        public void ToggleAlert(bool value) => HasAlert = value;

        public void RefreshAlert()
        {
            if (!UIRoguelikeLobbyDisplay.IsValid) HasAlert |= IsOut || CurrencyTools.IsConsumable(CurrencyOf(Settings.currency), 1);
        }

        /// <summary>Fills both kinds of keys up; whoever has more keeps them.</summary>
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

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>
    /// Measures how long the player was away, and has the lanes' earnings paid. Until they are, the minutes stay noted:
    /// whoever closes the game before finds them again.
    /// </summary>
    public sealed class OfflineRewardModule(ProjectManager owner) : AbstractWritableModule(owner), TimerModule.ILoop
    {
        private const string TimestampKey = "t", UnpaidMinutesKey = "UnpaidMinutes";

        /// <summary>Questions stop the game's clock: a few minutes of them in an hour are no absence, a night is one.</summary>
        private const double MinutesUnseen = 15;

        private string _id = "";
        private bool _isWaiting;

        public override string Id => _id;

        /// <summary>The player was seen once.</summary>
        public bool IsInitialized => Storage.HasItemKey(Id, TimestampKey);

        /// <summary>When the game was last seen running; the earliest date for never.</summary>
        public DateTime Timestamp
        {
            get => Storage.GetItemDateTime(Id, TimestampKey, DateTimeExtensions.UtcDateTimeMinValue);
            private set => Storage.SetItemDateTime(Id, TimestampKey, DateTime.SpecifyKind(value, DateTimeKind.Utc));
        }

        /// <summary>Minutes away that are still to be paid.</summary>
        public int UnpaidMinutes
        {
            get => Storage.GetItemInt(Id, UnpaidMinutesKey, 0);
            private set => Storage.SetItemInt(Id, UnpaidMinutesKey, value);
        }

        public float LoopInterval => Settings.cooltime;

        public DateTime NextInvokeTime { get; set; }

        private static OfflineRewardSettings Settings => SettingHub.I.OfflineReward;

        private static DateTime Now => I.ServerTime.UtcNow;

        /// <summary>Notes that the game runs. On a return the time since the last note is looked at first.</summary>
        /// <param name="requestRewards">The player has just come back.</param>
        public void Refresh(bool requestRewards)
        {
            // Whoever came back to a clock that was behind, or left a question open over night, is only known to have been away once the clock is right.
            bool isBack = requestRewards || (Now - Timestamp).TotalMinutes >= MinutesUnseen;
            if (isBack && IsInitialized && CanPay()) AddMinutes(Now - Timestamp);
            UpdateTimestamp();
            if (isBack) OfferUnpaid();
        }

        public void UpdateTimestamp() => UpdateTimestamp(Now);

        public void UpdateTimestamp(DateTime timestamp)
        {
            Timestamp = timestamp;
            Log.Info($"[OfflineRewardModule.UpdateTimestamp] {timestamp.ToISO8601String()}");
        }

        /// <summary>Forgets the storage's own keys.</summary>
        public void ResetTimestamp() => Storage.DeleteAllKeys();

        /// <summary>Some of them are being paid: called in the same breath as the payment.</summary>
        public void SettleMinutes(int minutes) => UnpaidMinutes = Math.Max(0, UnpaidMinutes - minutes);

        /// <summary>What was offered has been seen; the next return may offer more.</summary>
        public void EndOffer() => _isWaiting = false;

        public void InvokeLoop() => Refresh(false);

        protected override void OnInitialize()
        {
            _id = Settings.saveId;
            Listen<ServerTimeInitializedEvent>(OnServerTime);
        }

        protected override void OnDeinitialize() => Owner.Timer.RemoveLoop(this);

        protected override bool OnAppReady(AppReadyEvent e) => true;

        protected override UserDataDefinition GetSaveDefinition() => Settings.saveDefinition;

        private static bool CanPay()
        {
            if (!Settings.isOn) Log.Warning("[OfflineRewardModule.Refresh] module disabled.");
            else if (!GameServices.Backend.IsInitialized) Log.Warning("[OfflineRewardModule.Refresh] backend not initialized.");
            else if (!App.Instance.IsPlaying) Log.Warning("[OfflineRewardModule.Refresh] not playing.");
            else if (AccountLevelMonitor.Instance.Level is var level && level < Settings.requiredAccountLevel)
                Log.Info($"[OfflineRewardModule.Refresh] not enough account level; current = {level}, required = {Settings.requiredAccountLevel}.");
            else return true;
            return false;
        }

        private void AddMinutes(TimeSpan passed)
        {
            string times = $"now = {Now.ToISO8601String()}, last = {Timestamp.ToISO8601String()}";
            if (passed.TotalMinutes < Settings.minutesMin)
            {
                Log.Info($"[OfflineRewardModule.Refresh] not enough minutes; passed = {passed.TotalMinutes}, min = {Settings.minutesMin}, {times}");
                return;
            }
            Log.Info($"[OfflineRewardModule.Refresh] passed minutes; passed = {passed.TotalMinutes}, max = {Settings.minutesMax}, {times}");
            UnpaidMinutes = (int)Math.Min(UnpaidMinutes + passed.TotalMinutes, Settings.minutesMax);
        }

        private void OfferUnpaid()
        {
            if (_isWaiting || UnpaidMinutes < 1 || !CanPay()) return;
            _isWaiting = true;
            SettingHub.I.UI.BufferOfflineRewardPopup(UnpaidMinutes);
        }

        private bool OnServerTime(ServerTimeInitializedEvent e)
        {
            if (!e.ByFocus) Owner.Timer.AddLoop(this);
            Refresh(true);
            return true;
        }
    }
}

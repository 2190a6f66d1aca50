namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>
    /// Measures how long the player was away, and offers the lanes' earnings for that time. Unpaid minutes are saved, so that they aren't
    /// lost if the player closes the game first.
    /// </summary>
    public sealed class OfflineRewardModule(ProjectManager owner) : AbstractWritableModule(owner), TimerModule.ILoop
    {
        private const string TimestampKey = "t", UnpaidMinutesKey = "UnpaidMinutes";

        /// <summary>
        /// Time in minutes without an update after which the player counts as away. Questions stop the game's clock: for a few minutes,
        /// that isn't an absence, but overnight it is.
        /// </summary>
        private const double MinutesUnseen = 15;

        private string _id = "";
        private bool _isWaiting, _hasReturned;

        public override string Id => _id;

        /// <summary>Whether the time has been saved before.</summary>
        public bool IsInitialized => Storage.HasItemKey(Id, TimestampKey);

        /// <summary>Time at which the game was last seen running; the earliest possible date if it never was.</summary>
        public DateTime Timestamp
        {
            get => Storage.GetItemDateTime(Id, TimestampKey, DateTimeExtensions.UtcDateTimeMinValue);
            private set => Storage.SetItemDateTime(Id, TimestampKey, DateTime.SpecifyKind(value, DateTimeKind.Utc));
        }

        /// <summary>Number of minutes away that haven't been paid yet.</summary>
        public int UnpaidMinutes
        {
            get => Math.Clamp(Storage.GetItemInt(Id, UnpaidMinutesKey, 0), 0, Settings.minutesMax);
            private set => Storage.SetItemInt(Id, UnpaidMinutesKey, value);
        }

        public float LoopInterval => Settings.cooltime;

        public DateTime NextInvokeTime { get; set; }

        private static OfflineRewardSettings Settings => SettingHub.I.OfflineReward;

        private static DateTime Now => I.ServerTime.UtcNow;

        /// <summary>
        /// Saves that the game is running. If the player has come back, first adds the time since the last call to the unpaid minutes.
        /// </summary>
        /// <param name="requestRewards">Whether the player has just come back.</param>
        public void Refresh(bool requestRewards)
        {
            // Also checks the time that has passed. If the clock was behind when the player came back, or a question was left open
            // overnight, the absence shows only when the clock has been set.
            bool isBack = requestRewards || (Now - Timestamp).TotalMinutes >= MinutesUnseen;
            if (CanPay())
            {
                if (!IsInitialized) Log.Info("[OfflineRewardModule.Refresh] timestamp initialized; skip rewards.");
                else if (!isBack) Log.Info("[OfflineRewardModule.Refresh] pinged; skip rewards.");
                else AddMinutes(Now - Timestamp);
            }
            UpdateTimestamp();
            if (isBack) OfferUnpaid();
        }

        public void UpdateTimestamp() => UpdateTimestamp(Now);

        public void UpdateTimestamp(DateTime timestamp)
        {
            Timestamp = timestamp;
            Log.Info($"[OfflineRewardModule.UpdateTimestamp] {timestamp.ToISO8601String()}");
        }

        /// <summary>Deletes the module's values.</summary>
        public void ResetTimestamp() => Storage.DeleteAllItemKeys(Id);

        /// <summary>
        /// Removes minutes that are being paid. Must be called together with the payment, so that both are saved together.
        /// </summary>
        public void SettleMinutes(int minutes) => UnpaidMinutes = Math.Max(0, UnpaidMinutes - minutes);

        /// <summary>
        /// Called when the player has seen the offer, so that the next return can open another one. If the player has already left again
        /// and returned during the offer, the next one follows at once.
        /// </summary>
        public void EndOffer()
        {
            _isWaiting = false;
            if (!_hasReturned) return;
            _hasReturned = false;
            if (App.HasSingleton) OfferUnpaid();
        }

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
            Log.Info(passed.TotalMinutes > Settings.minutesMax
                ? $"[OfflineRewardModule.Refresh] clamped minutes; passed = {passed.TotalMinutes}, max = {Settings.minutesMax}, {times}"
                : $"[OfflineRewardModule.Refresh] passed minutes; passed = {passed.TotalMinutes}, {times}");
            UnpaidMinutes = (int)Math.Min(UnpaidMinutes + passed.TotalMinutes, Settings.minutesMax);
        }

        private void OfferUnpaid()
        {
            _hasReturned = _isWaiting;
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

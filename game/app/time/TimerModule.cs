namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>
    /// Tells how many hours and days have passed, also while the game was closed: all daily things hang on it. Besides, it
    /// calls others at times of the server's clock.
    /// </summary>
    public sealed class TimerModule(ProjectManager owner) : AbstractWritableModule(owner), IPingSender
    {
        private const string TimestampKey = "t", BehindSinceKey = "BehindSince";
        private const int HoursOfDoubt = 12;

        /// <summary>Called again and again. After a long absence it is called once, not once for each time missed.</summary>
        public interface ILoop
        {
            /// <summary>Seconds.</summary>
            float LoopInterval { get; }

            DateTime NextInvokeTime { get; set; }

            void InvokeLoop();
        }

        /// <summary>Called once.</summary>
        public interface IOneshot
        {
            DateTime InvokeTime { get; set; }

            void InvokeOneshot();
        }

        private readonly List<ILoop> _loopItems = [];
        private readonly List<IOneshot> _oneshotItems = [];
        private string _id = "";

        public override string Id => _id;

        /// <summary>The full hour in which the clock was last looked at; the earliest date before the first time.</summary>
        public DateTime Timestamp
        {
            get => Storage.GetItemDateTime(Id, TimestampKey, DateTime.MinValue);
            set => Storage.SetItemDateTime(Id, TimestampKey, DateTime.SpecifyKind(value, DateTimeKind.Utc));
        }

        /// <summary>What the clock told when it fell behind; the earliest date while it is right.</summary>
        private DateTime BehindSince
        {
            get => Storage.GetItemDateTime(Id, BehindSinceKey, DateTime.MinValue);
            set
            {
                if (value != BehindSince) Storage.SetItemDateTime(Id, BehindSinceKey, DateTime.SpecifyKind(value, DateTimeKind.Utc));
            }
        }

        private static ServerTimeModule Clock => I.ServerTime;

        /// <summary>
        /// What time it is for the game. A clock that was set back and is soon put right again brings nothing twice: meanwhile
        /// the game goes on from the moment when it was last seen. One that is still behind on its next day is believed: it was
        /// ahead before, and nothing stays locked.
        /// </summary>
        public DateTime Judge(DateTime told)
        {
            var (last, seen, since) = (Timestamp, Owner.OfflineReward.Timestamp, BehindSince);
            if (seen > last) last = seen;
            if (told >= last || (since > DateTime.MinValue && told.Date > since.Date && (told - since).TotalHours >= HoursOfDoubt))
            {
                BehindSince = DateTime.MinValue;
                return told;
            }
            if (since == DateTime.MinValue || told < since) BehindSince = told;
            Log.Warning($"[{nameof(TimerModule)}.{nameof(Judge)}] the clock is behind; told = {told:O}, last = {last:O}");
            return Clock.UtcNow > last ? Clock.UtcNow : last;
        }

        /// <summary>Compares now with the last time and tells everybody what has passed, once; nothing when the clock was set back.</summary>
        public void Refresh()
        {
            var now = Clock.UtcNow;
            int days = -1, hours = -1;
            var last = Timestamp;
            if (last > DateTime.MinValue)
            {
                hours = (int)Math.Max(0, HoursOf(now) - HoursOf(last));
                Log.Info($"[{nameof(TimerModule)}.{nameof(Refresh)}] {hours} hour(s) passed; now = {now:O}, last = {last:O}");
                if (hours > 0) PingSystem.PingSafely(this, new TimerHourChangedEvent(hours));
                days = Math.Max(0, (now.Date - last.Date).Days);
                Log.Info($"[{nameof(TimerModule)}.{nameof(Refresh)}] {days} day(s) passed; now = {now:O}, last = {last:O}");
                if (days > 0) PingSystem.PingSafely(this, new TimerDayChangedEvent(days));
            }
            PingSystem.PingSafely(this, new TimerRefreshEvent(days, hours));
            Timestamp = Clock.UtcHour;
            Log.Info($"[{nameof(TimerModule)}.{nameof(Refresh)}] timestamp = {Timestamp:O}");
        }

        public void AddLoop(ILoop item)
        {
            item.NextInvokeTime = Clock.UtcNow.AddSeconds(item.LoopInterval);
            _loopItems.Add(item);
        }

        public void RemoveLoop(ILoop item) => _loopItems.Remove(item);

        public void AddOneShot(IOneshot item) => _oneshotItems.Add(item);

        protected override void OnInitialize()
        {
            _id = SettingHub.I.Timer.saveId;
            Listen<ServerTimeRefreshEvent>(OnServerTimeRefresh);
            Owner.updateAction += Update;
        }

        protected override void OnDeinitialize() => Owner.updateAction -= Update;

        protected override bool OnAppReady(AppReadyEvent e) => true;

        protected override UserDataDefinition GetSaveDefinition() => SettingHub.I.Timer.saveDefinition;

        private static long HoursOf(DateTime time) => time.Ticks / TimeSpan.TicksPerHour;

        private bool OnServerTimeRefresh(ServerTimeRefreshEvent _)
        {
            Refresh();
            return true;
        }

        private void Update()
        {
            if (!Clock.IsInitialized) return;
            var now = Clock.UtcNow;
            // Callbacks may add and remove items.
            for (int i = 0; i < _loopItems.Count; i++)
            {
                var item = _loopItems[i];
                // The clock was ahead once: nobody waits longer than usual.
                if (item.NextInvokeTime > now && item.NextInvokeTime <= now.AddSeconds(item.LoopInterval)) continue;
                item.NextInvokeTime = now.AddSeconds(item.LoopInterval);
                item.InvokeLoop();
            }
            for (int i = 0; i < _oneshotItems.Count; i++)
            {
                var item = _oneshotItems[i];
                if (item.InvokeTime > now) continue;
                _oneshotItems.RemoveAt(i--);
                item.InvokeOneshot();
            }
        }
    }
}

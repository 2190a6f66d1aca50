namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>
    /// Reports how many hours and days have passed, including the time while the game was closed. All daily features depend on this. Also
    /// calls other objects at certain server times.
    /// </summary>
    public sealed class TimerModule(ProjectManager owner) : AbstractWritableModule(owner), IPingSender
    {
        private const string TimestampKey = "t", BehindSinceKey = "BehindSince";
        private const int HoursOfDoubt = 12;

        /// <summary>No clock shows this year. A saved date from then on is damaged.</summary>
        private const int ImpossibleYear = 2100;

        /// <summary>Called at regular intervals. After a long absence, it is called once, not once for each missed interval.</summary>
        public interface ILoop
        {
            /// <summary>Interval in seconds.</summary>
            float LoopInterval { get; }

            DateTime NextInvokeTime { get; set; }

            void InvokeLoop();
        }

        /// <summary>Called once at a certain time.</summary>
        public interface IOneshot
        {
            DateTime InvokeTime { get; set; }

            void InvokeOneshot();
        }

        private readonly List<ILoop> _loopItems = [];
        private readonly List<IOneshot> _oneshotItems = [];
        private string _id = "";

        public override string Id => _id;

        /// <summary>The full hour of the last check of the clock; the earliest possible date before the first one.</summary>
        public DateTime Timestamp
        {
            get => Storage.GetItemDateTime(Id, TimestampKey, DateTime.MinValue);
            set => Storage.SetItemDateTime(Id, TimestampKey, DateTime.SpecifyKind(value, DateTimeKind.Utc));
        }

        /// <summary>The time that was reported when the clock was first behind; the earliest possible date while it is right.</summary>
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
        /// Returns the time that the game uses. If the reported time is earlier than the last known one, the game continues from the last
        /// known time, so that setting the clock back and forth doesn't bring daily rewards twice. If the clock is still behind on its next
        /// day, it is trusted, because it was probably ahead before; features would otherwise stay locked.
        /// </summary>
        public DateTime Judge(DateTime told)
        {
            var since = BehindSince;
            var last = new[] { Timestamp, Owner.OfflineReward.Timestamp }.Where(static t => t.Year < ImpossibleYear).DefaultIfEmpty().Max();
            if (told >= last || (since > DateTime.MinValue && told.Date > since.Date && (told - since).TotalHours >= HoursOfDoubt))
            {
                BehindSince = DateTime.MinValue;
                return told;
            }
            if (since == DateTime.MinValue || told < since) BehindSince = told;
            Log.Warning($"[{nameof(TimerModule)}.{nameof(Judge)}] the clock is behind; told = {told:O}, last = {last:O}");
            return Clock.UtcNow > last ? Clock.UtcNow : last;
        }

        /// <summary>
        /// Compares the current time with the last check and reports once what has passed. If the clock was set back, nothing has passed.
        /// </summary>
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
            // Not a foreach loop, because callbacks can add and remove items.
            for (int i = 0; i < _loopItems.Count; i++)
            {
                var item = _loopItems[i];
                // If the next call is more than one interval away, the clock was ahead before, and the item is called now instead of
                // waiting longer than usual.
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

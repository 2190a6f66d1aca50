namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>
    /// The game's clock, in UTC. It starts with play, advances in game time, and is set again at every full hour and whenever the game
    /// returns to the foreground.
    /// </summary>
    public sealed class ServerTimeModule(ProjectManager owner) : AbstractModule(owner), IPingSender
    {
        /// <summary>
        /// Time in seconds after the full hour at which the clock is set, so that the server has reached the new hour too.
        /// </summary>
        private const double Margin = 0.1;

        /// <summary>Time in real seconds after which the clock is set again if a question has stopped the game's time for so long.</summary>
        private const double LongestStop = 60;

        private bool _isPlaying;
        private double _refreshDelta, _steppedAt;

        /// <summary>The current time; the earliest possible date before the clock is first set.</summary>
        public DateTime UtcNow { get; set; }

        /// <summary>The full hour in which the clock was last set.</summary>
        public DateTime UtcHour { get; private set; }

        public DateTime UtcNextHour { get; private set; }

        /// <summary>Whether the clock has been set in this run.</summary>
        public bool IsStarted { get; private set; }

        /// <summary>Whether the clock is right. False from the game's return to the foreground until the clock is set again.</summary>
        public bool IsInitialized { get; private set; }

        /// <summary>Whether the server has been asked for the time and hasn't answered yet.</summary>
        public bool IsRefreshing { get; private set; }

        /// <summary>Time in seconds until the clock is set again.</summary>
        public float RefreshDelta => (float)_refreshDelta;

        private static ServerTimeSettings Settings => SettingHub.I.ServerTime;

        /// <summary>
        /// Returns whether actions that save a date can begin. Before the clock is set, that date would be wrong, so the player is asked to
        /// wait.
        /// </summary>
        public bool CanDate()
        {
            if (!IsStarted) UIMessageOverlay.ShowRefusal(Settings.waitMessageKey);
            return IsStarted;
        }

        public override void Initialize()
        {
            Listen<AppPlayingEvent>(OnAppPlaying);
            Owner.fixedUpdateAction += Step;
            Owner.onApplicationFocusEvent += OnFocus;
            Owner.onApplicationPauseEvent += OnPause;
        }

        public override void Deinitialize()
        {
            Owner.fixedUpdateAction -= Step;
            Owner.onApplicationFocusEvent -= OnFocus;
            Owner.onApplicationPauseEvent -= OnPause;
            base.Deinitialize();
        }

        /// <summary>Sets the clock. <see cref="ServerTimeRefreshEvent"/> is sent when the answer has arrived.</summary>
        public void Refresh()
        {
            switch (Settings.TimeMethod)
            {
                case ServerTimeSettings.Time.System:
                    Import(Device.LocalTime.ToUniversalTime());
                    break;
                case ServerTimeSettings.Time.Preset:
                    Import(Settings.presetTime.ToDateTime());
                    break;
                default:
                    IsRefreshing = true;
                    GameServices.Backend.Server.GetServerTime().Send(reply =>
                    {
                        const DateTimeStyles Utc = DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal;
                        if (reply.IsSuccess && DateTime.TryParse(reply.GetText("utcTime"), CultureInfo.InvariantCulture, Utc, out var time)) Import(time);
                        else Fail(reply.IsSuccess ? "the answer holds no time" : reply.Message);
                    });
                    break;
            }
        }

        private void Step()
        {
            bool hasStopped = Clock.RealSeconds - _steppedAt > LongestStop;
            _steppedAt = Clock.RealSeconds;
            if (!_isPlaying) return;
            if (IsStarted) UtcNow = UtcNow.AddSeconds(Clock.PhysicsDelta);
            if (_refreshDelta > -Margin && !hasStopped) _refreshDelta -= Clock.PhysicsDelta;
            else if (!IsRefreshing) Refresh();
        }

        private bool OnAppPlaying(AppPlayingEvent _)
        {
            _isPlaying = true;
            Invalidate();
            return true;
        }

        private void OnFocus(bool hasFocus)
        {
            if (hasFocus) OnReturn();
        }

        private void OnPause(bool isPaused)
        {
            if (!isPaused) OnReturn();
        }

        private void OnReturn()
        {
            if (IsStarted && App.HasSingleton && App.Instance.IsPlaying) Invalidate();
        }

        private void Invalidate()
        {
            IsInitialized = false;
            if (!IsRefreshing) Refresh();
        }

        private void Fail(string message)
        {
            Log.Error($"[{nameof(ServerTimeModule)}.{nameof(Refresh)}] Failed: retry in {Settings.retryInterval} seconds...\n{message}");
            IsRefreshing = false;
            _refreshDelta = Settings.retryInterval;
        }

        private void Import(DateTime told)
        {
            var time = Owner.Timer.Judge(told);
            UtcNow = time;
            UtcHour = time.Date.AddHours(time.Hour);
            UtcNextHour = UtcHour.AddHours(1);
            Log.Info($"[{nameof(ServerTimeModule)}.{nameof(Refresh)}] Success: now = {TextOf(UtcNow)}, hour = {TextOf(UtcHour)}, next hour = {TextOf(UtcNextHour)}");
            bool isFirst = !IsStarted, wasInvalid = !IsInitialized;
            IsStarted = IsInitialized = true;
            if (isFirst || wasInvalid) PingSystem.PingSafely(this, new ServerTimeInitializedEvent(!isFirst));
            PingSystem.PingSafely(this, new ServerTimeRefreshEvent());
            IsRefreshing = false;
            _refreshDelta = (UtcNextHour - UtcNow).TotalSeconds;
        }

        private static string TextOf(DateTime time) => time.ToString("yyyy-MM-ddTHH:mm:ssZ", CultureInfo.InvariantCulture);
    }
}

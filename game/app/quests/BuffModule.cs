namespace Stellan;

public sealed partial class StellanManager
{
    /// <summary>
    /// The blessings: more gold, more experience and more speed, each for a limited time. None is active before the server's time is known.
    /// </summary>
    public sealed class BuffModule : Module
    {
        private const float CheckInterval = 1;

        private readonly Window[] _windows;
        private float timer;

        // Begins as if all blessings were active, so that the first check reports each one that isn't.
        private (bool First, bool Gold, bool Exp, bool Speed, bool IsGiftThere) _seen = (true, true, true, true, true);

        /// <summary>Called when anything that is shown has changed.</summary>
        public Action? onPropertyChanged;

        public BuffModule(StellanManager owner) : base(owner)
        {
            _windows =
            [
                new Window(this, BuffData.FirstKey, static () => TimeSpan.FromHours(SettingHub.I.Preferences.firstActivationDuration)),
                .. new[] { BuffData.GoldKey, BuffData.ExpKey, BuffData.SpeedKey }.Select(key => new Window(this, key, static () => TimeSpan.FromHours(1))),
            ];
            First = new FirstActivation(_windows[0]);
            Advertisement = new AdvertisementActivation(_windows[1], _windows[2], _windows[3]);
        }

        public FirstActivation First { get; }

        public AdvertisementActivation Advertisement { get; }

        public BuffManagerContext Context { get; } = new();

        /// <summary>The saved values. Available from <see cref="AppReadyEvent"/> on.</summary>
        public BuffData? Data { get; private set; }

        public bool IsGoldActive => First.IsActive || Advertisement.IsGoldActive;

        public bool IsExpActive => First.IsActive || Advertisement.IsExpActive;

        public bool IsSpeedActive => First.IsActive || Advertisement.IsSpeedActive;

        /// <summary>Whether the blessings are highlighted, because the player has never looked at them.</summary>
        public bool IsHighlighted
        {
            get => Data?.IsHighlighted ?? false;
            private set
            {
                if (value == IsHighlighted) return;
                Data!.IsHighlighted = value;
                onPropertyChanged?.Invoke();
            }
        }

        /// <summary>Whether a blessing isn't active, and the player hasn't looked at the blessings since it ended.</summary>
        public bool HasAlert
        {
            get;
            private set
            {
                if (value == field) return;
                field = value;
                onPropertyChanged?.Invoke();
            }
        }

        private bool HasEnded => !(IsGoldActive && IsExpActive && IsSpeedActive);

        public void OpenPopup()
        {
            IsHighlighted = false;
            SettingHub.I.UI.OpenBuffsPopup();
        }

        /// <summary>Removes the mark, because the player has looked at the blessings.</summary>
        public void ToggleAlert() => HasAlert = false;

        public override void Initialize() { }

        public override void Deinitialize() => Data = null;

        public override void Activate()
        {
            Data = new BuffData(Owner);
            Data.UpdateData();
            HasAlert = HasEnded;
            Context.Bind(this);
        }

        public override void Deactivate() { }

        public override void Update()
        {
            timer += Clock.Delta;
            if (timer < CheckInterval) return;
            timer = 0;
            CheckActive();
        }

        private void CheckActive()
        {
            foreach (var window in _windows) window.Trim();
            // The free blessing becomes available only when the server's time is known, which may take a while.
            var now = (First.IsActive, Advertisement.IsGoldActive, Advertisement.IsExpActive, Advertisement.IsSpeedActive, First.IsAccessible);
            if (now == _seen) return;
            _seen = now;
            if (!UIBuffsPopup.IsValid) HasAlert = HasEnded;
            onPropertyChanged?.Invoke();
        }

        /// <summary>The free blessing, which gives all three at once, but only one time.</summary>
        public sealed class FirstActivation(Window window)
        {
            /// <summary>Time at which the blessing ends, or the earliest possible date if it has never been active.</summary>
            public DateTime ActivateTime => window.End;

            public bool IsActive => window.IsOpen;

            /// <summary>Whether the player can start the blessing, which has never been active, or the blessing is active now.</summary>
            public bool IsAccessible => IsActive || (IsNew && ServerClock.IsStarted);

            private bool IsNew => window.End == DateTime.MinValue;

            public void Invoke()
            {
                if (ProjectManager.I.ServerTime.CanDate() && IsNew) window.Open();
            }
        }

        /// <summary>The blessings that start after an advert each. Another advert restarts the hour.</summary>
        public sealed class AdvertisementActivation(Window gold, Window exp, Window speed)
        {
            public DateTime GoldActivateTime => gold.End;

            public DateTime ExpActivateTime => exp.End;

            public DateTime SpeedActivateTime => speed.End;

            public bool IsGoldActive => gold.IsOpen;

            public bool IsExpActive => exp.IsOpen;

            public bool IsSpeedActive => speed.IsOpen;

            public void InvokeGold() => gold.Open();

            public void InvokeExp() => exp.Open();

            public void InvokeSpeed() => speed.Open();
        }

        /// <summary>The time for which a blessing is active. Only its end is saved.</summary>
        public sealed class Window(BuffModule owner, string key, Func<TimeSpan> getLength)
        {
            public DateTime End
            {
                get => owner.Data?.GetTime(key) ?? DateTime.MinValue;
                private set
                {
                    owner.Data!.SetTime(key, value);
                    owner.onPropertyChanged?.Invoke();
                }
            }

            public bool IsOpen => ServerClock.IsStarted && End > ServerClock.UtcNow;

            public void Open() => End = ServerClock.UtcNow + getLength();

            /// <summary>
            /// Shortens a blessing that would last longer than it should, which happens if the clock was ahead when it began.
            /// </summary>
            public void Trim()
            {
                if (IsOpen && End - ServerClock.UtcNow > getLength()) Open();
            }
        }

        public sealed class BuffData(StellanManager owner)
        {
            public const string FirstKey = "FirstDateTime", GoldKey = "GoldDateTime", ExpKey = "ExpDateTime", SpeedKey = "SpeedDateTime";

            private const string Id = "Buff", FormerId = "bm", IsHighlightedKey = "IsHighlighted";

            public bool IsHighlighted
            {
                get => Active.GetItemBool(Id, IsHighlightedKey, true);
                set => Active.SetItemBool(Id, IsHighlightedKey, value);
            }

            private UserData Active => owner.ActiveBackendData;

            public DateTime GetTime(string key) => Active.GetItemDateTime(Id, key, DateTime.MinValue);

            public void SetTime(string key, DateTime value) => Active.SetItemDateTime(Id, key, value);

            public void UpdateData() => Update0000();

            /// <summary>
            /// Replaces the short keys of older saved data by whole words. The free blessing was never in the former storage.
            /// </summary>
            private void Update0000()
            {
                SavedKeys.Copy(Active, Id, "bu_fat", Active, Id, FirstKey);
                foreach (var (former, key) in new[] { ("bu_ihi", IsHighlightedKey), ("bu_gat", GoldKey), ("bu_eat", ExpKey), ("bu_sat", SpeedKey) })
                    if (!SavedKeys.Copy(Active, Id, former, Active, Id, key)) SavedKeys.Copy(owner.FallbackBackendData, FormerId, former, Active, Id, key);
            }
        }
    }
}

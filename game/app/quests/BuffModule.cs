namespace Stellan;

public sealed partial class StellanManager
{
    /// <summary>The blessings: more gold, more experience, more speed, each until its time is over. None runs before the clock is known.</summary>
    public sealed class BuffModule : Module
    {
        private const float CheckInterval = 1;

        private readonly Window[] _windows;
        private float timer;

        // As if all had run: the first look tells of every one that doesn't.
        private (bool First, bool Gold, bool Exp, bool Speed, bool IsGiftThere) _seen = (true, true, true, true, true);

        /// <summary>After a change of anything that is shown.</summary>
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

        /// <summary>From app ready on.</summary>
        public BuffData? Data { get; private set; }

        public bool IsGoldActive => First.IsActive || Advertisement.IsGoldActive;

        public bool IsExpActive => First.IsActive || Advertisement.IsExpActive;

        public bool IsSpeedActive => First.IsActive || Advertisement.IsSpeedActive;

        /// <summary>The player has never looked at the blessings.</summary>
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

        /// <summary>One of them doesn't run, and the player hasn't looked since.</summary>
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

        /// <summary>The player has looked.</summary>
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
            // The gift comes with the clock, which may be late.
            var now = (First.IsActive, Advertisement.IsGoldActive, Advertisement.IsExpActive, Advertisement.IsSpeedActive, First.IsAccessible);
            if (now == _seen) return;
            _seen = now;
            if (!UIBuffsPopup.IsValid) HasAlert = HasEnded;
            onPropertyChanged?.Invoke();
        }

        /// <summary>All three at once, a single time and for nothing.</summary>
        public sealed class FirstActivation(Window window)
        {
            /// <summary>Its end; the earliest date when it has never begun.</summary>
            public DateTime ActivateTime => window.End;

            public bool IsActive => window.IsOpen;

            /// <summary>It has never begun, and can.</summary>
            public bool IsAccessible => window.End == DateTime.MinValue && ServerClock.IsStarted;

            public void Invoke()
            {
                if (ProjectManager.I.ServerTime.CanDate() && IsAccessible) window.Open();
            }
        }

        /// <summary>One at a time, for an advert each. Another advert begins the hour anew.</summary>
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

        /// <summary>The time of one blessing. Its end is what is saved.</summary>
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

            /// <summary>The clock may have been ahead when it began: no blessing lasts longer than its length.</summary>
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

            /// <summary>Short keys become whole words. The free blessing was never in the older storage.</summary>
            private void Update0000()
            {
                SavedKeys.Copy(Active, Id, "bu_fat", Active, Id, FirstKey);
                foreach (var (former, key) in new[] { ("bu_ihi", IsHighlightedKey), ("bu_gat", GoldKey), ("bu_eat", ExpKey), ("bu_sat", SpeedKey) })
                    if (!SavedKeys.Copy(Active, Id, former, Active, Id, key)) SavedKeys.Copy(owner.FallbackBackendData, FormerId, former, Active, Id, key);
            }
        }
    }
}

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>Which event runs: the server says it. The next one comes at a start, or when the player is at home after the last day. The worlds of all other events begin anew then, and its own when it last ran in another month.</summary>
    public sealed class DimensionModule(ProjectManager owner) : AbstractModule(owner)
    {
        private const int FirstEvent = 10000, LastRenewed = 19999;
        private const string Id = "Dimension", SeasonKey = "Season", SeasonVersion = "Version_Event";

        private (int Index, string Description, string StoreDescription)? _served;
        private bool _isAsking;

        /// <summary>Shown in place of the running event; -1 for none.</summary>
        public int DimensionOverride { get; private set; } = -1;

        public int ActiveEventIndex => DimensionOverride >= 0 ? DimensionOverride : Served.Index;

        public DimensionAsset? ActiveEventDimension => Find(ActiveEventIndex);

        public DimensionAsset? PrevEventStoreDimension => Find(GetIndex("Event_Previous_Store_Index"));

        public string ActiveEventDescription => Served.Description;

        public string ActiveEventStoreDescription => Served.StoreDescription;

        /// <summary>When its stalls close; null when the server names no day.</summary>
        public DateTime? ActiveEventStoreEnd => UntilChip.DayOf(ActiveEventStoreDescription);

        public string PrevEventStoreDescription => GetText("Event_Previous_Store_Desc");

        /// <summary>So many days are left after today for a card or a quest of that version, until it begins anew with the next event; null for one that always stays.</summary>
        public int? CountDaysLeft(string version) =>
            version == SeasonVersion && UntilChip.DayOf(ActiveEventDescription) is { } end ? Math.Max(0, (end.AddTicks(-1).Date - ProjectManager.I.ServerTime.UtcNow.Date).Days) : null;

        public string SpecialDescription => GetText("Event_Special_Desc");

        public string SpecialStoreDescription => GetText("Event_Special_Store_Desc");

        private static FablewickTitleDatabase? Title => FablewickTitleDatabase.HasSingleton && FablewickTitleDatabase.Instance.TitleDataTable != null ? FablewickTitleDatabase.Instance : null;

        private static DimensionSettings Settings => SettingHub.I.Dimension;

        private static UserData Storage => UserDataFactory.Instance.Instances["Services"];

        /// <summary>Other features load the title data again; the event, its quests and its dates change together.</summary>
        private (int Index, string Description, string StoreDescription) Served => _served ?? (Title == null ? (FirstEvent, "", "") : (_served = Told).Value);

        private static (int Index, string Description, string StoreDescription) Told => (GetIndex("Event_Active_Index"), GetText("Event_Active_Desc"), GetText("Event_Active_Store_Desc"));

        private bool IsOver => DateTime.TryParse(Served.Description, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal, out var end) && end <= Owner.ServerTime.UtcNow;

        private bool IsAtHome => Owner.UI.TargetEscape is UIToursWindow;

        public override void Initialize()
        {
            Listen<AppReadyEvent>(OnAppReady, StartOrder.Modules);
            Listen<AppPlayingEvent>(OnAppPlaying, StartOrder.Modules);
            Listen<TimerRefreshEvent>(OnTimerRefresh);
        }

        /// <summary>Shows another event's world; the running one's again for a number below 0.</summary>
        public void SetDimensionOverride(int index)
        {
            int wanted = Math.Max(index, -1);
            if (wanted is >= 0 and < FirstEvent)
            {
                Log.Warning($"[DimensionModule] Dimension override index must be 10000 or greater for event dimensions. Given: {index}");
                return;
            }
            if (wanted >= 0 && !Settings.Values.Any(d => d.spec.index == wanted))
            {
                Log.Warning($"[DimensionModule] Dimension override index not found in settings. Given: {index}");
                return;
            }
            if (wanted == DimensionOverride) return;
            ChangeEvent(() => DimensionOverride = wanted);
            PingSystem.Ping(Owner, new ConsoleDimensionOverride(wanted));
        }

        private static string GetText(string key) => Title?.GetString(key, "") ?? "";

        private static int GetIndex(string key) => Title?.GetInt(key, FirstEvent) ?? FirstEvent;

        private static DimensionAsset? Find(int index) => Settings.Values.FirstOrDefault(d => d.spec.index == index) ?? Settings.eventFallbackDimension;

        private void ChangeEvent(Action change)
        {
            StellanManager.I.Quest.DeinitializeEventQuests(ActiveEventIndex);
            change();
            StellanManager.I.Quest.InitializeEventQuests(ActiveEventIndex);
        }

        /// <summary>Each hour until the server names the next event.</summary>
        private bool OnTimerRefresh(TimerRefreshEvent _)
        {
            if (_isAsking || !IsOver) return false;
            _isAsking = true;
            Owner.StartRoutine(GoOn());
            return true;
        }

        /// <summary>No page of the old event closes under the player's hand.</summary>
        private IEnumerator<Wait?> GoOn()
        {
            while (!IsAtHome) yield return null;
            bool isAnswered = false;
            Title!.LoadTitleData(_ => isAnswered = true);
            while (!isAnswered || !IsAtHome) yield return null;
            _isAsking = false;
            if (Told == Served) yield break;
            StellanManager.I.Quest.DeinitializeEventQuests(StellanManager.QuestModule.PermanentEvent);
            ChangeEvent(() =>
            {
                _served = null;
                RenewActive();
            });
            StellanManager.I.Quest.InitializeEventQuests(StellanManager.QuestModule.PermanentEvent);
            RenewOthers();
            PingSystem.Ping(Owner, new NextEventBegun());
        }

        private bool OnAppReady(AppReadyEvent _)
        {
            RenewActive();
            return true;
        }

        private bool OnAppPlaying(AppPlayingEvent _)
        {
            RenewOthers();
            return true;
        }

        /// <summary>Whoever was away while another event ran finds the same one again: it begins anew too, before its quests look at what was won.</summary>
        private void RenewActive()
        {
            int known = Storage.GetItemInt(Id, SeasonKey, -1), season = FablewickTitleDatabase.GetVersion(SeasonVersion, known);
            if (season == known) return;
            Storage.SetItemInt(Id, SeasonKey, season);
            if (known >= 0) ActiveEventDimension?.Renew();
        }

        private void RenewOthers()
        {
            // Not by its index: an unknown event shows another one's world.
            var active = ActiveEventDimension;
            foreach (var dimension in Settings.Values)
                if (dimension != active && dimension.spec is { category: DimensionCategory.Event, index: <= LastRenewed }) dimension.Renew();
        }
    }
}

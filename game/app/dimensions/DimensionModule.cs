namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>
    /// The running event, as named by the server. The next event begins at a start of the game, or when the player is on the home screen
    /// after the last day. The worlds of all other events are then reset; that of the new event is reset if it last ran in another season.
    /// </summary>
    public sealed class DimensionModule(ProjectManager owner) : AbstractModule(owner)
    {
        private const int FirstEvent = 10000, LastRenewed = 19999;
        private const string Id = "Dimension", SeasonKey = "Season", SeasonVersion = "Version_Event";

        private (int Index, string Description, string StoreDescription)? _served;
        private bool _isAsking;

        /// <summary>Number of the event that is shown instead of the running one; -1 if there is none.</summary>
        public int DimensionOverride { get; private set; } = -1;

        public int ActiveEventIndex => DimensionOverride >= 0 ? DimensionOverride : Served.Index;

        public DimensionAsset? ActiveEventDimension => Find(ActiveEventIndex);

        public DimensionAsset? PrevEventStoreDimension => Find(GetIndex("Event_Previous_Store_Index"));

        public string ActiveEventDescription => Served.Description;

        public string ActiveEventStoreDescription => Served.StoreDescription;

        /// <summary>The date on which the event's stores close; null if the server doesn't name one.</summary>
        public DateTime? ActiveEventStoreEnd => UntilChip.DayOf(ActiveEventStoreDescription);

        public string PrevEventStoreDescription => GetText("Event_Previous_Store_Desc");

        /// <summary>
        /// Returns the number of days left after today until content with this version starts anew with the next event; null for permanent
        /// content.
        /// </summary>
        public int? CountDaysLeft(string version) =>
            version == SeasonVersion && UntilChip.DayOf(ActiveEventDescription) is { } end ? Math.Max(0, (end.AddTicks(-1).Date - ProjectManager.I.ServerTime.UtcNow.Date).Days) : null;

        public string SpecialDescription => GetText("Event_Special_Desc");

        public string SpecialStoreDescription => GetText("Event_Special_Store_Desc");

        private static FablewickTitleDatabase? Title => FablewickTitleDatabase.HasSingleton && FablewickTitleDatabase.Instance.TitleDataTable != null ? FablewickTitleDatabase.Instance : null;

        private static DimensionSettings Settings => SettingHub.I.Dimension;

        private static UserData Storage => UserDataFactory.Instance.Instances["Services"];

        /// <summary>
        /// The running event's values from the title data. They are cached, because other features reload the title data, while the event,
        /// its quests and its dates must change together.
        /// </summary>
        private (int Index, string Description, string StoreDescription) Served => _served ?? (Title == null ? (FirstEvent, "", "") : (_served = Told).Value);

        private static (int Index, string Description, string StoreDescription) Told => (GetIndex("Event_Active_Index"), GetText("Event_Active_Desc"), GetText("Event_Active_Store_Desc"));

        private bool IsOver =>
            DateTime.TryParse(Served.Description, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal, out var end)
            && end <= Owner.ServerTime.UtcNow;

        private bool IsAtHome => Owner.UI.TargetEscape is UIToursWindow;

        public override void Initialize()
        {
            Listen<AppReadyEvent>(OnAppReady, StartOrder.Modules);
            Listen<AppPlayingEvent>(OnAppPlaying, StartOrder.Modules);
            Listen<TimerRefreshEvent>(OnTimerRefresh);
        }

        /// <summary>Shows another event's world. With a negative number, shows that of the running event again.</summary>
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

        /// <summary>Asks the server for the next event after the current one has ended, every hour until it names one.</summary>
        private bool OnTimerRefresh(TimerRefreshEvent _)
        {
            if (_isAsking || !IsOver) return false;
            _isAsking = true;
            Owner.StartRoutine(GoOn());
            return true;
        }

        /// <summary>
        /// Starts the next event once the player is on the home screen, so that no page of the former event closes while it is used.
        /// </summary>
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

        /// <summary>
        /// Resets the running event's world if its season is new. After an absence, the player can find the same event as before; its world
        /// must be reset before its quests check the player's results.
        /// </summary>
        private void RenewActive()
        {
            int known = Storage.GetItemInt(Id, SeasonKey, -1), season = FablewickTitleDatabase.GetVersion(SeasonVersion, known);
            if (season == known) return;
            Storage.SetItemInt(Id, SeasonKey, season);
            if (known >= 0) ActiveEventDimension?.Renew();
        }

        private void RenewOthers()
        {
            // Compares the worlds and not their numbers, because an unknown event shows another event's world.
            var active = ActiveEventDimension;
            foreach (var dimension in Settings.Values)
                if (dimension != active && dimension.spec is { category: DimensionCategory.Event, index: <= LastRenewed }) dimension.Renew();
        }
    }
}

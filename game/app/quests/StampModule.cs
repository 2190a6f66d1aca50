/*
 * Passes messages about the start of the game, the clock and links on to the stamp cards. The
 * cards decide themselves whether a stamp is due: they compare their saved date with today, so
 * several messages on one day add no more than one day's stamps. The clock messages go through the
 * list in the settings, while links find their card in a dictionary by its id.
 */
namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>Holds the stamp cards, and tells them when a day has begun.</summary>
    public sealed class StampModule(ProjectManager owner) : AbstractWritableModule(owner)
    {
        private const string AutoPopupKey = "ap", LinkUrl = "OpenPopup", LinkKey = "Stamp", LinkIdKey = "StampId";

        private readonly Dictionary<string, StampAsset> _stamps = new(StringComparer.Ordinal);

        public override string Id => "Stamp";

        /// <summary>The cards by their ids.</summary>
        public IReadOnlyDictionary<string, StampAsset> Stamps => _stamps;

        /// <summary>Whether cards can open automatically. Turning this on opens those with waiting rewards.</summary>
        public bool AutoPopup
        {
            get => Storage.GetItemBool(Id, AutoPopupKey, false);
            set
            {
                bool old = AutoPopup;
                // Has to be saved before the loop, because TryToOpenPopup reads this switch again
                // and would only log that it is off.
                Storage.SetItemBool(Id, AutoPopupKey, value);
                if (old || !value) return;
                foreach (var stamp in Settings.stamps) stamp.TryToOpenPopup();
            }
        }

        private static StampSettings Settings => SettingHub.I.Stamp;

        protected override void OnInitialize()
        {
            Listen<ServerTimeInitializedEvent>(OnServerTimeInitialized);
            Listen<TimerRefreshEvent>(OnTimerRefresh);
            Listen<TimerDayChangedEvent>(OnTimerDayChanged);
            Listen<DeepLinkRequestedEvent>(OnDeepLink);
            Listen<NextEventBegun>(OnNextEvent);
            foreach (var stamp in Settings.stamps)
            {
                stamp.Initialize();
                // Throws if two cards share an id, so ids must be unique in the settings.
                _stamps.Add(stamp.ID, stamp);
            }
        }

        protected override void OnDeinitialize()
        {
            foreach (var stamp in Settings.stamps) stamp.Deinitialize();
        }

        protected override bool OnAppReady(AppReadyEvent e) => ForEach(static s => s.OnAppReady());

        protected override UserDataDefinition GetSaveDefinition() => Settings.saveDefinition;

        private static bool ForEach(Action<StampAsset> action)
        {
            foreach (var stamp in Settings.stamps) action(stamp);
            return true;
        }

        private bool OnServerTimeInitialized(ServerTimeInitializedEvent e) => !e.ByFocus && ForEach(static s => s.OnServerTimeRefresh());

        /// <summary>
        /// Reacts only to a negative amount and then counts one day, whereas OnTimerDayChanged
        /// passes on the number from its message.
        /// </summary>
        private bool OnTimerRefresh(TimerRefreshEvent e) => e.DayChangeAmount < 0 && ForEach(static s => s.OnFirstTimerRefresh());

        private bool OnTimerDayChanged(TimerDayChangedEvent e) => ForEach(s => s.OnTimerDayChanged(e.DayChangeAmount));

        private bool OnNextEvent(NextEventBegun _) => ForEach(static s =>
        {
            // Comes first, since a changed version clears the sheet and the date. In the reverse
            // order, the card would lose the stamp it had just got.
            s.OnAppReady();
            s.OnServerTimeRefresh();
        });

        private bool OnDeepLink(DeepLinkRequestedEvent e)
        {
            if (e.Url != LinkUrl || !e.Queries.ContainsKey(LinkKey)) return false;
            if (!e.Queries.TryGetValue(LinkIdKey, out string? id)) Log.Error("[StampModule.DeepLinkRequestedEvent] stamp id not found;");
            else if (!_stamps.TryGetValue(id, out var stamp)) Log.Error($"[StampModule.DeepLinkRequestedEvent] stamp not found. ({id})");
            else
            {
                // Opens the card even if automatic opening is off or no reward is waiting.
                stamp.OpenPopup();
                return true;
            }
            return false;
        }
    }
}

/*
 * Keeps the player's quests in a list and in a table by id, both filled by Add. Activate fetches
 * the storage and then adds the quests of the fixed collections, of the active event and of the
 * permanent one; quests of an event can also be added and removed later. Messages about reached
 * goals and taken rewards only set isDirty, and the next Update recomputes the flags about waiting
 * rewards and invokes onPropertyChanged. CompleteQuests settles the quests of a list and grants
 * what they pay together.
 */
namespace Stellan;

public sealed partial class StellanManager
{
    /// <summary>
    /// Contains all quests of the player. Completes several at once, resets daily ones, and knows which lists contain waiting rewards.
    /// </summary>
    public sealed class QuestModule(StellanManager owner) : Module(owner)
    {
        /// <summary>Index of the event whose quests are always available.</summary>
        public const int PermanentEvent = 99999;

        // Each quest's index is its position in the list.
        private readonly List<Quest> _quests = [];
        /// <summary>
        /// Holds the same quests as the list, so both have to be changed together. Add looks only
        /// here to see whether a quest is already present.
        /// </summary>
        private readonly Dictionary<string, Quest> _table = new(StringComparer.Ordinal);
        /// <summary>
        /// Set by the message handlers and cleared by Refresh, so that many messages in one frame
        /// cost a single pass over the quests.
        /// </summary>
        private bool isDirty;

        /// <summary>Called after the properties about waiting rewards have been updated.</summary>
        public Action? onPropertyChanged;

        /// <summary>Called once a frame, for quests that have to check their progress themselves.</summary>
        public Action? updateAction;

        public QuestManagerContext Context { get; } = new();

        /// <summary>Stores the progress. Available from <see cref="AppReadyEvent"/> on.</summary>
        public UserData? BackendData { get; private set; }

        public bool HasDailyAchieved { get; private set; }

        public bool HasRepeatAchieved { get; private set; }

        public bool HasAchievementAchieved { get; private set; }

        /// <summary>Whether a reward waits on the kingdom's board.</summary>
        public bool HasAchieved { get; private set; }

        /// <summary>The number of rewards that wait on the kingdom's board.</summary>
        public int AchievedCount { get; private set; }

        public bool HasEventAchieved { get; private set; }

        public bool HasArenaAchieved { get; private set; }

        public bool HasRoguelikeAchieved { get; private set; }

        public bool HasSpecialAchieved { get; private set; }

        public int Count => _quests.Count;

        /// <exception cref="KeyNotFoundException">The player has no such quest.</exception>
        public Quest this[string id] => _table[id];

        private static bool IsAdvertisementFree => ProjectManager.I.Advertisement.IsAdvertisementFree;

        public bool TryGetValue(string id, [NotNullWhen(true)] out Quest? quest) => _table.TryGetValue(id, out quest);

        public Quest? Find(Predicate<Quest> match) => _quests.Find(match);

        public List<Quest> FindAll(Predicate<Quest> match) => _quests.FindAll(match);

        public bool Exists(Predicate<Quest> match) => _quests.Exists(match);

        public void ForEach(Action<Quest> action) => _quests.ForEach(action);

        public static bool IsNotComplete(Quest quest) => !quest.IsComplete;

        /// <summary>Returns whether the additional reward for an advert is available without the advert.</summary>
        public static bool IsAdvertisementNotComplete(Quest quest) => quest.HasAdvertisementReward && !quest.IsAdvertisementComplete && IsAdvertisementFree;

        /// <summary>
        /// A quest whose normal reward has been taken still counts if its advert's reward is open
        /// and adverts are waived.
        /// </summary>
        public static bool IsCompletable(Quest quest) => IsNotComplete(quest) || IsAdvertisementNotComplete(quest);

        public void CompleteQuests(QuestCategory category) => CompleteQuests(FindAll(q => q.category == category));

        public void CompleteQuests(QuestCategory category, QuestType type) => CompleteQuests(FindAll(q => q.category == category && q.type == type));

        /// <summary>Takes all waiting rewards in one grant. Rewards for adverts are taken only if there are no others.</summary>
        public void CompleteQuests(List<Quest> quests)
        {
            var rewards = new List<AbstractWrapper?>();
            // Decided once for the whole list. If one quest has its normal reward waiting and two
            // have only their advert's, the first call takes the one and a second call takes the
            // two.
            if (quests.Exists(static q => q.IsAchieved && !q.IsComplete))
            {
                // The list isn't filtered here; a quest whose TrySettle returns false adds
                // nothing.
                foreach (var quest in quests)
                    if (quest.TrySettle(out var reward)) rewards.Merge(reward);
            }
            else
            {
                foreach (var quest in quests.FindAll(IsAdvertisementNotComplete))
                    if (quest.TryAdvertisementSettle(out var reward)) rewards.Merge(reward);
            }
            if (rewards.Count > 0) WrapperExtensions.Grant(rewards, null, null, alwaysSaves: true);
        }

        /// <summary>
        /// Does nothing if the event has no collection. Quests that are already present are skipped
        /// by Add, so a repeated call adds none twice. The flags are up to date on return, without
        /// waiting for the next Update.
        /// </summary>
        public void InitializeEventQuests(int eventIndex)
        {
            if (EventCollection(eventIndex) is not { } collection) return;
            collection.ForEach(Add);
            RefreshNow();
        }

        public void DeinitializeEventQuests(int eventIndex)
        {
            if (EventCollection(eventIndex) is not { } collection) return;
            collection.ForEach(asset =>
            {
                // This return leaves only the lambda, so a quest that isn't present is skipped and
                // the loop goes on with the next asset.
                if (!_table.Remove(asset.Id, out var quest)) return;
                _quests.Remove(quest);
                // QuestDeinitialize is sent from here, when the quest has already left both the
                // list and the table.
                quest.Deinitialize();
            });
            RefreshNow();
        }

        public override void Initialize()
        {
            Context.Bind(this);
            // Selects by type alone, so daily quests of each category start anew, not just those
            // of the Normal one.
            ListenToDays(() => Reset(static q => q.type == QuestType.Daily));
            Listen<ArenaSeasonResetEvent>(OnSeasonReset);
            Listen<AdvertisementFreeInvoked>(OnAdvertisementFree);
            Listen<QuestAchieve>(OnAchieve);
            Listen<QuestComplete>(OnComplete);
            Listen<QuestAdvertisementComplete>(OnAdvertisementComplete);
        }

        public override void Deinitialize()
        {
            foreach (var quest in _quests) quest.Deinitialize();
            _quests.Clear();
            _table.Clear();
            // QuestData reaches the storage through this property, so it stays set until the
            // quests have been deinitialized.
            BackendData = null;
            base.Deinitialize();
        }

        public override void Activate()
        {
            // Has to come before the first Add, because the saved values of the quests are read
            // through BackendData.
            BackendData = UserDataFactory.Instance.Instances[Owner.questDataDefinition.Id];
            var collections = new[]
            {
                Owner.achievementCollection, Owner.dailyCollection, Owner.repeatCollection,
                Owner.independentCollection, Owner.arenaCollection, Owner.roguelikeCollection,
            };
            foreach (var collection in collections) collection.ForEach(Add);
            // Either event may lack a collection, hence the null checks. A quest that is also in
            // an earlier collection keeps its place there.
            EventCollection(ProjectManager.I.Dimension.ActiveEventIndex)?.ForEach(Add);
            EventCollection(PermanentEvent)?.ForEach(Add);
            RefreshNow();
        }

        public override void Deactivate() { }

        /// <summary>
        /// The flags are refreshed before the quests check themselves, so a change that
        /// updateAction causes shows in the flags one frame later.
        /// </summary>
        public override void Update()
        {
            Refresh();
            updateAction?.Invoke();
        }

        /// <summary>
        /// The invariant culture keeps the key independent of the device's language: PermanentEvent
        /// is looked up as "99999".
        /// </summary>
        private QuestCollectionAsset? EventCollection(int eventIndex) => Owner.eventCollections.GetCollectionAsset(eventIndex.ToString(CultureInfo.InvariantCulture));

        private void Add(AbstractQuestAsset asset)
        {
            if (_table.ContainsKey(asset.Id)) return;
            var quest = new Quest(asset);
            // Count is the position that the quest takes in the next line. QuestInitialize is sent
            // from here, before the quest can be found in the list or the table.
            quest.Initialize(Count);
            _quests.Add(quest);
            _table.Add(asset.Id, quest);
        }

        /// <summary>
        /// Sets the flag first, because Refresh returns early without it.
        /// </summary>
        private void RefreshNow()
        {
            isDirty = true;
            Refresh();
        }

        private void Refresh()
        {
            if (!isDirty) return;
            // Cleared before the work, so that a change reported by a subscriber of
            // onPropertyChanged sets it again and leads to another pass.
            isDirty = false;
            HasDailyAchieved = Waits(QuestCategory.Normal, QuestType.Daily);
            // For repeat quests IsAchieved alone decides; unlike in Waits, neither IsComplete nor
            // the advert is looked at.
            HasRepeatAchieved = Exists(static q => q is { category: QuestCategory.Normal, type: QuestType.Repeat, IsAchieved: true });
            HasAchievementAchieved = Waits(QuestCategory.Normal, QuestType.Achievement);
            HasAchieved = HasDailyAchieved || HasAchievementAchieved || HasRepeatAchieved;
            // Counts quests, not settlements: two achieved daily quests with open rewards, one
            // achieved repeat quest and one achievement with nothing left to take make 3.
            AchievedCount = _quests.Count(static q => q is { category: QuestCategory.Normal, IsAchieved: true } && (q.type == QuestType.Repeat || IsCompletable(q)));
            HasEventAchieved = Waits(QuestCategory.Event);
            HasArenaAchieved = Waits(QuestCategory.Arena);
            HasRoguelikeAchieved = Waits(QuestCategory.Roguelike);
            HasSpecialAchieved = Waits(QuestCategory.Special);
            onPropertyChanged?.Invoke();
        }

        /// <summary>
        /// Without a type, quests of all types in the category count.
        /// </summary>
        private bool Waits(QuestCategory category, QuestType? type = null) =>
            Exists(q => q.category == category && (type == null || q.type == type) && q.IsAchieved && IsCompletable(q));

        /// <summary>
        /// FindAll returns a new list, so the loop doesn't run over _quests itself while the quests
        /// reset.
        /// </summary>
        private bool Reset(Predicate<Quest> match)
        {
            foreach (var quest in FindAll(match)) quest.Reset();
            // Rewards that were waiting are gone, so that the properties have to be updated.
            return isDirty = true;
        }

        private bool OnSeasonReset(ArenaSeasonResetEvent _) => Reset(static q => q.category == QuestCategory.Arena);

        /// <summary>
        /// IsAdvertisementNotComplete depends on whether adverts are waived, so the flags can
        /// change although no quest did.
        /// </summary>
        private bool OnAdvertisementFree(AdvertisementFreeInvoked _) => isDirty = true;

        private bool OnAchieve(QuestAchieve _) => isDirty = true;

        private bool OnComplete(QuestComplete _) => isDirty = true;

        private bool OnAdvertisementComplete(QuestAdvertisementComplete _) => isDirty = true;
    }
}

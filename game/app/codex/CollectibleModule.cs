/*
 * Builds one collection for each of the five races in the settings and sums up their state for
 * menus. Initialize hooks Update into the owner's updateAction; Update lets each collection
 * recalculate, and a collection that changed marks the module through onPropertyChanged. The next
 * Update then renews TotalLevel and CanLevelUp, calls the module's own onPropertyChanged and sends
 * a message. Deinitialize undoes the hooks and empties the list.
 */
namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>
    /// Groups the codex by race and tells menus about its progress. Checks once per frame, regardless of the number of changes.
    /// </summary>
    public sealed partial class CollectibleModule(ProjectManager owner) : AbstractModule(owner)
    {
        public Action? onPropertyChanged;

        /// <summary>
        /// Filled by Initialize and emptied by Deinitialize; outside that span, each lookup by race
        /// gives null.
        /// </summary>
        private readonly List<CollectibleCollection> _collections = [];
        private bool isDirty;

        public CollectibleManagerContext Context { get; } = new();

        /// <summary>Sum of the levels of all races.</summary>
        public int TotalLevel { get; private set; }

        /// <summary>Whether any entry can rise.</summary>
        public bool CanLevelUp { get; private set; }

        public CollectibleCollection? HumanCollectibleCollection => Find(SettingHub.I.Collectible.human);
        public CollectibleCollection? ElfCollectibleCollection => Find(SettingHub.I.Collectible.elf);
        public CollectibleCollection? DarkElfCollectibleCollection => Find(SettingHub.I.Collectible.darkElf);
        public CollectibleCollection? OrcCollectibleCollection => Find(SettingHub.I.Collectible.orc);
        public CollectibleCollection? UndeadCollectibleCollection => Find(SettingHub.I.Collectible.undead);

        public override void Initialize()
        {
            Context.Bind(this);
            var settings = SettingHub.I.Collectible;
            foreach (var race in new[] { settings.human, settings.elf, settings.darkElf, settings.orc, settings.undead })
            {
                var collection = new CollectibleCollection();
                // The race must be set in the settings, because Initialize reads its icon.
                collection.Initialize(race!);
                collection.onPropertyChanged += OnChildPropertyChanged;
                _collections.Add(collection);
            }
            Owner.updateAction += Update;
        }

        public override void Deinitialize()
        {
            Owner.updateAction -= Update;
            foreach (var collection in _collections)
            {
                collection.onPropertyChanged -= OnChildPropertyChanged;
                collection.Deinitialize();
            }
            _collections.Clear();
        }

        /// <summary>Returns the collection of a race; null if the codex has no page for it.</summary>
        public CollectibleCollection? GetCollectibleCollection(Race race) => Find(race);

        /// <summary>
        /// Null is answered without a search, so an unset race never matches a collection whose
        /// Race was cleared.
        /// </summary>
        private CollectibleCollection? Find(Race? race) => race == null ? null : _collections.Find(c => c.Race == race);

        private void OnChildPropertyChanged() => isDirty = true;

        private void Update()
        {
            if (isDirty)
            {
                isDirty = false;
                CanLevelUp = _collections.Exists(static c => c.CanLevelUp);
                TotalLevel = _collections.Sum(static c => c.Level);
                onPropertyChanged?.Invoke();
                PingSystem.Ping(null, new CollectibleManagerPropertyChanged());
            }
            // Runs after the totals, so a collection that changes now sets isDirty for the next
            // call: its own listeners hear of the change one Update before those of the module.
            foreach (var collection in _collections) collection.Update();
        }
    }
}

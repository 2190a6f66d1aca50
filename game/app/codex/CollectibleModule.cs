namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>Gathers the codex by race, and tells menus how far it is. Looks once a frame, however much changed.</summary>
    public sealed partial class CollectibleModule(ProjectManager owner) : AbstractModule(owner)
    {
        public Action? onPropertyChanged;

        private readonly List<CollectibleCollection> _collections = [];
        private bool isDirty;

        public CollectibleManagerContext Context { get; } = new();

        /// <summary>Of all races together.</summary>
        public int TotalLevel { get; private set; }

        /// <summary>Some entry can rise.</summary>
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

        /// <summary>Null for a race without a page.</summary>
        public CollectibleCollection? GetCollectibleCollection(Race race) => Find(race);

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
            foreach (var collection in _collections) collection.Update();
        }
    }
}

namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>Keeps the kingdom's three shelves, and knows where they are saved.</summary>
    public sealed class MarketModule(ProjectManager owner) : AbstractModule(owner), IPingReceiver
    {
        private const int ReadyOrder = 101;

        private MarketProductCollectionAssetInstance[] _shelves = [];

        public MarketProductCollectionAssetInstance? LoftCollection => GetProductCollection(MarketProductType.Loft);

        public MarketProductCollectionAssetInstance? OreCollection => GetProductCollection(MarketProductType.Ore);

        public MarketProductCollectionAssetInstance? PubCollection => GetProductCollection(MarketProductType.Pub);

        /// <summary>An older storage that is only read.</summary>
        public UserData? FallbackBackendData { get; private set; }

        public UserData? ActiveBackendData { get; private set; }

        private static MarketSettings Settings => SettingHub.I.Market;

        public override void Initialize()
        {
            _shelves = [.. new[] { Settings.loftCollection, Settings.oreCollection, Settings.pubCollection }.Select(static a => a!.GetScript())];
            foreach (var shelf in _shelves) shelf.Initialize();
            PingSystem.Listen<AppReadyEvent>(this, OnAppReady, order: ReadyOrder);
            Owner.updateAction += Update;
        }

        public override void Deinitialize()
        {
            Owner.updateAction -= Update;
            PingSystem.Unlisten<AppReadyEvent>(this, OnAppReady);
            foreach (var shelf in _shelves) shelf.Deinitialize();
            _shelves = [];
        }

        /// <summary>Null for what has no shelf.</summary>
        public MarketProductCollectionAssetInstance? GetProductCollection(MarketProductType type) => Array.Find(_shelves, s => s.type == type);

        private void Update()
        {
            foreach (var shelf in _shelves) shelf.Update();
        }

        private bool OnAppReady(AppReadyEvent _)
        {
            FallbackBackendData = UserDataFactory.Instance.Instances[Settings.fallbackDataDefinition!.Id];
            ActiveBackendData = UserDataFactory.Instance.Instances[Settings.activeDataDefinition!.Id];
            return true;
        }
    }
}

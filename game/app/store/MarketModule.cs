namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>Keeps the kingdom's three shelves, and knows where they are saved.</summary>
    public sealed class MarketModule(ProjectManager owner) : AbstractModule(owner)
    {
        private MarketProductCollectionAssetInstance[] _shelves = [];

        public MarketProductCollectionAssetInstance? LoftCollection => GetProductCollection(MarketProductType.Loft);

        public MarketProductCollectionAssetInstance? OreCollection => GetProductCollection(MarketProductType.Ore);

        public MarketProductCollectionAssetInstance? PubCollection => GetProductCollection(MarketProductType.Pub);

        /// <summary>Some shelf that the player can go to has new goods.</summary>
        public bool HasNews => Calls(LoftCollection, Owner.UI.IsLoftUnlocked) || Calls(OreCollection, Owner.UI.IsOreUnlocked) || Calls(PubCollection, Owner.UI.IsPubUnlocked);

        /// <summary>An older storage that is only read.</summary>
        public UserData FallbackBackendData => field ??= UserDataFactory.Instance.Instances[Settings.fallbackDataDefinition.Id];

        public UserData ActiveBackendData => field ??= UserDataFactory.Instance.Instances[Settings.activeDataDefinition.Id];

        private static MarketSettings Settings => SettingHub.I.Market;

        public override void Initialize()
        {
            _shelves = [.. new[] { Settings.loftCollection, Settings.oreCollection, Settings.pubCollection }.Select(static a => a!.GetScript())];
            foreach (var shelf in _shelves) shelf.Initialize();
            Owner.updateAction += Update;
        }

        public override void Deinitialize()
        {
            Owner.updateAction -= Update;
            foreach (var shelf in _shelves) shelf.Deinitialize();
            _shelves = [];
        }

        /// <summary>Null for what has no shelf.</summary>
        public MarketProductCollectionAssetInstance? GetProductCollection(MarketProductType type) => Array.Find(_shelves, s => s.type == type);

        private static bool Calls(MarketProductCollectionAssetInstance? shelf, bool isOpen) => isOpen && shelf is { HasAlert: true };

        private void Update()
        {
            foreach (var shelf in _shelves) shelf.Update();
        }
    }
}

/*
 * Builds the three shelves from the settings, updates them every frame and finds them by type for
 * the rest of the game. Initialize creates the shelves and hooks Update into the owner's update
 * action; a shelf loads its saved state only later, on AppReadyEvent, and ignores updates until
 * then. Deinitialize undoes this, after which lookups return null. The shelves' saved values go
 * through the two storages offered here.
 */
namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>Holds the three shelves of the kingdom, and provides their storage.</summary>
    public sealed class MarketModule(ProjectManager owner) : AbstractModule(owner)
    {
        private MarketProductCollectionAssetInstance[] _shelves = [];

        public MarketProductCollectionAssetInstance? LoftCollection => GetProductCollection(MarketProductType.Loft);

        public MarketProductCollectionAssetInstance? OreCollection => GetProductCollection(MarketProductType.Ore);

        public MarketProductCollectionAssetInstance? PubCollection => GetProductCollection(MarketProductType.Pub);

        /// <summary>Whether any shelf that the player can visit has new products.</summary>
        public bool HasNews => Calls(LoftCollection, Owner.UI.IsLoftUnlocked) || Calls(OreCollection, Owner.UI.IsOreUnlocked) || Calls(PubCollection, Owner.UI.IsPubUnlocked);

        /// <summary>The older storage, which is only read.</summary>
        public UserData FallbackBackendData => field ??= UserDataFactory.Instance.Instances[Settings.fallbackDataDefinition.Id];

        /// <summary>
        /// Looked up on first use and then kept, so a later change of the setting has no effect on
        /// this module.
        /// </summary>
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

        /// <summary>Returns the shelf of this type; null if there is none.</summary>
        public MarketProductCollectionAssetInstance? GetProductCollection(MarketProductType type) => Array.Find(_shelves, s => s.type == type);

        /// <summary>
        /// An alert in a locked building doesn't count, because the player couldn't open the shelf
        /// to clear it.
        /// </summary>
        private static bool Calls(MarketProductCollectionAssetInstance? shelf, bool isOpen) => isOpen && shelf is { HasAlert: true };

        private void Update()
        {
            foreach (var shelf in _shelves) shelf.Update();
        }
    }
}

/*
 * Keeps two answers ready for menus: whether an artifact can be raised, and whether the artifact
 * store gets a mark. Message handlers only set a dirty flag; Update, which ProjectManager calls
 * each frame, then works out the flagged answer again and invokes onPropertyChanged. Both flags
 * start unset, so nothing is checked until a message such as AppReadyEvent arrives.
 */
namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>
    /// Tells menus whether artifacts can be raised or bought. Checks once per frame, regardless of the number of changes.
    /// </summary>
    public sealed class ArtifactModule(ProjectManager owner) : AbstractModule(owner)
    {
        private const int DayOrder = 100;

        /// <summary>
        /// Invoked after each recheck, so twice in a frame in which both flags were set. At the
        /// first of these calls HasStoreAlert still has its old value.
        /// </summary>
        public Action? onPropertyChanged;

        private ItemDefinition[]? _definitions;
        private bool _isFlagsDirty;
        private bool _isAlertsDirty;

        public ArtifactManagerContext Context { get; } = new();

        public bool CanLevelUp { get; private set; }
        public bool HasStoreAlert { get; private set; }

        /// <summary>
        /// Filtered at the first read and then kept, so that read must come after the item
        /// definitions are loaded.
        /// </summary>
        public ItemDefinition[] Definitions =>
            _definitions ??= [.. ItemFactory.Instance.Definitions.Values.Where(static d => d.category == ItemCategory.Artifact)];

        /// <summary>Whether the player has all artifacts, so that further ones only leave dust.</summary>
        public bool HasAll => Array.TrueForAll(Definitions, static d => ItemFactory.Instance.Instances.ContainsKey(d.Id));

        public override void Initialize()
        {
            Context.Bind(this);
            Listen<AppReadyEvent>(OnAppReady, StartOrder.Modules);
            Listen<TimerDayChangedEvent>(OnDayChanged, DayOrder);
            Listen<UIUnlockRequest>(OnUnlock);
            Listen<ItemLevelUpEvent>(OnItemLevelUp);
            Listen<ArtifactPropertyChanged>(OnPropertyChanged);
            Owner.updateAction += Update;
        }

        public override void Deinitialize()
        {
            Owner.updateAction -= Update;
            base.Deinitialize();
        }

        /// <summary>Raises each artifact, one after the other, as far as the player can pay.</summary>
        public void CompleteAll()
        {
            for (int i = 0; i < DataHub.ArtifactContexts.Count; i++) ArtifactLevelTable.Instance.TryPromoteAsMuch(DataHub.ArtifactContexts[i].Instance!, out _);
        }

        /// <summary>Removes the mark, because the player has seen the store.</summary>
        public void TogglerAlert()
        {
            // Stays off until an unlock request, a day change or AppReadyEvent causes a new check.
            HasStoreAlert = false;
            onPropertyChanged?.Invoke();
        }

        private static bool CanPromote(ArtifactContext context) => context.Instance is { } item && ArtifactLevelTable.Instance.CanPromote(item.Definition, item.Level);

        private void Update()
        {
            if (_isFlagsDirty)
            {
                // Cleared before the check, so a change reported by a subscriber of
                // onPropertyChanged is handled in the next frame instead of being lost.
                _isFlagsDirty = false;
                CanLevelUp = false;
                foreach (var context in DataHub.ArtifactContexts) CanLevelUp |= CanPromote(context);
                onPropertyChanged?.Invoke();
            }
            if (!_isAlertsDirty) return;
            _isAlertsDirty = false;
            // One product that is purchasable and has no ClosedKey is enough. With an empty list
            // the mark is off.
            HasStoreAlert = Array.Exists(SettingHub.I.Artifact.artifactPackageProducts, static p => DataHub.Products[p] is { IsPurchasable: true, ClosedKey: null });
            onPropertyChanged?.Invoke();
        }

        private bool OnAppReady(AppReadyEvent _) => _isFlagsDirty = _isAlertsDirty = true;

        private bool OnUnlock(UIUnlockRequest _) => _isAlertsDirty = true;

        private bool OnDayChanged(TimerDayChangedEvent _) => _isAlertsDirty = true;

        /// <summary>
        /// For other categories &amp;&amp; stops before the assignment, so the flag keeps its value
        /// and the result is false.
        /// </summary>
        private bool OnItemLevelUp(ItemLevelUpEvent message) => message.itemCategory == ItemCategory.Artifact && (_isFlagsDirty = true);

        private bool OnPropertyChanged(ArtifactPropertyChanged _) => _isFlagsDirty = true;
    }
}

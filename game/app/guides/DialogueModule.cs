namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>Provides the storage of all tales and chapters, and whether the reward of any tale is waiting.</summary>
    public sealed class DialogueModule(ProjectManager owner) : AbstractModule(owner)
    {
        private UserData? _backendData;

        /// <summary>Called after each check, even if nothing has changed.</summary>
        public Action? onPropertyChanged;

        public DialogueManagerContext Context { get; } = new();

        /// <exception cref="KeyNotFoundException">The player's data hasn't been loaded yet.</exception>
        public UserData BackendData => _backendData ??= UserDataFactory.Instance.Instances[SettingHub.I.Dialogue.dataDefinition.Id];

        /// <summary>Whether the reward of any tale is waiting.</summary>
        public bool HasGrantable { get; private set; }

        public override void Initialize()
        {
            Context.Bind(this);
            Listen<DialogueCollectionPropertyChanged>(OnCollectionChanged);
            Listen<DialogueUnlockComplete>(OnReleased);
        }

        public void Refresh()
        {
            HasGrantable = DataHub.DialogueCollections.Any(static c => c.HasGrantable);
            onPropertyChanged?.Invoke();
        }

        /// <summary>
        /// Tells the player which tale has been unlocked. Before that, only a small book next to the goal's reward has announced it.
        /// </summary>
        private bool OnReleased(DialogueUnlockComplete e)
        {
            if (!Owner.UI.IsKingdomUnlocked) return false;
            UIMessageOverlay.Tell(() => (Localization.Get("Story.New"), Localization.Get(DataHub.Dialogues.First(d => d.AssetID == e.dialogueAssetId).Asset.nameKey)));
            return true;
        }

        private bool OnCollectionChanged(DialogueCollectionPropertyChanged _)
        {
            Refresh();
            return true;
        }
    }
}

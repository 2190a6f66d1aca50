namespace Wendmoor.Fablewick;

public sealed partial class ProjectManager
{
    /// <summary>Keeps the record of all tales and chapters, and knows whether one of them still pays.</summary>
    public sealed class DialogueModule(ProjectManager owner) : AbstractModule(owner)
    {
        private UserData? _backendData;

        /// <summary>After each look, whether or not it found a change.</summary>
        public Action? onPropertyChanged;

        public DialogueManagerContext Context { get; } = new();

        /// <exception cref="KeyNotFoundException">The player's data isn't loaded yet.</exception>
        public UserData BackendData => _backendData ??= UserDataFactory.Instance.Instances[SettingHub.I.Dialogue.dataDefinition.Id];

        /// <summary>The reward of a tale waits.</summary>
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

        /// <summary>The little book beside a goal's reward was this.</summary>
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

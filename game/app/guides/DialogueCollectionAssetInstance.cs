/*
 * Derives the state of a chapter from its tales and stores only whether it is unlocked. When a
 * tale reports that it was unlocked or its reward taken, each chapter checks whether it contains
 * that tale and then recalculates HasGrantable and IsComplete in Refresh. A change of HasGrantable
 * is passed on as DialogueCollectionPropertyChanged, which makes DialogueModule check all chapters
 * again. On AppReadyEvent the tales must already have loaded their flags, because the chapter
 * reads them there.
 */
namespace Stellan.Beta;

/// <summary>The player's state of a chapter. It is unlocked together with its first tale.</summary>
public sealed class DialogueCollectionAssetInstance(DialogueCollectionAsset asset)
    : AbstractAssetInstance<DialogueCollectionAssetInstance, DialogueCollectionAsset>(asset), IPingReceiver, IPingSender
{
    private const int IdLength = 10;

    public Action? onPropertyChanged;

    private bool isUnlocked, hasGrantable, isComplete;

    public string AssetID => Asset.ID;

    public string AssetInstanceID { get; } = Tools.Random.String(IdLength);

    public override string ID => AssetInstanceID;

    public IReadOnlyList<DialogueAsset> dialogues => Asset.dialogues;

    public DialogueCollectionAssetInstanceContext Context { get; } = new();

    public bool IsUnlocked
    {
        get => isUnlocked;
        private set
        {
            // Change doesn't save, because the other two flags that use it are recalculated from
            // the tales; this one is therefore stored here.
            if (!Change(ref isUnlocked, value)) return;
            Storage.SetItemBool(AssetID, nameof(IsUnlocked), value);
        }
    }

    /// <summary>Whether the reward of any tale is waiting.</summary>
    public bool HasGrantable
    {
        get => hasGrantable;
        private set
        {
            // Sent for both directions, so that DialogueModule also learns when the last waiting
            // reward has been taken.
            if (Change(ref hasGrantable, value)) PingSystem.Ping(this, new DialogueCollectionPropertyChanged(AssetID));
        }
    }

    /// <summary>Whether the rewards of all tales have been taken.</summary>
    public bool IsComplete
    {
        get => isComplete;
        private set => Change(ref isComplete, value);
    }

    private static UserData Storage => ProjectManager.I.Dialogue.BackendData;

    /// <summary>
    /// Evaluated anew on each use, so it reads the tales' current flags. It relies on
    /// DataHub.Dialogues having an instance for each listed tale.
    /// </summary>
    private IEnumerable<DialogueAssetInstance> Tales => Asset.dialogues.Select(static d => DataHub.Dialogues[d]!);

    private PingSubscriptions Subscriptions => field ??= new(this);

    public override void Initialize()
    {
        Context.Bind(this);
        Subscriptions.Listen<AppReadyEvent>(OnAppReady, order: StartOrder.Conditions);
        Subscriptions.Listen<DialogueUnlockComplete>(OnUnlocked);
        Subscriptions.Listen<DialogueGrantComplete>(OnGranted);
    }

    public override void Deinitialize() => Subscriptions.End();

    public void Open()
    {
        if (isUnlocked) SettingHub.I.UI.OpenArchiveDetailPopup(this);
    }

    /// <summary>
    /// With two tales, one complete and one unlocked with its reward waiting, HasGrantable is true
    /// and IsComplete false; taking that reward swaps both. A chapter without tales counts as
    /// complete, because All is true for an empty list.
    /// </summary>
    public void Refresh()
    {
        HasGrantable = Tales.Any(static t => t.IsGrantable);
        IsComplete = Tales.All(static t => t.IsComplete);
    }

    /// <summary>
    /// Sets the field directly, so an unlock that is only derived from the tales isn't stored but
    /// derived again at the next start.
    /// </summary>
    private bool OnAppReady(AppReadyEvent _)
    {
        if (!Storage.HasItemKey(AssetID, nameof(IsUnlocked))) SavedKeys.Copy(Storage, AssetID, "iu", Storage, AssetID, nameof(IsUnlocked));
        // If the mark is damaged, the tales still tell.
        isUnlocked = Storage.GetItemBool(AssetID, nameof(IsUnlocked), false) || Tales.Any(static t => t.IsUnlocked);
        onPropertyChanged?.Invoke();
        // Goes through the setters, so a reward left waiting in an earlier session reaches
        // DialogueModule at the start.
        Refresh();
        return true;
    }

    private bool OnUnlocked(DialogueUnlockComplete message)
    {
        if (!Has(message.dialogueAssetId)) return false;
        // Any tale of the chapter unlocks it, whatever its place in the list; further tales change
        // nothing here.
        IsUnlocked = true;
        // Needed even if the chapter was already unlocked, because the new tale's reward is now
        // waiting.
        Refresh();
        return true;
    }

    private bool OnGranted(DialogueGrantComplete message)
    {
        if (!Has(message.dialogueAssetId)) return false;
        Refresh();
        return true;
    }

    private bool Has(string dialogueId) => Asset.dialogues.Exists(d => d.ID == dialogueId);

    private bool Change(ref bool field, bool value)
    {
        if (field == value) return false;
        field = value;
        onPropertyChanged?.Invoke();
        return true;
    }
}

/// <summary>Shows a chapter and lets the player open it.</summary>
public sealed class DialogueCollectionAssetInstanceContext() : TableContext<DialogueCollectionAssetInstanceContext>(Table)
{
    /// <summary>
    /// Shared by all chapters, since each entry gets its context as the argument; Bind has to set
    /// Instance before an entry is used.
    /// </summary>
    private static readonly ContextTable<DialogueCollectionAssetInstanceContext> Table = new()
    {
        Constants =
        {
            { "Index", static c => c.Owned.Asset.index },
            { "Icon", static c => c.Owned.Asset.icon },
            { "NameKey", static c => c.Owned.Asset.nameKey },
            { "DescKey", static c => c.Owned.Asset.descriptionKey },
        },
        Values =
        {
            { "IsUnlocked", static c => c.Owned.IsUnlocked },
            { "HasGrantable", static c => c.Owned.HasGrantable },
            { "IsComplete", static c => c.Owned.IsComplete },
        },
        Actions =
        {
            { "Open", static c => c.Owned.Open() },
        },
    };

    public override string ID => Instance?.ID ?? "";

    internal DialogueCollectionAssetInstance? Instance { get; private set; }

    private DialogueCollectionAssetInstance Owned => Instance!;

    public void Bind(DialogueCollectionAssetInstance instance)
    {
        Instance = instance;
        instance.onPropertyChanged += () => Refresh();
        // Shows the state at once, because the handler above runs only on later changes.
        Refresh();
    }
}

/// <summary>All chapters, in the order of the settings.</summary>
public sealed class DialogueCollectionAssetInstanceCollection : AbstractAssetInstanceCollection<DialogueCollectionAssetInstance, DialogueCollectionAsset>
{
    /// <summary>
    /// Creates one state object for each chapter in the settings; the saved mark and the tales'
    /// flags are read only on AppReadyEvent.
    /// </summary>
    public DialogueCollectionAssetInstanceCollection() => Database.AddRange(SettingHub.I.Dialogue.CollectionValues.Select(static a => a.GetAssetInstance()));
}

/*
 * Tracks whether one tale is unlocked and whether its reward has been taken, and stores both flags
 * under the asset's id. On AppReadyEvent the flags are read from storage, after values under older
 * keys have been copied. Later changes go through the property setters, which save the value,
 * notify the bound context and send a message that the chapters listen for. A
 * DialogueUnlockRequest unlocks the tale, and Complete settles and grants the reward. Initialize
 * has to run first, because it binds the context and registers both listeners.
 */
namespace Stellan.Beta;

/// <summary>The player's state of a tale: whether it is unlocked and its reward has been taken.</summary>
public sealed class DialogueAssetInstance(DialogueAsset asset) : AbstractAssetInstance<DialogueAssetInstance, DialogueAsset>(asset), IPingReceiver, IPingSender
{
    private const int IdLength = 10;

    public Action? onPropertyChanged;

    private bool isUnlocked, isGranted;

    public string AssetID => Asset.ID;

    /// <summary>
    /// Random for each object, so it differs between runs; saves and messages use AssetID instead.
    /// </summary>
    public string AssetInstanceID { get; } = Tools.Random.String(IdLength);

    public override string ID => AssetInstanceID;

    public string rewardId => Asset.reward.Id;

    public int rewardAmount => Asset.rewardAmount;

    public DialogueAssetInstanceContext Context { get; } = new();

    public bool IsUnlocked
    {
        get => isUnlocked;
        set
        {
            if (!Change(ref isUnlocked, value, nameof(IsUnlocked))) return;
            // Sent only for a real change to true and after Change has saved it, so a repeated
            // unlock request announces nothing.
            if (value) PingSystem.Ping(this, new DialogueUnlockComplete(AssetID));
        }
    }

    /// <summary>Whether the reward has been taken.</summary>
    public bool IsGranted
    {
        get => isGranted;
        set
        {
            if (!Change(ref isGranted, value, nameof(IsGranted))) return;
            if (value) PingSystem.Ping(this, new DialogueGrantComplete(AssetID));
        }
    }

    public bool IsGrantable => isUnlocked && !isGranted;

    public bool IsComplete => isUnlocked && isGranted;

    /// <summary>
    /// The lookup throws until the player's data has been loaded, so the constructor and Initialize
    /// must not touch it.
    /// </summary>
    private static UserData Storage => ProjectManager.I.Dialogue.BackendData;

    private PingSubscriptions Subscriptions => field ??= new(this);

    public override void Initialize()
    {
        Context.Bind(this);
        // Chapters read these flags in their own handler under StartOrder.Conditions, so the tales
        // have to be loaded before that.
        Subscriptions.Listen<AppReadyEvent>(OnAppReady, StartOrder.Things);
        Subscriptions.Listen<DialogueUnlockRequest>(OnUnlockRequest);
    }

    public override void Deinitialize() => Subscriptions.End();

    public void Play()
    {
        if (!isUnlocked) return;
        Floor.LeaveFights();
        SettingHub.I.UI.OpenDialogueOverlay(Asset.dialogue, null, null);
    }

    /// <summary>Marks the reward as taken and returns it. The caller has to give it to the player.</summary>
    public bool TrySettle(out CurrencyWrapper? reward)
    {
        reward = null;
        if (!IsGrantable) return false;
        // Set before the reward is handed out, so a second call returns false. A caller that drops
        // the reward can't get it again.
        IsGranted = true;
        reward = new CurrencyWrapper(rewardId, rewardAmount);
        return true;
    }

    /// <summary>Takes the reward.</summary>
    public void Complete()
    {
        if (TrySettle(out var reward)) WrapperExtensions.Grant([reward], null, null, alwaysSaves: true);
    }

    /// <summary>
    /// Writes the fields directly, because the setters would save the values again and send
    /// DialogueUnlockComplete, which DialogueModule shows to the player as a new tale.
    /// </summary>
    private bool OnAppReady(AppReadyEvent _)
    {
        UpdateData();
        (isUnlocked, isGranted) = (Storage.GetItemBool(AssetID, nameof(IsUnlocked), false), Storage.GetItemBool(AssetID, nameof(IsGranted), false));
        onPropertyChanged?.Invoke();
        return true;
    }

    private bool OnUnlockRequest(DialogueUnlockRequest request)
    {
        if (request.dialogueAssetId != AssetID) return false;
        IsUnlocked = true;
        return true;
    }

    /// <summary>
    /// Copies the values of older saves, which have short keys. The oldest ones contain whether the reward is still waiting instead of
    /// whether it has been taken.
    /// </summary>
    private void UpdateData()
    {
        if (!Storage.HasItemKey(AssetID, nameof(IsUnlocked))) SavedKeys.Copy(Storage, AssetID, "iu", Storage, AssetID, nameof(IsUnlocked));
        if (Storage.HasItemKey(AssetID, nameof(IsGranted)) || SavedKeys.Copy(Storage, AssetID, "igr", Storage, AssetID, nameof(IsGranted))) return;
        // Reached only if IsGranted is missing and the copy from "igr" returned false. An "ig" of
        // true becomes IsGranted false, and false becomes true.
        if (Storage.HasItemKey(AssetID, "ig")) Storage.SetItemBool(AssetID, nameof(IsGranted), !Storage.GetItemBool(AssetID, "ig", true));
    }

    /// <summary>
    /// Returns false for an equal value, which also keeps the setters from sending their message.
    /// Saves before it notifies.
    /// </summary>
    private bool Change(ref bool field, bool value, string key)
    {
        if (field == value) return false;
        field = value;
        Storage.SetItemBool(AssetID, key, value);
        onPropertyChanged?.Invoke();
        return true;
    }
}

/// <summary>Shows a tale, and lets the player read it and take its reward.</summary>
public sealed class DialogueAssetInstanceContext() : TableContext<DialogueAssetInstanceContext>(Table)
{
    /// <summary>
    /// The entries get the context as their argument, so one static table serves all tales. They
    /// need Bind to have run, because Owned is null before.
    /// </summary>
    private static readonly ContextTable<DialogueAssetInstanceContext> Table = new()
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
            { "IsGranted", static c => c.Owned.IsGranted },
        },
        Actions =
        {
            { "Play", static c => c.Owned.Play() },
            { "Complete", static c => c.Owned.Complete() },
        },
    };

    public override string ID => Instance?.ID ?? "";

    internal DialogueAssetInstance? Instance { get; private set; }

    private DialogueAssetInstance Owned => Instance!;

    public void Bind(DialogueAssetInstance instance)
    {
        Instance = instance;
        instance.onPropertyChanged += () => Refresh();
        Refresh();
    }
}

/// <summary>All tales, in the order of the settings.</summary>
public sealed class DialogueAssetInstanceCollection : AbstractAssetInstanceCollection<DialogueAssetInstance, DialogueAsset>
{
    /// <summary>
    /// Creates one state object for each tale in the settings. All start locked until AppReadyEvent
    /// loads their saved flags.
    /// </summary>
    public DialogueAssetInstanceCollection() => Database.AddRange(SettingHub.I.Dialogue.Values.Select(static a => a.GetAssetInstance()));
}

namespace Wendmoor.Fablewick;

/// <summary>
/// Holds the run-time instances of authored assets, and the contexts that screens show. The instances are initialised first, because the
/// contexts read them.
/// </summary>
public sealed class DataManager : AbstractSingletonInstance<DataManager>
{
    private IAssetInstanceCollection[] assetInstanceCollections = [];
    private IContextCollection[] contextCollections = [];

    public bool IsInitialized { get; private set; }

    public ProductAssetInstanceCollection ProductAssetInstances { get; private set; } = null!;
    public DialogueAssetInstanceCollection DialogueAssetInstances { get; private set; } = null!;
    public DialogueCollectionAssetInstanceCollection DialogueCollectionAssetInstances { get; private set; } = null!;
    public MembershipAssetInstanceCollection MembershipAssetInstances { get; private set; } = null!;
    public PopupAssetInstanceCollection PopupAssetInstances { get; private set; } = null!;
    public PopupCollectionAssetInstanceCollection PopupCollectionAssetInstances { get; private set; } = null!;
    public DimensionAssetInstanceCollection DimensionAssetInstances { get; private set; } = null!;

    public AccountContextCollection AccountContexts { get; private set; } = null!;
    public CurrencyContextCollection CurrencyContexts { get; private set; } = null!;
    public CollectibleContextCollection CollectibleContexts { get; private set; } = null!;
    public GameSlotContextCollection GameSlotContexts { get; private set; } = null!;
    public GameStageContextCollection GameStageContexts { get; private set; } = null!;
    public CharacterContextCollection CharacterContexts { get; private set; } = null!;
    public ItemContextCollection ItemContexts { get; private set; } = null!;
    public ArtifactContextCollection ArtifactContexts { get; private set; } = null!;
    public LoadoutContextCollection LoadoutContexts { get; private set; } = null!;
    public NodeContextCollection NodeContexts { get; private set; } = null!;

    public void Initialize()
    {
        if (IsInitialized) throw new InvalidOperationException("DataManager Already Initialized");
        IsInitialized = true;
        assetInstanceCollections =
        [
            ProductAssetInstances = new(),
            DialogueAssetInstances = new(),
            DialogueCollectionAssetInstances = new(),
            MembershipAssetInstances = new(),
            PopupAssetInstances = new(),
            PopupCollectionAssetInstances = new(),
            DimensionAssetInstances = new(),
        ];
        foreach (var collection in assetInstanceCollections) collection.Initialize();
        contextCollections =
        [
            AccountContexts = new(),
            CurrencyContexts = new(),
            CollectibleContexts = new(),
            GameSlotContexts = new(),
            GameStageContexts = new(),
            CharacterContexts = new(),
            ItemContexts = new(),
            ArtifactContexts = new(),
            LoadoutContexts = new(),
            NodeContexts = new(),
        ];
        foreach (var collection in contextCollections) collection.Initialize();
    }

    public void Deinitialize()
    {
        if (!IsInitialized) throw new InvalidOperationException("DataManager Already Deinitialized");
        foreach (var collection in contextCollections) collection.Deinitialize();
        contextCollections = [];
        (AccountContexts, CurrencyContexts, CollectibleContexts, GameSlotContexts, GameStageContexts) = (null!, null!, null!, null!, null!);
        (CharacterContexts, ItemContexts, ArtifactContexts, LoadoutContexts, NodeContexts) = (null!, null!, null!, null!, null!);
        foreach (var collection in assetInstanceCollections) collection.Deinitialize();
        assetInstanceCollections = [];
        (ProductAssetInstances, DialogueAssetInstances, DialogueCollectionAssetInstances) = (null!, null!, null!);
        (MembershipAssetInstances, PopupAssetInstances, PopupCollectionAssetInstances, DimensionAssetInstances) = (null!, null!, null!, null!);
        IsInitialized = false;
    }
}

/// <summary>Short access to the collections of the data manager.</summary>
public static class DataHub
{
    public static ProductAssetInstanceCollection Products => DataManager.I.ProductAssetInstances;
    public static DialogueAssetInstanceCollection Dialogues => DataManager.I.DialogueAssetInstances;
    public static DialogueCollectionAssetInstanceCollection DialogueCollections => DataManager.I.DialogueCollectionAssetInstances;
    public static MembershipAssetInstanceCollection Memberships => DataManager.I.MembershipAssetInstances;
    public static PopupAssetInstanceCollection Popups => DataManager.I.PopupAssetInstances;
    public static PopupCollectionAssetInstanceCollection PopupsCollections => DataManager.I.PopupCollectionAssetInstances;
    public static DimensionAssetInstanceCollection Dimensions => DataManager.I.DimensionAssetInstances;

    public static AccountContext AccountContext => DataManager.I.AccountContexts[0];
    public static CurrencyContextCollection CurrencyContexts => DataManager.I.CurrencyContexts;
    public static CollectibleContextCollection CollectibleContexts => DataManager.I.CollectibleContexts;
    public static GameSlotContextCollection GameSlotContexts => DataManager.I.GameSlotContexts;
    public static GameStageContextCollection GameStageContexts => DataManager.I.GameStageContexts;
    public static CharacterContextCollection CharacterContexts => DataManager.I.CharacterContexts;
    public static ItemContextCollection ItemContexts => DataManager.I.ItemContexts;
    public static ArtifactContextCollection ArtifactContexts => DataManager.I.ArtifactContexts;
    public static LoadoutContextCollection LoadoutContexts => DataManager.I.LoadoutContexts;
    public static NodeContextCollection NodeContexts => DataManager.I.NodeContexts;
}

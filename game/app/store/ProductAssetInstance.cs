using Wendmoor.Fablewick.BackEndSingletons;

namespace Stellan.Beta;

/// <summary>
/// The player's state of a product. A purchase changes price and contents in one call. Further clicks are ignored until it has been saved.
/// </summary>
public sealed class ProductAssetInstance : AbstractAssetInstance<ProductAssetInstance, ProductAsset>, IPingSender, IPingReceiver
{
    private const int IdLength = 10;

    private int _version, _purchaseCount;
    private DateTime _purchaseDate = ProductAssetInstanceData.Never;
    private bool _isRunning;

    /// <summary>Called when the version, the date or the count has changed.</summary>
    public Action? onPropertyChanged;

    public ProductAssetInstance(ProductAsset asset) : base(asset)
    {
        Payment = asset.paymentData.GetScript(this);
        Reward = asset.rewardData.GetScript(this);
    }

    /// <summary>Id of the instance, which is different in each run.</summary>
    public override string ID => AssetInstanceID;

    public string AssetInstanceID { get; } = Tools.Random.String(IdLength);

    public string AssetID => Asset.ID;

    public RewardType rewardType => Asset.rewardType;

    public int relativeResetDays => Asset.relativeResetDays;

    public int maxPurchaseCount => Asset.maxPurchaseCount;

    public AbstractProductPayment Payment { get; }

    public AbstractProductReward Reward { get; }

    public ProductAssetInstanceContext Context { get; } = new();

    /// <summary>The saved values. Available when the player's data has been loaded.</summary>
    public ProductAssetInstanceData Data { get; private set; } = null!;

    public int Version
    {
        get => _version;
        private set
        {
            Data.PurchaseVersion = _version = value;
            onPropertyChanged?.Invoke();
        }
    }

    /// <summary>Date of the last purchase; the latest possible date if there is none.</summary>
    public DateTime PurchaseDate
    {
        get => _purchaseDate;
        private set
        {
            Data.PurchaseDate = _purchaseDate = value;
            onPropertyChanged?.Invoke();
        }
    }

    /// <summary>Number of purchases since the last reset.</summary>
    public int PurchaseCount
    {
        get => _purchaseCount;
        private set
        {
            if (_purchaseCount == value) return;
            Data.PurchaseCount = _purchaseCount = value;
            onPropertyChanged?.Invoke();
            Data.PurchaseTrueCount++;
        }
    }

    public bool IsPurchased => PurchaseCount > 0;

    public bool IsPurchasable => maxPurchaseCount == 0 || PurchaseCount < maxPurchaseCount;

    /// <summary>Whether the stores show the product.</summary>
    public bool IsOffered => IsPurchasable && ClosedKey is not "";

    /// <summary>Text key of what has to be done before the product can be bought; null if nothing.</summary>
    public string? ClosedKey =>
        Asset.unlockQuest is { } quest && !IsComplete(quest) ? quest.errorKey
        : Asset.lockType != UILockType.None && (ProjectManager.I.UI.Data is not { } flags || !flags[Asset.lockType]) ? Asset.LockedKey
        : null;

    /// <summary>Number of days until the product can be bought again; 0 if no date is set, or nobody sells the product by then.</summary>
    public int DaysToReset
    {
        get
        {
            if (PurchaseCount < 1 || !ProjectManager.I.ServerTime.IsStarted || ResetDay is not { } day) return 0;
            if (Asset.endsWithEvent && day >= ProjectManager.I.Dimension.ActiveEventStoreEnd) return 0;
            return Math.Max((day - Today).Days, 1);
        }
    }

    /// <summary>The first day on which former purchases no longer count.</summary>
    private DateTime? ResetDay => Asset.resetCycle switch
    {
        _ when PurchaseDate == ProductAssetInstanceData.Never => null,
        ResetType.Daily => PurchaseDate.AddDays(1),
        // The next Monday. For a purchase on a Sunday, it is the one after that.
        ResetType.Weekly => PurchaseDate.AddDays(8 - (int)PurchaseDate.DayOfWeek),
        ResetType.Monthly => PurchaseDate.AddDays(1 - PurchaseDate.Day).AddMonths(1),
        ResetType.Relative => PurchaseDate.AddDays(relativeResetDays),
        _ => null,
    };

    private static DateTime Today => ProjectManager.I.ServerTime.UtcNow.Date;

    private static bool IsComplete(AbstractQuestAsset asset) => StellanManager.HasInstance && StellanManager.I.Quest.TryGetValue(asset.Id, out var quest) && quest.IsComplete;

    private PingSubscriptions Subscriptions => field ??= new(this);

    public override void Initialize()
    {
        Payment.Initialize();
        Reward.Initialize();
        Subscriptions.Listen<LoadExtraDataEvent>(OnLoadExtraData, order: StartOrder.Products);
        Subscriptions.Listen<TimerRefreshEvent>(_ => OnDay());
        Subscriptions.Listen<TimerDayChangedEvent>(_ => OnDay());
        Subscriptions.Listen<ArenaSeasonResetEvent>(OnSeasonReset);
        Subscriptions.Listen<NextEventBegun>(OnNextEvent);
    }

    public override void Deinitialize()
    {
        Subscriptions.End();
        Reward.Deinitialize();
        Payment.Deinitialize();
        Data = null!;
    }

    /// <summary>Buys the product, or tells the player why that isn't possible.</summary>
    public void Purchase()
    {
        if (!_isRunning && Check()) SettingHub.I.Currency.AskIfFull(Reward.Currencies, Pay);
    }

    /// <summary>Returns whether the product is available and the player can pay for it.</summary>
    internal bool Check()
    {
        if (!ProjectManager.I.ServerTime.CanDate()) return false;
        // The message about a new day comes only when the server has answered.
        CheckReset();
        if (IsPurchasable && ClosedKey == null) return Payment.Check();
        UIMessageOverlay.ShowRefusal(IsPurchasable ? ClosedKey! : SettingHub.I.Product.notPurchaseableMsgKey);
        return false;
    }

    /// <summary>Resets the number of purchases when the time for that has come.</summary>
    public void CheckReset()
    {
        // If the date is in the future because the clock was ahead, or an old save contains a purchase without a date, the purchase counts
        // as today's.
        if (PurchaseDate > Today && (IsPurchased || PurchaseDate != ProductAssetInstanceData.Never)) PurchaseDate = Today;
        if (PurchaseCount > 0 && ResetDay <= Today) PurchaseCount = 0;
    }

    /// <summary>Makes the product available again if it has a new version.</summary>
    private void CheckVersion()
    {
        int target = FablewickTitleDatabase.GetVersion(Asset.version, _version);
        if (target == _version) return;
        Version = target;
        PurchaseCount = 0;
    }

    private void Pay()
    {
        // Checked again, because the player may have answered a question before this.
        if (!_isRunning && Check()) Payment.Invoke(Validate, null);
    }

    private void Validate()
    {
        _isRunning = true;
        PingSystem.Ping(this, new ProductPurchaseComplete(ID));
        Payment.Validate(Process, null);
    }

    private void Process()
    {
        PingSystem.Ping(this, new ProductValidateComplete(ID));
        PurchaseDate = Today;
        PurchaseCount++;
        if (Asset.mileageCurrencyDefinition is { } mileage && Asset.mileageAmount > 0) CurrencyTools.AddAmount(mileage, Asset.mileageAmount);
        Reward.Grant();
        Flush();
    }

    private void Flush()
    {
        PingSystem.Ping(this, new ProductProcessComplete(ID, false));
        if (Asset.isFlushOnPurchase) BackEndTransactionManager.Instance.FlushAll(_ => Clean());
        else Clean();
    }

    private void Clean()
    {
        _isRunning = false;
        PingSystem.Ping(this, new ProductFlushComplete(ID, false));
        Payment.Clean();
        PingSystem.Ping(this, new UILoadDeactivateRequest(0));
    }

    private bool OnLoadExtraData(LoadExtraDataEvent _)
    {
        Data = new ProductAssetInstanceData(AssetID);
        Data.UpdateData();
        (_version, _purchaseDate, _purchaseCount) = (Data.PurchaseVersion, Data.PurchaseDate, Data.PurchaseCount);
        CheckVersion();
        Context.Bind(this);
        return true;
    }

    private bool OnDay()
    {
        CheckReset();
        // There is one day less until the product can be bought again.
        if (IsPurchased) onPropertyChanged?.Invoke();
        return true;
    }

    private bool OnNextEvent(NextEventBegun _)
    {
        CheckVersion();
        // What was sold out until the last event's end can be bought again during this one.
        if (IsPurchased) onPropertyChanged?.Invoke();
        return true;
    }

    private bool OnSeasonReset(ArenaSeasonResetEvent _)
    {
        if (PurchaseCount < 1 || Asset.resetCycle != ResetType.Seasonal) return false;
        PurchaseCount = 0;
        return true;
    }
}

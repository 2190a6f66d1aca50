namespace Stellan.Beta;

/// <summary>The player's state of a shelf.</summary>
public sealed class MarketProductCollectionAssetInstance(MarketProductCollectionAsset asset) : IPingReceiver, IStringIdentity
{
    private const int IdLength = 10, Places = 4;

    private readonly List<MarketProduct> _products = [];
    private MarketProductCollectionData? _data;

    /// <summary>Called when anything that is shown has changed.</summary>
    public Action? onPropertyChanged;

    public string ID { get; } = Tools.Random.String(IdLength);

    public string AssetID => asset.ID;

    public MarketProductType type => asset.type;

    public string resetCurrencyId => asset.resetCurrency.Id;

    public int resetCost => asset.resetCost;

    public int resetAdvertisementAmount => asset.resetAdvertisementAmount;

    public IReadOnlyList<MarketProductAsset> ProductAssets => asset.products;

    /// <summary>The products on the shelf, by place. Products that are no longer sold are left out.</summary>
    public IReadOnlyList<MarketProduct> products => _products;

    public MarketProductCollectionAssetInstanceContext Context { get; } = new();

    /// <summary>Whether the saved state has been loaded.</summary>
    public bool isReady { get; private set; }

    /// <summary>Time from which the shelf can be refilled for free.</summary>
    public DateTime ResetTime
    {
        get => _data?.ResetTime ?? DateTime.MinValue;
        private set => _data!.ResetTime = value;
    }

    /// <summary>Whether the shelf can be refilled for free now.</summary>
    public bool IsResettable
    {
        get => _data?.IsResettable ?? false;
        private set
        {
            _data!.IsResettable = value;
            onPropertyChanged?.Invoke();
        }
    }

    /// <summary>Number of times that adverts can still refill the shelf.</summary>
    public int AdvertisementCount
    {
        get => _data?.AdsCount ?? 0;
        set
        {
            _data!.AdsCount = value;
            onPropertyChanged?.Invoke();
        }
    }

    /// <summary>Whether the menu marks the shelf because it can be refilled. Stays true until the player opens it.</summary>
    public bool HasAlert
    {
        get;
        private set
        {
            field = value;
            onPropertyChanged?.Invoke();
        }
    }

    /// <summary>Time until the next free refill; negative once it is possible.</summary>
    public TimeSpan TimeLeft => ResetTime - ProjectManager.I.ServerTime.UtcNow;

    private PingSubscriptions Subscriptions => field ??= new(this);

    public void Initialize()
    {
        Context.Bind(this);
        Subscriptions.Listen<AppReadyEvent>(OnAppReady, StartOrder.Shelves);
    }

    public void Deinitialize()
    {
        Subscriptions.End();
        isReady = false;
        _data = null;
    }

    public IReadOnlyList<MarketProduct> GetProducts() => products;

    /// <summary>Removes the mark, because the player has opened the shelf.</summary>
    public void ToggleAlert() => HasAlert = false;

    /// <summary>Refills the shelf. If the refill was free, the time until the next one starts.</summary>
    /// <param name="isPaid">Whether the player has paid for the refill, so that a free one that has become due meanwhile is kept.</param>
    public void ResetProducts(bool isPaid = false)
    {
        Draw();
        if (isPaid || !IsResettable) return;
        ResetTime = ProjectManager.I.ServerTime.UtcNow.AddMinutes(asset.resetIntervalMin);
        IsResettable = false;
        AdvertisementCount = resetAdvertisementAmount;
    }

    /// <summary>Checks whether the shelf can be refilled. Called in every frame.</summary>
    public void Update()
    {
        if (!isReady || !ProjectManager.I.ServerTime.IsStarted || IsResettable) return;
        // The clock was ahead before, so the wait is shortened to the usual time.
        if (TimeLeft > TimeSpan.FromMinutes(asset.resetIntervalMin)) ResetTime = ProjectManager.I.ServerTime.UtcNow.AddMinutes(asset.resetIntervalMin);
        if (TimeLeft > TimeSpan.Zero) return;
        IsResettable = true;
        if (!UIMarketPopupCollectionController.IsValid || UIMarketPopupCollectionController.MarketType != type) HasAlert = true;
    }

    /// <summary>Draws one of the products by their weights.</summary>
    internal MarketProductAsset DrawOne() => WeightedDraw.One(asset.products, static p => p.probability);

    private void Draw()
    {
        foreach (var product in _products) product.Deinitialize();
        _products.Clear();
        if (asset.products.Count == 0)
        {
            Log.Error($"{AssetID} has no goods.");
            return;
        }
        for (int i = 0; i < Places; i++)
        {
            Put(DrawOne(), i);
            _products[i].Reset();
        }
        _data!.ProductIds = [.. _products.Select(static p => p.Id)];
    }

    private void Put(MarketProductAsset good, int place)
    {
        var product = good.GetScript();
        product.Initialize(_data!, place);
        _products.Add(product);
    }

    private bool OnAppReady(AppReadyEvent _)
    {
        _data = new MarketProductCollectionData(type, AssetID);
        _data.UpdateData();
        var ids = _data.ProductIds;
        for (int i = 0; i < ids.Count; i++)
            if (asset.products.Find(p => p.ID == ids[i]) is { } good) Put(good, i);
        if (ids.Count == 0) Draw();
        HasAlert = IsResettable;
        return isReady = true;
    }
}

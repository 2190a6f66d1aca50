namespace Stellan.Beta;

/// <summary>Shows a shelf with its goods, and the time until new ones come.</summary>
public sealed class UIMarketPopupCollectionController : Component
{
    private const float SecondsBetweenLooks = 0.5f;

    /// <summary>Shows the time until new goods come for free.</summary>
    [Authored(Required = true)] public Label timerText;

    /// <summary>The places for the goods.</summary>
    [Authored] public UIMarketPopupItemController[] products = [];

    /// <summary>Shown while the shelf has no goods at all.</summary>
    [Authored] public SceneObject? empty;

    /// <summary>The shelf to show.</summary>
    [Authored] public MarketProductType type = MarketProductType.Loft;

    private float interval = SecondsBetweenLooks;

    static UIMarketPopupCollectionController() => World.Resetting += static () => IsValid = false;

    /// <summary>Whether the player is looking at a shelf.</summary>
    public static bool IsValid { get; private set; }

    /// <summary>The shelf at which the player is looking, or has looked last.</summary>
    public static MarketProductType MarketType { get; private set; }

    public MarketProductCollectionAssetInstance collection { get; private set; } = null!;

    public static string TextOf(TimeSpan time) => time <= TimeSpan.Zero ? "00:00:00" : time.ToString(@"hh\:mm\:ss", CultureInfo.InvariantCulture);

    public void SetProducts()
    {
        foreach (var place in products) place.Owner.ActiveSelf = false;
        foreach (var product in collection.products)
        {
            if (product.index >= products.Length) continue;
            products[product.index].Owner.ActiveSelf = true;
            products[product.index].Set(product);
        }
        if (empty != null) empty.ActiveSelf = collection.products.Count == 0;
    }

    public void RefreshTimer() => timerText.Text = TextOf(collection.TimeLeft);

    public void OpenResetPopup()
    {
        if (ProjectManager.I.ServerTime.CanDate()) SettingHub.I.UI.OpenMarketResetPopup(this);
    }

    public void ResetProducts(bool isPaid) => collection.ResetProducts(isPaid);

    public void RefreshProducts()
    {
        SetProducts();
        RefreshTimer();
    }

    protected override void OnEnable()
    {
        (IsValid, MarketType) = (true, type);
        if (collection != null) Show();
    }

    protected override void OnStart()
    {
        collection = ProjectManager.I.Market.GetProductCollection(type)!;
        Show();
    }

    protected override void OnFrame()
    {
        interval -= Clock.Delta;
        if (interval > 0) return;
        interval = SecondsBetweenLooks;
        RefreshTimer();
    }

    protected override void OnDisable() => IsValid = false;

    private void Show()
    {
        collection.ToggleAlert();
        RefreshProducts();
    }
}

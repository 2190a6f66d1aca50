namespace Stellan.Beta;

/// <summary>A shelf of the kingdom with four products, which are drawn from a list.</summary>
public sealed class MarketProductCollectionAsset : AbstractAsset
{
    /// <summary>The building to which the shelf belongs.</summary>
    [Authored] public MarketProductType type = MarketProductType.Loft;

    /// <summary>The products that can be on the shelf, with their weights.</summary>
    [Authored] public List<MarketProductAsset> products = [];

    /// <summary>Time in minutes until the shelf can be refilled for free.</summary>
    [Authored(Min = 1)] public int resetIntervalMin = 60;

    /// <summary>Number of times that adverts can refill the shelf in that period.</summary>
    [Authored] public int resetAdvertisementAmount;

    /// <summary>The currency with which the shelf can be refilled at once.</summary>
    [Authored(Required = true)] public CurrencyDefinition resetCurrency;

    /// <summary>Price of such a refill.</summary>
    [Authored(Min = 0)] public int resetCost;

    public override string ID => Id;

    public MarketProductCollectionAssetInstance GetScript() => new(this);
}

/// <summary>A product that can be on a shelf.</summary>
public sealed class MarketProductAsset : AbstractAsset
{
    /// <summary>Whether the product is marked with a clover.</summary>
    [Authored] public bool isLucky;

    /// <summary>Weight with which the product is drawn.</summary>
    [Authored(Min = 0)] public float probability = 1;

    /// <summary>The price: a currency or an advert.</summary>
    [Authored] public AbstractMarketPaymentData paymentData = new CurrencyMarketPaymentData();

    /// <summary>What the player gets.</summary>
    [Authored] public AbstractMarketMerchandiseData merchandiseData = new CurrencyMarketMerchandiseData();

    /// <summary>Text keys of the name and the description.</summary>
    [Authored, TextKey] public string titleKey = "", descriptionKey = "";

    public override string ID => Id;

    public MarketProduct GetScript() => new(this);
}

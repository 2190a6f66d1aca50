namespace Stellan.Beta;

/// <summary>A shelf of the kingdom: four goods at a time, drawn from many.</summary>
public sealed class MarketProductCollectionAsset : AbstractAsset
{
    /// <summary>The building whose shelf it is.</summary>
    [Authored] public MarketProductType type = MarketProductType.Loft;

    /// <summary>The goods from which the shelf is filled, each with its weight.</summary>
    [Authored] public List<MarketProductAsset> products = [];

    /// <summary>Minutes until new goods come for nothing.</summary>
    [Authored(Min = 1)] public int resetIntervalMin = 60;

    /// <summary>How often until then an advert brings new goods.</summary>
    [Authored] public int resetAdvertisementAmount;

    /// <summary>Brings new goods at once.</summary>
    [Authored(Required = true)] public CurrencyDefinition resetCurrency;

    /// <summary>How much of that.</summary>
    [Authored(Min = 0)] public int resetCost;

    public override string ID => Id;

    public MarketProductCollectionAssetInstance GetScript() => new(this);
}

/// <summary>A good that may lie on a shelf.</summary>
public sealed class MarketProductAsset : AbstractAsset
{
    /// <summary>A clover marks it on the shelf.</summary>
    [Authored] public bool isLucky;

    /// <summary>How often it lies there, beside the others' numbers.</summary>
    [Authored(Min = 0)] public float probability = 1;

    /// <summary>What the player gives for it: a currency, or a look at an advert.</summary>
    [Authored] public AbstractMarketPaymentData paymentData = new CurrencyMarketPaymentData();

    /// <summary>What the player gets for it.</summary>
    [Authored] public AbstractMarketMerchandiseData merchandiseData = new CurrencyMarketMerchandiseData();

    /// <summary>Text keys of its name and of a sentence about it.</summary>
    [Authored, TextKey] public string titleKey = "", descriptionKey = "";

    public override string ID => Id;

    public MarketProduct GetScript() => new(this);
}

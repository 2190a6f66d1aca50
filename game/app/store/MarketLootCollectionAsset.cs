namespace Stellan.Beta;

/// <summary>A box of finds: each is drawn by itself.</summary>
public sealed class MarketLootCollectionAsset : AbstractAsset
{
    /// <summary>One way to open the box.</summary>
    public sealed class CurrencyData
    {
        /// <summary>How many finds come at once.</summary>
        [Authored(Min = 1)] public int count = 1;

        /// <summary>What so many finds cost together.</summary>
        [Authored(Min = 0)] public int price;
    }

    /// <summary>As what purchases are reported.</summary>
    [Authored] public MarketProductType type = MarketProductType.Loot;

    /// <summary>What may be in it, each with its weight.</summary>
    [Authored] public List<MarketLootAsset> products = [];

    /// <summary>What the box is paid with.</summary>
    [Authored(Required = true)] public CurrencyDefinition currencyDefinition;

    /// <summary>The ways to open it.</summary>
    [Authored] public List<CurrencyData> priceData = [];

    public override string ID => Id;

    /// <summary>0 where there is no such way.</summary>
    public int GetPrice(int index) => index < priceData.Count ? priceData[index].price : 0;

    /// <summary>1 where there is no such way.</summary>
    public int GetCount(int index) => index < priceData.Count ? priceData[index].count : 1;

    public MarketLootAsset[] GetRandomLoots(int count) => [.. Enumerable.Range(0, count).Select(_ => WeightedDraw.One(products, static p => p.probability))];
}

/// <summary>Something to find in a box.</summary>
public sealed class MarketLootAsset : AbstractAsset
{
    /// <summary>How often it is found, beside the others' numbers.</summary>
    [Authored(Min = 0)] public float probability = 1;

    /// <summary>What the player gets when it is drawn.</summary>
    [Authored] public AbstractMarketGoodData goodData = new CurrencyMarketGoodData();

    public override string ID => Id;

    public MarketLoot GetScript() => new(goodData.GetScript());
}

public sealed record MarketLoot(AbstractMarketGood Good);

public abstract class AbstractMarketGoodData
{
    public abstract AbstractMarketGood GetScript();
}

public abstract class AbstractMarketGood
{
    /// <summary>What to give, new at each call.</summary>
    public abstract AbstractWrapper Invoke();
}

/// <summary>An amount of a currency.</summary>
public sealed class CurrencyMarketGoodData : AbstractMarketGoodData
{
    /// <summary>What the player gets.</summary>
    [Authored(Required = true)] public CurrencyDefinition currencyDefinition;

    /// <summary>How much of it the player gets.</summary>
    [Authored] public int currencyAmount;

    public override AbstractMarketGood GetScript() => new CurrencyMarketGood(currencyDefinition, currencyAmount);
}

public sealed class CurrencyMarketGood(CurrencyDefinition definition, int amount) : AbstractMarketGood
{
    public CurrencyDefinition Definition => definition;

    public int Amount => amount;

    public override AbstractWrapper Invoke() => new CurrencyWrapper(definition, amount);
}

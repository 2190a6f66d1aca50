namespace Stellan.Beta;

/// <summary>A loot box, from which each item is drawn independently.</summary>
public sealed class MarketLootCollectionAsset : AbstractAsset
{
    /// <summary>One of the options for opening the box.</summary>
    public sealed class CurrencyData
    {
        /// <summary>Number of items.</summary>
        [Authored(Min = 1)] public int count = 1;

        /// <summary>Price of all these items together.</summary>
        [Authored(Min = 0)] public int price;
    }

    /// <summary>Type under which purchases are reported.</summary>
    [Authored] public MarketProductType type = MarketProductType.Loot;

    /// <summary>The possible items with their weights.</summary>
    [Authored] public List<MarketLootAsset> products = [];

    /// <summary>The currency that pays for the box.</summary>
    [Authored(Required = true)] public CurrencyDefinition currencyDefinition;

    /// <summary>The options for opening the box.</summary>
    [Authored] public List<CurrencyData> priceData = [];

    public override string ID => Id;

    /// <summary>Returns the price of an option; 0 if there is no such option.</summary>
    public int GetPrice(int index) => index < priceData.Count ? priceData[index].price : 0;

    /// <summary>Returns the number of items of an option; 1 if there is no such option.</summary>
    public int GetCount(int index) => index < priceData.Count ? priceData[index].count : 1;

    public MarketLootAsset[] GetRandomLoots(int count) => [.. Enumerable.Range(0, count).Select(_ => WeightedDraw.One(products, static p => p.probability))];
}

/// <summary>An item that a loot box can contain.</summary>
public sealed class MarketLootAsset : AbstractAsset
{
    /// <summary>Weight with which the item is drawn.</summary>
    [Authored(Min = 0)] public float probability = 1;

    /// <summary>What the player gets.</summary>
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
    /// <summary>Returns the reward as a new object for each call.</summary>
    public abstract AbstractWrapper Invoke();
}

/// <summary>Data of an amount of a currency.</summary>
public sealed class CurrencyMarketGoodData : AbstractMarketGoodData
{
    /// <summary>The currency.</summary>
    [Authored(Required = true)] public CurrencyDefinition currencyDefinition;

    /// <summary>Amount of the currency.</summary>
    [Authored] public int currencyAmount;

    public override AbstractMarketGood GetScript() => new CurrencyMarketGood(currencyDefinition, currencyAmount);
}

public sealed class CurrencyMarketGood(CurrencyDefinition definition, int amount) : AbstractMarketGood
{
    public CurrencyDefinition Definition => definition;

    public int Amount => amount;

    public override AbstractWrapper Invoke() => new CurrencyWrapper(definition, amount);
}

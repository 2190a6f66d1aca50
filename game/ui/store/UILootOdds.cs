namespace Stellan.Beta;

/// <summary>Shows what a loot box may contain, and how likely each find is.</summary>
public sealed class UILootOdds : Component
{
    /// <summary>The loot box whose chances are shown.</summary>
    [Authored(Required = true)] public MarketLootCollectionAsset collection;

    /// <summary>Template of a find. Its child "Chance" shows the chance.</summary>
    [Authored(Required = true)] public CurrencyContextHolder cell;

    protected override void OnStart()
    {
        float total = collection.products.Sum(static p => p.probability);
        foreach (var loot in collection.products.OrderByDescending(static p => p.probability))
        {
            if (loot.GetScript().Good is not CurrencyMarketGood good) continue;
            var view = cell.Copy(Owner);
            view.SetContext(good.Definition, good.Amount);
            view.Owner.Find("Chance")!.Get<Label>()!.Text = (loot.probability / total).ToString("0.#%", CultureInfo.InvariantCulture);
        }
    }
}

namespace Stellan.Beta;

/// <summary>Tells what may be in a loot box, and how likely.</summary>
public sealed class UILootOdds : Component
{
    /// <summary>The loot box whose chances it tells.</summary>
    [Authored(Required = true)] public MarketLootCollectionAsset collection;

    /// <summary>Shows one find; its chance stands in "Chance".</summary>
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

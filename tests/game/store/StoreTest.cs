using Tests.Start;

namespace Tests.Store;

/// <summary>Base of tests that buy, in the whole game.</summary>
public abstract class StoreTest : GameTest
{
    protected static ProductAssetInstance Product(string id) => DataHub.Products.First(p => p.AssetID == id);

    /// <summary>Reads the price from the content files, so that tests don't have to be changed with them.</summary>
    protected static int Price(string id) => ((CurrencyProductPaymentData)Product(id).Asset.paymentData).amount;

    /// <summary>Returns how much of a currency the product contains.</summary>
    protected static int Goods(string id, string currencyId) => Product(id).Asset.rewardData.currencyData.Single(c => c.Key.Id == currencyId).Value;

    protected static PopupAssetInstance Offer(string id) => DataHub.Popups.First(p => p.AssetID == id);

    protected static MembershipAssetInstance Pass(string id) => DataHub.Memberships.First(p => p.AssetID == id);

    /// <summary>Unlocks automatic trials, and lets the player have seen an advert.</summary>
    protected static void OpenForGood()
    {
        Finish("UnlockAutoTrials");
        Finish("FirstAdvert");
    }

    protected static void Finish(string quest)
    {
        StellanManager.I.Quest[quest].Core.Achieve();
        StellanManager.I.Quest[quest].Complete();
    }

    /// <summary>Closes all screens that show rewards or offers.</summary>
    protected static void Clear() => Until(static () =>
    {
        var open = World.FindAll<AbstractUICanvas>().Find(static c => c is { IsActive: true } and (UIFindDisplay or UIGrantOverlay or UIPopupDetailPopup or UIOfflineRewardPopup));
        if (open == null) return true;
        open.Escape();
        Run(0.5);
        return false;
    }, 30);
}

using Tests.Start;

namespace Tests.Store;

/// <summary>Base of tests that buy, in the whole game.</summary>
public abstract class StoreTest : GameTest
{
    protected static ProductAssetInstance Product(string id) => DataHub.Products.First(p => p.AssetID == id);

    protected static PopupAssetInstance Offer(string id) => DataHub.Popups.First(p => p.AssetID == id);

    protected static MembershipAssetInstance Pass(string id) => DataHub.Memberships.First(p => p.AssetID == id);

    /// <summary>Automatic trials have opened, and the player has seen an advert.</summary>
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

    /// <summary>Closes whatever shows rewards or offers.</summary>
    protected static void Clear() => Until(static () =>
    {
        var open = World.FindAll<AbstractUICanvas>().Find(static c => c is { IsActive: true } and (UIGrantOverlay or UIPopupDetailPopup or UIOfflineRewardPopup));
        if (open == null) return true;
        open.Escape();
        Run(0.5);
        return false;
    }, 30);
}

/*
 * Registers the content checks for products, offers, memberships and market goods. The attribute
 * names StoreRules as a setup type, and its static constructor adds one rule per asset type. A
 * rule reports through tell and carries on, so one asset can yield several messages.
 */
[assembly: ContentSetup(typeof(StoreRules))]

namespace Stellan.Beta;

/// <summary>
/// Checks the stores in the content check: everything that is bought can be given, and everything that is offered can be taken.
/// </summary>
internal static class StoreRules
{
    static StoreRules()
    {
        ContentRules.Add<ProductAsset>(static (product, tell) =>
        {
            // The reward's Grant passes this flag on as its order to save.
            if (!product.isFlushOnPurchase && (product.rewardData.characterData.Count > 0 || product.rewardData.itemData.Count > 0))
                tell("Heroes and things must be saved before another one can be bought");
            // A maximum of 0 means no limit, so there is no count for a cycle to reset.
            if (product.resetCycle != ResetType.None && product.maxPurchaseCount == 0) tell("It can be bought any number of times, so that its cycle changes nothing");
            if (product.resetCycle == ResetType.Relative && product.relativeResetDays < 1) tell("Its cycle has no days");
            if (product.lockType != UILockType.None) TextRules.TellMissing(product.LockedKey, tell);
            // The ordinal comparison skips the product itself and reports a pair once: "a" and "b"
            // are compared only while "b" is checked.
            foreach (var other in Content.All<ProductAsset>())
                if (string.CompareOrdinal(other.Id, product.Id) < 0 && other.titleKey == product.titleKey && !Goods(other).SetEquals(Goods(product)))
                    tell($"{other.Id} has the same name and brings something else");
        });
        ContentRules.Add<PopupSettings>(static (settings, tell) =>
        {
            // Collects the products of all settings first, so that an offer may refer to any of
            // them.
            var products = Content.All<ProductSettings>().SelectMany(static s => s.Values).ToHashSet();
            foreach (var offer in settings.Values.Where(o => !products.Contains(o.product))) tell($"Nobody sells what {offer.Id} offers");
        });
        ContentRules.Add<MembershipAsset>(static (pass, tell) =>
        {
            if (pass.data.Length == 0) tell("It has no levels");
            // Conditions must rise strictly: with 10, 20, 20 the third level is reported.
            for (int i = 1; i < pass.data.Length; i++)
                if (pass.data[i].condition <= pass.data[i - 1].condition) tell($"Level {pass.data[i].index} is reached before the one in front of it, which holds its rewards back");
        });
        ContentRules.Add<MarketProductCollectionAsset>(static (shelf, tell) =>
        {
            // Single goods may have probability 0 as long as the sum is positive.
            if (shelf.products.Sum(static p => p.probability) <= 0) tell("It has no goods that could be drawn");
        });
        ContentRules.Add<MarketLootCollectionAsset>(static (box, tell) =>
        {
            if (box.products.Sum(static p => p.probability) <= 0) tell("There is nothing in it");
        });
    }

    /// <summary>
    /// Takes only the keys, so products with one name may differ in amounts or grades.
    /// </summary>
    private static HashSet<Asset> Goods(ProductAsset product) => [.. product.rewardData.currencyData.Keys, .. product.rewardData.characterData.Keys, .. product.rewardData.itemData.Keys];
}

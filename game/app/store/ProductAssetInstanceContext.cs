/*
 * Maps text keys to a product's values for bound views, and sorts the changing values by cause:
 * purchases, affordability or lock. ProductAssetInstance calls Bind once its saved data has been
 * read. Bind then subscribes to a source for each cause that applies, and each source passes its
 * own bit to Refresh. The Purchase action goes through ProjectManager.I.Product.Tap, not straight
 * to the product.
 */
namespace Stellan.DataBind;

/// <summary>Provides a product's name, price and number of purchases left.</summary>
public sealed class ProductAssetInstanceContext() : TableContext<ProductAssetInstanceContext>(Table)
{
    private static class Part
    {
        /// <summary>
        /// Single bits, so that a value with several causes can combine them: CanBuy has 1 | 2 | 4
        /// = 7.
        /// </summary>
        public const int Count = 1, Price = 2, Lock = 4;
    }

    /// <summary>
    /// DaysToReset also depends on the date, but Count suffices: a purchased product raises
    /// onPropertyChanged on a new day, too.
    /// </summary>
    private static readonly ContextTable<ProductAssetInstanceContext> Table = new()
    {
        Constants =
        {
            { "Icon", static c => c.Product.Asset.icon },
            { "TitleKey", static c => c.Product.Asset.titleKey },
            { "DescriptionKey", static c => c.Product.Asset.descriptionKey },
            { "HasRatio", static c => c.Product.Asset.ratio > 100 },
            { "Ratio", static c => c.Product.Asset.ratio },
            { "MaxPurchaseCount", static c => c.Product.maxPurchaseCount },
            { "PriceIcon", static c => c.Product.Payment.Icon },
        },
        Values =
        {
            { "Price", Part.Count, static c => c.Product.Payment.Price },
            { "AbbreviatedPrice", Part.Count, static c => c.AbbreviatedPrice },
            { "IsPurchasable", Part.Count, static c => c.Product.IsPurchasable },
            { "IsPurchased", Part.Count, static c => c.Product.IsPurchased },
            { "PurchaseCount", Part.Count, static c => c.Product.PurchaseCount },
            { "PurchasableCount", Part.Count, static c => c.Product.maxPurchaseCount - c.Product.PurchaseCount },
            { "IsSoldOut", Part.Count, static c => !c.Product.IsPurchasable },
            { "DaysToReset", Part.Count, static c => c.Product.DaysToReset },
            { "IsBackTomorrow", Part.Count, static c => c.Product.DaysToReset == 1 },
            { "IsBackLater", Part.Count, static c => c.Product.DaysToReset > 1 },
            { "IsTooDear", Part.Price, static c => c.Product.Payment.IsTooDear },
            { "CanBuy", Part.Count | Part.Price | Part.Lock, static c => c.Product is { IsPurchasable: true, ClosedKey: null, Payment.IsTooDear: false } },
            { "IsClosed", Part.Lock, static c => c.Product.ClosedKey != null },
            { "ClosedKey", Part.Lock, static c => c.Product.ClosedKey },
        },
        Actions =
        {
            { "Purchase", static c => ProjectManager.I.Product.Tap(c.Product) },
        },
    };

    private ProductAssetInstance? _product;

    public override string ID => _product?.ID ?? "";

    private ProductAssetInstance Product => _product!;

    /// <summary>
    /// Only text that parses as an int is shortened. Anything else, such as "4.99" or a number
    /// beyond the int range, is returned unchanged.
    /// </summary>
    private string AbbreviatedPrice => int.TryParse(Product.Payment.Price, NumberStyles.Integer, CultureInfo.InvariantCulture, out int price)
        ? CurrencyFactory.Instance.ToAbbreviatedString(price) : Product.Payment.Price;

    public void Bind(ProductAssetInstance product)
    {
        // Has to be set before Refresh, because the table's getters read the product through it.
        _product = product;
        product.onPropertyChanged += () => Refresh(Part.Count);
        Refresh();
        // With neither a lock type nor a quest, ClosedKey stays null, so there is nothing to
        // follow.
        if (product.Asset.lockType != UILockType.None || product.Asset.unlockQuest != null) FollowLock();
        // A payment without an id has no currency amount to watch.
        if (product.Payment.PaymentId is { Length: > 0 } currencyId) Follow<CurrencyAmountChangedEvent>(currencyId, static e => e.CurrencyId, Part.Price);
    }

    private void FollowLock()
    {
        ProjectManager.I.UI.onPropertyChanged += () => Refresh(Part.Lock);
        // The list of quests reports when all of them are available. A quest that reports its own start can't be found in the list yet.
        if (Product.Asset.unlockQuest != null && StellanManager.HasInstance) StellanManager.I.Quest.onPropertyChanged += () => Refresh(Part.Lock);
    }
}

namespace Stellan.Beta;

/// <summary>A product in its place on a shelf. It can be bought once.</summary>
public sealed class MarketProduct(MarketProductAsset asset)
{
    private MarketProductCollectionData? _data;

    /// <summary>Index of the place.</summary>
    public int index { get; private set; }

    public string Id => asset.ID;

    public bool isLucky => asset.isLucky;

    public string titleKey => asset.titleKey;

    public string descKey => asset.descriptionKey;

    public MarketProductType Type { get; private set; }

    public AbstractMarketPayment Payment { get; } = asset.paymentData.GetScript();

    public AbstractMarketMerchandise Merchandise { get; } = asset.merchandiseData.GetScript();

    /// <summary>Whether the product has been bought. Also true if it is no longer on the shelf.</summary>
    public bool IsPurchased => _data?.IsPurchased(index) ?? true;

    public void Initialize(MarketProductCollectionData data, int place)
    {
        (_data, Type, index) = (data, data.Type, place);
        Payment.Initialize(this);
    }

    /// <summary>Marks the product as not bought, because it has just been put on the shelf.</summary>
    public void Reset() => _data!.SetPurchased(index, false);

    /// <summary>Called when other products have replaced it.</summary>
    public void Deinitialize() => _data = null;

    /// <summary>Buys the product. The caller has to check first that this is possible.</summary>
    public void Invoke(Action? onSuccess, Action? onError) => Payment.Invoke(() =>
    {
        bool isGiven = new Bargain
        {
            // Checked again, because the product may have been bought or replaced while an advert was shown.
            Test = () => !IsPurchased,
            Mark = () => _data!.SetPurchased(index, true),
            Goods = [Merchandise.Invoke()],
        }.Begin();
        (isGiven ? onSuccess : onError)?.Invoke();
        return isGiven;
    }, onError);
}

namespace Stellan.Beta;

/// <summary>A good on its place of a shelf. It can be bought once.</summary>
public sealed class MarketProduct(MarketProductAsset asset)
{
    private MarketProductCollectionData? _data;

    /// <summary>Its place, from 0.</summary>
    public int index { get; private set; }

    public string Id => asset.ID;

    public bool isLucky => asset.isLucky;

    public string titleKey => asset.titleKey;

    public string descKey => asset.descriptionKey;

    public MarketProductType Type { get; private set; }

    public AbstractMarketPayment Payment { get; } = asset.paymentData.GetScript();

    public AbstractMarketMerchandise Merchandise { get; } = asset.merchandiseData.GetScript();

    /// <summary>Also true once other goods lie there.</summary>
    public bool IsPurchased => _data?.IsPurchased(index) ?? true;

    public void Initialize(MarketProductCollectionData data, int place)
    {
        (_data, Type, index) = (data, data.Type, place);
        Payment.Initialize(this);
    }

    /// <summary>It has just been put there.</summary>
    public void Reset() => _data!.SetPurchased(index, false);

    /// <summary>Other goods lie there now.</summary>
    public void Deinitialize() => _data = null;

    /// <summary>Buys it. Whoever calls has seen that it can be.</summary>
    public void Invoke(Action? onSuccess, Action? onError) => Payment.Invoke(() =>
    {
        bool isGiven = new Bargain
        {
            // While an advert ran it may have been bought, or new goods may have come.
            Test = () => !IsPurchased,
            Mark = () => _data!.SetPurchased(index, true),
            Goods = [Merchandise.Invoke()],
        }.Begin();
        (isGiven ? onSuccess : onError)?.Invoke();
        return isGiven;
    }, onError);
}

namespace Stellan.Beta;

/// <summary>Types of payments on a shelf. The numeric value is the payment's <see cref="AbstractMarketPayment.Type"/>.</summary>
public enum MarketPaymentType
{
    Currency = 0,
    Advertisement = 1,
}

/// <summary>Data of a product's price.</summary>
public abstract class AbstractMarketPaymentData
{
    public abstract AbstractMarketPayment GetScript();
}

/// <summary>
/// Takes the price of a product. The first callback gives the product and returns whether that was still possible. At most one of the
/// callbacks is called.
/// </summary>
public abstract class AbstractMarketPayment
{
    public string Id { get; private set; } = "";

    public MarketProductType ProductType { get; private set; }

    public abstract int Type { get; }

    public abstract Sprite? Icon { get; }

    public abstract int Amount { get; }

    public void Initialize(MarketProduct product) => (Id, ProductType) = (product.Id, product.Type);

    public abstract void Invoke(Func<bool> onSuccess, Action? onError);
}

/// <summary>Data of a price in a currency.</summary>
public sealed class CurrencyMarketPaymentData : AbstractMarketPaymentData
{
    /// <summary>The currency.</summary>
    [Authored(Required = true)] public CurrencyDefinition currencyDefinition;

    /// <summary>Amount of the currency.</summary>
    [Authored(Min = 0)] public int currencyAmount;

    public override AbstractMarketPayment GetScript() => new CurrencyMarketPayment(currencyDefinition, currencyAmount);
}

public sealed class CurrencyMarketPayment(CurrencyDefinition definition, int amount) : AbstractMarketPayment
{
    public CurrencyDefinition Definition => definition;

    public override int Type => (int)MarketPaymentType.Currency;

    public override Sprite? Icon => definition.icon;

    public override int Amount => amount;

    public override void Invoke(Func<bool> onSuccess, Action? onError)
    {
        if (!CurrencyTools.Consume(definition, amount))
        {
            onError?.Invoke();
            return;
        }
        onSuccess();
        PingSystem.Ping(null, new MarketPaymentComplete(ProductType, definition.Id, amount));
    }
}

/// <summary>Data of a price that is paid by watching an advert.</summary>
public sealed class AdvertisementMarketPaymentData : AbstractMarketPaymentData
{
    public override AbstractMarketPayment GetScript() => new AdvertisementMarketPayment();
}

public sealed class AdvertisementMarketPayment : AbstractMarketPayment
{
    private const string HostType = "market";

    public override int Type => (int)MarketPaymentType.Advertisement;

    public override Sprite? Icon => null;

    public override int Amount => 1;

    public override void Invoke(Func<bool> onSuccess, Action? onError)
    {
        string unitId = SettingHub.I.Advertisement.DefaultRewardedAdUnitId;
        ProjectManager.I.Advertisement.PlayHostedRewardedAd(unitId, () =>
        {
            if (!onSuccess()) return;
            PingSystem.Ping(null, new AdvertisementPlayComplete(unitId, HostType, Id.Split('@')[0]));
            PingSystem.Ping(null, new MarketPaymentComplete(ProductType, "", Amount));
        }, onError);
    }
}

namespace Stellan.Beta;

/// <summary>How a good of a shelf is paid; the number is the payment's.</summary>
public enum MarketPaymentType
{
    Currency = 0,
    Advertisement = 1,
}

/// <summary>What a good of a shelf costs.</summary>
public abstract class AbstractMarketPaymentData
{
    public abstract AbstractMarketPayment GetScript();
}

/// <summary>Takes what a good costs. The first callback gives the good and says whether it still could: of the two at most one comes.</summary>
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

/// <summary>An amount of a currency.</summary>
public sealed class CurrencyMarketPaymentData : AbstractMarketPaymentData
{
    /// <summary>What the player pays with.</summary>
    [Authored(Required = true)] public CurrencyDefinition currencyDefinition;

    /// <summary>How much of it the player pays.</summary>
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

/// <summary>An advert, watched to its end.</summary>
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

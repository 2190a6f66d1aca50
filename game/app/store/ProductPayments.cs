namespace Stellan.Beta;

/// <summary>What a product costs.</summary>
public abstract class AbstractProductPaymentData
{
    public abstract ProductType Type { get; }

    public abstract AbstractProductPayment GetScript(ProductAssetInstance owner);
}

/// <summary>Takes what a product costs. Of the two callbacks at most one comes, at once or later.</summary>
public abstract class AbstractProductPayment(ProductAssetInstance owner) : AbstractModule<ProductAssetInstance>(owner)
{
    public override void Initialize() { }

    /// <summary>The currency's id; empty for other payments.</summary>
    public virtual string PaymentId => "";

    public virtual Sprite? Icon => null;

    public virtual string Price => "0";

    /// <summary>The player has too little now.</summary>
    public virtual bool IsTooDear => false;

    /// <summary>It can be paid now; tells the player why not.</summary>
    public virtual bool Check() => true;

    public abstract void Invoke(Action? onSuccess, Action? onError);

    /// <summary>Makes sure that a taken payment counts.</summary>
    public virtual void Validate(Action? onSuccess, Action? onError) => onSuccess?.Invoke();

    /// <summary>The purchase is over.</summary>
    public virtual void Clean() { }
}

/// <summary>An advert, watched to its end.</summary>
public sealed class AdvertisementProductPaymentData : AbstractProductPaymentData
{
    public override ProductType Type => ProductType.Advertisement;

    public override AbstractProductPayment GetScript(ProductAssetInstance owner) => new AdvertisementProductPayment(owner);
}

public sealed class AdvertisementProductPayment(ProductAssetInstance owner) : AbstractProductPayment(owner)
{
    private const string HostType = "product_invoke";

    public override void Invoke(Action? onSuccess, Action? onError) => ProjectManager.I.Advertisement.PlayFor(HostType, Owner.AssetID, () =>
    {
        // The day may have changed, or the last one may have gone, while the advert ran.
        if (!Owner.Check()) return false;
        onSuccess?.Invoke();
        return true;
    }, onError);
}

/// <summary>An amount of a currency.</summary>
public sealed class CurrencyProductPaymentData : AbstractProductPaymentData
{
    /// <summary>What the player pays with.</summary>
    [Authored(Required = true)] public CurrencyDefinition currency;

    /// <summary>How much of it the player pays.</summary>
    [Authored(Min = 1)] public int amount = 1;

    public override ProductType Type => ProductType.Currency;

    public override AbstractProductPayment GetScript(ProductAssetInstance owner) => new CurrencyProductPayment(owner, this);
}

public sealed class CurrencyProductPayment(ProductAssetInstance owner, CurrencyProductPaymentData data) : AbstractProductPayment(owner)
{
    public CurrencyDefinition Currency => data.currency;

    public override string PaymentId => Currency.Id;

    public override Sprite? Icon => Currency.icon;

    public int Amount => data.amount;

    public override string Price => data.amount.ToString(CultureInfo.InvariantCulture);

    public override bool IsTooDear => !CurrencyTools.IsConsumable(Currency, data.amount);

    public override bool Check()
    {
        if (!IsTooDear) return true;
        UIMessageOverlay.ShowRefusal(Currency.NotEnoughMessageKey);
        return false;
    }

    public override void Invoke(Action? onSuccess, Action? onError)
    {
        if (CurrencyTools.Consume(Currency, data.amount)) onSuccess?.Invoke();
        else onError?.Invoke();
    }
}

/// <summary>A gift.</summary>
public sealed class FreeProductPaymentData : AbstractProductPaymentData
{
    public override ProductType Type => ProductType.Free;

    public override AbstractProductPayment GetScript(ProductAssetInstance owner) => new FreeProductPayment(owner);
}

public sealed class FreeProductPayment(ProductAssetInstance owner) : AbstractProductPayment(owner)
{
    public override void Invoke(Action? onSuccess, Action? onError) => onSuccess?.Invoke();
}

namespace Stellan.Beta;

/// <summary>Data of a product's price.</summary>
public abstract class AbstractProductPaymentData
{
    public abstract ProductType Type { get; }

    public abstract AbstractProductPayment GetScript(ProductAssetInstance owner);
}

/// <summary>Takes the price of a product. At most one of the callbacks is called, at once or later.</summary>
public abstract class AbstractProductPayment(ProductAssetInstance owner) : AbstractModule<ProductAssetInstance>(owner)
{
    public override void Initialize() { }

    /// <summary>Id of the currency; empty for other payments.</summary>
    public virtual string PaymentId => "";

    public virtual Sprite? Icon => null;

    public virtual string Price => "0";

    /// <summary>Whether the player doesn't have enough now.</summary>
    public virtual bool IsTooDear => false;

    /// <summary>Returns whether the player can pay now. If not, tells the player the reason.</summary>
    public virtual bool Check() => true;

    public abstract void Invoke(Action? onSuccess, Action? onError);

    /// <summary>Confirms a payment after it has been taken.</summary>
    public virtual void Validate(Action? onSuccess, Action? onError) => onSuccess?.Invoke();

    /// <summary>Called when the purchase has ended.</summary>
    public virtual void Clean() { }
}

/// <summary>Data of a price that is paid by watching an advert.</summary>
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
        // The day may have changed while the advert was shown, or the product may be sold out.
        if (!Owner.Check()) return false;
        onSuccess?.Invoke();
        return true;
    }, onError);
}

/// <summary>Data of a price in a currency.</summary>
public sealed class CurrencyProductPaymentData : AbstractProductPaymentData
{
    /// <summary>The currency.</summary>
    [Authored(Required = true)] public CurrencyDefinition currency;

    /// <summary>Amount of the currency.</summary>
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

/// <summary>Data of a free product.</summary>
public sealed class FreeProductPaymentData : AbstractProductPaymentData
{
    public override ProductType Type => ProductType.Free;

    public override AbstractProductPayment GetScript(ProductAssetInstance owner) => new FreeProductPayment(owner);
}

public sealed class FreeProductPayment(ProductAssetInstance owner) : AbstractProductPayment(owner)
{
    public override void Invoke(Action? onSuccess, Action? onError) => onSuccess?.Invoke();
}

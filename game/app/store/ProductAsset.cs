namespace Stellan.Beta;

/// <summary>Ways to pay for a product.</summary>
public enum ProductType
{
    Currency = 1,
    Advertisement = 2,
    Free = 100,
}

/// <summary>Types of what a product contains.</summary>
public enum RewardType
{
    Merchandise = 0,
    Offline = 1,
}

/// <summary>Times at which a product can be bought again.</summary>
public enum ResetType
{
    None = 0,
    Daily = 1,
    Weekly = 2,
    Monthly = 3,
    Relative = 10,
    Seasonal = 100,
}

/// <summary>A product that is bought, paid for with an advert or free.</summary>
public sealed class ProductAsset : AbstractAsset
{
    /// <summary>
    /// Version of the product: a number, or the title-data key of a number. When it changes, all players can buy the product again.
    /// </summary>
    [Authored] public string version = "0";

    /// <summary>The price: a currency, an advert or nothing.</summary>
    [Authored(Required = true)] public AbstractProductPaymentData paymentData;

    /// <summary>Whether a purchase is saved before the next one can begin. Necessary for heroes and items.</summary>
    [Authored] public bool isFlushOnPurchase = true;

    /// <summary>Time at which the product can be bought again.</summary>
    [Authored] public ResetType resetCycle;

    /// <summary>Number of days after the purchase until the product can be bought again, if <see cref="resetCycle"/> is Relative.</summary>
    [Authored] public int relativeResetDays;

    /// <summary>Whether only the running event sells the product, so that it can't be bought again after the event's last day.</summary>
    [Authored] public bool endsWithEvent;

    /// <summary>Number of purchases until then; 0 if unlimited.</summary>
    [Authored] public int maxPurchaseCount;

    /// <summary>What the player gets.</summary>
    [Authored] public AbstractProductRewardData rewardData = new MerchandiseProductRewardData();

    /// <summary>The feature to which the product belongs. While it is locked, the product can't be bought.</summary>
    [Authored] public UILockType lockType;

    /// <summary>
    /// The quest that has to be completed before the product can be bought. If the quest has no text that explains this, the product is
    /// hidden until then.
    /// </summary>
    [Authored] public AbstractQuestAsset? unlockQuest;

    /// <summary>A currency that is given in addition to each purchase.</summary>
    [Authored] public CurrencyDefinition? mileageCurrencyDefinition;

    /// <summary>Amount of that currency.</summary>
    [Authored] public int mileageAmount;

    /// <summary>Icon in the store; none if left out.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Text keys of the name and the description.</summary>
    [Authored, TextKey] public string titleKey = "", descriptionKey = "";

    /// <summary>Value in percent of the price.</summary>
    [Authored] public int ratio;

    public override string ID => Id;

    /// <summary>Text key of the message that the feature is locked.</summary>
    public string LockedKey => $"Store.Locked.{lockType}";

    public ProductType type => paymentData.Type;

    public RewardType rewardType => rewardData.Type;

    public ProductAssetInstance GetAssetInstance() => new(this);
}

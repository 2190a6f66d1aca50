namespace Stellan.Beta;

/// <summary>How a product is paid.</summary>
public enum ProductType
{
    Currency = 1,
    Advertisement = 2,
    Free = 100,
}

/// <summary>What a product brings.</summary>
public enum RewardType
{
    Merchandise = 0,
    Offline = 1,
}

/// <summary>When a product can be had again.</summary>
public enum ResetType
{
    None = 0,
    Daily = 1,
    Weekly = 2,
    Monthly = 3,
    Relative = 10,
    Seasonal = 100,
}

/// <summary>Something to buy, to watch for or to take.</summary>
public sealed class ProductAsset : AbstractAsset
{
    /// <summary>Another number lets everyone buy anew; also the title-data key of that number.</summary>
    [Authored] public string version = "0";

    /// <summary>What the player gives for it: gems, an advert or nothing.</summary>
    [Authored(Required = true)] public AbstractProductPaymentData paymentData;

    /// <summary>Everything is saved before it can be bought again; heroes and things need that.</summary>
    [Authored] public bool isFlushOnPurchase = true;

    /// <summary>When it can be had again.</summary>
    [Authored] public ResetType resetCycle;

    /// <summary>Days until then, from the day of purchase on, for the cycle "Relative".</summary>
    [Authored] public int relativeResetDays;

    /// <summary>Only the running event sells it: what would come back after its last day doesn't.</summary>
    [Authored] public bool endsWithEvent;

    /// <summary>How often until then; 0 for any number.</summary>
    [Authored] public int maxPurchaseCount;

    /// <summary>What the player gets for it.</summary>
    [Authored] public AbstractProductRewardData rewardData = new MerchandiseProductRewardData();

    /// <summary>The feature that it is for. While that is closed, nobody can buy it.</summary>
    [Authored] public UILockType lockType;

    /// <summary>The quest that makes it useful: nobody can buy it before. Without a hint of how that is done it also stays out of sight until then.</summary>
    [Authored] public AbstractQuestAsset? unlockQuest;

    /// <summary>Comes with each purchase besides.</summary>
    [Authored] public CurrencyDefinition? mileageCurrencyDefinition;

    /// <summary>How much of that.</summary>
    [Authored] public int mileageAmount;

    /// <summary>Stands for it in the store; no picture when left out.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Text keys of its name and of a sentence about it.</summary>
    [Authored, TextKey] public string titleKey = "", descriptionKey = "";

    /// <summary>Its worth, in per cent of its price.</summary>
    [Authored] public int ratio;

    public override string ID => Id;

    /// <summary>Text key: the feature is closed.</summary>
    public string LockedKey => $"Store.Locked.{lockType}";

    public ProductType type => paymentData.Type;

    public RewardType rewardType => rewardData.Type;

    public ProductAssetInstance GetAssetInstance() => new(this);
}

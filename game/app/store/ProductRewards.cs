namespace Stellan.Beta;

/// <summary>Data of what a product contains.</summary>
public abstract class AbstractProductRewardData
{
    /// <summary>The currencies and their amounts.</summary>
    [Authored] public Dictionary<CurrencyDefinition, int> currencyData = [];

    /// <summary>The heroes and their grades.</summary>
    [Authored] public Dictionary<CharacterDefinition, int> characterData = [];

    /// <summary>The weapons, armour and artifacts, and their grades.</summary>
    [Authored] public Dictionary<ItemDefinition, int> itemData = [];

    public abstract RewardType Type { get; }

    public abstract AbstractProductReward GetScript(ProductAssetInstance owner);
}

public abstract class AbstractProductReward(ProductAssetInstance owner, AbstractProductRewardData data) : AbstractModule<ProductAssetInstance>(owner)
{
    public IReadOnlyDictionary<CurrencyDefinition, int> CurrencyData => data.currencyData;

    public IReadOnlyDictionary<CharacterDefinition, int> CharacterData => data.characterData;

    public IReadOnlyDictionary<ItemDefinition, int> ItemData => data.itemData;

    /// <summary>All currencies that the product contains now, with their amounts.</summary>
    public virtual IEnumerable<KeyValuePair<CurrencyDefinition, int>> Currencies => CurrencyData;

    public override void Initialize() { }

    /// <summary>Gives everything. If the product contains no goods but changes the game, shows its name and description.</summary>
    public void Grant()
    {
        var wrappers = new List<AbstractWrapper?>();
        Begin(wrappers);
        foreach (var (currency, amount) in CurrencyData)
            if (amount > 0) wrappers.Merge(new CurrencyWrapper(currency, amount));
        foreach (var (character, grade) in CharacterData) wrappers.Add(new CharacterSummonWrapper(character, grade));
        foreach (var (item, grade) in ItemData) wrappers.Add(new ItemCraftWrapper(item, grade));
        if (wrappers.Count > 0) WrapperExtensions.Grant(wrappers, null, Bargain.IgnoreLateClicks(), Owner.Asset.isFlushOnPurchase);
        else UIMessageOverlay.ShowMessage(MessageType.System, Localization.Get(Owner.Asset.titleKey), Localization.Get(Owner.Asset.descriptionKey));
    }

    /// <summary>Adds the goods that come before the fixed ones.</summary>
    protected virtual void Begin(List<AbstractWrapper?> wrappers) { }
}

/// <summary>Data of fixed goods.</summary>
public sealed class MerchandiseProductRewardData : AbstractProductRewardData
{
    public override RewardType Type => RewardType.Merchandise;

    public override AbstractProductReward GetScript(ProductAssetInstance owner) => new MerchandiseProductReward(owner, this);
}

public sealed class MerchandiseProductReward(ProductAssetInstance owner, MerchandiseProductRewardData data) : AbstractProductReward(owner, data);

/// <summary>Data of the lanes' earnings for a certain time, and of fixed goods.</summary>
public sealed class OfflineProductRewardData : AbstractProductRewardData
{
    /// <summary>Time in minutes whose earnings are given at once.</summary>
    [Authored(Min = 1)] public int time = 1;

    /// <summary>The currency of the earnings.</summary>
    [Authored(Required = true)] public CurrencyDefinition offlineCurrency;

    public override RewardType Type => RewardType.Offline;

    public override AbstractProductReward GetScript(ProductAssetInstance owner) => new OfflineProductReward(owner, this);
}

public sealed class OfflineProductReward(ProductAssetInstance owner, OfflineProductRewardData data) : AbstractProductReward(owner, data)
{
    public CurrencyDefinition offlineCurrency => data.offlineCurrency;

    public int Amount
    {
        get
        {
            SettingHub.I.OfflineReward.TryGetOfflineReward(offlineCurrency, out int perMinute);
            return (int)Math.Min((long)perMinute * data.time, Currency.AmountMax);
        }
    }

    public override IEnumerable<KeyValuePair<CurrencyDefinition, int>> Currencies => CurrencyData.Prepend(KeyValuePair.Create(offlineCurrency, Amount));

    protected override void Begin(List<AbstractWrapper?> wrappers) => wrappers.Add(new CurrencyWrapper(offlineCurrency, Amount));
}

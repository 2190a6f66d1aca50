namespace Stellan.Beta;

/// <summary>What a product brings.</summary>
public abstract class AbstractProductRewardData
{
    /// <summary>Currencies with their amounts.</summary>
    [Authored] public Dictionary<CurrencyDefinition, int> currencyData = [];

    /// <summary>Heroes with the grade at which they come.</summary>
    [Authored] public Dictionary<CharacterDefinition, int> characterData = [];

    /// <summary>Weapons, armour and artifacts with their grades.</summary>
    [Authored] public Dictionary<ItemDefinition, int> itemData = [];

    public abstract RewardType Type { get; }

    public abstract AbstractProductReward GetScript(ProductAssetInstance owner);
}

public abstract class AbstractProductReward(ProductAssetInstance owner, AbstractProductRewardData data) : AbstractModule<ProductAssetInstance>(owner)
{
    public IReadOnlyDictionary<CurrencyDefinition, int> CurrencyData => data.currencyData;

    public IReadOnlyDictionary<CharacterDefinition, int> CharacterData => data.characterData;

    public IReadOnlyDictionary<ItemDefinition, int> ItemData => data.itemData;

    /// <summary>All currencies that it brings now.</summary>
    public virtual IEnumerable<KeyValuePair<CurrencyDefinition, int>> Currencies => CurrencyData;

    public override void Initialize() { }

    /// <summary>Gives everything. What brings no goods, but changes the game, says so.</summary>
    public void Grant()
    {
        var wrappers = new List<AbstractWrapper?>();
        Begin(wrappers);
        foreach (var (currency, amount) in CurrencyData)
            if (amount > 0) wrappers.Merge(new CurrencyWrapper(currency, amount));
        foreach (var (character, grade) in CharacterData) wrappers.Add(new CharacterSummonWrapper(character, grade));
        foreach (var (item, grade) in ItemData) wrappers.Add(new ItemCraftWrapper(item, grade));
        if (wrappers.Count > 0) WrapperExtensions.Grant(wrappers, null, null, Owner.Asset.isFlushOnPurchase);
        else UIMessageOverlay.ShowMessage(MessageType.System, Localization.Get(Owner.Asset.titleKey), Localization.Get(Owner.Asset.descriptionKey));
    }

    /// <summary>What comes before the fixed goods.</summary>
    protected virtual void Begin(List<AbstractWrapper?> wrappers) { }
}

/// <summary>Fixed goods.</summary>
public sealed class MerchandiseProductRewardData : AbstractProductRewardData
{
    public override RewardType Type => RewardType.Merchandise;

    public override AbstractProductReward GetScript(ProductAssetInstance owner) => new MerchandiseProductReward(owner, this);
}

public sealed class MerchandiseProductReward(ProductAssetInstance owner, MerchandiseProductRewardData data) : AbstractProductReward(owner, data);

/// <summary>What the lanes earn in a while, and fixed goods.</summary>
public sealed class OfflineProductRewardData : AbstractProductRewardData
{
    /// <summary>So many minutes of the lanes' earnings come at once.</summary>
    [Authored(Min = 1)] public int time = 1;

    /// <summary>The earnings that are paid.</summary>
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

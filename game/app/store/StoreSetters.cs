namespace Stellan.Beta;

/// <summary>Shows what a product contains: currencies, heroes and items, each with the highest tier first.</summary>
public sealed class ProductRewardsSetter : HolderContextSetter<ProductAssetInstanceContext>
{
    /// <summary>The holders, one for each currency. Holders without one are hidden.</summary>
    [Authored] public CurrencyContextHolder[] currencyContextHolders = [];

    /// <summary>The holders, one for each hero. Holders without one are hidden.</summary>
    [Authored] public CharacterContextHolder[] characterContextHolders = [];

    /// <summary>The holders, one for each weapon, armour or artifact. Holders without one are hidden.</summary>
    [Authored] public ItemContextHolder[] itemContextHolders = [];

    protected override bool Set(ProductAssetInstanceContext context)
    {
        var reward = DataHub.Products[context.ID]!.Reward;
        bool hasCurrencies = Hand(currencyContextHolders, reward.CurrencyData, static d => d.tier?.level ?? 0, static (h, d, n) => h.SetContext(d, n), static h => h.RemoveContext());
        bool hasCharacters = Hand(characterContextHolders, reward.CharacterData, static d => d.tier?.level ?? 0, static (h, d, n) => h.SetContext(d, n, 0), static h => h.RemoveContext());
        bool hasItems = Hand(itemContextHolders, reward.ItemData,
            static d => d.category == ItemCategory.Artifact ? int.MaxValue : d.owner?.tier?.level ?? 0,
            static (h, d, n) => h.SetContext(d, n, 0), static h => h.RemoveContext());
        return hasCurrencies || hasCharacters || hasItems;
    }

    protected override void Clear()
    {
        foreach (var holder in currencyContextHolders) holder.RemoveContext();
        foreach (var holder in characterContextHolders) holder.RemoveContext();
        foreach (var holder in itemContextHolders) holder.RemoveContext();
    }

    private static bool Hand<THolder, T>(
        THolder[] holders, IReadOnlyDictionary<T, int> goods, Func<T, int> rank, Action<THolder, T, int> set, Action<THolder> remove)
        where THolder : Component where T : Asset
    {
        // Sorts only the keys. For pairs, the runtime would have to compile the sorting again when the store is first opened.
        var sorted = goods.Keys.OrderByDescending(rank).ThenBy(static d => d.Id, StringComparer.InvariantCulture).ToArray();
        for (int i = 0; i < holders.Length; i++)
        {
            if (i < sorted.Length) set(holders[i], sorted[i], goods[sorted[i]]);
            else remove(holders[i]);
            holders[i].Owner.ActiveSelf = i < sorted.Length;
        }
        return sorted.Length > 0;
    }
}

/// <summary>Shows the currency that is given in addition to a product.</summary>
public sealed class ProductMileageSetter : HolderContextSetter<ProductAssetInstanceContext>
{
    /// <summary>The holder that provides the currency.</summary>
    [Authored(Required = true)] public CurrencyContextHolder mileageContextHolder;

    protected override bool Set(ProductAssetInstanceContext context)
    {
        var asset = DataHub.Products[context.ID]!.Asset;
        if (asset.mileageCurrencyDefinition == null || asset.mileageAmount < 1) return false;
        mileageContextHolder.SetContext(asset.mileageCurrencyDefinition, asset.mileageAmount);
        return true;
    }

    protected override void Clear() => mileageContextHolder?.RemoveContext();
}

/// <summary>Shows which of the lanes' earnings a product contains.</summary>
public sealed class ProductOfflineRewardSetter : HolderContextSetter<ProductAssetInstanceContext>
{
    /// <summary>The holder that provides the currency. Hidden for other products.</summary>
    [Authored(Required = true)] public CurrencyContextHolder currencyContextHolder;

    protected override bool Set(ProductAssetInstanceContext context)
    {
        var reward = DataHub.Products[context.ID]!.Reward as OfflineProductReward;
        if (reward != null) currencyContextHolder.SetContext(reward.offlineCurrency, 0);
        else Clear();
        currencyContextHolder.Owner.ActiveSelf = reward != null;
        return true;
    }

    protected override void Clear() => currencyContextHolder?.RemoveContext();
}

/// <summary>Shows the hero that an offer is about.</summary>
public sealed class PopupCharacterSetter : HolderContextSetter<PopupAssetInstanceContext>
{
    /// <summary>The holder that provides the hero.</summary>
    [Authored(Required = true)] public CharacterContextHolder characterContextHolder;

    protected override bool Set(PopupAssetInstanceContext context)
    {
        if (DataHub.Popups[context.ID]!.Condition is not AbstractCharacterPopupCondition condition) return false;
        characterContextHolder.SetContext(CharacterFactory.Instance.Definitions[condition.characterId], condition.grade, 0);
        return true;
    }

    protected override void Clear() => characterContextHolder?.RemoveContext();
}

/// <summary>Shows the product of an offer.</summary>
public sealed class PopupProductSetter : HolderContextSetter<PopupAssetInstanceContext>
{
    /// <summary>The holder that provides the product.</summary>
    [Authored(Required = true)] public ProductContextHolder productContextHolder;

    protected override bool Set(PopupAssetInstanceContext context)
    {
        productContextHolder.SetContext(DataHub.Popups[context.ID]!.Product);
        return true;
    }

    protected override void Clear() => productContextHolder?.RemoveContext();
}

/// <summary>Shows what the monthly delivery gives per day.</summary>
public sealed class DeliveryRewardSetter : Component
{
    /// <summary>The holder that provides the amount; the one on the same object if left out.</summary>
    [Authored] public CurrencyContextHolder? contextHolder;

    protected override void OnReset() => contextHolder ??= Get<CurrencyContextHolder>();

    protected override void OnCreate() => contextHolder!.SetContext(SettingHub.I.Product.gemDeliveryCurrency, SettingHub.I.Product.gemDeliveryAmount);
}

/// <summary>Shows the offer in a list that ends first.</summary>
public sealed class ImminentPopupSetter : Component, IPingReceiver
{
    /// <summary>The holder that provides the offer; the one on the same object if left out. Empty if there is no offer.</summary>
    [Authored] public PopupContextHolder? popupContextHolder;

    /// <summary>The list.</summary>
    [Authored] public UIPopupListDisplay.Category category;

    protected override void OnReset() => popupContextHolder ??= Get<PopupContextHolder>();

    protected override void OnEnable()
    {
        Refresh();
        this.Listen<PopupValidated>(OnValidated);
        this.Listen<PopupInvalidated>(OnInvalidated);
    }

    private void Refresh()
    {
        var first = DataHub.Popups.Where(p => p.IsActive && UIPopupListDisplay.IsIn(category, p)).MinBy(static p => p.TimeLeft);
        if (first == null) popupContextHolder!.RemoveContext();
        else if (popupContextHolder!.AssetInstance != first) popupContextHolder.SetContext(first);
    }

    private bool OnValidated(PopupValidated message) => RefreshFor(message.assetInstanceID);

    private bool OnInvalidated(PopupInvalidated message) => RefreshFor(message.assetInstanceID);

    private bool RefreshFor(string id)
    {
        if (DataHub.Popups[id] is not { } popup || popup.PopupType == PopupAsset.PopupType.Dynamic != (category == UIPopupListDisplay.Category.Dynamic)) return false;
        Refresh();
        return true;
    }
}

namespace Wendmoor.Fablewick.FactoryTypeHelpers;

/// <summary>
/// Prices of an item's levels: one in a currency for all items, and one in a currency for its category. The limit level determines how high
/// the level can rise.
/// </summary>
public sealed class ItemLevelTable : LevelTable<ItemLevelTable, ItemLevelTableRow>
{
    /// <summary>Currency that pays for the levels of all items, in addition to the category's currency.</summary>
    [Authored(Required = true)] public CurrencyDefinition promotionCurrency;

    /// <summary>Additional prices of weapons, armour and artifacts, with one table for each.</summary>
    [Authored] public ItemLevelTableCategoryBased[] categories = [];

    /// <summary>Currency that pays for a refund of all levels.</summary>
    [Authored(Required = true)] public CurrencyDefinition refundCurrency;

    /// <summary>Price of a refund of all levels.</summary>
    [Authored(Min = 0)] public int refundCost;

    /// <summary>Text key of the message when there is no level to refund.</summary>
    [Authored] public string hasNoLevelsMessageKey = "System.Item.HasNoLevel";

    /// <summary>Text key of the message at the highest level.</summary>
    [Authored] public string levelMaxMessageKey = "System.Item.LevelMax";

    /// <summary>Text key of the message at the highest level that the limit level allows.</summary>
    [Authored] public string levelMostMessageKey = "System.Item.LevelMost";

    public IReadOnlyDictionary<ItemCategory, ItemLevelTableCategoryBased> CategoryTables { get; private set; } = new Dictionary<ItemCategory, ItemLevelTableCategoryBased>();

    public string GetNoLevelsMessageKey() => hasNoLevelsMessageKey;

    public string GetLevelMaxMessageKey() => levelMaxMessageKey;

    public string GetLevelMostMessageKey() => levelMostMessageKey;

    public int GetLevelMost(int limitLevel) => ItemLimitLevelTable.Instance.GetNearestRow(limitLevel).ItemLevelLimit;

    public bool IsLevelMost(int level, int limitLevel) => level >= GetLevelMost(limitLevel);

    public bool GetStaticPromotionCurrency([NotNullWhen(true)] out Currency? currency) => Payment.TryFindCurrency(promotionCurrency, out currency);

    public int GetStaticPromotionCost(int level) => SheetObjects[level].StaticCost;

    public bool CheckStaticPromotionCost(int level, out string message)
    {
        if (GetStaticPromotionCurrency(out var currency)) return Payment.Check(out message, (currency, GetStaticPromotionCost(level)));
        message = "[ItemLevelTable.CheckStaticPromotionCost] static promotion currency not found";
        return false;
    }

    public bool CanStaticPromote(int level, int limitLevel, out string message) => IsOpen(level, limitLevel, out message) && CheckStaticPromotionCost(level, out message);

    public bool GetCategoryPromotionCurrency(IItemSnapshot item, [NotNullWhen(true)] out Currency? currency) => GetCategoryPromotionCurrency(item.Definition, out currency);

    public bool GetCategoryPromotionCurrency(ItemDefinition definition, [NotNullWhen(true)] out Currency? currency) => CategoryTables[definition.category].GetPromotionCurrency(out currency);

    public int GetCategoryPromotionCost(int level, IItemSnapshot item) => GetCategoryTable(item).GetPromotionCost(level);

    public bool CheckCategoryPromotionCost(int level, IItemSnapshot item, out string message) => GetCategoryTable(item).CheckPromotionCost(level, out message);

    public bool CanCategoryPromote(int level, int limitLevel, IItemSnapshot item, out string message) => IsOpen(level, limitLevel, out message) && CheckCategoryPromotionCost(level, item, out message);

    public bool CanPromote(IItemSnapshot item, out string message) =>
        CanStaticPromote(item.Level, item.LimitLevel, out message) && CheckCategoryPromotionCost(item.Level, item, out message);

    public bool GetRefundCurrency([NotNullWhen(true)] out Currency? currency) => Payment.TryFindCurrency(refundCurrency, out currency);

    public int GetRefundCost() => refundCost;

    public bool CheckRefundCost() => GetRefundCurrency(out var currency) && CurrencyTools.IsConsumable(currency, refundCost);

    public bool CanRefund(int level) => level >= 1 && CheckRefundCost();

    public int GetStaticRefundAmount(int level) => GetStaticPromotionCurrency(out _) ? Payment.SumCosts(level, GetStaticPromotionCost) : 0;

    public int GetCategoryRefundAmount(int level, IItemSnapshot item) => GetCategoryTable(item).GetRefundAmount(level);

    public bool TryPromote(Item item, out string message)
    {
        var (common, own) = GetCurrencies(item, nameof(TryPromote), " promotion", "");
        if (IsLevelMost(item.Level, item.LimitLevel))
        {
            message = levelMostMessageKey;
            return false;
        }
        if (!Payment.TryPay(out message, (common, GetStaticPromotionCost(item.Level)), (own, GetCategoryPromotionCost(item.Level, item)))) return false;
        item.LevelUp();
        return true;
    }

    /// <summary>Raises as many levels as possible with a single payment.</summary>
    public bool TryPromoteAsMuch(Item item, int max, out int amount)
    {
        var (common, own) = GetCurrencies(item, nameof(TryPromote), " promotion", "");
        amount = 0;
        if (IsLevelMost(item.Level, item.LimitLevel)) return false;
        amount = Payment.PayLevels(item.Level, GetLevelMost(item.LimitLevel), max, (common, GetStaticPromotionCost), (own, GetCategoryTable(item).GetPromotionCost));
        item.LevelUp(amount);
        return true;
    }

    /// <summary>
    /// Returns the current price of as many levels as possible in the common currency and in the category's, and their number.
    /// </summary>
    public (int Common, int Own) GetPromotionCostAsMuch(Item item, int max, out int amount)
    {
        var (common, own) = GetCurrencies(item, nameof(GetPromotionCostAsMuch), "", "");
        Span<long> totals = stackalloc long[2];
        amount = Payment.CountLevels(item.Level, GetLevelMost(item.LimitLevel), max, totals, (common, GetStaticPromotionCost), (own, GetCategoryTable(item).GetPromotionCost));
        return ((int)totals[0], (int)totals[1]);
    }

    /// <summary>Resets the level to 0 and refunds what all levels have cost.</summary>
    public bool TryRefund(Item item, out string message)
    {
        if (!GetRefundCurrency(out var fee)) throw new InvalidOperationException($"[ItemLevelTable.TryRefund] refund currency not found; Item = {item.Id}");
        if (!item.HasAnyLevels())
        {
            message = hasNoLevelsMessageKey;
            return false;
        }
        var (common, own) = GetCurrencies(item, nameof(TryRefund), "", $"; Item = {item.Id}");
        if (!Payment.TryPay(out message, (fee, refundCost))) return false;
        WrapperExtensions.Grant([new CurrencyWrapper(common, GetStaticRefundAmount(item.Level)), new CurrencyWrapper(own, GetCategoryRefundAmount(item.Level, item))], null, null);
        item.SetLevel(0);
        return true;
    }

    internal bool IsOpen(int level, int limitLevel, out string message) =>
        (message = IsLevelMax(level) ? levelMaxMessageKey : IsLevelMost(level, limitLevel) ? levelMostMessageKey : "") == "";

    protected override void OnCreate()
    {
        base.OnCreate();
        CategoryTables = categories.ToDictionary(static c => c.Category);
    }

    private ItemLevelTableCategoryBased GetCategoryTable(IItemSnapshot item) => CategoryTables[item.Definition.category];

    private (Currency Common, Currency Own) GetCurrencies(Item item, string operation, string kind, string end)
    {
        if (!GetStaticPromotionCurrency(out var common)) throw new InvalidOperationException($"[ItemLevelTable.{operation}] static{kind} currency not found{end}");
        if (!GetCategoryPromotionCurrency(item, out var own)) throw new InvalidOperationException($"[ItemLevelTable.{operation}] category{kind} currency not found{end}");
        return (common, own);
    }
}

/// <summary>The additional price of the levels of one category of items.</summary>
public sealed class ItemLevelTableCategoryBased : LevelTable<ItemLevelTableCategoryBased, ItemLevelTableRow>
{
    /// <summary>Category of the items for which the table is.</summary>
    [Authored] public ItemCategory category;

    /// <summary>Currency of the additional price.</summary>
    [Authored(Required = true)] public CurrencyDefinition promotionCurrency;

    public ItemCategory Category => category;

    public CurrencyDefinition PromotionCurrency => promotionCurrency;

    public bool GetPromotionCurrency([NotNullWhen(true)] out Currency? currency) => Payment.TryFindCurrency(promotionCurrency, out currency);

    public int GetPromotionCost(int level) => SheetObjects[level].CategoryCost;

    public bool CheckPromotionCost(int level, out string message)
    {
        if (GetPromotionCurrency(out var currency)) return Payment.Check(out message, (currency, GetPromotionCost(level)));
        message = "[ItemLevelTableCategoryBased.CheckPromotionCost] promotion currency not found";
        return false;
    }

    public bool CanPromote(int level, int limitLevel, out string message) => ItemLevelTable.Instance.IsOpen(level, limitLevel, out message) && CheckPromotionCost(level, out message);

    public int GetRefundAmount(int level) => GetPromotionCurrency(out _) ? Payment.SumCosts(level, GetPromotionCost) : 0;
}

public sealed class ItemLevelTableRow
{
    public int StaticCost;
    public int CategoryCost;
}

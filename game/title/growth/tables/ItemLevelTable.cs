namespace Wendmoor.Fablewick.FactoryTypeHelpers;

/// <summary>What the level of an item costs: one currency for all items and one of its category. Its limit level says how far it can go.</summary>
public sealed class ItemLevelTable : LevelTable<ItemLevelTable, ItemLevelTableRow>
{
    /// <summary>What every item's levels are paid with, beside its category's own currency.</summary>
    [Authored(Required = true)] public CurrencyDefinition promotionCurrency;

    /// <summary>What weapons, armour and artifacts pay besides, one table each.</summary>
    [Authored] public ItemLevelTableCategoryBased[] categories = [];

    /// <summary>Pays for taking all levels back.</summary>
    [Authored(Required = true)] public CurrencyDefinition refundCurrency;

    /// <summary>The price of taking all levels back.</summary>
    [Authored(Min = 0)] public int refundCost;

    /// <summary>Said when there is no level to take back.</summary>
    [Authored] public string hasNoLevelsMessageKey = "System.Item.HasNoLevel";

    /// <summary>Said at the highest level.</summary>
    [Authored] public string levelMaxMessageKey = "System.Item.LevelMax";

    /// <summary>Said at the highest level that the limit level allows.</summary>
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

    /// <summary>One payment for all of them.</summary>
    public bool TryPromoteAsMuch(Item item, int max, out int amount)
    {
        var (common, own) = GetCurrencies(item, nameof(TryPromote), " promotion", "");
        amount = 0;
        if (IsLevelMost(item.Level, item.LimitLevel)) return false;
        amount = Payment.PayLevels(item.Level, GetLevelMost(item.LimitLevel), max, (common, GetStaticPromotionCost), (own, GetCategoryTable(item).GetPromotionCost));
        item.LevelUp(amount);
        return true;
    }

    /// <summary>What that would cost now of the common currency and of the category's, and how many levels it would bring.</summary>
    public (int Common, int Own) GetPromotionCostAsMuch(Item item, int max, out int amount)
    {
        var (common, own) = GetCurrencies(item, nameof(GetPromotionCostAsMuch), "", "");
        Span<long> totals = stackalloc long[2];
        amount = Payment.CountLevels(item.Level, GetLevelMost(item.LimitLevel), max, totals, (common, GetStaticPromotionCost), (own, GetCategoryTable(item).GetPromotionCost));
        return ((int)totals[0], (int)totals[1]);
    }

    /// <summary>Takes all levels back for what they have cost.</summary>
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

/// <summary>What one category of items pays besides.</summary>
public sealed class ItemLevelTableCategoryBased : LevelTable<ItemLevelTableCategoryBased, ItemLevelTableRow>
{
    /// <summary>The items that this table is for.</summary>
    [Authored] public ItemCategory category;

    /// <summary>What their levels cost besides.</summary>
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

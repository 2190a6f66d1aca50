namespace Wendmoor.Fablewick.FactoryTypeHelpers;

/// <summary>
/// Prices of an item's limit levels, each of which allows further levels: one in a currency for all items, and one in a currency that
/// depends on the owner. The item's grade determines how high the limit level can rise.
/// </summary>
public sealed class ItemLimitLevelTable : LevelTable<ItemLimitLevelTable, ItemLimitLevelTableRow>
{
    /// <summary>Currency that pays for the limit levels of all items, in addition to the one that depends on the owner.</summary>
    [Authored(Required = true)] public CurrencyDefinition promotionCurrency;

    /// <summary>Additional prices of weapons, armour and artifacts, with one table for each.</summary>
    [Authored] public ItemLimitLevelTableContextBased[] categoryTables = [];

    /// <summary>Text key of the message at the highest limit level.</summary>
    [Authored] public string levelMaxMessageKey = "System.Item.LimitMax";

    /// <summary>Text key of the message at the highest limit level that the grade allows.</summary>
    [Authored] public string levelMostMessageKey = "System.Item.LimitMost";

    public IReadOnlyDictionary<ItemCategory, ItemLimitLevelTableContextBased> CategoryTables { get; private set; } = new Dictionary<ItemCategory, ItemLimitLevelTableContextBased>();

    public string GetLevelMaxMessageKey() => levelMaxMessageKey;

    public string GetLevelMostMessageKey() => levelMostMessageKey;

    public int GetLevelMost(int grade) => ItemGradeTable.Instance.GetLimitLevelLimit(grade);

    public bool IsLevelMost(int grade, int level) => level >= GetLevelMost(grade);

    public bool GetStaticPromotionCurrency([NotNullWhen(true)] out Currency? currency) => Payment.TryFindCurrency(promotionCurrency, out currency);

    public int GetStaticPromotionCost(int level) => SheetObjects[level].StaticCost;

    public bool CheckStaticPromotionCost(int level) => GetStaticPromotionCurrency(out var currency) && CurrencyTools.IsConsumable(currency, GetStaticPromotionCost(level));

    public bool CanStaticPromote(int grade, int level) => !IsLevelMost(grade, level) && CheckStaticPromotionCost(level);

    public bool GetCategoryPromotionCurrency(IItemSnapshot item, [NotNullWhen(true)] out Currency? currency) => GetCategoryTable(item).GetPromotionCurrency(item, out currency);

    public int GetCategoryPromotionCost(int level, IItemSnapshot item) => GetCategoryTable(item).GetPromotionCost(level);

    public bool CheckCategoryPromotionCost(int level, IItemSnapshot item) => GetCategoryTable(item).CheckPromotionCost(level, item);

    public bool CanCategoryPromote(int grade, int level, IItemSnapshot item) => GetCategoryTable(item).CanPromote(grade, level, item);

    public bool TryPromote(Item item, out string message)
    {
        if (!GetStaticPromotionCurrency(out var common)) throw NotFound("static", item);
        if (!GetCategoryPromotionCurrency(item, out var own)) throw NotFound("category", item);
        if (IsLevelMost(item.Grade, item.LimitLevel))
        {
            message = levelMostMessageKey;
            return false;
        }
        if (!Payment.TryPay(out message, (common, GetStaticPromotionCost(item.LimitLevel)), (own, GetCategoryPromotionCost(item.LimitLevel, item)))) return false;
        item.LimitLevelUp();
        return true;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        CategoryTables = categoryTables.ToDictionary(static t => t.Category);
    }

    private static InvalidOperationException NotFound(string kind, Item item) => new($"[ItemLimitLevelTable.TryPromote] {kind} promotion currency not found; Item = {item.Id}");

    private ItemLimitLevelTableContextBased GetCategoryTable(IItemSnapshot item) => CategoryTables[item.Definition.category];
}

/// <summary>The additional price of the limit levels of one category of items. Its currency depends on the item's owner.</summary>
public abstract class ItemLimitLevelTableContextBased : LevelTable<ItemLimitLevelTableContextBased, ItemLimitLevelTableRow>
{
    /// <summary>Category of the items for which the table is.</summary>
    [Authored] public ItemCategory category;

    public ItemCategory Category => category;

    /// <exception cref="InvalidOperationException">There is no currency for the item's owner.</exception>
    public abstract bool GetPromotionCurrency(IItemSnapshot item, [NotNullWhen(true)] out Currency? currency);

    public int GetPromotionCost(int level) => SheetObjects[level].ContextualCost;

    public bool CheckPromotionCost(int level, IItemSnapshot item) => GetPromotionCurrency(item, out var currency) && CurrencyTools.IsConsumable(currency, GetPromotionCost(level));

    public bool CanPromote(int grade, int level, IItemSnapshot item) => level < ItemLimitLevelTable.Instance.GetLevelMost(grade) && CheckPromotionCost(level, item);

    protected bool Find(CurrencyDefinition? definition, IItemSnapshot item, out Currency? currency) => Payment.TryFindCurrency(definition, out currency)
        ? true
        : throw new InvalidOperationException($"[{GetType().Name}.GetPromotionCurrency] promotion currency not found; item = {item.Definition.Id}");
}

/// <summary>Chooses the currency by the owner's job.</summary>
public sealed class ItemLimitLevelTableJobBased : ItemLimitLevelTableContextBased
{
    /// <summary>Currencies by the owner's job.</summary>
    [Authored] public JobCurrencyData[] promotionCurrencies = [];

    public IReadOnlyDictionary<string, CurrencyDefinition> PromotionCurrencies { get; private set; } = new Dictionary<string, CurrencyDefinition>();

    public override bool GetPromotionCurrency(IItemSnapshot item, [NotNullWhen(true)] out Currency? currency) =>
        Find(PromotionCurrencies.GetValueOrDefault(item.Definition.owner?.job?.Id ?? ""), item, out currency) && currency != null;

    protected override void OnCreate()
    {
        base.OnCreate();
        PromotionCurrencies = promotionCurrencies.ToDictionary(static c => c.job.Id, static c => c.currency, StringComparer.Ordinal);
    }
}

/// <summary>Chooses the currency by the owner's race.</summary>
public sealed class ItemLimitLevelTableRaceBased : ItemLimitLevelTableContextBased
{
    /// <summary>Currencies by the owner's race.</summary>
    [Authored] public RaceCurrencyData[] promotionCurrencies = [];

    public IReadOnlyDictionary<string, CurrencyDefinition> PromotionCurrencies { get; private set; } = new Dictionary<string, CurrencyDefinition>();

    public override bool GetPromotionCurrency(IItemSnapshot item, [NotNullWhen(true)] out Currency? currency) =>
        Find(PromotionCurrencies.GetValueOrDefault(item.Definition.owner?.race?.Id ?? ""), item, out currency) && currency != null;

    protected override void OnCreate()
    {
        base.OnCreate();
        PromotionCurrencies = promotionCurrencies.ToDictionary(static c => c.race.Id, static c => c.currency, StringComparer.Ordinal);
    }
}

/// <summary>The currency for one job.</summary>
public sealed class JobCurrencyData
{
    /// <summary>Job of the owners whose items cost the currency.</summary>
    [Authored(Required = true)] public Job job;

    /// <summary>Currency of the additional price.</summary>
    [Authored(Required = true)] public CurrencyDefinition currency;
}

/// <summary>The currency for one race.</summary>
public sealed class RaceCurrencyData
{
    /// <summary>Race of the owners whose items cost the currency.</summary>
    [Authored(Required = true)] public Race race;

    /// <summary>Currency of the additional price.</summary>
    [Authored(Required = true)] public CurrencyDefinition currency;
}

public sealed class ItemLimitLevelTableRow
{
    public int ItemLevelLimit;
    public int StaticCost;
    public int ContextualCost;
}

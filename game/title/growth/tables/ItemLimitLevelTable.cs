namespace Wendmoor.Fablewick.FactoryTypeHelpers;

/// <summary>What breaking the limit of an item's level costs: one currency for all items and one by its owner. Its grade says how far that can go.</summary>
public sealed class ItemLimitLevelTable : LevelTable<ItemLimitLevelTable, ItemLimitLevelTableRow>
{
    /// <summary>What breaking any item's limit is paid with, beside its owner's own currency.</summary>
    [Authored(Required = true)] public CurrencyDefinition promotionCurrency;

    /// <summary>What weapons, armour and artifacts pay besides, one table each.</summary>
    [Authored] public ItemLimitLevelTableContextBased[] categoryTables = [];

    /// <summary>Said at the highest limit level.</summary>
    [Authored] public string levelMaxMessageKey = "System.Item.LimitMax";

    /// <summary>Said at the highest limit level that the grade allows.</summary>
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

/// <summary>What the owners of one category's items pay besides.</summary>
public abstract class ItemLimitLevelTableContextBased : LevelTable<ItemLimitLevelTableContextBased, ItemLimitLevelTableRow>
{
    /// <summary>The items that this table is for.</summary>
    [Authored] public ItemCategory category;

    public ItemCategory Category => category;

    /// <exception cref="InvalidOperationException">The item's owner has no currency here.</exception>
    public abstract bool GetPromotionCurrency(IItemSnapshot item, [NotNullWhen(true)] out Currency? currency);

    public int GetPromotionCost(int level) => SheetObjects[level].ContextualCost;

    public bool CheckPromotionCost(int level, IItemSnapshot item) => GetPromotionCurrency(item, out var currency) && CurrencyTools.IsConsumable(currency, GetPromotionCost(level));

    public bool CanPromote(int grade, int level, IItemSnapshot item) => level < ItemLimitLevelTable.Instance.GetLevelMost(grade) && CheckPromotionCost(level, item);

    protected bool Find(CurrencyDefinition? definition, IItemSnapshot item, out Currency? currency) => Payment.TryFindCurrency(definition, out currency)
        ? true
        : throw new InvalidOperationException($"[{GetType().Name}.GetPromotionCurrency] promotion currency not found; item = {item.Definition.Id}");
}

/// <summary>By the owner's job.</summary>
public sealed class ItemLimitLevelTableJobBased : ItemLimitLevelTableContextBased
{
    /// <summary>What the owners of each job pay with.</summary>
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

/// <summary>By the owner's race.</summary>
public sealed class ItemLimitLevelTableRaceBased : ItemLimitLevelTableContextBased
{
    /// <summary>What the owners of each race pay with.</summary>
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

/// <summary>What a job pays with.</summary>
public sealed class JobCurrencyData
{
    /// <summary>The job whose items cost it.</summary>
    [Authored(Required = true)] public Job job;

    /// <summary>What they cost besides.</summary>
    [Authored(Required = true)] public CurrencyDefinition currency;
}

/// <summary>What a race pays with.</summary>
public sealed class RaceCurrencyData
{
    /// <summary>The people whose items cost it.</summary>
    [Authored(Required = true)] public Race race;

    /// <summary>What they cost besides.</summary>
    [Authored(Required = true)] public CurrencyDefinition currency;
}

public sealed class ItemLimitLevelTableRow
{
    public int ItemLevelLimit;
    public int StaticCost;
    public int ContextualCost;
}

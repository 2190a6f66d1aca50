/// <summary>Limit levels of items, paid in one common currency and that of their owner's kind. Most is what the grade allows.</summary>
public static class ItemLimitLevelUpTools
{
    private static ItemLimitLevelTable Table => ItemLimitLevelTable.Instance;

    public static int LimitLevelMax(IItemSnapshot? snapshot) => Table.GetLevelMax();

    public static bool IsLimitLevelMax(IItemSnapshot snapshot) => Table.IsLevelMax(snapshot.LimitLevel);

    public static int LimitLevelMost(IItemSnapshot snapshot) => Table.GetLevelMost(snapshot.Grade);

    public static bool IsLimitLevelMost(IItemSnapshot snapshot) => Table.IsLevelMost(snapshot.Grade, snapshot.LimitLevel);

    /// <summary>Only a higher grade lets its level rise any further.</summary>
    public static bool IsHeldByGrade(IItemSnapshot snapshot) => ItemLevelUpTools.IsLevelMost(snapshot) && IsLimitLevelMost(snapshot) && !IsLimitLevelMax(snapshot);

    public static bool GetStaticLimitLevelUpCurrency(IItemSnapshot? snapshot, [NotNullWhen(true)] out Currency? currency) => Table.GetStaticPromotionCurrency(out currency);

    public static int GetStaticLimitLevelUpCost(IItemSnapshot snapshot) => Table.GetStaticPromotionCost(snapshot.LimitLevel);

    public static bool CheckStaticLimitLevelUpCost(IItemSnapshot snapshot) => Table.CheckStaticPromotionCost(snapshot.LimitLevel);

    public static bool CanStaticLimitLevelUp(IItemSnapshot snapshot) => Table.CanStaticPromote(snapshot.Grade, snapshot.LimitLevel);

    public static bool GetCategoryLimitLevelUpCurrency(IItemSnapshot snapshot, [NotNullWhen(true)] out Currency? currency) => Table.GetCategoryPromotionCurrency(snapshot, out currency);

    public static int GetCategoryLimitLevelUpCost(IItemSnapshot snapshot) => Table.GetCategoryPromotionCost(snapshot.LimitLevel, snapshot);

    public static bool CheckCategoryLimitLevelUpCost(IItemSnapshot snapshot) => Table.CheckCategoryPromotionCost(snapshot.LimitLevel, snapshot);

    public static bool CanCategoryLimitLevelUp(IItemSnapshot snapshot) => Table.CanCategoryPromote(snapshot.Grade, snapshot.LimitLevel, snapshot);

    /// <summary>What each step from here to the highest that the grade allows costs.</summary>
    public static IEnumerable<(Currency? Currency, int Cost)[]> GetSteps(IItemSnapshot snapshot)
    {
        GetStaticLimitLevelUpCurrency(snapshot, out var common);
        GetCategoryLimitLevelUpCurrency(snapshot, out var own);
        for (int level = snapshot.LimitLevel; !Table.IsLevelMost(snapshot.Grade, level); level++)
            yield return [(common, Table.GetStaticPromotionCost(level)), (own, Table.GetCategoryPromotionCost(level, snapshot))];
    }

    public static bool CanLimitLevelUp(IItemSnapshot snapshot) => CanStaticLimitLevelUp(snapshot) && CanCategoryLimitLevelUp(snapshot);

    /// <summary>It has reached its limit, and what a higher one costs leaves enough for its first new level.</summary>
    public static bool IsWorthRaising(IItemSnapshot snapshot)
    {
        if (!ItemLevelUpTools.IsLevelMost(snapshot) || !CanLimitLevelUp(snapshot)) return false;
        ItemLevelUpTools.GetStaticLevelUpCurrency(snapshot, out var common);
        ItemLevelUpTools.GetCategoryLevelUpCurrency(snapshot, out var own);
        (Currency? Currency, int Cost)[] level = [(common, ItemLevelUpTools.GetStaticLevelUpCost(snapshot)), (own, ItemLevelUpTools.GetCategoryLevelUpCost(snapshot))];
        return GetSteps(snapshot).First().Concat(level).GroupBy(static p => p.Currency, static p => p.Cost).All(static p => p.Key != null && CurrencyTools.IsConsumable(p.Key, p.Sum()));
    }

    public static string LimitLevelMaxMessageKey(ItemDefinition? definition) => Table.GetLevelMaxMessageKey();

    public static string LimitLevelMostMessageKey(ItemDefinition? definition) => Table.GetLevelMostMessageKey();

    public static bool TryLimitLevelUp(Item item, out string message) => Table.TryPromote(item, out message);
}

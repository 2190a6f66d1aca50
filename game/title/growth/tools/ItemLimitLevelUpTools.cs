/// <summary>
/// Access to the limit levels of items, which cost a common currency and one that depends on the owner. "Most" is the limit that the grade
/// sets, "Max" the end of the table.
/// </summary>
public static class ItemLimitLevelUpTools
{
    private static ItemLimitLevelTable Table => ItemLimitLevelTable.Instance;

    public static int LimitLevelMax(IItemSnapshot? snapshot) => Table.GetLevelMax();

    public static bool IsLimitLevelMax(IItemSnapshot snapshot) => Table.IsLevelMax(snapshot.LimitLevel);

    public static int LimitLevelMost(IItemSnapshot snapshot) => Table.GetLevelMost(snapshot.Grade);

    public static bool IsLimitLevelMost(IItemSnapshot snapshot) => Table.IsLevelMost(snapshot.Grade, snapshot.LimitLevel);

    /// <summary>Returns whether the item's level can rise further only with a higher grade.</summary>
    public static bool IsHeldByGrade(IItemSnapshot snapshot) => ItemLevelUpTools.IsLevelMost(snapshot) && IsLimitLevelMost(snapshot) && !IsLimitLevelMax(snapshot);

    public static bool GetStaticLimitLevelUpCurrency(IItemSnapshot? snapshot, [NotNullWhen(true)] out Currency? currency) => Table.GetStaticPromotionCurrency(out currency);

    public static int GetStaticLimitLevelUpCost(IItemSnapshot snapshot) => Table.GetStaticPromotionCost(snapshot.LimitLevel);

    public static bool CheckStaticLimitLevelUpCost(IItemSnapshot snapshot) => Table.CheckStaticPromotionCost(snapshot.LimitLevel);

    public static bool CanStaticLimitLevelUp(IItemSnapshot snapshot) => Table.CanStaticPromote(snapshot.Grade, snapshot.LimitLevel);

    public static bool GetCategoryLimitLevelUpCurrency(IItemSnapshot snapshot, [NotNullWhen(true)] out Currency? currency) => Table.GetCategoryPromotionCurrency(snapshot, out currency);

    public static int GetCategoryLimitLevelUpCost(IItemSnapshot snapshot) => Table.GetCategoryPromotionCost(snapshot.LimitLevel, snapshot);

    public static bool CheckCategoryLimitLevelUpCost(IItemSnapshot snapshot) => Table.CheckCategoryPromotionCost(snapshot.LimitLevel, snapshot);

    public static bool CanCategoryLimitLevelUp(IItemSnapshot snapshot) => Table.CanCategoryPromote(snapshot.Grade, snapshot.LimitLevel, snapshot);

    /// <summary>Returns the prices of all steps from the current limit level to the highest one that the grade allows.</summary>
    public static IEnumerable<(Currency? Currency, int Cost)[]> GetSteps(IItemSnapshot snapshot)
    {
        GetStaticLimitLevelUpCurrency(snapshot, out var common);
        GetCategoryLimitLevelUpCurrency(snapshot, out var own);
        for (int level = snapshot.LimitLevel; !Table.IsLevelMost(snapshot.Grade, level); level++)
            yield return [(common, Table.GetStaticPromotionCost(level)), (own, Table.GetCategoryPromotionCost(level, snapshot))];
    }

    public static bool CanLimitLevelUp(IItemSnapshot snapshot) => CanStaticLimitLevelUp(snapshot) && CanCategoryLimitLevelUp(snapshot);

    /// <summary>
    /// Returns whether the item has reached its highest level, and the player can pay for the next limit level and for the first new level
    /// after it.
    /// </summary>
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

/// <summary>Access to the levels of items, which cost a common currency and that of the item's category.</summary>
public static class ItemLevelUpTools
{
    private static ItemLevelTable Table => ItemLevelTable.Instance;

    public static int LevelMax(IItemSnapshot? snapshot) => Table.GetLevelMax();

    public static bool IsLevelMax(IItemSnapshot snapshot) => Table.IsLevelMax(snapshot.Level);

    /// <summary>
    /// The limit level, not the grade, sets this limit, so it moves when the limit level is raised
    /// while the item's level stays the same.
    /// </summary>
    public static int LevelMost(IItemSnapshot snapshot) => Table.GetLevelMost(snapshot.LimitLevel);

    /// <summary>Returns the highest level that another limit level would allow.</summary>
    public static int LevelMost(IItemSnapshot? snapshot, int limitLevel) => Table.GetLevelMost(limitLevel);

    /// <summary>
    /// ItemLimitLevelUpTools starts from this check: raising the limit level counts as worthwhile
    /// only for an item that has reached this limit.
    /// </summary>
    public static bool IsLevelMost(IItemSnapshot snapshot) => Table.IsLevelMost(snapshot.Level, snapshot.LimitLevel);

    public static bool GetStaticLevelUpCurrency(IItemSnapshot? snapshot, [NotNullWhen(true)] out Currency? currency) => Table.GetStaticPromotionCurrency(out currency);

    /// <summary>
    /// Neither overload reads its argument. This one serves callers that have a definition but no
    /// item.
    /// </summary>
    public static bool GetStaticLevelUpCurrency(ItemDefinition? definition, [NotNullWhen(true)] out Currency? currency) => Table.GetStaticPromotionCurrency(out currency);

    /// <summary>
    /// ItemLimitLevelUpTools.IsWorthRaising asks for this price while the item stands at its limit,
    /// to learn what the first level after the raise will cost. It must therefore remain a lookup
    /// by level that ignores the limit.
    /// </summary>
    public static int GetStaticLevelUpCost(IItemSnapshot snapshot) => Table.GetStaticPromotionCost(snapshot.Level);

    public static bool CheckStaticLevelUpCost(IItemSnapshot snapshot, out string message) => Table.CheckStaticPromotionCost(snapshot.Level, out message);

    public static bool GetCategoryLevelUpCurrency(IItemSnapshot snapshot, [NotNullWhen(true)] out Currency? currency) => Table.GetCategoryPromotionCurrency(snapshot, out currency);

    /// <summary>
    /// The category comes from the definition, so the currency can be found without an item. Unlike
    /// the common currency, it needs a real argument, which is why null isn't accepted here.
    /// </summary>
    public static bool GetCategoryLevelUpCurrency(ItemDefinition definition, [NotNullWhen(true)] out Currency? currency) => Table.GetCategoryPromotionCurrency(definition, out currency);

    /// <summary>
    /// Needs the item besides the level, so two items of the same level can have different prices.
    /// IsWorthRaising relies on this lookup at the limit, too.
    /// </summary>
    public static int GetCategoryLevelUpCost(IItemSnapshot snapshot) => Table.GetCategoryPromotionCost(snapshot.Level, snapshot);

    public static bool CheckCategoryLevelUpCost(IItemSnapshot snapshot, out string message) => Table.CheckCategoryPromotionCost(snapshot.Level, snapshot, out message);

    /// <summary>
    /// Hands over the whole snapshot, since the answer needs level, limit level and category
    /// together. The two price checks each cover a single currency.
    /// </summary>
    public static bool CanLevelUp(IItemSnapshot snapshot, out string message) => Table.CanPromote(snapshot, out message);

    public static bool GetLevelRefundCurrency(IItemSnapshot? snapshot, [NotNullWhen(true)] out Currency? currency) => Table.GetRefundCurrency(out currency);

    public static bool GetLevelRefundCurrency(ItemDefinition? definition, [NotNullWhen(true)] out Currency? currency) => Table.GetRefundCurrency(out currency);

    /// <summary>
    /// The price of a refund is the same whatever the item or its level, so null is allowed.
    /// </summary>
    public static int GetLevelRefundCost(IItemSnapshot? snapshot) => Table.GetRefundCost();

    public static bool CheckLevelRefundCost(IItemSnapshot? snapshot) => Table.CheckRefundCost();

    public static bool CanLevelRefund(IItemSnapshot snapshot) => Table.CanRefund(snapshot.Level);

    /// <summary>
    /// Covers just the common currency. The full refund consists of this amount and the one from
    /// GetCategoryLevelRefundAmount, so a display needs both.
    /// </summary>
    public static int GetStaticLevelRefundAmount(IItemSnapshot snapshot) => Table.GetStaticRefundAmount(snapshot.Level);

    /// <summary>
    /// Depends on the item as well as on its level, whereas the common part follows from the level
    /// alone.
    /// </summary>
    public static int GetCategoryLevelRefundAmount(IItemSnapshot snapshot) => Table.GetCategoryRefundAmount(snapshot.Level, snapshot);

    public static string HasNoLevelMessageKey(ItemDefinition? definition) => Table.GetNoLevelsMessageKey();

    public static string LevelMaxMessageKey(ItemDefinition? definition) => Table.GetLevelMaxMessageKey();

    /// <summary>
    /// Overloads for an item and for a definition return the same key and read neither argument. A
    /// bare null matches both, so such a call needs a cast.
    /// </summary>
    public static string LevelMaxMessageKey(Item? item) => Table.GetLevelMaxMessageKey();

    public static string LevelMostMessageKey(ItemDefinition? definition) => Table.GetLevelMostMessageKey();

    public static string LevelMostMessageKey(Item? item) => Table.GetLevelMostMessageKey();

    public static bool TryLevelUp(Item item, out string message) => Table.TryPromote(item, out message);

    /// <summary>
    /// The number of levels comes back in amount, with max as the upper bound the caller sets. Use
    /// GetLevelUpCostAsMuch with the same max to show the price first, and ask again if the item or
    /// the player's currencies have changed since.
    /// </summary>
    public static bool TryLevelUpAsMuch(Item item, int max, out int amount) => Table.TryPromoteAsMuch(item, max, out amount);

    /// <summary>Returns the current price of as many levels as possible, and their number.</summary>
    public static (int Common, int Own) GetLevelUpCostAsMuch(Item item, int max, out int amount) => Table.GetPromotionCostAsMuch(item, max, out amount);

    /// <summary>
    /// Works on the item itself, as a refund changes its level. Read the refund amounts beforehand
    /// if they are to be shown, because they are computed from the current level.
    /// </summary>
    public static bool TryLevelRefund(Item item, out string message) => Table.TryRefund(item, out message);
}

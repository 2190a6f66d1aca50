/*
 * Sorts item lists in place and steps through sort orders and categories. Sort picks a Compare
 * method by the ItemSortType, and that method hands SortOrder.Compare both items, the caller's
 * comparison and the keys, the leading one first. The Next overload with a panel extends the cycle
 * of tier, grade and level by the order for that panel's upgrade. No state is kept between calls.
 */
namespace Stellan.Beta;

/// <summary>Order of a list of items. Values from 10 on start with the items that can be upgraded now.</summary>
public enum ItemSortType
{
    Unsorted = -1,
    Tier = 0,
    Grade = 1,
    Level = 2,
    GradeLevelInvokeable = 10,
    LimitLevelInvokeable = 11,
    OptionInvokeable = 12,
}

/// <summary>Items that a list shows.</summary>
public enum ItemCategoryType
{
    Unsorted = -1,
    All = 0,
    Weapon = 1,
    Armor = 2,
}

/// <summary>Panels with an item's upgrades.</summary>
public enum ItemUpgradeType
{
    /// <summary>
    /// Next adds these values to SortOrder.FirstInvokeable, so they must stay in the same order as
    /// the ItemSortType values from 10 on.
    /// </summary>
    GradeLevel = 0,
    LimitLevel = 1,
    Option = 2,
}

/// <summary>Sorts items, the best first. Equal ones are sorted by the caller's comparison, then by fixed ones.</summary>
public static class ItemExtensions
{
    /// <summary>
    /// An item without a tier counts as tier 0.
    /// </summary>
    private static readonly Func<Item, int> ByTier = static i => i.Tier?.level ?? 0, ByGrade = static i => i.Grade, ByLevel = static i => i.Level;

    public static void Sort(List<Item> items, ItemSortType sortType, Comparison<Item>? alternate = null)
    {
        Func<Item, Item, Comparison<Item>?, int>? compare = sortType switch
        {
            ItemSortType.Tier => CompareTierTo,
            ItemSortType.Grade => CompareGradeTo,
            ItemSortType.Level => CompareLevelTo,
            ItemSortType.GradeLevelInvokeable => CompareGradeInvokeableTo,
            ItemSortType.LimitLevelInvokeable => CompareLevelLimitInvokeableTo,
            ItemSortType.OptionInvokeable => CompareOptionInvokeableTo,
            _ => null,
        };
        // Unsorted and unknown values leave the list as it is. List.Sort isn't stable, so items
        // that tie on every key can change places.
        if (compare != null) items.Sort((x, y) => compare(x, y, alternate));
    }

    public static int CompareTierTo(Item x, Item y, Comparison<Item>? alternate) => SortOrder.Compare(x, y, alternate, ByTier, ByGrade, ByLevel);

    public static int CompareGradeTo(Item x, Item y, Comparison<Item>? alternate) => SortOrder.Compare(x, y, alternate, ByGrade, ByTier, ByLevel);

    public static int CompareLevelTo(Item x, Item y, Comparison<Item>? alternate) => SortOrder.Compare(x, y, alternate, ByLevel, ByTier, ByGrade);

    public static int CompareGradeInvokeableTo(Item x, Item y, Comparison<Item>? alternate) => CompareFlag(x, y, alternate, static i => ItemGradeUpTools.CanUpgrade(i));

    public static int CompareLevelLimitInvokeableTo(Item x, Item y, Comparison<Item>? alternate) => CompareFlag(x, y, alternate, static i => ItemLimitLevelUpTools.CanLimitLevelUp(i));

    public static int CompareOptionInvokeableTo(Item x, Item y, Comparison<Item>? alternate) => CompareFlag(x, y, alternate, ItemOptionChangeTools.CanOptionChange);

    public static string NameKey(ItemSortType sortType) => SortOrder.NameKey(sortType, (int)sortType);

    public static string NameKey(ItemCategoryType categoryType) => SortOrder.NameKey(categoryType, (int)categoryType);

    /// <summary>
    /// Level wraps round to Tier, as (2 + 1) % 3 = 0, and Unsorted (-1) also gives Tier. Values
    /// from 10 on are outside this cycle; the overload with a panel turns them into Tier itself.
    /// </summary>
    public static ItemSortType Next(ItemSortType sortType) => (ItemSortType)(((int)sortType + 1) % 3);

    /// <summary>Returns the next order. After the level comes the upgrade of the open panel.</summary>
    public static ItemSortType Next(ItemSortType sortType, ItemUpgradeType upgradeType) =>
        sortType == ItemSortType.Level && (uint)upgradeType <= 2 ? (ItemSortType)(SortOrder.FirstInvokeable + (int)upgradeType)
        : (int)sortType >= SortOrder.FirstInvokeable ? ItemSortType.Tier : Next(sortType);

    /// <summary>
    /// Armor wraps round to All, as (2 + 1) % 3 = 0; Unsorted also leads to All.
    /// </summary>
    public static ItemCategoryType Next(ItemCategoryType categoryType) => (ItemCategoryType)(((int)categoryType + 1) % 3);

    /// <summary>
    /// Turns the check into a leading key of 1 or 0, so tier, grade and level only order items with
    /// the same answer.
    /// </summary>
    private static int CompareFlag(Item x, Item y, Comparison<Item>? alternate, Func<Item, bool> canDo) =>
        SortOrder.Compare(x, y, alternate, i => canDo(i) ? 1 : 0, ByTier, ByGrade, ByLevel);
}

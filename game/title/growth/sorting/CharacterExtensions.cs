/*
 * Orders lists of characters and steps through the available orders. Sort maps a sort type to one
 * of the Compare methods, and these all end in SortOrder.Compare, differing only in which key
 * comes first. Orders by possible upgrade turn a yes-or-no check into a key of 1 or 0 through
 * CompareFlag. The Next methods choose the following order, and NameKey builds the text key for
 * its name.
 */
namespace Stellan.Beta;

/// <summary>Order of a list of characters. Values from 10 on start with the characters that can be upgraded now.</summary>
public enum CharacterSortType
{
    /// <summary>
    /// Sort leaves the list as it is for this value, and Next leads from it to Tier, since (-1 + 1)
    /// % 4 is 0.
    /// </summary>
    Unsorted = -1,
    Tier = 0,
    Grade = 1,
    Level = 2,
    BattleScore = 3,
    /// <summary>
    /// From here on, each value is SortOrder.FirstInvokeable plus the matching
    /// CharacterUpgradeType. Next calculates it that way, so both enums must keep the same
    /// sequence.
    /// </summary>
    GradeLevelInvokeable = 10,
    SkillLevelInvokeable = 11,
    LimitLevelInvokeable = 12,
    ElementLevelInvokeable = 13,
}

/// <summary>Panels with a character's upgrades.</summary>
public enum CharacterUpgradeType
{
    GradeLevel = 0,
    SkillLevel = 1,
    LimitLevel = 2,
    ElementLevel = 3,
}

/// <summary>Sorts characters, the best first. Equal ones are sorted by the caller's comparison, then by fixed ones.</summary>
public static class CharacterExtensions
{
    /// <summary>
    /// A character without a tier counts as tier 0 and so comes after those with a higher one.
    /// </summary>
    private static readonly Func<Character, int> ByTier = static c => c.Tier?.level ?? 0, ByGrade = static c => c.Grade, ByLevel = static c => c.Level, ByScore = static c => c.BattleScore;

    /// <summary>
    /// Sorts the list in place. List.Sort isn't stable, so characters that tie on every key and on
    /// the caller's comparison may change places.
    /// </summary>
    public static void Sort(List<Character> items, CharacterSortType sortType, Comparison<Character>? alternate = null)
    {
        Func<Character, Character, Comparison<Character>?, int>? compare = sortType switch
        {
            CharacterSortType.Tier => CompareTierTo,
            CharacterSortType.Grade => CompareGradeTo,
            CharacterSortType.Level => CompareLevelTo,
            CharacterSortType.BattleScore => CompareBattleScoreTo,
            CharacterSortType.GradeLevelInvokeable => CompareGradeInvokeableTo,
            CharacterSortType.SkillLevelInvokeable => CompareSkillLevelInvokeableTo,
            CharacterSortType.LimitLevelInvokeable => CompareLevelLimitInvokeableTo,
            CharacterSortType.ElementLevelInvokeable => CompareElementLevelInvokeableTo,
            _ => null,
        };
        if (compare != null) items.Sort((x, y) => compare(x, y, alternate));
    }

    public static int CompareTierTo(Character x, Character y, Comparison<Character>? alternate) => SortOrder.Compare(x, y, alternate, ByTier, ByGrade, ByLevel, ByScore);

    public static int CompareGradeTo(Character x, Character y, Comparison<Character>? alternate) => SortOrder.Compare(x, y, alternate, ByGrade, ByTier, ByLevel, ByScore);

    public static int CompareLevelTo(Character x, Character y, Comparison<Character>? alternate) => SortOrder.Compare(x, y, alternate, ByLevel, ByTier, ByGrade, ByScore);

    public static int CompareBattleScoreTo(Character x, Character y, Comparison<Character>? alternate) => SortOrder.Compare(x, y, alternate, ByScore, ByTier, ByGrade, ByLevel);

    public static int CompareGradeInvokeableTo(Character x, Character y, Comparison<Character>? alternate) => CompareFlag(x, y, alternate, static c => CharacterGradeUpTools.CanUpgrade(c));

    public static int CompareSkillLevelInvokeableTo(Character x, Character y, Comparison<Character>? alternate) => CompareFlag(x, y, alternate, CharacterSkillLevelUpTools.CanSkillLevelUp);

    public static int CompareLevelLimitInvokeableTo(Character x, Character y, Comparison<Character>? alternate) =>
        CompareFlag(x, y, alternate, static c => CharacterLimitLevelUpTools.CanLimitLevelUp(c));

    public static int CompareElementLevelInvokeableTo(Character x, Character y, Comparison<Character>? alternate) =>
        CompareFlag(x, y, alternate, static c => CharacterElementLevelUpTools.CanElementLevelUp(c));

    public static string NameKey(CharacterSortType sortType) => SortOrder.NameKey(sortType, (int)sortType);

    /// <summary>
    /// Cycles through the four plain orders only: 3 leads back to 0. The overload with a panel
    /// handles values from 10 on itself before it calls this one.
    /// </summary>
    public static CharacterSortType Next(CharacterSortType sortType) => (CharacterSortType)(((int)sortType + 1) % 4);

    /// <summary>Returns the next order. After the battle score comes the upgrade of the open panel.</summary>
    public static CharacterSortType Next(CharacterSortType sortType, CharacterUpgradeType upgradeType) =>
        sortType == CharacterSortType.BattleScore && (uint)upgradeType <= 3 ? (CharacterSortType)(SortOrder.FirstInvokeable + (int)upgradeType)
        : (int)sortType >= SortOrder.FirstInvokeable ? CharacterSortType.Tier : Next(sortType);

    /// <summary>
    /// The check runs for both characters at each comparison, not once per character, so it should
    /// stay cheap, and its result mustn't change during a sort.
    /// </summary>
    private static int CompareFlag(Character x, Character y, Comparison<Character>? alternate, Func<Character, bool> canDo) =>
        SortOrder.Compare(x, y, alternate, c => canDo(c) ? 1 : 0, ByTier, ByGrade, ByLevel, ByScore);
}

internal static class SortOrder
{
    /// <summary>
    /// Must equal the lowest upgrade value of CharacterSortType, because Next adds the panel's
    /// number to it and NameKey tests against it.
    /// </summary>
    public const int FirstInvokeable = 10;

    /// <summary>Compares two values by the first key, the highest first, then by the caller's comparison, then by the other keys.</summary>
    public static int Compare<T>(T x, T y, Comparison<T>? alternate, Func<T, int> first, params ReadOnlySpan<Func<T, int>> others)
    {
        // Swapping y and x puts the highest first: for keys 5 and 3, 3.CompareTo(5) is negative,
        // so x comes first. The caller's comparison isn't swapped; its sign is used as it is.
        int result = first(y).CompareTo(first(x));
        if (result == 0 && alternate != null) result = alternate(x, y);
        // Stops at the first key that differs, so later keys only break ties.
        for (int i = 0; i < others.Length && result == 0; i++) result = others[i](y).CompareTo(others[i](x));
        return result;
    }

    /// <summary>
    /// All values from 10 on share one key, such as Enum.CharacterSortType.Upgradeable, while lower
    /// ones use their own name, such as Enum.CharacterSortType.Tier. Renaming the enum or a lower
    /// member therefore changes the text key.
    /// </summary>
    public static string NameKey<T>(T value, int number) where T : Enum => $"Enum.{typeof(T).Name}.{(number >= FirstInvokeable ? "Upgradeable" : value.ToString())}";
}

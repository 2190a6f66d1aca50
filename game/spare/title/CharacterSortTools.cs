/*
 * Orders characters by a main criterion and breaks ties by further ones in a fixed order. Each
 * public comparison passes its keys to Compare, which returns the first result that is not 0. The
 * key delegates alone settle the direction of sorting. The extensions at the end step through sort
 * types and grade filters in a cycle.
 */
using Wendmoor.Fablewick.Enums;
using CharacterSortType = Wendmoor.Fablewick.Enums.CharacterSortType;

namespace Wendmoor.Fablewick.Enums
{
    /// <summary>
    /// From Two on, each value is one less than the grade it names, so a grade number cannot be
    /// cast directly.
    /// </summary>
    public enum CharacterGradeType
    {
        All = 0,
        Two = 1,
        Three = 2,
        Four = 3,
        Five = 4,
        Six = 5,
        Seven = 6,
    }
}

/// <summary>The title's own ways to sort characters. Numbers are sorted from the highest to the lowest, and kinds by their ids.</summary>
public static class CharacterSortTools
{
    /// <summary>
    /// Comparing y with x gives descending order: for grades 5 and 3, 3.CompareTo(5) is negative,
    /// so the 5 comes first. A missing tier counts as level 0, and a missing job, element or race
    /// sorts before any id.
    /// </summary>
    private static readonly Comparison<Character> Grade = static (x, y) => y.Grade.CompareTo(x.Grade), Tier = static (x, y) => (y.Tier?.level ?? 0).CompareTo(x.Tier?.level ?? 0),
        Level = static (x, y) => y.Level.CompareTo(x.Level), Job = static (x, y) => string.CompareOrdinal(x.Job?.Id, y.Job?.Id),
        Element = static (x, y) => string.CompareOrdinal(x.Element?.Id, y.Element?.Id), Race = static (x, y) => string.CompareOrdinal(x.Race?.Id, y.Race?.Id),
        Upgradeable = static (x, y) => CharacterGradeUpTools.CanUpgrade(y).CompareTo(CharacterGradeUpTools.CanUpgrade(x)), Placed = static (x, y) => y.HasSlot.CompareTo(x.HasSlot);

    public static int CompareGradeTo(Character x, Character y) => Compare(x, y, Grade, Tier, Level, Job, Element, Race);

    public static int CompareTierTo(Character x, Character y) => Compare(x, y, Tier, Grade, Level, Job, Element, Race);

    public static int CompareLevelTo(Character x, Character y) => Compare(x, y, Level, Grade, Tier, Job, Element, Race);

    public static int CompareJobTo(Character x, Character y) => Compare(x, y, Job, Grade, Tier, Level, Element, Race);

    public static int CompareElementTo(Character x, Character y) => Compare(x, y, Element, Grade, Tier, Level, Race, Job);

    public static int CompareRaceTo(Character x, Character y) => Compare(x, y, Race, Grade, Tier, Level, Job, Element);

    /// <summary>
    /// True ranks above false, so upgradeable characters come first, and among them those that have
    /// a slot.
    /// </summary>
    public static int CompareUpgradableTo(Character x, Character y) => Compare(x, y, Upgradeable, Placed, Grade, Tier, Level, Job, Element, Race);

    private static int Compare(Character x, Character y, params ReadOnlySpan<Comparison<Character>> keys)
    {
        // With equal grades and tier levels 2 and 4, Tier returns a positive number, y goes first,
        // and Level is not consulted.
        foreach (var key in keys)
            if (key(x, y) is not 0 and var result) return result;
        return 0;
    }
}

public static class CharacterSortTypeExtensions
{
    public static string NameKey(CharacterSortType sortType) => $"Enum.{nameof(CharacterSortType)}.{sortType}";

    /// <summary>
    /// With the upgradeable type included, 6 wraps to 0; without it, 5 does.
    /// </summary>
    public static CharacterSortType Next(CharacterSortType sortType, bool upgradeableIncluded) => (CharacterSortType)(((int)sortType + 1) % (upgradeableIncluded ? 7 : 6));

    /// <summary>
    /// Without the last grade, Six (5) leads back to All; with it, Six leads to Seven and Seven to
    /// All.
    /// </summary>
    public static CharacterGradeType Next(CharacterGradeType gradeType, bool lastGradeIncluded) => (CharacterGradeType)(((int)gradeType + 1) % (lastGradeIncluded ? 7 : 6));
}

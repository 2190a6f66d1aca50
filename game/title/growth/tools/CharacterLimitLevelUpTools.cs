/// <summary>Limit levels of characters. Most is what the grade allows.</summary>
public static class CharacterLimitLevelUpTools
{
    private static CharacterLimitLevelTable Table => CharacterLimitLevelTable.Instance;

    public static int LimitLevelMax(ICharacterSnapshot? snapshot) => Table.GetLevelMax();

    public static bool IsLimitLevelMax(ICharacterSnapshot snapshot) => Table.IsLevelMax(snapshot.LimitLevel);

    public static int LimitLevelMost(ICharacterSnapshot snapshot) => Table.GetLevelMost(snapshot.Grade);

    public static bool IsLimitLevelMost(ICharacterSnapshot snapshot) => Table.IsLevelMost(snapshot.Grade, snapshot.LimitLevel);

    /// <summary>Only a higher grade lets its level rise any further.</summary>
    public static bool IsHeldByGrade(ICharacterSnapshot snapshot) => CharacterLevelUpTools.IsLevelMost(snapshot) && IsLimitLevelMost(snapshot) && !IsLimitLevelMax(snapshot);

    public static bool GetLimitLevelUpCurrency(ICharacterSnapshot snapshot, [NotNullWhen(true)] out Currency? currency) => Table.GetPromotionCurrency(snapshot.Race, out currency);

    public static int GetLimitLevelUpCost(ICharacterSnapshot snapshot) => Table.GetPromotionCost(snapshot.LimitLevel);

    public static bool CheckLimitLevelUpCost(ICharacterSnapshot snapshot) => Table.CheckPromotionCost(snapshot.Race, snapshot.LimitLevel);

    public static bool CanLimitLevelUp(ICharacterSnapshot snapshot) => Table.CanPromote(snapshot.Race, snapshot.Grade, snapshot.LimitLevel);

    /// <summary>It has reached its limit, and a higher one can be paid.</summary>
    public static bool IsWaiting(ICharacterSnapshot snapshot) => CharacterLevelUpTools.IsLevelMost(snapshot) && CanLimitLevelUp(snapshot);

    public static string LimitLevelMaxMessageKey(Character? character) => Table.GetLevelMaxMessageKey();

    public static string LimitLevelMostMessageKey(Character? character) => Table.GetLevelMostMessageKey();

    public static bool TryLimitLevelUp(Character character, out string message) => Table.TryPromote(character, out message);
}

/// <summary>Access to the limit levels of characters. "Most" is the limit that the grade sets, "Max" the end of the table.</summary>
public static class CharacterLimitLevelUpTools
{
    private static CharacterLimitLevelTable Table => CharacterLimitLevelTable.Instance;

    public static int LimitLevelMax(ICharacterSnapshot? snapshot) => Table.GetLevelMax();

    public static bool IsLimitLevelMax(ICharacterSnapshot snapshot) => Table.IsLevelMax(snapshot.LimitLevel);

    public static int LimitLevelMost(ICharacterSnapshot snapshot) => Table.GetLevelMost(snapshot.Grade);

    public static bool IsLimitLevelMost(ICharacterSnapshot snapshot) => Table.IsLevelMost(snapshot.Grade, snapshot.LimitLevel);

    /// <summary>Returns whether the character's level can rise further only with a higher grade.</summary>
    public static bool IsHeldByGrade(ICharacterSnapshot snapshot) => CharacterLevelUpTools.IsLevelMost(snapshot) && IsLimitLevelMost(snapshot) && !IsLimitLevelMax(snapshot);

    public static bool GetLimitLevelUpCurrency(ICharacterSnapshot snapshot, [NotNullWhen(true)] out Currency? currency) => Table.GetPromotionCurrency(snapshot.Race, out currency);

    public static int GetLimitLevelUpCost(ICharacterSnapshot snapshot) => Table.GetPromotionCost(snapshot.LimitLevel);

    public static bool CheckLimitLevelUpCost(ICharacterSnapshot snapshot) => Table.CheckPromotionCost(snapshot.Race, snapshot.LimitLevel);

    public static bool CanLimitLevelUp(ICharacterSnapshot snapshot) => Table.CanPromote(snapshot.Race, snapshot.Grade, snapshot.LimitLevel);

    /// <summary>Returns whether the character has reached its highest level and the player can pay for the next limit level.</summary>
    public static bool IsWaiting(ICharacterSnapshot snapshot) => CharacterLevelUpTools.IsLevelMost(snapshot) && CanLimitLevelUp(snapshot);

    public static string LimitLevelMaxMessageKey(Character? character) => Table.GetLevelMaxMessageKey();

    public static string LimitLevelMostMessageKey(Character? character) => Table.GetLevelMostMessageKey();

    public static bool TryLimitLevelUp(Character character, out string message) => Table.TryPromote(character, out message);
}

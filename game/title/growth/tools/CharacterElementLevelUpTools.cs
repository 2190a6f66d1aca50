/// <summary>
/// Access to the element levels of characters. "Most" is the limit that the grade sets, "Max" the end of the table. The number of attempts
/// is limited, too.
/// </summary>
public static class CharacterElementLevelUpTools
{
    /// <summary>
    /// Fetches the instance anew at each access instead of keeping it in a field, so the methods
    /// here hold no state of their own.
    /// </summary>
    private static CharacterElementLevelTable Table => CharacterElementLevelTable.Instance;

    /// <summary>
    /// The snapshot isn't read, so null gives the same result: the end of the table is the same for
    /// all characters.
    /// </summary>
    public static int ElementLevelMax(ICharacterSnapshot? snapshot) => Table.GetLevelMax();

    public static bool IsElementLevelMax(ICharacterSnapshot snapshot) => Table.IsLevelMax(snapshot.ElementLevel);

    public static int ElementLevelMost(ICharacterSnapshot snapshot) => Table.GetLevelMost(snapshot.Grade);

    /// <summary>
    /// The level goes before the grade here, while the limit level table takes the grade first.
    /// Keep the order when copying a call, because swapped numbers can still compile.
    /// </summary>
    public static bool IsElementLevelMost(ICharacterSnapshot snapshot) => Table.IsLevelMost(snapshot.ElementLevel, snapshot.Grade);

    public static int ElementLevelUpTryCountMax(ICharacterSnapshot? snapshot) => Table.GetTryCountMax();

    public static bool IsElementLevelUpTryCountMax(ICharacterSnapshot snapshot) => Table.IsTryCountMax(snapshot.ElementLevelUpTryCount);

    public static bool GetElementLevelUpCurrency(ICharacterSnapshot snapshot, [NotNullWhen(true)] out Currency? currency) => Table.GetPromotionCurrency(snapshot.Element, out currency);

    /// <summary>
    /// The price follows the number of attempts, not the level: a character at level 2 with 5
    /// attempts behind it pays the price looked up for 5.
    /// </summary>
    public static int GetElementLevelUpCost(ICharacterSnapshot snapshot) => Table.GetPromotionCost(snapshot.ElementLevelUpTryCount);

    public static bool CheckElementLevelUpCost(ICharacterSnapshot snapshot) => Table.CheckPromotionCost(snapshot.Element, snapshot.ElementLevel, snapshot.ElementLevelUpTryCount);

    /// <summary>
    /// Passes the grade as well, which CheckElementLevelUpCost doesn't, so that the limit set by
    /// the grade can count along with the price.
    /// </summary>
    public static bool CanElementLevelUp(ICharacterSnapshot snapshot) => Table.CanPromote(snapshot.Element, snapshot.ElementLevel, snapshot.Grade, snapshot.ElementLevelUpTryCount);

    /// <summary>
    /// Depends on nothing in the character, so null is allowed. Whether the character can be reset
    /// is a separate question, which CanResetElementLevel answers from the level.
    /// </summary>
    public static bool CheckEnoughResetElementLevelCost(ICharacterSnapshot? snapshot) => Table.CheckEnoughResetCost();

    public static bool CanResetElementLevel(ICharacterSnapshot snapshot) => Table.CanReset(snapshot.ElementLevel);

    public static string ElementHasNoLevelMessageKey(Character? character) => Table.GetHasNoLevelMessageKey();

    public static string ElementLevelMaxMessageKey(Character? character) => Table.GetLevelMaxMessageKey();

    public static string ElementLevelMostMessageKey(Character? character) => Table.GetLevelMostMessageKey();

    public static string ElementLevelUpTryCountMaxMessageKey(Character? character) => Table.GetTryCountMaxMessageKey();

    public static bool TryElementLevelUp(Character character, out string message) => Table.TryPromote(character, out message);

    public static bool TryResetElementLevel(Character character, out string message) => Table.TryReset(character, out message);
}

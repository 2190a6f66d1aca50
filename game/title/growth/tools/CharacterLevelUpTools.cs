/// <summary>Access to the levels of characters. "Most" is the limit that the limit level sets, "Max" the end of the table.</summary>
public static class CharacterLevelUpTools
{
    private static CharacterLevelTable Table => CharacterLevelTable.Instance;

    public static int LevelMax(ICharacterSnapshot? snapshot) => Table.GetLevelMax();

    public static bool IsLevelMax(ICharacterSnapshot snapshot) => Table.IsLevelMax(snapshot.Level);

    /// <summary>
    /// The limit follows from the limit level, not from the grade. The grade acts indirectly, by
    /// bounding the limit level.
    /// </summary>
    public static int LevelMost(ICharacterSnapshot snapshot) => Table.GetLevelMost(snapshot.LimitLevel);

    /// <summary>Returns the highest level that another limit level would allow.</summary>
    public static int LevelMost(ICharacterSnapshot? snapshot, int limitLevel) => Table.GetLevelMost(limitLevel);

    /// <summary>
    /// CharacterLimitLevelUpTools builds on this result: a character at this limit either waits for
    /// a limit level or, if that is exhausted too, is held by its grade.
    /// </summary>
    public static bool IsLevelMost(ICharacterSnapshot snapshot) => Table.IsLevelMost(snapshot.Level, snapshot.LimitLevel);

    public static bool GetLevelUpCurrency(ICharacterSnapshot? snapshot, [NotNullWhen(true)] out Currency? currency) => Table.GetPromotionCurrency(out currency);

    /// <summary>
    /// The current level selects the price, so the result changes after each level gained and
    /// mustn't be kept across a level-up.
    /// </summary>
    public static int GetLevelUpCost(ICharacterSnapshot snapshot) => Table.GetPromotionCost(snapshot.Level);

    public static bool CheckLevelUpCost(ICharacterSnapshot snapshot, out string message) => Table.CheckPromotionCost(snapshot.Level, out message);

    /// <summary>
    /// Unlike CheckLevelUpCost, this passes the limit level too, so a character with enough
    /// currency can still be refused because of its limit.
    /// </summary>
    public static bool CanLevelUp(ICharacterSnapshot snapshot, out string message) => Table.CanPromote(snapshot.Level, snapshot.LimitLevel, out message);

    public static bool GetLevelRefundCurrency(ICharacterSnapshot? snapshot, [NotNullWhen(true)] out Currency? currency) => Table.GetRefundCurrency(out currency);

    /// <summary>
    /// The price of a refund doesn't depend on the level or the character, so the snapshot may be
    /// null. What the player gets back does depend on the level, see GetLevelRefundAmount.
    /// </summary>
    public static int GetLevelRefundCost(ICharacterSnapshot? snapshot) => Table.GetRefundCost();

    public static bool CheckLevelRefundCost(ICharacterSnapshot? snapshot) => Table.CheckRefundCost();

    /// <summary>
    /// Judges by the level alone. The price of the refund has its own check in
    /// CheckLevelRefundCost.
    /// </summary>
    public static bool CanLevelRefund(ICharacterSnapshot snapshot) => Table.CanRefund(snapshot.Level);

    public static int GetLevelRefundAmount(ICharacterSnapshot snapshot) => Table.GetRefundAmount(snapshot.Level);

    public static string HasNoLevelMessageKey(Character? character) => Table.GetNoLevelsMessageKey();

    public static string LevelMaxMessageKey(Character? character) => Table.GetLevelMaxMessageKey();

    public static string LevelMostMessageKey(Character? character) => Table.GetLevelMostMessageKey();

    public static bool TryLevelUp(Character character, out string message) => Table.TryPromote(character, out message);

    public static bool TryLevelUpAsMuch(Character character, int max, out int amount) => Table.TryPromoteAsMuch(character, max, out amount);

    /// <summary>
    /// Takes the same arguments as TryLevelUpAsMuch, so a caller can show price and number of
    /// levels before the player confirms. One number is enough for the price, since character
    /// levels cost a single currency; items need a pair.
    /// </summary>
    public static int GetLevelUpCostAsMuch(Character character, int max, out int amount) => Table.GetPromotionCostAsMuch(character, max, out amount);

    public static bool TryLevelRefund(Character character, out string message) => Table.TryRefund(character, out message);
}

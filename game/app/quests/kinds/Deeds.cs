/*
 * Turns game messages into quest progress. A quest calls one of these extension methods from its
 * OnInitialize, which registers a function through the quest's Count. For each message that
 * function returns the amount to add, or NotMeant if the message doesn't concern the quest. Quests
 * with a single goal and endless ones thus share the same rules.
 */
namespace Stellan.Alpha;

/// <summary>
/// Methods that count the player's actions for quests. Most actions have two kinds of quests: one with a single goal, and an endless one.
/// </summary>
internal static class Deeds
{
    /// <summary>
    /// Negative, so it stays distinct from a real amount of 0. Some quest classes write -1
    /// themselves, so a change here must be made there too.
    /// </summary>
    private const int NotMeant = -1;

    public static void CountKills(this AbstractQuest quest) => quest.Count<PlayerCharacterKillEvent>(static _ => 1);

    /// <summary>
    /// One message can carry several levels: a change of 3 adds 3, while 0 or a loss gives
    /// NotMeant.
    /// </summary>
    public static void CountLevels(this AbstractQuest quest) => quest.Count<CharacterLevelChangedEvent>(static e => e.LevelChangedAmount >= 1 ? e.LevelChangedAmount : NotMeant);

    public static void CountSummons(this AbstractQuest quest) => quest.Count<CharacterSummonedEvent>(static _ => 1);

    public static void CountSummons(this AbstractQuest quest, int grade) => quest.Count<CharacterSummonedEvent>(e => If(e.CharacterGrade == grade));

    /// <summary>
    /// Each type listens to its own message. A type without a case registers nothing, so the quest
    /// gets no progress from here.
    /// </summary>
    public static void CountUpgrades(this AbstractQuest quest, CharacterUpgradeType type)
    {
        switch (type)
        {
            case CharacterUpgradeType.GradeLevel:
                quest.Count<CharacterUpgradeEvent>(static _ => 1);
                break;
            case CharacterUpgradeType.SkillLevel:
                quest.Count<CharacterSkillLevelUpEvent>(static _ => 1);
                break;
            case CharacterUpgradeType.LimitLevel:
                quest.Count<CharacterLimitLevelUpEvent>(static _ => 1);
                break;
            case CharacterUpgradeType.ElementLevel:
                // The same message is sent when levels are taken back.
                quest.Count<CharacterElementLevelUpEvent>(static e => If(e.ElementalLevelUpAmount > 0));
                break;
        }
    }

    public static void CountItemLevels(this AbstractQuest quest, ItemCategory category) =>
        quest.Count<ItemLevelUpEvent>(e => e.levelUpAmount >= 1 && e.itemCategory == category ? e.levelUpAmount : NotMeant);

    public static void CountItemSummons(this AbstractQuest quest, ItemCategory category) => quest.Count<ItemSummonedEvent>(e => If(CategoryOf(e.ItemId) == category));

    public static void CountItemSummons(this AbstractQuest quest, ItemCategory category, int grade) =>
        quest.Count<ItemSummonedEvent>(e => If(e.ItemGrade == grade && CategoryOf(e.ItemId) == category));

    public static void CountItemUpgrades(this AbstractQuest quest, ItemUpgradeType type)
    {
        switch (type)
        {
            case ItemUpgradeType.GradeLevel:
                quest.Count<ItemUpgradeEvent>(static _ => 1);
                break;
            case ItemUpgradeType.LimitLevel:
                quest.Count<ItemLimitLevelUpEvent>(static _ => 1);
                break;
            case ItemUpgradeType.Option:
                quest.Count<ItemOptionChangedEvent>(static _ => 1);
                break;
        }
    }

    /// <summary>
    /// Spending arrives as a negative change, so the sign is flipped: -50 adds 50, +50 gives
    /// NotMeant, and 0 adds 0.
    /// </summary>
    public static void CountSpending(this AbstractQuest quest, CurrencyDefinition currency)
    {
        string id = currency.Id;
        quest.Count<CurrencyAmountChangedEvent>(e => e.CurrencyId == id && e.Change <= 0 ? -e.Change : NotMeant);
    }

    public static int If(bool isMeant) => isMeant ? 1 : NotMeant;

    /// <summary>
    /// Gives null for an unknown item, which equals no category, so such a message ends as
    /// NotMeant.
    /// </summary>
    private static ItemCategory? CategoryOf(string itemId) => ItemFactory.Instance.Definitions.GetValueOrDefault(itemId)?.category;
}

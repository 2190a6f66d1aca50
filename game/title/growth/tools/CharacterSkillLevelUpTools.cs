/// <summary>Access to the levels of skills. "Most" is the limit that the grade sets, "Max" the end of the table.</summary>
public static class CharacterSkillLevelUpTools
{
    private static CharacterSkillLevelTable Table => CharacterSkillLevelTable.Instance;

    public static bool IsSkillLevelMax(ICharacterSnapshot snapshot, int skillIndex) => Table.IsLevelMaxBySkillIndex(snapshot, skillIndex);

    public static bool IsSkillLevelMost(ICharacterSnapshot snapshot, int skillIndex) => Table.IsLevelMostBySkillIndex(snapshot, skillIndex);

    public static bool GetSkillLevelUpCurrency(ICharacterSnapshot snapshot, [NotNullWhen(true)] out Currency? currency) => Table.GetPromotionCurrency(snapshot, out currency);

    public static int GetSkillLevelUpCostBySkillIndex(ICharacterSnapshot snapshot, int skillIndex) => Table.GetPromotionCostBySkillIndex(snapshot, skillIndex);

    public static int GetSkillLevelUpCostBySkillLevel(ICharacterSnapshot snapshot, int skillLevel) => Table.GetPromotionCostBySkillLevel(snapshot, skillLevel);

    public static bool CheckSkillLevelUpCostBySkillIndex(ICharacterSnapshot snapshot, int skillIndex) => Table.CheckPromotionCostBySkillIndex(snapshot, skillIndex);

    public static bool CheckSkillLevelUpCostBySkillLevel(ICharacterSnapshot snapshot, int skillLevel) => Table.CheckPromotionCostBySkillLevel(snapshot, skillLevel);

    public static bool CanSkillLevelUpBySkillIndex(ICharacterSnapshot snapshot, int skillIndex) => Table.CanPromoteBySkillIndex(snapshot, skillIndex);

    public static bool CanSkillLevelUpBySkillLevel(ICharacterSnapshot snapshot, int skillLevel) => Table.CanPromoteBySkillLevel(snapshot, skillLevel);

    public static string SkillLevelMaxMessageKey(Skill? skill) => Table.GetLevelMaxMessageKey();

    public static string SkillLevelMostMessageKey(Skill? skill) => Table.GetLevelMostMessageKey();

    /// <summary>Returns whether one of the character's skills has the highest level.</summary>
    public static bool IsSkillLevelMax(Character character) => Table.IsLevelMax(character);

    /// <summary>Returns whether one of the character's skills has the highest level that the grade allows.</summary>
    public static bool IsSkillLevelMost(Character character) => Table.IsLevelMost(character);

    /// <summary>Returns whether one of the character's skills can be raised.</summary>
    public static bool CanSkillLevelUp(Character character) => Table.CanPromote(character);

    public static bool TrySkillLevelUp(Character character, int skillIndex, out string message) => Table.TryPromote(character, skillIndex, out message);
}

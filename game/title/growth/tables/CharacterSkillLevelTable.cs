namespace Wendmoor.Fablewick.FactoryTypeHelpers;

/// <summary>Prices of skill levels, which are the same for all skills. The character's grade determines how high they can rise.</summary>
public sealed class CharacterSkillLevelTable : LevelTable<CharacterSkillLevelTable, CharacterSkillLevelTableRow>
{
    /// <summary>Currencies with which the characters of each job pay.</summary>
    [Authored] public CharacterSkillLevelUpCurrencyData[] currencies = [];

    /// <summary>Text key of the message at the highest level.</summary>
    [Authored] public string levelMaxMessageKey = "System.Skill.LevelMax";

    /// <summary>Text key of the message at the highest level that the grade allows.</summary>
    [Authored] public string levelMostMessageKey = "System.Skill.LevelMost";

    /// <summary>Ids of the currencies by the ids of the jobs.</summary>
    public IReadOnlyDictionary<string, string> Currencies { get; private set; } = new Dictionary<string, string>();

    public string GetLevelMaxMessageKey() => levelMaxMessageKey;

    public string GetLevelMostMessageKey() => levelMostMessageKey;

    public int GetLevelMost(ICharacterSnapshot snapshot) => CharacterGradeTable.Instance.GetSkillLevelLimit(snapshot.Grade);

    public bool IsLevelMaxBySkillIndex(ICharacterSnapshot snapshot, int skillIndex) => IsLevelMaxBySkillLevel(snapshot, snapshot.SkillLevels[skillIndex]);

    public bool IsLevelMaxBySkillLevel(ICharacterSnapshot snapshot, int skillLevel) => IsLevelMax(skillLevel);

    public bool IsLevelMostBySkillIndex(ICharacterSnapshot snapshot, int skillIndex) => IsLevelMostBySkillLevel(snapshot, snapshot.SkillLevels[skillIndex]);

    public bool IsLevelMostBySkillLevel(ICharacterSnapshot snapshot, int skillLevel) => skillLevel >= GetLevelMost(snapshot);

    /// <summary>Returns whether one of the character's skills has the highest level.</summary>
    public bool IsLevelMax(Character character) => character.SkillLevels.Any(IsLevelMax);

    /// <summary>Returns whether one of the character's skills has the highest level that the grade allows.</summary>
    public bool IsLevelMost(Character character) => character.SkillLevels.Any(l => IsLevelMostBySkillLevel(character, l));

    public bool GetPromotionCurrency(ICharacterSnapshot snapshot, [NotNullWhen(true)] out Currency? currency) =>
        Payment.TryFindCurrency(Currencies.GetValueOrDefault(snapshot.Job?.Id ?? ""), out currency);

    public int GetPromotionCostBySkillIndex(ICharacterSnapshot snapshot, int skillIndex) => GetPromotionCostBySkillLevel(snapshot, snapshot.SkillLevels[skillIndex]);

    public int GetPromotionCostBySkillLevel(ICharacterSnapshot snapshot, int skillLevel) => SheetObjects[skillLevel].PromotionCost;

    public bool CheckPromotionCostBySkillIndex(ICharacterSnapshot snapshot, int skillIndex) => CheckPromotionCostBySkillLevel(snapshot, snapshot.SkillLevels[skillIndex]);

    /// <summary>Returns whether the player can pay for a level. A level without a price can't be bought.</summary>
    public bool CheckPromotionCostBySkillLevel(ICharacterSnapshot snapshot, int skillLevel) =>
        GetPromotionCurrency(snapshot, out var currency) && GetPromotionCostBySkillLevel(snapshot, skillLevel) is >= 1 and var cost && CurrencyTools.IsConsumable(currency, cost);

    public bool CanPromoteBySkillIndex(ICharacterSnapshot snapshot, int skillIndex) => CanPromoteBySkillLevel(snapshot, snapshot.SkillLevels[skillIndex]);

    public bool CanPromoteBySkillLevel(ICharacterSnapshot snapshot, int skillLevel) =>
        !IsLevelMostBySkillLevel(snapshot, skillLevel) && CheckPromotionCostBySkillLevel(snapshot, skillLevel);

    /// <summary>Returns whether one of the character's skills can be raised.</summary>
    public bool CanPromote(Character character) => character.SkillLevels.Any(l => CanPromoteBySkillLevel(character, l));

    public bool TryPromote(Character character, int skillIndex, out string message)
    {
        var skill = character.Skills[skillIndex];
        int level = character.SkillLevels[skillIndex];
        if (!GetPromotionCurrency(character, out var currency))
            throw new InvalidOperationException($"[CharacterSkillLevelTable.TryPromote] promotion currency not found; character = {character.Id}, skill = {skill.Id}");
        if (IsLevelMostBySkillLevel(character, level))
        {
            message = CharacterGradeTable.Instance.GetGradeTooLowMessageKey(character, levelMostMessageKey);
            return false;
        }
        if (!Payment.TryPay(out message, (currency, GetPromotionCostBySkillLevel(character, level)))) return false;
        character.SkillLevelUp(skillIndex);
        return true;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Currencies = currencies.ToDictionary(static c => c.job.Id, static c => c.currency.Id, StringComparer.Ordinal);
    }
}

/// <summary>The currency for the characters of one job.</summary>
public sealed class CharacterSkillLevelUpCurrencyData
{
    /// <summary>Job whose characters pay with the currency.</summary>
    [Authored(Required = true)] public Job job;

    /// <summary>Currency with which they pay.</summary>
    [Authored(Required = true)] public CurrencyDefinition currency;
}

public sealed class CharacterSkillLevelTableRow
{
    public int PromotionCost;
}

namespace Wendmoor.Fablewick.FactoryTypeHelpers;

/// <summary>What the level of a skill costs, the same for all skills. The character's grade says how far they can go.</summary>
public sealed class CharacterSkillLevelTable : LevelTable<CharacterSkillLevelTable, CharacterSkillLevelTableRow>
{
    /// <summary>What the characters of each job pay with.</summary>
    [Authored] public CharacterSkillLevelUpCurrencyData[] currencies = [];

    /// <summary>Said at the highest level.</summary>
    [Authored] public string levelMaxMessageKey = "System.Skill.LevelMax";

    /// <summary>Said at the highest level that the grade allows.</summary>
    [Authored] public string levelMostMessageKey = "System.Skill.LevelMost";

    /// <summary>The ids of currencies by those of jobs.</summary>
    public IReadOnlyDictionary<string, string> Currencies { get; private set; } = new Dictionary<string, string>();

    public string GetLevelMaxMessageKey() => levelMaxMessageKey;

    public string GetLevelMostMessageKey() => levelMostMessageKey;

    public int GetLevelMost(ICharacterSnapshot snapshot) => CharacterGradeTable.Instance.GetSkillLevelLimit(snapshot.Grade);

    public bool IsLevelMaxBySkillIndex(ICharacterSnapshot snapshot, int skillIndex) => IsLevelMaxBySkillLevel(snapshot, snapshot.SkillLevels[skillIndex]);

    public bool IsLevelMaxBySkillLevel(ICharacterSnapshot snapshot, int skillLevel) => IsLevelMax(skillLevel);

    public bool IsLevelMostBySkillIndex(ICharacterSnapshot snapshot, int skillIndex) => IsLevelMostBySkillLevel(snapshot, snapshot.SkillLevels[skillIndex]);

    public bool IsLevelMostBySkillLevel(ICharacterSnapshot snapshot, int skillLevel) => skillLevel >= GetLevelMost(snapshot);

    /// <summary>One of its skills is at the highest level.</summary>
    public bool IsLevelMax(Character character) => character.SkillLevels.Any(IsLevelMax);

    /// <summary>One of its skills is at the highest level that the grade allows.</summary>
    public bool IsLevelMost(Character character) => character.SkillLevels.Any(l => IsLevelMostBySkillLevel(character, l));

    public bool GetPromotionCurrency(ICharacterSnapshot snapshot, [NotNullWhen(true)] out Currency? currency) =>
        Payment.TryFindCurrency(Currencies.GetValueOrDefault(snapshot.Job?.Id ?? ""), out currency);

    public int GetPromotionCostBySkillIndex(ICharacterSnapshot snapshot, int skillIndex) => GetPromotionCostBySkillLevel(snapshot, snapshot.SkillLevels[skillIndex]);

    public int GetPromotionCostBySkillLevel(ICharacterSnapshot snapshot, int skillLevel) => SheetObjects[skillLevel].PromotionCost;

    public bool CheckPromotionCostBySkillIndex(ICharacterSnapshot snapshot, int skillIndex) => CheckPromotionCostBySkillLevel(snapshot, snapshot.SkillLevels[skillIndex]);

    /// <summary>A level without a price can't be bought.</summary>
    public bool CheckPromotionCostBySkillLevel(ICharacterSnapshot snapshot, int skillLevel) =>
        GetPromotionCurrency(snapshot, out var currency) && GetPromotionCostBySkillLevel(snapshot, skillLevel) is >= 1 and var cost && CurrencyTools.IsConsumable(currency, cost);

    public bool CanPromoteBySkillIndex(ICharacterSnapshot snapshot, int skillIndex) => CanPromoteBySkillLevel(snapshot, snapshot.SkillLevels[skillIndex]);

    public bool CanPromoteBySkillLevel(ICharacterSnapshot snapshot, int skillLevel) =>
        !IsLevelMostBySkillLevel(snapshot, skillLevel) && CheckPromotionCostBySkillLevel(snapshot, skillLevel);

    /// <summary>One of its skills can rise.</summary>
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

/// <summary>What a job's characters pay with.</summary>
public sealed class CharacterSkillLevelUpCurrencyData
{
    /// <summary>The job whose characters pay with it.</summary>
    [Authored(Required = true)] public Job job;

    /// <summary>What they pay with.</summary>
    [Authored(Required = true)] public CurrencyDefinition currency;
}

public sealed class CharacterSkillLevelTableRow
{
    public int PromotionCost;
}

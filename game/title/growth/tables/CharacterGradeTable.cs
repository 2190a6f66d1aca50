namespace Wendmoor.Fablewick.FactoryTypeHelpers;

/// <summary>Prices and limits of a character's grades. Each row is for one grade and one group of tiers.</summary>
public sealed class CharacterGradeTable : RowTable<CharacterGradeTable, CharacterGradeTableRow>
{
    /// <summary>Currency that pays for each grade, in addition to the character's own currency.</summary>
    [Authored(Required = true)] public CurrencyDefinition staticPromotionCurrency;

    /// <summary>Limits of each grade, starting with grade 0.</summary>
    [Authored] public CharacterGradeDefinition[] definitions = [];

    /// <summary>Text key of the message for a character without grades.</summary>
    [Authored] public string hasNoGradeMessageKey = "System.Character.HasNoGrade";

    /// <summary>Text key of the message at the highest grade.</summary>
    [Authored] public string gradeMaxMessageKey = "System.Character.GradeMax";

    /// <summary>Text key of the message for the first hero, whose grade rises only with the story.</summary>
    [Authored, TextKey] public string storyGradeMessageKey = "System.Character.GradeByStory";

    public string GetHasNoGradeMessageKey() => hasNoGradeMessageKey;

    public string GetGradeMaxMessageKey() => gradeMaxMessageKey;

    /// <summary>Returns the text key of the message when the grade doesn't allow an upgrade.</summary>
    /// <param name="character">Character that is to be upgraded.</param>
    /// <param name="usualKey">Text key for other characters, which asks for a higher grade.</param>
    public string GetGradeTooLowMessageKey(Character character, string usualKey) =>
        character.Id == SettingHub.I.Character.defaultCharacter.Id && !IsGradeMax(character.Grade) ? storyGradeMessageKey : usualKey;

    public int GetGradeMax() => definitions.Length - 1;

    public bool IsGradeMax(int grade) => grade >= GetGradeMax();

    public Sprite? GetIcon(int grade) => definitions[grade].Icon;

    public int GetLimitLevelLimit(int grade) => definitions[grade].LimitLevelLimit;

    public int GetElementLevelLimit(int grade) => definitions[grade].ElementLevelLimit;

    public int GetSkillLevelLimit(int grade) => definitions[grade].SkillLevelLimit;

    public bool GetStaticPromotionCurrency([NotNullWhen(true)] out Currency? currency) => Payment.TryFindCurrency(staticPromotionCurrency, out currency);

    /// <summary>Returns the price in the common currency, which is the same for all tiers.</summary>
    public int GetStaticPromotionCost(int grade) => FindRow(grade, null).StaticCost;

    public bool GetContextualPromotionCurrency(CharacterDefinition definition, [NotNullWhen(true)] out Currency? currency)
    {
        currency = definition.HasCurrencyEquivalent ? CurrencyFactory.Instance.Instances[definition.CurrencyEquivalent!.Id] : null;
        return currency != null;
    }

    public int GetContextualPromotionCost(CharacterDefinition definition, int grade) => FindRow(grade, definition.tier).ContextualCost;

    /// <summary>Returns the sum of the prices for this grade and all higher ones, in the character's own currency.</summary>
    public int SumContextualPromotionCosts(CharacterDefinition definition, int grade) =>
        SheetObjects.Where(r => r.Grade >= grade && r.TierGroupName == definition.tier!.groupId).Sum(static r => r.ContextualCost);

    public bool CheckStaticPromotionCost(CharacterDefinition definition, int grade) =>
        GetStaticPromotionCurrency(out var currency) && CurrencyTools.IsConsumable(currency, GetStaticPromotionCost(grade));

    public bool CheckContextualPromotionCost(CharacterDefinition definition, int grade) =>
        GetContextualPromotionCurrency(definition, out var currency) && CurrencyTools.IsConsumable(currency, GetContextualPromotionCost(definition, grade));

    public bool CheckPromotionCosts(CharacterDefinition definition, int grade) => CheckStaticPromotionCost(definition, grade) && CheckContextualPromotionCost(definition, grade);

    public bool CanPromote(CharacterDefinition definition, int grade) => !IsGradeMax(grade) && CheckPromotionCosts(definition, grade);

    public bool TryPromote(Character character, out string message)
    {
        if (IsGradeMax(character.Grade))
        {
            message = gradeMaxMessageKey;
            return false;
        }
        if (!GetStaticPromotionCurrency(out var currency)) throw NotFound("static", character);
        int staticCost = GetStaticPromotionCost(character.Grade);
        if (!Payment.Check(out message, (currency, staticCost))) return false;
        if (!GetContextualPromotionCurrency(character.Definition, out var own)) throw NotFound("contextual", character);
        if (!Payment.TryPay(out message, (currency, staticCost), (own, GetContextualPromotionCost(character.Definition, character.Grade)))) return false;
        character.GradeUp();
        return true;
    }

    /// <summary>Returns what a further copy with that grade is worth, in the character's own currency.</summary>
    public int GetSalvageAmount(int grade, Tier tier) => FindRow(grade, tier).SalvageAmount;

    private static InvalidOperationException NotFound(string kind, Character character) =>
        new($"[CharacterGradeTable.TryPromote] {kind} promotion currency not found; character = {character.Id}");

    private CharacterGradeTableRow FindRow(int grade, Tier? tier) => SheetObjects.First(r => r.Grade == grade && (tier == null || r.TierGroupName == tier.groupId));
}

/// <summary>The limits of one grade.</summary>
public sealed class CharacterGradeDefinition
{
    /// <summary>Icon of the grade beside the hero.</summary>
    [Authored] public Sprite? Icon;

    /// <summary>Highest limit level at this grade.</summary>
    [Authored] public int LimitLevelLimit;

    /// <summary>Highest element level at this grade.</summary>
    [Authored] public int ElementLevelLimit;

    /// <summary>Highest level of each skill at this grade.</summary>
    [Authored] public int SkillLevelLimit;
}

public sealed class CharacterGradeTableRow
{
    public int Grade;
    public string TierGroupName = "";
    public int ContextualCost;
    public int StaticCost;
    public int SalvageAmount;
}

namespace Wendmoor.Fablewick.FactoryTypeHelpers;

/// <summary>
/// Prices of a character's limit levels, each of which allows further levels. The grade determines how high the limit level can rise.
/// </summary>
public sealed class CharacterLimitLevelTable : LevelTable<CharacterLimitLevelTable, CharacterLimitLevelTableRow>
{
    /// <summary>Currencies with which the characters of each race pay.</summary>
    [Authored] public CharacterLimitLevelUpCurrencyData[] currencies = [];

    /// <summary>Text key of the message at the highest limit level.</summary>
    [Authored] public string levelMaxMessageKey = "System.Character.LimitMax";

    /// <summary>Text key of the message at the highest limit level that the grade allows.</summary>
    [Authored] public string levelMostMessageKey = "System.Character.LimitMost";

    /// <summary>Ids of the currencies by the ids of the races.</summary>
    public IReadOnlyDictionary<string, string> Currencies { get; private set; } = new Dictionary<string, string>();

    public string GetLevelMaxMessageKey() => levelMaxMessageKey;

    public string GetLevelMostMessageKey() => levelMostMessageKey;

    public int GetLevelMost(int grade) => CharacterGradeTable.Instance.GetLimitLevelLimit(grade);

    public bool IsLevelMost(int grade, int level) => level >= GetLevelMost(grade);

    public bool GetPromotionCurrency(Race? race, [NotNullWhen(true)] out Currency? currency) => Payment.TryFindCurrency(Currencies.GetValueOrDefault(race?.Id ?? ""), out currency);

    public int GetPromotionCost(int level) => SheetObjects[level].PromotionCost;

    public bool CheckPromotionCost(Race? race, int level) => GetPromotionCurrency(race, out var currency) && CurrencyTools.IsConsumable(currency, GetPromotionCost(level));

    public bool CanPromote(Race? race, int grade, int level) => !IsLevelMost(grade, level) && CheckPromotionCost(race, level);

    public bool TryPromote(Character character, out string message)
    {
        if (!GetPromotionCurrency(character.Race, out var currency))
            throw new InvalidOperationException($"[CharacterLimitLevelTable.TryPromote] promotion currency not found; character = {character.Id}");
        if (IsLevelMost(character.Grade, character.LimitLevel))
        {
            message = CharacterGradeTable.Instance.GetGradeTooLowMessageKey(character, levelMostMessageKey);
            return false;
        }
        if (!Payment.TryPay(out message, (currency, GetPromotionCost(character.LimitLevel)))) return false;
        character.LimitLevelUp();
        return true;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Currencies = currencies.ToDictionary(static c => c.race.Id, static c => c.currency.Id, StringComparer.Ordinal);
    }
}

/// <summary>The currency for the characters of one race.</summary>
public sealed class CharacterLimitLevelUpCurrencyData
{
    /// <summary>Race whose characters pay with the currency.</summary>
    [Authored(Required = true)] public Race race;

    /// <summary>Currency with which they pay.</summary>
    [Authored(Required = true)] public CurrencyDefinition currency;
}

public sealed class CharacterLimitLevelTableRow
{
    public int CharacterLevelLimit;
    public int PromotionCost;
}

namespace Wendmoor.Fablewick.FactoryTypeHelpers;

/// <summary>
/// Prices and effects of a character's bond with its element. Each attempt costs more than the previous one and can raise several levels at
/// once. The number of attempts is limited.
/// </summary>
public sealed class CharacterElementLevelTable : LevelTable<CharacterElementLevelTable, CharacterElementLevelTableRow>
{
    /// <summary>Stat that the element level raises.</summary>
    [Authored(Required = true)] public GamePropertyAsset targetProperty;

    /// <summary>Currencies with which the characters of each element pay.</summary>
    [Authored] public CharacterElementLevelUpCurrencyData[] currencies = [];

    /// <summary>Price and chances of each attempt. There are no further attempts after the last entry.</summary>
    [Authored] public CharacterElementLevelUpCostData[] costs = [];

    /// <summary>Whether it costs something to reset the element level.</summary>
    [Authored] public bool hasResetCost;

    /// <summary>Currency that pays for a reset. Counts only with hasResetCost.</summary>
    [Authored] public CurrencyDefinition? resetCurrency;

    /// <summary>Price of a reset.</summary>
    [Authored(Min = 0)] public int resetCost;

    /// <summary>Text key of the message when there is nothing to reset.</summary>
    [Authored] public string hasNoLevelMessageKey = "System.Character.ElementHasNoLevel";

    /// <summary>Text key of the message at the highest level.</summary>
    [Authored] public string levelMaxMessageKey = "System.Character.ElementLevelMax";

    /// <summary>Text key of the message at the highest level that the grade allows.</summary>
    [Authored] public string levelMostMessageKey = "System.Character.ElementLevelMost";

    /// <summary>Text key of the message when there are no attempts left.</summary>
    [Authored] public string tryCountMaxMessageKey = "System.Character.ElementLevelUpTryCountMax";

    /// <summary>Text key for the title of the question before a reset.</summary>
    [Authored] public string levelResetTitleKey = "System.Character.ElementLevelResetTitle";

    /// <summary>Text key of the question before a reset.</summary>
    [Authored] public string levelResetMessageKey = "System.Character.ElementLevelResetMessage";

    public GamePropertyAsset TargetProperty => targetProperty;

    /// <summary>Ids of the currencies by the ids of the elements.</summary>
    public IReadOnlyDictionary<string, string> Currencies { get; private set; } = new Dictionary<string, string>();

    public string GetHasNoLevelMessageKey() => hasNoLevelMessageKey;

    public string GetLevelMaxMessageKey() => levelMaxMessageKey;

    public string GetLevelMostMessageKey() => levelMostMessageKey;

    public string GetTryCountMaxMessageKey() => tryCountMaxMessageKey;

    public string GetLevelResetTitleKey() => levelResetTitleKey;

    public string GetLevelResetMessageKey() => levelResetMessageKey;

    public int GetLevelMost(int grade) => CharacterGradeTable.Instance.GetElementLevelLimit(grade);

    public bool IsLevelMost(int level, int grade) => level >= GetLevelMost(grade);

    public int GetTryCountMax() => costs.Length;

    public bool IsTryCountMax(int tryCount) => tryCount >= costs.Length;

    public bool GetPromotionCurrency(Element? element, [NotNullWhen(true)] out Currency? currency) => Payment.TryFindCurrency(Currencies.GetValueOrDefault(element?.Id ?? ""), out currency);

    public int GetPromotionCost(int tryCount) => GetEntry(tryCount).PromotionCost;

    public IReadOnlyList<CharacterElementLevelUpChanceData> GetPromotionChances(int tryCount) => GetEntry(tryCount).Chances;

    public bool CheckPromotionCost(Element? element, int level, int tryCount) =>
        GetPromotionCurrency(element, out var currency) && CurrencyTools.IsConsumable(currency, GetPromotionCost(tryCount));

    public bool CanPromote(Element? element, int level, int grade, int tryCount) =>
        !IsLevelMost(level, grade) && !IsTryCountMax(tryCount) && CheckPromotionCost(element, level, tryCount);

    /// <summary>Makes one attempt. It counts whatever its result is.</summary>
    public bool TryPromote(Character character, out string message)
    {
        if (!GetPromotionCurrency(character.Element, out var currency)) throw NotFound(nameof(TryPromote), "promotion", character);
        int tryCount = character.ElementLevelUpTryCount;
        message = FindRefusal(character);
        if (message != "" || !Payment.TryPay(out message, (currency, GetPromotionCost(tryCount)))) return false;
        int level = Math.Clamp(character.ElementLevel + Draw(GetPromotionChances(tryCount)), 0, GetLevelMost(character.Grade));
        character.AddElementLevelUpTryCount();
        character.ElementLevelUp(level - character.ElementLevel);
        return true;
    }

    public bool GetResetCurrency([NotNullWhen(true)] out Currency? currency) => Payment.TryFindCurrency(hasResetCost ? resetCurrency : null, out currency);

    public int GetResetCost() => hasResetCost ? resetCost : 0;

    public bool CheckEnoughResetCost() => !hasResetCost || GetResetCurrency(out var currency) && CurrencyTools.IsConsumable(currency, resetCost);

    public bool CanReset(int level) => level >= 1 && CheckEnoughResetCost();

    /// <summary>Resets the level and the number of attempts to 0. Nothing is refunded.</summary>
    public bool TryReset(Character character, out string message)
    {
        if (character.ElementLevel < 1)
        {
            message = hasNoLevelMessageKey;
            return false;
        }
        message = "";
        if (hasResetCost)
        {
            if (!GetResetCurrency(out var currency)) throw NotFound(nameof(TryReset), "reset", character);
            if (!Payment.TryPay(out message, (currency, resetCost))) return false;
        }
        character.SetElementLevelTryCount(0);
        character.SetElementLevel(0);
        return true;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Currencies = currencies.ToDictionary(static c => c.element.Id, static c => c.currency.Id, StringComparer.Ordinal);
    }

    /// <summary>Returns the text key of the reason why the character can't make an attempt; empty for none.</summary>
    private string FindRefusal(Character character)
    {
        if (IsLevelMax(character.ElementLevel)) return levelMaxMessageKey;
        if (IsLevelMost(character.ElementLevel, character.Grade)) return CharacterGradeTable.Instance.GetGradeTooLowMessageKey(character, levelMostMessageKey);
        return IsTryCountMax(character.ElementLevelUpTryCount) ? tryCountMaxMessageKey : "";
    }

    private static int Draw(IReadOnlyList<CharacterElementLevelUpChanceData> chances)
    {
        float drawn = Chance.Float(), sum = 0;
        foreach (var chance in chances)
            if ((sum += chance.Chance) >= drawn) return chance.LevelUpAmount + 1;
        return 1;
    }

    private static InvalidOperationException NotFound(string operation, string kind, Character character) =>
        new($"[CharacterElementLevelTable.{operation}] {kind} currency not found; character = {character.Id}");

    private CharacterElementLevelUpCostData GetEntry(int tryCount) => costs[Math.Min(tryCount, costs.Length - 1)];
}

/// <summary>The currency for the characters of one element.</summary>
public sealed class CharacterElementLevelUpCurrencyData
{
    /// <summary>Element whose characters pay with the currency.</summary>
    [Authored(Required = true)] public Element element;

    /// <summary>Currency with which they pay.</summary>
    [Authored(Required = true)] public CurrencyDefinition currency;
}

/// <summary>One attempt to raise the element level.</summary>
public sealed class CharacterElementLevelUpCostData
{
    /// <summary>Price of the attempt, whatever its result is.</summary>
    [Authored(Min = 0)] public int PromotionCost;

    /// <summary>Possible results with their chances. The remaining chance is for a single level.</summary>
    [Authored] public CharacterElementLevelUpChanceData[] Chances = [];
}

/// <summary>One possible result of an attempt.</summary>
public sealed class CharacterElementLevelUpChanceData
{
    /// <summary>Number of levels that the result adds to the first one.</summary>
    [Authored(Min = 0)] public int LevelUpAmount;

    /// <summary>Chance of the result.</summary>
    [Authored(Min = 0, Max = 1)] public float Chance;
}

public sealed class CharacterElementLevelTableRow
{
    public int BoostAmount;
}

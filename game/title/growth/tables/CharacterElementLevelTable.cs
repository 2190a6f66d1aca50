namespace Wendmoor.Fablewick.FactoryTypeHelpers;

/// <summary>
/// What the bond of a character with its element costs and gives. Each attempt costs more than the one before and may
/// bring several levels at once; attempts are limited.
/// </summary>
public sealed class CharacterElementLevelTable : LevelTable<CharacterElementLevelTable, CharacterElementLevelTableRow>
{
    /// <summary>The stat that it raises.</summary>
    [Authored(Required = true)] public GamePropertyAsset targetProperty;

    /// <summary>What the characters of each element pay with.</summary>
    [Authored] public CharacterElementLevelUpCurrencyData[] currencies = [];

    /// <summary>One for each attempt; there are no more than these.</summary>
    [Authored] public CharacterElementLevelUpCostData[] costs = [];

    /// <summary>Taking all levels of an element back costs something.</summary>
    [Authored] public bool hasResetCost;

    /// <summary>What taking them back costs; counts only with hasResetCost.</summary>
    [Authored] public CurrencyDefinition? resetCurrency;

    /// <summary>The price of beginning anew.</summary>
    [Authored(Min = 0)] public int resetCost;

    /// <summary>Said when there is nothing to begin anew.</summary>
    [Authored] public string hasNoLevelMessageKey = "System.Character.ElementHasNoLevel";

    /// <summary>Said at the highest level.</summary>
    [Authored] public string levelMaxMessageKey = "System.Character.ElementLevelMax";

    /// <summary>Said at the highest level that the grade allows.</summary>
    [Authored] public string levelMostMessageKey = "System.Character.ElementLevelMost";

    /// <summary>Said when no attempt is left.</summary>
    [Authored] public string tryCountMaxMessageKey = "System.Character.ElementLevelUpTryCountMax";

    /// <summary>The title of the question before beginning anew.</summary>
    [Authored] public string levelResetTitleKey = "System.Character.ElementLevelResetTitle";

    /// <summary>The question before beginning anew.</summary>
    [Authored] public string levelResetMessageKey = "System.Character.ElementLevelResetMessage";

    public GamePropertyAsset TargetProperty => targetProperty;

    /// <summary>The ids of currencies by those of elements.</summary>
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

    /// <summary>One attempt, which counts whatever it brings.</summary>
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

    /// <summary>Levels and attempts begin at 0 again. Nothing is paid back.</summary>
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

    /// <summary>"" when there is none.</summary>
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

/// <summary>What an element's characters pay with.</summary>
public sealed class CharacterElementLevelUpCurrencyData
{
    /// <summary>The element whose characters pay with it.</summary>
    [Authored(Required = true)] public Element element;

    /// <summary>What they pay with.</summary>
    [Authored(Required = true)] public CurrencyDefinition currency;
}

/// <summary>One attempt.</summary>
public sealed class CharacterElementLevelUpCostData
{
    /// <summary>What the attempt costs, whether or not it succeeds.</summary>
    [Authored(Min = 0)] public int PromotionCost;

    /// <summary>What it can bring; one level for the rest.</summary>
    [Authored] public CharacterElementLevelUpChanceData[] Chances = [];
}

/// <summary>One outcome.</summary>
public sealed class CharacterElementLevelUpChanceData
{
    /// <summary>How many levels the attempt may bring beyond the first.</summary>
    [Authored(Min = 0)] public int LevelUpAmount;

    /// <summary>How often: 0 to 1.</summary>
    [Authored(Min = 0, Max = 1)] public float Chance;
}

public sealed class CharacterElementLevelTableRow
{
    public int BoostAmount;
}

namespace Wendmoor.Fablewick.FactoryTypeHelpers;

/// <summary>What the level of a character costs. Its limit level says how far it can go.</summary>
public sealed class CharacterLevelTable : LevelTable<CharacterLevelTable, CharacterLevelTableRow>
{
    /// <summary>What every character's levels are paid with.</summary>
    [Authored(Required = true)] public CurrencyDefinition promotionCurrency;

    /// <summary>Pays for taking all levels back.</summary>
    [Authored(Required = true)] public CurrencyDefinition refundCurrency;

    /// <summary>The price of taking all levels back.</summary>
    [Authored(Min = 0)] public int refundCost;

    /// <summary>Said when there is no level to take back.</summary>
    [Authored] public string hasNoLevelsMessageKey = "System.Character.HasNoLevel";

    /// <summary>Said at the highest level.</summary>
    [Authored] public string levelMaxMessageKey = "System.Character.LevelMax";

    /// <summary>Said at the highest level that the limit level allows.</summary>
    [Authored] public string levelMostMessageKey = "System.Character.LevelMost";

    public string GetNoLevelsMessageKey() => hasNoLevelsMessageKey;

    public string GetLevelMaxMessageKey() => levelMaxMessageKey;

    public string GetLevelMostMessageKey() => levelMostMessageKey;

    public int GetLevelMost(int limitLevel) => CharacterLimitLevelTable.Instance.GetNearestRow(limitLevel).CharacterLevelLimit;

    public bool IsLevelMost(int level, int limitLevel) => level >= GetLevelMost(limitLevel);

    public bool GetPromotionCurrency([NotNullWhen(true)] out Currency? currency) => Payment.TryFindCurrency(promotionCurrency, out currency);

    public int GetPromotionCost(int level) => SheetObjects[level].PromotionCost;

    public bool CheckPromotionCost(int level, out string message)
    {
        if (GetPromotionCurrency(out var currency)) return Payment.Check(out message, (currency, GetPromotionCost(level)));
        message = "[CharacterLevelTable.CheckPromotionCost] promotion currency not found";
        return false;
    }

    public bool CanPromote(int level, int limitLevel, out string message)
    {
        message = IsLevelMax(level) ? levelMaxMessageKey : IsLevelMost(level, limitLevel) ? levelMostMessageKey : "";
        return message == "" && CheckPromotionCost(level, out message);
    }

    public bool GetRefundCurrency([NotNullWhen(true)] out Currency? currency) => Payment.TryFindCurrency(refundCurrency, out currency);

    public int GetRefundCost() => refundCost;

    public bool CheckRefundCost() => GetRefundCurrency(out var currency) && CurrencyTools.IsConsumable(currency, refundCost);

    public bool CanRefund(int level) => level >= 1 && CheckRefundCost();

    public int GetRefundAmount(int level) => GetPromotionCurrency(out _) ? Payment.SumCosts(level, GetPromotionCost) : 0;

    public bool TryPromote(Character character, out string message)
    {
        var currency = GetCurrency(character);
        if (IsLevelMost(character.Level, character.LimitLevel))
        {
            message = levelMostMessageKey;
            return false;
        }
        if (!Payment.TryPay(out message, (currency, GetPromotionCost(character.Level)))) return false;
        character.LevelUp();
        return true;
    }

    /// <summary>One payment for all of them. Also without any the level is announced again.</summary>
    public bool TryPromoteAsMuch(Character character, int max, out int amount)
    {
        amount = Payment.PayLevels(character.Level, GetLevelMost(character.LimitLevel), max, (GetCurrency(character), GetPromotionCost));
        character.LevelUp(amount);
        return true;
    }

    /// <summary>What that would cost now, and how many levels it would bring.</summary>
    public int GetPromotionCostAsMuch(Character character, int max, out int amount)
    {
        Span<long> total = stackalloc long[1];
        amount = Payment.CountLevels(character.Level, GetLevelMost(character.LimitLevel), max, total, (GetCurrency(character), GetPromotionCost));
        return (int)total[0];
    }

    /// <summary>Takes all levels back for what they have cost.</summary>
    public bool TryRefund(Character character, out string message)
    {
        if (!GetRefundCurrency(out var fee)) throw new InvalidOperationException($"[CharacterLevelTable.TryRefund] currency not found; character = {character.Id}");
        if (!character.HasAnyLevels())
        {
            message = hasNoLevelsMessageKey;
            return false;
        }
        var currency = GetCurrency(character);
        if (!Payment.TryPay(out message, (fee, refundCost))) return false;
        WrapperExtensions.Grant(new CurrencyWrapper(currency, GetRefundAmount(character.Level)), null, null);
        character.SetLevel(0);
        return true;
    }

    private Currency GetCurrency(Character character) => GetPromotionCurrency(out var currency)
        ? currency
        : throw new InvalidOperationException($"[CharacterLevelTable.TryPromote] currency not found; character = {character.Id}");
}

public sealed class CharacterLevelTableRow
{
    public int PromotionCost;
}

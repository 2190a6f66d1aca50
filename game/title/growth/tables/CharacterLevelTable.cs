namespace Wendmoor.Fablewick.FactoryTypeHelpers;

/// <summary>Prices of a character's levels. The limit level determines how high the level can rise.</summary>
public sealed class CharacterLevelTable : LevelTable<CharacterLevelTable, CharacterLevelTableRow>
{
    /// <summary>Currency that pays for the levels of all characters.</summary>
    [Authored(Required = true)] public CurrencyDefinition promotionCurrency;

    /// <summary>Currency that pays for a refund of all levels.</summary>
    [Authored(Required = true)] public CurrencyDefinition refundCurrency;

    /// <summary>Price of a refund of all levels.</summary>
    [Authored(Min = 0)] public int refundCost;

    /// <summary>Text key of the message when there is no level to refund.</summary>
    [Authored] public string hasNoLevelsMessageKey = "System.Character.HasNoLevel";

    /// <summary>Text key of the message at the highest level.</summary>
    [Authored] public string levelMaxMessageKey = "System.Character.LevelMax";

    /// <summary>Text key of the message at the highest level that the limit level allows.</summary>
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

    /// <summary>
    /// Raises as many levels as possible with a single payment. The events of a new level are sent even if there is none.
    /// </summary>
    public bool TryPromoteAsMuch(Character character, int max, out int amount)
    {
        amount = Payment.PayLevels(character.Level, GetLevelMost(character.LimitLevel), max, (GetCurrency(character), GetPromotionCost));
        character.LevelUp(amount);
        return true;
    }

    /// <summary>Returns the current price of as many levels as possible, and their number.</summary>
    public int GetPromotionCostAsMuch(Character character, int max, out int amount)
    {
        Span<long> total = stackalloc long[1];
        amount = Payment.CountLevels(character.Level, GetLevelMost(character.LimitLevel), max, total, (GetCurrency(character), GetPromotionCost));
        return (int)total[0];
    }

    /// <summary>Resets the level to 0 and refunds what all levels have cost.</summary>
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

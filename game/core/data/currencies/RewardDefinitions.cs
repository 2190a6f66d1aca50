namespace Corvane.Halcyte.Types;

/// <summary>An authored amount of a currency.</summary>
public sealed class RewardDefinition
{
    /// <summary>Currency that is paid or charged.</summary>
    [Authored(Required = true)] public CurrencyDefinition Currency;

    /// <summary>Amount before any bonus.</summary>
    [Authored] public int AmountBase;

    /// <summary>Bonus that is added at run time; content files leave it out.</summary>
    [Authored] public int AmountBonus;

    public RewardDefinition() { }

    public RewardDefinition(RewardDefinition prototype) => (Currency, AmountBase, AmountBonus) = (prototype.Currency, prototype.AmountBase, prototype.AmountBonus);

    public RewardDefinition(string currencyId, int amountBase) : this(CurrencyFactory.Instance.Definitions[currencyId], amountBase) { }

    public RewardDefinition(CurrencyDefinition currency, int amountBase) => (Currency, AmountBase) = (currency, amountBase);

    public int AmountFiltered => Amounts.Cap((long)AmountBase + AmountBonus);

    public override string ToString() => $"{Currency.Id} = {AmountBase} + {AmountBonus}";
}

/// <summary>An authored amount that grows with a level.</summary>
public sealed class PromotableRewardDefinition
{
    /// <summary>Currency that is paid or charged.</summary>
    [Authored(Required = true)] public CurrencyDefinition currency;

    /// <summary>The amount at level 0.</summary>
    [Authored] public int amountBase;

    /// <summary>Part of the base amount that each level adds.</summary>
    [Authored] public float levelingFactor;

    public PromotableRewardDefinition() { }

    public PromotableRewardDefinition(string currencyId, int amountBase, float levelingFactor) : this(CurrencyFactory.Instance.Definitions[currencyId], amountBase, levelingFactor) { }

    public PromotableRewardDefinition(CurrencyDefinition currency, int amountBase, float levelingFactor) =>
        (this.currency, this.amountBase, this.levelingFactor) = (currency, amountBase, levelingFactor);

    /// <summary>Returns the amount at a level. The growth of one level is rounded down before it is multiplied.</summary>
    public int GetPromotedAmount(int level) => Amounts.Cap(amountBase + level * (long)MathF.Floor(levelingFactor * amountBase));
}

internal static class Amounts
{
    /// <summary>
    /// Limits an amount to what a currency can hold. Callers calculate in longs, so that an overflow can't turn a reward into a loss.
    /// </summary>
    public static int Cap(long amount) => (int)Math.Clamp(amount, -FactoryTypes.Currency.AmountMax, FactoryTypes.Currency.AmountMax);
}

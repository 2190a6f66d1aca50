namespace Corvane.Halcyte.Types;

/// <summary>An authored amount of a currency.</summary>
public sealed class RewardDefinition
{
    /// <summary>What is given or taken.</summary>
    [Authored(Required = true)] public CurrencyDefinition Currency;

    /// <summary>How much, before any bonus.</summary>
    [Authored] public int AmountBase;

    /// <summary>Added by bonuses while the game runs; files leave it out.</summary>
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
    /// <summary>What is given or taken.</summary>
    [Authored(Required = true)] public CurrencyDefinition currency;

    /// <summary>The amount at level 0.</summary>
    [Authored] public int amountBase;

    /// <summary>What each level adds, as a part of the amount.</summary>
    [Authored] public float levelingFactor;

    public PromotableRewardDefinition() { }

    public PromotableRewardDefinition(string currencyId, int amountBase, float levelingFactor) : this(CurrencyFactory.Instance.Definitions[currencyId], amountBase, levelingFactor) { }

    public PromotableRewardDefinition(CurrencyDefinition currency, int amountBase, float levelingFactor) =>
        (this.currency, this.amountBase, this.levelingFactor) = (currency, amountBase, levelingFactor);

    /// <summary>Each level's step is rounded down before it is multiplied.</summary>
    public int GetPromotedAmount(int level) => Amounts.Cap(amountBase + level * (long)MathF.Floor(levelingFactor * amountBase));
}

internal static class Amounts
{
    /// <summary>Rewards are worked out wide and can never turn into a loss.</summary>
    public static int Cap(long amount) => (int)Math.Clamp(amount, -FactoryTypes.Currency.AmountMax, FactoryTypes.Currency.AmountMax);
}

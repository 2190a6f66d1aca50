/*
 * Rewrites each victory reward as its filtered value plus a share of the slot's total damage, held
 * between a minimum and a maximum. Rewards for kills and defeats stay as they are.
 */
using Corvane.Halcyte.GameModes;

namespace Wendmoor.Fablewick;

/// <summary>Raises the reward for a victory by the damage that the party has dealt.</summary>
public sealed class FablewickGoldDungeonRewardFormula_20250218 : AbstractRewardFilerAsset
{
    /// <summary>Amount for each point of damage.</summary>
    [Authored] public float victoryRewardBonusFactor;

    /// <summary>Lowest reward.</summary>
    [Authored] public int victoryRewardBonusMin;

    /// <summary>Highest reward.</summary>
    [Authored] public int victoryRewardBonusMax;

    public override float RewardFactor => victoryRewardBonusFactor;

    public override int RewardMax => victoryRewardBonusMax;

    public override int RewardMin => victoryRewardBonusMin;

    public override void FilterKillRewards(GameMode mode, IReadOnlyList<CurrencyExpression> rewards) { }

    public override void FilterVictoryRewards(GameMode mode, IReadOnlyList<CurrencyExpression> rewards)
    {
        float damage = mode.Slot.DamageTotal;
        foreach (var reward in rewards)
        {
            float amount = MathF.Round(victoryRewardBonusFactor * damage + reward.ValueFiltered);
            // With a factor of 0.5, 1000 damage and a filtered value of 200, the amount is 700,
            // which a maximum of 600 cuts to 600. Comparing before the cast keeps a huge float out
            // of the int. A minimum above the maximum wins.
            reward.ValueBase = amount > victoryRewardBonusMax ? Math.Max(victoryRewardBonusMax, victoryRewardBonusMin) : Math.Max((int)amount, victoryRewardBonusMin);
            reward.ValueBonusFactor = 0;
        }
    }

    public override void FilterDefeatRewards(GameMode mode, IReadOnlyList<CurrencyExpression> rewards) { }
}

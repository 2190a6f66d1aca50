/*
 * Defines separate filters for kill, victory and defeat rewards, and leaves all logic and numbers
 * to subclasses.
 */
using Corvane.Halcyte.GameModes;

namespace Corvane.Halcyte.Types;

/// <summary>Changes a battle's rewards before they are paid.</summary>
public abstract class AbstractRewardFilerAsset : Asset
{
    public abstract float RewardFactor { get; }
    public abstract int RewardMax { get; }
    public abstract int RewardMin { get; }

    /// <summary>
    /// Nothing is returned and the list type has no add or remove, so a filter must work on the
    /// entries themselves.
    /// </summary>
    public abstract void FilterKillRewards(GameMode mode, IReadOnlyList<CurrencyExpression> rewards);

    public abstract void FilterVictoryRewards(GameMode mode, IReadOnlyList<CurrencyExpression> rewards);

    public abstract void FilterDefeatRewards(GameMode mode, IReadOnlyList<CurrencyExpression> rewards);
}

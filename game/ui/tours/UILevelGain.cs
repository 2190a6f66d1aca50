namespace Stellan.Beta;

/// <summary>Shows how much a hero's next level adds to the score of the party in the lane above.</summary>
public sealed class UILevelGain : AbstractLevelGain
{
    /// <summary>Provides the hero.</summary>
    [Authored(Required = true)] public CharacterContextHolder contextHolder;

    protected override int? FindGain() =>
        contextHolder.Character is { } hero && !CharacterLevelUpTools.IsLevelMost(hero) ? Owner.GetAbove<GameSlotContextHolder>()!.Context!.Progress.GetRise(hero) : null;
}

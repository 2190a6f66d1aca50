namespace Stellan.Beta;

/// <summary>Says what a hero's next level brings the lane above: so much the party's score rises.</summary>
public sealed class UILevelGain : AbstractLevelGain
{
    /// <summary>Shows who would rise.</summary>
    [Authored(Required = true)] public CharacterContextHolder contextHolder;

    protected override int? FindGain() =>
        contextHolder.Character is { } hero && !CharacterLevelUpTools.IsLevelMost(hero) ? Owner.GetAbove<GameSlotContextHolder>()!.Context!.Progress.GetRise(hero) : null;
}

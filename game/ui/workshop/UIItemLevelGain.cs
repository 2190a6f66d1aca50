namespace Stellan.Beta;

/// <summary>Says what an item's next level brings its hero: so much his score rises.</summary>
public sealed class UIItemLevelGain : AbstractLevelGain
{
    /// <summary>Shows the item; the hero's stands above it.</summary>
    [Authored(Required = true)] public ItemContextHolder contextHolder;

    protected override int? FindGain() =>
        contextHolder.Item is { } item && !ItemLevelUpTools.IsLevelMost(item) && Owner.GetAbove<CharacterContextHolder>()!.Character is { } hero
            ? ((FablewickPlayerCharacterSpecCalculator)CharacterFactory.Instance.playerCharacterSpecCalculator).GetBattleScore(hero, item, 1, 0) - hero.BattleScore
            : null;
}

namespace Stellan.Beta;

/// <summary>
/// Shows what the next upgrade of the item above brings the hero who wears it: the rise of the hero's score, or of their party's.
/// </summary>
public abstract class AbstractItemGain : AbstractLevelGain
{
    protected sealed override int? FindGain() => Owner.GetAbove<ItemContextHolder>()!.Item is { } item && ProjectManager.ItemModule.FindWearer(item) is { } hero ? FindGain(hero, item) : null;

    /// <summary>Returns the gain, or null if there is nothing to raise.</summary>
    protected abstract int? FindGain(Character hero, Item item);

    protected int? CountGain(Character hero, Item item, ItemUpgradeType type) =>
        ProjectManager.ItemModule.FindRise(hero, item, type) is var (before, after) ? CountGain(hero, after) - CountGain(hero, before) : null;
}

/// <summary>Shows the gain of the next level.</summary>
public sealed class UIItemLevelGain : AbstractItemGain
{
    protected override int? FindGain(Character hero, Item item) => ItemLevelUpTools.IsLevelMost(item) ? null
        : CountGain(hero, ((FablewickPlayerCharacterSpecCalculator)CharacterFactory.Instance.playerCharacterSpecCalculator).GetBattleScore(hero, item, 1, 0));
}

/// <summary>Shows the gain of the next grade.</summary>
public sealed class UIItemGradeGain : AbstractItemGain
{
    protected override int? FindGain(Character hero, Item item) => CountGain(hero, item, ItemUpgradeType.GradeLevel);
}

/// <summary>Shows the gain of all levels that the next limit opens.</summary>
public sealed class UIItemLimitGain : AbstractItemGain
{
    protected override int? FindGain(Character hero, Item item) => CountGain(hero, item, ItemUpgradeType.LimitLevel);

    protected override string DescribePrice()
    {
        var item = Owner.GetAbove<ItemContextHolder>()!.Item!;
        ItemLevelUpTools.GetStaticLevelUpCurrency(item, out var ore);
        return DescribeLevels(ore, item.Level, ItemLevelUpTools.LevelMost(item), ItemLevelUpTools.LevelMost(item, item.LimitLevel + 1), ItemLevelTable.Instance.GetStaticPromotionCost);
    }
}

namespace Stellan.Beta;

/// <summary>Says what the next upgrade of the item above brings the hero who wears it: so much his score rises, or his party's.</summary>
public abstract class AbstractItemGain : AbstractLevelGain
{
    protected sealed override int? FindGain() => Owner.GetAbove<ItemContextHolder>()!.Item is { } item && ProjectManager.ItemModule.FindWearer(item) is { } hero ? FindGain(hero, item) : null;

    /// <summary>Null where there is nothing to raise.</summary>
    protected abstract int? FindGain(Character hero, Item item);

    protected int? CountGain(Character hero, Item item, ItemUpgradeType type) => ProjectManager.ItemModule.FindRise(hero, item, type) is var (before, after) ? CountGain(hero, after) - CountGain(hero, before) : null;
}

/// <summary>The same for one level.</summary>
public sealed class UIItemLevelGain : AbstractItemGain
{
    protected override int? FindGain(Character hero, Item item) => ItemLevelUpTools.IsLevelMost(item) ? null
        : CountGain(hero, ((FablewickPlayerCharacterSpecCalculator)CharacterFactory.Instance.playerCharacterSpecCalculator).GetBattleScore(hero, item, 1, 0));
}

/// <summary>The same for a grade.</summary>
public sealed class UIItemGradeGain : AbstractItemGain
{
    protected override int? FindGain(Character hero, Item item) => CountGain(hero, item, ItemUpgradeType.GradeLevel);
}

/// <summary>The same for all levels that the next limit opens.</summary>
public sealed class UIItemLimitGain : AbstractItemGain
{
    protected override int? FindGain(Character hero, Item item) => CountGain(hero, item, ItemUpgradeType.LimitLevel);

    protected override string DescribePrice()
    {
        var item = Owner.GetAbove<ItemContextHolder>()!.Item!;
        ItemLevelUpTools.GetStaticLevelUpCurrency(item, out var ore);
        return PriceOf(ore, ItemLevelUpTools.LevelMost(item), ItemLevelUpTools.LevelMost(item, item.LimitLevel + 1), ItemLevelTable.Instance.GetStaticPromotionCost);
    }
}

namespace Stellan.Beta;

/// <summary>Says what the next upgrade of the item above brings the hero who wears it: so much his score rises, or his party's.</summary>
public abstract class AbstractItemGain : AbstractLevelGain
{
    protected sealed override int? FindGain() => Owner.GetAbove<ItemContextHolder>()!.Item is { } item && ProjectManager.ItemModule.FindWearer(item) is { } hero ? FindGain(hero, item) : null;

    /// <summary>Null where there is nothing to raise.</summary>
    protected abstract int? FindGain(Character hero, Item item);

    protected static int GetScore(Character hero, Item item, int levels, int grades) =>
        ((FablewickPlayerCharacterSpecCalculator)CharacterFactory.Instance.playerCharacterSpecCalculator).GetBattleScore(hero, item, levels, grades);
}

/// <summary>The same for one level.</summary>
public sealed class UIItemLevelGain : AbstractItemGain
{
    protected override int? FindGain(Character hero, Item item) => ItemLevelUpTools.IsLevelMost(item) ? null : CountGain(hero, GetScore(hero, item, 1, 0));
}

/// <summary>The same for a grade.</summary>
public sealed class UIItemGradeGain : AbstractItemGain
{
    protected override int? FindGain(Character hero, Item item) => ItemGradeUpTools.IsGradeMax(item) ? null : CountGain(hero, GetScore(hero, item, 0, 1));
}

/// <summary>The same for all levels that the next limit opens.</summary>
public sealed class UIItemLimitGain : AbstractItemGain
{
    protected override int? FindGain(Character hero, Item item) =>
        ItemLimitLevelUpTools.IsLimitLevelMax(item) ? null : CountGain(hero, GetScoreAt(hero, item, item.LimitLevel + 1)) - CountGain(hero, GetScoreAt(hero, item, item.LimitLevel));

    protected override string DescribePrice()
    {
        var item = Owner.GetAbove<ItemContextHolder>()!.Item!;
        ItemLevelUpTools.GetStaticLevelUpCurrency(item, out var ore);
        return PriceOf(ore, ItemLevelUpTools.LevelMost(item), ItemLevelUpTools.LevelMost(item, item.LimitLevel + 1), ItemLevelTable.Instance.GetStaticPromotionCost);
    }

    private static int GetScoreAt(Character hero, Item item, int limit) => GetScore(hero, item, ItemLevelUpTools.LevelMost(item, limit) - item.Level, 0);
}

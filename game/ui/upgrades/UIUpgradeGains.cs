namespace Stellan.Beta;

/// <summary>Says what an upgrade of the hero above brings: so much his score rises, or his party's.</summary>
public abstract class AbstractHeroGain : AbstractLevelGain
{
    protected abstract CharacterUpgradeType UpgradeType { get; }

    protected sealed override int? FindGain() =>
        Owner.GetAbove<CharacterContextHolder>()!.Character is { } hero && ProjectManager.CharacterModule.FindRise(hero, UpgradeType) is var (before, after) ? CountGain(hero, after) - CountGain(hero, before) : null;
}

/// <summary>The same for the next grade.</summary>
public sealed class UIGradeGain : AbstractHeroGain
{
    protected override CharacterUpgradeType UpgradeType => CharacterUpgradeType.GradeLevel;
}

/// <summary>The same for all levels that the next limit opens.</summary>
public sealed class UILimitGain : AbstractHeroGain
{
    protected override CharacterUpgradeType UpgradeType => CharacterUpgradeType.LimitLevel;

    protected override string DescribePrice()
    {
        var hero = Owner.GetAbove<CharacterContextHolder>()!.Character!;
        CharacterLevelUpTools.GetLevelUpCurrency(hero, out var gold);
        return DescribeLevels(gold, hero.Level, CharacterLevelUpTools.LevelMost(hero), CharacterLevelUpTools.LevelMost(hero, hero.LimitLevel + 1), CharacterLevelTable.Instance.GetPromotionCost);
    }
}

/// <summary>Says what the next level of the skill above brings its hero: so much his score rises.</summary>
public sealed class UISkillGain : AbstractLevelGain
{
    protected override int? FindGain() =>
        Owner.GetAbove<CharacterSkillContextHolder>()!.Context is { Instance: { } hero, Index: var index } && !CharacterSkillLevelUpTools.IsSkillLevelMost(hero, index)
            ? CountGain(hero, HeroProspects.GetScoreAfter(hero, h => h.SkillLevels[index]++))
            : null;
}

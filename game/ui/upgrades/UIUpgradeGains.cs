namespace Stellan.Beta;

/// <summary>
/// Base of the texts that say how many points an upgrade adds to the score of the hero above, or to that of the hero's party.
/// </summary>
public abstract class AbstractHeroGain : AbstractLevelGain
{
    protected abstract CharacterUpgradeType UpgradeType { get; }

    protected sealed override int? FindGain() =>
        Owner.GetAbove<CharacterContextHolder>()!.Character is { } hero
            && ProjectManager.CharacterModule.FindRise(hero, UpgradeType) is var (before, after) ? CountGain(hero, after) - CountGain(hero, before) : null;
}

/// <summary>Says how many points the next grade adds.</summary>
public sealed class UIGradeGain : AbstractHeroGain
{
    protected override CharacterUpgradeType UpgradeType => CharacterUpgradeType.GradeLevel;
}

/// <summary>Says how many points all levels add that the next limit opens.</summary>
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

/// <summary>Says how many points the next level of the skill above adds to its hero's score.</summary>
public sealed class UISkillGain : AbstractLevelGain
{
    protected override int? FindGain() =>
        Owner.GetAbove<CharacterSkillContextHolder>()!.Context is { Instance: { } hero, Index: var index } && !CharacterSkillLevelUpTools.IsSkillLevelMost(hero, index)
            ? CountGain(hero, HeroProspects.GetScoreAfter(hero, h => h.SkillLevels[index]++))
            : null;
}

namespace Stellan.Beta;

/// <summary>Says what the next grade of the hero above brings: so much his score rises, or his party's.</summary>
public sealed class UIGradeGain : AbstractLevelGain
{
    protected override int? FindGain() =>
        Owner.GetAbove<CharacterContextHolder>()!.Character is { } hero && !CharacterGradeUpTools.IsGradeMax(hero) ? CountGain(hero, HeroProspects.GetScoreAfter(hero, static h => h.Grade++)) : null;
}

/// <summary>Says what the levels bring that the next limit of the hero above opens: so much his score rises with all of them.</summary>
public sealed class UILimitGain : AbstractLevelGain
{
    protected override int? FindGain() =>
        Owner.GetAbove<CharacterContextHolder>()!.Character is { } hero && !CharacterLimitLevelUpTools.IsLimitLevelMax(hero) ? CountGain(hero, GetScoreAt(hero, hero.LimitLevel + 1)) - CountGain(hero, GetScoreAt(hero, hero.LimitLevel)) : null;

    protected override string DescribePrice()
    {
        var hero = Owner.GetAbove<CharacterContextHolder>()!.Character!;
        CharacterLevelUpTools.GetLevelUpCurrency(hero, out var gold);
        return PriceOf(gold, CharacterLevelUpTools.LevelMost(hero), CharacterLevelUpTools.LevelMost(hero, hero.LimitLevel + 1), CharacterLevelTable.Instance.GetPromotionCost);
    }

    private static int GetScoreAt(Character hero, int limit) => HeroProspects.GetScoreAfter(hero, h => h.Level = CharacterLevelUpTools.LevelMost(h, limit));
}

/// <summary>Says what the next level of the skill above brings its hero: so much his score rises.</summary>
public sealed class UISkillGain : AbstractLevelGain
{
    protected override int? FindGain() =>
        Owner.GetAbove<CharacterSkillContextHolder>()!.Context is { Instance: { } hero, Index: var index } && !CharacterSkillLevelUpTools.IsSkillLevelMost(hero, index)
            ? CountGain(hero, HeroProspects.GetScoreAfter(hero, h => h.SkillLevels[index]++))
            : null;
}

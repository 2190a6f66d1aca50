namespace Corvane.Halcyte;

public abstract class SkillCondition : SkillAsset;

/// <summary>Looks at a damage.</summary>
public abstract class SkillConditionOfDamage : SkillCondition
{
    public abstract bool Invoke(CharacterGameObject conditionOwner, Skill skill, int skillLevel, Damage damage);
}

/// <summary>Whether friends include oneself, at one level.</summary>
public sealed class AllyLevelData
{
    /// <summary>Whoever has the skill counts as a friend of his own.</summary>
    [Authored] public bool includeSelf;
}

/// <summary>A friend deals it.</summary>
public sealed class DamageCasterIsAlly : SkillConditionOfDamage
{
    /// <summary>One entry for each skill level; the last one serves all higher ones.</summary>
    [Authored(Required = true)] public AllyLevelData[] levels = [];

    public override bool Invoke(CharacterGameObject conditionOwner, Skill skill, int skillLevel, Damage damage) =>
        Sides.IsAlly(conditionOwner, damage.Caster, levels.At(skillLevel).includeSelf);
}

/// <summary>Oneself deals it.</summary>
public sealed class DamageCasterIsConditionOwner : SkillConditionOfDamage
{
    public override bool Invoke(CharacterGameObject conditionOwner, Skill skill, int skillLevel, Damage damage) => damage.Caster.ownerId == conditionOwner.ownerId;
}

/// <summary>A foe deals it.</summary>
public sealed class DamageCasterIsEnemy : SkillConditionOfDamage
{
    public override bool Invoke(CharacterGameObject conditionOwner, Skill skill, int skillLevel, Damage damage) => Sides.IsEnemy(conditionOwner, damage.Caster);
}

/// <summary>A friend takes it.</summary>
public sealed class DamageTargetIsAlly : SkillConditionOfDamage
{
    /// <summary>One entry for each skill level; the last one serves all higher ones.</summary>
    [Authored(Required = true)] public AllyLevelData[] levels = [];

    public override bool Invoke(CharacterGameObject conditionOwner, Skill skill, int skillLevel, Damage damage) =>
        Sides.IsAlly(conditionOwner, damage.Target, levels.At(skillLevel).includeSelf);
}

/// <summary>Oneself takes it.</summary>
public sealed class DamageTargetIsConditionOwner : SkillConditionOfDamage
{
    public override bool Invoke(CharacterGameObject conditionOwner, Skill skill, int skillLevel, Damage damage) => damage.Target.ownerId == conditionOwner.ownerId;
}

/// <summary>A foe takes it.</summary>
public sealed class DamageTargetIsEnemy : SkillConditionOfDamage
{
    public override bool Invoke(CharacterGameObject conditionOwner, Skill skill, int skillLevel, Damage damage) => Sides.IsEnemy(conditionOwner, damage.Target);
}

/// <summary>One of these skills did it.</summary>
public sealed class DamageSkillMatches : SkillConditionOfDamage
{
    /// <summary>One entry for each skill level; the last one serves all higher ones.</summary>
    [Authored(Required = true)] public LevelData[] levels = [];

    public override bool Invoke(CharacterGameObject conditionOwner, Skill skill, int skillLevel, Damage damage) =>
        Array.Exists(levels.At(skillLevel).skills, s => s.Id == damage.Skill?.Id);

    public sealed class LevelData
    {
        /// <summary>Any of these will do.</summary>
        [Authored] public Skill[] skills = [];
    }
}

/// <summary>What kind of damage it is.</summary>
public sealed class DamageIdentityMatches : SkillConditionOfDamage
{
    /// <summary>One entry for each skill level; the last one serves all higher ones.</summary>
    [Authored(Required = true)] public LevelData[] levels = [];

    public override bool Invoke(CharacterGameObject conditionOwner, Skill skill, int skillLevel, Damage damage)
    {
        var (data, caster, id) = (levels.At(skillLevel), damage.Caster, damage.Skill?.Id);
        return data.isAttack.Matches(caster is { useAttack: true, Attack: { } attack } && attack.Skill.Id == id)
            && data.isActive.Matches(caster is { useSkills: true, Skills: [var active, ..] } && active.Skill.Id == id)
            && data.isPassive.Matches(caster is { useSkills: true, Skills: [_, var passive, ..] } && passive.Skill.Id == id)
            && data.isHeal.Matches(damage.IsHeal)
            && data.isCritical.Matches(damage.IsCritical)
            && data.hasOverflow.Matches(damage.Overflow > 0)
            && data.isDot.Matches(damage.IsDot)
            && data.isDefinitive.Matches(damage.IsDefinitive)
            && data.isReactive.Matches(damage.IsReactive);
    }

    public sealed class LevelData
    {
        /// <summary>The caster's attack did it.</summary>
        [Authored] public BoolCheckType isAttack = BoolCheckType.Ignore;

        /// <summary>The caster's first skill did it.</summary>
        [Authored] public BoolCheckType isActive = BoolCheckType.Ignore;

        /// <summary>The caster's second skill did it.</summary>
        [Authored] public BoolCheckType isPassive = BoolCheckType.Ignore;

        /// <summary>True for heals only, False for hits only.</summary>
        [Authored] public BoolCheckType isHeal = BoolCheckType.Ignore;

        /// <summary>True for critical ones only, False for all others.</summary>
        [Authored] public BoolCheckType isCritical = BoolCheckType.Ignore;

        /// <summary>It is more than the target has.</summary>
        [Authored] public BoolCheckType hasOverflow = BoolCheckType.Ignore;

        /// <summary>It is a tick of an effect.</summary>
        [Authored] public BoolCheckType isDot = BoolCheckType.Ignore;

        /// <summary>It has finished the target; known only once it has landed.</summary>
        [Authored] public BoolCheckType isDefinitive = BoolCheckType.Ignore;

        /// <summary>It is the consequence of another.</summary>
        [Authored] public BoolCheckType isReactive = BoolCheckType.Ignore;
    }
}

/// <summary>Who stands with whom.</summary>
internal static class Sides
{
    public static bool IsEnemy(CharacterGameObject a, CharacterGameObject b) => a.isPlayerCharacter != b.isPlayerCharacter;

    public static bool IsAlly(CharacterGameObject a, CharacterGameObject b, bool includeSelf) => a.ownerId == b.ownerId ? includeSelf : !IsEnemy(a, b);
}

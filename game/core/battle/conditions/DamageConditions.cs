namespace Corvane.Halcyte;

public abstract class SkillCondition : SkillAsset;

/// <summary>A condition on a hit or a heal.</summary>
public abstract class SkillConditionOfDamage : SkillCondition
{
    public abstract bool Invoke(CharacterGameObject conditionOwner, Skill skill, int skillLevel, Damage damage);
}

/// <summary>Settings of a test for allies at one skill level.</summary>
public sealed class AllyLevelData
{
    /// <summary>Whether the fighter that has the skill counts as its own ally.</summary>
    [Authored] public bool includeSelf;
}

/// <summary>Passes when an ally of the skill's owner deals the damage.</summary>
public sealed class DamageCasterIsAlly : SkillConditionOfDamage
{
    /// <summary>Numbers for each skill level; the last entry applies to all higher levels.</summary>
    [Authored(Required = true)] public AllyLevelData[] levels = [];

    public override bool Invoke(CharacterGameObject conditionOwner, Skill skill, int skillLevel, Damage damage) =>
        Sides.IsAlly(conditionOwner, damage.Caster, levels.At(skillLevel).includeSelf);
}

/// <summary>Passes when the skill's owner deals the damage.</summary>
public sealed class DamageCasterIsConditionOwner : SkillConditionOfDamage
{
    public override bool Invoke(CharacterGameObject conditionOwner, Skill skill, int skillLevel, Damage damage) => damage.Caster.ownerId == conditionOwner.ownerId;
}

/// <summary>Passes when a foe of the skill's owner deals the damage.</summary>
public sealed class DamageCasterIsEnemy : SkillConditionOfDamage
{
    public override bool Invoke(CharacterGameObject conditionOwner, Skill skill, int skillLevel, Damage damage) => Sides.IsEnemy(conditionOwner, damage.Caster);
}

/// <summary>Passes when an ally of the skill's owner receives the damage.</summary>
public sealed class DamageTargetIsAlly : SkillConditionOfDamage
{
    /// <summary>Numbers for each skill level; the last entry applies to all higher levels.</summary>
    [Authored(Required = true)] public AllyLevelData[] levels = [];

    public override bool Invoke(CharacterGameObject conditionOwner, Skill skill, int skillLevel, Damage damage) =>
        Sides.IsAlly(conditionOwner, damage.Target, levels.At(skillLevel).includeSelf);
}

/// <summary>Passes when the skill's owner receives the damage.</summary>
public sealed class DamageTargetIsConditionOwner : SkillConditionOfDamage
{
    public override bool Invoke(CharacterGameObject conditionOwner, Skill skill, int skillLevel, Damage damage) => damage.Target.ownerId == conditionOwner.ownerId;
}

/// <summary>Passes when a foe of the skill's owner receives the damage.</summary>
public sealed class DamageTargetIsEnemy : SkillConditionOfDamage
{
    public override bool Invoke(CharacterGameObject conditionOwner, Skill skill, int skillLevel, Damage damage) => Sides.IsEnemy(conditionOwner, damage.Target);
}

/// <summary>Passes when one of the listed skills has caused the damage.</summary>
public sealed class DamageSkillMatches : SkillConditionOfDamage
{
    /// <summary>Skills for each skill level; the last entry applies to all higher levels.</summary>
    [Authored(Required = true)] public LevelData[] levels = [];

    public override bool Invoke(CharacterGameObject conditionOwner, Skill skill, int skillLevel, Damage damage) =>
        Array.Exists(levels.At(skillLevel).skills, s => s.Id == damage.Skill?.Id);

    public sealed class LevelData
    {
        /// <summary>Skills of which any one passes.</summary>
        [Authored] public Skill[] skills = [];
    }
}

/// <summary>Tests what kind of damage it is and which of the caster's skills has caused it.</summary>
public sealed class DamageIdentityMatches : SkillConditionOfDamage
{
    /// <summary>Tests for each skill level; the last entry applies to all higher levels.</summary>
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
        /// <summary>Whether the caster's normal attack has caused the damage.</summary>
        [Authored] public BoolCheckType isAttack = BoolCheckType.Ignore;

        /// <summary>Whether the caster's first skill has caused the damage.</summary>
        [Authored] public BoolCheckType isActive = BoolCheckType.Ignore;

        /// <summary>Whether the caster's second skill has caused the damage.</summary>
        [Authored] public BoolCheckType isPassive = BoolCheckType.Ignore;

        /// <summary>Whether it is a heal rather than a hit.</summary>
        [Authored] public BoolCheckType isHeal = BoolCheckType.Ignore;

        /// <summary>Whether it is critical.</summary>
        [Authored] public BoolCheckType isCritical = BoolCheckType.Ignore;

        /// <summary>Whether a hit exceeds the target's health and shield, or a heal the health that the target lacks.</summary>
        [Authored] public BoolCheckType hasOverflow = BoolCheckType.Ignore;

        /// <summary>Whether it is the tick of an effect.</summary>
        [Authored] public BoolCheckType isDot = BoolCheckType.Ignore;

        /// <summary>Whether it has killed the target. Known only after it has been applied.</summary>
        [Authored] public BoolCheckType isDefinitive = BoolCheckType.Ignore;

        /// <summary>Whether it is a reaction to other damage.</summary>
        [Authored] public BoolCheckType isReactive = BoolCheckType.Ignore;
    }
}

/// <summary>Tells allies from foes.</summary>
internal static class Sides
{
    public static bool IsEnemy(CharacterGameObject a, CharacterGameObject b) => a.isPlayerCharacter != b.isPlayerCharacter;

    public static bool IsAlly(CharacterGameObject a, CharacterGameObject b, bool includeSelf) => a.ownerId == b.ownerId ? includeSelf : !IsEnemy(a, b);
}

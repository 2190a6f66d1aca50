namespace Corvane.Halcyte;

/// <summary>The moment of a battle that a passive skill answers.</summary>
public abstract class SkillTrigger : SkillAsset
{
    /// <summary>The moment has a damage, which conditions may look at.</summary>
    public virtual bool HasDamageConditions => false;

    public virtual bool OnBattleStarted(CharacterGameObject caster, Skill skill, int skillLevel) => false;
    public virtual bool OnCasterChanged(CharacterGameObject caster, Skill skill, int skillLevel) => false;
    public virtual bool BeforeDamageApply(CharacterGameObject caster, Skill skill, int skillLevel, Damage damage) => false;
    public virtual bool AfterDamageApply(CharacterGameObject caster, Skill skill, int skillLevel, Damage damage) => false;
    public virtual bool OnCasterDie(CharacterGameObject caster, Skill skill, int skillLevel) => false;
    public virtual bool OnCasterRelease(CharacterGameObject caster, Skill skill, int skillLevel) => false;

    protected void LogDamage(string moment, CharacterGameObject caster, Skill skill, int skillLevel, Damage damage)
    {
        if ((logLevel & LogLevel.Log) != 0) Log(LogLevel.Log, $"{moment} ({caster.ownerId})\nSkill = {skill.Id} (Level = {skillLevel})\nDamage = {damage}");
    }
}

/// <summary>The battle begins.</summary>
public sealed class SkillTriggerOnBattleStart : SkillTrigger
{
    public override bool OnBattleStarted(CharacterGameObject caster, Skill skill, int skillLevel)
    {
        Log(LogLevel.Log, $"On Battle Started ({caster.ownerId})");
        return true;
    }
}

/// <summary>A damage is about to land and can still be changed.</summary>
public sealed class SkillTriggerOnDamageFilter : SkillTrigger
{
    public override bool HasDamageConditions => true;

    public override bool BeforeDamageApply(CharacterGameObject caster, Skill skill, int skillLevel, Damage damage)
    {
        LogDamage("On Damage Filter", caster, skill, skillLevel, damage);
        return true;
    }
}

/// <summary>A damage has landed.</summary>
public sealed class SkillTriggerOnDamageApply : SkillTrigger
{
    public override bool HasDamageConditions => true;

    public override bool AfterDamageApply(CharacterGameObject caster, Skill skill, int skillLevel, Damage damage)
    {
        LogDamage("On Damage Apply", caster, skill, skillLevel, damage);
        return true;
    }
}

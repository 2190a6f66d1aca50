namespace Corvane.Halcyte;

/// <summary>Event of a battle that starts a passive skill's flow.</summary>
public abstract class SkillTrigger : SkillAsset
{
    /// <summary>Whether the event has damage that conditions can test.</summary>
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

/// <summary>Starts a flow when the battle begins.</summary>
public sealed class SkillTriggerOnBattleStart : SkillTrigger
{
    public override bool OnBattleStarted(CharacterGameObject caster, Skill skill, int skillLevel)
    {
        Log(LogLevel.Log, $"On Battle Started ({caster.ownerId})");
        return true;
    }
}

/// <summary>Starts a flow before damage is applied, while hooks can still change the damage.</summary>
public sealed class SkillTriggerOnDamageFilter : SkillTrigger
{
    public override bool HasDamageConditions => true;

    public override bool BeforeDamageApply(CharacterGameObject caster, Skill skill, int skillLevel, Damage damage)
    {
        LogDamage("On Damage Filter", caster, skill, skillLevel, damage);
        return true;
    }
}

/// <summary>Starts a flow after damage has been applied.</summary>
public sealed class SkillTriggerOnDamageApply : SkillTrigger
{
    public override bool HasDamageConditions => true;

    public override bool AfterDamageApply(CharacterGameObject caster, Skill skill, int skillLevel, Damage damage)
    {
        LogDamage("On Damage Apply", caster, skill, skillLevel, damage);
        return true;
    }
}

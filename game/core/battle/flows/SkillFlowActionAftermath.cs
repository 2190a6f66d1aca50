namespace Corvane.Halcyte;

/// <summary>Flow that runs after an action.</summary>
public abstract class SkillFlowActionAftermath : SkillFlowBase
{
    /// <summary>Whether all conditions on the skill's owner must hold rather than one of them.</summary>
    [Authored] public bool trueForAllOwnerConditions = true;

    /// <summary>Conditions on the skill's owner.</summary>
    [Authored] public SkillConditionOfTarget[] ownerConditions = [];

    /// <summary>Actions on the skill's owner.</summary>
    [Authored] public SkillAction[] ownerActions = [];

    public override bool Invoke(CharacterGameObject owner, Skill skill, int level)
    {
        if (!Passes(owner, skill, level)) return false;
        Act(ownerActions, owner, skill, level, owner);
        return true;
    }

    protected bool Passes(CharacterGameObject owner, Skill skill, int level) =>
        ValidateTargetConditions(ownerConditions, trueForAllOwnerConditions, owner, skill, level, owner);
}

/// <summary>Flow that runs after a hit or a heal.</summary>
public sealed class SkillFlowActionAftermathOfDamage : SkillFlowActionAftermath
{
    /// <summary>Conditions on the damage, and hooks that change it.</summary>
    [Authored] public SkillDamageGate damage = new();

    /// <summary>Actions on the fighter that dealt the damage.</summary>
    [Authored] public SkillAction[] damageCasterActions = [];

    /// <summary>Actions on the fighter that received the damage.</summary>
    [Authored] public SkillAction[] damageTargetActions = [];

    public override bool Invoke(CharacterGameObject owner, Skill skill, int level, Damage damage)
    {
        if (!Passes(owner, skill, level) || !this.damage.Passes(owner, skill, level, damage)) return false;
        this.damage.Hook(owner, skill, level, damage);
        Act(ownerActions, owner, skill, level, owner);
        Act(damageCasterActions, owner, skill, level, damage.Caster);
        Act(damageTargetActions, owner, skill, level, damage.Target);
        return true;
    }

    public override bool Invoke(CharacterGameObject owner, Skill skill, int level, CharacterGameObject target) => Invoke(owner, skill, level);
}

/// <summary>Flow that runs after an action without damage.</summary>
public sealed class SkillFlowActionAftermathOfTarget : SkillFlowActionAftermath
{
    /// <summary>Whether all conditions on the target must hold rather than one of them.</summary>
    [Authored] public bool trueForAllTargetConditions = true;

    /// <summary>Conditions on the action's target.</summary>
    [Authored] public SkillConditionOfTarget[] targetConditions = [];

    /// <summary>Actions on the action's target.</summary>
    [Authored] public SkillAction[] targetActions = [];

    public override bool Invoke(CharacterGameObject owner, Skill skill, int level, Damage damage) => Invoke(owner, skill, level);

    public override bool Invoke(CharacterGameObject owner, Skill skill, int level, CharacterGameObject target)
    {
        if (!Passes(owner, skill, level) || !ValidateTargetConditions(targetConditions, trueForAllTargetConditions, owner, skill, level, target)) return false;
        Act(ownerActions, owner, skill, level, owner);
        Act(targetActions, owner, skill, level, target);
        return true;
    }
}

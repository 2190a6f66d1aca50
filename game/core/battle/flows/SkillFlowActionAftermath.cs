namespace Corvane.Halcyte;

/// <summary>What follows an action.</summary>
public abstract class SkillFlowActionAftermath : SkillFlowBase
{
    /// <summary>Every condition must hold; else one is enough.</summary>
    [Authored] public bool trueForAllOwnerConditions = true;

    /// <summary>What the one who acted must be like.</summary>
    [Authored] public SkillConditionOfTarget[] ownerConditions = [];

    /// <summary>Done to the one who acted.</summary>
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

/// <summary>What follows a hit or a heal.</summary>
public sealed class SkillFlowActionAftermathOfDamage : SkillFlowActionAftermath
{
    /// <summary>What the damage must be like.</summary>
    [Authored] public SkillDamageGate damage = new();

    /// <summary>Done to the one who dealt the damage.</summary>
    [Authored] public SkillAction[] damageCasterActions = [];

    /// <summary>Done to the one who took the damage.</summary>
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

/// <summary>What follows any other action.</summary>
public sealed class SkillFlowActionAftermathOfTarget : SkillFlowActionAftermath
{
    /// <summary>Every condition must hold; else one is enough.</summary>
    [Authored] public bool trueForAllTargetConditions = true;

    /// <summary>What the one who was acted on must be like.</summary>
    [Authored] public SkillConditionOfTarget[] targetConditions = [];

    /// <summary>Done to the one who was acted on.</summary>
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

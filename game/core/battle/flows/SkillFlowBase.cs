namespace Corvane.Halcyte;

/// <summary>
/// One step of a skill: the conditions under which it runs, and the actions that it performs. "Owner" is the fighter that has the skill.
/// Instances are shared by all owners of the skill.
/// </summary>
public abstract class SkillFlowBase
{
    /// <summary>Runs the flow for some damage. Returns false when a condition prevented it.</summary>
    public abstract bool Invoke(CharacterGameObject owner, Skill skill, int level, Damage damage);

    /// <summary>Runs the flow for a target. Returns false when a condition prevented it.</summary>
    public abstract bool Invoke(CharacterGameObject owner, Skill skill, int level, CharacterGameObject target);

    /// <summary>Runs the flow. Returns false when a condition prevented it.</summary>
    public abstract bool Invoke(CharacterGameObject owner, Skill skill, int level);

    /// <summary>Returns whether a fighter meets the conditions; an empty list always passes.</summary>
    public static bool ValidateTargetConditions(
        SkillConditionOfTarget[] conditions, bool trueForAll, CharacterGameObject owner, Skill skill, int level, CharacterGameObject subject)
    {
        foreach (var condition in conditions)
            if (condition.Invoke(owner, skill, level, subject) != trueForAll) return !trueForAll;
        return trueForAll || conditions.Length == 0;
    }

    /// <summary>Returns whether the damage meets the conditions; an empty list always passes.</summary>
    public static bool ValidateDamageConditions(SkillConditionOfDamage[] conditions, bool trueForAll, CharacterGameObject owner, Skill skill, int level, Damage damage)
    {
        foreach (var condition in conditions)
            if (condition.Invoke(owner, skill, level, damage) != trueForAll) return !trueForAll;
        return trueForAll || conditions.Length == 0;
    }

    protected static void Act(SkillAction[] actions, CharacterGameObject owner, Skill skill, int level, CharacterGameObject target)
    {
        foreach (var action in actions) action.InvokeTarget(owner, skill, level, target);
    }
}

/// <summary>Conditions on damage under which a flow runs, and the hooks that change that damage.</summary>
public sealed class SkillDamageGate
{
    /// <summary>Whether all conditions on the damage must hold rather than one of them.</summary>
    [Authored] public bool trueForAllDamageConditions = true;

    /// <summary>Conditions on the damage itself.</summary>
    [Authored] public SkillConditionOfDamage[] damageConditions = [];

    /// <summary>Whether all conditions on the damage's caster must hold rather than one of them.</summary>
    [Authored] public bool trueForAllDamageCasterConditions = true;

    /// <summary>Conditions on the fighter that deals the damage.</summary>
    [Authored] public SkillConditionOfTarget[] damageCasterConditions = [];

    /// <summary>Whether all conditions on the damage's target must hold rather than one of them.</summary>
    [Authored] public bool trueForAllDamageTargetConditions = true;

    /// <summary>Conditions on the fighter that receives the damage.</summary>
    [Authored] public SkillConditionOfTarget[] damageTargetConditions = [];

    /// <summary>Hooks that change the damage, in this order.</summary>
    [Authored] public SkillDamageHook[] damageHooks = [];

    public bool Passes(CharacterGameObject owner, Skill skill, int level, Damage damage) =>
        SkillFlowBase.ValidateDamageConditions(damageConditions, trueForAllDamageConditions, owner, skill, level, damage)
        && SkillFlowBase.ValidateTargetConditions(damageCasterConditions, trueForAllDamageCasterConditions, owner, skill, level, damage.Caster)
        && SkillFlowBase.ValidateTargetConditions(damageTargetConditions, trueForAllDamageTargetConditions, owner, skill, level, damage.Target);

    public void Hook(CharacterGameObject owner, Skill skill, int level, Damage damage)
    {
        foreach (var hook in damageHooks) hook.InvokeDamage(owner, skill, level, damage);
    }
}

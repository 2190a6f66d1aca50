namespace Corvane.Halcyte;

/// <summary>
/// One step of a skill: conditions that let it pass, and what it does to whom. The owner is who has the skill. Each kind
/// of flow uses its own part of the lists. Shared by all who have the skill.
/// </summary>
public abstract class SkillFlowBase
{
    /// <summary>False when its conditions held it back.</summary>
    public abstract bool Invoke(CharacterGameObject owner, Skill skill, int level, Damage damage);

    /// <summary>False when its conditions held it back.</summary>
    public abstract bool Invoke(CharacterGameObject owner, Skill skill, int level, CharacterGameObject target);

    /// <summary>False when its conditions held it back.</summary>
    public abstract bool Invoke(CharacterGameObject owner, Skill skill, int level);

    /// <summary>No conditions hold back nobody.</summary>
    public static bool ValidateTargetConditions(
        SkillConditionOfTarget[] conditions, bool trueForAll, CharacterGameObject owner, Skill skill, int level, CharacterGameObject subject)
    {
        foreach (var condition in conditions)
            if (condition.Invoke(owner, skill, level, subject) != trueForAll) return !trueForAll;
        return trueForAll || conditions.Length == 0;
    }

    /// <summary>No conditions hold back nobody.</summary>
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

/// <summary>What a damage must be like for a flow to run, and what hooks do to it.</summary>
public sealed class SkillDamageGate
{
    /// <summary>Every condition of the damage must hold; else one is enough.</summary>
    [Authored] public bool trueForAllDamageConditions = true;

    /// <summary>What the damage itself must be like.</summary>
    [Authored] public SkillConditionOfDamage[] damageConditions = [];

    /// <summary>Every condition of its caster must hold; else one is enough.</summary>
    [Authored] public bool trueForAllDamageCasterConditions = true;

    /// <summary>What the one who deals it must be like.</summary>
    [Authored] public SkillConditionOfTarget[] damageCasterConditions = [];

    /// <summary>Every condition of its target must hold; else one is enough.</summary>
    [Authored] public bool trueForAllDamageTargetConditions = true;

    /// <summary>What the one who takes it must be like.</summary>
    [Authored] public SkillConditionOfTarget[] damageTargetConditions = [];

    /// <summary>Change the damage before it lands, in this order.</summary>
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

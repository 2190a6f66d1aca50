namespace Corvane.Halcyte;

/// <summary>Waits for an event of the battle, then runs its child flows.</summary>
public sealed class SkillFlowPassive : SkillFlowBase
{
    /// <summary>Event of the battle that starts the flow; without one the flow never runs.</summary>
    [Authored] public SkillTrigger? type;

    /// <summary>Whether all conditions on the skill's owner must hold rather than one of them.</summary>
    [Authored] public bool trueForAllOwnerConditions = true;

    /// <summary>Conditions on the skill's owner.</summary>
    [Authored] public SkillConditionOfTarget[] ownerConditions = [];

    /// <summary>Conditions on the damage, and hooks that change it. Count only for events with damage.</summary>
    [Authored] public SkillDamageGate damage = new();

    /// <summary>Flows that run then, in this order.</summary>
    [Authored] public SkillFlowPassiveChild[] childFlows = [];

    public bool OnBattleStarted(CharacterGameObject owner, Skill skill, int level) => type?.OnBattleStarted(owner, skill, level) == true && Begin(owner, skill) && Invoke(owner, skill, level);
    public bool OnCasterChanged(CharacterGameObject owner, Skill skill, int level) => type?.OnCasterChanged(owner, skill, level) == true && Begin(owner, skill) && Invoke(owner, skill, level);
    public bool OnCasterDie(CharacterGameObject owner, Skill skill, int level) => type?.OnCasterDie(owner, skill, level) == true && Begin(owner, skill) && Invoke(owner, skill, level);
    public bool OnCasterRelease(CharacterGameObject owner, Skill skill, int level) => type?.OnCasterRelease(owner, skill, level) == true && Begin(owner, skill) && Invoke(owner, skill, level);

    public bool BeforeDamageApply(CharacterGameObject owner, Skill skill, int level, Damage damage) =>
        type?.BeforeDamageApply(owner, skill, level, damage) == true && Begin(owner, skill) && Invoke(owner, skill, level, damage);

    public bool AfterDamageApply(CharacterGameObject owner, Skill skill, int level, Damage damage) =>
        type?.AfterDamageApply(owner, skill, level, damage) == true && Begin(owner, skill) && Invoke(owner, skill, level, damage);

    public override bool Invoke(CharacterGameObject owner, Skill skill, int level, Damage damage)
    {
        if (!Passes(owner, skill, level)) return false;
        if (type is { HasDamageConditions: true })
        {
            if (!this.damage.Passes(owner, skill, level, damage)) return false;
            this.damage.Hook(owner, skill, level, damage);
        }
        foreach (var child in childFlows) child.Invoke(owner, skill, level, damage);
        return true;
    }

    public override bool Invoke(CharacterGameObject owner, Skill skill, int level, CharacterGameObject target)
    {
        if (!Passes(owner, skill, level)) return false;
        foreach (var child in childFlows) child.Invoke(owner, skill, level, target);
        return true;
    }

    public override bool Invoke(CharacterGameObject owner, Skill skill, int level)
    {
        if (!Passes(owner, skill, level)) return false;
        foreach (var child in childFlows) child.Invoke(owner, skill, level);
        return true;
    }

    /// <summary>
    /// Restarts the cooldown for each event that the trigger accepts, even if the conditions then prevent the flow. This happens before the
    /// flow runs, because its actions can cause further events that reach the same skill.
    /// </summary>
    private static bool Begin(CharacterGameObject owner, Skill skill)
    {
        skill.SetCooldown(owner, 0);
        return true;
    }

    private bool Passes(CharacterGameObject owner, Skill skill, int level) => ValidateTargetConditions(ownerConditions, trueForAllOwnerConditions, owner, skill, level, owner);
}

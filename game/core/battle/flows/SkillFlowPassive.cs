namespace Corvane.Halcyte;

/// <summary>Waits for a moment of the battle, then hands over to its children.</summary>
public sealed class SkillFlowPassive : SkillFlowBase
{
    /// <summary>The moment of the battle that begins it; without one it never runs.</summary>
    [Authored] public SkillTrigger? type;

    /// <summary>Every condition must hold; else one is enough.</summary>
    [Authored] public bool trueForAllOwnerConditions = true;

    /// <summary>What the one who has the skill must be like.</summary>
    [Authored] public SkillConditionOfTarget[] ownerConditions = [];

    /// <summary>Counts only for moments that have a damage.</summary>
    [Authored] public SkillDamageGate damage = new();

    /// <summary>What it does then, in this order.</summary>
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

    /// <summary>The cooltime is used up by moments that the trigger answers, whatever the conditions say. What the skill does may lead back here.</summary>
    private static bool Begin(CharacterGameObject owner, Skill skill)
    {
        skill.SetCooldown(owner, 0);
        return true;
    }

    private bool Passes(CharacterGameObject owner, Skill skill, int level) => ValidateTargetConditions(ownerConditions, trueForAllOwnerConditions, owner, skill, level, owner);
}

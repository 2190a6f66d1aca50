using Corvane.EngineTools.GameObjectHelper;

namespace Corvane.Halcyte;

/// <summary>Looks for targets and acts on each, at once or when a projectile arrives.</summary>
public abstract class SkillFlowChildBase : SkillFlowBase
{
    private static readonly Stack<List<CharacterGameObject?>> Lists = new();

    /// <summary>Chooses on whom it works.</summary>
    [Authored(Required = true)] public SkillTargetSelector targetSelector;

    /// <summary>Shown once on the owner.</summary>
    [Authored] public SkillFiringVisualAsset? firingVisual;

    /// <summary>Flies to each target first.</summary>
    [Authored] public SkillProjectileVisualAsset? projectileVisual;

    /// <summary>Shown on each target.</summary>
    [Authored] public SkillImpactVisualAsset? impactVisual;

    /// <summary>Done to the owner, once for each target and before that target's.</summary>
    [Authored] public SkillAction[] ownerActions = [];

    /// <summary>Done to each target when it is hit.</summary>
    [Authored] public SkillAction[] targetActions = [];

    public bool HasTargetSelector => targetSelector != null;
    public bool HasFiringVisual => firingVisual != null;
    public bool HasProjectile => projectileVisual != null;
    public bool HasImpactVisual => impactVisual != null;

    public override bool Invoke(CharacterGameObject owner, Skill skill, int level, Damage damage)
    {
        var targets = TakeList();
        targetSelector?.Invoke(targets, owner, skill, level, damage);
        return Fire(targets, owner, skill, level);
    }

    public override bool Invoke(CharacterGameObject owner, Skill skill, int level, CharacterGameObject target)
    {
        var targets = TakeList();
        targetSelector?.Invoke(targets, owner, skill, level, target);
        return Fire(targets, owner, skill, level);
    }

    public override bool Invoke(CharacterGameObject owner, Skill skill, int level)
    {
        var targets = TakeList();
        targetSelector?.Invoke(targets, owner, skill, level);
        return Fire(targets, owner, skill, level);
    }

    /// <summary>What a projectile does on arrival, whoever has fallen meanwhile.</summary>
    private void Hit(CharacterGameObject owner, Skill skill, int level, CharacterGameObject target)
    {
        impactVisual?.SpawnOn(target);
        Act(ownerActions, owner, skill, level, owner);
        Act(targetActions, owner, skill, level, target);
    }

    private bool Fire(List<CharacterGameObject?> targets, CharacterGameObject owner, Skill skill, int level)
    {
        bool hasTargets = targets.Count > 0;
        if (hasTargets) firingVisual?.SpawnOn(owner);
        foreach (var target in targets)
        {
            if (projectileVisual == null) Hit(owner, skill, level, target!);
            else Launch(owner, target!, () => Hit(owner, skill, level, target!));
        }
        targets.Clear();
        Lists.Push(targets);
        return hasTargets;
    }

    private void Launch(CharacterGameObject owner, CharacterGameObject target, Action onComplete)
    {
        var visual = projectileVisual!;
        var mode = owner.genericMode!;
        var slot = mode.Slot;
        var flight = new ProjectilePlayData(visual.particleTemplate, owner.GetPosition(visual.attachment), target.GetPosition(visual.targetAttachment), !owner.isPlayerCharacter,
            owner.Pivot.Scale + Vector3.One * visual.scale, visual.speed, () => slot.TimeScale, _ => onComplete(), mode.RemoveProjectile);
        mode.AddProjectile(flight);
    }

    private static List<CharacterGameObject?> TakeList() => Lists.TryPop(out var list) ? list : [];
}

/// <summary>What a cast does.</summary>
public sealed class SkillFlowActive : SkillFlowChildBase;

/// <summary>What a passive flow does.</summary>
public sealed class SkillFlowPassiveChild : SkillFlowChildBase;

using Corvane.EngineTools.GameObjectHelper;

namespace Corvane.Halcyte;

/// <summary>Selects targets and acts on each of them, at once or when a projectile arrives.</summary>
public abstract class SkillFlowChildBase : SkillFlowBase
{
    private static readonly Stack<List<CharacterGameObject?>> Lists = new();

    /// <summary>Selects the targets.</summary>
    [Authored(Required = true)] public SkillTargetSelector targetSelector;

    /// <summary>Particles on the owner, once for all targets.</summary>
    [Authored] public SkillFiringVisualAsset? firingVisual;

    /// <summary>Projectile that flies to each target before the actions run; without one they run at once.</summary>
    [Authored] public SkillProjectileVisualAsset? projectileVisual;

    /// <summary>Particles on each target.</summary>
    [Authored] public SkillImpactVisualAsset? impactVisual;

    /// <summary>Actions on the owner; they run once for each target, before that target's.</summary>
    [Authored] public SkillAction[] ownerActions = [];

    /// <summary>Actions on each target when it is hit.</summary>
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

    /// <summary>
    /// Shows the impact and runs the actions for one target. Also called when the owner or the target has fallen while a projectile was in
    /// the air.
    /// </summary>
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

/// <summary>Flow of an active skill, which runs when the skill is cast.</summary>
public sealed class SkillFlowActive : SkillFlowChildBase;

/// <summary>Flow that a passive skill's trigger starts.</summary>
public sealed class SkillFlowPassiveChild : SkillFlowChildBase;

using Corvane.EngineTools.GameObjectHelper;

namespace Corvane.Halcyte;

/// <summary>The first numbers of every level of an action.</summary>
public interface ISkillActionLevelData
{
    /// <summary>How far it reaches beyond its target; 0 hits the target alone.</summary>
    float AoeRange { get; }

    int AoeCountLimit { get; }
}

/// <summary>The first numbers of every level of an action.</summary>
public class SkillActionLevelData : ISkillActionLevelData
{
    /// <summary>How far it reaches beyond its target; 0 hits the target alone.</summary>
    [Authored] public float range;

    /// <summary>Kept for authors; everyone in range is hit.</summary>
    [Authored] public int countLimit;

    public float AoeRange => range;

    public int AoeCountLimit => countLimit;
}

/// <summary>Changes one fighter, and its friends nearby when it reaches that far.</summary>
public abstract class SkillAction : SkillAsset
{
    private static readonly Stack<List<CharacterGameObject>> Lists = new();

    /// <summary>Its damage starts no further ones.</summary>
    [Authored] public bool isReactive;

    /// <summary>Shown on everyone that it hits with its range.</summary>
    [Authored] public SkillImpactVisualAsset? aoeImpactVisual;

    /// <summary>The text over everyone that it hits with its range.</summary>
    [Authored] public FloatingText? aoeImpactTooltipTemplate;

    /// <summary>Follows a hit or a heal.</summary>
    [Authored] public SkillFlowActionAftermathOfDamage[] damageAftermath = [];

    /// <summary>Follows any other action.</summary>
    [Authored] public SkillFlowActionAftermathOfTarget[] targetAftermath = [];

    /// <summary>Shown on a single target.</summary>
    [Authored] public SkillImpactVisualAsset? invokeVisual;

    /// <summary>The text over a single target.</summary>
    [Authored] public FloatingText? invokeTooltipTemplate;

    public abstract IReadOnlyList<ISkillActionLevelData> BaseLevels { get; }

    /// <summary>It can reach further than its target.</summary>
    protected virtual bool AllowAreaOfEffect => true;

    protected virtual bool AllowAoeImpactVisuals => false;

    protected virtual bool AllowInvokeVisuals => false;

    public float GetAoeRange(int level) => AllowAreaOfEffect ? BaseLevels.At(level).AoeRange : 0;

    public void InvokeTarget(CharacterGameObject owner, Skill skill, int level, CharacterGameObject? target)
    {
        if (GetAoeTargets(owner, skill, level, target, t => InvokeOne(owner, skill, level, t, true))) return;
        InvokeOne(owner, skill, level, target, false);
    }

    /// <summary>Calls back for everyone of the target's side in range, the target too; false for nobody.</summary>
    public bool GetAoeTargets(CharacterGameObject owner, Skill skill, int level, CharacterGameObject? target, Action<CharacterGameObject> callback)
    {
        float range = target?.genericMode == null ? 0 : GetAoeRange(level);
        if (range <= 0) return false;
        var found = Lists.TryPop(out var list) ? list : [];
        var side = target!.isPlayerCharacter ? target.genericMode!.PlayerCharacters : target.genericMode!.Wave;
        var centre = target.Pivot.WorldPosition;
        foreach (var other in side)
            if (other is { isLive: true } && Vector3.DistanceSquared(other.Pivot.WorldPosition, centre) <= range * range) found.Add(other);
        foreach (var other in found) callback(other);
        bool hasFound = found.Count > 0;
        found.Clear();
        Lists.Push(found);
        return hasFound;
    }

    /// <summary>What to show over the target.</summary>
    protected abstract string OnInvokeTarget(CharacterGameObject owner, Skill skill, int level, CharacterGameObject target, bool isAoeTarget);

    protected void InvokeAftermath(CharacterGameObject owner, Skill skill, int level, Damage damage)
    {
        foreach (var flow in damageAftermath) flow.Invoke(owner, skill, level, damage);
    }

    protected void InvokeAftermath(CharacterGameObject owner, Skill skill, int level, CharacterGameObject target)
    {
        foreach (var flow in targetAftermath) flow.Invoke(owner, skill, level, target);
    }

    private void InvokeOne(CharacterGameObject owner, Skill skill, int level, CharacterGameObject? target, bool isAoeTarget)
    {
        if (target is not { isLive: true }) return;
        string message = OnInvokeTarget(owner, skill, level, target, isAoeTarget);
        var (allows, visual, tooltip) = isAoeTarget ? (AllowAoeImpactVisuals, aoeImpactVisual, aoeImpactTooltipTemplate) : (AllowInvokeVisuals, invokeVisual, invokeTooltipTemplate);
        if (!allows) return;
        visual?.SpawnOn(target);
        if (tooltip != null && message != "" && FloatingTextBank.HasSingleton) FloatingTextBank.Instance.PlayTooltip(tooltip, target, message);
    }
}

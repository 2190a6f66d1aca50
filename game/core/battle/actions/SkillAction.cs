using Corvane.EngineTools.GameObjectHelper;

namespace Corvane.Halcyte;

/// <summary>Numbers that every action has at each skill level.</summary>
public interface ISkillActionLevelData
{
    /// <summary>
    /// Radius around the target, in world units, within which the target's allies are affected, too; 0 affects the target alone.
    /// </summary>
    float AoeRange { get; }

    int AoeCountLimit { get; }
}

/// <summary>Numbers that every action has at each skill level.</summary>
public class SkillActionLevelData : ISkillActionLevelData
{
    /// <summary>
    /// Radius around the target, in world units, within which the target's allies are affected, too; 0 affects the target alone.
    /// </summary>
    [Authored] public float range;

    /// <summary>Has no effect: every fighter within the radius is affected. Existing content files set it.</summary>
    [Authored] public int countLimit;

    public float AoeRange => range;

    public int AoeCountLimit => countLimit;
}

/// <summary>Something that a skill does to a fighter and, if it has a radius, to that fighter's allies nearby.</summary>
public abstract class SkillAction : SkillAsset
{
    private static readonly Stack<List<CharacterGameObject>> Lists = new();

    /// <summary>Whether the action's damage counts as a reaction, which triggers no further skills.</summary>
    [Authored] public bool isReactive;

    /// <summary>Particles on each fighter that the action affects through its radius.</summary>
    [Authored] public SkillImpactVisualAsset? aoeImpactVisual;

    /// <summary>Text over each fighter that the action affects through its radius.</summary>
    [Authored] public FloatingText? aoeImpactTooltipTemplate;

    /// <summary>Flows that run after a hit or a heal.</summary>
    [Authored] public SkillFlowActionAftermathOfDamage[] damageAftermath = [];

    /// <summary>Flows that run after any other action.</summary>
    [Authored] public SkillFlowActionAftermathOfTarget[] targetAftermath = [];

    /// <summary>Particles on the target when the action affects it alone.</summary>
    [Authored] public SkillImpactVisualAsset? invokeVisual;

    /// <summary>Text over the target when the action affects it alone.</summary>
    [Authored] public FloatingText? invokeTooltipTemplate;

    public abstract IReadOnlyList<ISkillActionLevelData> BaseLevels { get; }

    /// <summary>Whether the action uses its radius.</summary>
    protected virtual bool AllowAreaOfEffect => true;

    protected virtual bool AllowAoeImpactVisuals => false;

    protected virtual bool AllowInvokeVisuals => false;

    public float GetAoeRange(int level) => AllowAreaOfEffect ? BaseLevels.At(level).AoeRange : 0;

    public void InvokeTarget(CharacterGameObject owner, Skill skill, int level, CharacterGameObject? target)
    {
        if (GetAoeTargets(owner, skill, level, target, t => InvokeOne(owner, skill, level, t, true))) return;
        InvokeOne(owner, skill, level, target, false);
    }

    /// <summary>
    /// Calls back for each living fighter of the target's side within the radius, the target included. Returns false when there is none, or
    /// when the action has no radius.
    /// </summary>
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

    /// <summary>Applies the action to one fighter and returns the text to show over it; empty for none.</summary>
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

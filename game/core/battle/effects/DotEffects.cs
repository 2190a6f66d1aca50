using Corvane.Halcyte.SkillContexts;

namespace Corvane.Halcyte;

/// <summary>Numbers of an effect that damages or heals once a second.</summary>
public abstract class DotData : EffectData
{
    /// <summary>
    /// Points each second, or a part of the value that factorContext names when isFactor is set. Calculated once, when the effect begins.
    /// </summary>
    [Authored] public float value;

    /// <summary>Whether value is a part of what factorContext names rather than a number of points.</summary>
    [Authored] public bool isFactor;

    /// <summary>Quantity that value is a part of. Counts only with isFactor.</summary>
    [Authored] public DamageConversionContext factorContext;

    /// <summary>Added to the chance of a critical hit (0 to 1).</summary>
    [Authored] public float critChanceBonus;

    /// <summary>Whether the ticks count as reactions, which trigger no further skills.</summary>
    [Authored] public bool isReactive;

    /// <summary>Returns a copy whose value is the calculated number of points.</summary>
    internal T Fix<T>(CharacterGameObject owner, CharacterGameObject target) where T : DotData, new() => new()
    {
        value = isFactor ? factorContext.ToDamage(owner, value, target) : (int)value,
        critChanceBonus = critChanceBonus,
        isReactive = isReactive,
    };
}

public sealed class DotDamageData : DotData;

public sealed class DotHealthData : DotData;

/// <summary>Damages or heals its carrier once a second, by the same rules as any other hit or heal.</summary>
public abstract class DotEffect : Effect
{
    protected override bool AllowApplyVisuals => false;
    protected override bool AllowTickVisuals => true;
    protected override bool AllowExpirationVisuals => false;

    protected abstract bool IsHeal { get; }

    protected override string OnTick(EffectLiveData liveData)
    {
        var (data, caster, target) = ((DotData)liveData.Data, liveData.Caster, liveData.Target);
        if (target.DamageCreator is not { } creator || target.DamageApplier is not { } applier || !caster.isLive) return "";
        var damage = Damage.Pool.Get(caster, target, (int)data.value, caster.element, liveData.Skill, liveData.SkillLevel, IsHeal, true, data.isReactive);
        if (data.critChanceBonus != 0) damage.SetCritChanceBonus(data.critChanceBonus);
        creator.Invoke(damage);
        applier.Invoke(damage);
        Damage.Pool.Release(damage);
        return "";
    }
}

/// <summary>Damages its carrier once a second.</summary>
public sealed class DotDamageEffect : DotEffect
{
    public override string TypeName => "DotDamageEffect";

    protected override bool IsHeal => false;
}

/// <summary>Heals its carrier once a second.</summary>
public sealed class DotHealthEffect : DotEffect
{
    public override string TypeName => "DotHealthEffect";

    protected override bool IsHeal => true;
}

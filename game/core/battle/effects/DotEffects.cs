using Corvane.Halcyte.SkillContexts;

namespace Corvane.Halcyte;

/// <summary>What a second does.</summary>
public sealed class DotData : EffectData
{
    /// <summary>Points each second, or the part of something when isFactor is set; worked out once, when the effect begins.</summary>
    [Authored] public float value;

    /// <summary>The value is a part of what factorContext names.</summary>
    [Authored] public bool isFactor;

    /// <summary>What the value is a part of; counts only with isFactor.</summary>
    [Authored] public DamageConversionContext factorContext;

    /// <summary>Added to the chance of a critical hit.</summary>
    [Authored] public float critChanceBonus;

    /// <summary>It starts no further damage.</summary>
    [Authored] public bool isReactive;

    /// <summary>The same with its amount worked out.</summary>
    internal DotData Fix(CharacterGameObject owner, CharacterGameObject target) => new()
    {
        value = isFactor ? factorContext.ToDamage(owner, value, target) : (int)value,
        critChanceBonus = critChanceBonus,
        isReactive = isReactive,
    };
}

/// <summary>A full hit or heal every second, by the rules of the carrier's battle.</summary>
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

/// <summary>Hurts every second.</summary>
public sealed class DotDamageEffect : DotEffect
{
    public override string TypeName => "DotDamageEffect";

    protected override bool IsHeal => false;
}

/// <summary>Heals every second.</summary>
public sealed class DotHealthEffect : DotEffect
{
    public override string TypeName => "DotHealthEffect";

    protected override bool IsHeal => true;
}

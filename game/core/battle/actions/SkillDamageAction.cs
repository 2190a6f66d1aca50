using Corvane.Halcyte.SkillContexts;

namespace Corvane.Halcyte;

/// <summary>Numbers of a hit or a heal at one skill level.</summary>
public class DamageLevelData : SkillActionLevelData
{
    /// <summary>
    /// Amount before stats and chance: in points, or as a part of the value that factorContext names when isFactor is set.
    /// </summary>
    [Authored] public float value;

    /// <summary>Whether value is a part of what factorContext names (0.5 is half of it) rather than a number of points.</summary>
    [Authored] public bool isFactor;

    /// <summary>Quantity that value is a part of. Counts only with isFactor.</summary>
    [Authored] public DamageConversionContext factorContext;

    /// <summary>Added to the chance of a critical hit (0 to 1).</summary>
    [Authored] public float critChanceBonus;

    /// <summary>Added to the factor by which a critical hit is stronger.</summary>
    [Authored] public float critFactorBonus;
}

/// <summary>Damages or heals a fighter.</summary>
public abstract class SkillDamageAction<TLevelData> : SkillAction where TLevelData : DamageLevelData
{
    /// <summary>Numbers for each skill level; the last entry applies to all higher levels.</summary>
    [Authored(Required = true)] public TLevelData[] levels = [];

    /// <summary>Hooks that change this action's damage alone, and the conditions under which they run.</summary>
    [Authored] public SkillDamageGate exclusiveDamage = new();

    public IReadOnlyList<TLevelData> Levels => levels;

    public override IReadOnlyList<ISkillActionLevelData> BaseLevels => levels;

    protected abstract bool IsHeal { get; }

    protected sealed override string OnInvokeTarget(CharacterGameObject owner, Skill skill, int level, CharacterGameObject target, bool isAoeTarget)
    {
        if (owner.DamageCreator is not { } creator || owner.DamageApplier is not { } applier) return "";
        var damage = CreateDamage(owner, skill, level, target);
        creator.Invoke(damage);
        if (exclusiveDamage.damageHooks.Length > 0 && exclusiveDamage.Passes(owner, skill, level, damage)) exclusiveDamage.Hook(owner, skill, level, damage);
        applier.Invoke(damage);
        if (logLevel != LogLevel.None) Log(damage.IsCritical ? LogLevel.Error : LogLevel.Warning, damage.ToDebugString());
        BeforeExecuteAftermath(levels.At(level), damage);
        InvokeAftermath(owner, skill, level, damage);
        Damage.Pool.Release(damage);
        return "";
    }

    protected virtual void BeforeExecuteAftermath(TLevelData data, Damage damage) { }

    private Damage CreateDamage(CharacterGameObject owner, Skill skill, int level, CharacterGameObject target)
    {
        var data = levels.At(level);
        int amount = data.isFactor ? data.factorContext.ToDamage(owner, data.value, target) : (int)data.value;
        var damage = Damage.Pool.Get(owner, target, amount, owner.element, skill, level, IsHeal, false, isReactive);
        damage.SetCritChanceBonus(data.critChanceBonus);
        damage.SetCritFactorBonus(data.critFactorBonus);
        return damage;
    }
}

/// <summary>Damages a fighter.</summary>
public sealed class AddDamage : SkillDamageAction<DamageLevelData>
{
    protected override bool AllowAoeImpactVisuals => true;

    protected override bool IsHeal => false;
}

/// <summary>Heals a fighter. Healing beyond full health can become a shield.</summary>
public sealed class AddHealth : SkillDamageAction<AddHealth.LevelData>
{
    protected override bool IsHeal => true;

    protected override void BeforeExecuteAftermath(LevelData data, Damage damage)
    {
        if (damage.Overflow > 0) damage.Target.Shield += (int)(data.overHealToShieldConversionRatio * damage.Overflow);
    }

    public sealed class LevelData : DamageLevelData
    {
        /// <summary>Part of the healing beyond full health that becomes a shield (0 to 1).</summary>
        [Authored] public float overHealToShieldConversionRatio;
    }
}

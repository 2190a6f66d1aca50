using Corvane.EngineTools.GameObjectHelper;
using Corvane.Halcyte.SkillContexts;

namespace Corvane.Halcyte;

/// <summary>Works on a damage before it lands.</summary>
public abstract class SkillDamageHook : SkillAsset
{
    /// <summary>Shown on whom it concerns.</summary>
    [Authored] public SkillImpactVisualAsset? invokeVisual;

    /// <summary>The text over whom it concerns.</summary>
    [Authored] public FloatingText? invokeTooltipTemplate;

    public abstract void InvokeDamage(CharacterGameObject actionOwner, Skill skill, int skillLevel, Damage damage);
}

/// <summary>What is too much becomes a shield of the one who takes it.</summary>
public sealed class ConvertOverflowToShield : SkillDamageHook
{
    /// <summary>One entry for each skill level; the last one serves all higher ones.</summary>
    [Authored(Required = true)] public LevelData[] levels = [];

    public override void InvokeDamage(CharacterGameObject actionOwner, Skill skill, int skillLevel, Damage damage)
    {
        var (data, target) = (levels.At(skillLevel), damage.Target);
        int amount = (int)MathF.Floor(data.ratio * damage.Overflow);
        HealthConversionContextExtensions.AddShield(target, amount, data.maxIsFactor ? data.max * 0.01f : data.max, data.maxIsFactor, data.maxContext);
        if (amount != 0 && invokeTooltipTemplate != null && FloatingTextBank.HasSingleton)
        {
            string name = Localization.Get(CharacterGameObject.Matrix.GetShield().NameKey);
            FloatingTextBank.Instance.PlayTooltip(invokeTooltipTemplate, target, $"{name} +{BattleNumbers.Format(amount)}");
        }
        invokeVisual?.SpawnOn(target);
    }

    public sealed class LevelData
    {
        /// <summary>The part that becomes a shield.</summary>
        [Authored] public float ratio;

        /// <summary>No shield grows beyond; 0 for no bound.</summary>
        [Authored] public int max;

        /// <summary>The bound is percent of the target's health.</summary>
        [Authored] public bool maxIsFactor;

        /// <summary>Which health the bound is a part of; counts only with maxIsFactor.</summary>
        [Authored] public HealthConversionContext maxContext;
    }
}

/// <summary>Weakens or strengthens a damage, and lets the owner bear what was prevented.</summary>
public sealed class HijackDamage : SkillDamageHook
{
    /// <summary>One entry for each skill level; the last one serves all higher ones.</summary>
    [Authored(Required = true)] public LevelData[] levels = [];

    /// <summary>Further changes that wait with the caster, one entry for each skill level.</summary>
    [Authored] public HashtableModifierData[] hashtableModifiers = [];

    public override void InvokeDamage(CharacterGameObject actionOwner, Skill skill, int skillLevel, Damage damage)
    {
        var data = levels.At(skillLevel);
        if (!(damage.IsHeal ? data.includeHeal : data.includeDamage) || damage.IsDot && !data.includeDot) return;

        int before = damage.AmountTotal;
        damage.AddModification(data.modification);
        int prevented = before - damage.AmountTotal;

        var caster = damage.Caster;
        if (skillLevel < hashtableModifiers.Length && hashtableModifiers[skillLevel] is { key: not "" } stored)
        {
            damage.AddModification(caster.GetHashtableValue(stored.key, 0f));
            if (stored.resetOnApply) caster.SetHashtableValue(stored.key, 0f);
        }

        int burden = (int)MathF.Floor(data.burden * prevented);
        if (burden == 0) return;
        var side = Damage.Pool.Get(caster, actionOwner, burden, caster.element, skill, skillLevel, false, false, true);
        actionOwner.DamageCreator?.Invoke(side);
        actionOwner.DamageApplier?.Invoke(side);
        Damage.Pool.Release(side);
        invokeVisual?.SpawnOn(actionOwner);
    }

    public sealed class LevelData
    {
        /// <summary>Added to the damage: -0.5 halves it.</summary>
        [Authored] public float modification;

        /// <summary>The part of what was prevented that the owner takes.</summary>
        [Authored] public float burden;

        /// <summary>It works on hits.</summary>
        [Authored] public bool includeDamage;

        /// <summary>It works on heals.</summary>
        [Authored] public bool includeHeal;

        /// <summary>It works on ticks of effects, too.</summary>
        [Authored] public bool includeDot;
    }

    public sealed class HashtableModifierData
    {
        /// <summary>The name of the number that waits.</summary>
        [Authored] public string key = "";

        /// <summary>The number that waits counts for one damage only.</summary>
        [Authored] public bool resetOnApply;
    }
}

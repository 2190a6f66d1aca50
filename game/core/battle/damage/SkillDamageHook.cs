using Corvane.EngineTools.GameObjectHelper;
using Corvane.Halcyte.SkillContexts;

namespace Corvane.Halcyte;

/// <summary>Changes damage before it is applied.</summary>
public abstract class SkillDamageHook : SkillAsset
{
    /// <summary>Particles on the fighter that the hook concerns.</summary>
    [Authored] public SkillImpactVisualAsset? invokeVisual;

    /// <summary>Text over the fighter that the hook concerns.</summary>
    [Authored] public FloatingText? invokeTooltipTemplate;

    public abstract void InvokeDamage(CharacterGameObject actionOwner, Skill skill, int skillLevel, Damage damage);
}

/// <summary>Turns damage or healing beyond the target's health into a shield of the target.</summary>
public sealed class ConvertOverflowToShield : SkillDamageHook
{
    /// <summary>Numbers for each skill level; the last entry applies to all higher levels.</summary>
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
        /// <summary>Part of the excess that becomes a shield (0 to 1).</summary>
        [Authored] public float ratio;

        /// <summary>Highest shield that the target can have; 0 for no limit.</summary>
        [Authored] public int max;

        /// <summary>Whether max is a percentage of the target's health rather than a number of points.</summary>
        [Authored] public bool maxIsFactor;

        /// <summary>Health that max is a percentage of. Counts only with maxIsFactor.</summary>
        [Authored] public HealthConversionContext maxContext;
    }
}

/// <summary>Weakens or strengthens damage, and passes a part of what was prevented on to the skill's owner.</summary>
public sealed class HijackDamage : SkillDamageHook
{
    /// <summary>Numbers for each skill level; the last entry applies to all higher levels.</summary>
    [Authored(Required = true)] public LevelData[] levels = [];

    /// <summary>Further modifications that skills have stored with the caster, one entry for each skill level.</summary>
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
        /// <summary>Change of the damage as a part of it: -0.5 halves it.</summary>
        [Authored] public float modification;

        /// <summary>Part of the prevented damage that the skill's owner receives (0 to 1).</summary>
        [Authored] public float burden;

        /// <summary>Whether hits are changed.</summary>
        [Authored] public bool includeDamage;

        /// <summary>Whether heals are changed.</summary>
        [Authored] public bool includeHeal;

        /// <summary>Whether ticks of effects are changed, too.</summary>
        [Authored] public bool includeDot;
    }

    public sealed class HashtableModifierData
    {
        /// <summary>Key of the stored modification.</summary>
        [Authored] public string key = "";

        /// <summary>Whether the stored modification is cleared after it has been used once.</summary>
        [Authored] public bool resetOnApply;
    }
}

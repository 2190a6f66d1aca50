namespace Corvane.Halcyte;

/// <summary>Adds an effect to the target. The effect's amount is calculated once, when it is added.</summary>
public abstract class AddEffect<TEffect, TEffectData> : SkillAction where TEffect : Effect where TEffectData : EffectData
{
    /// <summary>Effect that the target receives.</summary>
    [Authored(Required = true)] public TEffect effect;

    /// <summary>Numbers for each skill level; the last entry applies to all higher levels.</summary>
    [Authored(Required = true)] public TEffectData[] levels = [];

    public override IReadOnlyList<ISkillActionLevelData> BaseLevels => levels;

    protected virtual bool AllowAftermath => true;

    protected sealed override string OnInvokeTarget(CharacterGameObject owner, Skill skill, int level, CharacterGameObject target, bool isAoeTarget)
    {
        var source = levels.At(level);
        var live = new EffectLiveData(effect, CreateEffectData(source, owner, target), owner, skill, level, target, isAoeTarget);
        live.SetDuration(source.duration);
        target.AddEffect(live);
        if (AllowAftermath) InvokeAftermath(owner, skill, level, target);
        return "";
    }

    protected abstract TEffectData CreateEffectData(TEffectData source, CharacterGameObject owner, CharacterGameObject target);
}

/// <summary>Adds an effect that multiplies the damage or the healing that its carrier receives.</summary>
public sealed class AddDamageHardResetEffect : AddEffect<DamageHardResetEffect, DamageHardResetEffectData>
{
    protected override DamageHardResetEffectData CreateEffectData(DamageHardResetEffectData source, CharacterGameObject owner, CharacterGameObject target) =>
        new() { identifier = effect.TypeName };
}

/// <summary>Adds an effect that damages the target once a second.</summary>
public sealed class AddDotDamage : AddEffect<DotDamageEffect, DotDamageData>
{
    protected override bool AllowAreaOfEffect => false;

    protected override bool AllowAftermath => false;

    protected override DotDamageData CreateEffectData(DotDamageData source, CharacterGameObject owner, CharacterGameObject target) => source.Fix<DotDamageData>(owner, target);
}

/// <summary>Adds an effect that heals the target once a second.</summary>
public sealed class AddDotHealth : AddEffect<DotHealthEffect, DotHealthData>
{
    protected override bool AllowAftermath => false;

    protected override DotHealthData CreateEffectData(DotHealthData source, CharacterGameObject owner, CharacterGameObject target) => source.Fix<DotHealthData>(owner, target);
}

/// <summary>Raises one of the target's stats for a limited time.</summary>
public sealed class AddPropertyBuff : AddEffect<PropertyBuffEffect, PropertyBuffData>
{
    protected override PropertyBuffData CreateEffectData(PropertyBuffData source, CharacterGameObject owner, CharacterGameObject target)
    {
        string id = source.property.Id;
        int full = target.SpecBase[id], current = target.Spec[id];
        float amount = source.GetAmount(owner, target);
        float most = source.maxIsFactor ? MathF.Floor(source.max * full) : source.max + full;
        return new PropertyBuffData { property = source.property, value = most != 0 && current + amount > most ? most - current : amount };
    }
}

/// <summary>Lowers one of the target's stats for a limited time.</summary>
public sealed class AddPropertyNuff : AddEffect<PropertyNuffEffect, PropertyNuffData>
{
    protected override PropertyNuffData CreateEffectData(PropertyNuffData source, CharacterGameObject owner, CharacterGameObject target)
    {
        string id = source.property.Id;
        int full = target.SpecBase[id], current = target.Spec[id];
        float amount = source.GetAmount(owner, target);
        float least = source.minIsFactor ? MathF.Floor(source.min * full) : source.min;
        return new PropertyNuffData { property = source.property, value = least != 0 && current - amount < least ? current - least : amount };
    }
}

/// <summary>Ends some of the target's effects before their time.</summary>
public sealed class RemoveEffects : SkillAction<RemoveEffects.LevelData>
{
    protected override string Apply(LevelData data, CharacterGameObject owner, CharacterGameObject target)
    {
        var found = target.FindAll(e => data.categories.Length > 0 ? Array.Exists(data.categories, c => c.Id == e.Category.Id) : e.Category.IsBuff == data.isBuff);
        foreach (var effect in found.Take(data.negationCountLimit)) effect.ExpireEffect();
        return "";
    }

    public sealed class LevelData : ISkillActionLevelData
    {
        /// <summary>
        /// Radius around the target, in world units, within which the target's allies are affected, too; 0 affects the target alone.
        /// </summary>
        [Authored] public float aoeRange;

        /// <summary>Has no effect: every fighter within the radius is affected. Existing content files set it.</summary>
        [Authored] public int aoeCountLimit;

        /// <summary>Highest number of effects that end, the oldest first.</summary>
        [Authored] public int negationCountLimit;

        /// <summary>Categories of the effects that end; when empty, isBuff decides.</summary>
        [Authored] public EffectCategory[] categories = [];

        /// <summary>Whether helpful effects end rather than harmful ones. Counts only without categories.</summary>
        [Authored] public bool isBuff;

        public float AoeRange => aoeRange;

        public int AoeCountLimit => aoeCountLimit;
    }
}

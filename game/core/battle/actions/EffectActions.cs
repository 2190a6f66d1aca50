namespace Corvane.Halcyte;

/// <summary>Puts an effect on a fighter. Its amount is worked out at that moment.</summary>
public abstract class AddEffect<TEffect, TEffectData> : SkillAction where TEffect : Effect where TEffectData : EffectData
{
    /// <summary>What the target carries from now on.</summary>
    [Authored(Required = true)] public TEffect effect;

    /// <summary>One entry for each skill level; the last one serves all higher ones.</summary>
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

/// <summary>Marks a fighter for other rules of damage.</summary>
public sealed class AddDamageHardResetEffect : AddEffect<DamageHardResetEffect, DamageHardResetEffectData>
{
    protected override DamageHardResetEffectData CreateEffectData(DamageHardResetEffectData source, CharacterGameObject owner, CharacterGameObject target) =>
        new() { identifier = effect.TypeName };
}

/// <summary>Hurts every second.</summary>
public sealed class AddDotDamage : AddEffect<DotDamageEffect, DotData>
{
    protected override bool AllowAreaOfEffect => false;

    protected override bool AllowAftermath => false;

    protected override DotData CreateEffectData(DotData source, CharacterGameObject owner, CharacterGameObject target) => source.Fix(owner, target);
}

/// <summary>Heals every second.</summary>
public sealed class AddDotHealth : AddEffect<DotHealthEffect, DotData>
{
    protected override bool AllowAftermath => false;

    protected override DotData CreateEffectData(DotData source, CharacterGameObject owner, CharacterGameObject target) => source.Fix(owner, target);
}

/// <summary>Raises a stat for a while.</summary>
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

/// <summary>Lowers a stat for a while.</summary>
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

/// <summary>Ends effects early.</summary>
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
        /// <summary>How far it reaches beyond its target; 0 for the target alone.</summary>
        [Authored] public float aoeRange;

        /// <summary>Kept for authors; everyone in range is reached.</summary>
        [Authored] public int aoeCountLimit;

        /// <summary>How many effects end at most, the oldest first.</summary>
        [Authored] public int negationCountLimit;

        /// <summary>Only effects of these kinds end.</summary>
        [Authored] public EffectCategory[] categories = [];

        /// <summary>Without kinds: effects that help end, else those that harm.</summary>
        [Authored] public bool isBuff;

        public float AoeRange => aoeRange;

        public int AoeCountLimit => aoeCountLimit;
    }
}

using Corvane.Halcyte.SkillContexts;

namespace Corvane.Halcyte;

/// <summary>An action with numbers of its own for each skill level.</summary>
public abstract class SkillAction<TLevelData> : SkillAction where TLevelData : class, ISkillActionLevelData
{
    /// <summary>One entry for each skill level; the last one serves all higher ones.</summary>
    [Authored(Required = true)] public TLevelData[] levels = [];

    public override IReadOnlyList<ISkillActionLevelData> BaseLevels => levels;

    protected sealed override string OnInvokeTarget(CharacterGameObject owner, Skill skill, int level, CharacterGameObject target, bool isAoeTarget)
    {
        string message = Apply(levels.At(level), owner, target);
        InvokeAftermath(owner, skill, level, target);
        return message;
    }

    /// <summary>What to show over the target.</summary>
    protected abstract string Apply(TLevelData data, CharacterGameObject owner, CharacterGameObject target);

    /// <summary>Nothing to say where nothing was gained.</summary>
    protected static string Describe(string nameKey, float amount) => amount == 0 ? "" : Describe(nameKey, BattleNumbers.Format((long)amount));

    protected static string Describe(string nameKey, string amount) => $"{Localization.Get(nameKey)} +{amount}";
}

/// <summary>How the times of skills change at one level.</summary>
public sealed class CooltimeLevelData : SkillActionLevelData
{
    /// <summary>Seconds, or the part of a time when isFactor is set.</summary>
    [Authored] public float value;

    /// <summary>The value is a part of what factorContext names.</summary>
    [Authored] public bool isFactor;

    /// <summary>Which time the value is a part of; counts only with isFactor.</summary>
    [Authored] public CooltimeConversionContext factorContext;

    /// <summary>Changes the normal attack, too.</summary>
    [Authored] public bool includeAttack;

    /// <summary>Changes skills that are cast.</summary>
    [Authored] public bool includeActives;

    /// <summary>Changes skills that work by themselves.</summary>
    [Authored] public bool includePassives;
}

/// <summary>Changes times of the target's skills.</summary>
public abstract class SkillTimeAction : SkillAction<CooltimeLevelData>
{
    protected override bool AllowInvokeVisuals => true;

    protected sealed override string Apply(CooltimeLevelData data, CharacterGameObject owner, CharacterGameObject target)
    {
        if (data.includeAttack && target.Attack is { } attack) Add(attack);
        foreach (var skill in target.Skills)
            if (skill.IsPassive ? data.includePassives : data.includeActives) Add(skill);
        return "";

        void Add(SkillLiveData skill) => Change(skill, data.isFactor ? data.factorContext.ToCooltime(skill, data.value, owner, target) : data.value);
    }

    protected abstract void Change(SkillLiveData skill, float seconds);
}

/// <summary>Brings skills nearer to their next use.</summary>
public sealed class AddCooldown : SkillTimeAction
{
    protected override void Change(SkillLiveData skill, float seconds) => skill.AddCooldown(seconds);
}

/// <summary>Makes skills slower.</summary>
public sealed class AddCooltime : SkillTimeAction
{
    protected override void Change(SkillLiveData skill, float seconds) => skill.AddCooltime(seconds);
}

/// <summary>Raises full health.</summary>
public sealed class AddHealthMax : SkillAction<AddHealthMax.LevelData>
{
    protected override bool AllowInvokeVisuals => true;

    protected override string Apply(LevelData data, CharacterGameObject owner, CharacterGameObject target)
    {
        float amount = data.isFactor ? MathF.Floor(data.value * target.HealthMax) : data.value;
        target.HealthMax += (int)amount;
        return Describe("Keyword.HealthMax.Name", amount);
    }

    public sealed class LevelData : SkillActionLevelData
    {
        /// <summary>By how many points full health rises; by which part of it when isFactor is set.</summary>
        [Authored] public float value;

        /// <summary>The amount is a part of full health.</summary>
        [Authored] public bool isFactor;
    }
}

/// <summary>Changes one stat for the rest of the battle.</summary>
public sealed class AddProperty : SkillAction<AddProperty.LevelData>
{
    protected override bool AllowInvokeVisuals => true;

    protected override string Apply(LevelData data, CharacterGameObject owner, CharacterGameObject target)
    {
        var property = data.property;
        int full = target.SpecBase[property.Id], current = target.Spec[property.Id];
        int most = data.maxIsFactor ? (int)MathF.Floor((data.max * 0.01f + 1) * full) : data.max + full;
        int changed = current + (data.isFactor ? data.factorContext.ToDamage(owner, data.value, target) : (int)data.value);
        target.Spec[property.Id] = changed < property.ValueMin ? property.ValueMin : Math.Min(changed, most);
        int gain = target.Spec[property.Id] - current;
        // Each gains a part of his own health: the part is the same for all, and said once.
        if (gain > 0 && data is { isFactor: true, factorContext: DamageConversionContext.TargetHealthCurrent or DamageConversionContext.TargetHealthMax })
            return Describe(property.NameKey, data.value.ToString("0.#%", CultureInfo.InvariantCulture));
        return property.IsFloat && gain > 0
            ? Describe(property.NameKey, string.Format(CultureInfo.InvariantCulture, property.ValueFormat ?? "{0}", gain))
            : Describe(property.NameKey, gain);
    }

    public sealed class LevelData : SkillActionLevelData
    {
        /// <summary>Which stat moves.</summary>
        [Authored(Required = true)] public GamePropertyAsset property;

        /// <summary>By how many points it moves; the part of something when isFactor is set.</summary>
        [Authored] public float value;

        /// <summary>The value is a part of what factorContext names.</summary>
        [Authored] public bool isFactor;

        /// <summary>What the value is a part of; counts only with isFactor.</summary>
        [Authored] public DamageConversionContext factorContext;

        /// <summary>How far above its first value the stat can rise.</summary>
        [Authored] public int max;

        /// <summary>The bound is percent of the first value, not points.</summary>
        [Authored] public bool maxIsFactor;
    }
}

/// <summary>Gives a shield.</summary>
public sealed class AddShield : SkillAction<AddShield.LevelData>
{
    protected override bool AllowInvokeVisuals => true;

    protected override string Apply(LevelData data, CharacterGameObject owner, CharacterGameObject target)
    {
        int amount = data.valueIsFactor ? data.valueContext.ToDamage(owner, data.value, target) : (int)data.value;
        HealthConversionContextExtensions.AddShield(target, amount, data.max, data.maxIsFactor, data.maxContext);
        return Describe(CharacterGameObject.Matrix.GetShield().NameKey, amount);
    }

    public sealed class LevelData : SkillActionLevelData
    {
        /// <summary>Points of the shield; the part of something when valueIsFactor is set.</summary>
        [Authored] public float value;

        /// <summary>The value is a part of what valueContext names.</summary>
        [Authored] public bool valueIsFactor;

        /// <summary>What the value is a part of; counts only with valueIsFactor.</summary>
        [Authored] public DamageConversionContext valueContext;

        /// <summary>No shield grows beyond; 0 for no bound.</summary>
        [Authored] public float max;

        /// <summary>The bound is a part of the target's health.</summary>
        [Authored] public bool maxIsFactor;

        /// <summary>Which health the bound is a part of; counts only with maxIsFactor.</summary>
        [Authored] public HealthConversionContext maxContext;
    }
}

/// <summary>Changes a number that skills keep with a fighter.</summary>
public sealed class UpdateHashtableValue : SkillAction<UpdateHashtableValue.LevelData>
{
    protected override string Apply(LevelData data, CharacterGameObject owner, CharacterGameObject target)
    {
        data.operation.Operate(target, data.key, data.value);
        return "";
    }

    public sealed class LevelData : SkillActionLevelData
    {
        /// <summary>The name by which other skills find the number.</summary>
        [Authored(Required = true)] public string key = "";

        /// <summary>How it changes.</summary>
        [Authored] public HashtableUpdateOperation operation;

        /// <summary>By how much.</summary>
        [Authored] public float value;
    }
}

using Corvane.Halcyte.SkillContexts;

namespace Corvane.Halcyte;

/// <summary>An action with its own numbers for each skill level.</summary>
public abstract class SkillAction<TLevelData> : SkillAction where TLevelData : class, ISkillActionLevelData
{
    /// <summary>Numbers for each skill level; the last entry applies to all higher levels.</summary>
    [Authored(Required = true)] public TLevelData[] levels = [];

    public override IReadOnlyList<ISkillActionLevelData> BaseLevels => levels;

    protected sealed override string OnInvokeTarget(CharacterGameObject owner, Skill skill, int level, CharacterGameObject target, bool isAoeTarget)
    {
        string message = Apply(levels.At(level), owner, target);
        InvokeAftermath(owner, skill, level, target);
        return message;
    }

    /// <summary>Changes one fighter and returns the text to show over it; empty for none.</summary>
    protected abstract string Apply(TLevelData data, CharacterGameObject owner, CharacterGameObject target);

    /// <summary>Returns the text for a gain; empty when nothing was gained.</summary>
    protected static string Describe(string nameKey, float amount) => amount == 0 ? "" : Describe(nameKey, BattleNumbers.Format((long)amount));

    protected static string Describe(string nameKey, string amount) => $"{Localization.Get(nameKey)} +{amount}";
}

/// <summary>Numbers of a change of cooldowns at one skill level.</summary>
public sealed class CooltimeLevelData : SkillActionLevelData
{
    /// <summary>Change in seconds, or as a part of the time that factorContext names when isFactor is set.</summary>
    [Authored] public float value;

    /// <summary>Whether value is a part of what factorContext names rather than a number of seconds.</summary>
    [Authored] public bool isFactor;

    /// <summary>Quantity that value is a part of. Counts only with isFactor.</summary>
    [Authored] public CooltimeConversionContext factorContext;

    /// <summary>Whether the normal attack is changed.</summary>
    [Authored] public bool includeAttack;

    /// <summary>Whether active skills are changed.</summary>
    [Authored] public bool includeActives;

    /// <summary>Whether passive skills are changed.</summary>
    [Authored] public bool includePassives;
}

/// <summary>Changes the cooldowns or cooltimes of the target's skills.</summary>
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

/// <summary>Adds to the time that has passed since the last use of the target's skills, so that they are ready earlier.</summary>
public sealed class AddCooldown : SkillTimeAction
{
    protected override void Change(SkillLiveData skill, float seconds) => skill.AddCooldown(seconds);
}

/// <summary>Adds to the cooltime of the target's skills.</summary>
public sealed class AddCooltime : SkillTimeAction
{
    protected override void Change(SkillLiveData skill, float seconds) => skill.AddCooltime(seconds);
}

/// <summary>Raises the target's full health.</summary>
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
        /// <summary>Rise in points, or as a part of full health when isFactor is set.</summary>
        [Authored] public float value;

        /// <summary>Whether value is a part of full health rather than a number of points.</summary>
        [Authored] public bool isFactor;
    }
}

/// <summary>Changes one of the target's stats for the rest of the battle.</summary>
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
        // The points differ from hero to hero, the percentage is the same for all: with it, one text can stand for the whole party.
        if (gain > 0 && data is { isFactor: true, factorContext: DamageConversionContext.TargetHealthCurrent or DamageConversionContext.TargetHealthMax })
            return Describe(property.NameKey, data.value.ToString("0.#%", CultureInfo.InvariantCulture));
        return property.IsFloat && gain > 0
            ? Describe(property.NameKey, string.Format(CultureInfo.InvariantCulture, property.ValueFormat ?? "{0}", gain))
            : Describe(property.NameKey, gain);
    }

    public sealed class LevelData : SkillActionLevelData
    {
        /// <summary>Stat that changes.</summary>
        [Authored(Required = true)] public GamePropertyAsset property;

        /// <summary>Change in points, or as a part of the value that factorContext names when isFactor is set.</summary>
        [Authored] public float value;

        /// <summary>Whether value is a part of what factorContext names rather than a number of points.</summary>
        [Authored] public bool isFactor;

        /// <summary>Quantity that value is a part of. Counts only with isFactor.</summary>
        [Authored] public DamageConversionContext factorContext;

        /// <summary>How far the stat can rise above its value at the start of the battle.</summary>
        [Authored] public int max;

        /// <summary>Whether max is a percentage of the value at the start of the battle rather than a number of points.</summary>
        [Authored] public bool maxIsFactor;
    }
}

/// <summary>Gives the target a shield.</summary>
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
        /// <summary>Points of the shield, or a part of the value that valueContext names when valueIsFactor is set.</summary>
        [Authored] public float value;

        /// <summary>Whether value is a part of what valueContext names rather than a number of points.</summary>
        [Authored] public bool valueIsFactor;

        /// <summary>Quantity that value is a part of. Counts only with valueIsFactor.</summary>
        [Authored] public DamageConversionContext valueContext;

        /// <summary>Highest shield that the target can have; 0 for no limit.</summary>
        [Authored] public float max;

        /// <summary>Whether max is a part of the target's health rather than a number of points.</summary>
        [Authored] public bool maxIsFactor;

        /// <summary>Health that max is a part of. Counts only with maxIsFactor.</summary>
        [Authored] public HealthConversionContext maxContext;
    }
}

/// <summary>Changes a number that skills store with a fighter.</summary>
public sealed class UpdateHashtableValue : SkillAction<UpdateHashtableValue.LevelData>
{
    protected override string Apply(LevelData data, CharacterGameObject owner, CharacterGameObject target)
    {
        data.operation.Operate(target, data.key, data.value);
        return "";
    }

    public sealed class LevelData : SkillActionLevelData
    {
        /// <summary>Key under which skills find the number.</summary>
        [Authored(Required = true)] public string key = "";

        /// <summary>How value changes the number.</summary>
        [Authored] public HashtableUpdateOperation operation;

        /// <summary>Number that is added, subtracted or stored.</summary>
        [Authored] public float value;
    }
}

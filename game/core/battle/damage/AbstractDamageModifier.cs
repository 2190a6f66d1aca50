using Corvane.EngineTools.Assets.FunctionAssets;
using Corvane.Halcyte.GameModes;

namespace Corvane.Halcyte;

/// <summary>A stage's rule that strengthens or weakens the damage and heals of some fighters.</summary>
public abstract class AbstractDamageModifier : AbstractFunctionAsset<Damage, float>
{
    /// <summary>Picture of the rule on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Change of the fighters' damage as a part of it: 0.2 adds a fifth.</summary>
    [Authored] public float damageFactor;

    /// <summary>Change of the fighters' heals as a part of them: 0.2 adds a fifth.</summary>
    [Authored] public float healFactor;

    /// <summary>Whether all conditions must hold rather than one of them.</summary>
    [Authored] public bool trueForAll;

    public Sprite? Icon => icon;
    public string NameKey => $"{Id}.Name";
    public string DescKey => $"{Id}.Desc";
    public float DamageFactor => damageFactor;
    public float HealFactor => healFactor;
    public bool TrueForAll => trueForAll;
    public bool IsBuff => damageFactor > 0 || healFactor > 0;
    public bool IsNuff => damageFactor < 0 || healFactor < 0;

    public abstract IReadOnlyList<DamageModifierCondition> Conditions { get; }

    public override float Invoke(Damage damage) => !Validate(damage) ? 0 : damage.IsHeal ? healFactor : damageFactor;

    public bool Validate(Damage damage) => Validate(damage.Caster.genericMode!, damage.Caster.Snapshot!);

    public bool Validate(GameMode mode, ICharacterSnapshot character)
    {
        if (!(character.IsPlayerCharacter ? mode.modifiersForPlayers : mode.modifiersForEnemies)) return false;
        for (int i = 0; i < Conditions.Count; i++)
            if (Conditions[i].Validate(character) != trueForAll) return !trueForAll;
        return trueForAll;
    }
}

public abstract class AbstractDamageModifier<TCondition> : AbstractDamageModifier where TCondition : DamageModifierCondition
{
    /// <summary>Conditions on the fighter that acts.</summary>
    [Authored] public TCondition[] conditions = [];

    public override IReadOnlyList<DamageModifierCondition> Conditions => conditions;
}

/// <summary>A fighter's race, job and element. Entries that are derived from the required one count, too.</summary>
public class DamageModifierCondition
{
    /// <summary>Required race; any race when left out.</summary>
    [Authored] public Race? race;

    /// <summary>Required job; any job when left out.</summary>
    [Authored] public Job? job;

    /// <summary>Required element; any element when left out.</summary>
    [Authored] public Element? element;

    public virtual bool Validate(ICharacterSnapshot character)
    {
        var definition = character.Definition;
        return (race == null || definition.race != null && race.PrototypeEquals(definition.race.Id))
            && (job == null || definition.job != null && job.PrototypeEquals(definition.job.Id))
            && (element == null || definition.element != null && element.PrototypeEquals(definition.element.Id));
    }

    public virtual bool Validate(Damage damage) => Validate(damage.Caster.Snapshot!);
}

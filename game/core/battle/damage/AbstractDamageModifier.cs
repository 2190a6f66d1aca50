using Corvane.EngineTools.Assets.FunctionAssets;
using Corvane.Halcyte.GameModes;

namespace Corvane.Halcyte;

/// <summary>A stage's rule that favours or hinders what some fighters do.</summary>
public abstract class AbstractDamageModifier : AbstractFunctionAsset<Damage, float>
{
    /// <summary>Stands for it on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Added to their damage: 0.2 is a fifth more.</summary>
    [Authored] public float damageFactor;

    /// <summary>Added to their heals: 0.2 is a fifth more.</summary>
    [Authored] public float healFactor;

    /// <summary>Every condition must hold; else one is enough.</summary>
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
    /// <summary>What a fighter has to be for the rule to concern him.</summary>
    [Authored] public TCondition[] conditions = [];

    public override IReadOnlyList<DamageModifierCondition> Conditions => conditions;
}

/// <summary>What a fighter must be; prototypes count.</summary>
public class DamageModifierCondition
{
    /// <summary>The people that he must be of; any when left out.</summary>
    [Authored] public Race? race;

    /// <summary>The job that he must have; any when left out.</summary>
    [Authored] public Job? job;

    /// <summary>The element that he must have; any when left out.</summary>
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

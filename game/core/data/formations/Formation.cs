using Corvane.Halcyte.FormationValidators;

namespace Corvane.Halcyte.FactoryTypes;

/// <summary>A composition of a party, and the bonuses that it gives. Each validator must accept a different character.</summary>
public sealed class Formation : AbstractReference<Formation>
{
    /// <summary>Group to which the formation belongs.</summary>
    [Authored(Required = true)] public FormationGroup group;

    /// <summary>Icon on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Number of party members for which the formation is meant.</summary>
    [Authored] public int rosterCount;

    /// <summary>Conditions in the order in which they choose characters; each needs a different one.</summary>
    [Authored] public AbstractFormationValidator[] validators = [];

    /// <summary>Bonuses to stats while the party has the formation.</summary>
    [Authored] public GamePropertyAssetData[] buffs = [];

    public override string TypeName => "Formation";
    public override Sprite? Icon => icon;
    public override string NameKey => $"{Id}.Name";
    public override string DescKey => $"{Id}.Desc";
    public string CondKey => $"{Id}.Cond";

    public bool Validate(string groupId, IEnumerable<string> characterIds, bool isFallback) => Validate(groupId, characterIds.Select(FindCharacter), isFallback);

    /// <summary>
    /// Returns whether the characters make the formation. A vacant place always fails; a fallback has no other condition.
    /// </summary>
    public bool Validate(string groupId, IEnumerable<CharacterDefinition?> characters, bool isFallback) => Validate(groupId, [.. characters], isFallback);

    /// <inheritdoc cref="Validate(string, IEnumerable{CharacterDefinition?}, bool)"/>
    internal bool Validate(string groupId, ReadOnlySpan<CharacterDefinition?> characters, bool isFallback)
    {
        if (group.Id != groupId || characters.Contains(null)) return false;
        if (isFallback) return true;
        // One bit for each character that a validator has chosen.
        uint placed = 0;
        foreach (var validator in validators)
        {
            int index = 0;
            while (index < characters.Length && ((placed >> index & 1) != 0 || !validator.Validate(characters[index]))) index++;
            if (index == characters.Length) return false;
            placed |= 1u << index;
        }
        return validators.Length > 0;
    }

    /// <summary>Returns null for a vacant place, whose id is empty or missing.</summary>
    internal static CharacterDefinition? FindCharacter(string? id) => string.IsNullOrEmpty(id) ? null : CharacterFactory.Instance.Definitions.GetValueOrDefault(id);
}

public sealed class FormationFactory : AbstractReferenceFactory<FormationFactory, Formation>;

/// <summary>Formations of which a party can have one: the first that fits, else the fallback.</summary>
public sealed class FormationGroup : AbstractReference<FormationGroup>
{
    /// <summary>Formations in the order in which they are tried.</summary>
    [Authored] public Formation[] formations = [];

    /// <summary>Formation of all other full parties.</summary>
    [Authored(Required = true)] public Formation fallback;

    public override string TypeName => "FormationGroup";
    public override Sprite? Icon => null;
    public override string? NameKey => null;
    public override string? DescKey => null;

    public bool TryFindFormation(IEnumerable<string> characterIds, out Formation? formation) => TryFindFormation(characterIds.Select(Formation.FindCharacter), out formation);

    public bool TryFindFormation(IEnumerable<CharacterDefinition?> characters, out Formation? formation) => TryFindFormation([.. characters], out formation);

    /// <summary>Finds the party's formation without allocating memory, because hundreds of parties are compared at a time.</summary>
    internal bool TryFindFormation(ReadOnlySpan<CharacterDefinition?> characters, out Formation? formation)
    {
        foreach (var candidate in formations)
        {
            formation = candidate;
            if (candidate.Validate(Id, characters, false)) return true;
        }
        formation = fallback.Validate(Id, characters, true) ? fallback : null;
        return formation != null;
    }
}

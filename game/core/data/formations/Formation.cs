using Corvane.Halcyte.FormationValidators;

namespace Corvane.Halcyte.FactoryTypes;

/// <summary>A way to put a party together, and the bonuses that it gives. Each validator needs a character of its own.</summary>
public sealed class Formation : AbstractReference<Formation>
{
    /// <summary>The group that it belongs to.</summary>
    [Authored(Required = true)] public FormationGroup group;

    /// <summary>Stands for it on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>How many it is made for.</summary>
    [Authored] public int rosterCount;

    /// <summary>One character each, chosen in this order.</summary>
    [Authored] public AbstractFormationValidator[] validators = [];

    /// <summary>Given while the party is so.</summary>
    [Authored] public GamePropertyAssetData[] buffs = [];

    public override string TypeName => "Formation";
    public override Sprite? Icon => icon;
    public override string NameKey => $"{Id}.Name";
    public override string DescKey => $"{Id}.Desc";
    public string CondKey => $"{Id}.Cond";

    public bool Validate(string groupId, IEnumerable<string> characterIds, bool isFallback) =>
        Validate(groupId, characterIds.Select(static id => CharacterFactory.Instance.Definitions.GetValueOrDefault(id)), isFallback);

    /// <summary>A vacant place fails it. A fallback asks for nothing else.</summary>
    public bool Validate(string groupId, IEnumerable<CharacterDefinition?> characters, bool isFallback) => Validate(groupId, [.. characters], isFallback);

    /// <inheritdoc cref="Validate(string, IEnumerable{CharacterDefinition?}, bool)"/>
    internal bool Validate(string groupId, ReadOnlySpan<CharacterDefinition?> characters, bool isFallback)
    {
        if (group.Id != groupId || characters.Contains(null)) return false;
        if (isFallback) return true;
        // One bit for each who has a place.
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
}

public sealed class FormationFactory : AbstractReferenceFactory<FormationFactory, Formation>;

/// <summary>Formations of which a party has one: the first that fits, else the fallback.</summary>
public sealed class FormationGroup : AbstractReference<FormationGroup>
{
    /// <summary>The first that fits counts.</summary>
    [Authored] public Formation[] formations = [];

    /// <summary>For every other full party.</summary>
    [Authored(Required = true)] public Formation fallback;

    public override string TypeName => "FormationGroup";
    public override Sprite? Icon => null;
    public override string? NameKey => null;
    public override string? DescKey => null;

    public bool TryFindFormation(IEnumerable<string> characterIds, out Formation? formation) =>
        TryFindFormation(characterIds.Select(static id => CharacterFactory.Instance.Definitions.GetValueOrDefault(id)), out formation);

    public bool TryFindFormation(IEnumerable<CharacterDefinition?> characters, out Formation? formation) => TryFindFormation([.. characters], out formation);

    /// <summary>Leaves no garbage: parties are compared by the hundred.</summary>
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

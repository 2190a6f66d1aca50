using Corvane.Halcyte.FormationValidators;

namespace Corvane.Halcyte.FactoryTypes;

/// <summary>A way to put a party together, and the bonuses that it gives. Each validator needs a character of its own.</summary>
public sealed class Formation : AbstractReference<Formation>
{
    private static readonly List<CharacterDefinition?> CharacterBuffer = [];

    static Formation() => World.Resetting += CharacterBuffer.Clear;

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
    public bool Validate(string groupId, IEnumerable<CharacterDefinition?> characters, bool isFallback)
    {
        if (group.Id != groupId) return false;
        CharacterBuffer.Clear();
        CharacterBuffer.AddRange(characters);
        if (CharacterBuffer.Contains(null)) return false;
        if (isFallback) return true;
        if (validators.Length == 0) return false;
        foreach (var validator in validators)
        {
            int index = 0;
            while (index < CharacterBuffer.Count && !validator.Validate(CharacterBuffer[index])) index++;
            if (index == CharacterBuffer.Count) return false;
            CharacterBuffer.RemoveAt(index);
        }
        return true;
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

    public bool TryFindFormation(IEnumerable<CharacterDefinition?> characters, out Formation? formation)
    {
        var roster = characters as IReadOnlyCollection<CharacterDefinition?> ?? [.. characters];
        foreach (var candidate in formations)
        {
            formation = candidate;
            if (candidate.Validate(Id, roster, false)) return true;
        }
        formation = fallback.Validate(Id, roster, true) ? fallback : null;
        return formation != null;
    }
}

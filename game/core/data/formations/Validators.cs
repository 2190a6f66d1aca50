namespace Corvane.Halcyte.FormationValidators;

/// <summary>Accepts some characters for one place of a formation. Prototypes count.</summary>
public abstract class AbstractFormationValidator : Asset
{
    /// <summary>Shows what is asked for.</summary>
    [Authored] public Sprite? icon;

    public Sprite? Icon => icon;

    public abstract bool Validate(CharacterDefinition? character);
}

public sealed class CharacterFormationValidator : AbstractFormationValidator
{
    /// <summary>Whoever is one of them fits this place.</summary>
    [Authored] public CharacterDefinition[] characters = [];

    public override bool Validate(CharacterDefinition? character) => character != null && Array.Exists(characters, c => character.PrototypeEquals(c.Id));
}

public sealed class ElementFormationValidator : AbstractFormationValidator
{
    /// <summary>Whoever has one of them fits this place.</summary>
    [Authored] public Element[] elements = [];

    public override bool Validate(CharacterDefinition? character) => character?.element is { } element && Array.Exists(elements, e => element.PrototypeEquals(e.Id));
}

public sealed class JobFormationValidator : AbstractFormationValidator
{
    /// <summary>Whoever has one of them fits this place.</summary>
    [Authored] public Job[] jobs = [];

    public override bool Validate(CharacterDefinition? character) => character?.job is { } job && Array.Exists(jobs, j => job.PrototypeEquals(j.Id));
}

public sealed class RaceFormationValidator : AbstractFormationValidator
{
    /// <summary>Whoever is of one of them fits this place.</summary>
    [Authored] public Race[] races = [];

    public override bool Validate(CharacterDefinition? character) => character?.race is { } race && Array.Exists(races, r => race.PrototypeEquals(r.Id));
}

public sealed class TierFormationValidator : AbstractFormationValidator
{
    /// <summary>Whoever is of one of them fits this place.</summary>
    [Authored] public Tier[] tiers = [];

    public override bool Validate(CharacterDefinition? character) => character?.tier is { } tier && Array.Exists(tiers, t => tier.PrototypeEquals(t.Id));
}

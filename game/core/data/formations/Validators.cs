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
    /// <summary>Any of these characters.</summary>
    [Authored] public CharacterDefinition[] characters = [];

    public override bool Validate(CharacterDefinition? character) => character != null && Array.Exists(characters, c => character.PrototypeEquals(c.Id));
}

public sealed class ElementFormationValidator : AbstractFormationValidator
{
    /// <summary>Any of these elements.</summary>
    [Authored] public Element[] elements = [];

    public override bool Validate(CharacterDefinition? character) => character?.element is { } element && Array.Exists(elements, e => element.PrototypeEquals(e.Id));
}

public sealed class JobFormationValidator : AbstractFormationValidator
{
    /// <summary>Any of these jobs.</summary>
    [Authored] public Job[] jobs = [];

    public override bool Validate(CharacterDefinition? character) => character?.job is { } job && Array.Exists(jobs, j => job.PrototypeEquals(j.Id));
}

public sealed class RaceFormationValidator : AbstractFormationValidator
{
    /// <summary>Any of these races.</summary>
    [Authored] public Race[] races = [];

    public override bool Validate(CharacterDefinition? character) => character?.race is { } race && Array.Exists(races, r => race.PrototypeEquals(r.Id));
}

public sealed class TierFormationValidator : AbstractFormationValidator
{
    /// <summary>Any of these tiers.</summary>
    [Authored] public Tier[] tiers = [];

    public override bool Validate(CharacterDefinition? character) => character?.tier is { } tier && Array.Exists(tiers, t => tier.PrototypeEquals(t.Id));
}

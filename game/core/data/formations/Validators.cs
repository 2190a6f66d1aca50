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

    public override bool Validate(CharacterDefinition? character) => character?.IsAnyOf(characters) == true;
}

public sealed class ElementFormationValidator : AbstractFormationValidator
{
    /// <summary>Whoever has one of them fits this place.</summary>
    [Authored] public Element[] elements = [];

    public override bool Validate(CharacterDefinition? character) => character?.element?.IsAnyOf(elements) == true;
}

public sealed class JobFormationValidator : AbstractFormationValidator
{
    /// <summary>Whoever has one of them fits this place.</summary>
    [Authored] public Job[] jobs = [];

    public override bool Validate(CharacterDefinition? character) => character?.job?.IsAnyOf(jobs) == true;
}

public sealed class RaceFormationValidator : AbstractFormationValidator
{
    /// <summary>Whoever is of one of them fits this place.</summary>
    [Authored] public Race[] races = [];

    public override bool Validate(CharacterDefinition? character) => character?.race?.IsAnyOf(races) == true;
}

public sealed class TierFormationValidator : AbstractFormationValidator
{
    /// <summary>Whoever is of one of them fits this place.</summary>
    [Authored] public Tier[] tiers = [];

    public override bool Validate(CharacterDefinition? character) => character?.tier?.IsAnyOf(tiers) == true;
}

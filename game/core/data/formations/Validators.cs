namespace Corvane.Halcyte.FormationValidators;

/// <summary>
/// Accepts certain characters for one place of a formation. Definitions that inherit from a listed one are accepted, too.
/// </summary>
public abstract class AbstractFormationValidator : Asset
{
    /// <summary>Icon of what the place requires.</summary>
    [Authored] public Sprite? icon;

    public Sprite? Icon => icon;

    public abstract bool Validate(CharacterDefinition? character);
}

public sealed class CharacterFormationValidator : AbstractFormationValidator
{
    /// <summary>Characters that fit the place.</summary>
    [Authored] public CharacterDefinition[] characters = [];

    public override bool Validate(CharacterDefinition? character) => character?.IsAnyOf(characters) == true;
}

public sealed class ElementFormationValidator : AbstractFormationValidator
{
    /// <summary>Elements of which the character must have one.</summary>
    [Authored] public Element[] elements = [];

    public override bool Validate(CharacterDefinition? character) => character?.element?.IsAnyOf(elements) == true;
}

public sealed class JobFormationValidator : AbstractFormationValidator
{
    /// <summary>Jobs of which the character must have one.</summary>
    [Authored] public Job[] jobs = [];

    public override bool Validate(CharacterDefinition? character) => character?.job?.IsAnyOf(jobs) == true;
}

public sealed class RaceFormationValidator : AbstractFormationValidator
{
    /// <summary>Races of which the character must have one.</summary>
    [Authored] public Race[] races = [];

    public override bool Validate(CharacterDefinition? character) => character?.race?.IsAnyOf(races) == true;
}

public sealed class TierFormationValidator : AbstractFormationValidator
{
    /// <summary>Tiers of which the character must have one.</summary>
    [Authored] public Tier[] tiers = [];

    public override bool Validate(CharacterDefinition? character) => character?.tier?.IsAnyOf(tiers) == true;
}

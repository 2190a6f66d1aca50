namespace Stellan.Beta;

/// <summary>A list of characters, in the order in which the player can step through them.</summary>
public interface ICharacterListable
{
    int Count { get; }

    /// <summary>Returns the character at an index, or null if the index is outside the list.</summary>
    Character? GetCharacter(int index);

    /// <summary>Returns the index of a character, or -1 if they aren't listed.</summary>
    int GetCharacterIndex(Character character);
}

namespace Stellan.Beta;

/// <summary>A list of characters in the order in which a player steps through them.</summary>
public interface ICharacterListable
{
    int Count { get; }

    /// <summary>Null outside the list.</summary>
    Character? GetCharacter(int index);

    /// <summary>-1 when it isn't listed.</summary>
    int GetCharacterIndex(Character character);
}

using Corvane.Halcyte.FactoryInterfaces;

namespace Corvane.Halcyte.FactoryInterfaces
{
    /// <summary>A fixed number of places for characters; null or an empty id stands for a vacant place.</summary>
    public interface IRosterContainer
    {
        bool HasCharacters { get; }

        IReadOnlyList<string?> CharacterIds { get; }

        void SetCharacter(int index, Character? character);

        void SetCharacterId(int index, string? characterId);
    }
}

/// <summary>Queries on the characters of a party.</summary>
public static class RosterContainerExtensions
{
    public static int GetRosterIndexOf(this IRosterContainer container, string targetCharacterId) => container.GetRosterIndexOf(id => id == targetCharacterId);

    public static int GetRosterIndexOf(this IRosterContainer container, Character targetCharacter) => container.GetRosterIndexOf(targetCharacter.Id);

    /// <summary>Returns the index of the first place whose character id meets the condition, or -1. Vacant places are skipped.</summary>
    public static int GetRosterIndexOf(this IRosterContainer container, Predicate<string> condition)
    {
        var ids = container.CharacterIds;
        for (int i = 0; i < ids.Count; i++)
            if (!string.IsNullOrEmpty(ids[i]) && condition(ids[i]!)) return i;
        return -1;
    }

    /// <summary>
    /// Returns the index of the first place whose character meets the condition, or -1. Characters that the player doesn't own any more are
    /// skipped.
    /// </summary>
    public static int GetRosterIndexOf(this IRosterContainer container, Predicate<Character> condition) =>
        container.GetRosterIndexOf(id => FindCharacter(id) is { } character && condition(character));

    public static bool RosterExists(this IRosterContainer container, string targetCharacterId) => container.GetRosterIndexOf(targetCharacterId) >= 0;
    public static bool RosterExists(this IRosterContainer container, Character targetCharacter) => container.GetRosterIndexOf(targetCharacter) >= 0;
    public static bool RosterExists(this IRosterContainer container, Predicate<string> condition) => container.GetRosterIndexOf(condition) >= 0;
    public static bool RosterExists(this IRosterContainer container, Predicate<Character> condition) => container.GetRosterIndexOf(condition) >= 0;

    public static bool TryFindRoster(this IRosterContainer container, Predicate<string> condition, out string characterId)
    {
        int index = container.GetRosterIndexOf(condition);
        characterId = index < 0 ? "" : container.CharacterIds[index]!;
        return index >= 0;
    }

    public static bool TryFindRoster(this IRosterContainer container, Predicate<Character> condition, out Character? character)
    {
        int index = container.GetRosterIndexOf(condition);
        character = index < 0 ? null : FindCharacter(container.CharacterIds[index]);
        return character != null;
    }

    public static void ZeroFillRoster(this IRosterContainer container, string zero = "")
    {
        for (int i = 0; i < container.CharacterIds.Count; i++) container.SetCharacterId(i, zero);
    }

    /// <summary>Returns the index of the place with that character id, or -1.</summary>
    public static int GetCharacterInstanceIndex(this IRosterContainer container, string? characterInstanceId) =>
        string.IsNullOrEmpty(characterInstanceId) ? -1 : container.GetRosterIndexOf(characterInstanceId);

    public static bool HasCharacterInstanceId(this IRosterContainer container, string? characterInstanceId) => container.GetCharacterInstanceIndex(characterInstanceId) >= 0;

    /// <summary>Returns the index of the first place with an owned character of that definition, or -1.</summary>
    public static int GetCharacterDefinitionIndex(this IRosterContainer container, string? characterDefinitionId) =>
        string.IsNullOrEmpty(characterDefinitionId) ? -1 : container.GetRosterIndexOf((Character c) => c.Definition.Id == characterDefinitionId);

    public static bool HasCharacterDefinitionId(this IRosterContainer container, string? characterDefinitionId) => container.GetCharacterDefinitionIndex(characterDefinitionId) >= 0;

    /// <summary>Returns the number of places with an owned character.</summary>
    public static int GetCharacterCount(this IRosterContainer container)
    {
        int count = 0;
        foreach (string? id in container.CharacterIds)
            if (FindCharacter(id) != null) count++;
        return count;
    }

    /// <summary>Returns the sum of a value over all owned characters of the party.</summary>
    public static int SumUp(this IRosterContainer container, Func<Character, int> read)
    {
        int sum = 0;
        foreach (string? id in container.CharacterIds)
            if (FindCharacter(id) is { } character) sum += read(character);
        return sum;
    }

    /// <summary>Returns one entry for each place; null for a vacant place or a character that the player doesn't own any more.</summary>
    public static Character?[] GetCharacters(this IRosterContainer container) => [.. container.CharacterIds.Select(FindCharacter)];

    /// <summary>Returns the owned characters, without entries for vacant places.</summary>
    public static Character[] GetParty(this IRosterContainer container) => [.. container.CharacterIds.FindCharacters()];

    /// <summary>Returns the owned characters among the ids.</summary>
    internal static IEnumerable<Character> FindCharacters(this IEnumerable<string?> ids) => ids.Select(FindCharacter).OfType<Character>();

    internal static Character? FindCharacter(string? id) => string.IsNullOrEmpty(id) ? null : CharacterFactory.Instance.Instances.GetValueOrDefault(id);
}

using Corvane.Halcyte.FactoryInterfaces;

namespace Corvane.Halcyte.FactoryInterfaces
{
    /// <summary>A fixed number of places for characters; nothing or an empty id is a vacant one.</summary>
    public interface IRosterContainer
    {
        bool HasCharacters { get; }

        IReadOnlyList<string?> CharacterIds { get; }

        void SetCharacter(int index, Character? character);

        void SetCharacterId(int index, string? characterId);
    }
}

/// <summary>Questions about places and who stands there.</summary>
public static class RosterContainerExtensions
{
    public static int GetRosterIndexOf(this IRosterContainer container, string targetCharacterId) => container.GetRosterIndexOf(id => id == targetCharacterId);

    public static int GetRosterIndexOf(this IRosterContainer container, Character targetCharacter) => container.GetRosterIndexOf(targetCharacter.Id);

    /// <summary>Vacant places are not asked; -1 for none.</summary>
    public static int GetRosterIndexOf(this IRosterContainer container, Predicate<string> condition)
    {
        var ids = container.CharacterIds;
        for (int i = 0; i < ids.Count; i++)
            if (!string.IsNullOrEmpty(ids[i]) && condition(ids[i]!)) return i;
        return -1;
    }

    /// <summary>Places of characters that aren't owned any more are not asked; -1 for none.</summary>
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

    /// <summary>The place of that id; -1 for none.</summary>
    public static int GetCharacterInstanceIndex(this IRosterContainer container, string? characterInstanceId) =>
        string.IsNullOrEmpty(characterInstanceId) ? -1 : container.GetRosterIndexOf(characterInstanceId);

    public static bool HasCharacterInstanceId(this IRosterContainer container, string? characterInstanceId) => container.GetCharacterInstanceIndex(characterInstanceId) >= 0;

    /// <summary>The first place of an owned character of that definition; -1 for none.</summary>
    public static int GetCharacterDefinitionIndex(this IRosterContainer container, string? characterDefinitionId) =>
        string.IsNullOrEmpty(characterDefinitionId) ? -1 : container.GetRosterIndexOf((Character c) => c.Definition.Id == characterDefinitionId);

    public static bool HasCharacterDefinitionId(this IRosterContainer container, string? characterDefinitionId) => container.GetCharacterDefinitionIndex(characterDefinitionId) >= 0;

    /// <summary>How many places hold an owned character.</summary>
    public static int GetCharacterCount(this IRosterContainer container)
    {
        int count = 0;
        foreach (string? id in container.CharacterIds)
            if (FindCharacter(id) != null) count++;
        return count;
    }

    /// <summary>Over all owned characters in it.</summary>
    public static int SumUp(this IRosterContainer container, Func<Character, int> read)
    {
        int sum = 0;
        foreach (string? id in container.CharacterIds)
            if (FindCharacter(id) is { } character) sum += read(character);
        return sum;
    }

    /// <summary>One entry for each place; nothing for a vacant one or a character that isn't owned any more.</summary>
    public static Character?[] GetCharacters(this IRosterContainer container) => [.. container.CharacterIds.Select(FindCharacter)];

    /// <summary>The same without vacant places.</summary>
    public static Character[] GetParty(this IRosterContainer container) => [.. container.CharacterIds.FindCharacters()];

    /// <summary>Those whom the player has.</summary>
    internal static IEnumerable<Character> FindCharacters(this IEnumerable<string?> ids) => ids.Select(FindCharacter).OfType<Character>();

    internal static Character? FindCharacter(string? id) => string.IsNullOrEmpty(id) ? null : CharacterFactory.Instance.Instances.GetValueOrDefault(id);
}

/*
 * Keeps the unlocked and conquered flags of map places and the ids of the characters stationed
 * there, all in each place's save data. Changes made through the Set methods are written first and
 * then announced through PingSystem, so handlers read the new state. Persistent places also keep
 * the link from character to place in step with the stored ids. On loading, the id list is first
 * cut or filled to the definition's limit, then its ids are matched with owned characters.
 */
using Corvane.Halcyte.FactoryInterfaces;

namespace Corvane.Halcyte.FactoryTypes;

/// <summary>The player's progress at one place on the map, and the characters that are stationed there.</summary>
public sealed class Node : AbstractInstanceKeyValueBased<NodeFactory, Node, NodeDefinition>, IRosterContainer, IPingSender
{
    public bool IsInstantiated { get; private set; }
    public bool InternalDependenciesBuilt { get; private set; }
    public bool IsInitialized { get; private set; }

    public override IContext? Context => Definition.Context;
    public override bool IsPersistent => Definition.isPersistent;
    public override NodeFactory Factory => NodeFactory.Instance;

    /// <summary>
    /// The setter only stores the value; SetIsUnlocked also marks the data dirty and sends the
    /// events.
    /// </summary>
    public bool IsUnlocked
    {
        get => GetBool(NodeSaveData.IsUnlockedKey, false);
        set => SetBool(NodeSaveData.IsUnlockedKey, value);
    }

    public bool IsConquered
    {
        get => GetBool(NodeSaveData.IsConqueredKey, false);
        set => SetBool(NodeSaveData.IsConqueredKey, value);
    }

    public IReadOnlyList<string?> CharacterIds => SaveData.ls;
    public bool HasCharacters => SaveData.ls.Exists(static id => !string.IsNullOrEmpty(id));

    public void Unlock()
    {
        if (!IsUnlocked) SetIsUnlocked(true);
    }

    /// <summary>Locks the place and removes its characters.</summary>
    public void Lock()
    {
        if (!IsUnlocked) return;
        // Runs before the flag changes, so handlers of the lock event find the roster already
        // vacant.
        ResetCharacters();
        SetIsUnlocked(false);
    }

    public void Conquer()
    {
        if (!IsConquered) SetIsConquered(true);
    }

    /// <summary>Takes the place from the player and removes its characters.</summary>
    public void Liberate()
    {
        if (!IsConquered) return;
        ResetCharacters();
        SetIsConquered(false);
    }

    /// <summary>
    /// Has no check for an unchanged value, so a repeated call sends both events again; Unlock and
    /// Lock do check.
    /// </summary>
    public void SetIsUnlocked(bool value)
    {
        IsUnlocked = value;
        SetDirty();
        if (value) PingSystem.Ping(this, new NodeUnlockedEvent(Id));
        else PingSystem.Ping(this, new NodeLockedEvent(Id));
        PingSystem.Ping(this, new NodeSaveDataChangedEvent(Id));
    }

    public void SetIsConquered(bool value)
    {
        IsConquered = value;
        SetDirty();
        if (value) PingSystem.Ping(this, new NodeConqueredEvent(Id));
        else PingSystem.Ping(this, new NodeLiberatedEvent(Id));
        PingSystem.Ping(this, new NodeSaveDataChangedEvent(Id));
    }

    public void ResetCharacters()
    {
        // Without the check, a vacant roster would still send events for each place. With one of
        // three places taken, all three are written and announced.
        if (HasCharacters) this.ZeroFillRoster();
    }

    public void SetCharacter(int index, Character? character)
    {
        string old = CharacterIds[index] ?? "", id = character?.Id ?? "";
        // Only a repeated character ends here. Vacant to vacant goes on, which turns a stored null
        // into an empty string.
        if (old != "" && old == id) return;
        SaveData.SetStringInternally(index, id);
        if (IsPersistent)
        {
            // The old character is released before the new one is linked. Places that aren't
            // persistent leave characters' links alone, so a character can also be listed there.
            RosterContainerExtensions.FindCharacter(old)?.SetNode(null);
            character?.SetNode(this);
            SetDirty();
        }
        PingSystem.Ping(this, new NodeSetCharacterEvent(Id, index, id));
        PingSystem.Ping(this, new NodeSaveDataChangedEvent(Id));
    }

    /// <summary>Sets the character of a place. The place becomes vacant if the player doesn't own a character with that id.</summary>
    public void SetCharacterId(int index, string? characterId) => SetCharacter(index, RosterContainerExtensions.FindCharacter(characterId));

    public override void InitializeStandaloneProperties()
    {
        // The data may be damaged or come from a version with fewer places.
        while (SaveData.ls.Count < Definition.rosterLimit) SaveData.ls.Add(null);
        // With a limit of 3 and 5 saved ids, the last two are dropped.
        if (SaveData.ls.Count > Definition.rosterLimit) SaveData.ls.RemoveRange(Definition.rosterLimit, SaveData.ls.Count - Definition.rosterLimit);
        IsInstantiated = true;
    }

    public override void InitializeRelativeProperties()
    {
        for (int i = 0; IsPersistent && i < CharacterIds.Count; i++)
        {
            // Relies on HasSlot being settled already. A character that isn't owned or has a lane
            // loses this place, without an event.
            if (string.IsNullOrEmpty(CharacterIds[i])) continue;
            // Lanes take precedence, because a character can't be in two places.
            if (RosterContainerExtensions.FindCharacter(CharacterIds[i]) is { HasSlot: false } character) character.SetNode(this);
            else SaveData.SetStringInternally(i, "");
        }
        InternalDependenciesBuilt = true;
    }

    public override void CompleteProperties() => IsInitialized = true;

    protected override NodeDefinition GetDefinitionInternally(string definitionId) => NodeFactory.Instance.Definitions[definitionId];
}

public sealed class NodeFactory : AbstractInstanceFactoryKeyValueBased<NodeFactory, Node, NodeDefinition>
{
    public const string StaticTableName = "Nodes";

    public override string TableName => StaticTableName;

    public bool ContainsCharacterInstance(string characterInstanceId, bool persistentOnly) =>
        Instances.Values.Any(n => (n.IsPersistent || !persistentOnly) && n.HasCharacterInstanceId(characterInstanceId));

    /// <summary>
    /// Matches owned characters only, whereas the instance search compares the stored ids
    /// themselves.
    /// </summary>
    public bool ContainsCharacterDefinition(string characterDefinitionId, bool persistentOnly) =>
        Instances.Values.Any(n => (n.IsPersistent || !persistentOnly) && n.HasCharacterDefinitionId(characterDefinitionId));
}

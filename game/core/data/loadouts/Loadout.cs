using Corvane.Halcyte.FactoryInterfaces;

namespace Corvane.Halcyte.FactoryTypes;

/// <summary>A party that the player has stored for later. Its characters stay available for other places.</summary>
public sealed class Loadout : AbstractInstanceKeyValueBased<LoadoutFactory, Loadout, LoadoutDefinition>, IRosterContainer, IPingSender
{
    public bool IsInstantiated { get; private set; }
    public bool InternalDependenciesBuilt { get; private set; }
    public bool IsInitialized { get; private set; }

    public override IContext? Context => Definition.Context;
    public override bool IsPersistent => true;
    public override LoadoutFactory Factory => LoadoutFactory.Instance;

    public bool IsUnlocked
    {
        get => GetBool(LoadoutSaveData.IsUnlockedKey, Definition.isUnlocked);
        set => SetBool(LoadoutSaveData.IsUnlockedKey, value);
    }

    public int RosterLimit => Definition.rosterLimit;
    public IReadOnlyList<string?> CharacterIds => SaveData.ls;
    public bool HasCharacters => SaveData.ls.Exists(static id => !string.IsNullOrEmpty(id));
    public bool HasEmptySlot => SaveData.ls.Exists(string.IsNullOrEmpty);

    public void Unlock()
    {
        if (!IsUnlocked) SetIsUnlocked(true);
    }

    public void SetIsUnlocked(bool value)
    {
        IsUnlocked = value;
        SetDirty();
        PingSystem.Ping(this, new LoadoutUnlockedEvent(Id));
        PingSystem.Ping(this, new LoadoutSaveDataChangedEvent(Id));
    }

    public void SetCharacter(int index, Character? character) => SetCharacterIds(new Dictionary<int, string> { [index] = character?.Id ?? "" });

    /// <summary>Sets the character of a place. The place becomes vacant if the player doesn't own a character with that id.</summary>
    public void SetCharacterId(int index, string? characterId) => SetCharacter(index, RosterContainerExtensions.FindCharacter(characterId));

    /// <summary>Sets several places without checking the ids.</summary>
    public void SetCharacterIds(IReadOnlyDictionary<int, string> data)
    {
        foreach (var (index, id) in data)
        {
            SaveData.SetStringInternally(index, id);
            PingSystem.Ping(this, new LoadoutSetCharacterEvent(Id, index, id));
        }
        SetDirty();
        PingSystem.Ping(this, new LoadoutSaveDataChangedEvent(Id));
    }

    public void ClearAllCharacters() => SetCharacterIds(Enumerable.Range(0, CharacterIds.Count).ToDictionary(static i => i, static _ => ""));

    public bool CanSaveFromTargetSlot(GameSlot slot) => IsUnlocked && Definition.TargetSlots.Contains(slot.Definition);

    public bool CanLoadToTargetSlot(GameSlot slot) => CanSaveFromTargetSlot(slot);

    public void SaveFromTargetSlot(GameSlot targetSlot) => Definition.Applier.SaveLoadoutFromTargetSlot(this, targetSlot);

    public bool LoadToTargetSlot(GameSlot targetSlot) => Definition.Applier.LoadLoadoutToTargetSlot(this, targetSlot);

    public void SaveFromTargetList(IReadOnlyList<string?> targetList) => Definition.Applier.SaveLoadoutFromTargetList(this, targetList);

    public override void InitializeStandaloneProperties()
    {
        // The data may be damaged or come from a version with fewer places.
        while (SaveData.ls.Count < Definition.rosterLimit) SaveData.ls.Add("");
        if (SaveData.ls.Count > Definition.rosterLimit) SaveData.ls.RemoveRange(Definition.rosterLimit, SaveData.ls.Count - Definition.rosterLimit);
        // Older versions could save the same character twice.
        for (int i = 0; i < SaveData.ls.Count; i++)
            if (SaveData.ls.IndexOf(SaveData.ls[i]) < i) SaveData.ls[i] = "";
        IsInstantiated = true;
    }

    public override void InitializeRelativeProperties() => InternalDependenciesBuilt = true;
    public override void CompleteProperties() => IsInitialized = true;

    protected override LoadoutDefinition GetDefinitionInternally(string definitionId) => LoadoutFactory.Instance.Definitions[definitionId];
}

public sealed class LoadoutFactory : AbstractInstanceFactoryKeyValueBased<LoadoutFactory, Loadout, LoadoutDefinition>
{
    public const string StaticTableName = "Loadouts";

    /// <summary>Text key of the message when a character of the party doesn't exist any more.</summary>
    [Authored] public string characterNotFoundMessageKey = "System.Loadout.CharacterNotFound";

    /// <summary>Text key of the message when a character is in another lane.</summary>
    [Authored] public string characterAlreadyDeployedMessageKey = "System.Loadout.CharacterAlreadyDeployed";

    public override string TableName => StaticTableName;

    public bool ContainsCharacterInstance(string characterInstanceId) => Instances.Values.Any(l => l.HasCharacterInstanceId(characterInstanceId));

    public bool ContainsCharacterDefinition(string characterDefinitionId) => Instances.Values.Any(l => l.HasCharacterDefinitionId(characterDefinitionId));
}

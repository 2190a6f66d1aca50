namespace Corvane.Halcyte.EventTypes;

/// <summary>The loadout's unlocked flag was written.</summary>
public readonly record struct LoadoutUnlockedEvent(string LoadoutId);

public readonly record struct LoadoutSetCharacterEvent(string LoadoutId, int CharacterIndex, string CharacterId);

public readonly record struct LoadoutSaveDataChangedEvent(string LoadoutId);

/// <summary>The loadout's party was put into the game slot.</summary>
public readonly record struct LoadoutToGameSlotEvent(string LoadoutId, string GameSlotId);

/// <summary>The game slot's party was stored into the loadout.</summary>
public readonly record struct LoadoutFromGameSlotEvent(string LoadoutId, string GameSlotId);

public readonly record struct NodeUnlockedEvent(string NodeId);

public readonly record struct NodeLockedEvent(string NodeId);

public readonly record struct NodeConqueredEvent(string NodeId);

public readonly record struct NodeLiberatedEvent(string NodeId);

public readonly record struct NodeSetCharacterEvent(string NodeId, int CharacterIndex, string CharacterId);

public readonly record struct NodeSaveDataChangedEvent(string NodeId);

/// <summary>A place has paid.</summary>
public readonly record struct NodeHarvestedEvent(string NodeId);

public readonly record struct NodeRuntimeDataChangedEvent(string NodeId);

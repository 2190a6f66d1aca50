namespace Corvane.Halcyte.EventTypes;

/// <summary>Sent when the loadout has been unlocked or locked.</summary>
public readonly record struct LoadoutUnlockedEvent(string LoadoutId);

public readonly record struct LoadoutSetCharacterEvent(string LoadoutId, int CharacterIndex, string CharacterId);

public readonly record struct LoadoutSaveDataChangedEvent(string LoadoutId);

/// <summary>Sent when the loadout's party has been moved into a lane.</summary>
public readonly record struct LoadoutToGameSlotEvent(string LoadoutId, string GameSlotId);

/// <summary>Sent when a lane's party has been stored in the loadout.</summary>
public readonly record struct LoadoutFromGameSlotEvent(string LoadoutId, string GameSlotId);

public readonly record struct NodeUnlockedEvent(string NodeId);

public readonly record struct NodeLockedEvent(string NodeId);

public readonly record struct NodeConqueredEvent(string NodeId);

public readonly record struct NodeLiberatedEvent(string NodeId);

public readonly record struct NodeSetCharacterEvent(string NodeId, int CharacterIndex, string CharacterId);

public readonly record struct NodeSaveDataChangedEvent(string NodeId);

/// <summary>Sent when a place on the map has paid its revenue.</summary>
public readonly record struct NodeHarvestedEvent(string NodeId);

public readonly record struct NodeRuntimeDataChangedEvent(string NodeId);

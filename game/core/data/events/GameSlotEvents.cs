namespace Corvane.Halcyte.EventTypes;

public readonly record struct GameSlotUnlockedEvent(string GameSlotId);

public readonly record struct GameSlotLockedEvent(string GameSlotId);

public readonly record struct GameSlotSaveDataChangedEvent(string GameSlotId);

public readonly record struct GameSlotRuntimeDataChangedEvent(string GameSlotId);

/// <summary>Sent when a place of the lane's party has changed; the character's id is empty for a vacant place.</summary>
public readonly record struct GameSlotSetCharacterEvent(string GameSlotId, int CharacterIndex, string CharacterId);

/// <summary>Sent when the lane has a new stage or level.</summary>
public readonly record struct GameSlotSetStageEvent(string GameSlotId, string GameStageId, int GameStageLevel);

public readonly record struct GameSlotSetManager(string GameSlotId);

public readonly record struct GameSlotUnsetManager(string GameSlotId);

/// <summary>Sent when the lane's battle has entered another state.</summary>
public readonly record struct GameSlotStateChanged(string GameSlotId, string GameStageId, string GameSlotStateId);

/// <summary>Sent when the clean-up after a battle is finished.</summary>
public readonly record struct GameSlotCleanUpCompleteEvent(string GameSlotId);

public readonly record struct GameSlotGroupPlayed(string ContextId, string ClientId);

public readonly record struct GameSlotGroupStopped(string ContextId, string ClientId);

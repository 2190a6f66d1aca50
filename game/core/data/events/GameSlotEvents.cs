namespace Corvane.Halcyte.EventTypes;

public readonly record struct GameSlotUnlockedEvent(string GameSlotId);

public readonly record struct GameSlotLockedEvent(string GameSlotId);

public readonly record struct GameSlotSaveDataChangedEvent(string GameSlotId);

public readonly record struct GameSlotRuntimeDataChangedEvent(string GameSlotId);

/// <summary>A place of the slot's party got this id (empty for vacant).</summary>
public readonly record struct GameSlotSetCharacterEvent(string GameSlotId, int CharacterIndex, string CharacterId);

/// <summary>The slot now plays that stage at that level.</summary>
public readonly record struct GameSlotSetStageEvent(string GameSlotId, string GameStageId, int GameStageLevel);

public readonly record struct GameSlotSetManager(string GameSlotId);

public readonly record struct GameSlotUnsetManager(string GameSlotId);

/// <summary>The slot's battle entered the mode state of that id.</summary>
public readonly record struct GameSlotStateChanged(string GameSlotId, string GameStageId, string GameSlotStateId);

/// <summary>The battle's clean-up finished.</summary>
public readonly record struct GameSlotCleanUpCompleteEvent(string GameSlotId);

public readonly record struct GameSlotGroupPlayed(string ContextId, string ClientId);

public readonly record struct GameSlotGroupStopped(string ContextId, string ClientId);

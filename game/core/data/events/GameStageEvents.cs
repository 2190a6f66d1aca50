namespace Corvane.Halcyte.EventTypes;

public readonly record struct GameStageUnlockedEvent(string GameStageId);

public readonly record struct GameStageLockedEvent(string GameStageId);

public readonly record struct GameStageConqueredEvent(string GameStageId);

public readonly record struct GameStageNotConqueredEvent(string GameStageId);

public readonly record struct GameStageSaveDataChangedEvent(string GameStageId);

public readonly record struct GameStageRuntimeDataChangedEvent(string GameStageId);

public readonly record struct GameStageLevelChangedEvent(string GameStageId, int GameStageLevel);

/// <summary>Contains the highest level played so far.</summary>
public readonly record struct GameStageLevelMaxChangedEvent(string GameStageId, int GameStageLevelMax);

public readonly record struct GameStageLevelClearedChangedEvent(string GameStageId, int GameStageLevelCleared);

public readonly record struct GameStageLevelLockChangedEvent(string GameStageId, int GameStageLevelLock);

/// <summary>Contains the number of added victories, the new count and the new total.</summary>
public readonly record struct GameStageClearCountAddedEvent(string GameStageId, int Amount, int ClearCount, int TotalClearCount);

/// <summary>Contains the number of added defeats, the new count and the new total.</summary>
public readonly record struct GameStageDefeatCountAddedEvent(string GameStageId, int Amount, int DefeatCount, int TotalDefeatCount);

public readonly record struct GameStageClearCountResetEvent(string GameStageId);

public readonly record struct GameStageDefeatCountResetEvent(string GameStageId);

public readonly record struct GameStageSetSlotEvent(string GameStageId, string GameSlotId);

public readonly record struct GameStageUnsetSlotEvent(string GameStageId, string GameSlotId);

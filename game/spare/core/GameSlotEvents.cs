namespace Corvane.Halcyte.EventTypes;

/// <summary>The slot no longer plays that stage.</summary>
public readonly record struct GameSlotUnsetStageEvent(string GameSlotId, string GameStageId);

namespace Corvane.Halcyte.EventTypes;

/// <summary>Never raised in this game: its codex tells of itself by CollectibleSaveDataChangedEvent.</summary>
public readonly record struct ItemCollectibleUnlockedEvent(string CollectibleId);

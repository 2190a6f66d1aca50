namespace Corvane.Halcyte.EventTypes;

public readonly record struct ItemCreatedEvent(string ItemId, int ItemLevel, int ItemGrade);

public readonly record struct ItemSummonedEvent(string ItemId, int ItemLevel, int ItemGrade);

public readonly record struct ItemDisposedEvent(string ItemId, int ItemLevel, int ItemGrade);

/// <summary>Sent when an item's level has changed; contains the id of the character to which the item belongs.</summary>
public readonly record struct ItemLevelUpEvent(string characterId, ItemCategory itemCategory, string itemId, int itemLevel, int levelUpAmount);

public readonly record struct ItemLevelResetEvent(string ItemId);

/// <summary>Sent after the events of a new level or grade, for everything that follows from it.</summary>
public readonly record struct ItemLevelUpSideEffectEvent(string ItemId);

/// <summary>Contains the new limit level and the change.</summary>
public readonly record struct ItemLimitLevelUpEvent(string ItemId, int ItemLevelPotential, int LevelPotentialUpAmount);

public readonly record struct ItemUpgradeEvent(string ItemId, int ItemGrade);

/// <summary>Sent when the favourite mark has been set or removed.</summary>
public readonly record struct ItemFavedEvent(string ItemId, bool IsFaved);

public readonly record struct ItemOptionChangedEvent(string ItemId);

public readonly record struct ItemOptionFavedEvent(string ItemId);

public readonly record struct ItemRuntimeDataChangedEvent(string ItemId);

public readonly record struct ItemSaveDataChangedEvent(string ItemId);

/// <summary>Never sent in this game: its codex sends CollectibleLevelUpEvent instead.</summary>
public readonly record struct ItemCollectibleLevelUpEvent(string ItemId, int CollectibleLevel, int LevelUpAmount);

/// <summary>Never sent in this game: its codex sends CollectibleLevelUpEvent instead.</summary>
public readonly record struct ItemCollectibleLevelUpSideEffectEvent(string ItemId);

/// <summary>Never sent in this game: its codex sends CollectibleStackAddedEvent instead.</summary>
public readonly record struct ItemCollectibleStackChangedEvent(string ItemId, int CollectibleStack);

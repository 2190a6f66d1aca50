namespace Corvane.Halcyte.EventTypes;

public readonly record struct ItemCreatedEvent(string ItemId, int ItemLevel, int ItemGrade);

public readonly record struct ItemSummonedEvent(string ItemId, int ItemLevel, int ItemGrade);

public readonly record struct ItemDisposedEvent(string ItemId, int ItemLevel, int ItemGrade);

/// <summary>An item rose in level (the owner character's id first).</summary>
public readonly record struct ItemLevelUpEvent(string characterId, ItemCategory itemCategory, string itemId, int itemLevel, int levelUpAmount);

public readonly record struct ItemLevelResetEvent(string ItemId);

/// <summary>Follow-up of a level-up.</summary>
public readonly record struct ItemLevelUpSideEffectEvent(string ItemId);

/// <summary>New limit level and the change.</summary>
public readonly record struct ItemLimitLevelUpEvent(string ItemId, int ItemLevelPotential, int LevelPotentialUpAmount);

public readonly record struct ItemUpgradeEvent(string ItemId, int ItemGrade);

/// <summary>Favourite mark set or cleared.</summary>
public readonly record struct ItemFavedEvent(string ItemId, bool IsFaved);

public readonly record struct ItemOptionChangedEvent(string ItemId);

public readonly record struct ItemOptionFavedEvent(string ItemId);

public readonly record struct ItemRuntimeDataChangedEvent(string ItemId);

public readonly record struct ItemSaveDataChangedEvent(string ItemId);

/// <summary>Never raised in this game: its codex tells of itself by CollectibleLevelUpEvent.</summary>
public readonly record struct ItemCollectibleLevelUpEvent(string ItemId, int CollectibleLevel, int LevelUpAmount);

/// <summary>Never raised in this game: its codex tells of itself by CollectibleLevelUpEvent.</summary>
public readonly record struct ItemCollectibleLevelUpSideEffectEvent(string ItemId);

/// <summary>Never raised in this game: its codex tells of itself by CollectibleStackAddedEvent.</summary>
public readonly record struct ItemCollectibleStackChangedEvent(string ItemId, int CollectibleStack);

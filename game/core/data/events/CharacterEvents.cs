namespace Corvane.Halcyte.EventTypes;

public readonly record struct CharacterCreatedEvent(string CharacterId, int CharacterLevel, int CharacterGrade);

public readonly record struct CharacterSummonedEvent(string CharacterId, int CharacterLevel, int CharacterGrade);

public readonly record struct CharacterDisposedEvent(string CharacterId, int CharacterLevel, int CharacterGrade);

public readonly record struct CharacterLevelChangedEvent(string CharacterId, int CharacterLevel, int LevelChangedAmount);

public readonly record struct CharacterLevelResetEvent(string CharacterId);

/// <summary>Sent after the events of a new level or grade, for everything that follows from it.</summary>
public readonly record struct CharacterLevelUpSideEffectEvent(string CharacterId);

/// <summary>Contains the new limit level and the change.</summary>
public readonly record struct CharacterLimitLevelUpEvent(string CharacterId, int CharacterLevelPotential, int LevelPotentialUpAmount);

/// <summary>Contains the new element level and the change.</summary>
public readonly record struct CharacterElementLevelUpEvent(string CharacterId, int CharacterElementalLevel, int ElementalLevelUpAmount);

public readonly record struct CharacterElementLevelUpTryCountChangedEvent(string CharacterId, int CharacterElementalLevel, int ElementalLevelUpAmount);

/// <summary>Sent when a skill has a new level.</summary>
public readonly record struct CharacterSkillLevelUpEvent(string CharacterId, int SkillIndex, string SkillId, int SkillLevel);

public readonly record struct CharacterUpgradeEvent(string CharacterId, int CharacterGrade);

/// <summary>Sent when the favourite mark has been set or removed.</summary>
public readonly record struct CharacterFavedEvent(string CharacterId, bool IsFaved);

/// <summary>Sent when the stats have been recalculated.</summary>
public readonly record struct CharacterSpecChangedEvent(string CharacterId);

/// <summary>Sent when the character's lane, its place on the map or its battle score has changed.</summary>
public readonly record struct CharacterRuntimeDataChangedEvent(string CharacterId);

public readonly record struct CharacterSaveDataChangedEvent(string CharacterId);

public readonly record struct CharacterSetSlotEvent(string CharacterId, string GameSlotId);

public readonly record struct CharacterUnsetSlotEvent(string CharacterId, string GameSlotId);

public readonly record struct CharacterSetArenaSlotEvent(string CharacterId, string GameSlotId);

public readonly record struct CharacterUnsetArenaSlotEvent(string CharacterId, string GameSlotId);

public readonly record struct CharacterSetNodeEvent(string CharacterId, string NodeId);

public readonly record struct CharacterUnsetNodeEvent(string CharacterId, string NodeId);

/// <summary>Never sent in this game: its codex sends CollectibleLevelUpEvent instead.</summary>
public readonly record struct CharacterCollectibleLevelUpEvent(string CharacterId, int CollectibleLevel, int LevelUpAmount);

/// <summary>Never sent in this game: its codex sends CollectibleLevelUpEvent instead.</summary>
public readonly record struct CharacterCollectibleLevelUpSideEffectEvent(string CharacterId);

/// <summary>Never sent in this game: its codex sends CollectibleStackAddedEvent instead.</summary>
public readonly record struct CharacterCollectibleStackChangedEvent(string CharacterId, int CollectibleStack);

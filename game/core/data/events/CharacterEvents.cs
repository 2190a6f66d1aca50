namespace Corvane.Halcyte.EventTypes;

public readonly record struct CharacterCreatedEvent(string CharacterId, int CharacterLevel, int CharacterGrade);

public readonly record struct CharacterSummonedEvent(string CharacterId, int CharacterLevel, int CharacterGrade);

public readonly record struct CharacterDisposedEvent(string CharacterId, int CharacterLevel, int CharacterGrade);

public readonly record struct CharacterLevelChangedEvent(string CharacterId, int CharacterLevel, int LevelChangedAmount);

public readonly record struct CharacterLevelResetEvent(string CharacterId);

/// <summary>Follow-up of a level-up.</summary>
public readonly record struct CharacterLevelUpSideEffectEvent(string CharacterId);

/// <summary>New limit level and the change.</summary>
public readonly record struct CharacterLimitLevelUpEvent(string CharacterId, int CharacterLevelPotential, int LevelPotentialUpAmount);

/// <summary>New element level and the change.</summary>
public readonly record struct CharacterElementLevelUpEvent(string CharacterId, int CharacterElementalLevel, int ElementalLevelUpAmount);

public readonly record struct CharacterElementLevelUpTryCountChangedEvent(string CharacterId, int CharacterElementalLevel, int ElementalLevelUpAmount);

/// <summary>A skill's new level.</summary>
public readonly record struct CharacterSkillLevelUpEvent(string CharacterId, int SkillIndex, string SkillId, int SkillLevel);

public readonly record struct CharacterUpgradeEvent(string CharacterId, int CharacterGrade);

/// <summary>Favourite mark set or cleared.</summary>
public readonly record struct CharacterFavedEvent(string CharacterId, bool IsFaved);

/// <summary>The computed spec changed.</summary>
public readonly record struct CharacterSpecChangedEvent(string CharacterId);

/// <summary>Run-time data (slot, node, arena slot) changed.</summary>
public readonly record struct CharacterRuntimeDataChangedEvent(string CharacterId);

public readonly record struct CharacterSaveDataChangedEvent(string CharacterId);

public readonly record struct CharacterSetSlotEvent(string CharacterId, string GameSlotId);

public readonly record struct CharacterUnsetSlotEvent(string CharacterId, string GameSlotId);

public readonly record struct CharacterSetArenaSlotEvent(string CharacterId, string GameSlotId);

public readonly record struct CharacterUnsetArenaSlotEvent(string CharacterId, string GameSlotId);

public readonly record struct CharacterSetNodeEvent(string CharacterId, string NodeId);

public readonly record struct CharacterUnsetNodeEvent(string CharacterId, string NodeId);

/// <summary>Never raised in this game: its codex tells of itself by CollectibleLevelUpEvent.</summary>
public readonly record struct CharacterCollectibleLevelUpEvent(string CharacterId, int CollectibleLevel, int LevelUpAmount);

/// <summary>Never raised in this game: its codex tells of itself by CollectibleLevelUpEvent.</summary>
public readonly record struct CharacterCollectibleLevelUpSideEffectEvent(string CharacterId);

/// <summary>Never raised in this game: its codex tells of itself by CollectibleStackAddedEvent.</summary>
public readonly record struct CharacterCollectibleStackChangedEvent(string CharacterId, int CollectibleStack);

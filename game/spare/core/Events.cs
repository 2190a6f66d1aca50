using Corvane.EngineTools.GameObjectHelper;

namespace Corvane.Halcyte.EventTypes;

public readonly record struct PlayerDataValidationRequest;

/// <summary>An account-level key changed.</summary>
public readonly record struct AccountKeyValueSaveDataChangedEvent(string Key);

/// <summary>Never raised in this game: its codex tells of itself by CollectibleSaveDataChangedEvent.</summary>
public readonly record struct CharacterCollectibleUnlockedEvent(string CollectibleId);

/// <summary>Never raised in this game: its codex tells of itself by CollectibleSaveDataChangedEvent.</summary>
public readonly record struct ItemCollectibleUnlockedEvent(string CollectibleId);

/// <summary>A stock change: change asked for, change applied, new amount.</summary>
public readonly record struct CurrencyStockChangedEvent(string CurrencyId, int Request, int Change, int Current);

public readonly record struct LoadoutRuntimeDataChangedEvent(string LoadoutId);

/// <summary>The slot no longer plays that stage.</summary>
public readonly record struct GameSlotUnsetStageEvent(string GameSlotId, string GameStageId);

public readonly record struct BuffAddedEvent(IEffect Buff);

public readonly record struct BuffRemovedEvent(IEffect Buff);

public readonly record struct BuffExpiredEvent(IEffect Buff);

public readonly record struct BuffCanceledEvent(IEffect Buff);

public readonly record struct ProjectileCreatedEvent(ProjectilePlayData Data);

public readonly record struct ProjectileDeliveredEvent(ProjectilePlayData Data);

/// <summary>The player's battler was spawned.</summary>
public readonly record struct PlayerCharacterSpawnedEvent(PlayerCharacterSpawnEvent Data);

/// <summary>A battler left the battle.</summary>
public readonly record struct CharacterDeSpawnEvent(CharacterGameObject GameObject);

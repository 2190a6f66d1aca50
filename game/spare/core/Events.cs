using Corvane.EngineTools.GameObjectHelper;

namespace Corvane.Halcyte.EventTypes;

public readonly record struct PlayerDataValidationRequest;

/// <summary>Raised when a value of the account was changed.</summary>
public readonly record struct AccountKeyValueSaveDataChangedEvent(string Key);

/// <summary>Never raised in this game, whose codex raises CollectibleSaveDataChangedEvent instead.</summary>
public readonly record struct CharacterCollectibleUnlockedEvent(string CollectibleId);

/// <summary>Never raised in this game, whose codex raises CollectibleSaveDataChangedEvent instead.</summary>
public readonly record struct ItemCollectibleUnlockedEvent(string CollectibleId);

/// <summary>
/// Raised when a currency's amount was changed, with the change that was requested, the one that was applied, and the new amount.
/// </summary>
public readonly record struct CurrencyStockChangedEvent(string CurrencyId, int Request, int Change, int Current);

public readonly record struct LoadoutRuntimeDataChangedEvent(string LoadoutId);

/// <summary>Raised when a lane stops playing a stage.</summary>
public readonly record struct GameSlotUnsetStageEvent(string GameSlotId, string GameStageId);

public readonly record struct BuffAddedEvent(IEffect Buff);

public readonly record struct BuffRemovedEvent(IEffect Buff);

public readonly record struct BuffExpiredEvent(IEffect Buff);

public readonly record struct BuffCanceledEvent(IEffect Buff);

public readonly record struct ProjectileCreatedEvent(ProjectilePlayData Data);

public readonly record struct ProjectileDeliveredEvent(ProjectilePlayData Data);

/// <summary>Raised when one of the player's fighters has been spawned.</summary>
public readonly record struct PlayerCharacterSpawnedEvent(PlayerCharacterSpawnEvent Data);

/// <summary>Raised when a fighter has left the battle.</summary>
public readonly record struct CharacterDeSpawnEvent(CharacterGameObject GameObject);

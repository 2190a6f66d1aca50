/*
 * Defines immutable messages about buffs, projectiles and battlers, each with a single payload. As
 * record structs they compare by value.
 */
using Corvane.EngineTools.GameObjectHelper;

namespace Corvane.Halcyte.EventTypes;

public readonly record struct BuffAddedEvent(IEffect Buff);

/// <summary>
/// Removal, expiry and cancellation carry the same payload, so only the event's type tells them
/// apart.
/// </summary>
public readonly record struct BuffRemovedEvent(IEffect Buff);

public readonly record struct BuffExpiredEvent(IEffect Buff);

public readonly record struct BuffCanceledEvent(IEffect Buff);

public readonly record struct ProjectileCreatedEvent(ProjectilePlayData Data);

public readonly record struct ProjectileDeliveredEvent(ProjectilePlayData Data);

/// <summary>The player's battler was spawned.</summary>
public readonly record struct PlayerCharacterSpawnedEvent(PlayerCharacterSpawnEvent Data);

/// <summary>A battler left the battle.</summary>
public readonly record struct CharacterDeSpawnEvent(CharacterGameObject GameObject);

/*
 * Defines the messages that battle code sends to its listeners: scenery of a lane, start and end
 * of play, damage, and the coming and going of fighters and waves. They hold data only and contain
 * no logic. All but PlayerCharacterSpawnEvent are readonly record structs, so a listener can't
 * replace a member, yet a CharacterGameObject inside is the live object that other listeners see
 * too. Listeners tell messages apart by type, because several types have the same members.
 */
using Corvane.Halcyte.Components;
using Corvane.Halcyte.GameModes;

namespace Corvane.Halcyte.EventTypes;

/// <summary>
/// Set and unset messages have the same members; the unset one names the object that goes, so a
/// listener can compare it with the one it holds.
/// </summary>
public readonly record struct GameSlotSetCameraEvent(string GameSlotId, ThemeCamera Camera);

public readonly record struct GameSlotUnsetCameraEvent(string GameSlotId, ThemeCamera Camera);

public readonly record struct GameSlotSetThemeEvent(string GameSlotId, ThemeGameObject Theme);

public readonly record struct GameSlotUnsetThemeEvent(string GameSlotId, ThemeGameObject Theme);

public readonly record struct GameSlotSetWeatherEvent(string GameSlotId, WeatherGameObject Weather);

public readonly record struct GameSlotUnsetWeatherEvent(string GameSlotId, WeatherGameObject Weather);

/// <summary>
/// The stage level can be null, and so can single entries of CharacterIds, so check both before
/// use. Equality of two such events compares the list by reference, not by its ids.
/// </summary>
public readonly record struct GameSlotPlayStartedEvent(string GameSlotId, GameStageLevel? GameStageLevel, IReadOnlyList<string?> CharacterIds);

public readonly record struct GameSlotPlayStoppedEvent(string GameSlotId, GameStageLevel? GameStageLevel, IReadOnlyList<string?> CharacterIds);

/// <summary>
/// Unlike GameSlotPlayStoppedEvent, this one has an outcome: IsVictory is false for a defeat.
/// </summary>
public readonly record struct GameSlotPlayEndedEvent(bool IsVictory, string GameSlotId, GameStageLevel? GameStageLevel, IReadOnlyList<string?> CharacterIds);

/// <summary>
/// This and the following damage and death events carry only the Damage, with no slot id, and
/// differ just in their type.
/// </summary>
public readonly record struct DamageCreatedEvent(Damage Damage);

public readonly record struct BeforeDamageApplyEvent(Damage Damage);

public readonly record struct AfterDamageApplyEvent(Damage Damage);

public readonly record struct DamageAppliedEvent(Damage Damage);

public readonly record struct CharacterDeadEvent(Damage Damage);

public readonly record struct CharacterKillEvent(Damage Damage);

public readonly record struct PlayerCharacterDeadEvent(Damage Damage);

public readonly record struct PlayerCharacterKillEvent(Damage Damage);

public readonly record struct CharacterSkillCastedEvent(CharacterGameObject Character, Skill Skill);

/// <summary>Sent when one of the player's fighters has been initialized. All listeners receive the same object.</summary>
public sealed class PlayerCharacterSpawnEvent(GameMode mode, int slotIndex, Character instance)
{
    /// <summary>
    /// These three are fixed by the constructor. GameObject is not one of its parameters, so the
    /// sender must set it before listeners read it; until then it is null.
    /// </summary>
    public GameMode Mode => mode;
    public int SlotIndex => slotIndex;
    public Character Instance => instance;

    /// <summary>The initialized fighter.</summary>
    public CharacterGameObject GameObject { get; set; } = null!;
}

/// <summary>
/// Names the lane by its id and also carries the character's id, whereas PlayerCharacterSpawnEvent
/// has the game mode and the Character itself.
/// </summary>
public readonly record struct PlayerCharacterGameObjectAddedEvent(string GameSlotId, int SlotIndex, string CharacterId, CharacterGameObject CharacterGameObject);

public readonly record struct PlayerCharacterGameObjectRemovedEvent(string GameSlotId, int SlotIndex, string CharacterId, CharacterGameObject CharacterGameObject);

/// <summary>Describes a foe that is about to be created from an entry of a wave.</summary>
public readonly record struct EnemyCharacterSpawnEvent(GameMode Mode, int WaveIndex, int SlotIndex, EnemyCharacterSpawnData Recipe);

/// <summary>Sent when a foe has been initialized.</summary>
public readonly record struct EnemyCharacterSpawnedEvent(GameMode Mode, int WaveIndex, int SlotIndex, EnemyCharacterSpawnData Data, CharacterGameObject GameObject);

/// <summary>Sent when a foe has joined a lane's battle.</summary>
public readonly record struct EnemyCharacterGameObjectAddedEvent(string GameSlotId, string GameStageId, int GameStageLevel, int WaveIndex, int SlotIndex, CharacterGameObject CharacterGameObject);

/// <summary>
/// Release and destruction are separate messages with the same member, so a listener that cares
/// about both must subscribe to both.
/// </summary>
public readonly record struct CharacterGameObjectReleasedEvent(CharacterGameObject GameObject);

public readonly record struct CharacterGameObjectDestroyedEvent(CharacterGameObject GameObject);

/// <summary>Sent when a boss appears.</summary>
public readonly record struct BossComesEvent(CharacterGameObject Boss);

/// <summary>Sent when a lane's battle has moved on to another wave.</summary>
public readonly record struct WaveChangedEvent(string GameSlotId, string GameStageId, int GameStageLevel, int WaveIndex);

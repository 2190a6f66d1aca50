/*
 * Defines the messages by which the parts of an expedition tell each other what has happened.
 * Listeners choose a message by its type, so those without fields act as bare signals, and a
 * listener must fetch the current state itself.
 */
namespace Stellan.Beta;

public readonly record struct RoguelikeSessionBeginEvent;
public readonly record struct RoguelikeSessionFinishedEvent;
public readonly record struct RoguelikeUploadStartEvent;
public readonly record struct RoguelikeUploadEndEvent;
public readonly record struct RoguelikeLastRoomUpdatedEvent;
public readonly record struct RoguelikeNextRoomsUpdatedEvent;
public readonly record struct RoguelikePartyUpdatedEvent;
public readonly record struct RoguelikeRosterUpdatedEvent;
public readonly record struct RoguelikeRewardsUpdatedEvent;
public readonly record struct RoguelikeBattleStartedEvent;
public readonly record struct RoguelikeBattleVictoryEvent;
public readonly record struct RoguelikeBattleDefeatEvent;
public readonly record struct RoguelikeBattleEndedEvent;
/// <summary>
/// The seven Select messages match the room types that RoguelikeExtensions.IsSelectable accepts; a
/// new room type also needs a case there, or that method throws.
/// </summary>
public readonly record struct RoguelikeSelectBattleEvent;
public readonly record struct RoguelikeSelectRestorationEvent;
public readonly record struct RoguelikeSelectResurrectionEvent;
public readonly record struct RoguelikeSelectDefeatEvent;
public readonly record struct RoguelikeSelectAbortEvent;
public readonly record struct RoguelikeSelectEscapeEvent;
public readonly record struct RoguelikeSelectVictoryEvent;

/// <summary>Sent when the highest floor reached has risen.</summary>
public readonly record struct RoguelikeMaxIndexUpdatedEvent(int prev, int next);

public readonly record struct RoguelikeApplyRestorationTargetData(string Id, float HealthPercentPrev, float HealthPercentNext);
/// <summary>
/// Keeps a reference to the sender's list, not a copy, so changing the list after sending also
/// changes what listeners see.
/// </summary>
public readonly record struct RoguelikeApplyRestorationEvent(IReadOnlyList<RoguelikeApplyRestorationTargetData> Data);

/// <summary>Sent when the player has saved the choice of heroes for the expedition.</summary>
public readonly record struct RoguelikeBenchUpdatedEvent;

/*
 * Marks steps of start-up with messages that carry no data: the type alone tells a listener what
 * happened, and all values of one type are equal.
 */
namespace Corvane.Halcyte.EventTypes;

public readonly record struct AppStartedEvent;
public readonly record struct ServerValidated;
public readonly record struct AgreementsValidated;
public readonly record struct AuthenticatedEvent;
public readonly record struct ManagerLoadedEvent;
public readonly record struct GameDataLoadedEvent;
public readonly record struct PlayerDataLoadedEvent;
public readonly record struct LoadExtraDataEvent;
public readonly record struct AppReadyEvent;
public readonly record struct AppPlayingEvent;

namespace Stellan.Beta;

public readonly record struct ArenaSessionEnterEvent;

/// <summary>Sent after a session was won and its score was stored.</summary>
public readonly record struct ArenaSessionVictoryEvent;

/// <summary>Sent after a session was lost and its score was stored.</summary>
public readonly record struct ArenaSessionDefeatEvent;

/// <summary>Sent when a new season has begun.</summary>
public readonly record struct ArenaSeasonResetEvent;

public readonly record struct ArenaSeasonScoreUpdatedEvent;

namespace Stellan.Beta;

public readonly record struct ArenaSessionEnterEvent;

/// <summary>A session was won, and its score stored.</summary>
public readonly record struct ArenaSessionVictoryEvent;

/// <summary>A session was lost, and its score stored.</summary>
public readonly record struct ArenaSessionDefeatEvent;

/// <summary>A new season has begun.</summary>
public readonly record struct ArenaSeasonResetEvent;

public readonly record struct ArenaSeasonScoreUpdatedEvent;

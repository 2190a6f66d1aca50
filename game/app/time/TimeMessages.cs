/// <summary>The clock is right from now on: for the first time in this run, or again after the game was out of sight.</summary>
public readonly record struct ServerTimeInitializedEvent(bool ByFocus);

/// <summary>The clock was compared with the server's.</summary>
public readonly record struct ServerTimeRefreshEvent;

/// <summary>So many full hours have passed since the clock was last looked at; at least one.</summary>
public readonly record struct TimerHourChangedEvent(int HourChangeAmount);

/// <summary>So many midnights (UTC) have passed since the clock was last looked at; at least one.</summary>
public readonly record struct TimerDayChangedEvent(int DayChangeAmount);

/// <summary>After the two above, at every look. -1 and -1 mean a game that has never been played, 0 and 0 also a clock that was moved back.</summary>
public readonly record struct TimerRefreshEvent(int DayChangeAmount, int HourChangeAmount);

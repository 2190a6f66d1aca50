/// <summary>
/// Sent when the clock is right: for the first time in this run or, with <c>ByFocus</c>, after the game's return to the foreground.
/// </summary>
public readonly record struct ServerTimeInitializedEvent(bool ByFocus);

/// <summary>Sent whenever the clock has been set.</summary>
public readonly record struct ServerTimeRefreshEvent;

/// <summary>Sent if at least one full hour has begun since the last check of the clock, with the number of hours.</summary>
public readonly record struct TimerHourChangedEvent(int HourChangeAmount);

/// <summary>Sent if at least one day (in UTC) has begun since the last check of the clock, with the number of days.</summary>
public readonly record struct TimerDayChangedEvent(int DayChangeAmount);

/// <summary>
/// Sent after the two messages above at every check of the clock. Both amounts are -1 if the game has never been played, and 0 if no full
/// hour has begun or the clock was set back.
/// </summary>
public readonly record struct TimerRefreshEvent(int DayChangeAmount, int HourChangeAmount);

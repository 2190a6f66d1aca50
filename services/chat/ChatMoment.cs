using System.Globalization;

namespace Services;

/// <summary>Words for times of the day, weekdays, months and parts of a season, which determine when a chat topic fits.</summary>
internal static class ChatMoment
{
    private const int DaysOfTurn = 3;

    private static readonly string[] Times = ["morning", "noon", "afternoon", "evening", "night"];
    private static readonly string[] Days = [.. Enum.GetNames<DayOfWeek>().Select(static day => day.ToLowerInvariant())];
    private static readonly string[] Months = [.. DateTimeFormatInfo.InvariantInfo.MonthNames.Take(12).Select(static month => month.ToLowerInvariant())];
    private static readonly string[] Turns = ["season-begins", "season-ends"];

    public static bool Knows(string word) => Kinds().Any(kind => kind.Contains(word));

    /// <summary>
    /// Returns whether a time fits the words. Of each kind that occurs, one word must apply: "saturday sunday morning" is the morning of
    /// either day.
    /// </summary>
    /// <param name="when">Words for the fitting times; an empty list always fits.</param>
    /// <param name="now">Time on the player's own clock.</param>
    public static bool Fits(IReadOnlyCollection<string> when, DateTimeOffset now)
    {
        string[] words = [TimeOf(now.Hour), Days[(int)now.DayOfWeek], Months[now.Month - 1], TurnOf(now.UtcDateTime)];
        return Kinds().All(kind => !when.Any(kind.Contains) || when.Any(word => kind.Contains(word) && words.Contains(word)));
    }

    private static string[][] Kinds() => [Times, Days, Months, Turns];

    private static string TimeOf(int hour) => Times[hour switch { < 5 => 4, < 11 => 0, < 14 => 1, < 18 => 2, < 23 => 3, _ => 4 }];

    /// <summary>
    /// Returns the word for the first or the last days of a season, or an empty text between them. Seasons are calendar months for all
    /// players.
    /// </summary>
    private static string TurnOf(DateTime now) =>
        now.Day <= DaysOfTurn ? Turns[0] : now.Day > DateTime.DaysInMonth(now.Year, now.Month) - DaysOfTurn ? Turns[1] : "";
}

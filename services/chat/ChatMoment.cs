using System.Globalization;

namespace Services;

/// <summary>What can be said of a moment, for talks that only fit then.</summary>
internal static class ChatMoment
{
    private const int DaysOfTurn = 3;

    private static readonly string[] Times = ["morning", "noon", "afternoon", "evening", "night"];
    private static readonly string[] Days = [.. Enum.GetNames<DayOfWeek>().Select(static day => day.ToLowerInvariant())];
    private static readonly string[] Months = [.. DateTimeFormatInfo.InvariantInfo.MonthNames.Take(12).Select(static month => month.ToLowerInvariant())];
    private static readonly string[] Turns = ["season-begins", "season-ends"];

    public static bool Knows(string word) => Kinds().Any(kind => kind.Contains(word));

    /// <summary>Of each kind that is named, one must be true: "saturday sunday morning" is the morning of either day.</summary>
    /// <param name="when">Some of the words; none of them fits always.</param>
    /// <param name="now">As the player's own clock tells it.</param>
    public static bool Fits(IReadOnlyCollection<string> when, DateTimeOffset now)
    {
        string[] words = [TimeOf(now.Hour), Days[(int)now.DayOfWeek], Months[now.Month - 1], TurnOf(now.UtcDateTime)];
        return Kinds().All(kind => !when.Any(kind.Contains) || when.Any(word => kind.Contains(word) && words.Contains(word)));
    }

    private static string[][] Kinds() => [Times, Days, Months, Turns];

    private static string TimeOf(int hour) => Times[hour switch { < 5 => 4, < 11 => 0, < 14 => 1, < 18 => 2, < 23 => 3, _ => 4 }];

    /// <summary>Seasons last a month, for everybody the same.</summary>
    private static string TurnOf(DateTime now) =>
        now.Day <= DaysOfTurn ? Turns[0] : now.Day > DateTime.DaysInMonth(now.Year, now.Month) - DaysOfTurn ? Turns[1] : "";
}

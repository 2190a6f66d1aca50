/// <summary>Formats and comparisons of dates. Dates that aren't marked as UTC count as local time.</summary>
public static class DateTimeExtensions
{
    public const string Format_ISO8601 = "yyyy-MM-ddTHH:mm:ssZ";

    public static readonly DateTime UtcDateTimeMinValue = new(0, DateTimeKind.Utc);

    public static string ToISO8601String(this DateTime dateTime) => dateTime.ToUniversalTime().ToString(Format_ISO8601, CultureInfo.InvariantCulture);

    /// <summary>Reads a date. A text in another format gives the earliest date.</summary>
    public static DateTime ToISO8601DateTime(this string dateTimeString) =>
        DateTime.TryParseExact(dateTimeString, Format_ISO8601, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var dateTime)
            ? dateTime : UtcDateTimeMinValue;

    /// <summary>Returns the text as which saved rows contain a date.</summary>
    public static string ToTickString(this DateTime dateTime) => dateTime.ToUniversalTime().Ticks.ToString(CultureInfo.InvariantCulture);

    public static DateTime ToTickDateTime(this string dateTimeString) => new(long.Parse(dateTimeString, CultureInfo.InvariantCulture), DateTimeKind.Utc);

    /// <summary>
    /// Returns the number of full hours that the clock reaches between two dates; negative if <paramref name="from"/> is the later one.
    /// </summary>
    public static int CountHourChanges(DateTime from, DateTime to) => CountMarks(from, to, TimeSpan.TicksPerHour);

    /// <summary>Returns the number of midnights (UTC) between two dates; negative if <paramref name="from"/> is the later one.</summary>
    public static int CountDayChanges(DateTime from, DateTime to) => CountMarks(from, to, TimeSpan.TicksPerDay);

    /// <summary>Returns the day of a date without converting it to another time zone.</summary>
    public static string GetDatestamp(this DateTime dateTime) => dateTime.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    private static int CountMarks(DateTime from, DateTime to, long ticks) => (int)(to.ToUniversalTime().Ticks / ticks - from.ToUniversalTime().Ticks / ticks);
}

public static class TimeSpanExtensions
{
    /// <summary>Returns 14 digits: years of 365 days, months of 30 days, days, hours, minutes and seconds.</summary>
    public static string ToYMDString(this TimeSpan timeSpan)
    {
        int days = timeSpan.Days % 365;
        return string.Create(CultureInfo.InvariantCulture, $"{timeSpan.Days / 365:D4}{days / 30:D2}{days % 30:D2}{timeSpan.Hours:D2}{timeSpan.Minutes:D2}{timeSpan.Seconds:D2}");
    }
}

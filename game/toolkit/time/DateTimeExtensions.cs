/// <summary>Dates as the game stores, logs and counts them. Whatever isn't marked as UTC counts as local time.</summary>
public static class DateTimeExtensions
{
    public const string Format_ISO8601 = "yyyy-MM-ddTHH:mm:ssZ";

    public static readonly DateTime UtcDateTimeMinValue = new(0, DateTimeKind.Utc);

    public static string ToISO8601String(this DateTime dateTime) => dateTime.ToUniversalTime().ToString(Format_ISO8601, CultureInfo.InvariantCulture);

    /// <summary>Any other text gives the earliest date.</summary>
    public static DateTime ToISO8601DateTime(this string dateTimeString) =>
        DateTime.TryParseExact(dateTimeString, Format_ISO8601, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var dateTime)
            ? dateTime : UtcDateTimeMinValue;

    /// <summary>The form in which saved rows keep dates.</summary>
    public static string ToTickString(this DateTime dateTime) => dateTime.ToUniversalTime().Ticks.ToString(CultureInfo.InvariantCulture);

    public static DateTime ToTickDateTime(this string dateTimeString) => new(long.Parse(dateTimeString, CultureInfo.InvariantCulture), DateTimeKind.Utc);

    /// <summary>How many full hours were struck on the way; negative when <paramref name="from"/> is the later one.</summary>
    public static int CountHourChanges(DateTime from, DateTime to) => CountMarks(from, to, TimeSpan.TicksPerHour);

    /// <summary>How many midnights (UTC) were passed on the way; negative when <paramref name="from"/> is the later one.</summary>
    public static int CountDayChanges(DateTime from, DateTime to) => CountMarks(from, to, TimeSpan.TicksPerDay);

    /// <summary>The day as it is given, without conversion.</summary>
    public static string GetDatestamp(this DateTime dateTime) => dateTime.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    private static int CountMarks(DateTime from, DateTime to, long ticks) => (int)(to.ToUniversalTime().Ticks / ticks - from.ToUniversalTime().Ticks / ticks);
}

public static class TimeSpanExtensions
{
    /// <summary>14 digits: years of 365 days, months of 30, days, hours, minutes, seconds.</summary>
    public static string ToYMDString(this TimeSpan timeSpan)
    {
        int days = timeSpan.Days % 365;
        return string.Create(CultureInfo.InvariantCulture, $"{timeSpan.Days / 365:D4}{days / 30:D2}{days % 30:D2}{timeSpan.Hours:D2}{timeSpan.Minutes:D2}{timeSpan.Seconds:D2}");
    }
}

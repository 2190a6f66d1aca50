using System.Globalization;

namespace Services;

/// <summary>Seasons last a month. Title data and ranking ids name the running one by words in braces.</summary>
internal readonly struct SeasonCalendar(DateTimeOffset now)
{
    public DateTime MonthStart { get; } = new(now.Year, now.Month, 1, 0, 0, 0, DateTimeKind.Utc);
    public DateTime MonthEnd => MonthStart.AddMonths(1);

    /// <summary>
    /// Fills in {season} (a number that rises by one each month), {seasonStart} and {seasonEnd} (seconds since 1970),
    /// {seasonStartDate} and {seasonEndDate} (days to read).
    /// </summary>
    public string Fill(string text) => !text.Contains('{') ? text : text
        .Replace("{season}", ((MonthStart.Year - 2026) * 12 + MonthStart.Month).ToString(CultureInfo.InvariantCulture))
        .Replace("{seasonStart}", SecondsOf(MonthStart))
        .Replace("{seasonEnd}", SecondsOf(MonthEnd))
        .Replace("{seasonStartDate}", DayOf(MonthStart))
        .Replace("{seasonEndDate}", DayOf(MonthEnd));

    private static string SecondsOf(DateTime date) =>
        new DateTimeOffset(date).ToUnixTimeSeconds().ToString(CultureInfo.InvariantCulture);

    private static string DayOf(DateTime date) => date.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
}

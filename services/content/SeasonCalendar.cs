using System.Globalization;
using System.Text.RegularExpressions;

namespace Services;

/// <summary>Seasons last a month. Title data and ranking ids name the running one by words in braces.</summary>
internal readonly partial struct SeasonCalendar(DateTimeOffset now)
{
    public DateTime MonthStart { get; } = new(now.Year, now.Month, 1, 0, 0, 0, DateTimeKind.Utc);
    public DateTime MonthEnd => MonthStart.AddMonths(1);

    /// <summary>
    /// Fills in {season} (a number that rises by one each month), {seasonStart} and {seasonEnd} (seconds since 1970),
    /// {seasonStartDate} and {seasonEndDate} (days to read). Things that take turns are {turn:ONE|OTHER}, one a season, and
    /// {lastTurn:ONE|OTHER} for the season before.
    /// </summary>
    public string Fill(string text) => !text.Contains('{') ? text : Turns().Replace(text, FillTurn)
        .Replace("{season}", Season.ToString(CultureInfo.InvariantCulture))
        .Replace("{seasonStart}", SecondsOf(MonthStart))
        .Replace("{seasonEnd}", SecondsOf(MonthEnd))
        .Replace("{seasonStartDate}", DayOf(MonthStart))
        .Replace("{seasonEndDate}", DayOf(MonthEnd));

    private int Season => (MonthStart.Year - 2026) * 12 + MonthStart.Month;

    [GeneratedRegex(@"\{(turn|lastTurn):([^}]+)\}")]
    private static partial Regex Turns();

    private string FillTurn(Match match)
    {
        string[] choices = match.Groups[2].Value.Split('|');
        int turn = Season - (match.Groups[1].Value == "turn" ? 0 : 1);
        return choices[(turn % choices.Length + choices.Length) % choices.Length];
    }

    private static string SecondsOf(DateTime date) =>
        new DateTimeOffset(date).ToUnixTimeSeconds().ToString(CultureInfo.InvariantCulture);

    private static string DayOf(DateTime date) => date.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
}

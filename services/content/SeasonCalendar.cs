using System.Globalization;
using System.Text.RegularExpressions;

namespace Services;

/// <summary>
/// The season at a given time. Seasons last a month. Title data and leaderboard ids refer to them with placeholders in braces.
/// </summary>
internal readonly partial struct SeasonCalendar(DateTimeOffset now)
{
    public DateTime MonthStart { get; } = new(now.Year, now.Month, 1, 0, 0, 0, DateTimeKind.Utc);
    public DateTime MonthEnd => MonthStart.AddMonths(1);

    /// <summary>
    /// Replaces the placeholders {season} (a number that rises by one each month), {seasonStart} and {seasonEnd} (seconds since 1970), and
    /// {seasonStartDate} and {seasonEndDate} (dates). {turn:ONE|OTHER} becomes one of the alternatives, which take turns each season, and
    /// {lastTurn:ONE|OTHER} becomes that of the previous season.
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

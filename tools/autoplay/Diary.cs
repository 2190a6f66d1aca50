using System.Globalization;

namespace Autoplay;

/// <summary>
/// Summarises many days of play: the events of each week, and at the end the times in which there was little to look forward to.
/// </summary>
public sealed class Diary(TextWriter table)
{
    private const int DaysAWeek = 7, EventsAWeek = 3, EveningsAGoal = 2;

    private readonly List<int> _quietDays = [], _quietWeeks = [];
    private readonly List<string> _events = [], _longGoals = [];
    private int _daysOfWeek, _evenings;
    private string _goal = "";

    /// <param name="day">Number of the day, from 1.</param>
    /// <param name="news">Everything that was new on that day.</param>
    /// <param name="events">The new things of that day that a player looks forward to.</param>
    /// <param name="goal">The player's goal in the evening.</param>
    public void Add(int day, IReadOnlyCollection<string> news, IEnumerable<string> events, string goal)
    {
        if (news.Count == 0) _quietDays.Add(day);
        AddGoal(day, goal);
        _events.AddRange(events);
        _daysOfWeek++;
        if (day % DaysAWeek == 0) EndWeek(day / DaysAWeek);
    }

    public void WriteEnd()
    {
        table.WriteLine($"Days without anything new: {List(_quietDays)}.");
        table.WriteLine($"Weeks with fewer than {EventsAWeek} events: {List(_quietWeeks)}.");
        table.WriteLine($"Goals that stood for more than {EveningsAGoal} evenings: {List(_longGoals)}.");
    }

    private static string List<T>(IReadOnlyCollection<T> entries) => entries.Count == 0 ? "none" : string.Join(", ", entries);

    private void AddGoal(int day, string goal)
    {
        if (goal != _goal) (_goal, _evenings) = (goal, 0);
        _evenings++;
        if (_evenings <= EveningsAGoal || goal.Length == 0) return;
        if (_evenings > EveningsAGoal + 1) _longGoals.RemoveAt(_longGoals.Count - 1);
        _longGoals.Add(string.Create(CultureInfo.InvariantCulture, $"{goal} ({_evenings}, until day {day})"));
    }

    /// <summary>Ends a week. A week that wasn't played from its first day on can't count as quiet.</summary>
    private void EndWeek(int week)
    {
        table.WriteLine($"Week {week} brought {_events.Count} events: {List(_events)}.");
        if (_events.Count < EventsAWeek && _daysOfWeek == DaysAWeek) _quietWeeks.Add(week);
        _events.Clear();
        _daysOfWeek = 0;
    }
}

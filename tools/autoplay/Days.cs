using System.Globalization;

namespace Autoplay;

/// <summary>
/// Plays an account for many days, in three visits a day, with the time in between passing as well. An account that has been played before
/// continues with its next day. Prints a row for each day, the events of each week, and at the end the times in which little was new. The
/// table file also lists everything new, and what was earned and is left of each currency.
/// </summary>
public sealed class Days(string dataFolder, TextWriter table, GameWatch watch, int? seed = null, double minutesADay = 90, string? inspected = null)
{
    /// <summary>Visits of a day: the hour at which each begins, and its share of the day's play time.</summary>
    private static readonly (int Hour, double Share)[] Visits = [(8, 3 / 90.0), (13, 10 / 90.0), (19, 77 / 90.0)];
    private static readonly string[] Columns = ["day", .. Standing.Columns, "new"];

    private const int DaysAWeek = 7;

    private readonly HashSet<string> _seen = [];

    public void Play(int days, string? tableFile = null)
    {
        table.WriteLine(Standing.Join(Columns));
        int first = GameRun.FindDay(dataFolder) + 1;
        var diary = new Diary(table);
        for (int day = first; day < first + days; day++)
        {
            string[] row = [];
            string goal = "";
            var (news, events) = (new List<string>(), new List<string>());
            (string Id, long In, int Left)[] purse = [];
            var before = new Dictionary<string, long>(watch.Earned);
            foreach (var (hour, share) in Visits)
            {
                GameRun.SetClock(dataFolder, day, hour);
                using (var game = new GameRun(dataFolder, seed + day, null, watch, hasGoals: true))
                {
                    Visit(game.Host, day > 1 && hour == Visits[^1].Hour, minutesADay * share);
                    events.AddRange(News.FindEvents().Concat(watch.Letters).Where(e => !_seen.Contains(e)));
                    news.AddRange(News.FindAll().Concat(watch.Letters).Where(_seen.Add));
                    goal = ProjectManager.I.Guide.Current?.AssetID ?? "";
                    row = [.. Standing.Describe(day, watch.GemsEarned - before.GetValueOrDefault("Gem")), news.Count.ToString(CultureInfo.InvariantCulture)];
                    purse = [.. CurrencyFactory.Instance.Instances.Values.Select(c => (c.Id, watch.Earned.GetValueOrDefault(c.Id) - before.GetValueOrDefault(c.Id), c.Amount))];
                    game.Host.Close();
                }
                World.Reset();
            }
            table.WriteLine(Standing.Join(row));
            diary.Add(day, news, events, goal);
            if (inspected != null && (day == 1 || day % DaysAWeek == 0)) new Inspection(dataFolder, watch.Witness, inspected).Run();
            if (tableFile == null) continue;
            if (day == first) File.WriteAllText(tableFile, Join([.. Columns, "news", .. purse.SelectMany(static c => new[] { $"{c.Id} in", $"{c.Id} left" })]));
            var amounts = purse.SelectMany(static c => new[] { c.In, c.Left }).Select(static n => n.ToString(CultureInfo.InvariantCulture));
            File.AppendAllText(tableFile, Join([.. row, string.Join(", ", news), .. amounts]));
        }
        diary.WriteEnd();
    }

    /// <summary>Plays one visit. If it fails, a picture of the screen is saved in the data folder.</summary>
    private void Visit(HeadlessHost host, bool hasTime, double minutes)
    {
        try
        {
            var player = new Player(host);
            double end = Clock.Seconds + minutes * 60;
            player.Enter();
            // What the account had before its first day doesn't count as new.
            if (_seen.Count == 0) _seen.UnionWith(News.FindAll());
            if (hasTime) DailyRound.Begin(player);
            player.Play((end - Clock.Seconds) / 60);
            if (hasTime) DailyRound.End(player);
            player.Leave();
        }
        catch (ScriptException)
        {
            File.WriteAllBytes(Path.Combine(dataFolder, "stuck.png"), Screen.TakePicture());
            throw;
        }
    }

    private static string Join(string[] cells) => string.Join('\t', cells) + "\n";
}

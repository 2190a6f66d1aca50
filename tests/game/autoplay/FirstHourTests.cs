/*
 * Has the game play itself and checks both its progress and what it saves. One test plays three
 * minutes, then opens the same folder in a second run and compares the two states read from the
 * hosts. The other plays two short days and reads the table of days as well as the clock file left
 * in the folder.
 */
using System.Text.RegularExpressions;
using Autoplay;

namespace Tests.Autoplay;

/// <summary>The real game, played by itself.</summary>
public sealed class FirstHourTests : WorldTest
{
    private readonly string _folder = Directory.CreateTempSubdirectory("hour").FullName;

    [Fact]
    public void A_new_player_summons_fills_the_party_levels_up_comes_further_and_finds_everything_again()
    {
        using var table = new StringWriter();
        GameState left, found;
        using (var game = new GameRun(_folder, seed: 1))
        {
            new FirstHour(game.Host, table).Play(minutes: 3);
            // Read while the run is still open, as the state comes from its host.
            left = game.Host.ReadState();
            Assert.Empty(game.Watch.Witness.Findings);
        }
        World.Reset();
        using (var game = new GameRun(_folder, seed: 2))
        {
            new Script(game.Host).Play(new StringReader("home"));
            found = game.Host.ReadState();
            string screens = Path.Combine(_folder, "screens.json");
            // Load is a service that can be failed and slowed, so these lines must pass without an
            // exception, whereas the unknown name below must be refused.
            new Script(game.Host).Play(new StringReader($"fail Load\nslow Load 2\nscreens {screens}"));
            Assert.Contains("no service has", Assert.Throws<ScriptException>(() => new Script(game.Host).Play(new StringReader("fail Nothing"))).Message);
            var lists = System.Text.Json.JsonDocument.Parse(File.ReadAllText(screens)).RootElement;
            Assert.Contains("UIToursWindow", lists.GetProperty("opened").EnumerateArray().Select(static e => e.GetString()));
            Assert.Contains("UIShrineWindow", lists.GetProperty("never").EnumerateArray().Select(static e => e.GetString()));
            Assert.True(Corvane.Halcyte.FactoryTypes.GameSlotFactory.Instance.Instances["Lane0"].HasManager);
        }
        Assert.Equal(left.Heroes, found.Heroes);
        // Joining each party into a string makes the tuples compare the heroes and their order,
        // not the collection objects.
        Assert.Equal(left.Lanes.Select(static l => (l.Id, l.Stage, string.Join(' ', l.Party))), found.Lanes.Select(static l => (l.Id, l.Stage, string.Join(' ', l.Party))));
        // The second run earns a little on its way home, so up to 200 more gold is fine. Less
        // would mean that some was lost.
        Assert.InRange(found.Currencies["Gold"], left.Currencies["Gold"], left.Currencies["Gold"] + 200);
        var rows = table.ToString().Split('\n');
        // The row names a stage, a lane, the first hero, the heroes of eleven summons, and everything that they bring.
        Assert.True(rows[1].Split(", ").Length >= 8);
        // Looks for a later row in which something rises to a level from 2 to 9 and WhisperMeadow
        // stands at 2 to 9, so the player has come beyond the first stage.
        Assert.Contains(rows.Skip(2), static r => Regex.IsMatch(r, @" to [2-9] +WhisperMeadow [2-9]"));
    }

    [Fact]
    public void Days_follow_each_other_with_a_row_each()
    {
        string file = Path.Combine(_folder, "days.tsv");
        var watch = new GameWatch();
        new Days(_folder, TextWriter.Null, watch, seed: 1, minutesADay: 1).Play(2, file);
        string[][] rows = [.. File.ReadAllLines(file).Select(static l => l.Split('\t'))];
        Assert.Equal(["day", "1", "2"], rows.Select(static r => r[0]));
        Assert.True(Read(2, "heroes") >= 8);
        // The watch counts through both days, so the daily figures must add up to its total, with
        // no gem missed or counted twice.
        Assert.Equal(watch.GemsEarned, Read(1, "gems earned") + Read(2, "gems earned"));
        Assert.Contains("Wren", rows[1][Array.IndexOf(rows[0], "news")]);
        // Compared only down to the hour, because the exact minute isn't part of the check.
        Assert.StartsWith("2026-01-06T19", File.ReadAllText(Path.Combine(_folder, "clock")));

        // Row 0 holds the column names, so a day's number is also its row index. An unknown column
        // gives index -1 and throws instead of reading a wrong value.
        int Read(int day, string column) => int.Parse(rows[day][Array.IndexOf(rows[0], column)]);
    }

    protected override void Dispose(bool disposing) => Directory.Delete(_folder, true);
}

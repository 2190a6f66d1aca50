using Autoplay;

namespace Tests.Autoplay;

/// <summary>One page, where <c>autoplay --inspect all</c> reads them all.</summary>
public sealed class InspectionTests : WorldTest
{
    private readonly string _folder = Directory.CreateTempSubdirectory("inspected").FullName;

    [Fact]
    public void A_page_is_the_same_after_a_restart_and_keeps_up_with_what_changes_beneath_it()
    {
        using (var game = new GameRun(_folder, seed: 1))
        {
            new Script(game.Host).Play(new StringReader("home\nwait 2\nclose"));
        }
        World.Reset();
        var witness = new Witness();
        new Inspection(_folder, witness, "currency").Run();
        Assert.Empty(witness.Findings);
    }

    [Fact]
    public void What_stands_still_and_differs_is_named_and_what_moves_all_the_time_is_not()
    {
        Dictionary<string, int> first = new() { ["Price: 5"] = 1, ["Row: Wren"] = 2, ["Clock: 10"] = 1 }, second = new() { ["Price: 5"] = 1, ["Row: Wren"] = 2, ["Clock: 9"] = 1 };
        Dictionary<string, int> later = new() { ["Price: 6"] = 1, ["Row: Wren"] = 3, ["Clock: 8"] = 1 }, latest = new() { ["Price: 6"] = 1, ["Row: Wren"] = 3, ["Clock: 7"] = 1 };
        Reading open = new(first, second), fresh = new(later, latest);
        Assert.Equal(["Price: 5"], open.Beyond(fresh));
        Assert.Equal(["Price: 6", "Row: Wren"], fresh.Beyond(open));
    }

    protected override void Dispose(bool disposing) => Directory.Delete(_folder, true);
}

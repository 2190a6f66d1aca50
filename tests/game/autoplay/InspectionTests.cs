/*
 * Checks the inspection of pages in two ways. The first test prepares a saved game, closes it and
 * lets Inspection run over the folder, which must leave the witness without findings. The second
 * compares made-up readings directly, without a game.
 */
using Autoplay;

namespace Tests.Autoplay;

/// <summary>Inspects a few pages. <c>autoplay --inspect all</c> reads all of them.</summary>
public sealed class InspectionTests : WorldTest
{
    private readonly string _folder = Directory.CreateTempSubdirectory("inspected").FullName;

    [Fact]
    public void Pages_are_the_same_after_a_restart_and_keep_up_with_what_changes_beneath_them()
    {
        using (var game = new GameRun(_folder, seed: 1))
        {
            new Script(game.Host).Play(new StringReader("home\nwait 2"));
            // The item and the arena hero are added before Close, so that the inspected save holds
            // more than a new player's.
            ItemFactory.Instance.CreateInstance(ItemFactory.Instance.Definitions["SunDial"].CreateSaveData(0, 0), out _);
            GameSlotFactory.Instance.Instances[SettingHub.I.arena.slots[0].Id].SetCharacter(0, CharacterFactory.Instance.Instances.Values.First());
            game.Host.Close();
        }
        World.Reset();
        var witness = new Witness();
        new Inspection(_folder, witness, "ar").Run();
        Assert.Empty(witness.Findings);
    }

    [Fact]
    public void What_stands_still_and_differs_is_named_and_what_moves_all_the_time_is_not()
    {
        // Each reading is a pair of snapshots counting the lines on a page. The Clock line differs
        // within both pairs, so it counts as moving and is left out of the comparison.
        Dictionary<string, int> first = new() { ["Price: 5"] = 1, ["Row: Wren"] = 2, ["Clock: 10"] = 1 }, second = new() { ["Price: 5"] = 1, ["Row: Wren"] = 2, ["Clock: 9"] = 1 };
        Dictionary<string, int> later = new() { ["Price: 6"] = 1, ["Row: Wren"] = 3, ["Clock: 8"] = 1 }, latest = new() { ["Price: 6"] = 1, ["Row: Wren"] = 3, ["Clock: 7"] = 1 };
        Reading open = new(first, second), fresh = new(later, latest);
        // Price: 5 is gone from the fresh reading, but Wren's row rose from 2 to 3, so open has
        // nothing beyond it there. In the other direction, Price: 6 is new and the third row is
        // one more than before, so both are named.
        Assert.Equal(["Price: 5"], open.Beyond(fresh));
        Assert.Equal(["Price: 6", "Row: Wren"], fresh.Beyond(open));
    }

    protected override void Dispose(bool disposing) => Directory.Delete(_folder, true);
}

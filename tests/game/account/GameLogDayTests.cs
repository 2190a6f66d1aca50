/*
 * Lets four parties fight for ten minutes of game time and counts the rows that the server has
 * stored in its gameLogs table. CountEntries reads the database file directly, so the result
 * doesn't depend on what the game believes it has sent.
 */
using Microsoft.Data.Sqlite;
using Scenes.Game;
using Tests.Start;

namespace Tests.Account;

/// <summary>The server's game log is for people to read: fights must not fill it.</summary>
public sealed class GameLogDayTests : GameTest
{
    private static readonly string[][] Parties = [["Bram", "Lirael", "Karrog", "Pip"], ["Wren", "Anselm", "Odile", "Nyx"], ["Rook", "Seren", "Tove", "Hob"], ["Briar", "Grunda", "Isha", "Vesper"]];
    /// <summary>
    /// Index i joins a land to the party at the same index and to the lane of that number, so both
    /// arrays need the same length.
    /// </summary>
    private static readonly string[] Lands = ["WhisperMeadow", "GlimmerHollow", "HushedPass", "AmberOrchard"];

    /// <summary>A day has 90 minutes of play. Purchases and rewards add about a hundred entries.</summary>
    [Fact]
    public void Ten_minutes_in_all_lanes_write_a_handful_of_entries()
    {
        Play();
        foreach (string hero in Parties.SelectMany(static p => p)) GameScene.Own(hero).SetLevel(60);
        for (int i = 0; i < Lands.Length; i++) GameScene.Send($"Lane{i}", Lands[i], 10, Parties[i]);
        var gems = CurrencyFactory.Instance.Instances["Gem"];
        gems.SetAmount(gems.Amount + 1000);
        gems.Consume(300);
        Run(0.5);
        // One entry each for the gain and the expense, which shows that logging works at all
        // before the upper limit is tested.
        Assert.Equal(2, CountEntries());
        int gold = CurrencyFactory.Instance.Instances["Gold"].Amount;
        Run(600, 0.05);
        // Proves that the fights really took place and earned gold; otherwise a short log would
        // mean nothing.
        Assert.True(CurrencyFactory.Instance.Instances["Gold"].Amount > gold + 1000);
        Assert.InRange(CountEntries(), 2, 12);
    }

    private long CountEntries()
    {
        using var file = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = Path.Combine(Folder, "backend.db"), Mode = SqliteOpenMode.ReadOnly, Pooling = false }.ToString());
        file.Open();
        using var command = file.CreateCommand();
        command.CommandText = "select count(*) from gameLogs";
        return (long)command.ExecuteScalar()!;
    }
}

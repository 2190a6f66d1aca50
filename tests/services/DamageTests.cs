/*
 * Damages, removes or replaces the database file under a server and checks what the next start
 * makes of it. The constructor prepares a folder with a kept copy that holds the value Old and a
 * data file that holds New, so the value of the rows tells which of the two was used. Tests change
 * the file and mostly call Return, which starts a server, checks all rows, writes them again and
 * hands back the reported loss. A server must be closed before its file is read or overwritten as
 * a whole.
 */
namespace Services.Tests;

/// <summary>Checks that the player returns to a complete account whatever happens to the file, and is told if it is an older one.</summary>
public sealed class DamageTests : IDisposable
{
    private const int Rows = 10, Old = 1, New = 2;

    private readonly string _folder = Directory.CreateTempSubdirectory("damage-").FullName;
    /// <summary>
    /// The intact data file with the value New. Damage is applied to copies of it.
    /// </summary>
    private readonly byte[] _sound;

    public DamageTests()
    {
        using (var server = new TestServer(_folder))
        {
            server.SignIn();
            Write(server, Old, isNew: true);
            // The copy is taken before the clock moves, so its time is TestServer.Start. The rows
            // change to New only after it.
            Assert.True(server.Ask(server.Backend.Copies.Keep()).IsSuccess);
            server.Poll(60);
            Write(server, New, isNew: false);
        }
        // Read after the server is closed, because until then changes may still be in the -wal
        // file beside the database.
        _sound = File.ReadAllBytes(DataFile);
    }

    private string DataFile => Path.Combine(_folder, "backend.db");

    /// <summary>
    /// The first item only names the case. The page of zeros replaces bytes 8192 to 12287 and
    /// leaves the length as it was, so the size alone can't reveal it.
    /// </summary>
    public static TheoryData<string, Func<byte[], byte[]>> Cuts => new()
    {
        { "cut in half", static file => file[..(file.Length / 2)] },
        { "cut in a page", static file => file[..(file.Length - 1000)] },
        { "emptied", static _ => [] },
        { "zeros", static file => new byte[file.Length] },
        { "a page of zeros", static file => [.. file[..8192], .. new byte[4096], .. file[12288..]] },
        { "something else", static _ => "Dear diary"u8.ToArray() },
    };

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory, MemberData(nameof(Cuts))]
    public void A_broken_file_makes_way_for_the_copy(string _, Func<byte[], byte[]> cut)
    {
        byte[] damaged = cut(_sound);
        File.WriteAllBytes(DataFile, damaged);
        // The rows must have the copy's value, not New. Return also writes them again, so the
        // second start finds a sound file and reports no loss.
        var loss = Return(Old);
        Assert.Equal(TestServer.Start, loss!.Since!.Value, TimeSpan.FromSeconds(1));
        if (damaged.Length > 0)
            Assert.Equal(damaged.Length, new FileInfo(loss.DamagedFile).Length);
        // The next start is an ordinary one.
        Assert.Null(Return(Old));
    }

    /// <summary>The bits are in the file's header and in its pages. Most of them have no effect.</summary>
    [Fact]
    public void A_flipped_bit_anywhere_does_no_harm_or_is_noticed()
    {
        // The fixed seed repeats the same places in each run, and the exception below names the
        // bit and byte of a failure.
        var chance = new Random(7);
        int noticed = 0;
        for (int i = 0; i < 200; i++)
        {
            // The first 60 rounds hit the 100 bytes of SQLite's header, which random places in the
            // whole file would rarely reach. The other 140 may hit any byte.
            int place = i < 60 ? chance.Next(100) : chance.Next(_sound.Length), bit = chance.Next(8);
            byte[] damaged = [.. _sound];
            damaged[place] ^= (byte)(1 << bit);
            File.WriteAllBytes(DataFile, damaged);
            try
            {
                // Both outcomes are fine, and Return checks the rows for either: New without a
                // loss, Old with one. Return keeps no copy itself, so the copy still has Old in
                // each round.
                noticed += Return(null) == null ? 0 : 1;
            }
            catch (Exception e)
            {
                throw new InvalidOperationException($"bit {bit} of byte {place}", e);
            }
        }
        // Too few would mean that damage slips through, too many that harmless bits cost the
        // player his newest data.
        Assert.InRange(noticed, 50, 150);
    }

    [Fact]
    public void Without_a_copy_the_player_begins_anew_and_the_damaged_file_is_kept()
    {
        Directory.Delete(Path.Combine(_folder, "copies"), recursive: true);
        File.WriteAllBytes(DataFile, _sound[..20_000]);
        using var server = new TestServer(_folder);
        Assert.True(server.SignIn().IsSuccess);
        Assert.Empty(server.Ask(server.Tables.Query("UserData")).Rows);
        // There was no copy to go back to, so the loss has no date.
        Assert.Null(server.Backend.Copies.Loss!.Since);
        Assert.Equal(_sound[..20_000], File.ReadAllBytes(server.Backend.Copies.Loss.DamagedFile));
    }

    [Fact]
    public void Rows_that_are_gone_come_back_with_the_newest_copy_that_has_them()
    {
        using var server = new TestServer(_folder);
        server.SignIn();
        server.Ask(server.Tables.Delete("UserData", RowFilter.Id("row3")));
        server.Poll(24 * 3600);
        Assert.True(server.Ask(server.Backend.Copies.Keep()).IsSuccess);
        // The newest copy lacks row3, and row99 was in none. If no copy has all the rows that are
        // asked for, nothing is restored, so no loss is reported either.
        Assert.Equal("404", server.Ask(server.Backend.Copies.Restore("UserData", ["row3", "row99"])).StatusCode);
        Assert.Null(server.Backend.Copies.Loss);

        // Only the older copy has both rows, so the newer one is passed over, and the date of the
        // loss is that of the older copy.
        Assert.True(server.Ask(server.Backend.Copies.Restore("UserData", ["row3", "row4"])).IsSuccess);
        Assert.Equal(Rows, server.Ask(server.Tables.Query("UserData")).Rows.Count);
        Assert.Equal(TestServer.Start, server.Backend.Copies.Loss!.Since!.Value, TimeSpan.FromSeconds(1));
    }

    [Fact]
    public void There_are_copies_of_the_last_start_of_yesterday_and_of_last_week()
    {
        using var server = new TestServer(_folder);
        server.SignIn();
        var ages = new List<string>();
        for (int day = 1; day <= 16; day++)
        {
            server.Poll(12 * 3600);
            server.Ask(server.Backend.Copies.Keep());
            server.Poll(12 * 3600);
            server.Ask(server.Backend.Copies.Keep());
            // One entry per day, such as "0 1 5": the ages in days of the latest copy, of
            // yesterday's and of last week's.
            ages.Add(string.Join(' ', ((string[])["latest", "yesterday", "last-week"]).Select(AgeOf)));
        }
        // The last characters are compared next, one for each of the 16 days: none on day 1, then
        // 2 on day 2 up to 7 on day 7, and 2 again on day 8.
        Assert.All(ages, age => Assert.StartsWith("0 1 ", age));
        // The oldest copy is kept until it is a week old. Then a younger one takes its place.
        Assert.Equal("-234567234567234", string.Concat(ages.Select(age => age[^1])));

        // When the account is deleted, its copies are deleted, too.
        server.Ask(server.Account.Withdraw(graceHours: 0));
        Assert.Empty(Directory.GetFiles(Path.Combine(_folder, "copies")));

        // Counts calendar days between a copy and the latest one, without the time of day. It
        // relies on the files' write times following the clock that Poll moves.
        string AgeOf(string name)
        {
            string file = Path.Combine(_folder, "copies", name + ".db");
            return File.Exists(file) ? $"{(File.GetLastWriteTimeUtc(Path.Combine(_folder, "copies", "latest.db")).Date - File.GetLastWriteTimeUtc(file).Date).Days}" : "-";
        }
    }

    [Fact]
    public void Data_of_the_first_version_comes_along()
    {
        // Turns the file back into one of version 1 by removing the later indexes and columns and
        // resetting both numbers in its header.
        using (var file = new Database(DataFile))
        {
            file.Execute("""
                drop index deviceAgain; drop index accountsAgain; drop index claimsAgain;
                alter table rows drop column digest; alter table accounts drop column mailFrom; alter table accounts drop column mailSeenAt;
                pragma user_version = 1; pragma application_id = 0
                """);
        }
        // The first start must bring the file up to date without reporting a loss, and the second
        // must find it in order.
        Assert.Null(Return(New));
        Assert.Null(Return(New));
    }

    [Fact]
    public void Data_of_a_newer_game_is_left_alone()
    {
        using (var file = new Database(DataFile))
            file.Execute("pragma user_version = 99; pragma application_id = 99");
        using var server = new TestServer(_folder);
        var reply = server.Backend.Initialize().SendNow();
        Assert.Equal(("InitializeFail", BackendRestriction.NewerData), (reply.ErrorCode, reply.Restriction));
        // A file from a newer game isn't damaged, so it may not be set aside as if it were.
        Assert.False(Directory.Exists(Path.Combine(_folder, "damaged")));
    }

    /// <summary>This happens if a cleaning program empties the folder while the game runs.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_file_that_is_taken_away_is_written_anew(bool withItsFolder)
    {
        using (var server = new TestServer(_folder))
        {
            server.SignIn();
            if (withItsFolder)
                Directory.Delete(_folder, recursive: true);
            else
                File.Delete(DataFile);
            // Two writes with different values: the first meets the missing file, and the second
            // must arrive in the new one. Return then expects 4, the value of the second.
            Write(server, New + 1, isNew: false);
            Write(server, New + 2, isNew: false);
        }
        Assert.Null(Return(New + 2));
    }

    [Fact]
    public void Another_file_in_its_place_is_left_alone_and_nothing_more_is_written()
    {
        using (var server = new TestServer(_folder))
        {
            server.SignIn();
            // Written beside the file and then moved over it, so that another file takes its
            // place. Writing to DataFile directly would change the content of the file that the
            // server has open.
            File.WriteAllBytes(DataFile + ".new", _sound);
            File.Move(DataFile + ".new", DataFile, overwrite: true);
            var reply = server.Ask(server.Tables.Update("UserData", RowFilter.Id("row1"), new BackendParam().Add("value", 7)));
            Assert.Equal(BackendRestriction.ReplacedData, reply.Restriction);
            Assert.False(server.Ask(server.Backend.Copies.Keep()).IsSuccess);
            // Otherwise, the content of the log would be written into the other file.
            Assert.Equal(BackendRestriction.ReplacedData, server.Ask(server.Account.UpdateNickname("Wren")).Restriction);
            Assert.Equal(0, new FileInfo(DataFile + "-wal").Length);
        }
        Assert.Equal(_sound, File.ReadAllBytes(DataFile));
        Assert.Null(Return(New));
    }

    [Fact]
    public void The_newest_good_copy_stands_in()
    {
        using (var server = new TestServer(_folder))
        {
            server.SignIn();
            // Each day writes its own number before its copy is kept, so the 14 found at the end
            // can only come from the newest copy.
            for (int day = 3; day <= 14; day++)
            {
                server.Poll(24 * 3600);
                Write(server, day, isNew: false);
                server.Ask(server.Backend.Copies.Keep());
            }
        }
        File.WriteAllBytes(DataFile, []);
        Assert.NotNull(Return(14));
    }

    /// <summary>
    /// All rows change in one transaction and get the same value, so a mixture of values would
    /// reveal a half-done write. The filling is 3000 times one letter, from a for row0 to j for
    /// row9, which spreads the rows over several pages. Without isNew, the rows must exist already.
    /// </summary>
    private static void Write(TestServer server, int value, bool isNew)
    {
        var writes = Enumerable.Range(0, Rows).Select(i =>
        {
            var row = new BackendParam().Add("id", $"row{i}").Add("value", value).Add("filling", new string((char)('a' + i), 3000));
            return isNew ? RowWrite.Insert("UserData", row) : RowWrite.Update("UserData", RowFilter.Id($"row{i}"), row);
        });
        Assert.True(server.Ask(server.Tables.WriteTransaction([.. writes])).IsSuccess);
    }

    /// <summary>
    /// Starts the server again, and checks that all rows have the given value. Without one, they must have the newest value, or the copy's
    /// if a copy was needed.
    /// </summary>
    private DataLoss? Return(int? value)
    {
        using var server = new TestServer(_folder);
        Assert.True(server.Backend.IsInitialized);
        Assert.True(server.SignIn().IsSuccess);
        var rows = server.Ask(server.Tables.Query("UserData")).Rows;
        var loss = server.Backend.Copies.Loss;
        Assert.Equal(Enumerable.Range(0, Rows).Select(i => $"row{i}"), rows.Select(row => row.GetText("id")));
        // Without a given value, the loss decides: none means that the data file was used,
        // otherwise the copy was.
        Assert.All(rows, row => Assert.Equal(value ?? (loss == null ? New : Old), row.GetProperty("value").GetInt32()));
        // The product is 3000 only if the filling consists of a single letter. Two different
        // letters would already make 6000.
        Assert.All(rows, row => Assert.Equal(3000, row.GetText("filling").Distinct().Count() * 3000));
        // Shows that the file can be written to again, and puts New back after a fallback to the
        // copy when no value was given.
        Write(server, value ?? New, isNew: false);
        return loss;
    }
}

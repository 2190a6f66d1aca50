/*
 * Tests how rows are stored, read and kept apart between accounts. Most tests write and read
 * through `_server.Tables`, and `Ask` returns each reply. Two of them go around the server: one
 * changes the file backend.db directly to damage a row, and the other starts this same program as
 * a writer and kills it. What they check in the end is the stored state, read back with a new
 * query, and not just the replies to the writes.
 */
using System.Diagnostics;

namespace Services.Tests;

public sealed class TableTests : IDisposable
{
    private readonly TestServer _server = new();

    public TableTests() => _server.SignIn();

    public void Dispose() => _server.Dispose();

    /// <summary>
    /// 250 rows give pages of 100, 100 and 50. With 200 the second page is full but is already
    /// known to be the last, so no empty third one follows. With no rows there is still one page,
    /// an empty one.
    /// </summary>
    [Theory]
    [InlineData(250, 3)]
    [InlineData(200, 2)]
    [InlineData(0, 1)]
    public void Own_rows_come_in_pages_of_100_in_the_order_of_their_making(int count, int pages)
    {
        // The writes are sent without polling in between. They must take effect in the order they
        // were sent, and before the query below.
        for (int i = 0; i < count; i++)
            _server.Tables.Insert("UserData", new BackendParam().Add("id", $"row{i}")).Send();

        var ids = new List<string>();
        string key = "";
        int asked = 0;
        // The empty key asks for the first page and also marks the end, so the check has to come
        // after the call.
        do
        {
            var page = _server.Ask(_server.Tables.Query("UserData", continuationKey: key));
            ids.AddRange(page.Rows.Select(row => row.GetText("id")));
            key = page.ContinuationKey;
            asked++;
        }
        while (key.Length > 0);

        Assert.Equal(pages, asked);
        Assert.Equal(Enumerable.Range(0, count).Select(i => $"row{i}"), ids);
    }

    [Fact]
    public void A_row_reads_back_as_written_and_an_update_replaces_only_its_own_columns()
    {
        var counts = new Dictionary<string, int> { ["gold"] = 5 };
        // The caller names an owner here, but the server puts the account's own in its place, as
        // the last assertion shows.
        var row = new BackendParam().Add("id", "a").Add("xi", counts).Add("mf", 0.1f).Add("owner_inDate", "somebody else");
        row.Add("ls", new[] { "하나", "\"two\"" }).Add("xd", new Dictionary<string, BackendParam> { ["item"] = new BackendParam().Add("lb", new[] { true }) });
        // Changed after `Add` but before the insert. The stored value must stay 5, so `Add` takes
        // the content as it is at that moment and later changes don't reach the row.
        counts["gold"] = 6;
        string inDate = _server.Ask(_server.Tables.Insert("UserData", row)).InDate;

        // Replaces "mf", adds two columns and doesn't mention the others, which must survive. The
        // numbers are a float, a long and a decimal, each of which has to come back exact.
        Assert.True(_server.Ask(_server.Tables.Update("UserData", RowFilter.Id("a"), new BackendParam().Add("mf", 0.2f).Add("new", 1L).Add("price", 1.25m))).IsSuccess);

        var stored = Assert.Single(_server.Ask(_server.Tables.Query("UserData")).Rows);
        Assert.Equal(5, stored.GetProperty("xi").GetProperty("gold").GetInt32());
        Assert.Equal(0.2f, stored.GetProperty("mf").GetSingle());
        Assert.Equal("하나", stored.GetProperty("ls")[0].GetString());
        Assert.True(stored.GetProperty("xd").GetProperty("item").GetProperty("lb")[0].GetBoolean());
        Assert.Equal(("1", "1.25"), (stored.GetText("new"), stored.GetText("price")));
        Assert.Equal(inDate, stored.GetText("inDate"));
        Assert.Equal(_server.Account.InDate, stored.GetText("owner_inDate"));
    }

    [Fact]
    public void A_transaction_with_one_bad_write_changes_nothing()
    {
        _server.Ask(_server.Tables.Insert("UserData", new BackendParam().Add("id", "old").Add("value", 1)));

        // The first two writes are possible and only the third fails, because there is no row
        // "missing". So the insert and the update before it must be undone.
        var failed = _server.Ask(_server.Tables.WriteTransaction(
        [
            RowWrite.Insert("UserData", new BackendParam().Add("id", "new")),
            RowWrite.Update("UserData", RowFilter.Id("old"), new BackendParam().Add("value", 2)),
            RowWrite.Update("UserData", RowFilter.Id("missing"), new BackendParam().Add("value", 2)),
        ]));
        // Eleven writes are one too many, and the transaction is refused as a whole before any row
        // appears.
        var tooMany = _server.Ask(_server.Tables.WriteTransaction([.. Enumerable.Range(0, 11).Select(i => RowWrite.Insert("UserData", new BackendParam().Add("id", i)))]));

        // NaN can't be stored as a JSON number. The error names the row, so that the faulty one
        // can be found.
        var notFinite = _server.Ask(_server.Tables.Update("UserData", RowFilter.Id("old"), new BackendParam().Add("id", "old").Add("value", float.NaN)));

        Assert.Equal(("404", "NotFoundException"), (failed.StatusCode, failed.ErrorCode));
        Assert.Equal("400", notFinite.StatusCode);
        Assert.Contains("The row old", notFinite.Message);
        Assert.Equal(("400", "TransactionSizeError"), (tooMany.StatusCode, tooMany.ErrorCode));
        // One row with its first value shows that none of the three refused calls has left a
        // trace.
        var row = Assert.Single(_server.Ask(_server.Tables.Query("UserData")).Rows);
        Assert.Equal("1", row.GetText("value"));
    }

    [Fact]
    public void Nobody_reaches_the_rows_of_another_account()
    {
        string inDate = _server.Ask(_server.Tables.Insert("UserData", new BackendParam().Add("id", "mine").Add("value", 1))).InDate;
        string owner = _server.Account.InDate;
        // With the guest forgotten, signing in creates another account on the same server. The
        // inequality below makes sure of that, as otherwise the test would prove nothing.
        _server.ForgetGuest();
        _server.SignIn();
        Assert.NotEqual(owner, _server.Account.InDate);

        var theft = new BackendParam().Add("value", 99);
        // The row exists, but for this account the answer is the same as for a missing one,
        // whether it is addressed by `inDate` or by id.
        Assert.Equal("404", _server.Ask(_server.Tables.Update("UserData", RowFilter.InDate(inDate), theft)).StatusCode);
        Assert.Equal("404", _server.Ask(_server.Tables.WriteTransaction([RowWrite.Update("UserData", RowFilter.Id("mine"), theft)])).StatusCode);
        _server.Ask(_server.Tables.Delete("UserData", RowFilter.InDate(inDate)));
        Assert.Equal("403", _server.Ask(_server.Tables.ReadLatest("UserData", [owner])).StatusCode);
        Assert.Empty(_server.Ask(_server.Tables.Query("UserData")).Rows);

        // This server has had no sign-in, so the call fails with 401 before any question of
        // ownership comes up.
        using var other = new TestServer();
        Assert.Equal("401", other.Ask(other.Tables.Query("UserData")).StatusCode);
    }

    /// <summary>
    /// The name must fit a pattern: blanks, punctuation and an empty name are refused.
    /// </summary>
    [Theory]
    [InlineData("rows; drop table accounts")]
    [InlineData("User Data")]
    [InlineData("")]
    public void A_table_name_outside_the_pattern_is_refused(string table) =>
        Assert.Equal("BadParameterException", _server.Ask(_server.Tables.Insert(table, new BackendParam())).ErrorCode);

    [Fact]
    public void A_damaged_row_costs_only_itself_and_is_kept()
    {
        foreach (string id in new[] { "good", "damaged", "also good" })
            _server.Ask(_server.Tables.Insert("UserData", new BackendParam().Add("id", id)));
        byte[] damage = [1, 2, 3];
        // Opens the same file beside the running server, because the server itself offers no way
        // to write unreadable columns.
        using var file = new Database(Path.Combine(_server.Folder, "backend.db"));
        file.Execute("update rows set columns = $0 where id = 'damaged'", damage);

        // The query leaves out the row that it can't read, and still returns the others in order.
        Assert.Equal(["good", "also good"], _server.Ask(_server.Tables.Query("UserData")).Rows.Select(row => row.GetText("id")));
        _server.Poll();
        Assert.Contains(_server.Log, line => line.Contains("damaged"));
        // The damaged row no longer holds its id, so a new row can take it, and the update then
        // finds the new one.
        _server.Ask(_server.Tables.Insert("UserData", new BackendParam().Add("id", "damaged").Add("value", 1)));
        Assert.True(_server.Ask(_server.Tables.Update("UserData", RowFilter.Id("damaged"), new BackendParam().Add("value", 2))).IsSuccess);
        // The damaged row is still there with its bytes unchanged. Only its id has been set to
        // null, which is what freed the name.
        Assert.Equal(damage, file.ReadValue<byte[]>("select columns from rows where id is null"));
    }

    [Fact]
    public void A_killed_process_leaves_each_transaction_whole_and_loses_none_that_was_answered()
    {
        // The fixed seed gives the same numbers of rounds, from 1 to 59, on each run, though the
        // exact instant of each kill still varies.
        var chance = new Random(7);
        // All eight turns share this folder, so each writer starts on a database that the one
        // before left behind. It lies inside the server's folder and is deleted with it.
        string folder = Path.Combine(_server.Folder, "killed");
        for (int kill = 0; kill < 8; kill++)
        {
            int answered = WriteAndKill(folder, afterRounds: chance.Next(1, 60));

            using var reopened = new TestServer(folder);
            reopened.SignIn();
            var rounds = reopened.Ask(reopened.Tables.Query("Kill")).Rows.Select(row => row.GetProperty("round").GetInt32()).ToList();
            // A round writes all its rows in one transaction. So the number of rows never changes,
            // and all must carry the same round; two different rounds would mean half a
            // transaction.
            Assert.Equal(EndlessWriter.Rows, rounds.Count);
            Assert.Single(rounds.Distinct());
            // The stored round may be higher than the reported one, because the process can be
            // killed after storing and before its report is read. It may never be lower.
            Assert.True(rounds[0] >= answered, $"round {answered} was answered, {rounds[0]} is stored");
        }
    }

    /// <summary>Kills the process after a number of rounds, and returns the last round that it has reported.</summary>
    private static int WriteAndKill(string folder, int afterRounds)
    {
        // Starts this test program again with the two arguments that make `Program` run the writer
        // instead of the tests.
        var start = new ProcessStartInfo(Environment.ProcessPath!, [EndlessWriter.Command, folder]) { RedirectStandardOutput = true };
        using var writer = Process.Start(start)!;
        int answered = 0;
        // Each line is the number of a finished round. If the output ends early, `ReadLine` gives
        // null and the last number read is returned.
        while (answered < afterRounds && writer.StandardOutput.ReadLine() is { } line)
            answered = int.Parse(line);
        writer.Kill();
        // `Kill` doesn't wait for the end. The process must be gone before the caller opens the
        // same database.
        writer.WaitForExit();
        return answered;
    }
}

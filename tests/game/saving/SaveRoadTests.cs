/*
 * Checks the way of rows to the server and back with a small SaveRoad over a temporary folder.
 * Tests queue rows, flush them, and compare what the server has stored with the answers and the
 * log lines that came meanwhile. Reopen builds a new road over the same folder and empties the
 * log, so only stored data comes back. The last test lets another process save, kills it at
 * varying moments and checks what it left behind.
 */
using System.Diagnostics;
using Services;
using Wendmoor.Fablewick.BackEndSingletons;

namespace Tests.Saving;

public sealed class SaveRoadTests : WorldTest
{
    private readonly string _folder = Directory.CreateTempSubdirectory("saves-").FullName;
    private readonly List<string> _log = [];
    private SaveRoad _road;

    public SaveRoadTests()
    {
        Log.Written += Note;
        _road = new SaveRoad(_folder);
        _road.Load();
    }

    [Fact]
    public void Changed_rows_leave_in_transactions_of_ten_with_one_answer_at_the_end()
    {
        int rowAnswers = 0, answers = 0;
        for (int i = 0; i < 23; i++) _road.Write(SaveRoad.Row($"row{i}", i), _ => rowAnswers++);
        // The second change of row5 gets its own answer but no place of its own: 24 answers, 23
        // rows, and transactions of 10, 10 and 3.
        _road.Write(SaveRoad.Row("row5", 55), _ => rowAnswers++);

        _road.Manager.FlushAll(_ =>
        {
            answers++;
            Assert.Equal(24, rowAnswers);
        });
        Assert.Equal(0, answers);
        Run(0.5);

        Assert.Equal(1, answers);
        Assert.Equal([10, 10, 3], Transactions());
        Assert.Equal(23, _road.Stored.Count);
        Assert.Equal(55, _road.Stored["row5"]);
        Assert.Single(_log, static l => l.EndsWith("begin", StringComparison.Ordinal) && l.Contains("FlushAll"));
    }

    [Fact]
    public void Rows_come_back_in_pages_and_the_first_of_an_id_counts()
    {
        // These rows go straight into the table, past the data handler, so that there can be a
        // second row7. With it there are 250 rows, read in three downloads, and row7 keeps 7
        // instead of -1.
        for (int i = 0; i < 249; i++) Insert($"row{i}", i);
        Insert("row7", -1);
        Reopen();

        Assert.Equal(3, _log.Count(static l => l.Contains("DownloadInternally")));
        Assert.Equal(Enumerable.Range(0, 249), _road.Rows().Select(static r => r.mi));
        // A second Load finds the data there and downloads nothing more.
        _road.Data.Load();
        Run(1);
        Assert.Equal(3, _log.Count(static l => l.Contains("DownloadInternally")));

        void Insert(string id, int value) => Assert.True(_road.Services.Backend.Tables.Insert(SaveRoad.Table, SaveRoad.Row(id, value).ToParam()).SendNow().IsSuccess);
    }

    [Fact]
    public void What_is_written_during_a_flush_goes_with_the_next_one()
    {
        var row = SaveRoad.Row("a", 1);
        _road.Write(row);
        int others = 0;
        BackEndTransactionManager.PreFlushOneShot += static () => throw new InvalidOperationException("a button's fault");
        _road.Manager.FlushAll(_ => others++);
        // The flush under way has already taken the row with 1. Changing the same object now must
        // not reach the server before the next flush.
        row.mi = 2;
        _road.Write(row);
        for (int i = 0; i < 12; i++) _road.Write(SaveRoad.Row($"late{i}", i));
        // Screens clear these callbacks. Saving must not depend on them.
        BackEndTransactionManager.ResetFlushOneShots();
        BackEndTransactionManager.PostFlushOneShot += static () => throw new InvalidOperationException("a screen's fault");
        int storedByThen = 0;
        // Asked for while the first flush is still running, this one waits its turn. It then
        // carries the changed row and the twelve late ones, hence 13 stored rows when it answers.
        _road.Manager.FlushAll(_ => (others, storedByThen) = (others + 1, _road.Stored.Count));
        Run(0.2);
        Assert.Equal(1, others);
        Assert.Equal(("a", 1), Assert.Single(_road.Stored).Deconstructed());

        _road.Flush();
        Assert.Equal(2, others);
        Assert.Equal(13, storedByThen);
        Assert.Equal(13, _road.Stored.Count);
        Assert.Equal(2, _road.Stored["a"]);
        Assert.Collection(TakeErrors(), static e => Assert.Contains("a button's fault", e.Message), static e => Assert.Contains("a screen's fault", e.Message));
    }

    [Fact]
    public void The_last_of_several_changes_in_one_batch_decides()
    {
        foreach (string id in (string[])["changed then deleted", "deleted then made"]) _road.Write(SaveRoad.Row(id, 1));
        _road.Flush();

        _road.Write(SaveRoad.Row("changed then deleted", 2));
        _road.Delete("changed then deleted");
        _road.Delete("deleted then made");
        _road.Write(SaveRoad.Row("deleted then made", 3));
        _road.Write(SaveRoad.Row("made then deleted", 4));
        _road.Delete("made then deleted");
        _road.Flush();

        Assert.Equal(("deleted then made", 3), Assert.Single(_road.Stored).Deconstructed());
    }

    [Fact]
    public void A_failed_write_of_its_own_does_not_spoil_the_next_one()
    {
        _road.Services.Faults.FailNext(nameof(IBackendTables.Insert), "500", "InternalServerError", "lost");
        var row = SaveRoad.Row("a", 1);
        // Without a method the write is made at once and returns its result. After the failure the
        // row must count as not stored, so the queued write below has to make it.
        var result = _road.Data.SetTableData(SaveRoad.Table, "a", row);
        Assert.Equal((false, "lost"), (result.IsSuccess, result.Message));
        Assert.Empty(_road.Rows());

        row.mi = 2;
        _road.Write(row);
        _road.Flush();
        Assert.Equal(2, _road.Stored["a"]);

        _road.Services.Faults.FailNext(nameof(IBackendTables.Delete), "500", "InternalServerError");
        Assert.False(_road.Data.DeleteTableData(SaveRoad.Table, "a").IsSuccess);
        row.mi = 3;
        // The failed deletion left the row on the server, so this write must end with one row, not
        // with two of the same id.
        Assert.True(_road.Data.SetTableData(SaveRoad.Table, "a", row).IsSuccess);
        Assert.Equal(("a", 3), Assert.Single(_road.Stored).Deconstructed());
    }

    [Fact]
    public void After_going_back_to_a_copy_rows_that_it_lacks_are_made_anew()
    {
        foreach (string id in _road.Data.neededRows)
        {
            var row = SaveRoad.Row(id, 1);
            row.xd["thing"] = UserDataChunkItem.CreateItem("thing");
            _road.Write(row);
        }
        _road.Flush();
        Assert.True(_road.Services.Backend.Copies.Keep().SendNow().IsSuccess);
        // The copy was kept before this row was made, so after going back to it the server lacks
        // the row, and the last write has to make it anew.
        _road.Write(SaveRoad.Row("later", 1));
        _road.Delete(_road.Data.neededRows[0]);
        _road.Flush();

        Reopen();
        Assert.Equal(3, _road.Stored.Count);
        _road.Write(SaveRoad.Row("later", 2));
        _road.Flush();
        Assert.Equal(2, _road.Stored["later"]);
    }

    [Theory]
    [InlineData(DataHandlerSetContentMethod.Async)]
    [InlineData(DataHandlerSetContentMethod.Sync)]
    [InlineData((DataHandlerSetContentMethod)9)]
    public void Other_ways_of_writing(DataHandlerSetContentMethod method)
    {
        // The value 9 is not a defined method: nothing may be stored and no success reported. Sync
        // answers before the call returns, Async only once the world runs.
        bool isKnown = Enum.IsDefined(method);
        int answers = 0;
        _road.Data.SetTableData(SaveRoad.Table, "a", SaveRoad.Row("a", 1), method, r => answers += r.IsSuccess ? 1 : 0);
        Assert.Equal(method == DataHandlerSetContentMethod.Sync ? 1 : 0, answers);
        Run(0.1);
        Assert.Equal(isKnown ? 1 : 0, answers);
        Assert.Equal(isKnown ? 1 : 0, _road.Stored.Count);

        _road.Data.DeleteTableData(SaveRoad.Table, "a", method, r => answers += r.IsSuccess ? 1 : 0);
        Run(0.1);
        Assert.Equal(isKnown ? 2 : 0, answers);
        Assert.Empty(_road.Stored);
    }

    [Fact]
    public void Nothing_leaves_while_saving_is_switched_off()
    {
        BackEndTransactionManager.DisableSave = true;
        var app = SettingHub.Essential.App;
        app.environment = Environments.Development;
        _road.Write(SaveRoad.Row("a", 1));
        // The flush is answered although nothing leaves, and the row stays queued for the flush
        // after the switch to production.
        _road.Flush();
        Assert.Empty(_road.Stored);

        // In the players' version, saving can't be switched off.
        app.environment = Environments.Production;
        _road.Flush();
        Assert.Single(_road.Stored);
    }

    [Fact]
    public void A_killed_process_keeps_what_was_answered_and_parts_nothing_that_belongs_together()
    {
        var chance = new Random(7);
        int flushes = 0, number = 0;
        while (flushes < 200)
        {
            int answered = SaveAndKill(chance.Next(1, 50), chance.Next(0, 4));
            flushes += answered - number;
            Reopen();
            var rows = _road.Rows().ToDictionary(static r => r.id, static r => r.mi);
            Assert.Equal(EndlessSaver.Ids.Order(), rows.Keys.Order());
            number = Assert.Single(EndlessSaver.Together.Select(id => rows[id]).Distinct());
            // The kill can fall between storing a flush and reporting it. If 12 was the last
            // number reported, 12 or 13 may be stored. The rows that belong together must agree on
            // one number, and the others may not be older than the report.
            Assert.InRange(number, answered, answered + 1);
            Assert.All(rows.Values, value => Assert.InRange(value, answered, number));
        }
    }

    protected override void Dispose(bool disposing)
    {
        Log.Written -= Note;
        _road.Dispose();
        Directory.Delete(_folder, true);
    }

    private void Note(LogEntry entry)
    {
        lock (_log) _log.Add(entry.Message);
    }

    /// <summary>
    /// Reads the row count from the first word after the marker, so "] success; 10 " gives 10.
    /// </summary>
    private IEnumerable<int> Transactions() =>
        _log.Where(static l => l.Contains("] success; ")).Select(static l => int.Parse(l.Split("] success; ")[1].Split(' ')[0]));

    private void Reopen()
    {
        _road.Dispose();
        World.Reset();
        _log.Clear();
        _road = new SaveRoad(_folder);
        _road.Load();
    }

    /// <summary>Kills the saving process, and returns the last flush that it has reported.</summary>
    private int SaveAndKill(int afterFlushes, int furtherMilliseconds)
    {
        _road.Dispose();
        var start = new ProcessStartInfo(Environment.ProcessPath!, [EndlessSaver.Command, _folder]) { RedirectStandardOutput = true };
        using var saver = Process.Start(start)!;
        int answered = 0;
        for (int i = 0; i < afterFlushes && saver.StandardOutput.ReadLine() is { } line; i++) answered = int.Parse(line);
        // Serves as a pause of up to three milliseconds, so that the kill hits different moments
        // of a flush.
        saver.WaitForExit(furtherMilliseconds);
        saver.Kill();
        // Numbers written before the kill can still wait in the pipe, and they count as answered.
        while (saver.StandardOutput.ReadLine() is { } line)
            if (int.TryParse(line, out int number)) answered = number;
        saver.WaitForExit();
        return answered;
    }
}

/// <summary>
/// Makes a tuple of a pair, so that one assertion compares id and value.
/// </summary>
file static class Pairs
{
    public static (string, int) Deconstructed(this KeyValuePair<string, int> pair) => (pair.Key, pair.Value);
}

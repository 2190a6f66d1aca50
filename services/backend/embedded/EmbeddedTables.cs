/*
 * Stores players' rows as JSON columns next to the few values that statements search by: owner,
 * table name, inDate, id and a rising number. Public writes pass through WriteCall and then the
 * private methods that take the owner as me, which WriteTransaction also uses for its parts. The
 * rivals' table is special: authored rivals are answered from the content before the stored rows
 * are searched. Cloud saves are plain texts, kept apart from the rows.
 */
using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Services;

/// <summary>Players' rows. Each statement contains the signed-in owner, so that no filter can reach another player's row.</summary>
internal sealed partial class EmbeddedTables(EmbeddedBackend backend) : IBackendTables
{
    private const int LargestPage = 100;
    private const int LargestTransaction = 10;

    [GeneratedRegex("^[A-Za-z][A-Za-z0-9_]{0,63}$")]
    private static partial Regex TableName { get; }

    public BackendCall Query(string table, int limit, string continuationKey) => backend.PlayerCall(me =>
    {
        // The continuation key is the number of the last row of the previous page; an empty key
        // leaves this at 0.
        long after = 0;
        if (limit is < 1 or > LargestPage || (continuationKey.Length > 0 && !long.TryParse(continuationKey, out after)))
            throw Refusal.BadParameter("bad page");
        // Reads one row more than asked, only to learn whether another page follows. With a limit
        // of 2 and rows 3, 5 and 8, the page holds 3 and 5 and the key is 5, so the next query
        // starts at 8.
        var rows = backend.Data.Read(
            "select number, owner, inDate, updatedAt, columns from rows where owner = $0 and tableName = $1 and number > $2 order by number limit $3",
            row => (Number: row.GetInt64(0), Json: RowJson.TryRead(row.GetString(1), row.GetString(2), row.GetString(3), row.GetFieldValue<byte[]>(4))),
            me, Checked(table), after, limit + 1);
        foreach (var (number, _) in rows.Where(row => row.Json == null))
            SetAside(number);
        // A damaged row still takes up a place, so a page can hold fewer rows than the limit, or
        // none, and yet have a continuation key. Callers must go by the key, not by the number of
        // rows.
        return new BackendReturnObject
        {
            Rows = [.. rows.Take(limit).Select(row => row.Json).OfType<JsonElement>()],
            ContinuationKey = rows.Count > limit ? rows[limit - 1].Number.ToString() : "",
        };
    });

    public BackendCall Insert(string table, BackendParam row) =>
        WriteCall(me => Reply.Of(new { inDate = Insert(me, table, row) }));

    /// <summary>
    /// The filter can match several rows, so their updates share a transaction.
    /// </summary>
    public BackendCall Update(string table, RowFilter filter, BackendParam row) =>
        WriteCall(me => backend.Data.InTransaction(() => Update(me, table, filter, row)));

    public BackendCall Delete(string table, RowFilter filter) => WriteCall(me => Delete(me, table, filter));

    public BackendCall WriteTransaction(IReadOnlyList<RowWrite> writes)
    {
        // Copied at once, so that the caller can reuse its list without changing what is written.
        RowWrite[] copy = [.. writes];
        return WriteCall(me =>
        {
            if (copy.Length is 0 or > LargestTransaction)
                throw new Refusal("400", "TransactionSizeError", $"A transaction holds 1 to {LargestTransaction} writes, not {copy.Length}.");
            var reply = backend.Data.InTransaction(() =>
            {
                // Runs in the given order, so a write can build on earlier ones, such as an update
                // of a row just inserted. A refused write leaves the loop by its exception: the
                // later ones don't run and Settle isn't reached.
                foreach (var write in copy)
                    Write(me, write);
                return Reply.Done;
            });
            backend.Data.Settle();
            return reply;
        });
    }

    public BackendCall ReadLatest(string table, IReadOnlyList<string> ownerInDates)
    {
        string[] owners = [.. ownerInDates];
        return backend.PlayerCall(me =>
        {
            // Other players may read only the rivals' table; saves are private.
            if (Checked(table) != backend.Content.Settings.RivalTable && owners.Any(owner => owner != me))
                throw new Refusal("403", "ForbiddenException", "This table's rows are private.");
            // Owners without a readable row are left out, so the responses can be fewer than the
            // owners and must be matched by owner, not by position.
            return Reply.Of(new { Responses = owners.Select(owner => LatestOf(table, owner)).Where(row => row != null) });
        });
    }

    public BackendCall DownloadCloudSave(string collection) => backend.PlayerCall(me => Reply.Of(new
    {
        text = backend.Data.ReadValue<string>("select content from cloudSaves where owner = $0 and collection = $1", me, collection)
            ?? throw Refusal.NotFound("cloud save"),
    }));

    public BackendCall UploadCloudSave(string collection, string text) => backend.PlayerCall(me =>
    {
        backend.Data.Execute("insert or replace into cloudSaves values ($0, $1, $2)", me, collection, text);
        return Reply.Done;
    });

    /// <summary>Replaces columns of the caller's rows. For operations that do this in a transaction of their own.</summary>
    public BackendReturnObject Update(string me, string table, RowFilter filter, BackendParam change)
    {
        // names lists the row's columns, one per line, so that the stored JSON has to be read only
        // if the change lacks one of them. With a and b stored, a change of a and b is written as
        // it is, while a change of a alone is merged.
        var rows = backend.Data.Read(
            $"select number, names from rows where owner = $0 and tableName = $1 and {ColumnOf(filter)} = $2",
            row => (Number: row.GetInt64(0), Names: row.GetString(1).Split('\n')), me, Checked(table), filter.Value);
        // Updating nothing is a failure, whereas deleting nothing succeeds.
        if (rows.Count == 0)
            throw Refusal.NotFound("row");
        foreach (var (number, names) in rows)
        {
            // A save replaces the whole row, so the old columns aren't needed.
            var row = names.All(change.Contains) ? change : RowJson.Merge(ColumnsOf(number), change);
            // names, columns and digest must change together. Outdated names would let a later
            // update skip the merge and lose columns, and the digest is computed from the very
            // time and columns stored here.
            backend.Data.Execute("update rows set id = $0, updatedAt = $1, names = $2, columns = $3, digest = digest($1, $3) where number = $4",
                row.TextOf("id"), EmbeddedBackend.TextOf(backend.Clock.Now), NamesOf(row), RowJson.Write(row), number);
        }
        return Reply.Done;
    }

    /// <summary>Returns the sum of the battle scores of a player's parties in the arena; 0 without any.</summary>
    public double StrengthOf(string owner) =>
        FindRival(owner)?.BattleScore ?? (LatestOf(backend.Content.Settings.RivalTable, owner) is JsonElement row ? Rival.BattleScoreOf(row) : 0);

    /// <summary>
    /// The compiler fills in operation with the calling method's name, so PlayerCall receives
    /// Insert or Delete, for example, instead of the name of this helper.
    /// </summary>
    private BackendCall WriteCall(Func<string, BackendReturnObject> work, [CallerMemberName] string operation = "") => backend.PlayerCall(me =>
    {
        backend.File.StayInPlace();
        return work(me);
    }, operation);

    private void Write(string me, RowWrite write)
    {
        switch (write.Operation)
        {
            case RowWrite.Kind.Insert: Insert(me, write.Table, write.Row!); break;
            case RowWrite.Kind.Update: Update(me, write.Table, write.Filter, write.Row!); break;
            case RowWrite.Kind.Delete: Delete(me, write.Table, write.Filter); break;
            // Touches no player row: it stores mail and coupon claims in the same transaction as
            // the rows that hold what they gave.
            case RowWrite.Kind.Receive: backend.OwnPosts.StoreClaims(me, write.Receipts); break;
        }
    }

    private string Insert(string me, string table, BackendParam row)
    {
        string inDate = backend.NewInDate();
        // The new inDate, $2, is also the first updatedAt and part of the digest. number isn't
        // listed, so the database assigns it.
        backend.Data.Execute("insert into rows (tableName, owner, inDate, id, updatedAt, names, columns, digest) values ($0, $1, $2, $3, $2, $4, $5, digest($2, $5))",
            Checked(table), me, inDate, row.TextOf("id"), NamesOf(row), RowJson.Write(row));
        return inDate;
    }

    private BackendReturnObject Delete(string me, string table, RowFilter filter)
    {
        backend.Data.Execute($"delete from rows where owner = $0 and tableName = $1 and {ColumnOf(filter)} = $2", me, Checked(table), filter.Value);
        return Reply.Done;
    }

    private object? LatestOf(string table, string owner)
    {
        // An authored rival takes precedence over stored rows with the same owner.
        if (table == backend.Content.Settings.RivalTable && FindRival(owner) is { } rival)
            return rival.ToRow();
        // The latest row is the one inserted last; updating an older row doesn't make it the
        // latest.
        var rows = backend.Data.Read(
            "select owner, inDate, updatedAt, columns from rows where owner = $0 and tableName = $1 order by number desc limit 1",
            row => RowJson.TryRead(row.GetString(0), row.GetString(1), row.GetString(2), row.GetFieldValue<byte[]>(3)), owner, table);
        // The element itself is null if that row is damaged; no older row takes its place.
        return rows.Count > 0 ? rows[0] : null;
    }

    private Rival? FindRival(string owner) => backend.Content.Rivals.Find(rival => rival.InDate == owner);

    /// <summary>Removes the id of a damaged row. The row is kept that way when the game writes a new one with the same id.</summary>
    private void SetAside(long number)
    {
        backend.Answers.Warn($"The stored row {number} is damaged and was left out.");
        backend.Data.Execute("update rows set id = null where number = $0", number);
    }

    /// <summary>
    /// Never null for Update, which has just read this number from the table.
    /// </summary>
    private byte[] ColumnsOf(long number) => backend.Data.ReadValue<byte[]>("select columns from rows where number = $0", number)!;

    /// <summary>
    /// The separator must stay the one by which Update splits the names.
    /// </summary>
    private static string NamesOf(BackendParam row) => string.Join('\n', row.Select(column => column.Key));

    /// <summary>
    /// Returns the name, so that the check can stand within the arguments and runs before the
    /// statement does.
    /// </summary>
    private static string Checked(string table) => TableName.IsMatch(table) ? table : throw Refusal.BadParameter("bad table name");

    /// <summary>
    /// Yields one of two fixed names, the only part of a filter that is put into the statement's
    /// text; its value is passed as a parameter.
    /// </summary>
    private static string ColumnOf(RowFilter filter) => filter.By == RowFilter.Column.Id ? "id" : "inDate";
}

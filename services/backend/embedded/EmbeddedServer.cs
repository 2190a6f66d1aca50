/*
 * Answers the game's general questions from the authored content and the clock: time, status,
 * versions, charts, events and notices. Draws and game logs go through PlayerCall, as they belong
 * to a player; the rest goes through Call. The log is the only thing written here, and each new
 * entry also clears out old ones.
 */
using System.Text.RegularExpressions;

namespace Services;

internal sealed partial class EmbeddedServer(EmbeddedBackend backend) : IBackendServer
{
    private const int LargestLogBytes = 64 * 1024;
    private const int DaysOfLogs = 30;

    [GeneratedRegex("^[A-Za-z0-9_.]{1,64}$")]
    private static partial Regex LogKey { get; }

    public BackendCall GetServerTime() => backend.Call(() => Reply.Of(new { utcTime = EmbeddedBackend.TextOf(backend.Clock.Now) }));

    public BackendCall GetServerStatus() => backend.Call(() => Reply.Of(new { serverStatus = backend.Content.Settings.Status }));

    /// <summary>
    /// Without a notice, the reply succeeds but has no content, so there is no isUse member to
    /// read.
    /// </summary>
    public BackendCall GetTemporaryNotice() => backend.Call(() =>
        backend.Content.Settings.Notice is { } contents ? Reply.Of(new { isUse = true, contents }) : Reply.Done);

    public BackendCall GetLatestVersion(BackendStoreKind store) => backend.Call(() =>
        backend.Content.Settings.Versions.TryGetValue(store, out string? version) ? Reply.Of(new { version }) : throw Refusal.NotFound("version"));

    public BackendCall GetChart(string chartId) => backend.Call(() =>
    {
        var calendar = new SeasonCalendar(backend.Clock.Now);
        // The with expression fills in a copy of each row, so the content keeps its placeholders
        // and the next season can fill them in anew.
        return backend.Content.Charts.TryGetValue(chartId, out var rows)
            ? Reply.OfRows(rows.Select(row => row with { Value = calendar.Fill(row.Value) }))
            : throw Refusal.NotFound("chart");
    });

    /// <summary>
    /// The whole list is converted before Page cuts it, because the continuation key is an index
    /// into it.
    /// </summary>
    public BackendCall GetEvents(int limit, string continuationKey) => backend.Call(() =>
        Reply.Page([.. backend.Content.Events.Select(item => item.ToEvent(backend.Clock.Now, backend.Account.Language))], limit, continuationKey));

    public BackendCall GetNotices(int limit, string continuationKey) => backend.Call(() =>
        Reply.Page([.. backend.Content.Notices.Select(item => item.ToNotice(backend.Clock.Now, backend.Account.Language))], limit, continuationKey));

    /// <summary>
    /// elements is a single object here, but an array in the overload with a count, even for a
    /// count of 1.
    /// </summary>
    public BackendCall Draw(string tableId) => backend.PlayerCall(_ => Reply.Of(new { elements = Pick(tableId, 1).Single() }));

    public BackendCall Draw(string tableId, int count) => backend.PlayerCall(_ => Reply.Of(new { elements = Pick(tableId, count) }));

    public BackendCall InsertGameLog(string logType, BackendParam param) => backend.PlayerCall(me =>
    {
        if (logType.Length == 0)
            throw Refusal.BadParameter("no log type");
        if (param.Any(column => !LogKey.IsMatch(column.Key)))
            throw new Refusal("405", "MethodNotAllowedParameterException", "A key holds characters that are not allowed.");
        // The size limit applies to the encoded JSON, in bytes: a character outside ASCII counts
        // more than once.
        byte[] columns = RowJson.Write(param);
        if (columns.Length > LargestLogBytes)
            throw new Refusal("428", "Precondition Required", "The log entry is too large.");

        var now = backend.Clock.Now;
        // Removes expired entries of all accounts, not just the caller's. The times are compared
        // as stored texts, so the format of TextOf must sort in order of time.
        backend.Data.Execute("delete from gameLogs where writtenAt < $0", EmbeddedBackend.TextOf(now.AddDays(-DaysOfLogs)));
        backend.Data.Execute("insert into gameLogs values ($0, $1, $2, $3)", EmbeddedBackend.TextOf(now), me, logType, columns);
        return Reply.Done;
    });

    private object[] Pick(string tableId, int count)
    {
        if (count < 1)
            throw Refusal.BadParameter("bad count");
        if (!backend.Content.Draws.TryGetValue(tableId, out var table))
            throw Refusal.NotFound("probability table");
        // Asks the same table count times, so one result can come up repeatedly.
        return [.. Enumerable.Range(0, count).Select(_ => new { Content = table.Pick(backend.Chance) })];
    }
}

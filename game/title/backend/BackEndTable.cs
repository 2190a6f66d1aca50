/*
 * Keeps one backend table in memory and writes changes back at once or through the transaction
 * queue. Download has to finish first: it fills _contents with the rows and _stored with the ids
 * known to the backend, and _stored decides between insert and update. Immediate writes go through
 * Put or Remove, which change memory before sending and return a Write that can undo the
 * bookkeeping. Queued writes change only _contents; WriteOf picks the operation when
 * BackEndTransactionManager flushes.
 */
using System.Text.Json;
using Corvane.EngineTools.InstanceFactorySystem;
using Services;
using Wendmoor.Fablewick.BackEndSingletons;

namespace Wendmoor.Fablewick;

/// <summary>
/// Lets tables with different row types be used through one type. T has to be exactly the row type
/// of the table, which BackEndTable checks at run time.
/// </summary>
public interface IBackEndTable
{
    IEnumerator<Wait?> Download();

    List<T> GetContents<T>() where T : class, IInstanceSaveData;

    T? GetContent<T>(string key, T? defaultValue) where T : class, IInstanceSaveData;

    BaseSaveResult SetContent<T>(string key, T value) where T : class, IInstanceSaveData;

    BaseSaveResult DeleteContent(string key);

    void SetContent<T>(string key, T value, DataHandlerSetContentMethod method, Action<BaseSaveResult>? callback) where T : class, IInstanceSaveData;

    void DeleteContent(string key, DataHandlerSetContentMethod method, Action<BaseSaveResult>? callback);
}

/// <summary>
/// The player's rows of one table. The rows in memory are the objects that the game changes, so a queued write contains their values at the
/// time of the flush.
/// </summary>
/// <param name="tableName">Name of the table on the backend.</param>
/// <param name="read">Converts a row from the backend; returns null if it can't be read.</param>
public sealed class BackEndTable<TSaveData>(string tableName, Func<JsonElement, TSaveData?> read) : IBackEndTable where TSaveData : class, IInstanceSaveData
{
    private const int PageSize = 100;

    /// <summary>Seconds between two pages, to limit the load on the server.</summary>
    private const double IterationInterval = 0.3;

    private readonly OrderedDictionary<string, TSaveData> _contents = [];
    /// <summary>
    /// Ids that the backend is taken to have. It can differ from _contents until a flush: a queued
    /// new row is missing here, and a queued deletion is still listed.
    /// </summary>
    private readonly HashSet<string> _stored = new(StringComparer.Ordinal);

    public string TableName => tableName;

    public IReadOnlyDictionary<string, TSaveData> Contents => _contents;

    private static IBackendTables Tables => GameServices.Backend.Tables;

    /// <summary>Downloads all pages. If one of them fails, the game ends, because continuing would overwrite the saved data.</summary>
    public IEnumerator<Wait?> Download()
    {
        Log.Info($"[BackEndDataHandler.Download] downloading : {tableName}...");
        // Flush queued writes before downloading again, since WriteOf takes a row missing from
        // _contents for a deleted one.
        _contents.Clear();
        _stored.Clear();
        string key = "";
        do
        {
            Log.Info(key.Length == 0
                ? $"[BackEndDataHandler.DownloadInternally] starting to downloading {tableName}..."
                : $"[BackEndDataHandler.DownloadInternally] continuing to download {tableName} ({key})...");
            BackendReturnObject? reply = null;
            Tables.Query(tableName, PageSize, key).Send(r => reply = r);
            while (reply == null) yield return null;
            if (!reply.IsSuccess)
            {
                Fail(reply);
                // The wait never ends, so the routine neither takes rows from the failed reply nor
                // reports completion while the alert is open.
                yield return Wait.While(static () => true);
            }
            if (reply.Rows.Count == 0)
            {
                Log.Info($"[BackEndDataHandler.OnGetMyData] download empty : {tableName}");
                break;
            }
            foreach (var row in reply.Rows) Take(row);
            // Also follows the last page: 250 rows in full pages of 100 take three queries and
            // about 0.9 seconds of waiting.
            yield return Wait.Seconds(IterationInterval);
            key = reply.ContinuationKey;
        }
        while (key.Length > 0);
        Log.Info($"[BackEndDataHandler.Download] downloaded : {tableName}.");
    }

    public List<T> GetContents<T>() where T : class, IInstanceSaveData
    {
        Check<T>("GetContents()");
        return [.. _contents.Values.Cast<T>()];
    }

    public T? GetContent<T>(string key, T? defaultValue) where T : class, IInstanceSaveData
    {
        Check<T>($"GetContent({key})");
        // The detour through object is needed because the compiler can't relate the two type
        // parameters; Check has shown that they are equal.
        return _contents.TryGetValue(key, out var row) ? (T)(object)row : defaultValue;
    }

    public BaseSaveResult SetContent<T>(string key, T value) where T : class, IInstanceSaveData => Put(key, value).SendNow();

    public BaseSaveResult DeleteContent(string key) => Remove(key).SendNow();

    public void SetContent<T>(string key, T value, DataHandlerSetContentMethod method, Action<BaseSaveResult>? callback) where T : class, IInstanceSaveData
    {
        // Any other defined method sends at once. An undefined value changes nothing and calls no
        // callback.
        if (method == DataHandlerSetContentMethod.Queue)
        {
            Check<T>($"SetContent({key})");
            _contents[key] = (TSaveData)(object)value;
            Enqueue(key, callback);
        }
        else if (Enum.IsDefined(method)) Put(key, value).Send(method, callback);
    }

    public void DeleteContent(string key, DataHandlerSetContentMethod method, Action<BaseSaveResult>? callback)
    {
        if (method == DataHandlerSetContentMethod.Queue)
        {
            _contents.Remove(key);
            Enqueue(key, callback);
        }
        else if (Enum.IsDefined(method)) Remove(key).Send(method, callback);
    }

    /// <summary>
    /// A batch that ended without being sent gives a null reply, which counts as success.
    /// </summary>
    private static BaseSaveResult ResultOf(BackendReturnObject? reply) => new(reply?.IsSuccess ?? true, reply?.Message ?? "");

    private void Check<T>(string operation)
    {
        if (typeof(T) != typeof(TSaveData))
            throw new InvalidCastException($"[{tableName}.{operation}] Type Mismatch Exception : {typeof(T).Name} required but content is {typeof(TSaveData).Name}");
    }

    private Write Put<T>(string key, T value) where T : class, IInstanceSaveData
    {
        Check<T>($"SetContent({key})");
        var row = (TSaveData)(object)value;
        _contents[key] = row;
        // Add returns false for a known id, which makes this an update. The id is recorded before
        // the reply, so a second write sent meanwhile is an update too. A failed update has no
        // undo and leaves the new value in memory.
        if (!_stored.Add(key)) return new(Tables.Update(tableName, RowFilter.Id(key), row.ToParam()), null);
        return new(Tables.Insert(tableName, row.ToParam()), () =>
        {
            _contents.Remove(key);
            _stored.Remove(key);
        });
    }

    private Write Remove(string key)
    {
        _contents.Remove(key);
        bool wasStored = _stored.Remove(key);
        return new(Tables.Delete(tableName, RowFilter.Id(key)), () =>
        {
            // Only the id comes back, not the row, so setting this key again sends an update.
            if (wasStored) _stored.Add(key);
        });
    }

    /// <summary>Queues a write. Whether it inserts, updates or deletes the row is decided at the time of the flush.</summary>
    private void Enqueue(string key, Action<BaseSaveResult>? callback) =>
        BackEndTransactionManager.Instance.Enqueue(key, () => WriteOf(key), callback == null ? null : reply => callback(ResultOf(reply)));

    /// <summary>
    /// Runs once per batch; a retry repeats the finished call, so changing _stored here can't turn
    /// a repeated insert into an update.
    /// </summary>
    private RowWrite WriteOf(string key)
    {
        // A key that was set and deleted before the flush is sent as a deletion, even if it was
        // never stored.
        if (!_contents.TryGetValue(key, out var row))
        {
            _stored.Remove(key);
            return RowWrite.Delete(tableName, RowFilter.Id(key));
        }
        return _stored.Add(key) ? RowWrite.Insert(tableName, row.ToParam()) : RowWrite.Update(tableName, RowFilter.Id(key), row.ToParam());
    }

    private void Take(JsonElement json)
    {
        if (read(json) is not { } row) return;
        _stored.Add(row.InstanceId);
        // Keeps a row that is already there, such as one the game set between two pages.
        _contents.TryAdd(row.InstanceId, row);
    }

    private void Fail(BackendReturnObject reply)
    {
        Log.Error($"[BackEndDataHandler.OnGetMyData] download failed : {tableName}, {reply}");
        SettingHub.Essential.ServerError.OpenAlert(reply, App.Instance.Quit);
    }

    /// <summary>A single write. If it fails, the record of stored rows is corrected, so that the next write is of the right kind.</summary>
    private readonly record struct Write(BackendCall Call, Action? Undo)
    {
        public BaseSaveResult SendNow() => Answer(Call.SendNow());

        public void Send(DataHandlerSetContentMethod method, Action<BaseSaveResult>? callback)
        {
            var write = this;
            if (method == DataHandlerSetContentMethod.Async) Call.Send(reply => callback?.Invoke(write.Answer(reply)));
            else
            {
                var result = SendNow();
                callback?.Invoke(result);
            }
        }

        private BaseSaveResult Answer(BackendReturnObject reply)
        {
            // Comes before the callback, which therefore sees the corrected records.
            if (!reply.IsSuccess) Undo?.Invoke();
            return ResultOf(reply);
        }
    }
}

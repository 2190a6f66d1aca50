/*
 * Keeps two separate stores: tables downloaded from the backend, and single values that go
 * straight to local storage. Load registers the user data table and starts Download, which fetches
 * it, restores needed rows from copies if any are lost, and only then sets IsLoaded. The table
 * methods look up a table by name and leave the work to it, answering with a failed result if the
 * name is unknown. Callers should wait for IsLoaded, because earlier reads may yield only the
 * defaults they passed in.
 */
using Corvane.EngineTools.InstanceFactorySystem;
using Services;

namespace Wendmoor.Fablewick;

/// <summary>
/// The player's rows on the backend. They are loaded once, read from memory, and written at once or with the next flush. Single values are
/// stored on this device.
/// </summary>
public sealed class BackEndDataHandler : AbstractHalcyteGameDataHandler
{
    /// <summary>
    /// Ids of the storages without which nobody can play. If one is missing or empty, the game returns to a copy that has it.
    /// </summary>
    [Authored] public string[] neededRows = ["Currencies", "Characters", "GameStages"];

    /// <summary>
    /// Shared by all instances and not readonly, because the static constructor's handler replaces
    /// it whenever the world is reset.
    /// </summary>
    private static BasePlayerPrefsDataHandler<IInstanceSaveData> _localStorage = new();

    private Dictionary<string, IBackEndTable> _tables = [];
    private bool _isLoading;
    private bool _isLoaded;

    static BackEndDataHandler() => World.Resetting += static () => _localStorage = new();

    public override ITitleDatabase TitleDatabase => FablewickTitleDatabase.Instance;

    public override bool IsLoaded => _isLoaded;

    /// <summary>
    /// Starts at most one download for each instance: _isLoading is never cleared, so later calls
    /// return at once, both during the download and after it.
    /// </summary>
    public override void Load()
    {
        if (_isLoaded || _isLoading) return;
        _isLoading = true;
        Log.Info("[BackEndDataHandler.DownloadRemoteData] listing tables...");
        var table = new BackEndTable<UserDataChunk>(UserDataFactory.StaticTableName, SavedRows.Read);
        _tables = new() { [table.TableName] = table };
        Log.Info($"[BackEndDataHandler.DownloadRemoteData] tables listed : {string.Join(",", _tables.Keys)}");
        StartRoutine(Download());
    }

    /// <summary>
    /// This and the following single-value methods use only _localStorage, so they don't depend on
    /// Load and change nothing in the tables.
    /// </summary>
    public override bool GetBool(string key, bool defaultValue) => _localStorage.GetBool(key, defaultValue);
    public override void SetBool(string key, bool value) => _localStorage.SetBool(key, value);
    public override int GetInt(string key, int defaultValue) => _localStorage.GetInt(key, defaultValue);
    public override void SetInt(string key, int value) => _localStorage.SetInt(key, value);
    public override float GetFloat(string key, float defaultValue) => _localStorage.GetFloat(key, defaultValue);
    public override void SetFloat(string key, float value) => _localStorage.SetFloat(key, value);
    public override string GetString(string key, string defaultValue) => _localStorage.GetString(key, defaultValue);
    public override void SetString(string key, string value) => _localStorage.SetString(key, value);
    public override BigInteger GetBigInteger(string key, BigInteger defaultValue) => _localStorage.GetBigInteger(key, defaultValue);
    public override void SetBigInteger(string key, BigInteger value) => _localStorage.SetBigInteger(key, value);
    public override T GetObject<T>(string key, T defaultValue) => _localStorage.GetObject(key, defaultValue);
    public override void SetObject<T>(string key, T value) => _localStorage.SetObject(key, value);
    public override void Delete(string key) => _localStorage.Delete(key);

    /// <summary>
    /// Answers through the callback before returning. An unknown table and an empty one both hand
    /// back the caller's own default list with a failed result, so the result tells defaults from
    /// stored rows. The class constraint must be repeated on the override, or the compiler would
    /// read T? as Nullable&lt;T&gt;.
    /// </summary>
    public override void GetTable<T>(string table, List<T> defaultCollection, T? defaultItem, Action<List<T>, BaseSaveResult>? callback) where T : class
    {
        if (!_tables.TryGetValue(table, out var found))
        {
            callback?.Invoke(defaultCollection, new BaseSaveResult(false, $"[BackEndDataHandler.GetTable] Downloaded table not found : {table}, returning default collection..."));
            return;
        }
        var rows = found.GetContents<T>();
        if (rows.Count == 0)
        {
            callback?.Invoke(defaultCollection, new BaseSaveResult(false, $"[BackEndDataHandler.GetTable] Downloaded table empty : {table}, returning default collection..."));
            return;
        }
        string message = $"[BackEndDataHandler.GetTable] got {rows.Count} items of type({typeof(T).Name})";
        Log.Info(message);
        callback?.Invoke(rows, new BaseSaveResult(true, message));
    }

    public override void GetTableData<T>(string tableName, string key, T? defaultValue, Action<T?, BaseSaveResult>? callback) where T : class
    {
        // Success means only that the table exists. The value may still be the default, unlike in
        // GetTable, where an empty table counts as a failure.
        if (_tables.TryGetValue(tableName, out var table)) callback?.Invoke(table.GetContent(key, defaultValue), new BaseSaveResult(true, ""));
        else callback?.Invoke(defaultValue, NotFound(tableName));
    }

    /// <summary>
    /// Returns the table's result directly. The overload with a DataHandlerSetContentMethod leaves
    /// it to the table when to write and when to call back.
    /// </summary>
    public override BaseSaveResult SetTableData<T>(string tableName, string key, T value) =>
        _tables.TryGetValue(tableName, out var table) ? table.SetContent(key, value) : NotFound(tableName);

    public override BaseSaveResult DeleteTableData(string tableName, string key) =>
        _tables.TryGetValue(tableName, out var table) ? table.DeleteContent(key) : NotFound(tableName);

    public override void SetTableData<T>(string tableName, string key, T value, DataHandlerSetContentMethod method, Action<BaseSaveResult>? callback)
    {
        // The callback is handed on to the table. It is called here only if the table is unknown,
        // and then immediately.
        if (_tables.TryGetValue(tableName, out var table)) table.SetContent(key, value, method, callback);
        else callback?.Invoke(NotFound(tableName));
    }

    public override void DeleteTableData(string tableName, string key, DataHandlerSetContentMethod method, Action<BaseSaveResult>? callback)
    {
        if (_tables.TryGetValue(tableName, out var table)) table.DeleteContent(key, method, callback);
        else callback?.Invoke(NotFound(tableName));
    }

    private static BaseSaveResult NotFound(string tableName) => new(false, $"[BackEndDataHandler.GetTable] table not found : {tableName}");

    /// <summary>
    /// Runs over many frames, and each step needs the one before: rows must be in memory before
    /// they can be checked, and a restore changes only the backend, so the tables are downloaded
    /// again after it.
    /// </summary>
    private IEnumerator<Wait?> Download()
    {
        foreach (var table in _tables.Values) yield return Wait.For(table.Download());
        var copies = GameServices.Backend.Copies;
        // One lost row is enough to ask for a restore, and the request names the whole list, not
        // just the lost row. With an empty list nothing is ever restored.
        if (neededRows.Any(IsLost))
        {
            // Filled by the callback when the answer arrives. Until then the loop gives up one
            // frame at a time.
            BackendReturnObject? reply = null;
            copies.Restore(UserDataFactory.StaticTableName, neededRows).Send(r => reply = r);
            while (reply == null) yield return null;
            // A player who has never started to play has no copy, and continues with the data of a new player.
            if (reply.IsSuccess)
                foreach (var table in _tables.Values) yield return Wait.For(table.Download());
            else if (reply.StatusCode != "404")
            {
                // The data of a new player would soon be saved over the copies.
                SettingHub.Essential.ServerError.OpenAlert(reply, App.Instance.Quit);
                // Never ends, so _isLoaded stays false and the game can't go on with empty data
                // while the alert is open.
                yield return Wait.While(static () => true);
            }
        }
        // Checked on every load that gets this far, whether or not rows were restored, and told
        // before the data counts as loaded.
        if (copies.Loss is { } loss) SaveAlerts.Tell(loss);
        _isLoaded = true;
    }

    /// <summary>
    /// The null default makes an absent row fail the pattern just like one whose count is 0. The
    /// indexer throws for an unknown name, so Load must have registered the table under this one.
    /// </summary>
    private bool IsLost(string id) => _tables[UserDataFactory.StaticTableName].GetContent<UserDataChunk>(id, null) is not { xd.Count: > 0 };
}

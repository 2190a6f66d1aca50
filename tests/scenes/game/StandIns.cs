/*
 * Replaces the services around the game, such as its manager, title data, saved data and account,
 * with versions that answer at once and keep everything in memory. Callbacks are called before the
 * method returns and report success, so no caller has to wait for a backend. MemoryData is the
 * only one that holds state: single values by key, and rows by table and key. Handing an earlier
 * instance to a new one carries its rows over, as if the game had been started again.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using Corvane.EngineTools.InstanceFactorySystem;
using Corvane.Halcyte.Assets;

namespace Scenes.Game;

/// <summary>A manager that is ready at once.</summary>
public sealed class ReadyManager : AbstractHalcyteManager
{
    /// <summary>
    /// True from the start, so code that waits for the manager goes on without a call to
    /// Initialize.
    /// </summary>
    public override bool IsInitialized => true;

    public override void Initialize() { }
}

/// <summary>
/// Adds nothing; it exists because an abstract class can't be instantiated.
/// </summary>
public sealed class SilentQuitter : AbstractAppQuitter;

/// <summary>Title data without any entries.</summary>
public sealed class EmptyTitleData : ITitleDatabase
{
    public bool IsInitialized => true;

    public void LoadTitleData() { }

    /// <summary>
    /// The callback runs inside this call, so the caller must be ready for the answer before it
    /// asks.
    /// </summary>
    public void LoadTitleData(Action<BaseSaveResult>? callback) => callback?.Invoke(new BaseSaveResult(true, ""));

    /// <summary>
    /// No key is ever found, so the game runs on the defaults that its own code passes; the other
    /// getters do the same.
    /// </summary>
    public bool GetBool(string key, bool defaultValue) => defaultValue;

    public int GetInt(string key, int defaultValue) => defaultValue;

    public float GetFloat(string key, float defaultValue) => defaultValue;

    public string GetString(string key, string defaultValue) => defaultValue;
}

/// <summary>Keeps the player's rows in memory. The rows of an earlier instance are returned as the backend would return them.</summary>
public sealed class MemoryData : AbstractHalcyteGameDataHandler
{
    /// <summary>
    /// The serializer skips public fields unless told otherwise, so rows that keep data in fields
    /// would come back empty. Nulls are left out of the JSON.
    /// </summary>
    private static readonly JsonSerializerOptions WithFields = new() { IncludeFields = true, DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull };

    /// <summary>
    /// Belongs to this instance alone: the constructor takes over the tables of a former one, but
    /// not these values.
    /// </summary>
    private readonly Dictionary<string, object?> _values = [];
    private readonly Dictionary<string, Dictionary<string, IInstanceSaveData>> _tables = [];

    /// <summary>
    /// Without a former instance the tables start empty.
    /// </summary>
    public MemoryData(MemoryData? former = null)
    {
        // Each row goes through JSON and back, so the new instance gets separate objects, and what
        // isn't serialized is lost as it would be in a real save. The cast makes the serializer
        // work from UserDataChunk and not from the interface, and it throws for a row of another
        // type.
        foreach (var (table, rows) in former?._tables ?? [])
            _tables[table] = rows.ToDictionary(static r => r.Key, static IInstanceSaveData (r) => SavedRows.Read(JsonSerializer.SerializeToElement((UserDataChunk)r.Value, WithFields))!);
    }

    public override ITitleDatabase TitleDatabase { get; } = new EmptyTitleData();

    public override bool IsLoaded => true;

    /// <summary>
    /// Counts rows written through either overload of SetTableData. Deletions and the single values
    /// set by key don't count.
    /// </summary>
    public int Writes { get; private set; }

    public override void Load() { }

    public override bool GetBool(string key, bool defaultValue) => Get(key, defaultValue);

    public override void SetBool(string key, bool value) => _values[key] = value;

    public override int GetInt(string key, int defaultValue) => Get(key, defaultValue);

    public override void SetInt(string key, int value) => _values[key] = value;

    public override float GetFloat(string key, float defaultValue) => Get(key, defaultValue);

    public override void SetFloat(string key, float value) => _values[key] = value;

    public override string GetString(string key, string defaultValue) => Get(key, defaultValue);

    public override void SetString(string key, string value) => _values[key] = value;

    public override BigInteger GetBigInteger(string key, BigInteger defaultValue) => Get(key, defaultValue);

    public override void SetBigInteger(string key, BigInteger value) => _values[key] = value;

    public override T GetObject<T>(string key, T defaultValue) => Get(key, defaultValue);

    public override void SetObject<T>(string key, T value) => _values[key] = value;

    public override void Delete(string key) => _values.Remove(key);

    /// <summary>
    /// The default is only for a table that was never written. Once its rows have all been deleted,
    /// the table still exists and an empty list is returned. A row of another type than T makes the
    /// cast throw.
    /// </summary>
    public override void GetTable<T>(string table, List<T> defaultCollection, T? defaultItem, Action<List<T>, BaseSaveResult>? callback) where T : class =>
        callback?.Invoke(_tables.TryGetValue(table, out var rows) ? [.. rows.Values.Cast<T>()] : defaultCollection, new BaseSaveResult(true, ""));

    /// <summary>
    /// A missing table, a missing key and a row of another type all lead to the default value,
    /// where GetTable would throw for the wrong type.
    /// </summary>
    public override void GetTableData<T>(string tableName, string key, T? defaultValue, Action<T?, BaseSaveResult>? callback) where T : class =>
        callback?.Invoke(_tables.GetValueOrDefault(tableName)?.GetValueOrDefault(key) as T ?? defaultValue, new BaseSaveResult(true, ""));

    public override BaseSaveResult SetTableData<T>(string tableName, string key, T value)
    {
        Writes++;
        if (!_tables.TryGetValue(tableName, out var rows)) _tables[tableName] = rows = [];
        // Stores the object itself and not a copy, so later changes to it are visible in the table
        // without another write.
        rows[key] = value;
        return new BaseSaveResult(true, "");
    }

    public override BaseSaveResult DeleteTableData(string tableName, string key)
    {
        // Deleting a row or table that doesn't exist also counts as success.
        _tables.GetValueOrDefault(tableName)?.Remove(key);
        return new BaseSaveResult(true, "");
    }

    public override void SetTableData<T>(string tableName, string key, T value, DataHandlerSetContentMethod method, Action<BaseSaveResult>? callback)
    {
        // Goes through the overload above, so the write is counted once; the row is in place
        // before the callback hears of it.
        var result = SetTableData(tableName, key, value);
        callback?.Invoke(result);
    }

    public override void DeleteTableData(string tableName, string key, DataHandlerSetContentMethod method, Action<BaseSaveResult>? callback)
    {
        var result = DeleteTableData(tableName, key);
        callback?.Invoke(result);
    }

    /// <summary>
    /// The stored type must match the one asked for: a value set as an int and read as a float
    /// throws, because a boxed value can only be unboxed to its own type.
    /// </summary>
    private T Get<T>(string key, T defaultValue) => _values.TryGetValue(key, out object? value) ? (T)value! : defaultValue;
}

/// <summary>An account whose profile hasn't been filled in.</summary>
public sealed class PlainAccount : AbstractAccountData
{
    /// <summary>
    /// Valid without any validation, so code that waits for an account can go on although the
    /// profile is empty.
    /// </summary>
    public override bool IsValid => true;
    public override IReadOnlyList<NicknamePrefixAsset> NicknamePrefixes => [];
    public override IReadOnlyList<NicknameSuffixAsset> NicknameSuffixes => [];
    public override string Nickname => "Player";
    public override string NicknamePrefixName => "";
    public override string NicknameSuffixName => "";
    public override IReadOnlyList<PortraitBackgroundAsset> PortraitBackgrounds => [];
    public override IReadOnlyList<PortraitForegroundAsset> PortraitForegrounds => [];
    public override IReadOnlyList<PortraitIconAsset> PortraitIcons => [];
    public override string LocalPlayerPortraitBackgroundName => "";
    public override string LocalPlayerPortraitForegroundName => "";
    public override string LocalPlayerPortraitIconName => "";
    public override void Validate() { }
    public override string GetNicknamePrefix(string assetName) => "";
    public override string GetNicknameSuffix(string assetName) => "";
    /// <summary>
    /// This and the other setters drop their value, so the nickname stays "Player" whatever the
    /// game sets.
    /// </summary>
    public override void SetNickname(string value, bool isFree) { }
    public override void SetNicknamePrefix(string assetName) { }
    public override void SetNicknameSuffix(string assetName) { }
    public override Sprite? GetPortraitBackground(string assetName) => null;
    public override Sprite? GetPortraitForeground(string assetName) => null;
    /// <summary>
    /// Icons are the only portrait part that is looked up in the content; an unknown name gives
    /// null, like the backgrounds and foregrounds.
    /// </summary>
    public override Sprite? GetPortraitIcon(string assetName) => Content.Find<PortraitIconAsset>(assetName)?.image;
    public override void SetLocalPlayerPortraitBackgroundName(string value) { }
    public override void SetLocalPlayerPortraitForegroundName(string value) { }
    public override void SetLocalPlayerPortraitName(string value) { }
    protected override void OnAppReadyRoutine() { }
}

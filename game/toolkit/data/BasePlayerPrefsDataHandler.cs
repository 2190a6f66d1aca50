/*
 * Saves single values and tables of objects in the preferences, with objects and table rows as
 * JSON text. A table T with the keys a and b takes up three entries: T._KEYS_ with the text "a,b",
 * and the rows T.a and T.b. The key list decides which rows exist; it is read at the first use of
 * a table and then kept in memory, and each change to it is written back at once. Callbacks run
 * before the method that takes them returns.
 */
using System.Text.Json;

namespace Corvane.EngineTools.GameDataSystem;

/// <summary>
/// Stores all data in the device's preferences. A table consists of a list of its keys and one text for each row. Keys must not contain
/// commas.
/// </summary>
public class BasePlayerPrefsDataHandler<TTableDataInterface> : IPlayerDataHandler<TTableDataInterface, BaseSaveResult>
{
    /// <summary>
    /// Rows of the same table share this pattern, so no row may have the key _KEYS_. Changing a
    /// format or the separator makes tables that are already saved unreadable.
    /// </summary>
    private const string MetaTableKeyFormat = "{0}._KEYS_";
    private const char MetaTableKeySeparator = ',';
    private const string TableKeyFormat = "{0}.{1}";

    /// <summary>
    /// The serializer skips public fields unless told otherwise, so data kept in fields would be
    /// lost without this option.
    /// </summary>
    private static readonly JsonSerializerOptions Json = new() { IncludeFields = true };
    /// <summary>
    /// The result is a struct, so each caller gets a copy and can set its details without changing
    /// this one.
    /// </summary>
    private static readonly BaseSaveResult Success = new(true, "");
    private static readonly BaseSaveResult Missing = new(false, "");

    /// <summary>
    /// Key lists by table name, in the order in which the keys were added. Once a list is here, the
    /// preferences aren't asked for it again.
    /// </summary>
    private readonly Dictionary<string, List<string>> _metaTable = new(StringComparer.Ordinal);

    public virtual bool IsLoaded => true;

    public bool IsAuthenticated => true;

    public virtual void Load() { }

    public void Authenticate() { }

    public virtual bool GetBool(string key, bool defaultValue) => Preferences.GetInt(key, defaultValue ? 1 : 0) > 0;
    public virtual void SetBool(string key, bool value) => Preferences.SetInt(key, value ? 1 : 0);
    public virtual int GetInt(string key, int defaultValue) => Preferences.GetInt(key, defaultValue);
    public virtual void SetInt(string key, int value) => Preferences.SetInt(key, value);
    public virtual float GetFloat(string key, float defaultValue) => Preferences.GetFloat(key, defaultValue);
    public virtual void SetFloat(string key, float value) => Preferences.SetFloat(key, value);
    public virtual string GetString(string key, string defaultValue) => Preferences.GetString(key, defaultValue);
    public virtual void SetString(string key, string value) => Preferences.SetString(key, value);

    /// <summary>
    /// The number is stored as text because it can exceed any fixed size. Text that isn't a number
    /// makes Parse throw.
    /// </summary>
    public virtual BigInteger GetBigInteger(string key, BigInteger defaultValue) =>
        Preferences.Has(key) ? BigInteger.Parse(Preferences.GetString(key), CultureInfo.InvariantCulture) : defaultValue;

    public virtual void SetBigInteger(string key, BigInteger value) => Preferences.SetString(key, value.ToString(CultureInfo.InvariantCulture));

    /// <summary>
    /// Empty text counts as missing and gives the default. A saved null is different: it is stored
    /// as the text "null" and comes back as null, not as the default.
    /// </summary>
    public virtual TObject GetObject<TObject>(string key, TObject defaultValue)
    {
        string text = GetString(key, "");
        return text.Length == 0 ? defaultValue : JsonSerializer.Deserialize<TObject>(text, Json)!;
    }

    public virtual void SetObject<TObject>(string key, TObject value) => Preferences.SetString(key, JsonSerializer.Serialize(value, Json));

    public virtual void Delete(string key) => Preferences.Delete(key);

    public virtual void GetTable<TTableData>(string table, List<TTableData> defaultCollection, TTableData? defaultItem, Action<List<TTableData>, BaseSaveResult>? callback)
        where TTableData : class, TTableDataInterface
    {
        var keys = KeysOf(table);
        // A table whose last row was deleted counts as missing again, so the caller gets its own
        // default list back, not a copy.
        if (keys.Count == 0) callback?.Invoke(defaultCollection, Missing);
        else callback?.Invoke([.. keys.Select(key => GetObject(RowKey(table, key), defaultItem!))], Success);
    }

    public virtual void GetTableData<TTableData>(string tableName, string key, TTableData? defaultValue, Action<TTableData?, BaseSaveResult>? callback)
        where TTableData : class, TTableDataInterface
    {
        // Success means that the key is listed; if its row has no text, the value is still the
        // default.
        if (KeysOf(tableName).Contains(key)) callback?.Invoke(GetObject(RowKey(tableName, key), defaultValue), Success);
        else callback?.Invoke(defaultValue, Missing);
    }

    public virtual BaseSaveResult SetTableData<TTableData>(string tableName, string key, TTableData value) where TTableData : class, TTableDataInterface
    {
        var keys = KeysOf(tableName);
        // This is the list in memory itself, so adding to it updates later lookups as well. The
        // check keeps keys unique, and a replaced row keeps its place.
        if (!keys.Contains(key)) keys.Add(key);
        WriteKeys(tableName, keys);
        SetObject(RowKey(tableName, key), value);
        return Success;
    }

    public virtual BaseSaveResult DeleteTableData(string tableName, string key)
    {
        var keys = KeysOf(tableName);
        // An unknown key leaves the list unwritten, but the row is deleted and success reported
        // all the same.
        if (keys.Remove(key)) WriteKeys(tableName, keys);
        Delete(RowKey(tableName, key));
        return Success;
    }

    /// <summary>Writes the row at once, whatever the method, and calls back before it returns.</summary>
    public virtual void SetTableData<TTableData>(string tableName, string key, TTableData value, DataHandlerSetContentMethod method, Action<BaseSaveResult>? callback)
        where TTableData : class, TTableDataInterface
    {
        var result = SetTableData(tableName, key, value);
        callback?.Invoke(result);
    }

    public virtual void DeleteTableData(string tableName, string key, DataHandlerSetContentMethod method, Action<BaseSaveResult>? callback)
    {
        var result = DeleteTableData(tableName, key);
        callback?.Invoke(result);
    }

    private static string RowKey(string table, string key) => string.Format(CultureInfo.InvariantCulture, TableKeyFormat, table, key);

    private static string MetaKey(string table) => string.Format(CultureInfo.InvariantCulture, MetaTableKeyFormat, table);

    /// <summary>
    /// Returns the list in memory, not a copy. Whoever changes it must call WriteKeys, or the
    /// change is gone after a restart.
    /// </summary>
    private List<string> KeysOf(string table)
    {
        if (_metaTable.TryGetValue(table, out var keys)) return keys;
        string text = Preferences.GetString(MetaKey(table));
        // Splitting an empty text would give one empty key, and an empty table would seem to have
        // a row.
        return _metaTable[table] = text.Length == 0 ? [] : [.. text.Split(MetaTableKeySeparator)];
    }

    private static void WriteKeys(string table, List<string> keys) => Preferences.SetString(MetaKey(table), string.Join(MetaTableKeySeparator, keys));
}

/*
 * Declares a store of player data, generic in the base type of table rows and in the type that
 * reports a table operation's outcome. Single values go through typed getters and setters, and
 * those setters return no outcome. Table reads deliver through callbacks, while table writes and
 * deletions either return their outcome or pass it to a callback.
 */
namespace Corvane.EngineTools.GameDataSystem;

/// <summary>
/// Loads and saves the player's data: single values by key, and tables with rows by key. Callbacks for tables are called exactly once.
/// </summary>
public interface IPlayerDataHandler<TTableDataInterface, TSaveResult>
{
    void Load();

    bool IsLoaded { get; }

    bool GetBool(string key, bool defaultValue);
    void SetBool(string key, bool value);
    /// <summary>
    /// A result of 0 from a call with default 0 may be a stored 0 or the default; no method here
    /// tells them apart.
    /// </summary>
    int GetInt(string key, int defaultValue);
    void SetInt(string key, int value);
    float GetFloat(string key, float defaultValue);
    void SetFloat(string key, float value);
    string GetString(string key, string defaultValue);
    void SetString(string key, string value);
    BigInteger GetBigInteger(string key, BigInteger defaultValue);
    void SetBigInteger(string key, BigInteger value);
    TObject GetObject<TObject>(string key, TObject defaultValue);
    void SetObject<TObject>(string key, TObject value);
    void Delete(string key);

    void GetTable<TTableData>(string table, List<TTableData> defaultCollection, TTableData? defaultItem, Action<List<TTableData>, TSaveResult>? callback)
        where TTableData : class, TTableDataInterface;

    /// <summary>
    /// The row passed to the callback can be null, so check it before use.
    /// </summary>
    void GetTableData<TTableData>(string tableName, string key, TTableData? defaultValue, Action<TTableData?, TSaveResult>? callback)
        where TTableData : class, TTableDataInterface;

    TSaveResult SetTableData<TTableData>(string tableName, string key, TTableData value) where TTableData : class, TTableDataInterface;

    TSaveResult DeleteTableData(string tableName, string key);

    /// <summary>
    /// Unlike the shorter overload, this returns nothing, so a caller that passes a null callback
    /// doesn't learn the outcome.
    /// </summary>
    void SetTableData<TTableData>(string tableName, string key, TTableData value, DataHandlerSetContentMethod method, Action<TSaveResult>? callback)
        where TTableData : class, TTableDataInterface;

    void DeleteTableData(string tableName, string key, DataHandlerSetContentMethod method, Action<TSaveResult>? callback);
}

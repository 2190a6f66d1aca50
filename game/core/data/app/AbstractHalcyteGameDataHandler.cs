/*
 * Defines how the game reaches two kinds of data: title data, which can only be read through
 * ITitleDatabase, and the player's own data, which can also be written and deleted. Player data is
 * addressed either by a single key or by a table name, with a key for one entry. Table reads
 * deliver their result through a callback, while table writes exist in two forms, one that returns
 * a BaseSaveResult and one that reports through a callback.
 */
using Corvane.EngineTools.InstanceFactorySystem;

namespace Corvane.Halcyte.AppComponents;

/// <summary>Texts and numbers that the server provides for all players. The default replaces a missing or unreadable value.</summary>
public interface ITitleDatabase
{
    bool IsInitialized { get; }

    /// <summary>Loads the data, unless it has been loaded already.</summary>
    void LoadTitleData();

    /// <summary>
    /// The callback may be null when the caller doesn't need the result.
    /// </summary>
    void LoadTitleData(Action<BaseSaveResult>? callback);

    bool GetBool(string key, bool defaultValue);
    int GetInt(string key, int defaultValue);
    float GetFloat(string key, float defaultValue);
    string GetString(string key, string defaultValue);
}

/// <summary>Loads and saves the player's data, and gives access to the title data.</summary>
public abstract class AbstractHalcyteGameDataHandler : Component, IPlayerDataHandler<IInstanceSaveData, BaseSaveResult>
{
    public abstract ITitleDatabase TitleDatabase { get; }
    public abstract void Load();
    public abstract bool IsLoaded { get; }
    public abstract bool GetBool(string key, bool defaultValue);
    public abstract void SetBool(string key, bool value);
    public abstract int GetInt(string key, int defaultValue);
    public abstract void SetInt(string key, int value);
    public abstract float GetFloat(string key, float defaultValue);
    public abstract void SetFloat(string key, float value);
    public abstract string GetString(string key, string defaultValue);
    public abstract void SetString(string key, string value);
    public abstract BigInteger GetBigInteger(string key, BigInteger defaultValue);
    public abstract void SetBigInteger(string key, BigInteger value);
    public abstract T GetObject<T>(string key, T defaultValue);
    public abstract void SetObject<T>(string key, T value);
    public abstract void Delete(string key);
    /// <summary>
    /// Returns nothing itself, so the list is available only in the callback. T has to be a class
    /// that implements IInstanceSaveData.
    /// </summary>
    public abstract void GetTable<T>(string table, List<T> defaultCollection, T? defaultItem, Action<List<T>, BaseSaveResult>? callback) where T : class, IInstanceSaveData;
    public abstract void GetTableData<T>(string tableName, string key, T? defaultValue, Action<T?, BaseSaveResult>? callback) where T : class, IInstanceSaveData;
    public abstract BaseSaveResult SetTableData<T>(string tableName, string key, T value) where T : class, IInstanceSaveData;
    public abstract BaseSaveResult DeleteTableData(string tableName, string key);
    /// <summary>
    /// Differs from the shorter overload in that the caller chooses the method of writing and gets
    /// the result through the optional callback instead of a return value.
    /// </summary>
    public abstract void SetTableData<T>(string tableName, string key, T value, DataHandlerSetContentMethod method, Action<BaseSaveResult>? callback) where T : class, IInstanceSaveData;
    public abstract void DeleteTableData(string tableName, string key, DataHandlerSetContentMethod method, Action<BaseSaveResult>? callback);
}

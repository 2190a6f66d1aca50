/*
 * Lets game code read and write the player's data through an asset, so that the storage can be
 * exchanged by choosing another asset. The abstract class turns the handler interface into
 * abstract members and fixes BaseSaveResult as the type of results. The concrete class holds no
 * data itself: each member passes its arguments on to one static store, which is replaced when the
 * world resets. Loading, authentication and values are therefore common to all instances with the
 * same type argument.
 */
using AbstractAsset = Corvane.EngineTools.Assets.AbstractAsset;

namespace Corvane.EngineTools.GameDataSystem;

/// <summary>A handler for the player's data that content files can choose.</summary>
public abstract class AbstractPlayerDataHandlerAsset<TTableDataInterface> : AbstractAsset, IPlayerDataHandler<TTableDataInterface, BaseSaveResult>
{
    public abstract void Load();
    public abstract bool IsLoaded { get; }
    public abstract void Authenticate();
    public abstract bool IsAuthenticated { get; }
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
    public abstract TObject GetObject<TObject>(string key, TObject defaultValue);
    public abstract void SetObject<TObject>(string key, TObject value);
    public abstract void Delete(string key);
    /// <summary>
    /// Returns nothing; rows and result reach the caller only through the callback. T must be a
    /// class that fits TTableDataInterface, here and in the other methods with typed rows.
    /// </summary>
    public abstract void GetTable<T>(string table, List<T> defaultCollection, T? defaultItem, Action<List<T>, BaseSaveResult>? callback) where T : class, TTableDataInterface;
    public abstract void GetTableData<T>(string tableName, string key, T? defaultValue, Action<T?, BaseSaveResult>? callback) where T : class, TTableDataInterface;
    /// <summary>
    /// This overload hands its result back directly, while the one with a method argument returns
    /// nothing and reports to an optional callback.
    /// </summary>
    public abstract BaseSaveResult SetTableData<T>(string tableName, string key, T value) where T : class, TTableDataInterface;
    public abstract BaseSaveResult DeleteTableData(string tableName, string key);
    public abstract void SetTableData<T>(string tableName, string key, T value, DataHandlerSetContentMethod method, Action<BaseSaveResult>? callback) where T : class, TTableDataInterface;
    public abstract void DeleteTableData(string tableName, string key, DataHandlerSetContentMethod method, Action<BaseSaveResult>? callback);
}

/// <summary>Stores the player's data in the preferences of this device. All assets with the same type of rows share one store.</summary>
public class BasePlayerPrefsDataHandlerAsset<TTableDataInterface> : AbstractPlayerDataHandlerAsset<TTableDataInterface>
{
    /// <summary>
    /// A static field of a generic class exists once per type argument: assets for the same row
    /// interface see each other's writes and load state, while assets for another one use a
    /// separate store object. Subclasses share the field of their base, too.
    /// </summary>
    private static BasePlayerPrefsDataHandler<TTableDataInterface> _store = new();

    /// <summary>
    /// Runs once per type argument, before the first instance is created, and after the field above
    /// has been initialised. The handler replaces the whole store at a reset, so state that the old
    /// object held in memory doesn't carry over. Members must read _store at each call, as they do
    /// here; a cached reference would keep pointing to the old object.
    /// </summary>
    static BasePlayerPrefsDataHandlerAsset() => Engine.World.Resetting += static () => _store = new();

    /// <summary>
    /// Reports the state of the current store, so the answer can change at a world reset without
    /// any call on this asset.
    /// </summary>
    public override bool IsLoaded => _store.IsLoaded;
    public override bool IsAuthenticated => _store.IsAuthenticated;

    /// <summary>
    /// Acts on the shared store, so one call counts for every asset with the same type argument.
    /// </summary>
    public override void Load() => _store.Load();
    public override void Authenticate() => _store.Authenticate();
    public override bool GetBool(string key, bool defaultValue) => _store.GetBool(key, defaultValue);
    public override void SetBool(string key, bool value) => _store.SetBool(key, value);
    public override int GetInt(string key, int defaultValue) => _store.GetInt(key, defaultValue);
    public override void SetInt(string key, int value) => _store.SetInt(key, value);
    public override float GetFloat(string key, float defaultValue) => _store.GetFloat(key, defaultValue);
    public override void SetFloat(string key, float value) => _store.SetFloat(key, value);
    public override string GetString(string key, string defaultValue) => _store.GetString(key, defaultValue);
    public override void SetString(string key, string value) => _store.SetString(key, value);
    public override BigInteger GetBigInteger(string key, BigInteger defaultValue) => _store.GetBigInteger(key, defaultValue);
    public override void SetBigInteger(string key, BigInteger value) => _store.SetBigInteger(key, value);
    public override TObject GetObject<TObject>(string key, TObject defaultValue) => _store.GetObject(key, defaultValue);
    public override void SetObject<TObject>(string key, TObject value) => _store.SetObject(key, value);
    public override void Delete(string key) => _store.Delete(key);
    /// <summary>
    /// The constraint has to be repeated on this override: without it, the compiler would read T?
    /// as Nullable&lt;T&gt;, and the signature would no longer match the base method.
    /// </summary>
    public override void GetTable<T>(string table, List<T> defaultCollection, T? defaultItem, Action<List<T>, BaseSaveResult>? callback) where T : class =>
        _store.GetTable(table, defaultCollection, defaultItem, callback);
    public override void GetTableData<T>(string tableName, string key, T? defaultValue, Action<T?, BaseSaveResult>? callback) where T : class =>
        _store.GetTableData(tableName, key, defaultValue, callback);
    /// <summary>
    /// Needs no repeated constraint, as its signature has no T?; the constraints are inherited from
    /// the base method.
    /// </summary>
    public override BaseSaveResult SetTableData<T>(string tableName, string key, T value) => _store.SetTableData(tableName, key, value);
    public override BaseSaveResult DeleteTableData(string tableName, string key) => _store.DeleteTableData(tableName, key);
    public override void SetTableData<T>(string tableName, string key, T value, DataHandlerSetContentMethod method, Action<BaseSaveResult>? callback) =>
        _store.SetTableData(tableName, key, value, method, callback);
    public override void DeleteTableData(string tableName, string key, DataHandlerSetContentMethod method, Action<BaseSaveResult>? callback) =>
        _store.DeleteTableData(tableName, key, method, callback);
}

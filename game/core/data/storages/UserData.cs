/*
 * Gives typed access to the saved chunk of one storage. Getters read SaveData directly, and every
 * setter and delete method goes through Change, which writes and then marks the storage dirty.
 * Values by key end up in the chunk's dictionaries, where each type has its own or is turned into
 * text. The factory supplies the definitions and the table settings, and three initialization
 * methods each set one progress flag.
 */
namespace Corvane.Halcyte.FactoryTypes;

/// <summary>
/// One storage of the account: single values, values by key, and the saved data of things that the player owns. Reading a missing value
/// returns the caller's default and creates nothing. Each write marks the storage to be saved, even if the value stays the same.
/// </summary>
public sealed partial class UserData : AbstractInstanceTableBased<UserData, UserDataDefinition, UserDataChunk>
{
    public bool IsInstantiated { get; private set; }
    public bool InternalDependenciesBuilt { get; private set; }
    public bool IsInitialized { get; private set; }

    public override IContext? Context => Definition.Context;
    public override bool IsPersistent => true;
    /// <summary>
    /// Taken from the factory, so all storages use the same table.
    /// </summary>
    public override string TableName => UserDataFactory.Instance.TableName;
    public override DataHandlerSetContentMethod DataHandlerSetContentMethod => UserDataFactory.Instance.DataHandlerSetContentMethod;

    /// <summary>
    /// The overloads without a key read one fixed field per type and have no default from the
    /// caller.
    /// </summary>
    public bool GetBool() => SaveData.mb;
    public int GetInt() => SaveData.mi;
    public float GetFloat() => SaveData.mf;
    public string GetString() => SaveData.ms;
    public void SetBool(bool value) => Change(value, static (d, v) => d.mb = v);
    public void SetInt(int value) => Change(value, static (d, v) => d.mi = v);
    public void SetFloat(float value) => Change(value, static (d, v) => d.mf = v);
    public void SetString(string value) => Change(value, static (d, v) => d.ms = v);

    public bool GetBool(string key, bool valueDefault) => SaveData.GetBoolInternally(key, valueDefault);
    public int GetInt(string key, int valueDefault) => SaveData.GetIntInternally(key, valueDefault);
    public float GetFloat(string key, float valueDefault) => SaveData.GetFloatInternally(key, valueDefault);
    public string GetString(string key, string valueDefault) => SaveData.GetStringInternally(key, valueDefault);
    public long GetLong(string key, long valueDefault) => SaveData.GetLongInternally(key, valueDefault);
    public double GetDouble(string key, double valueDefault) => SaveData.GetDoubleInternally(key, valueDefault);
    public DateTime GetDateTime(string key, DateTime valueDefault) => SaveData.GetDateTimeInternally(key, valueDefault);

    /// <summary>
    /// Key and value travel as a tuple because a static lambda can't capture them. Types with
    /// separate dictionaries don't replace each other: after SetBool("a", true) and SetInt("a", 1)
    /// both values exist.
    /// </summary>
    public void SetBool(string key, bool value) => Change((key, value), static (d, v) => d.SetBoolInternally(v.key, v.value));
    public void SetInt(string key, int value) => Change((key, value), static (d, v) => d.SetIntInternally(v.key, v.value));
    public void SetFloat(string key, float value) => Change((key, value), static (d, v) => d.SetFloatInternally(v.key, v.value));
    public void SetString(string key, string value) => Change((key, value), static (d, v) => d.SetStringInternally(v.key, v.value));
    public void SetLong(string key, long value) => Change((key, value), static (d, v) => d.SetLongInternally(v.key, v.value));
    /// <summary>
    /// Written in round-trip format, so reading returns exactly the same number.
    /// </summary>
    public void SetDouble(string key, double value) => Change((key, value), static (d, v) => d.SetDoubleInternally(v.key, v.value));
    /// <summary>
    /// Stored as UTC ticks and read back as UTC: 14:00 local time at UTC+2 returns as 12:00. A date
    /// of unspecified kind is treated as local.
    /// </summary>
    public void SetDateTime(string key, DateTime value) => Change((key, value), static (d, v) => d.SetDateTimeInternally(v.key, v.value));

    public bool HasKey(string key) => SaveData.HasKeyInternally(key);
    /// <summary>
    /// Removes the key from all four dictionaries, whatever type it was written as. The storage is
    /// marked even if the key was missing.
    /// </summary>
    public void DeleteKey(string key) => Change(key, static (d, k) => d.DeleteKeyInternally(k));
    /// <summary>
    /// Empties the dictionaries but leaves the single values without a key. The 0 is a filler,
    /// because Change needs a value.
    /// </summary>
    public void DeleteAllKeys() => Change(0, static (d, _) => d.DeleteAllKeysInternally());

    public override void InitializeStandaloneProperties() => IsInstantiated = true;
    public override void InitializeRelativeProperties() => InternalDependenciesBuilt = true;
    public override void CompleteProperties() => IsInitialized = true;

    protected override UserDataDefinition GetDefinitionInternally(string definitionId) => UserDataFactory.Instance.Definitions[definitionId];

    /// <summary>
    /// The one path for writes. Changing SaveData without it would leave the storage unmarked, and
    /// if the write throws, SetDirty isn't reached.
    /// </summary>
    private void Change<T>(T value, Action<UserDataChunk, T> write)
    {
        write(SaveData, value);
        SetDirty();
    }
}

/*
 * Reads and writes an instance's values by key, in the item that one of its factory's storages
 * keeps under the instance's id. The typed getters and setters go through Storage, which asks the
 * factory on first use and then keeps the answer. SaveInternally hands the instance back to the
 * factory, which writes the item and saves the whole storage.
 */
namespace Corvane.Halcyte.FactoryTypes;

/// <summary>
/// Something owned that is saved as one item of a storage. The item has the definition's id, so there is at most one instance of each
/// definition.
/// </summary>
public abstract class AbstractInstanceKeyValueBased<TFactory, TInstance, TDefinition> : AbstractInstanceBase<TInstance, TDefinition, UserDataChunkItem>
    where TFactory : AbstractInstanceFactoryKeyValueBased<TFactory, TInstance, TDefinition>
    where TInstance : AbstractInstanceKeyValueBased<TFactory, TInstance, TDefinition>, new()
    where TDefinition : AbstractInstanceDefinitionKeyValueBased<TDefinition>
{
    private UserData? _storage;

    public abstract TFactory Factory { get; }

    /// <summary>
    /// The factory must have looked up its storages before the first access. If it has several,
    /// GetStorage throws when the definition or its storage is missing.
    /// </summary>
    public UserData Storage => _storage ??= Factory.GetStorage(Definition.Id);

    public bool GetBool(string key, bool valueDefault) => Storage.GetItemBool(Id, key, valueDefault);
    public int GetInt(string key, int valueDefault) => Storage.GetItemInt(Id, key, valueDefault);
    public float GetFloat(string key, float valueDefault) => Storage.GetItemFloat(Id, key, valueDefault);
    public string GetString(string key, string valueDefault) => Storage.GetItemString(Id, key, valueDefault);
    public long GetLong(string key, long valueDefault) => Storage.GetItemLong(Id, key, valueDefault);
    public double GetDouble(string key, double valueDefault) => Storage.GetItemDouble(Id, key, valueDefault);
    public DateTime GetDateTime(string key, DateTime valueDefault) => Storage.GetItemDateTime(Id, key, valueDefault);
    /// <summary>
    /// Nothing in the setters marks the instance as dirty, so callers do it themselves, as
    /// Item.SetFaved does with SetDirty after SetBool.
    /// </summary>
    public void SetBool(string key, bool value) => Storage.SetItemBool(Id, key, value);
    public void SetInt(string key, int value) => Storage.SetItemInt(Id, key, value);
    public void SetFloat(string key, float value) => Storage.SetItemFloat(Id, key, value);
    public void SetString(string key, string value) => Storage.SetItemString(Id, key, value);
    public void SetLong(string key, long value) => Storage.SetItemLong(Id, key, value);
    public void SetDouble(string key, double value) => Storage.SetItemDouble(Id, key, value);
    public void SetDateTime(string key, DateTime value) => Storage.SetItemDateTime(Id, key, value);

    /// <summary>
    /// The cast holds only if a subclass names itself as TInstance, as Item and Loadout do.
    /// </summary>
    protected sealed override void SaveInternally() => Factory.SaveInstance((TInstance)this);
}

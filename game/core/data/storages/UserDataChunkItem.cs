/*
 * Holds the saved state of one owned thing: values by key, inherited from KeyedValues, and four
 * lists addressed by position. ToParam turns the item into a set of columns, which
 * UserDataChunk.ToParam nests under the item's id. The lists start empty and no method here
 * lengthens them, so they must be filled before the accessors by index are used.
 */
using Corvane.EngineTools.InstanceFactorySystem;
using Services;

namespace Corvane.Halcyte.FactoryTypes;

/// <summary>Saved data of one owned thing: values by key, and lists whose lengths its definition determines.</summary>
public sealed class UserDataChunkItem : KeyedValues, IInstanceSaveData
{
    public string id = "";
    public List<bool> lb = [];
    public List<int> li = [];
    public List<float> lf = [];
    public List<string?> ls = [];

    public string InstanceId
    {
        get => id;
        set => id = value;
    }

    /// <summary>
    /// Shares the id field with InstanceId, so setting either one changes both.
    /// </summary>
    public string DefinitionId
    {
        get => id;
        set => id = value;
    }

    public static UserDataChunkItem CreateItem(string id) => new() { id = id };

    public bool GetBoolInternally(int index, bool valueDefault) => lb[index];
    public int GetIntInternally(int index, int valueDefault) => li[index];
    public float GetFloatInternally(int index, float valueDefault) => lf[index];
    public string? GetStringInternally(int index, string? valueDefault) => ls[index];
    /// <summary>
    /// Replaces an existing entry; an index equal to the list's Count throws instead of appending.
    /// </summary>
    public void SetBoolInternally(int index, bool value) => lb[index] = value;
    public void SetIntInternally(int index, int value) => li[index] = value;
    public void SetFloatInternally(int index, float value) => lf[index] = value;
    public void SetStringInternally(int index, string? value) => ls[index] = value;

    public BackendParam ToParam()
    {
        // The field names double as column names, so renaming a field also renames its saved
        // column.
        var param = new BackendParam().Add(nameof(id), id).Add(nameof(lb), lb).Add(nameof(li), li).Add(nameof(lf), lf).Add(nameof(ls), ls);
        AddMaps(param);
        return param;
    }
}

using Corvane.EngineTools.InstanceFactorySystem;
using Services;

namespace Corvane.Halcyte.FactoryTypes;

/// <summary>
/// A saved row of the account: single values, values by key, and the saved data of things that the player owns. Each field is a column.
/// </summary>
public sealed class UserDataChunk : KeyedValues, IInstanceSaveData
{
    public string id = "";
    public bool mb;
    public int mi;
    public float mf;
    public string ms = "";
    public Dictionary<string, UserDataChunkItem> xd = new(StringComparer.Ordinal);

    public string InstanceId => id;

    public string DefinitionId => id;

    public static UserDataChunk Create(string id) => new() { id = id };

    public BackendParam ToParam()
    {
        var param = new BackendParam().Add(nameof(id), id).Add(nameof(mb), mb).Add(nameof(mi), mi).Add(nameof(mf), mf).Add(nameof(ms), ms);
        AddMaps(param);
        var items = new BackendParam();
        foreach (var (itemId, item) in xd) items.Add(itemId, item.ToParam());
        return param.Add(nameof(xd), items);
    }
}

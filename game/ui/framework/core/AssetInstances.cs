using System.Collections;

namespace Stellan;

/// <summary>The state that the game keeps about one authored asset while it runs.</summary>
public abstract class AbstractAssetInstance<TAssetInstance, TAsset>(TAsset asset) : IStringIdentity
    where TAssetInstance : AbstractAssetInstance<TAssetInstance, TAsset>
    where TAsset : AbstractAsset
{
    public TAsset Asset { get; } = asset;

    public abstract string ID { get; }

    public abstract void Initialize();

    public abstract void Deinitialize();
}

/// <summary>A collection whose members' kind the caller need not know.</summary>
public interface IAssetInstanceCollection
{
    void Initialize();

    void Deinitialize();
}

/// <summary>
/// The instances of one kind, in the order of their assets. It does not guard against a second pass; a member that
/// fails ends the pass and its failure reaches the caller.
/// </summary>
public abstract class AbstractAssetInstanceCollection<TAssetInstance, TAsset> : IAssetInstanceCollection, IListBacked<TAssetInstance>
    where TAssetInstance : AbstractAssetInstance<TAssetInstance, TAsset>
    where TAsset : AbstractAsset
{
    /// <summary>Filled by the concrete collection's constructor.</summary>
    protected List<TAssetInstance> Database { get; } = [];

    public virtual TAssetInstance this[int index] => Database[index];

    public virtual int Count => Database.Count;

    /// <summary>The first with that id, or null.</summary>
    public TAssetInstance? this[string identity] => Database.Find(i => i.Is(identity));

    /// <summary>The first built from an asset of the same id, or null.</summary>
    public TAssetInstance? this[TAsset? asset] => Database.Find(i => i.Asset.Is(asset));

    List<TAssetInstance> IListBacked<TAssetInstance>.Items => Database;

    public virtual void Initialize()
    {
        OnInitializeBegin();
        foreach (var instance in Database) instance.Initialize();
        OnInitializeComplete();
    }

    public virtual void Deinitialize()
    {
        OnDeinitializeBegin();
        foreach (var instance in Database) instance.Deinitialize();
        OnDeinitializeComplete();
    }

    public virtual IEnumerator<TAssetInstance> GetEnumerator() => Database.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    protected abstract void OnInitializeBegin();
    protected abstract void OnInitializeComplete();
    protected abstract void OnDeinitializeBegin();
    protected abstract void OnDeinitializeComplete();
}

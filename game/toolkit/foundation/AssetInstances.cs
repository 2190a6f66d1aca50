using System.Collections;

namespace Stellan;

/// <summary>The state that the game keeps about one authored asset while it runs.</summary>
public abstract class AbstractInstance<TInstance, TAsset>(TAsset asset) : IStringIdentity
    where TInstance : AbstractInstance<TInstance, TAsset>
    where TAsset : AbstractAsset
{
    public TAsset Asset { get; } = asset;

    public abstract string ID { get; }

    public abstract void Initialize();

    public abstract void Deinitialize();
}

/// <summary>The name that the game's own instances go by.</summary>
public abstract class AbstractAssetInstance<TAssetInstance, TAsset>(TAsset asset) : AbstractInstance<TAssetInstance, TAsset>(asset)
    where TAssetInstance : AbstractAssetInstance<TAssetInstance, TAsset>
    where TAsset : AbstractAsset;

/// <summary>A collection whose members' kind the caller need not know.</summary>
public interface IInstanceCollection
{
    void Initialize();

    void Deinitialize();
}

/// <summary>The same for collections of the game's own instances.</summary>
public interface IAssetInstanceCollection : IInstanceCollection;

/// <summary>
/// The instances of one kind, in the order of their assets. It does not guard against a second pass; a member that
/// fails ends the pass and its failure reaches the caller.
/// </summary>
public abstract class AbstractInstanceCollection<TInstance, TAsset> : IInstanceCollection, IListBacked<TInstance>
    where TInstance : AbstractInstance<TInstance, TAsset>
    where TAsset : AbstractAsset
{
    /// <summary>Filled by the concrete collection's constructor.</summary>
    protected List<TInstance> Database { get; } = [];

    public virtual TInstance this[int index] => Database[index];

    public virtual int Count => Database.Count;

    /// <summary>The first with that id, or null.</summary>
    public TInstance? this[string identity] => Database.Find(i => i.Is(identity));

    /// <summary>The first built from an asset of the same id, or null.</summary>
    public TInstance? this[TAsset? asset] => Database.Find(i => i.Asset.Is(asset));

    List<TInstance> IListBacked<TInstance>.Items => Database;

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

    public virtual IEnumerator<TInstance> GetEnumerator() => Database.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    protected virtual void OnInitializeBegin() { }
    protected virtual void OnInitializeComplete() { }
    protected virtual void OnDeinitializeBegin() { }
    protected virtual void OnDeinitializeComplete() { }
}

/// <summary>As its base, for the game's own instances.</summary>
public abstract class AbstractAssetInstanceCollection<TAssetInstance, TAsset> : AbstractInstanceCollection<TAssetInstance, TAsset>, IAssetInstanceCollection
    where TAssetInstance : AbstractAssetInstance<TAssetInstance, TAsset>
    where TAsset : AbstractAsset;

using System.Collections;

namespace Stellan;

/// <summary>The state of one authored asset at run time.</summary>
public abstract class AbstractInstance<TInstance, TAsset>(TAsset asset) : IStringIdentity
    where TInstance : AbstractInstance<TInstance, TAsset>
    where TAsset : AbstractAsset
{
    public TAsset Asset { get; } = asset;

    public abstract string ID { get; }

    public abstract void Initialize();

    public abstract void Deinitialize();
}

/// <summary>Base of the game's own instances.</summary>
public abstract class AbstractAssetInstance<TAssetInstance, TAsset>(TAsset asset) : AbstractInstance<TAssetInstance, TAsset>(asset)
    where TAssetInstance : AbstractAssetInstance<TAssetInstance, TAsset>
    where TAsset : AbstractAsset;

/// <summary>A collection of instances whose type the caller doesn't need to know.</summary>
public interface IInstanceCollection
{
    void Initialize();

    void Deinitialize();
}

/// <summary>A collection of the game's own instances.</summary>
public interface IAssetInstanceCollection : IInstanceCollection;

/// <summary>
/// All instances of one type, in the order of their assets. Nothing prevents a second initialization. If an instance throws, the
/// initialization ends and the exception reaches the caller.
/// </summary>
public abstract class AbstractInstanceCollection<TInstance, TAsset> : IInstanceCollection, IListBacked<TInstance>
    where TInstance : AbstractInstance<TInstance, TAsset>
    where TAsset : AbstractAsset
{
    /// <summary>Filled by the constructor of the derived class.</summary>
    protected List<TInstance> Database { get; } = [];

    public virtual TInstance this[int index] => Database[index];

    public virtual int Count => Database.Count;

    /// <summary>Returns the first instance with that id, or null.</summary>
    public TInstance? this[string identity] => Database.Find(i => i.Is(identity));

    /// <summary>Returns the first instance with an asset of the same id, or null.</summary>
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

/// <summary>Base of collections of the game's own instances.</summary>
public abstract class AbstractAssetInstanceCollection<TAssetInstance, TAsset> : AbstractInstanceCollection<TAssetInstance, TAsset>, IAssetInstanceCollection
    where TAssetInstance : AbstractAssetInstance<TAssetInstance, TAsset>
    where TAsset : AbstractAsset;

using System.Collections;

namespace Stellan;

/// <summary>An authored, read-only list.</summary>
public abstract class AbstractReadOnlyListAsset<TAsset, TItem> : AbstractAsset, IListBacked<TItem>
{
    public virtual TItem this[int index] => Database[index];
    public virtual int Count => Database.Count;

    protected abstract List<TItem> Database { get; }

    List<TItem> IListBacked<TItem>.Items => Database;

    public virtual IEnumerator<TItem> GetEnumerator() => Database.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

/// <summary>A list of assets that belong to the application's layer.</summary>
public abstract class AbstractAssetListAsset<TAsset, TItem> : AbstractReadOnlyListAsset<TAsset, TItem> where TItem : AbstractAsset
{
    /// <summary>The assets in their order.</summary>
    [Authored]
    protected List<TItem> database = [];

    protected override List<TItem> Database => database;
}

/// <summary>A list of authored objects, such as pictures or templates.</summary>
public abstract class AbstractObjectListAsset<TAsset, TItem> : AbstractReadOnlyListAsset<TAsset, TItem> where TItem : class
{
    /// <summary>The objects in their order.</summary>
    [Authored]
    protected List<TItem> database = [];

    protected override List<TItem> Database => database;
}

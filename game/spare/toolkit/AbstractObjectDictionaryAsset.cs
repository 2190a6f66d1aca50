namespace Stellan;

/// <summary>A dictionary of authored objects, such as pictures or templates.</summary>
public abstract class AbstractObjectDictionaryAsset<TAsset, TItem> : AbstractReadOnlyDictionaryAsset<TAsset, TItem> where TItem : class
{
    /// <summary>The objects by their keys.</summary>
    [Authored]
    protected Dictionary<string, TItem> database = [];

    protected override Dictionary<string, TItem> Database => database;
}

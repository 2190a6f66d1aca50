namespace Stellan;

/// <summary>A dictionary of any authored things: pictures, templates.</summary>
public abstract class AbstractObjectDictionaryAsset<TAsset, TItem> : AbstractReadOnlyDictionaryAsset<TAsset, TItem> where TItem : class
{
    /// <summary>The things by their keys.</summary>
    [Authored]
    protected Dictionary<string, TItem> database = [];

    protected override Dictionary<string, TItem> Database => database;
}

/*
 * Gives lookup and searches by key, item or pair over a dictionary that a subclass supplies
 * through Database. The base class asks for that property on each call and keeps no copy of its
 * own. The second class supplies an authored field, empty by default, for items that are
 * themselves assets. Despite the read-only interface, GetValue inserts missing keys, which then
 * appear in Count, Keys and enumeration.
 */
using System.Collections;

namespace Stellan;

/// <summary>An authored, read-only dictionary from text keys to items.</summary>
public abstract class AbstractReadOnlyDictionaryAsset<TAsset, TItem> : AbstractAsset, IReadOnlyDictionary<string, TItem>
{
    /// <summary>
    /// Throws for a missing key, whereas GetValue adds it.
    /// </summary>
    public virtual TItem this[string key] => Database[key];
    public virtual IEnumerable<string> Keys => Database.Keys;
    public virtual IEnumerable<TItem> Values => Database.Values;
    public virtual int Count => Database.Count;

    /// <summary>
    /// Must return the same instance each time, or entries added by GetValue are lost.
    /// </summary>
    protected abstract Dictionary<string, TItem> Database { get; }

    public virtual bool ContainsKey(string key) => Database.ContainsKey(key);

    public virtual bool TryGetValue(string key, [MaybeNullWhen(false)] out TItem value) => Database.TryGetValue(key, out value);

    public virtual IEnumerator<KeyValuePair<string, TItem>> GetEnumerator() => Database.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public bool ContainsValue(TItem item) => Database.ContainsValue(item);

    public bool TryFind(Func<KeyValuePair<string, TItem>, bool> match, out KeyValuePair<string, TItem> result)
    {
        // The match must not add keys, for example through GetValue, because the next step of the
        // enumeration would throw.
        foreach (var pair in Database)
        {
            if (!match(pair)) continue;
            result = pair;
            return true;
        }
        result = default;
        return false;
    }

    public bool TryFind(Func<TItem, bool> match, [MaybeNullWhen(false)] out TItem result)
    {
        bool isFound = TryFind(pair => match(pair.Value), out KeyValuePair<string, TItem> found);
        // Without a match, found is the default pair, so the result is the default item.
        result = found.Value;
        return isFound;
    }

    public KeyValuePair<string, TItem> Find(Func<KeyValuePair<string, TItem>, bool> match) => CollectionExtensions.Find(Database, match);

    public string? FindKey(Func<KeyValuePair<string, TItem>, bool> match) => CollectionExtensions.FindKey(Database, match);

    /// <summary>
    /// A default result means either no match or a stored default; TryFind tells them apart.
    /// </summary>
    public TItem? FindValue(Func<KeyValuePair<string, TItem>, bool> match) => CollectionExtensions.FindValue(Database, match);

    /// <summary>Returns the item of a key. A missing key is added with the default item until the program ends.</summary>
    public TItem? GetValue(string key) => CollectionExtensions.GetValue(Database, key);

    public bool KeyExists(Func<KeyValuePair<string, TItem>, bool> match) => CollectionExtensions.KeyExists(Database, match);

    public bool ValueExists(Func<KeyValuePair<string, TItem>, bool> match) => CollectionExtensions.ValueExists(Database, match);

    /// <summary>
    /// True for an empty dictionary.
    /// </summary>
    public bool TrueForAll(Func<KeyValuePair<string, TItem>, bool> match) => CollectionExtensions.TrueForAll(Database, match);
}

/// <summary>A dictionary of the application layer's own assets.</summary>
public abstract class AbstractAssetDictionaryAsset<TAsset, TItem> : AbstractReadOnlyDictionaryAsset<TAsset, TItem> where TItem : AbstractAsset
{
    /// <summary>Assets by their keys.</summary>
    [Authored]
    protected Dictionary<string, TItem> database = [];

    protected override Dictionary<string, TItem> Database => database;
}

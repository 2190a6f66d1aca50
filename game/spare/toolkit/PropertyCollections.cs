/*
 * Wraps a dictionary and a list so that outside code can change them only through methods that
 * raise OnCollectionChanged. The event comes after the change and carries no details, so listeners
 * read the new content from the collection itself. Removals that find nothing stay silent.
 */
using System.Collections;

namespace Corvane.EngineTools.GamePropertySystem;

/// <summary>A dictionary that notifies its listeners of every write, even if the value stays the same.</summary>
public class PropertyDictionary<TKey, TValue> : IReadOnlyDictionary<TKey, TValue> where TKey : notnull
{
    private readonly Dictionary<TKey, TValue> _dictionary;

    public PropertyDictionary() => _dictionary = [];

    /// <summary>
    /// Copies the pairs, so later changes to the source have no effect here. A duplicate key throws
    /// an ArgumentException.
    /// </summary>
    public PropertyDictionary(IEnumerable<KeyValuePair<TKey, TValue>> pairs) => _dictionary = new Dictionary<TKey, TValue>(pairs);

    public event Action? OnCollectionChanged;

    public virtual IEnumerable<TKey> Keys => _dictionary.Keys;

    public virtual IEnumerable<TValue> Values => _dictionary.Values;

    public virtual int Count => _dictionary.Count;

    public virtual TValue this[TKey key]
    {
        get => _dictionary[key];
        // Goes through Add, so that indexer writes notify the listeners as well.
        set => Add(key, value);
    }

    public virtual bool ContainsKey(TKey key) => _dictionary.ContainsKey(key);

    public virtual bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value) => _dictionary.TryGetValue(key, out value);

    /// <summary>Adds a value, or replaces the one that the key already has.</summary>
    public void Add(TKey key, TValue value)
    {
        // Makes room for the new value, as Dictionary.Add throws if the key exists. A null key
        // already throws here, before anything is changed or notified.
        _dictionary.Remove(key);
        _dictionary.Add(key, value);
        OnCollectionChanged?.Invoke();
    }

    public bool Remove(TKey key)
    {
        if (!_dictionary.Remove(key)) return false;
        OnCollectionChanged?.Invoke();
        return true;
    }

    public virtual IEnumerator<KeyValuePair<TKey, TValue>> GetEnumerator() => _dictionary.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

/// <summary>A list that notifies its listeners of its changes.</summary>
public class PropertyList<TValue> : IReadOnlyList<TValue>
{
    private readonly List<TValue> _list;

    public PropertyList() => _list = [];

    public PropertyList(IEnumerable<TValue> values) => _list = [.. values];

    public event Action? OnCollectionChanged;

    public virtual int Count => _list.Count;

    public virtual TValue this[int index] => _list[index];

    public void Add(TValue item)
    {
        _list.Add(item);
        OnCollectionChanged?.Invoke();
    }

    public bool Remove(TValue item)
    {
        // Removes only the first equal item; further duplicates stay.
        if (!_list.Remove(item)) return false;
        OnCollectionChanged?.Invoke();
        return true;
    }

    public int RemoveAll(Predicate<TValue> condition)
    {
        int removed = _list.RemoveAll(condition);
        // One event covers the whole batch: removing the even numbers from 1, 2, 3, 4 returns 2
        // but notifies once.
        if (removed > 0) OnCollectionChanged?.Invoke();
        return removed;
    }

    /// <summary>
    /// Enumerates the live list, so adding or removing items inside a foreach makes its next step
    /// throw an InvalidOperationException.
    /// </summary>
    public virtual IEnumerator<TValue> GetEnumerator() => _list.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

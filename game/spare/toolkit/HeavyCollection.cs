using System.Collections;

namespace Corvane.EngineTools;

/// <summary>
/// Combines a dictionary with a sorted list of its values. Listeners are notified after a change is complete. Each value must occur only
/// once.
/// </summary>
public class HeavyCollection<TKey, TValue> : IReadOnlyDictionary<TKey, TValue>, IReadOnlyList<TValue> where TKey : notnull
{
    private readonly Dictionary<TKey, TValue> _dictionary = [];
    private readonly List<TKey> _dictionaryKeys = [];
    private readonly List<TValue> _list = [];

    public HeavyCollection() { }

    public HeavyCollection(IReadOnlyDictionary<TKey, TValue> source) => AddRange(source);

    public event Action? OnSortEvent;
    public event Action<TKey, TValue>? OnAddItemEvent;
    public event Action<TKey, TValue>? OnRemoveItemEvent;
    public event Action? OnClearEvent;

    /// <summary>Raised after the collection is cleared or sorted. Adding and removing have their own events.</summary>
    public event Action? OnChangeEvent;

    public int Count => _dictionary.Count;

    public IReadOnlyList<TValue> List => _list;

    public IReadOnlyDictionary<TKey, TValue> Dictionary => _dictionary;

    public IEnumerable<TKey> Keys => _dictionary.Keys;

    public IEnumerable<TValue> Values => _dictionary.Values;

    public TValue this[TKey key] => _dictionary[key];

    /// <summary>The value at this index of the list.</summary>
    public TValue this[int index] => _list[index];

    public bool ContainsKey(TKey key) => _dictionary.ContainsKey(key);

    public bool TryGetValue(TKey key, [System.Diagnostics.CodeAnalysis.MaybeNullWhen(false)] out TValue value) => _dictionary.TryGetValue(key, out value);

    public bool Exists(Predicate<TValue> condition) => _list.Exists(condition);

    public TValue? Find(Predicate<TValue> condition) => _list.Find(condition);

    public List<TValue> FindAll(Predicate<TValue> condition) => _list.FindAll(condition);

    public bool TryFind(Predicate<TValue> condition, out TValue? value) => SimpleCollectionTools.TryFind(_list, condition, out value);

    /// <summary>Adds the matching values to the given list, and returns whether there were any.</summary>
    public bool TryFindAll(Predicate<TValue> condition, ref List<TValue> reference)
    {
        bool found = false;
        foreach (var value in _list)
        {
            if (!condition(value)) continue;
            reference.Add(value);
            found = true;
        }
        return found;
    }

    /// <summary>Adds a value. Throws if the key exists already.</summary>
    public void Add(TKey key, TValue value)
    {
        _dictionary.Add(key, value);
        _dictionaryKeys.Add(key);
        _list.Add(value);
        OnAddItemEvent?.Invoke(key, value);
    }

    public void AddRange(IReadOnlyDictionary<TKey, TValue> source)
    {
        foreach (var (key, value) in source) Add(key, value);
    }

    public bool Remove(TKey key)
    {
        if (!_dictionary.Remove(key, out var value)) return false;
        _dictionaryKeys.Remove(key);
        _list.Remove(value);
        OnRemoveItemEvent?.Invoke(key, value);
        return true;
    }

    public void RemoveRange(IReadOnlyList<TKey> source)
    {
        foreach (var key in source) Remove(key);
    }

    public void Clear()
    {
        Empty();
        OnClearEvent?.Invoke();
        OnChangeEvent?.Invoke();
    }

    /// <summary>Removes all values and all listeners.</summary>
    public void Reset()
    {
        Empty();
        OnSortEvent = OnClearEvent = OnChangeEvent = null;
        OnAddItemEvent = OnRemoveItemEvent = null;
    }

    /// <summary>Sorts the collection by its values.</summary>
    public void Sort(Comparison<TValue> comparison)
    {
        _list.Sort(comparison);
        var sorted = new Dictionary<TKey, TValue>(Count);
        foreach (var value in _list)
            foreach (var (key, held) in _dictionary)
                if (IsSame(held, value)) sorted.Add(key, held);
        _dictionaryKeys.Clear();
        _dictionaryKeys.AddRange(sorted.Keys);
        EndSort(sorted);
    }

    /// <summary>Sorts the collection by its keys.</summary>
    public void Sort(Comparison<TKey> comparison)
    {
        _dictionaryKeys.Sort(comparison);
        var sorted = new Dictionary<TKey, TValue>(Count);
        foreach (var key in _dictionaryKeys) sorted.Add(key, _dictionary[key]);
        _list.Clear();
        _list.AddRange(sorted.Values);
        EndSort(sorted);
    }

    /// <summary>Enumerates the values in their order.</summary>
    IEnumerator IEnumerable.GetEnumerator() => _list.GetEnumerator();

    IEnumerator<KeyValuePair<TKey, TValue>> IEnumerable<KeyValuePair<TKey, TValue>>.GetEnumerator() => _dictionary.GetEnumerator();

    IEnumerator<TValue> IEnumerable<TValue>.GetEnumerator() => _list.GetEnumerator();

    private static bool IsSame(TValue a, TValue b) => typeof(TValue).IsValueType ? EqualityComparer<TValue>.Default.Equals(a, b) : ReferenceEquals(a, b);

    private void EndSort(Dictionary<TKey, TValue> sorted)
    {
        // Callers may hold the dictionary, so it is filled again rather than replaced.
        _dictionary.Clear();
        foreach (var (key, value) in sorted) _dictionary.Add(key, value);
        OnSortEvent?.Invoke();
        OnChangeEvent?.Invoke();
    }

    private void Empty()
    {
        _dictionary.Clear();
        _dictionaryKeys.Clear();
        _list.Clear();
    }
}

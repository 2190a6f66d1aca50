using System.Collections;

namespace Corvane.EngineTools.GameEventSystem;

/// <summary>Common interface of the subscription lists, through which the bus handles all of them.</summary>
public interface ISubscriptionList : IList;

/// <summary>
/// The bus's own list. It may change while it is read by index, and clearing it keeps its memory. Indices must be below
/// <see cref="Count"/>.
/// </summary>
public sealed class EventSubscriptionList<TListItem> : ISubscriptionList, IEnumerable<TListItem>
{
    private const int FirstCapacity = 64;

    private TListItem[] _data = [];

    public int Count { get; private set; }

    public bool IsFixedSize => false;
    public bool IsReadOnly => false;
    public bool IsSynchronized => false;
    public object SyncRoot => this;

    public TListItem this[int index]
    {
        get => _data[index];
        set => _data[index] = value;
    }

    object? IList.this[int index]
    {
        get => this[index];
        set => this[index] = (TListItem)value!;
    }

    /// <summary>Adds an item and returns its index.</summary>
    public int Add(TListItem item)
    {
        Grow();
        _data[Count] = item;
        return Count++;
    }

    public void AddStart(TListItem item) => Insert(0, item);

    public int AddRange(IEnumerable<TListItem> items)
    {
        int before = Count;
        foreach (var item in items) Add(item);
        return Count - before;
    }

    public void Insert(int index, TListItem item)
    {
        Grow();
        Array.Copy(_data, index, _data, index + 1, Count - index);
        _data[index] = item;
        Count++;
    }

    public int InsertRange(int index, IEnumerable<TListItem> items)
    {
        int inserted = 0;
        foreach (var item in items) Insert(index + inserted++, item);
        return inserted;
    }

    /// <summary>
    /// Removes an item. With <paramref name="ignoreSort"/>, the last item fills the gap; otherwise all later items move down.
    /// </summary>
    public TListItem? RemoveAt(int index, bool ignoreSort = false)
    {
        if (Count == 0) return default;
        var removed = _data[index];
        Count--;
        if (ignoreSort) _data[index] = _data[Count];
        else Array.Copy(_data, index + 1, _data, index, Count - index);
        _data[Count] = default!;
        return removed;
    }

    public TListItem? RemoveStart(bool ignoreSort = false) => RemoveAt(0, ignoreSort);

    public TListItem? RemoveEnd() => RemoveAt(Count - 1);

    public TListItem? Remove(TListItem item, bool ignoreSort = false)
    {
        int index = IndexOf(item);
        return index < 0 ? default : RemoveAt(index, ignoreSort);
    }

    /// <summary>Removes the first item for which the comparer returns true.</summary>
    public TListItem? Remove<C>(C compareValue, Func<TListItem, C, bool> comparer, bool ignoreSort = false)
    {
        for (int i = 0; i < Count; i++)
            if (comparer(_data[i], compareValue)) return RemoveAt(i, ignoreSort);
        return default;
    }

    /// <summary>Removes items and returns them in their previous order. The range can't include the last item of the list.</summary>
    public IEnumerable<TListItem> RemoveRange(int startIndex, int count, bool ignoreSort = false)
    {
        if (startIndex < 0 || startIndex > Count - 1) throw new ArgumentException($"StartIndex must be within the bounds of the LiteList [0..{Count}]");
        if (count < 1) throw new ArgumentException("Count must be greater than zero");
        if (startIndex + count > Count - 1) throw new ArgumentException($"StartIndex + count must be within the bounds of the LiteList [0..{Count}]");
        var removed = new TListItem[count];
        Array.Copy(_data, startIndex, removed, 0, count);
        for (int i = count - 1; i >= 0; i--) RemoveAt(startIndex + i, ignoreSort);
        return removed;
    }

    public bool Contains(TListItem item) => IndexOf(item) >= 0;

    public int IndexOf(TListItem item) => Array.IndexOf(_data, item, 0, Count);

    public TListItem? First() => Count == 0 ? default : _data[0];

    public TListItem? Last() => Count == 0 ? default : _data[Count - 1];

    public void Clear()
    {
        Array.Clear(_data, 0, Count);
        Count = 0;
    }

    public List<TListItem> ToList() => [.. _data.AsSpan(0, Count)];

    public void CopyTo(TListItem[] array, int index) => Array.Copy(_data, 0, array, index, Count);

    public LiteListEnum<TListItem> GetEnumerator() => new(this);

    IEnumerator<TListItem> IEnumerable<TListItem>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    int IList.Add(object? value) => Add((TListItem)value!);
    bool IList.Contains(object? value) => value is TListItem item && Contains(item);
    int IList.IndexOf(object? value) => value is TListItem item ? IndexOf(item) : -1;
    void IList.Insert(int index, object? value) => Insert(index, (TListItem)value!);
    void IList.Remove(object? value) => Remove((TListItem)value!);
    void IList.RemoveAt(int index) => RemoveAt(index);
    void ICollection.CopyTo(Array array, int index) => Array.Copy(_data, 0, array, index, Count);

    private void Grow()
    {
        if (Count == _data.Length) Array.Resize(ref _data, Math.Max(2 * _data.Length, FirstCapacity));
    }
}

/// <summary>Reads the list while it changes, including items that are added meanwhile.</summary>
public struct LiteListEnum<T>(EventSubscriptionList<T> list) : IEnumerator<T>
{
    private int _position = -1;

    public readonly T Current => _position >= 0 && _position < list.Count ? list[_position] : throw new InvalidOperationException();

    readonly object? IEnumerator.Current => Current;

    public bool MoveNext() => ++_position < list.Count;

    public void Reset() => _position = -1;

    public readonly void Dispose() { }
}

namespace Corvane.EngineTools.GameDataSystem;

/// <summary>
/// A list that notifies its listeners of changes. Operations without any effect count as changes, too, except if an item is replaced by one
/// with the same hash. Only the operations that are declared here are observed.
/// </summary>
public class ReactiveCollection<TValue> : List<TValue>, IEqualityComparer<TValue>
{
    private readonly ChangeSignals _signals = new();

    public event Action? BeforeChangeEvent
    {
        add => _signals.Before += value;
        remove => _signals.Before -= value;
    }

    public event Action? AfterChangeEvent
    {
        add => _signals.After += value;
        remove => _signals.After -= value;
    }

    public event Action? OnChangedEvent
    {
        add => _signals.Changed += value;
        remove => _signals.Changed -= value;
    }

    /// <summary>Whether changes throw an exception.</summary>
    public bool IsReadOnly { get; set; }

    public new TValue this[int index]
    {
        get => base[index];
        set
        {
            Check();
            if (index < Count && Equals(base[index], value)) return;
            _signals.Around(() => base[index] = value);
        }
    }

    public new void Add(TValue item) => Change(() => base.Add(item));

    public new void Insert(int index, TValue item) => Change(() => base.Insert(index, item));

    public new bool Remove(TValue item)
    {
        Check();
        return _signals.Around(() => base.Remove(item));
    }

    public new void RemoveAt(int index) => Change(() => base.RemoveAt(index));

    public new void Clear() => Change(base.Clear);

    public virtual bool Equals(TValue? x, TValue? y) => x == null || y == null ? x == null && y == null : GetHashCode(x) == GetHashCode(y);

    public virtual int GetHashCode(TValue obj) => obj?.GetHashCode() ?? 0;

    private void Change(Action change)
    {
        Check();
        _signals.Around(change);
    }

    private void Check()
    {
        if (IsReadOnly) throw new NotSupportedException("Collection is read-only.");
    }
}

/// <summary>
/// A dictionary that notifies its listeners of changes. Operations without any effect count as changes, too, except if a value is replaced
/// by one with the same hash. Only the operations that are declared here are observed.
/// </summary>
public class ReactiveDictionary<TKey, TValue> : Dictionary<TKey, TValue>, IEqualityComparer<TValue> where TKey : notnull
{
    private readonly ChangeSignals _signals = new();

    public event Action? BeforeChangeEvent
    {
        add => _signals.Before += value;
        remove => _signals.Before -= value;
    }

    public event Action? AfterChangeEvent
    {
        add => _signals.After += value;
        remove => _signals.After -= value;
    }

    public event Action? OnChangedEvent
    {
        add => _signals.Changed += value;
        remove => _signals.Changed -= value;
    }

    /// <summary>Whether changes throw an exception.</summary>
    public bool IsReadOnly { get; set; }

    public new TValue this[TKey key]
    {
        get => base[key];
        set
        {
            Check();
            if (TryGetValue(key, out var old) && Equals(old, value)) return;
            _signals.Around(() => base[key] = value);
        }
    }

    public new void Add(TKey key, TValue value)
    {
        Check();
        _signals.Around(() => base.Add(key, value));
    }

    public new bool TryAdd(TKey key, TValue value)
    {
        Check();
        return _signals.Around(() => base.TryAdd(key, value));
    }

    public new bool Remove(TKey key)
    {
        Check();
        return _signals.Around(() => base.Remove(key));
    }

    public new void Clear()
    {
        Check();
        _signals.Around(base.Clear);
    }

    public virtual bool Equals(TValue? x, TValue? y) => x == null || y == null ? x == null && y == null : GetHashCode(x) == GetHashCode(y);

    public virtual int GetHashCode(TValue obj) => obj?.GetHashCode() ?? 0;

    private void Check()
    {
        if (IsReadOnly) throw new NotSupportedException("Dictionary is read-only.");
    }
}

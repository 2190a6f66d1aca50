namespace Corvane.EngineTools.GamePropertySystem;

public interface IGameProperty
{
    object? ValueObject { get; }

    void SubscribeChange(Action callback);

    void UnsubscribeChange(Action callback);

    void UnsubscribeAll();
}

public interface IGameProperty<TValue> : IGameProperty
{
    TValue Value { get; set; }

    /// <summary>Sets the value. With <paramref name="force"/>, listeners are also notified of an equal value.</summary>
    void SetValue(TValue value, bool force);

    /// <summary>Adds a callback that receives the replaced value.</summary>
    void SubscribeValueExpiration(Action<TValue> callback);

    void UnsubscribeExpiration(Action<TValue> callback);

    /// <summary>Adds a callback that receives the new value.</summary>
    void SubscribeValueUpdate(Action<TValue> callback);

    void UnsubscribeUpdate(Action<TValue> callback);
}

/// <summary>Stores values of several types by their keys.</summary>
public interface IGamePropertyContainer
{
    bool GetBool(string key, bool valueDefault);
    int GetInt(string key, int valueDefault);
    float GetFloat(string key, float valueDefault);
    string GetString(string key, string valueDefault);
    void SetBool(string key, bool valueNew);
    void SetInt(string key, int valueNew);
    void SetFloat(string key, float valueNew);
    void SetString(string key, string valueNew);
}

/// <summary>
/// A value that is filtered when it is set. After a change, it raises an event with the old value, one with the new value, and one without
/// arguments.
/// </summary>
public abstract class GameProperty<TValue> : IGameProperty<TValue>, IEqualityComparer<TValue>
{
    private TValue _value = default!;

    public event Action<TValue>? OnValueExpiredEvent;
    public event Action<TValue>? OnValueUpdatedEvent;
    public event Action? OnPropertyChangedEvent;

    public virtual TValue Value
    {
        get => _value;
        set => SetValue(value, false);
    }

    public virtual object? ValueObject => _value;

    public virtual void SetValue(TValue valueNew, bool force)
    {
        var old = _value;
        valueNew = FilterValue(valueNew);
        if (!force && Equals(old, valueNew)) return;
        _value = valueNew;
        OnValueExpiredEvent?.Invoke(old);
        OnValueUpdatedEvent?.Invoke(valueNew);
        OnPropertyChangedEvent?.Invoke();
    }

    public virtual void SubscribeValueExpiration(Action<TValue> callback) => OnValueExpiredEvent += callback;

    public virtual void UnsubscribeExpiration(Action<TValue> callback) => OnValueExpiredEvent -= callback;

    public virtual void SubscribeValueUpdate(Action<TValue> callback) => OnValueUpdatedEvent += callback;

    public virtual void UnsubscribeUpdate(Action<TValue> callback) => OnValueUpdatedEvent -= callback;

    public virtual void SubscribeChange(Action callback) => OnPropertyChangedEvent += callback;

    public virtual void UnsubscribeChange(Action callback) => OnPropertyChangedEvent -= callback;

    public virtual void UnsubscribeAll()
    {
        OnValueExpiredEvent = OnValueUpdatedEvent = null;
        OnPropertyChangedEvent = null;
    }

    public abstract bool Equals(TValue? lhs, TValue? rhs);

    public virtual int GetHashCode(TValue targetValue) => targetValue?.GetHashCode() ?? 0;

    protected abstract TValue FilterValue(TValue value);
}

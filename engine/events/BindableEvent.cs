namespace Engine;

/// <summary>
/// An event to which content files and code add listeners. They are called in the order in which they were added. Changes take effect with
/// the next call.
/// </summary>
public sealed class BindableEvent : AbstractBindableEvent
{
    private Action? _listeners;

    public bool HasListeners => HasWired || _listeners != null;

    public void Add(Action listener) => _listeners += listener;

    public void Remove(Action listener) => _listeners -= listener;

    public void Invoke()
    {
        if (HasWired) CallWired(null);
        foreach (var listener in Delegate.EnumerateInvocationList(_listeners))
        {
            try
            {
                listener();
            }
            catch (Exception e)
            {
                LogFailure(e, listener);
            }
        }
    }

    protected override void ClearListeners() => _listeners = null;
}

/// <summary>Like <see cref="BindableEvent"/>, with a value that is passed to the listeners.</summary>
public sealed class BindableEvent<T> : AbstractBindableEvent
{
    private Action<T>? _listeners;

    public bool HasListeners => HasWired || _listeners != null;

    public void Add(Action<T> listener) => _listeners += listener;

    public void Remove(Action<T> listener) => _listeners -= listener;

    public void Invoke(T value)
    {
        if (HasWired) CallWired(value);
        foreach (var listener in Delegate.EnumerateInvocationList(_listeners))
        {
            try
            {
                listener(value);
            }
            catch (Exception e)
            {
                LogFailure(e, listener);
            }
        }
    }

    protected override void ClearListeners() => _listeners = null;
}

namespace Engine;

/// <summary>Listeners that content files and code add, called in the order of adding. Changes count from the next call on.</summary>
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

/// <summary>As <see cref="BindableEvent"/>, with a value that wired methods can take.</summary>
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

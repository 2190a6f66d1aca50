namespace Engine;

/// <summary>What both kinds of events share: the calls that a content file wired by name.</summary>
public abstract class AbstractBindableEvent
{
    internal List<WiredCall> Wired { get; } = [];

    protected bool HasWired => Wired.Count > 0;

    /// <summary>Forgets all listeners, the wired ones too.</summary>
    public void Clear()
    {
        Wired.Clear();
        ClearListeners();
    }

    protected abstract void ClearListeners();

    protected void CallWired(object? value)
    {
        // A call may destroy or copy things, but what is wired stays as it was when the event began.
        for (int i = 0; i < Wired.Count; i++) Wired[i].Invoke(value);
    }
}

/// <summary>One call that a content file wired. The compiled part is shared by all copies of a template.</summary>
internal sealed class WiredCall(object target, Action<object, object?> call)
{
    public object Target => target;

    public WiredCall For(object otherTarget) => new(otherTarget, call);

    public void Invoke(object? value) => call(target, value);
}

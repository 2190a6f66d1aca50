namespace Engine;

/// <summary>What both kinds of events share: the calls that a content file wired by name.</summary>
public abstract class AbstractBindableEvent
{
    internal List<WiredCall> Wired { get; } = [];

    protected bool HasWired => Wired.Count > 0;

    protected void CallWired(object? value)
    {
        foreach (var call in Wired) call.Invoke(value);
    }
}

/// <summary>One call that a content file wired: a method or property of a component, with the event's value or fixed arguments.</summary>
internal abstract class WiredCall
{
    public abstract void Invoke(object? value);
}

namespace Engine;

/// <summary>
/// Base class of both kinds of events, with the calls that a content file has wired by name. A listener that throws is logged and doesn't
/// stop the others.
/// </summary>
public abstract class AbstractBindableEvent
{
    internal List<WiredCall> Wired { get; private set; } = [];

    protected bool HasWired => Wired.Count > 0;

    /// <summary>Removes all listeners, including those that a content file has wired.</summary>
    public void Clear()
    {
        // A new list, because one of the calls may be clearing the event.
        Wired = [];
        ClearListeners();
    }

    protected abstract void ClearListeners();

    protected void CallWired(object? value)
    {
        foreach (var call in Wired)
        {
            if (call.Target is Component { Exists: false } or SceneObject { Exists: false }) continue;
            try
            {
                call.Invoke(value);
            }
            catch (Exception e)
            {
                Log.Exception(e, call.Target.ToString() ?? "");
            }
        }
    }

    protected static void LogFailure(Exception e, Delegate listener) =>
        Log.Exception(e, listener.Target is Component or SceneObject or Asset ? listener.Target.ToString()! : $"{listener.Method.DeclaringType?.Name}.{listener.Method.Name}");
}

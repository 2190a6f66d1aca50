namespace Corvane.EngineTools.GameDataSystem;

/// <summary>The callbacks of a change: before it, while the old state is still there; after it; and a general one for observers.</summary>
internal sealed class ChangeSignals
{
    public Action? Before;
    public Action? After;
    public Action? Changed;

    /// <summary>Makes a change and calls the callbacks. If the change fails, only the first one is called.</summary>
    public void Around(Action change)
    {
        Before?.Invoke();
        change();
        After?.Invoke();
        Changed?.Invoke();
    }

    public T Around<T>(Func<T> change)
    {
        Before?.Invoke();
        var result = change();
        After?.Invoke();
        Changed?.Invoke();
        return result;
    }
}

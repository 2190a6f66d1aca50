namespace Corvane.EngineTools.GameDataSystem;

/// <summary>The three calls around a change: the old state still stands, the new one stands, plain observers.</summary>
internal sealed class ChangeSignals
{
    public Action? Before;
    public Action? After;
    public Action? Changed;

    /// <summary>A change that fails is not announced as done.</summary>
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

namespace Engine;

/// <summary>What a routine waits for. Yielding null waits for the next frame.</summary>
public abstract class Wait
{
    /// <summary>Whether the wait is over. Checked once per frame, from the frame after the yield on.</summary>
    internal abstract bool IsOver { get; }

    /// <summary>Whether the routine continues in the same frame if the wait is over from the start.</summary>
    internal virtual bool MayEndAtOnce => false;

    /// <summary>Waits for a number of seconds in game time.</summary>
    public static Wait Seconds(double seconds) => new Time(seconds, false);

    public static Wait RealSeconds(double seconds) => new Time(seconds, true);

    public static Wait Until(Func<bool> condition) => new Condition(condition, true);

    public static Wait While(Func<bool> condition) => new Condition(condition, false);

    /// <summary>Runs other steps first. If they never wait, the routine continues in the same frame.</summary>
    public static Wait For(IEnumerator<Wait?> steps) => new Nested(steps);

    internal sealed class Nested(IEnumerator<Wait?> steps) : Wait
    {
        public IEnumerator<Wait?> Steps => steps;
        internal override bool IsOver => true;
    }

    private sealed class Time(double seconds, bool isReal) : Wait
    {
        private readonly double _end = (isReal ? Clock.RealSeconds : Clock.Seconds) + seconds - 1e-9;
        internal override bool IsOver => (isReal ? Clock.RealSeconds : Clock.Seconds) >= _end;
    }

    private sealed class Condition(Func<bool> condition, bool wanted) : Wait
    {
        internal override bool IsOver => condition() == wanted;
    }
}

/// <summary>
/// Content that is being loaded in the background. A routine can yield it to wait for it. If there is no such content, the value is null.
/// </summary>
public sealed class Load<T> : Wait where T : class
{
    private readonly Task _reading;
    private readonly Lazy<T?> _value;

    internal Load(Task reading, Func<T?> make)
    {
        _reading = reading;
        _value = new Lazy<T?>(() =>
        {
            _reading.Wait();
            return make();
        });
    }

    public bool IsDone => _reading.IsCompleted;

    /// <summary>The loaded content. Reading it before loading has ended waits for it.</summary>
    public T? Value => _value.Value;

    internal override bool IsOver => _reading.IsCompleted;

    internal override bool MayEndAtOnce => true;
}

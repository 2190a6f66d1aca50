namespace Engine;

/// <summary>What a routine waits for. Yielding null waits for the next frame.</summary>
public abstract class Wait
{
    /// <summary>Asked once a frame, from the frame after the yield on.</summary>
    internal abstract bool IsOver { get; }

    /// <summary>When true, a wait that is over already costs no frame.</summary>
    internal virtual bool MayEndAtOnce => false;

    /// <summary>So many seconds of game time.</summary>
    public static Wait Seconds(double seconds) => new Time(seconds, false);

    public static Wait RealSeconds(double seconds) => new Time(seconds, true);

    public static Wait Until(Func<bool> condition) => new Condition(condition, true);

    public static Wait While(Func<bool> condition) => new Condition(condition, false);

    /// <summary>Runs the inner steps first. If they never wait, no frame passes.</summary>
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

/// <summary>Something that loads in the background. Yield it to wait for it; what is missing ends with no value.</summary>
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

    /// <summary>The loaded thing. Asking before the load has ended waits for it.</summary>
    public T? Value => _value.Value;

    internal override bool IsOver => _reading.IsCompleted;

    internal override bool MayEndAtOnce => true;
}

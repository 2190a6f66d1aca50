namespace Services;

/// <summary>The server's time: the system's, or a stepped clock that only <see cref="Advance"/> moves.</summary>
internal sealed class ServerClock(DateTimeOffset? steppedFrom)
{
    private long _ticks = (steppedFrom ?? default).UtcTicks;

    public bool IsStepped => steppedFrom != null;

    public DateTimeOffset Now => IsStepped ? new DateTimeOffset(Interlocked.Read(ref _ticks), TimeSpan.Zero) : TimeProvider.System.GetUtcNow();

    public void Advance(double seconds) => Interlocked.Add(ref _ticks, (long)(seconds * TimeSpan.TicksPerSecond));
}

using Engine;

namespace Tests;

/// <summary>
/// Base of tests that need a world: each starts with an empty one and the same seed, moves the clock by hand, and
/// fails when an error was logged that it did not take with <see cref="TakeErrors"/>.
/// </summary>
public abstract class WorldTest : IDisposable
{
    private readonly List<LogEntry> _errors = [];
    private bool _isDisposed;

    protected WorldTest()
    {
        World.Reset();
        Chance.Seed(1);
        Log.Written += Note;
    }

    /// <summary>
    /// Runs at least one frame, and more until a number of real seconds has passed. Use a longer frame time for long waits.
    /// </summary>
    protected static void Run(double seconds = 0, double frame = 1 / 60.0)
    {
        do
        {
            World.Step(frame);
            seconds -= frame;
        }
        while (seconds > 1e-9);
    }

    /// <summary>The errors logged so far; from here on they count as expected.</summary>
    protected IReadOnlyList<LogEntry> TakeErrors()
    {
        lock (_errors)
        {
            var taken = _errors.ToArray();
            _errors.Clear();
            return taken;
        }
    }

    public void Dispose()
    {
        if (_isDisposed) return;
        _isDisposed = true;
        Dispose(true);
        World.Reset();
        Log.Written -= Note;
        GC.SuppressFinalize(this);
        var left = TakeErrors();
        if (left.Count > 0) Xunit.Assert.Fail("Unexpected errors in the log:\n" + string.Join("\n", left));
    }

    /// <summary>Cleans up before the world ends.</summary>
    protected virtual void Dispose(bool disposing) { }

    private void Note(LogEntry entry)
    {
        if (entry.Level != Engine.LogLevel.Error) return;
        lock (_errors) _errors.Add(entry);
    }
}

using System.Numerics;

namespace Autoplay;

/// <summary>Runs the game without a window, as fast as the machine can.</summary>
public sealed class HeadlessHost : IDisposable
{
    public const double FrameSeconds = 1 / 60.0;

    private readonly List<string> _errors = [];
    private readonly IDisposable _claim;
    private readonly LogFile _log;

    public HeadlessHost(string dataFolder, int? seed = null, Vector2? size = null)
    {
        _claim = DataFolder.TryClaim(dataFolder) ?? throw new ScriptException($"another program plays with {dataFolder}");
        _log = LogFile.Open(dataFolder);
        Log.Written += Note;
        Content.LoadsAtOnce = true;
        DataFolder.Open(dataFolder);
        if (seed is { } known) Chance.Seed(known);
        Application.ScreenSize = size ?? new Vector2(540, 960);
    }

    /// <summary>Adds to the state what only the game knows: currencies, heroes, lanes and listeners.</summary>
    public Action<GameState>? Describe { get; init; }

    /// <summary>Called after each frame.</summary>
    public Action? AfterStep { get; set; }

    /// <summary>
    /// Called after each frame, before <see cref="AfterStep"/>. Reserved for the witness, so that other code can use <see
    /// cref="AfterStep"/>.
    /// </summary>
    public Action? Witness { get; init; }

    /// <summary>Called before <see cref="Follower"/> does what the game asks for.</summary>
    public Action? BeforeFollowing { get; set; }

    /// <summary>Saves what a run has to keep even if its process is killed.</summary>
    public Action? BeforeKill { get; init; }

    /// <summary>Makes an operation of a service fail, or answer a number of seconds late, the next time it is called.</summary>
    public Action<string>? Fail { get; init; }

    /// <inheritdoc cref="Fail"/>
    public Action<string, double>? Slow { get; init; }

    /// <summary>Simulates that the computer sleeps for a number of seconds and wakes up again.</summary>
    public Action<double>? Sleep { get; init; }

    /// <summary>Writes to a file which screens have been open.</summary>
    public Action<string>? WriteScreens { get; init; }

    /// <summary>Time, in real seconds, until which errors in the log are expected and ignored.</summary>
    public double ForgivesUntil { get; set; }

    /// <summary>
    /// Whether the server may refuse requests, for example a name that is taken or a coupon that doesn't exist. Errors in the log about
    /// that are ignored.
    /// </summary>
    public bool ExpectsRefusals { get; set; }

    /// <summary>Pause, in seconds, after each tap.</summary>
    public double Leisure { get; set; }

    /// <summary>Whether the game has ended by itself or was closed.</summary>
    public bool HasEnded => Application.IsQuitting;

    public void Step()
    {
        World.Step(FrameSeconds, draws: false);
        lock (_errors)
            if (_errors.Count > 0) throw new ScriptException($"an error in the log: {string.Join("\n", _errors)}");
        Witness?.Invoke();
        AfterStep?.Invoke();
    }

    /// <summary>Runs frames for a number of real seconds. They also pass while a question pauses the game time.</summary>
    public void Step(double seconds)
    {
        for (double end = Clock.RealSeconds + seconds; Clock.RealSeconds < end;) Step();
    }

    /// <summary>Closes the game like the window's close button: frames continue until the game has saved and ended.</summary>
    public void Close(double mostSeconds = 20)
    {
        Application.RequestClose();
        for (double t = 0; !HasEnded; t += FrameSeconds)
        {
            if (t > mostSeconds) throw new ScriptException($"the game did not end within {mostSeconds} seconds of closing");
            Step();
        }
        World.TellQuit();
        Preferences.Save();
    }

    public GameState ReadState()
    {
        var state = new GameState
        {
            Screens = Canvas.All.Select(static c => c.Name).ToList(),
            GameSeconds = Clock.Seconds,
            RealSeconds = Clock.RealSeconds,
            Objects = World.ObjectCount,
        };
        Describe?.Invoke(state);
        return state;
    }

    public void Dispose()
    {
        Content.LoadsAtOnce = false;
        Log.Written -= Note;
        _log.Dispose();
        _claim.Dispose();
    }

    private void Note(LogEntry entry)
    {
        if (entry.Level != Engine.LogLevel.Error || Clock.RealSeconds < ForgivesUntil || (ExpectsRefusals && entry.Exception == null && entry.Message.Contains("statusCode = 4"))) return;
        lock (_errors) _errors.Add(entry.ToString());
    }
}

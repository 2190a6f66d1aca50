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

    /// <summary>Fills in what only the game knows: currencies, heroes, lanes, listeners.</summary>
    public Action<GameState>? Describe { get; init; }

    /// <summary>Looks on after each frame.</summary>
    public Action? AfterStep { get; set; }

    /// <summary>Looks on after each frame, whoever else does.</summary>
    public Action? Witness { get; init; }

    /// <summary>Looks on before whoever follows the game's lessons does what is asked.</summary>
    public Action? BeforeFollowing { get; set; }

    /// <summary>What a run keeps even when its process dies.</summary>
    public Action? BeforeKill { get; init; }

    /// <summary>Makes a service's operation fail, or answer so many seconds later, the next time it is asked.</summary>
    public Action<string>? Fail { get; init; }

    /// <inheritdoc cref="Fail"/>
    public Action<string, double>? Slow { get; init; }

    /// <summary>The machine sleeps so many seconds and wakes again.</summary>
    public Action<double>? Sleep { get; init; }

    /// <summary>Writes which screens have been open.</summary>
    public Action<string>? WriteScreens { get; init; }

    /// <summary>Until then, by the real clock, errors in the log are expected.</summary>
    public double ForgivesUntil { get; set; }

    /// <summary>Whoever asks for anything is refused at times: a name that is taken, a coupon that there isn't.</summary>
    public bool ExpectsRefusals { get; set; }

    /// <summary>Seconds that whoever plays takes after each touch.</summary>
    public double Leisure { get; set; }

    /// <summary>The game has ended by itself or was closed.</summary>
    public bool HasEnded => Application.IsQuitting;

    public void Step()
    {
        World.Step(FrameSeconds, draws: false);
        lock (_errors)
            if (_errors.Count > 0) throw new ScriptException($"an error in the log: {string.Join("\n", _errors)}");
        Witness?.Invoke();
        AfterStep?.Invoke();
    }

    /// <summary>Frames for so long. Questions stop the game's own time, not this one.</summary>
    public void Step(double seconds)
    {
        for (double end = Clock.RealSeconds + seconds; Clock.RealSeconds < end;) Step();
    }

    /// <summary>As the window's button does: frames go on until the game has saved and ended.</summary>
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

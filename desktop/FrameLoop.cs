using System.Runtime.InteropServices;
using Engine;
using static SDL.SDL3;

namespace Desktop;

/// <summary>Runs frames at an even pace until the game ends.</summary>
internal sealed class FrameLoop(Window window, IShow show, SoundDevice? sound)
{
    private const ulong Second = 1_000_000_000;
    private const double LongestFrame = 1 / 3.0;
    private const double SleepSeconds = 10;

    /// <summary>Longest time, in seconds, that the game may take to close when it is asked to. After that it is ended anyway.</summary>
    private const double SecondsToClose = 20;

    /// <summary>Longest time, in seconds, for saving while Windows shuts down. Windows itself waits five seconds for a program.</summary>
    private const ulong SecondsAtSessionEnd = 4;

    private readonly WindowEvents _events = new(window, show);
    private readonly Painter _painter = new();
    private readonly EndSignals _signals = new();
    private bool _hasFinished;

    public void Run()
    {
        using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var hungUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, End);
        SessionEnd.Await(window, SaveAtOnce);
        _events.TellSize();
        Action<Painter> picture = painter =>
        {
            painter.Clear(Screen.Ground);
            show.Draw(painter);
        };
        Action draw = () => window.Draw(_painter, picture);
        ulong last = SDL_GetTicksNS(), due = last;
        var lastDate = DateTimeOffset.UtcNow;
        while (!Application.IsQuitting)
        {
            _events.Take();
            if (_signals.HaveCome || DisplayLoss.HasHappened) Application.RequestClose();
            DeviceFacts.Refresh();
            ulong now = SDL_GetTicksNS();
            var date = DateTimeOffset.UtcNow;
            double seconds = (now - last) / (double)Second;
            // Some systems stop the program's clock while the machine sleeps. The date continues on all of them.
            if (Math.Max(seconds, (date - lastDate).TotalSeconds) > SleepSeconds)
            {
                World.TellPause(true);
                World.TellPause(false);
            }
            (last, lastDate) = (now, date);
            show.Step(Math.Min(seconds, LongestFrame), _events.IsHidden ? null : draw);
            sound?.Feed();
            if (Clock.RealSeconds - Application.CloseRequestedAt > SecondsToClose) Application.Quit();
            due = WaitForNext(due);
        }
        Finish();
    }

    /// <summary>
    /// Closes the game while the system waits for an answer. The usual frames don't run during that time, so this method runs them.
    /// </summary>
    private void SaveAtOnce()
    {
        const double step = 1 / 60.0;
        Application.RequestClose();
        ulong latest = SDL_GetTicksNS() + SecondsAtSessionEnd * Second;
        while (!Application.IsQuitting && SDL_GetTicksNS() < latest)
        {
            show.Step(step, null);
            SDL_DelayNS((ulong)(step * Second));
        }
        Finish();
    }

    private void Finish()
    {
        if (_hasFinished) return;
        _hasFinished = true;
        World.TellQuit();
        Preferences.Save();
    }

    /// <summary>Handles the signals for logging out, Ctrl+C and a closed terminal: the game saves, as when its window is closed.</summary>
    private void End(PosixSignalContext signal) => signal.Cancel = _signals.Take(SDL_GetTicksNS() / (double)Second);

    private ulong WaitForNext(ulong due)
    {
        ulong period = Second / (ulong)FrameRate.Choose(window.RefreshRate, window.HasFocus), now = SDL_GetTicksNS();
        due += period;
        // Frames that were missed during a long one are not made up for.
        if (due + period < now) due = now;
        // Waiting for the screen is more exact than sleeping, so the last quarter of the time is left to it.
        ulong margin = window.WaitsForScreen && !_events.IsHidden ? period / 4 : 0;
        if (due > now + margin) SDL_DelayNS(due - now - margin);
        return due;
    }
}

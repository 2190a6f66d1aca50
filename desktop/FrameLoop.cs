using System.Diagnostics;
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

    /// <summary>Pictures a second that are enough while another program is in front, or nobody has touched anything for so many seconds.</summary>
    private const int CalmRate = 30;

    private const double SecondsToCalm = 180;

    /// <summary>A game that was asked to close and does not answer is ended all the same.</summary>
    private const double SecondsToClose = 20;

    /// <summary>Signals within so many seconds belong together: logging out sends two at once, a closed terminal up to three.</summary>
    private const double SecondsOfSignals = 2;

    private readonly WindowEvents _events = new(window, show);
    private readonly Painter _painter = new();
    private volatile Stopwatch? _sinceToldToEnd;

    public void Run()
    {
        using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var hungUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, End);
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
            if (_sinceToldToEnd != null || DisplayLoss.HasHappened) Application.RequestClose();
            DeviceFacts.Refresh();
            ulong now = SDL_GetTicksNS();
            var date = DateTimeOffset.UtcNow;
            double seconds = (now - last) / (double)Second;
            // Some systems stop the program's clock while the machine sleeps; the date goes on everywhere.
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
        World.TellQuit();
        Preferences.Save();
    }

    /// <summary>Logging out, Ctrl+C or closing the terminal saves as closing the window does. Called on another thread. A signal that comes later ends at once.</summary>
    private void End(PosixSignalContext signal)
    {
        _sinceToldToEnd ??= Stopwatch.StartNew();
        signal.Cancel = _sinceToldToEnd.Elapsed.TotalSeconds < SecondsOfSignals;
    }

    private ulong WaitForNext(ulong due)
    {
        int rate = Application.TargetFrameRate == int.MaxValue ? window.RefreshRate : Math.Clamp(Application.TargetFrameRate, 1, 240);
        if (!window.HasFocus || Clock.RealSeconds - InputQueue.TouchedAt > SecondsToCalm) rate = Math.Min(rate, CalmRate);
        ulong period = Second / (ulong)rate, now = SDL_GetTicksNS();
        due += period;
        // After a long frame the lost ones are not made up.
        if (due + period < now) due = now;
        // The screen's own beat is more exact: leave it the last bit of waiting.
        ulong margin = window.WaitsForScreen && !_events.IsHidden ? period / 4 : 0;
        if (due > now + margin) SDL_DelayNS(due - now - margin);
        return due;
    }
}

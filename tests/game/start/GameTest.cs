using System.Collections.Concurrent;
using Services;

namespace Tests.Start;

/// <summary>The real game with its services, on a clock moved by hand. The player has been here before and signs in as a guest.</summary>
public abstract class GameTest : Game.PlayTest
{
    protected static readonly DateTimeOffset FirstDay = new(2026, 3, 2, 9, 20, 0, TimeSpan.Zero);

    private readonly ConcurrentQueue<LogEntry> _log = [];

    protected GameTest()
    {
        Content.LoadsAtOnce = true;
        Log.Written += _log.Enqueue;
        Folder = Directory.CreateTempSubdirectory("game").FullName;
        Begin(FirstDay);
        Preferences.SetInt("IsAgreed", 1);
        Preferences.SetString("LoginMethod", nameof(AccountLoginMethod.Guest));
        Preferences.SetInt("IntroPlayCount", 1);
    }

    protected string Folder { get; }

    /// <summary>Goals lead the player. Without them everything is open at once.</summary>
    protected virtual bool HasGoals => false;

    protected EmbeddedServices Services { get; private set; } = null!;

    protected Faults Faults => Services.Faults;

    protected IReadOnlyList<LogEntry> Lines => [.. _log];

    protected static UISettings Screens => SettingHub.I.UI;

    /// <summary>The one popup of that kind.</summary>
    protected static T Popup<T>() where T : AbstractUICanvas => Assert.Single(World.FindAll<T>());

    protected static string AlertText => TextOf<UIAlertPopup>();

    /// <summary>All that a screen says.</summary>
    protected static string TextOf<T>() where T : AbstractUICanvas => string.Join("|", Popup<T>().Owner.AllBelow<Label>(false).Select(static l => l.Text));

    protected static void Tap(string name)
    {
        for (int i = 0; i < 60 && World.Find(name) is { } found; i++)
        {
            if (Pointer.Tap(found))
            {
                // Where something has just changed the hand rests first.
                while (Pointer.IsBusy) Run();
                Run(0.1);
                return;
            }
            Run();
        }
        Assert.Fail($"{name} can't be reached; open are {string.Join(", ", Canvas.All.Select(static c => c.Name))}");
    }

    /// <summary>Somebody is there: without him nothing opens over home.</summary>
    protected static void Touch(double secondsAfter = 3)
    {
        InputQueue.Post(new InputEvent(InputKind.KeyDown) { Key = "Shift" });
        Run(secondsAfter);
    }

    protected static void Until(Func<bool> isTrue, double mostSeconds = 10)
    {
        for (double end = Clock.RealSeconds + mostSeconds; !isTrue(); Run())
            Assert.True(Clock.RealSeconds < end, $"waited {mostSeconds} seconds; open are {string.Join(", ", Canvas.All.Select(static c => c.Name))}");
    }

    protected static void UntilOpen<T>() where T : AbstractUICanvas => Until(static () => World.Find<T>() != null);

    /// <summary>Through the title to the home screen.</summary>
    protected static void Play()
    {
        Until(static () => App.HasSingleton && App.Instance.IsReady && World.Find("Touch") != null);
        Tap("Touch");
        UntilOpen<UIToursWindow>();
        // Its picture takes a second to sink.
        World.Find<UITitleWindow>()?.DestroyGameObject();
        Run(0.1);
    }

    /// <summary>Ends the program as the window's button does, and starts it again.</summary>
    /// <param name="meanwhile">Done when the game has ended and its server still runs.</param>
    /// <param name="closed">Done when everything has ended, before the next start.</param>
    protected void Restart(DateTimeOffset at, Action? meanwhile = null, Action? closed = null)
    {
        Application.RequestClose();
        Until(static () => Application.IsQuitting);
        World.TellQuit();
        meanwhile?.Invoke();
        Preferences.Save();
        Services.Dispose();
        World.Reset();
        closed?.Invoke();
        Begin(at);
    }

    /// <summary>The program dies: nothing more is saved, and answers on their way are never heard.</summary>
    /// <param name="at">The next start.</param>
    /// <param name="closed">Done before it.</param>
    protected void Kill(DateTimeOffset at, Action? closed = null)
    {
        Preferences.Save();
        Services.Dispose();
        World.Reset();
        closed?.Invoke();
        Begin(at);
    }

    protected override void Dispose(bool disposing)
    {
        World.TellQuit();
        Services.Dispose();
        Log.Written -= _log.Enqueue;
        Content.LoadsAtOnce = false;
        Directory.Delete(Folder, true);
    }

    private void Begin(DateTimeOffset at)
    {
        DataFolder.Open(Folder);
        Application.ScreenSize = new(540, 960);
        Services = GameProgram.Begin(at, 1);
        GuideSettings.IsOff = !HasGoals;
    }
}

using System.Collections.Concurrent;
using Services;

namespace Tests.Start;

/// <summary>
/// Base of tests with the real game and its services, on a clock that the test moves. The player has played before and signs in as a guest.
/// </summary>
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

    /// <summary>Whether goals lead the player and open one feature after the other. Without goals, everything is open at once.</summary>
    protected virtual bool HasGoals => false;

    protected EmbeddedServices Services { get; private set; } = null!;

    protected Faults Faults => Services.Faults;

    protected IReadOnlyList<LogEntry> Lines => [.. _log];

    protected static UISettings Screens => SettingHub.I.UI;

    /// <summary>Returns the popup of this type, of which there must be exactly one.</summary>
    protected static T Popup<T>() where T : AbstractUICanvas => Assert.Single(World.FindAll<T>());

    protected static string AlertText => TextOf<UIAlertPopup>();

    /// <summary>Returns all texts of a screen.</summary>
    protected static string TextOf<T>() where T : AbstractUICanvas => string.Join("|", Popup<T>().Owner.AllBelow<Label>(false).Select(static l => l.Text));

    protected static void Tap(string name)
    {
        for (int i = 0; i < 60 && World.Find(name) is { } found; i++)
        {
            if (Pointer.Tap(found))
            {
                // If something has just changed there, the tap is delayed.
                while (Pointer.IsBusy) Run();
                Run(0.1);
                return;
            }
            Run();
        }
        Assert.Fail($"{name} can't be reached; open are {string.Join(", ", Canvas.All.Select(static c => c.Name))}");
    }

    /// <summary>Simulates that the player is active. Otherwise, nothing opens by itself at home.</summary>
    protected static void Touch(double secondsAfter = 3)
    {
        InputQueue.Post(new InputEvent(InputKind.KeyDown) { Key = "Shift" });
        Run(secondsAfter);
    }

    /// <summary>Touches the lists of received rewards until all are closed.</summary>
    protected static void CloseRewards() => Until(static () =>
    {
        World.Find<UIGrantOverlay>()?.OnClick();
        return World.Find<UIGrantOverlay>() == null;
    });

    protected static void Until(Func<bool> isTrue, double mostSeconds = 10)
    {
        for (double end = Clock.RealSeconds + mostSeconds; !isTrue(); Run())
            Assert.True(Clock.RealSeconds < end, $"waited {mostSeconds} seconds; open are {string.Join(", ", Canvas.All.Select(static c => c.Name))}");
    }

    protected static void UntilOpen<T>() where T : AbstractUICanvas => Until(static () => World.Find<T>() != null);

    /// <summary>Plays from the title to the home screen.</summary>
    protected static void Play()
    {
        Until(static () => App.HasSingleton && App.Instance.IsReady && World.Find("Touch") != null);
        Tap("Touch");
        UntilOpen<UIToursWindow>();
        // The title's picture would take a second to disappear.
        World.Find<UITitleWindow>()?.DestroyGameObject();
        Run(0.1);
    }

    /// <summary>Ends the program like the window's close button, and starts it again.</summary>
    /// <param name="meanwhile">Called when the game has ended, while its server still runs.</param>
    /// <param name="closed">Called when everything has ended, before the next start.</param>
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

    /// <summary>Kills the program: nothing more is saved, and answers that are on their way are lost.</summary>
    /// <param name="at">Time of the next start.</param>
    /// <param name="closed">Called before the next start.</param>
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

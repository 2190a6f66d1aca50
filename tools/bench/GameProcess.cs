/*
 * Plays one session of the game at one window size and prints its times and memory beside their
 * budgets. Run sets the content, data folder and screen size before GameProgram.Begin, because the
 * start relies on them. WaitFor then steps the game at real pace through title, touch and home,
 * while StayHome and Frames step it with fixed frames, one right after the other. Drawing happens
 * inside World.Step, through the handler on World.DrawPhase. Figures keeps whether a budget was
 * exceeded, and Program turns that into the exit code that GameBench reads.
 */
using System.Diagnostics;
using System.Numerics;
using Corvane.Halcyte.AppComponents;
using Engine;
using SkiaSharp;
using Stellan.Beta;
using Stellan.UI;
using Wendmoor.Fablewick;

namespace Bench;

/// <summary>Runs the game once, from the program's start on, drawn as in a window without a graphics card.</summary>
internal static class GameProcess
{
    /// <summary>
    /// GameBench passes this as the first of three arguments. Program matches exactly that shape;
    /// otherwise it takes them for names of benches, finds none and ends with 2, which GameBench
    /// counts as over budget.
    /// </summary>
    public const string Command = "--game";

    private const double FrameSeconds = 1 / 60.0;

    /// <summary>
    /// Run opens these in this order and closes none in between, so a window's figure includes
    /// whatever the earlier ones left behind.
    /// </summary>
    private static readonly (string Name, Action Open)[] Windows =
    [
        ("map", static () => SettingHub.I.UI.OpenWorldWindow()), ("heroes", static () => SettingHub.I.UI.OpenManagerWindow()),
        ("shrine", static () => SettingHub.I.UI.OpenShrineWindow()), ("store", static () => SettingHub.I.UI.OpenStoreWindow()),
        ("kingdom", static () => SettingHub.I.UI.OpenKingdomWindow()), ("party editor of the arena", static () => SettingHub.I.UI.OpenArenaRosterPopup()),
    ];

    public static void Run(string folder, string size)
    {
        // Width, then height: "540x960" gives 540 and 960. Text that isn't a number makes
        // int.Parse throw.
        int[] sides = [.. size.Split('x').Select(int.Parse)];
        Content.Root = LongAccount.ContentOf(folder);
        DataFolder.Open(folder);
        Application.ScreenSize = new Vector2(sides[0], sides[1]);
        using var surface = SKSurface.Create(new SKImageInfo(sides[0], sides[1], SKColorType.Bgra8888, SKAlphaType.Opaque));
        using var pixels = surface.PeekPixels();
        var painter = new Painter { Pixels = pixels };
        // Declared after the surface and its pixels and thus disposed before them, since the draw
        // handler below uses both.
        using var services = GameProgram.Begin();
        Action<Painter> draw = static painter =>
        {
            painter.Clear(Colour.Black);
            Screen.Draw(painter);
        };
        World.DrawPhase += () =>
        {
            painter.DrawChanges(surface.Canvas, sides[0], sides[1], draw);
        };

        WaitFor(static () => World.Find<UITitleWindow>() != null);
        // Counted from the start of the process, so loading the runtime is included. The next
        // stage is a difference: a title at 1500 ms and a touch at 2700 ms print 1500 and 1200.
        double titleAt = SinceStart();
        Figures.Print($"{size}: program to title", titleAt, 2000);
        WaitFor(static () => App.HasSingleton && App.Instance.IsReady && World.Find("Touch") != null);
        double touchedAt = SinceStart();
        Figures.Print($"{size}: title to a touch", touchedAt - titleAt, 3000);
        Pointer.Tap(World.Find("Touch")!);
        WaitFor(static () => World.Find<UIToursWindow>() != null);
        Figures.Print($"{size}: touch to home", SinceStart() - touchedAt, 3000);

        // In the first minute, the battles begin, and every pose of the fighters is drawn for the first time.
        double[] first = StayHome(60);
        // StayHome(60) returns 3600 sorted times. 3600 / 20 is 180, so ^180 is index 3420, where
        // the slowest 180 frames begin.
        Figures.Print($"{size}: home's first minute, slowest 5 % of frames", first[^(first.Length / 20)], 12, $"slowest {first[^1]:F1}");
        // Covers what this thread allocates during the whole of StayHome, including the seconds it
        // leaves out, shared over the frames it returns.
        long garbage = GC.GetAllocatedBytesForCurrentThread();
        double[] times = StayHome(60);
        garbage = (GC.GetAllocatedBytesForCurrentThread() - garbage) / times.Length;
        Figures.Print($"{size}: home, a frame", times[times.Length / 2], sides[0] > 540 ? 12 : 4, $"slowest {times[^1]:F1}, {garbage} bytes of garbage");
        Figures.Print($"{size}: home, slowest 5 % of frames", times[^(times.Length / 20)], 8);
        PrintMemory("at home");
        foreach (var (name, open) in Windows)
        {
            // Opening runs inside the first of the 60 frames, so its own work counts there; the
            // last of the sorted times is the slowest.
            Figures.Print($"{size}: slowest frame while {name} opens", Frames(60, open)[^1], 50);
        }
        SettingHub.I.UI.OpenManagerWindow();
        Frames(60);
        // Several scroll views may exist, and the one with the tallest content is taken for the
        // heroes' list. The 60 frames before give the window time to fill it.
        var list = World.FindAll<ScrollView>().MaxBy(static v => v.Content?.Rect.Height)!;
        // The position swings between 0 and 1. One swing takes 2π × 40, about 251 frames, so 600
        // frames hold more than two.
        PrintMany("the heroes' list scrolls", 600, i => list.NormalisedPosition = new Vector2(0, 0.5f + 0.5f * MathF.Sin(i / 40f)));
        PrintMany("an answer comes over the heroes, as while a button is held", 60, static i => UIMessageOverlay.ShowMessage(MessageType.System, $"{i}", ""));
        SettingHub.I.UI.OpenToursWindow();
        Frames(600);
        PrintMemory("after all windows");
        World.TellQuit();

        void PrintMany(string what, int count, Action<int> doNext)
        {
            // The steps run in rising order of i, since Order reads them all before it sorts. The
            // count must be at least 20: below that, count / 20 is 0, and ^0 lies past the end.
            double[] times = [.. Enumerable.Range(0, count).Select(i => Frames(1, () => doNext(i))[0]).Order()];
            Figures.Print($"{size}: {what}", times[count / 2], 12, $"slowest 5 % above {times[^(count / 20)]:F1}");
        }

        void PrintMemory(string when) => Figures.PrintMemory($"{size}: memory {when}", Environment.WorkingSet, 400);
    }

    /// <summary>
    /// Returns the time of each frame in which no page is open above home, the slowest last. Pages that open by themselves are closed, and
    /// the second in which they close doesn't count.
    /// </summary>
    private static double[] StayHome(int seconds)
    {
        var times = new List<double>();
        while (times.Count < seconds * 60)
        {
            // Looked up once per second of 60 frames, before they run. When a page was open, it is
            // closed and that second is dropped, so the loop takes longer than the asked seconds.
            var pages = World.FindAll<AbstractUICanvas>().FindAll(static c => c is { IsActive: true, Type: CanvasType.Display or CanvasType.Popup });
            foreach (var page in pages) page.OnExitClick();
            double[] second = Frames(60);
            if (pages.Count == 0) times.AddRange(second);
        }
        times.Sort();
        return [.. times];
    }

    /// <summary>
    /// Uses the wall clock, because a Stopwatch can't reach back to before this code ran. Both
    /// times are brought to UTC, so the time zone doesn't matter.
    /// </summary>
    private static double SinceStart() => (DateTime.UtcNow - Process.GetCurrentProcess().StartTime.ToUniversalTime()).TotalMilliseconds;

    /// <summary>Runs frames at the pace of the machine's clock, like a window.</summary>
    private static void WaitFor(Func<bool> isTrue)
    {
        // Nothing sets this event, so its Wait just sleeps for the given time.
        using var pause = new ManualResetEventSlim();
        long last = Stopwatch.GetTimestamp();
        while (!isTrue())
        {
            // Spans the last step and the pause after it, so the game's time follows the
            // machine's. A step of 5 ms is followed by a pause of about 11.7 ms; after one of 20
            // ms, the next begins at once.
            var passed = Stopwatch.GetElapsedTime(last);
            last = Stopwatch.GetTimestamp();
            World.Step(passed.TotalSeconds);
            double left = FrameSeconds - Stopwatch.GetElapsedTime(last).TotalSeconds;
            if (left > 0) pause.Wait(TimeSpan.FromSeconds(left));
        }
    }

    /// <summary>
    /// Returns the processor time of each frame in milliseconds, the slowest last. Other programs on the machine hardly influence it.
    /// </summary>
    private static double[] Frames(int count, Action? atFirst = null)
    {
        var times = new double[count];
        for (int i = 0; i < count; i++)
        {
            // On Linux, this counts the work of this thread alone, not that of other threads or of
            // waiting.
            double start = ThreadTime.Milliseconds;
            if (i == 0) atFirst?.Invoke();
            World.Step(FrameSeconds);
            times[i] = ThreadTime.Milliseconds - start;
        }
        Array.Sort(times);
        return times;
    }
}

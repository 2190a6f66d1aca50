using System.Diagnostics;
using System.Numerics;

namespace Autoplay;

// What a player sees, and does with his hands. All who play by themselves do it by these.
public sealed partial class Script
{
    /// <summary>Real seconds that a screen may take to open and let itself be touched.</summary>
    private const double SecondsToOpen = 1;

    /// <summary>For no longer does the game ignore presses where something has just changed.</summary>
    private const double LongestRest = 3;

    private const double SecondsToClose = 0.6;

    private const int MostClosings = 10;

    /// <summary>What loads in the background needs the machine's own time, however fast the game's passes.</summary>
    private static readonly TimeSpan LeastPatience = TimeSpan.FromSeconds(5);

    public static bool Sees(string name, SceneObject? within = null) => FindAll(name, within).Count > 0;

    /// <summary>One of that name lies open to the pointer.</summary>
    public static bool CanTap(string name) => FindAll(name, null).Exists(static o => Pointer.FindPoint(o) != null);

    /// <summary>What lies open over the window. The sign that power is saved is none.</summary>
    public static List<AbstractUICanvas> FindPages() => World.FindAll<AbstractUICanvas>().FindAll(static c => c is { IsActive: true, Type: CanvasType.Display or CanvasType.Popup } and not UIPowerSaverOverlay);

    /// <summary>Taps the first object of that name that the pointer can reach, below another one when that is given.</summary>
    public void Tap(string name, SceneObject? within = null) => Reach(name, Pointer.Tap, within);

    /// <summary>The same for whoever comes back to it: it may be about to close, or not take presses yet.</summary>
    public static void TryTap(string name) => _ = FindAll(name, null).Exists(Pointer.Tap);

    /// <summary>Drags it by so many design units, y up.</summary>
    public void Drag(string name, Vector2 by) => Reach(name, o => Pointer.Drag(o, by));

    /// <summary>Opens a page and lets it come to rest. Whoever speaks at a first visit isn't listened to.</summary>
    public void Open(Action page, double secondsToRest)
    {
        page();
        for (host.Step(secondsToRest); World.Find<UIDialogueOverlay>() is { IsActive: true }; host.Step(secondsToRest)) Press("Escape");
    }

    /// <summary>Closes what lies open over the window. A lesson's hand goes until its goal is asked for again.</summary>
    public void CloseAll()
    {
        for (int closings = 0; FindPages() is { Count: > 0 } pages; closings++)
        {
            GuidePointer.End();
            if (closings == MostClosings) throw new ScriptException($"{pages[0].Name} can't be closed");
            foreach (var page in pages) page.OnExitClick();
            host.Step(SecondsToClose);
        }
    }

    public void Press(string key) => Post(new InputEvent(InputKind.KeyDown) { Key = key }, new InputEvent(InputKind.KeyUp) { Key = key });

    public void Step() => host.Step();

    /// <summary>The game is about to be followed, if it asks for anything.</summary>
    public void NoteAsked() => host.BeforeFollowing?.Invoke();

    public void Wait(double seconds)
    {
        double end = Clock.Seconds + seconds, mostReal = Clock.RealSeconds + seconds + 600;
        while (Clock.Seconds < end - 1e-9 && !host.HasEnded)
        {
            if (Clock.RealSeconds > mostReal) throw new ScriptException("game time stands still");
            host.Step();
        }
    }

    public void WaitFor(string name, double seconds)
    {
        double end = Clock.RealSeconds + seconds;
        var watch = Stopwatch.StartNew();
        while (World.Find(name) == null)
        {
            if (host.HasEnded) throw new ScriptException("the game has ended");
            if (Clock.RealSeconds > end && watch.Elapsed > LeastPatience) throw new ScriptException($"not visible after {seconds} seconds; {Seen()}");
            host.Step();
        }
    }

    private static bool RestOn(SceneObject o)
    {
        if (Pointer.FindPoint(o) is not { } point) return false;
        InputQueue.Post(new InputEvent(InputKind.PointerMoved) { Position = point });
        return true;
    }

    /// <summary>Does something with the first object of that name that the pointer can reach.</summary>
    private void Reach(string name, Func<SceneObject, bool> gesture, SceneObject? within = null)
    {
        var named = FindAll(name, within);
        if (named.Count == 0) throw new ScriptException($"no {name} is visible; {Seen()}");
        // The hand rests there first.
        for (double end = Clock.RealSeconds + LongestRest; Clock.RealSeconds < end && named.Exists(static o => Pointer.FindPoint(o) is { } place && Pointer.IsIgnored(place)); named = FindAll(name, within)) host.Step();
        for (double end = Clock.RealSeconds + SecondsToOpen; !named.Exists(o => gesture(o)); named = FindAll(name, within))
        {
            if (Clock.RealSeconds > end || named.Count == 0 || host.HasEnded) throw new ScriptException($"{name} is {FindCover(named)}; {Seen()}");
            host.Step();
        }
        do host.Step();
        while (Pointer.IsBusy && !host.HasEnded);
        // What the release caused has happened when the next command runs.
        if (!host.HasEnded) host.Step();
        if (host.Leisure > 0 && !host.HasEnded) host.Step(host.Leisure);
    }

    private static string FindCover(List<SceneObject> named)
    {
        if (named.Count == 0) return "gone";
        if (named.Find(static o => o.Transform is RectShape) is not { } shown) return "on no screen";
        var shape = (RectShape)shown.Transform;
        var pixel = shown.GetAbove<Canvas>()!.Top.ToPixel(shape.ToWorld(new Vector3(shape.Rect.X + shape.Rect.Width / 2, shape.Rect.Y + shape.Rect.Height / 2, 0)));
        return Pointer.HitTest(pixel) is { } cover ? $"covered by {cover.Path}" : "outside the window";
    }

    private void Post(params ReadOnlySpan<InputEvent> inputs)
    {
        foreach (var input in inputs) InputQueue.Post(input);
        host.Step();
    }

    private static List<SceneObject> FindAll(string name, SceneObject? within)
    {
        var found = new List<SceneObject>();
        Search(within?.Children ?? World.Roots);
        return found;

        void Search(IReadOnlyList<SceneObject> objects)
        {
            foreach (var o in objects)
            {
                if (!o.IsActive) continue;
                if (o.Name == name || o.Path == name || o.Path.EndsWith("/" + name, StringComparison.Ordinal)) found.Add(o);
                Search(o.Children);
            }
        }
    }

    private static string Seen() => $"open screens: {string.Join(", ", Canvas.All.Select(static c => c.Name))}";
}

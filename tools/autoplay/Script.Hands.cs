using System.Diagnostics;
using System.Numerics;

namespace Autoplay;

// Methods that find, tap and drag objects on the screen. All classes that play by themselves use them.
public sealed partial class Script
{
    /// <summary>Longest time, in real seconds, that a screen takes to open and to accept taps.</summary>
    private const double SecondsToOpen = 1;

    /// <summary>Longest time, in real seconds, that the game ignores presses on something that has just changed.</summary>
    private const double LongestRest = 3;

    private const double SecondsToClose = 0.6;

    private const int MostClosings = 10;

    /// <summary>
    /// Least time, by the machine's clock, to wait for something. Content that loads in the background needs this time, however fast the
    /// game's own time passes.
    /// </summary>
    private static readonly TimeSpan LeastPatience = TimeSpan.FromSeconds(5);

    public static bool Sees(string name, SceneObject? within = null) => FindAll(name, within).Count > 0;

    /// <summary>Returns whether the pointer can reach an object of that name.</summary>
    public static bool CanTap(string name) => FindAll(name, null).Exists(static o => Pointer.FindPoint(o) != null);

    /// <summary>Returns the pages that are open above the window. The overlay of the power saver doesn't count.</summary>
    public static List<AbstractUICanvas> FindPages() => World.FindAll<AbstractUICanvas>()
        .FindAll(static c => c is { IsActive: true, Type: CanvasType.Display or CanvasType.Popup } and not UIPowerSaverOverlay);

    /// <summary>
    /// Taps the first object of that name that the pointer can reach. If another object is given, only the objects below it are searched.
    /// </summary>
    public void Tap(string name, SceneObject? within = null) => Reach(name, Pointer.Tap, within);

    /// <summary>
    /// Taps an object if that is possible now, and does nothing otherwise. For callers that try again, because the object may be about to
    /// close or not accept presses yet.
    /// </summary>
    public static void TryTap(string name) => _ = FindAll(name, null).Exists(Pointer.Tap);

    /// <summary>Drags an object by a distance in design units, with y pointing up.</summary>
    public void Drag(string name, Vector2 by) => Reach(name, o => Pointer.Drag(o, by));

    /// <summary>
    /// Opens a page and waits until it has come to rest. The dialogue that some pages show on the first visit is skipped.
    /// </summary>
    public void Open(Action page, double secondsToRest)
    {
        page();
        for (host.Step(secondsToRest); World.Find<UIDialogueOverlay>() is { IsActive: true }; host.Step(secondsToRest)) Press("Escape");
    }

    /// <summary>Closes all pages above the window. A lesson's hand also disappears, until the player asks for its goal again.</summary>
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

    /// <summary>Leaves the topmost page by the back key, or by the slider of the screen saver, where the key does nothing.</summary>
    public void GoBack()
    {
        if (UIScreenSaverPopup.Instance is { } saver) saver.slider.Value = 1;
        else Press("Escape");
    }

    public void Press(string key) => Post(new InputEvent(InputKind.KeyDown) { Key = key }, new InputEvent(InputKind.KeyUp) { Key = key });

    public void Step() => host.Step();

    /// <summary>Tells the host that the game's next request, if there is one, is about to be followed.</summary>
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
        // Waits while the game still ignores presses there.
        double restEnd = Clock.RealSeconds + LongestRest;
        while (Clock.RealSeconds < restEnd && named.Exists(static o => Pointer.FindPoint(o) is { } place && Pointer.IsIgnored(place)))
        {
            host.Step();
            named = FindAll(name, within);
        }
        for (double end = Clock.RealSeconds + SecondsToOpen; !named.Exists(o => gesture(o)); named = FindAll(name, within))
        {
            if (Clock.RealSeconds > end || named.Count == 0 || host.HasEnded) throw new ScriptException($"{name} is {FindCover(named)}; {Seen()}");
            host.Step();
        }
        do host.Step();
        while (Pointer.IsBusy && !host.HasEnded);
        // One more frame passes, so that the effects of the release are there when the next command runs.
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

using System.Numerics;

namespace Engine;

/// <summary>Lets code use the pointer. Its gestures are treated like the player's, so they can't reach an object that is covered.</summary>
public static partial class Pointer
{
    private static readonly Queue<Gesture> Gestures = new();
    private static Gesture? _gesture;
    private static double _gestureStart;

    /// <summary>Whether a gesture of code is still in progress.</summary>
    public static bool IsBusy => _gesture != null || Gestures.Count > 0;

    /// <summary>
    /// Presses and releases the pointer on the object in the next frame. Returns false if the object can't be reached: it is hidden,
    /// covered or outside the window.
    /// </summary>
    public static bool Tap(SceneObject target) => Begin(target, Vector2.Zero, 0);

    /// <summary>Keeps the pointer pressed on the object for a number of real seconds.</summary>
    public static bool Hold(SceneObject target, double seconds) => Begin(target, Vector2.Zero, seconds);

    /// <summary>Drags the object by a distance in design units, with y pointing up.</summary>
    public static bool Drag(SceneObject target, Vector2 by, double seconds = 0.25) => Begin(target, by, seconds);

    /// <summary>
    /// Returns a point of the window, in device pixels, at which the pointer hits the object or something on it; null if there is none.
    /// </summary>
    public static Vector2? FindPoint(SceneObject target)
    {
        if (target is not { IsActive: true, Transform: RectShape shape } || target.GetAbove<Canvas>()?.Top is not { } canvas || !Canvas.IsOpen(target)) return null;
        var rect = shape.Rect;
        foreach (var (x, y) in stackalloc[] { (0.5f, 0.5f), (0.5f, 0.2f), (0.5f, 0.8f), (0.2f, 0.5f), (0.8f, 0.5f), (0.05f, 0.05f), (0.95f, 0.95f), (0.05f, 0.95f), (0.95f, 0.05f) })
        {
            var point = shape.ToWorld(new Vector3(rect.X + rect.Width * x, rect.Y + rect.Height * y, 0));
            var pixel = canvas.ToPixel(point);
            if (HitTest(pixel) is { } hit && (IsAbove(target, hit) || (IsAbove(hit, target) && !IsMasked(target, point)))) return pixel;
        }
        return null;
    }

    private static bool IsAbove(SceneObject upper, SceneObject lower)
    {
        for (SceneObject? o = lower; o != null; o = o.Parent)
            if (o == upper) return true;
        return false;
    }

    /// <summary>Returns whether the object is invisible at this point because a list has scrolled it away.</summary>
    private static bool IsMasked(SceneObject target, Vector3 point)
    {
        for (var o = target.Parent; o != null; o = o.Parent)
            if (o.Get<Mask>() is { IsRunning: true } && o.Transform is RectShape shape && shape.ToLocal(point) is var at && !shape.Rect.Contains(new Vector2(at.X, at.Y))) return true;
        return false;
    }

    private static bool Begin(SceneObject target, Vector2 by, double seconds)
    {
        if (FindPoint(target) is not { } from) return false;
        float factor = target.GetAbove<Canvas>()!.Factor;
        Gestures.Enqueue(new Gesture(from, from + new Vector2(by.X, -by.Y) * factor, seconds));
        return true;
    }

    private static void MoveGesture()
    {
        if (_gesture == null)
        {
            // Code waits as long as the player's presses would be ignored.
            if (!Gestures.TryPeek(out var next) || IsIgnored(next.From)) return;
            _gesture = Gestures.Dequeue();
            _gestureStart = Clock.RealSeconds;
            Post(InputKind.PointerDown, _gesture.From);
        }
        double part = _gesture.Seconds <= 0 ? 1 : Math.Min(1, (Clock.RealSeconds - _gestureStart) / _gesture.Seconds);
        var at = Vector2.Lerp(_gesture.From, _gesture.To, (float)part);
        Post(InputKind.PointerMoved, at);
        if (part < 1) return;
        Post(InputKind.PointerUp, at);
        _gesture = null;
    }

    private static void Post(InputKind kind, Vector2 pixel) => InputQueue.Post(new InputEvent(kind) { Position = pixel });

    private sealed record Gesture(Vector2 From, Vector2 To, double Seconds);
}

using System.Numerics;

namespace Engine;

/// <summary>Tells where objects of the interface are in the window, in device pixels, and whether they are visible.</summary>
public static class Sight
{
    private const float LeastAlpha = 0.1f;

    /// <summary>
    /// Returns whether the object is visible: its middle is in the window, no group above it has faded out, and no list has scrolled it
    /// away.
    /// </summary>
    public static bool IsSeen(SceneObject o)
    {
        var middle = PixelsOf(o).Centre;
        if (!new Rect(0, 0, Application.ScreenSize.X, Application.ScreenSize.Y).Contains(middle)) return false;
        for (var above = o; above != null; above = above.Parent)
            if (above.Get<CanvasGroup>() is { Enabled: true, Alpha: < LeastAlpha } || (above.Get<Mask>() is { IsRunning: true } && !PixelsOf(above).Contains(middle))) return false;
        return true;
    }

    /// <summary>
    /// Returns the object's rectangle in the window, in device pixels. The object must have a rectangle and lie below a canvas.
    /// </summary>
    public static Rect PixelsOf(SceneObject o)
    {
        var rect = ((RectShape)o.Transform).WorldRect;
        var top = o.GetAbove<Canvas>()!.Top;
        return Rect.Around(top.ToPixel(new Vector3(rect.Centre, 0)), rect.Width * top.Factor, rect.Height * top.Factor);
    }

    /// <summary>Returns the area that the letters of a text cover, in device pixels.</summary>
    public static Rect LettersOf(Label label)
    {
        var place = PixelsOf(label.Owner);
        float factor = place.Width / Math.Max(1, label.Shape.Width);
        var size = Vector2.Min((label.Wraps ? label.Measure(label.Shape.Width) : label.PreferredSize) * factor, place.Size);
        float x = label.Align switch { HorizontalAlign.Left => 0, HorizontalAlign.Right => 1, _ => 0.5f };
        float y = label.VerticalAlign switch { VerticalAlign.Top => 0, VerticalAlign.Bottom => 1, _ => 0.5f };
        return new Rect(place.X + (place.Width - size.X) * x, place.Y + (place.Height - size.Y) * y, size.X, size.Y);
    }
}

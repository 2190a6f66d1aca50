using System.Numerics;

namespace Engine;

/// <summary>Where things of the interface stand in the window, in its pixels, and whether they can be seen there.</summary>
public static class Sight
{
    private const float LeastAlpha = 0.1f;

    /// <summary>Its middle is in the window, nothing above it has faded away, and no list has scrolled it out.</summary>
    public static bool IsSeen(SceneObject o)
    {
        var middle = PixelsOf(o).Centre;
        if (!new Rect(0, 0, Application.ScreenSize.X, Application.ScreenSize.Y).Contains(middle)) return false;
        for (var above = o; above != null; above = above.Parent)
            if (above.Get<CanvasGroup>() is { Enabled: true, Alpha: < LeastAlpha } || (above.Get<Mask>() is { IsRunning: true } && !PixelsOf(above).Contains(middle))) return false;
        return true;
    }

    /// <summary>For an object with a rectangle, below a canvas.</summary>
    public static Rect PixelsOf(SceneObject o)
    {
        var rect = ((RectShape)o.Transform).WorldRect;
        var top = o.GetAbove<Canvas>()!.Top;
        return Rect.Around(top.ToPixel(new Vector3(rect.Centre, 0)), rect.Width * top.Factor, rect.Height * top.Factor);
    }

    /// <summary>What a text's letters take of its place.</summary>
    public static Rect LettersOf(Label label)
    {
        var place = PixelsOf(label.Owner);
        float factor = place.Width / Math.Max(1, label.Shape.Width);
        var size = Vector2.Min((label.Wraps ? label.Measure(label.Shape.Width) : label.PreferredSize) * factor, place.Size);
        float x = label.Align switch { HorizontalAlign.Left => 0, HorizontalAlign.Right => 1, _ => 0.5f }, y = label.VerticalAlign switch { VerticalAlign.Top => 0, VerticalAlign.Bottom => 1, _ => 0.5f };
        return new Rect(place.X + (place.Width - size.X) * x, place.Y + (place.Height - size.Y) * y, size.X, size.Y);
    }
}

using System.Numerics;

namespace Stellan.Beta;

/// <summary>Whether something that is only shown would lie on what the player wants to press next, or to read, or where he can't see it.</summary>
internal static class ButtonCover
{
    /// <summary>Design units around it; what has just been shown still swells.</summary>
    private const float Margin = 12;

    /// <summary>What is higher is a row or a card that can be tapped too: all of a list would be one button.</summary>
    private const float MostHeight = 130;

    /// <summary>For an area of the canvas's world.</summary>
    public static bool Exists(Canvas canvas, Rect area)
    {
        var window = new Rect(0, 0, Application.ScreenSize.X, Application.ScreenSize.Y);
        for (float x = 0; x <= 1; x += 0.25f)
        {
            for (float y = 0; y <= 1; y += 0.5f)
            {
                var pixel = canvas.ToPixel(new Vector3(area.X - Margin + (area.Width + 2 * Margin) * x, area.Y - Margin + (area.Height + 2 * Margin) * y, 0));
                if (!window.Contains(pixel)) return true;
                if (Pointer.HitTest(pixel)?.GetAbove<Button>() is { Transform: RectShape { Height: <= MostHeight } }) return true;
            }
        }
        return false;
    }

    /// <summary>A number that has just changed is what the player wants to see.</summary>
    public static bool HidesNumber(Canvas canvas, Rect area)
    {
        if (Pointer.HitTest(canvas.ToPixel(new Vector3(area.Centre, 0)))?.GetAbove<Canvas>()?.Top is not { } page) return false;
        var covered = ToPixels(canvas, area);
        return page.Owner.AllBelow<Label>(false).Exists(l => l.Text.Length > 0 && char.IsAsciiDigit(l.Text[0]) && ToPixels(page, l.Shape.WorldRect).Overlaps(covered));
    }

    private static Rect ToPixels(Canvas canvas, Rect area) =>
        Rect.Between(canvas.ToPixel(new Vector3(area.Position, 0)), canvas.ToPixel(new Vector3(area.Right, area.Bottom, 0)));
}

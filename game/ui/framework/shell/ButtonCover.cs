using System.Numerics;

namespace Stellan.Beta;

/// <summary>Whether something that is only shown would lie on what the player wants to press next, on a number, or where he can't see it.</summary>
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
                var hit = Pointer.HitTest(pixel);
                if (hit?.GetAbove<Button>() is { Transform: RectShape { Height: <= MostHeight } } || IsNumber(hit?.Get<Label>())) return true;
            }
        }
        return false;
    }

    /// <summary>What has just changed is what the player wants to see.</summary>
    private static bool IsNumber(Label? label) => label is { Text: { Length: > 0 } text } && char.IsAsciiDigit(text[0]);
}

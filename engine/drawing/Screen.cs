using System.Numerics;

namespace Engine;

/// <summary>The whole window's picture. The host, or a test without a window, draws it; the interface listens.</summary>
public static class Screen
{
    /// <summary>Everything is drawn anew in each frame. The painter's units are device pixels: a listener pushes its own scale.</summary>
    public static event Action<Painter>? Drawing;

    /// <summary>What the host clears the window with: it shows where nothing is drawn, as between two screens.</summary>
    public static Colour Ground { get; set; } = Colour.Black;

    public static void Draw(Painter painter)
    {
        if (Drawing == null) return;
        int depth = painter.Depth;
        foreach (var listener in Delegate.EnumerateInvocationList(Drawing))
        {
            try
            {
                listener(painter);
            }
            catch (Exception e)
            {
                painter.PopTo(depth);
                Log.Exception(e, "drawing the screen");
            }
        }
    }

    /// <summary>The screen as it stands, as a PNG of <see cref="Application.ScreenSize"/>.</summary>
    public static byte[] TakePicture()
    {
        Vector2 size = Application.ScreenSize;
        return Picture.Render((int)size.X, (int)size.Y, static painter =>
        {
            painter.Clear(Ground);
            Draw(painter);
        });
    }
}

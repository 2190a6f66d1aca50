using System.Numerics;

namespace Engine;

/// <summary>
/// The picture of the whole window. The host, or a test without a window, calls <see cref="Draw"/>; the interface listens to <see
/// cref="Drawing"/>.
/// </summary>
public static class Screen
{
    /// <summary>
    /// Raised for each frame, in which everything is drawn anew. The painter's units are device pixels; each listener pushes its own scale.
    /// </summary>
    public static event Action<Painter>? Drawing;

    /// <summary>Colour with which the host clears the window. It shows where nothing is drawn, for example between two screens.</summary>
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

    /// <summary>Returns the current screen as a PNG of <see cref="Application.ScreenSize"/>.</summary>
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

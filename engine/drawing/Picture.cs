using SkiaSharp;

namespace Engine;

/// <summary>Draws a frame without a window, for tests, tools and stored pictures.</summary>
public static class Picture
{
    /// <summary>
    /// Returns a PNG of the given size in device pixels. <paramref name="scale"/> is the number of device pixels per design unit.
    /// </summary>
    public static byte[] Render(int width, int height, Action<Painter> draw, float scale = 1)
    {
        using var image = RenderImage(width, height, draw, scale);
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    public static SKImage RenderImage(int width, int height, Action<Painter> draw, float scale = 1)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        var painter = new Painter { BakesAtOnce = true };
        painter.Begin(surface.Canvas, scale, new Rect(0, 0, width, height));
        draw(painter);
        painter.End();
        return surface.Snapshot();
    }
}

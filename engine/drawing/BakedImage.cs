using SkiaSharp;

namespace Engine;

/// <summary>
/// A picture that is drawn pixel for pixel, again and again. Clear edges are cut off, and a large part that hides
/// what lies behind is kept apart: it is copied five times as fast as it could be blended.
/// </summary>
public sealed class BakedImage : IDisposable
{
    /// <summary>Below this, drawing several pieces costs more than it saves.</summary>
    private const int LeastSolidPixels = 20_000;

    private readonly List<(SKImage Image, int X, int Y)> _pieces = [];
    private SKImage? _whole;

    private BakedImage(SKPixmap pixels)
    {
        (Width, Height) = (pixels.Width, pixels.Height);
        var solid = SolidArea.Find(pixels);
        if (solid.Width * solid.Height < LeastSolidPixels)
        {
            Add(pixels, pixels.Rect, SKAlphaType.Premul);
            return;
        }
        Add(pixels, new SKRectI(0, 0, Width, solid.Top), SKAlphaType.Premul);
        Add(pixels, new SKRectI(0, solid.Top, solid.Left, solid.Bottom), SKAlphaType.Premul);
        Add(pixels, solid, SKAlphaType.Opaque);
        Add(pixels, new SKRectI(solid.Right, solid.Top, Width, solid.Bottom), SKAlphaType.Premul);
        Add(pixels, new SKRectI(0, solid.Bottom, Width, Height), SKAlphaType.Premul);
    }

    public int Width { get; }

    public int Height { get; }

    /// <summary>What it takes in memory.</summary>
    public int Bytes { get; private set; }

    /// <summary>In one piece, for drawing it turned or stretched. Made at the first use.</summary>
    internal SKImage Whole
    {
        get
        {
            if (_whole != null) return _whole;
            using var surface = SKSurface.Create(new SKImageInfo(Width, Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
            Draw(surface.Canvas, 0, 0, null);
            Bytes += Width * Height * 4;
            return _whole = surface.Snapshot();
        }
    }

    /// <summary>Calls the drawing once, on a clear canvas of so many device pixels.</summary>
    public static BakedImage Bake(int width, int height, Action<SKCanvas> draw)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        draw(surface.Canvas);
        using var pixels = surface.PeekPixels();
        return new BakedImage(pixels);
    }

    public void Dispose()
    {
        foreach (var (image, _, _) in _pieces) image.Dispose();
        _pieces.Clear();
        _whole?.Dispose();
        _whole = null;
    }

    internal void Draw(SKCanvas canvas, float x, float y, SKPaint? paint)
    {
        foreach (var (image, left, top) in _pieces) canvas.DrawImage(image, x + left, y + top, Painter.Exact, paint);
    }

    private void Add(SKPixmap pixels, SKRectI area, SKAlphaType alpha)
    {
        if (alpha != SKAlphaType.Opaque) area = SolidArea.Trim(pixels, area);
        if (area.Width <= 0 || area.Height <= 0) return;
        var info = new SKImageInfo(area.Width, area.Height, pixels.ColorType, alpha);
        _pieces.Add((SKImage.FromPixelCopy(info, pixels.GetPixels(area.Left, area.Top), pixels.RowBytes), area.Left, area.Top));
        Bytes += info.BytesSize;
    }
}

using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>
/// A picture that is drawn pixel for pixel, again and again. Clear edges are cut off, and a large part that hides
/// what lies behind is kept apart: it is copied five times as fast as it could be blended. One of a single colour, as
/// most panels have, needs no pixels at all, and neither does the opening of a frame.
/// </summary>
public sealed class BakedImage : IDisposable
{
    /// <summary>Below this, drawing several pieces costs more than it saves.</summary>
    private const int LeastSolidPixels = 20_000;

    /// <summary>Only of larger ones it pays to leave out what something else hides.</summary>
    private const int LeastLargePixels = 100_000;

    /// <summary>In bytes: enough for a fighter's pose.</summary>
    private const int MostIdleBench = 1 << 20;

    private static long _lastNumber;

    /// <summary>Where every image of this thread is drawn before its pixels are taken over: as large as the largest so far.</summary>
    [ThreadStatic]
    private static unsafe void* _bench;

    [ThreadStatic]
    private static int _benchBytes;

    private static readonly SKPaint Filling = new();

    private readonly List<(SKImage Image, int X, int Y)> _pieces = [];

    /// <summary>The part that hides what lies behind.</summary>
    private SKRectI _solid;

    /// <summary>The solid part's, when it has only one: it is filled then.</summary>
    private SKColor? _solidColour;

    private SKImage? _whole;

    internal BakedImage(SKPixmap pixels, bool isPacked = false)
    {
        Place = new LinkedListNode<BakedImage>(this);
        (Width, Height) = (pixels.Width, pixels.Height);
        if (isPacked)
        {
            var packed = new PackedPixels(pixels, ContentOf(pixels, pixels.Rect));
            if (packed.IsSmall)
            {
                (Packed, Bytes) = (packed, packed.Bytes);
                if (IsLarge) _solid = SolidArea.Find(pixels);
                return;
            }
            packed.Dispose();
        }
        var solid = Width * Height < LeastSolidPixels ? default : SolidArea.FindFlat(pixels);
        bool isFlat = solid.Width * solid.Height >= LeastSolidPixels;
        if (!isFlat && Width * Height >= LeastSolidPixels) solid = SolidArea.Find(pixels);
        if (solid.Width * solid.Height < LeastSolidPixels)
        {
            Add(pixels, pixels.Rect, SKAlphaType.Premul);
            return;
        }
        // Nothing is drawn where a frame is open.
        var colour = pixels.GetPixelColor(solid.Left, solid.Top);
        if (colour.Alpha > 0) (_solid, _solidColour) = (solid, isFlat ? colour : null);
        Add(pixels, new SKRectI(0, 0, Width, solid.Top), SKAlphaType.Premul);
        Add(pixels, new SKRectI(0, solid.Top, solid.Left, solid.Bottom), SKAlphaType.Premul);
        if (!isFlat) Add(pixels, solid, SKAlphaType.Opaque);
        Add(pixels, new SKRectI(solid.Right, solid.Top, Width, solid.Bottom), SKAlphaType.Premul);
        Add(pixels, new SKRectI(0, solid.Bottom, Width, Height), SKAlphaType.Premul);
    }

    public int Width { get; }

    public int Height { get; }

    internal bool IsLarge => Width * Height >= LeastLargePixels;

    /// <summary>What it takes in memory.</summary>
    public int Bytes { get; private set; }

    /// <summary>Its pixels, far smaller. They are unpacked where they can't be drawn as they are.</summary>
    internal PackedPixels? Packed { get; private set; }

    /// <summary>It has only its packed pixels.</summary>
    internal bool IsLaidAway => Packed != null && _pieces.Count == 0;

    /// <summary>Unique in this run.</summary>
    internal long Number { get; } = Interlocked.Increment(ref _lastNumber);

    /// <summary>On its shelf. This and the next three are <see cref="ImageMemory"/>'s own notes.</summary>
    internal LinkedListNode<BakedImage> Place { get; }

    internal ImageMemory.Shelf? Shelf { get; set; }

    internal long UsedIn { get; set; }

    internal int CountedBytes { get; set; }

    /// <summary>Tells whoever found it by a key that it is no more.</summary>
    internal Action? Dropped { get; set; }

    /// <summary>In one piece, for drawing it stretched. Made at the first use, and gone when it was not used for a while.</summary>
    internal SKImage Whole
    {
        get
        {
            ImageMemory.UseWhole(this);
            if (_whole != null) return _whole;
            using var surface = SKSurface.Create(new SKImageInfo(Width, Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
            if (FillFor(null) is { } fill) surface.Canvas.DrawRect(SolidAt(0, 0), fill);
            DrawPieces(surface.Canvas, 0, 0, null);
            Bytes += Width * Height * 4;
            return _whole = surface.Snapshot();
        }
    }

    /// <summary>Calls the drawing once, on a clear canvas of so many device pixels.</summary>
    /// <param name="width">In device pixels.</param>
    /// <param name="height">In device pixels.</param>
    /// <param name="draw">Draws it.</param>
    /// <param name="isPacked">Its pixels are kept packed, if that makes them much fewer: for fighters and lands.</param>
    public static BakedImage Bake(int width, int height, Action<SKCanvas> draw, bool isPacked = false)
    {
        var info = new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        using var surface = SKSurface.Create(info, BenchFor(info), info.RowBytes);
        surface.Canvas.Clear();
        draw(surface.Canvas);
        using var pixels = surface.PeekPixels();
        return new BakedImage(pixels, isPacked);
    }

    internal void DropWhole()
    {
        if (_whole == null) return;
        _whole.Dispose();
        _whole = null;
        Bytes -= Width * Height * 4;
    }

    public void Dispose()
    {
        DisposePieces();
        Packed?.Dispose();
        Packed = null;
        Dropped?.Invoke();
        Dropped = null;
    }

    /// <summary>Only the packed pixels stay.</summary>
    internal void LayAway()
    {
        DisposePieces();
        Bytes = Packed!.Bytes;
    }

    /// <summary>The part that hides what lies behind, when the picture is drawn there.</summary>
    internal SKRect SolidAt(float x, float y) => _solid.IsEmpty ? default : SKRect.Create(x + _solid.Left, y + _solid.Top, _solid.Width, _solid.Height);

    /// <summary>What fills the solid part; null when it has pixels of its own.</summary>
    internal SKPaint? FillFor(SKPaint? paint)
    {
        if (_solidColour is not { } colour) return null;
        Filling.Color = colour.WithAlpha(paint?.Color.Alpha ?? 255);
        Filling.ColorFilter = paint?.ColorFilter;
        return Filling;
    }

    /// <summary>All but what is filled.</summary>
    internal void DrawPieces(SKCanvas canvas, float x, float y, SKPaint? paint)
    {
        Unpack();
        foreach (var (image, left, top) in _pieces) canvas.DrawImage(image, x + left, y + top, Painter.Exact, paint);
    }

    /// <summary>Turned or stretched by the canvas, whose matrix that is.</summary>
    internal void DrawSampled(SKCanvas canvas, in SKMatrix matrix, float x, float y, in SKSamplingOptions sampling, SKPaint? paint)
    {
        Unpack();
        if (_solidColour == null && _pieces is [var only])
        {
            canvas.DrawImage(only.Image, x + only.X, y + only.Y, sampling, paint);
            return;
        }
        if (matrix is not { SkewX: 0, SkewY: 0, ScaleX: > 0, ScaleY: > 0 })
        {
            canvas.DrawImage(Whole, x, y, sampling, paint);
            return;
        }
        // Neighbours end on the same whole pixel, so that no seam shows.
        canvas.SetMatrix(SKMatrix.Identity);
        if (FillFor(paint) is { } fill) canvas.DrawRect(PlaceOf(_solid, matrix, x, y), fill);
        foreach (var (image, left, top) in _pieces) canvas.DrawImage(image, PlaceOf(SKRectI.Create(left, top, image.Width, image.Height), matrix, x, y), sampling, paint);
        canvas.SetMatrix(matrix);
    }

    /// <summary>As large as the rectangle.</summary>
    internal void DrawStretched(SKCanvas canvas, in SKRect to, in SKSamplingOptions sampling, SKPaint? paint)
    {
        Unpack();
        // A copy in one piece would take as much memory again.
        if (_solidColour != null || _pieces is not [var only]) canvas.DrawImage(Whole, to, sampling, paint);
        else canvas.DrawImage(only.Image, SKMatrix.CreateScale(to.Width / Width, to.Height / Height).PostConcat(SKMatrix.CreateTranslation(to.Left, to.Top)).MapRect(SKRect.Create(only.X, only.Y, only.Image.Width, only.Image.Height)), sampling, paint);
    }

    private static SKRect PlaceOf(SKRectI piece, in SKMatrix matrix, float x, float y)
    {
        var place = matrix.MapRect(new SKRect(x + piece.Left, y + piece.Top, x + piece.Right, y + piece.Bottom));
        return new SKRect(MathF.Round(place.Left), MathF.Round(place.Top), MathF.Round(place.Right), MathF.Round(place.Bottom));
    }

    /// <summary>A thread that has nothing to draw gives back what a large image took.</summary>
    internal static unsafe void ClearBench()
    {
        if (_benchBytes <= MostIdleBench) return;
        NativeMemory.Free(_bench);
        _bench = null;
        _benchBytes = 0;
    }

    private static unsafe IntPtr BenchFor(in SKImageInfo info)
    {
        if (_bench == null || _benchBytes < info.BytesSize)
        {
            _benchBytes = info.BytesSize;
            _bench = NativeMemory.Realloc(_bench, (nuint)_benchBytes);
        }
        return (IntPtr)_bench;
    }

    private void DisposePieces()
    {
        foreach (var (image, _, _) in _pieces) image.Dispose();
        _pieces.Clear();
        _whole?.Dispose();
        _whole = null;
    }

    private void Unpack()
    {
        if (Packed is not { Area: { Width: > 0, Height: > 0 } area }) return;
        if (_pieces.Count == 0)
        {
            var info = new SKImageInfo(area.Width, area.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
            _pieces.Add((PixelBlock.Make(info, Packed.Unpack), area.Left, area.Top));
            Bytes += info.BytesSize;
        }
        ImageMemory.UseUnpacked(this);
    }

    private void Add(SKPixmap pixels, SKRectI area, SKAlphaType alpha)
    {
        if (alpha != SKAlphaType.Opaque) area = ContentOf(pixels, area);
        if (area.Width <= 0 || area.Height <= 0) return;
        _pieces.Add((PixelBlock.Copy(pixels, area, alpha), area.Left, area.Top));
        Bytes += area.Width * area.Height * 4;
    }

    /// <summary>The area without its clear edges. One clear pixel stays on each side: turned, the edge then blends as that of the whole image.</summary>
    private static SKRectI ContentOf(SKPixmap pixels, SKRectI area)
    {
        var content = SolidArea.Trim(pixels, area);
        return content.Width <= 0 || content.Height <= 0 ? default : SKRectI.Intersect(area, SKRectI.Inflate(content, 1, 1));
    }
}

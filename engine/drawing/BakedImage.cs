using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>
/// A picture that is drawn again and again, pixel for pixel. Transparent edges are cut off. A large opaque part is kept separately, because
/// copying it is five times as fast as blending it. If that part has only one colour, as in most panels, it needs no pixels at all; neither
/// does the transparent opening of a frame.
/// </summary>
public sealed class BakedImage : IDisposable
{
    /// <summary>Number of pixels below which drawing several pieces costs more than it saves.</summary>
    private const int LeastSolidPixels = 20_000;

    /// <summary>Number of pixels from which it pays to leave out the parts of an image that other things hide.</summary>
    private const int LeastLargePixels = 100_000;

    /// <summary>Size, in bytes, of the buffer that an idle thread may keep: enough for a fighter's pose.</summary>
    private const int MostIdleBench = 1 << 20;

    private static long _lastNumber;

    /// <summary>
    /// Buffer in which this thread draws each image before the pixels are copied. It is as large as the largest image so far.
    /// </summary>
    [ThreadStatic]
    private static unsafe void* _bench;

    [ThreadStatic]
    private static int _benchBytes;

    private static readonly SKPaint Filling = new();

    private readonly List<(SKImage Image, int X, int Y)> _pieces = [];

    /// <summary>The opaque part, which hides everything behind it.</summary>
    private SKRectI _solid;

    /// <summary>Colour of the opaque part if it has only one. The part is then filled with this colour instead of copied.</summary>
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
        // The transparent opening of a frame is left out, because there is nothing to draw.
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

    /// <summary>Memory that the image takes, in bytes.</summary>
    public int Bytes { get; private set; }

    /// <summary>The image's pixels in a much smaller form. They are unpacked only where they can't be drawn directly.</summary>
    internal PackedPixels? Packed { get; private set; }

    /// <summary>Whether the image consists of nothing but its packed pixels.</summary>
    internal bool IsLaidAway => Packed != null && _pieces.Count == 0;

    /// <summary>Number of the image, unique in this run of the program.</summary>
    internal long Number { get; } = Interlocked.Increment(ref _lastNumber);

    /// <summary>Position on the image's shelf. <see cref="ImageMemory"/> alone uses this property and the next three.</summary>
    internal LinkedListNode<BakedImage> Place { get; }

    internal ImageMemory.Shelf? Shelf { get; set; }

    internal long UsedIn { get; set; }

    internal int CountedBytes { get; set; }

    /// <summary>Called when the image is disposed of, so that code that found it by a key forgets it.</summary>
    internal Action? Dropped { get; set; }

    /// <summary>
    /// The image in one piece, for drawing it stretched. It is made at the first use, and dropped when it hasn't been used for a while.
    /// </summary>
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

    /// <summary>Creates an image by calling the drawing once, on a transparent canvas of the given size.</summary>
    /// <param name="width">Width in device pixels.</param>
    /// <param name="height">Height in device pixels.</param>
    /// <param name="draw">Draws the content of the image.</param>
    /// <param name="isPacked">Whether the pixels are kept packed if that saves enough memory, as for fighters and lands.</param>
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

    /// <summary>Releases everything but the packed pixels.</summary>
    internal void LayAway()
    {
        DisposePieces();
        Bytes = Packed!.Bytes;
    }

    /// <summary>Returns the opaque part of the image when it is drawn at that point, in device pixels.</summary>
    internal SKRect SolidAt(float x, float y) => _solid.IsEmpty ? default : SKRect.Create(x + _solid.Left, y + _solid.Top, _solid.Width, _solid.Height);

    /// <summary>Returns the paint that fills the opaque part; null if that part has pixels of its own.</summary>
    internal SKPaint? FillFor(SKPaint? paint)
    {
        if (_solidColour is not { } colour) return null;
        Filling.Color = colour.WithAlpha(paint?.Color.Alpha ?? 255);
        Filling.ColorFilter = paint?.ColorFilter;
        return Filling;
    }

    /// <summary>Draws everything but the part that is filled with one colour.</summary>
    internal void DrawPieces(SKCanvas canvas, float x, float y, SKPaint? paint)
    {
        Unpack();
        foreach (var (image, left, top) in _pieces) canvas.DrawImage(image, x + left, y + top, Painter.Exact, paint);
    }

    /// <summary>Draws the image turned or stretched by the canvas, whose current matrix is <paramref name="matrix"/>.</summary>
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
        // The pieces end on whole pixels, so that no seam shows between them.
        canvas.SetMatrix(SKMatrix.Identity);
        if (FillFor(paint) is { } fill) canvas.DrawRect(PlaceOf(_solid, matrix, x, y), fill);
        foreach (var (image, left, top) in _pieces) canvas.DrawImage(image, PlaceOf(SKRectI.Create(left, top, image.Width, image.Height), matrix, x, y), sampling, paint);
        canvas.SetMatrix(matrix);
    }

    /// <summary>Draws the image stretched to the rectangle.</summary>
    internal void DrawStretched(SKCanvas canvas, in SKRect to, in SKSamplingOptions sampling, SKPaint? paint)
    {
        Unpack();
        // An image of one piece is stretched directly, because a copy of it would take as much memory again.
        if (_solidColour != null || _pieces is not [var only])
        {
            canvas.DrawImage(Whole, to, sampling, paint);
            return;
        }
        var stretch = SKMatrix.CreateScale(to.Width / Width, to.Height / Height).PostConcat(SKMatrix.CreateTranslation(to.Left, to.Top));
        canvas.DrawImage(only.Image, stretch.MapRect(SKRect.Create(only.X, only.Y, only.Image.Width, only.Image.Height)), sampling, paint);
    }

    private static SKRect PlaceOf(SKRectI piece, in SKMatrix matrix, float x, float y)
    {
        var place = matrix.MapRect(new SKRect(x + piece.Left, y + piece.Top, x + piece.Right, y + piece.Bottom));
        return new SKRect(MathF.Round(place.Left), MathF.Round(place.Top), MathF.Round(place.Right), MathF.Round(place.Bottom));
    }

    /// <summary>Releases the thread's buffer if a large image has made it large. Called when the thread has nothing to draw.</summary>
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

    /// <summary>
    /// Returns the area without its transparent edges, except for one transparent pixel on each side: it lets the edges blend smoothly when
    /// the image is turned.
    /// </summary>
    private static SKRectI ContentOf(SKPixmap pixels, SKRectI area)
    {
        var content = SolidArea.Trim(pixels, area);
        return content.Width <= 0 || content.Height <= 0 ? default : SKRectI.Intersect(area, SKRectI.Inflate(content, 1, 1));
    }
}

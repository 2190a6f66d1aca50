using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Stores flat art in little memory: in each row, a colour that repeats is stored once, with the number of its pixels. It can be drawn
/// directly onto pixels in memory, which takes half the time of drawing an image.
/// </summary>
internal sealed unsafe class PackedPixels : IDisposable
{
    /// <summary>Fewest pixels of one colour that are stored with their number; fewer are stored one by one.</summary>
    private const int LeastRun = 6;

    private const int CountBits = 16, MostCounted = (1 << CountBits) - 1;

    private const uint EverySecond = 0x00FF00FF;

    /// <summary>
    /// Largest packing buffer that is kept for the next picture, as a number of 32-bit values: enough for a strip of land.
    /// </summary>
    private const int MostIdleBench = 1 << 18;

    /// <summary>Number of pixels that are unpacked and drawn at a time, so few that they stay in the processor's cache.</summary>
    private const int BenchPixels = 1 << 15;

    /// <summary>Buffer in which this thread packs.</summary>
    [ThreadStatic]
    private static List<uint>? _bench;

    /// <summary>
    /// The packed pixels: first the index at which each row begins, then the rows. Each part of a row begins with two counts in one value:
    /// the number of single pixels that follow, and how often the colour after them repeats.
    /// </summary>
    private uint* _data;

    /// <param name="pixels">The whole picture.</param>
    /// <param name="area">The part of the picture that is stored.</param>
    public PackedPixels(SKPixmap pixels, SKRectI area)
    {
        Area = area;
        var data = _bench ??= [];
        CollectionsMarshal.SetCount(data, area.Height);
        for (int y = 0; y < area.Height; y++)
        {
            data[y] = (uint)data.Count;
            Pack(new ReadOnlySpan<uint>((void*)pixels.GetPixels(area.Left, area.Top + y), area.Width), data);
        }
        Bytes = data.Count * sizeof(uint);
        // Native memory, because the garbage collector would hold much more memory than these many large arrays take.
        _data = (uint*)NativeMemory.Alloc((nuint)Bytes);
        CollectionsMarshal.AsSpan(data).CopyTo(new Span<uint>(_data, data.Count));
        if (data.Capacity > MostIdleBench) _bench = null;
    }

    /// <summary>Where the stored part lies in the picture.</summary>
    public SKRectI Area { get; }

    public int Bytes { get; }

    /// <summary>Whether packing saves enough memory. It hardly does for glows and similar art.</summary>
    public bool IsSmall => Bytes / sizeof(uint) <= Area.Width * Area.Height * 2 / 3;

    /// <summary>Writes the pixels of all rows, one after the other.</summary>
    public void Unpack(Span<uint> pixels)
    {
        fixed (uint* to = pixels) Unpack(to, 0, Area.Height);
    }

    /// <summary>Draws the picture with its upper left corner at the point, as far as it lies inside <paramref name="part"/>.</summary>
    public void Draw(SKPixmap target, int x, int y, in SKRectI part)
    {
        (x, y) = (x + Area.Left, y + Area.Top);
        var seen = SKRectI.Intersect(SKRectI.Intersect(part, target.Rect), SKRectI.Create(x, y, Area.Width, Area.Height));
        for (int row = seen.Top; row < seen.Bottom; row++) DrawRow((uint*)(target.GetPixels() + (nint)row * target.RowBytes) + x, _data + _data[row - y], seen.Left - x, seen.Right - x);
    }

    /// <summary>
    /// Draws the picture like <see cref="Draw(SKPixmap, int, int, in SKRectI)"/>, but onto pixels that only the canvas can access, for
    /// example those of a group that fades. The picture is unpacked and drawn a few rows at a time.
    /// </summary>
    public void Draw(SKCanvas canvas, float x, float y, SKPaint? paint)
    {
        if (Area.Width == 0) return;
        (x, y) = (x + Area.Left, y + Area.Top);
        var seen = canvas.DeviceClipBounds;
        var rows = stackalloc uint[BenchPixels];
        int most = Math.Max(1, BenchPixels / Area.Width), bottom = Math.Min(Area.Height, seen.Bottom - (int)y);
        for (int top = Math.Max(0, seen.Top - (int)y); top < bottom; top += most)
        {
            int height = Math.Min(most, bottom - top);
            Unpack(rows, top, height);
            using var pixels = new SKPixmap(new SKImageInfo(Area.Width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul), (IntPtr)rows);
            using var image = SKImage.FromPixels(pixels, null, null);
            canvas.DrawImage(image, x, y + top, Painter.Exact, paint);
        }
    }

    public void Dispose()
    {
        NativeMemory.Free(_data);
        _data = null;
    }

    private void Unpack(uint* to, int top, int height)
    {
        new Span<uint>(to, Area.Width * height).Clear();
        for (int y = top; y < top + height; y++, to += Area.Width) DrawRow(to, _data + _data[y], 0, Area.Width);
    }

    /// <param name="to">Where the row's first pixel belongs, even if that pixel isn't drawn.</param>
    /// <param name="next">The first part of the packed row.</param>
    /// <param name="left">The first pixel to be drawn.</param>
    /// <param name="right">The pixel after the last one to be drawn.</param>
    private static void DrawRow(uint* to, uint* next, int left, int right)
    {
        for (int at = 0; at < right;)
        {
            uint counts = *next++;
            int end = at + (int)(counts & MostCounted);
            next -= at;
            int x = Math.Max(at, left), last = Math.Min(end, right);
            for (; x <= last - Vector256<uint>.Count; x += Vector256<uint>.Count) Over(Vector256.Load(next + x), Vector256.Load(to + x)).Store(to + x);
            for (; x < last; x++) to[x] = Over(next[x], to[x]);
            next += end;
            at = end;
            end += (int)(counts >> CountBits);
            if (end == at) continue;
            uint colour = *next++;
            (x, last) = (Math.Max(at, left), Math.Min(end, right));
            at = end;
            if (colour == 0 || x >= last) continue;
            if (colour >> 24 == 255)
            {
                new Span<uint>(to + x, last - x).Fill(colour);
                continue;
            }
            for (; x <= last - Vector256<uint>.Count; x += Vector256<uint>.Count) Over(Vector256.Create(colour), Vector256.Load(to + x)).Store(to + x);
            for (; x < last; x++) to[x] = Over(colour, to[x]);
        }
    }

    /// <summary>Draws a colour over another one. Both are premultiplied by their alpha. Two components are computed at a time.</summary>
    private static uint Over(uint colour, uint below)
    {
        uint rest = 256 - (colour >> 24);
        return colour + ((below & EverySecond) * rest >> 8 & EverySecond) + ((below >> 8 & EverySecond) * rest & ~EverySecond);
    }

    private static Vector256<uint> Over(Vector256<uint> colour, Vector256<uint> below)
    {
        var (rest, everySecond) = (Vector256.Create(256u) - (colour >> 24), Vector256.Create(EverySecond));
        return colour + ((below & everySecond) * rest >> 8 & everySecond) + Vector256.AndNot((below >> 8 & everySecond) * rest, everySecond);
    }

    private static void Pack(ReadOnlySpan<uint> row, List<uint> data)
    {
        while (!row.IsEmpty)
        {
            int single = 0;
            while (single < row.Length && single < MostCounted && CountRun(row[single..]) < LeastRun) single++;
            var rest = row[single..];
            int run = rest.IsEmpty ? 0 : CountRun(rest);
            data.Add((uint)run << CountBits | (uint)single);
            data.AddRange(row[..single]);
            if (run > 0) data.Add(rest[0]);
            row = rest[run..];
        }
    }

    private static int CountRun(ReadOnlySpan<uint> pixels)
    {
        pixels = pixels[..Math.Min(pixels.Length, MostCounted)];
        int end = pixels.IndexOfAnyExcept(pixels[0]);
        return end < 0 ? pixels.Length : end;
    }
}

using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Flat art, kept small: in each row a colour that repeats stands there once, with how often. It is drawn from that
/// straight onto pixels in memory, which costs half of what an image does.
/// </summary>
internal sealed unsafe class PackedPixels : IDisposable
{
    /// <summary>Fewer pixels of one colour are written out.</summary>
    private const int LeastRun = 6;

    private const int CountBits = 16, MostCounted = (1 << CountBits) - 1;

    private const uint EverySecond = 0x00FF00FF;

    /// <summary>Of the bench, in numbers: enough for a strip of land.</summary>
    private const int MostIdleBench = 1 << 18;

    /// <summary>What is unpacked at a time to be drawn at once: it stays in the processor's own memory.</summary>
    private const int BenchPixels = 1 << 15;

    /// <summary>Where each thread packs.</summary>
    [ThreadStatic]
    private static List<uint>? _bench;

    /// <summary>First where each row begins, then the rows. Each part of one begins with two counts: the pixels that are written out next, and how often the colour after them repeats.</summary>
    private uint* _data;

    /// <param name="pixels">A picture.</param>
    /// <param name="area">What is kept of it.</param>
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
        // Outside the collector's reach: it would keep much more than these many large arrays take.
        _data = (uint*)NativeMemory.Alloc((nuint)Bytes);
        CollectionsMarshal.AsSpan(data).CopyTo(new Span<uint>(_data, data.Count));
        if (data.Capacity > MostIdleBench) _bench = null;
    }

    /// <summary>Where it lies in the picture.</summary>
    public SKRectI Area { get; }

    public int Bytes { get; }

    /// <summary>Glows and the like are hardly smaller than their plain pixels.</summary>
    public bool IsSmall => Bytes / sizeof(uint) <= Area.Width * Area.Height * 2 / 3;

    /// <summary>Writes out all rows, one after the other.</summary>
    public void Unpack(Span<uint> pixels)
    {
        fixed (uint* to = pixels) Unpack(to, 0, Area.Height);
    }

    /// <summary>Draws the picture with its upper left corner at the point, as far as it lies inside the part.</summary>
    public void Draw(SKPixmap target, int x, int y, in SKRectI part)
    {
        (x, y) = (x + Area.Left, y + Area.Top);
        var seen = SKRectI.Intersect(SKRectI.Intersect(part, target.Rect), SKRectI.Create(x, y, Area.Width, Area.Height));
        for (int row = seen.Top; row < seen.Bottom; row++) DrawRow((uint*)(target.GetPixels() + (nint)row * target.RowBytes) + x, _data + _data[row - y], seen.Left - x, seen.Right - x);
    }

    /// <summary>As <see cref="Draw(SKPixmap, int, int, in SKRectI)"/>, onto pixels that only the canvas can reach, as those of a group that fades. A few rows at a time are unpacked.</summary>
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

    /// <param name="to">Where the row's first pixel would lie.</param>
    /// <param name="next">The row's first part.</param>
    /// <param name="left">The first pixel to be drawn.</param>
    /// <param name="right">The one after the last.</param>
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

    /// <summary>Both colours hold their parts already multiplied by their alpha, two of which are computed at a time.</summary>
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

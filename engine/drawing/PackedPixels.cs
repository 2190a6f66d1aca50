using SkiaSharp;

namespace Engine;

/// <summary>
/// Flat art, kept small: in each row a colour that repeats stands there once, with how often. It is drawn from that
/// straight onto pixels in memory, which costs half of what an image does.
/// </summary>
internal sealed class PackedPixels
{
    /// <summary>Fewer pixels of one colour are written out.</summary>
    private const int LeastRun = 3;

    private const int CountBits = 16, MostCounted = (1 << CountBits) - 1;

    private readonly int[] _rows;

    /// <summary>Each part of a row begins with two counts: the pixels that are written out next, and how often the colour after them repeats.</summary>
    private readonly uint[] _parts;

    /// <param name="pixels">A picture.</param>
    /// <param name="area">What is kept of it.</param>
    public PackedPixels(SKPixmap pixels, SKRectI area)
    {
        Area = area;
        _rows = new int[area.Height];
        var parts = new List<uint>(area.Width * area.Height / 3);
        var all = pixels.GetPixelSpan<uint>();
        for (int y = 0; y < area.Height; y++)
        {
            _rows[y] = parts.Count;
            Pack(all.Slice((area.Top + y) * pixels.RowBytes / sizeof(uint) + area.Left, area.Width), parts);
        }
        _parts = [.. parts];
    }

    /// <summary>Where it lies in the picture.</summary>
    public SKRectI Area { get; }

    public int Bytes => (_parts.Length + _rows.Length) * sizeof(uint);

    /// <summary>Writes out all rows, one after the other.</summary>
    public void Unpack(Span<uint> pixels)
    {
        for (int y = 0; y < Area.Height; y++)
        {
            var row = pixels.Slice(y * Area.Width, Area.Width);
            for (int at = 0, next = _rows[y]; at < row.Length;)
            {
                var (single, run) = CountsAt(ref next);
                _parts.AsSpan(next, single).CopyTo(row[at..]);
                at += single;
                next += single;
                if (run == 0) continue;
                row.Slice(at, run).Fill(_parts[next++]);
                at += run;
            }
        }
    }

    /// <summary>Draws the picture with its upper left corner at the point, as far as it lies inside the part.</summary>
    public void Draw(SKPixmap target, int x, int y, in SKRectI part)
    {
        (x, y) = (x + Area.Left, y + Area.Top);
        var pixels = target.GetPixelSpan<uint>();
        int left = Math.Max(0, part.Left - x), right = Math.Min(Area.Width, part.Right - x), stride = target.RowBytes / sizeof(uint);
        if (left >= right) return;
        for (int row = Math.Max(y, part.Top); row < Math.Min(y + Area.Height, part.Bottom); row++) DrawRow(pixels.Slice(row * stride + x + left, right - left), _rows[row - y], left);
    }

    /// <param name="to">The pixels from that column on.</param>
    /// <param name="next">Where the row begins.</param>
    /// <param name="column">The first to be drawn.</param>
    private void DrawRow(Span<uint> to, int next, int column)
    {
        for (int at = -column; at < to.Length;)
        {
            var (single, run) = CountsAt(ref next);
            int first = Math.Max(0, -at), last = Math.Min(single, to.Length - at);
            for (int i = first; i < last; i++) to[at + i] = Over(_parts[next + i], to[at + i]);
            at += single;
            next += single;
            if (run == 0) continue;
            uint colour = _parts[next++];
            (first, last) = (Math.Max(0, at), Math.Min(at + run, to.Length));
            at += run;
            if (colour == 0 || first >= last) continue;
            var same = to[first..last];
            if (colour >> 24 == 255) same.Fill(colour);
            else
                foreach (ref uint pixel in same) pixel = Over(colour, pixel);
        }
    }

    private (int Single, int Run) CountsAt(ref int next)
    {
        uint counts = _parts[next++];
        return ((int)(counts & MostCounted), (int)(counts >> CountBits));
    }

    /// <summary>Both colours hold their parts already multiplied by their alpha, two of which are computed at a time.</summary>
    private static uint Over(uint colour, uint below)
    {
        const uint everySecond = 0x00FF00FF;
        uint rest = 256 - (colour >> 24);
        if (rest == 256) return below;
        return colour + ((below & everySecond) * rest >> 8 & everySecond) + ((below >> 8 & everySecond) * rest & ~everySecond);
    }

    private static void Pack(ReadOnlySpan<uint> row, List<uint> parts)
    {
        while (!row.IsEmpty)
        {
            int single = 0;
            while (single < row.Length && single < MostCounted && CountRun(row[single..]) < LeastRun) single++;
            var rest = row[single..];
            int run = rest.IsEmpty ? 0 : CountRun(rest);
            parts.Add((uint)run << CountBits | (uint)single);
            parts.AddRange(row[..single]);
            if (run > 0) parts.Add(rest[0]);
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

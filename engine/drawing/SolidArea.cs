using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>Finds transparent and opaque areas in a picture of 32-bit pixels.</summary>
internal static class SolidArea
{
    private const uint Solid = 0xFF000000;

    /// <summary>
    /// Returns the rectangle around the picture's middle that has a single opaque colour or is transparent; an empty one if the middle is
    /// half-transparent.
    /// </summary>
    public static SKRectI FindFlat(SKPixmap pixels)
    {
        int x = pixels.Width / 2, y = pixels.Height / 2;
        uint colour = Row(pixels, y)[x];
        if (colour is > 0 and < Solid) return default;
        var middle = Row(pixels, y);
        int left = middle[..x].LastIndexOfAnyExcept(colour) + 1, right = middle[x..].IndexOfAnyExcept(colour);
        right = right < 0 ? pixels.Width : x + right;
        int top = y, bottom = y + 1;
        while (top > 0 && IsFlat(top - 1)) top--;
        while (bottom < pixels.Height && IsFlat(bottom)) bottom++;
        return new SKRectI(left, top, right, bottom);

        bool IsFlat(int row) => Row(pixels, row)[left..right].IndexOfAnyExcept(colour) < 0;
    }

    /// <summary>Returns the largest rectangle that contains only opaque pixels.</summary>
    public static SKRectI Find(SKPixmap pixels)
    {
        if (IsSolid(pixels)) return pixels.Rect;
        int width = pixels.Width;
        var best = default(SKRectI);
        int bestArea = 0;
        // For each column, how many opaque pixels lie directly above each other, ending in the current row.
        int[] heights = new int[width + 1];
        var open = new Stack<(int Left, int Height)>();
        for (int y = 0; y < pixels.Height; y++)
        {
            var row = Row(pixels, y);
            for (int x = 0; x <= width; x++)
            {
                if (x < width) heights[x] = row[x] >= Solid ? heights[x] + 1 : 0;
                int left = x;
                while (open.TryPeek(out var column) && column.Height > heights[x])
                {
                    open.Pop();
                    left = column.Left;
                    int area = column.Height * (x - left);
                    if (area <= bestArea) continue;
                    bestArea = area;
                    best = new SKRectI(left, y + 1 - column.Height, x, y + 1);
                }
                if (x < width && heights[x] > 0 && (!open.TryPeek(out var last) || last.Height < heights[x])) open.Push((left, heights[x]));
            }
        }
        return best;
    }

    private static bool IsSolid(SKPixmap pixels)
    {
        for (int y = 0; y < pixels.Height; y++)
            if (Row(pixels, y).ContainsAnyInRange(0u, Solid - 1)) return false;
        return true;
    }

    /// <summary>Returns the area without its transparent edges.</summary>
    public static SKRectI Trim(SKPixmap pixels, SKRectI area)
    {
        var found = new SKRectI(area.Right, area.Bottom, area.Left, area.Top);
        for (int y = area.Top; y < area.Bottom; y++)
        {
            var row = Row(pixels, y)[area.Left..area.Right];
            int first = row.IndexOfAnyExcept(0u);
            if (first < 0) continue;
            int last = row.LastIndexOfAnyExcept(0u);
            found = new SKRectI(Math.Min(found.Left, area.Left + first), Math.Min(found.Top, y), Math.Max(found.Right, area.Left + last + 1), y + 1);
        }
        return found;
    }

    private static ReadOnlySpan<uint> Row(SKPixmap pixels, int y) =>
        MemoryMarshal.Cast<byte, uint>(pixels.GetPixelSpan<byte>().Slice(y * pixels.RowBytes, pixels.Width * 4));
}

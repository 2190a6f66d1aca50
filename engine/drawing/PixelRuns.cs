namespace Engine;

/// <summary>Keeps flat art small: a colour that repeats stands there once, with how often. Reading it back costs little more than copying the pixels.</summary>
internal static class PixelRuns
{
    /// <summary>Fewer pixels of one colour are written out.</summary>
    private const int LeastRun = 3;

    private const int CountBits = 16, MostCounted = (1 << CountBits) - 1;

    // Each part begins with two counts: the pixels that are written out next, and how often the colour after them repeats.
    public static uint[] Pack(ReadOnlySpan<uint> pixels)
    {
        var packed = new List<uint>(pixels.Length / 3);
        while (!pixels.IsEmpty)
        {
            int single = 0;
            while (single < pixels.Length && single < MostCounted && CountRun(pixels[single..]) < LeastRun) single++;
            var rest = pixels[single..];
            int run = rest.IsEmpty ? 0 : CountRun(rest);
            packed.Add((uint)run << CountBits | (uint)single);
            packed.AddRange(pixels[..single]);
            if (run > 0) packed.Add(rest[0]);
            pixels = rest[run..];
        }
        return [.. packed];
    }

    public static void Unpack(ReadOnlySpan<uint> packed, Span<uint> pixels)
    {
        while (!packed.IsEmpty)
        {
            int single = (int)(packed[0] & MostCounted), run = (int)(packed[0] >> CountBits);
            packed.Slice(1, single).CopyTo(pixels);
            packed = packed[(1 + single)..];
            pixels = pixels[single..];
            if (run == 0) continue;
            pixels[..run].Fill(packed[0]);
            packed = packed[1..];
            pixels = pixels[run..];
        }
    }

    private static int CountRun(ReadOnlySpan<uint> pixels)
    {
        pixels = pixels[..Math.Min(pixels.Length, MostCounted)];
        int end = pixels.IndexOfAnyExcept(pixels[0]);
        return end < 0 ? pixels.Length : end;
    }
}

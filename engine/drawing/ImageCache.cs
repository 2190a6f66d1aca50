using SkiaSharp;

namespace Engine;

/// <summary>
/// Baked images of all sizes and looks, the least used of which go when memory runs short. A size counts as settled
/// when it was asked for in several frames running, so that an animated size is not drawn anew in each frame.
/// </summary>
internal static class ImageCache
{
    private const long ByteLimit = 128 << 20;
    private const int FramesToSettle = 3;
    private const int PixelsPerFrame = 2_000_000;
    private const int FramesBetweenSweeps = 300;

    private static readonly Dictionary<ImageKey, Entry> Entries = [];
    private static long _bytes;
    private static int _frame, _pixelsLeft;

    static ImageCache() => World.Resetting += Clear;

    /// <summary>What the images take in memory.</summary>
    public static long Bytes => _bytes;

    public static void BeginFrame()
    {
        _frame++;
        _pixelsLeft = PixelsPerFrame;
        if (_bytes > ByteLimit || _frame % FramesBetweenSweeps == 0) Sweep();
    }

    /// <summary>The image, or null while its size has not settled. Then the source has a spare one.</summary>
    public static BakedImage? Find(in ImageKey key, bool atOnce)
    {
        if (!Entries.TryGetValue(key, out var entry)) Entries[key] = entry = new Entry();
        if (entry.LastFrame != _frame)
        {
            entry.FramesAsked = entry.LastFrame == _frame - 1 ? entry.FramesAsked + 1 : 1;
            entry.LastFrame = _frame;
        }
        if (entry.Image != null)
        {
            // It may have grown since the last time.
            if (entry.Bytes != entry.Image.Bytes) Count(entry);
            return entry.Image;
        }
        bool isSettled = entry.FramesAsked >= FramesToSettle && _pixelsLeft > 0;
        if (!atOnce && !isSettled && key.Source.Spare != null) return null;

        entry.Image = Bake(key);
        int pixels = entry.Image.Width * entry.Image.Height;
        _pixelsLeft -= pixels;
        Count(entry);
        if (key is { IsMirrored: false, Tint: ~0u, Flash: 0 } && (key.Source.Spare is not { } spare || spare.Width * spare.Height < pixels))
            (key.Source.Spare, key.Source.SpareKey) = (entry.Image, key);
        return entry.Image;
    }

    public static void Clear()
    {
        foreach (var (key, entry) in Entries) Drop(key, entry);
        Entries.Clear();
    }

    private static BakedImage Bake(ImageKey key)
    {
        var margins = key.Source.Margins(key.Scale);
        int width = key.Width + margins.Left + margins.Right, height = key.Height + margins.Top + margins.Bottom;
        return BakedImage.Bake(width, height, canvas =>
        {
            using var filter = FilterOf(key.Tint, key.Flash);
            using var paint = new SKPaint { ColorFilter = filter };
            if (filter != null) canvas.SaveLayer(paint);
            if (key.IsMirrored) canvas.Scale(-1, 1, width / 2f, 0);
            canvas.Translate(margins.Left, margins.Top);
            key.Source.Bake(canvas, key);
            if (filter != null) canvas.Restore();
        });
    }

    /// <summary>Null for the plain look.</summary>
    public static SKColorFilter? FilterOf(uint tint, uint flash)
    {
        var modulate = tint == ~0u ? null : SKColorFilter.CreateBlendMode(ColourOf(tint), SKBlendMode.Modulate);
        if ((flash & 0xFF) == 0) return modulate;
        var cover = SKColorFilter.CreateBlendMode(ColourOf(flash), SKBlendMode.SrcATop);
        return modulate == null ? cover : SKColorFilter.CreateCompose(cover, modulate);
    }

    private static SKColor ColourOf(uint bits) => new((byte)(bits >> 24), (byte)(bits >> 16), (byte)(bits >> 8), (byte)bits);

    private static void Sweep()
    {
        var idle = new List<(int LastFrame, ImageKey Key, Entry Entry)>();
        foreach (var (key, entry) in Entries)
            if (entry.LastFrame < _frame - 1) idle.Add((entry.LastFrame, key, entry));
        idle.Sort(static (a, b) => a.LastFrame.CompareTo(b.LastFrame));
        foreach (var (_, key, entry) in idle)
        {
            if (entry.Image != null && _bytes <= ByteLimit * 3 / 4) continue;
            Entries.Remove(key);
            Drop(key, entry);
        }
    }

    private static void Drop(in ImageKey key, Entry entry)
    {
        if (entry.Image == null) return;
        if (key.Source.Spare == entry.Image) key.Source.Spare = null;
        _bytes -= entry.Bytes;
        entry.Image.Dispose();
    }

    private static void Count(Entry entry)
    {
        _bytes += entry.Image!.Bytes - entry.Bytes;
        entry.Bytes = entry.Image.Bytes;
    }

    private sealed class Entry
    {
        public BakedImage? Image;
        public int Bytes;
        public int LastFrame = -1, FramesAsked;
    }
}

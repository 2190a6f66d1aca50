using SkiaSharp;

namespace Engine;

/// <summary>
/// Finds the baked image for each size and look, and bakes it if necessary. A size counts as settled when it has been asked for in several
/// frames in a row, so that a size that is being animated isn't drawn anew in each frame. Images as small as a coin are drawn at once,
/// because that takes less time than stretching another image.
/// </summary>
internal static class ImageCache
{
    private const int FramesToSettle = 3;

    /// <summary>
    /// Pixels that may be baked in a frame, the fixed cost of each image in pixels, and the pixels for a frame that may take longer. Images
    /// beyond the limit wait for the next frame, so that a window that opens for the first time causes no delay.
    /// </summary>
    private const int WorkPerFrame = 400_000, WorkPerImage = 40_000, WorkInHaste = 2_000_000;

    private const int FramesBetweenSweeps = 300;

    /// <summary>
    /// Most images per frame for things that tumble, which need another image for each small turn. Until then the canvas turns them.
    /// </summary>
    private const int MostTurnedPerFrame = 2;

    private static readonly Dictionary<ImageKey, Entry> Entries = [];
    private static int _frame, _workLeft, _turnedLeft;

    static ImageCache() => World.Resetting += static () =>
    {
        Entries.Clear();
        Ordered = 0;
    };

    /// <summary>Number of images that were ordered from the <see cref="Baker"/> and aren't finished yet.</summary>
    public static int Ordered { get; private set; }

    public static void BeginFrame()
    {
        _frame++;
        (_workLeft, _turnedLeft) = (WorkPerFrame, MostTurnedPerFrame);
        if (_frame % FramesBetweenSweeps == 0) ForgetUnsettled();
    }

    /// <summary>Allows this frame to bake more images than usual, although it then takes longer.</summary>
    public static void Hurry() => _workLeft = WorkInHaste;

    /// <summary>
    /// Returns the image. Returns null while its size hasn't settled, while the <see cref="Baker"/> draws it, or if this frame has baked
    /// enough; the caller can then stretch the source's spare image or draw the source directly.
    /// </summary>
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
            ImageMemory.Use(entry.Image);
            // The source's spare image may have been dropped meanwhile, because its size hadn't been used for longer.
            if (key.Source.Spare == null) BecomeSpare(key, entry.Image);
            return entry.Image;
        }
        bool isSettled = key.Source is { IsQuick: false, Spare: null } || entry.FramesAsked >= FramesToSettle || key.IsSmall;
        if (!atOnce)
        {
            if (!isSettled || entry.IsOrdered) return null;
            if (key.Source.IsCostly(key))
            {
                Order(key, entry);
                return null;
            }
            if (key.Turn == 0 ? _workLeft <= 0 : --_turnedLeft < 0) return null;
        }
        var image = Bake(key);
        if (key.Turn == 0) _workLeft -= image.Width * image.Height + WorkPerImage;
        Keep(key, entry, image);
        return image;
    }

    private static void Order(ImageKey key, Entry entry)
    {
        entry.IsOrdered = true;
        Ordered++;
        Baker.Order(() => Bake(key), image =>
        {
            Ordered--;
            // An image that can't be drawn stays marked as ordered, so that drawing it isn't tried again.
            if (image == null) return;
            entry.IsOrdered = false;
            // Meanwhile a picture that couldn't wait may have baked the image itself.
            if (entry.Image == null) Keep(key, entry, image);
            else image.Dispose();
        });
    }

    private static void Keep(in ImageKey key, Entry entry, BakedImage image)
    {
        entry.Image = image;
        image.Dropped = Forgetting(key, image);
        ImageMemory.Use(image);
        BecomeSpare(key, image);
    }

    private static void BecomeSpare(in ImageKey key, BakedImage image)
    {
        if (key is { Source.IsQuick: false, Tint: ~0u, Flash: 0, Strip: 0, Turn: 0 } && (key.Source.Spare is not { } spare || spare.Width * spare.Height < image.Width * image.Height))
            (key.Source.Spare, key.Source.SpareKey) = (image, key);
    }

    private static BakedImage Bake(ImageKey key)
    {
        var margins = key.Source.Margins(key.Scale);
        int width = key.Width + margins.Left + margins.Right, height = key.Height + margins.Top + margins.Bottom;
        var turned = SKMatrix.CreateRotationDegrees(360f * key.Turn / ImageKey.Turns, width / 2f, height / 2f);
        var area = SKRectI.Ceiling(turned.MapRect(new SKRect(0, 0, width, height)), outwards: true);
        if (key.Strip > 0) area = SKRectI.Intersect(area, SKRectI.Create((key.Strip - 1) * ImageKey.StripWidth, 0, ImageKey.StripWidth, height));
        return BakedImage.Bake(area.Width, area.Height, canvas =>
        {
            canvas.Translate(-area.Left, -area.Top);
            if (key.Turn != 0) canvas.Concat(turned);
            using var filter = FilterOf(key.Tint, key.Flash);
            using var paint = new SKPaint { ColorFilter = filter };
            if (filter != null) canvas.SaveLayer(paint);
            if (key.IsMirrored) canvas.Scale(-1, 1, width / 2f, 0);
            canvas.Translate(margins.Left, margins.Top);
            key.Source.Bake(canvas, key);
            if (filter != null) canvas.Restore();
        }, isPacked: key.Strip > 0);
    }

    /// <summary>Returns the filter for a tint and a flash; null if both leave the colours unchanged.</summary>
    public static SKColorFilter? FilterOf(uint tint, uint flash)
    {
        var modulate = tint == ~0u ? null : SKColorFilter.CreateBlendMode(ColourOf(tint), SKBlendMode.Modulate);
        if ((flash & 0xFF) == 0) return modulate;
        var cover = SKColorFilter.CreateBlendMode(ColourOf(flash), SKBlendMode.SrcATop);
        return modulate == null ? cover : SKColorFilter.CreateCompose(cover, modulate);
    }

    private static SKColor ColourOf(uint bits) => new((byte)(bits >> 24), (byte)(bits >> 16), (byte)(bits >> 8), (byte)bits);

    private static Action Forgetting(ImageKey key, BakedImage image) => () =>
    {
        Entries.Remove(key);
        if (key.Source.Spare != image) return;
        key.Source.Spare = null;
        // Another size of the same source may be in use, and needs a spare image when it changes.
        foreach (var (other, entry) in Entries)
            if (other.Source == key.Source && entry.Image != null) BecomeSpare(other, entry.Image);
    };

    /// <summary>Forgets the sizes that were asked for only for a short time and never baked.</summary>
    private static void ForgetUnsettled()
    {
        foreach (var (key, entry) in Entries)
            if (entry is { Image: null, IsOrdered: false } && entry.LastFrame < _frame - 1) Entries.Remove(key);
    }

    private sealed class Entry
    {
        public BakedImage? Image;
        public int LastFrame = -1, FramesAsked;
        public bool IsOrdered;
    }
}

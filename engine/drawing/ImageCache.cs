using SkiaSharp;

namespace Engine;

/// <summary>
/// Finds the baked images of all sizes and looks. A size counts as settled
/// when it was asked for in several frames running, so that an animated size is not drawn anew in each frame. What is
/// as small as a coin costs less to draw than to stretch.
/// </summary>
internal static class ImageCache
{
    private const int FramesToSettle = 3;

    /// <summary>In pixels; an image costs as much as these many more. What doesn't fit waits for the next frame, so that a window that opens for the first time holds up nothing.</summary>
    private const int WorkPerFrame = 400_000, WorkPerImage = 40_000, WorkInHaste = 2_000_000;

    private const int FramesBetweenSweeps = 300;

    /// <summary>Of things that tumble, which want another image for each small turn: until then they are drawn turned.</summary>
    private const int MostTurnedPerFrame = 2;

    private static readonly Dictionary<ImageKey, Entry> Entries = [];
    private static int _frame, _workLeft, _turnedLeft;

    static ImageCache() => World.Resetting += static () =>
    {
        Entries.Clear();
        Ordered = 0;
    };

    /// <summary>How many images the baker still owes.</summary>
    public static int Ordered { get; private set; }

    public static void BeginFrame()
    {
        _frame++;
        (_workLeft, _turnedLeft) = (WorkPerFrame, MostTurnedPerFrame);
        if (_frame % FramesBetweenSweeps == 0) ForgetUnsettled();
    }

    /// <summary>This frame may take longer.</summary>
    public static void Hurry() => _workLeft = WorkInHaste;

    /// <summary>The image. Null while its size has not settled or the baker is at it, or when this frame has baked enough; the source may then have a spare one, or be drawn without.</summary>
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
            // The spare one may have gone meanwhile, being of a size that was asked for longer ago.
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
            // What can't be drawn isn't tried again.
            if (image == null) return;
            entry.IsOrdered = false;
            // Meanwhile a picture may have needed it at once.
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

    /// <summary>Null for the plain look.</summary>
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
        // Another size may be in use, and about to change.
        foreach (var (other, entry) in Entries)
            if (other.Source == key.Source && entry.Image != null) BecomeSpare(other, entry.Image);
    };

    /// <summary>Sizes that were passed through without ever being baked.</summary>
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

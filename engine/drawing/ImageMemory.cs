using System.Numerics;

namespace Engine;

/// <summary>
/// All baked images in the order in which they were last drawn. When they take more than a window of this size needs,
/// those unseen for the longest time go. The poses of fighters, which are costly to draw, are only laid away at first:
/// packed, those of four lanes all find room.
/// </summary>
internal static class ImageMemory
{
    /// <summary>So many pictures of the whole window.</summary>
    private const int Windows = 12, PackedWindows = 6;

    private const long LeastLimit = 32 << 20, LeastPackedLimit = 16 << 20;

    private static readonly LinkedList<BakedImage> LatestFirst = [], LaidAway = [];
    private static long _frame, _packedBytes;

    static ImageMemory() => World.Resetting += Clear;

    /// <summary>What the images take that can be drawn.</summary>
    public static long Bytes { get; private set; }

    public static long Limit => Math.Max(LeastLimit, WindowBytes * Windows);

    private static long PackedLimit => Math.Max(LeastPackedLimit, WindowBytes * PackedWindows);

    private static long WindowBytes => (long)Application.ScreenSize.X * (long)Application.ScreenSize.Y * 4;

    /// <summary>Whatever the last frame showed stays, however much it is.</summary>
    public static void BeginFrame()
    {
        _frame++;
        while (Bytes > Limit && LatestFirst.Last is { } oldest && oldest.Value.UsedIn < _frame - 1)
        {
            if (oldest.Value.PackedBytes > 0) LayAway(oldest.Value);
            else Drop(oldest.Value);
        }
        while (_packedBytes > PackedLimit && LaidAway.Last is { } oldest) Drop(oldest.Value);
    }

    /// <summary>Keeps an image that is new, or that was asked for again: it can then be drawn.</summary>
    public static void Use(BakedImage image)
    {
        if (image.IsLaidAway) image.TakeBack();
        // It may have grown since the last time.
        Bytes += image.Bytes - image.CountedBytes;
        image.CountedBytes = image.Bytes;
        if (image.UsedIn == _frame && image.Place.List == LatestFirst) return;
        image.UsedIn = _frame;
        if (image.Place.List == null) _packedBytes += image.PackedBytes;
        else image.Place.List.Remove(image.Place);
        LatestFirst.AddFirst(image.Place);
    }

    public static void Clear()
    {
        foreach (var list in (LinkedList<BakedImage>[])[LatestFirst, LaidAway])
            while (list.Last is { } oldest) Drop(oldest.Value);
    }

    private static void LayAway(BakedImage image)
    {
        Bytes -= image.CountedBytes;
        image.CountedBytes = 0;
        image.LayAway();
        LatestFirst.Remove(image.Place);
        LaidAway.AddFirst(image.Place);
    }

    private static void Drop(BakedImage image)
    {
        image.Place.List!.Remove(image.Place);
        Bytes -= image.CountedBytes;
        _packedBytes -= image.PackedBytes;
        image.Dispose();
    }
}

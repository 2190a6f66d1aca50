using System.Numerics;

namespace Engine;

/// <summary>
/// All baked images in the order in which they were last drawn. When they take more than a window of this size needs,
/// those unseen for the longest time go.
/// </summary>
internal static class ImageMemory
{
    /// <summary>So many pictures of the whole window: fighters of four lanes in all their poses take three quarters of that.</summary>
    private const int Windows = 18;

    private const long LeastLimit = 48 << 20;

    private static readonly LinkedList<BakedImage> LatestFirst = [];
    private static long _frame;

    static ImageMemory() => World.Resetting += Clear;

    /// <summary>What the images take.</summary>
    public static long Bytes { get; private set; }

    public static long Limit
    {
        get
        {
            Vector2 window = Application.ScreenSize;
            return Math.Max(LeastLimit, (long)window.X * (long)window.Y * 4 * Windows);
        }
    }

    /// <summary>Whatever the last frame showed stays, however much it is.</summary>
    public static void BeginFrame()
    {
        _frame++;
        while (Bytes > Limit && LatestFirst.Last is { } oldest && oldest.Value.UsedIn < _frame - 1) Drop(oldest.Value);
    }

    /// <summary>Keeps an image that is new, or that was asked for again.</summary>
    public static void Use(BakedImage image)
    {
        // It may have grown since the last time.
        Bytes += image.Bytes - image.CountedBytes;
        image.CountedBytes = image.Bytes;
        if (image.UsedIn == _frame && image.Place.List != null) return;
        image.UsedIn = _frame;
        if (image.Place.List != null) LatestFirst.Remove(image.Place);
        LatestFirst.AddFirst(image.Place);
    }

    public static void Clear()
    {
        while (LatestFirst.Last is { } oldest) Drop(oldest.Value);
    }

    private static void Drop(BakedImage image)
    {
        LatestFirst.Remove(image.Place);
        Bytes -= image.CountedBytes;
        image.Dispose();
    }
}

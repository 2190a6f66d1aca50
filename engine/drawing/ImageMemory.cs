using System.Numerics;

namespace Engine;

/// <summary>
/// All baked images, in the order in which they were last drawn. When they take more than a window of this size needs,
/// those unseen for the longest time go. The poses of fighters come and go too often to be drawn anew each time: those
/// of four lanes are all kept, but packed, and so are lands. What had to be unpacked is soon laid away again.
/// </summary>
internal static class ImageMemory
{
    private const int FramesToKeepWhole = 120;

    private static readonly Shelf Pictures = new(5, Drop), Unpacked = new(2, LayAway), Packed = new(8, Drop);

    /// <summary>Images that were drawn stretched, as while a window opens, and in which frame last: until then they take twice the memory.</summary>
    private static readonly Dictionary<BakedImage, long> Wholes = [];

    private static long _frame;

    static ImageMemory() => World.Resetting += Clear;

    /// <summary>What the images take.</summary>
    public static long Bytes => Pictures.Bytes + Unpacked.Bytes + Packed.Bytes;

    public static long Limit => Pictures.Limit + Unpacked.Limit + Packed.Limit;

    /// <summary>Whatever the last frame showed stays, however much it is.</summary>
    public static void BeginFrame()
    {
        _frame++;
        Pictures.MakeRoom();
        Unpacked.MakeRoom(FramesToKeepWhole);
        Packed.MakeRoom();
        foreach (var (image, usedIn) in Wholes)
            if (usedIn < _frame - FramesToKeepWhole && Wholes.Remove(image)) image.DropWhole();
    }

    public static void UseWhole(BakedImage image) => Wholes[image] = _frame;

    /// <summary>Keeps an image that is new, or that was asked for again: it can then be drawn.</summary>
    public static void Use(BakedImage image)
    {
        if (image.Packed == null || image.IsLaidAway) Use(image, image.Packed == null ? Pictures : Packed);
    }

    /// <summary>Keeps the unpacked pixels of an image that are being drawn.</summary>
    public static void UseUnpacked(BakedImage image) => Use(image, Unpacked);

    /// <summary>Lets go at once of what will not be asked for again.</summary>
    public static void Drop(BakedImage image)
    {
        image.Shelf?.Remove(image);
        image.Dispose();
    }

    public static void Clear()
    {
        foreach (var shelf in (Shelf[])[Pictures, Unpacked, Packed]) shelf.Clear();
        Wholes.Clear();
    }

    private static void Use(BakedImage image, Shelf shelf)
    {
        // It may have grown since the last time.
        if (image.UsedIn == _frame && image.Shelf == shelf && image.CountedBytes == image.Bytes) return;
        image.UsedIn = _frame;
        shelf.Add(image, image.Bytes);
    }

    private static void LayAway(BakedImage image)
    {
        image.LayAway();
        Packed.Add(image, image.Bytes);
    }

    /// <summary>The image drawn last stands first.</summary>
    /// <param name="windows">Its room: as much as so many pictures of the whole window take.</param>
    /// <param name="remove">What becomes of an image when there is no more room.</param>
    internal sealed class Shelf(int windows, Action<BakedImage> remove)
    {
        /// <summary>In a small window most things are smaller, but not all; a huge one needs little more than a large one.</summary>
        private const long LeastBytesOfWindow = 2_600_000, MostBytesOfWindow = 10_500_000;

        private readonly LinkedList<BakedImage> _images = [];

        public long Bytes { get; private set; }

        public long Limit
        {
            get
            {
                Vector2 window = Application.ScreenSize;
                return windows * Math.Clamp((long)window.X * (long)window.Y * 4, LeastBytesOfWindow, MostBytesOfWindow);
            }
        }

        public void Add(BakedImage image, int bytes)
        {
            image.Shelf?.Remove(image);
            image.Shelf = this;
            image.CountedBytes = bytes;
            Bytes += bytes;
            _images.AddFirst(image.Place);
        }

        public void Remove(BakedImage image)
        {
            image.Shelf = null;
            Bytes -= image.CountedBytes;
            _images.Remove(image.Place);
        }

        /// <param name="mostFrames">What was not used for longer goes even if there is room.</param>
        public void MakeRoom(int mostFrames = int.MaxValue)
        {
            while (_images.Last is { } oldest && oldest.Value.UsedIn < _frame - (Bytes > Limit ? 1 : mostFrames)) remove(oldest.Value);
        }

        public void Clear()
        {
            while (_images.Last is { } oldest) Drop(oldest.Value);
        }
    }
}

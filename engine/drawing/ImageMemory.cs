using System.Numerics;

namespace Engine;

/// <summary>
/// Keeps all baked images, ordered by when they were last drawn. If they take more memory than a window of this size needs, those that
/// haven't been drawn for the longest time are dropped. The poses of fighters change too often to be drawn anew each time, so those of four
/// lanes are all kept, but packed. Lands are packed, too. Pixels that had to be unpacked are soon released again.
/// </summary>
internal static class ImageMemory
{
    private const int FramesToKeepWhole = 120;

    private static readonly Shelf Pictures = new(5, Drop), Unpacked = new(2, LayAway), Packed = new(8, Drop);

    /// <summary>
    /// Images that were drawn stretched, for example while a window opens, with the frame of their last use. They take twice the memory
    /// until their copy in one piece is dropped.
    /// </summary>
    private static readonly Dictionary<BakedImage, long> Wholes = [];

    private static long _frame;

    static ImageMemory() => World.Resetting += Clear;

    /// <summary>Memory that all images take, in bytes.</summary>
    public static long Bytes => Pictures.Bytes + Unpacked.Bytes + Packed.Bytes;

    public static long Limit => Pictures.Limit + Unpacked.Limit + Packed.Limit;

    /// <summary>
    /// Drops images that exceed the limits. Everything that the last frame has shown stays, however much memory it takes.
    /// </summary>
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

    /// <summary>Marks an image as used, so that it is kept in memory. Called when it is new and whenever it is asked for again.</summary>
    public static void Use(BakedImage image)
    {
        if (image.Packed == null || image.IsLaidAway) Use(image, image.Packed == null ? Pictures : Packed);
    }

    /// <summary>Marks the unpacked pixels of an image as used, so that they are kept while it is drawn.</summary>
    public static void UseUnpacked(BakedImage image) => Use(image, Unpacked);

    /// <summary>Disposes at once of an image that won't be asked for again.</summary>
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
        // The image may have grown since its last use, so its size is compared, too.
        if (image.UsedIn == _frame && image.Shelf == shelf && image.CountedBytes == image.Bytes) return;
        image.UsedIn = _frame;
        shelf.Add(image, image.Bytes);
    }

    private static void LayAway(BakedImage image)
    {
        image.LayAway();
        Packed.Add(image, image.Bytes);
    }

    /// <summary>Images that share a memory limit, with the one drawn last at the front.</summary>
    /// <param name="windows">Memory limit of the shelf, as a number of pictures of the whole window.</param>
    /// <param name="remove">Called with each image for which there is no more room.</param>
    internal sealed class Shelf(int windows, Action<BakedImage> remove)
    {
        /// <summary>
        /// Bounds for the assumed size, in bytes, of a picture of the whole window. In a small window some images are as large as in
        /// others, and a huge window needs little more than a large one.
        /// </summary>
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

        /// <param name="mostFrames">Number of frames without use after which an image is removed even if there is room.</param>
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

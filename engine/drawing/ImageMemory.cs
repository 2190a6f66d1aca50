using System.Numerics;

namespace Engine;

/// <summary>
/// All baked images, in the order in which they were last drawn. When they take more than a window of this size needs,
/// those unseen for the longest time go. The poses of fighters come and go too often to be drawn anew each time: those
/// of four lanes are all kept, but packed, except for the few that were unpacked last.
/// </summary>
internal static class ImageMemory
{
    private const int FramesToKeepWhole = 120;

    private static readonly Shelf Pictures = new(4, Drop), Poses = new(1, LayAway), Packed = new(8, Drop);

    /// <summary>Images that were drawn stretched, as while a window opens, and in which frame last: until then they take twice the memory.</summary>
    private static readonly Dictionary<BakedImage, long> Wholes = [];

    private static long _frame;

    static ImageMemory() => World.Resetting += Clear;

    /// <summary>What the images take.</summary>
    public static long Bytes => Pictures.Bytes + Poses.Bytes + Packed.Bytes;

    public static long Limit => Pictures.Limit + Poses.Limit + Packed.Limit;

    /// <summary>Whatever the last frame showed stays, however much it is.</summary>
    public static void BeginFrame()
    {
        _frame++;
        Pictures.MakeRoom();
        Poses.MakeRoom();
        Packed.MakeRoom();
        foreach (var (image, usedIn) in Wholes)
            if (usedIn < _frame - FramesToKeepWhole && Wholes.Remove(image)) image.DropWhole();
    }

    public static void UseWhole(BakedImage image) => Wholes[image] = _frame;

    /// <summary>Keeps an image that is new, or that was asked for again: it can then be drawn.</summary>
    public static void Use(BakedImage image)
    {
        // It may have grown since the last time.
        if (image.UsedIn == _frame && image.Shelf != null && image.CountedBytes == image.Bytes) return;
        image.UsedIn = _frame;
        (image.IsLaidAway ? Packed : image.Packed != null ? Poses : Pictures).Add(image, image.Bytes);
    }

    /// <summary>Lets go at once of what will not be asked for again.</summary>
    public static void Drop(BakedImage image)
    {
        image.Shelf?.Remove(image);
        image.Dispose();
    }

    public static void Clear()
    {
        foreach (var shelf in (Shelf[])[Pictures, Poses, Packed]) shelf.Clear();
        Wholes.Clear();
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

        public void MakeRoom()
        {
            while (Bytes > Limit && _images.Last is { } oldest && oldest.Value.UsedIn < _frame - 1) remove(oldest.Value);
        }

        public void Clear()
        {
            while (_images.Last is { } oldest) Drop(oldest.Value);
        }
    }
}

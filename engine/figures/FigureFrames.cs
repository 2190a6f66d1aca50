namespace Engine.Figures;

/// <summary>The image of a figure in one pose. Valid until the next picture is begun.</summary>
/// <param name="Image">The image, in device pixels.</param>
/// <param name="OriginX">Where the figure stands, in device pixels from the image's left edge.</param>
/// <param name="OriginY">Where the figure stands, in device pixels from the image's upper edge.</param>
public readonly record struct FigureFrame(BakedImage Image, int OriginX, int OriginY)
{
    /// <summary>Identifies what was drawn.</summary>
    internal FrameKey Key { get; init; }
}

/// <summary>Identifies a frame of a figure. Poses are counted from the clip's start.</summary>
internal readonly record struct FrameKey(FigureSheet Sheet, FigureClip Clip, int Pose, float Scale, bool IsMirrored)
{
    /// <summary>
    /// Equal for all frames that differ only in their pose. Such frames can replace each other without being stretched or mirrored.
    /// </summary>
    public (FigureSheet Sheet, float Scale, bool IsMirrored) Look => (Sheet, Scale, IsMirrored);
}

/// <summary>The pose that one of the visible figures shows. It stays visible for a moment while the next pose is being drawn.</summary>
public sealed class SeenPose
{
    internal FrameKey Key { get; set; }
}

/// <summary>Finds the images of all figures' poses, and has missing ones drawn.</summary>
internal static class FigureFrames
{
    /// <summary>
    /// Number of images that may be in progress when a figure's next pose is ordered. With more, the figure would need another pose by the
    /// time this one is drawn.
    /// </summary>
    private const int MostDrawn = 4;

    /// <summary>
    /// The same limit for a figure that is only visible in another size or direction. It is higher, so that such figures come before the
    /// next poses of the others.
    /// </summary>
    private const int MostDrawnAnew = 8;

    private static readonly Dictionary<FrameKey, FigureFrame> Known = [];
    private static readonly Dictionary<(FigureSheet Sheet, float Scale, bool IsMirrored), FrameKey> Latest = [];
    private static readonly HashSet<FrameKey> Ordered = [];

    /// <summary>
    /// Figures, with their size and direction, of which a pose is being drawn. If none of their poses exists yet, no second one is ordered
    /// meanwhile.
    /// </summary>
    private static readonly HashSet<(FigureSheet Sheet, float Scale, bool IsMirrored)> Awaited = [];

    /// <summary>
    /// The images that replace missing poses in the current picture. They stay the same however often the picture is drawn.
    /// </summary>
    private static readonly Dictionary<(SeenPose Seen, FrameKey Key), FigureFrame?> StandIns = [];

    private static long _picture;
    private static int _drawn;

    static FigureFrames() => World.Resetting += static () =>
    {
        Known.Clear();
        Latest.Clear();
        Ordered.Clear();
        Awaited.Clear();
        StandIns.Clear();
        _drawn = 0;
    };

    public static FigureFrame Find(in FrameKey key)
    {
        if (!Known.TryGetValue(key, out var frame)) frame = Keep(key, key.Sheet.Bake(key));
        Latest[key.Look] = key;
        ImageMemory.Use(frame.Image);
        return frame;
    }

    /// <summary>
    /// Returns the image of a pose. If it has to be drawn first, returns the one that the figure has shown last; if there is none of the
    /// same size and direction yet, another one. Returns null if no image of such a figure exists.
    /// </summary>
    public static FigureFrame? FindSoon(FrameKey key, SeenPose seen)
    {
        if (_picture != Painter.PicturesBegun) StandIns.Clear();
        _picture = Painter.PicturesBegun;
        if (StandIns.TryGetValue((seen, key), out var standIn)) return standIn;
        if (Known.ContainsKey(key))
        {
            seen.Key = key;
            return Find(key);
        }
        // A figure that has just appeared begins with the latest pose of another one of its kind.
        if ((seen.Key.Look != key.Look || !Known.ContainsKey(seen.Key)) && (seen.Key.Sheet != key.Sheet || IsSeen(key))) seen.Key = Latest.GetValueOrDefault(key.Look);
        bool isSeen = Known.ContainsKey(seen.Key), isAlike = isSeen && seen.Key.Look == key.Look;
        // The limits don't apply to figures that aren't visible at all, so that they come before the next poses of the others.
        if ((!isSeen || _drawn < (isAlike ? MostDrawn : MostDrawnAnew)) && (isAlike || !Awaited.Contains(key.Look)) && Ordered.Add(key)) Order(key);
        return StandIns[(seen, key)] = isSeen ? Find(seen.Key) : null;
    }

    private static bool IsSeen(in FrameKey key) => Latest.TryGetValue(key.Look, out var last) && Known.ContainsKey(last);

    private static void Order(FrameKey key)
    {
        _drawn++;
        Awaited.Add(key.Look);
        Baker.Order(() => key.Sheet.Bake(key), Take);

        void Take(FigureFrame frame)
        {
            _drawn--;
            Awaited.Remove(key.Look);
            // A pose that can't be drawn stays marked as ordered, so that drawing it isn't tried again.
            if (frame.Image == null) return;
            Ordered.Remove(key);
            // Meanwhile a picture that couldn't wait may have drawn the pose itself.
            if (Known.ContainsKey(key)) frame.Image.Dispose();
            else ImageMemory.Use(Keep(key, frame).Image);
            // The figure may need another pose by now, but this one is better than none.
            if (!IsSeen(key)) Latest[key.Look] = key;
        }
    }

    private static FigureFrame Keep(FrameKey key, in FigureFrame frame)
    {
        Known[key] = frame;
        frame.Image.Dropped = () => Known.Remove(key);
        return frame;
    }
}

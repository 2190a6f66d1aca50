namespace Engine.Figures;

/// <summary>A figure in one pose. Valid until the next picture is begun.</summary>
/// <param name="Image">In device pixels.</param>
/// <param name="OriginX">Where the figure stands, in device pixels from the image's left edge.</param>
/// <param name="OriginY">The same from its upper edge.</param>
public readonly record struct FigureFrame(BakedImage Image, int OriginX, int OriginY)
{
    /// <summary>What was drawn.</summary>
    internal FrameKey Key { get; init; }
}

/// <summary>Which frame: the pose is counted from the clip's start.</summary>
internal readonly record struct FrameKey(FigureSheet Sheet, FigureClip Clip, int Pose, float Scale, bool IsMirrored)
{
    /// <summary>The same for all poses that can stand in for each other as they are.</summary>
    public (FigureSheet Sheet, float Scale, bool IsMirrored) Look => (Sheet, Scale, IsMirrored);
}

/// <summary>What one of all the figures in sight shows: it stays a moment longer while the next pose is drawn.</summary>
public sealed class SeenPose
{
    internal FrameKey Key { get; set; }
}

/// <summary>Finds the frames of all figures.</summary>
internal static class FigureFrames
{
    /// <summary>Whoever asks while so many are being drawn may have moved on by the time his turn would come.</summary>
    private const int MostDrawn = 4;

    /// <summary>Whoever is only seen in another size comes before the next pose of the others.</summary>
    private const int MostDrawnAnew = 8;

    private static readonly Dictionary<FrameKey, FigureFrame> Known = [];
    private static readonly Dictionary<(FigureSheet Sheet, float Scale, bool IsMirrored), FrameKey> Latest = [];
    private static readonly HashSet<FrameKey> Ordered = [];

    /// <summary>Figures that can't be seen yet, as their first pose is being drawn.</summary>
    private static readonly HashSet<(FigureSheet Sheet, float Scale, bool IsMirrored)> Awaited = [];

    /// <summary>What stands in for a pose in this picture, however often it is drawn.</summary>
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
    /// The frame, or the one seen last while this one has to be drawn: in another size, or looking to the other side, when
    /// there is none like it yet. Null when no such figure was ever seen.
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
        // Who has just come begins as another one of his kind stands.
        if ((seen.Key.Look != key.Look || !Known.ContainsKey(seen.Key)) && (seen.Key.Sheet != key.Sheet || IsSeen(key))) seen.Key = Latest.GetValueOrDefault(key.Look);
        bool isSeen = Known.ContainsKey(seen.Key), isAlike = isSeen && seen.Key.Look == key.Look;
        // Whoever can't be seen at all comes before the next pose of the others.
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
            // What can't be drawn isn't tried again.
            if (frame.Image == null) return;
            Ordered.Remove(key);
            // Meanwhile a picture may have needed it at once.
            if (Known.ContainsKey(key)) frame.Image.Dispose();
            else ImageMemory.Use(Keep(key, frame).Image);
            // By now it may do something else: better this pose than none.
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

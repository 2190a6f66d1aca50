namespace Engine.Figures;

/// <summary>A figure in one pose. Valid until the next one is asked for.</summary>
/// <param name="Image">In device pixels.</param>
/// <param name="OriginX">Where the figure stands, in device pixels from the image's left edge.</param>
/// <param name="OriginY">The same from its upper edge.</param>
public readonly record struct FigureFrame(BakedImage Image, int OriginX, int OriginY);

/// <summary>Which frame: the pose is counted from the clip's start.</summary>
internal readonly record struct FrameKey(FigureSheet Sheet, FigureClip Clip, int Pose, float Scale, bool IsMirrored);

/// <summary>
/// The frames of all figures. Those not seen for the longest time go when memory runs short. When many new poses are
/// wanted in one frame of the game, some figures keep their last one a moment longer.
/// </summary>
internal static class FigureFrames
{
    private const long UsualLimit = 96 << 20;
    private const int NewPosesPerFrame = 4;

    private static readonly Dictionary<FrameKey, LinkedListNode<(FrameKey Key, FigureFrame Frame, int Bytes)>> Known = [];
    private static readonly LinkedList<(FrameKey Key, FigureFrame Frame, int Bytes)> LatestFirst = [];

    private static readonly Dictionary<(FigureSheet Sheet, float Scale, bool IsMirrored), FrameKey> Latest = [];
    private static long _gameFrame;
    private static int _newPoses;

    static FigureFrames() => World.Resetting += Clear;

    /// <summary>In bytes. A single frame may be larger.</summary>
    public static long Limit { get; set; } = UsualLimit;

    public static long Bytes { get; private set; }

    public static FigureFrame Find(in FrameKey key, bool atOnce)
    {
        var look = (key.Sheet, key.Scale, key.IsMirrored);
        if (Known.TryGetValue(key, out var node) || (!atOnce && !MayBake() && Latest.TryGetValue(look, out var last) && Known.TryGetValue(last, out node)))
        {
            if (node != LatestFirst.First)
            {
                LatestFirst.Remove(node);
                LatestFirst.AddFirst(node);
            }
            Latest[look] = node.Value.Key;
            return node.Value.Frame;
        }
        _newPoses++;
        Latest[look] = key;
        var frame = key.Sheet.Bake(key);
        // An image grows when it is drawn turned; it is counted as it was.
        int bytes = frame.Image.Bytes;
        Known[key] = LatestFirst.AddFirst((key, frame, bytes));
        Bytes += bytes;
        while (Bytes > Limit && LatestFirst.Count > 1) DropOldest();
        return frame;
    }

    public static void Clear()
    {
        while (LatestFirst.Count > 0) DropOldest();
        Latest.Clear();
        Limit = UsualLimit;
    }

    private static bool MayBake()
    {
        if (_gameFrame != Clock.Frame) (_gameFrame, _newPoses) = (Clock.Frame, 0);
        return _newPoses < NewPosesPerFrame;
    }

    private static void DropOldest()
    {
        var (key, frame, bytes) = LatestFirst.Last!.Value;
        LatestFirst.RemoveLast();
        Known.Remove(key);
        Bytes -= bytes;
        frame.Image.Dispose();
    }
}

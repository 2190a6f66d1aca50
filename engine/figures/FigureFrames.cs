namespace Engine.Figures;

/// <summary>A figure in one pose. Valid until the next one is asked for.</summary>
/// <param name="Image">In device pixels.</param>
/// <param name="OriginX">Where the figure stands, in device pixels from the image's left edge.</param>
/// <param name="OriginY">The same from its upper edge.</param>
public readonly record struct FigureFrame(BakedImage Image, int OriginX, int OriginY);

/// <summary>Which frame: the pose is counted from the clip's start.</summary>
internal readonly record struct FrameKey(FigureSheet Sheet, FigureClip Clip, int Pose, float Scale, bool IsMirrored, uint Flash);

/// <summary>The frames of all figures. Those not seen for the longest time go when memory runs short.</summary>
internal static class FigureFrames
{
    private const long UsualLimit = 96 << 20;

    private static readonly Dictionary<FrameKey, LinkedListNode<(FrameKey Key, FigureFrame Frame)>> Known = [];
    private static readonly LinkedList<(FrameKey Key, FigureFrame Frame)> LatestFirst = [];

    static FigureFrames() => World.Resetting += Clear;

    /// <summary>In bytes. A single frame may be larger.</summary>
    public static long Limit { get; set; } = UsualLimit;

    public static long Bytes { get; private set; }

    public static FigureFrame Find(in FrameKey key)
    {
        if (Known.TryGetValue(key, out var node))
        {
            if (node != LatestFirst.First)
            {
                LatestFirst.Remove(node);
                LatestFirst.AddFirst(node);
            }
            return node.Value.Frame;
        }
        var frame = key.Sheet.Bake(key);
        Known[key] = LatestFirst.AddFirst((key, frame));
        Bytes += frame.Image.Bytes;
        while (Bytes > Limit && LatestFirst.Count > 1) DropOldest();
        return frame;
    }

    public static void Clear()
    {
        while (LatestFirst.Count > 0) DropOldest();
        Limit = UsualLimit;
    }

    private static void DropOldest()
    {
        var (key, frame) = LatestFirst.Last!.Value;
        LatestFirst.RemoveLast();
        Known.Remove(key);
        Bytes -= frame.Image.Bytes;
        frame.Image.Dispose();
    }
}

namespace Engine.Figures;

/// <summary>A figure in one pose. Valid until the next picture is begun.</summary>
/// <param name="Image">In device pixels.</param>
/// <param name="OriginX">Where the figure stands, in device pixels from the image's left edge.</param>
/// <param name="OriginY">The same from its upper edge.</param>
public readonly record struct FigureFrame(BakedImage Image, int OriginX, int OriginY);

/// <summary>Which frame: the pose is counted from the clip's start.</summary>
internal readonly record struct FrameKey(FigureSheet Sheet, FigureClip Clip, int Pose, float Scale, bool IsMirrored);

/// <summary>
/// Finds the frames of all figures. When many new poses are wanted in one frame of the game, some figures keep their
/// last one a moment longer.
/// </summary>
internal static class FigureFrames
{
    private const int NewPosesPerFrame = 4;

    private static readonly Dictionary<FrameKey, FigureFrame> Known = [];
    private static readonly Dictionary<(FigureSheet Sheet, float Scale, bool IsMirrored), FrameKey> Latest = [];

    /// <summary>What stood in for a new pose in this frame of the game, however often it is drawn.</summary>
    private static readonly Dictionary<FrameKey, FigureFrame> StandIns = [];

    private static long _gameFrame;
    private static int _newPoses;

    static FigureFrames() => World.Resetting += static () =>
    {
        Known.Clear();
        Latest.Clear();
        StandIns.Clear();
    };

    public static FigureFrame Find(in FrameKey key, bool atOnce)
    {
        var look = (key.Sheet, key.Scale, key.IsMirrored);
        if (Known.TryGetValue(key, out var frame)) Latest[look] = key;
        else if (atOnce || MayBake()) frame = Bake(key, look);
        else if (!StandIns.TryGetValue(key, out frame))
        {
            if (!Latest.TryGetValue(look, out var last) || !Known.TryGetValue(last, out frame)) frame = Bake(key, look);
            else StandIns[key] = frame;
        }
        ImageMemory.Use(frame.Image);
        return frame;
    }

    private static FigureFrame Bake(FrameKey key, (FigureSheet Sheet, float Scale, bool IsMirrored) look)
    {
        _newPoses++;
        var frame = Known[key] = key.Sheet.Bake(key);
        Latest[look] = key;
        frame.Image.Dropped = () => Known.Remove(key);
        return frame;
    }

    private static bool MayBake()
    {
        if (_gameFrame != Clock.Frame)
        {
            (_gameFrame, _newPoses) = (Clock.Frame, 0);
            StandIns.Clear();
        }
        return _newPoses < NewPosesPerFrame;
    }
}

namespace Engine;

/// <summary>
/// The land that a camera shows behind the fighters: the lowest layers, which repeat across the whole view. While none of them moves, they
/// are drawn as a single picture.
/// </summary>
internal sealed class Backdrop
{
    private const int FramesToSettle = 6;

    private static long _lastTaken;

    private BakedImage? _picture;
    private Rect _place;
    private ulong _looks;
    private int _framesAlike;

    /// <summary>Checks whether anything has moved. Returns true if the picture should be taken now.</summary>
    /// <param name="painter">Painter with the transforms of the camera's view.</param>
    /// <param name="looks">Hash of the layers and their positions.</param>
    public bool IsDue(Painter painter, ulong looks)
    {
        if (painter.IsRepeating) return false;
        looks = ChangedTiles.Mix(looks, painter.PlaceLooks);
        _framesAlike = looks == _looks && !painter.IsTurned ? _framesAlike + 1 : 0;
        _looks = looks;
        if (_framesAlike == 0 && _picture != null) ImageMemory.Drop(_picture);
        // At most one picture is taken per frame, even if several lanes come to rest together, and none before all art is available.
        return _picture == null && _framesAlike >= FramesToSettle && _lastTaken != Clock.Frame && ImageCache.Ordered == 0;
    }

    public void Take(Painter painter, Action<Painter> drawLayers)
    {
        _lastTaken = Clock.Frame;
        _picture = painter.Capture(drawLayers, out _place);
        _picture.Dropped = () => _picture = null;
    }

    /// <summary>Draws the picture. Returns false if there is none, so that the layers have to be drawn one by one.</summary>
    public bool Draw(Painter painter)
    {
        if (_picture == null) return false;
        ImageMemory.Use(_picture);
        painter.DrawCapture(_picture, _place);
        return true;
    }
}

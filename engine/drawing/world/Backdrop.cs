namespace Engine;

/// <summary>
/// The land behind the fighters that a camera sees: the lowest layers, which repeat as far as one sees. While none of
/// them moves, they are drawn as the one picture that they make.
/// </summary>
internal sealed class Backdrop
{
    private const int FramesToSettle = 6;

    private static long _lastTaken;

    private BakedImage? _picture;
    private Rect _place;
    private ulong _looks;
    private int _framesAlike;

    /// <summary>Looks whether anything has moved. True when the picture should be taken now.</summary>
    /// <param name="painter">Draws as the camera sees.</param>
    /// <param name="looks">What tells the layers, and where they stand, from any others.</param>
    public bool IsDue(Painter painter, ulong looks)
    {
        if (painter.IsRepeating) return false;
        looks = ChangedTiles.Mix(looks, painter.PlaceLooks);
        _framesAlike = looks == _looks && !painter.IsTurned ? _framesAlike + 1 : 0;
        _looks = looks;
        if (_framesAlike == 0 && _picture != null) ImageMemory.Drop(_picture);
        // Lanes that come to rest together have their pictures taken one after the other, and not before all art is there.
        return _picture == null && _framesAlike >= FramesToSettle && _lastTaken != Clock.Frame && ImageCache.Ordered == 0;
    }

    public void Take(Painter painter, Action<Painter> drawLayers)
    {
        _lastTaken = Clock.Frame;
        _picture = painter.Capture(drawLayers, out _place);
        _picture.Dropped = () => _picture = null;
    }

    /// <summary>False when there is no picture: the layers have to be drawn one by one.</summary>
    public bool Draw(Painter painter)
    {
        if (_picture == null) return false;
        ImageMemory.Use(_picture);
        painter.DrawCapture(_picture, _place);
        return true;
    }
}

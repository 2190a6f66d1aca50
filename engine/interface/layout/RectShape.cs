using System.Numerics;

namespace Engine;

/// <summary>
/// The place of an object in the interface: a rectangle that is attached to its parent's rectangle by two anchors. Units are design pixels,
/// and y points up. The position is that of the pivot, relative to the parent's pivot. Everything is computed when it is needed, so it is
/// right at any time, even without a window and inside creation callbacks.
/// </summary>
/// <remarks>
/// On an axis on which both anchors are equal, <see cref="Size"/> is the length, and 0 stands for "as large as the content needs": a
/// label's text, a picture's own size, a layout group's children. Between two different anchors, it is added to the distance between them.
/// </remarks>
public sealed class RectShape : Transform
{
    private Vector2 _anchorMin = new(0.5f), _anchorMax = new(0.5f), _pivot = new(0.5f), _size, _offset;
    private float _depth;

    private long _resolvedX, _resolvedY, _neededX, _neededY;
    private LayoutNeed _needX, _needY;
    private Vector2 _length = default, _place = default;
    private bool _isDriven;

    private float _drawnScale;
    private bool _isDrawnSharp;

    /// <summary>Point of the parent to which the lower left corner keeps its distance, from (0, 0) at the lower left to (1, 1).</summary>
    [Authored]
    public Vector2 AnchorMin
    {
        get => _anchorMin;
        set => Change(ref _anchorMin, value);
    }

    /// <summary>Point of the parent to which the upper right corner keeps its distance.</summary>
    [Authored]
    public Vector2 AnchorMax
    {
        get => _anchorMax;
        set => Change(ref _anchorMax, value);
    }

    /// <summary>
    /// Point of the rectangle that lies on the position, from (0, 0) at the lower left to (1, 1). The object turns and grows around it.
    /// </summary>
    [Authored]
    public Vector2 Pivot
    {
        get => _pivot;
        set => Change(ref _pivot, value);
    }

    /// <summary>
    /// Width and height. Between two different anchors, this is added to the distance between them; otherwise 0 is as large as the content
    /// needs.
    /// </summary>
    [Authored]
    public Vector2 Size
    {
        get => _size;
        set => Change(ref _size, value);
    }

    /// <summary>
    /// Distance from the anchors' point to the pivot. In a layout group it is measured from the group's upper left corner, and setting it
    /// has no effect until the object leaves the group.
    /// </summary>
    public Vector2 Offset
    {
        get
        {
            Resolve();
            if (!_isDriven || ParentRect is not { } parent) return _offset;
            var rect = parent.Rect;
            return _place - new Vector2(rect.X, rect.Bottom);
        }
        // Only the position depends on the offset, so the layout stays valid.
        set => _offset = value;
    }

    /// <summary>The offset that was set, even while a layout group places the object.</summary>
    [Authored]
    internal Vector2 OwnOffset
    {
        get => _offset;
        set => _offset = value;
    }

    /// <summary>Distance from the lower anchor to the lower left corner.</summary>
    public Vector2 LowerLeftOffset
    {
        get => _offset - _size * _pivot;
        set => (Size, Offset) = (UpperRightOffset - value, value + (UpperRightOffset - value) * _pivot);
    }

    /// <summary>Distance from the upper anchor to the upper right corner.</summary>
    public Vector2 UpperRightOffset
    {
        get => _offset + _size * (Vector2.One - _pivot);
        set => (Size, Offset) = (value - LowerLeftOffset, LowerLeftOffset + (value - LowerLeftOffset) * _pivot);
    }

    /// <summary>Position of the pivot relative to the parent's pivot. Setting it changes the offset.</summary>
    public override Vector3 Position
    {
        get
        {
            Resolve();
            var at = _isDriven ? _place : _place + _offset;
            return new Vector3(at, _depth);
        }
        set
        {
            Resolve();
            _depth = value.Z;
            if (!_isDriven) _offset = new Vector2(value.X, value.Y) - _place;
        }
    }

    /// <summary>Scale relative to the parent. For a canvas whose content can be enlarged, it follows from the window's size.</summary>
    public override Vector3 Scale
    {
        get
        {
            if (Owner.Parent == null) Resolve(0);
            return base.Scale;
        }
        set => base.Scale = value;
    }

    /// <summary>The scale that was set, even if the window's size determines another one.</summary>
    [Authored]
    internal Vector3 OwnScale
    {
        get => base.Scale;
        set => base.Scale = value;
    }

    public float Width
    {
        get
        {
            Resolve(0);
            return _length.X;
        }
    }

    public float Height
    {
        get
        {
            Resolve(1);
            return _length.Y;
        }
    }

    /// <summary>The rectangle in its own space: relative to the pivot, with y pointing up.</summary>
    public Rect Rect
    {
        get
        {
            Resolve();
            return new Rect(-_length.X * _pivot.X, -_length.Y * _pivot.Y, _length.X, _length.Y);
        }
    }

    /// <summary>The upright rectangle that encloses this one in world space, whose origin is the middle of the screen.</summary>
    public Rect WorldRect
    {
        get
        {
            Span<Vector3> corners = stackalloc Vector3[4];
            GetWorldCorners(corners);
            var (low, high) = (corners[0], corners[0]);
            foreach (var corner in corners) (low, high) = (Vector3.Min(low, corner), Vector3.Max(high, corner));
            return new Rect(low.X, low.Y, high.X - low.X, high.Y - low.Y);
        }
    }

    /// <summary>The parent's rectangle; null at the top of a tree.</summary>
    public RectShape? ParentRect => Owner.Parent?.Transform as RectShape;

    /// <summary>Fills in the corners in world space: lower left, upper left, upper right, lower right.</summary>
    public void GetWorldCorners(Span<Vector3> corners)
    {
        var rect = Rect;
        corners[0] = ToWorld(new Vector3(rect.X, rect.Y, 0));
        corners[1] = ToWorld(new Vector3(rect.X, rect.Bottom, 0));
        corners[2] = ToWorld(new Vector3(rect.Right, rect.Bottom, 0));
        corners[3] = ToWorld(new Vector3(rect.Right, rect.Y, 0));
    }

    /// <summary>Lets the rectangle fill its parent, except for a border on every side.</summary>
    public void Stretch(float border = 0)
    {
        (AnchorMin, AnchorMax) = (Vector2.Zero, Vector2.One);
        (Size, Offset) = (new Vector2(-2 * border), (Vector2.One - 2 * _pivot) * border);
    }

    internal RectShape CopyPlace()
    {
        var copy = new RectShape();
        copy.TakePlace(this);
        return copy;
    }

    /// <summary>Takes over the anchors, pivot, size and offset of another rectangle.</summary>
    internal void TakePlace(RectShape other) =>
        (AnchorMin, AnchorMax, Pivot, Size, Offset) = (other._anchorMin, other._anchorMax, other._pivot, other._size, other._offset);

    /// <summary>Whether the size can depend on the content.</summary>
    internal bool IsSizedByContent =>
        (_size.X == 0 && _anchorMin.X == _anchorMax.X) || (_size.Y == 0 && _anchorMin.Y == _anchorMax.Y) || LayoutGroup.Of(this) != null;

    /// <summary>Returns whether the rectangle covers its parent's rectangle exactly.</summary>
    internal bool Fills(RectShape parent) => Position == Vector3.Zero && Scale == Vector3.One && Rotation.IsIdentity && Rect == parent.Rect;

    /// <summary>
    /// Returns whether images are baked for this scale, which is so if it is the same as in the last frame. While a scale changes, images
    /// are stretched.
    /// </summary>
    internal bool IsDrawnSharp(float scale, bool isSameFrame)
    {
        if (!isSameFrame) (_isDrawnSharp, _drawnScale) = (_drawnScale == scale || _drawnScale == 0, scale);
        return _isDrawnSharp;
    }

    /// <summary>Returns the length that a layout group reserves for the rectangle along an axis: 0 is horizontal, 1 vertical.</summary>
    internal LayoutNeed Need(int axis)
    {
        long version = Layout.Version;
        ref long needed = ref axis == 0 ? ref _neededX : ref _neededY;
        ref var need = ref axis == 0 ? ref _needX : ref _needY;
        if (needed == version) return need;
        needed = version;
        return need = LayoutNeed.Of(this, axis);
    }

    /// <summary>
    /// Called by a layout group to place the rectangle. Sets its length, and the distance of its left or lower edge from that of the
    /// parent.
    /// </summary>
    internal void Place(int axis, float low, float length, RectShape parent)
    {
        _isDriven = true;
        _length[axis] = length;
        _place[axis] = low + length * _pivot[axis] - parent._length[axis] * parent._pivot[axis];
        (axis == 0 ? ref _resolvedX : ref _resolvedY) = Layout.Version;
    }

    internal override void OnTreeChanged() => Layout.Invalidate();

    private void Resolve()
    {
        Resolve(0);
        Resolve(1);
    }

    private void Resolve(int axis)
    {
        long version = Layout.Version;
        ref long resolved = ref axis == 0 ? ref _resolvedX : ref _resolvedY;
        if (resolved == version) return;
        resolved = version;

        var parent = ParentRect;
        parent?.Resolve(axis);
        if (parent != null && LayoutGroup.Of(this) is { } group)
        {
            group.Arrange(axis);
            return;
        }
        _isDriven = false;
        float room = parent?._length[axis] ?? 0;
        if (parent == null && Owner.Get<Canvas>() is { } canvas)
        {
            _isDriven = true;
            var (size, zoom, place) = canvas.FitContent();
            (_length[axis], _place[axis]) = (size[axis], place[axis]);
            if (canvas.MostZoom > 1) Scale = new Vector3(zoom, zoom, 1);
            return;
        }
        float low = _anchorMin[axis], high = _anchorMax[axis];
        _length[axis] = low == high && _size[axis] == 0 ? Need(axis).Preferred : Math.Max(0, room * (high - low) + _size[axis]);
        _place[axis] = room * (low + (high - low) * _pivot[axis] - (parent?._pivot[axis] ?? 0));
    }

    private static void Change(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        Layout.Invalidate();
    }
}

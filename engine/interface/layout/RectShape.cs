using System.Numerics;

namespace Engine;

/// <summary>
/// The place of an object in the interface: a rectangle hung onto its parent's by two anchors. Units are design
/// pixels, y points up, a position is that of the pivot relative to the parent's pivot. Everything is computed when
/// it is asked for, so it is right at any time, also without a window and inside creation callbacks.
/// </summary>
/// <remarks>
/// On an axis on which both anchors are equal, <see cref="Size"/> is the length, and 0 stands for "as large as the
/// content needs": a label's text, a picture's own size, a layout group's children. Between two different anchors it
/// is what is added to the stretch between them.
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

    /// <summary>The point of the parent, from (0, 0) lower left to (1, 1), that the lower left corner keeps its distance to.</summary>
    [Authored]
    public Vector2 AnchorMin
    {
        get => _anchorMin;
        set => Change(ref _anchorMin, value);
    }

    /// <summary>The point of the parent that the upper right corner keeps its distance to.</summary>
    [Authored]
    public Vector2 AnchorMax
    {
        get => _anchorMax;
        set => Change(ref _anchorMax, value);
    }

    /// <summary>The own point, from (0, 0) to (1, 1), that stands on the position and about which it turns and grows.</summary>
    [Authored]
    public Vector2 Pivot
    {
        get => _pivot;
        set => Change(ref _pivot, value);
    }

    /// <summary>Width and height; between two different anchors, what is added to the stretch. 0 is as large as the content needs.</summary>
    [Authored]
    public Vector2 Size
    {
        get => _size;
        set => Change(ref _size, value);
    }

    /// <summary>
    /// From the anchors' point to the pivot. Inside a layout group it tells the place from the group's upper left
    /// corner, and writing it has no effect until the object leaves the group.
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
        // Only the position depends on it: nothing has to be laid out anew.
        set => _offset = value;
    }

    /// <summary>The offset as it was written, also while a layout group places the object.</summary>
    [Authored]
    internal Vector2 OwnOffset
    {
        get => _offset;
        set => _offset = value;
    }

    /// <summary>From the lower anchor to the lower left corner.</summary>
    public Vector2 LowerLeftOffset
    {
        get => _offset - _size * _pivot;
        set => (Size, Offset) = (UpperRightOffset - value, value + (UpperRightOffset - value) * _pivot);
    }

    /// <summary>From the upper anchor to the upper right corner.</summary>
    public Vector2 UpperRightOffset
    {
        get => _offset + _size * (Vector2.One - _pivot);
        set => (Size, Offset) = (value - LowerLeftOffset, LowerLeftOffset + (value - LowerLeftOffset) * _pivot);
    }

    /// <summary>The pivot's place relative to the parent's pivot. Writing it moves the offset.</summary>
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

    /// <summary>A canvas that may be drawn larger has its scale from the window.</summary>
    public override Vector3 Scale
    {
        get
        {
            if (Owner.Parent == null) Resolve(0);
            return base.Scale;
        }
        set => base.Scale = value;
    }

    /// <summary>The scale as it was written, also where the window gives another.</summary>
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

    /// <summary>In its own space: relative to the pivot, y up.</summary>
    public Rect Rect
    {
        get
        {
            Resolve();
            return new Rect(-_length.X * _pivot.X, -_length.Y * _pivot.Y, _length.X, _length.Y);
        }
    }

    /// <summary>The upright rectangle that encloses it in world space, whose origin is the middle of the screen.</summary>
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

    /// <summary>The rectangle that this one hangs on; null at the top of a tree.</summary>
    public RectShape? ParentRect => Owner.Parent?.Transform as RectShape;

    /// <summary>Lower left, upper left, upper right, lower right.</summary>
    public void GetWorldCorners(Span<Vector3> corners)
    {
        var rect = Rect;
        corners[0] = ToWorld(new Vector3(rect.X, rect.Y, 0));
        corners[1] = ToWorld(new Vector3(rect.X, rect.Bottom, 0));
        corners[2] = ToWorld(new Vector3(rect.Right, rect.Bottom, 0));
        corners[3] = ToWorld(new Vector3(rect.Right, rect.Y, 0));
    }

    /// <summary>Fills the parent, less a border on every side.</summary>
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

    /// <summary>Hangs onto its parent as the other does onto its own.</summary>
    internal void TakePlace(RectShape other) =>
        (AnchorMin, AnchorMax, Pivot, Size, Offset) = (other._anchorMin, other._anchorMax, other._pivot, other._size, other._offset);

    /// <summary>Its content has a say in its size.</summary>
    internal bool IsSizedByContent =>
        (_size.X == 0 && _anchorMin.X == _anchorMax.X) || (_size.Y == 0 && _anchorMin.Y == _anchorMax.Y) || LayoutGroup.Of(this) != null;

    /// <summary>It covers the whole of its parent's rectangle.</summary>
    internal bool Fills(RectShape parent) => Position == Vector3.Zero && Scale == Vector3.One && Rotation.IsIdentity && Rect == parent.Rect;

    /// <summary>A scale that is the same as in the last frame is drawn sharp; one that moves is stretched.</summary>
    internal bool IsDrawnSharp(float scale, bool isSameFrame)
    {
        if (!isSameFrame) (_isDrawnSharp, _drawnScale) = (_drawnScale == scale || _drawnScale == 0, scale);
        return _isDrawnSharp;
    }

    /// <summary>What a layout group reserves for it along an axis: 0 across, 1 upright.</summary>
    internal LayoutNeed Need(int axis)
    {
        long version = Layout.Version;
        ref long needed = ref axis == 0 ? ref _neededX : ref _neededY;
        ref var need = ref axis == 0 ? ref _needX : ref _needY;
        if (needed == version) return need;
        needed = version;
        return need = LayoutNeed.Of(this, axis);
    }

    /// <summary>A layout group gives it a place: the distance of its low edge from the parent's low edge, and a length.</summary>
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

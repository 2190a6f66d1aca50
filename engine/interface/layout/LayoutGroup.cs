namespace Engine;

/// <summary>
/// Base class of components that place the visible children of their object. A child keeps its own size; where that is 0, it gets what its
/// content needs. If the group's own object has a size of 0, it grows with its children.
/// </summary>
public abstract class LayoutGroup : Component, ILayoutContent
{
    private readonly List<RectShape> _items = [];
    private long _itemsVersion;
    private Edges _padding;
    private HorizontalAlign _align;
    private VerticalAlign _verticalAlign;
    private bool _isReversed;

    /// <summary>Border that stays free inside the rectangle.</summary>
    [Authored]
    public Edges Padding
    {
        get => _padding;
        set => Change(ref _padding, value);
    }

    /// <summary>Horizontal alignment of the children if there is room left.</summary>
    [Authored]
    public HorizontalAlign Align
    {
        get => _align;
        set => Change(ref _align, value);
    }

    /// <summary>Vertical alignment of the children if there is room left.</summary>
    [Authored]
    public VerticalAlign VerticalAlign
    {
        get => _verticalAlign;
        set => Change(ref _verticalAlign, value);
    }

    /// <summary>Whether the children are placed in reverse order.</summary>
    [Authored]
    public bool IsReversed
    {
        get => _isReversed;
        set => Change(ref _isReversed, value);
    }

    protected override void OnCreate() => Layout.Invalidate();

    protected override void OnEnable() => Layout.Invalidate();

    protected override void OnDisable() => Layout.Invalidate();

    public abstract float MeasureContent(int axis);

    public virtual float MeasureLeast(int axis) => MeasureContent(axis);

    /// <summary>Returns the group that places the rectangle; null if there is none.</summary>
    internal static LayoutGroup? Of(RectShape shape) =>
        shape.Owner.Parent?.Get<LayoutGroup>() is { Enabled: true } group && Takes(shape.Owner) ? group : null;

    /// <summary>Places all children along an axis. The group's own rectangle is already known on that axis.</summary>
    internal abstract void Arrange(int axis);

    protected private RectShape Shape => (RectShape)Transform;

    /// <summary>The children to place, in their order.</summary>
    protected private List<RectShape> Items
    {
        get
        {
            if (_itemsVersion == Layout.Version) return _items;
            _itemsVersion = Layout.Version;
            _items.Clear();
            var children = Owner.Children;
            for (int i = 0; i < children.Count; i++)
                if (Takes(children[i])) _items.Add((RectShape)children[i].Transform);
            if (_isReversed) _items.Reverse();
            return _items;
        }
    }

    /// <summary>Returns the part of the free room that lies before the children: 0 for left or top, 1 for right or bottom.</summary>
    protected private float AlignPart(int axis) => axis == 0 ? (int)_align / 2f : (int)_verticalAlign / 2f;

    protected private float Inside(int axis) => (axis == 0 ? Shape.Width : Shape.Height) - _padding.Sum(axis);

    /// <summary>Places a child at a distance from the left or upper edge, inside the padding.</summary>
    protected private void Put(RectShape item, int axis, float at, float length)
    {
        float low = axis == 0 ? _padding.Left + at : Shape.Height - _padding.Top - at - length;
        item.Place(axis, low, length, Shape);
    }

    protected private static void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Layout.Invalidate();
    }

    private static bool Takes(SceneObject child) =>
        child is { ActiveSelf: true, Exists: true, Transform: RectShape } && child.Get<LayoutItem>() is not { IsIgnored: true, Enabled: true };
}

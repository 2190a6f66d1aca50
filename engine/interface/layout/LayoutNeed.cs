using System.Numerics;

namespace Engine;

/// <summary>
/// A component that tells how large its rectangle should be. It has to call <see cref="Layout.Invalidate"/> when that changes.
/// </summary>
public interface ILayoutContent
{
    /// <summary>
    /// Returns the preferred length along an axis (0 is horizontal, 1 vertical). For the vertical one, the rectangle's width is already
    /// known.
    /// </summary>
    float MeasureContent(int axis);

    /// <summary>Returns the smallest usable length along an axis, for a group that lacks room.</summary>
    float MeasureLeast(int axis) => MeasureContent(axis);
}

/// <summary>
/// The length that a rectangle needs along an axis: the smallest and the preferred one, and its share of the room that is left.
/// </summary>
internal readonly record struct LayoutNeed(float Least, float Preferred, float Weight, bool IsFixed)
{
    public static LayoutNeed Of(RectShape shape, int axis)
    {
        float least = 0, preferred = 0;
        bool isFixed = shape.Size[axis] > 0 && shape.AnchorMin[axis] == shape.AnchorMax[axis];
        if (isFixed) least = preferred = shape.Size[axis];
        else
        {
            var components = shape.Owner.Components;
            for (int i = 0; i < components.Count; i++)
            {
                if (components[i] is not ILayoutContent content || !components[i].Enabled) continue;
                preferred = Math.Max(preferred, content.MeasureContent(axis));
                least = Math.Max(least, content.MeasureLeast(axis));
            }
        }
        if (shape.Owner.Get<LayoutItem>() is not { Enabled: true } item) return new LayoutNeed(least, preferred, 0, isFixed);

        if (item.PreferredSize[axis] > 0) preferred = item.PreferredSize[axis];
        if (item.MostNow[axis] > 0) preferred = Math.Min(preferred, item.MostNow[axis]);
        least = item.MinSize[axis] > 0 ? item.MinSize[axis] : Math.Min(least, preferred);
        return new LayoutNeed(least, Math.Max(least, preferred), item.Weight[axis], isFixed);
    }
}

/// <summary>Overrides the size that a rectangle needs. Each value is (width, height), and 0 leaves it to the content.</summary>
public sealed class LayoutItem : Component
{
    private Vector2 _minSize, _preferredSize, _maxSize, _wideMaxSize, _weight;
    private bool _isIgnored;

    /// <summary>Smallest size that a layout group gives the rectangle if it lacks room.</summary>
    [Authored]
    public Vector2 MinSize
    {
        get => _minSize;
        set => Change(ref _minSize, value);
    }

    /// <summary>Size that the rectangle gets if there is enough room.</summary>
    [Authored]
    public Vector2 PreferredSize
    {
        get => _preferredSize;
        set => Change(ref _preferredSize, value);
    }

    /// <summary>Greatest size that the content can give the rectangle: a longer text is wrapped.</summary>
    [Authored]
    public Vector2 MaxSize
    {
        get => _maxSize;
        set => Change(ref _maxSize, value);
    }

    /// <summary>Replaces <see cref="MaxSize"/> while the canvas is wide, unless it is 0.</summary>
    [Authored]
    public Vector2 WideMaxSize
    {
        get => _wideMaxSize;
        set => Change(ref _wideMaxSize, value);
    }

    /// <summary>Share of the room that a layout group has left.</summary>
    [Authored]
    public Vector2 Weight
    {
        get => _weight;
        set => Change(ref _weight, value);
    }

    /// <summary>Whether layout groups ignore the rectangle, so that its own anchors place it.</summary>
    [Authored]
    public bool IsIgnored
    {
        get => _isIgnored;
        set => Change(ref _isIgnored, value);
    }

    internal Vector2 MostNow => _wideMaxSize != default && Owner.GetAbove<Canvas>()?.Top.IsWide == true ? _wideMaxSize : _maxSize;

    protected override void OnCreate() => Layout.Invalidate();

    private static void Change<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value)) return;
        field = value;
        Layout.Invalidate();
    }
}

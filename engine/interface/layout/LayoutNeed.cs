using System.Numerics;

namespace Engine;

/// <summary>What a component on a rectangle wants as its size. Call <see cref="Layout.Invalidate"/> when that changes.</summary>
public interface ILayoutContent
{
    /// <summary>
    /// The preferred length along an axis (0 across, 1 upright). When upright is asked, the rectangle's width is known.
    /// </summary>
    float MeasureContent(int axis);

    /// <summary>The length below which it can't do in a group that lacks room.</summary>
    float MeasureLeast(int axis) => MeasureContent(axis);
}

/// <summary>A length to reserve, the least that will do, and the share in what is left over.</summary>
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

/// <summary>Overrides what a rectangle needs. Each value is (width, height), and 0 leaves it to the content.</summary>
public sealed class LayoutItem : Component
{
    private Vector2 _minSize, _preferredSize, _maxSize, _wideMaxSize, _weight;
    private bool _isIgnored;

    /// <summary>The size below which a layout group that lacks room can't press it.</summary>
    [Authored]
    public Vector2 MinSize
    {
        get => _minSize;
        set => Change(ref _minSize, value);
    }

    /// <summary>The size it takes where there is room.</summary>
    [Authored]
    public Vector2 PreferredSize
    {
        get => _preferredSize;
        set => Change(ref _preferredSize, value);
    }

    /// <summary>The size beyond which content no longer widens it: a longer text wraps.</summary>
    [Authored]
    public Vector2 MaxSize
    {
        get => _maxSize;
        set => Change(ref _maxSize, value);
    }

    /// <summary>The same on a wide canvas, where it is something else.</summary>
    [Authored]
    public Vector2 WideMaxSize
    {
        get => _wideMaxSize;
        set => Change(ref _wideMaxSize, value);
    }

    /// <summary>Its share in the room that a layout group has left over.</summary>
    [Authored]
    public Vector2 Weight
    {
        get => _weight;
        set => Change(ref _weight, value);
    }

    /// <summary>A layout group leaves it where its own anchors put it.</summary>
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

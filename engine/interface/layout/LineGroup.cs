namespace Engine;

/// <summary>Places the children in a row or a column.</summary>
public abstract class LineGroup(int mainAxis) : LayoutGroup
{
    private float _spacing;
    private bool _expandsWidth, _expandsHeight;

    /// <summary>Distance between two neighbours.</summary>
    [Authored]
    public float Spacing
    {
        get => _spacing;
        set => Change(ref _spacing, value);
    }

    /// <summary>
    /// Whether the children fill the width, regardless of their own: in a column each takes the whole width, in a row all get the same
    /// share.
    /// </summary>
    [Authored]
    public bool ExpandsWidth
    {
        get => _expandsWidth;
        set => Change(ref _expandsWidth, value);
    }

    /// <summary>Whether the children fill the height, regardless of their own.</summary>
    [Authored]
    public bool ExpandsHeight
    {
        get => _expandsHeight;
        set => Change(ref _expandsHeight, value);
    }

    public override float MeasureContent(int axis) => Measure(axis, false);

    public override float MeasureLeast(int axis) => Measure(axis, true);

    internal override void Arrange(int axis)
    {
        if (axis == mainAxis) ArrangeLine(axis);
        else ArrangeAcross(axis);
    }

    private float Measure(int axis, bool isLeast)
    {
        float sum = 0, largest = 0;
        var items = Items;
        foreach (var item in items)
        {
            var need = item.Need(axis);
            float length = isLeast ? need.Least : need.Preferred;
            sum += length;
            largest = Math.Max(largest, length);
        }
        return Padding.Sum(axis) + (axis == mainAxis ? sum + _spacing * Math.Max(0, items.Count - 1) : largest);
    }

    private void ArrangeLine(int axis)
    {
        var items = Items;
        float room = Inside(axis) - _spacing * Math.Max(0, items.Count - 1);
        if (Expands(axis))
        {
            float share = Math.Max(0, room) / Math.Max(1, items.Count);
            for (int i = 0; i < items.Count; i++) Put(items[i], axis, i * (share + _spacing), share);
            return;
        }
        float least = 0, preferred = 0, weights = 0;
        foreach (var item in items)
        {
            var need = item.Need(axis);
            least += need.Least;
            preferred += need.Preferred;
            weights += need.Weight;
        }
        float extra = Math.Max(0, room - preferred);
        // 1 gives every child its preferred length, 0 the smallest one.
        float plenty = preferred <= room || preferred <= least ? 1 : Math.Clamp((room - least) / (preferred - least), 0, 1);
        float at = weights > 0 ? 0 : (room - (least + (preferred - least) * plenty)) * AlignPart(axis);
        foreach (var item in items)
        {
            var need = item.Need(axis);
            float length = need.Least + (need.Preferred - need.Least) * plenty;
            if (weights > 0) length += extra * need.Weight / weights;
            Put(item, axis, at, length);
            at += length + _spacing;
        }
    }

    private void ArrangeAcross(int axis)
    {
        float room = Inside(axis);
        foreach (var item in Items)
        {
            var need = item.Need(axis);
            float length = need.Preferred;
            if (need.Weight > 0 || Expands(axis)) length = room;
            else if (!need.IsFixed) length = Math.Min(length, Math.Max(room, need.Least));
            Put(item, axis, (room - length) * AlignPart(axis), length);
        }
    }

    private bool Expands(int axis) => axis == 0 ? _expandsWidth : _expandsHeight;
}

/// <summary>Places the children side by side, from the left.</summary>
public sealed class HorizontalGroup() : LineGroup(0);

/// <summary>Places the children below each other, from the top.</summary>
public sealed class VerticalGroup() : LineGroup(1);

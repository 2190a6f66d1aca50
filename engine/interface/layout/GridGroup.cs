using System.Numerics;

namespace Engine;

/// <summary>Places the children in cells of the same size, row by row from the upper left.</summary>
public sealed class GridGroup : LayoutGroup
{
    private Vector2 _cellSize = new(100), _spacing;
    private int _columns, _wideColumns;
    private bool _alignsLastRow;

    /// <summary>
    /// Width and height of each cell. With a height of 0 each child keeps its own, and a row is as high as its highest child.
    /// </summary>
    [Authored]
    public Vector2 CellSize
    {
        get => _cellSize;
        set => Change(ref _cellSize, value);
    }

    /// <summary>Distance between columns and between rows.</summary>
    [Authored]
    public Vector2 Spacing
    {
        get => _spacing;
        set => Change(ref _spacing, value);
    }

    /// <summary>Number of cells in a row; 0 takes as many as fit into the width.</summary>
    [Authored(Min = 0)]
    public int Columns
    {
        get => _columns;
        set => Change(ref _columns, value);
    }

    /// <summary>Whether an incomplete last row is aligned like the whole group, instead of standing below the first columns.</summary>
    [Authored]
    public bool AlignsLastRow
    {
        get => _alignsLastRow;
        set => Change(ref _alignsLastRow, value);
    }

    /// <summary>
    /// Number of cells in a row while the canvas is wide. They then share the object's whole width and height. 0 changes nothing.
    /// </summary>
    [Authored(Min = 0)]
    public int WideColumns
    {
        get => _wideColumns;
        set => Change(ref _wideColumns, value);
    }

    private bool IsWide => _wideColumns > 0 && Owner.GetAbove<Canvas>()?.Top.IsWide == true;

    public override float MeasureContent(int axis)
    {
        int count = Items.Count;
        if (count == 0) return Padding.Sum(axis);
        // Without a fixed number of columns, the preferred width is that of a single row. The height follows from the width that the group
        // then gets.
        int columns = axis == 0 ? (_columns > 0 ? Math.Min(_columns, count) : count) : ColumnsThatFit;
        if (axis == 1 && _cellSize.Y == 0) return Padding.Sum(1) + MeasureRows(columns);
        return Padding.Sum(axis) + Extent(axis, axis == 0 ? columns : (count + columns - 1) / columns);
    }

    public override float MeasureLeast(int axis) =>
        axis == 0 && _columns == 0 ? Padding.Sum(0) + Extent(0, Math.Min(1, Items.Count)) : MeasureContent(axis);

    internal override void Arrange(int axis)
    {
        var items = Items;
        if (IsWide)
        {
            Share(axis);
            return;
        }
        int columns = ColumnsThatFit;
        if (axis == 1 && _cellSize.Y == 0)
        {
            ArrangeRows(columns);
            return;
        }
        int cells = axis == 0 ? Math.Min(columns, items.Count) : (items.Count + columns - 1) / columns;
        float start = (Inside(axis) - Extent(axis, cells)) * AlignPart(axis);
        int left = items.Count % columns;
        float lastStart = axis == 0 && _alignsLastRow && left > 0 ? start + (Extent(0, cells) - Extent(0, left)) * AlignPart(0) : start;
        for (int i = 0; i < items.Count; i++)
        {
            int cell = axis == 0 ? i % columns : i / columns;
            Put(items[i], axis, (i < items.Count - left ? start : lastStart) + cell * (_cellSize[axis] + _spacing[axis]), _cellSize[axis]);
        }
    }

    private void Share(int axis)
    {
        var items = Items;
        int cells = axis == 0 ? _wideColumns : (items.Count + _wideColumns - 1) / _wideColumns;
        float size = (Inside(axis) + _spacing[axis]) / Math.Max(1, cells) - _spacing[axis];
        for (int i = 0; i < items.Count; i++) Put(items[i], axis, (axis == 0 ? i % _wideColumns : i / _wideColumns) * (size + _spacing[axis]), size);
    }

    private void ArrangeRows(int columns)
    {
        var items = Items;
        float at = (Inside(1) - MeasureRows(columns)) * AlignPart(1);
        for (int first = 0; first < items.Count; first += columns)
        {
            for (int i = first; i < Math.Min(first + columns, items.Count); i++) Put(items[i], 1, at, items[i].Need(1).Preferred);
            at += MeasureRow(first, columns) + _spacing.Y;
        }
    }

    private float MeasureRows(int columns)
    {
        float sum = -_spacing.Y;
        for (int first = 0; first < Items.Count; first += columns) sum += MeasureRow(first, columns) + _spacing.Y;
        return Math.Max(0, sum);
    }

    private float MeasureRow(int first, int columns)
    {
        var items = Items;
        float highest = 0;
        for (int i = first; i < Math.Min(first + columns, items.Count); i++) highest = Math.Max(highest, items[i].Need(1).Preferred);
        return highest;
    }

    private int ColumnsThatFit => _columns > 0 ? _columns
        : Math.Max(1, (int)((Inside(0) + _spacing.X + 0.01f) / Math.Max(1, _cellSize.X + _spacing.X)));

    private float Extent(int axis, int cells) => Math.Max(0, cells * (_cellSize[axis] + _spacing[axis]) - _spacing[axis]);
}

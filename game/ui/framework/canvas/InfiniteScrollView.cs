namespace Stellan.UI;

/// <summary>
/// A vertical list of any length that has only as many rows as fit on three screens. While the list scrolls, the row that leaves one end
/// comes back at the other end, and the content is shifted back by one row.
/// </summary>
public sealed class InfiniteScrollView : Component
{
    private const int ScreensInPool = 3;

    /// <summary>
    /// Most room, in design units, that can be added between rows so that the view ends with a whole row. For high rows, the limit is a
    /// tenth of their height.
    /// </summary>
    private const float MostSpread = 14;

    /// <summary>Moves the rows. When left out, the first one on or below the object.</summary>
    [Authored]
    public ScrollView? scrollRect;

    /// <summary>Lays out the rows.</summary>
    [Authored]
    public VerticalGroup? verticalLayoutGroup;

    /// <summary>Index of the entry that is shown after each rebuild.</summary>
    [Authored]
    public int startingIndex;

    /// <summary>Distance, in design units, by which the content is moved whenever an entry is shown.</summary>
    [Authored]
    public float startingOffset;

    /// <summary>Number of rows in addition to those that fit on three screens.</summary>
    [Authored]
    public int extraItemCount;

    /// <summary>Whether the list runs from the bottom up.</summary>
    [Authored]
    public bool isReverse;

    /// <summary>Template of a row.</summary>
    [Authored(Required = true)]
    public InfiniteScrollViewItem prefab;

    /// <summary>
    /// Room, in design units, between two entries that stand side by side on wide pages. 0 keeps all entries below each other; entries with
    /// empty edges may overlap by a negative value.
    /// </summary>
    [Authored]
    public float pairSpacing;

    public Action? onPointerClickAction;
    public Action? onBeginDragAction;
    public Action? onEndDragAction;

    private readonly List<InfiniteScrollViewItem> _items = [];
    private bool _isPaired;
    private float _rowHeight;
    private float _spacing;
    private int _length;
    private int _itemIndex;
    private int _prevContentIndex;
    private int _nextContentIndex;
    private float _containerTrueHeight;
    private float _containerContentCenterY;
    private float _viewportHeight;
    private bool _isDragging;
    private bool _isDirty;

    /// <summary>The <see cref="Place"/> to return to after the next rebuild.</summary>
    private float? _keptPlace;

    public RectShape Rect => (RectShape)Transform;

    /// <summary>Number of entries. Setting it rebuilds the rows in the next frame, or as soon as the view is enabled.</summary>
    public int Length
    {
        get => _length;
        set
        {
            _length = value;
            _isDirty = true;
        }
    }

    private int RowCount => _isPaired ? (_length + 1) / 2 : _length;

    private bool IsPairedNow => pairSpacing != 0 && Owner.GetAbove<Canvas>()!.Top.IsWide;

    private RectShape Content => scrollRect!.Content!;

    private int EntriesInRow => _isPaired ? 2 : 1;

    /// <summary>Distance, in design units, by which the content has moved towards the first entry.</summary>
    private float Travel => Content.Offset.Y * (isReverse ? 1 : -1);

    /// <summary>Index of the entry in the middle of the view. The fraction is the part of the way to the next entry.</summary>
    private float Place => EntriesInRow * (_items.Count / 2 + _prevContentIndex - (Travel - startingOffset - _containerContentCenterY) / _containerTrueHeight);

    private float ViewportHeight => scrollRect!.Viewport.Rect.Height;

    /// <summary>Draws the rows again after the list has changed, but keeps the player's place in it.</summary>
    public void Refill(int length)
    {
        if (_items.Count > 0 && !_isDirty) _keptPlace = Place;
        Length = length;
    }

    /// <summary>Scrolls to an entry, with the rows around it.</summary>
    public void Move(int index)
    {
        if (!_isDirty) MoveTo(RowOf(index));
        // The rows are about to be drawn again, and would return to the former place.
        else if (_keptPlace != null) _keptPlace = RowOf(index) * EntriesInRow;
    }

    /// <summary>
    /// Adapts the rows at once to a new size of the view. If the view was at the first or the last entry, it stays there.
    /// </summary>
    public void FitView()
    {
        if (_items.Count > 0 && !_isDirty && (_isPaired != IsPairedNow || _viewportHeight != ViewportHeight))
        {
            float end = (Content.Rect.Height - _viewportHeight) / 2 - 1;
            _keptPlace = _prevContentIndex == 0 && Travel >= end ? 0 : _nextContentIndex == RowCount - 1 && Travel <= -end ? _length - 1 : Place;
            _isDirty = true;
        }
        Refresh();
    }

    /// <summary>Creates as many rows as the length and the viewport need.</summary>
    public void Construct()
    {
        if (_isPaired != IsPairedNow)
        {
            _isPaired = !_isPaired;
            RemoveRows(0);
        }
        _viewportHeight = ViewportHeight;
        var group = verticalLayoutGroup!;
        if (_items.Count == 0 && RowCount > 0) AddRow();
        // In wide windows, a row may be lower than its template.
        if (_items.Count > 0) _rowHeight = _items[0].rectTransform.Rect.Height;
        group.Spacing = Spread(_viewportHeight - group.Padding.Top);
        _containerTrueHeight = _rowHeight + group.Spacing;
        int size = extraItemCount + ScreensInPool * (int)MathF.Ceiling(_viewportHeight / _containerTrueHeight);
        if (size % 2 == 0) size++;
        size = Math.Min(size, RowCount);
        while (_items.Count < size) AddRow();
        RemoveRows(size);

        float height = _containerTrueHeight * size - (size > 1 ? group.Spacing : 0);
        float contentHeight = Math.Max(height + group.Padding.Top + group.Padding.Bottom, _viewportHeight);
        float width = ((RectShape)prefab.Transform).Rect.Width;
        Content.Size = new Vector2(_isPaired ? 2 * width + pairSpacing : width, contentHeight);
        _containerContentCenterY = contentHeight / 2 - height / 2 - (isReverse ? group.Padding.Bottom : group.Padding.Top);
    }

    protected override void OnReset()
    {
        scrollRect ??= Owner.GetBelow<ScrollView>();
        verticalLayoutGroup ??= Owner.GetBelow<VerticalGroup>();
    }

    protected override void OnCreate()
    {
        verticalLayoutGroup!.IsReversed = isReverse;
        onBeginDragAction += () => _isDragging = true;
        onEndDragAction += () => _isDragging = false;
        var trigger = scrollRect!.Owner.Add<EventTrigger>();
        trigger.OnClick.Add(() => onPointerClickAction?.Invoke());
        trigger.OnBeginDrag.Add(() => onBeginDragAction?.Invoke());
        trigger.OnEndDrag.Add(() => onEndDragAction?.Invoke());
        _rowHeight = ((RectShape)prefab.Transform).Rect.Height;
        _spacing = verticalLayoutGroup.Spacing;
        _containerTrueHeight = _rowHeight + _spacing;
    }

    protected override void OnEnable() => Refresh();

    protected override void OnFrame()
    {
        FitView();
        if (_isDragging || _items.Count == 0) return;
        if (Content.Offset.Y < _containerContentCenterY - _containerTrueHeight / 2 && (isReverse ? ToBack() : ToFront()))
            Shift(_containerTrueHeight);
        if (Content.Offset.Y > _containerContentCenterY + _containerTrueHeight / 2 && (isReverse ? ToFront() : ToBack()))
            Shift(-_containerTrueHeight);
    }

    /// <summary>
    /// Returns the room between rows, in design units. If only a thin slice of a row would be visible at the view's end, the rows before it
    /// are spread to fill its room.
    /// </summary>
    private float Spread(float room)
    {
        int whole = (int)((room + _spacing) / (_rowHeight + _spacing));
        if (whole < 2 || whole >= RowCount) return _spacing;
        float shared = MathF.Floor((room - whole * _rowHeight) / (whole - 1));
        return shared - _spacing <= Math.Max(MostSpread, _rowHeight / 10) ? shared : _spacing;
    }

    private void AddRow() => _items.Add(_isPaired ? InfiniteScrollViewPair.Of(prefab, this, Content.Owner) : prefab.Copy(Content.Owner));

    private void RemoveRows(int left)
    {
        while (_items.Count > left)
        {
            var surplus = _items[^1].Owner;
            _items.RemoveAt(_items.Count - 1);
            // The row is hidden at once, because the layout would otherwise count it until the end of the frame.
            surplus.ActiveSelf = false;
            surplus.Destroy();
        }
    }

    private void Refresh()
    {
        if (!_isDirty) return;
        _isDirty = false;
        Construct();
        MoveTo(_keptPlace is { } place ? Math.Clamp(place / EntriesInRow, 0, Math.Max(RowCount - 1, 0)) : RowOf(startingIndex));
        _keptPlace = null;
    }

    /// <summary>Scrolls so that the row is near the middle and the view begins with a whole row.</summary>
    private void MoveTo(float index)
    {
        int n = _items.Count;
        _itemIndex = 0;
        int first = Math.Max(Math.Min((int)index - n / 2, RowCount - n), 0);
        _prevContentIndex = first;
        _nextContentIndex = first + n - 1;
        for (int i = 0; i < n; i++)
        {
            SetItem(_items[i], first + i);
            _items[i].SetAsLastSibling();
        }
        scrollRect!.StopMovement();
        float y = startingOffset + _containerContentCenterY + _containerTrueHeight * (n / 2 + first - index);
        float half = (Content.Rect.Height - ViewportHeight) / 2;
        if (y > -half && float.IsInteger(index)) y = half - MathF.Round((half - y) / _containerTrueHeight) * _containerTrueHeight;
        Content.Offset = new Vector2(0, Math.Clamp(y, -half, half) * (isReverse ? 1 : -1));
    }

    private int RowOf(int index) => index / EntriesInRow;

    private void Shift(float by) => Content.Offset += new Vector2(0, by);

    private bool ToFront()
    {
        if (_prevContentIndex <= 0) return false;
        _itemIndex = (_itemIndex + _items.Count - 1) % _items.Count;
        _prevContentIndex--;
        _nextContentIndex--;
        SetItem(_items[_itemIndex], _prevContentIndex);
        _items[_itemIndex].SetAsFirstSibling();
        return true;
    }

    private bool ToBack()
    {
        if (_nextContentIndex >= RowCount - 1) return false;
        _prevContentIndex++;
        _nextContentIndex++;
        SetItem(_items[_itemIndex], _nextContentIndex);
        _items[_itemIndex].SetAsLastSibling();
        _itemIndex = (_itemIndex + 1) % _items.Count;
        return true;
    }

    private void SetItem(InfiniteScrollViewItem item, int index)
    {
        item.SetItem(index);
        item.SetItemState(index == 0 ? InfiniteScrollViewItem.ItemState.First
            : index == RowCount - 1 ? InfiniteScrollViewItem.ItemState.Last
            : InfiniteScrollViewItem.ItemState.Middle);
    }
}

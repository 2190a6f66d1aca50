namespace Stellan.UI;

/// <summary>
/// A vertical list of any length with the rows of three screens. While it scrolls, the row that leaves one end comes
/// back at the other, and the content is shifted back by one row.
/// </summary>
public sealed class InfiniteScrollView : Component
{
    private const int ScreensInPool = 3;

    /// <summary>How much further apart rows may stand so that the view ends with a whole one: this, or a tenth of a high row.</summary>
    private const float MostSpread = 14;

    /// <summary>Moves the rows; the one on the same object when left out.</summary>
    [Authored]
    public ScrollView? scrollRect;

    /// <summary>Lays out the rows.</summary>
    [Authored]
    public VerticalGroup? verticalLayoutGroup;

    /// <summary>The entry shown after each rebuild.</summary>
    [Authored]
    public int startingIndex;

    /// <summary>Moves the content a little when an entry is shown.</summary>
    [Authored]
    public float startingOffset;

    /// <summary>Rows beyond the three screens.</summary>
    [Authored]
    public int extraItemCount;

    /// <summary>Runs from the bottom up.</summary>
    [Authored]
    public bool isReverse;

    /// <summary>The row's template.</summary>
    [Authored(Required = true)]
    public InfiniteScrollViewItem prefab;

    /// <summary>
    /// On wide pages two entries stand side by side, with this room between them; 0 keeps them below each other. Entries
    /// with room at their own edges may overlap there.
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

    /// <summary><see cref="Place"/> after the next rebuild.</summary>
    private float? _keptPlace;

    public RectShape Rect => (RectShape)Transform;

    /// <summary>How many entries there are. Setting it rebuilds the rows when the view is next enabled or framed.</summary>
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

    /// <summary>How far the content has moved towards the first entry.</summary>
    private float Travel => Content.Offset.Y * (isReverse ? 1 : -1);

    /// <summary>The entry that stands in the middle, with the part of the way to the next.</summary>
    private float Place => EntriesInRow * (_items.Count / 2 + _prevContentIndex - (Travel - startingOffset - _containerContentCenterY) / _containerTrueHeight);

    private float ViewportHeight => scrollRect!.Viewport.Rect.Height;

    /// <summary>The list has changed under the reader: its rows are drawn anew, and what he sees stays where it is.</summary>
    public void Refill(int length)
    {
        if (_items.Count > 0 && !_isDirty) _keptPlace = Place;
        Length = length;
    }

    /// <summary>Scrolls to an entry, with the rows around it.</summary>
    public void Move(int index) => MoveTo(RowOf(index));

    /// <summary>Follows another size of the view at once. Who stands at one of the ends stays there, however much the view then shows.</summary>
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

    /// <summary>Makes as many rows as the length and the viewport ask for.</summary>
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
        // In wide windows a row may be lower than its template.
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

    /// <summary>The room between rows. Where a thin slice of one would peek in at the view's end, the rows before it share its room.</summary>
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
            // Out of the group at once: the layout must not count it for the rest of the frame.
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

    /// <summary>The entry stands near the middle, and the view begins with a whole row.</summary>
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

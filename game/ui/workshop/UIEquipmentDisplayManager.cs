namespace Stellan.Beta;

/// <summary>Lists all weapons and armour of the player.</summary>
public sealed class UIEquipmentDisplayManager : Component, ICharacterFilterable, IPingReceiver
{
    /// <summary>Contains a row for every four items.</summary>
    [Authored(Required = true)] public InfiniteScrollView scrollView;

    /// <summary>Names the category that is listed.</summary>
    [Authored(Required = true)] public Label categoryLabel;

    /// <summary>Names the order of the list.</summary>
    [Authored(Required = true)] public Label sortLabel;

    /// <summary>Filters the list by the items' owners.</summary>
    [Authored(Required = true)] public UICharacterFilterPanel filterPanel;

    /// <summary>Shown while the list contains items.</summary>
    [Authored] public SceneObject? filledRect;

    private readonly CharacterFilterControl _filter = new();
    private ItemCategoryType _categoryType = ItemCategoryType.Unsorted;
    private ItemSortType _sortType = ItemSortType.Unsorted;
    private List<Item> _items = [];
    private bool _isListDirty, _hasGrown;

    public ItemCategoryType CategoryType
    {
        get => _categoryType;
        set
        {
            _categoryType = value;
            categoryLabel.SetKey(ItemExtensions.NameKey(value));
        }
    }

    public ItemSortType SortType
    {
        get => _sortType;
        set
        {
            _sortType = value;
            sortLabel.SetKey(ItemExtensions.NameKey(value));
        }
    }

    public int Count => _items.Count;

    public CharacterFilterControl Filter => _filter;

    /// <summary>Returns the item at an index, or null if the index is outside the list.</summary>
    public Item? GetItem(int index) => index >= 0 && index < Count ? _items[index] : null;

    public int GetItemIndex(Item item) => _items.IndexOf(item);

    public void InitializeFilter()
    {
        filterPanel.Initialize(this);
        _filter.Initialize(filterPanel);
    }

    public void ApplyFilter() => _isListDirty = true;

    public void OnCategoryClick()
    {
        CategoryType = ItemExtensions.Next(CategoryType);
        _isListDirty = true;
    }

    public void OnSortClick()
    {
        SortType = ItemExtensions.Next(SortType);
        _isListDirty = true;
    }

    /// <summary>Opens the upgrades' screen, with the upgrade and the item for which the button is marked.</summary>
    public void OnUpgradeClick()
    {
        var (way, item) = ProjectManager.I.Item.FindMarked();
        SettingHub.I.UI.OpenItemUpgradeDisplay(way, item ?? GetItem(0));
    }

    protected override void OnCreate() => InitializeFilter();

    protected override void OnEnable()
    {
        CategoryType = ItemCategoryType.All;
        if (SortType == ItemSortType.Unsorted) SortType = ItemSortType.Tier;
        _isListDirty = true;
        UpdateList();
        this.Listen<ItemCreatedEvent>(_ => _hasGrown = true);
    }

    protected override void OnFrame() => UpdateList();

    protected override void OnDisable()
    {
        _items = [];
        filterPanel.Close();
    }

    private void UpdateList()
    {
        if (!_isListDirty && !_hasGrown) return;
        _items = [.. ItemFactory.Instance.Instances.Values.Where(i => IsListed(i.Category) && !_filter.IsFiltered(i.Owner!))];
        ItemExtensions.Sort(_items, SortType);
        int rows = CharacterRows.CountFor(Count);
        if (_isListDirty) scrollView.Length = rows;
        else scrollView.Refill(rows);
        _isListDirty = _hasGrown = false;
        if (filledRect != null) filledRect.ActiveSelf = Count > 0;
        filterPanel.OnListed(Count);
    }

    private bool IsListed(ItemCategory category) => category switch
    {
        ItemCategory.Weapon => CategoryType != ItemCategoryType.Armor,
        ItemCategory.Armor => CategoryType != ItemCategoryType.Weapon,
        _ => false,
    };
}

/// <summary>A row with four items of the list.</summary>
public sealed class UIEquipmentDisplayManagerGroup : InfiniteScrollViewItem
{
    /// <summary>The cells of the row.</summary>
    [Authored] public ItemContextHolder[] items = [];

    private UIEquipmentDisplayManager? _parent;

    protected override void OnSetItem()
    {
        _parent ??= Owner.GetAbove<UIEquipmentDisplayManager>();
        CharacterRows.Fill(this, items, (holder, index) =>
        {
            if (_parent!.GetItem(index) is { } item) holder.SetContext(item);
            else holder.RemoveContext();
        });
    }
}

namespace Stellan.Beta;

public readonly record struct UIItemUpgradeRegistry(SceneObject Prefab, ItemUpgradeType upgradeType, Item? item = null) : IUICanvasRegistry;

/// <summary>Raises the grades and limits of the player's weapons and armour, and gives them new options.</summary>
public sealed class UIItemUpgradeDisplay : AbstractUpgradeDisplay<UIItemUpgradeDisplay, UIItemUpgradeRegistry, Item, ItemUpgradeType>
{
    /// <summary>The button that upgrades all items. Hidden on panels without one.</summary>
    [Authored(Required = true)] public SceneObject invokeAllRect;

    /// <summary>The list of weapons and armour, with its tools.</summary>
    [Authored] public RectShape? list;

    /// <summary>How much further the list reaches up and down while no item is chosen.</summary>
    [Authored] public Vector2 idleRoom;

    private ItemSortType _sortType = (ItemSortType)(-1);
    private bool _isIdle;

    public Item? Item => Chosen;

    public ItemSortType SortType
    {
        get => _sortType;
        set
        {
            _sortType = value;
            sortLabel.SetKey(ItemExtensions.NameKey(value));
        }
    }

    protected override (ItemUpgradeType, Item?) Request => (Registry.upgradeType, Registry.item);

    public Item GetItem(int index) => Things[index];

    public void OnItemSelect(Item? item)
    {
        if (!Choose(item)) return;
        PingSystem.Ping(this, new UIItemUpgradeDisplaySelect(item));
    }

    protected override void Select(Item? thing) => OnItemSelect(thing);

    protected override List<Item> List()
    {
        bool isGrade = UpgradeType == ItemUpgradeType.GradeLevel;
        var items = ItemFactory.Instance.Instances.Values
            .Where(i => i.Category != ItemCategory.Artifact && !(isGrade && ItemGradeUpTools.IsGradeMax(i)) && !Filter.IsFiltered(i.Owner!)).ToList();
        // "Raise all" uses the same order.
        var needs = SortType < ItemSortType.GradeLevelInvokeable ? null : items.ToDictionary(static i => i, i => ProjectManager.ItemModule.GetNeed(i, UpgradeType));
        ItemExtensions.Sort(items, SortType, needs == null ? null : (x, y) => needs[y].CompareTo(needs[x]));
        return items;
    }

    protected override void SortByUpgrade() => SortType = (ItemSortType)((int)ItemSortType.GradeLevelInvokeable + (int)UpgradeType);

    protected override void SortByNext() => SortType = ItemExtensions.Next(SortType, UpgradeType);

    protected override void ToggleAlert() => ProjectManager.I.Item.ToggleAlert(UpgradeType);

    protected override void RefreshInvokeAll()
    {
        invokeAllRect.ActiveSelf = ((UIItemUpgradeDisplayAbstractPanel)Panel!).UseInvokeAll;
        base.RefreshInvokeAll();
    }

    protected override void ConstructDisplay()
    {
        base.ConstructDisplay();
        Listen<CurrencyEarnedEvent>(e => OnUpgradeCurrency(e.CurrencyId));
        Listen<CurrencyConsumedEvent>(_ => OnUpgraded());
        Listen<ItemCreatedEvent>(_ => OnOwned());
        Listen<ItemUpgradeEvent>(_ => OnUpgraded());
        Listen<ItemLimitLevelUpEvent>(_ => OnUpgraded());
    }

    // If the window was wide in the meantime, the list's place has changed.
    protected override void OnLateFrame()
    {
        if (IsActive) MakeRoom(Item == null);
    }

    private void MakeRoom(bool isIdle)
    {
        // In a wide window, the list is beside the panels, and always has the whole height.
        if (_isIdle == isIdle || list == null || canvas!.IsWide) return;
        _isIdle = isIdle;
        var (up, down) = isIdle ? (idleRoom.X, idleRoom.Y) : (-idleRoom.X, -idleRoom.Y);
        list.UpperRightOffset += new Vector2(0, up);
        list.LowerLeftOffset -= new Vector2(0, down);
        scrollView.FitView();
        if (Item != null) scrollView.Move(CharacterRows.RowOf(Things.IndexOf(Item)));
    }
}

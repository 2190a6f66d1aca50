/*
 * Fills the rows of the upgrade screen's list from the display's current items. A click only
 * reports the item to the display, and the cells learn of an accepted choice through its ping. The
 * display must exist before a row is filled or a cell is clicked.
 */
namespace Stellan.Beta;

/// <summary>A row with four items of the upgrades' screen.</summary>
public sealed class UIItemUpgradeDisplayGroup : InfiniteScrollViewItem
{
    /// <summary>The cells of the row.</summary>
    [Authored] public UIItemUpgradeDisplayGroupItem[] candidates = [];

    protected override void OnSetItem() => CharacterRows.Fill(this, candidates, static (cell, index) =>
    {
        var display = UIItemUpgradeDisplay.I!;
        // GetItem doesn't check the index, and the last row can reach past the end: with 6 items,
        // index 5 is shown, but 6 and 7 empty their cells.
        if (index < display.Count) cell.SetItem(index, display.GetItem(index));
        else cell.UnsetItem();
    });
}

/// <summary>A cell with one item.</summary>
public sealed class UIItemUpgradeDisplayGroupItem : AbstractUpgradeCell<Item>
{
    /// <summary>Provides the item to everything below it.</summary>
    [Authored(Required = true)] public ItemContextHolder contextHolder;

    protected override (Item?, int) Display => (UIItemUpgradeDisplay.I!.Item, (int)UIItemUpgradeDisplay.I.UpgradeType);

    public void SetItem(int index, Item item) => Set(index, item);

    public void UnsetItem() => Unset();

    public void OnClick()
    {
        // Without this check, a click on an empty cell would pass null on as the choice.
        if (Thing != null) UIItemUpgradeDisplay.I!.OnItemSelect(Thing);
    }

    protected override void Show(Item? thing)
    {
        if (thing != null) contextHolder.SetContext(thing);
        else contextHolder.RemoveContext();
    }

    /// <summary>
    /// Without a panel, the comparison turns null into false, so no item is marked.
    /// </summary>
    protected override bool IsMarked(Item thing) => UIItemUpgradeDisplay.I!.Panel?.IsMarked(thing) == true;

    protected override void OnEnable()
    {
        this.Listen<UIItemUpgradeDisplaySelect>(e => OnChosen(e.item));
        this.Listen<ItemUpgradeEvent>(e => Shine(e.ItemId));
        this.Listen<ItemLimitLevelUpEvent>(e => Shine(e.ItemId));
        this.Listen<ItemOptionChangedEvent>(e => Shine(e.ItemId));
    }
}

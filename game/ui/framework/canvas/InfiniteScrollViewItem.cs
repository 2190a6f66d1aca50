namespace Stellan.UI;

/// <summary>One row of an <see cref="InfiniteScrollView"/>. Draws the entry that the list assigns to it.</summary>
public abstract class InfiniteScrollViewItem : Component
{
    public enum ItemState
    {
        First = 0,
        Middle = 1,
        Last = 2,
    }

    public int contentIndex { get; private set; }

    public ItemState state { get; private set; }

    public RectShape rectTransform => (RectShape)Transform;

    /// <summary>Draws the entry of <see cref="contentIndex"/>.</summary>
    protected abstract void OnSetItem();

    protected virtual void OnSetItemState() { }

    public void SetItem(int index)
    {
        contentIndex = index;
        Owner.Name = $"Item {index:D2}";
        OnSetItem();
    }

    public void SetItemState(ItemState newState)
    {
        state = newState;
        OnSetItemState();
    }

    public void SetAsFirstSibling() => Owner.SiblingIndex = 0;

    public void SetAsLastSibling() => Owner.SiblingIndex = int.MaxValue;
}

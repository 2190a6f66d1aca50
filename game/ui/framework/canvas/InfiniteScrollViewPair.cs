namespace Stellan.UI;

/// <summary>A row of two entries, which the list creates on wide pages.</summary>
internal sealed class InfiniteScrollViewPair : InfiniteScrollViewItem
{
    private readonly InfiniteScrollViewItem[] _entries = new InfiniteScrollViewItem[2];
    private InfiniteScrollView _view = null!;

    public static InfiniteScrollViewPair Of(InfiniteScrollViewItem prefab, InfiniteScrollView view, SceneObject parent)
    {
        var pair = new InfiniteScrollViewPair { _view = view };
        var row = new SceneObject("Pair", parent, new RectShape(), new HorizontalGroup { Spacing = view.pairSpacing }, pair);
        for (int i = 0; i < 2; i++) pair._entries[i] = prefab.Copy(row);
        return pair;
    }

    protected override void OnSetItem()
    {
        for (int i = 0; i < 2; i++)
        {
            int index = 2 * contentIndex + i;
            // If the number of entries is odd, the last one stands alone on the left.
            if (index < _view.Length) _entries[i].SetItem(index);
            _entries[i].Owner.ActiveSelf = index < _view.Length;
        }
    }

    protected override void OnSetItemState()
    {
        foreach (var entry in _entries) entry.SetItemState(state);
    }
}

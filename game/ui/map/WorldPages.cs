namespace Stellan.Beta;

/// <summary>
/// The pages of a map, which are created when they are first shown. While one page replaces another, no third one can be requested, and the
/// last request to scroll waits for the new page. An overlay covers the map meanwhile: its animator follows "Show Trigger" and "Hide
/// Trigger", and the screen calls <see cref="Switch"/> when the map is covered.
/// </summary>
public sealed class WorldPages
{
    private readonly List<UIWorldDimension> _dimensions = [];
    private readonly ScrollView _scrollView;
    private readonly UIScrollViewContentSnapper _snapper;
    private readonly Animator _overlay;
    private int _targetIndex = -1;
    private Action? _onSelected;

    public WorldPages(ScrollView scrollView, Animator overlay)
    {
        (_scrollView, _overlay) = (scrollView, overlay);
        _snapper = scrollView.Owner.Add<UIScrollViewContentSnapper>();
        overlay.Owner.ActiveSelf = false;
    }

    /// <summary>Called with the index of a page when the page is shown.</summary>
    public Action<int>? OnSelected { get; init; }

    public UIWorldDimension? Current { get; private set; }

    public int Index => Current?.Index ?? -1;

    /// <summary>Changes to another page. The first one is shown at once, without the overlay.</summary>
    public void MoveDimension(int index)
    {
        if (_targetIndex >= 0 || Index == index) return;
        _targetIndex = index;
        if (Current == null)
        {
            Select();
            return;
        }
        _overlay.Owner.ActiveSelf = true;
        // The overlay may still be uncovering the last page, and would then disappear without covering this change.
        _overlay.Rebind();
        _overlay.SetTrigger("Show Trigger");
    }

    /// <summary>Shows the requested page. Called when the overlay covers the map.</summary>
    public void Switch()
    {
        if (_targetIndex >= 0) Select();
        _overlay.SetTrigger("Hide Trigger");
    }

    public void MoveToStage(GameStage stage) => WhenShown(() => Current?.ToStage(stage));

    public void MoveToFrontier(IWorld.WorldType type) => WhenShown(() => Current?.ToFrontier(type));

    public void MoveRequest(RectShape item, UIScrollViewContentSnapper.SnappingType type) => WhenShown(() => _snapper.MoveRequest(item, type));

    /// <summary>Searches all pages that have been created, and the first world's page.</summary>
    public UIWorldUniqueNode? FindUniqueNode(UIWorldUniqueNode.ItemType type, out int index)
    {
        if (!_dimensions.Exists(static d => d.Index == 0) && Make(0) is { } first) first.Owner.ActiveSelf = false;
        foreach (var dimension in _dimensions)
        {
            if (!dimension.TryFindUniqueNode(type, out var node)) continue;
            index = dimension.Index;
            return node;
        }
        index = -1;
        return null;
    }

    /// <summary>Called when the screen has closed, so that the next opening shows its first page at once.</summary>
    public void Forget()
    {
        (Current, _targetIndex, _onSelected) = (null, -1, null);
        _overlay.Owner.ActiveSelf = false;
    }

    private void WhenShown(Action action)
    {
        if (_targetIndex >= 0) _onSelected = action;
        else action();
    }

    private void Select()
    {
        int index = _targetIndex;
        var onSelected = _onSelected;
        (_targetIndex, _onSelected) = (-1, null);
        _scrollView.StopMovement();
        var page = _dimensions.Find(d => d.Index == index) ?? Make(index);
        if (page == null)
        {
            Log.Warning($"The world map has no page {index}");
            if (Current != null || index == 0) return;
            MoveDimension(0);
            return;
        }
        Current = page;
        _scrollView.Content = page.Rect;
        foreach (var dimension in _dimensions) dimension.Owner.ActiveSelf = dimension == page;
        OnSelected?.Invoke(index);
        onSelected?.Invoke();
        ProjectManager.I.GameStage.SetDimensionIndex(index);
    }

    private UIWorldDimension? Make(int index)
    {
        if (DataHub.Dimensions.FirstOrDefault(d => d.Index == index)?.Page is not { } template) return null;
        var page = template.Copy(_scrollView.Viewport.Owner);
        page.Index = index;
        _dimensions.Add(page);
        return page;
    }
}

public static class ScrollRectExtensions
{
    public enum ScrollToMethod
    {
        /// <summary>Scrolls in both directions.</summary>
        Default = 0,
        Horizontal = 1,
        Vertical = 2,
    }

    /// <summary>Returns the position of the content at which the child lies at the viewport's pivot.</summary>
    public static Vector2 GetSnapPosition(ScrollView scrollRect, Transform child)
    {
        var snap = -(scrollRect.Viewport.Owner == scrollRect.Owner ? Vector3.Zero : scrollRect.Viewport.Position) - child.Position;
        return new Vector2(snap.X, snap.Y);
    }

    public static void ScrollTo(ScrollView scrollRect, Transform child, ScrollToMethod method = ScrollToMethod.Default)
    {
        if (scrollRect.Content is not { } content) return;
        var snap = GetSnapPosition(scrollRect, child);
        var position = content.Position;
        content.Position = new Vector3(method == ScrollToMethod.Vertical ? position.X : snap.X, method == ScrollToMethod.Horizontal ? position.Y : snap.Y, 0);
    }
}

/// <summary>Scrolls the list around its object to the object, each time the component is enabled.</summary>
public sealed class ScrollRectItem : Component
{
    protected override void OnLateFrame()
    {
        if (Owner.GetAbove<ScrollView>() is { } scrollRect) ScrollRectExtensions.ScrollTo(scrollRect, Transform, ScrollRectExtensions.ScrollToMethod.Vertical);
        Enabled = false;
    }
}

namespace Stellan.Beta;

/// <summary>
/// Shows one duel large and the others small. When that duel has ended, one that is still being fought takes its place. A click enlarges
/// any duel.
/// </summary>
public sealed class UIArenaPopupFocus : UIArenaPopupComponent
{
    private const double SecondsAfterEnd = 1.2;

    /// <summary>The large place, followed by the small ones.</summary>
    [Authored] public RectShape[] places = [];

    private UIArenaPopupItem? _shown;
    private double _endedAt;

    public void Look(UIArenaPopupItem duel)
    {
        (_shown, _endedAt) = (duel, 0);
        int place = 1;
        foreach (var view in Parent.slotViews)
        {
            var target = view == duel ? places[0] : places[place++];
            var shape = (RectShape)view.Transform;
            (shape.Offset, shape.Size) = (target.Offset, target.Size);
        }
    }

    protected override void OnInitialize() => Look(Parent.slotViews[0]);

    protected override void OnFrame()
    {
        // The places change their size when the window becomes wide or narrow.
        if (_shown != null && ((RectShape)_shown.Transform).Size != places[0].Size) Look(_shown);
        if (_shown?.State is not (UIArenaPopupItemState.Victory or UIArenaPopupItemState.Defeat)) return;
        if (Array.Find(Parent.slotViews, static v => v.State == UIArenaPopupItemState.Playing) is not { } next) return;
        if (_endedAt == 0) _endedAt = Clock.Seconds;
        if (Clock.Seconds - _endedAt > SecondsAfterEnd) Look(next);
    }
}

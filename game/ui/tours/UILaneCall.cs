namespace Stellan.Beta;

/// <summary>Names a lane that waits for its player while its card is scrolled out of sight, and leads there.</summary>
public sealed class UILaneCall : Component
{
    /// <summary>The button, which names the lane.</summary>
    [Authored(Required = true)] public GameSlotContextHolder button;

    /// <summary>Points down in the template.</summary>
    [Authored(Required = true)] public RectShape arrow;

    private readonly Ticker _looks = new(0.5);
    private UIToursWindow _window = null!;
    private UIToursWindowItem? _card;

    public void Open() => _window.Focus(_card!.Index);

    protected override void OnCreate() => _window = Owner.GetAbove<UIToursWindow>()!;

    protected override void OnLateFrame()
    {
        if (!_looks.Tick()) return;
        var seen = _window.scrollView.Viewport.WorldRect;
        var card = _window.Cards.FirstOrDefault(c => c is { Exists: true, IsWaiting: true } && !seen.Contains(PlaceOf(c).WorldRect.Centre));
        button.Owner.ActiveSelf = card != null;
        if (card == null) return;
        if (card != _card) button.SetContext(card.GameSlot);
        _card = card;
        arrow.Scale = new Vector3(PlaceOf(card).WorldRect.Centre.Y > seen.Y ? -1 : 1, 1, 1);
    }

    /// <summary>Where its button is: a trial's above the fight, a party's in the place of the fight.</summary>
    private static RectShape PlaceOf(UIToursWindowItem card) => card.GameSlot is { HasManager: true } ? card.header : card.picture;
}

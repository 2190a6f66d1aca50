namespace Autoplay;

/// <summary>
/// Checks that a button with a badge leads to something that can be done, and that a button that leads to a badge has one itself.
/// </summary>
public sealed class MarkRule(Witness witness) : Rule(witness)
{
    /// <summary>Time, in real seconds, until a page has opened.</summary>
    private const double SecondsToOpen = 1.2;

    /// <summary>
    /// Largest number of buttons that share a badge: a place on the map has a picture and a sign that lead inside, and either may have the
    /// badge.
    /// </summary>
    private const int MostDoors = 2;

    /// <summary>
    /// Styles and names of things that can be done: the main button, a price that can be paid, an advert to watch, something to take, new
    /// goods for a shelf.
    /// </summary>
    private static readonly string[] Invitations = ["MainButton", "Can", "Watch", "Take", "Claim", "Ready"];

    /// <summary>
    /// Names of badges that needn't be announced by the button before them: those for free heroes, for news to read, and for mail, which
    /// the bar of every page shows.
    /// </summary>
    private static readonly string[] Hints = ["Free", "New", "Mail"];

    /// <summary>How often each page has been open. Only the menu's buttons must announce badges again after the first visit.</summary>
    private readonly Dictionary<string, int> _visits = [];

    /// <summary>Canvases that were open before the press.</summary>
    private List<AbstractUICanvas> _before = [];

    private SceneObject? _target;
    private Panel? _badge;
    private string _path = "";
    private bool _isAwaited, _isMenu;
    private double _at;

    public override void Begin()
    {
        _visits.Clear();
        _isAwaited = false;
        Listen<UICanvasActivateBegin>(e => _visits[e.canvas.Name] = _visits.GetValueOrDefault(e.canvas.Name) + 1);
    }

    public override void Press(SceneObject target)
    {
        // A lesson's hand is tapped instead of the button below it, and a goal's panel leads to its own task, so neither needs a badge.
        _isAwaited = target.GetAbove<UIGuideOverlay>() == null && target.GetAbove<UIHomeGoal>() == null;
        _isMenu = target.GetAbove<UIMenuOverlay>() != null;
        (_before, _target, _path, _at) = (Witness.Open, target, target.Path, Clock.RealSeconds);
        _badge = FindBadges(target).FirstOrDefault();
        if (_badge == null && target.Parent is { } place && place.Get<LayoutGroup>() == null && place.AllBelow<Button>(false).Count <= MostDoors) _badge = FindBadges(place).FirstOrDefault();
    }

    public override void Look()
    {
        if (!_isAwaited || Clock.RealSeconds < _at + SecondsToOpen || Witness.Top is not { } page || page is UIDialogueOverlay) return;
        _isAwaited = false;
        // If no page has opened, or only one that shows rewards, the badge announced just these rewards.
        if (_before.Contains(page) || page.Order == Follower.RevealOrder) return;
        // The menu's buttons open only windows. Any other page was opened by something else, such as a lane's picture, which isn't a control.
        if (_isMenu && page.Type != CanvasType.Window) return;
        // A badge that has disappeared after the press only announced something new to look at.
        if (_badge is { IsRunning: true } && !HasSign(page.Owner)) Tell($"the badge on {_path} leads to {page.Name}, where nothing can be done");
        // Only the menu's buttons announce the badges of a window, because other buttons lead to certain tabs of it. Home shows by itself
        // what can be done there.
        bool isPromised = page.Type == CanvasType.Window ? _isMenu && page is not UIToursWindow : _visits.GetValueOrDefault(page.Name) <= 1;
        // The button is checked again, because a lane's victory during these seconds may have added a badge both to it and to the page.
        if (_badge != null || !isPromised || FindBadges(_target!).Count > 0) return;
        var inside = FindBadges(page.Owner)
            .Find(static b => !Hints.Contains(b.Name) && !Hints.Contains(b.Owner.Parent?.Name) && b.Owner.GetAbove<TabButton>() == null);
        if (inside != null) Tell($"{_path} has no badge, and behind it {inside.Owner.Path} is one");
    }

    private static List<Panel> FindBadges(SceneObject o) => o.AllBelow<Panel>(false).FindAll(static p => p.Style?.Name == "Badge" && Sight.IsSeen(p.Owner));

    private static bool HasSign(SceneObject page) => page.AllBelow<Graphic>(false).Exists(static g =>
        g is Panel { Style.Name: { } style } && (style == "Badge" || Invitations.Contains(style))
        || Invitations.Contains(g.Name)
        || g.Owner.Parent is { Name: "Arrow" or "Prospect" or "Worthwhile" }
        || g.Owner.Name is "Arrow" or "Prospect" or "Worthwhile");
}

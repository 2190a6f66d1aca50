namespace Autoplay;

/// <summary>A badge leads to something that can be done, and what has one is behind a button with one.</summary>
public sealed class MarkRule(Witness witness) : Rule(witness)
{
    /// <summary>Until a page stands there.</summary>
    private const double SecondsToOpen = 1.2;

    /// <summary>A place has a picture and a sign that lead inside; either may have the badge.</summary>
    private const int MostDoors = 2;

    /// <summary>Styles and names of what can be done: the main button, a price that can be paid, an advert to watch, something to take, new goods for a shelf.</summary>
    private static readonly string[] Invitations = ["MainButton", "Can", "Watch", "Take", "Claim", "Ready"];

    /// <summary>Badges for heroes who are free, for news to read, and for mail, which any page's bar shows: nobody is called for that.</summary>
    private static readonly string[] Hints = ["Free", "New", "Mail"];

    /// <summary>How often each page has stood there. Other badges than the menu's call once.</summary>
    private readonly Dictionary<string, int> _visits = [];

    /// <summary>What stood there before the press.</summary>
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
        // Whoever points stands for what is pointed at, and a goal leads to its own task.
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
        // What came in was all that waited.
        if (_before.Contains(page) || page.Order == Follower.RevealOrder) return;
        // What is new is only looked at.
        if (_badge is { IsRunning: true } && !HasSign(page.Owner)) Tell($"the badge on {_path} leads to {page.Name}, where nothing can be done");
        // Home shows by itself what waits there, and other doors lead to other tabs.
        bool isPromised = page.Type == CanvasType.Window ? _isMenu && page is not UIToursWindow : _visits.GetValueOrDefault(page.Name) <= 1;
        // What a lane wins in that very second marks both.
        if (_badge == null && isPromised && FindBadges(_target!).Count == 0 && FindBadges(page.Owner).Find(static b => !Hints.Contains(b.Name) && !Hints.Contains(b.Owner.Parent?.Name) && b.Owner.GetAbove<TabButton>() == null) is { } inside)
            Tell($"{_path} has no badge, and behind it {inside.Owner.Path} is one");
    }

    private static List<Panel> FindBadges(SceneObject o) => o.AllBelow<Panel>(false).FindAll(static p => p.Style?.Name == "Badge" && Sight.IsSeen(p.Owner));

    private static bool HasSign(SceneObject page) => page.AllBelow<Graphic>(false).Exists(static g =>
        g is Panel { Style.Name: { } style } && (style == "Badge" || Invitations.Contains(style)) || Invitations.Contains(g.Name) || g.Owner.Parent is { Name: "Arrow" or "Prospect" or "Worthwhile" } || g.Owner.Name is "Arrow" or "Prospect" or "Worthwhile");
}

namespace Stellan.DataBind;

/// <summary>The menu's highlights and the ways to its windows.</summary>
public sealed class UIOverlayMenuContext : AbstractContext
{
    private readonly Property<bool> _isWorldHighlighted = new(), _isKingdomHighlighted = new(), _isStoreHighlighted = new();
    private readonly Property<bool> _isAway = new(), _isCalledHome = new(), _isWorldMarked = new(), _isKingdomMarked = new(), _isManagerMarked = new(), _isShrineMarked = new(), _isStoreMarked = new();

    private MenuMarks _marks = null!;

    public UIMenuOverlay? Instance { get; set; }

    public override string ID => nameof(UIMenuOverlay);

    public void Initialize(UIMenuOverlay canvas)
    {
        (Instance, _marks) = (canvas, new MenuMarks(canvas.shrinePrices, canvas.kingdomCard));
        canvas.onPropertyChanged += OnPropertyChanged;
        OnPropertyChanged();
    }

    /// <summary>The views keep what they show; their buttons lead nowhere from now on.</summary>
    public void Deinitialize()
    {
        if (Instance != null) Instance.onPropertyChanged -= OnPropertyChanged;
        Instance = null;
    }

    public void OnPropertyChanged()
    {
        (_isWorldHighlighted.Value, _isKingdomHighlighted.Value, _isStoreHighlighted.Value) = (Instance!.IsWorldHighlighted, Instance.IsKingdomHighlighted, Instance.IsStoreHighlighted);
        RefreshMarks();
    }

    public void RefreshMarks()
    {
        int window = Instance!.CurrentWindowIndex;
        // Who looks at what came in doesn't look around.
        bool isHeld = Floor.IsTakenBy(Turn.Victory) || Floor.IsWantedBy(Turn.Talk, Turn.Goal);
        var locks = ProjectManager.I.UI;
        // Home shows by itself what waits there.
        _isAway.Value = window > UIMenuOverlay.Tours;
        // The hand says the same, and lies on it.
        _isCalledHome.Value = _isAway.Value && !isHeld && GuidePointer.Target != TrackerType.MenuTours;
        _isWorldMarked.Value = locks.IsWorldUnlocked && (Instance.IsWorldHighlighted || _marks.Calls(UIMenuOverlay.World));
        _isKingdomMarked.Value = locks.IsKingdomUnlocked && (Instance.IsKingdomHighlighted || _marks.Calls(UIMenuOverlay.Kingdom));
        _isManagerMarked.Value = _marks.Calls(UIMenuOverlay.Manager);
        _isShrineMarked.Value = locks.IsShrineUnlocked && _marks.Calls(UIMenuOverlay.Shrine);
        _isStoreMarked.Value = locks.IsStoreUnlocked && (Instance.IsStoreHighlighted || _marks.Calls(UIMenuOverlay.Store));
    }

    public void OpenToursWindow() => Instance?.OpenToursWindow();
    public void OpenWorldWindow() => Instance?.OpenWorldWindow();
    public void OpenKingdomWindow() => Instance?.OpenKingdomWindow();
    public void OpenManagerWindow() => Instance?.OpenManagerWindow();
    public void OpenShrineWindow() => Instance?.OpenShrineWindow();
    public void OpenStoreWindow() => Instance?.OpenStoreWindow();

    protected override Dictionary<string, object?> GetDictionary() => new()
    {
        ["isWorldHighlighted"] = _isWorldHighlighted,
        ["isKingdomHighlighted"] = _isKingdomHighlighted,
        ["isStoreHighlighted"] = _isStoreHighlighted,
        ["isAway"] = _isAway,
        ["isCalledHome"] = _isCalledHome,
        ["isWorldMarked"] = _isWorldMarked,
        ["isKingdomMarked"] = _isKingdomMarked,
        ["isManagerMarked"] = _isManagerMarked,
        ["isShrineMarked"] = _isShrineMarked,
        ["isStoreMarked"] = _isStoreMarked,
        ["OpenToursWindow"] = (Action)OpenToursWindow,
        ["OpenWorldWindow"] = (Action)OpenWorldWindow,
        ["OpenKingdomWindow"] = (Action)OpenKingdomWindow,
        ["OpenManagerWindow"] = (Action)OpenManagerWindow,
        ["OpenShrineWindow"] = (Action)OpenShrineWindow,
        ["OpenStoreWindow"] = (Action)OpenStoreWindow,
    };
}

/// <summary>Stands behind the menu on the same object, so that its context exists by now; or anywhere on a page that the menu leads to.</summary>
public sealed class UIOverlayMenuContextHolder : ContextHolder<UIOverlayMenuContext>
{
    protected override void OnCreate() => Context = (Get<UIMenuOverlay>() ?? UIMenuOverlay.I)?.Context;
}

namespace Stellan.DataBind;

/// <summary>The menu's highlights, the marks on its buttons, and the ways to its windows.</summary>
public sealed class UIOverlayMenuContext() : TableContext<UIOverlayMenuContext>(Table)
{
    private static readonly ContextTable<UIOverlayMenuContext> Table = new()
    {
        Values =
        {
            { "isWorldHighlighted", static c => c.Instance!.IsWorldHighlighted },
            { "isKingdomHighlighted", static c => c.Instance!.IsKingdomHighlighted },
            { "isStoreHighlighted", static c => c.Instance!.IsStoreHighlighted },
            // Home shows by itself what waits there.
            { "isAway", static c => c.IsAway },
            // The hand says the same, and lies on it.
            { "isCalledHome", static c => c.IsAway && !IsHeld && GuidePointer.Target != TrackerType.MenuTours },
            { "isWorldMarked", static c => Locks.IsWorldUnlocked && (c.Instance!.IsWorldHighlighted || c._marks.Calls(UIMenuOverlay.World)) },
            { "isKingdomMarked", static c => Locks.IsKingdomUnlocked && (c.Instance!.IsKingdomHighlighted || c._marks.Calls(UIMenuOverlay.Kingdom)) },
            { "isManagerMarked", static c => c._marks.Calls(UIMenuOverlay.Manager) },
            { "isShrineMarked", static c => Locks.IsShrineUnlocked && c._marks.Calls(UIMenuOverlay.Shrine) },
            { "isStoreMarked", static c => Locks.IsStoreUnlocked && (c.Instance!.IsStoreHighlighted || c._marks.Calls(UIMenuOverlay.Store)) },
            { "isWorldSeen", static c => !c.Instance!.IsWorldHighlighted && c._marks.IsSeen(UIMenuOverlay.World) },
            { "isKingdomSeen", static c => !c.Instance!.IsKingdomHighlighted && c._marks.IsSeen(UIMenuOverlay.Kingdom) },
            { "isManagerSeen", static c => c._marks.IsSeen(UIMenuOverlay.Manager) },
            { "isShrineSeen", static c => c._marks.IsSeen(UIMenuOverlay.Shrine) },
            { "isStoreSeen", static c => !c.Instance!.IsStoreHighlighted && c._marks.IsSeen(UIMenuOverlay.Store) },
        },
        Actions =
        {
            { "OpenToursWindow", static c => c.OpenToursWindow() },
            { "OpenWorldWindow", static c => c.OpenWorldWindow() },
            { "OpenKingdomWindow", static c => c.OpenKingdomWindow() },
            { "OpenManagerWindow", static c => c.OpenManagerWindow() },
            { "OpenShrineWindow", static c => c.OpenShrineWindow() },
            { "OpenStoreWindow", static c => c.OpenStoreWindow() },
        },
    };

    private MenuMarks _marks = null!;

    public UIMenuOverlay? Instance { get; set; }

    public override string ID => nameof(UIMenuOverlay);

    private static ProjectManager.UIModule Locks => ProjectManager.I.UI;

    /// <summary>Somebody talks, or there is something to look at: nobody looks around.</summary>
    private static bool IsHeld => Floor.IsTakenBy(Turn.Victory) || Floor.IsWantedBy(Turn.Talk);

    private bool IsAway => Instance!.CurrentWindowIndex > UIMenuOverlay.Tours;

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

    /// <summary>Also called from time to time: most of what the marks stand for tells nobody.</summary>
    public void OnPropertyChanged()
    {
        _marks.Look(Instance!.CurrentWindowIndex);
        Refresh();
    }

    public void OpenToursWindow() => Instance?.OpenToursWindow();
    public void OpenWorldWindow() => Instance?.OpenWorldWindow();
    public void OpenKingdomWindow() => Instance?.OpenKingdomWindow();
    public void OpenManagerWindow() => Instance?.OpenManagerWindow();
    public void OpenShrineWindow() => Instance?.OpenShrineWindow();
    public void OpenStoreWindow() => Instance?.OpenStoreWindow();
}

/// <summary>Stands behind the menu on the same object, so that its context exists by now; or anywhere on a page that the menu leads to.</summary>
public sealed class UIOverlayMenuContextHolder : ContextHolder<UIOverlayMenuContext>
{
    protected override void OnCreate() => Context = (Get<UIMenuOverlay>() ?? UIMenuOverlay.I)?.Context;
}

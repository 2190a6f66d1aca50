namespace Stellan.DataBind;

/// <summary>Provides the menu's highlights, the marks on its buttons, and the actions that open its windows.</summary>
public sealed class UIOverlayMenuContext() : TableContext<UIOverlayMenuContext>(Table)
{
    private static readonly ContextTable<UIOverlayMenuContext> Table = new()
    {
        Values =
        {
            { "isWorldHighlighted", static c => c.Instance!.IsWorldHighlighted },
            { "isKingdomHighlighted", static c => c.Instance!.IsKingdomHighlighted },
            { "isStoreHighlighted", static c => c.Instance!.IsStoreHighlighted },
            // Home itself shows what waits there, so its button is marked only while another window is open.
            { "isAway", static c => c.IsAway },
            // If the guide's hand points at the button, it needs no further call.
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

    /// <summary>Whether a conversation or a victory has the player's attention, so that nothing should lead elsewhere.</summary>
    private static bool IsHeld => Floor.IsTakenBy(Turn.Victory) || Floor.IsWantedBy(Turn.Talk);

    private bool IsAway => Instance!.CurrentWindowIndex > UIMenuOverlay.Tours;

    public void Initialize(UIMenuOverlay canvas)
    {
        (Instance, _marks) = (canvas, new MenuMarks(canvas.shrinePrices, canvas.shrinePages, canvas.kingdomCard));
        canvas.onPropertyChanged += OnPropertyChanged;
        OnPropertyChanged();
    }

    /// <summary>Disconnects the context from the menu. Views keep what they show, but their buttons do nothing from now on.</summary>
    public void Deinitialize()
    {
        if (Instance != null) Instance.onPropertyChanged -= OnPropertyChanged;
        Instance = null;
    }

    /// <summary>Updates the marks. Also called regularly, because most of what they depend on sends no message.</summary>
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

/// <summary>
/// Provides the menu's context. Must be placed behind the menu on the same object, so that the context already exists, or anywhere on a
/// page that the menu opens.
/// </summary>
public sealed class UIOverlayMenuContextHolder : ContextHolder<UIOverlayMenuContext>
{
    protected override void OnCreate() => Context = (Get<UIMenuOverlay>() ?? UIMenuOverlay.I)?.Context;
}

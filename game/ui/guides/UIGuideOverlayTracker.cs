namespace Wendmoor.Fablewick.Guides;

/// <summary>Marks a part of a screen that guides can point at.</summary>
public sealed class UIGuideOverlayTracker : Component
{
    private static readonly List<UIGuideOverlayTracker> Trackers = [];

    /// <summary>The name by which guides find this part.</summary>
    [Authored] public TrackerType type;

    static UIGuideOverlayTracker() => World.Resetting += Trackers.Clear;

    /// <summary>Off while nobody must be sent there.</summary>
    public bool IsActive { get; set; } = true;

    public RectShape Rect => (RectShape)Transform;

    /// <summary>The first of that type that is on and visible.</summary>
    public static UIGuideOverlayTracker? GetTracker(TrackerType type) => Trackers.Find(t => t.type == type && t is { IsActive: true, Owner.IsActive: true });

    public static bool HasActiveTracker(TrackerType type) => GetTracker(type) != null;

    /// <exception cref="InvalidOperationException">There is none.</exception>
    public static RectShape GetRectTransform(TrackerType type) => (GetTracker(type) ?? throw new InvalidOperationException($"nothing visible is {type}")).Rect;

    /// <summary>Presses what is there as a touch would.</summary>
    public static void OnClick(TrackerType type) => GetTracker(type)?.OnClick();

    /// <summary>Presses every control of the object: the first button and the first trigger on or below it, its tab, its action.</summary>
    public void OnClick()
    {
        var button = Owner.GetBelow<Button>(includeHidden: false);
        button?.OnClick.Invoke();
        if (Owner.GetBelow<EventTrigger>(includeHidden: false) is { } trigger)
        {
            trigger.OnPress.Invoke();
            trigger.OnRelease.Invoke();
        }
        if (Get<TabButton>() is { } tab) tab.Group?.OnTabSelected(tab);
        // One on a button's own object has been pressed with it.
        if (Get<PointerSetter>() is { } action && Get<Button>() == null) action.OnPointerClick(null);
    }

    /// <summary>Holds the control down, or lets it go.</summary>
    public void Press(bool isDown)
    {
        if (Owner.GetBelow<EventTrigger>(includeHidden: false) is not { } trigger) return;
        if (isDown) trigger.OnPress.Invoke();
        else trigger.OnRelease.Invoke();
    }

    protected override void OnCreate() => Trackers.Add(this);

    protected override void OnDestroy() => Trackers.Remove(this);
}

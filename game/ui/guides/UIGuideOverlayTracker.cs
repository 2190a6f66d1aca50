namespace Wendmoor.Fablewick.Guides;

/// <summary>Marks a part of a screen at which guides can point.</summary>
public sealed class UIGuideOverlayTracker : Component
{
    private static readonly List<UIGuideOverlayTracker> Trackers = [];

    /// <summary>The name by which guides find this part.</summary>
    [Authored] public TrackerType type;

    static UIGuideOverlayTracker() => World.Resetting += Trackers.Clear;

    /// <summary>Whether guides may point at this part now.</summary>
    public bool IsActive { get; set; } = true;

    public RectShape Rect => (RectShape)Transform;

    /// <summary>Returns the first part of this type that is visible and may be used, or null.</summary>
    public static UIGuideOverlayTracker? GetTracker(TrackerType type) => Trackers.Find(t => t.type == type && t is { IsActive: true, Owner.IsActive: true });

    public static bool HasActiveTracker(TrackerType type) => GetTracker(type) != null;

    /// <summary>Returns the shape of the first part of this type that is visible and may be used.</summary>
    /// <exception cref="InvalidOperationException">There is no such part.</exception>
    public static RectShape GetRectTransform(TrackerType type) => (GetTracker(type) ?? throw new InvalidOperationException($"nothing visible is {type}")).Rect;

    /// <summary>Clicks the part of this type as the player would.</summary>
    public static void OnClick(TrackerType type) => GetTracker(type)?.OnClick();

    /// <summary>
    /// Presses all controls of the object: the first button and the first trigger on or below it, its tab and its action.
    /// </summary>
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
        // If the object also has a button, the action has already been called by that button.
        if (Get<PointerSetter>() is { } action && Get<Button>() == null) action.OnPointerClick(null);
    }

    /// <summary>Presses the control or releases it.</summary>
    public void Press(bool isDown)
    {
        if (Owner.GetBelow<EventTrigger>(includeHidden: false) is not { } trigger) return;
        if (isDown) trigger.OnPress.Invoke();
        else trigger.OnRelease.Invoke();
    }

    protected override void OnCreate() => Trackers.Add(this);

    protected override void OnDestroy() => Trackers.Remove(this);
}

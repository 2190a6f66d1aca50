namespace Stellan.Beta;

/// <summary>Describes a place at which the guide's hand points, and what a click there does.</summary>
public sealed class GuidePointing(TrackerType target)
{
    public TrackerType Target => target;

    /// <summary>Checked all the time. As soon as it returns false, the hand goes away and nothing follows.</summary>
    public Func<bool>? IsWanted { get; init; }

    /// <summary>Brings the target into view. Called at first, and again until the target can be clicked.</summary>
    public Action? Seek { get; init; }

    /// <summary>Whether the click is passed on to the target. False if <see cref="OnTap"/> does what the target would do.</summary>
    public bool PassesTap { get; init; } = true;

    /// <summary>Whether the player may do something else first, so that nothing is darkened or blocked.</summary>
    public bool IsInvitation { get; init; }

    /// <summary>Checked after each click. While it returns false, the hand stays, and the target can be clicked again or held.</summary>
    public Func<bool>? IsDone { get; init; }

    /// <summary>Called after the click that was enough.</summary>
    public Action? OnTap { get; init; }
}

/// <summary>
/// The guide's hand, which points at a place to be clicked. It asks for the floor, follows its target and passes the click on. If something
/// covers the target, it asks again. If no target appears, it gives up. There is only one hand, so pointing at a new place replaces the
/// former one.
/// </summary>
public static class GuidePointer
{
    private const double SecondsBetweenLooks = 0.1;

    /// <summary>Number of times that the hand looks for its target, four times a second, before it gives up.</summary>
    private const int MostSeeks = 32;

    private static GuidePointing? _current;

    static GuidePointer() => World.Resetting += static () => _current = null;

    /// <summary>The target at which the hand points, or will point.</summary>
    internal static TrackerType? Target => _current is { } pointing && IsWanted(pointing) ? pointing.Target : null;

    /// <summary>Whether only the target can be clicked, now or soon.</summary>
    internal static bool IsHolding => Target != null && !_current!.IsInvitation;

    /// <summary>Whether the target isn't on any open page.</summary>
    internal static bool IsLost => Target is { } target && !UIGuideOverlayTracker.HasActiveTracker(target);

    public static void Begin(GuidePointing pointing)
    {
        _current = pointing;
        int seeks = 0;
        bool isSought = pointing.Seek == null;
        Floor.Ask(Turn.Hand, () => Show(pointing), isReady: () =>
        {
            if (!IsWanted(pointing)) return true;
            if (IsFightOn(pointing)) return false;
            if (isSought && FindTarget(pointing) != null) return true;
            // An invitation stays valid while the player is busy with a page that covers the target.
            seeks = pointing.IsInvitation && !IsLost && !Turn.Goal.IsHere ? 0 : seeks + 1;
            // The target has to be brought into view at least once. Otherwise it might be clicked at a corner that looks out from under a bar.
            isSought |= !IsLost;
            pointing.Seek?.Invoke();
            return seeks == MostSeeks;
        });
    }

    public static void End() => _current = null;

    /// <summary>
    /// Called when the target has been pressed before the hand has come. Does the same as a click with the hand. Returns false if the hand
    /// isn't wanted there any more.
    /// </summary>
    public static bool Answer()
    {
        if (_current is not { PassesTap: false } pointing || !IsWanted(pointing)) return false;
        _current = null;
        Floor.Answer();
        pointing.OnTap?.Invoke();
        return true;
    }

    private static UIGuideOverlayTracker? FindTarget(GuidePointing pointing) =>
        UIGuideOverlayTracker.GetTracker(pointing.Target) is { } target && Pointer.FindPoint(target.Owner) != null ? target : null;

    /// <summary>
    /// Returns whether the hand would cover a fight that the player is watching, or block the home screen while gold may save a hero there.
    /// </summary>
    private static bool IsFightOn(GuidePointing pointing) =>
        pointing.IsInvitation ? Floor.IsTakenBy(Turn.Fight) : UIToursWindow.IsValid && ProjectManager.I.Guide.IsKeptFromLanes;

    private static AbstractUICanvas? Show(GuidePointing pointing)
    {
        if (!IsWanted(pointing) || FindTarget(pointing) is not { } target)
        {
            if (_current == pointing) _current = null;
            return null;
        }
        var overlay = SettingHub.I.UI.OpenGuideOverlay();
        if (pointing.IsInvitation) overlay.SetInvitation(target.Rect, Touch);
        else overlay.SetGuide(target.Rect, Touch);
        if (pointing.IsDone != null) overlay.SetHold(target.Press);
        Floor.Take(Turn.Hand, ProjectManager.I.StartRoutine(Watch()));
        return null;

        void Touch() => Tap(pointing, target, overlay);

        IEnumerator<Wait?> Watch()
        {
            do yield return Wait.RealSeconds(SecondsBetweenLooks);
            while (IsWanted(pointing) && overlay is { Exists: true, IsClosing: false } && overlay.IsReachable() && !IsFightOn(pointing));
            if (overlay is { Exists: true, IsClosing: false }) overlay.OnExitClick();
            if (_current == pointing) Begin(pointing);
        }
    }

    private static bool IsWanted(GuidePointing pointing) => _current == pointing && pointing.IsWanted?.Invoke() != false;

    private static void Tap(GuidePointing pointing, UIGuideOverlayTracker target, UIGuideOverlay overlay)
    {
        if (!IsWanted(pointing)) return;
        Floor.Answer();
        // A target that can be held has already received the press.
        if (pointing.IsDone?.Invoke() == false) return;
        _current = null;
        overlay.OnExitClick();
        if (pointing is { IsDone: null, PassesTap: true }) target.OnClick();
        pointing.OnTap?.Invoke();
    }
}

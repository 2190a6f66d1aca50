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
/// The guide's hand, which points at a place to be clicked. It waits until its target can be clicked, follows it and passes the click on.
/// If no target appears, it gives up, so that nothing is blocked for longer than the target exists. There is only one hand, so pointing at
/// a new place replaces the former one.
/// </summary>
public static class GuidePointer
{
    private const double Patience = 8, SecondsBetweenSeeks = 0.6, SecondsBetweenLooks = 0.25, SecondsOfRest = 20;

    private static GuidePointing? _current;

    static GuidePointer() => World.Resetting += static () => _current = null;

    /// <summary>The target at which the hand points, or will point.</summary>
    internal static TrackerType? Target => _current?.Target;

    /// <summary>Whether only the target can be clicked, now or soon.</summary>
    internal static bool IsHolding => _current is { IsInvitation: false };

    /// <summary>Whether the target isn't on any open page.</summary>
    internal static bool IsLost => Target is { } target && !UIGuideOverlayTracker.HasActiveTracker(target);

    /// <summary>Whether the player may save a hero with gold on the home screen, which therefore mustn't be blocked.</summary>
    private static bool IsHomeNeeded => UIToursWindow.IsValid && ProjectManager.I.Guide.IsKeptFromLanes;

    /// <summary>
    /// Whether the hand may come now. A player who has turned to other things during a fight would be surprised by it, unless they have
    /// asked for it or have rested for a while.
    /// </summary>
    private static bool IsExpected => Floor.IsAnswered || Floor.HasRested(SecondsOfRest);

    public static void Begin(GuidePointing pointing)
    {
        _current = pointing;
        Floor.Take(Turn.Hand, ProjectManager.I.StartRoutine(Point(pointing)));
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

    private static IEnumerator<Wait?> Point(GuidePointing pointing)
    {
        double givesUpAt = Clock.RealSeconds + Patience, seeksAt = 0, waitsSince = Clock.RealSeconds;
        bool isSought = pointing.Seek == null, hasWaited = false;
        while (IsWanted(pointing) && Clock.RealSeconds < givesUpAt)
        {
            // Screens that have just been opened exist one frame later.
            yield return null;
            // A player who is in the middle of something mustn't be interrupted.
            hasWaited = !pointing.IsInvitation && (IsHomeNeeded || hasWaited && !IsExpected);
            if (hasWaited || !Floor.IsFreeFor(Turn.Hand) || !pointing.IsInvitation && Floor.IsBusy(Clock.RealSeconds - waitsSince))
            {
                givesUpAt = Clock.RealSeconds + Patience;
                continue;
            }
            if (UIGuideOverlayTracker.GetTracker(pointing.Target) is not { } target || !isSought || Pointer.FindPoint(target.Owner) == null)
            {
                if (Clock.RealSeconds < seeksAt) continue;
                seeksAt = Clock.RealSeconds + SecondsBetweenSeeks;
                // An invitation stays valid while the player is busy with a page that covers the target.
                if (pointing.IsInvitation && !IsLost && !Turn.Goal.IsHere) givesUpAt = Clock.RealSeconds + Patience;
                // The target has to be brought into view at least once. Otherwise it might be clicked at a corner that looks out from under
                // a bar.
                isSought |= UIGuideOverlayTracker.HasActiveTracker(pointing.Target);
                pointing.Seek?.Invoke();
                continue;
            }
            var overlay = SettingHub.I.UI.OpenGuideOverlay();
            if (pointing.IsInvitation) overlay.SetInvitation(target.Rect, Touch);
            else overlay.SetGuide(target.Rect, Touch);
            if (pointing.IsDone != null) overlay.SetHold(target.Press);
            for (double looksAt = Clock.RealSeconds + SecondsBetweenLooks; IsWanted(pointing) && overlay is { Exists: true, IsClosing: false };)
            {
                yield return null;
                if (Clock.RealSeconds < looksAt) continue;
                looksAt = Clock.RealSeconds + SecondsBetweenLooks;
                // Nothing may cover a fight that the player is watching.
                if (!overlay.IsReachable() || (pointing.IsInvitation ? Floor.IsTakenBy(Turn.Fight) : IsHomeNeeded)) break;
            }
            if (overlay is { Exists: true, IsClosing: false }) overlay.OnExitClick();
            (givesUpAt, waitsSince) = (Clock.RealSeconds + Patience, Clock.RealSeconds);

            void Touch() => Tap(pointing, target, overlay);
        }
        if (_current == pointing) _current = null;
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

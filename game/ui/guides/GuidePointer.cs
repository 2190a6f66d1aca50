namespace Stellan.Beta;

/// <summary>One place to point at, and what the touch does.</summary>
public sealed class GuidePointing(TrackerType target)
{
    public TrackerType Target => target;

    /// <summary>Asked all the time; at the first no the finger goes and nothing follows.</summary>
    public Func<bool>? IsWanted { get; init; }

    /// <summary>Brings the target into view, at first and until it can be touched.</summary>
    public Action? Seek { get; init; }

    /// <summary>The touch is passed on to the target. Off where <see cref="OnTap"/> does what it would do.</summary>
    public bool PassesTap { get; init; } = true;

    /// <summary>He may do something else first: nothing is dark or held.</summary>
    public bool IsInvitation { get; init; }

    /// <summary>Asked after each touch; while it says no, the finger stays and the target can be touched again, or held.</summary>
    public Func<bool>? IsDone { get; init; }

    /// <summary>Runs after the touch that was enough.</summary>
    public Action? OnTap { get; init; }
}

/// <summary>
/// The hand that points. It waits until its target can be touched, follows it, passes the touch on, and gives up when no
/// target comes: nothing is ever blocked for longer than a target is there. There is one hand; a new place takes it.
/// </summary>
public static class GuidePointer
{
    private const double Patience = 8, SecondsBetweenSeeks = 0.6, SecondsBetweenLooks = 0.25, SecondsOfRest = 20;

    private static GuidePointing? _current;

    static GuidePointer() => World.Resetting += static () => _current = null;

    /// <summary>Where it points, or will.</summary>
    internal static TrackerType? Target => _current?.Target;

    /// <summary>Nothing but its place can be pressed, or soon can.</summary>
    internal static bool IsHolding => _current is { IsInvitation: false };

    /// <summary>Its place is on no open page.</summary>
    internal static bool IsLost => Target is { } target && !UIGuideOverlayTracker.HasActiveTracker(target);

    /// <summary>Gold may save somebody there: nobody is kept from it.</summary>
    private static bool IsHomeNeeded => UIToursWindow.IsValid && ProjectManager.I.Guide.IsKeptFromLanes;

    /// <summary>Behind a fight the player has turned to other things: then the hand takes him by surprise unless he rests, or asks for it.</summary>
    private static bool IsExpected => Floor.IsAnswered || Floor.HasRested(SecondsOfRest);

    public static void Begin(GuidePointing pointing)
    {
        _current = pointing;
        Floor.Take(Turn.Hand, ProjectManager.I.StartRoutine(Point(pointing)));
    }

    public static void End() => _current = null;

    /// <summary>The place itself was pressed before the hand had come: it does the same. False when nobody is sent there any more.</summary>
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
            // Screens that have just been opened are there a frame later.
            yield return null;
            // Whoever is in the middle of something isn't locked out of it.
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
                // An invitation holds while the player is busy with what he has opened over it.
                if (pointing.IsInvitation && !IsLost && !Turn.Goal.IsHere) givesUpAt = Clock.RealSeconds + Patience;
                // A corner that looks out from under a bar can be touched, too.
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
                // Nothing lies over a fight that is watched.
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
        // What can be held has felt the touch already.
        if (pointing.IsDone?.Invoke() == false) return;
        _current = null;
        overlay.OnExitClick();
        if (pointing is { IsDone: null, PassesTap: true }) target.OnClick();
        pointing.OnTap?.Invoke();
    }
}

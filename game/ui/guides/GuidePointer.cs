namespace Stellan.Beta;

/// <summary>One place to point at, and what the touch does.</summary>
/// <param name="find">The place; it may be another one by and by.</param>
public sealed class GuidePointing(Func<TrackerType> find)
{
    private const double SecondsToSeek = 8, SecondsBetweenSeeks = 0.6, SecondsToOpen = 1;

    /// <summary>Whoever does something else so often isn't invited there again before he asks.</summary>
    private const int MostInvitations = 4;

    private int _invitations;
    private double _seeksAt, _seeksUntil, _opensUntil;
    private bool _isSought, _isOnPage, _wasSeen;

    public GuidePointing(TrackerType target) : this(() => target) { }

    public TrackerType Target => find();

    /// <summary>Asked all the time; at the first no the finger goes and nothing follows.</summary>
    public Func<bool>? IsWanted { get; init; }

    /// <summary>The page that is open is the one that is meant.</summary>
    public Func<bool>? IsHere { get; init; }

    /// <summary>Brings the target into view when its page has come. Whoever was invited there and looks elsewhere isn't called back.</summary>
    public Action? Seek { get; init; }

    /// <summary>The touch is passed on to the target. Off where <see cref="OnTap"/> does what it would do.</summary>
    public bool PassesTap { get; init; } = true;

    /// <summary>He may do something else first: nothing is dark or held.</summary>
    public bool IsInvitation { get; init; }

    /// <summary>Asked after each touch; while it says no, the finger stays and the target can be touched again, or held.</summary>
    public Func<bool>? IsDone { get; init; }

    /// <summary>Runs after the touch that was enough.</summary>
    public Action? OnTap { get; set; }

    /// <summary>Who shows the way; may stay out.</summary>
    public object? Guide { get; init; }

    /// <summary>What leads there. The hand invites to it wherever the target itself isn't.</summary>
    public GuidePointing? Way { get; init; }

    /// <summary>Its page is there, and scrolls to it.</summary>
    internal bool IsComing => _isOnPage && Seek != null && Clock.RealSeconds < _seeksUntil;

    /// <summary>The same place, which only opens from now on.</summary>
    internal GuidePointing ToWay() => new(find) { IsHere = IsHere, Seek = Seek, Way = Way };

    /// <summary>The target, if it can be touched.</summary>
    internal UIGuideOverlayTracker? Find()
    {
        double now = Clock.RealSeconds;
        if (now < _opensUntil || _invitations >= MostInvitations) return null;
        var place = IsHere?.Invoke() == false ? null : UIGuideOverlayTracker.GetTracker(Target);
        if (place != null && !_isOnPage && !_wasSeen) Begin();
        _isOnPage = place != null;
        // A corner that looks out from under a bar can be touched, too.
        if (_isSought && place != null && Pointer.FindPoint(place.Owner) != null) return place;
        if (Seek == null || now < _seeksAt || now >= _seeksUntil) return null;
        _seeksAt = now + SecondsBetweenSeeks;
        _isSought |= _isOnPage;
        Seek();
        return null;
    }

    /// <summary>From now on it is looked for.</summary>
    internal void Begin() => (_isSought, _wasSeen, _seeksUntil, _invitations) = (Seek == null, false, Clock.RealSeconds + SecondsToSeek, 0);

    internal void CountInvitation() => _invitations++;

    /// <summary>The player has seen where it is.</summary>
    internal void Rest() => (_wasSeen, _seeksUntil) = (true, 0);

    /// <summary>It was touched on the way to somewhere else.</summary>
    internal void Open(UIGuideOverlayTracker place)
    {
        (_opensUntil, _invitations) = (Clock.RealSeconds + SecondsToOpen, 0);
        if (PassesTap) place.OnClick();
        OnTap?.Invoke();
    }
}

/// <summary>
/// The hand that points. It waits until its target can be touched, follows it and passes the touch on. Where it only invites
/// it comes back whenever the player has done something else; in the dark it gives up when no target comes. There is one
/// hand: what was asked last has it as far as it leads anywhere.
/// </summary>
public static class GuidePointer
{
    private const double Patience = 8, SecondsBetweenLooks = 0.25;

    /// <summary>Ways that were gone without getting there: then it leads nowhere.</summary>
    private const int MostDetours = 4;

    private static readonly List<Lead> Asked = [];

    private static Lead? _shown;
    private static GuidePointing? _place;
    private static UIGuideOverlay? _hand;
    private static Routine? _routine;

    static GuidePointer() => World.Resetting += static () =>
    {
        Asked.Clear();
        (_shown, _place, _hand, _routine) = (null, null, null, null);
    };

    /// <summary>Where it points, or will.</summary>
    internal static TrackerType? Target => (_place ?? Asked.LastOrDefault()?.Pointing)?.Target;

    public static void Begin(GuidePointing pointing)
    {
        var lead = new Lead(pointing);
        Asked.Add(lead);
        for (var place = pointing; place != null; place = place.Way) place.Begin();
        // Whoever doesn't follow an invitation holds nobody else up.
        Floor.Take(Turn.Hand, () => Asked.Contains(lead) && Clock.RealSeconds < lead.HoldsUntil);
        if (_routine is not { IsRunning: true }) _routine = ProjectManager.I.StartRoutine(Point());
    }

    public static void End() => Asked.Clear();

    /// <summary>The player asks for the way: the hand goes one step for him, or comes back. False when that guide shows him none.</summary>
    public static bool Follow(object guide)
    {
        if (Asked.FindLast(l => l.Pointing.Guide == guide && IsWanted(l)) is not { } lead) return false;
        if (lead == _shown && _hand is { Exists: true, IsClosing: false } hand)
        {
            hand.OnClick();
            return true;
        }
        bool isFound = false;
        for (var place = lead.Pointing; place != null; place = place.Way)
        {
            place.Begin();
            isFound |= place.Find() != null || place.IsComing;
        }
        return isFound;
    }

    private static IEnumerator<Wait?> Point()
    {
        while (true)
        {
            // Screens that have just been opened are there a frame later.
            yield return null;
            double now = Clock.RealSeconds;
            Asked.RemoveAll(static lead => !IsWanted(lead));
            bool isFree = Floor.IsFreeFor(Turn.Hand);
            foreach (var lead in Asked.Where(l => now < l.HoldsUntil))
            {
                if (!isFree) lead.HoldsUntil = now + Patience;
                else if (lead.HasLeft) lead.HoldsUntil = now;
            }
            Asked.RemoveAll(lead => now >= lead.HoldsUntil && lead.Pointing is { IsWanted: null } or { IsInvitation: false, Way: null });
            if (Asked.Count == 0) yield break;
            if (!isFree) continue;
            if (Find() is not var (found, place, target))
            {
                if (Asked.TrueForAll(l => now >= l.HoldsUntil)) yield return Wait.RealSeconds(SecondsBetweenLooks);
                continue;
            }
            var hand = SettingHub.I.UI.OpenGuideOverlay();
            (_shown, _place, _hand) = (found, place, hand);
            found.HoldsUntil = now + Patience;
            if (place == found.Pointing) found.Detours = 0;
            if (place.IsInvitation || place != found.Pointing)
            {
                place.CountInvitation();
                hand.SetInvitation(target.Rect, Touch);
            }
            else
            {
                hand.SetGuide(target.Rect, Touch);
            }
            if (place.IsDone != null) hand.SetHold(target.Press);
            for (double looksAt = now + SecondsBetweenLooks; IsWanted(found) && hand is { Exists: true, IsClosing: false };)
            {
                yield return null;
                if (hand.IsDark) found.HoldsUntil = Clock.RealSeconds + Patience;
                if (Clock.RealSeconds < looksAt) continue;
                looksAt = Clock.RealSeconds + SecondsBetweenLooks;
                if (!hand.IsReachable() || !hand.IsDark && HasNearer(found, place)) break;
                if (place.IsInvitation) place.Rest();
            }
            if (hand is { Exists: true, IsClosing: false }) hand.OnExitClick();
            (_shown, _place, _hand) = (null, null, null);

            void Touch() => Tap(found, place, target, hand);
        }
    }

    /// <summary>What was asked last comes first, and of its way what is nearest to it.</summary>
    private static (Lead, GuidePointing, UIGuideOverlayTracker)? Find()
    {
        for (int i = Asked.Count - 1; i >= 0; i--)
            for (var place = Asked[i].Pointing; place != null; place = place.Way)
            {
                if (place.Find() is { } target) return (Asked[i], place, target);
                if (place.IsComing) break;
            }
        return null;
    }

    /// <summary>The player has come nearer by himself, or somebody else has asked for the hand.</summary>
    private static bool HasNearer(Lead lead, GuidePointing shown)
    {
        for (int i = Asked.Count - 1; i >= 0; i--)
            for (var place = Asked[i].Pointing; place != null; place = place.Way)
            {
                if (Asked[i] == lead && place == shown) return false;
                if (place.Find() != null) return true;
            }
        return false;
    }

    private static bool IsWanted(Lead lead) => Asked.Contains(lead) && lead.Pointing.IsWanted?.Invoke() != false;

    private static void Tap(Lead lead, GuidePointing place, UIGuideOverlayTracker target, UIGuideOverlay hand)
    {
        if (!IsWanted(lead))
        {
            // A button that was only recommended does what it always does.
            if (!hand.IsDark && place is { PassesTap: true, IsDone: null }) target.OnClick();
            return;
        }
        if (place != lead.Pointing)
        {
            hand.OnExitClick();
            lead.HoldsUntil = Clock.RealSeconds + Patience;
            if (++lead.Detours > MostDetours) Asked.Remove(lead);
            for (var nearer = lead.Pointing; nearer != place; nearer = nearer.Way!) nearer.Begin();
            place.Open(target);
            return;
        }
        if (place.IsDone == null)
        {
            Close();
            if (place.PassesTap) target.OnClick();
        }
        else if (place.IsDone())
        {
            Close();
        }
        else
        {
            // He knows it now.
            hand.Brighten();
            return;
        }
        place.OnTap?.Invoke();

        void Close()
        {
            Asked.Remove(lead);
            hand.OnExitClick();
        }
    }

    /// <summary>What was asked for.</summary>
    private sealed class Lead(GuidePointing pointing)
    {
        private const double SecondsToOpen = 2;

        private readonly double _beganAt = Clock.RealSeconds;

        public GuidePointing Pointing => pointing;

        /// <summary>The player has gone to another page.</summary>
        public bool HasLeft => pointing.IsHere?.Invoke() == false && Clock.RealSeconds > _beganAt + SecondsToOpen;

        /// <summary>Others wait until then.</summary>
        public double HoldsUntil { get; set; } = Clock.RealSeconds + Patience;

        public int Detours { get; set; }
    }
}

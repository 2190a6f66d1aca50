namespace Stellan.Beta;

/// <summary>What a lesson says.</summary>
public abstract class AbstractTutorialGuideData : AbstractGuideData
{
    /// <summary>The lines with which the lesson begins.</summary>
    [Authored] public List<Dialogue> opening = [];
}

/// <summary>A lesson with a last word.</summary>
public abstract class AbstractClosedTutorialGuideData : AbstractTutorialGuideData
{
    /// <summary>Said when the player has got there.</summary>
    [Authored] public List<Dialogue> closing = [];
}

/// <summary>
/// A lesson: a few words, then a finger that leads from one place to the next. Each step is a method, and names the one
/// behind it. A step that the player has overtaken is dropped with all that follows.
/// </summary>
public abstract class AbstractTutorialGuide(AbstractTutorialGuideData data, GuideAssetInstance owner) : AbstractObjectiveGuide(owner), IPingSender
{
    private const int CardsWithTracker = 8, TrackersPerCard = 3;

    private int _run;
    private GuidePointing? _way;

    public override bool HasNavigation => false;

    /// <summary>The player has asked for the lesson again.</summary>
    protected bool IsResumed => _run > 0;

    public sealed override void Activate()
    {
        _way = null;
        Watch();
        Check();
        // He may get there without the hand: it counts when he is back.
        if (!Owner.IsAchieved) When(() => ProjectManager.I.UI.TargetEscape is UIToursWindow && !Floor.IsWantedBy(Turn.Talk) && IsMet(), Check);
    }

    public sealed override void Deactivate()
    {
        base.Deactivate();
        _run++;
    }

    /// <summary>Begins to listen.</summary>
    protected virtual void Watch() { }

    /// <summary>The game's data say that the goal is met.</summary>
    protected virtual bool IsMet() => false;

    /// <summary>Shows what is due, if anything.</summary>
    protected virtual void Check()
    {
        if (IsMet()) Owner.Achieve();
        if (Owner.IsAchieved) ShowAchieved();
        else Begin();
    }

    /// <summary>A restart begins anew, unless a lesson says otherwise.</summary>
    protected virtual void Begin() => StartText();

    /// <summary>It begins, and the goal is met already.</summary>
    protected virtual void ShowAchieved() { }

    protected virtual void StartText() => Say(data.opening, OnOpeningRead, isOpening: true);

    /// <summary>The player may have been faster than the words.</summary>
    protected virtual void OnOpeningRead()
    {
        if (IsMet()) Check();
        else FirstStep();
    }

    /// <summary>What follows the opening.</summary>
    protected abstract void FirstStep();

    /// <summary>The reward waits on the goal's panel.</summary>
    protected void GuideComplete()
    {
        _way = null;
        Lead(TrackerType.MenuTours);
        Invite(TrackerType.GuideComplete);
    }

    /// <summary>Nothing can be shown now. Who asks for it hears why.</summary>
    protected void Explain()
    {
        if (IsResumed && Owner.Asset.decoration.errorKey is { Length: > 0 } reason) UIMessageOverlay.ShowRefusal(reason);
    }

    /// <param name="text">What is said.</param>
    /// <param name="next">The step behind it.</param>
    /// <param name="onGrant">Runs when something in the text was given, before it is saved.</param>
    /// <param name="prepare">Runs when the text's turn has come.</param>
    /// <param name="isOpening">It waits until the player has closed whatever he has opened himself, and isn't said if he has met the goal there.</param>
    protected void Say(List<Dialogue> text, Action? next = null, Action? onGrant = null, Action? prepare = null, bool isOpening = false)
    {
        var isDue = Due();
        Screens.OpenDialogueOverlay(text, () =>
        {
            if (isDue()) next?.Invoke();
        }, onGrant, () =>
        {
            if (!isDue()) return false;
            if (isOpening && IsMet())
            {
                Check();
                return false;
            }
            prepare?.Invoke();
            return true;
        }, isOpening);
    }

    /// <summary>
    /// Points at something new, as soon as nothing else asks for the player: all else is dark, and he touches it for the first
    /// time. What he knows, and whatever only leads there, is for <see cref="Invite"/> and <see cref="Lead"/>.
    /// </summary>
    /// <param name="target">The place.</param>
    /// <param name="next">The step behind the touch.</param>
    /// <param name="seek">Brings the place into view.</param>
    /// <param name="isDone">Whether a touch was enough; else the finger stays, and all is bright again.</param>
    /// <param name="isHere">Whether the page that is open is the one that is meant.</param>
    /// <param name="passesTap">The place does what it always does.</param>
    protected void Point(TrackerType target, Action? next = null, Action? seek = null, Func<bool>? isDone = null, Func<bool>? isHere = null, bool passesTap = true) =>
        Point(new GuidePointing(target) { Seek = seek, IsDone = isDone, IsHere = isHere, PassesTap = passesTap, Way = _way, IsWanted = Due(), OnTap = next, Guide = Owner });

    /// <summary>Points at a place, and the player may do something else first.</summary>
    /// <param name="target">The place.</param>
    /// <param name="next">The step behind the touch.</param>
    /// <param name="seek">Brings the place into view.</param>
    /// <param name="isHere">Whether the page that is open is the one that is meant.</param>
    /// <param name="passesTap">The place does what it always does.</param>
    protected void Invite(TrackerType target, Action? next = null, Action? seek = null, Func<bool>? isHere = null, bool passesTap = true) =>
        Point(new GuidePointing(target) { Seek = seek, IsHere = isHere, PassesTap = passesTap, IsInvitation = true, Way = _way, IsWanted = Due(), OnTap = next, Guide = Owner });

    /// <summary>Wherever the next steps' places aren't, the hand invites to this one. It never sends the player where he is.</summary>
    /// <param name="door">The place.</param>
    /// <param name="open">What the touch does; null for what the place always does.</param>
    protected void Lead(TrackerType door, Action? open = null) => _way = new GuidePointing(door) { PassesTap = open == null, OnTap = open, Way = _way };

    /// <summary>Leads to the map of the near lands.</summary>
    protected void LeadToWorld() => Lead(TrackerType.MenuWorld, static () => Screens.OpenWorldWindow(0));

    /// <summary>Points at a lane's card, which looks different without heroes or a land; from elsewhere, at the way home first.</summary>
    /// <param name="index">The lane's place on the home screen; there may be none any more.</param>
    /// <param name="next">The step behind the touch.</param>
    /// <param name="isNew">The player has never opened a lane.</param>
    protected void PointAtLane(int index, Action next, bool isNew = false)
    {
        if (index < 0) return;
        Lead(TrackerType.MenuTours);
        Point(new GuidePointing(() => FindCard(index))
        {
            Seek = () => UIToursWindow.I?.Focus(index),
            IsInvitation = !isNew,
            Way = _way,
            IsWanted = Due(),
            OnTap = next,
            Guide = Owner,
        });
    }

    private static TrackerType FindCard(int index) => (index < CardsWithTracker ? TrackersPerCard * index : 0) + Lane(SettingHub.I.GameSlot.tours[index]) switch
    {
        { HasCharacters: false } => TrackerType.ToursFirstSlotNoCharacter,
        { HasStage: false } => TrackerType.ToursFirstSlotNoStage,
        _ => TrackerType.ToursFirstSlotConquering,
    };

    /// <summary>Points at a land where a lane's way is chosen.</summary>
    /// <param name="land">The land.</param>
    /// <param name="page">The map's page on which it lies.</param>
    /// <param name="next">The step behind the touch.</param>
    protected void PointAtLand(TrackerType land, int page, Action? next) => Invite(land, next, () =>
    {
        if (UIGuideOverlayTracker.GetTracker(land) is { } place) UIGameStageSelectDisplay.I?.MoveRequest(place.Rect);
        else UIGameStageSelectDisplay.I?.MoveDimension(page);
    });

    /// <summary>The open party is filled: the goal is met with it.</summary>
    protected void OnFilled()
    {
        Owner.Achieve();
        CloseTourDetail();
    }

    /// <summary>Leads from an open party back to the reward.</summary>
    protected void CloseTourDetail()
    {
        if (IsOpen()) Invite(TrackerType.TourDetailClose);
        When(static () => !IsOpen(), GuideComplete);

        static bool IsOpen() => UITourDetailDisplay.I is { IsActive: true };
    }

    /// <summary>Begins the trial that opens now; an empty party is filled first.</summary>
    protected void Challenge(Action? next = null) => Say([], () =>
    {
        if (UITrialDetailDisplay.I is { IsActive: true, Loadout.HasCharacters: false }) TrialDetailAutoFill(next);
        else TrialDetailChallenge(next);
    });

    /// <summary>Fills the trial's party, answers the question that may follow, and begins.</summary>
    protected void TrialDetailAutoFill(Action? next = null) => Invite(TrackerType.TrialDetailAutoFill, passesTap: false, next: () =>
    {
        // The button changes the party: whether it asks is known only before.
        bool asks = UITrialDetailDisplay.I is { AsksBeforeAutoFill: true };
        UIGuideOverlayTracker.OnClick(TrackerType.TrialDetailAutoFill);
        if (asks) Invite(TrackerType.TrialDetailAutoFillConfirm, () => TrialDetailChallenge(next));
        else TrialDetailChallenge(next);
    });

    /// <summary>Takes the next step once something is so. Nothing is blocked meanwhile.</summary>
    protected void When(Func<bool> condition, Action next)
    {
        var isDue = Due();
        ProjectManager.I.StartRoutine(Look());

        IEnumerator<Wait?> Look()
        {
            while (isDue() && !condition()) yield return null;
            if (isDue()) next();
        }
    }

    /// <summary>Lets the player look at a place for a moment.</summary>
    protected void Show(TrackerType target, float seconds, Action next) => When(() => UIGuideOverlayTracker.HasActiveTracker(target), () =>
    {
        var isDue = Due();
        Screens.OpenDialogueOverlay([], () => Floor.Take(Turn.Hand, ProjectManager.I.StartRoutine(Shade())), null, isDue);

        IEnumerator<Wait?> Shade()
        {
            if (seconds > 0 && UIGuideOverlayTracker.GetTracker(target) is { } place)
            {
                var overlay = Screens.OpenGuideOverlay();
                overlay.SetOverlay(place.Rect);
                for (double end = Clock.Seconds + seconds; isDue() && Clock.Seconds < end;) yield return null;
                if (overlay is { Exists: true, IsClosing: false }) overlay.OnExitClick();
            }
            if (isDue()) next();
        }
    });

    protected static GameSlot Lane(GameSlotDefinition? lane) => GameSlotFactory.Instance.Instances[lane!.Id];

    /// <summary>The first lane of the home screen that is so; -1 when there is none.</summary>
    protected static int FindLane(Predicate<GameSlot> isMeant) => Array.FindIndex(SettingHub.I.GameSlot.tours, t => isMeant(Lane(t)));

    private void TrialDetailChallenge(Action? next) => Invite(TrackerType.TrialDetailChallenge, next);

    /// <summary>What was touched leads to what lies behind it, also when the player has gone away again.</summary>
    private void Point(GuidePointing pointing)
    {
        var (isDue, next) = (pointing.IsWanted!, pointing.OnTap);
        pointing.OnTap = () =>
        {
            if (!isDue()) return;
            if (pointing is { PassesTap: true, IsDone: null }) _way = pointing.ToWay();
            next?.Invoke();
        };
        // An empty text waits for its turn like any other.
        Screens.OpenDialogueOverlay([], () => GuidePointer.Begin(pointing), null, pointing.IsWanted);
    }

    /// <summary>Holds while the goal is the player's, and as far as it is now: what leads to it ends when it is met.</summary>
    private Func<bool> Due()
    {
        var (run, isAchieved) = (_run, Owner.IsAchieved);
        return () => run == _run && Owner is { IsActive: true, IsComplete: false } && Owner.IsAchieved == isAchieved;
    }
}

/// <summary>A lesson that goes on behind its opening after a restart, and shows nothing any more once the player has got there.</summary>
public abstract class AbstractKeptTutorialGuide(AbstractTutorialGuideData data, GuideAssetInstance owner) : AbstractTutorialGuide(data, owner)
{
    protected const int OpeningRead = 1, IsThere = 2;

    /// <summary>0 until the opening was read.</summary>
    protected virtual int Progress
    {
        get => Saved;
        set
        {
            Save(value);
            Owner.SaveNow();
        }
    }

    protected override void Begin()
    {
        if (Progress == 0) StartText();
        else if (Progress == OpeningRead) FirstStep();
    }

    protected override void OnOpeningRead()
    {
        Progress = OpeningRead;
        FirstStep();
    }
}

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

    /// <summary>What lies between the menu and the hand, the player has opened himself.</summary>
    private const int HandOrder = 500;

    private const double SecondsToArrive = 3;

    private readonly Ticker _looks = new(1);
    private int _run;
    private bool _hasBegun;

    public override bool HasNavigation => false;

    /// <summary>The party that would go is weaker than its fight advises: the lesson waits until it isn't, and says so. Null otherwise.</summary>
    public LessonFight? Hurdle { get; private set; }

    /// <summary>The player has asked for the lesson again.</summary>
    protected bool IsResumed => _run > 0;

    public sealed override void Activate()
    {
        Watch();
        Check();
    }

    public sealed override void Deactivate()
    {
        base.Deactivate();
        _run++;
        (_hasBegun, Hurdle) = (false, null);
        _looks.Hurry();
    }

    /// <summary>Leads to what makes the party strong enough.</summary>
    public sealed override bool Prepare()
    {
        if (Hurdle is not { } fight) return false;
        UIMessageOverlay.ShowMessage(MessageType.System, Localization.Get("Guide.TooWeak", $"{fight.Missing:N0}"), "");
        fight.Strengthen();
        return true;
    }

    /// <summary>Begins to listen.</summary>
    protected virtual void Watch() { }

    /// <summary>The game's data say that the goal is met.</summary>
    protected virtual bool IsMet() => false;

    /// <summary>The fight into which the lesson leads, if it does.</summary>
    protected virtual LessonFight? FindFight() => null;

    /// <summary>The lesson can begin, and the party has what that fight advises: nobody is led into one that he may lose, with all else blocked.</summary>
    /// <param name="isDue">All else is there. Until then nothing is said of the party.</param>
    protected bool IsReady(bool isDue = true)
    {
        if (!isDue)
        {
            Hurdle = null;
            _looks.Hurry();
        }
        else if (_looks.Tick()) Hurdle = FindFight() is { Missing: > 0 } fight ? fight : null;
        return isDue && Hurdle == null;
    }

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

    /// <summary>The lines of the opening as they are said now.</summary>
    protected virtual List<Dialogue> Opening => data.opening;

    protected virtual void StartText() => Say(Opening, OnOpeningRead, () =>
    {
        if (UIDialogueOverlay.I!.HasGivenAll) OnGiven();
    }, isOpening: true);

    /// <summary>The last gift of the opening is saved together with what is noted here: after a restart it doesn't come again.</summary>
    protected virtual void OnGiven() { }

    /// <summary>The player may have been faster than the words.</summary>
    protected virtual void OnOpeningRead()
    {
        if (IsMet()) Check();
        else FirstStep();
    }

    /// <summary>What follows the opening.</summary>
    protected abstract void FirstStep();

    /// <summary>The reward waits on the goal's panel.</summary>
    protected void GuideComplete() => Point(TrackerType.GuideComplete, isInvitation: true);

    /// <summary>Nothing can be shown now. Who asks for it hears why.</summary>
    protected void Explain()
    {
        if (IsResumed && Owner.Asset.decoration.errorKey is { Length: > 0 } reason) UIMessageOverlay.ShowRefusal(reason);
    }

    /// <param name="text">What is said.</param>
    /// <param name="next">The step behind it.</param>
    /// <param name="onGrant">Runs when something in the text was given, before it is saved.</param>
    /// <param name="prepare">Runs when the text's turn has come.</param>
    /// <param name="isOpening">It waits at home until that suits the player, and isn't said if he has met the goal meanwhile.</param>
    protected void Say(List<Dialogue> text, Action? next = null, Action? onGrant = null, Action? prepare = null, bool isOpening = false)
    {
        var isDue = Due();
        bool isSaid = false;
        _hasBegun = true;
        Screens.OpenDialogueOverlay(text, () =>
        {
            if (isDue()) next?.Invoke();
        }, onGrant, () =>
        {
            if (!isDue() || isOpening && IsMet()) return false;
            isSaid = true;
            prepare?.Invoke();
            return true;
        }, isOpening);
        // Whoever meets the goal before its words have their turn has met it at once.
        if (isOpening) When(() => isSaid || IsMet(), () =>
        {
            if (!isSaid) Check();
        });
    }

    /// <summary>Says what belongs to a visit when the player has just come. If a fight has kept it waiting, he reads the page by then, or is about to press something there: it comes when he turns to another.</summary>
    protected void SayOnArrival(List<Dialogue> text) => When(static () => ProjectManager.I.UI.SecondsOnPage < SecondsToArrive && Floor.IsFreeFor(Turn.Talk), () => Say(text));

    /// <summary>Points at a place as soon as nothing else asks for the player. Whoever gets behind it in another way goes on from there, and nobody is sent to the page on which he stands.</summary>
    /// <param name="target">The place.</param>
    /// <param name="next">The step behind the touch.</param>
    /// <param name="seek">Brings the place into view.</param>
    /// <param name="isDone">Whether a touch was enough; else the finger stays. The place can be held, too.</param>
    /// <param name="passesTap">The place does what it always does.</param>
    /// <param name="isInvitation">The player may do something else first.</param>
    /// <param name="isBehind">He has what the touch would bring.</param>
    protected void Point(TrackerType target, Action? next = null, Action? seek = null, Func<bool>? isDone = null, bool passesTap = true, bool isInvitation = false, Func<bool>? isBehind = null)
    {
        var isDue = Due();
        // What can be held ends when it is let go.
        bool isPast = false, canBeMet = isDone == null && !Owner.IsAchieved && !IsMet();
        var pointing = new GuidePointing(target)
        {
            IsWanted = IsDue,
            Seek = seek,
            IsDone = isDone,
            PassesTap = passesTap,
            IsInvitation = isInvitation,
            OnTap = GoOn,
        };
        bool isOpening = !_hasBegun && !isInvitation;
        _hasBegun = true;
        // An empty text waits for its turn like any other.
        Screens.OpenDialogueOverlay([], () =>
        {
            if (!IsBehind()) GuidePointer.Begin(pointing);
            When(() => isPast || IsBehind() || canBeMet && IsMet(), () =>
            {
                // He may have met the goal in his own way.
                if (!isPast && canBeMet && IsMet()) Check();
                else GoOn();
            });
        }, null, IsDue, isOpening);

        bool IsDue() => !isPast && isDue();
        bool IsBehind() => isBehind?.Invoke() == true || (UIMenuOverlay.I is { } menu && menu.CurrentWindowIndex == target - TrackerType.MenuTours && !ProjectManager.I.UI.HasCanvasBetween(menu.Order, HandOrder));

        void GoOn()
        {
            if (!IsDue()) return;
            isPast = true;
            next?.Invoke();
        }
    }

    /// <summary>Leads through a main page and a door on it. Whoever is inside stays there.</summary>
    protected void Enter<TPlace>(TrackerType window, TrackerType door, Action next) where TPlace : AbstractUICanvas =>
        Point(window, () => Point(door, next, isBehind: IsOpen<TPlace>), isBehind: IsOpen<TPlace>);

    /// <summary>The same through the map.</summary>
    protected void EnterFromMap(TrackerType place, Action next, Action<UIWorldWindow> seek, Func<bool> isInside) => Point(TrackerType.MenuWorld, passesTap: false, isBehind: isInside, next: () =>
    {
        if (!isInside()) Screens.OpenWorldWindow(0);
        Point(place, next, () =>
        {
            if (UIWorldWindow.I is { } world) seek(world);
        }, isBehind: isInside);
    });

    protected static TScreen? FindOpen<TScreen>() where TScreen : AbstractUICanvas => ProjectManager.I.UI.FindOpen<TScreen>();

    protected static bool IsOpen<TScreen>() where TScreen : AbstractUICanvas => FindOpen<TScreen>() != null;

    /// <summary>Points at a lane's card, which looks different without heroes or a land; from elsewhere, at the way home first.</summary>
    /// <param name="index">The lane's place on the home screen; there may be none any more.</param>
    /// <param name="next">The step behind the touch.</param>
    protected void PointAtLane(int index, Action next)
    {
        if (index < 0) return;
        if (!UIToursWindow.IsValid)
        {
            Point(TrackerType.MenuTours, () => PointAtLane(index, next));
            return;
        }
        var lane = Lane(SettingHub.I.GameSlot.tours[index]);
        var card = lane switch
        {
            { HasCharacters: false } => TrackerType.ToursFirstSlotNoCharacter,
            { HasStage: false } => TrackerType.ToursFirstSlotNoStage,
            _ => TrackerType.ToursFirstSlotConquering,
        };
        Point(index < CardsWithTracker ? card + TrackersPerCard * index : card, next, () => UIToursWindow.I?.Focus(index), isBehind: () => FindOpen<UITourDetailDisplay>()?.GameSlot == lane);
    }

    /// <summary>Points at a land where a lane's way is chosen.</summary>
    /// <param name="land">The land.</param>
    /// <param name="page">The map's page on which it lies.</param>
    /// <param name="next">The step behind the touch.</param>
    protected void PointAtLand(TrackerType land, int page, Action? next) => Point(land, next, () =>
    {
        if (UIGuideOverlayTracker.GetTracker(land) is { } place) UIGameStageSelectDisplay.I?.MoveRequest(place.Rect);
        else UIGameStageSelectDisplay.I?.MoveDimension(page);
    });

    /// <summary>Fills the open party; the goal is met with it.</summary>
    protected void AutoFill() => Point(TrackerType.TourDetailAutoFill, OnFilled);

    /// <summary>The open party is filled.</summary>
    protected void OnFilled()
    {
        Owner.Achieve();
        CloseTourDetail();
    }

    /// <summary>Leads from an open party back to the reward.</summary>
    protected void CloseTourDetail() => Point(TrackerType.TourDetailClose, GuideComplete, isInvitation: true, isBehind: static () => !IsOpen<UITourDetailDisplay>());

    /// <summary>Fills the trial's party, answers the question that may follow, and begins. Who has a party with what is advised begins at once.</summary>
    protected void TrialDetailAutoFill(Action? next = null) => Say([], () =>
    {
        if (UITrialDetailDisplay.I is { IsActive: true, Loadout: { HasCharacters: true } party, StageLevel: var level } trial
            && (new LessonFight(level, party.GetCharacters()).Missing == 0 || trial.FindChange().IsNone)) TrialDetailChallenge(next);
        else Point(TrackerType.TrialDetailAutoFill, passesTap: false, next: () =>
        {
            // The button changes the party: whether it asks is known only before.
            bool asks = UITrialDetailDisplay.I is { AsksBeforeAutoFill: true };
            UIGuideOverlayTracker.OnClick(TrackerType.TrialDetailAutoFill);
            if (asks) Point(TrackerType.TrialDetailAutoFillConfirm, () => TrialDetailChallenge(next), isBehind: static () => !IsOpen<UIAutoFillConfirmPopup>());
            else TrialDetailChallenge(next);
        });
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
                yield return Wait.Seconds(seconds);
                if (overlay is { Exists: true, IsClosing: false }) overlay.OnExitClick();
            }
            if (isDue()) next();
        }
    });

    /// <summary>Somebody free would do better in that lane: nobody is led to a button that changes nothing.</summary>
    protected static bool CanFill(GameSlot lane) => new LaneFill(lane).FindChange().HasComers;

    protected static GameSlot Lane(GameSlotDefinition? lane) => GameSlotFactory.Instance.Instances[lane!.Id];

    /// <summary>The first lane of the home screen that is so; -1 when there is none.</summary>
    protected static int FindLane(Predicate<GameSlot> isMeant) => Array.FindIndex(SettingHub.I.GameSlot.tours, t => isMeant(Lane(t)));

    /// <summary>Whoever has kept a weaker party decides for himself.</summary>
    private void TrialDetailChallenge(Action? next)
    {
        if (UITrialDetailDisplay.I is not { IsActive: true, StageLevel: var level, Loadout: { } party } || new LessonFight(level, party.GetCharacters()).Missing == 0) Point(TrackerType.TrialDetailChallenge, next);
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
        if (Progress <= OpeningRead) When(() => IsReady(), Progress == 0 ? StartText : FirstStep);
    }

    protected override void OnOpeningRead()
    {
        Progress = OpeningRead;
        FirstStep();
    }
}

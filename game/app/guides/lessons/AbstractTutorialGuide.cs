namespace Stellan.Beta;

/// <summary>Details of a lesson.</summary>
public abstract class AbstractTutorialGuideData : AbstractGuideData
{
    /// <summary>The lines at the beginning.</summary>
    [Authored] public List<Dialogue> opening = [];
}

/// <summary>Details of a lesson with lines at its end.</summary>
public abstract class AbstractClosedTutorialGuideData : AbstractTutorialGuideData
{
    /// <summary>The lines at the end.</summary>
    [Authored] public List<Dialogue> closing = [];
}

/// <summary>
/// A lesson: a few lines, and then a hand that leads from one place to the next. Each step is a method that names the next step. If a step
/// is no longer due, because the player has been faster, it ends together with all steps after it.
/// </summary>
public abstract class AbstractTutorialGuide(AbstractTutorialGuideData data, GuideAssetInstance owner) : AbstractObjectiveGuide(owner), IPingSender
{
    private const int CardsWithTracker = 8, TrackersPerCard = 3;

    /// <summary>Canvas order of the hand. Screens between the menu and this order were opened by the player.</summary>
    private const int HandOrder = 500;

    private const double SecondsToArrive = 3;

    private readonly Ticker _looks = new(1);
    private int _run;
    private bool _hasBegun;

    public override bool HasNavigation => false;

    /// <summary>
    /// The fight for which the party is still too weak; null if there is none. The lesson waits until the party is strong enough, and tells
    /// the player.
    /// </summary>
    public LessonFight? Hurdle { get; private set; }

    /// <summary>Whether the player has asked for the lesson again.</summary>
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

    /// <summary>Leads the player to what makes the party strong enough.</summary>
    public sealed override bool Prepare()
    {
        if (Hurdle is not { } fight) return false;
        UIMessageOverlay.ShowMessage(MessageType.System, Localization.Get("Guide.TooWeak", $"{fight.Missing:N0}"), "");
        fight.Strengthen();
        return true;
    }

    /// <summary>Subscribes to the messages that the lesson needs.</summary>
    protected virtual void Watch() { }

    /// <summary>Returns whether the goal has been met, according to the game's data.</summary>
    protected virtual bool IsMet() => false;

    /// <summary>Returns the fight into which the lesson leads; null if there is none.</summary>
    protected virtual LessonFight? FindFight() => null;

    /// <summary>
    /// Returns whether the lesson can begin: all conditions are met, and the party has the recommended score for its fight. The lesson
    /// blocks everything else, so it must not lead the player into a fight that can be lost.
    /// </summary>
    /// <param name="isDue">Whether all other conditions are met. Before that, the party isn't checked.</param>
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

    /// <summary>Shows the part of the lesson that is due, if there is one.</summary>
    protected virtual void Check()
    {
        if (IsMet()) Owner.Achieve();
        if (Owner.IsAchieved) ShowAchieved();
        else Begin();
    }

    /// <summary>Begins the lesson. After a restart, it starts again, unless overridden.</summary>
    protected virtual void Begin() => StartText();

    /// <summary>Called if the goal has already been met when the lesson begins.</summary>
    protected virtual void ShowAchieved() { }

    /// <summary>The lines of the opening. They can depend on the player's state.</summary>
    protected virtual List<Dialogue> Opening => data.opening;

    protected virtual void StartText() => Say(Opening, OnOpeningRead, () =>
    {
        if (UIDialogueOverlay.I!.HasGivenAll) OnGiven();
        else OnGivenPart(UIDialogueOverlay.I.LinesLeft);
    }, isOpening: true);

    /// <summary>
    /// Called when everything in the opening has been given. Progress that is set here is saved together with the last gift, so that it
    /// isn't given again after a restart.
    /// </summary>
    protected virtual void OnGiven() { }

    /// <summary>Called when something in the opening has been given and more will follow.</summary>
    /// <param name="linesLeft">Number of lines that still follow.</param>
    protected virtual void OnGivenPart(int linesLeft) { }

    /// <summary>Called after the opening. The player may already have met the goal.</summary>
    protected virtual void OnOpeningRead()
    {
        if (IsMet()) Check();
        else FirstStep();
    }

    /// <summary>Takes the first step after the opening.</summary>
    protected abstract void FirstStep();

    /// <summary>Points at the goal's panel, where the reward is waiting.</summary>
    protected void GuideComplete() => Point(TrackerType.GuideComplete, isInvitation: true);

    /// <summary>Tells a player who has asked for the lesson why nothing can be shown now.</summary>
    protected void Explain()
    {
        if (IsResumed && Owner.Asset.decoration.errorKey is { Length: > 0 } reason) UIMessageOverlay.ShowRefusal(reason);
    }

    /// <param name="text">The lines.</param>
    /// <param name="next">The next step.</param>
    /// <param name="onGrant">Called when something in the text has been given, before it is saved.</param>
    /// <param name="prepare">Called when the text's turn has come.</param>
    /// <param name="isOpening">Whether this is the opening. It waits until the player is at home, and isn't said if the goal has been met
    /// meanwhile.</param>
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
        // If the player meets the goal before the opening has had its turn, the goal counts as met at once.
        if (isOpening) When(() => isSaid || IsMet(), () =>
        {
            if (!isSaid) Check();
        });
    }

    /// <summary>
    /// Says a few lines about a page that the player has just opened. If a fight delays them, they wait until the player opens another
    /// page, because by then the player is reading this one or about to press something.
    /// </summary>
    protected void SayOnArrival(List<Dialogue> text) => When(static () => ProjectManager.I.UI.SecondsOnPage < SecondsToArrive && !Floor.IsTakenBy(Turn.Talk), () => Say(text));

    /// <summary>
    /// Points at a place as soon as nothing else needs the player's attention. If the player gets there in another way, the lesson
    /// continues from there. It never points at a page that is already open.
    /// </summary>
    /// <param name="target">The place.</param>
    /// <param name="next">The next step after the press.</param>
    /// <param name="seek">Brings the place into view.</param>
    /// <param name="isDone">Returns whether the press was enough; if not, the hand stays. Used for places that can be held.</param>
    /// <param name="passesTap">Whether the press also has its normal effect.</param>
    /// <param name="isInvitation">Whether the player can do something else first.</param>
    /// <param name="isBehind">Returns whether the player already has what the press would bring.</param>
    protected void Point(TrackerType target, Action? next = null, Action? seek = null, Func<bool>? isDone = null, bool passesTap = true, bool isInvitation = false, Func<bool>? isBehind = null)
    {
        var isDue = Due();
        // A step with a place that can be held ends when it is released, not as soon as the goal is met.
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
        // Opens an empty dialogue, which waits for its turn like any other.
        Screens.OpenDialogueOverlay([], () =>
        {
            if (!IsBehind()) GuidePointer.Begin(pointing);
            When(() => isPast || IsBehind() || canBeMet && IsMet(), () =>
            {
                // The player may have met the goal in another way.
                if (!isPast && canBeMet && IsMet()) Check();
                else GoOn();
            });
        }, null, IsDue, isOpening);

        bool IsDue() => !isPast && isDue();
        bool IsBehind() =>
            isBehind?.Invoke() == true || (UIMenuOverlay.I is { } menu && menu.CurrentWindowIndex == target - TrackerType.MenuTours && !ProjectManager.I.UI.HasCanvasBetween(menu.Order, HandOrder));

        void GoOn()
        {
            if (!IsDue()) return;
            isPast = true;
            next?.Invoke();
        }
    }

    /// <summary>Leads through a main page and a door on it. Skips this if the player is already inside.</summary>
    protected void Enter<TPlace>(TrackerType window, TrackerType door, Action next) where TPlace : AbstractUICanvas =>
        Point(window, () => Point(door, next, isBehind: IsOpen<TPlace>), isBehind: IsOpen<TPlace>);

    /// <summary>Does the same through the map.</summary>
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

    /// <summary>
    /// Points at a lane's card, which depends on whether the lane has heroes and a land. On other pages, points at the way home first.
    /// </summary>
    /// <param name="index">Index of the lane on the home screen; negative if there is none any more.</param>
    /// <param name="next">The next step after the press.</param>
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

    /// <summary>Points at a land on the page where a lane's destination is chosen.</summary>
    /// <param name="land">The land.</param>
    /// <param name="page">The map's page that contains the land.</param>
    /// <param name="next">The next step after the press.</param>
    protected void PointAtLand(TrackerType land, int page, Action? next) => Point(land, next, () =>
    {
        if (UIGuideOverlayTracker.GetTracker(land) is { } place) UIGameStageSelectDisplay.I?.MoveRequest(place.Rect);
        else UIGameStageSelectDisplay.I?.MoveDimension(page);
    });

    /// <summary>Points at the button that fills the open party, which meets the goal.</summary>
    protected void AutoFill() => Point(TrackerType.TourDetailAutoFill, OnFilled);

    /// <summary>Called when the open party has been filled.</summary>
    protected void OnFilled()
    {
        Owner.Achieve();
        CloseTourDetail();
    }

    /// <summary>Leads from an open party back to the reward.</summary>
    protected void CloseTourDetail() => Point(TrackerType.TourDetailClose, GuideComplete, isInvitation: true, isBehind: static () => !IsOpen<UITourDetailDisplay>());

    /// <summary>
    /// Points at the buttons that fill the trial's party, confirm the change if necessary, and start the battle. If the party already has
    /// the recommended score or can't be improved, only points at the last one.
    /// </summary>
    protected void TrialDetailAutoFill(Action? next = null) => Say([], () =>
    {
        if (UITrialDetailDisplay.I is { IsActive: true, Loadout: { HasCharacters: true } party, StageLevel: var level } trial
            && (new LessonFight(level, party.GetCharacters()).Missing == 0 || trial.FindChange().IsNone)) TrialDetailChallenge(next);
        else Point(TrackerType.TrialDetailAutoFill, passesTap: false, next: () =>
        {
            // Checked before the press, because the button changes the party.
            bool asks = UITrialDetailDisplay.I is { AsksBeforeAutoFill: true };
            UIGuideOverlayTracker.OnClick(TrackerType.TrialDetailAutoFill);
            if (asks) Point(TrackerType.TrialDetailAutoFillConfirm, () => TrialDetailChallenge(next), isBehind: static () => !IsOpen<UIAutoFillConfirmPopup>());
            else TrialDetailChallenge(next);
        });
    });

    /// <summary>Takes the next step as soon as a condition is true. Doesn't block the player meanwhile.</summary>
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

    /// <summary>Highlights a place for a number of seconds before the next step.</summary>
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

    /// <summary>
    /// Returns whether a free hero would improve the lane. If not, the button that fills it would change nothing, so the lesson doesn't
    /// lead there.
    /// </summary>
    protected static bool CanFill(GameSlot lane) => new LaneFill(lane).FindChange().HasComers;

    protected static GameSlot Lane(GameSlotDefinition? lane) => GameSlotFactory.Instance.Instances[lane!.Id];

    /// <summary>Returns the index of the first lane on the home screen that fits the condition; -1 if there is none.</summary>
    protected static int FindLane(Predicate<GameSlot> isMeant) => Array.FindIndex(SettingHub.I.GameSlot.tours, t => isMeant(Lane(t)));

    /// <summary>Points at the button that starts the battle. A player who has kept a weaker party decides alone.</summary>
    private void TrialDetailChallenge(Action? next)
    {
        if (UITrialDetailDisplay.I is not { IsActive: true, StageLevel: var level, Loadout: { } party } || new LessonFight(level, party.GetCharacters()).Missing == 0)
            Point(TrackerType.TrialDetailChallenge, next);
    }

    /// <summary>
    /// Returns a condition that is true while the goal is active and its state doesn't change. Steps that lead to the goal therefore end
    /// when it has been met.
    /// </summary>
    private Func<bool> Due()
    {
        var (run, isAchieved) = (_run, Owner.IsAchieved);
        return () => run == _run && Owner is { IsActive: true, IsComplete: false } && Owner.IsAchieved == isAchieved;
    }
}

/// <summary>
/// A lesson that continues after its opening when the game is restarted, and shows nothing more once the player has arrived.
/// </summary>
public abstract class AbstractKeptTutorialGuide(AbstractTutorialGuideData data, GuideAssetInstance owner) : AbstractTutorialGuide(data, owner)
{
    protected const int OpeningRead = 1, IsThere = 2;

    /// <summary>The step that has been reached; 0 until the opening has been read.</summary>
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
        // Without a way there, only the lesson leads to its goal, whatever step was saved.
        if (Progress <= OpeningRead || !HasNavigation) When(() => IsReady(), Progress == 0 ? StartText : FirstStep);
    }

    protected override void OnOpeningRead()
    {
        Progress = OpeningRead;
        FirstStep();
    }
}

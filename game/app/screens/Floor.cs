using Corvane.Halcyte.GameModes;

namespace Wendmoor.Fablewick;

/// <summary>
/// Grants the floor: the right to open a screen, speak or point without the player's request. Only one request has the floor at a time, in
/// the order of <see cref="Turn"/>, and only while the player is active. Callers ask once. The floor is free again as soon as the screen
/// has closed, for whatever reason.
/// </summary>
public static class Floor
{
    /// <summary>
    /// Canvas order of the story's dialogues. Screens above it open without asking, and nothing else gets the floor while one is open.
    /// </summary>
    private const int TalkOrder = 600;

    private const double SecondsBetweenLooks = 0.25;

    /// <summary>
    /// Times in seconds for which a fight that the player has started keeps the floor: until the battle begins, because the party may have
    /// to march first; after the battle, so that its result can be seen; and at most in all.
    /// </summary>
    private const double SecondsToMarch = 8, SecondsOfResult = 2.5, LongestFight = 100;

    /// <summary>
    /// Time in seconds after which a request no longer waits for fights if the player is away from home. Fights can follow one another
    /// without a break, and a screen that opens elsewhere doesn't cover them.
    /// </summary>
    private const double SecondsOfFights = 90;

    /// <summary>
    /// Time in seconds that the player needs to notice a popup that opens by itself. Presses are ignored meanwhile, because a press that
    /// was meant for what the popup covers must not buy anything or continue a lesson.
    /// </summary>
    private const double SecondsToNotice = 1;

    /// <summary>
    /// Time in seconds without a press after which a player who has followed an instruction counts as occupied with something else.
    /// </summary>
    private const double SecondsToFollow = 60;

    private static readonly List<Request> Waiting = [];
    private static readonly List<Hold> Held = [];
    private static Request? _speaker;
    private static double _peaceBeganAt, _answeredAt;
    private static bool _isPassing;

    static Floor() => World.Resetting += static () =>
    {
        Waiting.Clear();
        Held.Clear();
        (_speaker, _peaceBeganAt, _answeredAt, _isPassing, IsFollowed) = (null, 0, 0, false, false);
    };

    /// <summary>The screen that has the floor.</summary>
    public static AbstractUICanvas? Screen => _speaker?.Screen;

    /// <summary>
    /// Whether the player has recently followed an instruction, and has pressed nothing since. Not updated during a press.
    /// </summary>
    public static bool IsFollowed { get; private set; }

    /// <summary>Whether the pointer has just moved and is on a button.</summary>
    private static bool IsReaching => Clock.RealSeconds - InputQueue.TouchedAt < SecondsToNotice && Pointer.HitTest(Pointer.Pixel)?.GetAbove<Button>() != null;

    private static bool IsAtHome => Turn.Gift.IsHere;

    private static bool IsRevealing => ProjectManager.HasInstance && (ProjectManager.I.UI.TargetEscape?.Order > TalkOrder || UILoadOverlay.I is { IsActive: true });

    /// <summary>Asks for the floor. The request begins when its turn has come, never during this call.</summary>
    /// <param name="turn">The type of the request, which determines its order.</param>
    /// <param name="begin">Opens a screen, which has the floor until it closes. Returns null if there is nothing to open, or if it covers
    /// nothing.</param>
    /// <param name="onEnd">Called when the screen has closed.</param>
    /// <param name="isReady">Additional condition of the caller. While it is false, other requests can go first.</param>
    public static void Ask(Turn turn, Func<AbstractUICanvas?> begin, Action? onEnd = null, Func<bool>? isReady = null)
    {
        int at = Waiting.FindIndex(r => r.Turn.Rank > turn.Rank);
        Waiting.Insert(at < 0 ? Waiting.Count : at, new Request(turn, begin, onEnd, isReady));
    }

    /// <summary>
    /// Takes the floor for something that is already shown. Requests with a later turn wait for a number of seconds, or until the owner is
    /// hidden.
    /// </summary>
    public static void Take(Turn turn, Component owner, double seconds)
    {
        double end = Clock.RealSeconds + seconds;
        Held.Add(new Hold(turn, () => owner is { Exists: true, Owner.IsActive: true } && Clock.RealSeconds < end));
    }

    /// <summary>Takes the floor until a routine has ended.</summary>
    public static void Take(Turn turn, Routine routine) => Take(turn, () => routine.IsRunning);

    /// <summary>Takes the floor until the condition is false for the first time.</summary>
    public static void Take(Turn turn, Func<bool> isOn) => Held.Add(new Hold(turn, isOn));

    /// <summary>
    /// Takes the floor for a fight that the player has started, including a moment after its end. Only the first battle counts, because a
    /// lane can start the same fight again by itself.
    /// </summary>
    public static void Watch(GameSlot slot, GameStageLevel? fight)
    {
        double end = Clock.Seconds + SecondsToMarch, latest = Clock.Seconds + LongestFight;
        GameMode? battle = null;
        Take(Turn.Fight, () =>
        {
            if (battle == null && slot.Manager is { StageLevel: var level } && (fight == null || fight.IsSameAs(level))) battle = slot.Manager;
            if (battle is { IsFinished: false } && battle == slot.Manager) end = Clock.Seconds + SecondsOfResult;
            return Clock.Seconds < Math.Min(end, latest);
        });
    }

    /// <summary>
    /// Lets requests ignore the current fights, because the player has turned to something else. The fights keep the floor again as soon as
    /// that has been said and the player is back at home.
    /// </summary>
    public static void LeaveFights()
    {
        foreach (var hold in Held) hold.IsLeft |= hold.Turn == Turn.Fight;
    }

    /// <summary>Lets waiting requests with this turn begin without delay, because the player has asked for them.</summary>
    public static void Hurry(Turn turn)
    {
        foreach (var request in Waiting)
            if (request.Turn == turn) request.IsAwaited = true;
    }

    /// <summary>Returns whether something with this turn or an earlier one has the floor.</summary>
    public static bool IsTakenBy(Turn turn)
    {
        if (_speaker?.Turn.Rank <= turn.Rank || IsRevealing) return true;
        foreach (var hold in Held)
            if (hold.Turn.Rank <= turn.Rank && hold.IsOn()) return true;
        return false;
    }

    /// <summary>Returns whether something with one of these turns has the floor or waits for it.</summary>
    public static bool IsWantedBy(params ReadOnlySpan<Turn> turns)
    {
        if (_speaker != null && turns.Contains(_speaker.Turn)) return true;
        foreach (var request in Waiting)
            if (turns.Contains(request.Turn)) return true;
        foreach (var hold in Held)
            if (turns.Contains(hold.Turn) && hold.IsOn()) return true;
        return false;
    }

    /// <summary>Marks the current press as an answer to a guide.</summary>
    public static void Answer() => _answeredAt = Clock.RealSeconds;

    /// <summary>Starts the period that some requests wait for, in which no popup opens by itself.</summary>
    public static void BeginPeace() => _peaceBeganAt = Clock.Seconds;

    /// <summary>Gives the floor to the next request. Called in every frame.</summary>
    public static void PassOn()
    {
        // A request that begins can ask for the floor itself, which can call this method again.
        if (_isPassing) return;
        _isPassing = true;
        Held.RemoveAll(static h => h.HasEnded);
        if (_speaker is { Screen: not { Exists: true, Owner.IsActive: true } }) End(_speaker);
        ReturnToFights();
        if (!Pointer.IsDown) IsFollowed = Pointer.LastPress.At <= _answeredAt && Clock.RealSeconds - _answeredAt < SecondsToFollow;
        if (ProjectManager.I.UI.IsAttended && FindNext() is { } next) Begin(next);
        _isPassing = false;
    }

    private static void ReturnToFights()
    {
        if (!Held.Exists(static h => h.IsLeft) || !IsAtHome || _speaker != null || IsWantedBy(Turn.Talk, Turn.Hand) || Waiting.Exists(static r => r.IsAwaited)) return;
        foreach (var hold in Held) hold.IsLeft = false;
    }

    private static Request? FindNext()
    {
        foreach (var request in Waiting)
        {
            if (!request.Turn.IsHere || IsKept(request)) continue;
            // Nothing opens while a button is held, because it would cover the button and interrupt the player.
            if (Pointer.IsDown && request.Turn != Turn.Note && !request.IsAwaited) continue;
            // These periods end in any case, so later requests can wait for them.
            if (!request.IsAwaited && (Clock.Seconds - _peaceBeganAt < request.Turn.Peace || (request.Turn.IsShy && IsReaching))) return null;
            if (request.IsReady()) return request;
            // The hand soon finds its target, or gives up.
            if (request.Turn == Turn.Hand) return null;
        }
        return null;
    }

    /// <summary>Returns whether something else has the floor.</summary>
    private static bool IsKept(Request request)
    {
        if (_speaker != null || IsRevealing) return true;
        bool passesFights = request.IsAwaited || request.Turn.PassesFights || (Clock.Seconds - request.AskedAt >= SecondsOfFights && !IsAtHome);
        foreach (var hold in Held)
            if (hold.Turn.Rank < request.Turn.Rank && !(passesFights && hold.Turn == Turn.Fight) && hold.IsOn()) return true;
        return false;
    }

    private static void Begin(Request request)
    {
        Waiting.Remove(request);
        Try(() => request.Screen = request.Begin());
        if (request.Screen == null) return;
        _speaker = request;
        if (request.Screen.Type == CanvasType.Popup) Pointer.Ignore(SecondsToNotice);
    }

    private static void End(Request request)
    {
        _speaker = null;
        if (request.Screen!.Type == CanvasType.Popup) BeginPeace();
        if (request.OnEnd != null) Try(request.OnEnd);
    }

    /// <summary>Runs an action. An exception doesn't prevent others from running.</summary>
    private static void Try(Action action)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            Log.Exception(e, nameof(Floor));
        }
    }

    private sealed class Request(Turn turn, Func<AbstractUICanvas?> begin, Action? onEnd, Func<bool>? isReady)
    {
        private double _looksAt;

        public Turn Turn => turn;

        public Func<AbstractUICanvas?> Begin => begin;

        public Action? OnEnd => onEnd;

        public double AskedAt { get; } = Clock.Seconds;

        public AbstractUICanvas? Screen { get; set; }

        public bool IsAwaited { get; set; }

        /// <summary>
        /// Returns whether the request can begin. A negative answer is kept for a moment, because some conditions take long to check.
        /// </summary>
        public bool IsReady() => isReady == null || (Clock.RealSeconds >= _looksAt && Look(isReady));

        /// <summary>Checks the condition. If it throws an exception, the request begins, because it would wait forever otherwise.</summary>
        private bool Look(Func<bool> isReady)
        {
            bool isTrue = true;
            Try(() => isTrue = isReady());
            if (!isTrue) _looksAt = Clock.RealSeconds + SecondsBetweenLooks;
            return isTrue;
        }
    }

    private sealed class Hold(Turn turn, Func<bool> isOn)
    {
        public Turn Turn => turn;

        /// <summary>Whether the period is over. An exception ends it, too, because everything else would wait forever otherwise.</summary>
        public bool HasEnded
        {
            get
            {
                try
                {
                    return !isOn();
                }
                catch (Exception e)
                {
                    Log.Exception(e, nameof(Floor));
                    return true;
                }
            }
        }

        /// <summary>Whether the player has turned to something else.</summary>
        public bool IsLeft { get; set; }

        public bool IsOn() => !IsLeft && isOn();
    }
}

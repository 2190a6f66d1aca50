using Corvane.Halcyte.GameModes;

namespace Wendmoor.Fablewick;

/// <summary>
/// Knows who may speak or open next: one at a time, in the order of <see cref="Turn"/>, and only while somebody is there.
/// Whoever wants the floor asks once. It is free again as soon as his screen has gone, however that ended.
/// </summary>
public static class Floor
{
    /// <summary>Screens above the story's talk go first without asking.</summary>
    private const int TalkOrder = 600;

    private const double SecondsBetweenLooks = 0.25;

    /// <summary>A party may march for a while before its fight begins, and its end wants to be seen.</summary>
    private const double SecondsToMarch = 8, SecondsOfResult = 2.5, LongestFight = 100;

    /// <summary>One fight may follow the other: away from home, where nobody covers them, nobody waits for them for longer.</summary>
    private const double SecondsOfFights = 90;

    /// <summary>So long after a press the player is still busy; whoever never stops isn't waited for for longer than the second.</summary>
    private const double SecondsOfCalm = 3, LongestBusy = 60;

    /// <summary>Whoever has only watched until now has so long to do what he has in mind.</summary>
    private const double SecondsToTurn = 8;

    /// <summary>A popup opens by itself: whoever was about to press what lay there buys nothing, and takes no step.</summary>
    private const double SecondsToNotice = 1;

    /// <summary>So long after he has answered the player expects what follows from it.</summary>
    private const double SecondsOfStep = 4;

    /// <summary>Whoever does nothing for so long has turned to something else.</summary>
    private const double SecondsToFollow = 60;

    /// <summary>Whoever has never had time in so many seconds on the spot is only asked for a calm moment.</summary>
    private const double LongestPatience = 300;

    private static readonly List<Request> Waiting = [];
    private static readonly List<Hold> Held = [];
    private static Request? _speaker;
    private static double _peaceBeganAt, _answeredAt, _heldAt;
    private static bool _isPassing;

    static Floor() => World.Resetting += static () =>
    {
        Waiting.Clear();
        Held.Clear();
        (_speaker, _peaceBeganAt, _answeredAt, _heldAt, _isPassing, IsFollowed) = (null, 0, 0, 0, false, false);
    };

    /// <summary>What has opened or speaks by itself.</summary>
    public static AbstractUICanvas? Screen => _speaker?.Screen;

    /// <summary>The player has just taken a reward or done as he was told, and nothing else since.</summary>
    public static bool IsAnswered => !Pointer.IsDown && Pointer.LastPress.At <= _answeredAt && Clock.RealSeconds - _answeredAt < SecondsOfStep;

    /// <summary>The player has done as he was told, not long ago, and nothing else since. A press that isn't over yet changes nothing.</summary>
    public static bool IsFollowed { get; private set; }

    /// <summary>The pointer has just come to a button, or moves there.</summary>
    public static bool IsReaching => Clock.RealSeconds - InputQueue.TouchedAt < SecondsToNotice && Pointer.HitTest(Pointer.Pixel)?.GetAbove<Button>() != null;

    private static bool IsAtHome => Turn.Gift.IsHere;

    /// <summary>The player has to read, or watches a boss: he isn't resting.</summary>
    private static bool IsHeld => _speaker != null || IsRevealing || (UIToursWindow.IsValid && HardFight.IsOnAnywhere);

    private static bool IsRevealing => ProjectManager.HasInstance && (ProjectManager.I.UI.TargetEscape?.Order > TalkOrder || UILoadOverlay.I is { IsActive: true });

    /// <summary>Begins when its turn has come, never within this call.</summary>
    /// <param name="turn">What it is.</param>
    /// <param name="begin">Opens a screen, which has the floor until it closes. Null for nothing, or for what is in nobody's way.</param>
    /// <param name="onEnd">Runs when the screen has gone.</param>
    /// <param name="isReady">What only the asker knows. While it says no, others go first.</param>
    public static void Ask(Turn turn, Func<AbstractUICanvas?> begin, Action? onEnd = null, Func<bool>? isReady = null)
    {
        int at = Waiting.FindIndex(r => r.Turn.Rank > turn.Rank);
        Waiting.Insert(at < 0 ? Waiting.Count : at, new Request(turn, begin, onEnd, isReady));
    }

    /// <summary>Something is seen that didn't ask: all behind it in the list wait for so many seconds, unless it goes before.</summary>
    public static void Take(Turn turn, Component owner, double seconds)
    {
        double end = Clock.RealSeconds + seconds;
        Held.Add(new Hold(turn, () => owner is { Exists: true, Owner.IsActive: true } && Clock.RealSeconds < end));
    }

    /// <summary>The same until a routine has ended.</summary>
    public static void Take(Turn turn, Routine routine) => Take(turn, () => routine.IsRunning);

    /// <summary>The same until the first no.</summary>
    public static void Take(Turn turn, Func<bool> isOn) => Held.Add(new Hold(turn, isOn));

    /// <summary>The player has begun a fight: nobody speaks over it, nor over its end. A lane may fight the same one again by itself.</summary>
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

    /// <summary>The player turns from his fights to something else: they keep nobody waiting until he has heard that and is back at home.</summary>
    public static void LeaveFights()
    {
        foreach (var hold in Held) hold.IsLeft |= hold.Turn == Turn.Fight;
    }

    /// <summary>The player asks for what waits: it leaves him no time any more.</summary>
    public static void Hurry(Turn turn)
    {
        foreach (var request in Waiting)
            if (request.Turn == turn) request.IsAwaited = true;
    }

    /// <summary>Nobody who goes first has the floor, or could have it now.</summary>
    public static bool IsFreeFor(Turn turn)
    {
        if (IsKeptFrom(turn)) return false;
        foreach (var request in Waiting)
            if (request.Turn.Rank < turn.Rank && request.Turn.IsHere && request.IsReady()) return false;
        return true;
    }

    /// <summary>That one or one above it has the floor.</summary>
    public static bool IsTakenBy(Turn turn)
    {
        if (_speaker?.Turn.Rank <= turn.Rank || IsRevealing) return true;
        foreach (var hold in Held)
            if (hold.Turn.Rank <= turn.Rank && hold.IsOn()) return true;
        return false;
    }

    /// <summary>One of them has the floor or waits for it.</summary>
    public static bool IsWantedBy(params ReadOnlySpan<Turn> turns)
    {
        if (_speaker != null && turns.Contains(_speaker.Turn)) return true;
        foreach (var request in Waiting)
            if (turns.Contains(request.Turn)) return true;
        foreach (var hold in Held)
            if (turns.Contains(hold.Turn) && hold.IsOn()) return true;
        return false;
    }

    /// <summary>One of them has the floor, or waits for it where the player is.</summary>
    public static bool IsDue(params ReadOnlySpan<Turn> turns)
    {
        if (_speaker != null && turns.Contains(_speaker.Turn)) return true;
        foreach (var request in Waiting)
            if (turns.Contains(request.Turn) && request.Turn.IsHere) return true;
        return false;
    }

    /// <summary>The player holds something, or has just pressed what was no answer: he isn't led away from it.</summary>
    /// <param name="secondsWaited">How long somebody has waited for him.</param>
    public static bool IsBusy(double secondsWaited) =>
        Pointer.IsDown || (Pointer.LastPress.At > _answeredAt && Clock.RealSeconds - Pointer.LastPress.At < SecondsOfCalm && secondsWaited < LongestBusy);

    /// <summary>The player has pressed nothing for so many seconds, and in the last of them he could have.</summary>
    public static bool HasRested(double seconds) =>
        !Pointer.IsDown && Clock.RealSeconds - Pointer.LastPress.At >= seconds && Clock.RealSeconds - _heldAt >= Math.Min(seconds, SecondsToTurn);

    /// <summary>This moment's press was meant for whoever leads the player: it keeps nobody waiting.</summary>
    public static void Answer() => _answeredAt = Clock.RealSeconds;

    /// <summary>Whoever wants to be left in peace for a while counts from here.</summary>
    public static void BeginPeace() => _peaceBeganAt = Clock.Seconds;

    /// <summary>Looks who is next. Called in each frame.</summary>
    public static void PassOn()
    {
        // What begins may ask for something else.
        if (_isPassing) return;
        _isPassing = true;
        Held.RemoveAll(static h => h.HasEnded);
        if (_speaker is { Screen: not { Exists: true, Owner.IsActive: true } }) End(_speaker);
        ReturnToFights();
        if (IsHeld) _heldAt = Clock.RealSeconds;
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
        bool isPatient = false;
        foreach (var request in Waiting)
        {
            bool passesFights = request.IsAwaited || (Clock.Seconds - request.AskedAt >= SecondsOfFights && !IsAtHome);
            if (!request.Turn.IsHere || (isPatient && !request.Turn.IsAside) || IsKeptFrom(request.Turn, passesFights)) continue;
            // Nothing opens over a button that is held, nor is anything begun there cut short.
            if (Pointer.IsDown && request.Turn != Turn.Note && !request.IsAwaited) continue;
            // Time passes for certain: those behind it may wait for that.
            if (!request.IsAwaited && (Clock.Seconds - request.AskedAt < request.Turn.Delay || Clock.Seconds - _peaceBeganAt < request.Turn.Peace)) return null;
            if (!request.IsReady()) continue;
            if (request.IsAwaited || request.IsTimely()) return request;
            isPatient = true;
        }
        return null;
    }

    private static bool IsKeptFrom(Turn turn, bool passesFights = false)
    {
        if (_speaker != null || IsRevealing) return true;
        foreach (var hold in Held)
            if (hold.Turn.Rank < turn.Rank && !(passesFights && hold.Turn == Turn.Fight) && hold.IsOn()) return true;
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

    /// <summary>One that fails stops no other.</summary>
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
        private double _looksAt, _isUntimelyUntil, _patience;

        public Turn Turn => turn;

        public Func<AbstractUICanvas?> Begin => begin;

        public Action? OnEnd => onEnd;

        public double AskedAt { get; } = Clock.Seconds;

        public AbstractUICanvas? Screen { get; set; }

        public bool IsAwaited { get; set; }

        /// <summary>A no holds for a moment: some have to look far for it.</summary>
        public bool IsReady() => isReady == null || (Clock.RealSeconds >= _looksAt && Look(isReady));

        /// <summary>The same for whether it suits the player.</summary>
        public bool IsTimely()
        {
            if (Clock.RealSeconds < _isUntimelyUntil) return false;
            if (turn.IsTimely || (_patience >= LongestPatience && !IsBusy(0))) return true;
            _isUntimelyUntil = Clock.RealSeconds + SecondsBetweenLooks;
            _patience += SecondsBetweenLooks;
            return false;
        }

        /// <summary>One that fails is never asked again.</summary>
        private bool Look(Func<bool> isReady)
        {
            _looksAt = double.PositiveInfinity;
            bool isTrue = false;
            Try(() => _looksAt = (isTrue = isReady()) ? 0 : Clock.RealSeconds + SecondsBetweenLooks);
            return isTrue;
        }
    }

    private sealed class Hold(Turn turn, Func<bool> isOn)
    {
        public Turn Turn => turn;

        public bool HasEnded => !isOn();

        /// <summary>The player has turned from it.</summary>
        public bool IsLeft { get; set; }

        public bool IsOn() => !IsLeft && isOn();
    }
}

namespace Stellan.Beta;

/// <summary>
/// Lets the story's texts come one after another, each when nothing else asks for the player: no reveal, no popup that
/// waits for its turn, no title, no victory, no reward on its way. What follows a text begins when its screen has gone.
/// </summary>
internal static class DialogueQueue
{
    /// <summary>Whatever lies as high as the story's talk or above it has to go first.</summary>
    internal const int TalkOrder = 600;

    /// <summary>A new goal lets the player see what the last one brought, and play on for a moment behind a popup.</summary>
    private const double SecondsBetweenGoals = 0.8, SecondsBehindPopup = 5;

    private static readonly Queue<Talk> Waiting = new();
    private static Talk? _current;
    private static bool _isAwaited;

    static DialogueQueue() => World.Resetting += static () =>
    {
        Waiting.Clear();
        (_current, _isAwaited) = (null, false);
    };

    /// <summary>Something is being said, or waits to be.</summary>
    public static bool IsBusy => _current != null;

    /// <summary>Something that belongs to what has just happened is being said, or comes next. Behind a new goal's words it doesn't count: they wait themselves.</summary>
    public static bool HasLastWords => Waiting.Prepend(_current).TakeWhile(static t => t is { IsOpening: false }).Any(static t => t!.Lines.Length > 0);

    /// <summary>No reveal, no popup that came by itself, no victory and no reward on its way asks for the player.</summary>
    public static bool IsFloorFree =>
        ProjectManager.I.UI is { HasBufferedCanvas: false } screens && UILoadOverlay.I is not { IsActive: true } && !screens.HasCanvasFrom(TalkOrder) && !UILaneOutcome.IsCelebrating && !UIPurseFlight.IsFlying;

    /// <summary>The player asks for what waits: it leaves him no time any more.</summary>
    public static void Hurry() => _isAwaited = IsBusy;

    public static void Add(IReadOnlyList<Dialogue> lines, Action? onFinish, Action? onGrant, Func<bool>? begin, bool isOpening)
    {
        // Where the player was shown something in the dark, it isn't lit up in between.
        Waiting.Enqueue(new Talk([.. lines], onFinish, onGrant, begin, isOpening, isOpening && !GuideShade.IsDark ? SecondsBetweenGoals : 0));
        if (_current != null) return;
        _current = Waiting.Dequeue();
        ProjectManager.I.StartRoutine(Speak());
    }

    private static IEnumerator<Wait?> Speak()
    {
        for (; _current != null; _current = Waiting.TryDequeue(out var next) ? next : null)
        {
            var talk = _current;
            double quiet = 0;
            do
            {
                yield return null;
                quiet = IsQuiet(talk) ? quiet + Clock.RealDelta : 0;
            }
            while (quiet <= (_isAwaited ? 0 : talk.SecondsBefore));
            _isAwaited = false;
            if (talk.Begin != null && !Try(talk.Begin)) continue;
            if (talk.Lines.Length > 0)
            {
                var overlay = SettingHub.I.UI.ShowDialogueOverlay(talk.Lines, talk.OnGrant);
                while (overlay is { Exists: true, Owner.IsActive: true }) yield return null;
            }
            if (talk.OnFinish is { } finish)
                Try(() =>
                {
                    finish();
                    return true;
                });
        }
    }

    private static bool IsQuiet(Talk talk) => IsFloorFree && ProjectManager.I.UI.IsAttended
        && (!talk.IsOpening || (!UIHomeNews.IsPending && (_isAwaited || ProjectManager.I.UI.SecondsOfPeace >= SecondsBehindPopup) && ProjectManager.I.UI.TargetEscape is not { Type: CanvasType.Display or CanvasType.Popup }));

    /// <summary>One that fails stops no other.</summary>
    private static bool Try(Func<bool> action)
    {
        try
        {
            return action();
        }
        catch (Exception e)
        {
            Log.Exception(e, nameof(DialogueQueue));
            return false;
        }
    }

    private sealed record Talk(Dialogue[] Lines, Action? OnFinish, Action? OnGrant, Func<bool>? Begin, bool IsOpening, double SecondsBefore);
}

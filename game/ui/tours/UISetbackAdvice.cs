namespace Stellan.Beta;

/// <summary>On the page of a lane that is held up: a button that names the best that can be done now, or else what to wait for, and leads there.</summary>
public sealed class UISetbackAdvice : Component
{
    private const float SecondsBetweenLooks = 0.5f;

    /// <summary>Part of the party's score: a step that brings less helps nobody who is held up, as long as there is something to wait for.</summary>
    private const double Noticeable = 0.0005;

    /// <summary>The lane.</summary>
    [Authored(Required = true)] public GameSlotContextHolder contextHolder;

    /// <summary>The button.</summary>
    [Authored(Required = true)] public SceneObject way;

    /// <summary>Says on the button what helps.</summary>
    [Authored(Required = true)] public Label text;

    /// <summary>Stands there instead while the party can't be raised at all.</summary>
    [Authored(Required = true)] public Label idle;

    private float _secondsToLook;
    private string _shown = "";
    private Action? _open;

    public void OnClick() => _open?.Invoke();

    protected override void OnEnable() => _secondsToLook = 0;

    protected override void OnLateFrame()
    {
        if ((_secondsToLook -= Clock.RealDelta) > 0 || contextHolder is not { GameSlot: { } lane, Context: { Hurdle: { } hurdle } context }) return;
        _secondsToLook = SecondsBetweenLooks;
        int level = hurdle.StageLevel + 1;
        Character[] party = [.. lane.GetCharacters().OfType<Character>()];
        if (UIBetterParty.HasBetter(lane)) Show(static () => UITourDetailDisplay.I!.AutoFillClick(), "Party", level);
        else if (context.IsTooWeak && lane.HasEmptySlot) Show(CallHeroes, "Alone", level);
        else ShowRise(context, party, level);
    }

    private void ShowRise(GameSlotContext context, Character[] party, int level)
    {
        double least = context.ScoreAt(context.Ahead) * Noticeable;
        var rises = PartyRise.Find(context.Ahead, party);
        var best = rises.Find(r => r.Gain >= least);
        if (best == null && PartyRise.FindNext(context.Ahead, party) is { } next) Show(next.Open, "Next", level, next.Name, $"{next.Gain:N0}", next.Bill);
        else if ((best ?? rises.FirstOrDefault()) is { } rise) Show(rise.Open, "Rise", level, rise.Name, $"{rise.Gain:N0}");
        else Show(null, "Idle", level);
    }

    private static void CallHeroes()
    {
        PingSystem.Ping(null, new UICanvasDisposeRequest(CanvasType.Display));
        GameSlotContext.CallHeroes();
    }

    private void Show(Action? open, string key, params object[] words)
    {
        // What there is changes while the player reads: a click that comes late meant what stood there.
        string advice = key + words.ElementAtOrDefault(1);
        if (_shown != "" && _shown != advice) Pointer.IgnoreLate(way);
        (_shown, _open) = (advice, open);
        (way.ActiveSelf, idle.Owner.ActiveSelf) = (open != null, open == null);
        (open != null ? text : idle).SetKey($"Tours.Setback.{key}", words);
    }
}

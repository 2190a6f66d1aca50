namespace Stellan.Beta;

/// <summary>On the page of a lane that is held up: how much its party lacks, and a button that names the best that can be done now and leads there. Where nothing would bring it much nearer, about how long it has to grow.</summary>
public sealed class UISetbackAdvice : Component
{
    /// <summary>The lane.</summary>
    [Authored(Required = true)] public GameSlotContextHolder contextHolder;

    /// <summary>The button.</summary>
    [Authored(Required = true)] public SceneObject way;

    /// <summary>Says on the button what helps.</summary>
    [Authored(Required = true)] public Label text;

    /// <summary>Stands there instead while nothing is to be done.</summary>
    [Authored(Required = true)] public Label idle;

    private readonly Ticker _looks = new(0.5);
    private string _shown = "";
    private Action? _open;

    public void OnClick() => _open?.Invoke();

    protected override void OnEnable() => _looks.Hurry();

    protected override void OnLateFrame()
    {
        if (contextHolder is not { GameSlot: { } lane, Context.Progress: { NeedsAdvice: true, Ahead: { } ahead } progress } || !_looks.Tick()) return;
        int level = ahead.StageLevel + 1;
        Character[] party = [.. lane.GetCharacters().OfType<Character>()];
        if (LaneFill.HasBetter(lane)) Show(static () => UITourDetailDisplay.I!.FillForPlace(), UITourDetailDisplay.I!.CountsScores ? "PartyHere" : "Party", level);
        else if (progress.IsTooWeak && lane.HasEmptySlot) Show(CallHeroes, "Alone", level);
        else if (progress.IsBossWorthTry) Show(null, "Try");
        else ShowOutlook(new PartyOutlook(ahead, party), level);
    }

    private void ShowOutlook(PartyOutlook outlook, int level)
    {
        string missing = outlook.IsClose ? Localization.Get("Tours.Setback.Near") : Localization.Get("Tours.Setback.Missing", $"{outlook.Missing:N0}");
        // Small steps are of use where few are left, or where they cost little.
        var step = outlook.Best ?? (outlook.IsLaterWorthwhile ? null : outlook.Spare) ?? (outlook.Later == null && outlook.Days <= 1 ? outlook.Steps.Find(static s => s.IsWorthGold) : null);
        if (step != null && outlook.Missing == 0) Show(step.Open, "Rise", level, step.Name, $"{step.Gain:N0}");
        else if (outlook.Missing == 0) Show(null, "Enough", level);
        else if (step != null) Show(step.Open, "Short", missing, step.Name, $"{step.Gain:N0}");
        else if (outlook.IsLaterWorthwhile || (outlook.IsLaterToday && outlook.Days <= 1)) Show(outlook.OpenSource, "Fetch", missing, CurrencyWords.Write(outlook.Lack.Currency, outlook.Lack.Amount), $"{outlook.Later!.Gain:N0}");
        else if (outlook.Later != null) Show(outlook.OpenSource, outlook.Days > 1 ? "FetchDaily" : "FetchSome", missing, CurrencyWords.NameOf(outlook.Lack.Currency), outlook.Time);
        else if (outlook.Days > 1) Show(null, "Grow", missing, outlook.Time);
        else if (outlook.Next is { } next) Show(next.Open, "Next", level, next.Name, $"{next.Gain:N0}");
        else Show(null, outlook.IsClose ? "Close" : "Idle", level);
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

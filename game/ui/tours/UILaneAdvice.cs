namespace Stellan.Beta;

/// <summary>On the page of a lane that is held up: how much its party lacks, and a button that names the best that can be done now and leads there. Where nothing would bring it much nearer, enough is done for today.</summary>
public sealed class UILaneAdvice : Component
{
    /// <summary>So long new words are read before a click counts.</summary>
    private const double SecondsToRead = 1;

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
        if (LaneFill.HasBetter(lane)) Fill(level);
        else if (progress.IsTooWeak && lane.HasEmptySlot) Show(CallHeroes, "Alone", level);
        else if (progress.IsBossWorthTry) Show(null, lane.GetParty().All(CharacterLevelUpTools.IsLevelMost) ? "TryNow" : "Try");
        else if (new PartyOutlook(ahead, lane.GetParty()) is var outlook && outlook.Ways is [{ Step.Riser: { } hero }, ..] && LaneFill.Dismisses(lane, hero)) Fill(level);
        else Show(outlook, level, progress);
    }

    private void Fill(int level) => Show(static () => UITourDetailDisplay.I!.FillForPlace(), UITourDetailDisplay.I!.CountsScores ? "PartyHere" : "Party", level);

    private void Show(PartyOutlook outlook, int level, LaneProgress progress)
    {
        string missing = outlook.IsClose ? Localization.Get("Tours.Advice.Near") : Localization.Get("Tours.Advice.Missing", $"{outlook.Missing:N0}");
        if (outlook.Ways is [{ Step: var step } best, ..])
        {
            if (best.Lack is var (currency, amount)) Show(best.Open, best.IsForToday ? "Fetch" : "Gather", missing, best.IsForToday ? CurrencyWords.Write(currency, amount) : CurrencyWords.NameOf(currency), $"{step.Gain:N0}");
            else if (step.Gold > 0) Show(best.Open, "Buy", missing, step.Name, $"{step.Gain:N0}", CurrencyFactory.Instance.ToAbbreviatedPrice(step.Gold));
            else Show(best.Open, step.IsLuck ? "Luck" : "Rise", missing, step.Name, $"{step.Gain:N0}");
        }
        else if (outlook.Next is { } next) Show(next.Open, "Next", level, next.Name, $"{next.Gain:N0}");
        else if (outlook.Other is { } other) ShowEnough(outlook, "Other", Localization.Get(other.GetPlaceNameKey()));
        else if (outlook.IsEnough) Show(null, progress.IsTryingAgain ? "Trying" : progress.Boss == null ? "Soon" : outlook.Missing > 0 ? "Again" : "Enough", level);
        else if (outlook.Days > 1) ShowEnough(outlook, "Days", outlook.Time);
        else if (outlook.IsClose || outlook.Days > 0) ShowEnough(outlook, outlook.IsClose ? "Close" : "Today");
        else Show(null, "Idle", level);
    }

    /// <summary>Nothing is left to do here today; below that stands what tomorrow brings.</summary>
    private void ShowEnough(PartyOutlook outlook, string key, params object[] words)
    {
        if (outlook.FindTomorrow() is { } step) Show(null, "Tomorrow", Localization.Get($"Tours.Advice.{key}", words), step.ShortName, $"{step.Gain:N0}");
        else Show(null, key, words);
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
        if (_shown != "" && _shown != advice)
        {
            Pointer.IgnoreLate(way);
            Pointer.Rest(way, SecondsToRead);
        }
        (_shown, _open) = (advice, open);
        (way.ActiveSelf, idle.Owner.ActiveSelf) = (open != null, open == null);
        (open != null ? text : idle).SetKey($"Tours.Advice.{key}", words);
    }
}

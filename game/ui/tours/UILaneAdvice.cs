/*
 * Looks at intervals for what the lane's party needs, and turns the answer into a sentence and an
 * action. OnLateFrame reads the lane's progress, and the kind of need chooses the text, with
 * ShowStep and ShowEnough for the longer choices. Every path ends in Tell, which shows the button
 * if there is an action, or the idle label if not. A click runs what the last look stored.
 */
namespace Stellan.Beta;

/// <summary>
/// Shows on the page of a lane that is held up what the party needs and why, with a button that leads there. If nothing would help much,
/// says that enough is done for today.
/// </summary>
public sealed class UILaneAdvice : Component
{
    /// <summary>Provides the lane.</summary>
    [Authored(Required = true)] public GameSlotContextHolder contextHolder;

    /// <summary>The button.</summary>
    [Authored(Required = true)] public SceneObject way;

    /// <summary>Says on the button what helps.</summary>
    [Authored(Required = true)] public Label text;

    /// <summary>Shown instead of the button while there is nothing to do.</summary>
    [Authored(Required = true)] public Label idle;

    private readonly Ticker _looks = new(0.5);
    private Action? _open;

    public void OnClick() => _open?.Invoke();

    protected override void OnEnable() => _looks.Hurry();

    protected override void OnLateFrame()
    {
        // The lane is checked first, so that the ticker isn't asked while there is none.
        if (contextHolder.Context is not { } context || !_looks.Tick()) return;
        context.LookForHelp();
        // Without a need or a level ahead, the last advice and its action stay as they are.
        if (context.Progress is { Help: { } need, Ahead: { } level } lane) Show(need, lane, level);
    }

    private void Show(PartyNeed need, LaneProgress lane, GameStageLevel level)
    {
        // Levels count from 0 here, so a StageLevel of 4 is shown as 5. The level's element is
        // only read if burnt isn't 0.
        int number = level.StageLevel + 1, burnt = lane.CountBurnt(level);
        string element = burnt == 0 ? "" : Localization.Get("Tours.Lost.Element", Localization.Get(level.Element!.NameKey), burnt);
        switch (need.Kind)
        {
            case NeedKind.Party: Show(static () => UITourDetailDisplay.I!.FillForPlace(), UITourDetailDisplay.I!.CountsScores ? "PartyHere" : "Party", number); break;
            case NeedKind.Heroes: Show(CallHeroes, "Alone", number); break;
            // Has to stand before the general case for Fight, which would otherwise take the weak
            // lanes too.
            case NeedKind.Fight when lane.IsTooWeak: Show(null, Array.Exists(lane.Slot.GetParty(), static h => CharacterLevelUpTools.CanLevelUp(h, out _)) ? "Try" : "TryNow"); break;
            case NeedKind.Fight: Show(null, lane.IsTryingAgain ? "Trying" : lane.Boss == null ? "Soon" : need.Outlook.Missing > 0 ? "Again" : "Enough", number); break;
            case NeedKind.Step: ShowStep(need.Outlook, element); break;
            default: ShowEnough(need.Outlook, element, number); break;
        }
    }

    private void ShowStep(PartyOutlook outlook, string element)
    {
        string missing = element != "" ? element : outlook.IsClose ? Localization.Get("Tours.Advice.Near") : Localization.Get("Tours.Advice.Missing", $"{outlook.Missing:N0}");
        // Next is the fallback for an empty list, and must not be null then.
        var step = outlook.Steps.FirstOrDefault() ?? outlook.Next!;
        // The first match wins: a step that lacks a currency is never shown as "Buy", even if it
        // costs gold.
        if (outlook.Steps.Count == 0) Show(step.Open, "Next", missing, step.Name, $"{step.Gain:N0}");
        else if (step is { Lack: var (needed, amount), IsForToday: true }) Show(step.Open, "Fetch", missing, CurrencyWords.Write(needed.Definition, amount), $"{step.Gain:N0}");
        else if (step.Lack is var (currency, _)) Show(step.Open, "Gather", missing, CurrencyWords.NameOf(currency.Definition), $"{step.Gain:N0}");
        else if (step.Gold > 0) Show(step.Open, "Buy", missing, step.Name, $"{step.Gain:N0}", CurrencyFactory.Instance.ToAbbreviatedPrice(step.Gold));
        else Show(step.Open, step.IsLuck ? "Luck" : "Rise", missing, step.Name, $"{step.Gain:N0}");
    }

    /// <summary>Says that nothing is left to do here today, and what tomorrow brings.</summary>
    private void ShowEnough(PartyOutlook outlook, string element, int level)
    {
        // From the most specific reason to the vaguest: 3 days name the time, 1 day gives "Today"
        // and 0 "Idle", unless the party is close.
        string words = element != "" ? element
            : outlook.Other is { } other ? Localization.Get("Tours.Advice.Other", Localization.Get(other.GetPlaceNameKey()))
            : outlook.Days > 1 ? Localization.Get("Tours.Advice.Days", outlook.DescribeTime())
            : outlook.IsClose ? Localization.Get("Tours.Advice.Close")
            : Localization.Get(outlook.Days > 0 ? "Tours.Advice.Today" : "Tours.Advice.Idle", level);
        // The sentence chosen above becomes the first word of this longer one.
        if (outlook.FindTomorrow() is { } step) words = Localization.Get("Tours.Advice.Tomorrow", words, step.ShortName, $"{step.Gain:N0}");
        Tell(null, "", words);
    }

    private static void CallHeroes()
    {
        PingSystem.Ping(null, new UICanvasDisposeRequest(CanvasType.Display));
        GameSlotContext.CallHeroes();
    }

    /// <summary>
    /// The second word, a step's or currency's name, joins the key, as in "Rise" plus the name.
    /// Changed amounts alone therefore leave the advice the same. With fewer words, the key stands
    /// alone.
    /// </summary>
    private void Show(Action? open, string key, params object[] words) => Tell(open, key + words.ElementAtOrDefault(1), Localization.Get($"Tours.Advice.{key}", words));

    private void Tell(Action? open, string advice, string words)
    {
        Meaning.Set(way, advice, contextHolder.GameSlot);
        // Changes together with the text, so that a click does what the button says.
        _open = open;
        (way.ActiveSelf, idle.Owner.ActiveSelf) = (open != null, open == null);
        (open != null ? text : idle).Text = words;
    }
}

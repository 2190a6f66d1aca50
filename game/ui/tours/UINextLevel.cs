namespace Stellan.Beta;

/// <summary>Whom the next click on home's button for levels raises, what that brings his lane, and what it costs; while gold is short for each of the heroes in the lanes, a bar fills up to the cheapest level.</summary>
public sealed class UINextLevel : Component, IPingReceiver
{
    /// <summary>Whoever goes on clicking means the price that he has read, not so many times as much.</summary>
    private const int Dearer = 3;

    /// <summary>So long the button rests then, for whoever clicks on without looking.</summary>
    private const double SecondsToNotice = 2;

    /// <summary>The whole button.</summary>
    [Authored(Required = true)] public CanvasGroup look;

    /// <summary>Says by how many levels he rises.</summary>
    [Authored(Required = true)] public Label action;

    /// <summary>Gone while somebody can be raised.</summary>
    [Authored(Required = true)] public ProgressBar bar;

    /// <summary>Gone while nobody can be raised.</summary>
    [Authored(Required = true)] public SceneObject price;

    /// <summary>Says it in there.</summary>
    [Authored(Required = true)] public Label amount;

    /// <summary>How much the score of his party rises by it: late levels cost a lot and bring little.</summary>
    [Authored(Required = true)] public Label gain;

    /// <summary>Stands there instead where his lane has nothing left to win and holds the last level.</summary>
    [Authored(Required = true)] public SceneObject won;

    /// <summary>The one who rises.</summary>
    [Authored(Required = true)] public Image face;

    private readonly Ticker _looks = new(0.25);
    private double _restsUntil;
    private int _cost;

    protected override void OnEnable()
    {
        _cost = 0;
        this.Listen<CharacterLevelChangedEvent>(_ =>
        {
            _looks.Hurry();
            return false;
        });
    }

    protected override void OnLateFrame()
    {
        if (!_looks.Tick()) return;
        var next = StellanManager.I.Automation.NextToRise;
        price.ActiveSelf = face.Owner.ActiveSelf = next != null;
        face.Sprite = next?.Definition.Icon;
        var (cost, levels) = StellanManager.AutomationModule.GetRise(next);
        if (_cost > 0 && cost / Dearer > _cost)
        {
            Pointer.IgnoreLate(Owner);
            _restsUntil = Clock.RealSeconds + SecondsToNotice;
        }
        look.IsInteractable = Clock.RealSeconds >= _restsUntil;
        _cost = cost;
        amount.Text = CurrencyFactory.Instance.ToAbbreviatedPrice(cost);
        if (next == null) action.SetKey("Strip.LevelWeakest");
        else action.SetKey("Strip.LevelBy", levels);
        var home = next?.Slot is { } lane ? LaneProgress.Of(lane) : null;
        bool isWon = home is { IsLandDone: true, IsBack: false } && home.IsInReach(home.Here);
        (won.ActiveSelf, gain.Owner.ActiveSelf) = (isWon, !isWon);
        if (home != null && !isWon) gain.SetKey("Heroes.LevelGain", CurrencyFactory.Instance.ToAbbreviatedString(home.GetRise(next!, levels)));
        var (least, gold) = (int.MaxValue, 0f);
        foreach (var (_, hero) in CharacterFactory.Instance.Instances)
        {
            if (hero.Slot is not { } place || !GameSlotExtensions.IsTourSlot(place) || CharacterLevelUpTools.IsLevelMost(hero) || !CharacterLevelUpTools.GetLevelUpCurrency(hero, out var currency)) continue;
            (least, gold) = (Math.Min(least, CharacterLevelUpTools.GetLevelUpCost(hero)), currency.Amount);
        }
        bar.Owner.ActiveSelf = least < int.MaxValue && gold < least;
        (bar.Max, bar.Value) = (least, gold);
    }
}

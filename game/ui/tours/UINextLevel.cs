namespace Stellan.Beta;

/// <summary>
/// Shows on home's button for levels which hero the next press raises, what that adds to the score of the hero's lane, and what it costs.
/// While there isn't enough gold for any hero in the lanes, a bar fills up to the price of the cheapest level.
/// </summary>
public sealed class UINextLevel : Component, IPingReceiver
{
    /// <summary>
    /// If the price rises by more than this factor, the button pauses, because players who keep pressing expect about the price that they
    /// have read.
    /// </summary>
    private const int Dearer = 3;

    /// <summary>Time in seconds for which the button then pauses.</summary>
    private const double SecondsToNotice = 2;

    /// <summary>The whole button.</summary>
    [Authored(Required = true)] public CanvasGroup look;

    /// <summary>Says by how many levels the hero rises.</summary>
    [Authored(Required = true)] public Label action;

    /// <summary>Shows how much gold there is for the cheapest level. Hidden while a hero can be raised.</summary>
    [Authored(Required = true)] public ProgressBar bar;

    /// <summary>Contains the price. Hidden while no hero can be raised.</summary>
    [Authored(Required = true)] public SceneObject price;

    /// <summary>Shows the price.</summary>
    [Authored(Required = true)] public Label amount;

    /// <summary>Shows how much the party's score rises, because high levels cost much and bring little.</summary>
    [Authored(Required = true)] public Label gain;

    /// <summary>Shown instead of the gain if the hero's lane has nothing left to win and can hold the last level.</summary>
    [Authored(Required = true)] public SceneObject won;

    /// <summary>Shows the hero who rises.</summary>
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
            if (hero.Slot is not { } place || !GameSlotExtensions.IsTourSlot(place)
                || CharacterLevelUpTools.IsLevelMost(hero) || !CharacterLevelUpTools.GetLevelUpCurrency(hero, out var currency)) continue;
            (least, gold) = (Math.Min(least, CharacterLevelUpTools.GetLevelUpCost(hero)), currency.Amount);
        }
        bar.Owner.ActiveSelf = least < int.MaxValue && gold < least;
        (bar.Max, bar.Value) = (least, gold);
    }
}

namespace Stellan.Beta;

/// <summary>
/// Where others have their level button, for a hero who would outdo one who fights: one tap trains him that far, the next sends him into the fight.
/// Who needs a higher grade or more levels than can be paid reads how much; who wouldn't help anywhere, that he needs no training now.
/// </summary>
public sealed class UIHeroTraining : Component
{
    /// <summary>The same button sends him into the fight next: a second tap of the same hand doesn't mean that.</summary>
    private const double SecondsOfRest = 0.5;

    /// <summary>Says whose page this is.</summary>
    [Authored(Required = true)] public CharacterContextHolder contextHolder;

    /// <summary>What all others see there.</summary>
    [Authored] public SceneObject[] usual = [];

    /// <summary>Shown instead, and the part of it that says the price.</summary>
    [Authored(Required = true)] public SceneObject training, price;

    /// <summary>Hidden when no sigils are needed.</summary>
    [Authored(Required = true)] public SceneObject sigils;

    /// <summary>What the tap does, what it costs and what comes of it.</summary>
    [Authored(Required = true)] public Label action, goldCost, sigilCost, outcome;

    /// <summary>What others read below their level button.</summary>
    [Authored(Required = true)] public SceneObject hint;

    /// <summary>What stands there for a hero who can't outdo anybody yet.</summary>
    [Authored(Required = true)] public Label later;

    /// <summary>The sigils of the hero's people.</summary>
    [Authored(Required = true)] public Image sigilIcon;

    private readonly Ticker _looks = new(0.3);
    private double _restsUntil;

    private Character? Hero => contextHolder.Character;

    public void Act()
    {
        if (Clock.RealSeconds < _restsUntil || Hero is not { } hero || HeroProspects.FindTraining(hero) is not { } plan) return;
        if (hero.Level < plan.Level)
        {
            HeroProspects.Train(hero, plan);
            _restsUntil = Clock.RealSeconds + SecondsOfRest;
        }
        else
        {
            string lane = Localization.Get(plan.Rival.Slot!.GetPlaceNameKey());
            HeroProspects.TakePlace(hero, plan.Rival);
            UIMessageOverlay.ShowMessage(MessageType.System, Localization.Get("Heroes.TookPlace", Localization.Get(hero.Definition.NameKey), lane), "");
        }
        Look();
    }

    protected override void OnEnable() => Look();

    protected override void OnFrame()
    {
        if (_looks.Tick()) Look();
    }

    private void Look()
    {
        _looks.Restart();
        var plan = Hero is { } hero ? HeroProspects.FindTraining(hero) : null;
        training.ActiveSelf = plan != null;
        foreach (var other in usual) other.ActiveSelf = plan == null;
        string? words = plan == null && Hero is { } idle ? Describe(idle) : null;
        later.Owner.ActiveSelf = words != null;
        hint.ActiveSelf = plan == null && words == null;
        if (words != null) later.Text = words;
        if (plan != null) Show(plan, isTrained: Hero!.Level == plan.Level);
    }

    /// <summary>What would come of more than the player has now. Null for whoever fights.</summary>
    private static string? Describe(Character hero)
    {
        if (HeroProspects.FindHelp(hero) is { } help) return Localization.Get("Heroes.HelpsAt", help.Level + 1, DescribeChange(help));
        if (HeroProspects.FindGrade(hero) is var (grade, level, rival))
            return Localization.Get(grade > hero.Grade ? "Heroes.WorthAtGrade" : "Heroes.WorthAtLevel", grade, Localization.Get(rival.Definition.NameKey), level + 1, Localization.Get(rival.Slot!.GetPlaceNameKey()));
        if (!HeroProspects.IsSpare(hero)) return null;
        return HeroProspects.FindUnsettled() is { } lane ? Localization.Get("Heroes.Unsettled", Localization.Get(lane.GetPlaceNameKey())) : Localization.Get("Heroes.Spare");
    }

    private static string DescribeChange(HeroTraining plan) => Localization.Get("Heroes.WillOutdo", Localization.Get(plan.Rival.Definition.NameKey), DescribeLane(plan));

    private static string DescribeLane(HeroTraining plan) =>
        Localization.Get("Heroes.LaneScore", Localization.Get(plan.Rival.Slot!.Definition.NameKey), $"{plan.LaneScore:N0}", $"{plan.LaneScoreAfter:N0}");

    private void Show(HeroTraining plan, bool isTrained)
    {
        string rival = Localization.Get(plan.Rival.Definition.NameKey);
        price.ActiveSelf = !isTrained;
        sigils.ActiveSelf = plan.Sigils > 0;
        action.Text = isTrained ? Localization.Get("Heroes.TakePlace", rival) : Localization.Get("Heroes.TrainTo", plan.Level + 1);
        goldCost.Text = CurrencyFactory.Instance.ToAbbreviatedPrice(plan.Gold);
        sigilCost.Text = CurrencyFactory.Instance.ToAbbreviatedPrice(plan.Sigils);
        sigilIcon.Sprite = plan.SigilCurrency.Definition.Icon;
        outcome.Text = !isTrained ? DescribeChange(plan)
            : DescribeLane(plan) + (LevelUpPracticeGuideData.FindLevelAhead(plan.Rival) is { } level ? $". {Localization.Get("Heroes.GoalAhead", rival, level)}" : "");
    }
}

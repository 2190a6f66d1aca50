namespace Stellan.Beta;

/// <summary>
/// Replaces the level button for a hero who could do better than one who fights. The first click trains the hero as far as necessary, and
/// the next one sends them into the fight. If this takes a higher grade, or more levels than the player can pay for, it says how much. For
/// a hero who wouldn't help anywhere, it says that no training is needed now.
/// </summary>
public sealed class UIHeroTraining : Component
{
    /// <summary>Tells whose page this is.</summary>
    [Authored(Required = true)] public CharacterContextHolder contextHolder;

    /// <summary>Shown for all other heroes.</summary>
    [Authored] public SceneObject[] usual = [];

    /// <summary>Shown instead, and the part of it that contains the price.</summary>
    [Authored(Required = true)] public SceneObject training, price;

    /// <summary>Contains the price in sigils. Hidden if none are needed.</summary>
    [Authored(Required = true)] public SceneObject sigils;

    /// <summary>Show what a click does, what it costs and what comes of it.</summary>
    [Authored(Required = true)] public Label action, goldCost, sigilCost, outcome;

    /// <summary>Shown for all other heroes below their level button.</summary>
    [Authored(Required = true)] public SceneObject hint;

    /// <summary>Shown instead for a hero who can't do better than anybody yet.</summary>
    [Authored(Required = true)] public Label later;

    /// <summary>Shows the icon of the sigils for the hero's race.</summary>
    [Authored(Required = true)] public Image sigilIcon;

    private readonly Ticker _looks = new(0.3);

    /// <summary>The training that the button shows.</summary>
    private HeroTraining? _shown;

    private Character? Hero => contextHolder.Character;

    public void Act()
    {
        if (Hero is not { } hero || _shown is not { } plan || !Owner.GetAbove<AbstractUICanvas>()!.IsActive) return;
        if (HeroProspects.FindTraining(hero) != plan)
        {
            // The lanes have changed since the player read the price.
            Look();
            return;
        }
        if (hero.Level < plan.Level) HeroProspects.Train(hero, plan);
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
        var plan = _shown = Hero is { } hero ? HeroProspects.FindTraining(hero) : null;
        // The buttons take each other's place, and all of them cost gold or change a party.
        foreach (var button in usual.Append(training)) Meaning.Set(button, (plan?.Level, plan?.Rival, Hero?.Level == plan?.Level), Hero);
        training.ActiveSelf = plan != null;
        foreach (var other in usual) other.ActiveSelf = plan == null;
        string? words = plan == null && Hero is { } idle ? Describe(idle) : null;
        later.Owner.ActiveSelf = words != null;
        hint.ActiveSelf = plan == null && words == null;
        if (words != null) later.Text = words;
        if (plan != null) Show(plan, isTrained: Hero!.Level == plan.Level);
    }

    /// <summary>Says what the hero could do with more than the player has now. Returns null for a hero who fights.</summary>
    private static string? Describe(Character hero)
    {
        if (HeroProspects.FindHelp(hero) is { } help) return Localization.Get("Heroes.HelpsAt", help.Level + 1, DescribeChange(help));
        if (HeroProspects.FindGrade(hero) is var (grade, level, rival))
            return Localization.Get(grade > hero.Grade ? "Heroes.WorthAtGrade" : "Heroes.WorthAtLevel",
                grade, Localization.Get(rival.Definition.NameKey), level + 1, Localization.Get(rival.Slot!.GetPlaceNameKey()));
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

namespace Stellan.Beta;

/// <summary>A row of the list from which the player chooses a lane.</summary>
public sealed class UIGameSlotSelectDisplayItem : InfiniteScrollViewItem
{
    /// <summary>Provides the lane to everything below it.</summary>
    [Authored(Required = true)] public GameSlotContextHolder contextHolder;

    /// <summary>Fades the row of the lane that is to exchange its stage.</summary>
    [Authored(Required = true)] public CanvasGroup card;

    /// <summary>Shows what the lane's party is worth in the stage to which it may go, or else where it fights now.</summary>
    [Authored(Required = true)] public Label score;

    /// <summary>
    /// Shown before the score: the sign if lanes exchange their stages, and the word if the lane may go to another stage, where its party
    /// may be worth more or less than now.
    /// </summary>
    [Authored(Required = true)] public SceneObject sign, there;

    /// <summary>Shows what the lane earns per hour while the player is away, now and in the land to which it may go.</summary>
    [Authored(Required = true)] public Label pay;

    /// <summary>Contains the earnings, and marks a lane that should go to the land or stay where it is.</summary>
    [Authored(Required = true)] public SceneObject earnings, advice;

    /// <summary>Says whether the lane should go or stay.</summary>
    [Authored(Required = true)] public Label adviceText;

    private readonly Ticker _looks = new(0.25);

    public GameSlot? GameSlot { get; private set; }

    public void SelectSlot() => UIGameSlotSelectDisplay.I?.OnCandidateClick(contextHolder);

    protected override void OnSetItem()
    {
        GameSlot = UIGameSlotSelectDisplay.I!.Slots[contentIndex];
        contextHolder.SetContext(GameSlot.Definition);
        card.Alpha = UIGameSlotSelectDisplay.I.IsMoving(GameSlot) ? 0.45f : 1;
        there.ActiveSelf = UIGameSlotSelectDisplay.I.Goal != null;
        sign.ActiveSelf = !there.ActiveSelf;
        Owner.GetBelow<UIGameSlotSelectDisplayItemFormation>()?.Refresh(GameSlot);
        ShowScore();
    }

    protected override void OnFrame()
    {
        if (GameSlot != null && UIGameSlotSelectDisplay.I != null && _looks.Tick()) ShowScore();
    }

    private void ShowScore()
    {
        _looks.Restart();
        var goal = UIGameSlotSelectDisplay.I!.Goal ?? LaneProgress.Of(GameSlot!)!.Ahead;
        int worth = PartyWorth.ScoreAt(goal, GameSlot!.GetCharacters());
        score.Text = $"{worth:N0}";
        score.Colour = ScoreOutlook.ColourOf(worth, goal?.RecommendedBattleScore ?? 0);
        ShowPay(UIGameSlotSelectDisplay.I.Land);
    }

    private void ShowPay(GameStage? land)
    {
        earnings.ActiveSelf = land != null && LandPay.IsOpen;
        // A lane should stay where a goal will soon need it, unless it is called away because its party only loses there.
        bool stays = land != GameSlot!.GetStage() && LandGoals.IsNearIn(GameSlot.GetStage()) && LaneDestination.Find(LaneProgress.Of(GameSlot)!) != land;
        advice.ActiveSelf = earnings.ActiveSelf && (stays || UIGameSlotSelectDisplay.I!.Best == GameSlot);
        if (!earnings.ActiveSelf) return;
        adviceText.SetKey(stays ? "Travel.GoalHere" : "Travel.BestChoice");
        pay.Text = LandPay.Compare("Travel.PaysThere", GameSlot!, land!);
        pay.Colour = Palette.Find(LandPay.GetGain(GameSlot!, land!) switch { > 0 => "Risen", < 0 => "TooWeak", _ => "Faded" });
    }
}

/// <summary>Names the formation that the lane's party makes, if any.</summary>
public sealed class UIGameSlotSelectDisplayItemFormation : Component
{
    /// <summary>The formation's name.</summary>
    [Authored(Required = true)] public Label title;

    /// <summary>The formations that can be shown.</summary>
    [Authored(Required = true)] public FormationGroup group;

    public void Refresh(GameSlot slot)
    {
        group.TryFindFormation(slot.CharacterIds.Select(FormationViews.Find), out var formation);
        title.Owner.ActiveSelf = formation is { buffs.Length: > 0 };
        title.SetKey(FormationViews.TitleKeyOf(formation));
    }
}

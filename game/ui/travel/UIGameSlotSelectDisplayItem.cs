namespace Stellan.Beta;

/// <summary>A lane to choose.</summary>
public sealed class UIGameSlotSelectDisplayItem : InfiniteScrollViewItem
{
    /// <summary>Shows the lane to everything below it.</summary>
    [Authored(Required = true)] public GameSlotContextHolder contextHolder;

    /// <summary>Fades the lane that is to move.</summary>
    [Authored(Required = true)] public CanvasGroup card;

    /// <summary>What the lane's party is worth where it may go, or else where it is.</summary>
    [Authored(Required = true)] public Label score;

    /// <summary>Stands before the score of a lane that stays; the word for one that goes elsewhere, where it is worth more or less than at home.</summary>
    [Authored(Required = true)] public SceneObject sign, there;

    /// <summary>What the lane earns while the player is away, now and where it may go.</summary>
    [Authored(Required = true)] public Label pay;

    /// <summary>Holds it, and marks the lane that should go or stay.</summary>
    [Authored(Required = true)] public SceneObject earnings, advice;

    /// <summary>Says which of both.</summary>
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
        // A party that only loses there is called away all the same.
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

    /// <summary>The formations that are looked for.</summary>
    [Authored(Required = true)] public FormationGroup group;

    public void Refresh(GameSlot slot)
    {
        group.TryFindFormation(slot.CharacterIds.Select(FormationViews.Find), out var formation);
        title.Owner.ActiveSelf = formation is { buffs.Length: > 0 };
        title.SetKey(FormationViews.TitleKeyOf(formation));
    }
}

namespace Stellan.Beta;

/// <summary>
/// Tells players on other pages what a lane's boss has paid, and whether its land is won with that boss. At home, the rewards visibly fly
/// to the purse instead.
/// </summary>
public sealed class UIFarVictory : Component, IPingReceiver
{
    /// <summary>The number of different rewards that fit into a note.</summary>
    private const int MostRewards = 2;

    /// <summary>The numbers of the lanes whose victories haven't been announced yet, and the rewards for them.</summary>
    private readonly SortedSet<int> _lanes = [];
    private readonly List<CurrencyExpression> _paid = [];
    private GameStageLevelClearedChangedEvent _firstVictory;

    protected override void OnCreate()
    {
        this.Listen<GameStageLevelClearedChangedEvent>(OnLevelCleared);
        this.Listen<GameSlotPlayEndedEvent>(OnPlayEnded);
    }

    /// <summary>Remembers the level that was won for the first time. This message comes before the one about the battle's end.</summary>
    private bool OnLevelCleared(GameStageLevelClearedChangedEvent e)
    {
        _firstVictory = e;
        return false;
    }

    private bool OnPlayEnded(GameSlotPlayEndedEvent e)
    {
        var first = _firstVictory;
        // Forgotten even if nothing is announced, because the party may beat the same boss again after a defeat.
        _firstVictory = default;
        int lane = SettingHub.I.GameSlot.GetTourNumber(e.GameSlotId);
        if (lane == 0 || Turn.Gift.IsHere || e is not { IsVictory: true, GameStageLevel: { BossVariantCount: > 0 } won }) return false;
        if (first != new GameStageLevelClearedChangedEvent(won.StageId, won.StageLevel)) return false;
        var paid = won.GetVictoryOnFirstRewards(true) ?? [];
        if (won.StageLevel == won.GetStage()!.Definition.LevelLimit)
        {
            UIMessageOverlay.Tell(() => (Localization.Get("Trial.LandWon", Localization.Get(won.NameKey)), Describe(paid)));
            return true;
        }
        if (_lanes.Count == 0) UIMessageOverlay.Tell(TellBosses);
        _lanes.Add(lane);
        _paid.AddRange(paid);
        return true;
    }

    /// <summary>Describes all victories that haven't been announced yet. Victories that happen while their note waits share it.</summary>
    private (string Title, string Text)? TellBosses()
    {
        var note = (Localization.Get(_lanes.Count > 1 ? "Trial.LanesWon" : "Trial.LaneWon", string.Join(", ", _lanes)), Describe(_paid));
        _lanes.Clear();
        _paid.Clear();
        return note;
    }

    private static string Describe(IEnumerable<CurrencyExpression> paid) => string.Join(", ", paid
        .GroupBy(static r => r.Currency).Take(MostRewards).Select(static r => $"+{r.Sum(static one => one.ValueFiltered)} {Localization.Get(r.Key.Definition.NameKey)}"));
}

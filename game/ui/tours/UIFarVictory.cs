namespace Stellan.Beta;

/// <summary>Says what a lane's boss has paid while the player is on another page, and that its land is won when he was the last: at home it flies to the purse before his eyes.</summary>
public sealed class UIFarVictory : Component, IPingReceiver
{
    /// <summary>So many kinds find room in a note.</summary>
    private const int MostRewards = 2;

    /// <summary>Where bosses fell of whom nothing has been told yet, and what they paid.</summary>
    private readonly SortedSet<int> _lanes = [];
    private readonly List<CurrencyExpression> _paid = [];
    private GameStageLevelClearedChangedEvent _firstVictory;

    protected override void OnCreate()
    {
        this.Listen<GameStageLevelClearedChangedEvent>(OnLevelCleared);
        this.Listen<GameSlotPlayEndedEvent>(OnPlayEnded);
    }

    /// <summary>Comes before the report of the battle.</summary>
    private bool OnLevelCleared(GameStageLevelClearedChangedEvent e)
    {
        _firstVictory = e;
        return false;
    }

    private bool OnPlayEnded(GameSlotPlayEndedEvent e)
    {
        int lane = SettingHub.I.GameSlot.GetTourNumber(e.GameSlotId);
        if (lane == 0 || Turn.Gift.IsHere || e is not { IsVictory: true, GameStageLevel: { BossVariantCount: > 0 } won }) return false;
        if (_firstVictory != new GameStageLevelClearedChangedEvent(won.StageId, won.StageLevel)) return false;
        _firstVictory = default;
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

    /// <summary>Those who fell while their note waited share it.</summary>
    private (string Title, string Text)? TellBosses()
    {
        var note = (Localization.Get(_lanes.Count > 1 ? "Trial.LanesWon" : "Trial.LaneWon", string.Join(", ", _lanes)), Describe(_paid));
        _lanes.Clear();
        _paid.Clear();
        return note;
    }

    private static string Describe(IEnumerable<CurrencyExpression> paid) => string.Join(", ", paid.GroupBy(static r => r.Currency).Take(MostRewards).Select(static r => $"+{r.Sum(static one => one.ValueFiltered)} {Localization.Get(r.Key.Definition.NameKey)}"));
}

namespace Stellan.Beta;

/// <summary>Says what a lane's boss has paid while the player is on another page, and that its land is won when he was the last: at home it flies to the purse before his eyes.</summary>
public sealed class UIFarVictory : Component, IPingReceiver
{
    /// <summary>So many kinds find room in a note.</summary>
    private const int MostRewards = 2;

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
        var paid = (won.GetVictoryOnFirstRewards(true) ?? []).Take(MostRewards).Select(static r => $"+{r.ValueFiltered} {Localization.Get(r.Currency.Definition.NameKey)}");
        string text = string.Join(", ", paid);
        string title = won.StageLevel == won.GetStage()!.Definition.LevelLimit ? Localization.Get("Trial.LandWon", Localization.Get(won.NameKey)) : Localization.Get("Trial.LaneWon", lane);
        Floor.Ask(Turn.Note, () =>
        {
            UIMessageOverlay.ShowMessage(MessageType.Guide, title, text);
            return null;
        });
        return true;
    }
}

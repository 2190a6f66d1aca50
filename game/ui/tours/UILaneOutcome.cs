namespace Stellan.Beta;

/// <summary>What a lane's trial came to: what was won flies to the purse; a lost one leaves a note of how much was missing, which goes by itself.</summary>
public sealed class UILaneOutcome : Component, IPingReceiver
{
    private const float SecondsShown = 9;
    private const double SecondsOfVictory = 1.8;

    private static double _celebratesUntil;

    /// <summary>The lane.</summary>
    [Authored(Required = true)] public GameSlotContextHolder? contextHolder;

    /// <summary>The note itself.</summary>
    [Authored(Required = true)] public SceneObject? note;

    /// <summary>Its heading and what was left of the boss.</summary>
    [Authored(Required = true)] public Label? title, life;

    private GameStageLevelClearedChangedEvent _firstVictory;
    private float _secondsLeft;

    static UILaneOutcome() => World.Resetting += static () => _celebratesUntil = 0;

    /// <summary>A victory is being seen at home, and what it brings: nobody speaks over it.</summary>
    public static bool IsCelebrating => Clock.Seconds < _celebratesUntil && UIToursWindow.IsValid;

    public void Hide() => note!.ActiveSelf = false;

    protected override void OnEnable()
    {
        Hide();
        PingSystem.Listen<GameStageLevelClearedChangedEvent>(this, OnLevelCleared);
        PingSystem.Listen<GameSlotPlayEndedEvent>(this, OnPlayEnded);
    }

    protected override void OnDisable()
    {
        PingSystem.Unlisten<GameStageLevelClearedChangedEvent>(this, OnLevelCleared);
        PingSystem.Unlisten<GameSlotPlayEndedEvent>(this, OnPlayEnded);
    }

    protected override void OnFrame()
    {
        if (note!.ActiveSelf && (_secondsLeft -= Clock.Delta) <= 0) Hide();
    }

    /// <summary>Comes before the report of the battle.</summary>
    private bool OnLevelCleared(GameStageLevelClearedChangedEvent e)
    {
        _firstVictory = e;
        return false;
    }

    private bool OnPlayEnded(GameSlotPlayEndedEvent e)
    {
        if (contextHolder!.GameSlot is not { Manager: { } battle } slot || slot.Id != e.GameSlotId) return false;
        Hide();
        if (e.GameStageLevel is not { BossVariantCount: > 0 } trial) return false;
        if (e.IsVictory) Celebrate(trial);
        else ShowNote(battle);
        return true;
    }

    /// <summary>A card that is scrolled away lets nothing fly, nor does a boss who was beaten before: he pays no more than anybody.</summary>
    private void Celebrate(GameStageLevel trial)
    {
        if (_firstVictory != new GameStageLevelClearedChangedEvent(trial.StageId, trial.StageLevel)) return;
        _firstVictory = default;
        var place = ((RectShape)Transform).WorldRect.Centre;
        if (Owner.GetAbove<ScrollView>() is { } list && !((RectShape)list.Transform).WorldRect.Contains(place)) return;
        _celebratesUntil = Clock.Seconds + SecondsOfVictory;
        UIPurseFlight.Begin(new Vector3(place, 0), (trial.GetVictoryOnFirstRewards(false) ?? []).Select(static r => r.Currency.Definition));
    }

    private void ShowNote(Corvane.Halcyte.GameModes.GameMode battle)
    {
        TrialRemains.Tell(battle, title!, life!);
        _secondsLeft = SecondsShown;
        note!.ActiveSelf = true;
    }
}

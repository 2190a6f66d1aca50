using Corvane.Halcyte.GameModes;

namespace Stellan.Beta;

/// <summary>
/// Shows the outcome of a lane's battle. Rewards fly to the purse. After a lost trial, a note in the card's header says for a while how
/// much was missing.
/// </summary>
public sealed class UILaneOutcome : Component, IPingReceiver
{
    private const float SecondsShown = 9;
    private const double SecondsOfVictory = 1.8;

    /// <summary>Time in seconds that the player has to look at the beaten party. After that, other messages no longer wait.</summary>
    private const double SecondsToAnswer = 20;

    /// <summary>Provides the lane.</summary>
    [Authored(Required = true)] public GameSlotContextHolder contextHolder;

    /// <summary>The note about the defeat, and the header that it replaces.</summary>
    [Authored(Required = true)] public SceneObject note, header;

    /// <summary>Show the note's title, and how much health the boss had left.</summary>
    [Authored(Required = true)] public Label title, life;

    /// <summary>Show the party's score, and the recommended one.</summary>
    [Authored(Required = true)] public Label score, advised;

    /// <summary>Says how many heroes are weak against the boss's element.</summary>
    [Authored(Required = true)] public Label element;

    private GameStageLevelClearedChangedEvent _firstVictory;
    private float _secondsLeft;

    public void Hide() => SetNote(false);

    protected override void OnEnable()
    {
        Hide();
        this.Listen<GameStageLevelClearedChangedEvent>(OnLevelCleared);
        this.Listen<GameSlotPlayEndedEvent>(OnPlayEnded);
        this.Listen<GameSlotStateChanged>(OnStateChanged);
        this.Listen<GameSlotPlayStartedEvent>(OnPlayStarted);
    }

    protected override void OnFrame()
    {
        if (!note.ActiveSelf || (_secondsLeft -= Clock.Delta) > 0) return;
        Hide();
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
        // Forgotten even if another lane has won, because this lane may win the same level again after the two have changed places.
        _firstVictory = default;
        if (!e.IsVictory || contextHolder.GameSlot?.Id != e.GameSlotId) return false;
        Hide();
        var won = e.GameStageLevel!;
        if (first == new GameStageLevelClearedChangedEvent(won.StageId, won.StageLevel)) Celebrate(won);
        return true;
    }

    /// <summary>Shows the note as soon as the defeat is visible, long before the battle ends.</summary>
    private bool OnStateChanged(GameSlotStateChanged e)
    {
        if (contextHolder.GameSlot is not { Manager: MarchingMode { StageLevel: { BossVariantCount: > 0 } trial } battle } slot || slot.Id != e.GameSlotId) return false;
        // In a land that is completely won, a defeat costs nothing, and the note would cover the button that leads to the guardian.
        if (e.GameSlotStateId != battle.StateIds.Defeat || contextHolder.Context!.Progress.IsLandDone) return false;
        ShowNote(battle, trial);
        return true;
    }

    /// <summary>Hides the note when the next try at the boss begins, because the player wants to watch that instead.</summary>
    private bool OnPlayStarted(GameSlotPlayStartedEvent e)
    {
        if (contextHolder.GameSlot is { Manager.StageLevel.BossVariantCount: > 0 } slot && slot.Id == e.GameSlotId) _secondsLeft = 0;
        return false;
    }

    /// <summary>
    /// Lets the rewards of a first victory fly to the purse. Nothing flies if the card is scrolled out of view or covered by another page.
    /// For an ordinary level, only a single gem flies, which shows where gems come from.
    /// </summary>
    private void Celebrate(GameStageLevel won)
    {
        var place = ((RectShape)Transform).WorldRect.Centre;
        if (Owner.GetAbove<ScrollView>() is { } list && !((RectShape)list.Transform).WorldRect.Contains(place)) return;
        bool isTrial = won.BossVariantCount > 0;
        if (isTrial) Floor.Take(Turn.Victory, this, SecondsOfVictory);
        if (ProjectManager.I.UI.TargetEscape is not (null or UIToursWindow or UIGuideOverlay)) return;
        var rewards = (won.GetVictoryOnFirstRewards(false) ?? []).Select(static r => r.Currency.Definition);
        if (isTrial) UIPurseFlight.Begin(new Vector3(place, 0), rewards);
        // Gold already flies out of each defeated foe.
        else UIPurseFlight.Begin(new Vector3(place, 0), rewards.Where(c => won.killRewards?.Any(r => r.Currency == c) != true), 1);
    }

    private void ShowNote(MarchingMode battle, GameStageLevel trial)
    {
        var progress = contextHolder.Context!.Progress;
        int own = progress.ScoreAt(trial), burnt = progress.CountBurnt(trial);
        TrialRemains.Tell(battle, title, life, "Trial.LifeLeft.Short");
        element.Owner.ActiveSelf = burnt > 0;
        if (burnt > 0) element.Text = Localization.Get("Tours.Lost.Element", Localization.Get(trial.Element!.NameKey), burnt);
        score.Colour = ScoreOutlook.ColourOf(own, trial.RecommendedBattleScore);
        score.Text = $"{own:N0}";
        advised.Text = $"{trial.RecommendedBattleScore:N0}";
        _secondsLeft = SecondsShown;
        SetNote(true);
        KeepFloor();
    }

    /// <summary>
    /// Keeps other messages and guides away from the note for a while, because the player should look at the party first.
    /// </summary>
    private void KeepFloor()
    {
        double end = Clock.Seconds + SecondsToAnswer;
        Floor.Take(Turn.Fight, () => Exists && Owner.IsActive && Clock.Seconds < end && (note.ActiveSelf || contextHolder.Context?.Progress.IsBossLost == true));
    }

    private void SetNote(bool value)
    {
        (note.ActiveSelf, header.ActiveSelf) = (value, !value);
        Meaning.Set(header.Parent!, value);
    }
}

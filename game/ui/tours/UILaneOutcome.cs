using Corvane.Halcyte.GameModes;

namespace Stellan.Beta;

/// <summary>What a lane's trial came to: what was won flies to the purse; a lost one says for a while in the card's header how much was missing.</summary>
public sealed class UILaneOutcome : Component, IPingReceiver
{
    private const float SecondsShown = 9;
    private const double SecondsOfVictory = 1.8;

    /// <summary>Whoever hasn't looked at the beaten party by then does something else first.</summary>
    private const double SecondsToAnswer = 20;

    /// <summary>The lane whose trials it tells of.</summary>
    [Authored(Required = true)] public GameSlotContextHolder contextHolder;

    /// <summary>The note, and what else stands in its place.</summary>
    [Authored(Required = true)] public SceneObject note, header;

    /// <summary>Its heading and what was left of the boss.</summary>
    [Authored(Required = true)] public Label title, life;

    /// <summary>The party's score, and what was advised.</summary>
    [Authored(Required = true)] public Label score, advised;

    /// <summary>Says which element burnt the party.</summary>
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
        Pointer.IgnoreLate(Owner);
    }

    /// <summary>Comes before the report of the battle.</summary>
    private bool OnLevelCleared(GameStageLevelClearedChangedEvent e)
    {
        _firstVictory = e;
        return false;
    }

    private bool OnPlayEnded(GameSlotPlayEndedEvent e)
    {
        if (!e.IsVictory || contextHolder.GameSlot?.Id != e.GameSlotId) return false;
        Hide();
        Celebrate(e.GameStageLevel!);
        return true;
    }

    /// <summary>A defeat is told as soon as it is seen, long before its battle has ended.</summary>
    private bool OnStateChanged(GameSlotStateChanged e)
    {
        if (contextHolder.GameSlot is not { Manager: MarchingMode { StageLevel: { BossVariantCount: > 0 } trial } battle } slot || slot.Id != e.GameSlotId) return false;
        // Where all is won a defeat costs nothing, and the note would hide the way to the guardian.
        if (e.GameSlotStateId != battle.StateIds.Defeat || contextHolder.Context!.Progress.IsLandDone) return false;
        ShowNote(battle, trial);
        return true;
    }

    /// <summary>The next try at a boss is no time to read about the last one.</summary>
    private bool OnPlayStarted(GameSlotPlayStartedEvent e)
    {
        if (contextHolder.GameSlot is { Manager.StageLevel.BossVariantCount: > 0 } slot && slot.Id == e.GameSlotId) _secondsLeft = 0;
        return false;
    }

    /// <summary>
    /// A card that is scrolled away or lies below another page lets nothing fly, nor does a boss who was beaten before: he pays no more than anybody.
    /// Of a usual level a single gem flies: it says where gems come from.
    /// </summary>
    private void Celebrate(GameStageLevel won)
    {
        if (_firstVictory != new GameStageLevelClearedChangedEvent(won.StageId, won.StageLevel)) return;
        _firstVictory = default;
        var place = ((RectShape)Transform).WorldRect.Centre;
        if (Owner.GetAbove<ScrollView>() is { } list && !((RectShape)list.Transform).WorldRect.Contains(place)) return;
        bool isTrial = won.BossVariantCount > 0;
        if (isTrial) Floor.Take(Turn.Victory, this, SecondsOfVictory);
        if (ProjectManager.I.UI.TargetEscape is not (null or UIToursWindow or UIGuideOverlay)) return;
        var rewards = (won.GetVictoryOnFirstRewards(false) ?? []).Select(static r => r.Currency.Definition);
        if (isTrial) UIPurseFlight.Begin(new Vector3(place, 0), rewards);
        // Gold hops out of whoever falls.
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
        Pointer.IgnoreLate(Owner);
        KeepFloor();
    }

    /// <summary>The party is what the player is asked for next: nobody speaks over the note, or leads elsewhere before that.</summary>
    private void KeepFloor()
    {
        double end = Clock.Seconds + SecondsToAnswer;
        Floor.Take(Turn.Fight, () => Exists && Owner.IsActive && Clock.Seconds < end && (note.ActiveSelf || contextHolder.Context?.Progress.IsBossLost == true));
    }

    private void SetNote(bool value) => (note.ActiveSelf, header.ActiveSelf) = (value, !value);
}

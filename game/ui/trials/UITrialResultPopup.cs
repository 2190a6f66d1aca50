namespace Stellan.Beta;

/// <summary>The parameters of a trial's result. The trial waits behind it to be removed.</summary>
public readonly record struct UITrialResultRegistry(SceneObject Prefab, IReadOnlyList<CurrencyExpression>? Rewards, UITrialPopup? Trial = null) : IUICanvasRegistry;

/// <summary>Shows what a trial has brought. After a while, it closes by itself, together with the trial.</summary>
public sealed class UITrialResultPopup : AbstractUIPopupCanvas<UITrialResultPopup, UITrialResultRegistry>
{
    /// <summary>
    /// Time, in real seconds, for which clicks are ignored when the popup closes by itself, because the trial behind it has to fade first.
    /// </summary>
    private const double SecondsToSeeBelow = 1.8;

    /// <summary>Show one reward each. Those that aren't needed are hidden.</summary>
    [Authored] public CurrencyContextHolder[] contextHolders = [];

    /// <summary>Shows the time that is left until the popup closes by itself.</summary>
    [Authored] public ProgressBar? timerSlider;

    /// <summary>After a defeat, show a word about it and how much health the last foes had left.</summary>
    [Authored] public Label? title, remains;

    /// <summary>Shown if the trial pays for damage and the player has dealt more than ever before.</summary>
    [Authored] public SceneObject? newBest;

    /// <summary>Shows this damage.</summary>
    [Authored] public Label? bestDamage;

    private float _timer = -1, _timerMax;
    private double _touchedAt;

    /// <summary>Dispose requests don't close the result, because the trial behind it would wait forever.</summary>
    public override bool IsEventDisposable => false;

    /// <summary>Whether the popup is counting down to close by itself.</summary>
    public bool IsTimerActive { get; private set; }

    public float Timer
    {
        get => _timer;
        private set
        {
            _timer = value;
            if (timerSlider != null) timerSlider.Value = value;
        }
    }

    public float TimerMax
    {
        get => _timerMax;
        private set
        {
            _timerMax = value;
            if (timerSlider != null) timerSlider.Max = value;
        }
    }

    public override void OnExitClick()
    {
        if (!IsActive) return;
        foreach (var holder in contextHolders)
            if (holder is { Owner.IsActive: true, Definition: { } won }) UIPurseFlight.Begin(holder.Transform.WorldPosition, [won]);
        IsActive = false;
        Registry.Trial?.CleanUp();
    }

    /// <summary>Closes the result and shows what makes the party stronger.</summary>
    public void OpenHelp()
    {
        if (!IsActive) return;
        var battle = Registry.Trial?.GameSlot?.Manager;
        var (lost, wasClose, wasLate) = (Registry.Trial?.StageLevel, TrialRemains.IsNear(battle), TrialRemains.IsLate(battle));
        OnExitClick();
        SettingHub.I.UI.OpenDefeatHelpPopup(lost, wasClose, wasLate);
    }

    protected override void ConstructPopup() => launchAction += () =>
    {
        contextHolders.Set(Registry.Rewards);
        if (title != null && remains != null) TrialRemains.Tell(Registry.Trial?.GameSlot?.Manager, title, remains);
        if (newBest != null && bestDamage != null)
        {
            long damage = Registry.Trial?.Owner.GetBelow<GoldHaul>()?.NewBest ?? 0;
            newBest.ActiveSelf = damage > 0;
            bestDamage.Text = $"{damage:N0}";
        }
        float duration = SettingHub.I.GameStage.trialResultDuration;
        if (duration > 0) Timer = TimerMax = duration;
        SetTimerActive(duration > 0);
        _touchedAt = InputQueue.TouchedAt;
        ComeByItself();
    };

    protected override void OnFrame()
    {
        if (!IsActive || !IsTimerActive) return;
        if (UIDialogueOverlay.I is { IsActive: true })
        {
            // The player has to read a dialogue first, so the result waits to be closed by hand.
            SetTimerActive(false);
            return;
        }
        Timer -= Clock.Delta;
        // A player who reads, or is about to click a button, moves the pointer. Each movement starts the countdown again.
        if (_touchedAt != InputQueue.TouchedAt) (_touchedAt, Timer) = (InputQueue.TouchedAt, TimerMax);
        if (Timer <= 0) CloseByItself(SecondsToSeeBelow);
    }

    private void SetTimerActive(bool value)
    {
        IsTimerActive = value;
        if (timerSlider != null) timerSlider.Owner.ActiveSelf = value;
    }
}

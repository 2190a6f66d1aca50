namespace Stellan.Beta;

/// <summary>Behind the result its trial waits to be put away.</summary>
public readonly record struct UITrialResultRegistry(SceneObject Prefab, IReadOnlyList<CurrencyExpression>? Rewards, UITrialPopup? Trial = null) : IUICanvasRegistry;

/// <summary>What a trial has brought. It closes by itself after a while, and the trial with it.</summary>
public sealed class UITrialResultPopup : AbstractUIPopupCanvas<UITrialResultPopup, UITrialResultRegistry>
{
    /// <summary>The trial behind it fades first.</summary>
    private const double SecondsToSeeBelow = 1.8;

    /// <summary>One a reward; those that are left over hide.</summary>
    [Authored] public CurrencyContextHolder[] contextHolders = [];

    /// <summary>Shows the seconds that are left.</summary>
    [Authored] public ProgressBar? timerSlider;

    /// <summary>After a defeat: a word about it, and how much life the last foes had left.</summary>
    [Authored] public Label? title, remains;

    /// <summary>Shown where damage pays and the player has done more than ever.</summary>
    [Authored] public SceneObject? newBest;

    /// <summary>Says in there how much.</summary>
    [Authored] public Label? bestDamage;

    private float _timer = -1, _timerMax;
    private double _touchedAt;

    /// <summary>The trial behind it would wait for ever.</summary>
    public override bool IsEventDisposable => false;

    /// <summary>Counting down to close by itself.</summary>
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

    /// <summary>Closes it and shows what makes the party stronger.</summary>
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
            // Whoever reads closes it by hand.
            SetTimerActive(false);
            return;
        }
        Timer -= Clock.Delta;
        // Whoever reads, or is on his way to a button, moves the pointer: it stays as long as he does.
        if (_touchedAt != InputQueue.TouchedAt) (_touchedAt, Timer) = (InputQueue.TouchedAt, TimerMax);
        if (Timer <= 0) CloseByItself(SecondsToSeeBelow);
    }

    private void SetTimerActive(bool value)
    {
        IsTimerActive = value;
        if (timerSlider != null) timerSlider.Owner.ActiveSelf = value;
    }
}

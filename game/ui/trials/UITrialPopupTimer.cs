namespace Stellan.Beta;

/// <summary>Shows the time that a battle has left, in minutes and seconds. The time itself is kept by the battle's slot.</summary>
public sealed class UITrialPopupTimer : Component
{
    /// <summary>Shows the time. Left out if only a bar shows it.</summary>
    [Authored] public Label? valueText;

    /// <summary>Raised when a battle is about to start.</summary>
    [Authored] public BindableEvent onReadyEvent { get; } = new();

    /// <summary>Raised when the battle has begun and its time runs.</summary>
    [Authored] public BindableEvent onLiveEvent { get; } = new();

    /// <summary>Raised when little time is left.</summary>
    [Authored] public BindableEvent onHurryEvent { get; } = new();

    /// <summary>Raised when the time is up and the battle is lost.</summary>
    [Authored] public BindableEvent onRingEvent { get; } = new();

    /// <summary>Raised when the battle has ended before its time is up.</summary>
    [Authored] public BindableEvent onSnoozeEvent { get; } = new();

    /// <summary>Raised when the timer has rung long enough.</summary>
    [Authored] public BindableEvent onSleepEvent { get; } = new();

    /// <summary>Remaining time, in seconds, that counts as little.</summary>
    [Authored] public float warningTime = 10;

    /// <summary>Time, in seconds, for which the timer rings.</summary>
    [Authored] public float sleepInterval = 1;

    private (int Minutes, int Seconds) _shown = (-1, -1);

    public GameStage? Stage { get; private set; }

    public GameStageLevel? StageLevel { get; private set; }

    public TimerStateMachine? StateMachine { get; private set; }

    public bool HasStageLevel => StageLevel != null;

    public bool HasSlot => StageLevel != null && Stage is { HasSlot: true };

    public bool IsPlaying => HasSlot && StageLevel!.IsPlaying() > 0;

    public void SetTimer(GameStageLevel? newStageLevel)
    {
        StageLevel = newStageLevel;
        Stage = newStageLevel?.GetStage();
        StateMachine ??= new TimerStateMachine(this);
        StateMachine.SetState(TimerStartState.StateId);
    }

    public void StopTimer()
    {
        if (IsPlaying) StateMachine!.SetState(TimerSnoozeState.StateId);
        StageLevel = null;
    }

    protected override void OnFrame()
    {
        if (IsPlaying) StateMachine!.Update();
    }

    internal void Show(float seconds)
    {
        var time = TimeSpan.FromMilliseconds(Math.Round(seconds * 1000.0));
        var shown = (time.Minutes, time.Seconds);
        if (shown == _shown || valueText == null) return;
        _shown = shown;
        valueText.Text = string.Format(CultureInfo.InvariantCulture, "{0:D2}:{1:D2}", time.Minutes, time.Seconds);
    }
}

/// <summary>Shows the time that a battle has left as a bar.</summary>
public sealed class UITrialPopupTimerSlider : Component
{
    /// <summary>Full at the beginning, and empty when the time is up.</summary>
    [Authored(Required = true)] public ProgressBar slider;

    /// <summary>The timer whose time is shown.</summary>
    [Authored(Required = true)] public UITrialPopupTimer timer;

    protected override void OnEnable() => slider.Value = 1;

    protected override void OnFrame()
    {
        if (timer.IsPlaying && timer.Stage!.Slot is { TimeLimit: not 0 } slot) slider.Value = slot.TimeRemaining / slot.TimeLimit;
    }
}

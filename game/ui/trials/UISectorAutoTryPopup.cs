namespace Stellan.Beta;

public readonly record struct UISectorAutoTryRegistry(SceneObject Prefab, IAutoTrialble target) : IUICanvasRegistry;

/// <summary>
/// Fights the levels of a place automatically. After each victory, it counts down and starts the next trial. It ends after a defeat, when
/// no level or no fee is left, or when the player stops it.
/// </summary>
public sealed class UISectorAutoTryPopup : AbstractUIPopupCanvas<UISectorAutoTryPopup, UISectorAutoTryRegistry>
{
    /// <summary>Counts down to the next trial.</summary>
    [Authored(Required = true)] public UISectorAutoTryPopupSector sector;

    /// <summary>Shown while a trial is fought.</summary>
    [Authored(Required = true)] public UISectorAutoTryPopupTrial trial;

    private string _slotId = "";
    private GameStageLevel? _fought;

    static UISectorAutoTryPopup() => World.Resetting += static () => IsValid = false;

    /// <summary>Whether a place is being fought automatically.</summary>
    public static bool IsValid { get; private set; }

    /// <summary>Dispose requests don't close the popup, because nothing would continue after the current trial.</summary>
    public override bool IsEventDisposable => false;

    public IAutoTrialble SectorDisplay => Registry.target;

    /// <summary>Starts the next trial, unless the level's rules exclude the party.</summary>
    public void ProceedSector()
    {
        if (!IsActive || !sector.IsCounting) return;
        var level = SectorDisplay.GameStageLevel;
        var loadout = ProjectManager.I.GameSlot.GetLoadout(level);
        sector.Leave();
        if (TrialEntrance.FindFault(loadout, level) is { } fault)
        {
            UIMessageOverlay.ShowRefusal(fault);
            Stop();
            return;
        }
        SettingHub.I.UI.OpenTrialPopup(level, loadout);
    }

    /// <summary>Closes the result after the player has had time to see it.</summary>
    public void ProceedTrial()
    {
        World.Find<UITrialResultPopup>()?.OnExitClick();
        trial.Leave();
    }

    public void Stop()
    {
        SectorDisplay.ToggleAutoStart(false);
        IsActive = false;
    }

    /// <summary>Asks whether to stop.</summary>
    public override void OnExitClick()
    {
        if (!IsActive) return;
        var settings = SettingHub.I.GameStage;
        SettingHub.I.UI.OpenConfirmPopup(Localization.Get(settings.sectorAutoTryStopTitleKey), Localization.Get(settings.sectorAutoTryStopMessageKey), Stop, null, false, "Answer.Rest", "Answer.GoOn");
    }

    protected override void ConstructPopup()
    {
        activateAction += () =>
        {
            IsValid = true;
            (sector.Owner.ActiveSelf, trial.Owner.ActiveSelf) = (false, false);
        };
        Listen<GameSlotPlayStartedEvent>(OnPlayStarted);
        Listen<GameSlotCleanUpCompleteEvent>(OnCleanUpComplete);
        deactivateAction += static () => IsValid = false;
    }

    private bool OnPlayStarted(GameSlotPlayStartedEvent message)
    {
        if (!IsActive || message.GameStageLevel is not { } level || !level.IsSameAs(SectorDisplay.GameStageLevel)) return false;
        (_slotId, _fought) = (message.GameSlotId, level);
        trial.Begin();
        return true;
    }

    /// <summary>
    /// Goes on or stops after a trial. The screen already shows the next level by now, so the level that was fought tells whether there is
    /// another one.
    /// </summary>
    private bool OnCleanUpComplete(GameSlotCleanUpCompleteEvent message)
    {
        if (!IsActive || message.GameSlotId != _slotId || _fought is not { } fought) return false;
        _fought = null;
        if (trial.IsVictory && fought.StageLevel < fought.GetStage()!.Definition.LevelLimit && TrialEntrance.CanGoOn(SectorDisplay.GameStageLevel)) sector.Begin();
        else Stop();
        return true;
    }
}

/// <summary>
/// Counts down to the next trial. Its animator raises "Count" after each beat, for which "Normal Trigger" starts it again, and "Exit" after
/// "Exit Trigger".
/// </summary>
public sealed class UISectorAutoTryPopupSector : Component
{
    private const int FirstCount = 3;

    /// <summary>Plays the beats of the countdown.</summary>
    [Authored(Required = true)] public Animator animator;

    /// <summary>Names the next level.</summary>
    [Authored(Required = true)] public Label gameStageLevelNameText;

    /// <summary>Shows the number of beats that are left.</summary>
    [Authored(Required = true)] public Label counterText;

    /// <summary>Shows how much the player has of the currency for the fee.</summary>
    [Authored(Required = true)] public CurrencyContextHolder feeContextHolder;

    private int _counter;

    /// <summary>Whether the countdown is running, so that the next trial hasn't begun yet.</summary>
    public bool IsCounting { get; private set; }

    private UISectorAutoTryPopup Parent => Owner.GetAbove<UISectorAutoTryPopup>()!;

    /// <summary>Starts the next trial without waiting.</summary>
    public void Proceed() => Parent.ProceedSector();

    public void Begin()
    {
        var target = Parent.SectorDisplay;
        target.ToNextLevel();
        feeContextHolder.SetContext(target.GameStageLevel.GetEnteringCurrency());
        gameStageLevelNameText.Text = $"{Localization.Get(target.GameStageLevel.ProgressNameKey)} · {Localization.Get("Trial.Level", target.GameStageLevel.StageLevel + 1)}";
        IsCounting = true;
        Count(FirstCount);
        Owner.ActiveSelf = true;
    }

    public void Leave()
    {
        IsCounting = false;
        animator.SetTrigger("Exit Trigger");
    }

    public void AnimationEvent(string eventName)
    {
        if (eventName == "Exit") Owner.ActiveSelf = IsCounting;
        else if (eventName != "Count" || !IsCounting) return;
        else if (_counter == 0) Parent.ProceedSector();
        else
        {
            Count(_counter - 1);
            animator.SetTrigger("Normal Trigger");
        }
    }

    private void Count(int value)
    {
        _counter = value;
        counterText.Text = value.ToString(CultureInfo.InvariantCulture);
    }
}

/// <summary>
/// Shown while a trial is fought automatically. Closes the trial's result after a moment. Its animator raises "Exit" after "Exit Trigger".
/// </summary>
public sealed class UISectorAutoTryPopupTrial : Component, IPingReceiver
{
    private const double ResultSeconds = 2;

    /// <summary>Plays the closing of this part.</summary>
    [Authored(Required = true)] public Animator animator;

    /// <summary>Whether the last trial was won.</summary>
    public bool IsVictory { get; private set; }

    public void Begin()
    {
        // The player may have closed the previous result by hand, so its routine may still be waiting.
        StopRoutines();
        IsVictory = false;
        Owner.ActiveSelf = true;
    }

    public void Leave() => animator.SetTrigger("Exit Trigger");

    public void Proceed() => Owner.GetAbove<UISectorAutoTryPopup>()!.ProceedTrial();

    public void AnimationEvent(string eventName)
    {
        if (eventName == "Exit") Owner.ActiveSelf = false;
    }

    protected override void OnEnable() => this.Listen<UITrialResultPopupRequested>(OnResult);

    private bool OnResult(UITrialResultPopupRequested message)
    {
        IsVictory = message.isVictory;
        CallLater(Proceed, ResultSeconds);
        return true;
    }
}

namespace Stellan.Beta;

public readonly record struct UISectorAutoTryRegistry(SceneObject Prefab, IAutoTrialble target) : IUICanvasRegistry;

/// <summary>Climbs a place by itself: after each won trial it counts down and begins the next one, until one is lost, nothing is left to climb or to pay with, or the player stops it.</summary>
public sealed class UISectorAutoTryPopup : AbstractUIPopupCanvas<UISectorAutoTryPopup, UISectorAutoTryRegistry>
{
    /// <summary>Counts down to the next trial.</summary>
    [Authored(Required = true)] public UISectorAutoTryPopupSector sector;

    /// <summary>Shown while a trial is fought.</summary>
    [Authored(Required = true)] public UISectorAutoTryPopupTrial trial;

    private string _slotId = "";
    private GameStageLevel? _fought;

    static UISectorAutoTryPopup() => World.Resetting += static () => IsValid = false;

    /// <summary>A place is climbed by itself.</summary>
    public static bool IsValid { get; private set; }

    /// <summary>The trial below it would end with nobody to go on.</summary>
    public override bool IsEventDisposable => false;

    public IAutoTrialble SectorDisplay => Registry.target;

    /// <summary>Begins the next trial, unless the party doesn't fit there.</summary>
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

    /// <summary>The result was seen long enough.</summary>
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

    /// <summary>Stops, after a question.</summary>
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

    /// <summary>The screen shows the next level by now: the one that was fought tells whether there is any.</summary>
    private bool OnCleanUpComplete(GameSlotCleanUpCompleteEvent message)
    {
        if (!IsActive || message.GameSlotId != _slotId || _fought is not { } fought) return false;
        _fought = null;
        if (trial.IsVictory && fought.StageLevel < fought.GetStage()!.Definition.LevelLimit && TrialEntrance.CanGoOn(SectorDisplay.GameStageLevel)) sector.Begin();
        else Stop();
        return true;
    }
}

/// <summary>Counts down to the next trial: its animator raises "Count" after each beat, which "Normal Trigger" plays again, and "Exit" after "Exit Trigger".</summary>
public sealed class UISectorAutoTryPopupSector : Component
{
    private const int FirstCount = 3;

    /// <summary>Plays the beats.</summary>
    [Authored(Required = true)] public Animator animator;

    /// <summary>Where it goes next.</summary>
    [Authored(Required = true)] public Label gameStageLevelNameText;

    /// <summary>What is left to count.</summary>
    [Authored(Required = true)] public Label counterText;

    /// <summary>Shows what the player has of the fee.</summary>
    [Authored(Required = true)] public CurrencyContextHolder feeContextHolder;

    private int _counter;

    /// <summary>The next trial has not been begun.</summary>
    public bool IsCounting { get; private set; }

    private UISectorAutoTryPopup Parent => Owner.GetAbove<UISectorAutoTryPopup>()!;

    /// <summary>Goes on without waiting.</summary>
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

/// <summary>Shown while a trial is fought by itself; closes its result after a moment. "Exit Trigger" ends its animation with "Exit".</summary>
public sealed class UISectorAutoTryPopupTrial : Component, IPingReceiver
{
    private const double ResultSeconds = 2;

    /// <summary>Plays it out.</summary>
    [Authored(Required = true)] public Animator animator;

    /// <summary>The last trial was won.</summary>
    public bool IsVictory { get; private set; }

    public void Begin()
    {
        // The result of the trial before may have been closed by hand.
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

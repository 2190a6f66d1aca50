namespace Stellan.Beta;

public enum UIArenaPopupItemState
{
    None = 0,
    Playing = 1,
    Victory = 2,
    Defeat = 3,
}

/// <summary>One duel.</summary>
public sealed class UIArenaPopupItem : Component, IPingReceiver
{
    /// <summary>Counts the duel's time down.</summary>
    [Authored(Required = true)] public UITrialPopupTimer timer;

    /// <summary>Shows the lane to everything below it.</summary>
    [Authored(Required = true)] public GameSlotContextHolder contextHolder;

    /// <summary>The duel waits for its turn.</summary>
    [Authored] public BindableEvent onInitializeEvent { get; } = new();

    /// <summary>The duel begins: its parties stand there.</summary>
    [Authored] public BindableEvent onPlayEvent { get; } = new();

    /// <summary>The duel is won.</summary>
    [Authored] public BindableEvent onVictoryEvent { get; } = new();

    /// <summary>The duel is lost.</summary>
    [Authored] public BindableEvent onDefeatEvent { get; } = new();

    public UIArenaPopupItemState State { get; private set; }

    private PingSubscriptions Subscriptions => field ??= new(this);

    public void Initialize()
    {
        Subscriptions.Listen<GameSlotPlayEndedEvent>(OnPlayEnded);
        State = UIArenaPopupItemState.None;
        onInitializeEvent.Invoke();
    }

    public void Play()
    {
        if (State != UIArenaPopupItemState.None) return;
        State = UIArenaPopupItemState.Playing;
        timer.SetTimer(contextHolder.Context!.TargetStageLevel);
        contextHolder.GameSlot!.PlayInSight();
        StartRoutine(Open());
    }

    /// <summary>The session was given up: the duel counts as lost, also when it was won.</summary>
    public void Forfeit() => State = UIArenaPopupItemState.Defeat;

    public void OnPopupDisabled()
    {
        Subscriptions.End();
        State = UIArenaPopupItemState.None;
    }

    /// <summary>Until all who fight stand there, their lane shows nothing but sky.</summary>
    private IEnumerator<Wait?> Open()
    {
        yield return Wait.Until(() => contextHolder.GameSlot?.Manager is { IsPlaying: true });
        onPlayEvent.Invoke();
    }

    private bool OnPlayEnded(GameSlotPlayEndedEvent message)
    {
        if (message.GameSlotId != contextHolder.GameSlot?.Id) return false;
        if (timer.HasStageLevel) timer.StopTimer();
        // Its last blow had fallen when the session was given up.
        if (State == UIArenaPopupItemState.Defeat) return true;
        var popup = Owner.GetAbove<UIArenaPopup>()!;
        if (message.IsVictory)
        {
            State = UIArenaPopupItemState.Victory;
            onVictoryEvent.Invoke();
            popup.ReportSlotVictory(this);
        }
        else
        {
            State = UIArenaPopupItemState.Defeat;
            onDefeatEvent.Invoke();
            popup.ReportSlotDefeat(this);
        }
        return true;
    }
}

/// <summary>Passes on to a duel's door what happens to the duel.</summary>
public sealed class UIArenaPopupItemDoor : Component
{
    /// <summary>The duel waits for its turn.</summary>
    [Authored] public BindableEvent onInitializeEvent { get; } = new();

    /// <summary>The duel begins.</summary>
    [Authored] public BindableEvent onOpenEvent { get; } = new();

    /// <summary>The duel is won.</summary>
    [Authored] public BindableEvent onVictoryEvent { get; } = new();

    /// <summary>The duel is lost.</summary>
    [Authored] public BindableEvent onDefeatEvent { get; } = new();

    public void Initialize() => onInitializeEvent.Invoke();

    public void Open() => onOpenEvent.Invoke();

    public void Victory() => onVictoryEvent.Invoke();

    public void Defeat() => onDefeatEvent.Invoke();
}

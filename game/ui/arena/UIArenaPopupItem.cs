namespace Stellan.Beta;

public enum UIArenaPopupItemState
{
    None = 0,
    Playing = 1,
    Victory = 2,
    Defeat = 3,
}

/// <summary>One duel of a session.</summary>
public sealed class UIArenaPopupItem : Component, IPingReceiver
{
    /// <summary>Shows how much time the duel has left.</summary>
    [Authored(Required = true)] public UITrialPopupTimer timer;

    /// <summary>Provides the lane to everything below it.</summary>
    [Authored(Required = true)] public GameSlotContextHolder contextHolder;

    /// <summary>Raised when the duel waits for its turn.</summary>
    [Authored] public BindableEvent onInitializeEvent { get; } = new();

    /// <summary>Raised when the duel begins and its parties can be seen.</summary>
    [Authored] public BindableEvent onPlayEvent { get; } = new();

    /// <summary>Raised when the duel has been won.</summary>
    [Authored] public BindableEvent onVictoryEvent { get; } = new();

    /// <summary>Raised when the duel has been lost.</summary>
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

    /// <summary>Counts the duel as lost, even if it was won, because the player has given the session up.</summary>
    public void Forfeit() => State = UIArenaPopupItemState.Defeat;

    public void OnPopupDisabled()
    {
        Subscriptions.End();
        State = UIArenaPopupItemState.None;
    }

    /// <summary>Waits until all fighters are there. Until then, the lane shows nothing but sky.</summary>
    private IEnumerator<Wait?> Open()
    {
        yield return Wait.Until(() => contextHolder.GameSlot?.Manager is { IsPlaying: true });
        onPlayEvent.Invoke();
    }

    private bool OnPlayEnded(GameSlotPlayEndedEvent message)
    {
        if (message.GameSlotId != contextHolder.GameSlot?.Id) return false;
        if (timer.HasStageLevel) timer.StopTimer();
        // The duel ended after the player had given the session up.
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

/// <summary>Forwards what happens to a duel to the duel's door.</summary>
public sealed class UIArenaPopupItemDoor : Component
{
    /// <summary>Raised when the duel waits for its turn.</summary>
    [Authored] public BindableEvent onInitializeEvent { get; } = new();

    /// <summary>Raised when the duel begins.</summary>
    [Authored] public BindableEvent onOpenEvent { get; } = new();

    /// <summary>Raised when the duel has been won.</summary>
    [Authored] public BindableEvent onVictoryEvent { get; } = new();

    /// <summary>Raised when the duel has been lost.</summary>
    [Authored] public BindableEvent onDefeatEvent { get; } = new();

    public void Initialize() => onInitializeEvent.Invoke();

    public void Open() => onOpenEvent.Invoke();

    public void Victory() => onVictoryEvent.Invoke();

    public void Defeat() => onDefeatEvent.Invoke();
}

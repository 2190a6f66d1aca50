using Corvane.EngineTools.FiniteStateMachine;

namespace Corvane.Halcyte.GameModes;

/// <summary>What lanes and screens need to know of a battle's state.</summary>
public interface IGameModeState
{
    /// <summary>Whether the battle's time runs.</summary>
    bool IsTimerUpdatable { get; }

    /// <summary>Whether the battle can be stopped at once.</summary>
    bool IsInterruptible { get; }

    bool IsDone { get; }

    /// <summary>Called when a battle that can't be stopped at once is to be stopped.</summary>
    void OnStopInterrupted(Action canceledRoutine);
}

/// <summary>One state of a battle. Its sequences run first, one after the other; then it is updated each frame.</summary>
public abstract class GameModeState : StateMachine.State, IGameModeState
{
    private readonly Queue<ISequence> _sequences = new();
    private readonly Action _onTimeOut;
    private ISequence? _sequence;

    protected GameModeState(GameModeStateMachine modeAI)
    {
        ModeAI = modeAI;
        Id = GetType().Name;
        _onTimeOut = OnTimeOut;
    }

    public sealed override string Id { get; }
    public sealed override int Index => -1;

    public virtual bool IsTimerUpdatable => false;
    public virtual bool IsInterruptible => true;
    public virtual bool IsDone => false;

    protected GameModeStateMachine ModeAI { get; }
    protected GameSlot Slot => ModeAI.GenericMode.Slot;

    /// <summary>Part of the lane's picture that the fade covers (0 to 1).</summary>
    protected float Fade
    {
        get => Slot.Camera!.animator.Fade;
        set
        {
            Slot.Camera!.animator.Fade = value;
            PingSystem.Ping(Slot, new GameSlotSaveDataChangedEvent(Slot.Id));
        }
    }

    public sealed override void Enter()
    {
        Slot.Owner.Name = $"{Slot.Id} [{Id}]";
        OnEnter();
        // OnEnter may have changed the state.
        if (ModeAI.CurrentState != this) return;
        foreach (var sequence in BuildSequences()) _sequences.Enqueue(sequence);
    }

    public sealed override void Update()
    {
        if (_sequences.Count > 0 || _sequence is { } current && !current.IsDone()) StepSequence();
        else if (!IsTimerUpdatable || !ModeAI.UpdateTimer(_onTimeOut)) OnUpdate();
    }

    public sealed override void FixedUpdate()
    {
        if (IsTimerUpdatable) ModeAI.AddTimerDelta();
    }

    public sealed override void Exit()
    {
        _sequences.Clear();
        _sequence = null;
        OnExit();
    }

    public override void Dispose() { }

    public virtual void OnStopInterrupted(Action canceledRoutine) => throw new NotImplementedException($"{Id} is stopped at once");

    protected virtual IEnumerable<ISequence> BuildSequences() => [];
    protected virtual void OnEnter() { }
    protected virtual void OnUpdate() { }
    protected virtual void OnTimeOut() { }
    protected virtual void OnExit() { }

    /// <summary>Continues the fade. Returns true when the picture is covered completely.</summary>
    protected bool FadeOut()
    {
        float duration = ModeAI.GenericMode.stageDissolveDuration;
        Fade = duration <= 0 ? 1 : Fade + Clock.Delta * Slot.TimeScale / duration;
        return Fade >= 1;
    }

    private void StepSequence()
    {
        if (_sequence == null)
        {
            _sequence = _sequences.Dequeue();
            _sequence.Initialize();
        }
        if (_sequence.IsDone()) _sequence = null;
        else _sequence.Update();
    }
}

/// <summary>One step in a state's sequence.</summary>
public interface ISequence
{
    void Initialize();

    void Update();

    bool IsDone();
}

/// <summary>Runs an action, then waits until a condition holds or the given number of seconds has passed.</summary>
public sealed class Sequence(Action? initializer, Func<bool> validator, float mostSeconds = float.PositiveInfinity) : ISequence
{
    private float _passed;

    public void Initialize() => initializer?.Invoke();

    public void Update() => _passed += Clock.Delta;

    public bool IsDone() => _passed >= mostSeconds || validator();
}

/// <summary>Waits for a number of frames.</summary>
public sealed class YieldFrame(int duration) : ISequence
{
    private int _passed;

    public void Initialize() { }

    public void Update() => _passed++;

    public bool IsDone() => duration >= 1 && _passed >= duration;
}

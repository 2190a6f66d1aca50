namespace Corvane.EngineTools.FiniteStateMachine;

/// <summary>
/// Has several states, of which the current one is updated. States change the current state themselves, with <see cref="SetState"/>.
/// </summary>
public abstract class StateMachine
{
    private State[] _availableStates = [];

    public State? CurrentState { get; private set; }

    public IReadOnlyList<State> AvailableStates => _availableStates;

    public virtual void InitializeStates(IEnumerable<State> states) => _availableStates = [.. states];

    /// <summary>
    /// Leaves the current state and enters the one with the given id, even if it is the same one. An unknown id changes nothing.
    /// </summary>
    public virtual void SetState(string stateId)
    {
        foreach (var state in _availableStates)
        {
            if (state.Id != stateId) continue;
            CurrentState?.Exit();
            CurrentState = state;
            state.Enter();
        }
    }

    public void Update() => CurrentState?.Update();

    public void FixedUpdate() => CurrentState?.FixedUpdate();

    /// <summary>Clears the current state without calling its <see cref="State.Exit"/>.</summary>
    public virtual void Stop() => CurrentState = null;

    public virtual void Dispose()
    {
        CurrentState = null;
        foreach (var state in _availableStates) state.Dispose();
        _availableStates = [];
    }

    public abstract class State
    {
        public abstract string Id { get; }

        /// <summary>Index among the machine's states.</summary>
        public abstract int Index { get; }

        public abstract void Enter();

        public abstract void Update();

        public virtual void FixedUpdate() { }

        public abstract void Exit();

        public abstract void Dispose();
    }
}

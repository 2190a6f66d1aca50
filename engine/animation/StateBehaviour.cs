namespace Engine;

/// <summary>
/// Authored on a state. Every animator has its own copy, so fields may hold what happens in one run; assets that
/// they name are shared. Each state counts as a machine of its own, entered before the state and left after it.
/// </summary>
public abstract class StateBehaviour
{
    protected internal virtual void OnStateMachineEnter(Animator animator, int stateMachinePathHash) { }

    protected internal virtual void OnStateEnter(Animator animator, AnimationStateInfo state, int layer) { }

    /// <summary>At every step after the one in which the state began.</summary>
    protected internal virtual void OnStateUpdate(Animator animator, AnimationStateInfo state, int layer) { }

    /// <summary>Not called when the object is hidden.</summary>
    protected internal virtual void OnStateExit(Animator animator, AnimationStateInfo state, int layer) { }

    protected internal virtual void OnStateMachineExit(Animator animator, int stateMachinePathHash) { }

    internal StateBehaviour Copy() => (StateBehaviour)MemberwiseClone();
}

/// <summary>Where a layer stands. The hash is <see cref="Animator.HashOf"/> of the state's name, 0 where there is none.</summary>
public readonly record struct AnimationStateInfo(int NameHash, float Time, float Length, bool Loops)
{
    /// <summary>Part of the clip: 1 is its end. Looping clips count on.</summary>
    public float Time { get; } = Time;

    /// <summary>Seconds of the clip.</summary>
    public float Length { get; } = Length;

    public bool Is(string name) => NameHash == Animator.HashOf(name);
}

namespace Engine;

/// <summary>
/// Code that is authored on an animation state and called when the state begins, continues and ends. Every animator has its own copy, so
/// fields may hold data of one run; assets that they refer to are shared. Each state also counts as a state machine, entered before the
/// state and left after it.
/// </summary>
public abstract class StateBehaviour
{
    protected internal virtual void OnStateMachineEnter(Animator animator, int stateMachinePathHash) { }

    protected internal virtual void OnStateEnter(Animator animator, AnimationStateInfo state, int layer) { }

    /// <summary>Called at every step after the one in which the state began.</summary>
    protected internal virtual void OnStateUpdate(Animator animator, AnimationStateInfo state, int layer) { }

    /// <summary>Called when another state follows, but not when the object is hidden.</summary>
    protected internal virtual void OnStateExit(Animator animator, AnimationStateInfo state, int layer) { }

    protected internal virtual void OnStateMachineExit(Animator animator, int stateMachinePathHash) { }

    internal StateBehaviour Copy() => (StateBehaviour)MemberwiseClone();
}

/// <summary>
/// The current state of a layer. The hash is <see cref="Animator.HashOf"/> of the state's name, or 0 if there is no such layer.
/// </summary>
public readonly record struct AnimationStateInfo(int NameHash, float Time, float Length, bool Loops)
{
    /// <summary>Progress of the clip: 1 is its end. Looping clips continue to count.</summary>
    public float Time { get; } = Time;

    /// <summary>Length of the clip in seconds.</summary>
    public float Length { get; } = Length;

    public bool Is(string name) => NameHash == Animator.HashOf(name);
}

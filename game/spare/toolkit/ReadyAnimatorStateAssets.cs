namespace Corvane.EngineTools.AnimatorHelper;

/// <summary>Arguments of a callback from an animator's state.</summary>
public readonly record struct AnimatorStateCall(Animator Animator, AnimationStateInfo StateInfo, int LayerIndex);

/// <summary>Raises events when an animator's state begins, is updated and ends.</summary>
public sealed class ExecuteEventsAnimatorStateAsset : AbstractAnimatorStateAsset
{
    /// <summary>Whether to raise the events of the state's beginning.</summary>
    [Authored] public bool onEnter = true;

    /// <summary>Whether to raise the events of the state's updates.</summary>
    [Authored] public bool onUpdate = true;

    /// <summary>Whether to raise the events of the state's end.</summary>
    [Authored] public bool onExit = true;

    /// <summary>Raised when the state begins.</summary>
    [Authored] public BindableEvent onEnterEvent { get; } = new();

    /// <summary>Raised when the state begins, with the animator and its state.</summary>
    [Authored] public BindableEvent<AnimatorStateCall> onEnterFunction { get; } = new();

    /// <summary>Raised at each update of the state.</summary>
    [Authored] public BindableEvent onUpdateEvent { get; } = new();

    /// <summary>Raised at each update of the state, with the animator and its state.</summary>
    [Authored] public BindableEvent<AnimatorStateCall> onUpdateFunction { get; } = new();

    /// <summary>Raised when the state ends.</summary>
    [Authored] public BindableEvent onExitEvent { get; } = new();

    /// <summary>Raised when the state ends, with the animator and its state.</summary>
    [Authored] public BindableEvent<AnimatorStateCall> onExitFunction { get; } = new();

    protected override void OnStateEnterRoutine(Animator animator, AnimationStateInfo stateInfo, int layerIndex) =>
        Tell(onEnter, onEnterEvent, onEnterFunction, new AnimatorStateCall(animator, stateInfo, layerIndex));

    protected override void OnStateUpdateRoutine(Animator animator, AnimationStateInfo stateInfo, int layerIndex) =>
        Tell(onUpdate, onUpdateEvent, onUpdateFunction, new AnimatorStateCall(animator, stateInfo, layerIndex));

    protected override void OnStateExitRoutine(Animator animator, AnimationStateInfo stateInfo, int layerIndex) =>
        Tell(onExit, onExitEvent, onExitFunction, new AnimatorStateCall(animator, stateInfo, layerIndex));

    private static void Tell(bool isOn, BindableEvent plain, BindableEvent<AnimatorStateCall> withState, AnimatorStateCall call)
    {
        if (!isOn) return;
        plain.Invoke();
        withState.Invoke(call);
    }
}

/// <summary>Sets parameters of the animator when a state begins, is updated and ends.</summary>
public sealed class SetParamsAnimatorStateAsset : AbstractAnimatorStateAsset
{
    /// <summary>Whether to set parameters when the state begins.</summary>
    [Authored] public bool onEnter = true;

    /// <summary>Whether to set parameters at each update of the state.</summary>
    [Authored] public bool onUpdate = true;

    /// <summary>Whether to set parameters when the state ends.</summary>
    [Authored] public bool onExit = true;

    /// <summary>Parameters that are set when the state begins.</summary>
    [Authored] public AnimatorProperty[] onEnterProperties = [];

    /// <summary>Parameters that are set at each update of the state.</summary>
    [Authored] public AnimatorProperty[] onUpdateProperties = [];

    /// <summary>Parameters that are set when the state ends.</summary>
    [Authored] public AnimatorProperty[] onExitProperties = [];

    protected override void OnStateEnterRoutine(Animator animator, AnimationStateInfo stateInfo, int layerIndex) => SetAll(onEnter, animator, onEnterProperties);

    protected override void OnStateUpdateRoutine(Animator animator, AnimationStateInfo stateInfo, int layerIndex) => SetAll(onUpdate, animator, onUpdateProperties);

    protected override void OnStateExitRoutine(Animator animator, AnimationStateInfo stateInfo, int layerIndex) => SetAll(onExit, animator, onExitProperties);

    private static void SetAll(bool isOn, Animator animator, AnimatorProperty[] properties)
    {
        if (!isOn) return;
        foreach (var property in properties) animator.Set(property);
    }
}

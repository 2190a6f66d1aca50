namespace Corvane.EngineTools.AnimatorHelper;

/// <summary>One callback of an animator's state, for what is wired to it.</summary>
public readonly record struct AnimatorStateCall(Animator Animator, AnimationStateInfo StateInfo, int LayerIndex);

/// <summary>Calls what is wired to the state.</summary>
public sealed class ExecuteEventsAnimatorStateAsset : AbstractAnimatorStateAsset
{
    /// <summary>Calls when the state begins.</summary>
    [Authored] public bool onEnter = true;

    /// <summary>Calls at each step of the state.</summary>
    [Authored] public bool onUpdate = true;

    /// <summary>Calls when the state ends.</summary>
    [Authored] public bool onExit = true;

    /// <summary>The state begins.</summary>
    [Authored] public BindableEvent onEnterEvent { get; } = new();

    /// <summary>The state begins; tells whose.</summary>
    [Authored] public BindableEvent<AnimatorStateCall> onEnterFunction { get; } = new();

    /// <summary>A step of the state.</summary>
    [Authored] public BindableEvent onUpdateEvent { get; } = new();

    /// <summary>A step of the state; tells whose.</summary>
    [Authored] public BindableEvent<AnimatorStateCall> onUpdateFunction { get; } = new();

    /// <summary>The state ends.</summary>
    [Authored] public BindableEvent onExitEvent { get; } = new();

    /// <summary>The state ends; tells whose.</summary>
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

/// <summary>Sets parameters of the animator.</summary>
public sealed class SetParamsAnimatorStateAsset : AbstractAnimatorStateAsset
{
    /// <summary>Sets them when the state begins.</summary>
    [Authored] public bool onEnter = true;

    /// <summary>Sets them at each step of the state.</summary>
    [Authored] public bool onUpdate = true;

    /// <summary>Sets them when the state ends.</summary>
    [Authored] public bool onExit = true;

    /// <summary>Set when the state begins.</summary>
    [Authored] public AnimatorProperty[] onEnterProperties = [];

    /// <summary>Set at each step of the state.</summary>
    [Authored] public AnimatorProperty[] onUpdateProperties = [];

    /// <summary>Set when the state ends.</summary>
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

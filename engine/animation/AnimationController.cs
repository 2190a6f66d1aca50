namespace Engine;

/// <summary>
/// What happens to an animator's parameters when its object is hidden. Its states always restart when the object is shown again.
/// </summary>
public enum WhenHidden
{
    /// <summary>The parameters keep their values, so that a screen reappears in the state that they select.</summary>
    KeepParameters,

    /// <summary>The parameters return to their defaults, so that a reused fighter starts like a new one.</summary>
    ReturnToDefaults,
}

/// <summary>
/// A state machine for animations: states with their clips, and the transitions between them. Shared by all animators that refer to it.
/// </summary>
public sealed class AnimationController : Asset
{
    private AnimationGraph? _graph;

    /// <summary>
    /// Another controller whose parameters and layers this one uses instead of its own. Only the clock and the behaviour when hidden can
    /// differ.
    /// </summary>
    [Authored]
    public AnimationController? Base { get; set; }

    /// <summary>Whether the animations run on real time, and so continue while game time is paused.</summary>
    [Authored]
    public bool UsesRealTime { get; set; }

    /// <summary>Whether hiding the object keeps the parameters or sets them back.</summary>
    [Authored]
    public WhenHidden WhenHidden { get; set; }

    /// <summary>Values that code can set and that the conditions of transitions test.</summary>
    [Authored]
    public List<AnimationParameter> Parameters { get; set; } = [];

    /// <summary>State machines that run in parallel. Where two layers move the same value, the later layer wins.</summary>
    [Authored]
    public List<AnimationLayer> Layers { get; set; } = [];

    internal AnimationGraph Graph => _graph ??= Base?.Graph ?? new AnimationGraph(this);

    /// <summary>Prepares the graph at once, so that unknown names are reported when the file is read and not when a screen opens.</summary>
    protected internal override void OnLoaded() => _ = Graph;
}

public enum ParameterKind
{
    Bool,
    Int,
    Float,

    /// <summary>A bool that stays on until a transition uses it up.</summary>
    Trigger,
}

public sealed class AnimationParameter
{
    /// <summary>Name by which code and transitions refer to the parameter.</summary>
    [Authored(Required = true)]
    public string Name { get; set; } = "";

    /// <summary>Type of the value. A trigger is a bool that stays on until a transition uses it up.</summary>
    [Authored]
    public ParameterKind Kind { get; set; }

    /// <summary>Value at the start and after the animator is rebound; 1 switches a bool on.</summary>
    [Authored]
    public float Default { get; set; }

    /// <summary>Whether a bool that is switched on and off again between two animation steps still counts as on in the next step.</summary>
    [Authored]
    public bool IsLatched { get; set; }
}

public sealed class AnimationLayer
{
    /// <summary>States of the layer, which begins in the first one.</summary>
    [Authored]
    public List<AnimationState> States { get; set; } = [];

    /// <summary>
    /// Transitions that can leave any state. They can restart the current state only if a trigger is among their conditions.
    /// </summary>
    [Authored]
    public List<AnimationTransition> Transitions { get; set; } = [];
}

public sealed class AnimationState
{
    /// <summary>Name of the state, unique in its layer.</summary>
    [Authored(Required = true)]
    public string Name { get; set; } = "";

    /// <summary>
    /// Clip that plays while the state is current. Without a clip all values stay as authored, and the state counts as ended at once.
    /// </summary>
    [Authored]
    public AnimationClip? Clip { get; set; }

    /// <summary>How fast the clip runs; 2 is twice as fast.</summary>
    [Authored(Min = 0)]
    public float Speed { get; set; } = 1;

    /// <summary>Transitions to other states. The first one whose conditions hold is taken.</summary>
    [Authored]
    public List<AnimationTransition> Transitions { get; set; } = [];

    /// <summary>Code that is called when the state begins, continues and ends. Every animator has its own copies.</summary>
    [Authored]
    public List<StateBehaviour> Behaviours { get; set; } = [];
}

public sealed class AnimationTransition
{
    /// <summary>The name of the next state, in the same layer.</summary>
    [Authored(Required = true)]
    public string To { get; set; } = "";

    /// <summary>Conditions separated by commas, all of which must hold: "Is Live", "!Is Live", "Shield > 0".</summary>
    [Authored]
    public string When { get; set; } = "";

    /// <summary>Whether the transition waits for the end of the clip, or for the end of the current loop if the clip loops.</summary>
    [Authored]
    public bool AtEnd { get; set; }
}

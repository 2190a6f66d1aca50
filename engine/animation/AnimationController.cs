namespace Engine;

/// <summary>What hiding an animator's object does to its parameters. Its states always start anew at the next showing.</summary>
public enum WhenHidden
{
    /// <summary>A screen comes back in the state that its parameters ask for.</summary>
    KeepParameters,

    /// <summary>A pooled fighter comes back as if new.</summary>
    ReturnToDefaults,
}

/// <summary>States, what leads from one to the next, and what each moves. Shared by all animators that name it.</summary>
public sealed class AnimationController : Asset
{
    private AnimationGraph? _graph;

    /// <summary>Another controller whose parameters and layers this one takes over; only clock and hiding differ.</summary>
    [Authored]
    public AnimationController? Base { get; set; }

    /// <summary>Runs on real time: goes on while game time stands still.</summary>
    [Authored]
    public bool UsesRealTime { get; set; }

    /// <summary>Whether hiding the object keeps the parameters or sets them back.</summary>
    [Authored]
    public WhenHidden WhenHidden { get; set; }

    /// <summary>What code can set, and what transitions ask for.</summary>
    [Authored]
    public List<AnimationParameter> Parameters { get; set; } = [];

    /// <summary>Run side by side; where two move the same value, the later one wins.</summary>
    [Authored]
    public List<AnimationLayer> Layers { get; set; } = [];

    internal AnimationGraph Graph => _graph ??= Base?.Graph ?? new AnimationGraph(this);

    /// <summary>Names that lead nowhere are found now, not when a screen opens.</summary>
    protected internal override void OnLoaded() => _ = Graph;
}

public enum ParameterKind
{
    Bool,
    Int,
    Float,

    /// <summary>On until a transition uses it up.</summary>
    Trigger,
}

public sealed class AnimationParameter
{
    /// <summary>As code and transitions name it.</summary>
    [Authored(Required = true)]
    public string Name { get; set; } = "";

    /// <summary>What it can hold; a trigger is true until a transition has used it.</summary>
    [Authored]
    public ParameterKind Kind { get; set; }

    /// <summary>The value of a new or rebound animator; 1 switches a bool on.</summary>
    [Authored]
    public float Default { get; set; }

    /// <summary>A bool that was switched on and off again between two steps still counts as on in the next one.</summary>
    [Authored]
    public bool IsLatched { get; set; }
}

public sealed class AnimationLayer
{
    /// <summary>The first one is where the layer begins.</summary>
    [Authored]
    public List<AnimationState> States { get; set; } = [];

    /// <summary>These lead away from any state; the current state is only restarted by a trigger.</summary>
    [Authored]
    public List<AnimationTransition> Transitions { get; set; } = [];
}

public sealed class AnimationState
{
    /// <summary>Unique in its layer.</summary>
    [Authored(Required = true)]
    public string Name { get; set; } = "";

    /// <summary>What moves meanwhile. Without one everything rests as it was authored, and the state has ended at once.</summary>
    [Authored]
    public AnimationClip? Clip { get; set; }

    /// <summary>How fast the clip runs; 2 is twice as fast.</summary>
    [Authored(Min = 0)]
    public float Speed { get; set; } = 1;

    /// <summary>The first one whose conditions hold is taken.</summary>
    [Authored]
    public List<AnimationTransition> Transitions { get; set; } = [];

    /// <summary>Told when the state begins, goes on and ends. Every animator has copies of its own.</summary>
    [Authored]
    public List<StateBehaviour> Behaviours { get; set; } = [];
}

public sealed class AnimationTransition
{
    /// <summary>The name of the next state, in the same layer.</summary>
    [Authored(Required = true)]
    public string To { get; set; } = "";

    /// <summary>Conditions with commas between them, all needed: "Is Live", "!Is Live", "Shield > 0".</summary>
    [Authored]
    public string When { get; set; } = "";

    /// <summary>Waits for the end of the clip, or of its round when it loops.</summary>
    [Authored]
    public bool AtEnd { get; set; }
}

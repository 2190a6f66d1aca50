namespace Engine;

/// <summary>
/// Runs an <see cref="AnimationController"/> on its object, even when nothing is drawn. Parameters can be written at any time, also while
/// the object is hidden; names that the controller doesn't have are ignored.
/// </summary>
public sealed class Animator : Component
{
    private AnimationController? _controller;
    private AnimationGraph? _graph;
    private double[] _values = [];
    private ulong _latched;
    private AnimatorLayer[] _layers = [];
    private AnimatorPose? _pose;
    private float _speed = 1;
    private bool _isRestarting;

    /// <summary>State machine that this animator runs, shared by all animators that refer to it.</summary>
    [Authored]
    public AnimationController? Controller
    {
        get => _controller;
        set
        {
            if (_controller == value) return;
            (_controller, _graph) = (value, null);
            Restart();
        }
    }

    /// <summary>Playback speed of all clips; 0 pauses them.</summary>
    [Authored(Min = 0)]
    public float Speed
    {
        get => _speed;
        set => _speed = Math.Max(0, value);
    }

    /// <summary>
    /// Whether the animator runs on real time, and so continues while game time is paused, even if the controller doesn't ask for that.
    /// </summary>
    [Authored]
    public bool UsesRealTime { get; set; }

    public IReadOnlyList<AnimationParameter> Parameters => Graph?.Parameters ?? [];

    /// <summary>
    /// Number that changes whenever the states restart or stop, so that the code that raises a callback notices when the callback has
    /// caused that.
    /// </summary>
    internal int Run { get; private set; }

    /// <summary>The controller's graph; null without a controller. The first access creates the parameters and layers.</summary>
    private AnimationGraph? Graph
    {
        get
        {
            if (_graph != null || _controller == null) return _graph;
            _graph = _controller.Graph;
            _values = new double[_graph.Parameters.Length];
            _layers = Array.ConvertAll(_graph.Layers, l => new AnimatorLayer(this, l, Array.IndexOf(_graph.Layers, l)));
            ResetParameters();
            return _graph;
        }
    }

    /// <summary>
    /// Returns the hash that stands for a parameter's or state's name, the same in every run of the program; 0 for an empty name.
    /// </summary>
    public static int HashOf(string? name)
    {
        if (string.IsNullOrEmpty(name)) return 0;
        uint hash = 2166136261;
        foreach (char c in name) hash = (hash ^ c) * 16777619;
        return hash == 0 ? 1 : (int)hash;
    }

    public bool GetBool(string name) => Get(HashOf(name)) != 0;
    public bool GetBool(int hash) => Get(hash) != 0;
    public int GetInt(string name) => (int)Get(HashOf(name));
    public int GetInt(int hash) => (int)Get(hash);
    public float GetFloat(string name) => (float)Get(HashOf(name));
    public float GetFloat(int hash) => (float)Get(hash);

    public void SetBool(string name, bool value) => Set(HashOf(name), value ? 1 : 0);
    public void SetBool(int hash, bool value) => Set(hash, value ? 1 : 0);
    public void SetInt(string name, int value) => Set(HashOf(name), value);
    public void SetInt(int hash, int value) => Set(hash, value);
    public void SetFloat(string name, float value) => Set(HashOf(name), value);
    public void SetFloat(int hash, float value) => Set(hash, value);

    /// <summary>
    /// Sets a trigger, which stays on until a transition uses it up. If the object is hidden, the trigger takes effect when it is shown.
    /// </summary>
    public void SetTrigger(string name) => Set(HashOf(name), 1);
    public void SetTrigger(int hash) => Set(hash, 1);
    public void ResetTrigger(string name) => Set(HashOf(name), 0);
    public void ResetTrigger(int hash) => Set(hash, 0);

    /// <summary>
    /// Switches to the state at the next animation step, in the first layer that has it. A state that already plays continues undisturbed.
    /// Does nothing while the object is hidden.
    /// </summary>
    public void Play(string state) => Play(HashOf(state));

    public void Play(int stateHash)
    {
        if (Graph == null || !Owner.IsActive) return;
        foreach (var layer in _layers)
            if (layer.Play(stateHash)) return;
    }

    /// <summary>Starts the state at a point of its clip, from 0 (beginning) to 1 (end), even if the state already plays.</summary>
    public void Play(string state, int layer, float time = 0) => Play(HashOf(state), layer, time);

    public void Play(int stateHash, int layer, float time = 0)
    {
        if (Graph != null && Owner.IsActive && layer >= 0 && layer < _layers.Length) _layers[layer].Play(stateHash, time);
    }

    /// <summary>Returns the layer's current state, or an empty one if there is no such layer.</summary>
    public AnimationStateInfo GetState(int layer = 0) =>
        Graph != null && layer >= 0 && layer < _layers.Length ? _layers[layer].Info : default;

    /// <summary>
    /// Resets the parameters, the states and everything that clips have moved to their defaults, and looks up the moved objects again.
    /// </summary>
    public void Rebind()
    {
        if (Graph == null) return;
        ResetParameters();
        foreach (var layer in _layers) layer.Reset();
        Restart();
    }

    protected override void OnEnable() => Begin();

    protected override void OnAnimate()
    {
        float delta = UsesRealTime || _controller is { UsesRealTime: true } ? Clock.RealDelta : Clock.Delta;
        if (delta <= 0 || Graph == null) return;
        int run = Run;
        foreach (var layer in _layers)
        {
            layer.Step(delta * _speed);
            if (run != Run) return;
        }
        _latched = 0;
        _pose?.Apply();
    }

    protected override void OnDisable()
    {
        Run++;
        if (Graph == null) return;
        foreach (var layer in _layers) layer.Reset();
        if (_controller!.WhenHidden == WhenHidden.ReturnToDefaults) ResetParameters();
        _pose?.Rest();
    }

    internal bool Holds(AnimationGraph.Transition transition)
    {
        foreach (var condition in transition.Conditions)
        {
            double value = _values[condition.Parameter];
            if (value == 0 && (_latched >> condition.Parameter & 1) != 0) value = 1;
            if (!condition.Holds(value)) return false;
        }
        return true;
    }

    internal void UseUpTriggers(AnimationGraph.Transition transition)
    {
        foreach (var condition in transition.Conditions)
            if (condition.UsesUpTrigger) _values[condition.Parameter] = 0;
    }

    /// <summary>Applies the state that the parameters select at once, so that no frame shows the object as it was authored.</summary>
    private void Begin()
    {
        int run = ++Run;
        if (Graph == null || _isRestarting) return;
        _pose ??= new AnimatorPose(Owner, _graph!, Array.ConvertAll(_layers, static l => l.Shown));
        _pose.Apply();
        // What the clips show or hide may have hidden this object again.
        if (run != Run) return;
        foreach (var layer in _layers) layer.LookAhead();
        _pose.Apply();
    }

    /// <summary>Gives back everything that the clips have moved, and begins anew if the animator runs.</summary>
    private void Restart()
    {
        // What is shown or hidden again may hide, show or restart this animator.
        if (_isRestarting) return;
        _isRestarting = true;
        try
        {
            _pose?.Rest();
        }
        finally
        {
            (_pose, _isRestarting) = (null, false);
        }
        if (IsRunning) Begin();
    }

    private void ResetParameters()
    {
        _latched = 0;
        for (int i = 0; i < _values.Length; i++) _values[i] = _graph!.Parameters[i].Default;
    }

    private double Get(int hash) => Graph?.FindParameter(hash) is >= 0 and var i ? _values[i] : 0;

    private void Set(int hash, double value)
    {
        if (Graph?.FindParameter(hash) is not (>= 0 and var i)) return;
        if (value != 0 && _graph!.Parameters[i].IsLatched) _latched |= 1ul << i;
        _values[i] = value;
    }
}

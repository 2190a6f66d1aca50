using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// A piece of behaviour on a <see cref="SceneObject"/>. All lifecycle methods are empty here, so a forgotten
/// base call does no harm. An exception in one of them is logged and ends nothing else.
/// </summary>
public abstract class Component
{
    private SceneObject? _owner;
    private bool _enabled = true;
    private List<Action>? _atHiding, _atDestruction;

    internal PhaseSlots Slots;
    internal List<Routine>? Routines;
    internal DrawList? Lane;
    internal bool IsStarted;
    internal bool WaitsForStart;
    internal bool IsDestroyQueued;

    /// <summary>The object that carries this component. Stays readable after destruction.</summary>
    public SceneObject Owner => _owner ?? throw new InvalidOperationException($"{GetType().Name} is on no object yet");

    public Transform Transform => Owner.Transform;

    public string Name => Owner.Name;

    public LifeStage LifeStage { get; internal set; }

    /// <summary>False from the end of the frame in which it was destroyed.</summary>
    public bool Exists => LifeStage != LifeStage.Destroyed;

    /// <summary>The component's own switch, beside the object's.</summary>
    [Authored]
    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value) return;
            _enabled = value;
            Refresh();
        }
    }

    /// <summary>True between <see cref="OnEnable"/> and <see cref="OnDisable"/>.</summary>
    public bool IsRunning { get; private set; }

    /// <summary>The component's object is visible and its own switch is on.</summary>
    public bool IsActiveAndEnabled => _enabled && _owner is { IsActive: true } && LifeStage != LifeStage.Destroyed;

    /// <summary>Fills in what an author would expect, before authored fields are applied. Runs for templates too.</summary>
    protected virtual void OnReset() { }

    /// <summary>Once, when the whole tree stands and authored fields are set; parents first. Also on hidden objects.</summary>
    protected virtual void OnCreate() { }

    /// <summary>At every showing, inside the call that shows.</summary>
    protected virtual void OnEnable() { }

    /// <summary>Once, before the first frame in which the component takes part.</summary>
    protected virtual void OnStart() { }

    /// <summary>Zero or more times a frame, each <see cref="Clock.PhysicsDelta"/> of game time long.</summary>
    protected virtual void OnPhysicsStep() { }

    protected virtual void OnFrame() { }

    /// <summary>After frames and routines: animators and particles move on and raise their events.</summary>
    protected virtual void OnAnimate() { }

    protected virtual void OnLateFrame() { }

    /// <summary>At every hiding, inside the call that hides, and before destruction.</summary>
    protected virtual void OnDisable() { }

    /// <summary>Once, at the end of the frame in which the object was destroyed. Only if it was created.</summary>
    protected virtual void OnDestroy() { }

    /// <summary>The machine slept or woke.</summary>
    protected virtual void OnPause(bool isPaused) { }

    protected virtual void OnFocus(bool hasFocus) { }

    /// <summary>The program is about to end.</summary>
    protected virtual void OnQuit() { }

    /// <summary>The component of that kind on the same object; an interface serves too.</summary>
    public T? Get<T>() where T : class => Owner.Get<T>();

    /// <summary>
    /// Runs a routine that ends with this component's object: hiding or destroying ends it. Its first stretch
    /// runs inside this call. On a hidden object it is refused with an error, and the answer has ended already.
    /// </summary>
    /// <param name="steps">What to run; each yielded wait spreads it over frames.</param>
    /// <param name="onFailed">Called when the routine throws, after the error was logged.</param>
    public Routine StartRoutine(IEnumerator<Wait?> steps, Action<Exception>? onFailed = null) => Routine.Start(this, steps, onFailed);

    public void StopRoutines()
    {
        if (Routines == null) return;
        foreach (var routine in Routines.ToArray()) routine.Stop();
    }

    /// <summary>Calls a method after some game seconds. Hiding the object ends it.</summary>
    public Routine CallLater(Action action, double seconds) => Routine.StartCalls(this, action, seconds, null);

    /// <summary>Calls a method again and again in game time; a long frame makes up the missed calls.</summary>
    public Routine CallRepeatedly(Action action, double firstSeconds, double intervalSeconds) =>
        Routine.StartCalls(this, action, firstSeconds, intervalSeconds);

    /// <summary>
    /// Undoes later, once, what begins now: while the component runs, right before the next <see cref="OnDisable"/>; else,
    /// as in <see cref="OnCreate"/>, right before <see cref="OnDestroy"/>.
    /// </summary>
    public void AtEnd(Action undo) => (IsRunning ? _atHiding ??= [] : _atDestruction ??= []).Add(undo);

    /// <summary>Removes this component alone at the end of the frame; its object stays.</summary>
    public void Destroy() => World.Destroy(this);

    public override string ToString() => $"{_owner?.Path ?? "-"} ({GetType().Name})";

    internal void Attach(SceneObject owner)
    {
        if (_owner != null) throw new InvalidOperationException($"{GetType().Name} is already on {_owner.Path}");
        _owner = owner;
    }

    internal void Reset() => Guard(static c => c.OnReset());

    internal void Create()
    {
        if (LifeStage != LifeStage.Made) return;
        LifeStage = LifeStage.Created;
        Guard(static c => c.OnCreate());
    }

    /// <summary>Brings the running state in line with the switches. Safe to call from inside any callback.</summary>
    internal void Refresh()
    {
        if (LifeStage is LifeStage.Made or LifeStage.Destroyed) return;
        bool wanted = IsActiveAndEnabled;
        if (wanted == IsRunning) return;
        if (!wanted)
        {
            Halt();
            return;
        }
        IsRunning = true;
        LifeStage = IsStarted ? LifeStage.Started : LifeStage.Enabled;
        World.Join(this);
        Guard(static c => c.OnEnable());
    }

    internal void Start()
    {
        IsStarted = true;
        LifeStage = LifeStage.Started;
        Guard(static c => c.OnStart());
    }

    internal void Halt()
    {
        if (!IsRunning) return;
        IsRunning = false;
        LifeStage = LifeStage.Disabled;
        World.Leave(this);
        Undo(_atHiding);
        Guard(static c => c.OnDisable());
    }

    internal void End()
    {
        if (LifeStage == LifeStage.Destroyed) return;
        bool wasCreated = LifeStage != LifeStage.Made;
        Halt();
        StopRoutines();
        LifeStage = LifeStage.Destroyed;
        Undo(_atDestruction);
        if (wasCreated) Guard(static c => c.OnDestroy());
    }

    internal void RunPhysicsStep() => OnPhysicsStep();
    internal void RunFrame() => OnFrame();
    internal void RunAnimate() => OnAnimate();
    internal void RunLateFrame() => OnLateFrame();
    internal void TellPause(bool isPaused) => OnPause(isPaused);
    internal void TellFocus(bool hasFocus) => OnFocus(hasFocus);
    internal void TellQuit() => OnQuit();

    private void Undo(List<Action>? begun)
    {
        if (begun == null) return;
        foreach (var undo in begun) Guard(_ => undo());
        begun.Clear();
    }

    private void Guard(Action<Component> callback)
    {
        try
        {
            callback(this);
        }
        catch (Exception e)
        {
            Log.Exception(e, ToString());
        }
    }

    [InlineArray(PhaseList.Count)]
    internal struct PhaseSlots
    {
        private int _first;
    }
}

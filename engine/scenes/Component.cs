using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// A piece of behaviour on a <see cref="SceneObject"/>. All lifecycle methods are empty here, so a forgotten base call does no harm. An
/// exception in one of them is logged and stops nothing else.
/// </summary>
public abstract class Component
{
    private SceneObject? _owner;
    private bool _enabled = true, _isEnding, _owesDisable;
    private List<Action>? _atHiding, _atDestruction;

    internal PhaseSlots Slots;
    internal List<Routine>? Routines;
    internal DrawList? Lane;
    internal bool IsStarted;
    internal bool WaitsForStart;
    internal bool IsDestroyQueued;

    /// <summary>The object to which this component belongs. Can be read even after destruction.</summary>
    public SceneObject Owner => _owner ?? throw new InvalidOperationException($"{GetType().Name} is on no object yet");

    public Transform Transform => Owner.Transform;

    public string Name => Owner.Name;

    public LifeStage LifeStage { get; internal set; }

    /// <summary>False from the end of the frame in which the component was destroyed.</summary>
    public bool Exists => LifeStage != LifeStage.Destroyed;

    /// <summary>The component's own switch. The component runs only while its object is visible, too.</summary>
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

    /// <summary>Whether the component's object is visible and its own switch is on.</summary>
    public bool IsActiveAndEnabled => _enabled && _owner is { IsActive: true } && LifeStage != LifeStage.Destroyed;

    /// <summary>Sets the defaults that an author would expect, before authored fields are applied. Called for templates, too.</summary>
    protected virtual void OnReset() { }

    /// <summary>
    /// Called once, when the whole tree exists and authored fields are set; parents first. Called on hidden objects, too.
    /// </summary>
    protected virtual void OnCreate() { }

    /// <summary>Called each time the object is shown, inside the call that shows it.</summary>
    protected virtual void OnEnable() { }

    /// <summary>Called once, before the first frame in which the component takes part.</summary>
    protected virtual void OnStart() { }

    /// <summary>Called zero or more times per frame, once for each <see cref="Clock.PhysicsDelta"/> of game time.</summary>
    protected virtual void OnPhysicsStep() { }

    protected virtual void OnFrame() { }

    /// <summary>Called after all frame callbacks and routines. Animators and particles advance here and raise their events.</summary>
    protected virtual void OnAnimate() { }

    protected virtual void OnLateFrame() { }

    /// <summary>Called each time the object is hidden, inside the call that hides it, and before destruction.</summary>
    protected virtual void OnDisable() { }

    /// <summary>Called once, at the end of the frame in which the object was destroyed, unless it was never created.</summary>
    protected virtual void OnDestroy() { }

    /// <summary>Called when the machine goes to sleep and when it wakes.</summary>
    protected virtual void OnPause(bool isPaused) { }

    protected virtual void OnFocus(bool hasFocus) { }

    /// <summary>Called when the program is about to end.</summary>
    protected virtual void OnQuit() { }

    /// <summary>Returns the first component of that type on the same object; null if there is none. The type can be an interface.</summary>
    public T? Get<T>() where T : class => Owner.Get<T>();

    /// <summary>
    /// Starts a routine that ends when this component's object is hidden or destroyed. The steps up to the first wait run inside this call.
    /// On a hidden object the routine is refused with an error, and the returned one has already ended.
    /// </summary>
    /// <param name="steps">Steps to run. Each yielded wait continues them in a later frame.</param>
    /// <param name="onFailed">Called when the routine throws, after the error was logged.</param>
    public Routine StartRoutine(IEnumerator<Wait?> steps, Action<Exception>? onFailed = null) => Routine.Start(this, steps, onFailed);

    public void StopRoutines()
    {
        if (Routines == null) return;
        foreach (var routine in Routines.ToArray()) routine.Stop();
    }

    /// <summary>Calls a method after a number of seconds in game time, unless the object is hidden before.</summary>
    public Routine CallLater(Action action, double seconds) => Routine.StartCalls(this, action, seconds, null);

    /// <summary>Calls a method again and again in game time. After a long frame, the missed calls are made up for.</summary>
    public Routine CallRepeatedly(Action action, double firstSeconds, double intervalSeconds) =>
        Routine.StartCalls(this, action, firstSeconds, intervalSeconds);

    /// <summary>
    /// Registers an action that undoes something that begins now. It is called once: if the component is running, right before the next
    /// <see cref="OnDisable"/>; otherwise, as in <see cref="OnCreate"/>, right before <see cref="OnDestroy"/>. If the component no longer
    /// exists, it is called at once.
    /// </summary>
    public void AtEnd(Action undo)
    {
        if (Exists) (IsRunning ? _atHiding ??= [] : _atDestruction ??= []).Add(undo);
        else undo();
    }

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

    /// <summary>
    /// Starts or stops the component, depending on its own switch and its object. Can be called from inside any callback.
    /// </summary>
    internal void Refresh()
    {
        if (LifeStage == LifeStage.Made || _isEnding) return;
        bool wanted = IsActiveAndEnabled;
        if (wanted == IsRunning) return;
        if (!wanted)
        {
            Halt();
            return;
        }
        if (_owesDisable)
        {
            // Something that ends with the last showing begins the next one.
            TellDisable();
            Refresh();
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
        _owesDisable = true;
        Undo(ref _atHiding);
        TellDisable();
    }

    internal void End()
    {
        if (LifeStage == LifeStage.Destroyed) return;
        bool wasCreated = LifeStage != LifeStage.Made;
        // The callbacks may show the object again, which must not start the component any more.
        _isEnding = true;
        Halt();
        // Before the routines end, so that none can begin another one meanwhile.
        LifeStage = LifeStage.Destroyed;
        StopRoutines();
        Undo(ref _atDestruction);
        if (wasCreated) Guard(static c => c.OnDestroy());
    }

    internal void RunPhysicsStep() => OnPhysicsStep();
    internal void RunFrame() => OnFrame();
    internal void RunAnimate() => OnAnimate();
    internal void RunLateFrame() => OnLateFrame();
    internal void TellPause(bool isPaused) => OnPause(isPaused);
    internal void TellFocus(bool hasFocus) => OnFocus(hasFocus);
    internal void TellQuit() => OnQuit();

    private void TellDisable()
    {
        if (!_owesDisable) return;
        _owesDisable = false;
        Guard(static c => c.OnDisable());
    }

    private void Undo(ref List<Action>? list)
    {
        if (list is not { } begun) return;
        // An action may show the object again, where further ones begin.
        list = null;
        foreach (var undo in begun) Guard(_ => undo());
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

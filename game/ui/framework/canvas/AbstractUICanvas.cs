namespace Stellan.UI;

/// <summary>
/// Base of every screen. Its life has six steps; each runs its hooks between two messages, and only when the step
/// changes something. Concrete screens add their hooks while they are constructed.
/// </summary>
public abstract class AbstractUICanvas : Component, IPingSender, IPingReceiver, IStringIdentity
{
    /// <summary>Screens narrower than this, width by height, count as phones.</summary>
    private const float NarrowAspect = 0.6f;

    /// <summary>Until it has gone, and somebody who was about to click has seen that.</summary>
    private const double SecondsToNotice = 0.7;

    /// <summary>The screen's canvas; found below when left out.</summary>
    [Authored]
    protected Canvas? canvas;

    /// <summary>Fits the canvas to the window; found below when left out.</summary>
    [Authored]
    protected CanvasScaler? canvasScaler;

    /// <summary>Higher ones are drawn above lower ones.</summary>
    [Authored]
    protected int order;

    /// <summary>0 fits the width, 1 the height: on narrow screens.</summary>
    [Authored]
    protected float matchWidthOrHeightOnDefault;

    /// <summary>0 fits the width, 1 the height: on all other screens.</summary>
    [Authored]
    protected float matchWidthOrHeightOnFault = 1;

    /// <summary>Plays the screen in and out by its switch "Active Switch"; the one on the same object when left out.</summary>
    [Authored]
    public Animator? animator;

    protected Action? initializeAction;
    protected Action? deinitializeAction;
    protected Action? activateAction;
    protected Action? deactivateAction;
    protected Action? launchAction;
    protected Action? ejectAction;
    protected Action? refreshScreenAction;

    private readonly List<(Func<bool> IsOpen, Action Close)> _overlays = [];
    private bool _hasStarted;
    private bool _isActive;

    /// <summary>Less wide, by its height, than most: a phone's.</summary>
    public static bool IsScreenNarrow => Application.ScreenSize is var screen && screen.X / screen.Y < NarrowAspect;

    /// <summary>
    /// Open and in use, from the launch hook's end on; once it is off, the animation closes the screen and then
    /// raises "Exit". Buttons do nothing meanwhile.
    /// </summary>
    public bool IsActive
    {
        get => _isActive;
        protected set
        {
            if (_isActive == value) return;
            _isActive = value;
            animator?.SetBool("Active Switch", value);
            OnSwitch(value);
        }
    }

    public bool IsInitialized { get; private set; }
    public bool IsActivated { get; private set; }
    public bool IsLaunched { get; private set; }

    /// <summary>Game seconds at the end of the last deactivation.</summary>
    public float DeactivateTime { get; private set; }

    public int Order
    {
        get => order;
        set
        {
            order = value;
            if (canvas != null) canvas.SortingOrder = value;
        }
    }

    /// <summary>What it is drawn on.</summary>
    public Canvas? Sheet => canvas;

    public abstract CanvasType Type { get; }

    /// <summary>Whether a dispose request for its type closes it.</summary>
    public virtual bool IsEventDisposable => true;

    /// <summary>Whether the back key reaches it.</summary>
    public virtual bool IsEscapeable => true;

    public abstract string ID { get; }

    /// <summary>It opens when it is launched. Screens that wait for something else say no, and set <see cref="IsActive"/> themselves.</summary>
    protected virtual bool IsActiveOnLaunch => true;

    protected abstract void ConstructCanvas();

    /// <summary>The close button.</summary>
    public virtual void OnExitClick() => IsActive = false;

    /// <summary>Closes without being asked, if the player wasn't faster. A click that was meant for it does nothing behind it.</summary>
    /// <param name="secondsToNotice">Until what lies below it has been seen.</param>
    protected void CloseByItself(double secondsToNotice = SecondsToNotice)
    {
        if (!IsActive) return;
        if (ProjectManager.I.UI.TargetEscape == this) Pointer.Ignore(secondsToNotice);
        OnExitClick();
    }

    /// <summary>A result comes by itself, in the middle of what the player does: a click that was meant for what lay there doesn't close it.</summary>
    protected static void ComeByItself()
    {
        Pointer.Ignore(SecondsToNotice);
        Pointer.IgnoreLate();
    }

    /// <summary>The back key closes what lies open on the screen before it reaches the screen itself.</summary>
    public void EscapeFirst(Func<bool> isOpen, Action close) => _overlays.Add((isOpen, close));

    /// <summary>True when something lay open.</summary>
    public bool CloseOverlay()
    {
        var open = _overlays.Find(static o => o.IsOpen());
        open.Close?.Invoke();
        return open.Close != null;
    }

    /// <summary>The back key; true when it was used up.</summary>
    public virtual bool Escape()
    {
        OnExitClick();
        return true;
    }

    public void AnimationEvent(string eventName)
    {
        if (eventName == "Exit") Dispose();
        else OnAnimationEvent(eventName);
    }

    /// <summary>Closes the screen: hidden or destroyed, by its kind.</summary>
    public abstract void Dispose();

    protected override void OnReset()
    {
        canvas ??= Owner.Get<Canvas>();
        canvasScaler ??= Owner.Get<CanvasScaler>();
        animator ??= Get<Animator>();
    }

    /// <summary>Hears a message from each activation to the next deactivation. Called while the screen is constructed.</summary>
    protected void Listen<TMessage>(MessageAction<TMessage> listener)
    {
        activateAction += () => PingSystem.Listen(this, listener);
        deactivateAction += () => PingSystem.Unlisten(this, listener);
    }

    /// <summary>Hears a message also while the screen is closed. Called while it is constructed.</summary>
    protected void ListenAlways<TMessage>(MessageAction<TMessage> listener) => PingReceivers.Listen(this, listener);

    protected virtual void OnSwitch(bool isActive) { }

    /// <summary>"Enter" when the screen has opened and stands still, and whatever else its animation tells.</summary>
    protected virtual void OnAnimationEvent(string eventName) { }

    protected sealed override void OnCreate()
    {
        Construct();
        Initialize();
        ListenAlways<UICanvasDisposeRequest>(OnDisposeRequest);
        ListenAlways<UIResolutionUpdate>(OnResolutionUpdate);
    }

    protected sealed override void OnEnable()
    {
        if (!_hasStarted) return;
        Activate();
        Launch();
    }

    protected sealed override void OnStart()
    {
        _hasStarted = true;
        Activate();
        Launch();
    }

    protected sealed override void OnDisable()
    {
        Eject();
        Deactivate();
    }

    protected sealed override void OnDestroy() => Deinitialize();

    protected void ManualActivate() => Activate();
    protected void ManualDeactivate() => Deactivate();
    protected void ManualLaunch() => Launch();
    protected void ManualEject() => Eject();

    private void Construct()
    {
        if (canvas == null || canvasScaler == null)
        {
            Log.Error($"Canvas or CanvasScaler is not assigned in {Name}.");
            canvas = Owner.GetBelow<Canvas>();
            canvasScaler = Owner.GetBelow<CanvasScaler>();
        }
        ConstructCanvas();
        RefreshScreen();
    }

    private void RefreshScreen()
    {
        if (canvas != null) canvas.SortingOrder = order;
        if (canvasScaler != null) canvasScaler.Match = IsScreenNarrow ? matchWidthOrHeightOnDefault : matchWidthOrHeightOnFault;
        refreshScreenAction?.Invoke();
    }

    private void Initialize()
    {
        if (IsInitialized) return;
        IsInitialized = true;
        PingSystem.Ping(this, new UICanvasInitializeBegin(this));
        initializeAction?.Invoke();
        PingSystem.Ping(this, new UICanvasInitializeFinish(this));
    }

    private void Activate()
    {
        if (IsActivated) return;
        IsActivated = true;
        PingSystem.Ping(this, new UICanvasActivateBegin(this));
        activateAction?.Invoke();
        PingSystem.Ping(this, new UICanvasActivateFinish(this));
    }

    private void Launch()
    {
        if (IsLaunched) return;
        IsLaunched = true;
        PingSystem.Ping(this, new UICanvasLaunchBegin(this));
        launchAction?.Invoke();
        // A hook may have closed the screen again.
        if (IsActiveOnLaunch && Owner is { Exists: true, IsActive: true }) IsActive = true;
        PingSystem.Ping(this, new UICanvasLaunchFinish(this));
    }

    private void Eject()
    {
        if (!IsLaunched) return;
        PingSystem.Ping(this, new UICanvasEjectBegin(this));
        ejectAction?.Invoke();
        PingSystem.Ping(this, new UICanvasEjectFinish(this));
        IsLaunched = false;
    }

    private void Deactivate()
    {
        if (!IsActivated) return;
        PingSystem.Ping(this, new UICanvasDeactivateBegin(this));
        deactivateAction?.Invoke();
        // Also when something else took the screen away: the next opening starts anew.
        IsActive = false;
        PingSystem.Ping(this, new UICanvasDeactivateFinish(this));
        IsActivated = false;
        DeactivateTime = (float)Clock.Seconds;
    }

    private void Deinitialize()
    {
        if (!IsInitialized) return;
        PingSystem.Ping(this, new UICanvasDeinitializeBegin(this));
        deinitializeAction?.Invoke();
        initializeAction = deinitializeAction = activateAction = deactivateAction = launchAction = ejectAction = null;
        PingSystem.Ping(this, new UICanvasDeinitializeFinish(this));
        IsInitialized = false;
    }

    private bool OnDisposeRequest(UICanvasDisposeRequest request)
    {
        if (!IsEventDisposable || request.type != Type) return false;
        Dispose();
        return true;
    }

    private bool OnResolutionUpdate(UIResolutionUpdate _)
    {
        RefreshScreen();
        return true;
    }
}

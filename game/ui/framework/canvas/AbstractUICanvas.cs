namespace Stellan.UI;

/// <summary>
/// Base of every screen. A screen goes through six steps: it is initialised, activated, launched, ejected, deactivated and deinitialised.
/// Each step runs its hooks between two messages, and is skipped if it would change nothing. Concrete screens add their hooks while they
/// are constructed.
/// </summary>
public abstract class AbstractUICanvas : Component, IPingSender, IPingReceiver, IStringIdentity
{
    /// <summary>Ratio of width to height below which a screen counts as a phone's.</summary>
    private const float NarrowAspect = 0.6f;

    /// <summary>The screen's canvas. When left out, the first one on or below the object.</summary>
    [Authored]
    protected Canvas? canvas;

    /// <summary>Fits the canvas to the window. When left out, the first one on or below the object.</summary>
    [Authored]
    protected CanvasScaler? canvasScaler;

    /// <summary>Drawing order: higher canvases are drawn above lower ones.</summary>
    [Authored]
    protected int order;

    /// <summary>How the canvas fits narrow screens: 0 to their width, 1 to their height.</summary>
    [Authored]
    protected float matchWidthOrHeightOnDefault;

    /// <summary>How the canvas fits all other screens: 0 to their width, 1 to their height.</summary>
    [Authored]
    protected float matchWidthOrHeightOnFault = 1;

    /// <summary>
    /// Plays the screen's opening and closing, controlled by its switch "Active Switch". When left out, the one on the same object.
    /// </summary>
    [Authored]
    public Animator? animator;

    protected Action? initializeAction;
    protected Action? deinitializeAction;
    protected Action? activateAction;
    protected Action? deactivateAction;
    protected Action? launchAction;
    protected Action? ejectAction;
    protected Action? refreshScreenAction;

    private static Vector2 _fittedTo;

    private readonly List<(Func<bool> IsOpen, Action Close)> _overlays = [];
    private bool _hasStarted;
    private bool _isActive;

    static AbstractUICanvas() => World.LayoutPhase += FitBeforeGame;

    /// <summary>Whether the window is as narrow as a phone's screen.</summary>
    public static bool IsScreenNarrow => Application.ScreenSize is var screen && screen.X / screen.Y < NarrowAspect;

    /// <summary>
    /// Whether the screen is open and in use, which it is from the end of the launch hooks on. Once this is false, the animation closes the
    /// screen and then raises "Exit"; buttons do nothing meanwhile.
    /// </summary>
    public bool IsActive
    {
        get => _isActive;
        protected set
        {
            if (_isActive == value) return;
            _isActive = value;
            if (canvas != null) canvas.IsClosing = IsFadingOut;
            animator?.SetBool("Active Switch", value);
            OnSwitch(value);
        }
    }

    /// <summary>Whether the animation closes the screen now.</summary>
    public bool IsFadingOut => IsLaunched && !_isActive && IsActiveOnLaunch;

    public bool IsInitialized { get; private set; }
    public bool IsActivated { get; private set; }
    public bool IsLaunched { get; private set; }

    /// <summary>Time, in game seconds, at which the screen was last deactivated.</summary>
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

    /// <summary>The canvas on which the screen is drawn.</summary>
    public Canvas? Sheet => canvas;

    public abstract CanvasType Type { get; }

    /// <summary>Whether a dispose request for the screen's type closes it.</summary>
    public virtual bool IsEventDisposable => true;

    /// <summary>Whether the back key closes the screen.</summary>
    public virtual bool IsEscapeable => true;

    public abstract string ID { get; }

    /// <summary>
    /// Whether launching the screen also opens it. Screens that wait for something else return false and set <see cref="IsActive"/>
    /// themselves.
    /// </summary>
    protected virtual bool IsActiveOnLaunch => true;

    protected abstract void ConstructCanvas();

    /// <summary>Called when the close button is clicked.</summary>
    public virtual void OnExitClick() => IsActive = false;

    /// <summary>
    /// Closes the screen without the player's doing, if it is still open. Clicks that were meant for the screen are ignored, so that they
    /// don't reach the page below.
    /// </summary>
    /// <param name="secondsToNotice">Time, in real seconds, that the player needs to see the page below.</param>
    protected void CloseByItself(double secondsToNotice = Pointer.SecondsToNotice)
    {
        if (!IsActive) return;
        if (ProjectManager.I.UI.TargetEscape == this) Pointer.Ignore(secondsToNotice);
        OnExitClick();
    }

    /// <summary>
    /// Called when a result appears by itself while the player does something else. Clicks that were meant for the page below are ignored,
    /// so that they don't close the result.
    /// </summary>
    protected void ComeByItself()
    {
        Pointer.Ignore();
        Pointer.IgnoreLate(Owner);
    }

    /// <summary>Registers a part that can be open on the screen. The back key closes it before it closes the screen itself.</summary>
    public void EscapeFirst(Func<bool> isOpen, Action close) => _overlays.Add((isOpen, close));

    /// <summary>Closes a part that is open on the screen. Returns whether there was one.</summary>
    public bool CloseOverlay()
    {
        var open = _overlays.Find(static o => o.IsOpen());
        open.Close?.Invoke();
        return open.Close != null;
    }

    /// <summary>Handles the back key. Returns whether the key has been used.</summary>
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

    /// <summary>Closes the screen. Depending on its kind, it is hidden or destroyed.</summary>
    public abstract void Dispose();

    protected override void OnReset()
    {
        canvas ??= Owner.Get<Canvas>();
        canvasScaler ??= Owner.Get<CanvasScaler>();
        animator ??= Get<Animator>();
    }

    /// <summary>Receives a message from each activation to the next deactivation. Must be called while the screen is constructed.</summary>
    protected void Listen<TMessage>(MessageAction<TMessage> listener)
    {
        var heard = new PingSubscriptions(this);
        activateAction += () => heard.Listen(listener);
        deactivateAction += heard.End;
    }

    /// <summary>Receives a message even while the screen is closed. Must be called while the screen is constructed.</summary>
    protected void ListenAlways<TMessage>(MessageAction<TMessage> listener) => PingReceivers.Listen(this, listener);

    protected virtual void OnSwitch(bool isActive) { }

    /// <summary>
    /// Handles an event of the screen's animation, for example "Enter", which is raised when the screen has opened and stands still.
    /// </summary>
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

    /// <summary>Fits the screens to a new window size until the game is loaded, because no module does so before.</summary>
    private static void FitBeforeGame()
    {
        if (_fittedTo == Application.ScreenSize || (ProjectManager.HasInstance && ProjectManager.I.IsInitialized)) return;
        _fittedTo = Application.ScreenSize;
        PingSystem.Ping(null, new UIResolutionUpdate());
    }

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
        if (!IsLaunched) return;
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
        // This also happens if something else has hidden the screen, so that its next opening begins from the start.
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

/*
 * Runs the game's services from start to shutdown. Initialize starts the platform service and then
 * the StartUp routine, which loads the settings, sets up the system objects, initialises the
 * modules and copies the configured templates over several frames. Only after that does
 * _isInitialized let OnFrame and OnPhysicsStep call the handlers that modules have added.
 * OnDestroy shuts down the modules first, then SystemManager and PlatformManager.
 */
namespace Wendmoor.Fablewick;

public readonly record struct ProjectInitializeComplete;

/// <summary>Creates all feature services at the start, holds them and updates them while the game runs.</summary>
public sealed partial class ProjectManager : AbstractHalcyteManager, IPingSender, IPingReceiver
{
    private static ProjectManager? _instance;

    // Handlers that modules add and remove. They run in the order in which they were added.
    private Action? updateAction;
    private Action? fixedUpdateAction;
    /// <summary>
    /// Unlike the update handlers, this one and the two below also run before StartUp has finished.
    /// OnDestroy doesn't clear them, so modules must remove their own.
    /// </summary>
    private Action<bool>? onApplicationFocusEvent;
    private Action<bool>? onApplicationPauseEvent;
    private Action? onApplicationQuitEvent;

    private bool _isInitialized;

    static ProjectManager() => World.Resetting += static () => _instance = null;

    public static bool HasInstance => _instance is { Exists: true };

    /// <summary>The instance, which is created when it is first needed.</summary>
    public static ProjectManager I
    {
        get
        {
            if (HasInstance) return _instance!;
            _instance = World.Find<ProjectManager>(includeHidden: true);
            if (_instance != null) return _instance;
            // The new object isn't kept here, because OnCreate of its manager sets _instance.
            _ = new SceneObject(nameof(ProjectManager), null, null, new ProjectManager());
            Log.Info("Singleton Created: " + nameof(ProjectManager));
            return _instance!;
        }
    }

    public override bool IsInitialized => _isInitialized;

    public override void Initialize()
    {
        // Throws if the platform service is already running, so a second call fails before it
        // starts another StartUp.
        PlatformManager.I.Initialize();
        StartRoutine(StartUp(), static _ => App.Instance.OnLoadingFailed());
    }

    protected override void OnCreate()
    {
        if (HasInstance && _instance != this) Owner.Destroy();
        else _instance = this;
    }

    protected override void OnEnable() => this.Listen<AppPlayingEvent>(OnAppPlaying, StartOrder.Account);

    protected override void OnPhysicsStep()
    {
        if (_isInitialized) Run(fixedUpdateAction, static h => h());
    }

    protected override void OnFrame()
    {
        if (!_isInitialized) return;
        PlatformManager.I.Update();
        Run(updateAction, static h => h());
    }

    protected override void OnFocus(bool hasFocus) => Run(onApplicationFocusEvent, h => h(hasFocus));

    protected override void OnPause(bool isPaused) => Run(onApplicationPauseEvent, h => h(isPaused));

    protected override void OnQuit() => Run(onApplicationQuitEvent, static h => h());

    protected override void OnDestroy()
    {
        // A duplicate that OnCreate discarded was never initialised and must not shut down the
        // services that the real instance uses.
        if (!_isInitialized) return;
        _isInitialized = false;
        // Modules that remove their handlers below then subtract from null, which does nothing.
        updateAction = fixedUpdateAction = null;
        foreach (var module in modules) module.Deinitialize();
        SystemManager.Deinitialize();
        PlatformManager.I.Deinitialize();
    }

    /// <summary>Calls all handlers. An exception in one of them doesn't prevent the others from running.</summary>
    private static void Run<T>(T? handlers, Action<T> call) where T : Delegate
    {
        // Null gives an empty sequence. The list is fixed when the loop starts, so handlers added
        // or removed meanwhile count only from the next run.
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                call(handler);
            }
            catch (Exception e)
            {
                Log.Exception(e, $"{nameof(ProjectManager)}: {handler.Target?.GetType().Name}");
            }
        }
    }

    private static bool OnAppPlaying(AppPlayingEvent _)
    {
        SettingHub.I.UI.OpenStatusOverlay();
        SettingHub.I.UI.OpenMenuOverlay();
        return true;
    }

    private IEnumerator<Wait?> StartUp()
    {
        SettingHub.LoadAsync(this);
        while (!SettingHub.HasInstance) yield return null;
        // Needs the loaded settings, because they list the persistent objects to copy.
        SystemManager.Initialize();
        yield return null;
        foreach (var module in modules) module.Initialize();
        yield return null;
        foreach (string path in SettingHub.I.App.gameObjectPaths)
        {
            var load = Content.LoadLater<SceneObject>(path);
            yield return load;
            (load.Value ?? throw new KeyNotFoundException($"No template named {path}")).Copy();
            yield return null;
        }
        PingSystem.Ping(this, new ProjectInitializeComplete());
        _isInitialized = true;
    }
}

namespace Corvane.EngineTools.Components;

/// <summary>
/// The one component of its type: the first made wins, later ones destroy their object. It is never made on demand.
/// A derived class hooks the callbacks that it needs in <see cref="OnAwakeRoutine"/>.
/// </summary>
public abstract class AbstractSingleton<TSingleton> : AbstractComponent, IPingReceiver where TSingleton : AbstractSingleton<TSingleton>
{
    static AbstractSingleton() => World.Resetting += static () => (Instance, HasSingleton) = (null!, false);

    public event Action? OnEnableDelegate;
    public event Action? OnStartDelegate;
    public event Action? OnUpdateDelegate;
    public event Action? OnLateUpdateDelegate;
    public event Action? OnDisableDelegate;
    public event Action? OnDestroyDelegate;

    public static bool HasSingleton { get; private set; }

    /// <summary>Null until the first one is created; test <see cref="HasSingleton"/> where that matters.</summary>
    public static TSingleton Instance { get; private set; } = null!;

    /// <summary>Runs once, on the one that stays.</summary>
    protected abstract void OnAwakeRoutine();

    /// <summary>Hears a message while it is enabled. Called in <see cref="OnAwakeRoutine"/>.</summary>
    protected void Listen<TMessage>(MessageAction<TMessage> listener) => OnEnableDelegate += () => PingReceivers.Listen(this, listener);

    protected sealed override void OnCreate()
    {
        if (HasSingleton)
        {
            Owner.Destroy();
            return;
        }
        Instance = (TSingleton)this;
        HasSingleton = true;
        OnAwakeRoutine();
    }

    protected sealed override void OnEnable() => OnEnableDelegate?.Invoke();

    protected sealed override void OnStart() => OnStartDelegate?.Invoke();

    protected sealed override void OnFrame() => OnUpdateDelegate?.Invoke();

    protected sealed override void OnLateFrame() => OnLateUpdateDelegate?.Invoke();

    protected sealed override void OnDisable() => OnDisableDelegate?.Invoke();

    protected sealed override void OnDestroy()
    {
        if (!HasSingleton || Instance.Owner != Owner) return;
        HasSingleton = false;
        Instance = null!;
        OnDestroyDelegate?.Invoke();
        OnEnableDelegate = OnStartDelegate = OnUpdateDelegate = OnLateUpdateDelegate = OnDisableDelegate = OnDestroyDelegate = null;
    }
}

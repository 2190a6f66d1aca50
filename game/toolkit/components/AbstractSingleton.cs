namespace Corvane.EngineTools.Components;

/// <summary>
/// A component of which there is only one. Later instances destroy their objects, and none is created on demand. A derived class subscribes
/// to the callbacks that it needs in <see cref="OnAwakeRoutine"/>.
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

    /// <summary>The only instance; null until it has been created. Check <see cref="HasSingleton"/> where that can happen.</summary>
    public static TSingleton Instance { get; private set; } = null!;

    /// <summary>Called once, on the instance that stays.</summary>
    protected abstract void OnAwakeRoutine();

    /// <summary>Subscribes to a message for as long as the component is enabled. Must be called in <see cref="OnAwakeRoutine"/>.</summary>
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

using Corvane.EngineTools.Components;

namespace Corvane.EngineTools.SceneObjectBankSystem;

/// <summary>
/// Pools for one type of object, with one pool for each template name. In each frame, each pool creates at most one spare object until it
/// has enough of them, so that battles don't have to wait for new objects.
/// </summary>
public abstract class AbstractSceneObjectBank<TSceneObject> : AbstractComponent, ISceneObjectPool<TSceneObject>
    where TSceneObject : AbstractSceneObject<TSceneObject>
{
    /// <summary>Number of idle objects that each pool keeps ready.</summary>
    [Authored] public int bufferSize;

    private readonly Dictionary<string, SceneObjectPool> _pools = new(StringComparer.Ordinal);
    private readonly List<SceneObjectPool> _poolList = [];

    /// <summary>Raised when a template is requested for the first time, with its new pool.</summary>
    [Authored] public BindableEvent<SceneObjectPool> onAllocatePoolEvent { get; } = new();

    /// <summary>Raised when a pool has created another object.</summary>
    [Authored] public BindableEvent<TSceneObject> onAllocateInstanceEvent { get; } = new();

    /// <summary>Raised when an object has been taken from its pool.</summary>
    [Authored] public BindableEvent<TSceneObject> onGetInstanceEvent { get; } = new();

    /// <summary>Raised when an object is returned to its pool.</summary>
    [Authored] public BindableEvent<TSceneObject> onReleaseInstanceEvent { get; } = new();

    /// <summary>Raised before an idle object is destroyed.</summary>
    [Authored] public BindableEvent<TSceneObject> onDisposeInstanceEvent { get; } = new();

    public bool IsDestroyed { get; private set; }

    public int PoolCount => _pools.Count;

    /// <summary>Creates another object. It counts as in use until it is released.</summary>
    public virtual TSceneObject Allocate(TSceneObject template) => PoolOf(template, nameof(Allocate)).Allocate();

    public virtual TSceneObject Get(TSceneObject template, Vector3 position, Quaternion rotation, Vector3 scale) =>
        PoolOf(template, nameof(Get)).Get(position, rotation, scale);

    /// <summary>Returns an object to its pool. Objects that have already been returned or destroyed are ignored.</summary>
    public virtual void Release(TSceneObject instance)
    {
        if (!instance.IsOut || !instance.Exists) return;
        if (_pools.TryGetValue(instance.PoolName, out var pool))
        {
            pool.Release(instance);
            return;
        }
        // At the end of the game, banks may be destroyed before the owners of their objects.
        if (!IsDestroyed) Log.Warning($"[{Name}.Release] discarding instance while pool not found; pool = ({instance.PoolName})");
        instance.Go.Destroy();
    }

    /// <summary>Destroys all idle objects. Objects in use stay; they are destroyed when they are released.</summary>
    public virtual void Clear()
    {
        foreach (var pool in _pools.Values)
        {
            pool.Clear();
            pool.Dispose();
        }
        _pools.Clear();
        _poolList.Clear();
    }

    public virtual void DestroyExistingInstances()
    {
        var found = World.FindAll<TSceneObject>();
        for (int i = found.Count - 1; i >= 0; i--)
        {
            // The object's owner may still release it before the frame ends.
            found[i].IsOut = false;
            found[i].Go.Destroy();
        }
    }

    protected override void OnCreate() => IsDestroyed = false;

    protected override void OnFrame()
    {
        // The number of pools may grow during the loop, because new objects can request further pools.
        for (int i = 0; i < _poolList.Count; i++) _poolList[i].Fill();
    }

    protected override void OnDestroy()
    {
        IsDestroyed = true;
        Clear();
        onAllocatePoolEvent.Clear();
        onAllocateInstanceEvent.Clear();
        onGetInstanceEvent.Clear();
        onReleaseInstanceEvent.Clear();
        onDisposeInstanceEvent.Clear();
    }

    protected virtual void OnAllocatePool(SceneObjectPool pool) => onAllocatePoolEvent.Invoke(pool);

    protected virtual void OnAllocateInstance(TSceneObject instance) => onAllocateInstanceEvent.Invoke(instance);

    protected virtual void OnGetInstance(TSceneObject instance) => onGetInstanceEvent.Invoke(instance);

    protected virtual void OnReleaseInstance(TSceneObject instance) => onReleaseInstanceEvent.Invoke(instance);

    protected virtual void OnDisposeInstance(TSceneObject instance) => onDisposeInstanceEvent.Invoke(instance);

    private SceneObjectPool PoolOf(TSceneObject template, string operation)
    {
        if (IsDestroyed) throw new InvalidOperationException($"[AbstractSceneObjectBank.{operation}] Already disposed... {Name}({Go.Number})");
        if (_pools.TryGetValue(template.Name, out var pool)) return pool;
        _pools.Add(template.Name, pool = new SceneObjectPool(this, template));
        _poolList.Add(pool);
        OnAllocatePool(pool);
        return pool;
    }

    /// <summary>The objects of one template. Idle objects are hidden, and the one that has waited longest is used first.</summary>
    public sealed class SceneObjectPool(AbstractSceneObjectBank<TSceneObject> bank, TSceneObject template)
    {
        private readonly Queue<TSceneObject> _buffer = new();
        private bool _isDisposed;

        public int TargetBufferSize { get; set; } = bank.bufferSize;

        /// <summary>Number of idle objects.</summary>
        public int BufferSize => _buffer.Count;

        public bool IsClearing { get; private set; }

        public TSceneObject Allocate()
        {
            Check(nameof(Allocate), "Disposing");
            var instance = Templates.Copy(template.Go, bank.Go).Get<TSceneObject>()!;
            (instance.PoolName, instance.IsOut) = (template.Name, true);
            bank.OnAllocateInstance(instance);
            return instance;
        }

        public TSceneObject Get(Vector3 position, Quaternion rotation, Vector3 scale)
        {
            Check(nameof(Get), "Disposed");
            var instance = Take();
            instance.IsOut = true;
            instance.Go.Name = template.Name;
            instance.Go.Parent = bank.Go;
            (instance.Pivot.WorldPosition, instance.Pivot.WorldRotation, instance.Pivot.Scale) = (position, rotation, scale);
            instance.SetGameObjectVisible();
            bank.OnGetInstance(instance);
            return instance;
        }

        public void Release(TSceneObject instance)
        {
            Check(nameof(Release), "Disposed");
            bank.OnReleaseInstance(instance);
            instance.IsOut = false;
            instance.SetGameObjectInvisible();
            instance.Go.Parent = bank.Go;
            instance.Go.Name = template.Name;
            _buffer.Enqueue(instance);
        }

        public void Clear()
        {
            if (IsClearing) throw new InvalidOperationException(Describe(nameof(Clear), "Already clearing"));
            IsClearing = true;
            while (_buffer.TryDequeue(out var instance))
            {
                bank.OnDisposeInstance(instance);
                instance.Go.Destroy();
            }
            IsClearing = false;
        }

        internal void Fill()
        {
            if (_isDisposed || IsClearing || _buffer.Count >= TargetBufferSize) return;
            Allocate().Release();
        }

        internal void Dispose() => (TargetBufferSize, IsClearing, _isDisposed) = (0, true, true);

        private TSceneObject Take()
        {
            while (_buffer.TryDequeue(out var idle))
                if (idle.Exists) return idle;
            return Allocate();
        }

        private void Check(string operation, string whenDisposed)
        {
            if (_isDisposed) throw new InvalidOperationException(Describe(operation, whenDisposed));
            if (IsClearing) throw new InvalidOperationException(Describe(operation, "Clearing"));
        }

        private string Describe(string operation, string state) => $"[SceneObjectPool.{operation}] {state}... {template.Name}({template.Go.Number})";
    }
}

/// <summary>A bank of which there is one for each type. <see cref="Instance"/> is the bank that was created last.</summary>
public abstract class AbstractSceneObjectBank<TBank, TObject> : AbstractSceneObjectBank<TObject>
    where TBank : AbstractSceneObjectBank<TBank, TObject>
    where TObject : AbstractSceneObject<TObject>
{
    static AbstractSceneObjectBank() => World.Resetting += static () => (Instance, HasSingleton) = (null!, false);

    public static TBank Instance { get; private set; } = null!;

    public static bool HasSingleton { get; private set; }

    protected override void OnCreate()
    {
        base.OnCreate();
        Instance = (TBank)this;
        HasSingleton = true;
    }
}

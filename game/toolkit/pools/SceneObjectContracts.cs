using Corvane.EngineTools.Components;

namespace Corvane.EngineTools.SceneObjectBankSystem;

public interface ISceneObjectPool
{
    /// <summary>Removes all pools with their idle objects.</summary>
    void Clear();

    /// <summary>Destroys the objects in use.</summary>
    void DestroyExistingInstances();
}

public interface ISceneObjectPool<TSceneObject> : ISceneObjectPool
{
    TSceneObject Allocate(TSceneObject template);

    TSceneObject Get(TSceneObject template, Vector3 position, Quaternion rotation, Vector3 scale);

    void Release(TSceneObject instance);
}

public interface ISceneObject<TSceneObject>
{
    string GetPoolName();

    void SetGameObjectVisible();

    void SetGameObjectInvisible();

    void Release();
}

/// <summary>An object that is taken from a pool and returned to it instead of being destroyed.</summary>
public abstract class AbstractSceneObject<TSceneObject> : AbstractPivot, ISceneObject<TSceneObject>
    where TSceneObject : AbstractSceneObject<TSceneObject>
{
    /// <summary>Name of the template, which identifies the pool.</summary>
    public string PoolName { get; internal set; } = "";

    /// <summary>Whether the object is in use. False while it waits in its pool, and after it has been given up.</summary>
    internal bool IsOut { get; set; }

    public virtual string GetPoolName() => PoolName;

    public virtual void SetGameObjectVisible() => Go.ActiveSelf = true;

    public virtual void SetGameObjectInvisible() => Go.ActiveSelf = false;

    public virtual void Release() => GetSceneObjectPool().Release((TSceneObject)this);

    protected abstract ISceneObjectPool<TSceneObject> GetSceneObjectPool();
}

/// <summary>A pooled object that can be found by the number of its scene object while it is visible.</summary>
public abstract class AbstractGameObjectController<TController> : AbstractSceneObject<TController>
    where TController : AbstractGameObjectController<TController>
{
    private static readonly Dictionary<int, TController> Shown = [];

    private bool _isStarted;

    static AbstractGameObjectController() => World.Resetting += Shown.Clear;

    public static IReadOnlyDictionary<int, TController> Collection => Shown;

    public int ModelId => Go.Number;

    /// <summary>Registers the object and calls <see cref="OnStartRoutine"/>.</summary>
    protected sealed override void OnStart()
    {
        _isStarted = true;
        Shown.TryAdd(ModelId, (TController)this);
        OnStartRoutine();
    }

    /// <summary>Registers the object and calls <see cref="OnEnableRoutine"/>, but not the first time that the object is shown.</summary>
    protected sealed override void OnEnable()
    {
        if (!_isStarted) return;
        Shown.TryAdd(ModelId, (TController)this);
        OnEnableRoutine();
    }

    protected sealed override void OnDisable() => Shown.Remove(ModelId);

    protected virtual void OnStartRoutine() { }

    protected virtual void OnEnableRoutine() { }
}

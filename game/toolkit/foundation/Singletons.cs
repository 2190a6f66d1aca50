namespace Stellan;

/// <summary>
/// One component per concrete type, found or made at first use. A subclass calls <see cref="Validate"/> first thing
/// in its creation; on a duplicate the rest of that creation still runs once, so keep a flag where that matters.
/// </summary>
public abstract class AbstractSingletonComponent<T> : Component where T : Component, new()
{
    private static T? _instance;

    static AbstractSingletonComponent() => World.Resetting += static () => _instance = null;

    public static bool HasInstance => _instance is { Exists: true };

    public static T I
    {
        get
        {
            if (FindOrCreate()) Log.Info("Singleton Created: " + typeof(T).Name);
            return _instance!;
        }
    }

    protected bool IsValidInstance => ReferenceEquals(_instance, this);

    public static void CreateInstance() => FindOrCreate();

    /// <summary>Destroys this component's whole object when another one is the instance.</summary>
    protected virtual void Validate()
    {
        CreateInstance();
        if (!IsValidInstance) Owner.Destroy();
    }

    private static bool FindOrCreate()
    {
        if (HasInstance) return false;
        _instance = World.Find<T>();
        if (_instance != null) return false;
        // The new component validates itself while it is created, so it has to be the instance before that.
        var component = new T();
        _instance = component;
        _ = new SceneObject(typeof(T).Name, null, null, component);
        return true;
    }
}

/// <summary>As its base; its object outlives scene loads, as every root object here does.</summary>
public abstract class AbstractPersistantSingletonComponent<T> : AbstractSingletonComponent<T> where T : Component, new();

/// <summary>One authored asset per concrete type, in the file of the type's name.</summary>
public abstract class AbstractSingletonAsset<TAsset> : AbstractAsset where TAsset : AbstractSingletonAsset<TAsset>
{
    private static TAsset? _instance;

    static AbstractSingletonAsset() => World.Resetting += static () => _instance = null;

    public static bool HasInstance => _instance != null;

    /// <summary>Null when there is no such file; each use then looks again and warns again.</summary>
    public static TAsset? I
    {
        get
        {
            if (_instance != null) return _instance;
            _instance = Content.Find<TAsset>(typeof(TAsset).Name);
            Log.Info("Singleton Created: " + typeof(TAsset).Name);
            return _instance;
        }
    }
}

/// <summary>One plain object per concrete type, made at first use.</summary>
public abstract class AbstractSingletonInstance<T> where T : class, new()
{
    private static T? _instance;

    static AbstractSingletonInstance() => World.Resetting += static () => _instance = null;

    public static bool HasInstance => _instance != null;

    public static T I
    {
        get
        {
            if (_instance != null) return _instance;
            _instance = new T();
            Log.Info("Singleton Created: " + typeof(T).Name);
            return _instance;
        }
    }
}

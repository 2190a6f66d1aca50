namespace Stellan;

/// <summary>
/// A component of which there is one for each type, found or created on first use. Subclasses call <see cref="Validate"/> at the start of
/// their creation. On a duplicate, the rest of that creation still runs, so use a flag where that matters.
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

    /// <summary>Destroys the object of this component if another component is the instance.</summary>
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
        // The new component calls Validate during its creation, so it must be the instance before that.
        var component = new T();
        _instance = component;
        _ = new SceneObject(typeof(T).Name, null, null, component);
        return true;
    }
}

/// <summary>The same as its base. Its object survives the loading of scenes, like every root object in this engine.</summary>
public abstract class AbstractPersistantSingletonComponent<T> : AbstractSingletonComponent<T> where T : Component, new();

/// <summary>An authored asset of which there is one for each type, in the file with the type's name.</summary>
public abstract class AbstractSingletonAsset<TAsset> : AbstractAsset where TAsset : AbstractSingletonAsset<TAsset>
{
    private static TAsset? _instance;

    static AbstractSingletonAsset() => World.Resetting += static () => _instance = null;

    public static bool HasInstance => _instance != null;

    /// <summary>The only asset; null if there is no such file. Each further use then searches again and logs another warning.</summary>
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

/// <summary>An object of which there is one for each type, created on first use.</summary>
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

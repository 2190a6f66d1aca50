namespace Wendmoor.Fablewick;

/// <summary>The service that is started first. The sign-in waits for it.</summary>
public sealed class PlatformManager : AbstractSingletonInstance<PlatformManager>
{
    public bool IsInitialized { get; private set; }

    public void Initialize()
    {
        if (IsInitialized) throw new InvalidOperationException("PlatformManager Already Initialized");
        IsInitialized = true;
    }

    public void Deinitialize()
    {
        if (!IsInitialized) throw new InvalidOperationException("PlatformManager Already Deinitialized");
        IsInitialized = false;
    }

    /// <summary>Called once per frame, before all modules.</summary>
    public void Update() { }
}

/// <summary>Creates the objects that exist as long as the program runs, and the data that screens show.</summary>
public static class SystemManager
{
    static SystemManager() => World.Resetting += static () => IsInitialized = false;

    public static bool IsInitialized { get; private set; }

    public static void Initialize()
    {
        if (IsInitialized) throw new InvalidOperationException("SystemManager Already Initialized");
        IsInitialized = true;
        foreach (var template in SettingHub.I.App.persistantGameObjects)
            if (World.Find(template.Name) == null) template.Copy();
        DataManager.I.Initialize();
    }

    public static void Deinitialize()
    {
        if (!IsInitialized) throw new InvalidOperationException("SystemManager Already Deinitialized");
        DataManager.I.Deinitialize();
        IsInitialized = false;
    }
}

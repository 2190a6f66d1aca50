namespace Wendmoor.Fablewick;

/// <summary>The first thing that the host starts. The sign-in waits for it.</summary>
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

    /// <summary>Once a frame, before all modules.</summary>
    public void Update() { }
}

/// <summary>Makes the objects that last as long as the program, and the data that screens are bound to.</summary>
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

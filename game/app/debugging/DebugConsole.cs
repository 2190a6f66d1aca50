namespace Wendmoor.Fablewick;

/// <summary>The developers' console. It has no page yet.</summary>
public static class DebugConsole
{
    static DebugConsole() => World.Resetting += static () => IsInitialized = false;

    public static bool IsInitialized { get; private set; }

    public static void Initialize() => IsInitialized = true;
}

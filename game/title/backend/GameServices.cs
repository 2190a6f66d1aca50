using Services;

namespace Wendmoor.Fablewick;

/// <summary>Access to the services behind the game. The host sets them before the first frame.</summary>
public static class GameServices
{
    private static IServices? _current;

    static GameServices() => World.Resetting += static () => _current = null;

    public static IServices Current
    {
        get => _current ?? throw new InvalidOperationException("The game was started without services");
        set => _current = value;
    }

    public static IBackend Backend => Current.Backend;
}

using System.Numerics;

namespace Engine;

/// <summary>Facts about the running program, and what it can ask of its host: the desktop program, or a test.</summary>
public static class Application
{
    static Application() => World.Resetting += Reset;

    /// <summary>Whether the game runs in a developer's editor. Only tests set this; it is never true in the shipped game.</summary>
    public static bool IsEditor { get; set; }

    public static string ProductName { get; set; } = "Fablewick";

    public static string Version { get; set; } = "1.0.0";

    /// <summary>Folder with this player's files. The host sets it before the first frame.</summary>
    public static string DataFolder { get; set; } = Path.Combine(Path.GetTempPath(), "fablewick");

    /// <summary>Frames per second that the host aims at; <see cref="int.MaxValue"/> follows the screen's refresh rate.</summary>
    public static int TargetFrameRate { get; set; } = 60;

    /// <summary>Keeps the screen from going dark while the game runs.</summary>
    public static bool NeverSleeps { get; set; }

    /// <summary>The window's drawable size in device pixels.</summary>
    public static Vector2 ScreenSize { get; set; } = new(1080, 1920);

    public static bool IsQuitting { get; private set; }

    /// <summary>Raised by <see cref="Quit"/>. The host ends the program after the current frame.</summary>
    public static event Action? Quitting;

    /// <summary>
    /// Called when the player closes the window. The game saves and then calls <see cref="Quit"/>; without a handler the program ends at
    /// once.
    /// </summary>
    public static Action? CloseHandler { get; set; }

    /// <summary>
    /// Time of the request to close that the game is following, as <see cref="Clock.RealSeconds"/>; infinite if there is none. The host
    /// ends a game that doesn't quit in time.
    /// </summary>
    public static double CloseRequestedAt { get; private set; } = double.PositiveInfinity;

    /// <summary>Opens a page in the player's browser; null where there is no browser.</summary>
    public static Action<Uri>? LinkOpener { get; set; }

    /// <summary>
    /// Asks the game to close, as the window's close button does. Further requests have no effect until the first is cancelled.
    /// </summary>
    public static void RequestClose()
    {
        if (CloseRequestedAt < double.PositiveInfinity) return;
        CloseRequestedAt = Clock.RealSeconds;
        if (CloseHandler == null) Quit();
        else CloseHandler();
    }

    /// <summary>
    /// Keeps the game open after a request to close, because the player has a message to read first. The next request is followed as usual.
    /// </summary>
    public static void CancelClose() => CloseRequestedAt = double.PositiveInfinity;

    public static void Quit()
    {
        if (IsQuitting) return;
        IsQuitting = true;
        Quitting?.Invoke();
    }

    /// <summary>
    /// Opens a page in the player's browser. Refuses everything but absolute http and https addresses (and mailto addresses, if allowed)
    /// with a warning.
    /// </summary>
    public static bool OpenLink(string address, bool allowsMail = false)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var uri)
            && (uri.Scheme == Uri.UriSchemeHttp || uri.Scheme == Uri.UriSchemeHttps || (allowsMail && uri.Scheme == Uri.UriSchemeMailto)))
        {
            LinkOpener?.Invoke(uri);
            return true;
        }
        Log.Warning($"[{nameof(Application)}.{nameof(OpenLink)}] refused: not a web address");
        return false;
    }

    private static void Reset()
    {
        (IsEditor, IsQuitting, TargetFrameRate, NeverSleeps) = (false, false, 60, false);
        ScreenSize = new Vector2(1080, 1920);
        CloseRequestedAt = double.PositiveInfinity;
        (LinkOpener, CloseHandler) = (null, null);
        Quitting = null;
    }
}

using System.Numerics;

namespace Engine;

/// <summary>Facts about the running program and what it may ask of its host.</summary>
public static class Application
{
    static Application() => World.Resetting += Reset;

    /// <summary>True only where tests want a developer's editor; never in the shipped game.</summary>
    public static bool IsEditor { get; set; }

    public static string ProductName { get; set; } = "Fablewick";

    public static string Version { get; set; } = "1.0.0";

    /// <summary>Where this player's files are kept. Set by the host before the first frame.</summary>
    public static string DataFolder { get; set; } = Path.Combine(Path.GetTempPath(), "fablewick");

    /// <summary>Frames a second that the host aims at; <see cref="int.MaxValue"/> leaves it to the screen.</summary>
    public static int TargetFrameRate { get; set; } = 60;

    /// <summary>Keeps the screen from going dark while the game runs.</summary>
    public static bool NeverSleeps { get; set; }

    /// <summary>The window's drawable size in device pixels.</summary>
    public static Vector2 ScreenSize { get; set; } = new(1080, 1920);

    public static bool IsQuitting { get; private set; }

    /// <summary>The host ends the program after this frame.</summary>
    public static event Action? Quitting;

    /// <summary>What happens when the player closes the window. The game saves and then calls <see cref="Quit"/>; without a handler it ends at once.</summary>
    public static Action? CloseHandler { get; set; }

    /// <summary>Real seconds of the request to close that is being followed; infinite while there is none. The host ends a game that doesn't follow it in time.</summary>
    public static double CloseRequestedAt { get; private set; } = double.PositiveInfinity;

    /// <summary>How the host opens a page. Null where there is no browser.</summary>
    public static Action<Uri>? LinkOpener { get; set; }

    /// <summary>As the window's own button does. Further requests change nothing.</summary>
    public static void RequestClose()
    {
        if (CloseRequestedAt < double.PositiveInfinity) return;
        CloseRequestedAt = Clock.RealSeconds;
        if (CloseHandler == null) Quit();
        else CloseHandler();
    }

    /// <summary>The game stays open after all: the player has something to read first. Another request counts anew.</summary>
    public static void CancelClose() => CloseRequestedAt = double.PositiveInfinity;

    public static void Quit()
    {
        if (IsQuitting) return;
        IsQuitting = true;
        Quitting?.Invoke();
    }

    /// <summary>Opens a page in the player's browser. Anything but a whole http or https address is refused with a warning.</summary>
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

using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Desktop;

/// <summary>
/// The desktop closes while the game runs. X11's own library ends the program then; here it only says so, and the game
/// can still save.
/// </summary>
internal static unsafe class DisplayLoss
{
    /// <summary>From then on nothing may be asked of the window.</summary>
    public static bool HasHappened { get; private set; }

    /// <summary>Other systems have no such connection, and versions of the library from before 2020 can't go on without it.</summary>
    public static void Outlive(SDL_Window* window)
    {
        IntPtr connection = SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_X11_DISPLAY_POINTER, 0);
        if (connection == 0 || !NativeLibrary.TryLoad("libX11.so.6", out var library) || !NativeLibrary.TryGetExport(library, "XSetIOErrorExitHandler", out var setExit)) return;
        // It calls both, one after the other, and each ends the program unless it is replaced.
        var setError = (delegate* unmanaged<delegate* unmanaged<IntPtr, int>, IntPtr>)NativeLibrary.GetExport(library, "XSetIOErrorHandler");
        setError(&Note);
        ((delegate* unmanaged<IntPtr, delegate* unmanaged<IntPtr, IntPtr, void>, IntPtr, void>)setExit)(connection, &GoOn, 0);
    }

    [UnmanagedCallersOnly]
    private static int Note(IntPtr connection)
    {
        HasHappened = true;
        return 0;
    }

    [UnmanagedCallersOnly]
    private static void GoOn(IntPtr connection, IntPtr data) { }
}

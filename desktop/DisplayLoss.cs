using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Desktop;

/// <summary>
/// Lets the game continue when the X11 display closes, so that it can still save. X11's own library would end the program at once.
/// </summary>
internal static unsafe class DisplayLoss
{
    /// <summary>Whether the display has closed. From then on, no function of the window may be called.</summary>
    public static bool HasHappened { get; private set; }

    /// <summary>
    /// Replaces the library's handlers for a closed display. Does nothing on other systems, which have no such display, and with versions
    /// of the library from before 2020, which can't continue after it has closed.
    /// </summary>
    public static void Outlive(SDL_Window* window)
    {
        IntPtr connection = SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_X11_DISPLAY_POINTER, 0);
        if (connection == 0 || !NativeLibrary.TryLoad("libX11.so.6", out var library) || !NativeLibrary.TryGetExport(library, "XSetIOErrorExitHandler", out var setExit)) return;
        // The library calls both handlers, one after the other. Each of them ends the program unless it is replaced.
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

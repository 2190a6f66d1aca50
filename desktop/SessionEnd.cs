using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Desktop;

/// <summary>
/// Saves the game when the player logs out of Windows or shuts it down. Windows first tells the window, and ends the program as soon as
/// that has answered. SDL doesn't report this, so the game has to be saved before the answer.
/// </summary>
internal static unsafe partial class SessionEnd
{
    private const int WindowProcedure = -4;
    private const uint EndSession = 0x16;

    private static Action? _save;
    private static IntPtr _former;

    /// <summary>Calls <paramref name="save"/> when the session ends. Does nothing on other systems, which send signals instead.</summary>
    public static void Await(Window window, Action save)
    {
        if (!OperatingSystem.IsWindows()) return;
        _save = save;
        IntPtr handle = SDL_GetPointerProperty(SDL_GetWindowProperties(window.Handle), SDL_PROP_WINDOW_WIN32_HWND_POINTER, 0);
        _former = SetWindowLong(handle, WindowProcedure, (IntPtr)(delegate* unmanaged<IntPtr, uint, IntPtr, IntPtr, IntPtr>)&Take);
    }

    [UnmanagedCallersOnly]
    private static IntPtr Take(IntPtr window, uint message, IntPtr first, IntPtr second)
    {
        if (message == EndSession && first != 0) _save?.Invoke();
        return CallWindowProc(_former, window, message, first, second);
    }

    [LibraryImport("user32", EntryPoint = "SetWindowLongPtrW")]
    private static partial IntPtr SetWindowLong(IntPtr window, int index, IntPtr value);

    [LibraryImport("user32", EntryPoint = "CallWindowProcW")]
    private static partial IntPtr CallWindowProc(IntPtr procedure, IntPtr window, uint message, IntPtr first, IntPtr second);
}

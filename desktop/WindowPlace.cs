using System.Globalization;
using Engine;
using SDL;
using static SDL.SDL3;

namespace Desktop;

/// <summary>How much of the screen the window takes.</summary>
internal enum WindowExtent
{
    Own = 0,
    Maximised = 1,
    FullScreen = 2,
}

/// <summary>Place and size of the window in points, kept from one start to the next.</summary>
internal readonly unsafe record struct WindowPlace(int X, int Y, int Width, int Height, WindowExtent Extent)
{
    private const string Key = "Window";

    /// <summary>
    /// Reads the saved place. Returns null if there is none, or if the window's upper edge, by which it is moved, would lie outside the
    /// current screens.
    /// </summary>
    public static WindowPlace? Load()
    {
        int[] numbers = [.. Preferences.GetString(Key).Split(' ').Select(static n => int.TryParse(n, CultureInfo.InvariantCulture, out int number) ? number : 0)];
        if (numbers is not [var x, var y, > 0 and var width, > 0 and var height, var extent]) return null;
        var edge = new SDL_Point { x = x + width / 2, y = y };
        SDL_Rect free;
        if (!SDL_GetDisplayUsableBounds(SDL_GetDisplayForPoint(&edge), &free) || edge.x < free.x || edge.x >= free.x + free.w || edge.y < free.y || edge.y >= free.y + free.h) return null;
        return new(x, y, Math.Min(width, free.w), Math.Min(height, free.h), (WindowExtent)extent);
    }

    public static void Save(SDL_Window* window)
    {
        var flags = SDL_GetWindowFlags(window);
        var place = Load() ?? default;
        var extent = (flags & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0 ? WindowExtent.FullScreen : (flags & SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) != 0 ? WindowExtent.Maximised : WindowExtent.Own;
        // A window that fills the screen keeps the saved size, to which it returns later.
        if (extent == WindowExtent.Own || place.Width == 0)
        {
            int x, y, width, height;
            if ((flags & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0 || !SDL_GetWindowPosition(window, &x, &y) || !SDL_GetWindowSize(window, &width, &height)) return;
            place = new(x, y, width, height, WindowExtent.Own);
        }
        Preferences.SetString(Key, string.Create(CultureInfo.InvariantCulture, $"{place.X} {place.Y} {place.Width} {place.Height} {(int)extent}"));
        Preferences.Save();
    }

    public void Apply(SDL_Window* window)
    {
        SDL_SetWindowPosition(window, X, Y);
        if (Extent == WindowExtent.Maximised) SDL_MaximizeWindow(window);
        if (Extent == WindowExtent.FullScreen) SDL_SetWindowFullscreen(window, true);
    }
}

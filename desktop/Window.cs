using Engine;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Desktop;

/// <summary>
/// The game's only window: upright and freely resizable. It is drawn by the graphics card, or as plain pixels if there is no real one.
/// </summary>
internal sealed unsafe class Window : IDisposable
{
    private const int DesignWidth = 1080, DesignHeight = 1920, SmallestWidth = 270, SmallestHeight = 480;
    private const int RoomForSceneList = 300;
    private const int UsualRefreshRate = 60;
    private const float PartOfScreen = 0.92f;

    private readonly WindowCanvas _canvas;

    private Window(SDL_Window* handle, WindowCanvas canvas)
    {
        Handle = handle;
        _canvas = canvas;
        ShowIcon(handle);
        SDL_SetWindowMinimumSize(handle, SmallestWidth, SmallestHeight);
        SDL_ShowWindow(handle);
        ReadSize();
        // Must come last: SDL waits for the display's answer while it shows a window. Without the library's own handlers, it would wait
        // forever for a closed display.
        DisplayLoss.Outlive(handle);
    }

    public SDL_Window* Handle { get; private set; }

    /// <summary>Size in device pixels.</summary>
    public (int Width, int Height) Size { get; private set; }

    /// <summary>Device pixels per point. The pointer's position is reported in points.</summary>
    public float Density { get; private set; } = 1;

    /// <summary>Refresh rate of the screen, in frames per second.</summary>
    public int RefreshRate { get; private set; } = UsualRefreshRate;

    public bool WaitsForScreen => _canvas.WaitsForScreen;

    /// <summary>Whether the window, and no other program, is in front.</summary>
    public bool HasFocus => !DisplayLoss.HasHappened && (SDL_GetWindowFlags(Handle) & SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS) != 0;

    /// <summary>
    /// Opens the window. Returns null if there is no screen; <paramref name="problem"/> then says so in plain words for the player.
    /// </summary>
    public static Window? Open(Options options, out string? problem)
    {
        problem = null;
        // By default SDL drops some clicks. With this hint it reports all of them, and WindowEvents decides which ones count.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8);
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1"u8);
        // With this way of input, a quick click is reported twice by X servers whose window manager examines each click first.
        SDL_SetHint("SDL_VIDEO_X11_XINPUT2"u8, "0"u8);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
        {
            problem = $"No window can be opened: {SDL_GetError()}. The game needs a screen; on Linux, DISPLAY or WAYLAND_DISPLAY must name one.";
            return null;
        }
        var place = options.KeepsPlace ? WindowPlace.Load() : null;
        var (width, height) = options.Size is { } wanted ? Limit(wanted) : place is { } former ? (former.Width, former.Height) : UsualSize();
        if (options.ShowsScenes) width += RoomForSceneList;
        if (options.UsesGraphicsCard != false && OpenWithCard(width, height, place, options.UsesGraphicsCard == true) is { } window) return window;

        // Must be set before the first window surface exists. Otherwise the surface is shown through software OpenGL, which takes forty
        // times as long.
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8);
        var handle = Create(width, height, place, 0);
        if (handle != null) return new Window(handle, new PixelCanvas(handle));
        problem = $"No window can be opened: {SDL_GetError()}";
        SDL_Quit();
        return null;
    }

    /// <summary>Called after the window has changed its size or moved to another screen.</summary>
    public void Resize()
    {
        ReadSize();
        _canvas.Resize();
    }

    /// <summary>Draws one picture and shows it.</summary>
    public void Draw(Painter painter, Action<Painter> draw) => _canvas.Draw(painter, Size.Width, Size.Height, draw);

    /// <summary>Shows the last picture again, after something else had covered the window.</summary>
    public void ShowAgain() => _canvas.ShowAgain();

    /// <summary>Switches between the whole screen and the window as it was before.</summary>
    public void ToggleFullScreen() => SDL_SetWindowFullscreen(Handle, (SDL_GetWindowFlags(Handle) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) == 0);

    /// <summary>Shows a message in a dialog of the system. This works even before there is a window.</summary>
    public static void ShowMessage(string text, Window? above)
    {
        Console.Error.WriteLine(text);
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_WARNING, Application.ProductName, text, above == null ? null : above.Handle);
    }

    /// <summary>Remembers the window's place and size for the next start.</summary>
    public void KeepPlace()
    {
        if (!DisplayLoss.HasHappened) WindowPlace.Save(Handle);
    }

    public void Dispose()
    {
        if (Handle == null || DisplayLoss.HasHappened) return;
        _canvas.Dispose();
        SDL_DestroyWindow(Handle);
        Handle = null;
        SDL_Quit();
    }

    private static Window? OpenWithCard(int width, int height, WindowPlace? place, bool acceptsSoftware)
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DOUBLEBUFFER, 1);
        var handle = Create(width, height, place, SDL_WindowFlags.SDL_WINDOW_OPENGL);
        if (handle == null) return null;
        if (CardCanvas.Create(handle, acceptsSoftware) is { } canvas) return new Window(handle, canvas);
        SDL_DestroyWindow(handle);
        return null;
    }

    private static SDL_Window* Create(int width, int height, WindowPlace? place, SDL_WindowFlags flags)
    {
        var handle = SDL_CreateWindow(Application.ProductName, width, height,
            flags | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN);
        if (handle != null) place?.Apply(handle);
        return handle;
    }

    /// <summary>Sets the icon for the window's title bar and the list of running programs.</summary>
    private static void ShowIcon(SDL_Window* handle)
    {
        const int size = 128;
        using var image = Picture.RenderImage(size, size, static painter => painter.DrawSprite(Sprite.Find("title/icon"), new Rect(0, 0, size, size)));
        using var pixels = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        if (!image.ReadPixels(pixels.Info, pixels.GetPixels(), pixels.RowBytes, 0, 0)) return;
        var surface = SDL_CreateSurfaceFrom(size, size, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, pixels.GetPixels(), pixels.RowBytes);
        SDL_SetWindowIcon(handle, surface);
        SDL_DestroySurface(surface);
    }

    /// <summary>
    /// Returns the size for the first start: as high as the screen comfortably allows, and at most the size for which the interface is
    /// designed.
    /// </summary>
    private static (int Width, int Height) UsualSize()
    {
        SDL_Rect free;
        if (!SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &free)) return (DesignWidth / 2, DesignHeight / 2);
        float scale = Math.Min(1, Math.Min(free.h * PartOfScreen / DesignHeight, free.w * PartOfScreen / DesignWidth));
        return ((int)(DesignWidth * scale), (int)(DesignHeight * scale));
    }

    /// <summary>
    /// Limits a size to that of the screen, because a larger window can't be seen completely and a huge one can't be drawn.
    /// </summary>
    private static (int Width, int Height) Limit((int Width, int Height) wanted)
    {
        SDL_Rect screen;
        if (!SDL_GetDisplayBounds(SDL_GetPrimaryDisplay(), &screen)) return wanted;
        return (Math.Min(wanted.Width, screen.w), Math.Min(wanted.Height, screen.h));
    }

    private void ReadSize()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(Handle, &width, &height);
        Size = (width, height);
        Density = SDL_GetWindowPixelDensity(Handle);
        var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(Handle));
        RefreshRate = mode != null && mode->refresh_rate >= 1 ? (int)(mode->refresh_rate + 0.5f) : UsualRefreshRate;
    }
}

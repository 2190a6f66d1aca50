/*
 * Draws the window's picture with Skia through an OpenGL context that SDL makes. Create either
 * hands back a canvas that owns both contexts or destroys the OpenGL context and returns null, so
 * that the caller can choose another canvas. Draw makes the surface when there is none, and Resize
 * only drops it, so the next Draw builds one in the new size.
 */
using System.Runtime.InteropServices;
using Engine;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Desktop;

/// <summary>Draws through OpenGL on a real graphics card.</summary>
internal sealed unsafe class CardCanvas : WindowCanvas
{
    private const uint RendererName = 0x1F01, Rgba8 = 0x8058;
    private const long CacheBytes = 384L << 20;

    private static readonly string[] Imitations = ["llvmpipe", "softpipe", "swrast", "SwiftShader", "Software Rasterizer", "GDI Generic"];

    private readonly SDL_Window* _window;
    private readonly SDL_GLContextState* _state;
    private readonly GRContext _context;
    private GRBackendRenderTarget? _target;
    private SKSurface? _surface;

    private CardCanvas(SDL_Window* window, SDL_GLContextState* state, GRContext context)
    {
        _window = window;
        _state = state;
        _context = context;
        // True only if the driver accepts one swap per screen refresh. FrameLoop then sleeps less
        // and leaves the rest of the wait to the swap.
        WaitsForScreen = SDL_GL_SetSwapInterval(1);
        context.SetResourceCacheLimit(CacheBytes);
    }

    public override bool WaitsForScreen { get; }

    /// <summary>
    /// Returns null if there is no OpenGL, or only a software imitation of a graphics card while <paramref name="acceptsSoftware"/> is
    /// false.
    /// </summary>
    public static CardCanvas? Create(SDL_Window* window, bool acceptsSoftware)
    {
        var state = SDL_GL_CreateContext(window);
        if (state == null) return null;
        SDL_GL_MakeCurrent(window, state);
        string renderer = Renderer();
        // The renderer's name can be read only after the context has been made current. An empty
        // name matches no imitation and therefore counts as a real card.
        if (acceptsSoftware || !Array.Exists(Imitations, name => renderer.Contains(name, StringComparison.OrdinalIgnoreCase)))
        {
            // EGL functions are left out, because looking them up crashes some drivers.
            var names = GRGlInterface.Create(static name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name));
            if (names != null && GRContext.CreateGl(names) is { } context)
            {
                Log.Info($"[{nameof(CardCanvas)}] drawn by {renderer}");
                return new CardCanvas(window, state, context);
            }
        }
        SDL_GL_DestroyContext(state);
        return null;
    }

    public override void Draw(Painter painter, int width, int height, Action<Painter> draw)
    {
        if (_surface == null)
        {
            // Framebuffer 0 is the window itself. The 8 stencil bits match what Window requests
            // before it creates the window.
            _target = new GRBackendRenderTarget(width, height, 0, 8, new GRGlFramebufferInfo(0, Rgba8));
            _surface = SKSurface.Create(_context, _target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
            if (_surface == null) return;
        }
        painter.Begin(_surface.Canvas, 1, new Rect(0, 0, width, height));
        draw(painter);
        painter.End();
        _context.Flush();
        SDL_GL_SwapWindow(_window);
    }

    public override void Resize()
    {
        // The surface draws into the target, so it goes first.
        _surface?.Dispose();
        _target?.Dispose();
        (_surface, _target) = (null, null);
    }

    public override void Dispose()
    {
        Resize();
        // Skia frees its OpenGL objects here, which needs the OpenGL context to exist still.
        _context.Dispose();
        SDL_GL_DestroyContext(_state);
    }

    private static string Renderer()
    {
        var getString = (delegate* unmanaged<uint, byte*>)SDL_GL_GetProcAddress("glGetString"u8);
        return getString == null ? "" : Marshal.PtrToStringUTF8((IntPtr)getString(RendererName)) ?? "";
    }
}

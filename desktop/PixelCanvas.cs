using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Desktop;

/// <summary>The window's own pixels in memory. Faster than a graphics card that is only imitated.</summary>
internal sealed unsafe class PixelCanvas(SDL_Window* window) : WindowCanvas
{
    private SKSurface? _surface;

    public override SKCanvas? Begin(int width, int height)
    {
        if (_surface != null) return _surface.Canvas;
        var pixels = SDL_GetWindowSurface(window);
        if (pixels == null) return null;
        var info = new SKImageInfo(pixels->w, pixels->h, SKColorType.Bgra8888, SKAlphaType.Opaque);
        _surface = SKSurface.Create(info, pixels->pixels, pixels->pitch);
        return _surface?.Canvas;
    }

    public override void Show() => SDL_UpdateWindowSurface(window);

    public override void Resize()
    {
        _surface?.Dispose();
        _surface = null;
    }

    public override void Dispose() => Resize();
}

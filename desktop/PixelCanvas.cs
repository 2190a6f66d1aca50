using Engine;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Desktop;

/// <summary>
/// Draws directly into the window's pixels in memory, which is faster than a software imitation of a graphics card. The pixels are kept
/// from frame to frame, so that only what has changed is painted and shown.
/// </summary>
internal sealed unsafe class PixelCanvas(SDL_Window* window) : WindowCanvas
{
    private SKSurface? _surface;
    private SKPixmap? _pixels;
    private SDL_Rect[] _shown = [];

    public override void Draw(Painter painter, int width, int height, Action<Painter> draw)
    {
        if (_surface == null)
        {
            var pixels = SDL_GetWindowSurface(window);
            if (pixels == null) return;
            _pixels = new SKPixmap(new SKImageInfo(pixels->w, pixels->h, SKColorType.Bgra8888, SKAlphaType.Opaque), pixels->pixels, pixels->pitch);
            _surface = SKSurface.Create(_pixels);
            // The painter can write to the pixels directly only if baked images have the same order of colours.
            painter.Pixels = SKImageInfo.PlatformColorType == SKColorType.Bgra8888 ? _pixels : null;
            painter.ForgetChanges();
        }
        var changes = painter.DrawChanges(_surface.Canvas, width, height, draw);
        if (changes.Count == 0) return;
        if (_shown.Length < changes.Count) _shown = new SDL_Rect[changes.Count * 2];
        for (int i = 0; i < changes.Count; i++) _shown[i] = new SDL_Rect { x = changes[i].Left, y = changes[i].Top, w = changes[i].Width, h = changes[i].Height };
        fixed (SDL_Rect* first = _shown) SDL_UpdateWindowSurfaceRects(window, first, changes.Count);
    }

    public override void ShowAgain()
    {
        if (_surface != null) SDL_UpdateWindowSurface(window);
    }

    public override void Resize()
    {
        _surface?.Dispose();
        _pixels?.Dispose();
        _surface = null;
    }

    public override void Dispose() => Resize();
}

using SkiaSharp;

namespace Desktop;

/// <summary>What the window's picture is drawn on.</summary>
internal abstract class WindowCanvas : IDisposable
{
    /// <summary>Showing a picture waits until the screen takes it.</summary>
    public virtual bool WaitsForScreen => false;

    /// <summary>Null when there is nothing to draw on at the moment.</summary>
    public abstract SKCanvas? Begin(int width, int height);

    public abstract void Show();

    /// <summary>The window's size changed: what was drawn on before no longer exists.</summary>
    public abstract void Resize();

    public abstract void Dispose();
}

using Engine;

namespace Desktop;

/// <summary>What the window's picture is drawn on.</summary>
internal abstract class WindowCanvas : IDisposable
{
    /// <summary>Showing a picture waits until the screen takes it.</summary>
    public virtual bool WaitsForScreen => false;

    /// <summary>Draws one picture and shows it. Nothing happens while there is nothing to draw on.</summary>
    public abstract void Draw(Painter painter, int width, int height, Action<Painter> draw);

    /// <summary>The system has lost what it showed.</summary>
    public virtual void ShowAgain() { }

    /// <summary>The window's size changed: what was drawn on before no longer exists.</summary>
    public abstract void Resize();

    public abstract void Dispose();
}

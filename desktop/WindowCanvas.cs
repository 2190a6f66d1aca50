using Engine;

namespace Desktop;

/// <summary>The surface on which the window's picture is drawn.</summary>
internal abstract class WindowCanvas : IDisposable
{
    /// <summary>Whether showing a picture waits for the screen's next refresh.</summary>
    public virtual bool WaitsForScreen => false;

    /// <summary>Draws one picture and shows it. Does nothing while there is no surface to draw on.</summary>
    public abstract void Draw(Painter painter, int width, int height, Action<Painter> draw);

    /// <summary>Shows the last picture again, because the system has lost it.</summary>
    public virtual void ShowAgain() { }

    /// <summary>Called when the window's size has changed, because the old surface no longer exists then.</summary>
    public abstract void Resize();

    public abstract void Dispose();
}

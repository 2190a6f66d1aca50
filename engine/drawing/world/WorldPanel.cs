using System.Numerics;

namespace Engine;

/// <summary>A panel in the world, centred on the object's position, for example the paper behind a text.</summary>
public sealed class WorldPanel : WorldDrawable
{
    /// <summary>Name of the panel's style.</summary>
    [Authored]
    public string Style { get; set; } = "Panel";

    /// <summary>Width and height in design pixels.</summary>
    [Authored]
    public Vector2 Size { get; set; } = new(200, 80);

    /// <summary>Space that <see cref="Fit"/> leaves around a text, on each side.</summary>
    [Authored]
    public Vector2 Padding { get; set; } = new(24, 14);

    protected override Rect Area => Rect.Around(default, Size.X, Size.Y);

    /// <summary>Sets the size so that the panel fits around a text.</summary>
    public void Fit(TextBlock text) => Size = text.Measure(text.Wraps ? text.Width : float.PositiveInfinity) + 2 * Padding;

    protected override void Draw(Painter painter, bool isMirrored) => painter.DrawPanel(PanelStyle.Find(Style), Area, Colour);
}

using System.Numerics;

namespace Engine;

/// <summary>A panel in the world, centred on the object's position: the paper behind a text.</summary>
public sealed class WorldPanel : WorldDrawable
{
    /// <summary>The look of the panel, by its style's name.</summary>
    [Authored]
    public string Style { get; set; } = "Panel";

    /// <summary>Width and height in design pixels.</summary>
    [Authored]
    public Vector2 Size { get; set; } = new(200, 80);

    /// <summary>What <see cref="Fit"/> leaves free around a text, on each side.</summary>
    [Authored]
    public Vector2 Padding { get; set; } = new(24, 14);

    protected override Rect Area => Rect.Around(default, Size.X, Size.Y);

    /// <summary>Takes the size of a text.</summary>
    public void Fit(TextBlock text) => Size = text.Measure(text.Wraps ? text.Width : float.PositiveInfinity) + 2 * Padding;

    protected override void Draw(Painter painter, bool isMirrored) => painter.DrawPanel(PanelStyle.Find(Style), Area, Colour);
}

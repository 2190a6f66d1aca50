namespace Engine;

/// <summary>A text that stands in the world, centred on the object's position: damage, names.</summary>
public sealed class WorldText : WorldDrawable
{
    /// <summary>Its colour is the text's; the drawable's own only fades it.</summary>
    public TextBlock Text { get; } = new() { Align = HorizontalAlign.Centre, VerticalAlign = VerticalAlign.Middle, Wraps = false };

    protected override Rect Area => Text.Bounds.Inset(-Text.Outline);

    protected override void Draw(Painter painter, bool isMirrored) => painter.DrawText(Text, default(System.Numerics.Vector2), Colour.A);
}

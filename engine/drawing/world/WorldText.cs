namespace Engine;

/// <summary>A text that stands in the world, centred on the object's position: damage, names.</summary>
public sealed class WorldText : WorldDrawable
{
    /// <summary>Its colour is the text's; the drawable's own only fades it.</summary>
    public TextBlock Text { get; } = new() { Align = HorizontalAlign.Centre, VerticalAlign = VerticalAlign.Middle, Wraps = false };

    /// <summary>What it says until code says otherwise.</summary>
    [Authored]
    public string Value
    {
        get => Text.Text;
        set => Text.Text = value;
    }

    /// <summary>"Body" or "Title".</summary>
    [Authored]
    public Font Font
    {
        get => Text.Font;
        set => Text.Font = value;
    }

    /// <summary>Height of the letters in design pixels.</summary>
    [Authored(Min = 1)]
    public float Size
    {
        get => Text.Size;
        set => Text.Size = value;
    }

    /// <summary>Colour of the letters.</summary>
    [Authored]
    public Colour TextColour
    {
        get => Text.Colour;
        set => Text.Colour = value;
    }

    /// <summary>Width of the line around each letter; 0 for none.</summary>
    [Authored(Min = 0)]
    public float Outline
    {
        get => Text.Outline;
        set => Text.Outline = value;
    }

    /// <summary>Colour of the line around the letters.</summary>
    [Authored]
    public Colour OutlineColour
    {
        get => Text.OutlineColour;
        set => Text.OutlineColour = value;
    }

    protected override Rect Area => Text.Bounds.Inset(-Text.Outline);

    protected override void Draw(Painter painter, bool isMirrored) => painter.DrawText(Text, default(System.Numerics.Vector2), Colour.A);
}

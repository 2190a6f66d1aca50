using System.Numerics;

namespace Engine;

/// <summary>A text in the world, centred on the object's position, for example damage or a name.</summary>
public sealed class WorldText : WorldDrawable
{
    /// <summary>
    /// Number of steps in which the size of a text changes while its scale grows by 1. Steps are used because the letters have to be drawn
    /// anew for each size.
    /// </summary>
    private const int SizeSteps = 20;

    /// <summary>The text and its style. Of the drawable's own colour, only the alpha applies.</summary>
    public TextBlock Text { get; } = new() { Align = HorizontalAlign.Centre, VerticalAlign = VerticalAlign.Middle, Wraps = false };

    /// <summary>Text that is shown at first.</summary>
    [Authored]
    public string Words
    {
        get => Text.Text;
        set => Text.Text = value;
    }

    /// <summary>Height of the letters in world units.</summary>
    [Authored(Min = 1)]
    public float Size
    {
        get => Text.Size;
        set => Text.Size = value;
    }

    /// <summary>Font of the text: "Body" or "Title".</summary>
    [Authored]
    public Font Font
    {
        get => Text.Font;
        set => Text.Font = value;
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

    /// <summary>Width of a second line around the first; 0 for none.</summary>
    [Authored(Min = 0)]
    public float Rim
    {
        get => Text.Rim;
        set => Text.Rim = value;
    }

    /// <summary>Colour of the second line.</summary>
    [Authored]
    public Colour RimColour
    {
        get => Text.RimColour;
        set => Text.RimColour = value;
    }

    /// <summary>Width at which lines are broken; 0 never breaks lines.</summary>
    [Authored(Min = 0)]
    public float MostWidth
    {
        get => Text.Wraps ? Text.Width : 0;
        set => (Text.Wraps, Text.Width) = (value > 0, value > 0 ? value : float.PositiveInfinity);
    }

    protected override Rect Area => Text.Bounds.Move(Origin).Inset(-Text.Outline - Text.Rim);

    /// <summary>
    /// Point from which the text is laid out: the left edge if the text has a width of its own, otherwise the object's position.
    /// </summary>
    private Vector2 Origin => Text.Width < float.PositiveInfinity ? new Vector2(-Text.Width / 2, 0) : default;

    protected override void Draw(Painter painter, bool isMirrored)
    {
        float scale = Transform.WorldScale.Y, steps = MathF.Round(scale * SizeSteps);
        painter.Push(Vector2.Zero, steps > 0 ? steps / SizeSteps / scale : 1);
        painter.DrawText(Text, Origin, Colour.A);
        painter.Pop();
    }
}

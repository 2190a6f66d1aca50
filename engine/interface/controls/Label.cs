using System.Numerics;

namespace Engine;

/// <summary>
/// Shows text in a rectangle. If the object has no size of its own, the text determines it. The text can contain markup for bold, colour
/// and size; this must be switched off for anything that other players wrote.
/// </summary>
public sealed class Label : Graphic, ILayoutContent
{
    private readonly TextBlock _block = new() { Align = HorizontalAlign.Centre, VerticalAlign = VerticalAlign.Middle };
    private int _foreignLimit;

    public Label()
    {
        CatchesPointer = false;
        Colour = Palette.Find("Ink");
    }

    /// <summary>The text that is shown.</summary>
    [Authored]
    public string Text
    {
        get => _block.Text;
        set
        {
            string text = _foreignLimit > 0 ? ForeignText.Clean(value, _foreignLimit, Wraps) : value ?? "";
            if (_block.Text == text) return;
            _block.Text = text;
            ContentResized();
        }
    }

    /// <summary>Height of the letters in design pixels.</summary>
    [Authored(Min = 1)]
    public float Size
    {
        get => _block.Size;
        set
        {
            if (_block.Size == value) return;
            _block.Size = value;
            ContentResized();
        }
    }

    /// <summary>Size down to which a text shrinks if it is too long for its rectangle; 0 keeps its size.</summary>
    [Authored(Min = 0)]
    public float MinSize
    {
        get => _block.MinSize;
        set => _block.MinSize = value;
    }

    /// <summary>"Body" or "Title". Characters that the font lacks come from the next font that has them.</summary>
    [Authored]
    public Font Font
    {
        get => _block.Font;
        set
        {
            if (_block.Font == value) return;
            _block.Font = value;
            ContentResized();
        }
    }

    /// <summary>Horizontal alignment of the lines.</summary>
    [Authored]
    public HorizontalAlign Align
    {
        get => _block.Align;
        set => _block.Align = value;
    }

    /// <summary>Vertical alignment of the lines.</summary>
    [Authored]
    public VerticalAlign VerticalAlign
    {
        get => _block.VerticalAlign;
        set => _block.VerticalAlign = value;
    }

    /// <summary>Whether lines that are too long for the rectangle are broken.</summary>
    [Authored]
    public bool Wraps
    {
        get => _block.Wraps;
        set
        {
            if (_block.Wraps == value) return;
            _block.Wraps = value;
            ContentResized();
        }
    }

    /// <summary>Whether a text on one line ends with dots if it doesn't fit at its smallest size.</summary>
    [Authored]
    public bool Shortens
    {
        get => _block.Shortens;
        set => _block.Shortens = value;
    }

    /// <summary>Distance between the lines, as a factor of the usual one.</summary>
    [Authored(Min = 0)]
    public float LineSpacing
    {
        get => _block.LineSpacing;
        set
        {
            if (_block.LineSpacing == value) return;
            _block.LineSpacing = value;
            ContentResized();
        }
    }

    /// <summary>Whether tags in the text are read. Must be off for texts that other players wrote.</summary>
    [Authored]
    public bool HasMarkup
    {
        get => _block.HasMarkup;
        set
        {
            if (_block.HasMarkup == value) return;
            _block.HasMarkup = value;
            ContentResized();
        }
    }

    /// <summary>
    /// For texts that other players or a server wrote: the greatest number of characters. Invisible characters are removed, and tags aren't
    /// read. 0 for the game's own texts.
    /// </summary>
    [Authored(Min = 0)]
    public int ForeignLimit
    {
        get => _foreignLimit;
        set
        {
            _foreignLimit = value;
            if (value == 0) return;
            HasMarkup = false;
            Text = Text;
        }
    }

    /// <summary>Width of the line around each letter; 0 for none.</summary>
    [Authored(Min = 0)]
    public float Outline
    {
        get => _block.Outline;
        set => _block.Outline = value;
    }

    /// <summary>Colour of the line around the letters.</summary>
    [Authored]
    public Colour OutlineColour
    {
        get => _block.OutlineColour;
        set => _block.OutlineColour = value;
    }

    /// <summary>Number of characters that are shown, for texts that appear letter by letter. Tags don't count.</summary>
    public int VisibleCount
    {
        get => _block.VisibleCount;
        set => _block.VisibleCount = Math.Max(0, value);
    }

    /// <summary>Number of characters in the whole text, without tags.</summary>
    public int CharacterCount => _block.CharacterCount;

    /// <summary>Size of the whole text if no line is broken for lack of room.</summary>
    public Vector2 PreferredSize => _block.Measure();

    /// <summary>Returns the size of the whole text if its lines are broken at this width.</summary>
    public Vector2 Measure(float width) => _block.Measure(width);

    public float MeasureContent(int axis) => axis == 0 ? MathF.Ceiling(_block.Measure().X)
        : Wraps && Shape.Width > 0 ? _block.Measure(Shape.Width).Y : _block.Measure().Y;

    public float MeasureLeast(int axis) => axis == 1 ? MeasureContent(1)
        : Wraps ? 0 : MinSize > 0 ? MeasureContent(0) * Math.Min(1, MinSize / Size) : MeasureContent(0);

    protected internal override void Draw(Painter painter, in Rect area, float alpha)
    {
        if (_block.Text.Length == 0) return;
        _block.Colour = Canvas.WordsOff is { } off && Outline == 0 ? off : Colour;
        painter.DrawText(_block, area, alpha);
    }
}

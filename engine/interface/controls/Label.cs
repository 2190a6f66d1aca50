using System.Numerics;

namespace Engine;

/// <summary>
/// Text in a rectangle. Where the object has no size of its own the text gives it one. The text may carry markup for
/// bold, colour and size: switch that off for anything that other players wrote.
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

    /// <summary>What is written on it.</summary>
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

    /// <summary>A text too long for its rectangle shrinks down to this size; 0 keeps its size.</summary>
    [Authored(Min = 0)]
    public float MinSize
    {
        get => _block.MinSize;
        set => _block.MinSize = value;
    }

    /// <summary>"Body" or "Title". A character that the font lacks comes from the next one that has it.</summary>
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

    /// <summary>Where the lines stand across.</summary>
    [Authored]
    public HorizontalAlign Align
    {
        get => _block.Align;
        set => _block.Align = value;
    }

    /// <summary>Where the lines stand upright.</summary>
    [Authored]
    public VerticalAlign VerticalAlign
    {
        get => _block.VerticalAlign;
        set => _block.VerticalAlign = value;
    }

    /// <summary>Breaks lines that are too long for the rectangle.</summary>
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

    /// <summary>A text on one line that has no room, however small, ends with dots.</summary>
    [Authored]
    public bool Shortens
    {
        get => _block.Shortens;
        set => _block.Shortens = value;
    }

    /// <summary>Distance of lines, as a part of the usual one.</summary>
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

    /// <summary>Reads tags in the text. Off for texts that other players wrote.</summary>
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
    /// For texts that other players or a server wrote: so many characters at most, none that can't be seen, and no tags.
    /// 0 for the game's own texts.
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

    /// <summary>Shows only the first so many characters, for texts that are typed out. Tags don't count.</summary>
    public int VisibleCount
    {
        get => _block.VisibleCount;
        set => _block.VisibleCount = Math.Max(0, value);
    }

    /// <summary>Characters to show in all, without tags.</summary>
    public int CharacterCount => _block.CharacterCount;

    /// <summary>The size that the whole text needs on lines as long as it likes.</summary>
    public Vector2 PreferredSize => _block.Measure();

    /// <summary>The size that the whole text needs when its lines may be so long.</summary>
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

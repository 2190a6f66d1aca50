using System.Numerics;

namespace Engine;

public enum HorizontalAlign
{
    Left,
    Centre,
    Right,
}

public enum VerticalAlign
{
    Top,
    Middle,
    Bottom,
}

/// <summary>
/// A text laid out for drawing: wrapped, aligned and shrunk to fit. The layout is updated only after a change, so keep the block as long as
/// the text is shown. Sizes are right even without a window.
/// </summary>
public sealed partial class TextBlock
{
    /// <summary>Greatest number of lines for which the line breaks are improved.</summary>
    private const int MostBalanced = 4;

    /// <summary>Width below which the last line counts as too short, as a part of the widest line.</summary>
    private const float LeastLastLine = 0.3f;

    private readonly List<TextMark> _marks = [];
    private readonly List<TextLine> _lines = [];
    private readonly List<TextMark> _shortened = [];
    private string _text = "";
    private Font _font = Font.Body;
    private float _size = 28, _fittedSize, _minSize, _lineSpacing = 1, _width = float.PositiveInfinity, _height = float.PositiveInfinity;
    private HorizontalAlign _align;
    private VerticalAlign _verticalAlign;
    private bool _wraps = true, _hasMarkup = true, _shortens;
    private int _visibleCount = int.MaxValue;
    private bool _isParsed, _isLaidOut, _isBuilt;
    private (float Width, Vector2 Size) _measured = (float.NaN, default);

    public TextBlock() { }

    public TextBlock(string text, float size, Colour colour, Font? font = null) => (Text, Size, Colour, Font) = (text, size, colour, font ?? Font.Body);

    public string Text
    {
        get => _text;
        set => Change(ref _text, value ?? "", ref _isParsed);
    }

    public Font Font
    {
        get => _font;
        set => Change(ref _font, value, ref _isParsed);
    }

    /// <summary>
    /// Whether the tags <c>&lt;b&gt;</c>, <c>&lt;color=#RRGGBB&gt;</c> (or a name of the palette) and <c>&lt;size=80%&gt;</c> are applied.
    /// Must be off for texts that other players wrote.
    /// </summary>
    public bool HasMarkup
    {
        get => _hasMarkup;
        set => Change(ref _hasMarkup, value, ref _isParsed);
    }

    public float Size
    {
        get => _size;
        set => Change(ref _size, value, ref _isParsed);
    }

    /// <summary>Size down to which the text shrinks if it doesn't fit; 0 never shrinks it.</summary>
    public float MinSize
    {
        get => _minSize;
        set => Change(ref _minSize, value, ref _isLaidOut);
    }

    /// <summary>Distance between the lines; 1 is the font's own.</summary>
    public float LineSpacing
    {
        get => _lineSpacing;
        set => Change(ref _lineSpacing, value, ref _isParsed);
    }

    /// <summary>
    /// Whether lines that are wider than <see cref="Width"/> are broken: at spaces, or between characters if a single word is too long.
    /// </summary>
    public bool Wraps
    {
        get => _wraps;
        set => Change(ref _wraps, value, ref _isParsed);
    }

    /// <summary>Whether a single line that is still too long ends with dots.</summary>
    public bool Shortens
    {
        get => _shortens;
        set => Change(ref _shortens, value, ref _isLaidOut);
    }

    public HorizontalAlign Align
    {
        get => _align;
        set => Change(ref _align, value, ref _isLaidOut);
    }

    public VerticalAlign VerticalAlign
    {
        get => _verticalAlign;
        set => Change(ref _verticalAlign, value, ref _isLaidOut);
    }

    /// <summary>
    /// Width in which the text is wrapped, aligned and shrunk. If it is infinite, the text is aligned to the point at which it is drawn.
    /// </summary>
    public float Width
    {
        get => _width;
        set => ChangeLength(ref _width, value);
    }

    /// <summary>
    /// Height in which the text is aligned and shrunk. If it is infinite, the text is aligned to the point at which it is drawn.
    /// </summary>
    public float Height
    {
        get => _height;
        set => ChangeLength(ref _height, value);
    }

    /// <summary>Number of characters that are shown. The layout stays that of the whole text.</summary>
    public int VisibleCount
    {
        get => _visibleCount;
        set => Change(ref _visibleCount, value, ref _isBuilt);
    }

    /// <summary>Size in which the text is drawn, after shrinking.</summary>
    public float FittedSize
    {
        get
        {
            LayOut();
            return _fittedSize;
        }
    }

    /// <summary>Number of characters without markup. A line break counts as one.</summary>
    public int CharacterCount
    {
        get
        {
            Parse();
            return _marks.Count;
        }
    }

    public int LineCount
    {
        get
        {
            LayOut();
            return _lines.Count;
        }
    }

    /// <summary>Area that the text covers, relative to the point at which it is drawn.</summary>
    public Rect Bounds
    {
        get
        {
            var size = TextLayout.SizeOf(_lines, LineHeight(FittedSize));
            return new Rect(_width < float.PositiveInfinity ? (_width - size.X) * AlignPart : -size.X * AlignPart, Top(size.Y), size.X, size.Y);
        }
    }

    /// <summary>
    /// Returns the size that the text needs at its full <see cref="Size"/> if it is wrapped at this width. Doesn't change the layout.
    /// </summary>
    public Vector2 Measure(float width = float.PositiveInfinity)
    {
        Parse();
        if (_measured.Width == width) return _measured.Size;
        var lines = TextLayout.Scratch;
        TextLayout.Break(_marks, _size, _wraps ? width : float.PositiveInfinity, lines);
        _measured = (width, TextLayout.SizeOf(lines, LineHeight(_size)));
        return _measured.Size;
    }

    private float AlignPart => _align switch { HorizontalAlign.Left => 0, HorizontalAlign.Centre => 0.5f, _ => 1 };

    private float LineHeight(float size) => (_font.Line.Ascent + _font.Line.Descent) * size * _lineSpacing;

    private float Top(float height)
    {
        float part = _verticalAlign switch { VerticalAlign.Top => 0, VerticalAlign.Middle => 0.5f, _ => 1 };
        return _height < float.PositiveInfinity ? (_height - height) * part : -height * part;
    }

    private void Parse()
    {
        if (_isParsed) return;
        _isParsed = true;
        (_isLaidOut, _measured.Width) = (false, float.NaN);
        TextMarkup.Parse(_text, _font, _size, _hasMarkup, _marks);
    }

    private void LayOut()
    {
        Parse();
        if (_isLaidOut) return;
        _isLaidOut = true;
        _isBuilt = false;
        Fit(_wraps ? _width : float.PositiveInfinity);
        if (_wraps && _lines.Count is > 1 and <= MostBalanced)
        {
            if (_align == HorizontalAlign.Centre) Balance();
            else if (IsLastWordAlone) FillLastLine();
        }
        _shortened.Clear();
        if (_shortens && _lines is [{ CutsWord: false } line] && line.Width > _width + TextLayout.Tolerance) _lines[0] = TextLayout.Shorten(_marks, _fittedSize, _width, _font.Get('…'), _shortened);
    }

    private void Fit(float width)
    {
        _fittedSize = _size;
        TextLayout.Break(_marks, _size, width, _lines);
        if (_minSize <= 0 || _minSize >= _size || Fits(_size)) return;

        float low = _minSize, high = _size;
        while (high - low > 0.25f)
        {
            float middle = (low + high) / 2;
            TextLayout.Break(_marks, middle, width, _lines);
            if (Fits(middle)) low = middle;
            else high = middle;
        }
        _fittedSize = low;
        TextLayout.Break(_marks, low, width, _lines);
    }

    private float Widest => TextLayout.SizeOf(_lines, 0).X;

    private bool IsLastWordAlone => _lines[^1].Width < Widest * LeastLastLine && _marks[_lines[^1].Start - 1].Rune != '\n';

    /// <summary>For text that isn't centred: breaks its lines earlier, if the last line would otherwise hold only a short word.</summary>
    private void FillLastLine()
    {
        int count = _lines.Count;
        float widest = Widest, step = _fittedSize / 2;
        for (float width = widest - step; width > widest / 2; width -= step)
        {
            TextLayout.Break(_marks, _fittedSize, width, _lines);
            if (_lines.Count > count || _lines.Exists(static l => l.CutsWord)) break;
            if (!IsLastWordAlone) return;
        }
        TextLayout.Break(_marks, _fittedSize, widest, _lines);
    }

    /// <summary>Makes a centred text as narrow as its number of lines allows, so that no single word is left below a full line.</summary>
    private void Balance()
    {
        int count = _lines.Count;
        float low = 0, high = Widest;
        while (high - low > _fittedSize / 4)
        {
            float middle = (low + high) / 2;
            TextLayout.Break(_marks, _fittedSize, middle, _lines);
            if (_lines.Count > count || _lines.Exists(static l => l.CutsWord)) low = middle;
            else high = middle;
        }
        TextLayout.Break(_marks, _fittedSize, high + TextLayout.Tolerance, _lines);
    }

    /// <summary>Returns whether the text fits at this size. It doesn't if a word has to be broken between its letters.</summary>
    private bool Fits(float size)
    {
        var need = TextLayout.SizeOf(_lines, LineHeight(size));
        if (need.X > _width + TextLayout.Tolerance || need.Y > _height + TextLayout.Tolerance) return false;
        foreach (var line in _lines)
            if (line.CutsWord) return false;
        return true;
    }

    private void ChangeLength(ref float field, float value)
    {
        // The same rectangle computed twice may differ in its last digits.
        if (field == value || Math.Abs(field - value) < 0.01f) return;
        field = value;
        _isLaidOut = false;
    }

    private static void Change<T>(ref T field, T value, ref bool isValid)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        isValid = false;
    }
}

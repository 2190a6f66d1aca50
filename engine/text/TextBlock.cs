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
/// A text laid out for drawing: wrapped, aligned, shrunk to fit. Laid out anew only after a change, so keep the
/// block as long as the text is shown. Sizes are right without a window.
/// </summary>
public sealed partial class TextBlock
{
    /// <summary>Longer texts are read like a page.</summary>
    private const int MostBalanced = 4;

    /// <summary>Of the widest line.</summary>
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

    /// <summary>Understands <c>&lt;b&gt;</c>, <c>&lt;color=#RRGGBB&gt;</c> (or a name of the palette) and <c>&lt;size=80%&gt;</c>. Switch it off for texts that other players wrote.</summary>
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

    /// <summary>Shrinks down to this size where the text would not fit; 0 never shrinks.</summary>
    public float MinSize
    {
        get => _minSize;
        set => Change(ref _minSize, value, ref _isLaidOut);
    }

    /// <summary>1 is the font's own distance of lines.</summary>
    public float LineSpacing
    {
        get => _lineSpacing;
        set => Change(ref _lineSpacing, value, ref _isParsed);
    }

    /// <summary>Breaks lines that are wider than <see cref="Width"/>: at spaces, and between characters where one word is too long.</summary>
    public bool Wraps
    {
        get => _wraps;
        set => Change(ref _wraps, value, ref _isParsed);
    }

    /// <summary>A single line that is still too long ends with dots.</summary>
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

    /// <summary>The room to wrap, align and fit in. Infinite: aligned about the point at which the text is drawn.</summary>
    public float Width
    {
        get => _width;
        set => ChangeLength(ref _width, value);
    }

    /// <summary>As <see cref="Width"/>, upright.</summary>
    public float Height
    {
        get => _height;
        set => ChangeLength(ref _height, value);
    }

    /// <summary>Shows only the first so many characters; the layout stays that of the whole text.</summary>
    public int VisibleCount
    {
        get => _visibleCount;
        set => Change(ref _visibleCount, value, ref _isBuilt);
    }

    /// <summary>The size it is drawn at, after shrinking.</summary>
    public float FittedSize
    {
        get
        {
            LayOut();
            return _fittedSize;
        }
    }

    /// <summary>Without markup; line breaks count as one.</summary>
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

    /// <summary>What the laid out text covers, in the coordinates of the point at which it is drawn.</summary>
    public Rect Bounds
    {
        get
        {
            var size = TextLayout.SizeOf(_lines, LineHeight(FittedSize));
            return new Rect(_width < float.PositiveInfinity ? (_width - size.X) * AlignPart : -size.X * AlignPart, Top(size.Y), size.X, size.Y);
        }
    }

    /// <summary>The size it needs at its full <see cref="Size"/>, wrapped to a width. Changes nothing.</summary>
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

    /// <summary>Lines that begin at one edge break as late as leaves something for the last one.</summary>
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

    /// <summary>Centred lines are as narrow as the same number of them can be: no single word below a full line.</summary>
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

    /// <summary>A word broken between its letters does not count as fitting.</summary>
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

using SkiaSharp;

namespace Engine;

/// <summary>
/// A font of the game's texts: a list of font files in order of preference, of which each character uses the first one that has it. The
/// files are installed on the machine or lie in "fonts" beside the program, where publishing puts the preferred ones (Desktop.csproj names
/// them, too).
/// </summary>
public sealed class Font
{
    /// <summary>Font for labels, values and buttons: everything but titles.</summary>
    public static readonly Font Body = new("Body",
        "Quicksand-Bold.ttf", "NanumSquareRoundB.ttf", "NanumSquareB.ttf", "NanumGothicBold.ttf", "Quicksand[wght].ttf",
        "NotoSans-Bold.ttf", "NotoSansSymbols2-Regular.ttf",
        "malgunbd.ttf", "AppleSDGothicNeo.ttc", "Arial Rounded Bold.ttf", "segoeuib.ttf",
        "NotoSansCJK-Bold.ttc", "seguisym.ttf", "Apple Symbols.ttf", "DejaVuSans-Bold.ttf");

    /// <summary>Font for the titles of screens, places and heroes.</summary>
    public static readonly Font Title = new("Title",
        "NotoSerif-Bold.ttf", "NanumMyeongjoBold.ttf", "NanumMyeongjo.ttf",
        "georgiab.ttf", "Georgia Bold.ttf", "batang.ttc", "AppleMyungjo.ttf", "malgunbd.ttf", "AppleSDGothicNeo.ttc",
        "NotoSerifCJK-Bold.ttc", "DejaVuSerif-Bold.ttf", "NanumSquareRoundB.ttf", "DejaVuSans-Bold.ttf");

    private const float MeasuringSize = 1000;

    /// <summary>
    /// Greatest space on both sides of a digit together, for a size of 1. Some fonts leave so much beside a 4 that numbers seem to fall
    /// apart.
    /// </summary>
    private const float MostRoomOfDigit = 0.09f;

    /// <summary>
    /// Size, in bytes, of the cache for drawn letters. It holds those of a whole page, in all their sizes and outlines, so that each is
    /// drawn once and then copied.
    /// </summary>
    private const long LetterBytes = 8 << 20;

    private readonly string[] _files;
    private readonly Dictionary<int, Glyph> _glyphs = [];
    private List<SKTypeface>? _faces;
    private (float, float) _line;

    static Font() => SKGraphics.SetFontCacheLimit(LetterBytes);

    private Font(string name, params string[] files) => (Name, _files) = (name, files);

    public string Name { get; }

    /// <summary>Height of a line above and below the baseline, for a size of 1.</summary>
    internal (float Ascent, float Descent) Line => Faces.Count > 0 ? _line : (1, 0.25f);

    internal List<SKTypeface> Faces => _faces ??= Load();

    /// <summary>Returns the font "Body" or "Title", as content files name them. Any other name gives the body font.</summary>
    public static Font Find(string name) => name == Title.Name ? Title : Body;

    /// <summary>Message for the player if the machine has none of the fonts; null if text can be drawn.</summary>
    public static string? Problem => Body.Faces.Count > 0 ? null
        : "No font was found: the folder \"fonts\" beside the program is missing. Please install the game again"
            + (OperatingSystem.IsLinux() ? ", or the packages fonts-quicksand, fonts-noto-core and fonts-nanum." : ".");

    internal Glyph Get(int rune)
    {
        if (_glyphs.TryGetValue(rune, out var known)) return known;
        var glyph = new Glyph(null, 0, 0.5f);
        foreach (var face in Faces)
        {
            using var font = Sized(face, MeasuringSize);
            ushort id = font.GetGlyph(rune);
            if (id == 0 && face != Faces[^1]) continue;
            Span<float> width = stackalloc float[1];
            Span<SKRect> ink = stackalloc SKRect[1];
            font.GetGlyphWidths([id], width, ink);
            float cut = rune is >= '0' and <= '9' ? Math.Max(0, (width[0] - ink[0].Width) / MeasuringSize - MostRoomOfDigit) : 0;
            glyph = new Glyph(face, id, width[0] / MeasuringSize - cut, cut / 2, this == Title && face != Faces[0]);
            break;
        }
        return _glyphs[rune] = glyph;
    }

    /// <summary>
    /// Returns a font file in a size, without hinting and with exact positions, so that lines have the same relative width at every size.
    /// </summary>
    internal static SKFont Sized(SKTypeface face, float size) => new(face, size)
    {
        Subpixel = true,
        LinearMetrics = true,
        Hinting = SKFontHinting.None,
        Edging = SKFontEdging.Antialias,
    };

    private List<SKTypeface> Load()
    {
        var faces = new List<SKTypeface>();
        foreach (string file in _files)
            if (FontFiles.Find(file) is { } path && SKTypeface.FromFile(path) is { } face) faces.Add(face);
        if (faces.Count == 0)
        {
            if (this == Body) Log.Error($"[{nameof(Font)}.{nameof(Load)}] no font found");
            return faces;
        }
        using var first = Sized(faces[0], MeasuringSize);
        // Capitals and digits stand exactly in the middle of a line, so that a button's text looks centred.
        float half = (first.Metrics.Descent - first.Metrics.Ascent) / 2, capital = first.Metrics.CapHeight / 2;
        _line = ((half + capital) / MeasuringSize, (half - capital) / MeasuringSize);
        return faces;
    }

    /// <summary>
    /// A character of a font file. Cut is the part of the space on its left that is left out. Thin characters are Korean serifs, which look
    /// too light beside a bold Latin title and are therefore drawn a little bolder.
    /// </summary>
    internal readonly record struct Glyph(SKTypeface? Face, ushort Id, float Advance, float Cut = 0, bool IsThin = false);
}

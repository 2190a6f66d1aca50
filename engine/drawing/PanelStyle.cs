using System.Numerics;
using System.Xml.Linq;
using SkiaSharp;

namespace Engine;

/// <summary>
/// How a panel, button, bar or cell looks: layers of flat shapes from "content/ui/styles.xml", drawn sharp for
/// every size. Shadows and rims may lie outside the rectangle that it is drawn into.
/// </summary>
public sealed class PanelStyle : Bakeable
{
    private const int PixelsOfPage = 400_000;

    private static Dictionary<string, PanelStyle>? _known;

    private readonly List<PanelLayer> _layers;
    private readonly string _emptyName;

    static PanelStyle() => World.Resetting += static () => _known = null;

    private PanelStyle(string name, XElement? element)
    {
        Name = name;
        IsMissing = element == null;
        _emptyName = (string?)element?.Attribute("empty") ?? "";
        Words = (string?)element?.Attribute("words") ?? "Faded";
        FillInset = (float?)element?.Attribute("fillInset") ?? 0;
        Outset = PanelLayer.ReadEdges((string?)element?.Attribute("outset") ?? "0").At(0, 0);
        _layers = element == null ? [] : PanelLayer.ReadAll(element);
    }

    public string Name { get; }

    public bool IsMissing { get; }

    /// <summary>Palette name of the colour for texts on a disabled button.</summary>
    public string Words { get; }

    /// <summary>How far shadows and rims extend beyond the rectangle: left, top, right, bottom.</summary>
    public Vector4 Outset { get; }

    /// <summary>
    /// The colour of a style that is only a plain box, for example the one that darkens the window behind a popup; otherwise null. Such a
    /// box needs no image.
    /// </summary>
    internal Colour? Flat => _layers is [var only] ? only.Flat : null;

    /// <summary>Width of the border on the left and right of a bar that is never filled.</summary>
    public float FillInset { get; }

    /// <summary>Style of the part of a bar that isn't filled; null if nothing is drawn there.</summary>
    public PanelStyle? Empty => _emptyName == "" ? null : Find(_emptyName);

    public static IEnumerable<string> Names => Known.Keys;

    private static Dictionary<string, PanelStyle> Known => _known ??= Read();

    /// <summary>Returns the style of that name. An unknown name gives a style that draws nothing, and is reported once.</summary>
    public static PanelStyle Find(string name)
    {
        if (Known.TryGetValue(name, out var style)) return style;
        Log.Warning($"[{nameof(PanelStyle)}.{nameof(Find)}] no style named {name}");
        return Known[name] = new PanelStyle(name, null);
    }

    public override string ToString() => Name;

    internal override SKRectI Margins(float scale) => new(
        (int)MathF.Ceiling(Outset.X * scale), (int)MathF.Ceiling(Outset.Y * scale), (int)MathF.Ceiling(Outset.Z * scale), (int)MathF.Ceiling(Outset.W * scale));

    internal override bool IsQuick => true;

    /// <summary>Returns true for a panel as large as a page, so that its image is made on another thread.</summary>
    internal override bool IsCostly(in ImageKey key) => key.Width * key.Height > PixelsOfPage;

    internal override void Bake(SKCanvas canvas, in ImageKey key)
    {
        canvas.Scale(key.Scale);
        var area = new Rect(0, 0, key.Width / key.Scale, key.Height / key.Scale);
        foreach (var layer in _layers) layer.Draw(canvas, area);
    }

    private static Dictionary<string, PanelStyle> Read()
    {
        var styles = new Dictionary<string, PanelStyle>(StringComparer.Ordinal);
        string file = Path.Combine(Content.Root, "ui", "styles.xml");
        if (!File.Exists(file))
        {
            Log.Warning($"[{nameof(PanelStyle)}.{nameof(Read)}] ui/styles.xml is missing: panels stay invisible");
            return styles;
        }
        foreach (var element in XDocument.Load(file).Root!.Elements("Style"))
        {
            string name = (string)element.Attribute("name")!;
            styles[name] = new PanelStyle(name, element);
        }
        return styles;
    }
}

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

    /// <summary>For a button that is switched off: the colour of texts on it, by its name in the palette.</summary>
    public string Words { get; }

    /// <summary>How far shadows and rims reach out: left, top, right, bottom.</summary>
    public Vector4 Outset { get; }

    /// <summary>It is nothing but a box of this colour, such as what darkens the window behind a popup: that needs no image.</summary>
    internal Colour? Flat => _layers is [var only] ? only.Flat : null;

    /// <summary>For a bar: the border on the left and right in which nothing fills.</summary>
    public float FillInset { get; }

    /// <summary>For a bar: how its part that is not filled looks.</summary>
    public PanelStyle? Empty => _emptyName == "" ? null : Find(_emptyName);

    public static IEnumerable<string> Names => Known.Keys;

    private static Dictionary<string, PanelStyle> Known => _known ??= Read();

    /// <summary>An unknown name draws nothing, with one warning.</summary>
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

    /// <summary>As large as a page: another thread makes its image meanwhile.</summary>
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

using System.Globalization;
using System.Numerics;
using System.Xml.Linq;
using SkiaSharp;

namespace Engine;

/// <summary>A length in design pixels plus a part of the panel's height.</summary>
internal readonly record struct PanelLength(float Pixels, float Part)
{
    public static PanelLength Read(string text) => text.EndsWith('%')
        ? new PanelLength(0, float.Parse(text[..^1], CultureInfo.InvariantCulture) / 100)
        : new PanelLength(float.Parse(text, CultureInfo.InvariantCulture), 0);

    public float At(float height) => Pixels + Part * height;
}

internal readonly record struct PanelEdges(PanelLength Left, PanelLength Top, PanelLength Right, PanelLength Bottom)
{
    public Vector4 At(float width, float height) => new(Left.At(height), Top.At(height), Right.At(height), Bottom.At(height));
}

/// <summary>
/// One flat shape of a panel. "Box" has rounded corners, "Oval" fills its rectangle, "Wave" is a sheet of paper with
/// a rolling upper edge, "Hole" fills the panel around its shape, "Clip" holds layers that stay inside its own shape.
/// </summary>
internal sealed class PanelLayer
{
    private const float MostOutset = 50;

    private readonly string _kind;
    private readonly PanelEdges _inset;
    private readonly PanelLength[] _radius;
    private readonly Colour? _fill, _line;
    private readonly float _lineWidth;
    private readonly float[] _tops, _dash;
    private readonly List<PanelLayer> _inner;

    private PanelLayer(XElement element)
    {
        _kind = element.Name.LocalName;
        _inset = ReadEdges(Text("inset") ?? "0");
        _radius = (Text("radius") ?? "0").Split(' ').Select(PanelLength.Read).ToArray();
        float alpha = Number("alpha", 1), pale = Number("pale", 0), dark = Number("dark", 0);
        if (Text("fill") is { } fill) _fill = Mix(fill);
        if (Text("line") is { } line) _line = Mix(line);
        _lineWidth = Number("width", 3.5f);
        _tops = Numbers("tops");
        _dash = Numbers("dash");
        _inner = ReadAll(element);
        if (_kind == "Box" && _line == null && _inset == default && Array.TrueForAll(_radius, static r => r == default)) Flat = _fill;

        string? Text(string name) => (string?)element.Attribute(name);
        float Number(string name, float otherwise) => Text(name) is { } text ? float.Parse(text, CultureInfo.InvariantCulture) : otherwise;
        float[] Numbers(string name) => (Text(name) ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(static t => float.Parse(t, CultureInfo.InvariantCulture)).ToArray();
        Colour Mix(string name)
        {
            var colour = Colour.Lerp(Palette.Find(name), Palette.Find("Cream"), pale);
            return Colour.Lerp(colour, Palette.Find("Dusk"), dark).WithAlpha(colour.A * alpha);
        }
    }

    /// <summary>The layer's colour if it does nothing but fill its whole panel; otherwise null.</summary>
    public Colour? Flat { get; }

    public static List<PanelLayer> ReadAll(XElement parent) => parent.Elements().Select(static e => new PanelLayer(e)).ToList();

    /// <summary>Reads one length for all sides, or four lengths for left, top, right and bottom.</summary>
    public static PanelEdges ReadEdges(string text)
    {
        var parts = text.Split(' ').Select(PanelLength.Read).ToArray();
        return parts.Length == 4 ? new PanelEdges(parts[0], parts[1], parts[2], parts[3]) : new PanelEdges(parts[0], parts[0], parts[0], parts[0]);
    }

    public void Draw(SKCanvas canvas, in Rect panel)
    {
        var inset = _inset.At(panel.Width, panel.Height);
        var area = new SKRect(panel.X + inset.X, panel.Y + inset.Y, panel.Right - inset.Z, panel.Bottom - inset.W);
        if (area.Width <= 0 || area.Height <= 0) return;
        using var shape = Shape(area, panel);
        if (_kind == "Clip")
        {
            canvas.Save();
            canvas.ClipPath(shape, antialias: true);
            var inside = new Rect(area.Left, area.Top, area.Width, area.Height);
            foreach (var layer in _inner) layer.Draw(canvas, inside);
            canvas.Restore();
            return;
        }
        using var paint = new SKPaint { IsAntialias = true };
        if (_kind == "Wave") DrawSheet(canvas, shape, paint);
        else if (_fill is { } fill)
        {
            paint.Color = fill.ToSkia();
            canvas.DrawPath(shape, paint);
        }
        if (_line is not { } line) return;
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = _lineWidth;
        paint.Color = line.ToSkia();
        using var dashes = _dash.Length > 0 ? SKPathEffect.CreateDash(_dash, 0) : null;
        paint.PathEffect = dashes;
        canvas.DrawPath(shape, paint);
    }

    /// <summary>Draws the shape like a sheet of paper: a stepped shadow on what lies behind it, a light edge and the flat colour.</summary>
    private void DrawSheet(SKCanvas canvas, SKPath shape, SKPaint paint)
    {
        var fill = _fill ?? Colour.White;
        paint.Style = SKPaintStyle.Stroke;
        foreach (var (width, alpha) in stackalloc[] { (20f, 0.07f), (10f, 0.09f) })
        {
            paint.StrokeWidth = width;
            paint.Color = new SKColor(0x12, 0x30, 0x3A, (byte)(alpha * 255));
            canvas.DrawPath(shape, paint);
        }
        paint.Style = SKPaintStyle.Fill;
        paint.Color = Colour.Lerp(fill, Palette.Find("Cream"), 0.55f).ToSkia();
        canvas.DrawPath(shape, paint);
        paint.Color = fill.ToSkia();
        canvas.Translate(0, 4);
        canvas.DrawPath(shape, paint);
        canvas.Translate(0, -4);
    }

    private SKPath Shape(SKRect area, in Rect panel)
    {
        using var builder = new SKPathBuilder();
        if (_kind == "Hole")
        {
            builder.FillType = SKPathFillType.EvenOdd;
            // Reaches as far beyond the panel as a style's outset can show.
            builder.AddRect(SKRect.Inflate(panel.ToSkia(), MostOutset, MostOutset));
        }
        if (_kind == "Oval") builder.AddOval(area);
        else if (_kind == "Wave") AddWave(builder, area);
        else
        {
            float radius = Math.Min(area.Width, area.Height) / 2;
            foreach (var limit in _radius) radius = Math.Min(radius, limit.At(panel.Height));
            builder.AddRoundRect(area, radius, radius);
        }
        return builder.Detach();
    }

    /// <summary>Adds a shape with a smooth upper edge through evenly spread points. Their heights are parts of the area's height.</summary>
    private void AddWave(SKPathBuilder path, SKRect area)
    {
        const float beyond = 40;
        float step = area.Width / (_tops.Length - 1);
        path.MoveTo(area.Left - beyond, area.Bottom + beyond);
        path.LineTo(area.Left - beyond, Y(0));
        path.LineTo(area.Left, Y(0));
        for (int i = 0; i < _tops.Length - 1; i++)
        {
            float x = area.Left + i * step;
            path.CubicTo(x + step / 3, Y(i) + (Y(i + 1) - Y(i - 1)) / 6, x + step * 2 / 3, Y(i + 1) - (Y(i + 2) - Y(i)) / 6, x + step, Y(i + 1));
        }
        path.LineTo(area.Right + beyond, Y(_tops.Length - 1));
        path.LineTo(area.Right + beyond, area.Bottom + beyond);
        path.Close();

        float Y(int i) => area.Top + area.Height * _tops[Math.Clamp(i, 0, _tops.Length - 1)];
    }
}

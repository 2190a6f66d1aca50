/*
 * Collects the paint properties of an element and carries them down the tree. Starting from a new
 * VectorStyle, With is called on the parent's style for each element and returns a changed copy,
 * so siblings don't affect one another. Read finds the raw text of a property, Colour converts a
 * colour and SetStroke copies the line settings to a paint. Features that can't be drawn raise a
 * FormatException.
 */
using System.Xml.Linq;
using SkiaSharp;

namespace Engine;

/// <summary>How a shape is painted. A shape takes everything but the opacity from the group around it.</summary>
internal readonly record struct VectorStyle()
{
    private static readonly string[] Refused = ["filter", "mask", "class", "marker-end", "marker-start"];

    /// <summary>
    /// These starting values apply only through new VectorStyle(); default(VectorStyle) skips them
    /// and leaves the strings null.
    /// </summary>
    public string Fill { get; private init; } = "black";
    public string Stroke { get; private init; } = "none";
    public float FillOpacity { get; private init; } = 1;
    public float StrokeOpacity { get; private init; } = 1;
    public float StrokeWidth { get; private init; } = 1;
    public string Cap { get; private init; } = "butt";
    public string Join { get; private init; } = "miter";
    public float Miter { get; private init; } = 4;
    public string Dashes { get; private init; } = "none";
    public float Opacity { get; private init; } = 1;
    public bool IsHidden { get; private init; }

    public VectorStyle With(XElement element)
    {
        // The value "none" passes, because it asks for no effect.
        foreach (string name in Refused)
            if (Read(element, name) is { } value && value != "none") throw new FormatException($"{name} of <{element.Name.LocalName}> can't be drawn");
        // A property that the element doesn't set keeps the parent's value. Opacity and IsHidden
        // start afresh instead: a parent at 0.5 leaves its child at 1 unless the child sets its
        // own.
        return this with
        {
            Fill = Read(element, "fill") ?? Fill,
            Stroke = Read(element, "stroke") ?? Stroke,
            FillOpacity = Number("fill-opacity", FillOpacity),
            StrokeOpacity = Number("stroke-opacity", StrokeOpacity),
            StrokeWidth = Number("stroke-width", StrokeWidth),
            Cap = Read(element, "stroke-linecap") ?? Cap,
            Join = Read(element, "stroke-linejoin") ?? Join,
            Miter = Number("stroke-miterlimit", Miter),
            Dashes = Read(element, "stroke-dasharray") ?? Dashes,
            Opacity = Number("opacity", 1),
            IsHidden = Read(element, "display") == "none",
        };

        float Number(string name, float otherwise) => Read(element, name) is { } text ? VectorNumbers.Parse(text) : otherwise;
    }

    /// <summary>Returns the property from the element's "style", or else the attribute of that name.</summary>
    public static string? Read(XElement element, string name)
    {
        if ((string?)element.Attribute("style") is { } style)
        {
            // Names must match exactly, apart from spaces around them, so "fill" doesn't find
            // "fill-opacity". From "fill: #102030; stroke: none", "fill" yields "#102030".
            foreach (string part in style.Split(';'))
                if (part.IndexOf(':') is > 0 and var colon && part.AsSpan(0, colon).Trim().SequenceEqual(name)) return part[(colon + 1)..].Trim();
        }
        return (string?)element.Attribute(name);
    }

    /// <summary>
    /// "none" is no colour here and throws, so callers must handle it before they pass on Fill or
    /// Stroke. The check for "#" is needed because SKColor.TryParse also accepts digits without it.
    /// </summary>
    public static SKColor Colour(string text) => text switch
    {
        "black" => SKColors.Black,
        "white" => SKColors.White,
        _ => text.StartsWith('#') && SKColor.TryParse(text, out var colour) ? colour : throw new FormatException($"\"{text}\" is no colour: #RRGGBB expected"),
    };

    /// <summary>
    /// Sets the shape of the line only; colour and opacity are left to the caller. Unknown caps and
    /// joins become butt and miter.
    /// </summary>
    public void SetStroke(SKPaint paint)
    {
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = StrokeWidth;
        paint.StrokeMiter = Miter;
        paint.StrokeCap = Cap switch { "round" => SKStrokeCap.Round, "square" => SKStrokeCap.Square, _ => SKStrokeCap.Butt };
        paint.StrokeJoin = Join switch { "round" => SKStrokeJoin.Round, "bevel" => SKStrokeJoin.Bevel, _ => SKStrokeJoin.Miter };
        // Returns without touching PathEffect, so a paint that already has dashes keeps them.
        if (Dashes == "none") return;
        float[] lengths = VectorNumbers.List(Dashes);
        // Skia needs pairs of dash and gap, so an odd list is doubled: "5 3 2" becomes 5 3 2 5 3
        // 2.
        paint.PathEffect = SKPathEffect.CreateDash(lengths.Length % 2 == 0 ? lengths : [.. lengths, .. lengths], 0);
    }
}

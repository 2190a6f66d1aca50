/*
 * Builds a Skia shader from a gradient element in three steps: it collects the stops, works out
 * the matrix from gradient to drawing coordinates, and creates the linear or radial shader.
 */
using System.Xml.Linq;
using SkiaSharp;

namespace Engine;

/// <summary>Linear and radial gradients of a vector file.</summary>
internal static class VectorGradient
{
    public static SKShader Read(XElement element, SKRect shape, Func<string, XElement> named)
    {
        // A gradient without children borrows its stops through a chain of references.
        // Coordinates, units and transform still come from the element itself.
        var stops = element;
        while (!stops.Elements().Any() && Reference(stops) is { } other) stops = named(other);
        var colours = new List<SKColor>();
        var places = new List<float>();
        foreach (var stop in stops.Elements())
        {
            var colour = VectorStyle.Colour(VectorStyle.Read(stop, "stop-color") ?? "black");
            float opacity = VectorStyle.Read(stop, "stop-opacity") is { } text ? VectorNumbers.Parse(text) : 1;
            colours.Add(colour.WithAlpha((byte)(colour.Alpha * opacity + 0.5f)));
            places.Add(VectorNumbers.One(stop, "offset"));
        }

        bool isOfShape = (string?)element.Attribute("gradientUnits") != "userSpaceOnUse";
        // Stretches the unit square over the shape's bounds: with a left edge of 10 and a width of
        // 40, x = 0.5 lands at 30.
        var matrix = isOfShape ? new SKMatrix(shape.Width, 0, shape.Left, 0, shape.Height, shape.Top, 0, 0, 1) : SKMatrix.Identity;
        // PreConcat applies the gradient's own transform first, still in gradient units, and the
        // stretching after it.
        if ((string?)element.Attribute("gradientTransform") is { } transform) matrix = matrix.PreConcat(VectorNumbers.Transform(transform));
        if (element.Name.LocalName == "linearGradient")
        {
            return SKShader.CreateLinearGradient(new SKPoint(N("x1", 0), N("y1", 0)), new SKPoint(N("x2", isOfShape ? 1 : 0), N("y2", 0)),
                [.. colours], [.. places], SKShaderTileMode.Clamp, matrix);
        }
        // In a shape that isn't square, the matrix turns the circle into an ellipse.
        return SKShader.CreateRadialGradient(new SKPoint(N("cx", 0.5f), N("cy", 0.5f)), N("r", 0.5f), [.. colours], [.. places], SKShaderTileMode.Clamp, matrix);

        float N(string name, float otherwise) => VectorNumbers.One(element, name, otherwise);
    }

    private static string? Reference(XElement element) =>
        ((string?)element.Attribute("href") ?? (string?)element.Attribute(XNamespace.Get("http://www.w3.org/1999/xlink") + "href"))?.TrimStart('#');
}

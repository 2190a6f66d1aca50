/*
 * Builds a Skia path from one XML element, chosen by its tag name without the namespace. Path data
 * goes to Skia's own parser; the simple shapes are put together in a builder from attributes that
 * VectorNumbers reads. Tags without a case raise a FormatException instead of being skipped. The
 * caller owns the returned path.
 */
using System.Xml.Linq;
using SkiaSharp;

namespace Engine;

/// <summary>The outlines of a vector file's shapes.</summary>
internal static class VectorShape
{
    public static SKPath Read(XElement element)
    {
        if (element.Name.LocalName == "path")
        {
            var path = SKPath.ParseSvgPathData((string?)element.Attribute("d") ?? "") ?? throw new FormatException("a path can't be read");
            // Skia fills by the winding rule unless told otherwise, so only "evenodd" needs a
            // change.
            if (VectorStyle.Read(element, "fill-rule") == "evenodd") path.FillType = SKPathFillType.EvenOdd;
            return path;
        }
        using var builder = new SKPathBuilder();
        switch (element.Name.LocalName)
        {
            case "rect":
                // Each radius falls back to the other: with only ry="5", rx becomes 5 as well.
                // Both are then capped at half the side, so rx = 30 on a width of 40 gives 20.
                float left = N("x"), top = N("y"), rx = VectorNumbers.One(element, "rx", N("ry")), ry = VectorNumbers.One(element, "ry", rx);
                var area = new SKRect(left, top, left + N("width"), top + N("height"));
                builder.AddRoundRect(area, Math.Min(rx, area.Width / 2), Math.Min(ry, area.Height / 2));
                break;
            case "circle":
                builder.AddCircle(N("cx"), N("cy"), N("r"));
                break;
            case "ellipse":
                builder.AddOval(new SKRect(N("cx") - N("rx"), N("cy") - N("ry"), N("cx") + N("rx"), N("cy") + N("ry")));
                break;
            case "line":
                builder.MoveTo(N("x1"), N("y1"));
                builder.LineTo(N("x2"), N("y2"));
                break;
            case "polygon" or "polyline":
                float[] numbers = VectorNumbers.List((string?)element.Attribute("points"));
                // Whole-number division drops a last x without a y: five numbers give two points.
                var points = new SKPoint[numbers.Length / 2];
                for (int i = 0; i < points.Length; i++) points[i] = new SKPoint(numbers[2 * i], numbers[2 * i + 1]);
                builder.AddPoly(points, element.Name.LocalName == "polygon");
                break;
            default:
                throw new FormatException($"<{element.Name.LocalName}> can't be drawn");
        }
        return builder.Detach();

        // An absent attribute counts as 0.
        float N(string name) => VectorNumbers.One(element, name);
    }
}

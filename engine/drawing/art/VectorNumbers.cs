/*
 * Turns the attribute text of vector files into floats and Skia matrices, independent of the
 * machine's culture. Parse reads a single number; List and One hand their text to it, and
 * Transform gets the arguments of a step from List. Text that isn't a number ends in the
 * FormatException of float.Parse, whereas an absent attribute gives an empty list or the caller's
 * fallback.
 */
using System.Globalization;
using System.Xml.Linq;
using SkiaSharp;

namespace Engine;

/// <summary>Numbers and transforms as vector files write them.</summary>
internal static class VectorNumbers
{
    private static readonly char[] Separators = [' ', ',', '\t', '\n', '\r'];

    public static float[] List(string? text) => text == null ? [] : text.Split(Separators, StringSplitOptions.RemoveEmptyEntries).Select(Parse).ToArray();

    public static float One(XElement element, string attribute, float otherwise = 0) => (string?)element.Attribute(attribute) is { } text ? Parse(text) : otherwise;

    /// <summary>Reads a number with or without the unit "px". A percentage becomes a part of 1.</summary>
    public static float Parse(string text)
    {
        var number = text.AsSpan().Trim();
        if (number.EndsWith("px")) number = number[..^2];
        bool isPart = number.EndsWith("%");
        float value = float.Parse(isPart ? number[..^1] : number, NumberStyles.Float, CultureInfo.InvariantCulture);
        return isPart ? value / 100 : value;
    }

    public static SKMatrix Transform(string text)
    {
        var all = SKMatrix.Identity;
        for (int at = 0; text.IndexOf('(', at) is > 0 and var open;)
        {
            int close = text.IndexOf(')', open);
            // Trimming also removes what separates two steps: in "scale(2), rotate(90)" the second
            // name is cut out as ", rotate".
            string name = text[at..open].Trim(Separators);
            // Name and number of arguments choose the case together. Skews take tangents, so 45
            // degrees become 1. "matrix" lists its values by column but SKMatrix takes them by
            // row, hence a, c, e: x' = a·x + c·y + e.
            var step = (name, List(text[(open + 1)..close])) switch
            {
                ("translate", [var x]) => SKMatrix.CreateTranslation(x, 0),
                ("translate", [var x, var y]) => SKMatrix.CreateTranslation(x, y),
                ("scale", [var both]) => SKMatrix.CreateScale(both, both),
                ("scale", [var x, var y]) => SKMatrix.CreateScale(x, y),
                ("rotate", [var degrees]) => SKMatrix.CreateRotationDegrees(degrees),
                ("rotate", [var degrees, var x, var y]) => SKMatrix.CreateRotationDegrees(degrees, x, y),
                ("skewX", [var degrees]) => SKMatrix.CreateSkew(MathF.Tan(degrees * MathF.PI / 180), 0),
                ("skewY", [var degrees]) => SKMatrix.CreateSkew(0, MathF.Tan(degrees * MathF.PI / 180)),
                ("matrix", [var a, var b, var c, var d, var e, var f]) => new SKMatrix(a, c, e, b, d, f, 0, 0, 1),
                _ => throw new FormatException($"\"{text}\" is no transform"),
            };
            // The step written last acts on a point first: "translate(10) scale(2)" takes x = 3 to
            // 6, then to 16.
            all = all.PreConcat(step);
            at = close + 1;
        }
        return all;
    }
}

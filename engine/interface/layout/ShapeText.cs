using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>Reads the attributes by which content files place an object in the interface.</summary>
public static class ShapeText
{
    /// <summary>
    /// The attributes: "size", "anchor", "pivot", "offset", "margin" (distance of stretched sides from the parent's edges), "scale",
    /// "angle" (degrees, anticlockwise) and "mirrored".
    /// </summary>
    public static readonly IReadOnlyList<string> Names = ["size", "anchor", "pivot", "offset", "margin", "scale", "angle", "mirrored"];

    /// <summary>
    /// Creates a rectangle from the given attributes. <paramref name="attribute"/> returns null for those that aren't given.
    /// </summary>
    /// <exception cref="FormatException">An attribute can't be read. The message quotes it and says what was expected.</exception>
    public static RectShape Read(Func<string, string?> attribute)
    {
        var shape = new RectShape();
        Apply(shape, attribute);
        return shape;
    }

    /// <summary>Changes a rectangle by the given attributes and leaves the rest as it is, for objects that include a shared part.</summary>
    /// <exception cref="FormatException">An attribute can't be read. The message quotes it and says what was expected.</exception>
    public static void Apply(RectShape shape, Func<string, string?> attribute)
    {
        if (attribute("anchor") is { } anchor) ApplyAnchor(shape, anchor);
        if (attribute("pivot") is { } pivot) shape.Pivot = ReadPoint(pivot);
        if (attribute("size") is { } size) shape.Size = Pair(size, "size");
        if (attribute("offset") is { } offset) shape.Offset = Pair(offset, "offset");
        if (attribute("margin") is { } margin) ApplyMargin(shape, Edges.Parse(margin));
        if (attribute("scale") is { } scale) shape.Scale = Numbers(scale) is [var x, .. var rest] ? new Vector3(x, rest.Length > 0 ? rest[0] : x, 1) : Vector3.One;
        if (attribute("angle") is { } angle) shape.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, Single(angle, "angle") * MathF.PI / 180);
        if (attribute("mirrored") is "true") shape.Rotation = Transform.HalfTurn;
    }

    /// <summary>
    /// Returns the lower and upper anchor and the pivot that goes with them. "center", "top", "bottomLeft" and so on name a point.
    /// "stretch" fills the parent; "top stretch" is a strip along its upper edge, "middle stretch" one across its middle, "left stretch"
    /// one along its left edge, and "center stretch" an upright one in its middle. Two or four numbers set the anchors freely.
    /// </summary>
    public static (Vector2 Min, Vector2 Max, Vector2 Pivot) ReadAnchor(string text)
    {
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length > 0 && (char.IsDigit(words[0][0]) || words[0][0] is '.' or '-'))
        {
            float[] numbers = Numbers(text);
            if (numbers.Length == 2) return (new(numbers[0], numbers[1]), new(numbers[0], numbers[1]), new(numbers[0], numbers[1]));
            if (numbers.Length == 4) return (new(numbers[0], numbers[1]), new(numbers[2], numbers[3]), new(0.5f));
        }
        if (words is ["stretch"]) return (Vector2.Zero, Vector2.One, new Vector2(0.5f));
        if (words is [var at, "stretch"])
        {
            switch (at)
            {
                case "top" or "middle" or "bottom":
                    float y = Point(at)!.Value.Y;
                    return (new(0, y), new(1, y), new(0.5f, y));
                case "left" or "center" or "right":
                    float x = Point(at)!.Value.X;
                    return (new(x, 0), new(x, 1), new(x, 0.5f));
            }
        }
        if (words is [var word] && Point(word) is { } point) return (point, point, point);
        throw new FormatException($"\"{text}\" is no anchor: \"center\", \"topLeft\", \"stretch\", \"top stretch\", or 2 or 4 numbers from 0 to 1 expected");
    }

    internal static float[] Numbers(string text)
    {
        string[] words = text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[words.Length];
        for (int i = 0; i < words.Length; i++)
            if (!float.TryParse(words[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i])) throw new FormatException($"\"{words[i]}\" is no number");
        return numbers;
    }

    private static Vector2 ReadPoint(string text) => Point(text) ?? Pair(text, "pivot");

    private static Vector2? Point(string word) => word switch
    {
        "topLeft" => new(0, 1), "top" => new(0.5f, 1), "topRight" => new(1, 1),
        "left" => new(0, 0.5f), "center" or "middle" => new(0.5f, 0.5f), "right" => new(1, 0.5f),
        "bottomLeft" => new(0, 0), "bottom" => new(0.5f, 0), "bottomRight" => new(1, 0),
        _ => null,
    };

    private static Vector2 Pair(string text, string name) => Numbers(text) is [var x, var y] ? new Vector2(x, y)
        : throw new FormatException($"\"{text}\" is no {name}: two numbers expected");

    private static float Single(string text, string name) => Numbers(text) is [var value] ? value
        : throw new FormatException($"\"{text}\" is no {name}: one number expected");

    /// <summary>Sets the anchors. If an included part is now stretched along an axis, it loses its own length there.</summary>
    private static void ApplyAnchor(RectShape shape, string text)
    {
        var (min, max, pivot) = ReadAnchor(text);
        var size = shape.Size;
        for (int axis = 0; axis < 2; axis++)
            if (shape.AnchorMin[axis] == shape.AnchorMax[axis] && min[axis] != max[axis]) size[axis] = 0;
        (shape.AnchorMin, shape.AnchorMax, shape.Pivot, shape.Size) = (min, max, pivot, size);
    }

    /// <summary>
    /// Sets the distance from the parent's edges. Along an axis that isn't stretched, the size stays the same, and the margin on the
    /// anchor's side moves the rectangle.
    /// </summary>
    private static void ApplyMargin(RectShape shape, in Edges margin)
    {
        var (size, offset) = (shape.Size, shape.OwnOffset);
        for (int axis = 0; axis < 2; axis++)
        {
            var (low, high) = axis == 0 ? (margin.Left, margin.Right) : (margin.Bottom, margin.Top);
            if (shape.AnchorMin[axis] != shape.AnchorMax[axis])
            {
                size[axis] = -low - high;
                offset[axis] = low + size[axis] * shape.Pivot[axis];
            }
            else if (shape.AnchorMin[axis] == 0) offset[axis] += low;
            else if (shape.AnchorMin[axis] == 1) offset[axis] -= high;
        }
        (shape.Size, shape.Offset) = (size, offset);
    }
}

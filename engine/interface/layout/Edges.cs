namespace Engine;

/// <summary>Width of a border on each side. Written as "12", "across upright" or "left top right bottom".</summary>
public readonly record struct Edges(float Left, float Top, float Right, float Bottom)
{
    public Edges(float all) : this(all, all, all, all) { }

    public static Edges Parse(string text)
    {
        float[] parts = ShapeText.Numbers(text);
        return parts.Length switch
        {
            1 => new Edges(parts[0]),
            2 => new Edges(parts[0], parts[1], parts[0], parts[1]),
            4 => new Edges(parts[0], parts[1], parts[2], parts[3]),
            _ => throw new FormatException($"\"{text}\" is no border: 1, 2 (across, upright) or 4 numbers (left, top, right, bottom) expected"),
        };
    }

    public override string ToString() => string.Create(System.Globalization.CultureInfo.InvariantCulture, $"{Left} {Top} {Right} {Bottom}");

    /// <summary>Returns the width of both sides together along an axis: 0 is horizontal, 1 vertical.</summary>
    internal float Sum(int axis) => axis == 0 ? Left + Right : Top + Bottom;
}

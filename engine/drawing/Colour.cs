/*
 * Converts colours between hex text, float components and bytes, and blends them. Parse asks the
 * palette, while TryParse reads only the hex forms. Arithmetic leaves components unclamped; ToByte
 * limits them when Bits, ToString or ToSkia need bytes.
 */
using System.Globalization;
using SkiaSharp;

namespace Engine;

/// <summary>
/// A colour with components from 0 to 1, not multiplied by its alpha. Written as "#RRGGBB", "#RRGGBBAA" or by its name in the palette.
/// </summary>
public readonly record struct Colour(float R, float G, float B, float A = 1)
{
    public static readonly Colour White = new(1, 1, 1);
    public static readonly Colour Black = new(0, 0, 0);
    /// <summary>
    /// White rather than black, so that a Lerp towards White changes only the alpha: halfway gives
    /// (1, 1, 1, 0.5).
    /// </summary>
    public static readonly Colour Clear = new(1, 1, 1, 0);

    public static Colour Parse(string text) =>
        Palette.TryFind(text, out var colour) ? colour : throw new FormatException($"\"{text}\" is no colour: #RRGGBB, #RRGGBBAA or a name of the palette expected");

    public static bool TryParse(ReadOnlySpan<char> text, out Colour colour)
    {
        colour = White;
        // The length is checked first, so empty text fails before text[0] is read.
        if (text.Length is not (7 or 9) || text[0] != '#'
            || !uint.TryParse(text[1..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint bits)) return false;
        // Adds an opaque alpha, so that both forms unpack alike: #336699 becomes 0x336699FF.
        if (text.Length == 7) bits = bits << 8 | 0xFF;
        colour = new Colour((bits >> 24) / 255f, (bits >> 16 & 0xFF) / 255f, (bits >> 8 & 0xFF) / 255f, (bits & 0xFF) / 255f);
        return true;
    }

    public static Colour Lerp(Colour from, Colour to, float part) => new(
        from.R + (to.R - from.R) * part, from.G + (to.G - from.G) * part, from.B + (to.B - from.B) * part, from.A + (to.A - from.A) * part);

    public static Colour operator *(Colour a, Colour b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public Colour WithAlpha(float alpha) => this with { A = alpha };

    public override string ToString() => A >= 1 ? $"#{Bits >> 8:X6}" : $"#{Bits:X8}";

    /// <summary>The colour as 0xRRGGBBAA, each component rounded to a byte.</summary>
    internal uint Bits => (uint)(ToByte(R) << 24 | ToByte(G) << 16 | ToByte(B) << 8 | ToByte(A));

    internal SKColor ToSkia(float alpha = 1) => new(ToByte(R), ToByte(G), ToByte(B), ToByte(A * alpha));

    /// <summary>
    /// The cast truncates, so adding 0.5 rounds: 0.5 gives 128, and 1 gives 255.5, hence 255.
    /// </summary>
    private static byte ToByte(float part) => (byte)(Math.Clamp(part, 0, 1) * 255 + 0.5f);
}

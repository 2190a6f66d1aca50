using System.Text;

namespace Stellan;

/// <summary>Conversions between flags, numbers and texts, and small changes to texts.</summary>
public static class VariableExtensions
{
    /// <summary>Returns 1 for true and -1 for false.</summary>
    public static int ToInt(this bool value) => value ? 1 : -1;

    /// <summary>Returns 1 for true and -1 for false.</summary>
    public static float ToFloat(this bool value) => value ? 1 : -1;

    public static char ToChar(this bool value) => value ? '1' : '0';

    public static bool ToBool(this int value) => value > 0;

    public static bool ToBool(this float value) => value > 0;

    public static bool ToBool(this char value) => value == '1';

    public static bool ToBool(this string value) => value == "1";

    /// <summary>
    /// Shortens a text to exactly <paramref name="max"/> characters, with "..." at its end. A maximum below 4 changes nothing.
    /// </summary>
    public static string CapLength(this string text, int max) =>
        string.IsNullOrEmpty(text) || max < 4 || text.Length <= max ? text : text[..(max - 3)] + "...";

    public static string SpaceBeforeUppercase(this string text)
    {
        if (string.IsNullOrEmpty(text)) return text;
        var spaced = new StringBuilder(text, 0, 1, text.Length + 8);
        foreach (char c in text.AsSpan(1))
        {
            if (char.IsUpper(c)) spaced.Append(' ');
            spaced.Append(c);
        }
        return spaced.ToString();
    }

    public static string ReplaceBBCode(this string text) => text
        .Replace("[b]", "<b>", StringComparison.Ordinal).Replace("[/b]", "</b>", StringComparison.Ordinal)
        .Replace("[i]", "<i>", StringComparison.Ordinal).Replace("[/i]", "</i>", StringComparison.Ordinal)
        .Replace("[u]", "<u>", StringComparison.Ordinal).Replace("[/u]", "</u>", StringComparison.Ordinal)
        .Replace("<br>", "\n", StringComparison.Ordinal);

    public static string LowercaseWithUnderscore(this string text) => text.ToLowerInvariant().Replace(' ', '_');

    /// <summary>Returns an ordinal number, such as "1st", "2nd" or "11th". A number below 1 gets no ending.</summary>
    public static string ToOrdinalString(this int value)
    {
        string number = value.ToString(CultureInfo.InvariantCulture);
        if (value < 1) return number;
        return number + (value % 100, value % 10) switch
        {
            (11 or 12 or 13, _) => "th",
            (_, 1) => "st",
            (_, 2) => "nd",
            (_, 3) => "rd",
            _ => "th",
        };
    }

    public static string ToOrdinalString(this long value) => unchecked((int)value).ToOrdinalString();

    /// <summary>Replaces each marker of a Korean particle, such as "은(는)", with the form that fits the syllable before it.</summary>
    public static string ConvertKoreaStringJongSung(this string text)
    {
        foreach (var (first, second) in new[] { ("은", "는"), ("이", "가"), ("을", "를"), ("과", "와") })
            text = text.ConvertKoreaStringJongSung($"{first}({second})", first, second);
        return text;
    }

    public static string ConvertKoreaStringJongSung(this string text, string marker, string first, string second)
    {
        string[] pieces = text.Split(marker);
        if (pieces.Length < 2) return text;
        var joined = new StringBuilder();
        for (int i = 0; i < pieces.Length - 1; i++) joined.Append(pieces[i]).Append(Particle(pieces[i], first, second));
        return joined.Append(pieces[^1]).ToString();
    }

    private static string Particle(string before, string first, string second)
    {
        if (before.EndsWith(' ')) before = before[..^1];
        if (before.Length == 0) return "";
        char last = before[^1];
        // The position of a syllable in the Hangul block determines its final consonant; 0 is none.
        if (last is >= '\uAC00' and <= '\uD7A3') return (last - '\uAC00') % 28 != 0 ? first : second;
        if (last is >= '0' and <= '9') return last is '2' or '4' or '5' or '9' ? second : first;
        return "";
    }
}

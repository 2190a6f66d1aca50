using System.Text;

namespace Stellan.Beta;

/// <summary>Makes what other players wrote fit to be shown: any of it may be long, hostile or both.</summary>
public static class PlayerText
{
    private const int LongestName = 20;

    /// <summary>A player's name.</summary>
    public static string Name(string? name) => Plain(name, LongestName);

    /// <summary>On one line: control characters become blanks, what is too long is cut off.</summary>
    public static string Plain(string? text, int mostLetters)
    {
        if (string.IsNullOrEmpty(text)) return "";
        var plain = new StringBuilder(Math.Min(text.Length, mostLetters));
        foreach (var letter in text.EnumerateRunes())
        {
            if (plain.Length + letter.Utf16SequenceLength > mostLetters) break;
            plain.Append(IsControl(letter) ? " " : letter.ToString());
        }
        return plain.ToString();
    }

    /// <summary>For a place inside a sentence that has markup of its own.</summary>
    public static string Escape(string text) => text.Replace("<", "<\u200B", StringComparison.Ordinal);

    /// <summary>Those that turn the direction of writing count too: they would reach into the text around.</summary>
    private static bool IsControl(Rune letter) =>
        Rune.IsControl(letter) || letter.Value is 0x2028 or 0x2029 or 0x200E or 0x200F or (>= 0x202A and <= 0x202E) or (>= 0x2066 and <= 0x2069);
}

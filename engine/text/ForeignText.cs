using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>Cleans texts that other players or a server wrote, so that they can be shown.</summary>
public static class ForeignText
{
    /// <summary>
    /// Replaces control characters by spaces, and removes characters that hide the text after them or change its direction. A text that is
    /// too long ends with "…". Line breaks are kept if the text may have several lines.
    /// </summary>
    public static string Clean(string? text, int limit, bool keepsLines = false)
    {
        if (string.IsNullOrEmpty(text)) return "";
        var clean = new StringBuilder(Math.Min(text.Length, limit));
        int count = 0;
        foreach (var rune in text.EnumerateRunes())
        {
            if (IsHidden(rune)) continue;
            if (count == limit)
            {
                int last = char.IsLowSurrogate(clean[^1]) ? 2 : 1;
                return clean.Remove(clean.Length - last, last).Append('…').ToString();
            }
            clean.Append(IsControl(rune) && !(keepsLines && rune.Value == '\n') ? new Rune(' ') : rune);
            count++;
        }
        return clean.ToString();
    }

    /// <summary>
    /// Cleans a text that is inserted into a sentence with markup. Tags in the text are shown as they are instead of being applied.
    /// </summary>
    public static string CleanInside(string? text, int limit) => Literal(Clean(text, limit));

    /// <summary>Returns the text with its tags made harmless: they are shown as they are instead of being applied.</summary>
    public static string Literal(string text) => text.Replace("<", "<\u200B", StringComparison.Ordinal);

    private static bool IsControl(Rune rune) => Rune.GetUnicodeCategory(rune) is UnicodeCategory.Control or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator;

    /// <summary>
    /// Returns whether the character is invisible. This includes some letters and symbols, such as the fillers of Korean syllables and the
    /// empty Braille cell, and marks that only select the form of the character before them.
    /// </summary>
    private static bool IsHidden(Rune rune) => rune.Value is 0x115F or 0x1160 or 0x3164 or 0xFFA0 or 0x2800
        or 0x034F or 0x17B4 or 0x17B5 or (>= 0x180B and <= 0x180F) or (>= 0xFE00 and <= 0xFE0F) or (>= 0xE0100 and <= 0xE01EF)
        || Rune.GetUnicodeCategory(rune) is UnicodeCategory.Format or UnicodeCategory.PrivateUse or UnicodeCategory.OtherNotAssigned;
}

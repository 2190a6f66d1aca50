using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>Texts that somebody else wrote, as they may be shown.</summary>
public static class ForeignText
{
    /// <summary>
    /// Control characters become blanks; signs that hide or turn what follows go. What is too long ends with "…". Lines
    /// stay where the text may have several.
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

    /// <summary>For a place inside a sentence that has tags of its own: the text's own stay what they are.</summary>
    public static string CleanInside(string? text, int limit) => Literal(Clean(text, limit));

    /// <summary>The text with all its tags shown instead of obeyed.</summary>
    public static string Literal(string text) => text.Replace("<", "<\u200B", StringComparison.Ordinal);

    private static bool IsControl(Rune rune) => Rune.GetUnicodeCategory(rune) is UnicodeCategory.Control or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator;

    /// <summary>Some letters and symbols are blank, too: the fillers of Korean syllables and the empty Braille cell.</summary>
    private static bool IsHidden(Rune rune) => rune.Value is 0x115F or 0x1160 or 0x3164 or 0xFFA0 or 0x2800 || Rune.GetUnicodeCategory(rune) is UnicodeCategory.Format or UnicodeCategory.PrivateUse or UnicodeCategory.OtherNotAssigned;
}

using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>Texts that somebody else wrote, as they may be shown.</summary>
public static class ForeignText
{
    /// <summary>
    /// Without control characters and signs that hide or turn what follows. What is too long ends with "…". Lines stay
    /// where the text may have several.
    /// </summary>
    public static string Clean(string? text, int limit, bool keepsLines = false)
    {
        if (string.IsNullOrEmpty(text)) return "";
        var clean = new StringBuilder(Math.Min(text.Length, limit));
        int count = 0;
        foreach (var rune in text.EnumerateRunes())
        {
            if (IsHidden(rune) && !(keepsLines && rune.Value == '\n')) continue;
            if (count == limit)
            {
                int last = char.IsLowSurrogate(clean[^1]) ? 2 : 1;
                return clean.Remove(clean.Length - last, last).Append('…').ToString();
            }
            clean.Append(rune);
            count++;
        }
        return clean.ToString();
    }

    private static bool IsHidden(Rune rune) => Rune.GetUnicodeCategory(rune)
        is UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator
        or UnicodeCategory.PrivateUse or UnicodeCategory.OtherNotAssigned;
}

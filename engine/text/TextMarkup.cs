/*
 * Parse walks the text once: a tag that Apply accepts only changes the current look, and a
 * character that is kept becomes a mark with that look. Open colours and sizes lie on static
 * stacks, which Parse empties first so that unclosed tags don't reach the next text. Calls share
 * these stacks and must not overlap.
 */
using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>One character of a text with its look. Scale is relative to the text's size.</summary>
internal readonly record struct TextMark(int Rune, Font.Glyph Glyph, float Scale, Colour? Colour, bool IsBold);

/// <summary>Splits a text into characters with their look. Unknown tags stay in the text.</summary>
internal static class TextMarkup
{
    private static readonly Stack<float> Scales = new();
    private static readonly Stack<Colour?> Colours = new();

    public static void Parse(string text, Font font, float size, bool hasMarkup, List<TextMark> marks)
    {
        marks.Clear();
        Scales.Clear();
        Colours.Clear();
        int bold = 0;
        for (int at = 0; at < text.Length;)
        {
            // A refused tag gives up only its "<". In "1 < 2 <b>" the first try reads " 2 <b" and
            // fails, and the scan still reaches the real tag.
            if (hasMarkup && text[at] == '<' && text.IndexOf('>', at) is var end and > 0 && Apply(text.AsSpan(at + 1, end - at - 1), size, ref bold))
            {
                at = end + 1;
                continue;
            }
            // A surrogate pair becomes one mark; a lone surrogate is read as U+FFFD with length 1,
            // so the loop moves on.
            Rune.DecodeFromUtf16(text.AsSpan(at), out var rune, out int length);
            at += length;
            if (rune.Value == '\r') continue;
            var glyph = rune.Value == '\n' ? default : font.Get(rune.Value);
            marks.Add(new TextMark(rune.Value, glyph, Scales.TryPeek(out float scale) ? scale : 1, Colours.TryPeek(out var colour) ? colour : null, bold > 0));
        }
    }

    private static bool Apply(ReadOnlySpan<char> tag, float size, ref int bold)
    {
        switch (tag)
        {
            case "b":
                bold++;
                return true;
            case "/b":
                // Stops at 0, so that a stray closing tag doesn't cancel a later opening one.
                bold = Math.Max(0, bold - 1);
                return true;
            case "/color":
                Colours.TryPop(out _);
                return true;
            case "/size":
                Scales.TryPop(out _);
                return true;
        }
        if (tag.StartsWith("color="))
        {
            if (!Palette.TryFind(tag["color=".Length..].Trim('"').ToString(), out var colour)) return false;
            Colours.Push(colour);
            return true;
        }
        if (!tag.StartsWith("size=")) return false;
        var value = tag["size=".Length..].Trim('"');
        bool isPart = value.EndsWith("%");
        if (!float.TryParse(value.TrimEnd('%'), NumberStyles.Float, CultureInfo.InvariantCulture, out float number) || number <= 0) return false;
        // For a size of 28, "80%" gives 0.8 and "14" gives 0.5. Nested sizes replace each other
        // and don't multiply.
        Scales.Push(isPart ? number / 100 : number / size);
        return true;
    }
}

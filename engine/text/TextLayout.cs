using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>
/// A line of the text, with the characters from Start up to but not including End. CutsWord tells that it ends inside a word that was too
/// long. Scale is that of its tallest character.
/// </summary>
internal readonly record struct TextLine(int Start, int End, float Width, bool CutsWord, float Scale);

internal static class TextLayout
{
    /// <summary>
    /// Rounding error, in design pixels, that is tolerated: a text must not be wrapped at exactly the width that was measured for it.
    /// </summary>
    public const float Tolerance = 0.05f;

    public static readonly List<TextLine> Scratch = [];

    private static readonly List<ushort> Ids = [];
    private static readonly List<SKPoint> Points = [];
    private static readonly List<(Colour? Colour, SKTextBlobBuilder Builder)> Builders = [];

    public static void Break(List<TextMark> marks, float size, float width, List<TextLine> lines)
    {
        lines.Clear();
        if (marks.Count == 0) return;
        int start = 0, lastSpace = -1;
        float x = 0, widthToSpace = 0;
        for (int i = 0; i < marks.Count; i++)
        {
            var mark = marks[i];
            if (mark.Rune == '\n')
            {
                Add(start, i, x, false);
                (start, lastSpace, x) = (i + 1, -1, 0);
                continue;
            }
            float advance = mark.Glyph.Advance * mark.Scale * size;
            if (mark.Rune == ' ')
            {
                // A space at the end of a line takes no room.
                if (lastSpace != i - 1 || i == start) widthToSpace = x;
                lastSpace = i;
            }
            else if (x + advance > width + Tolerance && i > start)
            {
                bool atSpace = lastSpace >= start;
                int end = atSpace ? lastSpace : i;
                Add(start, end, atSpace ? widthToSpace : x, !atSpace);
                start = atSpace ? end + 1 : end;
                (i, lastSpace, x) = (start - 1, -1, 0);
                continue;
            }
            x += advance;
        }
        Add(start, marks.Count, x, false);

        void Add(int from, int to, float lineWidth, bool cutsWord)
        {
            float scale = from < to ? 0 : 1;
            for (int i = from; i < to; i++) scale = Math.Max(scale, marks[i].Scale);
            lines.Add(new TextLine(from, to, lineWidth, cutsWord, scale));
        }
    }

    /// <summary>Returns as much of a line as fits together with the dots at its end.</summary>
    public static TextLine Shorten(List<TextMark> marks, float size, float width, Font.Glyph dots, List<TextMark> shortened)
    {
        float x = dots.Advance * size, scale = 1;
        foreach (var mark in marks)
        {
            float advance = mark.Glyph.Advance * mark.Scale * size;
            if (x + advance > width) break;
            x += advance;
            scale = Math.Max(scale, mark.Scale);
            shortened.Add(mark);
        }
        var last = shortened.Count > 0 ? shortened[^1] : default;
        shortened.Add(last with { Rune = '…', Glyph = dots, Scale = 1 });
        return new TextLine(0, shortened.Count, x, false, scale);
    }

    public static Vector2 SizeOf(List<TextLine> lines, float lineHeight)
    {
        float width = 0, height = 0;
        foreach (var line in lines)
        {
            width = Math.Max(width, line.Width);
            height += line.Scale * lineHeight;
        }
        return new Vector2(width, height);
    }

    /// <summary>
    /// Builds one blob for each colour; null stands for the text's own. <paramref name="baseline"/> is the distance of the baseline from
    /// the line's upper edge.
    /// </summary>
    public static void Build(List<TextMark> marks, List<TextLine> lines, float size, float width, float align, float top, float baseline, float lineHeight,
        int visibleCount, List<(SKTextBlob, Colour?)> blobs)
    {
        foreach (var line in lines)
        {
            float x = (width < float.PositiveInfinity ? width - line.Width : -line.Width) * align;
            int end = Math.Min(line.End, visibleCount);
            for (int i = line.Start; i < end; i++)
            {
                var mark = marks[i];
                if (mark.Rune != ' ' && mark.Glyph.Face != null)
                {
                    Ids.Add(mark.Glyph.Id);
                    Points.Add(new SKPoint(x - mark.Glyph.Cut * mark.Scale * size, top + baseline * line.Scale));
                }
                x += mark.Glyph.Advance * mark.Scale * size;
                if (i + 1 == end || !HasSameLook(mark, marks[i + 1])) Flush(mark, size);
            }
            top += lineHeight * line.Scale;
        }
        foreach (var (colour, builder) in Builders)
        {
            if (builder.Build() is { } blob) blobs.Add((blob, colour));
            builder.Dispose();
        }
        Builders.Clear();
    }

    private static bool HasSameLook(in TextMark a, in TextMark b) =>
        a.Glyph.Face == b.Glyph.Face && a.Scale == b.Scale && a.IsBold == b.IsBold && a.Colour == b.Colour;

    private static void Flush(in TextMark look, float size)
    {
        if (Ids.Count == 0) return;
        using var font = Font.Sized(look.Glyph.Face!, size * look.Scale);
        font.Embolden = look.IsBold;
        BuilderOf(look.Colour).AddPositionedRun(CollectionsMarshal.AsSpan(Ids), font, CollectionsMarshal.AsSpan(Points));
        Ids.Clear();
        Points.Clear();
    }

    private static SKTextBlobBuilder BuilderOf(Colour? colour)
    {
        foreach (var (known, builder) in Builders)
            if (known == colour) return builder;
        var added = new SKTextBlobBuilder();
        Builders.Add((colour, added));
        return added;
    }
}

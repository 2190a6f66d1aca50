/*
 * Checks the layout of text blocks: wrapping, alignment, shortening, shrinking, markup and the
 * choice of fonts. Expected sizes are mostly taken from other blocks or from an earlier state of
 * the same block, so few depend on the exact measures of a font. Several tests change a property
 * after Bounds was read, which the next reading must take into account. What is really drawn is
 * measured by Ink, which renders a block and counts its pixels.
 */
using System.Numerics;
using Tests;

namespace Engine.Tests.Text;

public sealed class TextBlockTests : WorldTest
{
    /// <summary>
    /// The default width is infinite, so nothing wraps and Bounds gives the natural width of the
    /// text.
    /// </summary>
    private static TextBlock Block(string text, float width = float.PositiveInfinity) => new(text, 20, Colour.White) { Width = width };

    [Fact]
    public void Wraps_at_spaces_and_inside_a_word_that_is_too_long()
    {
        float word = Block("wander").Bounds.Width;

        // Room for one and a half words holds one word but not two, so each gets its own line.
        Assert.Equal(3, Block("wander wander wander", word * 1.5f).LineCount);
        // A width that is exactly the text's own must be enough; a rounding error here would wrap
        // the last word.
        Assert.Equal(1, Block("wander wander", Block("wander wander").Bounds.Width).LineCount);
        Assert.Equal(3, Block("a\n\nb").LineCount);
        Assert.Equal(1, new TextBlock("wander wander", 20, Colour.White) { Width = word, Wraps = false }.LineCount);

        // No space offers itself and the room is narrower than half of the text, so the break has
        // to come inside the word.
        var broken = Block("wanderwander", word * 0.7f);
        Assert.True(broken.LineCount > 1);
        Assert.True(broken.Bounds.Width <= word * 0.7f);
    }

    [Theory]
    [InlineData(HorizontalAlign.Left, "wander wander wander to", false)]
    [InlineData(HorizontalAlign.Centre, "wander wander wander to", false)]
    [InlineData(HorizontalAlign.Left, "wander wander wander\nto", true)]
    public void No_single_word_is_left_below_a_full_line_unless_the_text_says_so(HorizontalAlign align, string text, bool isFull)
    {
        float line = Block("wander wander wander").Bounds.Width;
        // The room holds three words but not the fourth, so plain wrapping would leave "to" alone.
        // Instead another word goes down with it and the block gets narrower than a full line. A
        // line break written in the text is kept as it is, which leaves the first line full.
        var block = Block(text, line + 1);
        block.Align = align;
        Assert.Equal(2, block.LineCount);
        Assert.Equal(isFull, block.Bounds.Width > line - 1);
    }

    [Fact]
    public void Measures_without_changing_its_layout()
    {
        var block = Block("one two three four", 1000);
        var wide = block.Measure();
        var narrow = block.Measure(wide.X * 0.7f);

        // At 0.7 of its width the text needs two lines and so twice the height, while the block
        // itself keeps its single line.
        Assert.Equal(2 * wide.Y, narrow.Y, 0.01f);
        Assert.Equal(1, block.LineCount);
        Assert.Equal(wide.X, block.Bounds.Width, 0.01f);
        Assert.Equal(Vector2.Zero, Block("").Measure());
    }

    [Theory]
    [InlineData(HorizontalAlign.Left, VerticalAlign.Top, 0, 0)]
    [InlineData(HorizontalAlign.Centre, VerticalAlign.Middle, 0.5f, 0.5f)]
    [InlineData(HorizontalAlign.Right, VerticalAlign.Bottom, 1, 1)]
    public void Aligns_in_its_room_or_about_a_point(HorizontalAlign align, VerticalAlign verticalAlign, float x, float y)
    {
        var block = new TextBlock("Wander", 20, Colour.White) { Align = align, VerticalAlign = verticalAlign };
        var free = block.Bounds;
        // Without a size the block is aligned about the origin: centred text starts at minus half
        // its width, right-aligned text at minus its whole width.
        Assert.Equal(-free.Width * x, free.X, 0.01f);
        Assert.Equal(-free.Height * y, free.Y, 0.01f);

        (block.Width, block.Height) = (300, 100);
        // With a size, the free space is shared out instead. A text 60 wide, centred in 300, would
        // start at (300 - 60) * 0.5 = 120.
        Assert.Equal((300 - free.Width) * x, block.Bounds.X, 0.01f);
        Assert.Equal((100 - free.Height) * y, block.Bounds.Y, 0.01f);
    }

    [Fact]
    public void A_line_without_room_ends_with_dots()
    {
        var block = new TextBlock("One two three four", 20, Colour.White) { Wraps = false, Shortens = true };
        var whole = block.Bounds;

        block.Width = whole.Width;
        Assert.Equal(whole.Width, block.Bounds.Width, 0.01f);

        block.Width = whole.Width / 2;
        // The lower bound makes sure that a good part of the text is kept, and not just the dots.
        Assert.InRange(block.Bounds.Width, whole.Width / 4, whole.Width / 2);
        // Measure gives the need of the full text, even while the block shows a shortened one.
        Assert.Equal(whole.Width, block.Measure().X, 0.01f);
    }

    [Fact]
    public void Shrinks_until_it_fits_but_not_below_its_smallest_size()
    {
        var block = new TextBlock("Elderberry dumplings", 40, Colour.White) { MinSize = 10, Width = 220, Height = 60 };
        Assert.InRange(block.FittedSize, 11, 39);
        // The tenth above the room allows for rounding.
        Assert.True(block.Bounds.Width <= 220.1f && block.Bounds.Height <= 60.1f);

        block.Width = 20;
        // At 20 wide the text doesn't fit even at the smallest size, yet the size stops there.
        // With ample width it returns to the full 40.
        Assert.Equal(10, block.FittedSize);
        block.Width = 2000;
        Assert.Equal(40, block.FittedSize);
    }

    [Fact]
    public void Markup_takes_no_room_and_unknown_tags_stay()
    {
        float plain = Block("gold").Bounds.Width;

        Assert.Equal(plain, Block("<color=#F2B83B>go</color>ld").Bounds.Width, 0.01f);
        // 200% of the block's size of 20 is the same as the 40 in the next check. That one has no
        // closing tag, so the size holds to the end of the text.
        Assert.Equal(plain * 2, Block("<size=200%>gold</size>").Bounds.Width, 0.01f);
        Assert.Equal(plain * 2, Block("<size=40>gold").Bounds.Width, 0.01f);
        Assert.Equal(4, Block("<b>gold</b>").CharacterCount);
        // An unknown tag, or a known one with an unreadable value, is shown as text, so its
        // characters count.
        Assert.Equal("<i>gold".Length, Block("<i>gold").CharacterCount);
        Assert.Equal("1 < 2 > 0".Length, Block("1 < 2 > 0").CharacterCount);
        Assert.Equal("<color=nonsense>x".Length, Block("<color=nonsense>x").CharacterCount);
        Assert.Equal("<b>gold</b>".Length, new TextBlock("<b>gold</b>", 20, Colour.White) { HasMarkup = false }.CharacterCount);
    }

    [Fact]
    public void Each_character_takes_the_first_font_that_has_it()
    {
        Assert.All("Kestrel모험가é₩★", character =>
        {
            var glyph = Font.Body.Get(character);
            // Glyph 0 is what a font gives for a character it lacks.
            Assert.True(glyph.Id != 0 && glyph.Advance > 0, $"no font has {character}");
        });
        Assert.NotSame(Font.Body.Get('K').Face, Font.Body.Get('모').Face);
        Assert.Equal(Font.Body.Get('K').Face, Font.Body.Get('1').Face);
    }

    [Fact]
    public void Only_the_first_characters_show_while_the_layout_stays()
    {
        // The text consists of the same two letters twice, so the first two characters make about
        // half of the ink.
        var block = new TextBlock("il il", 40, Colour.White);
        var whole = block.Bounds;
        int all = Ink(block);

        block.VisibleCount = 2;
        int first = Ink(block);
        // Hidden characters keep their room, so text that appears bit by bit doesn't move.
        Assert.Equal(whole, block.Bounds);
        Assert.InRange(first, all * 0.4, all * 0.6);

        block.VisibleCount = 0;
        Assert.Equal(0, Ink(block));
        block.VisibleCount = int.MaxValue;
        Assert.Equal(all, Ink(block));
    }

    private static int Ink(TextBlock block)
    {
        using var image = Picture.RenderImage(200, 60, painter => painter.DrawText(block, Vector2.Zero));
        using var bitmap = SkiaSharp.SKBitmap.FromImage(image);
        // Counts pixels that are more than half opaque, which leaves out the faint edges of the
        // letters.
        return bitmap.Pixels.Count(static pixel => pixel.Alpha > 127);
    }
}

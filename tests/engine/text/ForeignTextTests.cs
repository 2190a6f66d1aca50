/*
 * Checks that text from outside is shortened, freed of invisible characters and kept from acting
 * as markup, both through ForeignText and in a Label with a ForeignLimit.
 */
namespace Engine.Tests.Text;

public sealed class ForeignTextTests
{
    /// <summary>
    /// A tab becomes a space, while control, direction and zero-width characters vanish. The dots
    /// count towards the limit: eleven digits become nine and the dots. A fox counts as one
    /// character although it takes two UTF-16 units.
    /// </summary>
    [Theory]
    [InlineData("Mira", "Mira")]
    [InlineData("Mi\tra\u0007\u202Eevil\u200B", "Mi ra evil")]
    [InlineData("12345678901", "123456789…")]
    [InlineData("🦊🦊🦊🦊🦊🦊🦊🦊🦊🦊", "🦊🦊🦊🦊🦊🦊🦊🦊🦊🦊")]
    [InlineData("🦊🦊🦊🦊🦊🦊🦊🦊🦊🦊🦊", "🦊🦊🦊🦊🦊🦊🦊🦊🦊…")]
    [InlineData(null, "")]
    public void Shows_ten_characters_that_can_be_seen(string? text, string shown) => Assert.Equal(shown, ForeignText.Clean(text, 10));

    /// <summary>
    /// A zero-width space behind each opening bracket breaks the tag without changing what is seen.
    /// </summary>
    [Fact]
    public void Inside_a_sentence_its_tags_are_text() => Assert.Equal("<\u200Bb>a<\u200B/b>", ForeignText.CleanInside("<b>a</b>", 20));

    [Fact]
    public void A_label_for_it_reads_no_tags_and_keeps_lines_only_where_it_wraps()
    {
        var label = new Label { ForeignLimit = 20, Text = "<b>a</b>\nb" };
        Assert.Equal((false, "<b>a</b>\nb"), (label.HasMarkup, label.Text));
        label = new Label { ForeignLimit = 20, Wraps = false, Text = "a\nb" };
        Assert.Equal("a b", label.Text);
    }
}

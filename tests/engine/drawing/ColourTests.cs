/*
 * Checks that Colour.Parse reads hexadecimal digits in either case and known names, and throws a
 * FormatException for empty, short, non-hexadecimal or unknown text.
 */
using Tests;

namespace Engine.Tests.Drawing;

public sealed class ColourTests : PictureTest
{
    [Theory]
    [InlineData("#F2B83B", "#F2B83B")]
    [InlineData("#f2b83b80", "#F2B83B80")]
    [InlineData("Ink", "#3A2419")]
    public void Reads_digits_and_names(string text, string colour) => Assert.Equal(colour, Colour.Parse(text).ToString());

    [Theory]
    [InlineData("")]
    [InlineData("#12")]
    [InlineData("#GGGGGG")]
    [InlineData("Nonsense")]
    public void Refuses_the_rest(string text) => Assert.Throws<FormatException>(() => Colour.Parse(text));
}

/*
 * Packs rows of pixels, unpacks them into an array of the same length and expects the same values,
 * from no pixels at all up to long runs.
 */
namespace Engine.Tests.Drawing;

public sealed class PixelRunsTests
{
    /// <summary>Pixels by their colours: a letter, and how often.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("a1")]
    [InlineData("a2 b1 c2")]
    [InlineData("a3 b1 c1 d900")]
    [InlineData("a1 b1 c70000 d1 a2")]
    [InlineData("a140000")]
    public void Pixels_come_back_as_they_were(string colours)
    {
        uint[] pixels = [.. colours.Split(' ', StringSplitOptions.RemoveEmptyEntries).SelectMany(static c => Enumerable.Repeat((uint)c[0] << 24, int.Parse(c[1..])))];
        CheckReturn(pixels);
    }

    /// <summary>
    /// No two neighbours are equal, so there is no run to shorten, and 70,000 is more than 16 bits
    /// can count (65,535).
    /// </summary>
    [Fact]
    public void More_single_pixels_than_can_be_counted_at_once_come_back_too() => CheckReturn([.. Enumerable.Range(0, 70_000).Select(static i => (uint)i)]);

    private static void CheckReturn(uint[] pixels)
    {
        uint[] read = new uint[pixels.Length];
        PixelRuns.Unpack(PixelRuns.Pack(pixels), read);
        Assert.Equal(pixels, read);
    }
}

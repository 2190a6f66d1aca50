/*
 * Packs the pixels of bitmaps and checks that nothing is lost: unpacked they must equal the
 * source, and drawn they must give the same pixels as the bitmap itself. Drawing is tried both
 * straight into pixels and through a canvas, with the bitmap drawn by SkiaSharp as the measure.
 */
using SkiaSharp;

namespace Engine.Tests.Drawing;

public sealed class PackedPixelsTests
{
    /// <summary>Each row lists its colours as letters, with their numbers of pixels.</summary>
    [Theory]
    [InlineData("a1")]
    [InlineData("a2 b1 c2", "d5")]
    [InlineData("a3 b1 c1 d900", "d900 a5", "a1 b1 c1 d1 e901")]
    [InlineData("a1 b1 c70000 d1 a2")]
    public void Pixels_come_back_as_they_were(params string[] rows)
    {
        // The letter's code becomes the highest byte of the pixel: "a2" gives 0x61000000 twice.
        // The rows of a case must add up to the same width, as "a2 b1 c2" and "d5" do with 5.
        uint[][] pixels = [.. rows.Select(static row => row.Split(' ').SelectMany(static c => Enumerable.Repeat((uint)c[0] << 24, int.Parse(c[1..]))).ToArray())];
        using var picture = new SKBitmap(new SKImageInfo(pixels[0].Length, rows.Length));
        pixels.SelectMany(static row => row).ToArray().CopyTo(picture.PeekPixels().GetPixelSpan<uint>());
        uint[] read = new uint[picture.Width * picture.Height];
        using var packed = new PackedPixels(picture.PeekPixels(), picture.Info.Rect);
        packed.Unpack(read);
        Assert.Equal(pixels.SelectMany(static row => row), read);
    }

    [Fact]
    public void Is_drawn_as_an_image_would_be()
    {
        using var picture = new SKBitmap(new SKImageInfo(600, 100));
        using (var canvas = new SKCanvas(picture))
        using (var paint = new SKPaint { IsAntialias = true })
        {
            canvas.DrawCircle(30, 25, 20, paint);
            paint.Color = SKColors.Orange.WithAlpha(100);
            canvas.DrawCircle(25, 22, 16, paint);
            canvas.DrawCircle(60, 60, 30, paint);
        }
        // The circles lie within this area, so leaving out the rest loses nothing visible, and the
        // same x and y must fit both the packed pixels and the whole bitmap.
        using var packed = new PackedPixels(picture.PeekPixels(), new SKRectI(5, 3, 595, 98));
        // The parts include a strip of a single row, and the places push the picture over the left
        // and top edges or the right and bottom ones.
        foreach (var part in (SKRectI[])[new(0, 0, 100, 100), new(0, 0, 32, 32), new(32, 30, 64, 31), new(90, 90, 100, 100)])
            foreach (var (x, y) in ((int, int)[])[(20, 20), (-20, -10), (70, 80)])
            {
                using SKBitmap one = new(100, 100), other = new(100, 100), byCanvas = new(100, 100);
                // An opaque ground shows whether half-transparent pixels are blended in the same
                // way, not just copied.
                one.Erase(SKColors.SteelBlue);
                other.Erase(SKColors.SteelBlue);
                byCanvas.Erase(SKColors.SteelBlue);
                packed.Draw(one.PeekPixels(), x, y, part);
                using (var canvas = new SKCanvas(other))
                {
                    canvas.ClipRect(part);
                    canvas.DrawBitmap(picture, x, y, new SKSamplingOptions(SKFilterMode.Nearest));
                }
                using (var canvas = new SKCanvas(byCanvas))
                {
                    canvas.ClipRect(part);
                    packed.Draw(canvas, x, y, null);
                }
                Assert.Equal(other.Pixels, one.Pixels);
                Assert.Equal(other.Pixels, byCanvas.Pixels);
            }
    }
}

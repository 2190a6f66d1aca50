using Engine;
using SkiaSharp;

namespace Tests;

/// <summary>
/// Base of tests that compare what is drawn with a stored picture in tests/pictures. Set UPDATE_PICTURES=1 to store what is drawn now, and
/// look at it before you commit it. Colours and panels come from a separate small content folder.
/// </summary>
public abstract class PictureTest : WorldTest
{
    /// <summary>Difference, of 255, up to which two values of a colour count as equal, because processors round differently.</summary>
    private const int Tolerance = 20;
    private const double PartThatMayDiffer = 0.0005;

    /// <summary>Folder of the stored pictures, four levels above the folder of the test program.</summary>
    private static readonly string Pictures = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "..", "..", "..", "..", "pictures"));

    private readonly string _formerRoot = Content.Root;

    protected PictureTest() => Content.Root = Path.Combine(Pictures, "content");

    protected static void AssertLooksLike(string name, int width, int height, Action<Painter> draw, float scale = 1)
    {
        string file = Path.Combine(Pictures, name + ".png");
        byte[] png = Picture.Render(width, height, draw, scale);
        if (Environment.GetEnvironmentVariable("UPDATE_PICTURES") == "1") File.WriteAllBytes(file, png);
        using var wanted = SKBitmap.Decode(file);
        using var drawn = SKBitmap.Decode(png);
        Xunit.Assert.Equal((wanted.Width, wanted.Height), (drawn.Width, drawn.Height));
        int different = wanted.Pixels.Zip(drawn.Pixels).Count(static pair => Differ(pair.First, pair.Second));
        if (different <= width * height * PartThatMayDiffer) return;
        string seen = Path.Combine(Path.GetTempPath(), name + ".png");
        File.WriteAllBytes(seen, png);
        Xunit.Assert.Fail($"{different} of {width * height} pixels differ from {name}.png; see {seen}");
    }

    /// <summary>The colour of one device pixel.</summary>
    protected static SKColor PixelAt(SKImage image, int x, int y)
    {
        using var bitmap = SKBitmap.FromImage(image);
        return bitmap.GetPixel(x, y);
    }

    protected override void Dispose(bool disposing) => Content.Root = _formerRoot;

    private static bool Differ(SKColor a, SKColor b) => Math.Abs(a.Red - b.Red) > Tolerance || Math.Abs(a.Green - b.Green) > Tolerance
        || Math.Abs(a.Blue - b.Blue) > Tolerance || Math.Abs(a.Alpha - b.Alpha) > Tolerance;
}

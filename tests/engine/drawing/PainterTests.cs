/*
 * Draws small scenes on surfaces in memory and checks single pixels whose colours follow from the
 * geometry. Some tests render one picture through Picture.RenderImage; others keep a painter over
 * several Begin and End pairs, because what they check depends on images left from earlier frames.
 * These others decide by the order and size of their draws which images exist already, so changing
 * a draw can make a test pass without checking anything.
 */
using System.Numerics;
using SkiaSharp;
using Tests;

namespace Engine.Tests.Drawing;

public sealed class PainterTests : PictureTest
{
    private static readonly Colour Red = new(1, 0, 0), Blue = new(0, 0, 1);

    /// <summary>The left half red, the right half blue.</summary>
    private static Sprite Halves(int width = 20) => Sprite.Make("halves", new Vector2(width, 10), new Vector2(width / 2f, 5), canvas =>
    {
        using var paint = new SKPaint { Color = SKColors.Red };
        canvas.DrawRect(0, 0, width / 2f, 10, paint);
        paint.Color = SKColors.Blue;
        canvas.DrawRect(width / 2f, 0, width / 2f, 10, paint);
    });

    [Fact]
    public void Art_lands_on_whole_pixels_without_blur()
    {
        // The place is rounded to (3, 3): red fills the columns 3 to 12 and blue 13 to 22. The
        // columns 2 and 23 beside it must stay quite empty, which they wouldn't if the edges were
        // blurred.
        using var image = Picture.RenderImage(40, 20, static painter => painter.DrawSprite(Halves(), new Rect(3.4f, 2.6f, 20, 10)));

        Assert.Equal(SKColors.Empty, PixelAt(image, 2, 5));
        Assert.Equal(SKColors.Red, PixelAt(image, 3, 3));
        Assert.Equal(SKColors.Red, PixelAt(image, 12, 12));
        Assert.Equal(SKColors.Blue, PixelAt(image, 13, 12));
        Assert.Equal(SKColors.Blue, PixelAt(image, 22, 5));
        Assert.Equal(SKColors.Empty, PixelAt(image, 23, 5));
    }

    [Fact]
    public void Sprites_are_mirrored_tinted_flashed_and_partly_filled()
    {
        using var image = Picture.RenderImage(40, 60, static painter =>
        {
            painter.DrawSprite(Halves(), new Rect(0, 0, 20, 10), isMirrored: true);
            // A tint multiplies the colours: red (1, 0, 0) times blue (0, 0, 1) gives black, while
            // blue stays blue.
            painter.DrawSprite(Halves(), new Rect(0, 10, 20, 10), tint: Blue);
            painter.DrawSprite(Halves(), new Rect(0, 20, 20, 10), flash: Colour.White);
            // A quarter of 20 is 5, so only the columns 15 to 19 are filled, and 14 is the last
            // empty one.
            painter.DrawFilled(Halves(), new Rect(0, 30, 20, 10), FillFrom.Right, 0.25f);
            // Half a turn clockwise fills the right half and leaves the left one empty.
            painter.DrawFilled(Halves(), new Rect(0, 40, 20, 10), FillFrom.Clockwise, 0.5f);
            painter.DrawSprite(Halves(), new Rect(0, 50, 20, 10), tint: Colour.White.WithAlpha(0));
        });

        Assert.Equal(SKColors.Blue, PixelAt(image, 5, 5));
        Assert.Equal(SKColors.Black, PixelAt(image, 5, 15));
        Assert.Equal(SKColors.Blue, PixelAt(image, 15, 15));
        Assert.Equal(SKColors.White, PixelAt(image, 5, 25));
        Assert.Equal(SKColors.Empty, PixelAt(image, 14, 35));
        Assert.Equal(SKColors.Blue, PixelAt(image, 15, 35));
        Assert.Equal(SKColors.Empty, PixelAt(image, 5, 45));
        Assert.Equal(SKColors.Blue, PixelAt(image, 15, 45));
        Assert.Equal(SKColors.Empty, PixelAt(image, 5, 55));
    }

    [Fact]
    public void Pushes_move_scale_clip_turn_and_fade_until_popped()
    {
        using var image = Picture.RenderImage(60, 60, static painter =>
        {
            // From here on a point p lands on 10 + 2p, so the clip from 0 to 5 covers the pixels
            // 10 to 19.
            painter.Push(new Vector2(10, 10), 2);
            painter.PushClip(new Rect(0, 0, 5, 5));
            // The area only touches the clip's edge, which doesn't count as visible. Areas are
            // given in the pushed coordinates here, not in pixels.
            Assert.False(painter.IsVisible(new Rect(5, 0, 5, 5)));
            Assert.Equal(new Rect(0, 0, 5, 5), painter.VisibleArea);
            painter.DrawBox(new Rect(-5, -5, 50, 50), Red);
            // Each push needs a pop of its own: this one ends the clip, the next one the move and
            // scale.
            painter.Pop();
            painter.Pop();
            // Mirrored first and then moved, x becomes 40 - x, so the box from 0 to 10 covers 30
            // to 40.
            painter.Push(Matrix3x2.CreateScale(-1, 1) * Matrix3x2.CreateTranslation(40, 0));
            painter.DrawBox(new Rect(0, 0, 10, 10), Blue);
            painter.Pop();
            // The boxes are faded together, as one picture: blue hides red, then gets an alpha of
            // 128. Faded one by one, red would shine through and the alpha would be about 191.
            painter.PushOpacity(0.5f);
            painter.DrawBox(new Rect(0, 40, 10, 10), Red);
            painter.DrawBox(new Rect(0, 40, 10, 10), Blue);
            painter.Pop();
            painter.DrawBox(new Rect(50, 50, 10, 10), Red);
        }, 1);

        Assert.Equal(SKColors.Empty, PixelAt(image, 9, 12));
        Assert.Equal(SKColors.Red, PixelAt(image, 10, 10));
        Assert.Equal(SKColors.Red, PixelAt(image, 19, 19));
        Assert.Equal(SKColors.Empty, PixelAt(image, 20, 19));
        Assert.Equal(SKColors.Blue, PixelAt(image, 35, 5));
        Assert.Equal(new SKColor(0, 0, 255, 128), PixelAt(image, 5, 45));
        Assert.Equal(SKColors.Red, PixelAt(image, 55, 55));
    }

    /// <summary>The panel is large enough to be cached in several parts.</summary>
    [Fact]
    public void A_large_panel_looks_the_same_mirrored_and_nearly_so_stretched()
    {
        // The area lies evenly around the origin, so mirroring leaves it in place. Moved by (200,
        // 150), it covers 50 to 350 and 50 to 250, and the points below lie on it close to corners
        // and edges or in the middle.
        var area = new Rect(-150, -100, 300, 200);
        var style = PanelStyle.Find("Button");
        using var plain = Picture.RenderImage(400, 300, Draw(Matrix3x2.Identity));
        using var mirrored = Picture.RenderImage(400, 300, Draw(Matrix3x2.CreateScale(-1, 1)));
        using var stretched = Picture.RenderImage(400, 300, Draw(Matrix3x2.CreateScale(1.001f, 1)));
        foreach (var (x, y) in new[] { (200, 150), (51, 51), (348, 51), (51, 248), (60, 150), (340, 150), (200, 52), (200, 247) })
        {
            Assert.Equal(PixelAt(plain, x, y), PixelAt(mirrored, x, y));
            // Stretched by 1.001 the panel is 300.3 wide, so its edges no longer meet whole
            // pixels. Only the alpha is compared, and loosely.
            Assert.InRange(Math.Abs(PixelAt(plain, x, y).Alpha - PixelAt(stretched, x, y).Alpha), 0, 40);
        }

        Action<Painter> Draw(Matrix3x2 matrix) => painter =>
        {
            painter.Push(matrix * Matrix3x2.CreateTranslation(200, 150));
            painter.DrawPanel(style, area);
            painter.Pop();
        };
    }

    /// <summary>The corners must also be right before an image of that size has been cached.</summary>
    [Theory]
    [InlineData("Button", 1)]
    [InlineData("Chip", 1)]
    [InlineData("Window", 1)]
    [InlineData("Panel", 0.5f)]
    public void A_panel_has_its_own_corners_from_the_first_picture_on(string name, float alpha)
    {
        var style = PanelStyle.Find(name);
        using var surface = SKSurface.Create(new SKImageInfo(300, 200, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        var painter = new Painter();
        // The narrow panel is drawn five times, so that the painter already knows the style in
        // another size when the width of 220 comes for the first time. Only that last picture is
        // looked at, as each round clears the surface.
        foreach (float width in new[] { 90, 90, 90, 90, 90, 220 })
        {
            surface.Canvas.Clear();
            painter.Begin(surface.Canvas, 1, new Rect(0, 0, 300, 200));
            painter.DrawPanel(style, new Rect(40, 50, width, 80), alpha);
            painter.End();
        }
        using var seen = surface.Snapshot();
        using var right = Picture.RenderImage(300, 200, p => p.DrawPanel(style, new Rect(40, 50, 220, 80), alpha));
        // The panel covers 40 to 260 across and 50 to 130 down. The columns 39 and 41, 259 and 261
        // lie on either side of its edges, and the rows also run above and below it.
        for (int y = 40; y < 160; y += 5)
            foreach (int x in new[] { 30, 39, 41, 44, 50, 60, 150, 250, 256, 259, 261, 270 }) Assert.InRange(Math.Abs(PixelAt(seen, x, y).Alpha - PixelAt(right, x, y).Alpha), 0, 2);
    }

    [Fact]
    public void An_animated_size_is_baked_only_when_it_has_settled()
    {
        // Counts how often the sprite's art is asked for, which is once for each image made of it.
        int drawn = 0;
        var sprite = Sprite.Make("counted", new Vector2(20, 20), default, _ => drawn++);
        using var surface = SKSurface.Create(new SKImageInfo(100, 100));
        var painter = new Painter();
        // Thirty different sizes in a row: only the first one is drawn, and the others must make
        // do with that image.
        for (int i = 0; i < 30; i++) Draw(100 + i);
        Assert.Equal(1, drawn);

        // Once the size stays at 160, one more image is made, and the later frames use it again.
        for (int i = 0; i < 30; i++) Draw(160);
        Assert.Equal(2, drawn);

        void Draw(float size)
        {
            painter.Begin(surface.Canvas, 1, new Rect(0, 0, 100, 100));
            painter.DrawSprite(sprite, new Rect(0, 0, size, size));
            painter.End();
            Picture.Render(1, 1, static _ => { });
        }
    }

    /// <summary>
    /// An effect that grows is visible in each size: until the new image is ready, the one of another size is shown, mirrored if necessary.
    /// So is an icon that is only drawn in dark ink.
    /// </summary>
    [Theory]
    [InlineData(true, true, false)]
    [InlineData(true, false, false)]
    [InlineData(false, true, false)]
    [InlineData(false, false, true)]
    public void Another_size_stands_in_whichever_way_it_was_drawn(bool wasMirrored, bool isMirrored, bool isInk)
    {
        Colour? ink = isInk ? Colour.Black : null;
        var sprite = Sprite.Make(isInk ? "ink" : "halves", new Vector2(100, 100), Vector2.Zero, static canvas =>
        {
            // The whole square becomes blue, then the clip limits the second clearing to the left
            // half, which becomes red.
            canvas.Clear(SKColors.Blue);
            canvas.ClipRect(new SKRect(0, 0, 50, 100));
            canvas.Clear(SKColors.Red);
        });
        using var surface = SKSurface.Create(new SKImageInfo(200, 200));
        var painter = new Painter();
        // The first frame has time to make the image of size 100. In the second one the large
        // sprite takes that time, so size 160 must be shown with the image from before, turned
        // round if the two sides differ.
        Draw(100, wasMirrored, 10);
        Draw(160, isMirrored, 800);
        using var image = surface.Snapshot();
        // The middle is at 80, so 20 and 140 lie in different halves. Unmirrored, red is on the
        // left, whichever way the first image was drawn; ink is black on both sides.
        Assert.Equal(isInk ? SKColors.Black : isMirrored ? SKColors.Blue : SKColors.Red, PixelAt(image, 20, 80));
        Assert.Equal(isInk ? SKColors.Black : isMirrored ? SKColors.Red : SKColors.Blue, PixelAt(image, 140, 80));

        // A large other sprite uses up all the time that a frame has for new images.
        void Draw(int size, bool mirrored, int other)
        {
            painter.Begin(surface.Canvas, 1, new Rect(0, 0, 200, 200));
            // It ends at -200 at the latest, so it never covers a pixel that is checked. Its name
            // holds its size, which makes it a different sprite in each frame.
            painter.DrawSprite(Sprite.Make($"other {other}", new Vector2(10, 10), Vector2.Zero, static _ => { }), new Rect(-1000, 0, other, other));
            painter.DrawSprite(sprite, new Rect(0, 0, size, size), ink, mirrored, Colour.Clear);
            painter.End();
        }
    }

    /// <summary>A page's background, for example: the threads that draw it may take longer than the page to open.</summary>
    [Theory]
    [InlineData(400, 400)]
    [InlineData(2000, 100)]
    public void Something_large_is_seen_before_its_picture_is_ready(int width, int height)
    {
        using var isSeen = new ManualResetEventSlim();
        var sprite = new Sprite("ground", () => new SKRect(0, 0, width, height), canvas =>
        {
            // Drawing at full size or above is held up until the frame has ended, while a smaller
            // one goes through. What the frame shows can thus only come from a reduced picture,
            // and a painter that waited for the full one would hang here.
            if (canvas.TotalMatrix.ScaleX >= 1) isSeen.Wait();
            canvas.Clear(SKColors.Blue);
        });
        using var surface = SKSurface.Create(new SKImageInfo(1000, 100));
        var painter = new Painter();
        painter.Begin(surface.Canvas, 1, new Rect(0, 0, 1000, 100));
        painter.DrawSprite(sprite, new Rect(0, 0, width, height));
        painter.End();
        // Released only after End, and then awaited, so that no thread still uses the event when
        // it is disposed of. The surface isn't painted again, so it still shows what the frame
        // showed.
        isSeen.Set();
        Baker.Finish();
        using var image = surface.Snapshot();
        foreach (int x in new[] { 0, 200, 399 }) Assert.Equal(SKColors.Blue, PixelAt(image, x, 50));
    }

    [Fact]
    public void Vector_files_give_their_size_pivot_and_border()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        Directory.CreateDirectory(Path.Combine(folder, "art", "icons"));
        // Width and height differ from the view box on purpose: the size must be 30 × 20, while
        // pivot and border come back just as written.
        File.WriteAllText(Path.Combine(folder, "art", "icons", "box.svg"),
            """<svg xmlns="http://www.w3.org/2000/svg" width="30" height="20" viewBox="0 0 60 40" data-pivot="15 20" data-border="4 5 6 7"><rect x="20" width="40" height="40" fill="#00f"/></svg>""");
        // Must be set before the sprite is looked up, since "icons/box" is found in the art folder
        // below it.
        Content.Root = folder;
        var sprite = Sprite.Find("icons/box");

        Assert.Equal((new Vector2(30, 20), new Vector2(15, 20), new Vector4(4, 5, 6, 7)), (sprite.Size, sprite.Pivot, sprite.Border));
        Assert.Same(sprite, Sprite.Find("icons/box"));
        // At 60 × 40 a pixel is one unit of the view box, so the blue box begins exactly at column
        // 20.
        using var image = Picture.RenderImage(60, 40, painter => painter.DrawSprite(sprite, new Rect(0, 0, 60, 40)));
        Assert.Equal(SKColors.Empty, PixelAt(image, 19, 20));
        Assert.Equal(SKColors.Blue, PixelAt(image, 20, 20));
        Directory.Delete(folder, true);
    }
}

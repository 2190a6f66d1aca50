/*
 * Draws scenes through one painter that repaints only what has changed on a kept surface, and
 * checks the outcome against the same scene drawn whole on a new image, or against the list of
 * areas that were painted. Paint hands a scene to that painter and returns these areas. The
 * surface and the painter belong together: what the painter knows of its last picture is true only
 * while nothing else draws on the surface. The frames of a test therefore build on one another and
 * must run in order.
 */
using System.Numerics;
using SkiaSharp;
using Tests;

namespace Engine.Tests.Drawing;

public sealed class ChangesTests : WorldTest
{
    private const int Side = 300;

    /// <summary>
    /// Highest difference between two pixels that count as equal. The half-transparent edges of a shape may differ if only a part of it is
    /// painted.
    /// </summary>
    private const int SoftEdge = 80;

    /// <summary>
    /// Size and pixel format must match those of the whole picture, since Difference compares the
    /// bytes at equal positions.
    /// </summary>
    private readonly SKSurface _kept = SKSurface.Create(new SKImageInfo(Side, Side, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
    private readonly Painter _painter = new() { BakesAtOnce = true };
    private readonly TextBlock _text = new("0", 30, Colour.Black) { Outline = 3, OutlineColour = Colour.White };

    protected override void Dispose(bool disposing) => _kept.Dispose();

    /// <summary>Each thing moves or changes alone, so that its pixels aren't painted again because of another thing.</summary>
    [Theory]
    [InlineData("box")]
    [InlineData("frame")]
    [InlineData("circle")]
    [InlineData("line")]
    [InlineData("rays")]
    [InlineData("text")]
    [InlineData("text's place")]
    [InlineData("text's outline")]
    [InlineData("text's rim")]
    [InlineData("panel")]
    [InlineData("tint")]
    [InlineData("flash")]
    [InlineData("bar")]
    [InlineData("pie")]
    [InlineData("clip")]
    [InlineData("fading group")]
    [InlineData("turning group")]
    public void Painting_what_has_changed_gives_the_whole_picture(string moving)
    {
        for (int frame = 0; frame < 12; frame++)
        {
            // The three drawings of a frame share the text block, so it is changed here, before
            // them, and not in Draw. The number gets its second digit in frame 2 (14), so the
            // width of the text changes as well.
            if (moving == "text") _text.Text = $"{frame * 7}";
            if (moving == "text's outline") _text.Outline = frame / 2f;
            // The rim shrinks from 12 to 1, so pixels that the text no longer reaches have to be
            // painted too.
            if (moving == "text's rim") (_text.Rim, _text.RimColour) = (12 - frame, Colour.Black);
            Assert.NotEmpty(Paint(painter => Draw(painter, moving, frame)));
            // The same frame once more must leave nothing to paint, or else something unchanged
            // was taken for a change.
            Assert.Empty(Paint(painter => Draw(painter, moving, frame)));
            using var whole = Picture.RenderImage(Side, Side, painter => Draw(painter, moving, frame));
            using var kept = _kept.Snapshot();
            Assert.InRange(Difference(whole, kept), 0, SoftEdge);
        }
    }

    [Fact]
    public void A_small_change_paints_a_small_part()
    {
        // The first picture is new everywhere; only the second one can show how little is painted
        // for a change.
        Paint(static painter => painter.DrawBox(new Rect(0, 0, Side, Side), Colour.White));
        var area = Assert.Single(Paint(static painter =>
        {
            painter.DrawBox(new Rect(0, 0, Side, Side), Colour.White);
            painter.DrawBox(new Rect(100, 100, 10, 10), Colour.Black);
        }));
        Assert.True(area.Contains(new SKRectI(100, 100, 110, 110)));
        // The box has 10 × 10 = 100 pixels. The painted area may be larger, up to 4096 of the
        // picture's 90,000 pixels.
        Assert.InRange(area.Width * area.Height, 100, 64 * 64);
    }

    /// <summary>
    /// Changes behind an opaque sprite aren't painted, but everything must be visible as soon as the sprite disappears or moves away.
    /// </summary>
    [Fact]
    public void What_is_hidden_is_not_painted_until_it_is_seen()
    {
        var wall = Sprite.Make("wall", new Vector2(180, 180), Vector2.Zero, static canvas => canvas.Clear(SKColors.Tan));
        // Up to frame 9 only the box behind the wall moves. From 10 on another one moves in front,
        // from 20 on the ground is cleared again, in 25 to 27 the wall is half transparent, and in
        // 30 to 32 it is gone.
        for (int frame = 0; frame < 40; frame++)
        {
            Action<Painter> draw = painter => DrawBehindWall(painter, wall, frame);
            var changes = Paint(draw);
            // Frame 0 paints everything. After that the box moves to 109 at most, behind a wall
            // that reaches from 40 to 220, so no visible pixel changes.
            if (frame is > 0 and < 10) Assert.Empty(changes);
            using var whole = Picture.RenderImage(Side, Side, draw);
            using var kept = _kept.Snapshot();
            // No tolerance is needed, because the edges lie on whole pixels and none is partly
            // covered.
            Assert.Equal(0, Difference(whole, kept));
        }
    }

    private static void DrawBehindWall(Painter painter, Sprite wall, int frame)
    {
        painter.Clear(Colour.White);
        painter.DrawBox(new Rect(100 + frame, 110, 20, 20), Colour.Black);
        // Cleared again, like a land that is drawn within the page.
        painter.PushClip(new Rect(33, 35, 230, 230));
        // This covers the first box, so it stays hidden even while the wall is half transparent or
        // gone.
        if (frame >= 20) painter.Clear(Colour.White);
        if (frame is < 30 or > 32) painter.DrawSprite(wall, new Rect(40, 40, 180, 180), Colour.White.WithAlpha(frame is > 24 and < 28 ? 0.5f : 1));
        if (frame >= 10) painter.DrawBox(new Rect(50 + 3 * frame, 60, 30, 130), Colour.Black);
        painter.Pop();
    }

    /// <summary>
    /// Gives the largest difference of any byte, so a single wrong channel in one pixel counts; 0
    /// means that the pictures are equal. Both images must have the same size and format.
    /// </summary>
    private static int Difference(SKImage a, SKImage b)
    {
        using SKPixmap first = a.PeekPixels(), second = b.PeekPixels();
        Span<byte> one = first.GetPixelSpan<byte>(), other = second.GetPixelSpan<byte>();
        int most = 0;
        for (int i = 0; i < one.Length; i++) most = Math.Max(most, Math.Abs(one[i] - other[i]));
        return most;
    }

    private IReadOnlyList<SKRectI> Paint(Action<Painter> draw) => _painter.DrawChanges(_kept.Canvas, Side, Side, draw);

    private void Draw(Painter painter, string moving, int frame)
    {
        painter.Clear(Palette.Find("Teal"));
        painter.DrawBox(new Rect(At("box", 5), 5, 40, 30), Colour.White, 6);
        painter.DrawFrame(new Rect(At("frame", 5), 50, 40, 30), Colour.White, 5, 8);
        painter.DrawCircle(new Vector2(At("circle", 30), 110), 14.5f, Colour.White);
        painter.DrawLine(new Vector2(5, 180 + At("line", 0)), new Vector2(60, 200), Colour.White, 4);
        painter.DrawRays(new Vector2(40, 250), 35, 7, At("rays", 0) / 60, Colour.White);
        painter.DrawText(_text, new Vector2(At("text's place", 110), 5));
        var panel = PanelStyle.Find("Button");
        painter.DrawPanel(panel, new Rect(100, 60, 60 + At("panel", 0), 40));
        var sprite = Sprite.Find("icons/gold");
        painter.DrawSprite(sprite, new Rect(100, 110, 40, 40), new Colour(1, At("tint", 0) / 100, 1));
        painter.DrawSprite(sprite, new Rect(150, 110, 40, 40), flash: Colour.White.WithAlpha(At("flash", 0) / 100));
        painter.DrawBar(PanelStyle.Find("Progress"), new Rect(100, 160, 90, 24), 0.2f + At("bar", 0) / 200);
        painter.DrawFilled(sprite, new Rect(100, 190, 40, 40), FillFrom.Clockwise, 0.2f + At("pie", 0) / 200);
        painter.PushClip(new Rect(150, 190, 10 + At("clip", 0) / 2, 40));
        painter.DrawSprite(sprite, new Rect(150, 190, 40, 40));
        painter.Pop();
        painter.PushOpacity(1 - At("fading group", 0) / 100);
        painter.DrawBox(new Rect(100, 240, 30, 40), Colour.White);
        painter.DrawBox(new Rect(115, 250, 30, 40), Colour.Black);
        painter.Pop();
        // The rotation comes first, so the sprite turns about its own centre, which then lands on
        // (230, 230).
        painter.Push(Matrix3x2.CreateRotation(At("turning group", 0) / 50) * Matrix3x2.CreateTranslation(230, 230));
        painter.DrawSprite(sprite, new Rect(-30, -30, 60, 60));
        painter.Pop();

        // Only the thing under test leaves its start: the box stands at 5 + 2 × 5.3 = 15.6 in
        // frame 2, all others stay. The broken numbers give edges between pixels.
        float At(string thing, float start) => start + (thing == moving ? frame * 5.3f : 0);
    }
}

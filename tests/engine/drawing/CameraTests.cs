/*
 * Draws sprites through cameras into small pictures and compares the colours of single pixels.
 * NewLane makes a lane with its camera, Show places a sprite in it, and Take runs the world before
 * it renders the camera's view. With a Size of 25 the camera sees 50 units in height, so in these
 * pictures the world point (x, y) lies at pixel (50 + 2x, 50 - 2y). The expected pixels below
 * follow from that.
 */
using System.Numerics;
using SkiaSharp;
using Tests;

namespace Engine.Tests.Drawing;

public sealed class CameraTests : PictureTest
{
    /// <summary>
    /// The pivot (5, 10) is the middle of the lower edge, as y points down within a sprite. A box
    /// therefore stands on its position: at (10, 0) it covers x 5 to 15 and y 0 to 10.
    /// </summary>
    private static Sprite Box(string name, SKColor colour) => Sprite.Make(name, new Vector2(10, 10), new Vector2(5, 10), canvas => canvas.Clear(colour));

    private static SpriteView Show(SceneObject lane, Sprite sprite, Vector3 at, int order = 0)
    {
        var view = new SpriteView { Sprite = sprite, Order = order };
        _ = new SceneObject(sprite.Path, lane, new Transform { Position = at }, view);
        return view;
    }

    /// <summary>
    /// The camera is a child of the lane, which is how it comes to see this lane and not the other
    /// one.
    /// </summary>
    private static (SceneObject Lane, Camera Camera) NewLane()
    {
        var camera = new Camera { Size = 25 };
        var lane = new SceneObject("Lane", null, null, new WorldLane());
        _ = new SceneObject("Camera", lane, null, camera);
        return (lane, camera);
    }

    /// <summary>A picture of 100 pixels square: two for each unit, the world's origin in the middle.</summary>
    private static SKImage Take(Camera camera)
    {
        Run();
        return Picture.RenderImage(100, 100, painter => painter.DrawView(camera.View, new Rect(0, 0, 100, 100)));
    }

    [Fact]
    public void Each_camera_sees_its_own_lane_with_y_up()
    {
        var (first, camera) = NewLane();
        var (second, other) = NewLane();
        var red = Show(first, Box("red", SKColors.Red), new Vector3(10, 0, 0));
        Show(second, Box("blue", SKColors.Blue), new Vector3(10, 0, 0));

        using var image = Take(camera);
        // The box covers the pixels 60 to 80 across and 30 to 50 down. Pixel 52 lies just below
        // its foot and would be red if y pointed down.
        Assert.Equal(SKColors.Red, PixelAt(image, 70, 40));
        Assert.Equal(SKColors.Empty, PixelAt(image, 70, 52));
        using var otherImage = Take(other);
        Assert.Equal(SKColors.Blue, PixelAt(otherImage, 70, 40));

        red.Owner.Parent = second;
        red.Transform.Position = new Vector3(-10, -20, 0);
        using var moved = Take(other);
        // At (-10, -20) the box covers the pixels 20 to 40 across and 70 to 90 down, so this is
        // its centre. Only the new lane's camera is asked.
        Assert.Equal(SKColors.Red, PixelAt(moved, 30, 80));
        red.Owner.ActiveSelf = false;
        using var hidden = Take(other);
        Assert.Equal(SKColors.Empty, PixelAt(hidden, 30, 80));
    }

    [Fact]
    public void What_hides_and_shows_itself_as_it_starts_can_be_hidden_again()
    {
        var (lane, camera) = NewLane();
        var blinking = new SceneObject("Blinking", lane, null, new Blinker());
        using var image = Take(camera);
        Assert.Equal(SKColors.Red, PixelAt(image, 50, 50));
        // If switching on within OnStart had entered the drawable twice, hiding it would leave one
        // entry behind and the pixel red.
        blinking.ActiveSelf = false;
        using var hidden = Take(camera);
        Assert.Equal(SKColors.Empty, PixelAt(hidden, 50, 50));
    }

    /// <summary>
    /// If the proportions were only slightly different, the picture would be drawn like a stretched one: slowly and less sharply.
    /// </summary>
    [Fact]
    public void A_larger_land_keeps_its_proportions_however_far_off_it_lies()
    {
        var land = new SceneObject("Land", NewLane().Lane, new Transform { Scale = new Vector3(1.05f) });
        var view = Show(land, Box("red", SKColors.Red), new Vector3(12_345.6f, 78, 0));
        _ = view.Place;
        // The box is 10 units wide and its parent scales by 1.05, hence 10.5. Near x = 12963
        // neighbouring floats are about 0.001 apart, so a width taken as the difference of two
        // world edges could miss this tolerance.
        Assert.Equal(10.5f, view.Bounds.Width, 1e-4f);
        Assert.Equal(10.5f, view.Bounds.Height, 1e-4f);
    }

    /// <summary>A land that doesn't move is cached as one picture. The player must not see when that begins or ends.</summary>
    [Fact]
    public void A_land_at_rest_looks_as_it_did_and_moves_on()
    {
        var (lane, camera) = NewLane();
        var sky = Show(lane, Sprite.Make("sky", new Vector2(40, 60), new Vector2(20, 30), static canvas => canvas.Clear(SKColors.SkyBlue)), Vector3.Zero);
        // The mist is partly transparent, so drawing it twice over old pixels, or leaving it out,
        // would change the colour.
        var fog = Sprite.Make("mist", new Vector2(30, 20), new Vector2(3, 10),
            static canvas => canvas.DrawCircle(12, 10, 8, new SKPaint { Color = new SKColor(0xC0804020) }));
        var mist = Show(lane, fog, Vector3.Zero, 1);
        sky.Repeats = mist.Repeats = true;
        var hero = Show(lane, Box("red", SKColors.Red), Vector3.Zero, 2);
        // Kept through all frames: DrawChanges repaints on top of what the last frame left, while
        // Take draws everything anew for comparison.
        using var kept = SKSurface.Create(new SKImageInfo(100, 100, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        var painter = new Painter();
        for (int frame = 0; frame < 60; frame++)
        {
            hero.Transform.Position = new Vector3(frame % 9, 0, 0);
            // "and" binds tighter than "or", so the mist moves in frame 20 and in frames 41 to 44:
            // once alone, then several times in a row. The quiet stretches between give the cache
            // time to begin.
            if (frame is 20 or > 40 and < 45) mist.Transform.Position += new Vector3(3, 1, 0);
            if (frame == 30) mist.Colour = Colour.Black;
            using var whole = Take(camera);
            painter.DrawChanges(kept.Canvas, 100, 100, p => p.DrawView(camera.View, new Rect(0, 0, 100, 100)));
            using var image = kept.Snapshot();
            // Every seventh pixel is compared, 14 by 14 points in each frame.
            for (int x = 2; x < 100; x += 7)
                for (int y = 2; y < 100; y += 7) Assert.Equal(PixelAt(whole, x, y), PixelAt(image, x, y));
        }
    }

    [Fact]
    public void Shows_only_the_layers_it_is_told_to()
    {
        var (lane, camera) = NewLane();
        Show(lane, Box("red", SKColors.Red), Vector3.Zero).Owner.Layer = 3;
        // Layers is a mask with one bit for each layer: layer 3 is the bit 1 << 3, and the
        // complement below shows all others.
        camera.Layers = 1 << 3;
        using (var image = Take(camera)) Assert.Equal(SKColors.Red, PixelAt(image, 50, 40));
        camera.Layers = ~(1 << 3);
        using (var image = Take(camera)) Assert.Equal(SKColors.Empty, PixelAt(image, 50, 40));
    }

    [Fact]
    public void Orders_decide_before_distance_and_distance_before_height()
    {
        var (lane, camera) = NewLane();
        Show(lane, Box("red", SKColors.Red), new Vector3(0, 0, 0));
        Show(lane, Box("blue", SKColors.Blue), new Vector3(0, 1, 0));
        // Pixel 40 is y = 5, where both boxes lie. At equal order and distance the one standing
        // lower is in front.
        using (var image = Take(camera)) Assert.Equal(SKColors.Red, PixelAt(image, 50, 40));

        Show(lane, Box("green", SKColors.Lime), new Vector3(0, 5, -1));
        // Z of -1 is nearer to the camera and beats the lower foot. Pixel 36 is y = 7, inside all
        // three boxes, while 40 would be the very edge of the green one.
        using (var image = Take(camera)) Assert.Equal(SKColors.Lime, PixelAt(image, 50, 36));

        Show(lane, Box("black", SKColors.Black), new Vector3(0, 5, 9), order: 1);
        // Black is the farthest away at z = 9 and still covers the rest, because its order is
        // higher.
        using (var image = Take(camera)) Assert.Equal(SKColors.Black, PixelAt(image, 50, 36));
    }

    [Fact]
    public void Half_a_turn_mirrors_and_scale_and_turning_are_taken_from_all_parents()
    {
        var (lane, camera) = NewLane();
        // The pivot is the lower left corner, and red is the half next to it. This makes both
        // mirroring and turning visible.
        var halves = Sprite.Make("halves", new Vector2(10, 10), new Vector2(0, 10), static canvas =>
        {
            canvas.Clear(SKColors.Red);
            using var blue = new SKPaint { Color = SKColors.Blue };
            canvas.DrawRect(5, 0, 5, 10, blue);
        });
        var parent = new SceneObject("Parent", lane, new Transform { Scale = new Vector3(2, 2, 2) });
        var view = Show(parent, halves, Vector3.Zero);
        // Scaled by 2, the sprite covers x and y from 0 to 20. The two pixels are the points (2.5,
        // 2.5) and (17.5, 17.5).
        using (var image = Take(camera)) Assert.Equal((SKColors.Red, SKColors.Blue), (PixelAt(image, 55, 45), PixelAt(image, 85, 15)));

        parent.Transform.Rotation = Transform.HalfTurn;
        using (var image = Take(camera)) Assert.Equal((SKColors.Red, SKColors.Blue), (PixelAt(image, 45, 45), PixelAt(image, 15, 15)));

        parent.Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI / 2);
        // A quarter turn moves the sprite to x from -20 to 0, with red below and blue above. The
        // same two pixels fit as for the half turn, where red was on the right.
        using (var image = Take(camera)) Assert.Equal((SKColors.Red, SKColors.Blue), (PixelAt(image, 45, 45), PixelAt(image, 15, 15)));
        Assert.Equal(new Rect(-20, 0, 20, 20).Centre.X, view.Bounds.Centre.X, 11f);
    }

    [Fact]
    public void Points_go_from_the_world_to_the_picture_and_back()
    {
        var (_, camera) = NewLane();
        camera.Transform.Position = new Vector3(100, 50, -10);
        var picture = new Rect(20, 30, 200, 100);

        Assert.Equal(new Vector2(120, 80), camera.ToPicture(new Vector3(100, 50, 0), picture));
        Assert.Equal(new Vector2(120, 30), camera.ToPicture(new Vector3(100, 75, 0), picture));
        Assert.Equal(new Vector3(100, 75, 0), camera.ToWorld(new Vector2(120, 30), picture));

        camera.FieldOfView = 90;
        // The camera stands 10 units before the ground plane, so 90 degrees see 2 * 10 * tan(45°)
        // = 20 units.
        Assert.Equal(20, camera.SeenArea(100, 100).Height, 0.001f);
        // A wide picture sees no further to the sides, but less above.
        (float ground, camera.MostWidth) = (camera.SeenArea(100, 100).Y, 30);
        // The right side of the assignment above is evaluated first, so ground is the lower edge
        // without a limit. A picture three times as wide as high would see 60 by 20; the limit of
        // 30 leaves 30 by 10, with the lower edge in place.
        Assert.Equal(new Rect(camera.Transform.WorldPosition.X - 15, ground, 30, 10), camera.SeenArea(300, 100));
    }

    private sealed class Blinker : WorldDrawable
    {
        /// <summary>
        /// Twenty units around the origin, which are the pixels 30 to 70 in both directions.
        /// </summary>
        protected override Rect Area => new(-10, -10, 20, 20);

        protected override void OnStart()
        {
            Enabled = false;
            Enabled = true;
        }

        protected override void Draw(Painter painter, bool isMirrored) => painter.DrawBox(Area, new Colour(1, 0, 0));
    }
}

/*
 * Paints the same made-up home screen into a bitmap in memory at two sizes. HomeScreen builds
 * lanes of scene objects with a camera each, and its Draw runs in the world's draw phase, so a
 * measured step covers both the frame and its painting. Movers shift the objects until the
 * screen's IsQuiet is set, which gives the second figure for each size. Mover and Sparks are the
 * scene's own moving parts.
 */
using System.Numerics;
using Engine;
using SkiaSharp;

namespace Bench;

/// <summary>A home screen of 4 lanes with 25 fighters each, 60 panels and 80 labels, drawn as on a machine without a graphics card.</summary>
public static class DrawingBench
{
    private const int Lanes = 4, Fighters = 25, Particles = 60;

    [Bench("drawing")]
    public static void Run()
    {
        Measure(540, 960, 4);
        Measure(1080, 1920, 12);
    }

    /// <summary>
    /// Resets the world first, so that the lanes of the former size aren't stepped along with the
    /// new ones.
    /// </summary>
    private static void Measure(int width, int height, double budget)
    {
        World.Reset();
        var screen = new HomeScreen();
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Opaque));
        var painter = new Painter();
        var area = new Rect(0, 0, width, height);
        World.DrawPhase += Draw;
        Figures.Measure($"home screen at {width} x {height}", () => World.Step(1 / 60.0), budget);
        screen.IsQuiet = true;
        Figures.Measure("the same, nothing moving", () => World.Step(1 / 60.0), budget);
        // The handler holds the surface, which is disposed at the end of this method, so it must
        // not stay subscribed.
        World.DrawPhase -= Draw;
        // If the variable is set, its value begins the file names: "home" gives home-540.png and
        // home-1080.png. Each shows the last frame that was measured.
        if (Environment.GetEnvironmentVariable("BENCH_PICTURE") is { } file)
        {
            using var data = surface.Snapshot().Encode(SKEncodedImageFormat.Png, 100);
            File.WriteAllBytes($"{file}-{width}.png", data.ToArray());
        }

        void Draw()
        {
            // The layout is written for a width of 1080, so the scale is 0.5 at 540 and 1 at 1080.
            painter.Begin(surface.Canvas, width / 1080f, area);
            screen.Draw(painter);
            painter.End();
        }
    }

    private sealed class HomeScreen
    {
        private readonly List<Camera> _cameras = [];
        private readonly List<(PanelStyle Style, Rect Area)> _panels = [];
        private readonly List<(TextBlock Text, Rect Area)> _labels = [];
        private readonly Colour _ground = Palette.Find("Teal");

        public HomeScreen()
        {
            for (int lane = 0; lane < Lanes; lane++) _cameras.Add(AddLane(lane, this));
            string[] styles = ["Well", "Button", "CellRare", "Chip", "Progress", "MainButton"];
            // Lays the panels out in 4 rows of 14: number 15 is in the second row and column, at
            // 102, 1706. Together with the 4 panels behind the lanes they make 60.
            for (int i = 0; i < 56; i++) _panels.Add((PanelStyle.Find(styles[i % 6]), new Rect(30 + i % 14 * 72, 1640 + i / 14 * 66, 64, 52)));
            for (int i = 0; i < 80; i++) _labels.Add((new TextBlock($"Lv {i}", 24, Palette.Find("Ink")) { Align = HorizontalAlign.Centre }, new Rect(30 + i % 14 * 72, 1650 + i / 14 * 44, 64, 30)));
        }

        public bool IsQuiet { get; set; }

        /// <summary>
        /// Paints from back to front: ground, each lane's panel with its camera's view inside, then
        /// the small panels, and the labels last so that they stay readable.
        /// </summary>
        public void Draw(Painter painter)
        {
            painter.Clear(_ground);
            for (int i = 0; i < Lanes; i++)
            {
                painter.DrawPanel(PanelStyle.Find("Panel"), new Rect(20, 20 + i * 400, 1040, 380));
                painter.DrawView(_cameras[i].View, new Rect(32, 84 + i * 400, 1016, 304));
            }
            foreach (var (style, area) in _panels) painter.DrawPanel(style, area);
            foreach (var (text, area) in _labels) painter.DrawText(text, area);
        }

        /// <summary>
        /// Builds one lane and returns its camera. Camera, fighters and particles move at the same
        /// 60 units a second, so they stay together in the view while the slower sheets slide past.
        /// </summary>
        private static Camera AddLane(int number, HomeScreen screen)
        {
            var lane = new SceneObject($"Lane{number}", null, null, new WorldLane());
            var camera = new Camera { Size = 152, ClearColour = Palette.Find("TealLight") };
            _ = new SceneObject("Camera", lane, null, camera, new Mover(screen) { Speed = 60 });
            for (int i = 0; i < 3; i++)
            {
                // A copy for the lambda, because all lambdas in a for loop share its variable and
                // one that ran later would see 3.
                int layer = i;
                // The sheets are 304, 224 and 144 high, and the pivot falls by the same 80 each
                // time. The part below the pivot therefore stays 152, so all have their lower edge
                // in one line.
                var sheet = Sprite.Make($"sheet{i}", new Vector2(1016, 304 - 80 * i), new Vector2(508, 152 - 80 * i), canvas => DrawHills(canvas, layer));
                _ = new SceneObject("Sheet", lane, null, new SpriteView { Sprite = sheet, Repeats = true, Order = -10 + i }, new Mover(screen) { Speed = 60 - 20 * i });
            }
            for (int i = 0; i < Fighters; i++)
            {
                // Twelve looks for 25 fighters, so fighters 0, 12 and 24 are alike.
                int kind = i % 12;
                var sprite = Sprite.Make($"fighter{kind}", new Vector2(130, 180), new Vector2(65, 175), canvas => DrawFighter(canvas, kind));
                // Spreads the fighters from -480 to 480 in three rows of depth, with every second
                // one turned round.
                var place = new Transform { Position = new Vector3(-480 + i * 40, -110 + i % 3 * 14, 0), Rotation = i % 2 == 0 ? Quaternion.Identity : Transform.HalfTurn };
                var fighter = new SceneObject("Fighter", lane, place, new SpriteView { Sprite = sprite }, new Mover(screen) { Speed = 60 });
                _ = new SceneObject("Life", fighter, new Transform { Position = new Vector3(0, -18, 0) }, new WorldBar { Style = i % 2 == 0 ? "Life" : "Foe", Amount = i / 25f, Order = 1 });
                // Only the first two of each five get a damage number, which is 10 in a lane and
                // 40 on the screen.
                if (i % 5 >= 2) continue;
                var damage = new WorldText { Order = 3 };
                (damage.Text.Text, damage.Text.Size, damage.Text.Outline, damage.Text.OutlineColour) = ($"{137 * i}", 32, 4, Palette.Find("Ink"));
                _ = new SceneObject("Damage", fighter, new Transform { Position = new Vector3(0, 180, 0) }, damage);
            }
            _ = new SceneObject("Particles", lane, null, new Sparks(), new Mover(screen) { Speed = 60 });
            return camera;
        }

        /// <summary>
        /// Draws six ovals 200 apart and 300 wide, which overlap into an unbroken ridge. Their tops
        /// are at 40, 60 and 80 for the three layers.
        /// </summary>
        private static void DrawHills(SKCanvas canvas, int layer)
        {
            using var paint = new SKPaint { IsAntialias = true, Color = new SKColor((byte)(160 - 30 * layer), 200, (byte)(190 - 40 * layer)) };
            for (int i = 0; i < 6; i++) canvas.DrawOval(i * 200, 160, 150, 120 - layer * 20, paint);
            canvas.DrawRect(0, 160, 1016, 200, paint);
        }

        /// <summary>
        /// Draws each shape in ink first and then a smaller one in colour over it, which leaves an
        /// outline. A step of 30 degrees in hue gives the twelve kinds different colours.
        /// </summary>
        private static void DrawFighter(SKCanvas canvas, int kind)
        {
            using var paint = new SKPaint { IsAntialias = true, Color = SKColor.FromHsl(kind * 30, 60, 55) };
            using var ink = new SKPaint { IsAntialias = true, Color = new SKColor(0x3A, 0x24, 0x19) };
            canvas.DrawOval(65, 60, 52, 54, ink);
            canvas.DrawOval(65, 60, 46, 48, paint);
            canvas.DrawRoundRect(38, 108, 54, 66, 12, 12, ink);
            canvas.DrawRoundRect(44, 112, 42, 58, 10, 10, paint);
            canvas.DrawRect(92, 50, 10, 90, ink);
        }
    }

    /// <summary>
    /// Moves its object steadily to the right by the time of each frame. It asks the screen every
    /// time, so setting IsQuiet stops all movers at once.
    /// </summary>
    private sealed class Mover(HomeScreen screen) : Component
    {
        public float Speed { get; init; }

        protected override void OnFrame()
        {
            if (!screen.IsQuiet) Transform.Position += new Vector3(Speed * Clock.Delta, 0, 0);
        }
    }

    private sealed class Sparks : WorldDrawable
    {
        private readonly Sprite _spark = Sprite.Make("spark", new Vector2(14, 14), new Vector2(7, 7), static canvas =>
        {
            using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
            canvas.DrawCircle(7, 7, 6, paint);
        });

        /// <summary>
        /// The same 1016 by 304 units as a lane's view, centred on the object.
        /// </summary>
        protected override Rect Area => new(-508, -152, 1016, 304);

        protected override void Draw(Painter painter, bool isMirrored)
        {
            // Places come from the index and the clock alone, so nothing is stored for a spark.
            // Number 6 has x = 1182 % 1000 - 500 = -318, and after one second y = 538 % 300 - 150
            // = 88. Each y wraps round after 7.5 seconds, and five steps of opacity from 1 to 0.2
            // repeat.
            for (int i = 0; i < Particles; i++)
            {
                var at = new Vector2(i * 197 % 1000 - 500, (float)((i * 83 + Clock.Seconds * 40) % 300) - 150);
                painter.DrawSprite(_spark, new Rect(at.X, at.Y, 14, 14), new Colour(1, 0.8f, 0.4f, 1 - i % 5 * 0.2f));
            }
        }
    }
}

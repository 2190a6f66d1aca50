/*
 * Copies the gallery, fills its grid with clones of the first cell, and times whole frames at two
 * screen sizes, then the layout and the search under a point. The figures have no budget, so this
 * bench doesn't make the program fail. The last call of Draw leaves its screen size in place for
 * the two measurements after it.
 */
using System.Numerics;
using Engine;
using SkiaSharp;

namespace Bench;

/// <summary>
/// Measures the gallery of all shared controls, with 200 cells in its list: drawing, layout, and finding the object under a point.
/// </summary>
public static class InterfaceBench
{
    private const int Cells = 200;

    [Bench("interface")]
    public static void Run()
    {
        var screen = Content.Get<SceneObject>("Gallery").Copy();
        var grid = screen.Find("Items/Grid")!;
        var cell = grid.Children[0];
        for (int i = 0; i < Cells; i++) cell.Copy(grid);
        // Gathered once, after the cells were added, so that the timed run doesn't include the
        // search.
        var shapes = screen.AllBelow<Graphic>(false).ConvertAll(static g => g.Shape);

        Draw(540, 960);
        Draw(1080, 1920);
        Figures.Measure($"layout of {shapes.Count} drawn things anew", () =>
        {
            Layout.Invalidate();
            foreach (var shape in shapes) _ = shape.Position;
        });
        // The point lies near the middle of the 1080 x 1920 screen that the last Draw has set.
        Figures.Measure("what lies under a point", () => Pointer.HitTest(new Vector2(540, 1000)));
    }

    private static void Draw(int width, int height)
    {
        Application.ScreenSize = new Vector2(width, height);
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Opaque));
        var painter = new Painter();
        Figures.Measure($"a quiet screen at {width} x {height}", () =>
        {
            World.Step(1 / 60.0);
            painter.Begin(surface.Canvas, 1, new Rect(0, 0, width, height));
            Screen.Draw(painter);
            painter.End();
        });
    }
}

/*
 * Draws a simple picture from engine events. Start subscribes to the input and drawing events;
 * TakeInput then stores the pointer's position and a line about the latest other input, which Draw
 * reads for its picture.
 */
using System.Numerics;
using Engine;

namespace Desktop;

/// <summary>Shows that drawing, text and input work, until there is a game to start.</summary>
internal static class TestPicture
{
    private static readonly TextBlock Title = new("Fablewick", 68, Palette.Find("Ink"), Font.Title) { Align = HorizontalAlign.Centre, VerticalAlign = VerticalAlign.Middle };
    private static readonly TextBlock Last = new("", 32, Palette.Find("Faded")) { Align = HorizontalAlign.Centre, VerticalAlign = VerticalAlign.Middle, HasMarkup = false };
    private static Vector2 _pointer;

    public static void Start()
    {
        World.InputPhase += TakeInput;
        Screen.Drawing += Draw;
        InputQueue.WantsText = true;
    }

    private static void TakeInput()
    {
        // The queue is emptied each time, so of several keys or clicks only the last stays
        // visible.
        while (InputQueue.TryTake(out var input))
        {
            if (input.Kind == InputKind.PointerMoved) _pointer = input.Position;
            else Last.Text = $"{input.Kind} {input.Key}{input.Text} {input.Button}";
        }
    }

    private static void Draw(Painter painter)
    {
        var size = Application.ScreenSize;
        // Fits a 1080 by 1920 layout into the screen and centres it. On 1080 by 2400 the scale is
        // min(1, 1.25) = 1, with 240 left free above and below.
        float scale = Math.Min(size.X / 1080, size.Y / 1920);
        painter.Push(new Vector2((size.X - 1080 * scale) / 2, (size.Y - 1920 * scale) / 2), scale);
        painter.Clear(Palette.Find("Teal"));
        var panel = new Rect(60, 700, 960, 420);
        painter.DrawPanel(PanelStyle.Find("Popup"), panel);
        painter.DrawText(Title, panel with { Height = 200 });
        // The bar fills every four seconds: at 7 seconds it stands at 3 / 4 = 0.75.
        painter.DrawBar(PanelStyle.Find("Progress"), new Rect(160, 920, 760, 40), (float)(Clock.RealSeconds % 4 / 4));
        painter.DrawText(Last, new Rect(60, 980, 960, 100));
        painter.Pop();
        // Drawn after Pop because the pointer is in screen coordinates, so only its size is scaled
        // by hand.
        painter.DrawPanel(PanelStyle.Find("Badge"), Rect.Around(_pointer, 40 * scale, 40 * scale));
    }
}

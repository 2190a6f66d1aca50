/*
 * Compares one picture of panels and bars with a stored one, and checks that unknown names are
 * reported once. The stored picture depends on each place, size and style drawn here, so a change
 * of any of them needs a new one.
 */
using Tests;

namespace Engine.Tests.Drawing;

public sealed class PanelPictureTests : PictureTest
{
    [Fact]
    public void Panels_look_as_stored() => AssertLooksLike("panels", 640, 360, static painter =>
    {
        painter.Clear(Palette.Find("Ground"));
        Draw("Sheets", new Rect(20, 20, 180, 120));
        Draw("Header", new Rect(220, 20, 240, 90));
        Draw("Button", new Rect(480, 20, 140, 60));
        Draw("Button", new Rect(480, 110, 60, 30));
        Draw("Slot", new Rect(220, 130, 100, 100));
        Draw("Window", new Rect(340, 130, 120, 100));
        Draw("Disc", new Rect(480, 170, 60, 60));
        // Partly filled, full and empty: the two ends of the range are drawn as well.
        painter.DrawBar(PanelStyle.Find("Bar"), new Rect(20, 180, 180, 30), 0.6f);
        painter.DrawBar(PanelStyle.Find("Bar"), new Rect(20, 220, 180, 16), 1);
        painter.DrawBar(PanelStyle.Find("Bar"), new Rect(20, 250, 180, 16), 0);
        painter.Push(System.Numerics.Matrix3x2.CreateRotation(0.1f));
        Draw("Sheets", new Rect(300, 220, 180, 60));
        painter.Pop();
        painter.DrawPanel(PanelStyle.Find("Sheets"), new Rect(520, 260, 100, 70), 0.5f);

        void Draw(string style, Rect area) => painter.DrawPanel(PanelStyle.Find(style), area);
    });

    [Fact]
    public void An_unknown_style_and_an_unknown_sprite_are_reported_once()
    {
        var warnings = new List<string>();
        // The event outlives the test, so the listener is taken off again below.
        Log.Written += Note;
        for (int i = 0; i < 3; i++)
        {
            Picture.Render(10, 10, static painter =>
            {
                painter.DrawPanel(PanelStyle.Find("Nonsense"), new Rect(0, 0, 10, 10));
                painter.DrawSprite(Sprite.Find("icons/nonsense"), new Rect(0, 0, 10, 10));
            });
        }
        Log.Written -= Note;
        // The shortened word matches both "Nonsense" and "icons/nonsense", whatever their first
        // letter. Three pictures must give two messages, one for each name, not six.
        Assert.Equal(2, warnings.Count(static message => message.Contains("onsense", StringComparison.Ordinal)));

        void Note(LogEntry entry) => warnings.Add(entry.Message);
    }
}

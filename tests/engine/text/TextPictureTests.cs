/*
 * Draws the kinds of text side by side into one picture and compares it with the stored picture
 * "texts" through AssertLooksLike. A wanted change in how text is drawn therefore needs a new
 * stored picture.
 */
using Tests;

namespace Engine.Tests.Text;

public sealed class TextPictureTests : PictureTest
{
    [Fact]
    public void Texts_look_as_stored() => AssertLooksLike("texts", 640, 420, static painter =>
    {
        // The colours are looked up inside the lambda because it is static and can capture
        // nothing.
        var (ink, cream) = (Palette.Find("Ink"), Palette.Find("Cream"));
        painter.Clear(Palette.Find("Paper"));
        painter.DrawText(new TextBlock("Whisper Meadow 속삭임 초원", 34, ink, Font.Title), new Rect(20, 10, 600, 50));
        painter.DrawText(new TextBlock("Kestrel opened <color=#D4502F>3 chests</color> and found a <b>Hollow-wood bow</b>. 그리고 <size=150%>큰</size> 상자도 열었습니다.", 26, ink),
            new Rect(20, 70, 400, 160));
        var room = new Rect(440, 70, 180, 120);
        // The frame has the same rectangle as the text drawn next, so the picture shows whether
        // the shrunken text stays in its room.
        painter.DrawFrame(room, ink, 2);
        painter.DrawText(new TextBlock("shrinks to fit its narrow room", 48, ink) { MinSize = 12, Align = HorizontalAlign.Centre, VerticalAlign = VerticalAlign.Middle }, room);
        painter.DrawText(new TextBlock("1,284", 50, Colour.Parse("#FFE3D2")) { Outline = 5, OutlineColour = Colour.Parse("#8E2A16") }, new Rect(20, 240, 200, 60));
        painter.DrawText(new TextBlock("shadow", 40, cream) { Shadow = new(2, 4), Align = HorizontalAlign.Right }, new Rect(220, 240, 200, 60));
        painter.DrawText(new TextBlock("<b>Not</b> markup", 26, ink) { HasMarkup = false }, new Rect(20, 320, 600, 40));
        // 14 characters are exactly "Only the first"; the rest keeps its room unseen.
        painter.DrawText(new TextBlock("Only the first words are visible", 26, ink) { VisibleCount = 14 }, new Rect(20, 360, 600, 40));
    });
}

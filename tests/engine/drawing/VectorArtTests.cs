/*
 * Checks vector drawings against a stored picture, and the error for one that contains an element
 * that can't be drawn.
 */
using Tests;

namespace Engine.Tests.Drawing;

public sealed class VectorArtTests : PictureTest
{
    [Fact]
    public void Shapes_look_as_stored() => AssertLooksLike("shapes", 640, 320, static painter => painter.DrawSprite(Sprite.Find("shapes"), new Rect(0, 0, 640, 320)));

    [Fact]
    public void What_cannot_be_drawn_is_named()
    {
        Picture.Render(20, 20, static painter => painter.DrawSprite(Sprite.Find("letter"), new Rect(0, 0, 20, 20)));
        // Drawing doesn't throw; the one logged error must name both the file and the element.
        var error = Assert.Single(TakeErrors());
        Assert.Contains("letter", error.Message, StringComparison.Ordinal);
        Assert.Contains("<text>", error.Message, StringComparison.Ordinal);
    }
}

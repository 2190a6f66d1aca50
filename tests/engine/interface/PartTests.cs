/*
 * Checks how a scene object read from XML includes another one as a part with attributes of its
 * own. Two files are written first and then fetched through Content. The template itself is laid
 * out, and so is a copy of it, whose button then runs the action given at the Include.
 */
using System.Numerics;
using Engine.Tests.Contents;

namespace Engine.Tests.Interface;

public sealed class PartTests : ContentFolderTest
{
    [Fact]
    public void A_screen_from_a_file_is_laid_out_as_a_template_and_as_a_copy()
    {
        Write("Row.xml", """
            <Object size="300 80">
              <Button onClick="$(onClick)"/>
              <Label text="$(text=None)" size="30" anchor="left" margin="20 0"/>
            </Object>
            """);
        Write("List.xml", """
            <Object anchor="stretch">
              <Canvas sortingOrder="4"/>
              <Object name="Rows" anchor="top stretch" margin="40 10">
                <VerticalGroup spacing="20" align="Centre"/>
                <Include part="Row" name="First" text="One"/>
                <Include part="Row" name="Second" size="500 100" text="Two" onClick="Rows:VerticalGroup.Spacing(50)"/>
              </Object>
            </Object>
            """);
        var template = Content.Get<SceneObject>("List");
        Assert.Equal((300, 80), Size(Content.Get<SceneObject>("Row")));
        // The width is the screen's 1080 less the margin of 40 on both sides. The height is 80 +
        // 20 + 100; with the spacing of 50 set by the button it becomes 230.
        Assert.Equal((1000, 200), Size(template.Find("Rows")!));

        var screen = template.Copy();
        var second = screen.Find("Rows/Second")!;
        var label = second.Find("Label")!.Get<Label>()!;
        // 500 is half the column's width, and -150 is 80 + 20 + half of this row's 100, downwards.
        Assert.Equal((new Vector2(500, -150), (500, 100)), (((RectShape)second.Transform).Offset, Size(second)));
        Assert.Equal(("Two", 30, 20), (label.Text, label.Size, label.Shape.Offset.X));

        // A row taken out of its column stands where its file puts it.
        second.Get<Button>()!.Submit();
        Assert.Equal((1000, 230), Size(screen.Find("Rows")!));
        second.SetParent(screen);
        Assert.Equal(Vector3.Zero, second.Transform.Position);

        static (float, float) Size(SceneObject o) => (((RectShape)o.Transform).Width, ((RectShape)o.Transform).Height);
    }
}

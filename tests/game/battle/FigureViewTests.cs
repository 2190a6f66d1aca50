/*
 * Renders an animated figure and compares the pictures byte for byte, so a test can tell whether
 * two clip sequences look the same at a given moment. Show builds a fresh scene for each call,
 * plays one clip until BlowLands, switches to another and returns the picture after the wanted
 * time. The test for screens instead compares two pictures of one scene.
 */
using Scenes;

namespace Tests.Game;

public sealed class FigureViewTests : WorldTest
{
    private const float BlowLands = 0.42f;

    [Fact]
    public void After_a_blow_it_finds_its_way_back_before_it_rests()
    {
        // Strike followed by Strike is the unbroken clip and serves as the reference: the switch
        // to Idle must still match it after 0.15 s, but no longer after 1 s.
        Assert.Equal(Show("Strike", "Strike", 0.15f), Show("Strike", "Idle", 0.15f));
        Assert.NotEqual(Show("Strike", "Strike", 1), Show("Strike", "Idle", 1));
        Assert.NotEqual(Show("Strike", "Strike", 0.15f), Show("Strike", "Walk", 0.15f));
    }

    [Fact]
    public void It_flinches_only_when_it_isnt_busy()
    {
        Assert.Equal(Show("Idle", "Hit", 0.1f), Show("Idle", "Idle", 0.1f, isHit: true));
        Assert.Equal(Show("Strike", "Strike", 0.1f), Show("Strike", "Strike", 0.1f, isHit: true));
    }

    [Fact]
    public void On_a_screen_a_figure_moves_and_any_other_picture_stands_still()
    {
        Assert.True(Moves("figures/Bram"));
        Assert.False(Moves("icons/hand"));

        static bool Moves(string sprite)
        {
            using var scene = new TestScene();
            scene.Size = new Vector2(240, 240);
            _ = new SceneObject("Screen", scene.Root, new RectShape(), new Canvas(), new FigureImage { Sprite = Sprite.Find(sprite), Clip = "Victory" });
            scene.Step(0.1);
            byte[] before = scene.TakePicture();
            scene.Step(0.3);
            return !before.AsSpan().SequenceEqual(scene.TakePicture());
        }
    }

    /// <summary>Returns a picture after two clips. The second one begins when the first one's blow would hit.</summary>
    private static byte[] Show(string first, string second, float seconds, bool isHit = false)
    {
        using var scene = new TestScene();
        scene.Size = new Vector2(240, 240);
        scene.ShowWorld(200);
        var view = scene.Add(new FigureView { Sprite = Sprite.Find("figures/Bram"), Clip = first });
        scene.TakePicture();
        scene.Step(BlowLands);
        scene.TakePicture();
        // Skipped for equal names, so the reference run doesn't depend on what assigning the same
        // clip again does.
        if (second != first) view.Clip = second;
        view.IsHit = isHit;
        scene.TakePicture();
        scene.Step(seconds);
        return scene.TakePicture();
    }
}

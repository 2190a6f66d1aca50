/*
 * Drives the notice popup while its picture requests are slowed or made to fail, and checks what
 * the viewer shows and how many textures stay loaded. The single test runs in one session, so each
 * step starts from the notice that the step before left open.
 */
using Services;
using Tests.Start;

namespace Tests.Post;

/// <summary>The pictures of news may come late, be wrong, or never come, and the text doesn't wait for them.</summary>
public sealed class PictureTests : GameTest
{
    [Fact]
    public void Whoever_leafs_on_sees_the_new_notices_picture_and_all_are_freed()
    {
        Play();
        Until(static () => ProjectManager.I.ServerNotices.Notices.Count == 5);
        // Taken before the popup opens, because the last check compares with it to show that the
        // pictures loaded since have been released.
        int before = LoadedTexture.Count;
        Faults.SlowNext(nameof(IPictures.GetPicture), 2);
        SettingHub.I.UI.OpenNoticePopup(null);
        Run(0.5);
        var page = Popup<UINoticePopup>().content!;
        Assert.False(View.ActiveSelf);
        Assert.NotEqual("", page.Owner.AllBelow<Label>(false).First(static l => l.Owner.Name == "Title").Text);
        page.ShowNextNotice();
        Run(0.5);
        var shown = View.Get<RawImage>()!.Texture;
        Assert.True(View.ActiveSelf);
        // The picture of the first notice comes only now.
        Run(2);
        Assert.Same(shown, View.Get<RawImage>()!.Texture);
        Assert.Equal(before + 1, LoadedTexture.Count);

        Faults.FailNext(nameof(IPictures.GetPicture), "404", "NotFoundException");
        page.ShowNextNotice();
        Run(0.5);
        Assert.False(View.ActiveSelf);
        Assert.True(World.Find("Picture/Empty")!.ActiveSelf);
        for (int i = 0; i < 20; i++)
        {
            page.ShowPrevNotice();
            page.ShowNextNotice();
            // The waits go round through 0, 0.05 and 0.1 seconds, so that the page turns at
            // different moments of a request.
            Run(i % 3 * 0.05);
        }
        Popup<UINoticePopup>().Exit();
        Run(1);
        Assert.Equal(before, LoadedTexture.Count);
    }

    private static SceneObject View => World.FindAll<RemoteTextureViewer>().Single().Owner.Find("View")!;
}

using Tests.Start;

namespace Tests.Hub;

public sealed class HubTests : GameTest
{
    private static UIMenuOverlay Menu => UIMenuOverlay.I!;

    [Fact]
    public void The_open_windows_button_is_marked_and_its_highlight_goes_for_good()
    {
        Play();
        Assert.Equal("Tours", Marked());
        Assert.NotNull(World.Find("World/NewMark/Mark"));

        Tap("World");
        Assert.Equal("World", Marked());
        Assert.Null(World.Find("World/NewMark/Mark"));
        Assert.NotNull(World.Find("Kingdom/NewMark/Mark"));
        Assert.Null(World.Find<UIToursWindow>());

        Tap("Tours");
        Assert.Equal("Tours", Marked());
        Restart(FirstDay.AddHours(1));
        Play();
        Assert.True(Menu is { IsWorldHighlighted: false, IsKingdomHighlighted: true });
    }

    [Fact]
    public void What_is_not_built_yet_says_so()
    {
        Play();
        Tap("Store");
        Assert.NotNull(World.Find<UIMessageOverlayItem>());
        Assert.Equal("Tours", Marked());
    }

    private static string Marked() => Assert.Single(Menu.buttonAnimators, static a => a.GetBool("Active Switch")).Name;
}

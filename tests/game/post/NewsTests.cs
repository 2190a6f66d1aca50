using Tests.Start;

namespace Tests.Post;

public sealed class NewsTests : GameTest
{
    private static ProjectManager.ServerEventsModule Events => ProjectManager.I.ServerEvents;

    private static ProjectManager.ServerNoticesModule Notices => ProjectManager.I.ServerNotices;

    [Fact]
    public void They_open_by_themselves_once_that_is_on_and_not_on_a_day_without_them()
    {
        Play();
        Until(static () => Notices.Notices.Count == 4 && Events.Events.Count == 4);
        Assert.Null(World.Find<UINoticePopup>());
        Notices.SetAutoPopup(true);
        Run(0.5);
        var popup = Popup<UINoticePopup>();
        Assert.Equal("Before you set out", popup.content!.TargetNotice!.Title);
        Assert.False(Notices.Notices[0].IsNew);
        popup.content.ShowPrevNotice();
        popup.content.ShowNextNotice();
        Assert.Same(Notices.Notices[1], popup.content.TargetNotice);
        popup.SetDoNotDisturbToday(true);
        popup.OnExitClick();
        Run(1);
        Notices.TryToOpenNewNotice();
        Assert.Null(World.Find<UINoticePopup>());
        Preferences.SetString("Notices.DoNotDisturbDate", "2020-01-01");
        Assert.False(Notices.IsQuietToday);
        Notices.TryToOpenNewNotice();
        Run(1);
        Assert.Null(World.Find<UINoticePopup>());
        Notices.GreetedAt = default;
        Notices.TryToOpenNewNotice();
        Run(1);
        Popup<UINoticePopup>().OnExitClick();
        Run(1);

        // One piece of news a day is enough.
        Events.SetAutoPopup(true);
        Run(1);
        Assert.Null(World.Find<UIEventPopup>());
        PingSystem.Ping(null, new TimerRefreshEvent(1, 24));
        Run(1);
        Popup<UIEventPopup>();
    }

    [Fact]
    public void The_goal_that_opens_them_brings_the_stamp_card_alone()
    {
        Play();
        Until(static () => Notices.Notices.Count == 4 && Events.Events.Count == 4);
        SettingHub.I.Guide["QuietStair"].spec.UnlockAll(ProjectManager.I.Guide);
        Run(1);
        Popup<UIStampPopup>().OnExitClick();
        Run(1);
        Assert.False(ProjectManager.I.UI.HasBufferedCanvas);
        PingSystem.Ping(null, new TimerRefreshEvent(1, 24));
        Run(1);
        Popup<UIEventPopup>();
    }

    [Fact]
    public void A_link_leads_into_the_game_and_closes_the_notice()
    {
        Play();
        Until(static () => Notices.Notices.Count == 4);
        SettingHub.I.UI.OpenNoticePopup(null);
        Run(1);
        Tap("Paper/Go");
        Run(1);
        Assert.NotNull(World.Find<UIShrineWindow>());
        Assert.Null(World.Find<UINoticePopup>());
        ProjectManager.I.DeepLink.OpenDeepLink("fablewick://open/OpenPopup?Coupon&Coupon=9");
        ProjectManager.I.DeepLink.OpenDeepLink("fablewick://open/OpenPopup");
        ProjectManager.I.DeepLink.OpenDeepLink("fablewick://open/Nowhere?Events");
        Run(0.5);
        Popup<UICouponPopup>();
        Assert.Null(World.Find<UIEventPopup>());
    }

    [Theory]
    [InlineData("Thanks.webp", true)]
    [InlineData("../server.xml", false)]
    [InlineData("https://fablewick.example/Thanks.webp", false)]
    [InlineData("Missing.png", false)]
    public void Pictures_are_known_by_plain_names(string path, bool isThere)
    {
        Play();
        (int good, int bad) = (0, 0);
        ProjectManager.I.BinaryBuffer.GetTexture(path, texture =>
        {
            good++;
            ((IDisposable)texture).Dispose();
        }, _ => bad++);
        Until(() => good + bad > 0);
        Assert.Equal(isThere ? (1, 0) : (0, 1), (good, bad));
    }

    [Fact]
    public void Only_real_identities_may_name_a_preference()
    {
        Play();
        var row = System.Text.Json.JsonSerializer.SerializeToElement(new { uuid = "DisableSave", inDate = "a", isPublic = "y", author = "a", title = "a", content = "a", postingDate = "2026-03-01" });
        Assert.Throws<FormatException>(() => ServerNoticeData.Parse(row));
    }

    [Fact]
    public void A_links_name_stands_on_its_button_as_it_is_written()
    {
        Play();
        var row = System.Text.Json.JsonSerializer.SerializeToElement(new { uuid = "0b6c3a52-6a0e-4c3e-9c55-0d1f6f1f2a11", title = "a", postingDate = "2026-03-01", linkButtonName = "<size=300>" + new string('W', 1000), linkUrl = "file:///etc/passwd" });
        SettingHub.I.UI.OpenNoticePopup(ServerNoticeData.Parse(row));
        Run(0.5);
        string shown = World.Find("Go/Text")!.Get<Label>()!.Text;
        Assert.DoesNotContain("<size", shown);
        Assert.InRange(shown.Length, 10, 40);
        Tap("Paper/Go");
        Run(1);
        Assert.Null(World.Find<UINoticePopup>());
    }

    [Fact]
    public void Every_key_of_a_row_finds_its_field()
    {
        Play();
        var row = System.Text.Json.JsonSerializer.SerializeToElement(new
        {
            uuid = "0b6c3a52-6a0e-4c3e-9c55-0d1f6f1f2a11", inDate = "key", isPublic = "y", author = "Ada", title = "Fair", content = "Come", linkButtonName = "Go", linkUrl = "fablewick://open",
            postingDate = "2026-03-01T09:00:00+09:00", startDate = "2026-03-02", endDate = "2026-03-03", contentImageKey = "A.webp", popUpImageKey = "B.webp", imageKey = "C.webp"
        });
        string images = SettingHub.I.ServerEvents.imageAddress;
        Assert.Equal($"""
            Uuid = 0b6c3a52-6a0e-4c3e-9c55-0d1f6f1f2a11
            InDate = key
            IsPublic = True
            DateTime = 2026-03-01 00:00:00Z
            StartDateTime = 2026-03-02 00:00:00Z
            EndDateTime = 2026-03-03 00:00:00Z
            Author = Ada
            Title = Fair
            Content = Come
            ContentImagePath = {images}A.webp
            PopUpImagePath = {images}B.webp
            LinkName = Go
            LinkUrl = fablewick://open
            """, ServerEventData.Parse(row).ToString());
        Assert.Equal($"""
            Uuid = 0b6c3a52-6a0e-4c3e-9c55-0d1f6f1f2a11
            InDate = key
            IsPublic = True
            Author = Ada
            Title = Fair
            Contents = Come
            DateTime = 2026-03-01 00:00:00Z
            ImagePath = {SettingHub.I.ServerNotices.imageAddress}C.webp
            LinkUrl = fablewick://open
            LinkName = Go
            """, ServerNoticeData.Parse(row).ToString());
    }
}

/*
 * Checks how news reaches the player: as a line on the home page, in the windows for notices and
 * events, and through links that lead into the game. The server's rows are parsed into notices and
 * events, which are replaced while the game runs, so open windows must follow to the new objects.
 * The home line tells one piece a day and remembers the day in the preference News.Day; tests set
 * it to a past date to make room for the next piece.
 */
using Services;
using Tests.Start;

namespace Tests.Post;

public sealed class NewsTests : GameTest
{
    private static ProjectManager.ServerEventsModule Events => ProjectManager.I.ServerEvents;

    private static ProjectManager.ServerNoticesModule Notices => ProjectManager.I.ServerNotices;

    private static bool IsTold => World.Find("Talk/News")?.IsActive == true;

    [Fact]
    public void Home_tells_of_one_piece_a_day_and_opens_it_by_a_tap()
    {
        Play();
        Until(static () => Notices.Notices.Count == 5 && Events.Events.Count == 4);
        Notices.SetAutoPopup(true);
        Events.SetAutoPopup(true);
        Run(6);
        Assert.Null(World.Find<UINoticePopup>());
        // The label is looked up once and used by AssertTranslated to the end, so the later piece
        // of news must appear in this same label.
        var words = World.Find("Talk/News/Title")!.Get<Label>()!;
        AssertTranslated();
        Tap("Talk/News");
        Run(0.5);
        Assert.Equal("Gold while you are away", Popup<UINoticePopup>().content!.TargetNotice!.Title);
        Popup<UINoticePopup>().OnExitClick();
        // Events were allowed to pop up as well, but the day's one piece has been told, so nothing
        // may follow within 30 seconds.
        Run(30, frame: 0.1);
        Assert.False(IsTold);

        Preferences.SetString("News.Day", "2020-01-01");
        Events.TryToOpenNewEvent(true);
        Run(6);
        Assert.True(IsTold);
        AssertTranslated();
        // The news stay, so that a player who is about to click them doesn't hit the chat instead.
        Run(12, frame: 0.1);
        Assert.True(IsTold);
        Tap("Buttons/Manager");
        Run(1);
        Tap("Buttons/Tours");
        Run(1);
        Assert.Equal((false, null), (IsTold, World.Find<UIEventPopup>()));

        // If the player wants to see no more news today, they return tomorrow.
        Preferences.SetString("News.Day", "2020-01-01");
        Events.SetDoNotDisturbToday(true);
        Events.TryToOpenNewEvent(true);
        Run(6);
        Assert.False(IsTold);
        Preferences.SetString($"{Events.Id}.DoNotDisturbDate", "2020-01-01");
        Events.TryToOpenNewEvent(true);
        Run(6);
        Assert.True(IsTold);

        void AssertTranslated()
        {
            // The line must ask for its title again at each change of language, there and back; a
            // text fixed when the news was told would stay English.
            string english = words.Text;
            Localization.Language = DeviceLanguage.Korean;
            Run(2);
            Assert.NotEqual(english, words.Text);
            Localization.Language = DeviceLanguage.English;
            Run(2);
            Assert.Equal(english, words.Text);
        }
    }

    /// <summary>Time that the player spends on other pages doesn't count.</summary>
    [Fact]
    public void News_at_home_stays_until_it_could_be_read()
    {
        Play();
        // About 7 seconds at home, part of them before the line shows, are too few, and the 30 on
        // another page and the 30 under the mailbox don't count. After 20 more at home the line
        // has been seen long enough, yet it stays until the player opens something else and
        // returns.
        UINewsLine.Tell(static () => "An event", static () => { });
        Run(6);
        Assert.True(IsTold);
        Tap("Buttons/Manager");
        Run(30);
        Tap("Buttons/Tours");
        Run(1);
        Assert.True(IsTold);
        Screens.OpenMailboxPopup();
        Run(30);
        Popup<UIMailboxPopup>().OnExitClick();
        Run(20);
        Assert.True(IsTold);
        Screens.OpenMailboxPopup();
        Run(1);
        Popup<UIMailboxPopup>().OnExitClick();
        Run(1);
        Assert.False(IsTold);
    }

    [Fact]
    public void On_a_day_without_news_home_tells_of_a_hero_worth_training()
    {
        Play();
        UINewsLine.Tell(static () => "An event", static () => { });
        UINewsLine.TellAside(new News(static () => "A hero", static () => { }));
        Assert.Equal("An event", Told());
        Assert.Equal("A hero", Told());

        static string? Told()
        {
            Run(6);
            string? title = World.Find("Talk/News/Title")?.Get<Label>()!.Text;
            // Sets the day back before the tap ends this piece, so the next call finds a day on
            // which nothing was told.
            Preferences.SetString("News.Day", "2020-01-01");
            Tap("Talk/News");
            return title;
        }
    }

    [Fact]
    public void The_picture_of_a_hero_goes_with_the_news_about_the_hero()
    {
        Play();
        var icon = World.Find<UINewsLine>()!.icon;
        var usual = icon.Sprite;
        // The first piece brings its own picture and the second none. The check after both shows
        // that the line puts its usual picture back instead of keeping the hero's.
        foreach (var news in new[] { new News(static () => "A hero", static () => { }, static () => CharacterFactory.Instance.Definitions["Bram"].Icon), new News(static () => "An event", static () => { }) })
        {
            Preferences.SetString("News.Day", "2020-01-01");
            UINewsLine.TellAside(news);
            Run(6);
            Tap("Talk/News");
        }
        Assert.Equal(usual, icon.Sprite);
    }

    [Fact]
    public void Who_plays_on_into_a_new_month_sees_that_the_fair_goes_on()
    {
        Play();
        // FirstDay has to lie before December, because the constructor throws for month 13.
        var nextMonth = new DateTimeOffset(FirstDay.Year, FirstDay.Month + 1, 1, 0, 0, 0, TimeSpan.Zero);
        Restart(nextMonth.AddSeconds(-20));
        Play();
        Until(static () => Events.Events.Count == 4);
        SettingHub.I.UI.OpenEventPopup();
        SettingHub.I.UI.OpenEventDetailPopup(Events.Events[0]);
        // The game was restarted 20 seconds before the month ends, so these 40 seconds cross into
        // the new month while the event windows are open.
        Run(40, frame: 0.1);
        Assert.All(Events.Events, e => Assert.True(e.EndDateTime > nextMonth));
        Assert.Equal(4, Popup<UIEventPopup>().buttonContainer.Children.Count);
        // The event is read anew from the list here, so the open page must show the end date of
        // the current object, not of the one it was opened with.
        Assert.Equal(Events.Events[0].EndDateTime.ToDisplay(), World.Find("Dates/End")!.Get<Label>()!.Text);
    }

    [Fact]
    public void The_list_of_events_follows_the_language()
    {
        Play();
        Until(static () => Events.Events.Count == 4);
        SettingHub.I.UI.OpenEventPopup();
        Localization.Language = DeviceLanguage.Korean;
        Run(2);
        Assert.Equal(Events.Events.Select(static e => e.Title), Popup<UIEventPopup>().Owner.AllBelow<UIEventView>(false).Select(static v => v.Owner.Find("Words/Title")!.Get<Label>()!.Text));
    }

    /// <summary>The mail with all news can be opened above pages that cover the windows.</summary>
    [Theory]
    [InlineData("Shrine", typeof(UIShrineWindow))]
    [InlineData("Arena", typeof(UIArenaLobbyPopup))]
    [InlineData("Garden", typeof(UIWorldWindow))]
    public void A_link_leads_away_from_any_page(string place, Type page)
    {
        Play();
        foreach (var feature in new[] { UILockType.Shrine, UILockType.Arena, UILockType.Store }) ProjectManager.I.UI.SetUnlock(feature, true);
        Screens.OpenTowerDisplay();
        Screens.OpenArenaRosterPopup();
        Run(1);
        ProjectManager.I.DeepLink.OpenDeepLink($"fablewick://open/OpenWindow?{place}");
        Run(1);
        Assert.IsType(page, ProjectManager.I.UI.TargetEscape);
    }

    [Fact]
    public void A_link_to_the_arena_leaves_its_lobby_open()
    {
        Play();
        ProjectManager.I.UI.SetUnlock(UILockType.Arena, true);
        Screens.OpenArenaLobbyPopup();
        UntilOpen<UIArenaLobbyPopup>();
        var lobby = Popup<UIArenaLobbyPopup>();
        Screens.OpenArenaRosterPopup();
        Run(1);
        ProjectManager.I.DeepLink.OpenDeepLink("fablewick://open/OpenWindow?Arena");
        Run(1);
        // The same object, not just the same type: the link must take the roster away and leave
        // the lobby as it was, not open a new one.
        Assert.Same(lobby, Popup<UIArenaLobbyPopup>());
        Assert.Same(lobby, ProjectManager.I.UI.TargetEscape);
    }

    [Fact]
    public void A_link_leads_into_the_game_and_closes_the_notice()
    {
        Play();
        Until(static () => Notices.Notices.Count == 5);
        SettingHub.I.UI.OpenNoticePopup(Notices.Notices.First(static n => n.HasLink));
        Run(1);
        Tap("Paper/Go");
        Run(1);
        Assert.Null(World.Find<UINoticePopup>());
        Popup<UICouponPopup>().OnExitClick();
        ProjectManager.I.DeepLink.OpenDeepLink("fablewick://open/OpenWindow?Shrine");
        Run(1);
        Assert.NotNull(World.Find<UIShrineWindow>());
        // Three odd links in a row: a name given twice still opens the coupon window, a missing
        // target does no harm to it, and an unknown command opens nothing even with a target
        // behind it.
        ProjectManager.I.DeepLink.OpenDeepLink("fablewick://open/OpenPopup?Coupon&Coupon=9");
        ProjectManager.I.DeepLink.OpenDeepLink("fablewick://open/OpenPopup");
        ProjectManager.I.DeepLink.OpenDeepLink("fablewick://open/Nowhere?Events");
        Run(0.5);
        Popup<UICouponPopup>();
        Assert.Null(World.Find<UIEventPopup>());
    }

    /// <summary>
    /// The feature that holds a piece of news back need not be the one its page is named after: the
    /// guest of honour waits for Formation but leads to the shrine.
    /// </summary>
    [Theory]
    [InlineData("A new arena season", UILockType.Arena, "UIArenaLobbyPopup")]
    [InlineData("The fair is open", UILockType.Store, "UIWorldWindow")]
    [InlineData("A guest of honour", UILockType.Formation, "UIShrineWindow")]
    public void News_of_what_is_closed_calls_nobody_and_later_leads_there(string title, UILockType place, string screen)
    {
        Play();
        Until(static () => Events.Events.Count == 4);
        var news = Events.Events.Single(e => e.Title == title);
        ProjectManager.I.UI.SetUnlock(place, false);
        Assert.Equal((true, false, false), (news.IsNew, news.Calls, news.HasLink));
        ProjectManager.I.UI.SetUnlock(place, true);
        Assert.Equal((true, true), (news.Calls, news.HasLink));
        SettingHub.I.UI.OpenEventDetailPopup(news);
        Run(1);
        Assert.Equal(news.EndDateTime.ToDisplay(), World.Find("Dates/End")!.Get<Label>()!.Text);
        Tap("Page/Go");
        Run(1);
        Assert.Equal((screen, false), (ProjectManager.I.UI.TargetEscape!.ID, news.Calls));
    }

    [Fact]
    public void Whoever_reads_notices_keeps_the_page_when_they_come_again()
    {
        Play();
        Until(static () => Notices.Notices.Count == 5);
        SettingHub.I.UI.OpenNoticePopup(null);
        Run(1);
        Tap("Leaf/Final");
        Assert.Same(Notices.Notices[^1], Popup<UINoticePopup>().content!.TargetNotice);
        // First and then Next leads to the second notice, index 1, a page that a window jumping
        // back to either end of the list would not show.
        Tap("Leaf/First");
        Tap("Leaf/Next");
        var before = Notices.Notices[1];
        // They are downloaded every hour.
        Run(3500, frame: 0.5);
        Assert.Same(before, Notices.Notices[1]);
        Run(110, frame: 0.5);
        // 3500 and 110 seconds make 3610, just past the hour of 3600. The reload creates new
        // objects, and the open window must move to the one that now stands for the notice being
        // read.
        Assert.NotSame(before, Notices.Notices[1]);
        Assert.Same(Notices.Notices[1], Popup<UINoticePopup>().content!.TargetNotice);
        Popup<UINoticePopup>().OnExitClick();
        Run(1);
        // Opening with an object from before the reload must lead to its successor in the current
        // list.
        SettingHub.I.UI.OpenNoticePopup(before);
        Run(0.5);
        Assert.Same(Notices.Notices[1], Popup<UINoticePopup>().content!.TargetNotice);
    }

    [Fact]
    public void Notices_that_come_late_fill_the_page_even_if_all_are_read()
    {
        Play();
        Until(static () => Notices.Notices.Count == 5);
        foreach (var notice in Notices.Notices) notice.IsNew = false;
        Restart(FirstDay.AddHours(1));
        Faults.FailNext(nameof(IBackendServer.GetNotices), "503", "ServiceUnavailable");
        Play();
        // The window opens before any notice is there. When a later download brings them, all
        // already read, it has to fill itself with the first.
        SettingHub.I.UI.OpenNoticePopup(null);
        Run(1);
        Assert.Null(Popup<UINoticePopup>().content!.TargetNotice);
        Until(static () => Notices.Notices.Count == 5);
        Assert.Same(Notices.Notices[0], Popup<UINoticePopup>().content!.TargetNotice);
        Assert.Single(TakeErrors());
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
        // Each path must end in just one of the two callbacks, and counting would show it if both
        // had run. The texture is handed over to the callback, which has to dispose of it.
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
        // Apart from the uuid, the row holds the kinds of values that Parse accepts in the tests
        // below. So the exception comes from the uuid, which must be a real identifier and not a
        // word that could be the name of another preference.
        var row = System.Text.Json.JsonSerializer.SerializeToElement(new { uuid = "DisableSave", inDate = "a", isPublic = "y", author = "a", title = "a", content = "a", postingDate = "2026-03-01" });
        Assert.Throws<FormatException>(() => ServerNoticeData.Parse(row));
    }

    [Fact]
    public void A_links_name_stands_on_its_button_as_it_is_written()
    {
        Play();
        var row = System.Text.Json.JsonSerializer.SerializeToElement(new
        {
            uuid = "0b6c3a52-6a0e-4c3e-9c55-0d1f6f1f2a11", title = "a", postingDate = "2026-03-01",
            linkButtonName = "<size=300>" + new string('W', 1000), linkUrl = "file:///etc/passwd",
        });
        SettingHub.I.UI.OpenNoticePopup(ServerNoticeData.Parse(row));
        Run(0.5);
        // The tag must be gone and the thousand letters cut to a length that suits a button,
        // between 10 and 40.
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
        // One row serves both parsers: each picks its own picture keys and leaves the others. The
        // values differ from each other, so that two swapped fields would show.
        var row = System.Text.Json.JsonSerializer.SerializeToElement(new
        {
            uuid = "0b6c3a52-6a0e-4c3e-9c55-0d1f6f1f2a11", inDate = "key", isPublic = "y", author = "Ada", title = "Fair", content = "Come", linkButtonName = "Go", linkUrl = "fablewick://open",
            postingDate = "2026-03-01T09:00:00+09:00", startDate = "2026-03-02", endDate = "2026-03-03", contentImageKey = "A.webp", popUpImageKey = "B.webp", imageKey = "C.webp"
        });
        string images = SettingHub.I.ServerEvents.imageAddress;
        // Dates become UTC: 09:00 with an offset of nine hours turns into 00:00Z, and a date
        // without time or offset counts as midnight UTC. Picture keys get the address from the
        // settings put in front.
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

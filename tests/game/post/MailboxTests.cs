/*
 * Plays the game against a test backend and checks that the contents of mail and coupons reach the
 * player once, even if calls fail, come late or are cut off. A typical test starts with Play,
 * waits for the first two mails, notes the gem balance and compares later balances with it. Faults
 * makes the next call of a given name fail, lag or return a made-up answer, so it has to be armed
 * before the step that makes the call. The Welcome mail, worth 300 gems, is the usual probe, and
 * Take receives it without the mailbox window.
 */
using Services;
using Tests.Start;
using Wendmoor.Fablewick.BackEndSingletons;

namespace Tests.Post;

public sealed class MailboxTests : GameTest
{
    private static ProjectManager.MailboxModule Mailbox => ProjectManager.I.Mailbox;

    private static Currency Gems => CurrencyFactory.Instance.Instances["Gem"];

    [Fact]
    public void Mail_and_coupons_are_given_once_and_stay_given()
    {
        Play();
        Until(static () => Mailbox.Mails.Count == 2);
        int before = Gems.Amount;
        Open(static () => SettingHub.I.UI.OpenMailboxPopup());
        var rows = World.FindAll<UIMailboxPopupListItem>().ToList();
        var welcome = rows.Single(static r => r.Mail.InDate == "Welcome");
        welcome.ReceiveItems();
        // The second call comes before any time has run for the first, and may add nothing: the
        // balance must rise by 300, not 600.
        welcome.ReceiveItems();
        Run(1);
        Assert.Equal((before + 300, 1), (Gems.Amount, Mailbox.Mails.Count));
        var mailbox = World.Find<UIMailboxPopup>()!;
        mailbox.Refresh();
        Assert.Single(mailbox.listItemContainer!.Children);
        mailbox.ReceiveAllItems();
        Run(1);
        Assert.Empty(Mailbox.Mails);

        Redeem("WRONG");
        Assert.Equal((Localization.Get("ServerError.Title.Coupon"), Localization.Get("ServerError.InvalidCouponError")), (Popup<UIAlertPopup>().title!.Text, Popup<UIAlertPopup>().message!.Text));
        Tap("Confirm");
        Run(0.5);
        Redeem("FABLEWICK");
        Assert.Equal((null, null), (World.Find<UICouponPopup>(), World.Find<UIAlertPopup>()));
        Assert.Equal(before + 800, Gems.Amount);
        Restart(FirstDay.AddHours(1));
        Play();
        Run(1);
        Assert.Empty(Mailbox.Mails);
        Assert.Equal(before + 800, Gems.Amount);
    }

    [Fact]
    public void What_came_before_a_failure_is_given_all_the_same()
    {
        Play();
        Until(static () => Mailbox.Mails.Count == 2);
        int before = Gems.Amount;
        Open(static () => SettingHub.I.UI.OpenMailboxPopup());
        bool hasFailed = false;
        Faults.Asked += call =>
        {
            // A request made while admin mails are still waiting passes. One made after these have
            // been received gets the failure, and hasFailed keeps it to one. So the failure
            // strikes when some contents are already granted.
            if (hasFailed || call != nameof(IBackendPosts.ReceiveAllPosts) || Mailbox.AdminMails.GetMails().Count > 0) return;
            hasFailed = true;
            Faults.FailNext(call, "503", "ServiceUnavailable");
        };
        World.Find<UIMailboxPopup>()!.ReceiveAllItems();
        Run(1);
        Popup<UIAlertPopup>();
        Assert.Equal((before + 300, 0, true), (Gems.Amount, Mailbox.AdminMails.GetMails().Count, hasFailed));
        Assert.NotEmpty(TakeErrors());
    }

    /// <summary>
    /// Other data is sent to the server all the time. The mail may only disappear together with the data that contains its gems.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(4)]
    [InlineData(30)]
    public void Wherever_the_program_dies_a_mail_is_given_once(int frames)
    {
        Play();
        Until(static () => Mailbox.Mails.Count == 2);
        int before = Gems.Amount;
        BackEndTransactionManager.Instance.FlushAll();
        Run(0.5);
        BackEndTransactionManager.Instance.FlushAll();
        Take();
        for (int i = 0; i < frames; i++)
        {
            // An unrelated write goes out in each frame, so there is other traffic that could
            // carry off the receipt of the mail without its gems. With 1, 2, 4 or 30 frames the
            // program dies at different points of the save.
            Services.Backend.Tables.Insert("Elsewhere", new BackendParam().Add("id", $"{i}")).Send();
            Run();
        }
        Kill(FirstDay.AddHours(1));
        Play();
        Run(1);
        // If neither receipt nor gems were saved, the mail is listed again and is granted here; if
        // both were, this call finds no Welcome mail and does nothing. Either way 300 gems are
        // added. Gems saved without the receipt would make 600.
        Take();
        Run(1);
        Assert.Equal((before + 300, 1), (Gems.Amount, Mailbox.Mails.Count));
    }

    [Fact]
    public void A_save_that_needs_two_batches_keeps_gift_and_receipt_together()
    {
        Play();
        Until(static () => Mailbox.Mails.Count == 2);
        Run(0.5);
        int before = Gems.Amount;
        foreach (var storage in UserDataFactory.Instance.Instances.Values) storage.SetInt("Test", 1);
        // These changes fill the first batch.
        PlayerDatabase.Instance.ResolveDirties();
        // The write takes 5 seconds but the program is killed after 1, so the kill falls into the
        // middle of the save.
        Faults.SlowNext(nameof(IBackendTables.WriteTransaction), 5);
        Take();
        Run(1);
        Kill(FirstDay.AddHours(1));
        Play();
        Run(1);
        Assert.Equal((before + 300, 1), (Gems.Amount, Mailbox.Mails.Count));
        // At least one storage must have lost its test value. This proves that the kill really cut
        // the save short; otherwise the test could pass without having interrupted anything.
        Assert.Contains(UserDataFactory.Instance.Instances.Values, static s => s.GetInt("Test", 0) == 0);
    }

    [Fact]
    public void Mail_and_news_follow_the_players_language()
    {
        Play();
        Until(static () => Mailbox.Mails.Count == 2 && ProjectManager.I.ServerNotices.Notices.Count == 5);
        Localization.Language = DeviceLanguage.Korean;
        Run(0.5);
        Assert.Equal(["들어와", "소환권 열 장"], Mailbox.Mails.Select(static m => m.Title).Order());
        Assert.Contains(ProjectManager.I.ServerNotices.Notices, static n => n.Title == "자리를 비운 동안의 골드");
        Assert.Contains(ProjectManager.I.ServerEvents.Events, static e => e.Title == "귀한 손님");
        Localization.Language = DeviceLanguage.English;
        Run(0.5);
        Assert.Contains("Come in", Mailbox.AdminMails.GetMails().Select(static m => m.Title));
        // After two switches the counts are those of the start, so the downloads replaced the
        // lists and added nothing to the old ones.
        Assert.Equal((2, 5, 4), (Mailbox.Mails.Count, ProjectManager.I.ServerNotices.Notices.Count, ProjectManager.I.ServerEvents.Events.Count));
    }

    [Fact]
    public void Mail_and_notices_that_the_server_announces_are_fetched_at_once()
    {
        Play();
        Until(static () => Mailbox.Mails.Count == 2 && ProjectManager.I.ServerNotices.Notices.Count == 5);
        Run(1);
        var asked = new List<string>();
        Faults.Asked += asked.Add;
        Services.Notifications.AnnouncePost(PostType.Admin, "A gift", "", "");
        Services.Notifications.AnnounceNotice("The fair begins", "");
        Run(0.5);
        Assert.Contains(nameof(IBackendPosts.GetPosts), asked);
        Assert.Contains(nameof(IBackendServer.GetNotices), asked);
    }

    [Fact]
    public void News_that_come_while_the_mailbox_is_open_are_marked_there()
    {
        Faults.FailNext(nameof(IBackendServer.GetEvents), "503", "ServiceUnavailable");
        Faults.FailNext(nameof(IBackendServer.GetNotices), "503", "ServiceUnavailable");
        Play();
        Open(static () => SettingHub.I.UI.OpenMailboxPopup());
        string[] marks = ["News/Events/New", "News/Notices/New"];
        Assert.All(marks, static m => Assert.Null(World.Find(m)));
        // The test asks for nothing itself, so the game has to repeat both failed downloads within
        // these 6 seconds and mark the open mailbox.
        Run(6);
        Assert.All(marks, static m => Assert.NotNull(World.Find(m)));
        Assert.Equal(2, TakeErrors().Count);
    }

    [Fact]
    public void One_bad_row_costs_no_other_and_nothing_odd_is_given()
    {
        // Of the eight items, two add gems: 7, given as text, and 5, which makes the 12 expected
        // below. The negative count, the unknown currency, the unknown type, the count that is no
        // number and the bare string give nothing. The hero's 99999 ends at the highest grade.
        var good = new
        {
            inDate = "Good", title = "<size=300>Hi</size>", content = new string('W', 10000),
            sentDate = "2026-03-01T10:00:00+09:00", expirationDate = "2026-04-01T00:00:00Z",
            items = (object[])
            [
                Item("Currency", "Gem", "7"), Item("Currency", "Gem", -500), Item("Currency", "Nothing", 3), Item("Spoon", "Gem", 3),
                Item("Currency", "Gem", "many"), Item("Character", "Karrog", 99999), Item("Currency", "Gem", 5), "text",
            ],
        };
        // The first row has no inDate, the second an unreadable date and the third is no object;
        // the good row behind them must still be read.
        Faults.AnswerNext(nameof(IBackendPosts.GetPosts), new { postList = (object[])[new { title = "No date" }, new { inDate = "x", sentDate = "yesterday", expirationDate = "" }, "text", good] });
        Play();
        Until(static () => Mailbox.Mails.Count > 0);
        var mail = Assert.Single(Mailbox.AdminMails.GetMails());
        Assert.Equal(new DateTime(2026, 3, 1, 1, 0, 0), mail.SentDateTime);
        int before = Gems.Amount;
        Faults.AnswerNext(nameof(IBackendPosts.ReceivePost), new { });
        Open(static () => SettingHub.I.UI.OpenMailboxPopup());
        Mailbox.AdminMails.GrantMailContents(mail, null, null);
        Run(1);
        Assert.Equal(before + 12, Gems.Amount);
        Assert.Equal(CharacterGradeTable.Instance.GetGradeMax(), CharacterFactory.Instance.Instances["Karrog"].Grade);
    }

    [Fact]
    public void A_gift_may_hold_an_artifact_that_the_player_has()
    {
        Play();
        int before = Gems.Amount;
        for (int i = 1; i <= 2; i++)
        {
            Faults.AnswerNext(nameof(IBackendPosts.UseCoupon), new { uuid = $"{i}", itemObject = (object[])[Item("Item", "EmberEye", 1), Item("Currency", "Gem", 5)] });
            Redeem("GIFT");
            // Each round gives one dust in place of the artifact, even the first, so the player
            // has it before any coupon. The gems beside it arrive as usual.
            Assert.Equal((before + 5 * i, i), (Gems.Amount, Amount("EmberEyeDust")));
            World.Find<UIGrantOverlay>()!.Escape();
            Run(1);
        }
    }

    [Fact]
    public void A_mail_that_the_server_no_longer_has_leaves_and_another_failure_keeps_it()
    {
        Play();
        Until(static () => Mailbox.Mails.Count == 2);
        Open(static () => SettingHub.I.UI.OpenMailboxPopup());
        var mail = World.Find<UIMailboxPopupListItem>()!;
        // After a server error the mail stays for another try and the player is told. A 404 means
        // that nothing is left to fetch, so further down the mail leaves without an alert.
        Faults.FailNext(nameof(IBackendPosts.ReceivePost), "500", "InternalServerError");
        mail.ReceiveItems();
        Run(0.5);
        Popup<UIAlertPopup>();
        Tap("Confirm");
        Assert.Equal(2, Mailbox.Mails.Count);
        Faults.FailNext(nameof(IBackendPosts.ReceivePost), "404", "NotFoundException", "post not found");
        mail.ReceiveItems();
        Run(0.5);
        Assert.Null(World.Find<UIAlertPopup>());
        Assert.Single(Mailbox.Mails);
        Assert.False(UILoadOverlay.I!.IsActive);
        Faults.FailNext(nameof(IBackendPosts.ReceiveAllPosts), "404", "NotFoundException", "post not found");
        World.Find<UIMailboxPopup>()!.ReceiveAllItems();
        Run(0.5);
        Assert.Empty(Mailbox.Mails);
        TakeErrors();
    }

    [Fact]
    public void A_mail_whose_time_is_up_leaves_while_the_game_runs()
    {
        // The made-up list serves one download and holds a mail that ends 30 seconds after the
        // start; the later download gets the server's own list again.
        Faults.AnswerNext(nameof(IBackendPosts.GetPosts), new { postList = (object[])[new { inDate = "Old", sentDate = "2026-02-01T00:00:00Z", expirationDate = $"{FirstDay.AddSeconds(30):O}" }] });
        Play();
        Until(static () => Mailbox.Mails.Count > 0);
        Assert.Equal("Old", Mailbox.Mails[0].InDate);
        Run(30);
        Mailbox.AdminMails.DownloadMails(null, null);
        Run(0.5);
        Assert.Equal(["FirstTickets", "Welcome"], Mailbox.Mails.Select(static m => m.InDate).Order());
    }

    [Fact]
    public void A_late_list_brings_no_received_mail_back()
    {
        Play();
        Until(static () => Mailbox.Mails.Count == 2);
        // The list is asked for while the Welcome mail is still there and arrives 2 seconds later,
        // after Take has received it. Running for 3 seconds makes sure that it has come.
        Faults.SlowNext(nameof(IBackendPosts.GetPosts), 2);
        Mailbox.AdminMails.DownloadMails(null, null);
        Take();
        Run(3);
        Assert.Equal(["FirstTickets"], Mailbox.Mails.Select(static m => m.InDate));
    }

    [Fact]
    public void Late_lists_in_the_former_language_dont_stay()
    {
        Play();
        Until(static () => Mailbox.Mails.Count == 2 && ProjectManager.I.ServerNotices.Notices.Count == 5);
        Run(1);
        Faults.SlowNext(nameof(IBackendPosts.GetPosts), 2);
        Faults.SlowNext(nameof(IBackendServer.GetNotices), 2);
        Mailbox.AdminMails.DownloadMails(null, null);
        Services.Notifications.AnnounceNotice("The fair begins", "");
        // Half a second leaves both slow answers on their way when the language changes. They take
        // 2 seconds, and the 5 below give them time to overwrite the Korean lists if nothing
        // prevents it.
        Run(0.5);
        Localization.Language = DeviceLanguage.Korean;
        Run(5);
        Assert.Equal(["들어와", "소환권 열 장"], Mailbox.Mails.Select(static m => m.Title).Order());
        Assert.Contains(ProjectManager.I.ServerNotices.Notices, static n => n.Title == "자리를 비운 동안의 골드");
    }

    private static object Item(string type, string id, object count) => new { item = new { Key = id, ContentType = type, ContentId = id }, itemCount = count };

    /// <summary>
    /// Does nothing when the Welcome mail is not listed, which lets a test call it again after a
    /// restart without knowing whether the receipt was saved.
    /// </summary>
    private static void Take()
    {
        if (Mailbox.AdminMails.GetMails().FirstOrDefault(static m => m.InDate == "Welcome") is { } mail) Mailbox.AdminMails.GrantMailContents(mail, null, null);
    }

    private static void Open(Action open)
    {
        open();
        Run(0.5);
    }

    /// <summary>
    /// Uses the coupon window if one is open and otherwise opens one. It calls the window's
    /// handlers directly, then waits a second for the answer.
    /// </summary>
    private static void Redeem(string code)
    {
        var popup = World.Find<UICouponPopup>() ?? SettingHub.I.UI.OpenCouponPopup();
        Run(0.5);
        popup.OnCouponNumberInputUpdated(code);
        popup.SubmitCouponNumber();
        // A double tap redeems the coupon once, and shows no error.
        popup.SubmitCouponNumber();
        Run(1);
    }
}

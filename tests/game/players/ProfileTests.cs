/*
 * Opens profiles and rankings of other players while the backend fails, answers slowly or sends
 * nonsense, and checks that the pages show what they can and close properly. Faults prepares what
 * the next matching backend call will do, so it has to be set before the page that makes the call
 * is opened. Open and Close carry the profile test, and TakeErrors collects the errors that a
 * forced failure leaves. The last test opens and closes the screens again and again to see whether
 * objects or listeners pile up.
 */
using Services;
using Tests.Start;

namespace Tests.Players;

/// <summary>Tests screens about other players if the server's answers come late, are wrong, or don't come at all.</summary>
public sealed class ProfileTests : GameTest
{
    private static LeaderboardSettings Rankings => SettingHub.I.Leaderboard;

    /// <summary>
    /// Needs a joined channel in which this player is present, so it can be used only after Play.
    /// </summary>
    private static ChatPlayer Pebble => ProjectManager.I.Chat.CurrentChannel!.Players["Pebble"];

    [Fact]
    public void A_profile_shows_parties_or_none_or_says_that_it_failed()
    {
        Play();
        Assert.Equal((true, false, 4), Open(Pebble));
        Assert.Equal("Moonlit Moor Lv 26", World.Find("UserDetail/Window/Who/Journey")!.Get<Label>()!.Text);
        Close();

        // A player whom the backend doesn't know is no failure: the page is valid and has no
        // heroes. The huge name and score also have to pass through without breaking it.
        Assert.Equal((true, false, 0), Open(new ChatPlayer { GamerName = new string('W', 10_000), Metadata = new() { ["ProgressScore"] = "99999999" } }));
        Close();

        Faults.FailNext(nameof(IBackendTables.ReadLatest), "503", "Service Temporarily Unavailable");
        Assert.Equal((false, true, 0), Open(Pebble));
        Assert.Single(TakeErrors());
        Close();

        // The page is closed before the answer comes.
        Faults.SlowNext(nameof(IBackendTables.ReadLatest), 3);
        Screens.OpenUserDetailPopup(Pebble);
        Run(0.5);
        Close();
        Run(4);
    }

    [Fact]
    public void Whoever_goes_round_in_circles_closes_each_page_once()
    {
        Play();
        // The loop closes nothing itself, so in the second round each page is asked for while it
        // may still be open from the first.
        for (int i = 0; i < 2; i++)
        {
            Screens.OpenSettingsPopup();
            Run(0.5);
            Screens.OpenAccountPopup();
            Run(0.5);
            Popup<UIAccountPopup>().OpenLeaderboard(Rankings.progressBasedLeaderboard!);
            Run(0.5);
        }
        Popup<UISettingsPopup>();
    }

    [Fact]
    public void A_page_that_fails_can_be_asked_for_again_or_left()
    {
        Play();
        // Prepares one failure and one delay. The failure leads to the question, Confirm asks the
        // backend again, and the delay keeps the load overlay up long enough to matter.
        Faults.FailNext(nameof(IBackendRankings.GetLeaderboardPage), "503", "Service Temporarily Unavailable");
        Faults.SlowNext(nameof(IBackendRankings.GetLeaderboardPage), 2);
        Rankings.progressBasedLeaderboard!.OpenPopup();
        UntilOpen<UIConfirmPopup>();
        Tap("Confirm");
        Run(0.5);
        Until(static () => !UILoadOverlay.I!.IsActive);
        var page = World.Find<UILeaderboardPopup>()!;
        // A full page has ten players: the first three stand on the stands and the other seven
        // fill the rows.
        Assert.Equal((3, 7), (Rows(page.stands!), Rows(page.topRecordsContainer!)));
        // The last page contains at least one player, and has no next page.
        Tap("Pages/Last");
        Until(() => !page.waysOn[0].IsInteractable);
        Assert.InRange(Rows(page.topRecordsContainer!), 1, 10);
        // Changing the tab from the last page must lead back to a first page, seen by the next
        // button working again and by the full 3 and 7.
        Tap("Tabs/Cave");
        Until(() => page.waysOn[0].IsInteractable);
        Assert.Equal((3, 7), (Rows(page.stands!), Rows(page.topRecordsContainer!)));

        // Counts only children that are switched on, as a list may hold hidden rows.
        static int Rows(SceneObject list) => list.Children.Count(static c => c.ActiveSelf);

        Faults.FailNext(nameof(IBackendRankings.GetLeaderboardPage), "503", "Service Temporarily Unavailable");
        Tap("Pages/Next");
        UntilOpen<UIConfirmPopup>();
        // Declining to try again closes the whole ranking and must take the load overlay with it,
        // or the game would stay covered.
        Tap("Cancel");
        Run(0.5);
        Assert.Null(World.Find<UILeaderboardPopup>());
        Assert.False(UILoadOverlay.I!.IsActive);
        TakeErrors();
    }

    [Fact]
    public void One_hostile_row_hides_no_other()
    {
        Play();
        // An answer without any content has to look like an empty ranking, not like an endless
        // wait.
        Faults.AnswerNext(nameof(IBackendRankings.GetLeaderboardPage), new { });
        Rankings.progressBasedLeaderboard!.OpenPopup();
        Run(1);
        var view = World.Find<UILeaderboardPopup>()!;
        Assert.True(World.Find("Nobody")!.IsActive);

        LeaderboardEntry Row(string index, string extra, string score = "5") => new("x", "x", score, index, "1", extra, "");
        // One row view is used for all entries in turn, so whatever a bad entry leaves behind
        // would show up in the good one at the end.
        var row = Content.Get<SceneObject>("RankingJourneyRow").Copy(view.topRecordsContainer).Get<UILeaderboardPopupListItem>()!;
        // The entries have missing parts, words in place of numbers, a negative place, a number
        // too large for 64 bits, line breaks, and thousands of separators. None of them may throw.
        LeaderboardEntry[] entries =
        [
            Row("0", ""), Row("many", "\t\t\t\t", "many"),
            Row("-5", "x\t<size=900>Bad\nname;;\tNobody;;\t99999999999999999999;x\tSystem.Chat.Empty;Nothing;<b>"),
            Row("7", new string('\t', 10_000)),
        ];
        foreach (var entry in entries) row.Initialize(entry, Rankings.progressBasedLeaderboard);
        row.Initialize(Row("7", "x\t<b>Bad;;\tBram;;\t1;1\tFirstValley.Name;Nothing;GameStage.WhisperMeadow.Name"), Rankings.progressBasedLeaderboard);
        var texts = row.Owner.AllBelow<Label>(false).Select(static l => l.Text).ToArray();
        // Index 7 is shown as place 8 and score 5 as Lv 6. Of the names offered as keys, the one
        // that belongs to a known stage is shown.
        Assert.Equal(["8", "<b>Bad", $"{Localization.Get("GameStage.WhisperMeadow.Name")} Lv 6"], texts);
    }

    [Fact]
    public void A_hundred_openings_leave_no_object_and_no_listener_behind()
    {
        Play();
        // The chat keeps its views, so it is filled before counting.
        var channel = ProjectManager.I.Chat.CurrentChannel!;
        for (int i = 0; i < 20; i++)
            ProjectManager.I.Chat.OnChatMessage(new ChatMessage { ChannelGroup = channel.ChannelGroup, ChannelName = channel.ChannelName, ChannelNumber = channel.ChannelNumber, GamerName = $"{i}" });
        // Meanwhile, the lanes fill their pools.
        for (int i = 0; i < 50; i++) Round();
        var before = (Objects: World.ObjectCount, Listeners: EventSystem.Instance.SubscriptionCount);
        for (int i = 0; i < 100; i++) Round();
        // A single object left behind per round would add 100 and exceed the margin of 60. The
        // margin of 5 does the same for listeners.
        Assert.InRange(World.ObjectCount, 0, before.Objects + 60);
        Assert.InRange(EventSystem.Instance.SubscriptionCount, 0, before.Listeners + 5);

        void Round()
        {
            ProjectManager.I.Chat.OpenChatPopup();
            Screens.OpenChatBlocksPopup();
            Screens.OpenChatReportPopup(new ChatMessage());
            Screens.OpenUserDetailPopup(Pebble);
            Rankings.progressBasedLeaderboard!.OpenPopup();
            Run(0.1);
            // Disposes just the screens opened here, as the search also finds those the game
            // itself needs.
            foreach (var screen in World.FindAll<AbstractUICanvas>())
                if (screen is UIChatDisplay or UIChatBlocksPopup or UIChatReportPopup or UIUserDetailPopup or UILeaderboardPopup) screen.Dispose();
            Run(0.1);
        }
    }

    /// <summary>
    /// Waits a second for the answer, then tells which panel is shown and how many places of the
    /// first party are filled. The page stays open, so the caller has to close it.
    /// </summary>
    private static (bool IsValid, bool IsInvalid, int Heroes) Open(ChatPlayer player)
    {
        Screens.OpenUserDetailPopup(player);
        Run(1);
        var roster = World.Find<UIUserDetailPopupRoster>()!;
        return (roster.validPanel!.ActiveSelf, roster.invalidPanel!.ActiveSelf, roster.parties[0].characterContextHolders.Count(static h => h.Definition != null));
    }

    private static void Close()
    {
        World.Find<UIUserDetailPopup>()!.OnExitClick();
        Run(0.5);
    }
}

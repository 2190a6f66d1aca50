/*
 * Moves the clock over midnights, months and years, and checks daily quests, the stamp card, a
 * seasonal quest and the shrine against it. Restart sets the time and is followed by Play, while
 * Run lets time pass within a session. Card and Visit are looked up on each use, so they can be
 * read after a Restart. ProgressLevel is the last stamped box and ConsumeLevel the last one taken,
 * both counted from 0, with -1 for none.
 */
using Scenes.Game;

namespace Tests.Quests;

/// <summary>Tests what each new day brings, and what a wrong clock must not change.</summary>
public sealed class DayTests : QuestTest
{
    /// <summary>
    /// Ends the day on which FirstDay lies: two minutes before it, the quest claimed on the first
    /// day is still complete.
    /// </summary>
    private static readonly DateTimeOffset Midnight = new(2026, 3, 3, 0, 0, 0, TimeSpan.Zero);

    private static StampAsset Card => SettingHub.I.Stamp.stamps[0];

    private static AbstractQuest Visit => Quests["DailyVisit"].Core;

    [Fact]
    public void A_new_day_begins_the_daily_quests_anew_and_stamps_the_card_once()
    {
        Play();
        Assert.Equal((1, 0, -1), (Visit.CurrentValue, Card.ProgressLevel, Card.ConsumeLevel));
        Claim();
        Restart(Midnight.AddMinutes(-2));
        Play();
        Assert.Equal((true, 0), (Visit.IsComplete, Card.ProgressLevel));
        // Three minutes carry the open session past midnight, so the new day has to begin without
        // a restart.
        Run(180);
        Assert.Equal((false, true, 1), (Visit.IsComplete, Visit.IsAchieved, Card.ProgressLevel));
        Claim();

        // Days without a visit bring no stamps: after four days the card goes from 1 to 2 only.
        Restart(Midnight.AddDays(4));
        Play();
        Assert.Equal((true, false, 2), (Visit.IsAchieved, Visit.IsComplete, Card.ProgressLevel));
        Claim();
    }

    [Theory]
    [InlineData(-5, -4)]
    [InlineData(1000, 1000)]
    [InlineData(2, -1)]
    public void A_card_with_damaged_boxes_can_be_stamped_again(int consumed, int stamped)
    {
        Play();
        // Stores levels that play can't reach: below -1, far beyond the seventh box, or more boxes
        // taken than stamped.
        Card.Module.Storage.SetItemInt(Card.ID, "c", consumed);
        Card.Module.Storage.SetItemInt(Card.ID, "p", stamped);
        Restart(Midnight.AddHours(1));
        Play();
        Claim();
        // Whatever was stored, the card starts over, so the stamp of the new day is box 0 and
        // Claim takes it.
        Assert.Equal(0, Card.ConsumeLevel);
    }

    [Fact]
    public void The_card_lies_over_no_page_at_midnight_but_waits_at_home()
    {
        Play();
        ProjectManager.I.Stamp.AutoPopup = true;
        Run(1);
        Restart(Midnight.AddMinutes(-1));
        Play();
        Claim();
        CloseRewards();
        Until(static () => World.Find<UIStampPopup>() == null);
        SettingHub.I.UI.OpenQuestDisplay();
        // Crosses the midnight that is one minute away. The stamp is given at once, and only the
        // popup waits until the quest page has closed.
        Run(120);
        Assert.Equal((1, null), (Card.ProgressLevel, World.Find<UIStampPopup>()));
        World.Find<UIQuestDisplay>()!.OnExitClick();
        Touch();
        UntilOpen<UIStampPopup>();
    }

    [Fact]
    public void A_click_that_was_meant_for_the_greeting_before_the_card_stamps_nothing()
    {
        Play();
        ProjectManager.I.Stamp.AutoPopup = true;
        UntilOpen<UIStampPopup>();
        Run(0.2);
        // Sends a press and a release to the button's place 0.2 seconds after the card has opened,
        // as a click would arrive that was aimed at the screen before. The later Tap shows that
        // the button is blocked only for a short time.
        var at = Pointer.FindPoint(World.Find("Window/Take")!)!.Value;
        foreach (var kind in new[] { InputKind.PointerDown, InputKind.PointerUp }) InputQueue.Post(new InputEvent(kind) { Position = at });
        Run(1.5);
        Assert.Equal(-1, Card.ConsumeLevel);
        Tap("Window/Take");
        Assert.Equal(0, Card.ConsumeLevel);
    }

    [Fact]
    public void After_several_nights_on_another_page_the_card_opens_once()
    {
        Play();
        ProjectManager.I.Stamp.AutoPopup = true;
        Run(2);
        Popup<UIStampPopup>().OnExitClick();
        SettingHub.I.UI.OpenQuestDisplay();
        Run(1);
        // Three stamps come while another page is open, and together they may open the card only
        // once. The single stamp at the end shows that later ones still open it.
        for (int night = 0; night < 3; night++) Card.Progress();
        World.Find<UIQuestDisplay>()!.OnExitClick();
        Touch();
        UntilOpen<UIStampPopup>();
        Popup<UIStampPopup>().OnExitClick();
        Touch();
        Run(3);
        Assert.Null(World.Find<UIStampPopup>());
        Card.Progress();
        UntilOpen<UIStampPopup>();
    }

    [Fact]
    public void After_the_months_end_the_shrine_features_the_next_hero_also_while_it_stands_open()
    {
        Restart(new DateTimeOffset(2026, 3, 31, 23, 55, 0, TimeSpan.Zero));
        Play();
        SettingHub.I.UI.OpenShrineWindow(1);
        Run(1);
        var former = Featured();
        // Ten minutes go past the end of March, which is five minutes away, while the shrine stays
        // open.
        Run(600, frame: 0.25);
        Until(() =>
        {
            // Closes the stamp card of the new day.
            if (ProjectManager.I.UI.TargetEscape is { } page and not UIShrineWindow) page.Escape();
            return Featured() != former;
        });

        // Tells one feature from the next by the moment at which its countdown ends.
        static DateTime? Featured() => World.Find<UIShrineWindowPanelPickUpController>()!.endDateText.countdown.Until;
    }

    [Fact]
    public void Heroes_cheer_below_a_list_of_which_nothing_is_left_to_do()
    {
        Play();
        SettingHub.I.UI.OpenQuestDisplay();
        Run(1);
        var list = World.Find<UIQuestDisplay>()!.list;
        // The height without the cheering heroes. The list has to shrink to make room for them and
        // return to exactly this height on the other tab.
        float room = list.scrollView.Rect.Height;
        foreach (var quest in Quests.FindAll(static q => q is { category: QuestCategory.Normal, type: QuestType.Daily })) quest.Core.Achieve();
        Run(1);
        Assert.Equal((true, false), (list.completeAllEnabledButton.ActiveSelf, list.allDone.Owner.ActiveSelf));
        Tap("List/All");
        Run(1);
        Assert.Equal((false, true, true), (list.completeAllEnabledButton.ActiveSelf, list.completeAllDisabledButton.ActiveSelf, list.allDone.Owner.ActiveSelf));
        Assert.True(list.scrollView.Rect.Height < room);
        World.Find<UIQuestDisplay>()!.OnRepeatClick();
        Assert.Equal((false, room), (list.allDone.Owner.ActiveSelf, list.scrollView.Rect.Height));
    }

    [Fact]
    public void The_button_claims_the_open_tab_alone_and_what_adverts_would_bring_only_when_no_other_reward_waits()
    {
        Play();
        ProjectManager.I.Advertisement.Storage.SetItemBool(ProjectManager.I.Advertisement.Id, "ia", true);
        Quests.Find(static q => q is { category: QuestCategory.Normal, type: QuestType.Achievement, IsClosed: false })!.Core.Achieve();
        SettingHub.I.UI.OpenQuestDisplay();
        Run(1);
        // The first tap takes the plain rewards and leaves the advert's reward. Only the second,
        // when this tab holds nothing else, brings that one too. The open tab must stay the same
        // both times.
        foreach (bool hasAdvertReward in new[] { false, true })
        {
            Tap("List/All");
            Run(3);
            CloseRewards();
            Assert.Equal((true, hasAdvertReward, QuestType.Daily), (Visit.IsComplete, Visit.IsAdvertisementComplete, World.Find<UIQuestDisplay>()!.CurrentType));
        }
        Assert.Equal((false, true), (World.Find("List/All") != null, World.Find("List/None") != null));
        // The reward in another tab is shown by that tab's mark.
        Assert.Equal((true, true), (Quests.HasAchievementAchieved, World.Find("Tabs/Growing/Mark") != null));
    }

    [Fact]
    public void A_clock_that_was_ahead_or_is_set_back_pays_nothing_twice_and_locks_nothing()
    {
        Play();
        Claim();
        // This claim is made three years ahead. Back on day 1, quest and card must still count as
        // taken, or the same day could pay again.
        Restart(FirstDay.AddYears(3));
        Play();
        Claim();
        Restart(FirstDay.AddDays(1));
        Play();
        Assert.Equal((true, 1, 1), (Visit.IsComplete, Card.ProgressLevel, Card.ConsumeLevel));
        // If the clock is still behind on the next day, the game accepts its time. From then on, each day counts.
        Restart(FirstDay.AddDays(2));
        Play();
        Restart(FirstDay.AddDays(3));
        Play();
        // Two days have passed since day 1, but the card has gained one stamp only, because day 2
        // went into accepting the clock.
        Assert.Equal((true, false, 2), (Visit.IsAchieved, Visit.IsComplete, Card.ProgressLevel));
    }

    [Fact]
    public void A_season_that_is_over_begins_no_quest_anew_unless_the_clock_had_been_ahead()
    {
        Play();
        int march = Quests["MoonGardenWins"].Core.QuestVersion;
        // Each pair gives a day counted from FirstDay and the version expected there. Day -4
        // begins nothing anew, and day 366 adds 12, one for each month. After the clock returns,
        // the higher version stays on days 2 and 3 and falls back on day 4.
        foreach (var (day, version) in new[] { (-4, march), (1, march), (366, march + 12), (2, march + 12), (3, march + 12), (4, march) })
        {
            Restart(FirstDay.AddDays(day));
            Play();
            // The day stands on both sides only so that a failure names it.
            Assert.Equal((day, version), (day, Quests["MoonGardenWins"].Core.QuestVersion));
        }
    }

    [Fact]
    public void The_last_box_brings_the_hero_and_the_next_sheet()
    {
        Play();
        Assert.DoesNotContain("Odile", CharacterFactory.Instance.Instances);
        // Nine stamps for seven boxes: progress has to stop at 6, the last box.
        for (int i = 0; i < 9; i++) Card.Progress();
        Assert.Equal((6, StampRewardState.Consumable), (Card.ProgressLevel, Card.GetState(6)));
        int gems = Gems;
        Card.Consume();
        // The sheet is already closed, so this second call must pay nothing and leave Cycle at 1.
        Card.Consume();
        Assert.Equal((gems + 150, 1, -1, -1), (Gems, Card.Cycle, Card.ProgressLevel, Card.ConsumeLevel));
        Assert.Contains("Odile", CharacterFactory.Instance.Instances);
        for (int sheet = 0; sheet < 2; sheet++)
        {
            for (int i = 0; i < 7; i++) Card.Progress();
            Card.Consume();
        }
        // Two more full sheets have been taken, and Cycle still reads 1, so it is no plain count
        // of sheets.
        Assert.Equal(1, Card.Cycle);
    }

    /// <summary>The card gives echoes, or essence if the player has more echoes than can be used.</summary>
    [Theory]
    [InlineData(0, "OdileSoul")]
    [InlineData(5000, "Essence")]
    public void The_last_box_tells_what_comes_instead_of_a_hero_whom_the_player_has(int echoes, string kind)
    {
        Play();
        GameScene.Own("Odile");
        CurrencyFactory.Instance.Instances["OdileSoul"].AddAmount(echoes);
        for (int i = 0; i < 7; i++) Card.Progress();
        Card.OpenPopup();
        Run(1);
        // Reads the promised amount from the open card, without the commas between thousands, to
        // compare it with what Consume really adds.
        int promised = int.Parse(World.Find("Day7/Hero/Second/Text")!.Get<Label>()!.Text.Replace(",", ""), CultureInfo.InvariantCulture);
        int before = Amount(kind);
        Card.Consume();
        // The card also gives 100 essence itself.
        Assert.Equal(promised, Amount(kind) - before - (kind == "Essence" ? 100 : 0));
    }

    [Fact]
    public void The_card_opens_by_itself_from_the_moment_when_cards_may()
    {
        Play();
        Assert.Null(World.Find<UIStampPopup>());
        ProjectManager.I.Stamp.AutoPopup = true;
        // Set a second time on purpose: after one exit, no second card may be waiting.
        ProjectManager.I.Stamp.AutoPopup = true;
        Run(2);
        Popup<UIStampPopup>().OnExitClick();
        Run(2);
        Assert.Null(World.Find<UIStampPopup>());
        // AutoPopup is not set again after this restart, yet the card of the new day has to open.
        Restart(FirstDay.AddDays(1));
        Play();
        UntilOpen<UIStampPopup>();
    }

    [Theory]
    [InlineData("LamplighterCard", true, "")]
    [InlineData("Nobody", false, "Error: [StampModule.DeepLinkRequestedEvent] stamp not found. (Nobody)")]
    [InlineData(null, false, "Error: [StampModule.DeepLinkRequestedEvent] stamp id not found;")]
    public void A_link_opens_a_card(string? id, bool opens, string error)
    {
        Play();
        var queries = new Dictionary<string, string> { ["Stamp"] = "" };
        if (id != null) queries.Add("StampId", id);
        Tell(new DeepLinkRequestedEvent("OpenPopup", queries));
        Run(0.3);
        // The errors are joined into one string, so an additional error fails the case just as a
        // missing one does.
        Assert.Equal((opens, error), (World.Find<UIStampPopup>() != null, string.Concat(TakeErrors())));
    }

    /// <summary>Takes all waiting rewards, with a second tap on each button.</summary>
    private static void Claim()
    {
        // Needs a waiting reward, since the first round must raise the gems. The second must not
        // change them, so each test that claims also checks against double payment.
        int before = Gems;
        Take();
        int after = Gems;
        Assert.True(after > before);
        Take();
        Assert.Equal(after, Gems);
        Run(0.5);

        static void Take()
        {
            Visit.Complete();
            // Something waits only while the taken box is behind the stamped one, such as 0
            // against 1.
            if (Card.ConsumeLevel < Card.ProgressLevel) Card.Consume();
        }
    }
}

/*
 * Drives quests in the running game: the tests send events through PingSystem or set progress
 * directly, then read the counters, settle rewards or look at the quest page. Quests made with
 * Begin share one id and therefore their stored progress, so a test that begins several in a row
 * has to reckon with the former counts, call Reset or use another version. Time passes only
 * through Run, and what stands between two calls without it happens at the same moment. Several
 * tests rely on that to act before a save or an advert has ended.
 */
using Scenes.Game;

namespace Tests.Quests;

public sealed class QuestTests : QuestTest
{
    /// <summary>
    /// xUnit creates a new instance for each test, so every test body starts with the game in play
    /// and its quests loaded.
    /// </summary>
    public QuestTests() => Play();

    /// <summary>
    /// Follows a repeat quest and then a daily one with the same goal of 10, to show where they
    /// differ: the repeat quest pays for each full goal and keeps the rest, while the daily one
    /// pays once and stays complete until Reset.
    /// </summary>
    [Fact]
    public void Each_type_pays_for_what_was_done_and_goes_on_in_its_own_way()
    {
        var completed = Hear<QuestComplete>();
        var repeat = Begin(new LevelUpQuestAsset { type = QuestType.Repeat, max = 10 }, 20);
        Tell(new CharacterLevelChangedEvent("Bram", 0, 9));
        Assert.False(repeat.TrySettle(out _));
        Tell(new CharacterLevelChangedEvent("Bram", 0, 26));
        // A loss of levels must not count. If it did, the total would be 32 instead of 35, and 2
        // would be left over below instead of 5.
        Tell(new CharacterLevelChangedEvent("Bram", 0, -3));
        Assert.True(repeat.TrySettle(out var reward));
        // 9 + 26 = 35 levels contain the goal of 10 three times: 3 * 20 = 60 is paid, 5 levels
        // remain and the next goal isn't reached yet.
        Assert.Equal((60, 5, 3, false), (reward!.amount, repeat.Core.CurrentValue, repeat.Core.CompleteCount, repeat.IsAchieved));
        repeat.Deinitialize();

        var daily = Begin(new LevelUpQuestAsset { type = QuestType.Daily, max = 10 });
        // A quest continues with the progress of an earlier one that had the same id.
        Tell(new CharacterLevelChangedEvent("Bram", 0, 99));
        // The 99 levels would fill the goal of 10 many times over, yet a daily quest promises its
        // reward of 10 just once.
        Assert.Equal(10, Assert.IsAssignableFrom<IProperty>(daily.Context!["TotalRewardAmount"]).Value);
        Assert.True(daily.TrySettle(out reward));
        Assert.Equal(10, reward!.amount);
        Tell(new CharacterLevelChangedEvent("Bram", 0, 9));
        // The value is held at the goal of 10, and the nine new levels neither raise it nor allow
        // a second settlement.
        Assert.Equal((10, true, false), (daily.Core.CurrentValue, daily.IsComplete, daily.TrySettle(out _)));
        daily.Reset();
        // Reset clears the progress and the completion but not the count, which holds 3 from the
        // repeat quest and 1 from the daily one.
        Assert.Equal((0, false, 4), (daily.Core.CurrentValue, daily.IsComplete, daily.Core.CompleteCount));
        daily.Deinitialize();
        // One event belongs to one settlement, not to one goal: the repeat quest settled three
        // goals at once and still told it once.
        Assert.Equal(2, completed.Count);
    }

    /// <summary>
    /// Goals of this type are thresholds on a running total, so settling takes nothing away from
    /// the value. The second half drives the total beyond the range of int, where the quest has to
    /// start over instead of overflowing.
    /// </summary>
    [Fact]
    public void An_endless_achievement_pays_for_every_goal_passed_and_begins_anew_after_the_highest_one()
    {
        var quest = Begin(new LevelUpAccumulateQuestAsset { initMax = 10, incrementMax = 5 }, 30);
        Tell(new CharacterLevelChangedEvent("Bram", 0, 27));
        // The goals are 10, 15, 20, 25 and 30. A total of 27 has passed four of them, which makes
        // 4 * 30 = 120 and leaves 30 as the next goal.
        Assert.Equal(4, quest.Core.CompleteEstimate);
        Assert.True(quest.TrySettle(out var reward));
        Assert.Equal((120, 27, 30, false), (reward!.amount, quest.Core.CurrentValue, quest.Core.MaxValue, quest.IsAchieved));

        // The first of these events already takes the total to 27 + 2147483637, which is 17 more
        // than an int can hold.
        for (int i = 0; i < 3; i++) Tell(new CharacterLevelChangedEvent("Bram", 0, int.MaxValue - 10));
        Assert.True(quest.TrySettle(out reward));
        // Some 429 million goals at 30 gems each exceed int as well, so the reward is held at
        // int.MaxValue. The value and the goal return to their beginnings, 0 and 10.
        Assert.Equal((int.MaxValue, 0, 10, false), (reward!.amount, quest.Core.CurrentValue, quest.Core.MaxValue, quest.IsAchieved));
        Tell(new CharacterLevelChangedEvent("Bram", 0, 10));
        Assert.True(quest.IsAchieved);
    }

    /// <summary>There are eight common heroes. Otherwise, home would lead to this quest for ever, because it is nearly done.</summary>
    [Fact]
    public void A_quest_for_more_heroes_than_there_are_is_closed()
    {
        var hero = GameScene.Own("Wren", 0, 4);
        var quest = Begin(new GradeAchieveAccumulateQuestAsset { tier = hero.Tier!, grade = 5, initMax = 8, incrementMax = 2 });
        // The quest must be open before the grade changes. Otherwise, the check below would also
        // pass for a quest that was closed from the start.
        Assert.False(quest.IsClosed);
        hero.SetGrade(6);
        Assert.Equal((true, "Quests.NoneLeft"), (quest.IsClosed, quest.ClosedKey));
        quest.Deinitialize();
    }

    /// <summary>The page of the quests closes, so that it doesn't cover the map.</summary>
    [Fact]
    public void A_click_on_a_quest_leads_to_its_place_on_the_map()
    {
        ProjectManager.I.UI.SetUnlock(UILockType.Mine, true);
        SettingHub.I.UI.OpenQuestDisplay();
        Run(1);
        Click("DailyMine");
        Assert.Equal((true, false), (UIWorldWindow.I is { IsActive: true }, World.Find<UIQuestDisplay>() is { IsActive: true }));

        // If the player has missed the button of his reward, the page stays open.
        Quests["DailyMine"].Core.Achieve();
        SettingHub.I.UI.OpenQuestDisplay();
        Run(1);
        Click("DailyMine");
        Assert.True(World.Find<UIQuestDisplay>() is { IsActive: true });

        // Calls ShowWay on the quest's row directly, without a pointer, and lets two seconds pass
        // for the windows to change. Single fails the test if the page has no row for the quest or
        // more than one.
        static void Click(string quest)
        {
            World.FindAll<UIQuestDisplayItem>().Single(i => i.contextHolder!.Context?.ID == quest).ShowWay();
            Run(2);
        }
    }

    [Fact]
    public void Who_has_claimed_gems_can_go_home_while_they_are_being_saved()
    {
        Quests["DailyFoes"].Core.Achieve();
        SettingHub.I.UI.OpenQuestDisplay();
        Run(1);
        World.Find<UIQuestDisplay>()!.CompleteAll();
        // No Run stands between the claim and the tap, so the save that the claim has begun can't
        // have ended yet. The page must be left in spite of it.
        Assert.True(Pointer.Tap(World.Find("Buttons/Tours")!));
        Run(1);
        Assert.Null(World.Find<UIQuestDisplay>());
    }

    /// <summary>
    /// Two parties want the screen covered here: the save that Complete starts and the request sent
    /// right after it. Two seconds later, the cover must still be there for the request.
    /// </summary>
    [Fact]
    public void The_end_of_a_save_uncovers_nothing_that_somebody_else_has_covered()
    {
        Quests["DailyFoes"].Core.Achieve();
        Quests["DailyFoes"].Core.Complete();
        PingSystem.Ping(null, new UILoadActivateRequest(0));
        Run(2);
        Assert.True(UILoadOverlay.I!.IsActive);
    }

    [Fact]
    public void What_an_advert_still_pays_for_stands_first_and_what_was_watched_sinks()
    {
        Quests["DailyFoes"].Core.Achieve();
        SettingHub.I.UI.OpenQuestDisplay();
        Run(2);
        var list = World.Find<UIQuestDisplay>()!.list;
        var (first, second) = (list[0], list[1]);
        // Which of the two comes first is left open. The ids are therefore sorted before they are
        // compared, and the steps below use first and second instead of names.
        Assert.Equal(["DailyFoes", "DailyVisit"], new[] { first.ID, second.ID }.Order());
        first.Complete();
        first.CompleteAdvertisement();
        // Leaves time for the advert to end and for the list to be sorted again. The quest whose
        // advert is still to come then moves up to the first place.
        Run(15);
        Assert.Equal((true, second), (first.IsAdvertisementComplete, list[0]));
    }

    [Fact]
    public void Without_adverts_their_rewards_are_marked_like_others_and_claimed_afterwards()
    {
        var adverts = ProjectManager.I.Advertisement;
        // With this flag in the store, CompleteAll can also claim the rewards that otherwise need
        // an advert.
        adverts.Storage.SetItemBool(adverts.Id, "ia", true);
        Quests["DailyFoes"].Core.Achieve();
        SettingHub.I.UI.OpenQuestDisplay();
        Run(2);
        var display = World.Find<UIQuestDisplay>()!;
        var daily = display.marks[0];
        var marks = new List<string>();
        for (int i = 0; i < 3; i++)
        {
            // A hidden mark is noted as an empty text, whatever its label still holds.
            marks.Add(daily.Owner.Parent!.ActiveSelf ? daily.Text : "");
            display.CompleteAll();
            Run(15);
        }
        // The first round shows the ordinary rewards of DailyVisit and DailyFoes, the second one
        // the advert rewards of the same two quests. After that, nothing is left and the mark is
        // hidden.
        Assert.Equal(["2", "2", ""], marks);
    }

    [Fact]
    public void The_list_begins_at_the_top_again_when_a_reward_can_be_claimed()
    {
        SettingHub.I.UI.OpenQuestDisplay();
        Run(1);
        World.Find<UIQuestDisplay>()!.OnAchievementClick();
        Run(0.5);
        var list = World.Find<UIQuestDisplay>()!.list;
        // Scrolls to the last achievement, whose index is one less than their count, so that the
        // first row is out of sight before the reward comes.
        list.scrollView.Move(StellanManager.I.Quest.FindAll(static q => q is { category: QuestCategory.Normal, type: QuestType.Achievement }).Count - 1);
        Run(0.2);
        Assert.False(IsFirstSeen());
        Quests["GrowSummons"].Core.Achieve();
        Run(0.2);
        Assert.Equal((true, "GrowSummons"), (IsFirstSeen(), list[0].ID));

        // Looks for a row that shows the entry with index 0 and has its centre inside the
        // viewport. A row that only peeks in at the edge doesn't count as seen.
        bool IsFirstSeen() => World.FindAll<UIQuestDisplayItem>().Exists(r => r.contentIndex == 0 && list.scrollView.scrollRect!.Viewport.WorldRect.Contains(((RectShape)r.Transform).WorldRect.Centre));
    }

    /// <summary>
    /// Both quests are achieved beforehand, so the daily one proves that the event of the new
    /// season leaves it alone.
    /// </summary>
    [Fact]
    public void A_new_season_begins_only_the_arenas_quests_anew()
    {
        var (duels, daily) = (Quests["ArenaDuels"], Quests["DailyFoes"]);
        duels.Core.Achieve();
        daily.Core.Achieve();
        Tell(new ArenaSeasonResetEvent());
        Assert.Equal((false, true), (duels.IsAchieved, daily.IsAchieved));
    }

    /// <summary>
    /// Gives each type of quest deeds that count and, for many, similar ones that must not. Only
    /// the final value is compared, so a wrongly counted deed shows up as a sum that is too high.
    /// </summary>
    [Fact]
    public void Deeds_count_where_they_are_meant()
    {
        var ore = CurrencyFactory.Instance.Definitions["Ore"];
        string weapon = ItemFactory.Instance.Definitions.Values.First(static i => i.category == ItemCategory.Weapon).Id;
        string armour = ItemFactory.Instance.Definitions.Values.First(static i => i.category == ItemCategory.Armor).Id;
        CurrencyAmountChangedEvent Change(string id, int change) => new(id, change, change, 0, "", "", "");

        Check(new MonsterKillQuestAsset(), 2, static () => Tell(new PlayerCharacterKillEvent(null!), 2));
        Check(new SummonQuestAsset(), 2, static () => Tell(new CharacterSummonedEvent("Bram", 0, 1), 2));
        Check(new SummonGradeQuestAsset { grade = 1 }, 1, static () => Tell(new CharacterSummonedEvent("Bram", 0, 1)), static () => Tell(new CharacterSummonedEvent("Bram", 0, 0)));
        Check(new UpgradeQuestAsset { upgradeType = CharacterUpgradeType.LimitLevel }, 1,
            static () => Tell(new CharacterLimitLevelUpEvent("Bram", 1, 1)), static () => Tell(new CharacterUpgradeEvent("Bram", 1)));
        // One event that brings two element levels counts as one upgrade, and an event with a
        // negative change doesn't count.
        Check(new UpgradeQuestAsset { upgradeType = CharacterUpgradeType.ElementLevel }, 1,
            static () => Tell(new CharacterElementLevelUpEvent("Bram", 2, 2)), static () => Tell(new CharacterElementLevelUpEvent("Bram", 0, -2)));
        // Both events carry the id of a weapon. The category in the event decides, not the one of
        // the item, and the levels are added up: 4, not 1.
        Check(new ItemLevelUpQuestAsset { itemCategory = ItemCategory.Armor }, 4,
            () => Tell(new ItemLevelUpEvent("Bram", ItemCategory.Armor, weapon, 4, 4)), () => Tell(new ItemLevelUpEvent("Bram", ItemCategory.Weapon, weapon, 4, 4)));
        // This event carries no category, so the quest has to find it through the item's id. That
        // is why a real weapon and a real piece of armour are needed.
        Check(new ItemSummonQuestAsset { itemCategory = ItemCategory.Weapon }, 1, () => Tell(new ItemSummonedEvent(weapon, 0, 0)), () => Tell(new ItemSummonedEvent(armour, 0, 0)));
        Check(new ItemSummonGradeQuestAsset { itemCategory = ItemCategory.Weapon, grade = 2 }, 1, () => Tell(new ItemSummonedEvent(weapon, 0, 2)), () => Tell(new ItemSummonedEvent(weapon, 0, 1)));
        Check(new ItemUpgradeQuestAsset { upgradeType = ItemUpgradeType.Option }, 1, () => Tell(new ItemOptionChangedEvent(weapon)), () => Tell(new ItemUpgradeEvent(weapon, 1)));
        // Spending 30 ore counts as 30. Neither the ore gained nor the gems spent may change that.
        Check(new CurrencyConsumedTotalQuestAsset { currency = ore }, 30, () => Tell(Change("Ore", -30)), () => Tell(Change("Ore", 20)), () => Tell(Change("Gem", -20)));
        Check(new CurrencyGainedTotalQuestAsset { currency = ore }, 20, () => Tell(Change("Ore", 20)), () => Tell(Change("Ore", -30)));
        Check(new SectorClearQuestAsset { gameStage = GameStageFactory.Instance.Definitions["MineStage"], count = 100 }, 3,
            static () => Tell(new GameStageClearCountAddedEvent("MineStage", 3, 3, 3)), static () => Tell(new GameStageClearCountAddedEvent("HallStage", 1, 1, 1)));
        Check(new ArenaVictoryQuestAsset(), 1, static () => Tell(new ArenaSessionVictoryEvent()), static () => Tell(new ArenaSessionEnterEvent()));

        static void Check(AbstractQuestAsset asset, int expected, params Action[] deeds)
        {
            // A goal of 100 lies far above the expected values, so that reaching it can't hide a
            // deed that was counted too often.
            if (asset is AbstractCountQuestAsset count) count.max = 100;
            var quest = Begin(asset);
            // The quests of the former checks had the same id, and their progress would otherwise
            // be added to this one.
            quest.Reset();
            foreach (var deed in deeds) deed();
            // The message names the type of the quest, because a bare failure wouldn't tell which
            // of the many checks it was.
            Assert.True(expected == quest.Core.CurrentValue, $"{asset.GetType().Name}: {quest.Core.CurrentValue}");
            quest.Deinitialize();
        }
    }

    [Fact]
    public void Progress_outlives_the_run_and_a_new_version_begins_anew()
    {
        Begin(new MonsterKillQuestAsset { max = 5 });
        Tell(new PlayerCharacterKillEvent(null!), 6);
        Restart(FirstDay);
        Play();
        var quest = Begin(new MonsterKillQuestAsset { max = 5 });
        // The sixth kill is kept although the goal is 5, and the stored progress is found through
        // the id alone.
        Assert.Equal((6, true), (quest.Core.CurrentValue, quest.IsAchieved));
        quest.Deinitialize();
        // The title data has no entry for this version.
        quest = Begin(new MonsterKillQuestAsset { max = 5, version = "Nobody" });
        Assert.True(quest.IsAchieved);
        Assert.True(quest.TrySettle(out _));
        quest.Deinitialize();
        quest = Begin(new MonsterKillQuestAsset { max = 5, version = "3" });
        // Unlike the version above, this one makes the quest begin anew. Only CompleteCount
        // survives, with the one settlement from before.
        Assert.Equal((0, false, 1), (quest.Core.CurrentValue, quest.IsComplete, quest.Core.CompleteCount));
    }

    [Fact]
    public void One_who_has_won_a_level_before_the_quest_came_has_won_it()
    {
        var stage = GameStageFactory.Instance.Instances["WhisperMeadow"];
        stage.SetLevelCleared(4, true);
        var won = Begin(new GameStageClearQuestAsset { gameStage = stage.Definition, level = 4 });
        Assert.True(won.IsAchieved);
        won.Deinitialize();
        // The won quest had the same id, so this one gets a version of its own, lest it begin with
        // the other's achievement.
        var next = Begin(new GameStageClearQuestAsset { gameStage = stage.Definition, level = 5, version = "1" });
        Assert.False(next.IsAchieved);
        stage.SetLevelCleared(5, true);
        Assert.True(next.IsAchieved);
    }

    /// <summary>Nothing else could name it, because such a quest has no bar.</summary>
    [Fact]
    public void A_quest_for_a_later_level_names_it()
    {
        var later = StellanManager.I.eventCollections.questData.Values.SelectMany(static c => c.questAssets).OfType<GameStageClearQuestAsset>().Where(static q => q.level > 0).ToArray();
        // Assert.All passes on an empty list, so without this line the test would prove nothing if
        // no such quest existed.
        Assert.NotEmpty(later);
        // Levels are counted from zero in the asset and from one in the text: a quest with level 4
        // must say "level 5".
        Assert.All(later, static q => Assert.Contains($"level {q.level + 1}", Localization.Get(q.titleKey), StringComparison.Ordinal));
    }

    [Fact]
    public void All_rewards_of_a_tab_come_at_once_and_only_once()
    {
        foreach (string id in new[] { "DailyFoes", "DailyLevels" }) Quests[id].Core.Achieve();
        Run(0.2);
        Assert.True(Quests.Context["HasDailyAchieved"] is IProperty { Value: true });
        int gems = Gems;
        Quests.CompleteQuests(QuestCategory.Normal, QuestType.Daily);
        // The second call follows at once, before time has passed for a save, and must not pay the
        // same rewards again.
        Quests.CompleteQuests(QuestCategory.Normal, QuestType.Daily);
        // The visit of the day counts, too.
        Assert.Equal(gems + Rewards("DailyVisit", "DailyFoes", "DailyLevels"), Gems);
        Run(0.2);
        Assert.False(Quests.HasDailyAchieved);
    }

    [Fact]
    public void A_lane_is_measured_when_its_levels_stand_still()
    {
        var lane = GameSlotFactory.Instance.Instances["Lane0"];
        lane.SetCharacter(1, GameScene.Own("Wren", 4));
        var quest = Begin(new SlotLevelAccumulateQuestAsset { targetSlot = lane.Definition, initLevel = 9, incrementLevel = 5 });
        Run(0.1);
        // Wren's level of 4 yields a value of 6, so the lane has 2 on top of his level. With level
        // 20, it must therefore come to 22.
        Assert.Equal((6, false), (quest.Core.CurrentValue, quest.IsAchieved));
        GameScene.Own("Wren").SetLevel(20);
        // Right after the change the old value still stands. It is measured anew only when the
        // levels have been left alone for a moment.
        Assert.Equal(6, quest.Core.CurrentValue);
        Run(0.3);
        // The goals are 9, 14, 19 and 24, and 22 has passed three of them.
        Assert.Equal((22, true, 3), (quest.Core.CurrentValue, quest.IsAchieved, quest.Core.CompleteEstimate));
        quest.Deinitialize();
    }

    /// <summary>
    /// Switches to the other event and back. The quests of the first event have to vanish and
    /// return with their progress, while quests outside both events go on untouched.
    /// </summary>
    [Fact]
    public void Another_event_brings_its_own_quests()
    {
        var begun = Hear<QuestInitialize>();
        int running = ProjectManager.I.Dimension.ActiveEventIndex;
        var (here, there) = running == 10000 ? ("LanternFair", "FrostFair") : ("FrostFair", "LanternFair");
        Quests[here + "Foes"].Core.Achieve();
        Run(0.1);
        Assert.True(Quests.HasEventAchieved);
        ProjectManager.I.Dimension.SetDimensionOverride(running == 10000 ? 10100 : 10000);
        Assert.Equal((false, true), (Quests.TryGetValue(here + "Foes", out _), Quests.TryGetValue(there + "Foes", out _)));
        Assert.Equal((true, false), (Quests.TryGetValue("MoonGardenFoes", out _), Quests.HasEventAchieved));
        // Lifts the override, so that the event that was running at the beginning is active again.
        ProjectManager.I.Dimension.SetDimensionOverride(-1);
        Assert.True(Quests[here + "Foes"].IsAchieved);
        // No other quest has been restarted.
        Assert.All(begun, q => Assert.True(q.questId.StartsWith(here, StringComparison.Ordinal) || q.questId.StartsWith(there, StringComparison.Ordinal)));
    }

    [Fact]
    public void Who_has_bought_the_adverts_away_claims_their_rewards_after_the_others()
    {
        var adverts = ProjectManager.I.Advertisement;
        adverts.Storage.SetItemBool(adverts.Id, "ia", true);
        Quests["DailyFoes"].Core.Achieve();
        int gems = Gems;
        var taken = new List<int>();
        for (int i = 0; i < 3; i++)
        {
            Quests.CompleteQuests(QuestCategory.Normal, QuestType.Daily);
            // Notes the total since the start and not the gain of the round, so two equal numbers
            // in a row mean that the last round paid nothing.
            taken.Add(Gems - gems);
        }
        // First, the two ordinary rewards are claimed, and then one of the two for adverts. The other one is a ticket.
        int paid = Rewards("DailyVisit", "DailyFoes"), all = paid + Quests["DailyFoes"].Core.AdvertisementRewardAmount;
        Assert.Equal([paid, all, all], taken);
    }

    /// <summary>An advert that runs at midnight pays for the former day, so that the new day's advert is still to come.</summary>
    [Fact]
    public void An_advert_pays_once_even_if_the_quest_has_begun_anew()
    {
        var visit = Quests["DailyVisit"];
        var tickets = CurrencyFactory.Instance.Instances["SummonTicket"];
        int before = tickets.Amount;
        visit.Complete();
        visit.CompleteAdvertisement();
        // The advert is asked for again while it runs and once more after it has ended. Together,
        // the three calls may yield one ticket only.
        visit.CompleteAdvertisement();
        Run(12);
        visit.CompleteAdvertisement();
        Run(12);
        Assert.Equal((before + 1, true), (tickets.Amount, visit.IsAdvertisementComplete));

        var summons = Quests["DailySummons"];
        summons.Core.Achieve();
        summons.Complete();
        summons.CompleteAdvertisement();
        Run(2);
        // After two seconds the advert is still running, so its reward arrives after the reset. It
        // must be paid, but without marking the new day's advert as watched.
        summons.Reset();
        int reward = Amount(summons.AdvertisementRewardID!);
        Run(12);
        Assert.Equal((reward + summons.AdvertisementRewardAmount, false), (Amount(summons.AdvertisementRewardID!), summons.IsAdvertisementComplete));
    }

    [Fact]
    public void An_old_account_claims_all_at_once()
    {
        var data = Quests.BackendData!;
        data.SetItemInt("RepeatFoes", "CurrentValue", 100_000_000);
        data.SetItemBool("RepeatFoes", "IsAchieved", true);
        data.SetItemInt("GrowGold", "CurrentValue", 2_000_000_000);
        data.SetItemBool("GrowGold", "IsAchieved", true);
        // Entries like these can't be read as times. The game has to start in spite of them, and
        // DailyVisit has to pay as usual.
        data.SetItemString("DailyVisit", "Data", "the day after");
        data.SetItemString("Buff", "GoldDateTime", "soon");
        data.SetItemString("LamplighterCard", "d", "-1");
        Restart(FirstDay.AddDays(1));
        Play();
        int gems = Gems;
        foreach (var type in new[] { QuestType.Daily, QuestType.Repeat, QuestType.Achievement }) Quests.CompleteQuests(QuestCategory.Normal, type);
        // A single call settles everything that has piled up: RepeatFoes pays 50,000 times and
        // GrowGold four times.
        Assert.Equal(Rewards("DailyVisit") + 50_000 * Rewards("RepeatFoes") + 4 * Rewards("GrowGold"), Gems - gems);
    }

    [Fact]
    public void A_quest_with_damaged_counts_begins_anew_and_keeps_no_other_one_away()
    {
        // Taken before the damage, because a quest that failed to load would make the count
        // smaller.
        int count = Quests.Count;
        Quests.BackendData!.SetItemInt("GrowEssence", "CompleteCount", -5);
        Quests.BackendData.SetItemInt("DailyFoes", "CurrentValue", int.MinValue);
        Restart(FirstDay.AddMinutes(1));
        Play();
        Assert.Equal((count, 0, 0), (Quests.Count, Quests["GrowEssence"].Core.CompleteCount, Quests["DailyFoes"].Core.CurrentValue));
    }

    /// <summary>
    /// The cases cover two older forms of a save: a short key under the plain id, and the present
    /// key under an id with a prefix.
    /// </summary>
    [Theory]
    [InlineData("GrowEssence", "cv")]
    [InlineData("Quest.GrowEssence", "CurrentValue")]
    public void What_older_saves_hold_is_found(string item, string key)
    {
        var data = Quests.BackendData!;
        // Without the present entry, the value of 7 can only come from the older one.
        data.RemoveItem("GrowEssence");
        data.SetItemInt(item, key, 7);
        string[] others = ["Product.DailyGems", "Offer.Host", "Stamp.LamplighterCard"];
        foreach (string other in others)
        {
            data.RemoveItem(other.Split('.')[1]);
            data.SetItemInt(other, "Mark", 1);
        }
        Restart(FirstDay.AddDays(1));
        Play();
        data = Quests.BackendData!;
        Assert.Equal(7, Quests["GrowEssence"].Core.CurrentValue);
        // Product.DailyGems, for example, must be gone, and its mark must now be found under
        // DailyGems. The default of 0 makes a lost mark fail.
        Assert.All(others, other => Assert.Equal((false, 1), (data.HasItem(other), data.GetItemInt(other.Split('.')[1], "Mark", 0))));
    }

    [Fact]
    public void A_kill_makes_no_garbage_while_nobody_looks()
    {
        // Guards the meaning of the measurement: with only a few quests, an event without garbage
        // would prove little.
        Assert.InRange(Quests.Count, 100, 200);
        var kill = new PlayerCharacterKillEvent(null!);
        // The first hundred events are a warm-up, so that one-time allocations, such as those of
        // first calls, fall outside the measurement. The event itself is created beforehand for
        // the same reason.
        Tell(kill, 100);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Tell(kill, 100);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }
}

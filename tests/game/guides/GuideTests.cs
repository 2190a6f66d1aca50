using Scenes.Game;
using Tests.Start;

namespace Tests.Guides;

/// <summary>The chain of goals in the real game, from the first words on.</summary>
public sealed class GuideTests : GameTest
{
    protected override bool HasGoals => true;

    private static ProjectManager.GuideModule Module => ProjectManager.I.Guide;

    private static GuideAssetInstance Goal => Module.Current!;

    private static UserData Saved => Module.ActiveBackendData!;

    [Fact]
    public void The_goal_for_elements_opens_on_whoever_can_rise_now_fighters_first_or_else_on_the_fighter_who_lacks_least()
    {
        Play();
        foreach (var type in Enum.GetValues<UILockType>()) ProjectManager.I.UI.SetUnlock(type, true);
        foreach (string id in new[] { "Briar", "Odile", "Rook" }) GameScene.Own(id);
        for (int i = 0; i < 3; i++) GameScene.Own("Odile").AddElementLevelUpTryCount();
        GameScene.Send("Lane0", "WhisperMeadow", 3, "Odile", "Rook");
        Module.GoTo(SettingHub.I.Guide["BrightColours"]);
        foreach (var (earth, others, hero) in new[] { (100, 100, "Rook"), (100, 0, "Briar"), (0, 0, "Rook") })
        {
            foreach (var shard in CurrencyFactory.Instance.Instances.Values.Where(static c => c.Id.EndsWith("Shard", StringComparison.Ordinal)))
                shard.SetAmount(shard.Id == "EarthShard" ? earth : others);
            Goal.Navigate();
            Run(1);
            Assert.Equal(hero, UICharacterUpgradeDisplay.I!.Character?.Id);
        }
    }

    [Fact]
    public void An_element_whose_levels_are_taken_back_has_not_been_raised()
    {
        Play();
        var hero = GameScene.Own("Odile");
        hero.SetElementLevel(2);
        Module.GoTo(SettingHub.I.Guide["OwnElement"]);
        hero.SetElementLevel(0);
        Assert.False(Goal.IsAchieved);
        hero.ElementLevelUp();
        Assert.True(Goal.IsAchieved);
    }

    /// <summary>Sigils are missing for the heroes who fight, and no other hero has reached a limit.</summary>
    [Fact]
    public void The_goal_for_limits_leads_to_whoever_takes_the_fewest_sigils_and_marks_all_who_can_rise()
    {
        Play();
        foreach (var type in Enum.GetValues<UILockType>()) ProjectManager.I.UI.SetUnlock(type, true);
        foreach (string id in new[] { "Lirael", "Briar", "Odile" }) GameScene.Own(id, 1, 3);
        GameScene.Own("Lirael").SetLimitLevel(1);
        foreach (var sigil in CurrencyFactory.Instance.Instances.Values.Where(static c => c.Id.EndsWith("Sigil", StringComparison.Ordinal))) sigil.SetAmount(sigil.Id == "ElfSigil" ? 100 : 0);
        Module.GoTo(SettingHub.I.Guide["WrensTurn"]);
        Goal.Navigate();
        Run(1);
        Assert.Equal("Briar", UICharacterUpgradeDisplay.I!.Character?.Id);
        var cells = World.FindAll<UICharacterUpgradeDisplayGroupItem>().Where(static c => c.contextHolder.Character != null);
        Assert.Equal(["Briar", "Lirael"], cells.Where(static c => c.due.ActiveSelf).Select(static c => c.contextHolder.Character!.Id).Order(StringComparer.Ordinal));

        // A limit that is reached helps at once.
        GameScene.Own("Lirael").SetLevel(CharacterLevelUpTools.LevelMost(GameScene.Own("Lirael")));
        Goal.Navigate();
        Run(1);
        Assert.Equal("Lirael", UICharacterUpgradeDisplay.I!.Character?.Id);
    }

    /// <summary>The fighter's armour is nearly at its limit, where levels are dear. The cheapest armour belongs to a hero whom the player doesn't have.</summary>
    [Fact]
    public void The_goal_for_armour_opens_where_a_level_costs_least_and_only_shows_what_lacks_if_none_can_be_paid()
    {
        Play();
        foreach (var type in Enum.GetValues<UILockType>()) ProjectManager.I.UI.SetUnlock(type, true);
        foreach (string id in new[] { "Briar", "Odile" }) GameScene.Own(id);
        GameScene.Send("Lane0", "WhisperMeadow", 3, "Briar");
        var dear = Make("LeafCrown");
        dear.SetLevel(ItemLevelUpTools.LevelMost(dear) - 1);
        Make("BridgeMail").SetLevel(1);
        Make("SpottedScarf");
        Hold("ArmorParts", 1000);
        Module.GoTo(SettingHub.I.Guide["TwoCoats"]);
        foreach (int ore in new[] { ItemLevelUpTools.GetStaticLevelUpCost(dear) - 1, 0 })
        {
            Hold("Ore", ore);
            Goal.Navigate();
            Run(1);
            Assert.Equal(("Odile", ore == 0), (Popup<UIItemDetailPopup>().Registry.definition?.Id, World.Find<UICurrencyDetailPopup>() != null));
            Popup<UIItemDetailPopup>().OnExitClick();
            Run(1);
        }

        static Item Make(string id)
        {
            ItemFactory.Instance.CreateInstance(ItemFactory.Instance.Definitions[id].CreateSaveData(0, 0), out var item);
            return item!;
        }
    }

    [Fact]
    public void A_new_player_is_spoken_to_shown_the_reward_and_led_on()
    {
        Play();
        Assert.Equal(("Awakening", 0, false), (Goal.AssetID, Goal.Index, (bool)((IProperty)Module.Context["IsAchievable"]!).Value!));
        Assert.False(ProjectManager.I.UI.IsShrineUnlocked);
        UntilOpen<UIDialogueOverlay>();
        int gold = Amount("Gold");
        Read();
        UntilPointed();
        Assert.True(Goal.IsAchieved);
        // The player can leave the reward for later.
        Tap("Buttons/Manager");
        Run(0.5);
        Assert.NotNull(World.Find("GoalMark/Mark"));
        Tap("Buttons/Tours");
        UntilPointed();
        // Two quick taps count as one.
        Pointer.Tap(World.Find("Touch")!);
        Pointer.Tap(World.Find("Touch")!);
        Until(static () => Goal.AssetID == "SteadyHands");
        Run(0.5);
        Assert.InRange(Amount("Gold"), gold + 50, gold + 99);
        Assert.Equal((1, "SteadyHands"), (Module.Data!.Index, Module.Data.CurrentAssetID));
        CloseRewards();
        UntilOpen<UIDialogueOverlay>();
        Read();
        UntilPointed();
        Keyboard.GoBack();
        Assert.Null(Pointer.FindPoint(World.Find("Buttons/Manager")!));
        while (Goal.AssetID == "SteadyHands") Finish();
        Assert.True(ProjectManager.I.UI.IsShrineUnlocked);

        static void UntilPointed() => Until(static () => World.Find<UIGuideOverlay>() is { IsClosing: false } && World.Find("Touch") is { } touch && Pointer.FindPoint(touch) != null);
    }

    [Fact]
    public void The_reward_that_waits_at_home_is_taken_from_any_page()
    {
        Play();
        Jump("FiftyGuests");
        Goal.Achieve();
        Tap("Buttons/Manager");
        Run(1);
        Tap("GoalMark/Mark");
        Run(1);
        Assert.NotEqual("FiftyGuests", Goal.AssetID);
        Assert.NotNull(World.Find<UIToursWindow>());
    }

    /// <summary>The player knows the map, and other things are waiting there, too.</summary>
    [Fact]
    public void Who_opens_the_map_hears_at_once_of_a_place_that_is_new_there()
    {
        Play();
        Jump("FiftyGuests");
        Read();
        CloseGifts();
        var locks = ProjectManager.I.UI;
        foreach (var place in new[] { UILockType.Gold, UILockType.Roguelike }) locks.SetUnlock(place, false);
        VisitMap();
        Assert.Null(World.Find<UIDialogueOverlay>());
        Tap("Buttons/Tours");
        Run(1);
        locks.SetUnlock(UILockType.Gold, true);
        VisitMap();
        Assert.Equal("FirstVisit.GoldCave.Opening1", World.Find<UIDialogueOverlay>()?.Registry.Dialogues[0].textData.textKey);
    }

    /// <summary>A victory is still being shown when the map opens, and the player doesn't wait for its end.</summary>
    [Fact]
    public void Who_leaves_the_map_too_early_hears_of_the_new_place_on_the_next_visit()
    {
        Play();
        Jump("FiftyGuests");
        Read();
        CloseGifts();
        ProjectManager.I.UI.SetUnlock(UILockType.Roguelike, false);
        bool isShown = true;
        Floor.Take(Turn.Victory, () => isShown);
        VisitMap();
        Assert.Null(World.Find<UIDialogueOverlay>());
        Tap("Buttons/Tours");
        Run(1);
        isShown = false;
        Run(1);
        VisitMap();
        Assert.Equal("FirstVisit.GoldCave.Opening1", World.Find<UIDialogueOverlay>()?.Registry.Dialogues[0].textData.textKey);
    }

    /// <summary>The player holds a button, or has just pressed it. The lesson's hand must not lock it.</summary>
    [Fact]
    public void No_hand_takes_anything_out_of_the_players_hands()
    {
        Play();
        Jump("FiftyGuests");
        Read();
        CloseGifts();
        Pointer.Hold(World.Find("Buttons/Tours")!, 6);
        GuidePointer.Begin(new GuidePointing(TrackerType.MenuShrine));
        Run(5);
        Assert.False(UIGuideOverlay.IsValid);
        Run(3);
        Assert.True(UIGuideOverlay.IsValid);
    }

    /// <summary>The goal's button must lead to something that the player can do now.</summary>
    [Fact]
    public void Goals_lead_to_what_can_be_done()
    {
        Play();
        foreach (var price in CurrencyFactory.Instance.Instances.Values) price.SetAmount(100_000);
        var items = new[] { "Odile", "Bram" }.Select(static name =>
        {
            ItemFactory.Instance.CreateInstance(GameScene.Own(name).Definition.items[0].CreateSaveData(0, 0), out var item);
            return item!;
        }).ToArray();
        // If the player can pay for nothing, the page of the missing currency opens above an item that needs it.
        CurrencyFactory.Instance.Instances["Ore"].SetAmount(0);
        Go("ItemLevelUp");
        Assert.Equal("Ore", Popup<UICurrencyDetailPopup>().Registry.Currency.Id);
        Popup<UICurrencyDetailPopup>().OnExitClick();
        Popup<UIItemDetailPopup>().OnExitClick();
        Run(1);
        CurrencyFactory.Instance.Instances["Ore"].SetAmount(100_000);
        Go("ItemLevelUp");
        // Bram fights, and Odile doesn't.
        Assert.Equal("Bram", Popup<UIItemDetailPopup>().Registry.definition!.Id);
        items[1].SetLevel(ItemLevelUpTools.LevelMost(items[1]));
        Go("ItemLimitLevelUp");
        Assert.Equal((ItemUpgradeType.LimitLevel, items[1].Id), (World.Find<UIItemUpgradeDisplay>()!.UpgradeType, World.Find<UIItemUpgradeDisplay>()!.Item?.Id));
        Jump(Find("MonsterKillCount"));
        SettingHub.I.UI.OpenToursWindow();
        Run(1);
        // Foes come by themselves, so there is no place to go to.
        Assert.Null(World.Find("Goal/Go"));
        Tap("Goal/Busy");
        Assert.Equal(Localization.Get(Goal.Asset.decoration.errorKey), World.Find<UIMessageOverlayItem>()!.title!.Text);

        static string Find(string kind) => SettingHub.I.Guide.SortedValues.First(g => g.spec.data.GetType().Name == kind + "GuideData").ID;

        void Go(string kind)
        {
            Saved.SetItemString("Guide", "Detail", "");
            Jump(Find(kind));
            Goal.Navigate();
            Run(1);
        }
    }

    [Fact]
    public void Whoever_leaves_finds_the_same_goal_its_count_and_its_reward_once()
    {
        Play();
        Jump("FiftyGuests");
        for (int i = 0; i < 3; i++) PingSystem.Ping(null, new CharacterSummonedEvent("Pip", 0, 0));
        Assert.Equal((3, 15), (Goal.Value, Goal.Max));
        Restart(FirstDay.AddMinutes(5));
        Play();
        Assert.Equal(("FiftyGuests", 3), (Goal.AssetID, Goal.Value));
        // Saved progress that can't be read counts as 0.
        Goal.Detail = "three";
        Goal.Resume();
        Assert.Equal(0, Goal.Value);
        for (int i = 0; i < 25; i++) PingSystem.Ping(null, new CharacterSummonedEvent("Pip", 0, 0));
        Assert.True(Goal.IsAchieved);
        Restart(FirstDay.AddMinutes(10));
        Play();
        Assert.True(Goal is { AssetID: "FiftyGuests", IsAchieved: true });
        var former = Goal;
        int tickets = Amount("SummonTicket");
        former.Complete();
        former.Complete();
        Run(0.5);
        Assert.Equal(("SoftSoles", tickets + former.Asset.spec.rewardAmount), (Goal.AssetID, Amount("SummonTicket")));
        Assert.Equal(("", false), (Saved.GetItemString("Guide", "Detail", "?"), Saved.GetItemBool("Guide", "IsComplete", true)));
    }

    [Fact]
    public void A_goal_that_was_paid_before_the_game_died_goes_on_with_all_that_it_opens()
    {
        Play();
        Jump("DeeperIn");
        Saved.SetItemBool("Guide", "IsAchieved", true);
        Saved.SetItemBool("Guide", "IsComplete", true);
        Restart(FirstDay.AddMinutes(5));
        Play();
        Assert.Equal(("HomeFires", 12, true), (Goal.AssetID, Module.Data!.Index, ProjectManager.I.UI.IsKingdomUnlocked));
    }

    [Theory]
    [InlineData("NoSuchGoal", 12, "HomeFires")]
    [InlineData("NoSuchGoal", 900, "LampOfFablewick")]
    [InlineData("", 12, "HomeFires")]
    [InlineData("ThirdSpring", 48, "ThirdSpring")]
    [InlineData("FondOfDust", 67, "DustedChairs")]
    [InlineData("ThreeNames", 47, "FreshFaces")]
    public void An_old_place_in_the_chain_is_found_again_with_all_that_lies_before_it(string id, int index, string goal)
    {
        Play();
        Saved.SetItemString("Guide", "CurrentID", id);
        Saved.SetItemInt("Guide", "Index", index);
        Saved.SetItemString("Guide", "Detail", "999");
        Restart(FirstDay.AddMinutes(5));
        Play();
        // Progress of a goal that no longer exists must not count for another one.
        Assert.Equal((goal, false), (Goal.AssetID, Goal.IsAchieved));
        Assert.True(ProjectManager.I.UI is { IsWorldUnlocked: true, IsKingdomUnlocked: true });
        Assert.True(DataHub.Dialogues.First(static t => t.AssetID == "TaleMossbacksTale").IsUnlocked);
        Assert.Equal(Goal.assetIndex > 35 ? 2 : 0, Math.Min(CharacterFactory.Instance.Instances["Bram"].Grade, 2));
    }

    [Fact]
    public void An_account_older_than_the_goals_keeps_all_it_used_and_goes_on_where_it_is()
    {
        Play();
        foreach (string key in new[] { "CurrentID", "Index" }) Saved.DeleteItemKey("Guide", key);
        var factory = CharacterFactory.Instance;
        factory.CreateInstance(factory.Definitions["Pip"].CreateSaveData(0, 0), out _);
        GameStageFactory.Instance.Instances["WhisperMeadow"].SetLevelCleared(20, true);
        Restart(FirstDay.AddMinutes(5));
        Play();
        Assert.Equal(("SecondRoad", 8), (Goal.AssetID, Module.Data!.Index));
        Assert.True(ProjectManager.I.UI is { IsArenaUnlocked: true, IsSanctum2Unlocked: true, IsItemArmorCraftUnlocked: true });
    }

    [Fact]
    public void Who_redeems_a_coupon_before_his_first_reward_is_still_a_new_player()
    {
        Play();
        UntilOpen<UIDialogueOverlay>();
        Read();
        Until(static () => Goal.IsAchieved);
        var factory = CharacterFactory.Instance;
        factory.CreateInstance(factory.Definitions["Tamsin"].CreateSaveData(0, 0), out _);
        Restart(FirstDay.AddMinutes(5));
        Play();
        Assert.Equal(("Awakening", true, false), (Goal.AssetID, Goal.IsAchieved, ProjectManager.I.UI.IsWorldUnlocked));
    }

    [Fact]
    public void A_closed_lane_says_how_it_opens_and_a_finished_land_counts_as_won()
    {
        Play();
        Jump("ThirdRoad");
        Goal.Navigate();
        Run(0.2);
        Assert.Null(World.Find<UITourDetailDisplay>());
        Assert.Equal(Localization.Get("GameSlot.Lane2.UnlockCondition"), World.Find<UIMessageOverlayItem>()!.title!.Text);

        var meadow = GameStageFactory.Instance.Instances["WhisperMeadow"];
        meadow.SetLevelCleared(58, true);
        var task = new GameStageClearGuideData { gameStage = meadow.Definition, count = 5 };
        var asset = new GuideAsset { spec = new() { category = ContentCategory.Guide, guideType = GuideType.GameStageClear, data = task } };
        var begun = Begin();
        Assert.False(begun.IsAchieved);
        meadow.SetLevelCleared(59, true);
        Assert.True(begun.IsAchieved);
        Assert.True(Begin().IsAchieved);

        GuideAssetInstance Begin()
        {
            var goal = asset.GetAssetInstance();
            goal.Initialize();
            goal.Activate();
            return goal;
        }
    }

    [Theory]
    [InlineData(DeviceLanguage.English)]
    [InlineData(DeviceLanguage.Korean)]
    public void Every_goal_fits_its_panel_in_letters_that_one_can_read(DeviceLanguage language)
    {
        const float Readable = 24;
        Play();
        Localization.Language = language;
        Run(0.1);
        var words = World.FindAll<UIHomeGoal>(includeHidden: true)[0].words!.Get<Label>()!;
        float room = ((RectShape)words.Transform).Rect.Width;
        Assert.Empty(SettingHub.I.Guide.SortedValues.Where(goal =>
        {
            words.Text = Localization.Get(goal.decoration.descriptionKey);
            return words.Size * room / words.PreferredSize.X < Readable;
        }).Select(static goal => goal.decoration.descriptionKey));
    }

    [Fact]
    public void No_link_opens_what_is_closed_yet()
    {
        Play();
        ProjectManager.I.DeepLink.OpenDeepLink("fablewick://open/OpenWindow?Shrine&TabIndex=1");
        Run(0.2);
        Assert.Null(World.Find<UIShrineWindow>());
        Assert.Equal(Localization.Get("System.Locked.Goal", Localization.Get("Guide.SteadyHands.Title")), World.Find<UIMessageOverlayItem>()!.title!.Text);
        ProjectManager.I.UI.SetUnlock(UILockType.Shrine, true);
        ProjectManager.I.DeepLink.OpenDeepLink("fablewick://open/OpenWindow?Shrine&TabIndex=1");
        Run(0.5);
        Assert.NotNull(World.Find<UIShrineWindow>());
    }

    [Fact]
    public void Each_panel_is_explained_at_its_first_sight_and_the_free_finger_goes_while_something_lies_over_its_place()
    {
        Play();
        Jump("NoCeiling");
        Read();
        CloseGifts();
        foreach (string id in new[] { "HumanSigil", "Essence" }) Hold(id, 1000);
        foreach (var way in new[] { UILockType.LimitLevelUp, UILockType.SkillLevelUp }) ProjectManager.I.UI.SetUnlock(way, true);
        GuideUsher.OpenUpgrade(CharacterUpgradeType.LimitLevel);
        // The page is explained first.
        UntilOpen<UIDialogueOverlay>();
        Read();
        Until(HasFinger);
        SettingHub.I.UI.OpenConfirmPopup("", "", static () => { }, null, false);
        Run(0.6);
        Assert.False(HasFinger());
        Popup<UIConfirmPopup>().OnExitClick();
        Until(HasFinger);
        Tap("SkillTab");
        UntilOpen<UIDialogueOverlay>();

        static bool HasFinger() => World.FindAll<UIGuideOverlay>().Exists(static g => !g.IsClosing);
    }

    [Fact]
    public void A_new_goal_speaks_when_the_player_has_closed_what_he_opened()
    {
        Play();
        Jump("OldBook");
        Read();
        GuidePointer.End();
        SettingHub.I.UI.OpenCharacterUpgradeDisplay(CharacterUpgradeType.GradeLevel);
        Finish();
        CloseRewards();
        Run(1);
        Assert.Equal("LostAndFound", Goal.AssetID);
        Assert.Null(World.Find<UIDialogueOverlay>());
        UICharacterUpgradeDisplay.I!.OnExitClick();
        Until(static () => World.Find<UIDialogueOverlay>() != null, 30);
    }

    [Fact]
    public void The_panel_shows_how_far_the_way_through_a_land_is()
    {
        Play();
        Jump("MeadowsGuardian");
        var panel = World.FindAll<UIHomeGoal>()[0];
        Assert.Equal((false, true), (panel.way!.Owner.ActiveSelf, panel.words!.ActiveSelf));
        GameStageFactory.Instance.Instances["WhisperMeadow"].SetLevelCleared(2, true);
        Assert.Equal((true, false, $"{Localization.Get("GameStage.WhisperMeadow.Name")} 3 / 60"), (panel.way.Owner.ActiveSelf, panel.words.ActiveSelf, panel.wayText!.Text));
        GameStageFactory.Instance.Instances["WhisperMeadow"].SetLevelCleared(59, true);
        Assert.Equal((false, true), (panel.way.Owner.ActiveSelf, panel.words.ActiveSelf));

        // A goal about a locked lane also shows the progress to the level that unlocks it.
        GameStageFactory.Instance.Instances["GlimmerHollow"].SetLevelCleared(5, true);
        Jump("ThirdRoad");
        panel = World.FindAll<UIHomeGoal>()[0];
        Assert.Equal((true, false, "Glimmer Hollow 6 / 12"), (panel.way!.Owner.ActiveSelf, panel.bar!.ActiveSelf, panel.wayText!.Text));
        GameSlotFactory.Instance.Instances["Lane2"].SetIsUnlocked(true);
        Assert.Equal((false, true), (panel.way.Owner.ActiveSelf, panel.bar.ActiveSelf));

        // All heroes are in use, so the goal leads to the shrine, where the player can call more.
        panel.Go();
        Run(0.5);
        Assert.NotNull(World.Find<UIShrineWindow>());
    }

    [Fact]
    public void Two_quick_touches_on_a_reward_lead_nowhere()
    {
        Play();
        Module.GoTo(SettingHub.I.Guide["FreshFaces"]);
        Goal.Achieve();
        Clear("Goal/Take");
        var take = World.Find("Goal/Take")!;
        Assert.Equal((true, true), (Pointer.Tap(take), Pointer.Tap(take)));
        Run(0.5);
        Assert.Equal(("ManyEchoes", true), (Goal.AssetID, UIToursWindow.IsValid));
        Clear("Goal/Go");
        Tap("Goal/Go");
        Run(0.5);
        Assert.False(UIToursWindow.IsValid);

        // Received rewards, the day's gifts and news are shown before the goal, so they are closed.
        static void Clear(string button)
        {
            for (double quietSince = Clock.RealSeconds; Clock.RealSeconds < quietSince + 3; Run(0.1))
            {
                if (Pointer.FindPoint(World.Find(button)!) != null) continue;
                ProjectManager.I.UI.TargetEscape!.Escape();
                quietSince = Clock.RealSeconds;
            }
        }
    }

    [Fact]
    public void A_task_that_was_done_before_is_paid_when_the_player_takes_it()
    {
        Play();
        Jump("QuietStair");
        var lane = GameSlotFactory.Instance.Instances["Lane2"];
        lane.SetIsUnlocked(true);
        string[] heroes = ["Wren", "Pip", "Anselm", "Tove"];
        for (int i = 0; i < heroes.Length; i++) lane.SetCharacter(i, GameScene.Own(heroes[i]));
        Goal.Achieve();
        Goal.Complete();
        Run(1);
        int tickets = Amount("SummonTicket");
        Assert.Equal((true, Localization.Get("Guide.Ahead"), false), (Goal.IsAchieved, World.Find("Goal/Words/Done")?.Get<Label>()!.Text, ProjectManager.I.UI.IsCollectiblesUnlocked));
        Goal.Complete();
        Run(0.5);
        Assert.Equal(("OldBook", false, true), (Goal.AssetID, Goal.IsAchieved, ProjectManager.I.UI.IsCollectiblesUnlocked));
        Assert.True(Amount("SummonTicket") > tickets);
    }

    [Fact]
    public void Players_meet_each_kind_of_goal()
    {
        var kinds = typeof(AbstractGuideData).Assembly.GetTypes().Where(static t => !t.IsAbstract && t.IsSubclassOf(typeof(AbstractGuideData)));
        Assert.Empty(kinds.Except(SettingHub.I.Guide.Values.Select(static g => g.spec.data.GetType())));
    }

    [Fact]
    public void The_levels_of_a_hero_who_leaves_the_party_no_longer_count()
    {
        Play();
        var party = GameSlotFactory.Instance.Instances["ArenaLane4"];
        party.SetCharacter(0, CharacterFactory.Instance.Instances["Bram"]);
        Module.GoTo(SettingHub.I.Guide["BenchIsCold"]);
        Assert.Equal(1, Goal.Value);
        party.SetCharacter(0, null);
        Assert.Equal(0, Goal.Value);
    }

    [Fact]
    public void The_Hush_comes_back_when_a_goal_asks_for_it()
    {
        Play();
        Module.GoTo(SettingHub.I.Guide["OldMap"]);
        var hush = GameStageFactory.Instance.Instances["InvasionStage"];
        Win(0);
        Assert.Equal((0, 0), (hush.LevelIndex, hush.LevelLock));
        Finish();
        Assert.Equal(("SecondHush", 1, 1), (Goal.AssetID, hush.LevelIndex, hush.LevelLock));
        Win(1);
        Assert.Equal((true, 1, 1), (Goal.IsAchieved, hush.LevelIndex, hush.LevelLock));

        void Win(int level)
        {
            hush.SetLevelCleared(level, true);
            TrialProgressMonitor.Instance.OnPlayEnded(new GameSlotPlayEndedEvent(true, "TrialLane", hush.Definition.GetLevel(level), []));
        }
    }

    [Theory]
    [InlineData("HushAtTheGate")]
    [InlineData("SecondHush")]
    public void The_Hush_is_new_until_its_page_was_opened_whichever_way(string goal)
    {
        Play();
        Module.GoTo(SettingHub.I.Guide[goal]);
        Run(0.5);
        Assert.True(ProjectManager.I.GameStage.HasInvasionAlert);
        Screens.OpenTrialDetailDisplay("GuardianStage", 0);
        Run(0.5);
        Assert.True(ProjectManager.I.GameStage.HasInvasionAlert);
        Screens.OpenTrialDetailDisplay("InvasionStage", 0);
        Run(0.5);
        Assert.False(ProjectManager.I.GameStage.HasInvasionAlert);
    }

    [Fact]
    public void A_party_of_the_arena_shows_its_lowest_hero()
    {
        Play();
        var factory = CharacterFactory.Instance;
        factory.CreateInstance(factory.Definitions["Pip"].CreateSaveData(7, 0), out _);
        var party = GameSlotFactory.Instance.Instances["ArenaLane4"];
        party.SetCharacter(0, factory.Instances["Pip"]);
        party.SetCharacter(1, factory.Instances["Bram"]);
        Module.GoTo(SettingHub.I.Guide["BenchIsCold"]);
        Assert.Equal(9, Goal.Value);
        Goal.Navigate();
        Run(0.5);
        Assert.Equal("Bram", World.Find<UICharacterDetailPopup>()!.Character!.Id);
    }

    [Fact]
    public void A_party_of_the_arena_shows_nobody_whose_grade_holds_him_back_while_others_can_rise()
    {
        Play();
        var factory = CharacterFactory.Instance;
        factory.CreateInstance(factory.Definitions["Wren"].CreateSaveData(0, 0), out var wren);
        factory.CreateInstance(factory.Definitions["Pip"].CreateSaveData(0, 0), out var pip);
        wren!.SetLimitLevel(CharacterLimitLevelUpTools.LimitLevelMost(wren));
        wren.SetLevel(CharacterLevelUpTools.LevelMost(wren));
        pip!.SetGrade(wren.Grade + 1);
        pip.SetLimitLevel(wren.LimitLevel + 1);
        pip.SetLevel(CharacterLevelUpTools.LevelMost(pip));
        var party = GameSlotFactory.Instance.Instances["ArenaLane4"];
        party.SetCharacter(0, pip);
        party.SetCharacter(1, wren);
        Module.GoTo(SettingHub.I.Guide["BenchIsCold"]);
        Goal.Navigate();
        Run(0.5);
        Assert.Equal("Pip", World.Find<UICharacterDetailPopup>()!.Character!.Id);
    }

    [Fact]
    public void A_hero_who_never_came_keeps_nobody_waiting()
    {
        Play();
        Module.GoTo(SettingHub.I.Guide["FireWood"]);
        Assert.True(Goal.IsAchieved);
        var factory = CharacterFactory.Instance;
        factory.CreateInstance(factory.Definitions["Karrog"].CreateSaveData(0, 0), out _);
        Module.GoTo(SettingHub.I.Guide["FireWood"]);
        Assert.Equal((false, 1, 50), (Goal.IsAchieved, Goal.Value, Goal.Max));
    }

    [Fact]
    public void Every_task_leads_somewhere_or_says_why_not()
    {
        Play();
        foreach (var task in SettingHub.I.Guide.SortedValues.FindAll(static g => g.spec.category == ContentCategory.Guide))
        {
            Module.GoTo(task);
            Run(0.3);
            Read();
            foreach (var toast in World.FindAll<UIMessageOverlayItem>()) toast.Exit();
            if (Goal.IsAchieved) continue;
            Goal.Navigate();
            Run(0.3);
            Assert.True(!UIToursWindow.IsValid || ProjectManager.I.UI.TargetEscape is not UIToursWindow || World.Find<UIMessageOverlayItem>() != null, task.ID);
            foreach (var type in new[] { CanvasType.Popup, CanvasType.Display }) PingSystem.Ping(null, new UICanvasDisposeRequest(type));
            SettingHub.I.UI.OpenToursWindow();
            Run(0.5);
        }
    }

    [Fact]
    public void Somebody_in_the_village_pays_once()
    {
        Play();
        Jump("LampOfFablewick");
        int gems = Amount("Gem");
        Assert.True(ProjectManager.I.UI.IsVillageVisible);
        Read();
        Goal.Invoke();
        Goal.Invoke();
        Run(0.2);
        Read();
        Goal.Invoke();
        Run(1);
        Assert.Equal(gems + 1000, Amount("Gem"));
        Assert.True(Goal.IsAchieved && !ProjectManager.I.UI.IsVillageVisible);
        Goal.Complete();
        Run(0.5);
        Assert.True(Goal is { AssetID: "LampOfFablewick", IsComplete: true });
        Assert.Null(World.Find<UIHomeGoal>());
    }

    /// <summary>Continues at another goal of the chain.</summary>
    private void Jump(string id)
    {
        Saved.SetItemString("Guide", "CurrentID", id);
        Saved.SetItemInt("Guide", "Index", Array.FindIndex([.. SettingHub.I.Guide.SortedValues], g => g.ID == id));
        foreach (string flag in new[] { "IsAchieved", "IsComplete" }) Saved.SetItemBool("Guide", flag, false);
        Restart(FirstDay.AddMinutes(1));
        Play();
        Assert.Equal(id, Goal.AssetID);
    }

    private static void VisitMap()
    {
        Tap("Buttons/World");
        Run(1);
    }

    private static void Read()
    {
        // Dialogues only begin while the player is active.
        InputQueue.Post(new InputEvent(InputKind.KeyDown) { Key = "Shift" });
        for (int i = 0; i < 40 && Floor.IsWantedBy(Turn.Talk, Turn.Goal); i++)
        {
            Floor.Hurry(Turn.Goal);
            // Popups that open by themselves come before the dialogue.
            foreach (var popup in World.FindAll<AbstractUICanvas>())
                if (popup is { Type: CanvasType.Popup, IsActive: true } and not UIGuideOverlay) popup.OnExitClick();
            if (World.Find<UIDialogueOverlay>() is { IsActive: true } talk) talk.OnClick();
            Run(0.2);
        }
        Assert.False(Floor.IsWantedBy(Turn.Talk, Turn.Goal));
    }

    /// <summary>Closes the day's gifts, and the offers that follow.</summary>
    private static void CloseGifts()
    {
        UntilOpen<UIStampPopup>();
        for (int i = 0; i < 10; i++, Run(0.5))
            if (ProjectManager.I.UI.HasBufferedCanvas) ProjectManager.I.UI.TargetEscape!.Escape();
    }

    /// <summary>Achieves the goal directly, and claims its reward.</summary>
    private static void Finish()
    {
        Goal.Achieve();
        Goal.Complete();
        Run(0.5);
    }
}

using Scenes.Game;
using Tests.Start;

namespace Tests.Guides;

/// <summary>
/// Lessons lead the player with a hand. Whatever interrupts them, nothing must be given or paid twice, and the player must not be stuck.
/// </summary>
public sealed class LessonTests : GameTest
{
    private const int MostSteps = 120, RevealOrder = 700;

    private bool _isPlaying;

    protected override bool HasGoals => true;

    private static GuideAssetInstance Goal => ProjectManager.I.Guide.Current!;

    private static GameSlot FirstLane => GameSlotFactory.Instance.Instances["Lane0"];

    private static int HeroCount => CharacterFactory.Instance.Instances.Count;

    [Fact]
    public void Ten_heroes_are_paid_once_whatever_happens_behind_the_touch()
    {
        Jump("TenLanterns");
        Own("Wren");
        FirstLane.SetCharacter(1, CharacterFactory.Instance.Instances["Wren"]);
        int tickets = Amount("SummonTicket");
        Assert.Equal(10, tickets);
        Follow(() => UIGuideOverlayTracker.HasActiveTracker(TrackerType.NormalSummon_10) && HasHand);
        // The second of two quick taps has no effect.
        Pointer.Tap(World.Find("Touch")!);
        Pointer.Tap(World.Find("Touch")!);
        Run(0.5);
        int heroes = HeroCount;
        Assert.Equal(0, Amount("SummonTicket"));
        Assert.InRange(heroes, 3, 12);
        Assert.All(CharacterFactory.Instance.Instances.Values, static h => Assert.InRange(h.Tier!.level, 0, 1));
        Restart(FirstDay.AddMinutes(5));
        Play();
        Follow(static () => Goal.IsAchieved);
        Assert.Equal((heroes, 0), (HeroCount, Amount("SummonTicket")));
        // The new heroes fight at once.
        Assert.True(FirstLane.CharacterIds.Count(static id => id is not ("Bram" or "Wren")) > 1);
        Assert.False(FirstLane.HasEmptySlot);
    }

    /// <summary>The player has spent some of his tickets elsewhere meanwhile, and asks for the lesson again.</summary>
    [Fact]
    public void Who_asks_for_the_ten_again_hears_no_speech_twice_and_pays_what_is_left()
    {
        Jump("TenLanterns");
        Hold("Mileage", 21);
        Follow(() => HasHand && GuidePointer.Target == TrackerType.MenuShrine);
        Hold("SummonTicket", 6);
        ProjectManager.I.Guide.Current!.Resume();
        for (int i = 0; i < 50 && !HasHand; i++)
        {
            Run(0.1);
            Assert.False(World.Find<UIDialogueOverlay>() is { IsActive: true });
        }
        Screens.OpenShrineWindow(0);
        Run(0.2);
        // The player presses the button before the hand appears. He pays what the button says.
        var call = UIGuideOverlayTracker.GetTracker(TrackerType.NormalSummon_10)!.Owner;
        for (int i = 0; i < 50 && GuidePointer.Target != TrackerType.NormalSummon_10; i++) Run(0.02);
        Run(0.02);
        Assert.Equal("6", call.Get<UIShrineWindowPanelBasicItem>()!.enabledMainValueText.Text);
        int heroes = HeroCount;
        call.Get<UIShrineWindowPanelBasicItem>()!.OnSummonClick();
        Run(0.5);
        Assert.Equal((0, 31, true), (Amount("SummonTicket"), Amount("Mileage"), HeroCount > heroes));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_comes_with_the_last_words_comes_once_and_in_any_case(bool takesRewardBefore)
    {
        Jump("SideBySide");
        Own("Wren");
        Follow(static () => Goal.IsAchieved);
        Assert.Equal(2, HeroCount);
        Restart(FirstDay.AddMinutes(5));
        Play();
        if (takesRewardBefore) Tap("Goal/Take");
        Follow(static () => Goal.AssetID == "FourAtTheFire");
        Assert.Equal(["Anselm", "Bram", "Pip", "Wren"], CharacterFactory.Instance.Instances.Keys.Order(StringComparer.Ordinal));
    }

    /// <summary>The player has already called many heroes, and the next goal fills the lane.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(6)]
    [InlineData(12)]
    public void The_friend_at_whom_the_hand_points_stays_when_the_lane_is_filled(int first)
    {
        Jump("SideBySide");
        foreach (var hero in CharacterFactory.Instance.Definitions.Values.Where(static d => d.isPlayer).Skip(first).Take(10)) Own(hero.Id);
        Follow(static () => Goal.IsAchieved);
        string friend = FirstLane.CharacterIds[1]!;
        Assert.NotEmpty(friend);
        Follow(static () => Goal.AssetID == "FourAtTheFire" && Goal.IsAchieved);
        Assert.Contains(friend, FirstLane.CharacterIds);
    }

    /// <summary>
    /// A better hero would be visible on the lane's page at once. The player's first hero is replaced like any other, though a later goal
    /// will ask for his levels.
    /// </summary>
    [Fact]
    public void Where_best_party_changes_nothing_no_other_hero_makes_the_score_clearly_higher()
    {
        Jump("TenLanterns");
        foreach (var hero in CharacterFactory.Instance.Definitions.Values.Where(static d => d.isPlayer).Take(20)) Own(hero.Id);
        Character[] heroes = [.. CharacterFactory.Instance.Instances.Values];
        var dice = new Random(1);
        FirstLane.Stop();
        for (int i = 0; i < 200; i++)
        {
            // The party was the best a few levels ago.
            foreach (var hero in heroes) hero.SetLevel(hero.Level + dice.Next(2));
            FirstLane.SetCharacterIds(new LaneFill(FirstLane).FindChange().After);
            Assert.True(new LaneFill(FirstLane).FindChange().IsNone);
            Character[] party = [.. FirstLane.CharacterIds.FindCharacters()];
            int most = heroes.Where(static h => h.IsFree).Max(free => party.Max(leaver => ScoreOf([.. party.Select(h => h == leaver ? free : h)])));
            Assert.InRange(most, 0, ScoreOf(party) * PartyWorth.LeastGain + 1);
        }

        static int ScoreOf(Character[] party) => PartyWorth.ScoreAt(DataHub.GameSlotContexts[FirstLane.Id]!.Progress.Ahead, party);
    }

    /// <summary>
    /// The player has called heroes before, and his lane needs none of those who come now. He is led to them nevertheless, but not to a
    /// button that would change nothing.
    /// </summary>
    [Fact]
    public void Who_is_ahead_of_the_ten_calls_is_asked_for_no_party_that_he_has()
    {
        Jump("TenLanterns");
        string[] party = ["Bram", "Ilvane", "Odile", "Nyx"];
        for (int i = 0; i < party.Length; i++)
        {
            Own(party[i]);
            CharacterFactory.Instance.Instances[party[i]].SetLevel(60);
            FirstLane.SetCharacter(i, CharacterFactory.Instance.Instances[party[i]]);
        }
        Hold("Mileage", 23);
        int heroes = HeroCount;
        var targets = new HashSet<(TrackerType, bool IsHeld)>();
        Follow(() =>
        {
            if (HasHand) targets.Add((GuidePointer.Target!.Value, GuideShade.IsDark));
            return Goal.AssetID != "TenLanterns";
        });
        Assert.Equal([(TrackerType.MenuShrine, true), (TrackerType.NormalSummon_10, true), (TrackerType.MenuTours, true), (TrackerType.GuideComplete, false)], targets);
        Assert.True(HeroCount > heroes);
        Assert.Equal(party, FirstLane.CharacterIds);
    }

    /// <summary>The news at home have a button that leads to the guardian before the lesson begins.</summary>
    [Fact]
    public void Who_has_looked_at_the_guardian_by_himself_is_still_told_of_him_and_led_there()
    {
        Jump("MeadowsGuardian");
        BecomeStrong();
        GameStageFactory.Instance.Instances["WhisperMeadow"].SetLevelCleared(59, true);
        GameStageFactory.Instance.Instances["GuardianStage"].SetIsUnlocked(true);
        SettingHub.I.UI.OpenTrialDetailDisplay("GuardianStage", 0);
        Run(5);
        Assert.Null(World.Find<UIDialogueOverlay>());
        UITrialDetailDisplay.I!.OnExitClick();
        Follow(static () => HasHand);
        Assert.Equal(TrackerType.ToursFirstSlotConquering, GuidePointer.Target);
    }

    [Fact]
    public void Who_sends_the_second_lane_out_in_his_own_way_has_done_what_was_asked()
    {
        Jump("SecondRoad");
        Own("Pip");
        var lane = GameSlotFactory.Instance.Instances["Lane1"];
        lane.SetIsUnlocked(true);
        Follow(static () => HasHand);
        lane.SetCharacter(0, CharacterFactory.Instance.Instances["Pip"]);
        Run(1);
        Assert.False(Goal.IsAchieved);
        lane.SetStageLevel("GlimmerHollow", 0);
        Run(0.2);
        Assert.True(Goal.IsAchieved);
    }

    /// <summary>Otherwise, no hero might be left for the place at which the hand points.</summary>
    [Fact]
    public void Company_in_another_place_than_the_second_is_company()
    {
        Jump("SideBySide");
        Own("Wren");
        FirstLane.SetCharacter(3, CharacterFactory.Instance.Instances["Wren"]);
        Goal.Navigate();
        Until(static () => Goal.IsAchieved);
    }

    /// <summary>
    /// Dialogues wait until the player's fight is over. Without this rule, the goal would look as if nothing had been done until then.
    /// </summary>
    [Fact]
    public void Who_fills_the_lane_before_anybody_speaks_of_it_has_met_the_goal_at_once()
    {
        Jump("FourAtTheFire");
        Floor.Take(Turn.Fight, static () => true);
        Run(3);
        foreach (var (hero, place) in new[] { "Wren", "Pip", "Anselm" }.Select(static (h, i) => (h, i + 1)))
        {
            Assert.False(Goal.IsAchieved);
            Own(hero);
            FirstLane.SetCharacter(place, CharacterFactory.Instance.Instances[hero]);
            Run(0.2);
        }
        Assert.True(Goal.IsAchieved);
    }

    /// <summary>
    /// In a fight against a boss, the player can heal with gold, but a lesson would let him press nothing else. The first lesson begins
    /// with a dialogue, and the second one only with a hand.
    /// </summary>
    [Theory]
    [InlineData("LostAndFound")]
    [InlineData("HomeFires")]
    public void No_lesson_holds_the_player_while_a_boss_is_fought_and_no_lane_turns_to_one_while_it_waits(string lesson)
    {
        Jump(lesson);
        BeginTrialsByThemselves();
        GameScene.Send("Lane0", "WhisperMeadow", 5);
        Run(4);
        // The day's gifts come before the lesson.
        World.Find<UIStampPopup>()?.OnExitClick();
        var other = GameScene.Send("Lane1", "GlimmerHollow", 10, "Lirael", "Seren");
        double waited = 0;
        for (; !GuideShade.IsDark; waited += 0.1)
        {
            Touch(0.1);
            Assert.InRange(waited, 0, 100);
            Assert.Equal(10, other.StageLevelIndex);
        }
        Assert.False(HardFight.IsOnAnywhere);
        Assert.InRange(waited, 4, 100);
    }

    /// <summary>
    /// If lanes fight bosses by themselves, there is hardly a moment without one. A press beside the hand closes the lesson, so that the
    /// player can help in the fight.
    /// </summary>
    [Theory]
    [InlineData("LostAndFound")]
    [InlineData("HomeFires")]
    public void Whoever_asks_for_a_lesson_gets_it_also_while_a_boss_is_fought(string lesson)
    {
        Jump(lesson);
        Run(3);
        BeginTrialsByThemselves();
        GameScene.Send("Lane0", "WhisperMeadow", 5);
        Run(2);
        Assert.Equal((true, false), (HardFight.IsOnAnywhere, GuideShade.IsDark));
        Goal.Navigate();
        Follow(static () => HasHand);
        Assert.True(HardFight.IsOnAnywhere);
        Press();
        Run(1);
        Assert.Equal((true, false), (HardFight.IsOnAnywhere, GuideShade.IsDark));
    }

    /// <summary>The player holds the button that heals. If he asks for the lesson again, it continues at once.</summary>
    [Fact]
    public void What_was_asked_for_long_ago_stays_aside_while_a_button_is_held_in_a_boss_fight()
    {
        Jump("LostAndFound");
        Run(3);
        Goal.Navigate();
        Until(static () =>
        {
            if (World.Find<UIStampPopup>() is { IsActive: true } gift) gift.OnExitClick();
            return World.Find<UIDialogueOverlay>() is { IsActive: true };
        });
        Run(70);
        GameScene.Send("Lane0", "WhisperMeadow", 5);
        Run(1);
        foreach (var kind in new[] { InputKind.PointerDown, InputKind.PointerUp })
        {
            InputQueue.Post(new InputEvent(kind));
            Run(1);
            Assert.Equal((true, 0f), (HardFight.IsOnAnywhere, World.Find<UIDialogueOverlay>()!.Get<Canvas>()!.Opacity));
        }
        Goal.Navigate();
        Run(1);
        Assert.Equal((true, 1f), (HardFight.IsOnAnywhere, World.Find<UIDialogueOverlay>()!.Get<Canvas>()!.Opacity));
    }

    /// <summary>On the way into the fight, the lesson blocks everything else.</summary>
    [Theory]
    [InlineData("QuietStair")]
    [InlineData("HushAtTheGate")]
    [InlineData("HallOfNames")]
    public void Nobody_is_led_into_a_fight_for_which_he_is_too_weak(string lesson)
    {
        Jump(lesson);
        Hold("Gold", 10_000);
        Run(12);
        var goal = World.Find<UIHomeGoal>()!;
        Assert.Equal((false, true), (GuideShade.IsDark, goal.way.Owner.IsActive));
        Assert.InRange(goal.way.Value, 1, goal.way.Max - 1);
        // "Go" leads to an upgrade that helps.
        Goal.Navigate();
        Run(0.5);
        Popup<UICharacterDetailPopup>().OnExitClick();
        BecomeStrong();
        Follow(static () => HasHand);
        Assert.Equal((TrackerType.MenuWorld, false), (GuidePointer.Target, goal.way.Owner.IsActive));
    }

    /// <summary>Levels don't help, either because the gold is spent or because other heroes would win there.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_is_too_weak_for_the_first_boss_is_led_to_his_lane_where_no_level_helps(bool hasOthers)
    {
        Jump("OldMossback");
        GameStageFactory.Instance.Instances["WhisperMeadow"].SetLevelIndex(4);
        GameScene.Send("Lane0", "WhisperMeadow", 4, "Bram");
        var goal = World.Find<UIHomeGoal>()!;
        Until(() => goal.wayText.Text.Contains(Localization.Get("Guide.Score").Split('{')[0], StringComparison.Ordinal));
        if (hasOthers) GameScene.Own("Odile", 40);
        Hold("Gold", hasOthers ? 10_000 : 0);
        Goal.Navigate();
        Run(0.5);
        Assert.Equal(FirstLane, Popup<UITourDetailDisplay>().GameSlot);
    }

    /// <summary>After a land is won, its party is sent to another one.</summary>
    [Fact]
    public void A_guardian_for_whom_the_party_was_too_weak_asks_for_a_lane_once_none_is_there()
    {
        Jump("MeadowsGuardian");
        GameStageFactory.Instance.Instances["WhisperMeadow"].SetLevelCleared(59, true);
        GameStageFactory.Instance.Instances["GuardianStage"].SetIsUnlocked(true);
        var goal = World.Find<UIHomeGoal>()!;
        Until(() => goal.way.Owner.IsActive);
        GameScene.Send("Lane0", "GlimmerHollow", 0, "Bram");
        Run(2);
        Assert.False(goal.way.Owner.IsActive);
        Goal.Navigate();
        Run(0.5);
        Assert.Contains(World.FindAll<UIMessageOverlayItem>(), static t => t.title!.Text == Localization.Get("Guide.MeadowsGuardian.Error"));
    }

    /// <summary>Lanes don't wait for an absent player, whether or not he has asked for the lesson.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_comes_back_in_the_middle_of_a_boss_fight_is_held_behind_it(bool hasAsked)
    {
        Jump("LostAndFound");
        if (hasAsked) Goal.Navigate();
        Follow(static () => HasHand);
        BeginTrialsByThemselves();
        GameScene.Send("Lane1", "GlimmerHollow", 10, "Lirael", "Seren");
        Run(85);
        Assert.Equal((true, false), (GuideShade.IsDark, HardFight.IsOnAnywhere));
        Until(static () => HardFight.IsOnAnywhere, 60);
        Touch(0.5);
        Assert.Equal((true, false), (HardFight.IsOnAnywhere, GuideShade.IsDark));
        Until(static () =>
        {
            if (World.Find<UINewsPopup>() is { IsActive: true } news) news.OnExitClick();
            return HasHand;
        }, 100);
        Assert.False(HardFight.IsOnAnywhere);
    }

    /// <summary>A reward may wait for minutes.</summary>
    [Fact]
    public void What_has_opened_is_told_before_the_hand_points_at_a_reward_again()
    {
        Jump("SteadyHands");
        CharacterFactory.Instance.Instances["Bram"].SetLevel(10);
        Until(static () => HasHand && Goal.IsAchieved);
        bool isFighting = true;
        Floor.Take(Turn.Fight, () => isFighting);
        Until(static () => !HasHand);
        GameSlotFactory.Instance.Instances["Lane1"].SetIsUnlocked(true);
        Run(1);
        isFighting = false;
        Until(static () => World.Find<UINewsPopup>() is { IsActive: true }, 4);
        World.Find<UINewsPopup>()!.OnExitClick();
        Until(static () => HasHand);
    }

    [Fact]
    public void Who_calls_heroes_while_a_reward_would_open_the_shrine_is_led_to_it()
    {
        Jump("SteadyHands");
        CharacterFactory.Instance.Instances["Bram"].SetLevel(10);
        Until(static () => HasHand && Goal.IsAchieved);
        GuidePointer.End();
        Run(1);
        GameSlotContext.CallHeroes();
        Until(static () => HasHand);
        Assert.Equal(TrackerType.GuideComplete, GuidePointer.Target);
        Assert.False(ProjectManager.I.UI.IsShrineUnlocked);
    }

    [Fact]
    public void An_empty_purse_holds_nobody_at_a_button_and_the_panel_begins_again()
    {
        Jump("SteadyHands");
        Follow(static () => UIGuideOverlayTracker.HasActiveTracker(TrackerType.TourDetailFirstLevelUp) && HasHand);
        Hold("Gold", 0);
        Pointer.Tap(World.Find("Touch")!);
        Run(1);
        Assert.False(UIGuideOverlay.IsValid || Floor.IsWantedBy(Turn.Hand) || Goal.IsAchieved);
        UITourDetailDisplay.I!.OnExitClick();
        Run(1);
        Hold("Gold", 10_000);
        Goal.Navigate();
        Follow(static () => Goal.AssetID == "FirstGuest");
        Assert.Equal(4, CharacterFactory.Instance.Instances["Bram"].Level);
    }

    [Theory]
    [InlineData("SteadyHands", TrackerType.TourDetailFirstLevelUp, "Gold")]
    [InlineData("BramsBlade", TrackerType.ItemDetailWeaponLevelUp, "WeaponParts")]
    public void Whom_the_hand_has_left_for_want_of_money_meets_the_goal_by_himself(string lesson, TrackerType button, string price)
    {
        Jump(lesson);
        Follow(() => UIGuideOverlayTracker.HasActiveTracker(button) && HasHand);
        Hold(price, 0);
        Pointer.Tap(World.Find("Touch")!);
        Run(1);
        Assert.False(UIGuideOverlay.IsValid || Goal.IsAchieved);
        if (lesson == "SteadyHands") CharacterFactory.Instance.Instances["Bram"].SetLevel(4);
        else ItemFactory.Instance.Instances["FirstBlade"].SetLevel(3);
        Run(0.1);
        Assert.True(Goal.IsAchieved);
    }

    [Fact]
    public void Who_takes_the_reward_at_once_still_hears_what_is_said_about_the_victory()
    {
        Jump("HushAtTheGate");
        BecomeStrong();
        Follow(static () => HasHand);
        GuidePointer.End();
        GameStageFactory.Instance.Instances["InvasionStage"].SetLevelCleared(0, true);
        PingSystem.Ping(null, new UITrialResultPopupRequested(true, "InvasionStage", 0));
        Goal.Complete();
        Until(static () => World.Find<UIGrantOverlay>() is { IsActive: true });
        Run(2);
        // Nobody speaks behind the list of rewards.
        Assert.Null(World.Find<UIDialogueOverlay>());
        CloseRewards();
        Until(static () => World.Find<UIDialogueOverlay>() is { IsActive: true });
        Assert.Equal(("NoCeiling", "Guide.HushAtTheGate.Closing1"), (Goal.AssetID, World.Find<UIDialogueOverlay>()!.Registry.Dialogues[0].textData.textKey));
    }

    [Fact]
    public void What_goes_on_while_it_is_held_does_so_under_the_hand()
    {
        Jump("SteadyHands");
        Follow(static () => UIGuideOverlayTracker.HasActiveTracker(TrackerType.TourDetailFirstLevelUp) && HasHand);
        Hold("Gold", 10_000);
        Pointer.Hold(World.Find("Touch")!, 1.5);
        Run(2);
        int level = CharacterFactory.Instance.Instances["Bram"].Level;
        Assert.InRange(level, 4, 100);
        Assert.True(Goal.IsAchieved);
        Run(1);
        Assert.Equal(level, CharacterFactory.Instance.Instances["Bram"].Level);
    }

    [Fact]
    public void Nobody_is_sent_to_the_page_on_which_he_stands()
    {
        BeginLesson("TenLanterns");
        SettingHub.I.UI.OpenShrineWindow(0);
        Follow(static () => HasHand);
        Assert.Equal(TrackerType.NormalSummon_10, GuidePointer.Target);

        // The player isn't left on the shrine's other pages either, where nothing counts for the goal.
        BeginLesson("TenLanterns");
        SettingHub.I.UI.OpenShrineWindow(1);
        Follow(static () => HasHand);
        Assert.Equal(TrackerType.NormalSummon_10, GuidePointer.Target);

        BeginLesson("QuietStair");
        SettingHub.I.UI.OpenWorldWindow();
        Follow(static () => HasHand);
        Assert.Equal(TrackerType.WorldSanctum, GuidePointer.Target);

        void BeginLesson(string id)
        {
            Jump(id);
            BecomeStrong();
            Follow(static () => World.Find<UIDialogueOverlay>() is { IsActive: true });
        }
    }

    [Fact]
    public void Who_is_faster_than_the_words_has_met_the_goal()
    {
        Jump("SecondRoad");
        Own("Pip");
        var lane = GameSlotFactory.Instance.Instances["Lane1"];
        lane.SetIsUnlocked(true);
        // The news about the new lane come before the dialogue.
        Until(static () => World.Find<UINewsPopup>() is { IsActive: true });
        Assert.Null(World.Find<UIDialogueOverlay>());
        World.Find<UINewsPopup>()!.OnExitClick();
        Until(static () => World.Find<UIDialogueOverlay>() is { IsActive: true }, 30);
        lane.SetCharacter(0, CharacterFactory.Instance.Instances["Pip"]);
        lane.SetStageLevel("GlimmerHollow", 0);
        Assert.False(Goal.IsAchieved);
        World.Find<UIDialogueOverlay>()!.OnSkip();
        Run(1);
        Assert.True(Goal.IsAchieved);
    }

    [Fact]
    public void What_is_overtaken_brings_no_finger_any_more()
    {
        Jump("BetterTogether");
        Until(static () => World.Find<UIDialogueOverlay>() is { IsActive: true }, 30);
        // The hero rises while the dialogue is still open.
        CharacterFactory.Instance.Instances["Bram"].SetGrade(1);
        Assert.True(Goal.IsAchieved);
        for (int i = 0; i < 10; i++)
        {
            World.Find<UIDialogueOverlay>()?.OnSkip();
            Run(0.5);
            Assert.False(Floor.IsWantedBy(Turn.Hand) || UIGuideOverlay.IsValid);
        }
    }

    /// <summary>Until then, "Best party" doesn't suggest an exchange, and the advice doesn't mention one either.</summary>
    [Theory]
    [InlineData("TenLanterns", false)]
    [InlineData("BetterTogether", true)]
    public void Lanes_change_places_only_behind_the_first_lessons(string lesson, bool helps)
    {
        Jump(lesson);
        foreach (string id in new[] { "Lirael", "Odile" }) GameScene.Own(id).SetLevel(60);
        GameScene.Send("Lane1", "LanternWood", 0, "Odile");
        var orchard = GameScene.Send("Lane0", "AmberOrchard", 0, "Lirael");
        Assert.Equal(helps, LaneExchange.Find(orchard) != null);
    }

    [Fact]
    public void A_gift_in_a_text_is_noted_with_it_and_a_weapon_from_it_counts()
    {
        Jump("ForgeAgain");
        Follow(static () => Goal.Value > 0);
        Assert.Equal((1, 2), (Goal.Value, Goal.Max));
        Restart(FirstDay.AddMinutes(5));
        Play();
        Assert.Equal((1, false), (Goal.Value, Goal.IsAchieved));

        Jump("BramsBlade");
        // The hand stays until then, so its texts must name this level.
        var blade = (ItemLevelUpTutorialGuideData)Goal.Asset.spec.data!;
        Assert.All(["Guide.BramsBlade.Opening1", "Guide.BramsBlade.Desc"], key => Assert.Contains($"level {blade.targetLevel + 1}", Localization.Get(key), StringComparison.Ordinal));
        int parts = Amount("WeaponParts"), ore = Amount("Ore");
        Follow(() => Amount("WeaponParts") > parts);
        Restart(FirstDay.AddMinutes(9));
        Play();
        Run(3);
        Assert.False(Floor.IsWantedBy(Turn.Talk, Turn.Goal));
        Assert.Equal((parts + 5, ore + 100), (Amount("WeaponParts"), Amount("Ore")));

        // The player gets no other ore before the goal is reached.
        Hold("Ore", 0);
        Goal.Navigate();
        Follow(static () => Goal.IsAchieved);
    }

    /// <summary>The ore is shown in a list of its own, so that the player can close the game before the parts come.</summary>
    [Fact]
    public void Who_leaves_between_two_gifts_gets_each_of_them_once()
    {
        Jump("BramsBlade");
        var (parts, ore) = (Amount("WeaponParts"), Amount("Ore"));
        Follow(() => Amount("Ore") > ore, skips: false);
        Assert.Equal(parts, Amount("WeaponParts"));
        Restart(FirstDay.AddMinutes(5));
        Play();
        Follow(() => Amount("WeaponParts") > parts, skips: false);
        Assert.Equal((parts + 5, ore + 100), (Amount("WeaponParts"), Amount("Ore")));
    }

    /// <summary>
    /// Otherwise, a player could ask for the lesson again and again, and get more materials than from any mine of the first days.
    /// </summary>
    [Fact]
    public void Who_has_spent_a_gift_gets_no_more_than_lacks()
    {
        Jump("BramsBlade");
        Follow(static () => Amount("WeaponParts") >= 5);
        Restart(FirstDay.AddMinutes(5));
        Play();
        Hold("WeaponParts", 0);
        Hold("Ore", 700);
        Goal.Navigate();
        Follow(static () => Amount("WeaponParts") > 0);
        Assert.Equal((5, 700), (Amount("WeaponParts"), Amount("Ore")));
    }

    [Fact]
    public void Whoever_goes_on_another_way_is_shown_the_way_home_first()
    {
        Jump("SideBySide");
        Own("Wren");
        UntilOpen<UIDialogueOverlay>();
        Run(0.5);
        SettingHub.I.UI.OpenShrineWindow(0);
        World.Find<UIDialogueOverlay>()!.OnSkip();
        Until(static () => HasHand);
        Assert.Equal(TrackerType.MenuTours, GuidePointer.Target);
    }

    /// <summary>It waits neither for a player who doesn't rest nor for a boss whom nobody fights yet.</summary>
    [Fact]
    public void A_lesson_begins_as_soon_as_home_is_free()
    {
        Jump("BetterTogether");
        SettingHub.I.UI.OpenManagerWindow();
        BecomeStrong();
        GameScene.Send("Lane0", "WhisperMeadow", 4, "Lirael");
        Run(25);
        Assert.False(IsLed);
        SettingHub.I.UI.OpenToursWindow();
        for (int i = 0; i < 4; i++)
        {
            Press();
            Run(0.5);
        }
        Assert.Equal((true, true), (DataHub.GameSlotContexts["Lane0"]!.Progress.IsBossWaiting, IsLed));
    }

    [Fact]
    public void Whoever_presses_beside_the_hand_loses_it_to_no_boss()
    {
        Jump("LostAndFound");
        Follow(static () => HasHand);
        BeginTrialsByThemselves();
        GameScene.Send("Lane1", "GlimmerHollow", 10, "Lirael", "Seren");
        for (int i = 0; i < 40; i++)
        {
            Press();
            Run(0.5);
            Assert.True(HasHand);
        }
    }

    /// <summary>
    /// A lane's trial takes a minute. No dialogue begins by itself meanwhile, but the player gets one at once if he asks for it.
    /// </summary>
    [Fact]
    public void Who_turns_from_a_fight_to_a_lesson_a_tale_or_a_new_page_waits_for_nobody()
    {
        bool isFighting;
        Jump("LostAndFound");
        // The day's gifts would wait for the fight, so they are closed first.
        Until(static () => World.Find<UIStampPopup>() is { IsActive: true });
        World.Find<UIStampPopup>()!.OnExitClick();
        Fight();
        Run(10);
        Assert.Null(World.Find<UIDialogueOverlay>());
        Goal.Navigate();
        Read();
        Until(static () => HasHand, 3);
        GuidePointer.End();
        Run(1);
        // Back at home, the player watches his fights again, so what follows by itself waits.
        Assert.True(Floor.IsWantedBy(Turn.Fight));
        var tale = DataHub.Dialogues.First(static t => t.IsUnlocked);
        Fight();
        tale.Play();
        Read();
        foreach (var way in new[] { UILockType.LimitLevelUp, UILockType.SkillLevelUp }) ProjectManager.I.UI.SetUnlock(way, true);
        Fight();
        SettingHub.I.UI.OpenCharacterUpgradeDisplay(CharacterUpgradeType.LimitLevel);
        Read();
        UICharacterUpgradeDisplay.I!.OnExitClick();
        isFighting = false;
        Jump("SecondSpring");
        Follow(static () => !Floor.IsWantedBy(Turn.Goal));
        Fight();
        Goal.Invoke();
        Read();

        void Fight()
        {
            isFighting = true;
            Floor.Take(Turn.Fight, () => isFighting);
        }

        static void Read()
        {
            Until(static () => World.Find<UIDialogueOverlay>() is { IsActive: true }, 3);
            World.Find<UIDialogueOverlay>()!.OnSkip();
            Run(0.5);
        }
    }

    [Fact]
    public void Who_waits_at_the_forge_walks_about_nowhere_else_in_the_kingdom()
    {
        Jump("SecondSpring");
        SettingHub.I.UI.OpenKingdomWindow();
        Run(0.5);
        var bram = CharacterFactory.Instance.Definitions["Bram"].portrait;
        Assert.Equal((true, false), (World.Find("Workshop/Somebody") != null, World.FindAll<UIKingdomStroller>().Exists(s => s.picture.Sprite == bram)));
    }

    /// <summary>The player can craft two weapons before the dialogue about the first one.</summary>
    [Fact]
    public void The_blade_to_be_sharpened_comes_to_whoever_missed_it()
    {
        Jump("BramsBlade");
        Assert.DoesNotContain("FirstBlade", ItemFactory.Instance.Instances.Keys);
        Goal.Detail = "1";
        Restart(FirstDay.AddMinutes(5));
        Play();
        Follow(static () => ItemFactory.Instance.Instances.ContainsKey("FirstBlade"));
    }

    [Fact]
    public void The_arena_waits_until_all_its_parties_can_be_filled()
    {
        Jump("FiveParties");
        Run(10);
        Assert.False(Floor.IsWantedBy(Turn.Talk, Turn.Goal, Turn.Hand) || UIGuideOverlay.IsValid);
        Goal.Navigate();
        Run(0.2);
        Assert.Null(World.Find<UIArenaLobbyPopup>());
        foreach (var hero in CharacterFactory.Instance.Definitions.Values.Where(static d => d.isPlayer).Take(20)) Own(hero.Id);
        Until(static () => Floor.IsWantedBy(Turn.Talk, Turn.Goal));
    }

    private static void Press()
    {
        foreach (var kind in new[] { InputKind.PointerDown, InputKind.PointerUp }) InputQueue.Post(new InputEvent(kind));
        Run();
    }

    private static bool IsLed => World.Find<UIDialogueOverlay>() is { IsActive: true } || UIGuideOverlay.IsValid;

    private static bool HasHand => World.Find<UIGuideOverlay>() is { IsClosing: false } && World.Find("Touch") is { } touch && Pointer.FindPoint(touch) != null;

    private static void Own(string hero)
    {
        var factory = CharacterFactory.Instance;
        if (!factory.Instances.ContainsKey(hero)) factory.CreateInstance(factory.Definitions[hero].CreateSaveData(0, 0), out _);
    }

    /// <summary>Gives the player heroes who are strong enough for everything to which the first lessons lead.</summary>
    private static void BecomeStrong()
    {
        foreach (string hero in new[] { "Lirael", "Seren", "Brannoch", "Anselm" }) GameScene.Own(hero, 90, 3);
    }

    /// <summary>Lets the lanes fight bosses automatically, with heroes who win these fights.</summary>
    private static void BeginTrialsByThemselves()
    {
        StellanManager.I.Automation.Advertisement.Trigger();
        Hold("AccountLevel", 30);
        foreach (string hero in new[] { "Lirael", "Seren" }) GameScene.Own(hero, 60, 3);
        Assert.True(StellanManager.I.Automation.IsTrialAutomated);
    }

    /// <summary>Reads dialogues, closes pages that show rewards, and taps where the hand points, until the condition is true.</summary>
    private static void Follow(Func<bool> isThere, bool skips = true)
    {
        for (int i = 0; !isThere(); i++)
        {
            Assert.True(i < MostSteps, $"{Goal.AssetID} leads nowhere");
            if (World.FindAll<AbstractUICanvas>().Find(static c => c is { IsActive: true, Order: RevealOrder }) is { } reveal) reveal.Escape();
            else if (World.Find<UIDialogueOverlay>() is { IsActive: true } talk)
            {
                if (skips) talk.OnSkip();
                else talk.OnClick();
            }
            else if (HasHand) Pointer.Tap(World.Find("Touch")!);
            // The day's news come before any lesson.
            else if (ProjectManager.I.UI.HasBufferedCanvas) ProjectManager.I.UI.TargetEscape!.Escape();
            Run(0.5);
        }
    }

    /// <summary>Continues at another goal of the chain.</summary>
    private void Jump(string id)
    {
        if (!_isPlaying) Play();
        _isPlaying = true;
        var saved = ProjectManager.I.Guide.ActiveBackendData!;
        saved.SetItemString("Guide", "CurrentID", id);
        saved.SetItemString("Guide", "Detail", "");
        saved.SetItemInt("Guide", "Index", Array.FindIndex([.. SettingHub.I.Guide.SortedValues], g => g.ID == id));
        foreach (string flag in new[] { "IsAchieved", "IsComplete" }) saved.SetItemBool("Guide", flag, false);
        Restart(FirstDay.AddMinutes(1));
        Play();
        Assert.Equal(id, Goal.AssetID);
    }
}

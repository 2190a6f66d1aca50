/*
 * Plays trials in a simulated world: opens pages, taps buttons, lets game time run, and reads
 * purses, stage progress and labels. The constructor provides four heroes, three keys and a party
 * on tour in Lane0, whose lane shows whether ordinary play rests or goes on. Tests that need a
 * fight mostly call OpenTrial, which fills the party, challenges and leaves a running battle in
 * TrialLane; Until then advances the game until a condition holds. Some tests change level
 * definitions, which outlive a fight, and put them back themselves.
 */
using Corvane.Halcyte.GameModes;
using Scenes.Game;

namespace Tests.Game.Screens;

/// <summary>Trials as the player meets them: places, parties, battles and their results.</summary>
public sealed class TrialTests : ScreenTest
{
    private const string Place = "SanctumStage", Key = "SanctumKey", Pay = "Essence";
    /// <summary>
    /// One frame at 60 per second. It is the step of Until where a state is brief or where two
    /// changes must be seen in the same frame; the default step of 0.1 seconds covers six such
    /// frames between two looks.
    /// </summary>
    private const double Frame = 1 / 60.0;

    /// <summary>
    /// The lane that fights on the map. HasManager is false on it while a trial is fought and true
    /// again after the trial has closed, so tests use it to see that ordinary play has come back.
    /// </summary>
    private readonly GameSlot _tour;

    public TrialTests()
    {
        _ = Content.Get<SceneObject>("MessageOverlay").Copy();
        foreach (string id in new[] { "Bram", "Odile", "Lirael", "Aldous" }) GameScene.Own(id, 60, 4);
        _tour = GameScene.Send("Lane0", "WhisperMeadow", 0, "Grunda");
        // Tests that set no other amount count from these three keys: 2 afterwards means that one
        // trial was paid for, 3 that it cost nothing.
        Hold(Key, 3);
        Run(1);
    }

    private static GameSlot TrialLane => Slot("TrialLane");

    [Fact]
    public void The_party_page_comes_to_the_front_even_if_it_is_open_for_another_fight()
    {
        Screens.OpenTrialDetailDisplay("GuardianStage", 0);
        Run(1);
        Screens.OpenMinePopup();
        Run(1);
        Tap("Fight/Can");
        Run(1);
        // Asks what lies under the middle of the screen. Finding the page in the world would not
        // be enough, because it was open already and could still be hidden behind the mine popup.
        Assert.IsType<UITrialDetailDisplay>(Pointer.HitTest(Application.ScreenSize / 2)?.GetAbove<AbstractUICanvas>());
    }

    [Fact]
    public void A_won_trial_takes_its_key_pays_once_and_opens_the_next_level()
    {
        OpenTrial();
        Assert.False(_tour.HasManager);
        Until(() => Find<UITrialResultPopup>() != null);
        // Read while the result is still open, so the reward must have been paid by then. The same
        // amount is expected after the result has closed, which would reveal a second payment on
        // the way out.
        int paid = Amount(Pay);
        Assert.True(paid > 0);
        // If such requests closed the trial's screens, the lanes would never continue.
        PingSystem.Ping(null, new UICanvasDisposeRequest(CanvasType.Popup));
        PingSystem.Ping(null, new UICanvasDisposeRequest(CanvasType.Display));
        Run(0.5);
        Shown<UITrialResultPopup>().OnExitClick();
        Until(() => Find<UITrialPopup>() == null);
        Run(0.5);
        // One of three keys is gone. Levels are counted from zero here: LevelCleared 0 is the
        // level just won, and LevelMax 1 is the next one, now open.
        Assert.Equal((2, paid, 1, 0), (Amount(Key), Amount(Pay), Stage(Place).LevelMax, Stage(Place).LevelCleared));
        // Both lanes are checked, because the trial's lane has to give up its battle and its stage
        // while the tour's lane gets its battle back and is shown again.
        Assert.True(_tour.HasManager && _tour.Owner.IsActive && !TrialLane.HasManager && !TrialLane.HasStage);
    }

    [Fact]
    public void A_won_trial_tells_how_narrow_it_was_and_who_did_most()
    {
        OpenTrial();
        Until(() => TrialLane.Manager is { IsPlaying: true });
        var battle = TrialLane.Manager!;
        // Health is set and the praise is read without a frame between them, so no blow can change
        // the share. A hero with 1000 health gets 1000, 500, 100 and 1000 again. The repeated last
        // row shows that the words follow the present health, and it also sends the party back
        // into the fight unhurt.
        foreach (var (part, key) in new[] { (1f, "Trial.Victory.Easy"), (0.5f, "Trial.Victory"), (0.1f, "Trial.Victory.Narrow"), (1f, "Trial.Victory.Easy") })
        {
            foreach (var hero in battle.PlayerCharacters) hero!.Health = (int)(hero.HealthMax * part);
            Assert.Equal(key, battle.PraiseVictory());
        }
        Until(() => Find<UITrialResultPopup>() != null);
        // Exactly one hero may carry the mark. The test doesn't say which one, because that
        // depends on how the fight went.
        Assert.Single(Shown<FightHero>().signs, static s => s.IsActive);
    }

    /// <summary>The result opens by itself, so the first click was still meant for the fight.</summary>
    [Fact]
    public void A_result_closes_only_when_it_can_have_been_seen()
    {
        OpenTrial();
        // Looks at single frames, so that the waiting times below count from the moment when the
        // result became active.
        Until(() => Find<UITrialResultPopup>() is { IsActive: true }, step: Frame);
        var result = Shown<UITrialResultPopup>();
        // The first click comes 0.3 seconds after the result and must be ignored. It takes 0.2
        // seconds itself, so the second one comes after 0.3 + 0.2 + 1 = 1.5 seconds and must close
        // the result.
        foreach (bool isSeen in new[] { false, true })
        {
            Run(isSeen ? 1 : 0.3);
            var button = Pointer.FindPoint(World.Find("Window/Take")!)!.Value;
            foreach (var kind in new[] { InputKind.PointerDown, InputKind.PointerUp })
            {
                InputQueue.Post(new InputEvent(kind) { Position = button });
                Run(0.1);
            }
            Assert.Equal(!isSeen, result.IsActive);
        }
    }

    [Fact]
    public void Home_is_seen_with_its_parties_when_the_trial_fades()
    {
        Screens.OpenToursWindow();
        OpenTrial();
        Until(() => Find<UITrialResultPopup>() != null);
        Run(0.5);
        Shown<UITrialResultPopup>().OnExitClick();
        // Stops at the first frame in which the trial is gone or more than half transparent. Home
        // shows through from then on, so its theme, its camera without a fade and its heroes must
        // be there already, not only when the popup has closed.
        Until(() => Find<UITrialPopup>() is not { } trial || trial.Get<CanvasGroup>()!.Alpha < 0.5f, step: Frame);
        Assert.True(_tour is { HasTheme: true, Camera.animator.Fade: 0 } && _tour.Manager!.PlayerCharacters[0] != null);
    }

    [Fact]
    public void What_a_victory_pays_comes_in_one_frame_with_its_mark()
    {
        // The game may be saved, and killed, after any frame.
        var (gems, road) = (Amount("Gem"), Stage("WhisperMeadow"));
        // Until returns right after the first frame with more gems, so the progress read next
        // belongs to that same frame. If the mark came a frame later, a save between the two could
        // hold the gems without the victory, and the level could pay them again.
        Until(() => Amount("Gem") > gems, step: Frame);
        Assert.Equal(0, road.LevelCleared);
        OpenTrial();
        Until(() => Amount(Pay) > 0, step: Frame);
        // The same demand for a trial, where three things belong together: the essence, the key
        // that was taken, and the mark of the cleared level.
        Assert.Equal((2, 0), (Amount(Key), Stage(Place).LevelCleared));
    }

    /// <summary>
    /// The same party is judged against two levels. Its score has the ordinary colour at index 0
    /// and the warning colour at index 80, so the colour has to come from comparing the party with
    /// the level and not from the party alone.
    /// </summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(80, true)]
    public void The_score_is_red_of_a_party_that_is_too_weak(int level, bool isRed)
    {
        Screens.OpenTrialDetailDisplay(Place, level);
        Run(0.5);
        Shown<UITrialDetailDisplay>().AutoFill();
        Run(0.5);
        var score = Shown<AdvisedScore>();
        Assert.Equal(isRed, score.own!.Colour == Palette.Find("TooWeak"));
    }

    [Fact]
    public void Giving_up_costs_no_key_and_brings_the_lanes_back()
    {
        // OpenTrial fights at LevelMax, so this selects index 80. The party is far too weak for it
        // and can't win before the player gives up.
        Stage(Place).SetLevelLock(80);
        Stage(Place).SetLevelMax(80, true);
        OpenTrial();
        Run(1);
        Tap("TrialPopup/Header/GiveUp");
        Assert.Equal(Localization.Get("System.Trial.GiveUp.Unpaid", Localization.Get($"Currency.{Key}.Name")), Shown<UIConfirmPopup>().message!.Text);
        Shown<UIConfirmPopup>().OnConfirmButtonClick();
        Until(() => Find<UITrialResultPopup>() != null);
        Run(0.1);
        Assert.NotEqual("", Shown<UITrialResultPopup>().remains!.Text);
        // The result stays open while the player reads it.
        Run(8);
        // Moving the pointer without a click must be enough to hold the result open. It is still
        // there after 8 + 8 seconds, although it would have closed by itself if nothing had been
        // touched.
        InputQueue.Post(new InputEvent(InputKind.PointerMoved));
        Run(8);
        Assert.True(Shown<UITrialResultPopup>().IsActive);
        // Without any input, the result closes by itself.
        Until(() => Find<UITrialPopup>() == null);
        Assert.Equal(3, Amount(Key));
        Assert.True(_tour.HasManager);
    }

    [Fact]
    public void What_foes_had_left_is_told_of_all_of_them()
    {
        OpenTrial();
        // Collected from all waves before anybody has fallen, so the array also holds foes who
        // haven't appeared yet. The same array is summed up again later, which makes the two sums
        // comparable.
        var foes = TrialLane.Manager!.Waves.SelectMany(static w => w).ToArray();
        var (left, full) = BattleForces.SumUp(foes);
        Until(() => Array.Exists(foes, static f => !f.isLive), step: Frame);
        var (leftNow, fullNow) = BattleForces.SumUp(foes);
        // The full health must stay the same when a foe dies; only what is left goes down. If the
        // dead were dropped from the sum, both numbers would shrink. Several foes are required,
        // because a single one couldn't show that the sum covers all of them.
        Assert.Equal((full, true, true), (fullNow, leftNow < left, foes.Length > 1));
    }

    /// <summary>The foes who came before the boss are no longer visible.</summary>
    [Fact]
    public void After_a_defeat_the_text_counts_the_foes_that_are_in_sight()
    {
        OpenTrial();
        var battle = TrialLane.Manager!;
        Until(() => battle.WaveIndex == 1 && battle.IsPlaying, step: Frame);
        // Only the present wave is summed up. The next line makes sure that the first wave had
        // health too, so a text that counted both waves would show a larger number and fail the
        // test.
        int full = battle.Wave.Sum(static f => f.HealthUnhurt);
        Assert.True(battle.IsLastWave && BattleForces.SumUp(battle.Waves[0]).Full > 0);
        battle.SetDefeat();
        Until(() => Find<UITrialResultPopup>() != null);
        Run(0.1);
        // The spaces around the number keep a part of a longer one from matching: 120 must not be
        // found in 1120. The label may hold non-breaking spaces, which are turned into plain ones
        // first.
        Assert.Contains($" {Corvane.EngineTools.GameObjectHelper.HealthBar.Write(full)} ", Shown<UITrialResultPopup>().remains!.Text.Replace('\u00A0', ' '));
    }

    [Theory]
    [InlineData(0.09f, true)]
    [InlineData(0.5f, false)]
    public void The_help_knows_whether_the_defeat_was_close(float left, bool isClose)
    {
        OpenTrial();
        var battle = TrialLane.Manager!;
        Until(() => battle.WaveIndex == 1 && battle.IsPlaying, step: Frame);
        // Sets the last wave to the same share right before the defeat. A foe with 1000 health
        // keeps 90 in the first case, which counts as close, and 500 in the second, which doesn't.
        foreach (var foe in battle.Wave) foe.Health = (int)(foe.HealthMax * left);
        battle.SetDefeat();
        Until(() => Find<UITrialResultPopup>() != null);
        Run(0.1);
        // The title and the help have to agree. The plain defeat title is shown only after a close
        // fight, and the help opened from this result must have received the same verdict.
        Assert.Equal(isClose, Shown<UITrialResultPopup>().title!.Text == Localization.Get("Trial.Defeat"));
        Shown<UITrialResultPopup>().OpenHelp();
        Until(() => Find<UIHelpPopup>() != null);
        Assert.Equal(isClose, Shown<UIHelpPopup>().WasClose);
    }

    [Theory]
    [InlineData("OverseerStage", true)]
    [InlineData(Place, false)]
    public void Where_nothing_is_left_to_win_the_button_says_so(string place, bool isDone)
    {
        Stage(place).SetIsUnlocked(true);
        Screens.OpenTrialDetailDisplay(place, 0);
        Run(0.5);
        Assert.Null(World.Find("Challenge/Again"));
        Stage(place).SetLevelCleared(0, true);
        // The page was opened before the level was marked as cleared. It is closed and opened
        // again, so that the button is judged on a page that begins with the new state.
        Shown<UITrialDetailDisplay>().OnExitClick();
        Run(0.5);
        Screens.OpenTrialDetailDisplay(place, 0);
        Run(0.5);
        Shown<UITrialDetailDisplay>().AutoFill();
        Run(0.5);
        // The pattern is false both for a missing object and for a hidden one, so either will do
        // where something can still be won. The sanctum pays for repeated victories, so its button
        // must not have this mark.
        Assert.Equal(isDone, World.Find("Challenge/Again") is { IsActive: true });
    }

    [Fact]
    public void The_last_word_has_the_sky_for_itself()
    {
        Stage("GuardianStage").SetIsUnlocked(true);
        OpenTrial("GuardianStage");
        var battle = TrialLane.Manager!;
        Until(() => battle.Numbers.IsSkyTaken, step: Frame);
        battle.SetDefeat();
        // A single frame is all that the battle gets to clear the sky. If a number still hung
        // there, it would share the place with the words about the defeat.
        Run(Frame);
        Assert.False(battle.Numbers.IsSkyTaken);
    }

    /// <summary>
    /// Each victory takes one key and opens one level, so the number of keys is also the number of
    /// levels climbed. With 3 keys, LevelMax goes from 0 to 3, and the automatic start then
    /// switches itself off.
    /// </summary>
    [Theory]
    [InlineData(3, 3)]
    [InlineData(1, 1)]
    public void A_place_is_climbed_by_itself_until_the_keys_are_gone(int keys, int levels)
    {
        Hold(Key, keys);
        Screens.OpenSectorDisplay(SectorType.Sanctum);
        Run(0.5);
        var place = Shown<UISectorDisplay>();
        place.ToggleAutoStart(true);
        OpenTrial();
        // IsValid stays true during the fights and the countdowns between them, so its end is the
        // end of the whole climb. Several fights fit into 240 seconds, but perhaps not into the
        // usual 100.
        Until(() => !UISectorAutoTryPopup.IsValid, 240);
        Run(1);
        Assert.Equal((levels, 0, false), (Stage(Place).LevelMax, Amount(Key), place.IsAutoStart));
        Assert.True(_tour.HasManager && !TrialLane.HasManager);
    }

    /// <summary>
    /// Each level favours other heroes, so only the fight itself shows that the party is too weak. A key is only paid for a victory.
    /// </summary>
    [Fact]
    public void Climbing_ends_with_the_first_fight_that_is_lost_which_costs_no_key()
    {
        Hold(Key, 5);
        Screens.OpenSectorDisplay(SectorType.Sanctum);
        Run(0.5);
        Shown<UISectorDisplay>().ToggleAutoStart(true);
        OpenTrial();
        Until(() => Find<UITrialResultPopup>() != null);
        // The first fight is won and has taken its key. From here on, all heroes are at level 0
        // and the stage is at its hard end, so the next fight must be lost.
        foreach (var hero in CharacterFactory.Instance.Instances.Values) hero.SetLevel(0);
        var stage = Stage(Place);
        stage.SetLevelLock(80);
        stage.SetLevelMax(79, true);
        var fought = new List<int>();
        // The condition also takes notes: at each look it adds the level that is being fought, if
        // it isn't in the list yet. The first battle is still in the lane at this time, so its
        // level is noted too.
        Until(() =>
        {
            if (TrialLane.Manager is { StageLevel.StageLevel: var level } && !fought.Contains(level)) fought.Add(level);
            return !UISectorAutoTryPopup.IsValid;
        }, 240);
        // Two levels were fought, the won one and the lost one; a third would mean that climbing
        // went on after the defeat. Of five keys, only the victory took one, which leaves four.
        Assert.Equal((2, 4, false), (fought.Count, Amount(Key), Shown<UISectorDisplay>().IsAutoStart));
    }

    /// <summary>If the selected level hasn't been won yet, the level below it is collected.</summary>
    [Theory]
    [InlineData(0, 2)]
    [InlineData(1, 2)]
    [InlineData(2, 1)]
    public void A_place_says_which_level_it_collects(int stepsBack, int level)
    {
        Stage(Place).SetLevelCleared(1, false);
        Stage(Place).SetLevelMax(2, false);
        Stage(Place).SetLevelLock(2);
        Screens.OpenSectorDisplay(SectorType.Sanctum);
        Run(0.5);
        // The page starts at index 2, which isn't won, so it collects index 1 and calls it level
        // 2. One step back selects index 1 itself, again level 2. Two steps back select index 0,
        // which is level 1.
        for (int i = 0; i < stepsBack; i++) Shown<UISectorDisplay>().ToPreviousLevel();
        Run(0.1);
        Assert.Equal(Localization.Get("Trial.Collect", level), Named("Collect/Can/Text").Get<Label>()!.Text);
        Tap("Collect/Can");
        Run(0.5);
        // The button counts levels from one and the popup from zero, so level 2 on the button must
        // open index 1.
        Assert.Equal(level - 1, Shown<UISectorInstantClearPopup>().levelIndex);
    }

    [Fact]
    public void A_hall_names_what_its_level_pays_with_what_the_player_has()
    {
        // Index 0 is won and index 1 is open. The page shows index 1 first, which pays elf sigils,
        // and the player has none of those although he holds seven human ones.
        Stage("HallStage").SetLevelCleared(0, false);
        Stage("HallStage").SetLevelMax(1, false);
        Hold("HumanSigil", 7);
        Screens.OpenSectorDisplay(SectorType.Hall);
        Run(0.5);
        Assert.Equal(Localization.Get("Trial.Stock", Localization.Get("Currency.ElfSigil.Name"), 0), Told());
        Shown<UISectorDisplay>().ToPreviousLevel();
        // The amount changes after the step back. A text that was written only when the level
        // changed would still say 7.
        Hold("HumanSigil", 8);
        Run(0.1);
        Assert.Equal(Localization.Get("Trial.Stock", Localization.Get("Currency.HumanSigil.Name"), 8), Told());

        static string Told() => Named("Rewards/Kinds/Stock").Get<Label>()!.Text;
    }

    /// <summary>
    /// A deep place has no milestones of its own. Its page opens those of the ordinary place, or those of the lands if the player was led
    /// directly to the deep one.
    /// </summary>
    [Theory]
    [InlineData(SectorType.Sanctum, SectorType.Sanctum, "SanctumPass")]
    [InlineData(SectorType.Sanctum, SectorType.SanctumNightmare, "SanctumPass")]
    [InlineData(SectorType.Sanctum, SectorType.SanctumNightmare, "SanctumPass", true)]
    [InlineData(SectorType.HallNightmare, SectorType.HallNightmare, "WhisperMeadowPass")]
    public void The_milestones_of_a_place_open_in_sight_and_not_behind_it(SectorType opened, SectorType shown, string pass, bool staysLong = false)
    {
        Screens.OpenSectorDisplay(opened);
        Run(0.5);
        // Switches from the ordinary place to the deep one on the same page, as the player does.
        // In the last case the deep place is opened directly, and its button must lead to the
        // milestones of the lands.
        if (shown != opened) Shown<UISectorDisplay>().ChangeGameStage(1);
        Run(0.1);
        // There is no such button before the first victory.
        Assert.Null(World.Find("Paper/Climb"));
        Shown<UISectorDisplay>().GameStage!.SetLevelMax(4, false);
        Shown<UISectorDisplay>().GameStage!.SetLevelCleared(3, false);
        Run(0.1);
        var place = Shown<UISectorDisplay>();
        // Chooses a level that isn't the newest one, so that the way back can be seen to restore
        // the player's choice and not merely the page's first view.
        place.ToLevel(2);
        Tap("SectorDisplay/Paper/Climb/Pass");
        Run(1);
        Assert.Equal(pass, Shown<UIBattlepassDisplay>().Current!.AssetID);
        Assert.Null(Find<UISectorDisplay>());
        // After ten minutes, closed displays are destroyed.
        if (staysLong) place.Owner.Destroy();
        Run(0.1);
        Shown<UIBattlepassDisplay>().OnExitClick();
        Run(1);
        // Looks the page up again instead of asking the variable, because the old display may have
        // been destroyed. The kind of place and the chosen level must come back in both cases.
        Assert.Equal((shown, 2), (Shown<UISectorDisplay>().SectorType, Shown<UISectorDisplay>().GameStageLevel.StageLevel));
        Assert.Null(Find<UIBattlepassDisplay>());
        // The second visit shows that the button still works on the page that was brought back,
        // and that it leads to the same milestones.
        Tap("SectorDisplay/Paper/Climb/Pass");
        Run(1);
        Assert.Equal(pass, Shown<UIBattlepassDisplay>().Current!.AssetID);
    }

    /// <summary>A party that is a little too weak loses the fight, but can win it if levels heal the heroes.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_first_victory_can_be_helped_to_with_levels_in_the_middle_of_the_fight(bool isHelped)
    {
        // Takes back the strength that the constructor gave. Without this, the party would win the
        // first level unaided, and the case without help couldn't end in a defeat.
        foreach (string id in new[] { "Bram", "Odile", "Lirael", "Aldous" })
        {
            GameScene.Own(id).SetGrade(0);
            GameScene.Own(id).SetLevel(10);
        }
        Hold("Gold", 100_000);
        OpenTrial();
        var battle = TrialLane.Manager!;
        Until(() => World.Find("Prize/Help") != null);
        var button = Shown<UITrialPopup>().Owner.GetBelow<UIFightHelp>()!;
        // Kept for the clicks at the end. The button disappears with the fight, so its place
        // couldn't be found by then.
        var at = Pointer.FindPoint(Named("Help/Heal"))!.Value;
        // The party's full health before any level is bought. Wounds don't change this sum, so a
        // higher one later can only come from the levels.
        int full = battle.PlayerCharacters.Sum(static c => c!.HealthUnhurt);
        while (battle.IsPlaying)
        {
            if (isHelped && button.CanHeal) Tap("Help/Heal", 0);
            Run(0.5);
        }
        // Levels also improve the stats during the fight, although these heroes are in no lane.
        Assert.Equal(isHelped, battle.PlayerCharacters.Sum(static c => c!.HealthUnhurt) > full);
        // The same weak party meets the same level in both cases, and only the bought levels
        // decide: without them the fight is lost, with them it is won.
        Assert.Equal(isHelped, battle.IsVictory);
        // The button takes no gold when the fight is over.
        int gold = Amount("Gold");
        button.Heal();
        Assert.Null(World.Find("Prize/Help"));
        // Further clicks at the same place must not close the result.
        for (double t = 0; t < 6; t += 0.3)
        {
            InputQueue.Post(new InputEvent(InputKind.PointerDown) { Position = at });
            Run(0.1);
            InputQueue.Post(new InputEvent(InputKind.PointerUp) { Position = at });
            Run(0.2);
        }
        // Neither the direct call after the end nor the clicks at the old place of the button may
        // have cost gold, and the result must have survived those clicks.
        Assert.Equal((gold, true), (Amount("Gold"), Shown<UITrialResultPopup>().IsActive));
    }

    /// <summary>
    /// The button offers a level for the hero who is hurt most, and keeps him when another one is soon hurt a little more. A player who
    /// wants to save another hero clicks on him.
    /// </summary>
    [Fact]
    public void A_click_on_one_of_the_party_makes_the_level_that_heals_his()
    {
        foreach (string id in new[] { "Bram", "Odile", "Lirael", "Aldous" }) GameScene.Own(id).SetLevel(10);
        Hold("Gold", 100_000);
        OpenTrial();
        Until(static () => TrialLane.Manager is { IsPlaying: true, IsBossWave: true });
        var fighters = TrialLane.Manager!.PlayerCharacters.OfType<CharacterGameObject>().ToList();
        var button = Shown<UITrialPopup>().Owner.GetBelow<UIFightHelp>()!;
        // The first hero is hurt most, at 0.4 against 0.5 and 0.7, so the button offers his level.
        // Then the second one falls to 0.4 and the first rises to 0.5, but the offer must stay
        // with the first for the next six seconds.
        Keep(4, 0.4f, 0.5f);
        Assert.Equal(PortraitOf(0), button.faces[0].Sprite);
        Keep(6, 0.5f, 0.4f);
        Assert.Equal(PortraitOf(0), button.faces[0].Sprite);
        // The click picks the third hero, who keeps 0.7 of his health. The first has only 0.3
        // afterwards, and still the player's choice must win over the greater need.
        Tap("Party/Place2/Face", 0.1);
        Keep(6, 0.3f, 0.4f);
        Assert.Equal(PortraitOf(2), button.faces[0].Sprite);
        int level = Hero(2).Level;
        Tap("Help/Heal", 0.1);
        // The bought level goes to the chosen hero and heals him completely: a HealthNormal of 1
        // is full health.
        Assert.Equal((level + 1, 1), (Hero(2).Level, fighters[2].HealthNormal));

        // The objects in the battle aren't the heroes whose levels are bought. The ownerId leads
        // from one to the other.
        Character Hero(int place) => CharacterFactory.Instance.Instances[fighters[place].ownerId];

        Sprite? PortraitOf(int place) => Hero(place).Definition.Icon;

        // Holds the fight in place for the given time. Each tenth of a second, the first two
        // heroes get the given shares of their health, the others 0.7, and the foes are healed
        // completely. Blows between two rounds therefore can't decide who is hurt most or end the
        // wave.
        void Keep(double seconds, float first, float second)
        {
            for (double t = 0; t < seconds; t += 0.1)
            {
                for (int i = 0; i < fighters.Count; i++) fighters[i].Health = (int)(fighters[i].HealthMax * (i == 0 ? first : i == 1 ? second : 0.7f));
                foreach (var foe in TrialLane.Manager!.Wave) foe.Health = foe.HealthMax;
                Run(0.1);
            }
        }
    }

    /// <summary>
    /// In the gold cave, damage brings the reward and not survival; in the sanctum, the level has
    /// been won before. The value -1 stands for no won level, so nothing is marked as cleared in
    /// the first case.
    /// </summary>
    [Theory]
    [InlineData("GoldStage", -1)]
    [InlineData(Place, 0)]
    public void Nobody_is_asked_for_levels_where_life_or_victory_no_longer_counts(string place, int won)
    {
        Hold("GoldKey", 1);
        if (won >= 0) Stage(place).SetLevelCleared(won, true);
        Screens.OpenTrialDetailDisplay(place, 0);
        Run(0.5);
        Shown<UITrialDetailDisplay>().AutoFill();
        Shown<UITrialDetailDisplay>().Challenge();
        Until(static () => TrialLane.Manager is { IsPlaying: true, IsBossWave: true });
        // Half of the health is gone, which would be a reason to offer help in a first fight for a
        // level. The button must be missing because of the place and not because nobody is hurt.
        foreach (var hero in TrialLane.Manager!.PlayerCharacters) hero!.Health = hero.HealthMax / 2;
        Run(0.5);
        Assert.Null(World.Find("Prize/Help"));
    }

    /// <summary>The page below the result has its buttons at the same place.</summary>
    [Fact]
    public void A_victorys_page_stays_for_a_hand_on_its_way_and_takes_late_clicks_with_it()
    {
        Application.ScreenSize = new Vector2(1600, 900);
        Screens.OpenSectorDisplay(SectorType.Sanctum);
        Run(0.5);
        OpenTrial();
        Until(() => Find<UITrialResultPopup>() != null);
        Run(1);
        var result = Shown<UITrialResultPopup>();
        var at = Pointer.FindPoint(Named("Window/Take"))!.Value;
        // Moves the pointer over the button once a second for one and a half times the result's
        // own timer. The result must outlast that timer as long as the hand is moving.
        for (double t = 0; t < result.TimerMax * 1.5; t += 1)
        {
            InputQueue.Post(new InputEvent(InputKind.PointerMoved) { Position = at });
            Run(1);
        }
        Assert.True(result.IsActive);
        // Now the pointer rests, and the result closes by itself. Single frames are used, so that
        // the clicks below start right after the closing.
        Until(() => !result.IsActive, step: Frame);
        // The page that appears has a button at this point which opens the party page. Each round
        // takes 0.25 + 0.05 seconds, so clicks arrive about every 0.3 seconds for 1.5 seconds.
        // They were meant for the result and must open nothing.
        for (double t = 0; t < 1.5; t += 0.3)
        {
            Run(0.25);
            Click();
        }
        Assert.Null(Find<UITrialDetailDisplay>());
        // By then, the player has seen the page, and his clicks count.
        Run(1);
        Click();
        Run(0.5);
        Assert.NotNull(Find<UITrialDetailDisplay>());

        void Click()
        {
            InputQueue.Post(new InputEvent(InputKind.PointerDown) { Position = at });
            Run(0.05);
            InputQueue.Post(new InputEvent(InputKind.PointerUp) { Position = at });
        }
    }

    [Fact]
    public void The_last_level_is_tried_too_and_climbing_ends_there()
    {
        var stage = Stage(Place);
        int last = stage.Definition.computeLevelLimit;
        // The limit is the last index and not a count, so the levels 0 and 1 remain. The
        // definition outlives this test, which is why the old value is put back in the finally
        // block even if something fails.
        stage.Definition.computeLevelLimit = 1;
        try
        {
            Screens.OpenSectorDisplay(SectorType.Sanctum);
            Run(0.5);
            Shown<UISectorDisplay>().ToggleAutoStart(true);
            OpenTrial();
            Until(() => !UISectorAutoTryPopup.IsValid, 240);
            Run(1);
            // Both levels are won, which takes two of the three keys. The key that is left shows
            // that climbing ended at the last level and not because the purse was empty.
            Assert.Equal((1, 1, false), (stage.LevelCleared, Amount(Key), Shown<UISectorDisplay>().IsAutoStart));
            Assert.True(_tour.HasManager);
        }
        finally
        {
            stage.Definition.computeLevelLimit = last;
        }
    }

    [Fact]
    public void Whoever_won_the_highest_floor_of_the_tower_stands_there_and_the_moon_rises_above_it()
    {
        foreach (string id in new[] { "Bram", "Odile", "Lirael", "Aldous" }) GameScene.Own(id).SetLevel(100);
        Screens.OpenTowerDisplay();
        OpenTrial("TowerStage");
        // Noted while these heroes are fighting, because the lane gets another party later. OfType
        // drops the empty places.
        string[] party = [.. TrialLane.CharacterIds.OfType<string>()];
        Until(() => Find<UITrialResultPopup>() != null);
        Run(0.5);
        Shown<UITrialResultPopup>().OnExitClick();
        Until(() => Find<UITrialPopup>() == null);
        // Another party is prepared for the next level.
        Screens.OpenTrialDetailDisplay("TowerStage", 1);
        Run(0.5);
        Shown<UITrialDetailDisplay>().OnExitClick();
        // Changes the lane's party on purpose. A floor that read its winners from the lane would
        // now show the wrong heroes; they have to come from what was kept at the victory.
        TrialLane.SetCharacter(0, null);
        Run(1);
        // Only floor 0 may show a party, and it must be the one that fought, in the same order.
        Assert.Equal((0, string.Join(' ', party)), Assert.Single(Floors().Where(static f => f.party.IsActive).Select(Winners)));

        // Skips ahead without a fight. The party must move from floor 0 to floor 11, so the
        // highest cleared level alone decides where it stands.
        Stage("TowerStage").SetLevelCleared(11, true);
        Run(1);
        Assert.Equal([11], Floors().Where(static f => f.party.IsActive).Select(static f => f.contentIndex));
        // Takes one moon from each of the floors 13 to 18 that are on the page, from the lowest
        // up. The offsets must already be in ascending order. A single value would be in order in
        // any case, so there must be at least two.
        float[] moons = [.. Floors().Where(static f => f.contentIndex is > 12 and < 19).Select(static f => f.Owner.AllBelow<TowerWindow>(false).First(static w => w.Owner.IsActive).moon.Offset.Y)];
        Assert.True(moons.Length > 1);
        Assert.Equal(moons.Order(), moons);

        // Leaves hidden rows out and sorts the others by floor. The comparisons above rely on that
        // order.
        static UITowerDisplayItem[] Floors() => [.. Shown<UITowerDisplay>().Owner.AllBelow<UITowerDisplayItem>().Where(static f => f.Owner.IsActive).OrderBy(static f => f.contentIndex)];
        static (int, string) Winners(UITowerDisplayItem floor) => (floor.contentIndex, string.Join(' ', floor.winners.Where(static w => w.Owner.IsActive).Select(static w => w.Character!.Id)));
    }

    [Fact]
    public void The_gold_cave_ends_by_the_clock_and_pays_by_damage()
    {
        Hold("GoldKey", 1);
        int before = Amount("Gold");
        OpenTrial("GoldStage");
        Until(() => Find<UITrialResultPopup>() != null);
        // Each point of damage brings exactly one gold, and the visit takes the only key. Nothing
        // else may pay gold in the meantime, because the amount is compared with the one before
        // the fight.
        Assert.Equal((before + TrialLane.DamageTotal, 0), (Amount("Gold"), Amount("GoldKey")));
        Run(0.5);
        var result = Find<UITrialResultPopup>()!;
        // This is the first visit, so whatever damage was done must be called a new best and shown
        // in full, with separators between the thousands.
        Assert.Equal((true, $"{TrialLane.DamageTotal:N0}"), (result.newBest!.IsActive, result.bestDamage!.Text));
    }

    [Fact]
    public void A_full_purse_warns_before_the_gold_cave()
    {
        Screens.OpenGoldDisplay();
        Run(0.5);
        var cave = Shown<UIGoldDisplay>();
        // Leaves room for only 100 gold, so a visit would earn more than the purse can hold. The
        // page of the trial must not open until the player has confirmed the warning, which names
        // the highest amount.
        Hold("Gold", Currency.AmountMax - 100);
        cave.OpenTrialDetail();
        Assert.Null(Find<UITrialDetailDisplay>());
        Run(0.5);
        var warning = Shown<UIConfirmPopup>();
        Assert.Contains("2,000,000,000", warning.message!.Text, StringComparison.Ordinal);
        warning.OnConfirmButtonClick();
        Run(0.5);
        Assert.Equal("GoldStage", Shown<UITrialDetailDisplay>().StageLevel.StageId);
    }

    [Fact]
    public void Skipping_the_countdown_twice_begins_one_battle()
    {
        Screens.OpenSectorDisplay(SectorType.Sanctum);
        Run(0.5);
        Shown<UISectorDisplay>().ToggleAutoStart(true);
        OpenTrial();
        Until(() => Find<UISectorAutoTryPopupSector>() != null);
        // Listens only from here on, so the start of the first trial isn't in the list.
        var started = Hear<GameSlotPlayStartedEvent>();
        var next = Shown<UISectorAutoTryPopupSector>();
        // Both calls come before the next frame, like a double click. The first must make the
        // second one worthless, or two battles would start in the same lane.
        next.Proceed();
        next.Proceed();
        Run(1.5);
        Assert.Single(started, static e => e.GameSlotId == "TrialLane");
        Assert.Single(World.FindAll<UITrialPopup>());
        Assert.True(TrialLane.Owner.IsActive && !_tour.Owner.IsActive);
    }

    [Fact]
    public void Three_clears_at_once_cost_three_keys_and_pay_three_times_however_often_one_taps()
    {
        var stage = Stage(Place);
        stage.SetLevelCleared(0, false);
        stage.SetLevelLock(1);
        stage.SetLevelIndex(1);
        // What a single clear of the first level pays. The expected amounts are multiples of it,
        // so the test holds when the rewards are changed.
        int each = stage.Definition.GetLevel(0).GetVictoryOnRetryRewards(true)![0].ValueFiltered, before = Amount(Pay);
        Hold(Key, 6);
        // Asks for index 7, although only index 0 is won. The popup has to fall back to the
        // highest won level.
        Screens.OpenSectorInstantClearPopup(SectorType.Sanctum, stage.Definition, 7);
        Run(0.5);
        var popup = Shown<UISectorInstantClearPopup>();
        Assert.Equal(0, popup.levelIndex);
        Assert.Equal((false, true), (popup.fewer[0].IsInteractable, popup.more[0].IsInteractable));
        // The popup starts with one clear, so stepping back changes nothing, and two steps forward
        // make three. The two calls of Invoke come in the same frame and count as one: 6 - 3 = 3
        // keys are left, and the level's reward has come three times.
        popup.SetBackward();
        popup.SetForward();
        popup.SetForward();
        popup.Invoke();
        popup.Invoke();
        Assert.Equal((3, before + 3 * each, 3), (Amount(Key), Amount(Pay), stage.TotalClearCount));
        Assert.EndsWith($"(+{3 * each})", popup.stock.Text, StringComparison.Ordinal);
    }

    /// <summary>With a second key, the page stays open.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void What_a_key_has_brought_is_read_before_another_is_spent_or_the_page_closes(int keys, bool stays)
    {
        var stage = Stage(Place);
        stage.SetLevelCleared(0, false);
        stage.SetLevelLock(1);
        stage.SetLevelMax(1, false);
        Hold(Key, keys);
        Screens.OpenSectorInstantClearPopup(SectorType.Sanctum, stage.Definition, 0);
        Run(0.5);
        var popup = Shown<UISectorInstantClearPopup>();
        // The text recommends the next level, because the player's best heroes would win it, and a first victory pays more.
        var next = stage.Definition.GetLevel(1).GetVictoryOnFirstRewards(true)!;
        Assert.All(next, r => Assert.Contains($"{r.ValueFiltered:N0}", popup.body.Text, StringComparison.Ordinal));
        var place = Pointer.FindPoint(Named("Pay/Can"))!.Value;
        Click();
        Assert.Contains("(+", popup.stock.Text, StringComparison.Ordinal);
        // The rewards stay visible until the player clicks.
        Run(10);
        Assert.NotNull(Find<UIGrantOverlay>());
        // Two quick clicks at the place of the pay button. They may put the rewards away, but must
        // not spend another key, so the amount stays at one less than before. With a key left, the
        // page is still open; without one, it has closed.
        Click();
        Click();
        Run(2);
        Assert.Equal((keys - 1, stays), (Amount(Key), World.Find("Pay/Can") != null));

        void Click()
        {
            foreach (var kind in new[] { InputKind.PointerDown, InputKind.PointerUp }) InputQueue.Post(new InputEvent(kind) { Position = place });
            Run(0.3);
        }
    }

    [Fact]
    public void A_next_level_that_pays_other_sigils_is_not_called_better()
    {
        // Heroes this strong could win the next level, so weakness can't be the reason why the
        // text doesn't recommend it.
        foreach (string id in new[] { "Bram", "Odile", "Lirael", "Aldous" }) GameScene.Own(id).SetLevel(150);
        var hall = Stage("HallStage");
        hall.SetLevelCleared(0, false);
        hall.SetLevelLock(1);
        hall.SetLevelMax(1, false);
        Screens.OpenSectorInstantClearPopup(SectorType.Hall, hall.Definition, 0);
        Run(0.5);
        // The first two levels pay different sigils, so more of the next one's is no improvement
        // for a player who collects these. The general text has to stay.
        Assert.Equal(Localization.Get("Trial.Collect.Body"), Shown<UISectorInstantClearPopup>().body.Text);
    }

    [Theory]
    [InlineData("ElfSigil", 6)]
    [InlineData("UndeadSigil", 4)]
    public void Whoever_looks_for_sigils_is_led_to_the_highest_won_level_that_pays_them(string sigil, int level)
    {
        var hall = Stage("HallStage");
        // Levels up to index 8 are won, and index 9 is only open. The search must take the sigil
        // into account as well as the victories: it ends at 6 for elf sigils and at 4 for undead
        // ones, although higher levels have been won.
        hall.SetLevelLock(9);
        hall.SetLevelMax(9, true);
        hall.SetLevelCleared(8, true);
        Screens.OpenHallPopup(CurrencyFactory.Instance.Instances[sigil]);
        Run(0.5);
        Tap("Halls/Plain");
        Run(0.5);
        Assert.Equal(level, Shown<UIHallDetailPopup>().contextHolder.Context!.TargetStageLevel!.StageLevel);
    }

    [Fact]
    public void The_halls_show_what_the_next_level_pays_after_a_victory()
    {
        Screens.OpenHallPopup();
        Run(0.5);
        Tap("Halls/Plain");
        Run(0.5);
        var hall = Stage("HallStage");
        // Both pages are open already. No frame runs between this change and the comparison, so
        // they have to show the new level as soon as it is set.
        hall.SetLevelCleared(0, false);
        hall.SetLevelIndex(1);
        string next = hall.Definition.GetLevel(1).victoryRewardsOnRetry![0].Currency!.Id;
        // Makes sure that the two levels pay different sigils. Otherwise a page that still showed
        // the old level would pass.
        Assert.NotEqual(next, hall.Definition.GetLevel(0).victoryRewardsOnRetry![0].Currency!.Id);
        foreach (string cell in new[] { "HallPopup/Window/Halls/Plain/Picture/Finds/A", "HallDetail/Window/Every/Cells/A" })
            Assert.Equal(next, World.Find(cell)!.Get<CurrencyContextHolder>()!.Definition!.Id);
    }

    [Fact]
    public void A_place_that_is_climbed_by_itself_waits_for_no_other_places_trial()
    {
        Screens.OpenSectorDisplay(SectorType.Mine);
        Run(0.5);
        Hold("MineKey", 3);
        // The automatic start belongs to the mine, but the trial that begins next is in the
        // sanctum. That trial must not bring up the popup of the climb.
        Shown<UISectorDisplay>().ToggleAutoStart(true);
        OpenTrial();
        Assert.Null(Find<UISectorAutoTryPopup>());
    }

    [Fact]
    public void A_keeper_who_shuts_some_out_says_that_other_trials_have_the_same_party()
    {
        Stage("KeeperStage").SetIsUnlocked(true);
        Stage("KeeperStage").SetLevelLock(2);
        Screens.OpenTrialDetailDisplay("KeeperStage", 1);
        Run(0.5);
        Shown<UITrialDetailDisplay>().AutoFill();
        Run(0.2);
        // The message must come once for the whole party and not once for each hero who was
        // placed.
        Assert.Single(World.FindAll<UIMessageOverlayItem>(), static t => t.title!.Text == Localization.Get("Trial.PartyShared", Localization.Get("Trial.Party1")));
    }

    [Fact]
    public void A_party_that_does_not_fit_stays_at_home()
    {
        Screens.OpenTrialDetailDisplay(Place, 0);
        Run(0.5);
        var detail = Shown<UITrialDetailDisplay>();
        // An empty party is refused first. Afterwards the party is full, but both purses are
        // empty. The advert key has to go as well, because an advert would pay for the trial where
        // the ordinary key is missing.
        detail.Clear();
        detail.Challenge();
        Assert.Null(Find<UITrialPopup>());
        detail.AutoFill();
        Hold(Key, 0);
        Hold("SanctumAdKey", 0);
        detail.Challenge();
        Assert.Null(Find<UITrialPopup>());
        Assert.True(detail.IsActive);
    }

    [Fact]
    public void Where_others_would_do_clearly_better_the_fill_button_says_so()
    {
        Screens.OpenTrialDetailDisplay(Place, 0);
        Run(0.5);
        var detail = Shown<UITrialDetailDisplay>();
        detail.Clear();
        foreach (string id in new[] { "Wren", "Tove", "Rook", "Briar" }) GameScene.Own(id, 1);
        // The weak heroes fill all four places, so the mark can't be about an empty one. The
        // stronger heroes from the constructor stay outside, and the mark must go once AutoFill
        // has brought them in.
        detail.Loadout!.SetCharacterIds(new Dictionary<int, string> { [0] = "Wren", [1] = "Tove", [2] = "Rook", [3] = "Briar" });
        Run(1);
        Assert.NotNull(World.Find("Fill/More/Better"));
        detail.AutoFill();
        Run(1);
        Assert.Null(World.Find("Fill/More/Better"));
    }

    /// <summary>All places share three saved parties. The last one may have been filled for another place.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_key_is_not_spent_on_a_weak_party_unless_the_player_wants_that(bool takesBest)
    {
        Stage(Place).SetLevelLock(30);
        Screens.OpenTrialDetailDisplay(Place, 29);
        Run(0.5);
        var detail = Shown<UITrialDetailDisplay>();
        detail.Clear();
        detail.Loadout!.SetCharacter(0, GameScene.Own("Grunda"));
        // The party has a single hero for a hard level, so the tap may only raise a question. No
        // key is taken and no fight begins before the answer.
        Tap("Paper/Challenge");
        Assert.Equal((3, null), (Amount(Key), Find<UITrialPopup>()));
        // Both answers begin the trial. Confirming brings the best party, in which Odile fights;
        // cancelling goes with the party as it is, so she must be missing.
        Tap(takesBest ? "Answers/Confirm" : "Answers/Cancel", 1.5);
        Assert.Equal((takesBest, true), (TrialLane.CharacterIds.Contains("Odile"), TrialLane.Manager is Trial));
    }

    [Fact]
    public void A_party_that_has_gone_cannot_be_sent_home()
    {
        // Clears the page in the same frame as the challenge. The battle must have all four heroes
        // nevertheless, so it can't depend on what the page holds after the challenge.
        OpenTrial(static detail => detail.Clear());
        Assert.Equal(4, TrialLane.Manager!.PlayerCharacters.Count(static c => c != null));
    }

    [Fact]
    public void Whoever_a_rule_keeps_out_is_shown_but_cannot_go()
    {
        // The spring's keeper lets only heroes of Water in.
        Stage("KeeperStage").SetIsUnlocked(true);
        Stage("KeeperStage").SetLevelLock(2);
        Screens.OpenTrialDetailDisplay("KeeperStage", 2);
        Run(0.5);
        var detail = Shown<UITrialDetailDisplay>();
        Assert.Equal("WaterParty", detail.Loadout!.Id);
        detail.AutoFill();
        Run(0.5);
        // Only one of the heroes fits the rule. AutoFill must leave the other places empty and not
        // fill them with somebody who couldn't go.
        Assert.Equal("Odile", Assert.Single(detail.Loadout.GetCharacters().OfType<Character>()).Id);
        detail.Clear();
        Run(0.5);

        detail.contoller!.OpenCharacterSelectPopup(0);
        Run(0.5);
        var select = Shown<UICharacterSelectDisplay>();
        Assert.Equal("Odile", select.GetCharacter(0)!.Id);
        var offered = Enumerable.Range(0, select.Count).Select(i => select.GetCharacter(i)!).ToList();
        Assert.Contains(offered, static c => c.Id == "Bram");
        // Heroes who fit are offered first, so the last one is shut out. A click on him leaves the
        // selection open, while a click on the first one puts him into the party.
        select.OnCandidateClick(offered[^1]);
        Assert.True(select.IsActive);
        select.OnCandidateClick(offered[0]);
        Run(0.5);
        Assert.Equal(offered[0], detail.Loadout.GetCharacters()[0]);

        // Writes to the party directly, past the selection that would have refused him. The page
        // must still mark his place and the whole party, and the challenge must do nothing.
        detail.Loadout.SetCharacter(1, GameScene.Own("Bram"));
        Run(1);
        Assert.Equal([false, true], detail.contoller.items.Take(2).Select(static i => i.barred!.Owner.IsActive));
        Assert.True(detail.contoller.misfitMark!.Owner.IsActive);
        detail.Challenge();
        Assert.Null(Find<UITrialPopup>());
    }

    [Fact]
    public void The_fill_button_is_marked_as_long_as_it_finds_somebody()
    {
        Stage("KeeperStage").SetIsUnlocked(true);
        Stage("KeeperStage").SetLevelLock(2);
        // The only hero of Water stays at a place on the map.
        NodeFactory.Instance.Instances["MillHill"].SetCharacter(0, GameScene.Own("Odile"));
        Screens.OpenTrialDetailDisplay("KeeperStage", 2);
        Run(0.5);
        var mark = Shown<UITrialDetailDisplay>().contoller.isAssignableMark!.Owner;
        // The party is empty, but nobody who is free fits the rule. The mark is about heroes who
        // can be placed and not about free places, so it must be off.
        Assert.False(mark.ActiveSelf);
        // One comes by letter.
        GameScene.Own("Seren");
        Run(0.1);
        Assert.True(mark.ActiveSelf);
    }

    [Fact]
    public void After_a_victory_the_rule_is_still_the_one_that_was_fought_under()
    {
        Hold("HallKey", 3);
        GameScene.Own("Odile").SetLevel(100);
        OpenTrial("HallStage");
        string rule = World.Find<GameSlotModifiersSetter>()!.contextHolders[0].Context!.Instance!.NameKey;
        Until(static () => Find<UITrialResultPopup>() != null);
        // The victory has moved the stage on to index 1, but the result still belongs to the fight
        // at index 0. If the rule were read from the stage's present level, it would change under
        // the player's eyes.
        Assert.Equal(1, Stage("HallStage").LevelIndex);
        Assert.Equal(rule, World.Find<GameSlotModifiersSetter>()!.contextHolders[0].Context!.Instance!.NameKey);
    }

    [Fact]
    public void Whoever_still_stands_when_the_time_is_over_hears_that_it_takes_a_harder_hitter()
    {
        // The time limit belongs to the level's definition and not to this fight, so it is put
        // back in the finally block even if the result never appears.
        var level = Stage(Place).Definition.GetLevel(0);
        int limit = level.TimeLimit;
        level.TimeLimit = 2;
        try
        {
            OpenTrial();
            Until(static () => Find<UITrialResultPopup>() != null);
        }
        finally
        {
            level.TimeLimit = limit;
        }
        var result = Find<UITrialResultPopup>()!;
        Run(0.2);
        Assert.Equal(Localization.Get("Trial.Defeat.Late"), result.title!.Text);
        // With one more second, the party would have won. The help says that, and mentions no days of training.
        foreach (var foe in TrialLane.Manager!.Waves.SelectMany(static w => w)) foe.Health = 1;
        result.OpenHelp();
        Until(static () => Find<UIHelpPopup>() != null);
        Assert.Equal((true, true), (Shown<UIHelpPopup>().WasClose, Shown<UIHelpPopup>().WasLate));
    }

    /// <summary>Paladins survive everything, but don't win in time.</summary>
    [Fact]
    public void Where_time_is_short_the_best_party_is_one_that_hits_hard_enough()
    {
        string[] slow = ["Odile", "Brannoch", "Ossus", "Ysolde"];
        foreach (string id in slow) GameScene.Own(id, 110);
        GameScene.Own("Nyx", 110);
        GameScene.Own("Tamsin", 110);
        var heroes = CharacterFactory.Instance.Instances.Values.ToList();
        var level = GameStageFactory.Instance.Instances["TowerStage"].Definition.GetLevel(0);
        var paladins = slow.Select(static id => GameScene.Own(id)).ToArray();
        int limit = level.TimeLimit;
        // The short limit is needed only while the worth is made. The worth goes on judging by a
        // sixth of the time after the level has its own limit again, so nothing has to be cleaned
        // up after the checks.
        level.TimeLimit = limit / 6;
        var worth = PartyWorth.At(level);
        level.TimeLimit = limit;
        // Checks the premise first. If these four were quick enough, the choice below wouldn't
        // show that time matters.
        Assert.True(worth.IsTooSlow(paladins));
        var best = worth.Choose(heroes, 4, []);
        Assert.Contains(best, static c => c.Id is "Nyx" or "Tamsin");
        // Choosing and scoring must agree: the party that was chosen also gets the higher score
        // under the same time limit.
        Assert.True(worth.ScoreOf([.. best]) > worth.ScoreOf(paladins));
    }

    /// <summary>A hero's job only matters in a party of several heroes.</summary>
    [Fact]
    public void Whoever_goes_alone_is_the_one_with_the_highest_score_there()
    {
        foreach (string id in new[] { "Odile", "Nyx", "Seren", "Aldous" }) GameScene.Own(id, 60);
        var heroes = CharacterFactory.Instance.Instances.Values.ToList();
        var worth = PartyWorth.At(Stage(Place).Definition.GetLevel(0));
        // Compares the quick search with the plain way of scoring each hero as a party of one and
        // taking the highest. A bonus for a job would make the two differ.
        Assert.Equal(heroes.Max(h => worth.ScoreOf([h])), worth.BestOf(heroes, 1));
    }

    /// <summary>The foes in the gold cave don't hit back. More damage brings more gold there, whatever the scores say.</summary>
    [Fact]
    public void Where_only_blows_count_the_best_party_leaves_the_shields_at_home()
    {
        // The first four are ten levels above the others, so a choice by strength alone would take
        // them. None of them may be in the best party here.
        string[] strongest = ["Odile", "Brannoch", "Ossus", "Ysolde"], quickest = ["Nyx", "Tamsin", "Wren", "Lirael"];
        foreach (string id in strongest) GameScene.Own(id, 100);
        foreach (string id in quickest) GameScene.Own(id, 90);
        var worth = PartyWorth.At(Stage("GoldStage").Definition.GetLevel(0));
        var best = worth.Choose(CharacterFactory.Instance.Instances.Values.ToList(), 4, []);
        Assert.DoesNotContain(best, c => strongest.Contains(c.Id));
        Assert.True(worth.ScoreOf([.. best]) > worth.ScoreOf([.. strongest.Select(static id => GameScene.Own(id))]));
    }

    [Fact]
    public void One_press_brings_the_best_party_and_asks_only_when_somebody_has_to_leave()
    {
        Screens.OpenTrialDetailDisplay(Place, 0);
        Run(0.5);
        var party = Shown<UITrialDetailDisplay>().Loadout!;
        string[] strong = ["Bram", "Aldous", "Lirael"];
        foreach (string id in strong) GameScene.Own(id).SetLevel(90);
        // The empty text is a free place, so the first press only has to add somebody. Nobody
        // leaves, and no question is asked.
        party.SetCharacterIds(new Dictionary<int, string> { [0] = "Bram", [1] = "Aldous", [2] = "Lirael", [3] = "" });
        Run(0.5);
        Tap("FillBox/Fill");
        Assert.Null(Find<UIAutoFillConfirmPopup>());
        // The new hero is the toughest one, so he is placed in front at once.
        string fourth = party.CharacterIds[0]!;
        Assert.Equal("Odile", fourth);
        // The three others may have moved when the new hero went to the front, so both sides are
        // sorted and only the names are compared.
        Assert.Equal(strong.Order(), party.CharacterIds.Skip(1).Order());

        // The party is full now and this hero is better than one of its members, so somebody has
        // to leave and the next press must ask.
        GameScene.Own("Karrog", 99, 4);
        Tap("FillBox/Fill");
        string question = Shown<UIAutoFillConfirmPopup>().message.Text;
        Tap("Buttons/Confirm");
        string?[] best = [.. party.CharacterIds];
        // What the question promised is what the page shows.
        Assert.EndsWith($"\u00a0{PartyWorth.ScoreAt(Stage(Place).Definition.GetLevel(0), party.GetCharacters()):N0}", question, StringComparison.Ordinal);
        // Karrog has taken Bram's place. The order isn't the point here, so both lists are sorted.
        Assert.Equal(new[] { "Aldous", "Lirael", fourth, "Karrog" }.Order(), best.Order());
        Run(1);
        Tap("FillBox/Fill");
        Assert.Null(Find<UIAutoFillConfirmPopup>());
        // The third press finds nothing better. It must neither ask nor shuffle the party, so the
        // places are compared in their order this time.
        Assert.Equal(best, party.CharacterIds);
    }

    /// <summary>Only the player takes a hero away from a place on the map. A hero who was called that way stays in the party.</summary>
    [Fact]
    public void Best_party_names_who_would_do_better_and_stays_on_the_map()
    {
        GameScene.Own("Odile").SetLevel(99);
        NodeFactory.Instance.Instances["MillHill"].SetCharacter(0, GameScene.Own("Odile"));
        GameScene.Own("Nyx", 40, 4);
        Screens.OpenTrialDetailDisplay(Place, 0);
        Run(0.5);
        var detail = Shown<UITrialDetailDisplay>();
        var party = detail.Loadout!;
        // She would be the strongest, but she stays at MillHill, so the first press makes the best
        // party without her. The second press has nothing left to improve and names her and her
        // place instead, in a single message.
        detail.AutoFill();
        Run(0.5);
        Assert.DoesNotContain("Odile", party.CharacterIds);
        int score = Score();
        detail.AutoFill();
        Run(0.2);
        string hint = Localization.Get("Party.BetterGuest", Localization.Get(GameScene.Own("Odile").Definition.NameKey), Localization.Get(NodeFactory.Instance.Definitions["MillHill"].NameKey));
        Assert.Single(World.FindAll<UIMessageOverlayItem>(), t => t.title!.Text == hint);

        // If there are free places, the other heroes join her.
        party.SetCharacterIds(new Dictionary<int, string> { [0] = "Odile", [1] = "Nyx", [2] = "", [3] = "" });
        Run(0.5);
        detail.AutoFill();
        Assert.Contains("Odile", party.CharacterIds);
        Assert.DoesNotContain("", party.CharacterIds);
        // The first score belongs to the best party without her. The party that keeps her and
        // fills its free places must be worth more.
        Assert.True(Score() > score);

        int Score() => PartyWorth.ScoreAt(detail.StageLevel, party.GetCharacters());
    }

    [Fact]
    public void A_hero_moves_to_another_place_of_the_party()
    {
        Screens.OpenTrialDetailDisplay(Place, 0);
        Run(0.5);
        var detail = Shown<UITrialDetailDisplay>();
        detail.AutoFill();
        Run(0.5);
        string?[] before = [.. detail.Loadout!.CharacterIds];
        var panel = detail.contoller!;
        panel.SelectItem(panel.items[0]);
        panel.miniPopup!.ChangePosition();
        // While a hero waits for his new place, the three other places shake to show that they can
        // be chosen. His own must stay still.
        Assert.Equal([false, true, true, true], panel.items.Select(static i => i.IsShaking));
        // Trades the two places: a party of A, B, C, D becomes D, B, C, A. The heroes between them
        // don't move.
        panel.SelectItem(panel.items[3]);
        Assert.Equal([before[3], before[1], before[2], before[0]], detail.Loadout.CharacterIds);
        Assert.DoesNotContain(panel.items, static i => i.IsShaking);

        // The place that was just taken is still turning round.
        panel.SelectItem(panel.items[3]);
        Assert.Equal(before[0], panel.miniPopup.Character!.Id);
        panel.miniPopup.ChangePosition();
        // Trades again, from the place that the hero has just reached: D, B, C, A becomes D, A, C,
        // B. The page must therefore know him at his new place, even while it is still turning.
        panel.SelectItem(panel.items[1]);
        Assert.Equal([before[3], before[0], before[2], before[1]], detail.Loadout.CharacterIds);
    }

    [Fact]
    public void A_party_is_kept_and_taken_over_again()
    {
        Loadout? taken = null;
        Screens.OpenLoadoutPopup(["Bram", "", "Odile", ""], l => taken = l);
        Run(0.5);
        var popup = Shown<UILoadoutPopup>();
        popup.LoadLoadout();
        // Nothing is selected yet, so loading must neither close the popup nor hand anything over.
        Assert.True(popup.IsActive && taken == null);
        popup.SelectLoadout(popup.items[1].Loadout!);
        popup.SaveLoadout();
        popup.OnExitClick();
        Run(0.5);
        Screens.OpenLoadoutPopup(["Bram", "", "Odile", ""], l => taken = l);
        Run(0.5);
        popup = Shown<UILoadoutPopup>();
        // The second entry, which the party was saved in, must be selected when the popup opens
        // again, so that it can be loaded without another click.
        Assert.Equal([false, true], popup.items.Take(2).Select(static i => i.IsSelected));
        popup.LoadLoadout();
        // The empty places have to come back as well. Without them, Odile would move from the
        // third place to the second.
        Assert.Equal(["Bram", "", "Odile", ""], taken!.CharacterIds);
    }

    [Fact]
    public void The_help_after_a_defeat_leads_to_places_on_the_map()
    {
        Screens.OpenDefeatHelpPopup();
        Run(0.5);
        Tap("Ways/Hall");
        Run(1);
        Assert.Equal(SectorType.Hall, Shown<UISectorDisplay>().SectorType);
    }

    [Fact]
    public void The_help_after_a_defeat_begins_with_the_partys_free_places()
    {
        GameScene.Own("Bram");
        var lost = Stage(Place).Definition.GetLevel(0);
        Screens.OpenDefeatHelpPopup(lost);
        Run(0.5);
        Assert.Null(World.Find("Ways/Tours"));
        // Free places come first, and this way leads straight to the page of the level that was
        // lost.
        Tap("Ways/Party");
        Run(0.5);
        var detail = Shown<UITrialDetailDisplay>();
        Assert.Equal(lost, detail.StageLevel);
        foreach (string id in new[] { "Odile", "Nyx", "Wren" }) GameScene.Own(id);
        detail.AutoFill();
        // The party is full now, so gold makes the next kind of advice possible: improving one of
        // the heroes who fought, and not just anybody the player owns.
        GameScene.Give("Gold", 100000);
        Screens.OpenDefeatHelpPopup(lost);
        Run(0.5);
        Tap("Ways/First");
        Run(0.5);
        Assert.Contains(Shown<UICharacterDetailPopup>().Character!.Id, detail.Loadout!.CharacterIds);
        GameScene.Give("Gold", 0);
        Screens.OpenDefeatHelpPopup(lost);
        Run(0.5);
        // With a full party and no gold, neither of the earlier ways is left. Only now does the
        // help send the player on tours.
        Assert.Equal((null, null), (World.Find("Ways/Party"), World.Find("Ways/First")));
        Tap("Ways/Tours");
        Until(static () => Find<UIHelpPopup>() == null);
        // After a narrow defeat, the help mentions no days of training. If the party becomes much stronger while the page is open, the page
        // no longer says that something is missing.
        Screens.OpenDefeatHelpPopup(Stage(Place).Definition.GetLevel(20), wasClose: true, wasLate: true);
        Run(0.5);
        var story = World.Find("Ways")!.Get<UIDefeatAdvice>()!.story;
        Assert.Equal(Localization.Get("Help.Defeat.Late"), story.Text);
        foreach (var hero in detail.Loadout.GetCharacters()) hero!.SetLevel(140);
        GameScene.Give("Gold", 1);
        Run(0.5);
        Assert.Equal(Localization.Get("Help.Defeat.Text"), story.Text);
    }

    /// <summary>Expensive levels come after free improvements, and each improvement must bring exactly what the page says.</summary>
    [Fact]
    public void The_help_after_a_defeat_begins_with_the_most_score_for_the_price()
    {
        string[] heroes = ["Odile", "Nyx", "Wren", "Aldous"];
        foreach (string id in heroes) GameScene.Own(id).SetLevel(140);
        // Odile is far below the others, so her next level is an improvement that the help should
        // find.
        GameScene.Own("Odile").SetLevel(100);
        GameScene.Own("Odile").SetGrade(5);
        GameScene.Own("Odile").SetLimitLevel(9);
        ItemFactory.Instance.CreateInstance(ItemFactory.Instance.Definitions["BellHammer"].CreateSaveData(0, 0), out var hammer);
        var lost = Stage(Place).Definition.GetLevel(0);
        var party = ProjectManager.I.GameSlot.GetLoadout(lost);
        party.SetCharacterIds(heroes.Index().ToDictionary(static h => h.Index, static h => h.Item));
        // Empties all purses, so that the help can only find what is paid for below. The gold is
        // enough for exactly one level of Odile, which gives exactly one improvement.
        foreach (var currency in CurrencyFactory.Instance.Instances.Values) currency.SetAmount(0);
        GameScene.Give("Gold", CharacterLevelUpTools.GetLevelUpCost(GameScene.Own("Odile")));
        Assert.Single(Find());

        foreach (string purse in new[] { "PaladinBook", "Ore", "WeaponParts" }) GameScene.Give(purse, 100000);
        var rises = Find();
        // The materials make further improvements possible, and these must come before the level,
        // which was the only one a moment ago.
        Assert.True(rises.Count > 2 && rises[^1].Name == Localization.Get("Help.Rise.Level", Localization.Get("Character.Odile.Name")));
        Check(static r => r.Name.Contains("skill", StringComparison.Ordinal), static () => CharacterSkillLevelUpTools.TrySkillLevelUp(GameScene.Own("Odile"), 0, out _));
        // A single level of an item adds very little, so several are shown as one step, as with heroes.
        Check(r => r.Name.StartsWith($"Odile's {Localization.Get(hammer!.Definition.NameKey)}, ", StringComparison.Ordinal), () => ItemLevelUpTools.TryLevelUpAsMuch(hammer!, 10, out _));

        List<PartyRise> Find() => PartyRise.Find(lost, [.. party.GetCharacters().OfType<Character>()]);
        int Score() => PartyWorth.ScoreAt(lost, party.GetCharacters());

        // Notes the score and the promised gain, buys the improvement and compares exactly: with a
        // score of 1000 and a gain of 25, the party must be worth 1025 afterwards. The
        // improvements are looked up anew each time, because an earlier purchase changes what the
        // next one brings.
        void Check(Predicate<PartyRise> isIt, Func<bool> buy)
        {
            var (before, gain) = (Score(), Find().Find(isIt)!.Gain);
            Assert.True(buy());
            Run(0.2);
            Assert.Equal(before + gain, Score());
        }
    }

    /// <summary>A few keys bring only a part of the essence that is needed.</summary>
    [Theory]
    [InlineData(4, "Gather")]
    [InlineData(30, "Later")]
    public void The_help_after_a_defeat_says_what_takes_longer_than_today(int keys, string key)
    {
        Character[] party = [.. new[] { "Odile", "Nyx", "Wren", "Aldous" }.Select(static id => GameScene.Own(id, 40, 5))];
        var place = Stage(Place).Definition;
        // Finds the first level that recommends over 2 percent more than the party is worth. A
        // party of 1000 is therefore tested at the first level that asks for more than 1020,
        // whatever the level data say.
        var lost = Enumerable.Range(0, place.LevelLimit).Select(place.GetLevel).First(l => l.RecommendedBattleScore > PartyWorth.ScoreAt(l, party) * 1.02);
        ProjectManager.I.GameSlot.GetLoadout(lost).SetCharacterIds(party.Index().ToDictionary(static h => h.Index, static h => h.Item.Id));
        Stage(Place).SetLevelCleared(lost.StageLevel - 1, false);
        foreach (var currency in CurrencyFactory.Instance.Instances.Values) currency.SetAmount(0);
        GameScene.Give("OdileSoul", 1000);
        GameScene.Give(Key, keys);
        Screens.OpenDefeatHelpPopup(lost);
        Run(0.5);
        // Cuts the text at its placeholders, so that the test needn't know what is filled in. From
        // "A {0} b {1} c" it keeps "A " and " b ", which must stand at the start and somewhere in
        // the label.
        string[] words = Localization.Get($"Help.Defeat.{key}").Split("{0}");
        string text = World.Find("Ways/First/Text")!.Get<Label>()!.Text;
        Assert.StartsWith(words[0], text, StringComparison.Ordinal);
        Assert.Contains(words[1].Split("{1}")[0], text, StringComparison.Ordinal);
    }

    /// <summary>After a defeat, the help must not lead to locked features, nor to anything that the player can't pay for.</summary>
    [Fact]
    public void The_help_after_a_defeat_offers_only_what_can_be_had_now()
    {
        string[] ways = ["Shrine", "Hall", "Store"];
        // Opens the help, notes which of the ways exist and closes it again, so that the next call
        // sees a fresh page. The result keeps the order of the list above, which lets it be
        // compared with that list directly.
        string[] Offered()
        {
            Screens.OpenDefeatHelpPopup(Stage(Place).Definition.GetLevel(0));
            Run(0.5);
            string[] offered = [.. ways.Where(static w => World.Find($"Ways/{w}") != null)];
            Shown<UIHelpPopup>().OnExitClick();
            Run(1);
            return offered;
        }

        Hold("SummonTicket", 1);
        Assert.Equal(ways, Offered());
        // The hall can be entered with either of its keys, so both have to go before its way may
        // disappear. The shrine needs the ticket, and the store has to be locked.
        foreach (string purse in new[] { "SummonTicket", "HallKey", "HallAdKey" }) Hold(purse, 0);
        ProjectManager.I.UI.IsStoreUnlocked = false;
        Assert.Empty(Offered());

        // A ticket comes while the player reads.
        Screens.OpenDefeatHelpPopup(Stage(Place).Definition.GetLevel(0));
        Run(0.5);
        Hold("SummonTicket", 1);
        // The page stays open this time, so the way has to appear through the change of the purse
        // alone.
        Run(0.5);
        Assert.NotNull(World.Find("Ways/Shrine"));
    }

    private static T? Find<T>() where T : Component => World.Find<T>();

    private static void OpenTrial(string place = Place) => OpenTrial(static _ => { }, place);

    /// <param name="andThen">Action in the same frame in which the fight begins.</param>
    private static void OpenTrial(Action<UITrialDetailDisplay> andThen, string place = Place)
    {
        // Fights at LevelMax, so a test selects the level by setting that first. After a victory,
        // the same call would try the next level.
        Screens.OpenTrialDetailDisplay(place, Stage(place).LevelMax);
        Run(0.5);
        var detail = Shown<UITrialDetailDisplay>();
        // Replaces whatever party was saved with the best one that fits. Tests that need a weak
        // party must weaken the heroes themselves.
        detail.AutoFill();
        detail.Challenge();
        andThen(detail);
        Run(1);
        // Fails here if the challenge was refused, for example without a key, and not later with a
        // puzzling time-out.
        Assert.True(TrialLane.Manager is Trial);
    }

    /// <summary>
    /// Runs the game in steps until the condition holds. The condition is asked first, so no time
    /// passes if it holds already, and nothing runs after it has become true. Time is game time. A
    /// change can be noticed up to one step late, so tests that compare things within a frame pass
    /// Frame. The test fails when the limit is reached.
    /// </summary>
    private static void Until(Func<bool> isDone, double mostSeconds = 100, double step = 0.1)
    {
        for (double t = 0; !isDone(); t += step)
        {
            Assert.True(t < mostSeconds, "It took too long");
            Run(step);
        }
    }
}

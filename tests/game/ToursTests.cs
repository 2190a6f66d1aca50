/*
 * Plays the lanes of the game through their pages and checks what the player reads, pays and may
 * click there. A test first prepares heroes, gold and lanes through GameScene, then opens a page
 * through Screens and lets game time pass with Run, because pages and fights move on during that
 * time. It acts with Tap, Click or raw events in InputQueue, and compares labels and scene objects
 * with the state of the heroes and lanes. Where a fight matters, the tests set the health of the
 * fighters themselves, so that it is certain who is hurt most at the moment of a click.
 */
using System.Numerics;
using Autoplay;
using Scenes.Game;
using Wendmoor.Fablewick.Types;

namespace Tests.Game.Screens;

/// <summary>
/// Strings such as "Help/Heal" are paths of objects in the scene, so whoever renames an object
/// there has to change them here too. Null from World.Find is taken to mean that the player doesn't
/// see the object.
/// </summary>
public sealed class ToursTests : ScreenTest
{
    /// <summary>Returns the score that the lane's header shows.</summary>
    private static int ScoreOf(GameSlot lane) => LaneProgress.Of(lane)!.ScoreAt(LaneProgress.Of(lane)!.Ahead);

    [Fact]
    public void A_formations_icons_stand_in_the_order_of_the_portraits()
    {
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Odile", "Aldous", "Lirael");
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        // Pairs the horizontal position of each slot with its index and sorts by position, so that
        // the heroes come from left to right as on the screen, whatever the order of the slots in
        // their array is.
        var portraits = Shown<UITourDetailDisplay>().slots.Select(static (s, i) => (((RectShape)s.Transform).WorldRect.X, i)).Order()
            .Select(p => CharacterFactory.Instance.Definitions[lane.CharacterIds[p.i]!].job!.Icon);
        // The icons are sorted by their position too. The order of the list may therefore differ
        // from that on the screen without failing the test.
        Assert.Equal(portraits, Named("Formations/Jobs").GetBelow<UITourDetailPopupFormation>()!.icons.OrderBy(static i => i.Shape.WorldRect.X).Select(static i => i.Sprite));
    }

    [Fact]
    public void A_party_that_has_become_stronger_counts_its_score_up_in_the_lanes_header()
    {
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Odile");
        Screens.OpenToursWindow();
        Run(1.5);
        // Has to be stored before the purchase, because ScoreNow calculates the score anew
        // whenever it is called.
        int before = ScoreNow();
        Assert.Null(World.Find("Line/Score"));
        Hold("Gold", 5000);
        Tap("LevelUp/Button");
        Run(0.5);
        Assert.True(ScoreNow() > before);
        // The header tells the difference and not the new score: if the score rises from 1,200 to
        // 1,350, the text is made with 150.
        Assert.Equal(Localization.Get("Heroes.LevelGain", $"{ScoreNow() - before:N0}"), World.Find("Now/Value")!.Get<Label>()!.Text);
        // The gain takes the place of the level in the line, and the two assertions after the next
        // pause check that the level comes back when the gain has gone.
        Assert.Null(World.Find("Line/Level"));
        Run(3);
        Assert.Null(World.Find("Line/Score"));
        Assert.NotNull(World.Find("Line/Level"));

        int ScoreNow() => ScoreOf(lane);
    }

    [Fact]
    public void A_tough_bosss_mark_gives_way_to_the_score_together_with_the_level()
    {
        // Level 11 has a boss who is tough for these four, which the next assertion on the mark
        // makes sure of. Without it, the last one would prove nothing.
        GameScene.Send("Lane0", "GlimmerHollow", 11, "Bram", "Odile", "Seren", "Nyx");
        Screens.OpenToursWindow();
        Run(1.5);
        Assert.NotNull(World.Find("Difficulty"));
        // Raises the score without any button, so the header has to notice the change of the hero
        // by itself.
        GameScene.Own("Odile").SetLevel(10);
        Run(0.5);
        Assert.NotNull(World.Find("Line/Score"));
        Assert.Null(World.Find("Difficulty"));
    }

    /// <summary>The button raises the weakest hero, wherever that hero fights. It always looks enabled, because it is.</summary>
    [Theory]
    [InlineData(false, true, false)]
    [InlineData(true, true, true)]
    [InlineData(true, false, false)]
    public void The_level_button_says_when_the_heros_lane_has_nothing_left_to_win(bool isWon, bool isStrong, bool isIdle)
    {
        // The three cases are a land that isn't won, a won land with a party near its limit, and a
        // won land with a weak party. Just the second leaves nothing to win, since the weak party
        // can still gain something from levels.
        var land = Stage("WhisperMeadow");
        if (isWon) land.SetLevelCleared(land.Definition.LevelLimit, false);
        string[] party = ["Bram", "Odile", "Lirael", "Selka"];
        // One level below the most, so that the heroes are as strong as possible while the button
        // still has a level to sell.
        if (isStrong)
            foreach (string id in party) GameScene.Own(id).SetLevel(CharacterLevelUpTools.LevelMost(GameScene.Own(id)) - 1);
        GameScene.Send("Lane0", land.Id, isWon ? land.Definition.LevelLimit : 0, party);
        Hold("Gold", 1_000_000);
        Screens.OpenToursWindow();
        Run(1.5);
        // Compares both signs at once, so that exactly one of them has to be there. For an idle
        // lane, "Price/Won" must exist and "Price/Gain" must not.
        Assert.Equal((isIdle, !isIdle), (World.Find("Price/Won") != null, World.Find("Price/Gain") != null));
    }

    /// <summary>
    /// Bram reaches his limit during the clicks, and the button then turns to Odile, whose levels
    /// cost more. The clicks that were still meant for Bram must not pay for that.
    /// </summary>
    [Fact]
    public void Whoever_clicks_fast_for_cheap_levels_buys_no_dear_ones()
    {
        GameScene.Own("Odile").SetLevel(60);
        GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Odile");
        // Five levels are fewer than six clicks can buy, so some clicks are certain to come after
        // the last cheap level.
        GameScene.Own("Bram").SetLevel(CharacterLevelUpTools.LevelMost(GameScene.Own("Bram")) - 5);
        // So much gold that a lack of it can't be the reason why Odile stays at level 60.
        Hold("Gold", 1_000_000_000);
        Screens.OpenToursWindow();
        Run(1.5);
        // Found once before the clicks, like a finger that stays where it is, even if the button
        // offers something else in the meantime.
        var place = Pointer.FindPoint(World.Find("LevelUp/Button")!)!.Value;
        for (int i = 0; i < 6; i++)
            foreach (var kind in new[] { InputKind.PointerDown, InputKind.PointerUp })
            {
                // Press and release are each followed by 0.08 seconds, so a click takes 0.16
                // seconds and all six take about one second.
                InputQueue.Post(new InputEvent(kind) { Position = place });
                Run(0.08);
            }
        // Bram has to be exactly at his limit, which shows that the clicks did count, and Odile
        // exactly where she began.
        Assert.Equal((CharacterLevelUpTools.LevelMost(GameScene.Own("Bram")), 60), (GameScene.Own("Bram").Level, GameScene.Own("Odile").Level));
    }

    /// <summary>The longest frame is simulated in four steps, and input that arrives meanwhile is handled in the next frame.</summary>
    [Theory]
    [InlineData("LevelUp/Button", 10)]
    [InlineData("Place0/LevelUp", 1)]
    public void A_short_click_on_a_slow_machine_is_no_holding(string button, int levels)
    {
        GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram");
        Hold("Gold", 1_000_000);
        Screens.OpenToursWindow();
        Run(1.5);
        // The button in "Place0/LevelUp" is on the lane's own page. If the button isn't found on
        // the page of all lanes, that page is opened first.
        if (World.Find(button) == null) Tap("View/Battle");
        Run(0.5);
        int before = GameScene.Own("Bram").Level;
        // Bram is the one hero in the lane, so either button raises him, and his level alone tells
        // how much was bought.
        var place = Pointer.FindPoint(World.Find(button)!)!.Value;
        foreach (var kind in new[] { InputKind.PointerDown, InputKind.PointerUp })
        {
            InputQueue.Post(new InputEvent(kind) { Position = place });
            // A third of a second in frames of a twelfth makes four steps. The button sees a long
            // time pass between press and release, and could take that for holding, which would
            // buy more than the 10 levels or the 1 level of a single click.
            Run(1 / 3.0, frame: 1 / 12.0);
        }
        Assert.Equal(levels, GameScene.Own("Bram").Level - before);
    }

    [Fact]
    public void Clicks_wait_when_all_cards_move_because_a_lane_has_opened()
    {
        GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram");
        // Locks the other lanes, so that opening Lane1 further down is a real change that makes
        // the cards move.
        foreach (var lane in GameSlotFactory.Instance.Tours) lane.SetIsUnlocked(lane.Id == "Lane0");
        Screens.OpenToursWindow();
        Run(1.5);
        // Shows that clicks count before the change. Otherwise the page might be ignoring them for
        // another reason.
        Assert.False(IsIgnored());
        Slot("Lane1").SetIsUnlocked(true);
        Run(0.1);
        Assert.True(IsIgnored());
        // Together with the tenth of a second before, 1.3 seconds have passed since the lane
        // opened, and by then clicks have to count again.
        Run(1.2);
        Assert.False(IsIgnored());

        // Looks up the centre of the first card at each call, because the card may have moved
        // since the last one.
        static bool IsIgnored() => Pointer.IsIgnored(Sight.PixelsOf(Shown<UIToursWindow>().Cards[0].Owner).Centre);
    }

    /// <summary>In far lands, a boss needs hardly more than the levels before him.</summary>
    [Fact]
    public void A_party_that_reaches_a_boss_is_told_what_helps_against_him()
    {
        var land = Stage("LanternWood");
        var boss = land.Definition.GetLevel(5);
        // Level 3 is won and the boss stands at level 5, so one level lies between the party and
        // him.
        land.SetLevelCleared(3, false);
        var lane = GameScene.Send("Lane0", land.Id, 3, "Bram", "Odile", "Lirael", "Selka");
        // Raises all four heroes together, one level at a time, and stops at the first level where
        // their score reaches nine tenths of what is advised. If 1,000 is advised, the loop ends
        // at 900 or slightly more, so the party is near the boss's strength but may still lack
        // some.
        for (int level = 1; LaneProgress.Of(lane)!.ScoreAt(boss) < boss.RecommendedBattleScore * 0.9; level++)
            foreach (string? id in lane.CharacterIds) GameScene.Own(id!).SetLevel(level);
        foreach (string books in new[] { "FighterBook", "ArcherBook", "MageBook" }) Hold(books, 200);
        Screens.OpenToursWindow();
        Run(2);
        // Kept for the comparison at the end, because the need is worked out again when the lane
        // moves on.
        var before = LaneProgress.Of(lane)!.Need;
        // Level 4 comes directly before the boss. The advice has to change here already, from the
        // next step to the fight that lies ahead.
        lane.Play(land.Definition.GetLevel(4));
        Run(2);
        Assert.Equal((NeedKind.Step, NeedKind.Fight), (before, LaneProgress.Of(lane)!.Need));
    }

    /// <summary>The party is empty for a moment while it is filled.</summary>
    [Fact]
    public void A_party_that_is_filled_anew_counts_its_score_from_the_one_before()
    {
        // These three are stronger than the new heroes in the lane, so the button that fills the
        // party has a reason to exchange somebody.
        foreach (string id in new[] { "Odile", "Lirael", "Seren" }) GameScene.Own(id).SetLevel(20);
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Wren", "Pip", "Anselm");
        Screens.OpenToursWindow();
        Run(1.5);
        int before = ScoreOf(lane);
        Tap("View/Battle");
        // Filling empties the places first, and the score passes through the value of an empty
        // party. The choice counts after it is confirmed.
        Tap("Buttons/Fill");
        Tap("Buttons/Confirm");
        Run(1);
        int after = ScoreOf(lane);
        Assert.True(after > before);
        // The gain is measured from the party before the exchange. If the score goes from 500 over
        // 0 to 800, the text must say 300, and not 800.
        Assert.Equal(Localization.Get("Heroes.LevelGain", $"{after - before:N0}"), World.Find("Now/Value")!.Get<Label>()!.Text);
    }

    /// <summary>The clock of a trial stays visible for a moment after the trial, and the next battle has no time limit.</summary>
    [Fact]
    public void A_won_trial_is_followed_by_no_defeat()
    {
        // Strong enough to win the trial at level 5 within the minute that the loop below allows.
        GameScene.Own("Bram").SetLevel(50);
        Screens.OpenToursWindow();
        Run(1.5);
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 5, "Bram");
        // Ends as soon as the lane has left level 5, so that the following pause begins right
        // after the victory.
        for (int i = 0; i < 60 && lane.StageLevelIndex == 5; i++) Run(1);
        // Needed because the loop also ends after 60 rounds. A trial that was still going on would
        // otherwise count as one without defeat.
        Assert.NotEqual(5, lane.StageLevelIndex);
        // Long enough for the clock of the finished trial to do harm, if it were still counted
        // against the next battle.
        Run(3);
        Assert.Equal(0, Stage("WhisperMeadow").DefeatCount);
    }

    /// <summary>
    /// Saves the party through the page, changes the lane behind its back, and loads the party
    /// again. The page is reached from the card, as a player would reach it.
    /// </summary>
    [Fact]
    public void A_lanes_party_is_kept_and_recalled_on_the_page_that_its_card_opens()
    {
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Odile");
        Screens.OpenToursWindow();
        Run(1.5);
        Tap("View/Battle");
        Tap("Buttons/Loadouts");
        Tap("Save/First");
        Shown<UILoadoutPopup>().OnExitClick();
        Run(0.5);
        // Removes Odile directly from the lane, so that the saved party is what has to bring her
        // back.
        lane.RemoveCharacter(1);
        Tap("Buttons/Loadouts");
        Tap("Load/Can");
        Assert.Equal("Odile", lane.CharacterIds[1]);
    }

    [Fact]
    public void A_partys_formations_change_their_language_also_while_they_are_hidden()
    {
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Odile", "Wren", "Pip");
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        // Keeps the labels themselves and not their texts, so that the same objects can be read
        // again after the page was closed and opened.
        var names = World.FindAll<UITourDetailPopupFormation>().Select(static f => f.title!).ToArray();
        // The texts are copied here, because those of the labels are replaced when the language
        // changes.
        string[] before = [.. names.Select(static n => n.Text)];
        Shown<UITourDetailDisplay>().OnExitClick();
        Run(0.5);
        // The page is closed at this moment, so its labels have to catch up when it is shown
        // again.
        Localization.Language = DeviceLanguage.Korean;
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        // Assert.All passes for an empty list, so the number of formations is checked first.
        Assert.Equal(2, before.Length);
        Assert.All(names.Zip(before), static pair => Assert.NotEqual(pair.Second, pair.First.Text));
    }

    /// <summary>
    /// The list of heroes reuses its cells. When it gets shorter, a cell that isn't needed any more
    /// must hide its picture as well as its text.
    /// </summary>
    [Fact]
    public void A_shorter_choice_leaves_nobody_behind()
    {
        GameScene.Own("Lirael");
        GameScene.Send("Lane1", "GlimmerHollow", 0, "Grunda", "Nyx");
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Odile");
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        Tap("Place1/Hero");
        var choice = Shown<UICharacterSelectDisplay>();
        int[] CountSeen()
        {
            // The cells follow the toggle after some time has passed, so the count would otherwise
            // belong to the former list.
            Run(0.1);
            var cells = choice.Owner.AllBelow<UICharacterSelectItem>(false);
            // Counts the two parts of the cells separately. A cell that hid its picture but kept
            // its text would give unequal numbers such as 1 and 4.
            return [.. new[] { "Hero", "About" }.Select(part => cells.Count(cell => cell.Owner.Find(part)!.IsActive))];
        }

        choice.tourToggle.IsOn = true;
        // Lirael is free, Bram is in this lane, and Grunda and Nyx are in the other one. Odile
        // isn't offered, because it is her place that is being filled. Without the toggle, Lirael
        // alone remains.
        Assert.Equal([4, 4], CountSeen());
        choice.tourToggle.IsOn = false;
        Assert.Equal([1, 1], CountSeen());
    }

    [Fact]
    public void Choosing_somebody_offers_the_free_and_on_demand_those_of_other_lanes()
    {
        // Two heroes without a lane, two in another lane and two in this one, so that each group
        // can be told apart in what is offered.
        foreach (string id in new[] { "Lirael", "Aldous" }) GameScene.Own(id);
        var elsewhere = GameScene.Send("Lane1", "GlimmerHollow", 0, "Grunda", "Nyx");
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Odile");
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        Tap("Place1/Hero");
        var choice = Shown<UICharacterSelectDisplay>();

        string[] Offered()
        {
            // Gives the list time to follow the toggle, and sorts the ids, because the order of
            // the offer isn't checked here.
            Run(0.1);
            return [.. Enumerable.Range(0, choice.Count).Select(i => choice.GetCharacter(i)!.Id).Order()];
        }

        // Neither Bram nor Odile is among them, since both already have a place in this lane.
        Assert.Equal(["Aldous", "Lirael"], Offered());
        choice.tourToggle!.IsOn = true;
        Assert.Equal(["Aldous", "Bram", "Grunda", "Lirael", "Nyx"], Offered());
        // The hero who makes room takes the other one's place, in another lane or in the same one, and isn't locked there like the other
        // one was.
        Tools.Data.Save("TourDetail.SlotLock.Lane1", "True;True;False;False");
        // Nyx holds the second place of Lane1, which Odile gets in exchange. Of the saved locks
        // there, the second has to be opened, and the first, which belongs to Grunda, has to stay.
        choice.OnCandidateClick(GameScene.Own("Nyx"));
        Run(0.5);
        // The lanes have more places than are filled, so just the first two are compared.
        Assert.Equal(["Bram", "Nyx"], lane.CharacterIds.Take(2));
        Assert.Equal(["Grunda", "Odile"], elsewhere.CharacterIds.Take(2));
        // The manager shows that the other lane goes on fighting after it has lost Nyx and gained
        // Odile.
        Assert.Equal((lane, elsewhere, true), (GameScene.Own("Nyx").Slot, GameScene.Own("Odile").Slot, elsewhere.HasManager));
        Assert.Equal("True;False;False;False", Tools.Data.Load("TourDetail.SlotLock.Lane1", ""));
        var former = Shown<UITourDetailDisplay>().slots[0];
        // Locks Bram's place before he changes places with Nyx in the same lane. The lock was
        // meant for him, so it has to disappear from the slot on the page and from the saved data
        // alike.
        former.SetLock();
        Tap("Place1/Hero");
        choice.tourToggle.IsOn = true;
        choice.OnCandidateClick(GameScene.Own("Bram"));
        Run(0.5);
        Assert.Equal(["Nyx", "Bram"], lane.CharacterIds.Take(2));
        Assert.Equal((false, "False;False;False;False"), (former.IsLocked, Tools.Data.Load("TourDetail.SlotLock.Lane0", "")));

        Tap("Place1/Hero");
        // The toggle was on before, but the choice offers the free heroes alone when it is opened
        // anew.
        Assert.Equal(["Aldous", "Lirael"], Offered());
        Shown<UICharacterSelectDisplay>().OnEmptyClick();
        Run(0.5);
        // An empty place may be stored as null or as an empty string, and both are accepted.
        Assert.True(string.IsNullOrEmpty(lane.CharacterIds[1]));
    }

    /// <summary>
    /// Popups about milestones appear between the status bar and the menu, where the page that led to the place would cover them.
    /// </summary>
    [Fact]
    public void Milestones_of_a_place_never_open_behind_the_lane_that_led_there()
    {
        // The lane's page is opened first and stays below, so that it would lie over the popup
        // about milestones unless it were closed.
        Screens.OpenTourDetailPopup(GameScene.Send("Lane0", "WhisperMeadow", 4, "Bram"), UITourDetailDisplay.Layout.HidePartySelectButton);
        Screens.OpenSectorDisplay(SectorType.Sanctum);
        Run(1);
        Shown<UISectorDisplay>().OpenTrialBattlepass();
        Run(1);
        // The lane's page may be gone altogether or just be inactive, and the pattern counts both
        // as closed.
        Assert.Equal((true, false), (Shown<UIBattlepassDisplay>().IsActive, UITourDetailDisplay.I is { IsActive: true }));
    }

    /// <summary>
    /// A score depends on the land where the party fights. A lane that has a hero but no level yet
    /// can therefore show neither of the two captions.
    /// </summary>
    [Fact]
    public void A_party_has_a_score_here_only_where_it_has_a_place()
    {
        var lane = Slot("Lane1");
        lane.SetIsUnlocked(true);
        lane.SetCharacter(0, GameScene.Own("Nyx"));
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(1);
        Assert.Equal((false, false), (Says("Heroes.BattleScore"), Says("Score.Here")));
        // From here on the lane has a level, and the caption for the score at this place has to
        // appear, while the general one stays away.
        lane.Play(GameStageFactory.Instance.Instances["GlimmerHollow"].Definition.GetLevel(0));
        Run(1);
        Assert.Equal((false, true), (Says("Heroes.BattleScore"), Says("Score.Here")));

        // Compares with the translated text and not with the key, so it works in whatever language
        // is set.
        static bool Says(string key) => Shown<UITourDetailDisplay>().Owner.AllBelow<Label>(false).Any(l => l.Text == Localization.Get(key));
    }

    [Fact]
    public void A_free_lane_shows_the_land_that_waits_for_it()
    {
        GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram");
        var (lane, land) = (Slot("Lane1"), GameStageFactory.Instance.Instances["GlimmerHollow"]);
        lane.SetIsUnlocked(true);
        // Whisper Meadow is taken by Lane0, which leaves Glimmer Hollow as the unlocked land that
        // Lane1 can wait for.
        land.SetIsUnlocked(true);
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        // The picture is pale as long as the land is just a proposal, and turns opaque at the end
        // of the test when the lane really fights there.
        Assert.True(Named("Picture/Land").Get<CanvasGroup>()!.Alpha < 1);
        // Compares the sky with the first sprite in the theme of the land, to make sure that the
        // picture belongs to this land and not to the one of Lane0.
        Assert.Same(land.Definition.GetLevel(0).ThemePrefab!.Owner.GetBelow<SpriteView>()!.Sprite, Named("Picture/Land/Scenery/Sky").Get<Image>()!.Sprite);
        lane.SetCharacter(0, GameScene.Own("Nyx"));
        lane.Play(land.Definition.GetLevel(0));
        Run(0.5);
        Assert.Equal(1, Named("Picture/Land").Get<CanvasGroup>()!.Alpha);
    }

    /// <summary>If a party will run out of time, gold for healing would be wasted.</summary>
    [Theory]
    [InlineData("Seren", true)]
    [InlineData("Nyx", false)]
    public void A_fight_that_cannot_be_won_in_time_is_told_as_such(string hero, bool isTooSlow)
    {
        // Both heroes fight alone at level 90 against the same level, so the difference in the
        // result comes from the heroes themselves.
        GameScene.Own(hero).SetLevel(90);
        var lane = GameScene.Send("Lane0", "HushedPass", 23, hero);
        // Waits for up to 60 seconds of game time, in tenths, until the hard fight has begun,
        // because the question is about a fight that is going on.
        for (double t = 0; !HardFight.IsOn(lane) && t < 60; t += 0.1) Run(0.1);
        Assert.Equal(isTooSlow, HardFight.IsTooSlow(lane));
    }

    [Theory]
    [InlineData(540, 960)]
    [InlineData(720, 1258)]
    [InlineData(500, 1100)]
    [InlineData(1000, 900)]
    [InlineData(1280, 720)]
    [InlineData(1600, 900)]
    [InlineData(3440, 1440)]
    public void All_lanes_are_in_sight_with_their_buttons_and_whole_fighters(int width, int height)
    {
        // Set before the page opens, so that the page is laid out for this window from the start.
        // The sizes reach from narrow and tall to very wide.
        Application.ScreenSize = new Vector2(width, height);
        Screens.OpenToursWindow();
        Run(3);
        // Each lane fights one of the tallest bosses.
        foreach (var (id, land, level) in new[] { ("Lane0", "WhisperMeadow", 5), ("Lane1", "GlimmerHollow", 17), ("Lane2", "HushedPass", 23), ("Lane3", "AmberOrchard", 11) })
        {
            // The lanes are filled one after another, and everything is measured after each, so
            // the page is tested with one, two, three and four busy lanes.
            GameScene.Send(id, land, level, "Rook");
            // Switches on each goal that is found, so that the cards are measured with it in
            // place.
            World.FindAll<UIHomeGoal>(true).ForEach(static g => g.Owner.ActiveSelf = true);
            Run(0.5);
            var page = Shown<UIToursWindow>();
            // The part of the screen in which the list is visible. A card that reaches beyond it
            // would have to be scrolled.
            var room = Sight.PixelsOf(page.scrollView.Viewport.Owner);
            Assert.Equal(4, page.Cards.Count);
            // Allows one pixel at the lower edge for rounding: in a room that ends at 800, a card
            // may end at 801. The pattern also names the place, so that the message can show it.
            Assert.All(page.Cards, card => Assert.True(Sight.PixelsOf(card.Owner) is var place && place.Y >= room.Y && place.Bottom <= room.Bottom + 1, $"{card.Owner.Path} at {place} in {room}"));
            foreach (var card in page.Cards.Where(static c => c.GameSlot is { HasManager: true }))
            {
                // The area of the battle that the camera shows depends on the size of the card's
                // picture, so it is asked for with exactly that size.
                var seen = card.GameSlot!.Camera!.Camera.SeenArea(card.picture.Width, card.picture.Height);
                // The fighters of all lanes are in the same world. Those of this card are
                // recognised by the manager of its lane.
                var fighters = World.FindAll<CharacterGameObject>(true).FindAll(f => f.genericMode == card.GameSlot.Manager);
                // Makes sure that the tall boss has already appeared, since Assert.All would also
                // pass without him.
                Assert.Contains(fighters, static f => f.isBoss);
                // The visible area has to reach from the bars below the fighters' feet to the numbers that rise above their heads.
                Assert.All(fighters, f => Assert.True(f.GetHealthBarPosition().Y > seen.Y && f.FloatingTextPivot.WorldPosition.Y < seen.Bottom, $"{f.Owner.Name} in {seen}"));
            }
        }
    }

    [Theory]
    [InlineData(58, false)]
    [InlineData(59, true)]
    public void Where_all_is_won_there_is_always_a_way_on(int won, bool isDone)
    {
        var land = Stage("WhisperMeadow");
        Stage("GlimmerHollow").SetIsUnlocked(true);
        Slot("Lane1").SetIsUnlocked(true);
        ProjectManager.I.UI.SetUnlock(UILockType.World, true);
        land.SetIsConquered(true);
        // Wins the levels from 0 up to and including the given one. With 58, level 59 is still
        // open, and with 59 nothing is left.
        for (int i = 0; i <= won; i++) land.SetLevelCleared(i, true);
        var lane = GameScene.Send("Lane0", land.Id, 59, "Bram");
        Screens.OpenToursWindow();
        Run(1.5);
        // Two different buttons can lead on from the page of all lanes, and either is enough. As
        // long as a level is open, neither may be there.
        Assert.Equal(isDone, World.Find("Line/Travel") != null || World.Find("Line/SendOn") != null);
        // If the page was opened from the map, the party's place is chosen there.
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HideAllButtons);
        Run(0.5);
        Assert.Equal(isDone, World.Find("Swap/Open/Button") != null);
        // The rest is about a land whose last level falls while the page is open, which can't
        // happen where it is won already.
        if (isDone) return;
        land.SetLevelCleared(59, true);
        // The lane plays the last level again although it is won, and the way on has to appear on
        // the open page.
        lane.Play(land.Definition.GetLevel(59));
        Run(0.5);
        Assert.NotNull(World.Find("Swap/Open/Button"));
    }

    [Fact]
    public void A_hard_fight_has_a_button_that_heals_whoever_is_hurt_most_from_the_first_of_them_to_its_end()
    {
        // The fight must not depend on what was drawn before.
        Chance.Seed(1);
        Hold("Gold", 100_000);
        foreach (string id in new[] { "Bram", "Nyx", "Odile" }) GameScene.Own(id).SetLevel(20);
        // A second lane with a hero of the same level, so that the button for all lanes has to
        // choose between lanes as well.
        GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram");
        var lane = GameScene.Send("Lane1", "GlimmerHollow", 11, "Nyx", "Odile");
        Screens.OpenToursWindow();
        // Waits for up to 60 seconds of game time until a card calls for help, which happens once
        // the fight against the boss is on.
        for (int i = 0; i < 600 && World.Find("Help/Heal") == null; i++) Run(0.1);
        var heroes = lane.Manager!.PlayerCharacters.Where(static c => c is { isLive: true }).ToArray();
        // The steps below need two living heroes. One who had fallen on the way to the boss would
        // make the sums of levels wrong.
        Assert.Equal(2, heroes.Length);
        // Among equally strong heroes, the button for all lanes also raises the one who is hurt most.
        Assert.Equal(heroes.MinBy(static c => c!.HealthNormal)!.ownerId, StellanManager.I.Automation.NextToRise!.Id);
        foreach (var hero in heroes) hero!.Health = hero.HealthMax / 2;
        // The button accepts a click for a hero after it has named that hero for a while, so each
        // change of health is followed by this pause.
        Run(1.4);
        // One press buys one level, even with a double click.
        Tap("Help/Heal", 0);
        // Comes directly after the tap, as the second half of a double click. Two heroes at level
        // 20 make 40, and one bought level makes 41.
        Click("Help/Heal");
        Assert.Equal(41, GameScene.Own("Nyx").Level + GameScene.Own("Odile").Level);
        // A new level also fills the health of the hero, so the highest share of health is exactly
        // 1 again.
        Assert.Equal(1, heroes.Max(static c => c!.HealthNormal));
        Run(0.5);
        Tap("Help/Heal", 0);
        // The other hero is now the one who is hurt, so the second purchase goes to him, and both
        // are at 21.
        Assert.Equal((21, 21), (GameScene.Own("Nyx").Level, GameScene.Own("Odile").Level));
        // Nobody needs healing now, and no other button takes the place of this one.
        Click("Help/Heal");
        Assert.Equal((21, 21), (GameScene.Own("Nyx").Level, GameScene.Own("Odile").Level));
        // Hurts the first hero again to show that the button works as before after the idle click.
        // The sum goes from 42 to 43.
        heroes[0]!.Health = heroes[0]!.HealthMax / 2;
        Run(1.4);
        Tap("Help/Heal", 0);
        Assert.Equal(43, GameScene.Own("Nyx").Level + GameScene.Own("Odile").Level);
        // There is only enough gold for the hero who is hurt less.
        var (poor, dear) = (GameScene.Own(heroes[1]!.ownerId), GameScene.Own(heroes[0]!.ownerId));
        // A hero's next level costs more at a higher level. With 30 against 21, the gold set below
        // pays for one of the two and not for the other.
        dear.SetLevel(30);
        Hold("Gold", CharacterLevelUpTools.GetLevelUpCost(poor));
        Run(0.1);
        (heroes[0]!.Health, heroes[1]!.Health) = (heroes[0]!.HealthMax / 3, heroes[1]!.HealthMax / 2);
        Run(1.4);
        Tap("Help/Heal", 0);
        // The first hero has a third of his health and the second has half, yet the second goes
        // from 21 to 22, because he is the one who can be paid for.
        Assert.Equal((30, 22), (dear.Level, poor.Level));
        // If a hurt hero has reached the level limit, the text says so, and doesn't claim that everybody is well.
        GameScene.Own(heroes[0]!.ownerId).SetLevel(CharacterLevelUpTools.LevelMost(GameScene.Own(heroes[0]!.ownerId)));
        // The second hero is well, so the text can't be about anybody but the first, who is hurt
        // and can't rise any further.
        heroes[1]!.Health = heroes[1]!.HealthMax;
        heroes[0]!.Health = heroes[0]!.HealthMax / 2;
        Run(1.4);
        // There are several of these buttons in the world. Single also makes sure that no more
        // than one lane calls for help.
        Assert.Equal(Localization.Get("Fight.Help.Limit"), World.FindAll<UIFightHelp>().Single(static h => h.help.ActiveSelf).well.Text);
        // A hero who has fallen doesn't count as well.
        heroes[1]!.Die();
        // The survivor has full health, so the text has to speak of the others being well and must
        // leave out the one who has fallen.
        heroes[0]!.Health = heroes[0]!.HealthMax;
        Run(1.4);
        Assert.Equal(Localization.Get("Fight.Help.OthersWell"), World.FindAll<UIFightHelp>().Single(static h => h.help.ActiveSelf).well.Text);
    }

    [Fact]
    public void The_button_for_health_keeps_to_somebody_for_a_while_and_pays_for_nobody_when_another_has_just_come()
    {
        Hold("Gold", 100_000);
        foreach (string id in new[] { "Nyx", "Odile" }) GameScene.Own(id).SetLevel(20);
        var lane = GameScene.Send("Lane1", "GlimmerHollow", 11, "Nyx", "Odile");
        Screens.OpenToursWindow();
        for (int i = 0; i < 600 && World.Find("Help/Heal") == null; i++) Run(0.1);
        var (nyx, odile) = (Fighter("Nyx"), Fighter("Odile"));
        // Nyx is the one who is hurt while this call lasts, so the button has turned to her when
        // Odile gets into greater danger.
        Hurt(nyx, 0.7f, odile, 1);
        Hurt(nyx, 0.7f, odile, 0.4f);
        Tap("Help/Heal", 0);
        // Odile has less health by now, but the click still pays for Nyx, whom the button showed
        // first.
        Assert.Equal((21, 20), (GameScene.Own("Nyx").Level, GameScene.Own("Odile").Level));
        // Nyx is well again, which gives the button a reason to leave her and turn to Odile.
        Hurt(nyx, 1, odile, 0.4f);
        Tap("Help/Heal", 0);
        Assert.Equal((21, 21), (GameScene.Own("Nyx").Level, GameScene.Own("Odile").Level));
        Hurt(nyx, 0.4f, odile, 1);
        var button = World.FindAll<UIFightHelp>().Single(static h => h.help.ActiveSelf);
        // Makes Odile fall far below Nyx and stops as soon as the button refuses clicks, which is
        // the moment when it changes from one to the other. Each round of the loop may take up to
        // 1.5 seconds.
        for (int i = 0; i < 8 && button.CanHeal; i++) Hurt(nyx, 0.4f, odile, 0.15f, () => !button.CanHeal);
        // This click was meant either for the hero before or for the new one, which nobody can tell.
        Click("Help/Heal");
        Assert.Equal((21, 21), (GameScene.Own("Nyx").Level, GameScene.Own("Odile").Level));
        // Gives the button another 1.5 seconds with Odile. After that, a click is clearly meant
        // for her and raises her to 22.
        Hurt(nyx, 0.4f, odile, 0.15f);
        Tap("Help/Heal", 0);
        Assert.Equal((21, 22), (GameScene.Own("Nyx").Level, GameScene.Own("Odile").Level));
        // Whoever only scrolls the lanes buys nothing.
        Hurt(nyx, 0.4f, odile, 0.4f);
        // The press begins on the button and moves 60 away from it, so it has to count as
        // scrolling and not as a click.
        Assert.True(Pointer.Drag(Named("Help/Heal"), new(0, 60)));
        Run(0.4);
        Assert.Equal((21, 22), (GameScene.Own("Nyx").Level, GameScene.Own("Odile").Level));

        // A place in the party may be empty, which the question mark allows for.
        CharacterGameObject Fighter(string id) => lane.Manager!.PlayerCharacters.Single(c => c?.ownerId == id)!;

        static void Hurt(CharacterGameObject one, float left, CharacterGameObject other, float leftOfOther, Func<bool>? isEnough = null)
        {
            // Sets the health again every tenth of a second, because the fight goes on and would
            // change it. Without a condition this takes 1.5 seconds, and with one it ends as soon
            // as that is met.
            for (int i = 0; i < 15 && isEnough?.Invoke() != true; i++)
            {
                (one.Health, other.Health) = ((int)(one.HealthMax * left), (int)(other.HealthMax * leftOfOther));
                Run(0.1);
            }
        }
    }

    /// <summary>Clicks right after a change are ignored, but a hand that never pauses still has to save the party.</summary>
    [Theory]
    [InlineData(0.25)]
    [InlineData(0.45)]
    [InlineData(0.8)]
    public void Whoever_clicks_fast_for_health_heals_as_fast_as_the_prices_can_be_read(double seconds)
    {
        Hold("Gold", 10_000_000);
        foreach (string id in new[] { "Nyx", "Odile" }) GameScene.Own(id).SetLevel(20);
        var lane = GameScene.Send("Lane1", "GlimmerHollow", 11, "Nyx", "Odile");
        Screens.OpenToursWindow();
        for (int i = 0; i < 600 && World.Find("Help/Heal") == null; i++) Run(0.1);
        // Found once, because the hand stays at the same point for all clicks, whatever the button
        // shows in between.
        var at = Pointer.FindPoint(Named("Help/Heal"))!.Value;
        // Clicks for 20 seconds, which makes about 80 clicks at the shortest interval and 25 at
        // the longest.
        for (double t = 0; t < 20; t += seconds)
        {
            // Takes 15 percent of the full health per second, whatever the interval is, so each
            // hero loses three times his health in the 20 seconds. At least 1 is left, so that
            // this loss alone kills nobody.
            foreach (var hero in lane.Manager!.PlayerCharacters.OfType<CharacterGameObject>()) hero.Health = Math.Max(1, hero.Health - (int)(hero.HealthMax * 0.15 * seconds));
            InputQueue.Post(new InputEvent(InputKind.PointerDown) { Position = at });
            Run(0.05);
            InputQueue.Post(new InputEvent(InputKind.PointerUp) { Position = at });
            // The press has already used 0.05 seconds, and the remainder brings the whole click to
            // the given interval.
            Run(seconds - 0.05);
        }
        // Both heroes began at 20, which makes the 40. Between 10 and 25 levels in 20 seconds mean
        // one every 0.8 to 2 seconds: often enough to save the party, but not one for each fast
        // click.
        Assert.InRange(GameScene.Own("Nyx").Level + GameScene.Own("Odile").Level - 40, 10, 25);
    }

    [Fact]
    public void A_click_for_somebody_who_has_just_fallen_pays_for_nobody_else()
    {
        Hold("Gold", 100_000);
        foreach (string id in new[] { "Nyx", "Odile" }) GameScene.Own(id).SetLevel(20);
        var lane = GameScene.Send("Lane1", "GlimmerHollow", 11, "Nyx", "Odile");
        Screens.OpenToursWindow();
        for (int i = 0; i < 600 && !HardFight.IsOn(lane); i++) Run(0.1);
        // Takes the button of this very lane, because every lane's card may have one of its own.
        var button = World.FindAll<UIFightHelp>().Single(h => h.contextHolder.GameSlot == lane);
        var (nyx, odile) = (Fighter("Nyx"), Fighter("Odile"));
        // Nyx has less health than Odile, so the button names Nyx, and the loop ends when it would
        // accept a click for her.
        for (int i = 0; i < 30 && !button.CanHeal; i++) Hurt(0.4f);
        nyx.Die();
        // People need about a second from what they have read to the click.
        for (int i = 0; i < 8; i++) Hurt(0);
        // This comes 0.8 seconds after the fall, when the player may still mean Nyx. It must not
        // pay for Odile, whom the button has to turn to.
        Click("Help/Heal");
        Assert.Equal((20, 20), (GameScene.Own("Nyx").Level, GameScene.Own("Odile").Level));
        // After another 1.5 seconds the player has had time to read the new offer, and the same
        // click pays for Odile.
        for (int i = 0; i < 15; i++) Hurt(0);
        Tap("Help/Heal", 0);
        Assert.Equal((20, 21), (GameScene.Own("Nyx").Level, GameScene.Own("Odile").Level));

        CharacterGameObject Fighter(string id) => lane.Manager!.PlayerCharacters.Single(c => c?.ownerId == id)!;

        void Hurt(float nyxLeft)
        {
            // Zero leaves Nyx alone, since she has fallen and must not get health again. Odile is
            // held at 60 percent in either case, so that she remains a candidate.
            if (nyxLeft > 0) nyx.Health = (int)(nyx.HealthMax * nyxLeft);
            odile.Health = (int)(odile.HealthMax * 0.6f);
            Run(0.1);
        }
    }

    /// <summary>
    /// In the first case nothing changes during the press. In the second, Odile falls below Nyx,
    /// who still gets the level. In the third, Nyx dies, and nobody pays. In the last, the button
    /// is held for two seconds and goes on to Odile.
    /// </summary>
    [Theory]
    [InlineData(0.4, 0.6f, 0.6f, 1, 0)]
    [InlineData(0.2, 0.6f, 0.1f, 1, 0)]
    [InlineData(0.2, 0, 0.6f, 0, 0)]
    [InlineData(2, 0.6f, 0.6f, 1, 1)]
    public void A_slow_click_pays_for_whom_it_was_begun_and_for_others_only_if_the_button_is_held(
        double seconds, float nyxLeft, float odileLeft, int levelsOfNyx, int levelsOfOdile)
    {
        Hold("Gold", 100_000);
        foreach (string id in new[] { "Nyx", "Odile" }) GameScene.Own(id).SetLevel(20);
        var lane = GameScene.Send("Lane1", "GlimmerHollow", 11, "Nyx", "Odile");
        Screens.OpenToursWindow();
        for (int i = 0; i < 600 && !HardFight.IsOn(lane); i++) Run(0.1);
        // Three seconds in which Nyx is hurt slightly more, so that the button has settled on her
        // before the press begins.
        for (int i = 0; i < 30; i++) Hurt(0.5f, 0.6f);
        InputQueue.Post(new InputEvent(InputKind.PointerDown) { Position = Pointer.FindPoint(Named("Help/Heal"))!.Value });
        // Whoever has got a level is kept at full health from then on, so that the held button
        // turns to the other hero.
        for (double t = 0; t < seconds; t += 0.05) Hurt(GameScene.Own("Nyx").Level > 20 ? 1 : nyxLeft, GameScene.Own("Odile").Level > 20 ? 1 : odileLeft, 0.05);
        InputQueue.Post(new InputEvent(InputKind.PointerUp) { Position = Pointer.Pixel });
        Run(0.1);
        Assert.Equal((20 + levelsOfNyx, 20 + levelsOfOdile), (GameScene.Own("Nyx").Level, GameScene.Own("Odile").Level));

        void Hurt(float nyx, float odile, double step = 0.1)
        {
            foreach (var hero in lane.Manager!.PlayerCharacters.OfType<CharacterGameObject>().Where(static h => h.isLive))
            {
                float left = hero.ownerId == "Nyx" ? nyx : odile;
                // Zero stands for a hero who dies during the press. The filter above leaves out
                // the dead, so nobody dies twice.
                if (left > 0) hero.Health = (int)(hero.HealthMax * left);
                else hero.Die();
            }
            Run(step);
        }
    }

    /// <summary>The button remembered which hero it had shown in the last fight.</summary>
    [Fact]
    public void The_button_for_health_means_nobody_whose_price_was_never_read_in_this_fight()
    {
        Hold("Gold", 100_000);
        foreach (string id in new[] { "Nyx", "Odile" }) GameScene.Own(id).SetLevel(20);
        var lane = GameScene.Send("Lane1", "GlimmerHollow", 11, "Nyx", "Odile");
        // Kept so that the same trial can be started again after the lane was stopped.
        var trial = lane.GetStageLevel();
        Screens.OpenToursWindow();
        // Odile is well and Nyx is hurt, so the first fight ends with a button that is ready for
        // Nyx.
        Fight(1, () => World.FindAll<UIFightHelp>().Any(static h => h.CanHeal));
        lane.Stop();
        Run(3);
        lane.Play(trial);
        // Now Odile is hurt more, and the wait ends as soon as the button appears, before anybody
        // could have read its price.
        Fight(0.4f, static () => World.Find("Help/Heal") != null);
        // Asked before the click, because the click could change the answer.
        bool isReady = World.FindAll<UIFightHelp>().Single(static h => h.help.ActiveSelf).CanHeal;
        Click("Help/Heal");
        Assert.Equal((20, 20, false), (GameScene.Own("Nyx").Level, GameScene.Own("Odile").Level, isReady));

        void Fight(float odile, Func<bool> isEnough)
        {
            for (int i = 0; i < 600 && !isEnough(); i++)
            {
                // Health is left alone until the hard fight has begun, so that the way there runs
                // as usual.
                if (HardFight.IsOn(lane))
                    foreach (var hero in lane.Manager!.PlayerCharacters.OfType<CharacterGameObject>()) hero.Health = (int)(hero.HealthMax * (hero.ownerId == "Nyx" ? 0.6f : odile));
                Run(0.1);
            }
        }
    }

    [Fact]
    public void Whoever_goes_on_clicking_for_health_when_the_fight_is_lost_opens_and_begins_nothing()
    {
        Hold("Gold", 100_000);
        foreach (string id in new[] { "Nyx", "Odile" }) GameScene.Own(id).SetLevel(20);
        var lane = GameScene.Send("Lane1", "GlimmerHollow", 11, "Nyx", "Odile");
        var trial = lane.GetStageLevel();
        // The same is tried on the page of all lanes and on the lane's own page, where the button
        // has another path.
        foreach (bool isAtHome in new[] { true, false })
        {
            Screens.OpenToursWindow();
            if (!isAtHome) Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
            lane.Play(trial);
            string button = isAtHome ? "Help/Heal" : "Row/Heal";
            for (int i = 0; i < 600 && World.Find(button) == null; i++) Run(0.1);
            var at = Pointer.FindPoint(Named(button))!.Value;
            // Kept because the lane may get another manager once this fight is lost.
            var fight = lane.Manager!;
            // Forty clicks of 0.15 seconds last six seconds. The defeat comes with the sixth, so
            // most of them fall on whatever replaces the button.
            for (int i = 0; i < 40; i++)
            {
                if (i == 5) fight.SetDefeat();
                InputQueue.Post(new InputEvent(InputKind.PointerDown) { Position = at });
                Run(0.05);
                InputQueue.Post(new InputEvent(InputKind.PointerUp) { Position = at });
                Run(0.1);
            }
            Assert.Null(World.Find(button));
            // No other page may have opened over the one that was clicked, and no new fight
            // against a boss may be running in the lane.
            Assert.Equal((isAtHome, false), (ProjectManager.I.UI.TargetEscape is UIToursWindow, lane.Manager is { IsBossWave: true, IsFinished: false }));
        }
    }

    /// <summary>The button doesn't urge players to spend gold if their party wins without it, even though a hero may fall.</summary>
    [Theory]
    [InlineData(0.2, 0.9, 0.2, false)]
    [InlineData(0.2, 0.9, 0.8, true)]
    [InlineData(0.2, 0.2, 0.3, true)]
    [InlineData(0.9, 0.9, 0.8, false)]
    public void The_button_for_health_turns_golden_only_where_the_fight_may_be_lost(double weak, double strong, double foe, bool isGolden)
    {
        var lane = GameScene.Send("Lane1", "GlimmerHollow", 11, "Nyx", "Odile");
        for (int i = 0; i < 600 && !HardFight.IsOn(lane); i++) Run(0.1);
        var battle = lane.Manager!;
        var party = battle.PlayerCharacters.Where(static c => c != null).ToArray();
        (party[0]!.Health, party[1]!.Health) = ((int)(party[0]!.HealthMax * weak), (int)(party[1]!.HealthMax * strong));
        // The first two cases differ in this value alone. Foes with a fifth of their health fall
        // before the party does, while those with four fifths may win.
        foreach (var rival in battle.Wave) rival!.Health = (int)(rival.HealthMax * foe);
        // Asked without any time passing since the health was set, so the fight can't change the
        // numbers before.
        Assert.Equal(isGolden, HardFight.IsAnybodyFalling(lane));
    }

    /// <summary>The page shows the fight in large size.</summary>
    [Fact]
    public void A_hard_fight_can_be_turned_on_the_lanes_own_page()
    {
        Hold("Gold", 100_000);
        foreach (string id in new[] { "Nyx", "Odile" }) GameScene.Own(id).SetLevel(20);
        var lane = GameScene.Send("Lane1", "GlimmerHollow", 11, "Nyx", "Odile");
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        for (int i = 0; i < 600 && lane.Manager is not { IsBossWave: true }; i++) Run(0.1);
        Run(0.3);
        // The boss has come, but nobody is hurt badly yet, so the usual content with the
        // formations is still there in place of the button.
        Assert.Null(World.Find("Row/Heal"));
        Assert.NotNull(World.Find("Below/Usual/Formations"));
        var heroes = lane.Manager!.PlayerCharacters.Where(static c => c != null).ToArray();
        foreach (var hero in heroes) hero!.Health = hero.HealthMax / 2;
        Run(1.4);
        Tap("Row/Heal", 0);
        Run(0.5);
        Tap("Row/Heal", 0);
        // Two clicks for two hurt heroes raise each of them once, and not one of them twice.
        Assert.All(heroes, static c => Assert.Equal(21, GameScene.Own(c!.ownerId).Level));
        // Both buttons for a hero's level write a high price in the same way.
        Hold("Gold", 50_000_000);
        foreach (var hero in heroes)
        {
            GameScene.Own(hero!.ownerId).SetLimitLevel(5);
            // Both heroes get the same level and thus the same price, so it doesn't matter which
            // of them each button means.
            GameScene.Own(hero.ownerId).SetLevel(70);
            hero.Health = hero.HealthMax / 2;
        }
        Run(0.3);
        Assert.Equal(Named("Place1/LevelUp/Can/Price/Cost").Get<Label>()!.Text, Named("Row/Heal/Row/Price/Cost").Get<Label>()!.Text);
        // The player can't pay for a fight whose time has just run out.
        foreach (var hero in heroes) hero!.Health = hero.HealthMax / 2;
        Run(0.3);
        lane.Manager.SetTimeOut();
        // Follows the end of the time directly, while the button may still be on the page. The
        // levels have to stay at 70.
        Tap("Row/Heal", 0);
        Assert.All(heroes, static c => Assert.Equal(70, GameScene.Own(c!.ownerId).Level));
    }

    [Fact]
    public void A_lanes_page_gets_its_controls_one_after_another_and_each_says_once_what_it_is_for()
    {
        Content.Get<SceneObject>("MessageOverlay").Copy();
        Slot("Lane1").SetIsUnlocked(true);
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Odile");
        (UILockType Flag, string Control, string Tip)[] steps =
        [
            (UILockType.World, "Swap/Open/Button", "Tip.Swap"), (UILockType.Kingdom, "Place0/Keep/Lock", "Party.PlaceStays"),
            (UILockType.Sanctum, "Buttons/Loadouts", "Tip.SavedParties"), (UILockType.Arena, "Buttons/Clamping", "Tip.StrengthFirst"),
        ];
        // All four are locked before the page opens, so that the loop can open them one at a time.
        foreach (var step in steps) ProjectManager.I.UI.SetUnlock(step.Flag, false);
        Run(1);
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(1);
        for (int i = 0; i < steps.Length; i++)
        {
            // Before step i, exactly the first i controls may be visible. For i = 2 these are the
            // button for swapping and the lock.
            Assert.Equal(steps.Take(i).Select(static s => s.Control), steps.Select(static s => s.Control).Where(static c => World.Find(c) != null));
            ProjectManager.I.UI.SetUnlock(steps[i].Flag, true);
            // Leaves enough time for the tip to appear and to go away again, so that the next one
            // starts with an empty page.
            Run(40);
            Assert.Null(World.Find("Tips/Balloon"));
            // The list of heard tips has to end with the one for this control. Another tip that
            // came later would stand behind it.
            Assert.EndsWith(steps[i].Tip, Tools.Data.Load("Tips.Heard", ""));
        }
    }

    [Fact]
    public void A_new_players_lane_has_nobody_to_fill_it()
    {
        ProjectManager.I.UI.LockAll();
        Screens.OpenTourDetailPopup(GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram"), UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        // The pattern fails for a missing object as well as for an inactive one.
        Assert.True(World.Find("Fill/Nobody") is { IsActive: true });
    }

    /// <summary>Formations help in battle from the beginning, so a new player's lane doesn't show them as locked.</summary>
    [Fact]
    public void A_new_players_formation_can_be_looked_at_because_it_helps_already()
    {
        ProjectManager.I.UI.LockAll();
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Anselm", "Bram", "Ysolde", "Ossus");
        // Proves that these four really get a bonus, since a factor of 1 would mean that their
        // formation does nothing.
        Assert.True(PartyWorth.At(LaneProgress.Of(lane)!.Ahead).BonusOf(lane.GetParty()) > 1);
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        Tap("Formations/Jobs");
        Assert.NotNull(World.Find<UIFormationPopup>());
    }

    [Fact]
    public void A_place_tells_how_it_is_kept_only_where_it_can_be()
    {
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Odile");
        foreach (bool isOpen in new[] { false, true })
        {
            ProjectManager.I.UI.SetUnlock(UILockType.Kingdom, isOpen);
            Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
            Run(0.5);
            // Two places are filled, and each of them has the tip once the lock is available. The
            // empty places have none.
            Assert.Equal(isOpen ? 2 : 0, World.FindAll<Tip>().Count(static t => t.textKey == "Party.PlaceStays"));
            // The page is closed in each round, so that it is opened afresh with the changed flag.
            Shown<UITourDetailDisplay>().OnExitClick();
            Run(0.5);
        }
    }

    [Fact]
    public void A_free_place_is_no_longer_told_of_where_somebody_shouts()
    {
        // Odile is owned but has no lane, so there is somebody who could take the free place.
        GameScene.Own("Odile");
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram");
        Screens.OpenToursWindow();
        Run(1.5);
        Assert.NotNull(World.Find("Vacancy/Free"));
        // Waits for up to ten minutes of game time. The comparison with false also goes on waiting
        // while the lane has no manager.
        for (int i = 0; i < 6000 && lane.Manager?.Numbers.IsSkyFree != false; i++) Run(0.1);
        // Shows that the loop ended because of the shout and not because the time was over.
        Assert.False(lane.Manager!.Numbers.IsSkyFree);
        Assert.Null(World.Find("Vacancy/Free"));
    }

    [Fact]
    public void Exactly_one_tab_is_chosen()
    {
        Screens.OpenFormationHelpPopup(FormationCategory.Job, ["Bram"]);
        Run(0.5);
        var tabs = Shown<TabGroup>();
        Assert.Equal([TabButton.State.Norm, TabButton.State.Selected], tabs.Buttons.Select(static b => b.state));
        // A number below the range chooses the first tab, and must not leave the group without a
        // chosen one.
        tabs.Select(-5);
        Assert.Equal([TabButton.State.Selected, TabButton.State.Norm], tabs.Buttons.Select(static b => b.state));
        Tap("Tabs/JobTab");
        Assert.Equal([TabButton.State.Norm, TabButton.State.Selected], tabs.Buttons.Select(static b => b.state));
    }

    [Fact]
    public void A_stored_party_shows_its_levels_and_leaves_unknown_heroes_out()
    {
        // Builds the part by hand from bare objects, so it is tested without the page that
        // normally contains it.
        var root = new SceneObject("Party");
        Label NewLabel(string name) => new SceneObject(name, root, new RectShape()).Add<Label>();
        var party = root.Add(new UIPartyDetail
        {
            characterContextHolders = [.. Enumerable.Range(0, 3).Select(i => new SceneObject($"Place{i}", root).Add<CharacterContextHolder>())],
            battleLevelText = NewLabel("Level"), battleScoreText = NewLabel("Score"),
        });
        party.Refresh(new ArenaSlotData { Characters = [new() { Id = "Bram", Level = 4, Grade = 1 }, null, new() { Id = "Stranger", Level = 99 }], BattleScore = 1234 });
        // Stored levels count from 0, so Bram's 4 is shown as 5. The 99 of the unknown hero is
        // left out of the sum.
        Assert.Equal(("5", "1,234"), (party.battleLevelText!.Text, party.battleScoreText!.Text));
        Assert.Equal([true, false, false], party.characterContextHolders.Select(static h => h.Context != null));
        // Without a party, the numbers and the heroes of the former one have to disappear.
        party.Refresh(null);
        Assert.Equal(("0", "0"), (party.battleLevelText!.Text, party.battleScoreText!.Text));
        Assert.All(party.characterContextHolders, static h => Assert.Null(h.Context));
    }

    [Theory, InlineData(DeviceLanguage.English), InlineData(DeviceLanguage.Korean)]
    public void A_call_for_help_stays_on_its_card_and_page_with_the_dearest_level_in_every_window(DeviceLanguage language)
    {
        GameScene.Own("Bram").SetLevel(158);
        GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram");
        Localization.Language = language;
        Screens.OpenToursWindow();
        Run(1);
        // The same call is checked in three places: on a card, on the lane's own page and in a
        // trial.
        Show(World.FindAll<UIFightHelp>()[0]);
        Screens.OpenTourDetailPopup(Slot("Lane0"), UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        Show(Shown<UITourDetailDisplay>().Owner.GetBelow<UIFightHelp>()!);
        Screens.OpenTrialDetailDisplay("SanctumStage", 0);
        Run(0.5);
        // The trial needs a party before it can be begun.
        Shown<UITrialDetailDisplay>().AutoFill();
        Shown<UITrialDetailDisplay>().Challenge();
        Run(1);
        Show(Shown<UITrialPopup>().Owner.GetBelow<UIFightHelp>()!);

        void Show(UIFightHelp call)
        {
            // Disabled, because it would hide the text again.
            call.Enabled = false;
            (call.help.ActiveSelf, call.usual.ActiveSelf) = (true, false);
            call.words.SetKey(call.slowKey);
            foreach (var face in call.faces) (face.Owner.ActiveSelf, face.Sprite) = (true, GameScene.Own("Bram").Definition.Icon);
            call.cost.Text = "999.9M";
            call.well.SetKey(call.limitKey);
            // The price and the text about the limit share their place, so each is measured
            // without the other.
            foreach (bool isAtLimit in new[] { false, true })
            {
                (call.price.ActiveSelf, call.well.Owner.ActiveSelf) = (!isAtLimit, isAtLimit);
                foreach (var window in new Vector2[] { new(320, 480), new(540, 960), new(900, 600), new(1600, 900), new(2560, 1080) })
                {
                    Application.ScreenSize = window;
                    Run(0.3);
                    // The size of the window is part of both sides, so that a failure tells where
                    // it happened. Flaws outside the call for help are left out.
                    Assert.Equal((window, ""), (window, string.Join('\n', Flaws.Find().Where(static f => f.Contains("/Help/", StringComparison.Ordinal)))));
                }
            }
        }
    }

    [Fact]
    public void A_boss_who_falls_while_the_player_is_elsewhere_says_once_what_he_pays()
    {
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram");
        var land = lane.GetStage()!.Definition;
        // Takes the first level with a boss, so the test doesn't depend on where the land has one.
        var boss = Enumerable.Range(0, 60).Select(land.GetLevel).First(static l => l.BossVariantCount > 0);
        _ = Content.Get<SceneObject>("MessageOverlay").Copy();
        Screens.OpenStatusOverlay();
        Screens.OpenToursWindow();
        Run(1);
        Win(boss);
        // The player sees the lanes on this page, so no note is needed.
        Assert.Equal(("", ""), Note());
        Screens.OpenStoreWindow();
        Run(1);
        Tap("Tabs/Week");
        // After a defeat by the next foes, the party beats the same boss again, who pays less then.
        Win(boss, isFirst: false);
        Assert.Equal(("", ""), Note());
        Win(boss);
        Assert.Equal((Localization.Get("Trial.LaneWon", 1), "+40 Gems, +2 Shrine tickets"), Note());
        // While the player reads this note, other bosses fall.
        lane = GameScene.Send("Lane2", "HushedPass", 0, "Nyx");
        // Win reads the variable lane when it is called, so this victory belongs to the lane
        // assigned just before.
        Win(boss);
        lane = GameScene.Send("Lane1", "GlimmerHollow", 0, "Odile");
        Win(boss);
        Win(land.GetLevel(land.LevelLimit));
        var told = new List<(string, string)>();
        // Looks for nine seconds in short steps and keeps each different note once, because the
        // notes follow one another.
        for (int i = 0; i < 60; i++)
        {
            if (Note() is { Title: not "" } note && !told.Contains(note)) told.Add(note);
            Run(0.15);
        }
        // The three are the note from before, a joint one for lanes 2 and 3 with twice the reward,
        // and one about the won land.
        Assert.Equal(3, told.Count);
        Assert.Contains((Localization.Get("Trial.LanesWon", "2, 3"), "+80 Gems, +4 Shrine tickets"), told);
        Assert.Contains(told, static n => n.Item1 == "Whisper Meadow is won");

        void Win(GameStageLevel level, bool isFirst = true)
        {
            // The event about the first victory comes before the end of the fight. Without it, the
            // victory counts as a repeated one.
            if (isFirst) PingSystem.Ping(lane, new GameStageLevelClearedChangedEvent(level.StageId, level.StageLevel));
            PingSystem.Ping(lane, new GameSlotPlayEndedEvent(true, lane.Id, level, lane.CharacterIds));
            Run(0.5);
        }

        // Returns a note just when exactly one is visible. None or several give empty texts, which
        // the caller can compare as well.
        static (string Title, string Text) Note() => Named("Top/Notes").AllBelow<UIMessageOverlayItem>(false) is [var note] ? (note.title!.Text, note.message!.Text) : ("", "");
    }

    [Fact]
    public void Only_a_first_victory_lets_rewards_fly_even_after_the_lanes_have_changed_places()
    {
        var lanes = new[] { GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram"), GameScene.Send("Lane1", "GlimmerHollow", 0, "Odile") };
        var boss = Enumerable.Range(0, 60).Select(lanes[0].GetStage()!.Definition.GetLevel).First(static l => l.BossVariantCount > 0);
        Screens.OpenStatusOverlay();
        Screens.OpenToursWindow();
        Run(2);
        // Sent once for two victories over the same boss, so the first lane uses it up and the
        // second gets nothing.
        PingSystem.Ping(null, new GameStageLevelClearedChangedEvent(boss.StageId, boss.StageLevel));
        Assert.Equal([true, false], lanes.Select(lane =>
        {
            PingSystem.Ping(null, new GameSlotPlayEndedEvent(true, lane.Id, boss, lane.CharacterIds));
            bool isFlying = World.Find<UIFlyingReward>() != null;
            // Lets the rewards of the first lane arrive, so that they aren't mistaken for those of
            // the second.
            Run(3);
            return isFlying;
        }));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_lost_boss_is_told_only_where_he_still_has_to_be_beaten(bool isWon)
    {
        var land = Stage("WhisperMeadow").Definition;
        // Clears either the last level itself or the one before it, so that the boss fought below
        // is either beaten already or still to be beaten.
        if (isWon) land.GetLevel(land.LevelLimit).SetLevelCleared();
        else land.GetLevel(land.LevelLimit - 1).SetLevelCleared();
        Screens.OpenToursWindow();
        bool isOver = false;
        var lane = GameScene.Send("Lane0", "WhisperMeadow", land.LevelLimit, "Bram");
        // Looks for the defeat after each tenth of a second, for at most 90 seconds, and stops at
        // once, before the note can go away.
        for (int i = 0; i < 900 && !isOver; i++, isOver = lane.Manager is { IsDefeat: true }) Run(0.1);
        Assert.True(isOver);
        Run(0.3);
        Assert.Equal(!isWon, World.FindAll<UILaneOutcome>()[0].note.ActiveSelf);
    }

    [Theory, InlineData(DeviceLanguage.English), InlineData(DeviceLanguage.Korean)]
    public void What_a_lost_trial_came_to_stays_on_its_card_with_the_longest_numbers_in_every_window(DeviceLanguage language)
    {
        GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram");
        Localization.Language = language;
        Screens.OpenToursWindow();
        Run(1);
        var outcome = World.FindAll<UILaneOutcome>()[0];
        // Disabled, because it would hide the note again.
        outcome.Enabled = false;
        (outcome.note.ActiveSelf, outcome.header.ActiveSelf, outcome.element.Owner.ActiveSelf) = (true, false, true);
        outcome.title.Text = Localization.Get("Trial.Defeat.Far");
        outcome.life.Text = Localization.Get("Trial.LifeLeft.Short", "999,999");
        outcome.element.Text = Localization.Get("Tours.Lost.Element", Localization.Get("Element.Water.Name"), 4);
        // The largest value of an int, and therefore the widest score that the card has to hold.
        outcome.score.Text = outcome.advised.Text = "2,147,483,647";
        foreach (var window in new Vector2[] { new(320, 480), new(540, 960), new(900, 600), new(1600, 900), new(2560, 1080) })
        {
            Application.ScreenSize = window;
            Run(0.3);
            // Looks for flaws in the note alone, and names the window on both sides so that a
            // failure shows its size.
            Assert.Equal((window, ""), (window, string.Join('\n', Flaws.Find().Where(static f => f.Contains("/Lost/", StringComparison.Ordinal)))));
        }
    }
}

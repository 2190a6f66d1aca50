/*
 * Plays through the game's screens to check where lanes are sent: lanes that exchange stages,
 * lanes that move to a free land, and the signs, marks and news that call a lane elsewhere. Each
 * test begins with Play(), sets up its lanes, heroes and lands through helpers such as GameScene,
 * Stage and Slot, then opens a display and taps in it, or asks LaneDestination directly. Run lets
 * the game go on between a change and the check that depends on it, so its place in the order
 * matters. Lost and won battles are mostly announced with a GameSlotPlayEndedEvent instead of
 * being fought. Results are read both from the lanes' state and from the objects on the screen.
 */
using System.Numerics;
using Scenes.Game;

namespace Tests.Screens;

/// <summary>Tests how lanes change their stages.</summary>
public sealed class TravelTests : Tests.Start.GameTest
{
    /// <summary>
    /// The first lane has a party in both cases. With false, the second lane is emptied before the
    /// exchange: the stages still change places, but that lane must end without a manager and its
    /// picture without a battle, which is why hasParty is part of the expected values.
    /// </summary>
    [Theory]
    [InlineData(true)]
    // A lane that waits for heroes also has a stage, and must not take it back later.
    [InlineData(false)]
    public void Two_lanes_change_places(bool hasParty)
    {
        Play();
        var first = GameScene.Send("Lane0", "WhisperMeadow", 6, "Bram");
        var second = GameScene.Send("Lane1", "GlimmerHollow", 2, "Odile");
        if (!hasParty) second.ResetCharacters();
        Screens.OpenGameSlotSelectDisplay(first);
        Run(0.5);
        // The list holds all four lanes, not just the two that were sent somewhere. The items
        // follow this order, so "Item 01" below is Lane1.
        Assert.Equal(["Lane0", "Lane1", "Lane2", "Lane3"], UIGameSlotSelectDisplay.I!.Slots.Select(static s => s.Id));
        // The lane for which the list was opened is fainter than one that can be chosen.
        Assert.True(World.Find("Item 00")!.Get<CanvasGroup>()!.Alpha < World.Find("Item 01")!.Get<CanvasGroup>()!.Alpha);
        // A lane can't exchange its stage with itself, nor with a closed lane.
        Tap("Item 00");
        Tap("Item 02");
        // Both taps must have done nothing. Otherwise the Confirm below could answer a question
        // that Item 01 didn't ask.
        Assert.Empty(World.FindAll<UIConfirmPopup>());
        Tap("Item 01");
        Tap("Confirm");
        Run(0.5);
        Assert.Equal(("GlimmerHollow", 2, true), (first.StageId, first.StageLevelIndex, first.HasManager));
        Assert.Equal(("WhisperMeadow", 6, hasParty), (second.StageId, second.StageLevelIndex, second.HasManager));
        // The link is kept on both sides: each stage must also name its new lane, not only each
        // lane its new stage.
        Assert.Equal((first, second), (Stage("GlimmerHollow").Slot, Stage("WhisperMeadow").Slot));
        Assert.Null(World.Find<UIGameSlotSelectDisplay>());
        // The exchange ends on the page of the lane that was tapped, not of the one for which the
        // list was opened.
        Assert.Same(second, UITourDetailDisplay.I!.GameSlot);
        // The land is also visible while the lane doesn't fight.
        Assert.Equal(("meadow/ground", hasParty), (World.Find("Window/Picture/Land/Scenery/Ground")!.Get<Image>()!.Sprite!.Path[^13..], World.Find("Window/Picture/Battle") != null));
    }

    /// <summary>
    /// Here the list is opened for a stage instead of a lane. Three cases follow one another and
    /// build on each other's result: a lane takes up its own stage again, a lane exchanges with the
    /// one that holds the stage, and a lane moves alone to a land that nobody holds.
    /// </summary>
    [Fact]
    public void A_stage_is_given_to_a_lane()
    {
        Play();
        var first = GameScene.Send("Lane0", "WhisperMeadow", 6, "Bram");
        var second = GameScene.Send("Lane1", "GlimmerHollow", 2, "Odile");
        // Choosing the same lane again must bring it back to level index 2 with a manager, and
        // without a question, as nobody else is affected.
        second.ResetStageLevel();
        Screens.OpenGameSlotSelectDisplay(Stage("GlimmerHollow"));
        Run(0.5);
        Tap("Item 01");
        Run(0.5);
        Assert.Equal(("GlimmerHollow", 2, true), (second.StageId, second.StageLevelIndex, second.HasManager));
        Assert.Null(World.Find<UIGameSlotSelectDisplay>());

        Screens.OpenGameSlotSelectDisplay(Stage("GlimmerHollow"));
        Run(0.5);
        Tap("Item 00");
        // The tap only asks. Nothing may move before Confirm.
        Assert.Equal("WhisperMeadow", first.StageId);
        Tap("Confirm");
        Run(0.5);
        Assert.Equal(("GlimmerHollow", "WhisperMeadow", 6), (first.StageId, second.StageId, second.StageLevelIndex));

        // If no lane fights in the land, only this lane moves, and the question says what that changes.
        Stage("HushedPass").SetIsUnlocked(true);
        // The cleared level decides the number 42 in the question expected below, so the two have
        // to be changed together.
        Stage("GlimmerHollow").SetLevelCleared(40, false);
        Hold("AccountLevel", 14);
        var goal = Stage("HushedPass").Definition.GetLevel(0);
        string here = PayOf(first.GetStageLevel()!), there = PayOf(goal);
        // Guards the test's own data: if both amounts had the same text, a question that mixed
        // them up would pass unnoticed.
        Assert.NotEqual(here, there);
        // The expected question is put together line by line: what the lane leaves, what it earns
        // here and there, and, only for a party that is too weak, its score beside the recommended
        // one.
        string leaves = Localization.Get("System.Confirm.LeaveStage.Message",
            Localization.Get("GameSlot.Lane0.Name"), Localization.Get("GameStage.GlimmerHollow.Name"), 42);
        string move = $"{leaves}\n{Localization.Get("Travel.PaysThen", here, there)}";
        // If the party would only lose there, the question says so, and the golden answer is to stay.
        Assert.Equal($"{move}\n{Localization.Get("Travel.TooWeak", $"{PartyWorth.ScoreAt(goal, first.GetCharacters()):N0}", $"{goal.RecommendedBattleScore:N0}")}", Ask());
        Tap("Cancel");
        Run(0.5);
        // At this level the party is no longer too weak for the goal, so the same question must
        // come without its last line.
        CharacterFactory.Instance.Instances["Bram"].SetLevel(150);
        Assert.Equal(move, Ask());
        Tap("Confirm");
        Run(0.5);
        // HushedPass had no lane to exchange with, so Lane1 keeps WhisperMeadow.
        Assert.Equal(("HushedPass", "WhisperMeadow"), (first.StageId, second.StageId));

        // Taps Lane0 in the list for HushedPass and returns the question's text. The question
        // stays open, so the caller has to answer it with Cancel or Confirm.
        string Ask()
        {
            // The list can still be open after Cancel, and a second one must not be laid over it.
            if (World.Find<UIGameSlotSelectDisplay>() == null) Screens.OpenGameSlotSelectDisplay(Stage("HushedPass"));
            Run(0.5);
            Tap("Item 00");
            return World.Find<UIConfirmPopup>()!.message!.Text;
        }

        // Gets the amount from the same settings that pay the offline reward and shortens it as a
        // currency text, so the expected question follows the game's balance instead of fixed
        // numbers.
        static string PayOf(GameStageLevel level) => CurrencyFactory.Instance.ToAbbreviatedString(SettingHub.I.OfflineReward.GetEarnings(level, 60)!.ValueBase);
    }

    [Fact]
    public void Of_two_parties_that_have_won_their_lands_only_the_one_that_gains_most_is_called_to_the_next()
    {
        Play();
        // With both lands cleared up to this level, only the pay is left to decide who should
        // move.
        foreach (string land in new[] { "WhisperMeadow", "GlimmerHollow" }) Stage(land).SetLevelCleared(59, false);
        foreach (string id in new[] { "Bram", "Lirael", "Aldous", "Odile", "Nyx", "Seren" }) GameScene.Own(id, 150, 5);
        // All six heroes have the same level and rank values, so the lanes differ mainly in what
        // they leave behind: level index 39 of one land against 10 of the other.
        var rich = GameScene.Send("Lane0", "GlimmerHollow", 39, "Bram", "Lirael", "Aldous");
        var poor = GameScene.Send("Lane1", "WhisperMeadow", 10, "Odile", "Nyx", "Seren");
        Stage("HushedPass").SetIsUnlocked(true);
        Stage("HushedPass").SetLevelIndex(37);
        // One free land may call only one lane, although both parties could go. Lane1 gains more
        // by leaving its low level.
        Assert.Equal(["", "HushedPass"], Called());
        // This lane would also win in the land, and earn more there.
        Assert.Equal(("HushedPass", true), (FreeLands.FindBest(rich)?.Id, LaneDestination.IsBestHere(LaneProgress.Of(rich)!)));
        // In the list from which the player chooses a lane for the land, the lane that should go is marked.
        Hold("AccountLevel", 14);
        Screens.OpenGameSlotSelectDisplay(Stage("HushedPass"));
        Run(0.5);
        Assert.Equal(["Item 01"], World.FindAll<UIGameSlotSelectDisplayItem>().Where(static i => i.advice.IsActive).Select(static i => i.Owner.Name));
        UIGameSlotSelectDisplay.I!.OnExitClick();
        // The other lane is sent to the next land as soon as there are two of them, or after this lane has gone.
        Stage("AmberOrchard").SetIsUnlocked(true);
        // The calls are shared out anew: Lane1, which was called to HushedPass before, now goes to
        // AmberOrchard and leaves HushedPass to Lane0.
        Assert.Equal(["HushedPass", "AmberOrchard"], Called());
        StageMoves.Take(poor, Stage("AmberOrchard"));
        Run(0.5);
        // Lane1 has just arrived and isn't called on at once, while the call for Lane0 doesn't
        // change.
        Assert.Equal(["HushedPass", ""], Called());

        // Gives the called land of Lane0 and Lane1, in this order, with an empty text for a lane
        // that is called nowhere.
        static string[] Called() => [.. new[] { "Lane0", "Lane1" }.Select(static id => LaneDestination.FindNext(DataHub.GameSlotContexts[id]!.Progress)?.Id ?? "")];
    }

    /// <summary>Checks the map while each land shows everything that it can, and the recommendation is in any of them.</summary>
    [Theory]
    [InlineData(540, 960)]
    [InlineData(1000, 900)]
    [InlineData(1600, 900)]
    [InlineData(3440, 1440)]
    public void No_lands_plates_lie_on_anothers_where_a_lane_is_sent(int width, int height)
    {
        Play();
        Application.ScreenSize = new Vector2(width, height);
        foreach (string land in new[] { "WhisperMeadow", "GlimmerHollow", "HushedPass", "AmberOrchard" }) Stage(land).SetIsUnlocked(true);
        Screens.OpenGameStageSelectDisplay(Slot("Lane0"));
        Run(1);
        // The signs are switched on whatever the game has decided, and a long amount is filled in
        // below, so the check doesn't depend on which land is recommended at the moment.
        foreach (var mark in World.FindAll<UIFreeStageMark>()) mark.needed.ActiveSelf = true;
        foreach (var outlook in World.FindAll<UILandOutlook>())
        {
            outlook.earnings.ActiveSelf = true;
            outlook.pay.Text = Localization.Get("Travel.Pays", "999.9M");
        }
        // The signs need a moment to be laid out with their new content before their pixels are
        // measured.
        Run(0.1);
        string[] signs = ["Open", "Invitation/Needed", "Invitation/Outlook/Open"];
        var plates = World.FindAll<UIWorldGameStageNode>()
            .SelectMany(node => signs.Select(name => (node, name, Place: Sight.PixelsOf(node.Owner.Find(name)!)))).ToList();
        // Four lands with three signs each make 12. Without this count, the check below would also
        // pass if lands were missing from the list.
        Assert.Equal(12, plates.Count);
        // Only plates of different lands are compared. Those of the same land may touch each
        // other.
        Assert.DoesNotContain(plates, p => plates.Exists(other => other.node != p.node && other.Place.Overlaps(p.Place)));
    }

    [Fact]
    public void A_party_with_nothing_left_to_win_is_called_to_where_a_weaker_one_is_beaten_back()
    {
        Play();
        var strong = TravelScene.BeatBack();
        var (done, beaten) = (DataHub.GameSlotContexts["Lane0"]!.Progress, DataHub.GameSlotContexts["Lane1"]!.Progress);
        // A land that a weaker lane holds can be a goal as well, but only for the stronger party:
        // the beaten one is called nowhere.
        Assert.Equal(("GlimmerHollow", null), (LaneDestination.FindNext(done)?.Id, LaneDestination.FindNext(beaten)));
        Screens.OpenGameStageSelectDisplay(strong);
        Run(1);
        Assert.True(World.Find("GlimmerHollow/StageNode/Invitation/Needed") is { IsActive: true });
        // The party would lose there as well.
        CharacterFactory.Instance.Instances["Bram"].SetLevel(0);
        Assert.Null(LaneDestination.FindNext(done));
        // Nothing is left to win, and no free land is better. The lane's card leads nowhere, and the map says why.
        Assert.True(LaneDestination.IsBestHere(done));
        UIGameStageSelectDisplay.I!.OnExitClick();
        Run(1);
        Assert.Equal((true, false), (World.Find("Line/Best") != null, World.Find("Line/Travel") != null));
        Screens.OpenGameStageSelectDisplay(strong);
        Run(1);
        Assert.NotNull(World.Find("Column/Best"));
        Assert.Null(World.Find("Column/Title"));
        // A free land isn't recommended to a party that would only lose there.
        Stage("HushedPass").SetIsUnlocked(true);
        Assert.Null(LaneDestination.FindNext(done));
        CharacterFactory.Instance.Instances["Bram"].SetLevel(150);
        // The free land now comes before GlimmerHollow, where the weaker lane still is. As there
        // is somewhere better to go, the lane is no longer at its best place.
        Assert.Equal(("HushedPass", false), (LaneDestination.FindNext(done)?.Id, LaneDestination.IsBestHere(done)));
        Screens.OpenGameStageSelectDisplay(beaten.Slot);
        Run(1);
        // Title and Best exclude each other: the beaten lane sees the title, while the strong one
        // saw only the reason to stay.
        Assert.NotNull(World.Find("Column/Title"));
        Assert.Null(World.Find("Column/Best"));
    }

    [Fact]
    public void Whoever_waits_before_a_lands_next_boss_has_not_won_the_land()
    {
        Play();
        GameScene.Own("Bram");
        Stage("GlimmerHollow").SetLevelCleared(22, false);
        var waiting = DataHub.GameSlotContexts[GameScene.Send("Lane0", "GlimmerHollow", 22, "Bram").Id]!.Progress;
        // Level 22 is cleared, yet the next level is 22 again instead of 23. The lane repeats it
        // in front of the boss, so the land must count neither as done nor as the best place.
        Assert.Equal((22, false, false), (waiting.Here!.StageLevelNext, waiting.IsLandDone, LaneDestination.IsBestHere(waiting)));
    }

    /// <summary>
    /// Taps the golden text itself, not the land below it: above a free land, and above one in which a weaker party is beaten back.
    /// </summary>
    [Theory]
    [InlineData("LanternWood", "WhisperMeadow", "Worthwhile/Free/Go", 0)]
    [InlineData(null, "GlimmerHollow", "Needed", 1)]
    public void Go_here_sends_the_lane_there(string? beatenIn, string land, string words, int questions)
    {
        Play();
        // Without a land in beatenIn, the prepared scene provides a strong lane and a weaker one
        // that is beaten back. Otherwise a single lane is sent to that land and loses there.
        var lane = beatenIn == null ? TravelScene.BeatBack() : GameScene.Send("Lane0", beatenIn, 0, "Bram");
        // The false reports a defeat, which spares the test a real battle.
        if (beatenIn != null) PingSystem.Ping(lane, new GameSlotPlayEndedEvent(false, lane.Id, lane.GetStageLevel()!, lane.CharacterIds));
        Run(0.5);
        Screens.OpenGameStageSelectDisplay(lane);
        Run(0.5);
        // Nothing else on the map's other page leads to this land.
        UIGameStageSelectDisplay.I!.MoveDimension(1);
        Run(1.5);
        // On page 1 the portal that leads back is marked, because the goal lies on page 0. There,
        // the portal to the other page must not be marked.
        Assert.NotNull(World.Find("Portals/Leave/Mark"));
        UIGameStageSelectDisplay.I!.MoveDimension(0);
        Run(1.5);
        Assert.Null(World.Find("Portals/Enter/Mark"));
        Tap($"{land}/StageNode/Invitation/{words}");
        Run(0.5);
        // Moving to a free land needs no question. Where another lane fights, exactly one is
        // asked, since that lane has to give up its stage.
        Assert.Equal(questions, World.FindAll<UIConfirmPopup>().Count());
        if (questions > 0) Tap("Confirm");
        Run(0.5);
        Assert.Equal(land, lane.StageId);
    }

    /// <summary>The land that was won may pay more than the next one.</summary>
    [Theory]
    [InlineData(true, 150, 0, "Travel.GoWin")]
    [InlineData(false, 150, 0, "Travel.GoFree")]
    [InlineData(false, 0, 0, "Travel.GoEasiest")]
    [InlineData(false, 0, 20, "Travel.GoStronger")]
    public void The_sign_on_a_free_land_says_why_a_lane_is_called_there(bool hasWon, int level, int starts, string reason)
    {
        // The rows vary who is called and how hard the land is. A winner of WhisperMeadow reads
        // GoWin. A free lane with a hero of level 150 reads GoFree, one with a hero of level 0
        // reads GoEasiest, and the same hero reads GoStronger once the land stands at level index
        // 20.
        Play();
        Stage("GlimmerHollow").SetIsUnlocked(true);
        Stage("GlimmerHollow").SetLevelIndex(starts);
        if (hasWon) Stage("WhisperMeadow").SetLevelCleared(59, false);
        GameScene.Own("Bram", 150);
        GameScene.Own("Odile", level);
        var first = GameScene.Send("Lane0", "WhisperMeadow", 59, "Bram");
        var free = Slot("Lane1");
        // This lane gets a hero but no land, so the sign has to give it a reason to begin
        // somewhere.
        free.SetIsUnlocked(true);
        free.SetCharacter(0, CharacterFactory.Instance.Instances["Odile"]);
        Screens.OpenGameStageSelectDisplay(hasWon ? first : free);
        Run(1);
        // If the sign is missing, the whole chain gives null and the comparison fails with the
        // expected text in its message, instead of an exception.
        Assert.Equal(Localization.Get(reason), World.Find("GlimmerHollow/StageNode/Invitation/Worthwhile/Free/Go/Text")?.Get<Label>()!.Text);
    }

    [Fact]
    public void The_hand_touches_the_sign_on_a_free_land_beside_its_words()
    {
        Play();
        Stage("GlimmerHollow").SetIsUnlocked(true);
        var lane = Slot("Lane1");
        lane.SetIsUnlocked(true);
        lane.SetCharacter(0, GameScene.Own("Odile", 150));
        Screens.OpenGameStageSelectDisplay(lane);
        Run(1);
        var hand = Screens.OpenGuideOverlay();
        // The guide is given the whole node, not the sign. The hand has to find the sign in it by
        // itself.
        hand.SetGuide((RectShape)World.Find("GlimmerHollow/StageNode")!.Transform, null);
        Run(0.5);
        var sign = World.Find("GlimmerHollow/StageNode/Invitation/Worthwhile/Free/Go")!;
        // The tip must lie within the sign but outside the rectangle of its text, so that the
        // words stay readable.
        Assert.True(((RectShape)sign.Transform).WorldRect.Contains(hand.Place.Tip));
        Assert.False(((RectShape)sign.Find("Text")!.Transform).WorldRect.Contains(hand.Place.Tip));
    }

    [Fact]
    public void Home_stops_calling_a_party_away_once_the_weaker_one_has_grown()
    {
        Play();
        TravelScene.BeatBack();
        Screens.OpenToursWindow();
        Run(1);
        Assert.NotNull(World.Find("Line/SendOn"));
        // Nothing but this hero's level changes: no battle ends and the window isn't opened again.
        // The line must still disappear.
        CharacterFactory.Instance.Instances["Grunda"].SetLevel(80);
        Run(0.5);
        Assert.Null(World.Find("Line/SendOn"));
    }

    [Fact]
    public void A_party_that_a_lands_first_level_beats_is_called_to_a_free_land_where_it_wins()
    {
        Play();
        // Another hero is free, but both heroes together would lose there, too.
        GameScene.Own("Odile");
        var lane = GameScene.Send("Lane0", "LanternWood", 0, "Bram");
        PingSystem.Ping(lane, new GameSlotPlayEndedEvent(false, lane.Id, lane.GetStageLevel()!, lane.CharacterIds));
        Run(1.5);
        Assert.True(World.Find("Travel/Mark") is { IsActive: true });
        // The lane's page leads to the map as soon as there is a second land.
        Stage("GlimmerHollow").SetIsUnlocked(true);
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(1);
        Assert.NotNull(World.Find("Travel/Elsewhere/Go/Mark"));
        // Locking the second land again leaves WhisperMeadow as the land whose sign is checked
        // below.
        Stage("GlimmerHollow").SetIsUnlocked(false);
        Screens.OpenGameStageSelectDisplay(lane);
        Run(0.5);
        UIGameStageSelectDisplay.I!.MoveDimension(0);
        Run(1.5);
        Assert.True(World.Find("WhisperMeadow/StageNode/Invitation/Worthwhile/Free/Go") is { IsActive: true });
        // The party would now win where it is, and earn more.
        CharacterFactory.Instance.Instances["Bram"].SetLevel(150);
        lane.SetCharacter(1, GameScene.Own("Lirael", 150, 3));
        // Refreshed by hand, so the check doesn't depend on when the signs would do it themselves.
        foreach (var mark in World.FindAll<UIFreeStageMark>()) mark.Refresh();
        Run(0.5);
        Assert.Equal((null, null), (World.Find("Travel/Mark"), World.Find("WhisperMeadow/StageNode/Invitation/Worthwhile/Free/Go")));
    }

    [Fact]
    public void Whoever_was_sent_on_and_is_beaten_there_is_not_called_back_to_the_land_that_is_won()
    {
        Play();
        Stage("WhisperMeadow").SetLevelCleared(59, false);
        Stage("HushedPass").SetIsUnlocked(true);
        var (bram, first) = (GameScene.Own("Bram"), Stage("HushedPass").Definition.GetLevel(0));
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram");
        var progress = LaneProgress.Of(lane)!;
        // If the party is much too weak for the land's first level, it would only lose there, whatever the land pays. It isn't sent there,
        // nor marked as the one that gains most.
        Grow(0.6f);
        Assert.Equal((null, null), (LaneDestination.FindNext(progress), LaneDestination.FindGainer(Stage("HushedPass"))));
        // The limit for being called lies between 60 and 80 percent of the recommended score. At
        // 80 percent the land is still not in reach by IsInReach, but the lane is called there all
        // the same.
        Grow(0.8f);
        Assert.Same(lane, LaneDestination.FindGainer(Stage("HushedPass")));
        Assert.Equal(("HushedPass", false), (LaneDestination.FindNext(progress)?.Id, progress.IsInReach(first)));
        StageMoves.Take(lane, Stage("HushedPass"));
        PingSystem.Ping(lane, new GameSlotPlayEndedEvent(false, lane.Id, lane.GetStageLevel()!, lane.CharacterIds));
        // The defeat at level index 0 becomes the lane's wall. WhisperMeadow is free again and
        // already won, but it must not be offered as a way back.
        Assert.Equal((0, null), (progress.Wall?.StageLevel, LaneDestination.Find(progress)));

        // Raises the hero level by level until the party's score reaches this part of the
        // recommended one. It stops at the first level that is enough, so the score can lie a
        // little above, and it never lowers the hero.
        void Grow(float part)
        {
            while (progress.ScoreAt(first) < first.RecommendedBattleScore * part) bram.SetLevel(bram.Level + 1);
        }
    }

    /// <summary>A lane has to begin somewhere, but isn't sent into a defeat while there is an easier land.</summary>
    [Fact]
    public void A_lane_without_a_land_is_called_where_it_wins_most_or_else_to_the_easiest()
    {
        Play();
        foreach (string land in new[] { "GlimmerHollow", "HushedPass", "AmberOrchard" }) Stage(land).SetIsUnlocked(true);
        var (lane, hero) = (GameSlotFactory.Instance.Instances["Lane1"], GameScene.Own("Odile"));
        lane.SetIsUnlocked(true);
        lane.SetCharacter(0, hero);
        Screens.OpenGameStageSelectDisplay(lane);
        Run(1);
        // The new hero is too weak for these lands, so only the easiest one is recommended.
        Assert.Equal(["GlimmerHollow"], Called());
        hero.SetLevel(150);
        Run(0.1);
        // Only one of several lands is recommended: the one that pays most.
        Assert.Equal(["AmberOrchard"], Called());
        // The map opens at the place that the player has reached, not at that land.
        UIGameStageSelectDisplay.I!.OnExitClick();
        Run(1);
        Screens.OpenGameStageSelectDisplay(lane);
        Run(1);
        // A point that can be tapped serves as proof that something is in view: WhisperMeadow has
        // one, the recommended land doesn't.
        Assert.Equal((true, false),
            (Pointer.FindPoint(World.Find("WhisperMeadow/StageNode")!) != null, Pointer.FindPoint(World.Find("AmberOrchard/StageNode/Invitation/Worthwhile/Free/Go")!) != null));

        // Lists the lands whose sign is active, sorted by id, so the result doesn't depend on the
        // order in which the objects are found.
        static string[] Called() => [.. World.FindAll<UIFreeStageMark>()
            .Where(static m => m.Owner.Find("Worthwhile/Free/Go") is { IsActive: true })
            .Select(static m => m.Owner.GetAbove<UIWorldGameStageNode>()!.GameStage!.Id).Order()];
    }

    [Fact]
    public void What_a_land_asks_for_follows_those_who_win_there_while_the_map_is_open()
    {
        Play();
        GameScene.Send("Lane1", "GlimmerHollow", 2, "Odile");
        Screens.OpenGameStageSelectDisplay(GameScene.Send("Lane0", "WhisperMeadow", 6, "Bram"));
        Run(1);
        Stage("GlimmerHollow").SetLevelIndex(30);
        Run(0.1);
        var advised = World.Find("GlimmerHollow/StageNode")!.GetBelow<UILandOutlook>()!.advised;
        var (level, bram) = (Stage("GlimmerHollow").Definition.GetLevel(30), CharacterFactory.Instance.Instances["Bram"]);
        // The party's score is taken for this level, not from the hero alone, because the land's
        // foes change what a hero is worth.
        int score = level.RecommendedBattleScore, own = PartyWorth.ScoreAt(level, [bram]);
        // Fire is strong against the foes of this land.
        Assert.True(own > bram.BattleScore);
        int boss = Stage("GlimmerHollow").Definition.GetLevel(35).RecommendedBattleScore;
        // The text names the party's score, the level's recommended one and that of the boss at
        // index 35. Levels are counted from zero in the code but from one on the screen, so index
        // 30 is shown as 31.
        Assert.Equal(Localization.Get("Travel.AdvisedBoth", $"{own:N0}", $"{score:N0}", $"{boss:N0}", Localization.Get("Common.Level", 31)), advised.Text);
        string before = advised.Text;
        // The text must follow the language while the map stays open.
        Localization.Language = DeviceLanguage.Korean;
        Run(0.1);
        Assert.NotEqual(before, advised.Text);
    }

    [Fact]
    public void The_guardians_list_shows_at_once_who_was_beaten_and_who_comes_next()
    {
        Play();
        foreach (string land in new[] { "WhisperMeadow", "GlimmerHollow" }) Stage(land).SetLevelCleared(59, false);
        Stage("GuardianStage").SetIsUnlocked(true);
        Screens.OpenCastlePopup();
        Run(0.5);
        Screens.OpenTrialDetailDisplay("GuardianStage", 0);
        Run(0.5);
        UITrialDetailDisplay.I!.AutoFill();
        UITrialDetailDisplay.I.Challenge();
        Run(2);
        // Ends the fight with a victory at once, so the result doesn't depend on how strong the
        // party is.
        Slot("TrialLane").Manager!.SetVictory();
        Until(static () => World.Find<UITrialResultPopup>() != null);
        // Sorted by contentIndex, since the order of the objects needn't be that of the list.
        // Expected are a beaten guardian, then the one that can be challenged now, then one that
        // shows neither button.
        var rows = Popup<UICastlePopup>().Owner.AllBelow<UICastlePopupItem>().OrderBy(static r => r.contentIndex).Take(3);
        Assert.Equal([(true, false), (false, true), (false, false)], rows.Select(static r => (r.clearedButton.Owner.ActiveSelf, r.unclearedButton.Owner.ActiveSelf)));
    }

    [Fact]
    public void A_party_that_is_stuck_deep_in_a_land_is_not_called_to_one_that_pays_a_tenth()
    {
        Play();
        // After a defeat, the party falls back no further than to the level after a trial that was won.
        var land = Stage("LanternWood").Definition;
        // Looks for the first level whose StageLevelPrev is the level itself. A defeat there
        // doesn't move the lane back, so it stays deep in the land through all twelve defeats
        // below.
        var lane = GameScene.Send("Lane0", "LanternWood", Enumerable.Range(1, land.LevelLimit).First(i => land.GetLevel(i).StageLevelPrev == i), "Bram");
        for (int i = 0; i < 12; i++) PingSystem.Ping(lane, new GameSlotPlayEndedEvent(false, lane.Id, lane.GetStageLevel()!, lane.CharacterIds));
        Run(0.5);
        // The lane does count as beaten. That alone must not call it away when the free land pays
        // far less.
        Assert.Equal((true, null), (LaneProgress.Of(lane)!.HasLost, World.Find("Travel/Mark")));
        Screens.OpenGameStageSelectDisplay(lane);
        Run(0.5);
        UIGameStageSelectDisplay.I!.MoveDimension(0);
        Run(1.5);
        Assert.Null(World.Find("WhisperMeadow/StageNode/Invitation/Worthwhile/Free/Go"));
    }

    [Fact]
    public void Who_is_already_on_a_new_lanes_page_hears_no_more_that_it_is_open()
    {
        Play();
        GameScene.Own("Odile");
        GameSlotFactory.Instance.Instances["Lane1"].SetIsUnlocked(true);
        Run(0.1);
        DataHub.GameSlotContexts["Lane1"]!.OpenTourDetail();
        Run(5);
        Popup<UITourDetailDisplay>().OnExitClick();
        // Looks after each of 100 short steps, so that news which appears only briefly is noticed
        // too.
        for (int i = 0; i < 100; i++, Run(0.1)) Assert.Null(World.Find<UINewsPopup>());
    }

    [Fact]
    public void A_free_lane_leads_to_more_heroes_while_all_have_a_place()
    {
        Play();
        GameSlotFactory.Instance.Instances["Lane1"].SetIsUnlocked(true);
        Until(static () => World.Find<UINewsPopup>() is { IsActive: true });
        Assert.Equal(Localization.Get("Tours.Call"), Popup<UINewsPopup>().button.Text);
        Popup<UINewsPopup>().OnExitClick();
        Run(1);
        Assert.Null(World.Find("Free/Button"));
        var odile = GameScene.Own("Odile");
        Run(0.1);
        Assert.NotNull(World.Find("Free/Button"));
        // With Odile in the other lane, nobody is free again, and the empty lane has to lead to
        // the shrine instead of to its party.
        GameSlotFactory.Instance.Instances["Lane0"].SetCharacter(1, odile);
        Run(0.1);
        Tap("Nobody/Call");
        Assert.NotNull(World.Find<UIShrineWindow>());
    }

    [Theory]
    [InlineData("WhisperMeadow", "Trial.LandWon.Body", "Trial.ToTheGuardian")]
    [InlineData("GlimmerHollow", "Tours.ConquerFirst", "Tours.SendOn")]
    public void A_land_that_is_won_to_its_end_leads_on(string land, string meaning, string way)
    {
        Play();
        int last = Stage(land).Definition.LevelLimit;
        Stage(land).SetLevelCleared(last, false);
        var lane = GameScene.Send("Lane0", land, last, "Bram");
        PingSystem.Ping(lane, new GameSlotPlayEndedEvent(true, lane.Id, lane.GetStageLevel()!, lane.CharacterIds));
        Until(static () => World.Find<UINewsPopup>() is { IsActive: true });
        var news = Popup<UINewsPopup>();
        // Only the beginning is compared, as more text may follow. WhisperMeadow is named in both
        // cases, even where GlimmerHollow was won.
        Assert.StartsWith(Localization.Get(meaning, Localization.Get("GameStage.WhisperMeadow.Name")), news.message.Text);
        Assert.Equal(Localization.Get(way), news.button.Text);
        news.Go();
        Run(0.5);
        // The button leads to exactly one of two places: to the guardian's trial after
        // WhisperMeadow, or else to the map.
        Assert.Equal(land == "WhisperMeadow", World.Find<UITrialDetailDisplay>() != null);
        Assert.Equal(land != "WhisperMeadow", World.Find<UIGameStageSelectDisplay>() != null);
    }

    /// <summary>One button after another leads from the opening of a lane to its first battle.</summary>
    [Fact]
    public void A_new_lane_finds_its_way_to_a_battle()
    {
        Play();
        var (first, second) = (GameSlotFactory.Instance.Instances["Lane0"], GameSlotFactory.Instance.Instances["Lane1"]);
        Screens.OpenWorldWindow();
        Run(0.5);
        Assert.Null(World.Find("WaitingLane/Mark"));
        second.SetIsUnlocked(true);
        Stage("GlimmerHollow").SetIsUnlocked(true);
        Run(0.1);
        Assert.NotNull(World.Find("WaitingLane/Mark"));
        Tap("Buttons/Tours");
        Run(2);
        Popup<UINewsPopup>().OnExitClick();
        Run(1);
        Tap("Nobody/Move");
        // The party's page also says that no hero is free.
        foreach (var hero in CharacterFactory.Instance.Instances.Values.Where(static c => !c.HasSlot).ToArray()) first.SetCharacter(first.CharacterIds.ToList().FindIndex(string.IsNullOrEmpty), hero);
        Tap("Window/Buttons/Fill");
        // While every hero has a place in the first lane, Fill finds nobody and must leave this
        // lane empty.
        Assert.False(second.HasCharacters);
        foreach (string id in new[] { "Odile", "Nyx" }) GameScene.Own(id);
        Run(1);
        Tap("Window/Buttons/Fill");
        // The party is complete now, but without a land there is no battle yet.
        Assert.False(second.HasManager);
        Tap("Stage/Travel/Choose");
        Run(0.5);
        // This land hasn't been unlocked, so the tap must neither send the lane there nor close
        // the map.
        Tap("HushedPass/StageNode");
        Tap("GlimmerHollow/StageNode");
        Run(0.5);
        Assert.Equal(("GlimmerHollow", 0, true), (second.StageId, second.StageLevelIndex, second.HasManager));
        Assert.Null(World.Find("WaitingLane/Mark"));

        // From now on, the two lanes can exchange their stages.
        Tap("Stage/Travel/Elsewhere");
        Run(0.5);
        // The lane is already in this land. The tap changes nothing and leaves the map open for
        // the next one.
        Tap("GlimmerHollow/StageNode");
        Assert.True(UIGameStageSelectDisplay.I!.IsActive);
        // The first lane fights here, so the move becomes an exchange and has to be confirmed.
        Tap("WhisperMeadow/StageNode");
        Tap("Confirm");
        Run(0.5);
        Assert.Equal(("GlimmerHollow", true, "WhisperMeadow", true), (first.StageId, first.HasManager, second.StageId, second.HasManager));
        Assert.Null(World.Find<UIGameStageSelectDisplay>());
    }
}

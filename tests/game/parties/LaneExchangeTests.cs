/*
 * Checks how lanes exchange heroes, both directly through LaneExchange and through the "Best
 * party" button with its question. A test usually sets hero levels, sends parties to lanes, and
 * may then put the free heroes on the map so that only other lanes can help. LaneExchange.Find
 * gives the exchange that would help a lane, or null, and Do carries it out. Tests of the button
 * use Press, which opens the lane's popup and taps it, and then answer or close the question. Many
 * tests finish by searching again, because an exchange that could be undone at once would move
 * heroes back and forth.
 */
using Scenes.Game;

namespace Tests.Game.Screens;

/// <summary>Tests "Best party" if heroes of other lanes would improve the party.</summary>
public sealed class LaneExchangeTests : ScreenTest
{
    /// <summary>
    /// Weak has only three heroes, so a lane that gets them has a place left in its party of four.
    /// </summary>
    private static readonly string[] Strong = ["Odile", "Ossus", "Lirael", "Aldous"], Weak = ["Nyx", "Tamsin", "Wren"];

    /// <summary>
    /// Lirael's element is Wind. She is weak against the Fire of the orchard's foes, and strong against the foes of the wood.
    /// </summary>
    [Fact]
    public void Where_nobody_free_helps_two_heroes_may_change_lanes()
    {
        // Equal levels leave the elements to decide who is better where.
        foreach (string id in new[] { "Lirael", "Odile" }) GameScene.Own(id).SetLevel(60);
        var wood = GameScene.Send("Lane1", "LanternWood", 0, "Odile");
        var orchard = GameScene.Send("Lane0", "AmberOrchard", 0, "Lirael");
        Screens.OpenTourDetailPopup(orchard, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        // All other free heroes are at a place on the map, so that they don't join the party.
        foreach (var hero in CharacterFactory.Instance.Instances.Values.Where(static c => c.IsFree).ToList()) NodeFactory.Instance.Instances["MillHill"].SetCharacter(0, hero);
        Tap("Buttons/Fill");
        var question = Shown<UIConfirmPopup>();
        // The hero who comes to the orchard is named first, then the one who leaves it.
        Assert.Equal(["Odile", "Lirael"], question.Owner.AllBelow<UIHeroRow>().SelectMany(FindShown));
        question.OnConfirmButtonClick();
        Run(0.5);
        Assert.Equal(("Odile", "Lirael"), (orchard.CharacterIds[0], wood.CharacterIds[0]));
        Run(1);
        Tap("Buttons/Fill");
        Assert.Null(World.Find<UIConfirmPopup>());
        // After the swap there is nothing left to gain, so the second press opened no question.
        Assert.True(LaneExchange.IsInVain(orchard));
    }

    [Fact]
    public void Whoever_is_asked_knows_which_boss_fight_would_begin_anew()
    {
        foreach (string id in new[] { "Lirael", "Odile" }) GameScene.Own(id).SetLevel(60);
        var wood = GameScene.Send("Lane1", "LanternWood", 0, "Odile");
        var orchard = GameScene.Send("Lane0", "AmberOrchard", 0, "Lirael");
        // ToList completes the search for free heroes before the first one is placed, because
        // placing a hero can change who is free.
        foreach (var hero in CharacterFactory.Instance.Instances.Values.Where(static c => c.IsFree).ToList()) NodeFactory.Instance.Instances["MillHill"].SetCharacter(0, hero);
        string warning = Localization.Get("Party.ExchangeBoss", Localization.Get(wood.GetPlaceNameKey()));
        // This first question is asked before any boss fight, and shows that the warning isn't
        // part of the message in general.
        Assert.DoesNotContain(warning, Ask(), StringComparison.Ordinal);
        var land = wood.GetStage()!.Definition;
        wood.Play(Enumerable.Range(0, land.LevelLimit).Select(land.GetLevel).First(static l => l.BossVariantCount > 0));
        // Waits at most 10 seconds, in 100 steps of 0.1. If no boss has appeared by then, the loop
        // just ends and the assertion below fails.
        for (int i = 0; i < 100 && !wood.FightsNewBoss(); i++) Run(0.1);
        Assert.Contains(warning, Ask(), StringComparison.Ordinal);

        string Ask()
        {
            Press(orchard);
            var question = Shown<UIConfirmPopup>();
            // Escape leaves both parties as they are, so the second call asks about the same
            // exchange as the first.
            question.Escape();
            Run(0.5);
            return question.message!.Text;
        }
    }

    /// <summary>The other lane loses in any case, and this one wins with a hero from there who protects the party.</summary>
    [Fact]
    public void A_lane_that_loses_anyway_lends_the_hero_who_is_missing_elsewhere()
    {
        string[] strong = ["Odile", "Ossus", "Lirael", "Aldous"], weak = ["Nyx", "Tamsin", "Wren"];
        foreach (string id in strong.Concat(weak)) GameScene.Own(id).SetLevel(60);
        var crown = GameScene.Send("Lane1", "CinderCrown", 0, strong);
        var meadow = GameScene.Send("Lane0", "WhisperMeadow", 0, weak);
        var land = meadow.GetStage()!.Definition;
        // Picks the lowest level that asks for more than the party is worth, so the lane loses,
        // but only by as little as the levels allow. First throws if the party is strong enough
        // for the whole range.
        meadow.SetStageLevel(Enumerable.Range(0, land.LevelLimit).Select(land.GetLevel).First(l => l.RecommendedBattleScore > PartyWorth.ScoreAt(l, meadow.GetCharacters())));
        foreach (var hero in CharacterFactory.Instance.Instances.Values.Where(static c => c.IsFree).ToList()) NodeFactory.Instance.Instances["MillHill"].SetCharacter(0, hero);
        Run(0.1);
        var change = LaneExchange.Find(meadow)!;
        // It is enough that one of those who come is from the strong party.
        Assert.Contains(change.Here.Comers, strong.Contains);
        // The lane wins now, and doesn't give the hero back.
        change.Do();
        Run(0.1);
        // The search now starts from the lane that has lent the hero, which is where a wish to
        // take him back would show.
        Assert.Null(LaneExchange.Find(crown));
    }

    /// <summary>
    /// Both lanes lose, and either would win its next level with the paladin. Without a rule against that, each lane would take him back.
    /// </summary>
    [Fact]
    public void Two_lanes_dont_take_the_same_hero_from_each_other_by_turns()
    {
        (string Id, int Level)[] heroes = [("Mugwort", 115), ("Ysolde", 119), ("Selka", 81), ("Aldous", 106), ("Tamsin", 98), ("Bram", 84), ("Wren", 97), ("Rook", 99)];
        foreach (var (id, level) in heroes) GameScene.Own(id).SetLevel(level);
        string[] ids = [.. heroes.Select(static h => h.Id)];
        // The first four heroes go to Lane0 and the other four to Lane1, so none of these eight is
        // free.
        GameSlot[] lanes = [GameScene.Send("Lane0", "AmberOrchard", 0, ids[..4]), GameScene.Send("Lane1", "LanternWood", 0, ids[4..])];
        int exchanges = 0;
        for (int turn = 0; turn < 8; turn++)
        {
            foreach (var lane in lanes)
            {
                lane.Stop();
                var land = lane.GetStage()!.Definition;
                // Both lanes are put back on a level that they lose, on every turn and with the
                // parties they have now. Without this, a lane that has just been helped would win
                // and have no reason to ask. Levels with a boss are left out.
                lane.SetStageLevel(Enumerable.Range(0, land.LevelLimit).Select(land.GetLevel)
                    .First(l => l.BossVariantCount == 0 && l.RecommendedBattleScore > PartyWorth.ScoreAt(l, lane.GetCharacters())));
            }
            Run(0.1);
            // Even turns search for Lane0 and odd ones for Lane1, so each lane gets four chances
            // to take a hero back.
            if (LaneExchange.Find(lanes[turn % 2]) is not { } exchange) continue;
            exchange.Do();
            exchanges++;
        }
        // At least one exchange shows that the lanes do want something from each other. If they
        // took the hero by turns without end, all 8 turns would count.
        Assert.InRange(exchanges, 1, 3);
    }

    /// <summary>This lane has won its whole land, and continues to win without the hero.</summary>
    [Fact]
    public void A_lane_that_has_won_its_land_lends_whom_it_can_spare()
    {
        string[] strong = ["Odile", "Ossus", "Lirael", "Aldous"], weak = ["Nyx", "Tamsin", "Wren"];
        foreach (string id in strong.Concat(weak)) GameScene.Own(id).SetLevel(100);
        var land = GameStageFactory.Instance.Instances["WhisperMeadow"].Definition;
        // The land has to be won before the lane is sent there, and the assertion on IsLandDone
        // below makes sure that the lane is seen that way.
        land.GetLevel(land.LevelLimit).SetLevelCleared();
        var meadow = GameScene.Send("Lane0", "WhisperMeadow", land.LevelLimit, strong);
        var crown = GameScene.Send("Lane1", "CinderCrown", 0, weak);
        foreach (var hero in CharacterFactory.Instance.Instances.Values.Where(static c => c.IsFree).ToList()) NodeFactory.Instance.Instances["MillHill"].SetCharacter(0, hero);
        Run(0.1);
        Assert.True(DataHub.GameSlotContexts["Lane0"]!.Progress.IsLandDone);
        LaneExchange.Find(crown)!.Do();
        // More than one means that at least two of the strong heroes have come over.
        Assert.True(crown.GetCharacters().Count(c => strong.Contains(c?.Id)) > 1);
        // The lender has to stay strictly above the recommended score of its own level with the
        // party it is left with.
        Assert.True(PartyWorth.ScoreAt(meadow.GetStageLevel(), meadow.GetCharacters()) > meadow.GetStageLevel()!.RecommendedBattleScore);
    }

    /// <summary>The question names free heroes and those of other lanes together, and the score is the one that it has promised.</summary>
    [Fact]
    public void Best_party_asks_once_for_all_who_help()
    {
        foreach (string id in Strong.Concat(Weak)) GameScene.Own(id).SetLevel(100);
        // Seren is in neither lane and has a higher level than the others, so a free hero and
        // heroes of the other lane are candidates at the same time.
        GameScene.Own("Seren").SetLevel(110);
        Win("WhisperMeadow");
        GameScene.Send("Lane0", "WhisperMeadow", 59, Strong);
        var crown = GameScene.Send("Lane1", "CinderCrown", 20, Weak);
        Press(crown);
        var question = Shown<UIConfirmPopup>();
        // Only the first line of the message holds the scores, and it has to be read before the
        // answer closes the question.
        string promise = question.message!.Text.Split('\n')[0];
        Tap("Answers/Confirm");
        Run(1);
        var progress = LaneProgress.Of(crown)!;
        // This is calculated from the party that the lane really has after the exchange, not from
        // the question.
        int score = progress.ScoreAt(progress.Ahead);
        Assert.Contains($"› {score:N0},", promise, StringComparison.Ordinal);
        // The score equals that of the best four among all heroes, whichever lane they were in, so
        // nothing better was overlooked.
        Assert.Equal(PartyWorth.At(progress.Ahead).BestOf(CharacterFactory.Instance.Instances.Values, 4), score);
        Tap("Buttons/Fill");
        Assert.Null(World.Find<UIConfirmPopup>());
    }

    [Fact]
    public void Who_wants_no_exchange_still_gets_those_who_are_free()
    {
        foreach (string id in Strong.Concat(Weak)) GameScene.Own(id).SetLevel(100);
        Win("WhisperMeadow");
        var meadow = GameScene.Send("Lane0", "WhisperMeadow", 59, Strong);
        var crown = GameScene.Send("Lane1", "CinderCrown", 20, Weak);
        // Seren remains free, and her level is below the others' 100.
        GameScene.Own("Seren").SetLevel(90);
        Press(crown);
        // Closing the question without an answer changes nothing.
        Tap("Window/Close");
        Run(1);
        Assert.DoesNotContain("Seren", crown.CharacterIds);
        // Calls the button's handler directly to ask the same question again.
        UITourDetailDisplay.I!.AutoFillClick();
        Run(2);
        // Cancel isn't a plain refusal here: its label offers to take only the free heroes, which
        // differs from closing the window.
        Assert.Equal(Localization.Get("Party.OnlyFree"), Named("Answers/Cancel/Text").Get<Label>()!.Text);
        Tap("Answers/Cancel");
        Run(1);
        // Seren has joined, and all four strong heroes are still in the meadow.
        Assert.Equal((true, 4), (crown.CharacterIds.Contains("Seren"), meadow.CharacterIds.Count(Strong.Contains)));
    }

    /// <summary>The second click had been taken for a late one that was meant for the page before the question.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_has_closed_the_question_can_press_best_party_again_at_once(bool usesKey)
    {
        foreach (string id in Strong.Concat(Weak)) GameScene.Own(id).SetLevel(100);
        Win("WhisperMeadow");
        GameScene.Send("Lane0", "WhisperMeadow", 59, Strong);
        Press(GameScene.Send("Lane1", "CinderCrown", 20, Weak));
        // Has to be read before the question is closed, because a tap on its close button would be
        // a newer press.
        var at = Pointer.LastPress.Pixel;
        if (usesKey) Shown<UIConfirmPopup>().Escape();
        else Tap("Window/Close", 0);
        Run(0.3);
        Assert.Null(World.Find<UIConfirmPopup>());
        // The events are posted at the remembered pixel, so this click lands exactly where the
        // first one did.
        foreach (var kind in new[] { InputKind.PointerDown, InputKind.PointerUp }) InputQueue.Post(new InputEvent(kind) { Position = at });
        Run(0.5);
        Assert.NotNull(World.Find<UIConfirmPopup>());
    }

    [Fact]
    public void Who_wants_no_questions_gets_those_who_are_free_at_once()
    {
        foreach (string id in Strong.Concat(Weak)) GameScene.Own(id).SetLevel(100);
        Win("WhisperMeadow");
        var meadow = GameScene.Send("Lane0", "WhisperMeadow", 59, Strong);
        var crown = GameScene.Send("Lane1", "CinderCrown", 20, Weak);
        GameScene.Own("Seren").SetLevel(90);
        Run(0.1);
        // Proves that an exchange is possible, so that the missing question below can only come
        // from the saved choice.
        Assert.NotNull(LaneExchange.Find(crown));
        Tools.Data.Save(UIAutoFillConfirmPopup.LaneKey, true);
        Press(crown);
        // With the choice saved, the button acts as the "only free" answer does: no popup, Seren
        // joins, and the meadow keeps its four.
        Assert.Equal((null, true, 4), (World.Find<UIConfirmPopup>(), crown.CharacterIds.Contains("Seren"), meadow.CharacterIds.Count(Strong.Contains)));
    }

    /// <summary>
    /// The first lane has won its land and is only just strong enough to stay there. That must not keep the other one from winning something
    /// new, or from winning at least some of its battles.
    /// </summary>
    [Theory]
    [InlineData(2600, 2400, 2746, 3500, "Party.ExchangeMostly", 0)]
    [InlineData(2100, 1900, 2200, 2745, "Party.ExchangeBack", 59)]
    public void A_lane_that_only_earns_lends_heroes_where_another_wins_by_it(int earner, int other, int least, int most, string message, int level)
    {
        Win("WhisperMeadow");
        var meadow = GameScene.Send("Lane0", "WhisperMeadow", 59, Strong);
        var hollow = GameScene.Send("Lane1", "GlimmerHollow", 0, "Nyx", "Tamsin", "Wren", "Seren");
        // Levels rise until the score just reaches the wanted one. In the first case the meadow
        // gets at least 2600 and the hollow at least 2400, and the exchange must lift the hollow
        // to 2746 or more, which wins. In the second they start from 2100 and 1900, and the hollow
        // must end between 2200 and 2745, which is better but still short.
        Train(Strong, () => ScoreAt(meadow, 59) >= earner);
        Train(hollow.CharacterIds!, () => ScoreAt(hollow, 53) >= other);
        foreach (var hero in CharacterFactory.Instance.Instances.Values.Where(static c => c.IsFree).ToList()) NodeFactory.Instance.Instances["MillHill"].SetCharacter(0, hero);
        // With level 52 cleared, 53 is the next new one, and that is why the scores are taken
        // there although the lane plays 52.
        Stage("GlimmerHollow").SetLevelCleared(52, false);
        hollow.Play(Stage("GlimmerHollow").Definition.GetLevel(52));
        Press(hollow);
        string question = Shown<UIConfirmPopup>().message!.Text;
        Tap("Answers/Confirm");
        Run(0.5);
        // The recommended score is 2746.
        Assert.InRange(ScoreAt(hollow, 53), least, most);
        Assert.Contains(Localization.Get(message, Localization.Get(meadow.GetPlaceNameKey()), level), question, StringComparison.Ordinal);
        // No hero is called back.
        Assert.Null(LaneExchange.Find(meadow));
    }

    [Fact]
    public void Lanes_that_swap_say_before_what_each_party_is_worth_there()
    {
        foreach (string id in Strong) GameScene.Own(id).SetLevel(60);
        GameSlot[] lanes = [GameScene.Send("Lane0", "WhisperMeadow", 30, Strong), GameScene.Send("Lane1", "CinderCrown", 0, Weak)];
        Screens.OpenGameSlotSelectDisplay(lanes[0]);
        Run(0.5);
        // The list was opened for the first lane, and the second entry is the lane to swap with.
        Tap("Item 01");
        var question = Shown<UIConfirmPopup>();
        Assert.Equal([.. Strong, .. Weak], question.Owner.AllBelow<UIHeroRow>().SelectMany(FindShown));
        // The message has a line for each lane, in the order of the array. The scores below are
        // calculated after the swap, so each line has to have foretold the real result.
        string[] lines = question.message!.Text.Split('\n');
        Tap("Answers/Confirm");
        Run(0.5);
        Assert.All(lanes, (lane, i) => Assert.Contains($"› {LaneProgress.Of(lane)!.ScoreAt(LaneProgress.Of(lane)!.Ahead):N0},", lines[i], StringComparison.Ordinal));
    }

    /// <summary>What one lane has got isn't taken back by another one at once, so the next round finds nothing to change.</summary>
    [Theory]
    [InlineData(7)]
    [InlineData(11)]
    [InlineData(13)]
    [InlineData(30)]
    [InlineData(1098, 111)]
    public void Lanes_that_are_filled_in_turn_come_to_rest(int step, int spread = 40)
    {
        // Sorting by ordinal gives the same 18 heroes on every run. Sixteen fill the four lanes
        // and two stay free.
        string[] heroes = [.. CharacterFactory.Instance.Definitions.Values.Where(static d => d.isPlayer).Select(static d => d.Id).Order(StringComparer.Ordinal).Take(18)];
        // The product is taken before the remainder, so levels are 60 plus a value below spread.
        // With step 7 and spread 40, hero 5 gets 60 + 35 = 95 and hero 6 gets 60 + 42 % 40 = 62,
        // which mixes strong and weak heroes in every party.
        for (int i = 0; i < heroes.Length; i++) GameScene.Own(heroes[i]).SetLevel(60 + i * step % spread);
        Win("HushedPass");
        (string Land, int Level)[] places = [("HushedPass", 59), ("AmberOrchard", 41), ("LanternWood", 24), ("EchoCanyon", 0)];
        GameSlot[] lanes = [.. places.Select((place, i) => GameScene.Send($"Lane{i}", place.Land, place.Level, heroes[(i * 4)..(i * 4 + 4)]))];
        Run(0.1);
        Assert.True(Fill());
        // The second call runs only if the first one has changed something. The lanes therefore
        // have to be at rest in the second or the third round.
        Assert.False(Fill() && Fill());

        bool Fill()
        {
            bool hasChanged = false;
            foreach (var lane in lanes)
            {
                if (LaneExchange.Find(lane) is not { } exchange) continue;
                exchange.Do();
                hasChanged = true;
                // One exchange has to bring all that the lane can get, so searching again right
                // away finds nothing.
                Assert.Null(LaneExchange.Find(lane));
                // No exchange may leave an empty place in any lane, including those that have lent
                // a hero.
                Assert.All(lanes, static l => Assert.DoesNotContain(l.CharacterIds, string.IsNullOrEmpty));
            }
            return hasChanged;
        }
    }

    /// <summary>
    /// Values the lane's present party at any level of its land, not just at the one it is playing.
    /// </summary>
    private static int ScoreAt(GameSlot lane, int level) => PartyWorth.ScoreAt(lane.GetStage()!.Definition.GetLevel(level), lane.GetCharacters());

    private static void Train(IEnumerable<string> heroes, Func<bool> isEnough)
    {
        // All heroes rise together by one level per round, and the condition is checked before
        // each round. The score therefore ends at the first level that suffices, and heroes who
        // are already good enough aren't touched.
        for (int level = 1; !isEnough(); level++)
            foreach (string id in heroes) GameScene.Own(id).SetLevel(level);
    }

    private static void Win(string land) => Stage(land).SetLevelCleared(Stage(land).Definition.LevelLimit, false);

    /// <summary>
    /// Doesn't say whether a question has opened, because the button may also fill the party at
    /// once. Callers check that themselves.
    /// </summary>
    private static void Press(GameSlot lane)
    {
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(1);
        Tap("Buttons/Fill");
    }
}

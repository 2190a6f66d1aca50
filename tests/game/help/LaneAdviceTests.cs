/*
 * Checks what the game advises when a lane is held up by a level its party can't win. A typical
 * test sends a party with GameScene.Send, stops the lane, sets levels and purse by hand, and
 * reports a defeat with a GameSlotPlayEndedEvent. It then reads the labels below "TooWeak" on the
 * lane's page, or asks a new PartyOutlook for its Steps. GameScene.Give sets an amount instead of
 * adding to it, so a test can also take things away. Levels are counted from 0 in the code and
 * from 1 in the texts, which explains the + 1 in the expected words.
 */
using Scenes.Game;

namespace Tests.Game.Screens;

/// <summary>Tests the advice for lanes that are held up.</summary>
public sealed class LaneAdviceTests : ScreenTest
{
    [Fact]
    public void A_beaten_lane_says_at_home_that_a_better_party_is_there_until_it_has_it()
    {
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 32, "Bram");
        Screens.OpenToursWindow();
        // Waits up to 60 seconds for Bram to lose alone and for the lane to leave level 32. The
        // advice is only checked after this real defeat.
        for (int i = 0; i < 60 && lane.StageLevelIndex == 32; i++) Run(1);
        Run(2);
        // No other hero could join yet, so home must not promise a better party.
        Assert.Null(World.Find("Ask/Better"));
        foreach (string id in new[] { "Odile", "Lirael", "Seren" }) GameScene.Own(id).SetLevel(30);
        for (int i = 0; i < 60 && World.Find("Ask/Better") == null; i++) Run(1);
        Tap("Ask/Better");
        Run(1);
        Shown<UITourDetailDisplay>().OnExitClick();
        Run(2);
        // Nothing was pressed on the page except its exit. The tap at home must therefore have
        // filled the party by itself, and the hint has to vanish with its reason.
        Assert.Equal((4, null), (lane.GetCharacters().Count(static c => c != null), World.Find("Ask/Better")));
    }

    /// <summary>The advice must not name levels without gold, nor "Best party" without other heroes.</summary>
    [Fact]
    public void The_page_of_a_beaten_lane_names_only_what_helps_now()
    {
        var lane = GameScene.Send("Lane0", "GlimmerHollow", 32, "Bram");
        lane.Stop();
        // The defeat is reported before the page opens. It is reported again below for the party
        // of four, since the event carries the ids of those who fought.
        Lose();
        GameScene.Give("Gold", 0);
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Check("Alone");
        GameScene.Give("Gold", 100000);
        Check("Alone");
        // Without a ticket, no hero can be called.
        GameScene.Give("SummonTicket", 0);
        Check("Missing");
        GameScene.Give("Gold", 0);
        Check("Alone");
        string[] friends = ["Seren", "Lirael", "Wren"];
        // Bram is no longer alone from here on, so the advice moves from finding companions to
        // what this party can still gain.
        lane.SetCharacterIds(["Bram", .. friends.Select(static id => GameScene.Own(id).Id)]);
        Lose();
        Check("Next");
        GameScene.Give("Gold", 100000);
        Check("Missing");
        // The button leads to what it names, even while the party tries again.
        Assert.Contains(lane.GetCharacters(), static c => World.Find("TooWeak/Way/Text")!.Get<Label>()!.Text.Contains(Localization.Get(c!.Definition.NameKey), StringComparison.Ordinal));
        // A new try at the same level must change neither the advice nor where its button leads.
        lane.Play(lane.GetStage()!.Definition.GetLevel(32));
        Check("Missing");
        Tap("TooWeak/Way");
        Run(1);
        Shown<UICharacterDetailPopup>().OnExitClick();
        Run(1);
        // A strong hero outside the party makes a change of party the better advice, even though
        // there is gold for levels.
        GameScene.Own("Odile").SetLevel(30);
        Check("Party");

        // Plays the part of a lost fight: the event names level 32 as the one that was lost, and
        // the lane falls back to level 0.
        void Lose()
        {
            PingSystem.Ping(lane, new GameSlotPlayEndedEvent(false, lane.Id, lane.GetStage()!.Definition.GetLevel(32), lane.CharacterIds));
            lane.SetStageLevel(lane.GetStage()!.Definition.GetLevel(0));
        }

        static void Check(string way)
        {
            Run(1);
            // Takes the fixed words before "{1}" and after the last "{0}", so that the check needs
            // no names or numbers. "Level {0} needs {1} more" would leave " needs ". The second
            // before it lets the page follow the last change.
            Assert.Contains(Localization.Get($"Tours.Advice.{way}").Split("{1}")[0].Split("{0}")[^1], World.Find("TooWeak/Way/Text")!.Get<Label>()!.Text, StringComparison.Ordinal);
        }
    }

    [Fact]
    public void Nobody_is_told_to_try_again_while_he_does()
    {
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 4, "Bram", "Odile", "Seren", "Lirael");
        lane.Stop();
        foreach (var hero in lane.GetCharacters()) hero!.SetLevel(30);
        var boss = lane.GetStage()!.Definition.GetLevel(5);
        PingSystem.Ping(lane, new GameSlotPlayEndedEvent(false, lane.Id, boss, lane.CharacterIds));
        // The lane stands at the boss again but doesn't fight yet, which is the state in which the
        // page may promise a new try. The 6 below is level 5 as the player counts it.
        lane.SetStageLevel(boss);
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(1);
        Assert.Equal(Localization.Get("Tours.Advice.Soon", 6), World.Find("TooWeak/Idle")!.Get<Label>()!.Text);
        lane.Play(boss);
        // Waits at most 6 seconds for the fight to begin, and then a little longer so that the
        // label can follow.
        for (int i = 0; i < 60 && lane.Manager is not { IsPlaying: true }; i++) Run(0.1);
        Run(0.6);
        // Checks the fight and the words together, because "Trying" would prove nothing if the
        // fight were already over.
        Assert.Equal((true, Localization.Get("Tours.Advice.Trying", 6)), (lane.Manager is { IsPlaying: true }, World.Find("TooWeak/Idle")!.Get<Label>()!.Text));
    }

    /// <summary>Many fights are won with four fifths of the recommended score.</summary>
    [Theory]
    [InlineData(0.6, false)]
    [InlineData(0.85, true)]
    public void A_beaten_lane_may_win_yet_where_its_score_is_amber_and_is_short_where_it_is_red(double part, bool isClose)
    {
        var lane = GameScene.Send("Lane0", "GlimmerHollow", 32, "Bram", "Odile", "Seren", "Lirael");
        lane.Stop();
        var land = lane.GetStage()!.Definition;
        var wall = land.GetLevel(land.LevelLimit);
        // Raises the heroes in turn: i = 9 sets the second hero to level 2. Their levels never
        // differ by more than one, and the score stops just above the wanted part of the
        // recommended one.
        for (int i = 0; PartyWorth.ScoreAt(wall, lane.GetCharacters()) < wall.RecommendedBattleScore * part; i++) lane.GetCharacters()[i % 4]!.SetLevel(i / 4);
        GameScene.Give("Gold", 10_000_000);
        PingSystem.Ping(lane, new GameSlotPlayEndedEvent(false, lane.Id, wall, lane.CharacterIds));
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(1);
        // The separator keeps a phrase from being found across the end of one label and the start
        // of the next.
        string words = string.Join("|", World.Find("TooWeak")!.AllBelow<Label>(false).Select(static l => l.Text));
        // Exactly one of the two messages may appear: either the lane is close, or something is
        // missing.
        Assert.Equal((isClose, !isClose), (words.Contains(Localization.Get("Tours.Advice.Close"), StringComparison.Ordinal),
            words.Contains(Localization.Get("Tours.Advice.Missing").Split("{0}")[1], StringComparison.Ordinal)));
    }

    /// <summary>Fire is strong against the strongest heroes.</summary>
    [Fact]
    public void What_is_advised_helps_also_while_the_player_has_the_party_filled_by_scores()
    {
        var land = GameStageFactory.Instance.Instances["AmberOrchard"].Definition;
        var wall = land.GetLevel(land.LevelLimit);
        // The heroes who suffer from the wall's element get the higher level. A choice by score
        // alone takes them, while others would do better in this fight.
        foreach (string id in CharacterFactory.Instance.Definitions.Values.Where(static d => d.isPlayer).Select(static d => d.Id).Take(20))
            GameScene.Own(id).SetLevel(PartyRoles.IsBurntBy(GameScene.Own(id), wall.Element) ? 45 : 40);
        var lane = GameScene.Send("Lane0", land.Id, 0, "Bram");
        lane.Stop();
        lane.SetStageLevel(wall);
        Tools.Data.Save(UIAutoFillConfirmPopup.LaneKey, true);
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(1);
        var page = Shown<UITourDetailDisplay>();
        // With this switch on, the party is filled by scores without regard to the element. The
        // advice then has to say that a better party exists for this level.
        page.autoFillClampToggle.IsOn = true;
        page.AutoFill();
        Run(1);
        int before = PartyWorth.ScoreAt(wall, lane.GetCharacters());
        Assert.Equal(Localization.Get("Tours.Advice.PartyHere", wall.StageLevel + 1), World.Find("TooWeak/Way/Text")!.Get<Label>()!.Text);
        // A hero who does better here would add a lot, so that no message may call the gain small.
        _ = Content.Get<SceneObject>("MessageOverlay").Copy();
        // Filling again by the same rule finds nothing better and says so. The advice must
        // therefore not send the player back to this very button.
        page.AutoFill();
        Assert.Equal(Localization.Get("Party.Best"), World.Find<UIMessageOverlayItem>()!.title!.Text);
        Tap("TooWeak/Way", 1);
        // Following the advice turns the switch off, since the better party can't be found while
        // it is on.
        Assert.False(page.autoFillClampToggle.IsOn);
        // Compares the scores at the wall itself, where the element counts. The gain must exceed 5
        // percent.
        Assert.True(PartyWorth.ScoreAt(wall, lane.GetCharacters()) > before * 1.05);
        Assert.NotEqual(Localization.Get("Tours.Advice.Party", wall.StageLevel + 1), World.Find("TooWeak/Way/Text")?.Get<Label>()!.Text);
    }

    /// <summary>Days are only counted for what can't be bought now.</summary>
    [Fact]
    public void An_outlook_counts_no_days_for_what_can_be_bought_at_once()
    {
        ProjectManager.I.UI.SetUnlock(UILockType.SkillLevelUp, true);
        GameStageFactory.Instance.Instances["DeepHallStage"].SetLevelCleared(9, false);
        Character[] party = [.. new[] { "Bram", "Odile", "Seren", "Lirael" }.Select(static id => GameScene.Own(id))];
        foreach (var hero in party) hero.SetLevel(30);
        var lane = GameScene.Send("Lane0", "HushedPass", 0, [.. party.Select(static h => h.Id)]);
        lane.Stop();
        var land = lane.GetStage()!.Definition;
        // Picks the first level at which the party has less than three quarters of the recommended
        // score, so that a lot is missing whatever the exact values of the land are.
        var wall = Enumerable.Range(0, land.LevelLimit).Select(land.GetLevel).First(l => l.RecommendedBattleScore * 0.75 > PartyWorth.ScoreAt(l, party));
        foreach (var currency in CurrencyFactory.Instance.Instances.Values) currency.SetAmount(0);
        // With an empty purse, all that the party needs has to come in over time. With the gold
        // below, the same gap can be closed now, and the outlook must fall to 0 days.
        Assert.True(new PartyOutlook(wall, party).Days > 1);
        GameScene.Give("Gold", 1_000_000);
        Assert.Equal(0, new PartyOutlook(wall, party).Days);
    }

    /// <summary>No step that can be paid for helps much. Sigils would, as long as there are keys to fetch them.</summary>
    [Fact]
    public void A_lane_that_lacks_much_is_led_to_what_brings_most_and_back_to_its_page()
    {
        foreach (var type in new[] { UILockType.LimitLevelUp, UILockType.GradeLevelUp }) ProjectManager.I.UI.SetUnlock(type, true);
        foreach (string id in new[] { "Odile", "Seren", "Lirael" }) GameScene.Own(id, 49, 5);
        GameScene.Own("Bram").SetLevel(49);
        var land = GameStageFactory.Instance.Instances["LanternWood"].Definition;
        var lane = GameScene.Send("Lane0", land.Id, 0, "Bram", "Odile", "Seren", "Lirael");
        lane.Stop();
        // The wall asks for more than 1.3 times the party's score, which is a gap that the gold
        // alone doesn't close.
        lane.SetStageLevel(Enumerable.Range(0, land.LevelLimit).Select(land.GetLevel).First(l => l.RecommendedBattleScore > PartyWorth.ScoreAt(l, lane.GetCharacters()) * 1.3));
        foreach (var currency in CurrencyFactory.Instance.Instances.Values) currency.SetAmount(0);
        GameStageFactory.Instance.Instances["HallStage"].SetLevelMax(9, false);
        GameStageFactory.Instance.Instances["HallStage"].SetLevelCleared(8, false);
        GameScene.Give("Gold", 5_000_000);
        // A single key makes the trip to the hall possible, and therefore worth advising.
        GameScene.Give("HallKey", 1);
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(1);
        // The words are read before the tap, because the tap leads away from the page.
        string way = Words("Way/Text");
        Tap("TooWeak/Way");
        Run(1);
        var hall = Shown<UISectorDisplay>();
        // The hall must open at a level that pays what the advice has named. Case is ignored, as
        // the name may stand inside a sentence.
        Assert.Contains(Localization.Get(hall.GameStageLevel.GetVictoryOnRetryRewards(true)![0].Currency.Definition.NameKey), way, StringComparison.OrdinalIgnoreCase);
        hall.OnExitClick();
        Run(1);
        Assert.True(Shown<UITourDetailDisplay>().IsActive);

        // Without keys of either kind nothing can be fetched today. The button gives way to a text
        // that says how long it will take.
        foreach (string key in new[] { "HallKey", "HallAdKey" }) GameScene.Give(key, 0);
        Run(1);
        string[] enough = Words("Idle").Split('\n');
        Assert.EndsWith(Localization.Get("Tours.Advice.Days").Split("{0}")[1], enough[0], StringComparison.Ordinal);
        // The second line names what three new keys will bring.
        GameScene.Give("HallKey", 3);
        // The text in enough was read while there were no keys. Its second line is now compared
        // with the steps that three keys really open up, so the forecast must match in both name
        // and gain.
        var ways = new PartyOutlook(LaneProgress.Of(lane)!.Ahead!, [.. lane.GetCharacters().OfType<Character>()]).Steps;
        Assert.Contains(ways, w => w.IsForToday && enough[1].EndsWith($"{w.ShortName}, +{w.Gain:N0}", StringComparison.Ordinal));

        static string Words(string label) => World.Find($"TooWeak/{label}")!.Get<Label>()!.Text;
    }

    /// <summary>
    /// Uses an account of a week: a level of the strongest hero costs as much as twenty levels of the others, who wait for sigils.
    /// </summary>
    [Fact]
    public void Advice_brings_most_for_its_price_and_leaves_gold_in_the_purse()
    {
        // A quarter of this is 3,500,000, the most that the best step may cost in gold further
        // below.
        const int Purse = 14_000_000;
        foreach (var type in new[] { UILockType.LimitLevelUp, UILockType.GradeLevelUp, UILockType.SkillLevelUp }) ProjectManager.I.UI.SetUnlock(type, true);
        foreach (var (id, level, limit) in new[] { ("Karrog", 79, 3), ("Selka", 89, 4), ("Bram", 79, 3), ("Ossus", 113, 7) })
        {
            GameScene.Own(id, 0, 3).SetLimitLevel(limit);
            GameScene.Own(id).SetLevel(level);
        }
        var lane = GameScene.Send("Lane0", "EchoCanyon", 0, "Ossus", "Bram", "Selka", "Karrog");
        lane.Stop();
        var land = lane.GetStage()!.Definition;
        Character[] party = [.. lane.GetCharacters().OfType<Character>()];
        // The party lacks little more than 4 percent here, so that single steps can matter.
        var wall = Enumerable.Range(0, land.LevelLimit).Select(land.GetLevel).First(l => l.RecommendedBattleScore > PartyWorth.ScoreAt(l, party) * 1.04);
        foreach (var currency in CurrencyFactory.Instance.Instances.Values) currency.SetAmount(0);
        GameStageFactory.Instance.Instances["HallStage"].SetLevelCleared(34, false);
        GameScene.Give("Gold", Purse);
        // Unused gold may be spent, but never all of it.
        var dear = Look().Single();
        Assert.InRange(dear.Price, 0.25, 0.5);
        // Keys open a cheaper way, which must come first. The dear step isn't dropped but moves to
        // the end of the list.
        GameScene.Give("HallKey", 2);
        var fetched = Look()[0];
        Assert.InRange(fetched.Price, 0, 0.25);
        Assert.Equal(dear.Name, Look()[^1].Name);
        // Books that the player already has cost nothing.
        GameScene.Give("PaladinBook", 100);
        Assert.Contains(Look(), static w => w is { Price: 0, Lack: null });
        // What was fetched for a step is used for that step, even if another one would bring more by now.
        var errand = Look().Last(static w => w.Lack != null);
        // Open marks the step as the one for which the player goes out. The next line then hands
        // over exactly what was lacking.
        errand.Open();
        GameScene.Give(errand.Lack!.Value.Currency.Id, errand.Lack.Value.Amount);
        Assert.Equal(errand.Name, Look()[0].Name);
        // That ends as soon as any of it is spent, even if more was fetched.
        int price = errand.Bill.CountOf(CurrencyFactory.Instance.Instances[errand.Lack.Value.Currency.Id]);
        // Three times the price is more than was needed, and the mark must hold. Falling to twice
        // the price would still pay for the step, but it shows that some was spent, and this alone
        // has to end the mark.
        GameScene.Give(errand.Lack.Value.Currency.Id, 3 * price);
        Assert.True(FetchedSupplies.IsDoneFor(errand));
        GameScene.Give(errand.Lack.Value.Currency.Id, 2 * price);
        Assert.False(FetchedSupplies.IsDoneFor(errand));
        foreach (string id in new[] { errand.Lack.Value.Currency.Id, "PaladinBook" }) GameScene.Give(id, 0);
        // With the supplies of the errand gone, the cheap step gets what it lacked. It must keep
        // its name and gain and lose only its lack.
        GameScene.Give(fetched.Lack!.Value.Currency.Id, fetched.Lack.Value.Amount);
        var best = Look()[0];
        Assert.Equal((fetched.Name, fetched.Gain, null), (best.Name, best.Gain, best.Lack));
        Assert.InRange(best.Bill.CountOf(CurrencyFactory.Instance.Instances["Gold"]), 1, Purse / 4);
        // After the limit has been raised, the advice names the levels for which it was raised.
        var riser = party.Single(h => best.Name.Contains(Localization.Get(h.Definition.NameKey), StringComparison.Ordinal));
        Assert.True(CharacterLimitLevelUpTools.TryLimitLevelUp(riser, out _));
        // The gain is the same before and after the limit is raised. The step for the limit thus
        // already counted the levels it makes possible, and the advice must go on to name them.
        Assert.Contains(Look(), w => w.Gain == best.Gain && w.Name.Contains(Localization.Get(riser.Definition.NameKey), StringComparison.Ordinal));

        // Builds a new outlook for each question, because the purse has changed in between.
        List<PartyRise> Look() => new PartyOutlook(wall, party).Steps;
    }

    /// <summary>Heroes of low levels gain for little gold what costs the others much.</summary>
    [Fact]
    public void Levels_are_advised_where_they_are_cheapest_and_no_more_than_the_party_lacks()
    {
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Odile", "Seren", "Lirael");
        lane.Stop();
        Character[] party = [.. lane.GetCharacters().OfType<Character>()];
        // Two heroes are far ahead, so that one of their levels costs more than several levels of
        // the other two.
        foreach (var (hero, level) in party.Zip([31, 31, 10, 10])) hero.SetLevel(level);
        var land = lane.GetStage()!.Definition;
        var wall = Enumerable.Range(0, land.LevelLimit).Select(land.GetLevel).First(l => l.RecommendedBattleScore > PartyWorth.ScoreAt(l, party));
        GameScene.Give("Gold", 40000);
        var outlook = new PartyOutlook(wall, party);
        var step = outlook.Steps[0];
        // The step must close the whole gap and still cost less than a single level of the first
        // hero, who stands at 31. Only the two at level 10 can do that.
        Assert.True(step.Gain >= outlook.Missing);
        Assert.True(step.Gold < CharacterLevelUpTools.GetLevelUpCost(party[0]));
        // If all heroes have low levels, none of them gets ten levels while the first levels of the others cost next to nothing.
        foreach (var hero in party) hero.SetLevel(1);
        step = new PartyOutlook(wall, party).Steps[0];
        // Compares the advice for all four with the advice for the same hero alone. The party's
        // step must be cheaper, because the first levels can be spread over several heroes.
        Assert.True(step.Gold < new PartyOutlook(wall, [step.Riser!]).Steps[0].Gold);
    }

    /// <summary>
    /// The gain is too small to recommend "Best party". Levels for a hero who would leave by it aren't recommended, either.
    /// </summary>
    [Fact]
    public void Nothing_is_spent_on_a_hero_whom_the_best_party_would_send_away()
    {
        var lane = GameScene.Send("Lane0", "AmberOrchard", 10, "Bram", "Odile", "Seren", "Lirael");
        lane.Stop();
        // Lirael is the weakest by far. Her levels would be the cheapest, but she is also the one
        // whom a better party would leave out.
        foreach (var hero in lane.GetCharacters()) hero!.SetLevel(hero.Id == "Lirael" ? 5 : 25);
        var wall = lane.GetStage()!.Definition.GetLevel(10);
        PingSystem.Ping(lane, new GameSlotPlayEndedEvent(false, lane.Id, wall, lane.CharacterIds));
        lane.SetStageLevel(lane.GetStage()!.Definition.GetLevel(0));
        GameScene.Give("Gold", 10000);
        // The newcomer is raised one level at a time until the fill would just send somebody away.
        // This keeps the gain of the change as small as it can be.
        var comer = GameScene.Own("Nyx");
        while (!new LaneFill(lane).FindChange().HasLeavers) comer.SetLevel(comer.Level + 1);
        // There is a change, but it is too small to be offered as a better party at home. The page
        // must still name it before it advises levels for the one who leaves.
        Assert.False(LaneFill.HasBetter(lane));
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(1);
        Assert.Equal(Localization.Get("Tours.Advice.Party", wall.StageLevel + 1), World.Find("TooWeak/Way/Text")!.Get<Label>()!.Text);
    }

    /// <summary>
    /// A single level brings next to nothing, and the mine has the parts for ten. The hat makes more of them than the band.
    /// </summary>
    [Fact]
    public void Parts_go_where_they_bring_most_and_are_fetched_while_there_are_keys()
    {
        foreach (string id in new[] { "Grimble", "Brannoch" }) GameScene.Own(id, 60, 3);
        var lane = GameScene.Send("Lane0", "EchoCanyon", 0, "Grimble", "Brannoch");
        lane.Stop();
        // Both pieces get the same limit but start at levels 0 and 40. The same number of parts
        // therefore brings far more levels to the hat.
        foreach (var (id, level) in new[] { ("FuneralHat", 0), ("HillShell", 40) })
        {
            ItemFactory.Instance.CreateInstance(ItemFactory.Instance.Definitions[id].CreateSaveData(0, 0), out var item);
            item!.SetLimitLevel(9);
            item.SetLevel(level);
        }
        Run(0.1);
        Character[] party = [.. lane.GetCharacters().OfType<Character>()];
        var wall = lane.GetStage()!.Definition.GetLevel(0);
        GameStageFactory.Instance.Instances["MineStage"].SetLevelCleared(30, false);
        foreach (var currency in CurrencyFactory.Instance.Instances.Values) currency.SetAmount(0);
        GameScene.Give("Ore", 1_000_000);
        // There is plenty of ore but no parts and no key to fetch any, so no step may be offered
        // at all.
        Assert.Empty(Look());
        GameScene.Give("MineKey", 5);
        var errand = Look()[0];
        Assert.Equal("ArmorParts", errand.Lack?.Currency.Id);
        GameScene.Give("ArmorParts", errand.Lack!.Value.Amount);
        // Once exactly the lacking parts are there, the same step must stay in front, now with
        // nothing left to fetch.
        Assert.Equal((errand.Name, null), (Look()[0].Name, Look()[0].Lack));
        Assert.Contains(Localization.Get("Item.FuneralHat.Name"), errand.Name, StringComparison.Ordinal);

        List<PartyRise> Look() => new PartyOutlook(wall, party).Steps;
    }

    /// <summary>Each level of the hall pays the sigils of another people, and twice as many for the first victory.</summary>
    [Theory]
    [InlineData(100, 9)]
    [InlineData(1, 4)]
    public void What_lacks_is_fetched_at_the_next_level_as_soon_as_a_party_can_win_it(int heroLevel, int level)
    {
        // At level 100 the four can win level 9, which is next. At level 1 they can't, and the
        // source falls back to level 4, which is already won and pays the same sigils.
        foreach (string id in new[] { "Odile", "Seren", "Lirael", "Ossus" }) GameScene.Own(id, heroLevel, 3);
        var hall = GameStageFactory.Instance.Instances["HallStage"];
        hall.SetLevelLock(9);
        hall.SetLevelCleared(8, false);
        GameScene.Give("HallKey", 3);
        foreach (string key in new[] { "HallAdKey", "UndeadSigil" }) GameScene.Give(key, 0);
        var sigils = CurrencyFactory.Instance.Instances["UndeadSigil"];
        var source = DailySupply.FindSource(sigils)!;
        Assert.Equal(level, source.Level.StageLevel);
        // The first victory and a repeated one pay different amounts, so both are read from the
        // level instead of being written down here.
        int first = source.Level.GetVictoryRewards(true)!.First(r => r.Currency == sigils).ValueFiltered;
        int then = source.Level.GetVictoryOnRetryRewards(true)!.First(r => r.Currency == sigils).ValueFiltered;
        // Of the three keys, only one can bring the first victory. If a repeat paid 10 and the
        // first victory 20, 40 would be left to fetch; 20 sigils would take one key, and 21 would
        // take two.
        Assert.Equal((first + then * 2, 1, 2), (DailySupply.CountLeft(sigils), DailySupply.CountKeys(sigils, first), DailySupply.CountKeys(sigils, first + 1)));
        // The hall's levels and keys are there before the player can go there.
        ProjectManager.I.UI.SetUnlock(UILockType.Hall, false);
        // Gives the change time to take effect. Afterwards the source may be missing or lie
        // elsewhere, but it must not be the locked hall.
        Run(4);
        Assert.NotEqual(SectorType.Hall, DailySupply.FindSource(sigils)?.Sector);
    }

    /// <summary>The result must not depend on which page is opened first.</summary>
    [Fact]
    public void Books_that_are_fetched_for_one_lane_are_left_to_it_by_the_other()
    {
        ProjectManager.I.UI.SetUnlock(UILockType.SkillLevelUp, true);
        GameStageFactory.Instance.Instances["DeepHallStage"].SetLevelCleared(20, false);
        // All skills are set back to 1, so that the heroes of both lanes can use the same books
        // and the lanes really compete for them.
        foreach (string id in new[] { "Odile", "Wren", "Brannoch", "Pip" })
            for (var (hero, i) = (GameScene.Own(id, 60, 2), 0); i < hero.SkillLevels.Count; i++) hero.SetSkillLevel(i, 1);
        GameSlot[] lanes = [GameScene.Send("Lane0", "LanternWood", 0, "Odile", "Wren"), GameScene.Send("Lane1", "AmberOrchard", 0, "Brannoch", "Pip")];
        foreach (var lane in lanes)
        {
            lane.Stop();
            var land = lane.GetStage()!.Definition;
            // Puts each lane before a level slightly above its own score, so that both have a
            // reason to ask for books.
            lane.SetStageLevel(Enumerable.Range(0, land.LevelLimit).Select(land.GetLevel).First(l => l.RecommendedBattleScore > PartyWorth.ScoreAt(l, lane.GetCharacters()) * 1.05));
        }
        foreach (var currency in CurrencyFactory.Instance.Instances.Values) currency.SetAmount(0);
        // If the keys fetch enough for both lanes, neither has to wait.
        GameScene.Give("DeepHallKey", 20);
        Assert.Equal(2, FindReaders().Count());
        // Two keys fetch too little for both. Only one lane may now be told to go, and Single
        // fails if both or neither are.
        GameScene.Give("DeepHallKey", 2);
        Run(4);
        var (reader, way) = FindReaders().Single();
        // The books arrive and the keys are used up. They must stay with the lane for which they
        // were fetched, which no longer lacks anything.
        GameScene.Give("PaladinBook", way.Lack!.Value.Amount);
        GameScene.Give("DeepHallKey", 0);
        Run(4);
        Assert.Equal((reader, null), (FindReaders().Single().Lane, FindReaders().Single().Step.Lack));

        // Finds for each lane the first step that takes the books, if there is one. The query runs
        // anew on each use, so it follows the purse.
        IEnumerable<(GameSlot Lane, PartyRise Step)> FindReaders() => lanes.SelectMany(static l =>
            new PartyOutlook(LaneProgress.Of(l)!.Ahead!, l.GetParty()).Steps.Where(static s => s.Takes.Any(static c => c.Id == "PaladinBook")).Take(1).Select(s => (l, s)));
    }

    /// <summary>All pages show the same number for what a step brings.</summary>
    [Fact]
    public void A_heros_own_page_names_the_same_gain_as_his_lanes()
    {
        ProjectManager.I.UI.SetUnlock(UILockType.SkillLevelUp, true);
        foreach (string id in new[] { "Odile", "Seren", "Lirael" }) GameScene.Own(id, 60, 2);
        var lane = GameScene.Send("Lane0", "LanternWood", 0, "Bram", "Odile", "Seren", "Lirael");
        lane.Stop();
        foreach (var currency in CurrencyFactory.Instance.Instances.Values) currency.SetAmount(0);
        // Books are the only thing in the purse, so the advice has to be a step that uses them.
        GameScene.Give("PaladinBook", 1000);
        var land = lane.GetStage()!.Definition;
        lane.SetStageLevel(Enumerable.Range(0, land.LevelLimit).Select(land.GetLevel).First(l => l.RecommendedBattleScore > PartyWorth.ScoreAt(l, lane.GetCharacters()) * 1.1));
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(1);
        // Keeps what follows the last plus sign, so "Name, +1,234" leaves "1,234". The hero's page
        // must show this very text, which also makes rounding and format agree.
        string gain = World.Find("TooWeak/Way/Text")!.Get<Label>()!.Text.Split('+')[^1];
        Tap("TooWeak/Way");
        Run(1);
        Assert.Contains(Localization.Get("Heroes.PartyGain", gain), Shown<UICharacterUpgradeDisplay>().Owner.AllBelow<Label>(false).Select(static l => l.Text));
    }

    /// <summary>
    /// A level that is bought during the fight also heals. Gold is therefore spent before the fight only if that makes the party strong
    /// enough. After a defeat, the party has to grow first.
    /// </summary>
    [Fact]
    public void A_boss_who_may_be_beaten_as_the_party_is_costs_gold_before_only_where_that_makes_it_sure()
    {
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 4, "Bram", "Odile", "Seren", "Lirael");
        lane.Stop();
        var land = lane.GetStage()!.Definition;
        // Level 4 counts as won, which makes the boss at level 5 the next one.
        land.GetLevel(4).SetLevelCleared();
        var boss = land.GetLevel(5);
        var progress = LaneProgress.Of(lane)!;
        // Raises the heroes in turn until the party has 85 percent of the recommended score. It
        // may win like this, but it isn't sure to.
        for (int level = 0; progress.ScoreAt(boss) < boss.RecommendedBattleScore * 0.85; level++) lane.GetCharacters()[level % 4]!.SetLevel(level / 4);
        GameScene.Give("Gold", 100000);
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(1);
        // This much gold can make the victory sure beforehand, so the page must advise spending it
        // instead of just trying.
        Assert.DoesNotContain(Localization.Get("Tours.Advice.Try"), Words());
        // The gold pays for a single level, which only helps in the fight.
        CurrencyFactory.Instance.Instances["Gold"].SetAmount(lane.GetCharacters().Min(static h => CharacterLevelUpTools.GetLevelUpCost(h!)));
        Run(1);
        string[] Words() => [.. World.Find("TooWeak")!.AllBelow<Label>(false).Select(static l => l.Text)];
        Assert.Contains(Localization.Get("Tours.Advice.Try"), Words());
        // Without gold there is nothing to keep for the fight, so a different text invites the
        // player to try at once.
        CurrencyFactory.Instance.Instances["Gold"].SetAmount(0);
        Run(1);
        Assert.Contains(Localization.Get("Tours.Advice.TryNow"), Words());
        GameScene.Give("Gold", 100000);
        lane.Play(boss);
        Run(2);
        // The purse is as full as at the start, but the fight is on. Gold now also heals, so the
        // page doesn't ask for it beforehand.
        Assert.Contains(Localization.Get("Tours.Advice.Try"), Words());
        lane.Stop();
        // After a defeat the same score and gold no longer justify another try, and the party has
        // to be raised first.
        PingSystem.Ping(lane, new GameSlotPlayEndedEvent(false, lane.Id, boss, lane.CharacterIds));
        Run(1);
        Assert.DoesNotContain(Localization.Get("Tours.Advice.Try"), Words());
    }
}

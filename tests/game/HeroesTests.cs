/*
 * Plays through the hero pages in a running game world and compares what they show or change with
 * what the rule classes calculate. A typical test owns heroes, sends them to a lane, sets unlocks
 * and currencies, opens a page through Screens, lets time pass with Run, then presses named
 * buttons and reads labels or hero values. Order matters: the state has to be set first, and time
 * has to pass before a page or an answer of HeroProspects is read. Expected numbers mostly come
 * from the same helpers the pages serve, such as HeroProspects, PartyWorth and the level-up tools,
 * so that changed balance tables need few changes here.
 */
using Scenes.Game;

namespace Tests.Game.Screens;

public sealed class HeroesTests : ScreenTest
{
    /// <summary>
    /// The plural does not always sit at the end of the name: "sigil" gains its letter there, but
    /// "echo of Bram" changes its first word. With an amount of 2, the result must be "2 echoes of
    /// Bram", so adding a letter to the whole name would fail.
    /// </summary>
    [Theory]
    [InlineData("OrcSigil", 1, "1 orc sigil")]
    [InlineData("OrcSigil", 12, "12 orc sigils")]
    [InlineData("Essence", 1, "1 essence")]
    [InlineData("BramSoul", 1, "1 echo of Bram")]
    [InlineData("BramSoul", 2, "2 echoes of Bram")]
    public void A_single_one_is_no_plural(string currency, int amount, string words) => Assert.Equal(words, CurrencyWords.Write(CurrencyFactory.Instance.Instances[currency].Definition, amount));

    /// <summary>
    /// The same button is tapped twice, because it has to work as a switch: after the first tap
    /// exactly this hero is marked, after the second nobody. The list stays open behind the popup,
    /// so its cells have to follow without being opened again.
    /// </summary>
    [Fact]
    public void A_favourite_is_chosen_on_the_heros_page_and_marked_in_the_list()
    {
        var odile = GameScene.Own("Odile");
        Run(1);
        Screens.OpenManagerWindow();
        Screens.OpenCharacterDetailPopup(odile, null);
        Run(0.5);
        Assert.Empty(FindMarked());
        Tap("Window/Favourite");
        Assert.Equal([odile], FindMarked());
        Tap("Window/Favourite");
        Assert.Empty(FindMarked());

        // Each cell must have a "Hero/Favourite" object, active or not, or the search itself
        // throws. Only its active state tells whether the hero is marked.
        static Character[] FindMarked() => [.. World.FindAll<UIManagerWindowGroupItem>()
            .Where(static cell => cell.Owner.Find("Hero/Favourite")!.IsActive).Select(static cell => cell.contextHolder.Character!)];
    }

    [Fact]
    public void A_refund_that_is_looked_at_counts_the_levels_that_come_meanwhile()
    {
        // The popup opens at level 3 and the hero then jumps to level 20. The expected amount is
        // worked out only after that, so a popup that keeps the sum of three levels fails.
        var odile = GameScene.Own("Odile", level: 3);
        Screens.OpenCharacterRefundPopup(odile);
        Run(1);
        odile.SetLevel(20);
        Run(1);
        // Single also checks the page: no label called "Amount" below "Back", or more than one,
        // throws instead of comparing the wrong text.
        var amount = World.Find<UICharacterRefundPopup>()!.Owner.AllBelow<Label>(false)
            .Single(static l => l.Owner is { Name: "Amount", Parent.Name: "Back" });
        Assert.Equal($"{CharacterLevelUpTools.GetLevelRefundAmount(odile):N0}", amount.Text);
    }

    /// <summary>
    /// The fighter is first raised until a million gold without sigils no longer brings the rare
    /// hero past him. After that neither price is enough alone: 1,000 gold with 100 sigils fails, a
    /// million gold with no sigils fails, and only both together name the fighter as rival.
    /// </summary>
    [Fact]
    public void A_rare_hero_who_stands_aside_is_marked_once_gold_and_sigils_would_bring_him_past_a_fighter()
    {
        Character fighter = GameScene.Own("Bram"), rare = GameScene.Own("Selka"), plain = GameScene.Own("Grunda");
        // Without sigils, the rare hero stays weaker than the fighter.
        while (fighter.BattleScore < HeroProspects.GetScoreWithin(rare, 1_000_000, 0)) fighter.SetLevel(fighter.Level + 1);
        ProjectManager.I.UI.SetUnlock(UILockType.LimitLevelUp, true);
        Assert.Null(FindRival(rare, gold: 1_000, sigils: 100));
        Assert.Null(FindRival(rare, gold: 1_000_000, sigils: 0));
        Assert.Equal(fighter, FindRival(rare, gold: 1_000_000, sigils: 100));
        Assert.Null(HeroProspects.FindRival(plain));
        // Before the player knows limits, no advice may lead past one.
        ProjectManager.I.UI.SetUnlock(UILockType.LimitLevelUp, false);
        Assert.Null(FindRival(rare, gold: 1_000_000, sigils: 100));

        // HeroProspects does not renew its answer at the moment a currency changes, so four
        // seconds pass between setting the two prices and asking. Without them, the answer could
        // still belong to the former amounts.
        static Character? FindRival(Character hero, int gold, int sigils)
        {
            Hold("Gold", gold);
            Hold("DarkElfSigil", sigils);
            Run(4);
            return HeroProspects.FindRival(hero);
        }
    }

    /// <summary>The answer of the lane's page has to name the same training as the hero's own page.</summary>
    [Fact]
    public void Of_all_who_would_outdo_a_fighter_only_those_are_marked_who_bring_a_lane_most_for_the_gold()
    {
        string[] party = ["Bram", "Wren", "Pip", "Tamsin"];
        foreach (string id in party) GameScene.Own(id).SetLevel(90);
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, party);
        foreach (var (id, level) in new[] { ("Selka", 0), ("Ossus", 0), ("Nyx", 20), ("Morrow", 0) }) GameScene.Own(id, level);
        // The lane starts with the best party it can have already. Otherwise, heroes who are
        // better without any training would be among the comers at the end, and the list could not
        // consist of the trained hero alone.
        lane.SetCharacterIds(new LaneFill(lane).FindChange().After);
        ProjectManager.I.UI.SetUnlock(UILockType.GradeLevelUp, true);
        Hold("Gold", 1_000_000);
        Run(4);
        // Asks for the training of each hero there is and drops those without one, since OfType
        // skips null. The next assertion needs at least two plans, because with a single one the
        // choice of the best would prove nothing.
        HeroTraining[] plans = [.. CharacterFactory.Instance.Instances.Values.Select(HeroProspects.FindTraining).OfType<HeroTraining>()];
        Assert.True(plans.Length > 1);
        Content.Get<SceneObject>("MessageOverlay").Copy();
        var plan = HeroProspects.FindBest(lane)!;
        var hero = plan.Hero;
        // Compares yields and not heroes, so that two plans with an equal yield don't make the
        // test depend on the order of the heroes.
        Assert.Equal(plans.Max(static p => p.Yield), plan.Yield);
        Assert.Equal([hero], HeroProspects.Best);
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        Tap("Buttons/Fill");
        string answer = World.Find<UIMessageOverlayItem>()!.title!.Text;
        // Levels are stored from zero and shown from one, hence the 1 that is added: a plan for
        // level 59 has to read as level 60.
        Assert.Equal(Localization.Get("Party.Promise", Localization.Get(hero.Definition.NameKey), plan.Level + 1, CurrencyFactory.Instance.ToAbbreviatedPrice(plan.Gold)), answer);
        // After the training, "Best party" calls the hero.
        HeroProspects.Train(hero, plan);
        Assert.Equal([hero.Id], new LaneFill(lane).FindChange().Comers);
        // One level less wouldn't be enough, although the hero may be weaker alone than the one who leaves.
        hero.SetLevel(plan.Level - 1);
        // Puts the hero, one level short of the plan, in the rival's place and leaves the others
        // where they are. The score of this party may reach at most the present lane score times
        // ClearGain, the factor a change has to exceed. This shows that the plan names the lowest
        // level that pays, not just one that is high enough.
        Character[] changed = [.. lane.GetParty().Select(c => c == plan.Rival ? hero : c)];
        Assert.InRange(PartyWorth.ScoreAt(LaneProgress.Of(lane)!.Ahead, changed), 0, plan.LaneScore * PartyWorth.ClearGain);
    }

    /// <summary>Both heroes would replace a fighter, but one of them takes more gold than the gain is worth.</summary>
    [Theory]
    [InlineData("Seren", false)]
    [InlineData("Ilvane", true)]
    public void Nobody_is_marked_or_trained_if_the_same_gold_does_more_for_those_who_fight(string idle, bool isWorthIt)
    {
        // All four fighters stand at level 20, where further levels are an alternative use of the
        // same gold. Only the idle hero differs between the two cases, so the result depends on
        // what that hero's training yields in comparison.
        string[] party = ["Bram", "Wren", "Pip", "Tamsin"];
        foreach (string id in party) GameScene.Own(id).SetLevel(20);
        GameScene.Send("Lane0", "WhisperMeadow", 0, party);
        var hero = GameScene.Own(idle);
        ProjectManager.I.UI.SetUnlock(UILockType.GradeLevelUp, true);
        Hold("Gold", 1_000_000);
        Run(4);
        // Best is a list, and it has to be empty rather than hold a poor plan if the gold does
        // more for the fighters.
        Assert.Equal(isWorthIt ? [hero] : [], HeroProspects.Best);
        Screens.OpenCharacterDetailPopup(hero, null);
        Run(0.5);
        // The two buttons exclude each other: the page offers the training to a worthwhile hero
        // and the ordinary level button to the other one. Checking both as a pair also catches a
        // page that shows both or neither.
        Assert.Equal((isWorthIt, !isWorthIt), (World.Find("Training/Train") != null, World.Find("Window/LevelUp") != null));
        // The page still says what the hero would bring.
        Assert.Equal(!isWorthIt, World.Find("Window/Later") != null);
        // Without a recommended training there is no "Train" button to press, so the rest applies
        // to one case only.
        if (!isWorthIt) return;
        // While the page closes, a click is meant for what lies behind it.
        Shown<UICharacterDetailPopup>().OnExitClick();
        // After 0.05 seconds the page is still closing and its button can still be hit. The hero
        // has to keep level 0 and stay free, that is, be neither trained nor sent to a lane.
        Run(0.05);
        Click("Training/Train");
        Assert.Equal((0, true), (hero.Level, hero.IsFree));
    }

    /// <summary>
    /// The hero is stronger than the fighter in both lanes. In one of them, she completes the formation of four elements, and in the other,
    /// she breaks it.
    /// </summary>
    [Theory]
    [InlineData("Ossus", true)]
    [InlineData("Ysolde", false)]
    public void Nobody_is_worth_training_who_makes_the_lane_no_stronger(string friend, bool isWorthIt)
    {
        // The other three are at level 199, and only the friend differs between the cases. So it
        // is the formation, and not the strength of single heroes, that decides whether the
        // newcomer helps the lane.
        string[] others = ["Brannoch", friend, "Odile"];
        foreach (string id in others) GameScene.Own(id, 199, 5);
        GameScene.Send("Lane0", "WhisperMeadow", 0, ["Bram", .. others]);
        ProjectManager.I.UI.SetUnlock(UILockType.LimitLevelUp, true);
        Hold("Gold", 300);
        GameScene.Own("Selka");
        Run(4);
        // Own hands back the hero who is already owned, so it also serves to look one up.
        Assert.Equal(isWorthIt, HeroProspects.FindRival(GameScene.Own("Selka")) != null);
    }

    /// <summary>
    /// Gold and sigils are plentiful here, so what holds the hero back is the grade alone.
    /// FindRival therefore finds nobody, while FindGrade names the grade, the level needed at that
    /// grade and the fighter who would be outdone.
    /// </summary>
    [Fact]
    public void A_rare_hero_whom_levels_do_not_help_says_which_grade_would()
    {
        Character fighter = GameScene.Own("Bram"), rare = GameScene.Own("Selka");
        fighter.SetLevel(160);
        foreach (var type in new[] { UILockType.LimitLevelUp, UILockType.GradeLevelUp }) ProjectManager.I.UI.SetUnlock(type, true);
        Hold("Gold", int.MaxValue);
        Hold("DarkElfSigil", 100_000);
        Run(4);
        Assert.Null(HeroProspects.FindRival(rare));
        var (grade, level, rival) = HeroProspects.FindGrade(rare)!.Value;
        Assert.Equal(fighter, rival);
        Assert.InRange(level, 1, fighter.Level);

        // Checks that the named grade is the lowest one that works. One grade below it, the advice
        // is still the same; at the grade itself, the advice disappears and FindRival takes over
        // with the same fighter, because levels are enough from there on.
        rare.SetGrade(grade - 1);
        Run(4);
        Assert.Equal((grade, level, fighter), HeroProspects.FindGrade(rare));
        rare.SetGrade(grade);
        Run(4);
        Assert.Equal((null, fighter), (HeroProspects.FindGrade(rare), HeroProspects.FindRival(rare)));
    }

    [Fact]
    public void One_tap_trains_a_rare_hero_past_a_fighter_and_the_next_sends_him_into_the_fight()
    {
        Character fighter = GameScene.Own("Bram"), rare = GameScene.Own("Selka");
        fighter.SetLevel(100);
        ProjectManager.I.UI.SetUnlock(UILockType.LimitLevelUp, true);
        var (gold, sigils) = (Hold("Gold", 1_000_000), Hold("DarkElfSigil", 100));
        // The lane is filled by position: the fighter at 1 and a strong companion at 0. Later the
        // hero must appear at index 1, which shows that he took the fighter's place and not just
        // any free one.
        Slot("Lane0").ResetStageLevel();
        Slot("Lane0").SetCharacter(1, fighter);
        Slot("Lane0").SetCharacter(0, GameScene.Own("Ysolde", 199, 4));
        Screens.OpenCharacterDetailPopup(rare, null);
        Run(0.5);
        // This plan is kept for the whole test. It is compared with the hero, the currencies and
        // the lane after the training, so the fighter has to be back at level 100 before the
        // button is really used.
        var plan = HeroProspects.FindTraining(rare)!;
        Assert.Null(World.Find("Window/LevelUp"));
        // A click right after the training has become more expensive was meant for the former price.
        fighter.SetLevel(110);
        // Waits until the plan has been renewed for the stronger fighter, but at most 50 times 0.1
        // seconds, so that a plan that never changes can't hang the test. The following click then
        // falls right after the change of price.
        for (int i = 0; i < 50 && HeroProspects.FindTraining(rare) == plan; i++) Run(0.1);
        Click("Training/Train");
        // Even 0.4 seconds after the first click, a second one is still too early to count for the
        // new price. The hero must remain at level 0.
        Run(0.4);
        Click("Training/Train");
        Assert.Equal(0, rare.Level);
        // Restores the situation the plan was made for. Five seconds let the advice follow and the
        // protection against hasty clicks run out. The gold is set again because the lane may have
        // earned some meanwhile, which would spoil the exact sum below.
        fighter.SetLevel(100);
        Run(5);
        gold.SetAmount(1_000_000);
        Tap("Training/Train");
        // The training must take exactly what the plan said: from 1,000,000 gold and 100 sigils,
        // the plan's prices and nothing else are gone, and level and score are those promised.
        Assert.Equal((plan.Level, plan.BattleScore, 1_000_000 - plan.Gold, 100 - plan.Sigils), (rare.Level, rare.BattleScore, gold.Amount, sigils.Amount));
        Assert.True(plan is { Gain: > 0, Sigils: > 0 });

        // A quick second click is ignored, because the player has only read the first button.
        Click("Training/Train");
        // The same button now means "send into the fight". Click presses at once, so the hero must
        // still have no slot; the tap that follows is accepted and swaps him with the fighter.
        Assert.Null(rare.Slot);
        Tap("Training/Train");
        Assert.Equal((Slot("Lane0"), null), (rare.Slot, fighter.Slot));
        Assert.Equal(rare.Id, Slot("Lane0").CharacterIds[1]);
        // The promised lane score is checked against the party as it really stands now, at the
        // level that lies ahead of the lane.
        Assert.Equal(plan.LaneScoreAfter, PartyWorth.ScoreAt(LaneProgress.Of(Slot("Lane0"))!.Ahead, Slot("Lane0").GetCharacters()));

        // The level button has appeared under the pointer. A quick further click was meant for the former button.
        Assert.NotNull(World.Find("Window/LevelUp"));
        // The hero could still rise, so if the next click changes nothing, this is due to its
        // haste and not to a level limit.
        Assert.False(CharacterLevelUpTools.IsLevelMost(rare));
        Click("Window/LevelUp");
        Assert.Equal(plan.Level, rare.Level);
        Tap("Window/LevelUp");
        Assert.Equal(plan.Level + 1, rare.Level);
    }

    /// <summary>
    /// If one of the prices of a grade is missing, the page of that currency opens above and leads to where it comes from. A limit has only
    /// one price, which stays visible with the way beside it.
    /// </summary>
    [Theory]
    [InlineData(0, CharacterUpgradeType.LimitLevel, "HumanSigil", "ToHalls")]
    [InlineData(1, CharacterUpgradeType.GradeLevel, "OdileSoul", "ToShrine")]
    [InlineData(1, CharacterUpgradeType.GradeLevel, "Essence", "ToSanctum")]
    public void Who_is_at_the_limit_is_led_to_its_page_and_to_what_it_takes(int limit, CharacterUpgradeType way, string price, string source)
    {
        // Opens both kinds of upgrade and all places where the prices come from, since a way is
        // only offered to a place that is unlocked.
        foreach (var type in new[] { UILockType.LimitLevelUp, UILockType.GradeLevelUp, UILockType.Hall, UILockType.Shrine, UILockType.Sanctum }) ProjectManager.I.UI.SetUnlock(type, true);
        // With a limit of 0, the hero keeps his lowest level limit, so the next step is to raise
        // it. With 1, all limits are raised first, and only the grade can take him further. In
        // both cases, he is then levelled until no level is left.
        var hero = GameScene.Own("Odile", 0, 0);
        while (limit > 0 && !CharacterLimitLevelUpTools.IsLimitLevelMost(hero)) hero.LimitLevelUp();
        while (!CharacterLevelUpTools.IsLevelMost(hero)) hero.LevelUp();
        Hold("Essence", 100_000);
        Hold("OdileSoul", 1000);
        // Has to come after the two amounts above, because it empties one of them again in the
        // grade cases. Exactly one price is missing then, and its page is the one that must open.
        Hold(price, 0);
        Screens.OpenTourDetailPopup(GameScene.Send("Lane0", "WhisperMeadow", 0, "Odile"), UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        Tap("Place0/LevelUp");
        Run(0.5);
        Assert.Equal((way, hero), (Shown<UICharacterUpgradeDisplay>().UpgradeType, Shown<UICharacterUpgradeDisplay>().Character));
        // A missing limit price opens no page of its own, so the test goes there through the
        // button beside the price. A missing grade price has its page open already at this point.
        if (way == CharacterUpgradeType.LimitLevel)
        {
            Assert.Null(World.Find<UICurrencyDetailPopup>());
            Tap("Limit/Body/Next/Costs/From/Way/Go");
        }
        Assert.Equal(price, Shown<UICurrencyDetailPopup>().Registry.Currency.Id);
        Tap(source);
        Run(0.5);
        // Following the way closes the currency page in each case. The upgrade page is still found
        // after the way to the hall, but not after those to the shrine and the sanctum.
        Assert.Equal((null, way == CharacterUpgradeType.LimitLevel), (World.Find<UICurrencyDetailPopup>(), World.Find<UICharacterUpgradeDisplay>() != null));
    }

    [Theory]
    [InlineData(CharacterUpgradeType.LimitLevel, "HumanSigil", UILockType.Hall)]
    [InlineData(CharacterUpgradeType.ElementLevel, "WaterShard", UILockType.Sanctum2)]
    public void A_panel_offers_the_way_to_what_is_missing_once_the_place_is_open(CharacterUpgradeType upgrade, string price, UILockType place)
    {
        // Looks for any player hero who needs this currency, by joining the id of the race with
        // "Sigil" and that of the element with "Shard". For "HumanSigil" this is the first human,
        // for "WaterShard" the first hero of water.
        var hero = CharacterFactory.Instance.Definitions.Values.First(d => d.isPlayer && (d.race!.Id + "Sigil" == price || d.element!.Id + "Shard" == price));
        Hold(price, 0);
        // The closed place comes first, then the open one, with the same hero and the same missing
        // price. The words have to be there both times, but the button only once it can lead
        // somewhere.
        foreach (bool isOpen in new[] { false, true })
        {
            ProjectManager.I.UI.SetUnlock(place, isOpen);
            Run(4);
            Screens.OpenCharacterUpgradeDisplay(upgrade, GameScene.Own(hero.Id));
            Run(0.5);
            Assert.Equal((true, isOpen), (World.Find("From/Way/Words") != null, World.Find("From/Way/Go") != null));
        }
    }

    /// <summary>Only the deep sanctum pays shards, and each of its levels pays those of another element.</summary>
    [Fact]
    public void The_page_of_a_shard_leads_to_the_level_that_pays_it()
    {
        foreach (var type in new[] { UILockType.Sanctum, UILockType.Sanctum2 }) ProjectManager.I.UI.SetUnlock(type, true);
        // More than one level has to be within reach. Otherwise, opening the only level or the
        // highest one could pass for finding the level with index 1, which pays water shards.
        Stage("DeepSanctumStage").SetLevelMax(3, false);
        Screens.OpenCurrencyDetailPopup(CurrencyFactory.Instance.Instances["WaterShard"]);
        Run(0.5);
        Tap("ToSanctum");
        Run(0.5);
        Assert.Equal(("DeepSanctumStage", 1), (Shown<UISectorDisplay>().GameStage!.Id, Shown<UISectorDisplay>().LevelIndex));
    }

    /// <summary>
    /// Fire is strong against wind. Before a boss, time counts as well, and the hero will be faster after the training. For a lane that has
    /// left its land, it isn't known yet who will be needed.
    /// </summary>
    [Theory]
    [InlineData("AmberOrchard", 0, false)]
    [InlineData("LanternWood", 0, true)]
    [InlineData("LanternWood", 5, true)]
    [InlineData("LanternWood", 0, false, true)]
    public void Worth_training_is_only_whom_the_best_party_of_that_land_would_keep(string land, int level, bool isWorthIt, bool hasLeft = false)
    {
        // The fighter is raised only until his score is at least the rare hero's divided by 1.1.
        // If she can reach 1,100, he stops at the first level that gives 1,000 or more. With
        // scores this close, the land and the boss decide who is worth more.
        Character fighter = GameScene.Own("Bram"), rare = GameScene.Own("Lirael");
        while (fighter.BattleScore * 1.1 < HeroProspects.GetScoreWithin(rare, 1_000_000, 0)) fighter.SetLevel(fighter.Level + 1);
        var lane = GameScene.Send("Lane1", land, level, "Bram");
        // Takes the lane out of its land, so that there is no level ahead against which a party
        // could be measured.
        if (hasLeft) lane.ResetStageLevel();
        ProjectManager.I.UI.SetUnlock(UILockType.LimitLevelUp, true);
        Hold("Gold", 1_000_000);
        Run(4);
        Assert.Equal(isWorthIt ? fighter : null, HeroProspects.FindRival(rare));
        if (!isWorthIt) return;

        // Carries out the advice in two steps, first the levels and then the exchange. The page of
        // the lane must then agree: its own best party still contains her, so the player isn't
        // told to undo what was just advised.
        HeroProspects.Train(rare, HeroProspects.FindTraining(rare)!);
        HeroProspects.TakePlace(rare, fighter);
        Screens.OpenTourDetailPopup(lane, UITourDetailDisplay.Layout.HidePartySelectButton);
        Run(0.5);
        Assert.Contains(rare.Id, Shown<UITourDetailDisplay>().FindChange().After);
    }

    [Fact]
    public void A_held_button_goes_on_past_the_level_up_to_which_the_hero_was_advised()
    {
        var hero = GameScene.Own("Odile");
        Hold("Gold", 1_000_000);
        // Without a party, the hero doesn't have to be better than anybody.
        Slot("Lane0").ResetCharacters();
        // Opens the hero's page the way an advice does, from a rise that costs gold, because only
        // such a rise is about levels. Level 30 of the meadow is the goal that the hero is advised
        // for.
        PartyRise.Find(GameStageFactory.Instance.Definitions["WhisperMeadow"].GetLevel(30), [hero]).Find(r => r.Riser == hero && r.Gold > 0)!.Open();
        Run(0.5);
        Pointer.Hold(Named("Window/LevelUp"), 2.5);
        Run(2.8);
        // LevelsAtOnce is exceeded only if the held button goes on by itself after the advised
        // level, instead of stopping there.
        Assert.True(hero.Level > StellanManager.AutomationModule.LevelsAtOnce);
    }

    [Fact]
    public void The_level_button_buys_one_level_at_a_tap_and_ever_more_while_it_is_held()
    {
        // Each of 60 levels costs one gold and every limit is 50. Gold spent and levels gained are
        // therefore the same number, and the limit is reached before the prices run out.
        Fill(CharacterLevelTable.Instance.SheetObjects, static (r, v) => r.PromotionCost = v, [.. Enumerable.Repeat(1, 60)]);
        Fill(CharacterLimitLevelTable.Instance.SheetObjects, static (r, v) => r.CharacterLevelLimit = v, 50);
        Content.Get<SceneObject>("MessageOverlay").Copy();
        // Otherwise, the first lane would earn gold during the test.
        Slot("Lane0").ResetCharacters();
        var (odile, gold) = (GameScene.Own("Odile"), Hold("Gold", 1000));
        Screens.OpenCharacterDetailPopup(odile, null);
        Run(0.5);
        Tap("Window/LevelUp");
        Assert.Equal((1, 999), (odile.Level, gold.Amount));

        // Holds the button for the given time and returns the levels gained. The extra 0.3 seconds
        // let the release take effect, so that a late step is still counted here and not in the
        // next call.
        int HeldFor(double seconds)
        {
            int before = odile.Level;
            Pointer.Hold(Named("Window/LevelUp"), seconds);
            Run(seconds + 0.3);
            return odile.Level - before;
        }

        int short1 = HeldFor(0.5);
        // After the release, one message sums up the whole hold. The number of levels can stand
        // for the gold because each costs one.
        Assert.Equal(Localization.Get("System.Spent", Localization.Get("Currency.Gold.Name"), short1), World.Find<UIMessageOverlayItem>()!.message!.Text);
        int longer = HeldFor(1.5);
        Assert.InRange(short1, 2, 4);
        // Three times the duration must bring more than three times the levels. A steady pace
        // would give about three times as many and fail.
        Assert.True(longer > 3 * short1, $"{short1} levels in half a second, {longer} in one and a half");

        // Neither the gold nor the limit may be exceeded, however fast the last steps follow each other.
        HeldFor(5);
        // Of 1,000 gold, 50 levels have taken 50, which leaves 950. A step too many would show in
        // the level, a payment too many in the gold.
        Assert.Equal((50, 950), (odile.Level, gold.Amount));
        odile.SetLevel(0);
        gold.SetAmount(3);
        HeldFor(1);
        // Half of the gold has been spent, so that the button pauses and the player can release it.
        Assert.Equal((2, 1), (odile.Level, gold.Amount));
        // The same three gold again, but held for four seconds: the pause at half of the gold
        // passes and the rest is spent too, which brings the hero from level 2 to 5 and leaves
        // nothing.
        gold.SetAmount(3);
        HeldFor(4);
        Assert.Equal((5, 0), (odile.Level, gold.Amount));
    }

    [Fact]
    public void Whatever_is_raised_shines_and_what_is_taken_back_does_not()
    {
        var (odile, wren) = (GameScene.Own("Odile"), GameScene.Own("Wren"));
        odile.SetGrade(3);
        wren.SetGrade(3);
        foreach (var price in CurrencyFactory.Instance.Instances.Values) price.SetAmount(100_000);
        Screens.OpenCharacterUpgradeDisplay(CharacterUpgradeType.SkillLevel, odile);
        Run(0.5);
        // The short wait of 0.2 seconds is needed to look while the light is still there. A longer
        // one could miss it.
        Tap("Skills/First/Next/Raise", 0.2);
        Assert.NotNull(World.Find("Skills/First/Icon/Light"));
        Tap("LimitTab");
        Tap("Limit/Body/Next/Raise", 0.2);
        Assert.NotNull(World.Find("Limit/Chosen/Face/Light"));

        Tap("ElementTab");
        Tap("Element/Body/Raise", 0.2);
        Assert.NotNull(World.Find("Element/Chosen/Face/Light"));
        // The light of the raise has to go out first. Otherwise, it could not be told from a light
        // caused by taking the level back.
        Run(2);
        Tap("Return/Can");
        Tap("Answers/Confirm", 0.2);
        Assert.Equal(0, odile.ElementLevel);
        Assert.Null(World.Find("Element/Chosen/Face/Light"));
        Assert.NotNull(World.Find("Return/Cannot"));

        // After "Raise all", the heroes in the list shine one after the other. A hero who fights in a lane stands before them.
        Tap("LimitTab");
        Tap("Tools/All");
        // No time may pass after this tap, because the first hero can light up at once. StepUntil
        // then stops at that very moment, when the second hero must still be dark; 0.2 seconds
        // later he has to shine as well.
        Tap("Answers/Confirm", 0);
        var (first, second) = (Named("Item 00/B"), Named("Item 00/C"));
        Game.StepUntil(() => first.Find("Light")!.ActiveSelf);
        Assert.False(second.Find("Light")!.ActiveSelf);
        Run(0.2);
        Assert.True(second.Find("Light")!.ActiveSelf);
        Assert.All(new[] { odile, wren }, static h => Assert.True(CharacterLimitLevelUpTools.IsLimitLevelMost(h)));

        Screens.OpenCharacterDetailPopup(odile, null);
        Run(0.5);
        // Raising to level 5 makes sparks, going back to 0 must make none. The two seconds at the
        // end of each round let the sparks of the first one die down before the second is judged.
        foreach (int level in new[] { 5, 0 })
        {
            odile.SetLevel(level);
            Run(0.2);
            Assert.Equal(level > 0, World.Find("Stage/Sparks") != null);
            Run(2);
        }
    }

    /// <summary>The player has chosen this order.</summary>
    [Fact]
    public void What_is_scarce_goes_to_whoever_stands_first_in_the_list()
    {
        // The hero with the higher level fights nowhere, while the second one stands in the lane.
        // If lanes decided here, the second would get the books.
        Character first = GameScene.Own("Aldous", 30), second = GameScene.Own("Briar");
        GameScene.Send("Lane0", "WhisperMeadow", 0, second.Id);
        Screens.OpenCharacterUpgradeDisplay(CharacterUpgradeType.SkillLevel, first);
        Run(0.5);
        Assert.True(CharacterSkillLevelUpTools.GetSkillLevelUpCurrency(first, out var books));
        // Enough for a single step and no more, so the sums of the skill levels, 1 and 0, show who
        // was served first.
        books.SetAmount(CharacterSkillLevelUpTools.GetSkillLevelUpCostBySkillLevel(first, 0));
        UICharacterUpgradeDisplay.I!.Panel!.InvokeAll([first, second]);
        Assert.Equal((1, 0), (first.SkillLevels.Sum(), second.SkillLevels.Sum()));
    }

    /// <summary>There are only enough books for one of the three heroes, and the one in no lane would use up all of them.</summary>
    [Fact]
    public void Unless_the_player_sorts_otherwise_books_go_to_the_best_of_those_who_fight()
    {
        Character best = GameScene.Own("Nyx"), other = GameScene.Own("Pip"), idle = GameScene.Own("Tamsin");
        GameScene.Send("Lane0", "WhisperMeadow", 0, best.Id, other.Id);
        (int Level, Character Hero)[] levels = [(113, best), (89, other), (0, idle)];
        // The levels make the order of strength clear: 113 before 89 before 0. The expected result
        // is listed in the same order, so [1, 0, 0] means that only the best fighter got the one
        // step that the books allow.
        foreach (var (level, hero) in levels) hero.SetLevel(level);
        Assert.True(CharacterSkillLevelUpTools.GetSkillLevelUpCurrency(best, out var books));
        books.SetAmount(CharacterSkillLevelUpTools.GetSkillLevelUpCostBySkillLevel(best, 0));
        Screens.OpenCharacterUpgradeDisplay(CharacterUpgradeType.SkillLevel);
        Run(0.5);
        Tap("Tools/All");
        Tap("Answers/Confirm");
        Assert.Equal([1, 0, 0], levels.Select(static l => l.Hero.SkillLevels.Sum()));
    }

    /// <summary>Mail or something else may come in while the player reads the question.</summary>
    [Fact]
    public void Raise_all_takes_what_its_question_named_and_brings_what_it_promised()
    {
        var odile = GameScene.Own("Odile");
        var lane = LaneProgress.Of(GameScene.Send("Lane0", "WhisperMeadow", 0, "Odile"))!;
        Hold("OdileSoul", 1000);
        // Exactly the price of one grade. Another 1,000 come in while the question is open, and
        // all of them must be left afterwards, although the hero could have used them for further
        // grades.
        var essence = Hold("Essence", CharacterGradeUpTools.GetStaticUpgradeCost(odile));
        Screens.OpenCharacterUpgradeDisplay(CharacterUpgradeType.GradeLevel);
        Run(0.5);
        Tap("Tools/All");
        // Both values have to be read before the answer: the promise disappears with the question,
        // and the old score is needed to work out the real gain.
        var (promise, score) = (World.Find<UIRaiseQuestion>()!.gains.Text, lane.ScoreAt(lane.Ahead));
        essence.AddAmount(1000);
        Tap("Answers/Confirm");
        Assert.Equal((1, 1000), (odile.Grade, essence.Amount));
        // The text of the question keeps some words together with non-breaking spaces, which are
        // turned into plain ones before the comparison.
        Assert.Equal(Localization.Get("Upgrade.LaneGain", "Lane 1", lane.ScoreAt(lane.Ahead) - score), promise.Replace('\u00A0', ' '));
    }

    [Fact]
    public void Whoever_rises_by_several_grades_at_once_is_told_what_all_of_them_bring()
    {
        var odile = GameScene.Own("Odile", level: 30);
        // Taken before the raise, so that the message can be checked to span all grades at once.
        // If it only told of the last step, it would begin with a higher attack than this.
        int attack = odile.Specs["Power"];
        foreach (string currency in new[] { "OdileSoul", "Essence" }) Hold(currency, 1000);
        Screens.OpenCharacterUpgradeDisplay(CharacterUpgradeType.GradeLevel);
        Run(0.5);
        UICharacterUpgradeDisplay.I!.Panel!.InvokeAll([odile]);
        Run(1);
        Assert.True(odile.Grade > 1);
        Assert.StartsWith($"Attack {attack:N0} › <color=#3E8A45>{odile.Specs["Power"]:N0}<", Shown<UIUpgradeOverlay>().gain.reference!.Text);
    }

    /// <summary>One of the heroes fights nowhere.</summary>
    [Fact]
    public void A_no_to_raise_all_raises_nobody_and_looks_like_any_other()
    {
        Character fighter = GameScene.Own("Odile"), idle = GameScene.Own("Nyx");
        GameScene.Send("Lane0", "WhisperMeadow", 0, fighter.Id);
        foreach (string currency in new[] { "OdileSoul", "NyxSoul", "Essence" }) Hold(currency, 10_000);
        Screens.OpenCharacterUpgradeDisplay(CharacterUpgradeType.GradeLevel);
        Run(0.5);
        Tap("Tools/All");
        // The button must carry the common word and the common style, so that a refusal stands out
        // no more here than in other questions.
        Assert.Equal((Localization.Get("Common.Cancel"), "Button"), (Named("Answers/Cancel/Text").Get<Label>()!.Text, Named("Answers/Cancel").Get<Panel>()!.Style!.Name));
        Tap("Answers/Cancel");
        Assert.Equal((0, 0, null), (fighter.Grade, idle.Grade, World.Find<UIRaiseQuestion>()));
    }

    /// <summary>No hero has reached the old limit, and those in lanes are first in the list.</summary>
    [Fact]
    public void Raise_all_raises_limits_one_after_the_other_as_far_as_the_sigils_go()
    {
        Character fighter = GameScene.Own("Wren"), idle = GameScene.Own("Tove");
        GameScene.Send("Lane0", "WhisperMeadow", 0, fighter.Id);
        int most = CharacterLimitLevelUpTools.LimitLevelMost(fighter), first = CharacterLimitLevelUpTools.GetLimitLevelUpCost(idle);
        // With fewer than two limits, nothing could follow one after the other, and the sum of the
        // prices below would say little.
        Assert.InRange(most, 2, 100);
        // The price of all limits of the fighter, plus one sigil less than the first limit of the
        // idle hero costs. If the fighter's limits cost 10 and 20 and the idle hero's first one
        // 10, this gives 39: 30 are spent and the remaining 9 are just too few.
        Hold("HumanSigil", Enumerable.Range(0, most).Sum(CharacterLimitLevelTable.Instance.GetPromotionCost) + first - 1);
        Screens.OpenCharacterUpgradeDisplay(CharacterUpgradeType.LimitLevel);
        RaiseAll();
        Assert.Equal((most, 0), (fighter.LimitLevel, idle.LimitLevel));
        // With the fighter at his highest limit, the idle hero is the only one left to use these
        // sigils, and they pay for exactly one step.
        Hold("HumanSigil", first);
        RaiseAll();
        Assert.Equal(1, idle.LimitLevel);

        static void RaiseAll()
        {
            Run(0.5);
            Tap("Tools/All");
            Tap("Answers/Confirm");
        }
    }

    [Fact]
    public void A_filter_that_fits_nobody_says_so_and_leads_back_also_after_leaving()
    {
        GameScene.Own("Odile");
        // The home screen opens by itself first.
        Run(1);
        Screens.OpenManagerWindow();
        Run(0.5);
        Tap("Tools/Choose");
        // As long as nothing is chosen, each race counts as on, and so does "All". The first
        // choice turns this round: only the chosen race stays on.
        Assert.Equal((true, true), (IsOn("All"), IsOn("Human")));
        Tap("Races/Undead");
        Assert.Equal((false, false, true), (IsOn("All"), IsOn("Human"), IsOn("Undead")));
        Tap("Buttons/Done");
        Screens.OpenToursWindow();
        Run(0.5);
        Screens.OpenManagerWindow();
        Run(0.5);
        // After leaving and coming back, the filter still holds: no hero is listed, and the button
        // shows that one choice is active. Without this number, the empty list would look like a
        // loss of heroes.
        Assert.Equal((0, "1"), (Shown<UIManagerWindow>().Count, Named("Choose/Chosen/Count").Get<Label>()!.Text));
        Tap("EmptyHeroes/Filtered/All");
        Assert.True(Shown<UIManagerWindow>().Count > 0);
        Assert.Null(World.Find("EmptyHeroes"));
        Assert.Null(World.Find("Choose/Chosen"));

        static bool IsOn(string race) => World.Find($"Races/{race}/On") != null;
    }

    [Fact]
    public void Wide_windows_show_eight_heroes_a_row_and_narrow_ones_four_also_while_the_list_is_open()
    {
        // These are more than eight heroes, so the first row is full even in the widest window and
        // its length shows the number of columns.
        foreach (string id in (string[])["Wren", "Pip", "Odile", "Tove", "Hob", "Briar", "Ysolde", "Isha", "Ossus"]) GameScene.Own(id);
        // The home screen opens by itself first.
        Run(1);
        Screens.OpenManagerWindow();
        Run(0.5);
        // The list stays open while the window changes from narrow to wide and back. The last size
        // is narrow again, but with other pixels, so a layout that only knows how to grow would
        // fail.
        foreach (var (window, heroes) in ((Vector2, int)[])[(new(1080, 1920), 4), (new(1600, 900), 8), (new(540, 960), 4)])
        {
            Application.ScreenSize = window;
            Run(1.5);
            var shown = Shown<UIManagerWindow>().Owner.AllBelow<UIManagerWindowGroupItem>(false).Where(static i => i.contextHolder!.Character != null).ToList();
            // Finds the first row by position and not by index: everything within one unit of the
            // highest cell belongs to it. Sorted by X, its last entry is the hero at the right
            // edge, the one most likely to be cut off.
            float top = shown.Max(static i => i.Transform.WorldPosition.Y);
            var row = shown.Where(i => i.Transform.WorldPosition.Y > top - 1).OrderBy(static i => i.Transform.WorldPosition.X).ToList();
            Assert.Equal(heroes, row.Count);

            // In every window, the last hero can be reached, and the hero's popup can be closed.
            Assert.True(Pointer.Tap(row[^1].Owner));
            Run(0.5);
            Tap("Window/Close");
            // A closed popup may still be found in the world, so it only counts as open if it is
            // active as well.
            Assert.False(World.Find<UICharacterDetailPopup>() is { IsActive: true });
        }
    }

    [Fact]
    public void A_filter_with_everything_chosen_hides_nobody()
    {
        Screens.OpenManagerWindow();
        Run(0.5);
        var filter = Shown<UIManagerWindow>().Filter;
        var races = RaceFactory.Instance.Definitions.Values.ToArray();
        var bram = CharacterFactory.Instance.Definitions["Bram"];
        var other = races.First(r => r != bram.race);
        Assert.False(filter.IsFiltered(bram));
        // A click on a race works as a switch: the first one chooses it, which hides Bram, and the
        // second takes it back.
        filter.OnRaceFilterClick(other);
        Assert.True(filter.IsFiltered(bram));
        filter.OnRaceFilterClick(other);
        Assert.False(filter.IsFiltered(bram));
        foreach (var race in races) filter.OnRaceFilterClick(race);
        Assert.False(filter.IsFiltered(bram));
        // After all races were chosen, the filter is as good as empty, and this click chooses the
        // one other race alone. Bram stays hidden even though his own element is chosen next,
        // because a hero has to fit both races and elements.
        filter.OnRaceFilterClick(other);
        filter.OnElementFilterClick(bram.element);
        Assert.True(filter.IsFiltered(bram));
        filter.Reset();
        Assert.False(filter.IsFiltered(bram));
    }

    [Fact]
    public void A_hero_who_comes_while_heroes_are_listed_is_listed_too()
    {
        // The same rule is checked on three pages with a list of their own. Each call brings a
        // different hero, since one who is owned already would not make the list longer.
        Check("Isha", Screens.OpenManagerWindow, static () => Shown<UIManagerWindow>().Count);
        Check("Selka", static () => Screens.OpenCharacterUpgradeDisplay(CharacterUpgradeType.GradeLevel), static () => Shown<UICharacterUpgradeDisplay>().Count);
        Check("Karrog", static () => Screens.OpenCharacterSelectDisplay(CharacterSelectType.Trial, null, static _ => { }, null), static () => Shown<UICharacterSelectDisplay>().Count);

        static void Check(string hero, Action open, Func<int> count)
        {
            open();
            Run(0.5);
            int before = count();
            GameScene.Own(hero);
            // One step has to be enough for the open list to grow; it is neither closed nor opened
            // again.
            Run();
            Assert.Equal(before + 1, count());
        }
    }

    [Fact]
    public void Badges_know_the_only_hero_who_can_rise_as_soon_as_he_is_there()
    {
        foreach (string price in (string[])["NyxSoul", "Essence", "RogueBook", "DarkElfSigil", "WindShard"]) Hold(price, 10_000);
        var heroes = ProjectManager.I.Character;
        Assert.Equal((false, false, false, false), (heroes.HasGradeLevelUpAlert, heroes.HasSkillLevelUpAlert, heroes.HasLimitLevelUpAlert, heroes.HasElementLevelUpAlert));
        // Nothing runs between this line and the assertion, so the four alerts have to be right
        // immediately when the hero arrives and can't rely on a later update.
        GameScene.Own("Nyx", 0, 3);
        Assert.Equal((true, true, true, true), (heroes.HasGradeLevelUpAlert, heroes.HasSkillLevelUpAlert, heroes.HasLimitLevelUpAlert, heroes.HasElementLevelUpAlert));
    }

    /// <summary>The only hero whose limit can rise stands aside, far below it. Another upgrade would help a lane, but has no mark.</summary>
    [Fact]
    public void A_mark_leads_to_the_hero_it_stands_for_though_no_lane_gains_by_it()
    {
        foreach (var type in new[] { UILockType.GradeLevelUp, UILockType.SkillLevelUp, UILockType.LimitLevelUp }) ProjectManager.I.UI.SetUnlock(type, true);
        GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram");
        Character fighter = GameScene.Own("Bram"), idle = GameScene.Own("Nyx");
        Hold("FighterBook", 1000);
        Hold("DarkElfSigil", 1000);
        Run(0.5);
        // Switches off the mark for skills. That upgrade remains the most useful next step, as the
        // next assertion shows, but opening the upgrades now has to lead to the hero whose mark
        // the player can see.
        ProjectManager.I.Character.ToggleAlert(CharacterUpgradeType.SkillLevel);
        Screens.OpenManagerWindow();
        Run(0.5);
        Assert.Equal((CharacterUpgradeType.SkillLevel, fighter), ProjectManager.I.Character.FindNextRise());
        UIManagerWindow.I!.OpenUpgrades();
        Run(0.5);
        Assert.Equal((CharacterUpgradeType.LimitLevel, idle), Chosen());
        Assert.NotNull(World.Find("Limit/Body/Next/Raise/Can"));
        // A tab keeps the hero who is chosen, even if its mark stands for somebody else: sigils aren't spent on another one.
        Hold("DarkElfSigil", 0);
        Screens.OpenCharacterUpgradeDisplay(CharacterUpgradeType.SkillLevel, fighter);
        Run(0.5);
        Hold("DarkElfSigil", 1000);
        Run(0.5);
        Tap("LimitTab");
        Assert.Equal((CharacterUpgradeType.LimitLevel, fighter), Chosen());

        static (CharacterUpgradeType, Character?) Chosen() => (Shown<UICharacterUpgradeDisplay>().UpgradeType, Shown<UICharacterUpgradeDisplay>().Character);
    }

    [Fact]
    public void The_order_of_the_list_is_named_in_the_language_of_the_moment()
    {
        Screens.OpenManagerWindow();
        Run(0.5);
        var label = Shown<UIManagerWindow>().sortLabel!;
        string before = label.Text;
        Localization.Language = DeviceLanguage.Korean;
        // No time passes after the change of language, so the label has to translate itself at
        // once.
        Assert.NotEqual(before, label.Text);
        Assert.Equal(Localization.Get(CharacterExtensions.NameKey(CharacterSortType.Tier)), label.Text);
    }

    [Fact]
    public void What_a_skill_becomes_is_seen_whole_beside_its_price()
    {
        foreach (var definition in CharacterFactory.Instance.Definitions.Values.Where(static d => d.isPlayer))
        {
            var hero = GameScene.Own(definition.Id, 0, 5);
            // Level 3 leaves both a present and a next value to show. Where a skill has no next
            // value on display, the loop below skips it.
            for (int i = 0; i < hero.SkillLevels.Count; i++) hero.SetSkillLevel(i, 3);
            Assert.True(CharacterSkillLevelUpTools.GetSkillLevelUpCurrency(hero, out var books));
            books.SetAmount(9999);
            Screens.OpenCharacterUpgradeDisplay(CharacterUpgradeType.SkillLevel, hero);
            Run(0.1);
            foreach (string skill in new[] { "First", "Second" })
            {
                if (World.Find($"Skills/{skill}/Level/Next") is not { IsActive: true } next) continue;
                // Compares the rectangles in the world, because value and price hang in different
                // branches of the page. The value must end to the left of where the price begins,
                // for each player hero, since the lengths of the texts differ.
                var (value, price) = (((RectShape)next.Transform).WorldRect, ((RectShape)Named($"Skills/{skill}/Next/Cost").Transform).WorldRect);
                Assert.True(value.Right < price.X, $"{hero.Id}, {skill}: {value} {price}");
            }
        }
    }

    [Fact]
    public void A_click_on_a_closing_page_raises_nothing()
    {
        var odile = GameScene.Own("Odile");
        Assert.True(CharacterSkillLevelUpTools.GetSkillLevelUpCurrency(odile, out var currency));
        currency.SetAmount(1000);
        Screens.OpenCharacterUpgradeDisplay(CharacterUpgradeType.SkillLevel, odile);
        Run(1);
        Shown<UICharacterUpgradeDisplay>().Escape();
        // Pointer.Tap has to report a hit, otherwise the test would pass just because the button
        // had gone. The click arrives, and still the amount must stay at 1,000.
        Assert.True(Pointer.Tap(World.Find("Skills/First/Next/Raise/Can")!));
        Run(1);
        Assert.Equal(1000, currency.Amount);
    }

    [Fact]
    public void Skills_rise_evenly_when_all_are_raised_at_once()
    {
        var odile = GameScene.Own("Odile");
        Screens.OpenCharacterUpgradeDisplay(CharacterUpgradeType.SkillLevel, odile);
        Run(0.5);
        Assert.True(CharacterSkillLevelUpTools.GetSkillLevelUpCurrency(odile, out var currency));
        // Three times the price of a first step. The levels may differ by one at most, as the
        // money need not come out even, and the sum must exceed zero, because untouched skills
        // would be even as well.
        currency.SetAmount(3 * CharacterSkillLevelUpTools.GetSkillLevelUpCostBySkillLevel(odile, 0));
        World.FindAll<UICharacterUpgradeDisplaySkillPanel>()[0].InvokeAll([odile]);
        int[] levels = [.. odile.SkillLevels];
        Assert.InRange(levels.Max() - levels.Min(), 0, 1);
        Assert.True(levels.Sum() > 0);
    }

    [Fact]
    public void The_list_of_upgrades_stays_where_the_player_reads_while_essence_comes_in()
    {
        foreach (var hero in CharacterFactory.Instance.Definitions.Values.Where(static d => d.isPlayer)) GameScene.Own(hero.Id);
        Screens.OpenCharacterUpgradeDisplay(CharacterUpgradeType.GradeLevel);
        Run(0.5);
        var display = Shown<UICharacterUpgradeDisplay>();
        // The list has four heroes to a row, so this moves to the last full row, counted from
        // zero: 22 heroes give 22 / 4 - 1 = 4. Far down the list, a jump back to the top would be
        // clearly visible.
        display.scrollView!.Move(display.Count / 4 - 1);
        Run();
        float seen = display.scrollView.scrollRect!.Content!.WorldRect.Y;
        // Changes exactly the currency this page depends on, which makes the list renew itself.
        // Its content must not move by more than 0.01.
        Hold(display.upgradeContextualCurrency!.Id, 7);
        Run();
        Assert.Equal(seen, display.scrollView.scrollRect.Content.WorldRect.Y, 0.01f);
    }

    [Fact]
    public void Whoever_was_raised_keeps_his_place_in_the_list()
    {
        foreach (string id in new[] { "Odile", "Nyx", "Wren" }) GameScene.Own(id);
        Hold("NyxSoul", 1000);
        // Pays for one grade only. After it, the hero can no longer rise and would drop in a newly
        // sorted list, which is just what must not happen while the player is looking.
        Hold("Essence", CharacterGradeUpTools.GetStaticUpgradeCost(GameScene.Own("Nyx")));
        Screens.OpenCharacterUpgradeDisplay(CharacterUpgradeType.GradeLevel, GameScene.Own("Nyx"));
        Run(0.5);
        var display = Shown<UICharacterUpgradeDisplay>();
        // Reads the order from the page at each call, so that before and after can be compared.
        string[] Listed() => [.. Enumerable.Range(0, display.Count).Select(i => display.GetCharacter(i).Id)];
        string[] before = Listed();
        Assert.Equal("Nyx", before[0]);
        Assert.True(CharacterGradeUpTools.TryUpgrade(GameScene.Own("Nyx"), out _));
        Run(0.5);
        Assert.False(CharacterGradeUpTools.CanUpgrade(GameScene.Own("Nyx")));
        Assert.Equal(before, Listed());
    }

    [Fact]
    public void The_level_button_is_gold_only_for_a_limit_that_can_be_paid()
    {
        ProjectManager.I.UI.SetUnlock(UILockType.LimitLevelUp, true);
        var odile = GameScene.Own("Odile", 49, 5);
        GameScene.Send("Lane0", "WhisperMeadow", 0, "Odile");
        Hold("HumanSigil", 0);
        Screens.OpenCharacterDetailPopup(odile, null);
        Run(0.5);
        // Without sigils, the button keeps neither the gold nor the sand look and asks to fetch
        // some. Once 100 are there, it turns gold and offers the limit instead, on the page that
        // is already open.
        Assert.Equal((null, null, Localization.Get("Upgrade.FetchSigils")), (World.Find("LevelUp/Gold"), World.Find("LevelUp/Sand"), World.Find("LevelUp/LimitFetch")?.Get<Label>()!.Text));
        Hold("HumanSigil", 100);
        Run(0.5);
        Assert.Equal((true, true, null), (World.Find("LevelUp/Gold") != null, World.Find("LevelUp/Limit") != null, World.Find("LevelUp/Teal")));
    }

    /// <summary>The hero would replace a fighter only with more levels than the player can pay for, or not at all.</summary>
    [Theory]
    [InlineData("Selka", 100, "Heroes.WorthAtLevel")]
    [InlineData("Hob", 190, "Heroes.Spare")]
    public void Whoever_stands_aside_reads_whether_a_lane_needs_him(string idle, int level, string key)
    {
        foreach (var type in new[] { UILockType.LimitLevelUp, UILockType.GradeLevelUp }) ProjectManager.I.UI.SetUnlock(type, true);
        GameScene.Own("Bram").SetLevel(level);
        GameScene.Own("Bram").SetGrade(5);
        foreach (string friend in new[] { "Ossus", "Odile", "Seren" }) GameScene.Own(friend, 199, 5);
        GameScene.Send("Lane0", "WhisperMeadow", 0, "Bram", "Ossus", "Odile", "Seren");
        var hero = GameScene.Own(idle);
        hero.SetGrade(5);
        // With nothing to spend, no training can be offered, so the page has to fall back on the
        // words about what the hero would need.
        foreach (var currency in CurrencyFactory.Instance.Instances.Values) currency.SetAmount(0);
        Screens.OpenCharacterDetailPopup(hero, null);
        Run(4);
        string words = Localization.Get(key, "", Localization.Get(CharacterFactory.Instance.Definitions["Bram"].NameKey), "",
            Localization.Get(GameSlotFactory.Instance.Instances["Lane0"].GetPlaceNameKey()));
        Assert.StartsWith(words, World.Find("Window/Later")!.Get<Label>()!.Text, StringComparison.Ordinal);
        // The hero who would be replaced may have left the lane just now.
        var lane = GameSlotFactory.Instance.Instances["Lane0"];
        // Empties the rival's place while the page still talks about him. The open page has to get
        // through the next half second without him.
        lane.SetCharacterIds([.. lane.CharacterIds.Select(static id => id == "Bram" ? "" : id)]);
        Run(0.5);
    }

    /// <summary>"Best party" would call the hero to a lane with room, and to a lane that only earns.</summary>
    [Theory]
    [InlineData(false, false, true)]
    [InlineData(true, false, false)]
    [InlineData(false, true, false)]
    public void No_lane_needs_a_hero_only_if_best_party_would_call_him_nowhere(bool hasRoom, bool isStrong, bool isSpare)
    {
        // The three cases differ in one thing each: an unlocked second lane has room for anyone,
        // and level 199 makes the hero strong enough to be called. Only if both are missing may
        // the page say that he is spare.
        string[] party = ["Bram", "Ossus", "Odile", "Seren"];
        foreach (string id in party) GameScene.Own(id, 50, 5);
        GameScene.Send("Lane0", "WhisperMeadow", 0, party);
        Stage("WhisperMeadow").SetLevelCleared(59, false);
        Slot("Lane1").SetIsUnlocked(hasRoom);
        Screens.OpenCharacterDetailPopup(GameScene.Own("Hob", isStrong ? 199 : 0), null);
        Run(0.5);
        Assert.Equal(isSpare ? Localization.Get("Heroes.Spare") : null, World.Find("Window/Later")?.Get<Label>()!.Text);
    }

    /// <summary>
    /// No training is recommended, because the lane would gain too little. The page must not say that no lane needs the hero, because "Best
    /// party" would call her.
    /// </summary>
    [Fact]
    public void Whom_best_party_would_call_reads_what_that_brings_though_it_is_little()
    {
        foreach (var type in new[] { UILockType.LimitLevelUp, UILockType.GradeLevelUp }) ProjectManager.I.UI.SetUnlock(type, true);
        string[] party = ["Bram", "Ossus", "Odile", "Seren"];
        foreach (string id in party) GameScene.Own(id, 99, 5).SetLevel(99);
        GameScene.Own("Bram").SetGrade(5);
        var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, party);
        var hero = GameScene.Own("Selka", 0, 5);
        var gold = Hold("Gold", 0);
        Hold("DarkElfSigil", 100_000);
        // Raises the hero until she helps, but not much.
        for (int level = 1; HeroProspects.FindHelp(hero) == null && level < 99; level++)
        {
            hero.SetLevel(level);
            gold.SetAmount(0);
            Run(4);
        }
        var help = HeroProspects.FindHelp(hero)!;
        Screens.OpenCharacterDetailPopup(hero, null);
        Run(0.5);
        Assert.Contains($"{help.LaneScoreAfter:N0}", World.Find("Window/Later")!.Get<Label>()!.Text, StringComparison.Ordinal);
        // The promise on the page and the best party have to agree: the lane calls this hero, and
        // the party after the change reaches exactly the score that the label named.
        var change = new LaneFill(lane).FindChange();
        Assert.Contains(hero.Id, change.Comers);
        Assert.Equal(help.LaneScoreAfter, PartyWorth.ScoreAt(LaneProgress.Of(lane)!.Ahead, change.After.FindCharacters()));
    }

    [Fact]
    public void Sigils_that_lack_are_found_at_the_highest_level_won_that_pays_them_or_the_next_that_can_be_won()
    {
        var odile = GameScene.Own("Odile", 0, 5);
        Assert.Equal(Localization.Get("Currency.HumanSigil.Hint.Gather"), Told());
        var hall = GameStageFactory.Instance.Instances["HallStage"];
        Win(9);
        // Stage levels are stored from zero as well: the text says 6, and the button leads to
        // StageLevel 5.
        Assert.Equal(Localization.Get("Upgrade.From.HallStage", 6), Told());
        Tap("Limit/Body/Next/Costs/From/Way/Go");
        Assert.Equal((SectorType.Hall, 5), (Shown<UISectorDisplay>().SectorType, Shown<UISectorDisplay>().GameStageLevel.StageLevel));
        foreach (string id in new[] { "Seren", "Lirael", "Ossus", "Brannoch" }) GameScene.Own(id, 100, 3);
        Win(9);
        // With four strong heroes, the level with index 10 can be won too. It is the next one
        // after the won level 9, pays the same sigils as index 5 and is shown as 11. Before, the
        // lone hero was sent to the lower level because this one was out of reach.
        Assert.Equal(Localization.Get("Upgrade.From.HallStage", 11), Told());

        // Makes the given level the highest one won and the following one the highest open. The
        // four seconds let the advice about what can be won catch up.
        void Win(int level)
        {
            hall.SetLevelLock(level + 1);
            hall.SetLevelCleared(level, false);
            hall.SetLevelMax(level + 1, false);
            Run(4);
        }

        // Opens the page anew for each answer, so the words are those of the present state and not
        // of an earlier one.
        string Told()
        {
            Screens.OpenCharacterUpgradeDisplay(CharacterUpgradeType.LimitLevel, odile);
            Run(0.5);
            return Named("Limit/Body/Next/Costs/From/Way/Words").Get<Label>()!.Text;
        }
    }

    [Fact]
    public void A_higher_limit_says_after_which_level_it_counts()
    {
        var odile = GameScene.Own("Odile");
        int most = CharacterLevelUpTools.LevelMost(odile);
        // Below the limit, a higher one brings nothing yet, so the text names the level from which
        // it counts. At the limit it helps at once, and the level must not be mentioned. The level
        // is part of the compared pair so that a failure says which case it was.
        foreach (int level in new[] { most - 20, most })
        {
            odile.SetLevel(level);
            Screens.OpenCharacterUpgradeDisplay(CharacterUpgradeType.LimitLevel, odile);
            Run(0.5);
            Assert.Equal((level, level < most), (level, Named("Limit/Body/Next/Words/Score").Get<Label>()!.Text.Contains($"Lv {most + 1}", StringComparison.Ordinal)));
        }
    }

    [Fact]
    public void Each_price_of_a_grade_that_lacks_says_where_it_comes_from_within_the_paper()
    {
        foreach (var definition in CharacterFactory.Instance.Definitions.Values.Where(static d => d.isPlayer && d.Id != "Bram"))
        {
            var hero = GameScene.Own(definition.Id, 0, 5);
            Hold($"{hero.Id}Soul", 114);
            // One essence short of the price of 1,600. The hint about its source has to be there
            // now and to go as soon as the last one is added below.
            Hold("Essence", 1599);
            Screens.OpenCharacterUpgradeDisplay(CharacterUpgradeType.GradeLevel, hero);
            Run(0.1);
            // The right edge of the button serves as the edge of the paper. Both hints have to end
            // before it for every hero, as the names in them differ in length.
            float end = ((RectShape)Named("Grade/Body/Next/Raise").Transform).WorldRect.Right;
            foreach (string source in new[] { "Echoes", "Essence" })
                Assert.True(((RectShape)Named($"Grade/Body/Next/Costs/From/{source}").Transform).WorldRect.Right <= end, $"{hero.Id}: {source}");
            Hold("Essence", 1600);
            Run(0.1);
            Assert.Null(World.Find("Grade/Body/Next/Costs/From/Essence"));
        }
    }

    [Fact]
    public void Each_upgrade_says_beforehand_what_it_brings_and_a_skill_what_it_does()
    {
        var odile = GameScene.Own("Odile", 0, 3);
        foreach (var price in CurrencyFactory.Instance.Instances.Values) price.SetAmount(100_000);
        Screens.OpenCharacterUpgradeDisplay(CharacterUpgradeType.SkillLevel, odile);
        Run(0.5);
        Tap("Skills/First/Icon");
        World.Find<UICharacterSkillPopup>()!.OnExitClick();
        Run(1);
        // The panel with the skill's description was opened and closed before, and raising a skill
        // must not bring it back.
        Check("Skills/Second/Next/Gain", static () => Tap("Skills/Second/Next/Raise"));
        Assert.Null(World.Find<UICharacterSkillPopup>());

        Tap("LimitTab");
        // At the highest level, a new limit is of use immediately. Its promised gain includes the
        // levels it opens, which is why the action below also raises the hero to the new highest
        // level before the scores are compared.
        odile.SetLevel(CharacterLevelUpTools.LevelMost(odile));
        Check("Limit/Body/Next/Words/Score", () =>
        {
            Tap("Limit/Body/Next/Raise");
            odile.SetLevel(CharacterLevelUpTools.LevelMost(odile));
        });
        Tap("GradeTab");
        Check("Grade/Body/Next/Words/Score", static () => Tap("Grade/Body/Next/Raise"));

        // Reads score and promise first, since raising changes both. The label must end with
        // exactly the difference in battle score that the raise has made.
        void Check(string name, Action raise)
        {
            Run(0.3);
            var (before, told) = (odile.BattleScore, Named(name).Get<Label>()!.Text);
            raise();
            Assert.True(odile.BattleScore > before);
            Assert.EndsWith(Localization.Get("Heroes.LevelGain", $"{odile.BattleScore - before:N0}"), told);
        }
    }

    [Fact]
    public void Arrows_go_as_soon_as_the_books_are_spent()
    {
        foreach (string id in new[] { "Bram", "Odile", "Ossus" }) GameScene.Own(id, 0, 3);
        // These books pay for one step of one hero, but two of the three heroes need them. Once
        // they are spent, the arrows of both must go, while the hero with other books keeps his.
        Hold("PaladinBook", CharacterSkillLevelUpTools.GetSkillLevelUpCostBySkillLevel(GameScene.Own("Odile"), 0));
        Hold("FighterBook", 1000);
        Screens.OpenCharacterUpgradeDisplay(CharacterUpgradeType.SkillLevel, GameScene.Own("Odile"));
        Run(0.5);
        Assert.Equal(["Bram", "Odile", "Ossus"], Marked());
        World.FindAll<UICharacterUpgradeDisplaySkillPanel>()[0].Invoke(0);
        Run(0.1);
        Assert.Equal(["Bram"], Marked());

        // Sorted by id, because the order of the cells is of no interest here and may change with
        // the list.
        static string[] Marked() => [.. World.FindAll<UICharacterUpgradeDisplayGroupItem>().Where(static c => c.Owner.Find("Marks/Due/CanSkill/Arrow") is { IsActive: true })
            .Select(static c => c.contextHolder.Context!.ID).Order(StringComparer.Ordinal)];
    }

    [Fact]
    public void An_element_that_the_grade_holds_back_asks_for_no_shards()
    {
        var odile = GameScene.Own("Odile");
        Screens.OpenCharacterUpgradeDisplay(CharacterUpgradeType.ElementLevel, odile);
        Run(0.5);
        // The highest element level depends on the hero's grade. Below it, a price is shown; once
        // it is reached, more shards would be of no use, so the price has to disappear from the
        // open page.
        int most = CharacterElementLevelUpTools.ElementLevelMost(odile);
        Assert.Equal(Localization.Get("Upgrade.ElementMost", most), Named("Element/Body/Words/Level/Most").Get<Label>()!.Text);
        Assert.NotNull(World.Find("Element/Body/Costs/Price"));
        odile.SetElementLevel(most);
        Run(0.5);
        Assert.Null(World.Find("Element/Body/Costs/Price"));
    }

    [Fact]
    public void The_button_for_all_goes_out_when_nothing_is_left_to_raise()
    {
        var odile = GameScene.Own("Odile");
        Screens.OpenCharacterUpgradeDisplay(CharacterUpgradeType.SkillLevel);
        Run(0.5);
        var display = Shown<UICharacterUpgradeDisplay>();
        Assert.False(display.invokeAllEnabledRect!.ActiveSelf);
        Assert.True(CharacterSkillLevelUpTools.GetSkillLevelUpCurrency(odile, out var currency));
        // Enough for one step, so that a single use of the button leaves nothing to raise and its
        // state has to change twice within the test.
        currency.SetAmount(CharacterSkillLevelUpTools.GetSkillLevelUpCostBySkillLevel(odile, 0));
        Run();
        Assert.True(display.invokeAllEnabledRect.ActiveSelf);
        display.Panel!.InvokeAll([odile]);
        Run();
        // The two looks of the button are separate objects, so both are checked: exactly one of
        // them may be visible.
        Assert.Equal((false, true), (display.invokeAllEnabledRect.ActiveSelf, display.invokeAllDisabledRect!.ActiveSelf));
    }

    [Fact]
    public void Whoever_would_lose_gold_of_a_refund_is_asked_first()
    {
        Slot("Lane0").ResetCharacters();
        // One below the most gold that can be held. The refund of three levels brings more than
        // fits, so the amount ends at the maximum and the rest is lost, which is why the player is
        // asked. The lane is emptied first, since its earnings could fill the gap of one.
        var (bram, gold) = (GameScene.Own("Bram"), Hold("Gold", Currency.AmountMax - 1));
        bram.SetLevel(3);
        Assert.True(CharacterLevelUpTools.GetLevelRefundCurrency(bram, out var fee));
        fee.SetAmount(1000);
        ((Action)DataHub.CharacterContexts[bram]!["Refund"]!)();
        // Until the question is answered, the level must not change. Only the confirmation takes
        // the hero to 0 and pays out the gold.
        Assert.Equal(3, bram.Level);
        Run(0.5);
        Tap("Answers/Confirm");
        Assert.Equal((0, Currency.AmountMax), (bram.Level, gold.Amount));
    }
}

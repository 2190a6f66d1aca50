/*
 * Checks which hero the level-up button raises, what it spends, and when trials begin by
 * themselves. The constructor starts the game, and the tests then set gold, levels and lanes
 * through Hold and GameScene. The level-up tests compare the price and levels from GetRise with
 * what a click or a held press really changes. The trial tests move the clock with Run and
 * Restart, and each Restart is followed by Play before the automation is read again.
 */
using Scenes.Game;

namespace Tests.Quests;

public sealed class AutomationTests : QuestTest
{
    /// <summary>
    /// xUnit builds a new instance for each test case, so no test goes on with the session of
    /// another.
    /// </summary>
    public AutomationTests() => Play();

    /// <summary>
    /// Looked up on each use, so that after a Restart the tests read the module of the current
    /// manager.
    /// </summary>
    private static StellanManager.AutomationModule Automation => StellanManager.I.Automation;

    [Fact]
    public void The_button_raises_whoever_is_weakest_in_the_lanes()
    {
        Hold("Gold", 1_000_000);
        var slot = GameSlotFactory.Instance.Instances["Lane0"];
        slot.SetCharacter(1, GameScene.Own("Wren", 3));
        slot.SetCharacter(2, GameScene.Own("Pip", 8));
        // Aldous is owned but put in no lane, so his level has to stay 0 although Wren and Pip are
        // above it.
        GameScene.Own("Aldous");
        var (bram, wren, pip) = (GameScene.Own("Bram"), GameScene.Own("Wren"), GameScene.Own("Pip"));
        (int price, int levels) = StellanManager.AutomationModule.GetRise(Automation.NextToRise);
        Automation.OnLevelUpClick();
        Assert.Equal((levels, 3, 8, 0, 1_000_000 - price), (bram.Level, wren.Level, pip.Level, GameScene.Own("Aldous").Level, CurrencyFactory.Instance.Instances["Gold"].Amount));
        // Without this, Wren with level 3 would be next. Once she is out, the click takes Pip from
        // 8 to 18, because Bram already stands at 10.
        slot.SetCharacter(1, null);
        Automation.OnLevelUpClick();
        Assert.Equal((10, 3, 18), (bram.Level, wren.Level, pip.Level));

        Automation.OnLevelUpPress(true);
        Run(0.75);
        Automation.OnLevelUpPress(false);
        Run(0.5);
        // 28 is the sum of 10 and 18 from before the press, and 30 stands for three rises of ten
        // levels. The sum leaves open which of the two heroes got them. The half second after the
        // release must add nothing.
        Assert.Equal(28 + 30, bram.Level + pip.Level);
    }

    /// <summary>Within seconds, a player could otherwise spend the gold that would have healed a hero in a fight.</summary>
    [Fact]
    public void Who_holds_the_button_has_time_to_keep_half_of_the_gold()
    {
        GameScene.Own("Bram", 30);
        var gold = CurrencyFactory.Instance.Instances["Gold"];
        Hold("Gold", 20_000);
        int before = gold.Amount;
        Automation.OnLevelUpPress(true);
        Until(() => gold.Amount <= before / 2);
        // The button is still held here. From 20,000 gold the wait ends at 10,000 or a little
        // less, and these two seconds may not bring it below 7,000, which is the time the player
        // has to let go.
        Run(2);
        int left = gold.Amount;
        Automation.OnLevelUpPress(false);
        // The click that comes with the release of a held button must not buy another rise.
        Automation.OnLevelUpClick();
        Assert.Equal(left, gold.Amount);
        Assert.InRange(left, before * 0.35, before * 0.5);
        Automation.OnLevelUpPress(true);
        Run(20);
        // The pause at half only delays the spending: if 8,000 was left, twenty seconds of a new
        // press must bring it to 2,000 or less.
        Assert.InRange(gold.Amount, 0, left / 4);
    }

    [Fact]
    public void One_click_takes_a_tenth_of_the_gold_or_a_single_level()
    {
        var hero = GameScene.Own("Bram", 40);
        Hold("Gold", Currency.AmountMax);
        int ten = CharacterLevelUpTools.GetLevelUpCostAsMuch(hero, 10, out _), one = CharacterLevelUpTools.GetLevelUpCost(hero);
        // Each case gives the gold and the fewest and most levels allowed. With ten times the
        // price of ten levels, a tenth pays for about ten; with four times that price, for about
        // four. With just the price of one level, a tenth falls short, yet one level is offered.
        // With one gold less there is none.
        foreach (var (gold, least, most) in ((int, int, int)[])[(ten * 10, 9, 10), (ten * 4, 2, 6), (ten, 1, 3), (one, 1, 1), (one - 1, 0, 0)])
        {
            Hold("Gold", gold);
            (int price, int levels) = StellanManager.AutomationModule.GetRise(hero);
            Assert.InRange(levels, least, most);
            // A single level may cost more than a tenth of the gold, so the limit is checked only
            // from two levels on.
            Assert.True(levels <= 1 || price <= gold / 10, $"{price} of {gold}");
        }
    }

    /// <summary>The gold or the hero's limit may allow fewer than ten levels.</summary>
    [Theory]
    [InlineData(1_000, 0)]
    [InlineData(1_000_000, 4)]
    public void The_button_says_before_what_it_takes_and_brings(int gold, int levelsLeft)
    {
        var hero = GameScene.Own("Bram");
        // With 0, the hero starts at level 20, and the 1,000 gold has to keep the rise below ten.
        // With 4, he starts four levels below his limit, which a million gold must not carry him
        // past.
        hero.SetLevel(levelsLeft > 0 ? CharacterLevelUpTools.LevelMost(hero) - levelsLeft : 20);
        Hold("Gold", gold);
        (int price, int levels) = StellanManager.AutomationModule.GetRise(Automation.NextToRise);
        int before = hero.Level;
        Assert.InRange(levels, 1, 9);
        Automation.OnLevelUpClick();
        Assert.Equal((levels, gold - price), (hero.Level - before, CurrencyFactory.Instance.Instances["Gold"].Amount));
    }

    /// <summary>A level costs the same for both heroes.</summary>
    [Fact]
    public void Of_equals_in_a_lane_the_one_rises_who_makes_it_stronger()
    {
        Hold("Gold", 1_000);
        // Both orders are tried, so that the choice can't come from the place in the lane.
        foreach (string first in new[] { "Wren", "Ossus" })
        {
            string second = first == "Wren" ? "Ossus" : "Wren";
            foreach (string id in new[] { first, second }) GameScene.Own(id).SetLevel(5);
            var lane = GameScene.Send("Lane0", "WhisperMeadow", 0, first, second);
            var progress = LaneProgress.Of(lane)!;
            var best = lane.GetCharacters().OfType<Character>().MaxBy(h => progress.GetRise(h))!;
            // The second value guards the test itself: if both heroes brought the lane the same
            // rise, MaxBy would return the first, and the match would prove nothing.
            Assert.Equal((best, true), (Automation.NextToRise, progress.GetRise(best) > lane.GetCharacters().OfType<Character>().Min(h => progress.GetRise(h))));
        }
    }

    [Fact]
    public void The_weakest_rises_first_and_of_equals_whoever_still_has_levels_to_win()
    {
        Hold("Gold", 1_000_000);
        var bram = GameScene.Own("Bram");
        var land = GameStageFactory.Instance.Instances["GlimmerHollow"].Definition;
        var done = GameScene.Send("Lane1", land.Id, land.LevelLimit, "Wren");
        // The land's last level has to be cleared for LaneProgress to report the land as done,
        // which leaves Wren's lane nothing to win.
        land.GetLevel(land.LevelLimit).GetStage()!.SetLevelCleared(land.LevelLimit, true);
        done.SetStageLevel(land.GetLevel(land.LevelLimit));
        Assert.True(LaneProgress.Of(done)!.IsLandDone);
        // Both heroes start equal, and Bram goes first. His ten levels then make Wren the weakest,
        // so the second click goes to her even though her land is done.
        foreach (string next in new[] { "Bram", "Wren" })
        {
            Assert.Equal(next, Automation.NextToRise!.Id);
            Automation.OnLevelUpClick();
        }
        Assert.Equal((10, 10), (bram.Level, GameScene.Own("Wren").Level));
    }

    [Fact]
    public void What_opens_for_bosses_is_announced_when_the_player_has_seen_whom_he_has_called()
    {
        Hold("SummonTicket", 10);
        Screens.OpenShrineWindow(0);
        Run(1);
        Tap("Heroes/Buttons/Ten");
        UntilOpen<UISummonDisplay>();
        StellanManager.I.Quest["UnlockAutoTrials"].Core.Achieve();
        StellanManager.I.Quest["UnlockAutoTrials"].Complete();
        Run(5);
        Assert.Empty(World.FindAll<UIMessageOverlayItem>());
        // Escapes from whatever lies on top, up to twenty times and half a second apart, until the
        // shrine window is reached. The message held back so far has to appear then.
        for (int i = 0; i < 20 && ProjectManager.I.UI.TargetEscape is not UIShrineWindow; i++, Run(0.5)) ProjectManager.I.UI.TargetEscape!.Escape();
        Until(static () => World.Find<UIMessageOverlayItem>()?.message!.Text == Localization.Get("Strip.AutoTrials"));
    }

    [Fact]
    public void Trials_begin_by_themselves_for_four_hours_a_day()
    {
        // Triggered before trials are unlocked, the advert brings no automation yet, but its
        // effect is kept and shows once AccountLevel is raised to 9.
        Automation.Advertisement.Trigger();
        Assert.False(Automation.IsTrialAutomated);
        Hold("AccountLevel", 9);
        Assert.Equal((true, true, false), (Automation.IsTrialUnlocked, Automation.IsTrialAutomated, Automation.IsTrialAdvertisementAvailable));

        var slot = GameSlotFactory.Instance.Instances["Lane0"];
        slot.SetCharacter(1, GameScene.Own("Lirael", 60, 3));
        slot.SetCharacter(2, GameScene.Own("Seren", 60, 3));
        Run(600);
        var stage = GameStageFactory.Instance.Instances["WhisperMeadow"];
        Assert.InRange(stage.LevelCleared, 7, 59);
        // Each level's first reward came once, as if it had been won by hand.
        foreach (string id in new[] { "HumanSigil", "Essence" })
        {
            // Levels count from 0, so with LevelCleared at 7 the rewards of eight levels are
            // summed. The check for more than 0 keeps two empty sums from passing as equal.
            int firsts = Enumerable.Range(0, stage.LevelCleared + 1)
                .SelectMany(i => stage.Definition.GetLevel(i).GetVictoryOnFirstRewards(false) ?? [])
                .Where(r => r.Currency.Id == id).Sum(static r => r.ValueBase);
            Assert.Equal((true, firsts), (firsts > 0, CurrencyFactory.Instance.Instances[id].Amount));
        }
        Automation.OnTrialClick();
        Assert.False(Automation.IsTrialAutomated);
        Automation.OnTrialClick();
        // Four hours are 240 minutes: at 239 the trials still run, and the 120 seconds that follow
        // carry the session past the end.
        Restart(FirstDay.AddMinutes(239));
        Play();
        Assert.Equal((true, true), (Automation.IsTrialActive, Automation.IsTrialAutomated));
        Run(120);
        Assert.Equal((false, false), (Automation.IsTrialActive, Automation.IsTrialAutomated));
        Restart(FirstDay.AddDays(1));
        Play();
        Assert.Equal((false, true), (Automation.IsTrialActive, Automation.HasTrialAlert));

        // Ownership replaces the daily time, so on another day the trials are active without an
        // advert and there is nothing to alert about.
        Automation.IsTrialOwned = true;
        Automation.OnTrialClick();
        Restart(FirstDay.AddDays(2));
        Play();
        Assert.Equal((true, true, false), (Automation.IsTrialActive, Automation.IsTrialAutomated, Automation.HasTrialAlert));
    }

    [Fact]
    public void A_trial_that_was_lost_once_waits_for_the_player()
    {
        Automation.Advertisement.Trigger();
        Hold("AccountLevel", 9);
        var (slot, stage) = (GameSlotFactory.Instance.Instances["Lane0"], GameStageFactory.Instance.Instances["WhisperMeadow"]);
        slot.SetCharacter(1, GameScene.Own("Lirael", 60, 3));
        stage.SetLevelLock(20);
        slot.SetStageLevel(stage.Definition.GetLevel(4));
        var lane = LaneProgress.Of(slot)!;
        Assert.False(lane.IsWaiting);
        // Only the stage changes here. The LaneProgress fetched earlier has to notice it without
        // being fetched again.
        stage.SetLevelMax(5, false);
        Assert.True(lane.IsWaiting);
    }
}

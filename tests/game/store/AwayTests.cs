/*
 * Checks the pay for time away: how many minutes count, that they are paid once, and what the
 * greeting popup says. The tests let time pass by `Restart`, by `Kill`, by a planted server time
 * or by long runs, then read the popup's minutes, `UnpaidMinutes` and the gold. The minutes stay
 * unpaid from the moment they are counted until the popup pays them, shortly after it opens, so
 * the order of waiting, running and reading matters. Ranges allow for the seconds that the start
 * takes and for gold that the lanes win meanwhile.
 */
using Scenes.Game;
using Services;

namespace Tests.Store;

public sealed class AwayTests : StoreTest
{
    /// <summary>
    /// Looked up again on each use, because a restart brings new managers.
    /// </summary>
    private static ProjectManager.OfflineRewardModule Module => ProjectManager.I.OfflineReward;

    [Fact]
    public void A_night_is_paid_once_and_twice_for_an_advert()
    {
        Begin();
        // A minute and a half is too short for a greeting.
        Restart(FirstDay.AddMinutes(1.5));
        Play();
        Run(1);
        Assert.Null(World.Find<UIOfflineRewardPopup>());
        // Starting from zero, the gold read later is the pay plus a little from the lanes.
        Hold("Gold", 0);

        Restart(FirstDay.AddMinutes(92.5));
        Play();
        var popup = Popup<UIOfflineRewardPopup>();
        // The starts lie 91 minutes apart, and the time played after the first one is taken off,
        // so 90 or 91 remain.
        int minutes = popup.Registry.Minutes, pay = Earnings(minutes);
        Assert.Equal((true, true), (minutes is 90 or 91, pay > 0));
        Assert.Contains($"for 1 h {minutes - 60} min", TextOf<UIOfflineRewardPopup>());
        Run(1);
        // The upper limit leaves room for the lanes' winnings, but not for a second payment.
        Assert.InRange(Amount("Gold"), pay, pay + pay / 2);
        // Called twice to show that one advert doubles the pay once: the gold has to stay below
        // three times the pay.
        popup.PlayAdvertisement();
        popup.PlayAdvertisement();
        Run(12);
        Assert.InRange(Amount("Gold"), 2 * pay, 3 * pay - 1);
        // One list names both payments.
        Assert.Equal(2 * pay, Assert.Single(World.FindAll<UIGrantOverlay>()).Registry.data.OfType<CurrencyWrapper>().Single(static r => r.Definition.Id == "Gold").amount);
        Assert.Equal((0, null), (Module.UnpaidMinutes, World.Find<UIOfflineRewardPopup>()));
        Restart(FirstDay.AddMinutes(93.9));
        Play();
        Run(1);
        Assert.Null(World.Find<UIOfflineRewardPopup>());
    }

    [Fact]
    public void A_developer_can_try_a_day_away()
    {
        Begin();
        // Moves the saved time back; the popup appears after `Refresh` has compared it with the
        // present.
        SettingHub.I.OfflineReward.RollbackTimestamp();
        SettingHub.I.OfflineReward.Refresh();
        Until(static () => World.Find<UIOfflineRewardPopup>() != null);
        Assert.Equal(SettingHub.I.OfflineReward.minutesMax, Popup<UIOfflineRewardPopup>().Registry.Minutes);
        Popup<UIOfflineRewardPopup>().Dispose();
        Until(static () => World.Find<UIOfflineRewardPopup>() == null);
        SettingHub.I.OfflineReward.OpenTestAmountPopup();
        Until(static () => World.Find<UIOfflineRewardPopup>() != null);
        Assert.Equal(SettingHub.I.OfflineReward.testAmount, Popup<UIOfflineRewardPopup>().Registry.Minutes);

        // Other features save their values in the same storage.
        Module.Storage.SetInt("Other", 7);
        // Removes the module's own values and leaves the neighbour's 7 in place.
        SettingHub.I.OfflineReward.ResetSaves();
        Assert.Equal((false, 7), (Module.IsInitialized, Module.Storage.GetInt("Other", 0)));
    }

    [Fact]
    public void Whoever_left_in_the_middle_of_a_trial_sees_its_end_before_the_pay()
    {
        Begin();
        Stage("GuardianStage").SetIsUnlocked(true);
        Screens.OpenTrialDetailDisplay("GuardianStage", 0);
        Run(0.5);
        UITrialDetailDisplay.I!.AutoFill();
        UITrialDetailDisplay.I.Challenge();
        Run(2);
        // Buffered rather than opened, so the greeting has to wait for its turn behind the running
        // trial.
        Screens.BufferOfflineRewardPopup(300);
        Touch();
        // Ends the trial at once by a defeat. The result comes first, and closing it lets the
        // greeting through.
        Slot("TrialLane").Manager!.SetDefeat();
        Until(static () => World.Find<UITrialResultPopup>() is { IsActive: true });
        Assert.Null(World.Find<UIOfflineRewardPopup>());
        Popup<UITrialResultPopup>().OnExitClick();
        Until(static () => World.Find<UIOfflineRewardPopup>() != null);
    }

    [Fact]
    public void Whoever_comes_back_reads_which_lane_gets_no_further_and_why()
    {
        Begin();
        var land = Stage("WhisperMeadow");
        land.SetLevelCleared(20, false);
        var next = land.Definition.GetLevel(21);
        // Levels count from 0 but are shown from 1, so level 21 is told as 22. The text sets the
        // lane's score against the recommended one.
        Assert.Equal(Localization.Get("Away.TooWeak", 22, $"{PartyWorth.ScoreAt(next, Slot("Lane0").GetCharacters()):N0}", $"{next.RecommendedBattleScore:N0}"), Read());
        // At this level the party is strong enough, and the advice disappears.
        CharacterFactory.Instance.Instances["Bram"].SetLevel(140);
        Assert.Null(Read());
        // Searches levels 21 to 40 for the first boss, then puts the lane on the cleared level
        // just before it, where strength is no longer what holds it back.
        var boss = Enumerable.Range(21, 20).Select(land.Definition.GetLevel).First(static l => l.BossVariantCount > 0);
        land.SetLevelCleared(boss.StageLevel - 1, false);
        Slot("Lane0").SetStageLevel(land.Definition.GetLevel(boss.StageLevel - 1));
        Assert.Equal(Localization.Get("Away.Waits", boss.StageLevel + 1), Read());
        // With Bram back at level 0 and Odile owned, the advice turns from waiting to the choice
        // of the party.
        CharacterFactory.Instance.Instances["Bram"].SetLevel(0);
        GameScene.Own("Odile", 20);
        Assert.Equal(Localization.Get("Tours.Advice.Party", boss.StageLevel + 1), Read());
        // The lane's card at home says the same.
        Assert.True(DataHub.GameSlotContexts["Lane0"]!.TryGetValue("NeedsParty", out object? entry) && entry is IProperty { Value: true });

        static string? Read()
        {
            // Opens a greeting, reads the first lane's advice and closes it again, so that the
            // next call finds a single popup. Returns null when no advice is shown.
            Screens.OpenOfflineRewardPopup(60);
            Run(0.5);
            string? need = World.Find("Lanes/One/Words/Need")?.Get<Label>()!.Text;
            Popup<UIOfflineRewardPopup>().OnExitClick();
            Run(1);
            return need;
        }
    }

    [Fact]
    public void The_other_lanes_are_paid_when_an_update_has_taken_a_land_away()
    {
        Begin();
        Slot("Lane1").SetIsUnlocked(true);
        // Saves a land that the game doesn't know, as if it had been removed. After the restart
        // that lane logs an error, while the first lane still has to earn.
        Slot("Lane1").SetStageLevel("SunkenLand", 3);
        Restart(FirstDay.AddMinutes(100));
        Play();
        Assert.True(Earnings(Popup<UIOfflineRewardPopup>().Registry.Minutes) > 0);
        Assert.All(TakeErrors(), static e => Assert.Contains("stage not found", e.Message));
    }

    [Fact]
    public void After_days_away_come_the_gifts_and_then_an_offer()
    {
        Begin();
        GameStageFactory.Instance.Instances["WhisperMeadow"].SetLevelCleared(45, false);
        // Turns on the popups that open by themselves, so that they compete with the greeting for
        // their order.
        ProjectManager.I.Stamp.AutoPopup = true;
        ProjectManager.I.ServerNotices.SetAutoPopup(true);
        ProjectManager.I.ServerEvents.SetAutoPopup(true);
        Restart(FirstDay.AddDays(4));
        Play();
        var seen = new List<Type>();
        // The rewards fly to the purse before the next popup opens.
        for (Run(2); ProjectManager.I.UI.TargetEscape is { Type: not CanvasType.Window } top; Run(2))
        {
            // Notes a type when it first appears, since a popup can still be on top in the next
            // round. The list thus keeps the order of first appearance.
            if (!seen.Contains(top.GetType())) seen.Add(top.GetType());
            top.Escape();
        }
        Assert.Equal([typeof(UIOfflineRewardPopup), typeof(UIGrantOverlay), typeof(UIStampPopup), typeof(UIPopupDetailPopup)], seen);
    }

    [Theory]
    [InlineData(30, 30.1, 720, 720)]
    [InlineData(3, 5, 180, 300)]
    public void Whoever_closes_the_game_before_the_pay_finds_it_again(double hours, double laterHours, int minutes, int laterMinutes)
    {
        // An absence of 30 hours is cut to 720 minutes, and 6 minutes more don't raise it. With 3
        // hours, the 180 unpaid minutes and the next 120 add up to 300.
        Begin();
        Restart(FirstDay.AddHours(hours));
        Until(static () => App.HasSingleton && App.Instance.IsReady && World.Find("Touch") != null);
        Tap("Touch");
        Until(static () => World.Find<UIOfflineRewardPopup>() != null);
        // Read as soon as the popup exists and before it pays. The restart that follows has to
        // carry these minutes over.
        Assert.InRange(Module.UnpaidMinutes, minutes - 2, minutes);
        Restart(FirstDay.AddHours(laterHours));
        Play();
        Assert.InRange(Popup<UIOfflineRewardPopup>().Registry.Minutes, laterMinutes - 4, laterMinutes);
        Run(1);
        Assert.Equal(0, Module.UnpaidMinutes);
    }

    [Fact]
    public void Whoever_is_killed_before_or_after_the_pay_gets_it_once()
    {
        Begin();
        Restart(FirstDay.AddHours(3));
        Until(static () => App.HasSingleton && App.Instance.IsReady && World.Find("Touch") != null);
        Tap("Touch");
        Until(static () => World.Find<UIOfflineRewardPopup>() != null);
        // Must be read before the next two seconds, in which the pay is given and the number falls
        // to 0.
        int minutes = Module.UnpaidMinutes;
        Run(2);
        int gold = Amount("Gold");
        // Starts again at the same time, so a greeting now could come only from minutes that were
        // paid but not saved as paid.
        Kill(FirstDay.AddHours(3));
        Play();
        Run(2);
        Assert.Equal((0, null), (Module.UnpaidMinutes, World.Find<UIOfflineRewardPopup>()));
        // What the lanes won in the last seconds is lost when the game is killed.
        Assert.InRange(Amount("Gold"), gold - 20, gold + 500);
        Assert.InRange(minutes, 178, 181);
    }

    [Theory]
    [InlineData(-0.5)]
    [InlineData(-5)]
    [InlineData(-24 * 300)]
    public void What_was_played_while_the_clock_was_behind_is_no_time_away(double hoursBehind)
    {
        // About 35 minutes are played on the right clock, then 30 on one that is behind, and then
        // the clock is right again at 66.5. The real gaps are about a minute and a half in all,
        // too short for pay, although the clock jumps by up to 300 days.
        Begin();
        Run(60 * 35, frame: 1);
        Restart(FirstDay.AddMinutes(36).AddHours(hoursBehind));
        Play();
        Run(60 * 30, frame: 1);
        Restart(FirstDay.AddMinutes(66.5));
        Play();
        Run(1);
        Assert.Equal((0, null), (Module.UnpaidMinutes, World.Find<UIOfflineRewardPopup>()));

        // Two hours later a real absence is paid in full, so the wrong clock has left nothing
        // behind.
        Restart(FirstDay.AddMinutes(186.5));
        Play();
        Assert.InRange(Popup<UIOfflineRewardPopup>().Registry.Minutes, 118, 121);
    }

    [Fact]
    public void Whoever_comes_back_to_a_clock_that_is_behind_is_paid_when_it_is_put_right()
    {
        Begin();
        // The clock now shows an hour before the first start, which must not count as time away.
        Restart(FirstDay.AddHours(-1));
        Play();
        Run(70);
        Assert.Null(World.Find<UIOfflineRewardPopup>());
        // The reward also has to appear the next time during the same session.
        foreach (int hours in (int[])[8, 16])
        {
            // The refresh below picks up this answer as the new time. The first step pays the 8
            // hours since the first day, not 9 from the wrong clock, and the second pays the 8
            // hours from there to 16.
            Faults.AnswerNext(nameof(IBackendServer.GetServerTime), new { utcTime = FirstDay.AddHours(hours) });
            ProjectManager.I.ServerTime.Refresh();
            Touch();
            Assert.InRange(Popup<UIOfflineRewardPopup>().Registry.Minutes, 477, 480);
            Run(70);
            Assert.Equal(0, Module.UnpaidMinutes);
            Clear();
        }
    }

    /// <summary>The greeting waits until the player touches the game, and then until it is closed. Meanwhile, the computer can sleep again.</summary>
    [Theory]
    [InlineData(false, 480)]
    [InlineData(true, 360)]
    public void Whoever_leaves_again_before_closing_the_greeting_is_paid_for_both_absences(bool isGreeted, int minutes)
    {
        Begin();
        Run(130, frame: 0.25);
        Sleep(2);
        // Without a touch, the greeting hasn't opened and gathers both absences: 8 hours, or 480
        // minutes. With it, the first 2 hours are already on show, and the next greeting has the
        // other 6 hours, or 360 minutes.
        if (isGreeted) Touch();
        Sleep(8);
        World.Find<UIOfflineRewardPopup>()?.OnExitClick();
        Until(static () => World.Find<UIOfflineRewardPopup>() == null);
        CloseRewards();
        Touch(5);
        Assert.InRange(Popup<UIOfflineRewardPopup>().Registry.Minutes, minutes - 10, minutes);
        Run(1);
        Assert.Equal(0, Module.UnpaidMinutes);

        // The hours count from the first day, not from the last sleep, so `Sleep(8)` after
        // `Sleep(2)` adds 6.
        void Sleep(int hoursUntilThen)
        {
            Faults.AnswerNext(nameof(IBackendServer.GetServerTime), new { utcTime = FirstDay.AddHours(hoursUntilThen) });
            ProjectManager.I.ServerTime.Refresh();
            Run(2);
        }
    }

    [Fact]
    public void A_question_that_stays_open_over_night_costs_no_pay()
    {
        Begin();
        // The game stands still for 8 hours of real time, as with an open question, and then runs
        // for 45 minutes. The 8 hours are paid as 480 minutes; the time played isn't.
        Clock.TimeScale = 0;
        Run(8 * 3600, frame: 10);
        Clock.TimeScale = 1;
        Run(45 * 60, frame: 1);
        Touch();
        Assert.InRange(Popup<UIOfflineRewardPopup>().Registry.Minutes, 477, 481);
    }

    [Fact]
    public void Pay_never_turns_into_a_loss()
    {
        var formula = new OfflineRewardFormula_20240920 { factor = 0.5f };
        // Half of 7 × 61 is 213.5 and gives 214, half of 5 × 1 is 2.5 and gives 2: both fit
        // rounding halves to the even number. The last product, 720 billion, is more than an int
        // holds and ends at the maximum instead of turning negative.
        Assert.Equal((214, 2, Currency.AmountMax), (formula.GetEarnings(7, 61), formula.GetEarnings(5, 1), formula.GetEarnings(2_000_000_000, 720)));
    }

    [Fact]
    public void Every_lane_adds_what_its_land_pays()
    {
        Play();
        // Measured before the second lane opens, as the amount that it has to exceed.
        int one = Earnings(100);
        Slot("Lane1").SetIsUnlocked(true);
        Slot("Lane1").SetStageLevel("GlimmerHollow", 0);
        Assert.True(Earnings(100) > one);
    }

    [Fact]
    public void The_map_tells_what_is_paid_and_where_it_is_the_same()
    {
        Play();
        // Without goals, this land is open from the beginning.
        Stage("AmberOrchard").SetIsUnlocked(false);
        (string Land, int Level)[] lands = [("WhisperMeadow", 30), ("GlimmerHollow", 18), ("HushedPass", 1)];
        for (int i = 0; i < lands.Length; i++)
        {
            Slot($"Lane{i}").SetIsUnlocked(true);
            GameStageFactory.Instance.Instances[lands[i].Land].SetIsUnlocked(true);
            GameStageFactory.Instance.Instances[lands[i].Land].SetLevelCleared(lands[i].Level, false);
            Slot($"Lane{i}").SetStageLevel(lands[i].Land, lands[i].Level);
        }
        // Pay for an hour, lane by lane. The first two lands pay the same at different levels, so
        // of the labels on the map one names 6,600 and one says that the pay is alike.
        Assert.Equal(6600 + 6600 + 5544, Earnings(60));
        SettingHub.I.UI.OpenGameStageSelectDisplay(Slot("Lane0"));
        Run(1);
        var told = World.FindAll<UILandOutlook>().ConvertAll(static o => o.pay.Text);
        Assert.Single(told, Localization.Get("Travel.Pays", "6,600"));
        Assert.Single(told, Localization.Get("Travel.PaysAlike"));
    }

    [Fact]
    public void Sold_gold_tells_how_long_an_absence_it_is_worth()
    {
        Play();
        Slot("Lane0").SetStageLevel("WhisperMeadow", 0);
        Stage("WhisperMeadow").SetLevelCleared(30, false);
        Screens.OpenStoreWindow();
        Run(2);
        var cell = World.FindAll<UIOfflineAmount>().Find(static c => c.Owner.GetAbove<ProductContextHolder>()!.AssetInstance!.Asset.Id == "AwayGold")!;
        // Keeps the digits and the dot of the label, which leaves the hours it names.
        double hours = double.Parse(string.Concat(cell.worth.Text.Where(static c => char.IsDigit(c) || c == '.')), CultureInfo.InvariantCulture);
        int sold = ((OfflineProductReward)Product("AwayGold").Reward).Amount;
        // The label is rounded, so the sold amount has to lie between the earnings of a tenth of
        // an hour less and a tenth more.
        Assert.InRange(sold, Earnings((int)(60 * (hours - 0.1))), Earnings((int)(60 * (hours + 0.1))));
        // Lanes that earn more need less time for the same amount.
        Slot("Lane0").SetStageLevel("WhisperMeadow", 30);
        Run(1);
        // The lane now earns more, so the hours read before are worth more than the sold amount,
        // and the open page has to show another number.
        Assert.InRange(sold, 1, Earnings((int)(60 * hours)) - 1);
        Assert.NotEqual(Localization.Get("Away.Worth", $"{hours}"), cell.worth.Text);
    }

    private static int Earnings(int minutes)
    {
        // Uses the game's own formula with the lanes as they stand now, so the result changes when
        // a lane is moved or opened. It fails if the rewards contain no gold.
        SettingHub.I.OfflineReward.formula!.BuildUnfilteredRewards(minutes, out var rewards, null);
        return rewards.Find(static r => r.Currency.Id == "Gold")!.ValueFiltered;
    }

    private static void Begin()
    {
        Play();
        Hold("AccountLevel", 12);
    }
}

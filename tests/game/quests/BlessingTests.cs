/*
 * Checks how blessings begin, what they pay and when they end. Worth turns a running gold blessing
 * into a number, 100 without it and 150 with it, and is read again after the clock has moved
 * through Run, or through Restart and Play. The first blessing is free and started with
 * First.Invoke, while the others are reached through the Advertisement module or by watching an
 * advert.
 */
using Services;

namespace Tests.Quests;

public sealed class BlessingTests : QuestTest
{
    private static StellanManager.BuffModule Buffs => StellanManager.I.Buff;

    /// <summary>Returns what a kill pays that is worth 100 gold without blessings.</summary>
    private static int Worth => FablewickBMManager.Instance.storeSettings!.GetAccountBuffAppliedCurrencyAmount("Gold", 100);

    [Fact]
    public void The_gift_runs_a_day_and_is_given_once()
    {
        Play();
        Assert.Equal((true, 100, true), (Buffs.First.IsAccessible, Worth, Buffs.HasAlert));
        Buffs.First.Invoke();
        Run(1.1);
        Assert.Equal((true, 150, false), (Buffs.First.IsAccessible, Worth, Buffs.HasAlert));
        var settings = FablewickBMManager.Instance.storeSettings!;
        Assert.Equal((1.2f, true, false), (settings.GetAccountBuffAppliedSpeed(), settings.AccountFirstBuffEnabledByTIme, settings.AccountGoldBuffEnabledByTime));
        // ActivateTime is the moment when the blessing ends. A second Invoke must leave it
        // unchanged, or repeated taps would prolong the gift.
        var end = Buffs.First.ActivateTime;
        Buffs.First.Invoke();
        Assert.Equal(end, Buffs.First.ActivateTime);

        // 23 hours lie within the day that the gift runs, and 25 hours beyond it. Once over, the
        // gift can't be taken again.
        Restart(FirstDay.AddHours(23));
        Play();
        Assert.Equal(150, Worth);
        Restart(FirstDay.AddHours(25));
        Play();
        Assert.Equal((100, false), (Worth, Buffs.First.IsAccessible));
    }

    [Fact]
    public void Home_names_the_gift_until_it_is_taken()
    {
        Play();
        SettingHub.I.UI.OpenToursWindow();
        Run(1.5);
        Assert.NotNull(World.Find("Blessings/Gift"));
        Buffs.First.Invoke();
        Run(1.5);
        Assert.Null(World.Find("Blessings/Gift"));
    }

    /// <summary>The mark also appears if the next blessing requires an advert.</summary>
    [Fact]
    public void A_blessing_that_does_not_run_marks_the_way_there_until_the_player_has_looked()
    {
        Play();
        Buffs.First.Invoke();
        Restart(FirstDay.AddDays(2));
        Play();
        SettingHub.I.UI.OpenToursWindow();
        Run(1.5);
        Assert.NotNull(World.Find("Blessings/Mark"));
        Buffs.OpenPopup();
        Run(0.5);
        Buffs.Advertisement.InvokeGold();
        Run(1.5);
        World.Find<UIBuffsPopup>()!.OnExitClick();
        Run(1.5);
        Assert.Null(World.Find("Blessings/Mark"));
        // The gold blessing begun above lasts 60 minutes at most, so after 3,600 seconds it is
        // over and the mark returns, although the player has looked before.
        Run(3600);
        Assert.NotNull(World.Find("Blessings/Mark"));
    }

    [Fact]
    public void The_gift_shows_as_soon_as_a_late_clock_is_known()
    {
        // The next request for the time fails, so after two seconds the gift is still hidden. Six
        // seconds later the time must be known, and the popup has to show the gift without being
        // opened again.
        Faults.FailNext(nameof(IBackendServer.GetServerTime), "503", "ETIMEDOUT");
        Play();
        SettingHub.I.UI.OpenBuffsPopup();
        Run(2);
        Assert.Null(World.Find("Gift/Begin"));
        Run(6);
        Assert.NotNull(World.Find("Gift/Begin"));
        TakeErrors();
    }

    [Fact]
    public void Nothing_runs_longer_than_its_length()
    {
        Play();
        // The blessing begins while the clock is two years ahead, so its stored end lies far in
        // the future once the clock is set back. Unless the rest is cut to 60 minutes, it would
        // run for two years.
        Restart(FirstDay.AddYears(2));
        Play();
        Buffs.Advertisement.InvokeGold();
        // If the clock is still behind on the second day, the game accepts its time.
        foreach (int day in (int[])[0, 1])
        {
            Restart(FirstDay.AddDays(day));
            Play();
        }
        Run(1.1);
        Assert.InRange(Buffs.Advertisement.GoldActivateTime - ProjectManager.I.ServerTime.UtcNow, TimeSpan.Zero, TimeSpan.FromMinutes(60));
        Assert.Equal(150, Worth);
        // One minute more than the longest rest allowed above.
        Run(3660);
        Assert.Equal(100, Worth);
    }

    [Fact]
    public void Only_an_advert_watched_to_its_end_begins_a_blessing()
    {
        Play();
        // The free blessing comes first, and requires no advert.
        Buffs.First.Invoke();
        Restart(FirstDay.AddDays(2));
        Play();
        SettingHub.I.UI.OpenBuffsPopup();
        Run(0.5);
        Tap("Watch");
        Until(static () => World.Find<UIAdvertPopup>() != null);
        Run(0.5);
        // Leaving early asks for confirmation first, and confirming must not begin the blessing.
        World.Find<UIAdvertPopup>()!.OnExitClick();
        Run(0.5);
        Popup<UIConfirmPopup>().OnConfirmButtonClick();
        Run(1);
        Assert.False(Buffs.IsGoldActive);
        Tap("Watch");
        Until(static () => Buffs.IsGoldActive, 20);
        Assert.Equal((150, false, false), (Worth, Buffs.IsExpActive, Buffs.IsSpeedActive));
        World.FindAll<UIBuffsPopupItem>().Find(static i => i.buffType == BuffType.Exp)!.OnClick();
        Until(static () => Buffs.IsExpActive, 20);
        Assert.False(Buffs.IsSpeedActive);
    }
}

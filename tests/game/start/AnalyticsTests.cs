/*
 * Checks which events the game sends to its analytics and attribution services, in what order and
 * with which parameters. Each test first plays until the game runs, then either reads what
 * start-up has recorded or causes events itself through the logger, the factories or PingSystem.
 * New events are found at the end of the recorded list or by the count taken before, because
 * start-up has already filled it.
 */
using Services;

namespace Tests.Start;

public sealed class AnalyticsTests : GameTest
{
    private static AnalyticsManager Manager => AnalyticsManager.I;

    private static AbstractAnalyticsEventLogger Logger => App.Instance.AnalyticsEventLogger!;

    private IEnumerable<RecordedEvent> Events => Services.Analytics.Events;

    [Fact]
    public void Events_arrive_in_order_also_those_from_before_the_service_was_there()
    {
        Play();
        // The first two parameters are the state and the direction, which gives texts such as
        // "AppStart enter".
        var states = Events.Where(static e => e.Name == "app_state").Select(static e => $"{e.Parameters[0].Value} {e.Parameters[1].Value}").ToArray();
        string[] order = ["AppStart", "ValidateServer", "ValidateAgreements", "Authenticate", "LoadManager", "LoadGameData", "LoadPlayerData", "LoadExtraData", "AppReady"];
        // Nine states with enter and exit make 18 entries, and AppPlaying adds only its enter
        // because the game is still in it.
        Assert.Equal([.. order.SelectMany(static s => (string[])[$"{s} enter", $"{s} exit"]), "AppPlaying enter"], states);
        Assert.All(Events.Where(static e => e.Name == "app_state"), static e => Assert.Equal("seconds_from_last_event", e.Parameters[^1].Name));
        Assert.Equal(Services.Backend.Account.InDate, Services.Analytics.Events.UserId);
        Assert.Equal(Services.Backend.Account.InDate, Services.Attribution.Events.UserId);
    }

    [Fact]
    public void Without_the_service_the_logger_keeps_everything_and_the_game_goes_on()
    {
        // Queued twice so that a second attempt fails as well; each failure leaves one of the two
        // errors counted at the end.
        Faults.FailNext(nameof(IAnalytics.CheckDependencies), "500", "");
        Faults.FailNext(nameof(IAnalytics.CheckDependencies), "500", "");
        Play();
        Assert.Empty(Events);
        // The attribution service still works, but state events are not passed on to it, while
        // events of the game itself are.
        Assert.DoesNotContain(Services.Attribution.Events, static e => e.Name == "app_state");
        Assert.Contains(Services.Attribution.Events, static e => e.Name == "slot_unlock" || e.Name == "scene_loaded");
        Assert.Equal(2, TakeErrors().Count);
    }

    [Fact]
    public void The_time_since_the_last_event_comes_last_unless_the_sender_tells_it()
    {
        Play();
        // Only sets the starting point of the time measured for the next event; TakeLast(3) leaves
        // it out of the comparison.
        Logger.SendEventV2("one");
        Run(2);
        Logger.SendEventV2("two", "count", 7);
        // The sender's own value of 99 is kept, and no second time is added behind it.
        Logger.SendEventV2("three", [new EventData("seconds_from_last_event", 99.0)]);
        // SendEvent adds no time at all, unlike SendEventV2.
        Logger.SendEvent("four", "word", "yes");
        string[] last = [.. Events.TakeLast(3).Select(static e => e.Name + ":" + string.Join(",", e.Parameters.Select(static p => $"{p.Name}={p.Value:0}")))];
        Assert.Equal(["two:count=7,seconds_from_last_event=2", "three:seconds_from_last_event=99", "four:word=yes"], last);
    }

    [Fact]
    public void The_game_reports_what_it_is_asked_to()
    {
        Play();
        var gold = CurrencyFactory.Instance.Instances["Gold"];
        CharacterFactory.Instance.CreateInstance(CharacterFactory.Instance.Definitions["Lirael"].CreateSaveData(0, 0), out _);
        Assert.Equal(["characterid", "tier", "grade"], Events.Last().Parameters.Select(static p => p.Name));
        int before = Events.Count();
        // Gold is only reported from time to time.
        gold.AddAmount(50);
        // Levels 48 and 50 must not be reported, whereas 49 below is.
        foreach (int level in (int[])[48, 50]) PingSystem.Ping(null, new CharacterLevelChangedEvent("Lirael", level, 1));
        Assert.Equal(before, Events.Count());
        PingSystem.Ping(null, new CharacterLevelChangedEvent("Lirael", 49, 1));
        PingSystem.Ping(null, new QuestComplete("daily-kills@17"));
        PingSystem.Ping(null, new MarketPurchaseComplete(MarketProductType.Pub, "beer", 2));
        Assert.Equal(["character_levelup", "quest_complete", "market_purchase"], Events.Skip(before).Select(static e => e.Name));
        // The part of the quest id from the @ on is cut off. The quest is the second of the three
        // new events, hence before + 1.
        Assert.Equal("daily-kills", Events.ElementAt(before + 1).Parameters[0].Value);

        // One second more than the interval between two currency reports, so that at least one has
        // been sent since the gold was added.
        Run(Manager.currencyTrackingCooltime + 1);
        Assert.InRange((long)Events.Last(static e => e.Name == "currency_track" && (string)e.Parameters[0].Value == "Gold").Parameters[1].Value, 100, gold.Amount);
    }
}

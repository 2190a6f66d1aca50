/*
 * Checks that a bargain takes its price and hands out its goods once, whether it is started
 * directly or after an advert. Make builds each bargain around the same _isTaken field: Mark sets
 * it and Test refuses from then on, so separate bargains within a test block each other.
 */
namespace Tests.Game.Growth;

public sealed class BargainTests() : PlaygroundTest(hasScreens: true, isSignedIn: true)
{
    private bool _isTaken;

    [Fact]
    public void Two_taps_pay_once_and_all_is_saved_before_it_is_shown()
    {
        var (gold, gem) = (Hold("Gold", 100), Hold("Gem", 0));
        Assert.Equal((true, false), (Make(gold, 60).Begin(), Make(gold, 60).Begin()));
        Assert.Equal((40, 7), (gold.Amount, gem.Amount));
        // The overlay marks the moment when the goods are shown. Restarting right then proves that
        // both amounts had already reached the save.
        Game.StepUntil(static () => World.Find<UIGrantOverlay>() != null);
        Restart();
        Assert.Equal((40, 7), (Amount("Gold"), Amount("Gem")));
    }

    [Fact]
    public void Who_can_not_pay_keeps_all()
    {
        var gold = Hold("Gold", 59);
        Assert.Equal((false, 59, false), (Make(gold, 60).Begin(), gold.Amount, _isTaken));
        // A negative price is an error, so nothing is given for it.
        Assert.Equal((false, 59, false), (Make(gold, -1).Begin(), gold.Amount, _isTaken));
        // The calls run from left to right on a balance of 59: 60 is too much, -1 is refused, 0
        // succeeds without taking anything, and 59 empties it.
        Assert.Equal((false, false, true, true), (CurrencyTools.Consume(gold, 60), CurrencyTools.Consume(gold, -1), CurrencyTools.Consume(gold, 0), CurrencyTools.Consume(gold, 59)));
        Assert.Equal(0, gold.Amount);
    }

    [Fact]
    public void An_advert_is_played_only_for_what_can_be_had_and_pays_once()
    {
        var gem = Hold("Gem", 0);
        var reports = Hear<AdvertisementPlayComplete>();
        Game.Step(1);
        // Three requests without a frame between them must end in one advert and one payment of 7.
        for (int i = 0; i < 3; i++) Make(gem, 0).BeginAfterAdvert("test", "one");
        Game.Step(8);
        Assert.Equal((7, "test", "one"), (gem.Amount, Assert.Single(reports).hostType, reports[0].hostId));
        Make(gem, 0).BeginAfterAdvert("test", "one");
        Game.Step(1);
        Assert.Null(GameServices.Current.Adverts.Screen);
    }

    private Bargain Make(Currency currency, int price) => new()
    {
        Test = () => !_isTaken,
        Price = [new CurrencyExpression(currency, price)],
        Mark = () => _isTaken = true,
        Goods = [new CurrencyWrapper("Gem", 7)],
    };
}

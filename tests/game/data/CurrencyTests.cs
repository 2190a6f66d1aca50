/*
 * Checks how currency amounts are shortened for display, kept within limits, announced and summed
 * up as rewards. The tests work on the Gold currency that the constructor takes with an amount of
 * 0. The limit test also writes to Gold's definition, which outlives a single test, so Dispose
 * sets that limit back to 0.
 */
namespace Tests.Game.Data;

public sealed class CurrencyTests : MessageTest
{
    private readonly Currency _gold;

    public CurrencyTests() => _gold = Hold("Gold", 0);

    /// <summary>
    /// From 10,000 on, one decimal is kept: amounts are cut and prices rounded up. 48,299 is
    /// 48.299K, so it reads 48.2K as an amount and 48.3K as a price.
    /// </summary>
    [Theory]
    [InlineData(999, "999", "999")]
    [InlineData(1699, "1,699", "1,699")]
    [InlineData(9999, "9,999", "9,999")]
    [InlineData(10_049, "10K", "10.1K")]
    [InlineData(48_299, "48.2K", "48.3K")]
    [InlineData(999_999, "999.9K", "1M")]
    [InlineData(1_000_000, "1M", "1M")]
    [InlineData(-5, "-5", "-5")]
    public void Short_amounts_never_say_more_than_there_is_nor_short_prices_less(int amount, string text, string price) =>
        Assert.Equal((text, price), (CurrencyFactory.Instance.ToAbbreviatedString(amount), CurrencyFactory.Instance.ToAbbreviatedPrice(amount)));

    [Fact]
    public void An_amount_stays_within_its_bounds_and_tells_what_became_of_a_wish()
    {
        Note<CurrencyEarnedEvent>();
        Note<CurrencyConsumedEvent>();
        Note<CurrencyAmountChangedEvent>();
        Note<CurrencySaveDataChangedEvent>();
        // Each row has the limit, the amount held, the call, the change asked for and the change
        // made. A limit of 0 leaves only the general maximum of 2,000,000,000. Adding int.MaxValue
        // to 1 stops the sum at int.MaxValue, so one less is asked for. With 150 held and a limit
        // of 100, adding 1 takes 50 away.
        foreach (var (limit, held, change, asked, got) in new (int, int, Action, int, int)[]
        {
            (0, 3, () => _gold.Consume(10), -10, -3),
            (0, 0, () => _gold.SetAmount(-5), -5, 0),
            (0, 2_000_000_000, () => _gold.AddAmount(1), 1, 0),
            (0, 1, () => _gold.AddAmount(int.MaxValue), int.MaxValue - 1, 1_999_999_999),
            (100, 80, () => _gold.AddAmount(50), 50, 20),
            (100, 80, () => _gold.AddAmount(50, allowOverflow: true), 50, 50),
            (100, 150, () => _gold.AddAmount(1), 1, -50),
        })
        {
            // The limit of the row before is still in force here, and the last row holds 150
            // against 100, so the starting amount needs allowOverflow.
            _gold.SetAmount(held, allowOverflow: true);
            _gold.Definition.amountLimitHard = limit;
            Told.Clear();
            change();
            Assert.Equal(held + got, _gold.Amount);
            // The sign of the real change picks the first message. When nothing moved, that
            // message is missing, but the other two are still sent.
            object[] moved = got > 0 ? [new CurrencyEarnedEvent("Gold", asked, got, held + got, null!, null!, null!)]
                : got < 0 ? [new CurrencyConsumedEvent("Gold", asked, got, held + got, null!, null!, null!)] : [];
            Assert.Equal([.. moved, new CurrencyAmountChangedEvent("Gold", asked, got, held + got, null!, null!, null!), new CurrencySaveDataChangedEvent("Gold", null!, null!, null!)], Told);
        }
        Told.Clear();
        // Asking for the amount already held is no wish at all, unlike a wish that was refused, so
        // not even a save follows.
        _gold.SetAmount(_gold.Amount);
        Assert.Empty(Told);
    }

    [Fact]
    public void Rewards_are_rounded_summed_up_and_never_turn_into_a_loss()
    {
        // Halves go to the even number: 3 with half as much again is 4.5 and gives 4, while 5
        // gives 7.5 and then 8.
        foreach (var (amount, bonus, total) in new[] { (100, 0.25f, 125), (3, 0.5f, 4), (5, 0.5f, 8), (10, -1, 0), (2_000_000_000, 1, Currency.AmountMax) })
            Assert.Equal(total, new CurrencyExpression("Gold", amount, bonus).ValueFiltered);
        // The factor counts once per grade and fractions are cut: 100 * (1 + 3 * 0.333) is 199.9
        // and gives 199.
        foreach (var (amount, factor, total) in new[] { (100, 0.5f, 250), (100, 0.333f, 199), (1_500_000_000, 1, Currency.AmountMax) })
            Assert.Equal(total, new PromotableRewardDefinition("Gold", amount, factor).GetPromotedAmount(3));

        // Equal currencies are added up to the maximum without overflowing, and the order is that
        // of first appearance.
        var sums = CurrencyExpressionExtensions.Merge([new("Gold", 100), new("Gem", 5)], [new("Gold", Currency.AmountMax), new("Ore", 2)]);
        Assert.Equal([("Gold", Currency.AmountMax), ("Gem", 5), ("Ore", 2)], sums.Select(static s => (s.Currency.Id, s.ValueFiltered)));
        _gold.SetAmount(7);
        sums.Receive();
        Assert.Equal(Currency.AmountMax, _gold.Amount);
    }

    /// <summary>Restores the definition, because all tests share it.</summary>
    protected override void Dispose(bool disposing)
    {
        _gold.Definition.amountLimitHard = 0;
        base.Dispose(disposing);
    }
}

namespace Wendmoor.Fablewick.FactoryTypeHelpers;

/// <summary>
/// Takes payments, either completely or not at all. Everything for which the player pays goes through this class, mostly by way of
/// <see cref="Bargain"/>.
/// </summary>
internal static class Payment
{
    public static bool TryFindCurrency(CurrencyDefinition? definition, [NotNullWhen(true)] out Currency? currency) => TryFindCurrency(definition?.Id, out currency);

    public static bool TryFindCurrency(string? currencyId, [NotNullWhen(true)] out Currency? currency)
    {
        currency = null;
        return currencyId != null && CurrencyFactory.Instance.Instances.TryGetValue(currencyId, out currency);
    }

    /// <summary>
    /// Returns whether the player can pay all prices. If not, the message is the text key for the first currency of which there isn't
    /// enough. A price below 0 can't be paid.
    /// </summary>
    public static bool Check(out string message, params ReadOnlySpan<(Currency Currency, int Cost)> prices)
    {
        foreach (var (currency, cost) in prices)
        {
            if (cost >= 0 && CurrencyTools.IsConsumable(currency, cost)) continue;
            message = currency.Definition.NotEnoughMessageKey;
            return false;
        }
        message = "";
        return true;
    }

    public static bool TryPay(out string message, params ReadOnlySpan<(Currency Currency, int Cost)> prices)
    {
        if (!Check(out message, prices)) return false;
        foreach (var (currency, cost) in prices) currency.AddAmount(-cost);
        return true;
    }

    /// <summary>
    /// Pays for as many levels below <paramref name="most"/> as all currencies allow, with a single payment, and returns their number.
    /// </summary>
    public static int PayLevels(int level, int most, int max, params ReadOnlySpan<(Currency Currency, Func<int, int> GetCost)> prices)
    {
        Span<long> totals = stackalloc long[prices.Length];
        int count = CountLevels(level, most, max, totals, prices);
        for (int i = 0; i < prices.Length; i++) prices[i].Currency.AddAmount(-(int)totals[i]);
        return count;
    }

    /// <summary>Returns the same number without a payment, and adds up the price in each currency.</summary>
    public static int CountLevels(int level, int most, int max, Span<long> totals, params ReadOnlySpan<(Currency Currency, Func<int, int> GetCost)> prices)
    {
        int count = 0;
        while (count < max && level + count < most && TryAdd(level + count, totals, prices)) count++;
        return count;

        static bool TryAdd(int level, Span<long> totals, ReadOnlySpan<(Currency Currency, Func<int, int> GetCost)> prices)
        {
            for (int i = 0; i < prices.Length; i++)
                if (totals[i] + prices[i].GetCost(level) > prices[i].Currency.Amount) return false;
            for (int i = 0; i < prices.Length; i++) totals[i] += prices[i].GetCost(level);
            return true;
        }
    }

    /// <summary>Returns the sum of the prices for all levels below the given one.</summary>
    public static int SumCosts(int level, Func<int, int> getCost)
    {
        long sum = 0;
        for (int i = 0; i < level; i++) sum += getCost(i);
        return (int)Math.Min(sum, Currency.AmountMax);
    }
}

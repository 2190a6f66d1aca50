namespace Stellan.Beta;

/// <summary>Lists of rewards that are given together.</summary>
public static class RewardList
{
    /// <summary>Adds a reward to the list, with one entry for each currency. Sums are limited to the highest number.</summary>
    public static void Merge(this List<AbstractWrapper?> rewards, AbstractWrapper? reward)
    {
        if (reward is CurrencyWrapper { currency: { } currency } added && rewards.OfType<CurrencyWrapper>().FirstOrDefault(r => r.currency == currency) is { } known)
            known.amount = (int)Math.Min((long)known.amount + added.amount, int.MaxValue);
        else if (reward != null) rewards.Add(reward);
    }
}

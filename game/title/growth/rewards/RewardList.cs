namespace Stellan.Beta;

/// <summary>Rewards of several things that are given together.</summary>
public static class RewardList
{
    /// <summary>One entry for each currency. Amounts stop at the greatest number.</summary>
    public static void Merge(this List<AbstractWrapper?> rewards, AbstractWrapper? reward)
    {
        if (reward is CurrencyWrapper { currency: { } currency } added && rewards.OfType<CurrencyWrapper>().FirstOrDefault(r => r.currency == currency) is { } known)
            known.amount = (int)Math.Min((long)known.amount + added.amount, int.MaxValue);
        else if (reward != null) rewards.Add(reward);
    }
}

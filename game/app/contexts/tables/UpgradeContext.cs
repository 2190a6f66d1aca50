namespace Stellan.DataBind;

public delegate bool CurrencyFinder<in TInstance>(TInstance instance, [NotNullWhen(true)] out Currency? currency);

public delegate bool UpgradeTry<in TInstance>(TInstance instance, out string messageKey);

/// <summary>A price of an upgrade.</summary>
/// <param name="Part">The values to update when the player's amount of the currency has changed.</param>
/// <param name="Flag">Entry that says whether the player can pay. Earning money can't change it if it is true, and spending money can't if
/// it is false.</param>
/// <param name="Cost">Entry with the amount; empty if the upgrade has several prices.</param>
/// <param name="Currency">Finds the currency, which never changes for an instance.</param>
/// <param name="Can">Entry that has to be true for <paramref name="Tell"/> to be called.</param>
/// <param name="Tell">Tells badges that the upgrade is possible.</param>
public sealed record Price<TInstance>(int Part, string Flag, string Cost, CurrencyFinder<TInstance> Currency, string Can = "", Action? Tell = null);

/// <summary>A context for an object that can be upgraded with currencies.</summary>
public abstract class UpgradeContext<TSelf, TInstance>(ContextTable<TSelf> table, Price<TInstance>[] prices) : InstanceContext<TSelf, TInstance>(table)
    where TSelf : UpgradeContext<TSelf, TInstance> where TInstance : class, IIdentifiable
{
    private readonly string?[] _currencyIds = new string?[prices.Length];

    protected static Sprite? IconOf(CurrencyFinder<TInstance> find, TInstance instance) => find(instance, out var currency) ? currency.Definition.Icon : null;

    /// <summary>Tries an upgrade, and tells the player the reason if it isn't possible.</summary>
    protected static void Try(UpgradeTry<TInstance> upgrade, TInstance instance)
    {
        if (!upgrade(instance, out string key)) UIMessageOverlay.ShowRefusal(key);
    }

    protected override void Refresh(int parts = Always)
    {
        base.Refresh(parts);
        foreach (var price in prices)
            if ((price.Part & parts) != 0 && price.Tell != null && Get<bool>(price.Can)) price.Tell();
    }

    protected void FollowCurrencies()
    {
        for (int i = 0; i < prices.Length; i++) _currencyIds[i] = prices[i].Currency(Owned, out var currency) ? currency.Id : null;
        Listen<CurrencyEarnedEvent>(e => OnCurrency(e.CurrencyId, e.Current, true));
        Listen<CurrencyConsumedEvent>(e => OnCurrency(e.CurrencyId, e.Current, false));
    }

    /// <summary>
    /// Updates the values that depend on a currency. Battles pay currencies all the time, and every context gets each message, so most
    /// calls end after comparing the id, the flag or the price. One currency can pay for several upgrades.
    /// </summary>
    private bool OnCurrency(string id, int amount, bool isEarned)
    {
        bool isMine = false;
        int parts = 0;
        for (int i = 0; i < _currencyIds.Length; i++)
        {
            if (_currencyIds[i] != id) continue;
            isMine = true;
            var price = prices[i];
            bool canChange = Get<bool>(price.Flag) != isEarned && !(isEarned && price.Cost != "" && amount < Get<int>(price.Cost));
            if (canChange) parts |= price.Part;
        }
        if (parts != 0) Refresh(parts);
        return isMine;
    }
}

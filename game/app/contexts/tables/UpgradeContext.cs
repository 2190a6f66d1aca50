namespace Stellan.DataBind;

public delegate bool CurrencyFinder<in TInstance>(TInstance instance, [NotNullWhen(true)] out Currency? currency);

public delegate bool UpgradeTry<in TInstance>(TInstance instance, out string messageKey);

/// <summary>A price of an upgrade.</summary>
/// <param name="Part">The values to read anew when the player has more or less of the currency.</param>
/// <param name="Flag">Money that comes can't change it once it is true, money that goes can't once it is false.</param>
/// <param name="Cost">How much it is; empty for several prices at once.</param>
/// <param name="Currency">Always the same for an instance.</param>
/// <param name="Can">The flag that <paramref name="Tell"/> waits for.</param>
/// <param name="Tell">Lets badges know that the upgrade is possible.</param>
public sealed record Price<TInstance>(int Part, string Flag, string Cost, CurrencyFinder<TInstance> Currency, string Can = "", Action? Tell = null);

/// <summary>Shows something that currencies raise.</summary>
public abstract class UpgradeContext<TSelf, TInstance>(ContextTable<TSelf> table, Price<TInstance>[] prices) : InstanceContext<TSelf, TInstance>(table)
    where TSelf : UpgradeContext<TSelf, TInstance> where TInstance : class, IIdentifiable
{
    private readonly string?[] _currencyIds = new string?[prices.Length];

    protected static Sprite? IconOf(CurrencyFinder<TInstance> find, TInstance instance) => find(instance, out var currency) ? currency.Definition.Icon : null;

    /// <summary>Says why, when it can't be done.</summary>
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

    /// <summary>Battles pay all the time, and every context hears it: most messages end at the id, the flag or the price. A currency may pay for several upgrades.</summary>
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

/// <summary>Reads, checks, spends and adds to the player's currencies.</summary>
public static class CurrencyTools
{
    public static int GetAmount(CurrencyDefinition currency) => Find(currency).Amount;

    public static bool IsConsumable(CurrencyDefinition currency, int amount) => IsConsumable(Find(currency), amount);

    public static bool IsConsumable(Currency currency, int amount) => currency.Amount >= amount;

    public static bool Consume(CurrencyDefinition currency, int amount) => Consume(Find(currency), amount);

    /// <summary>
    /// Pays an amount and returns whether that was possible. If there isn't enough, nothing is taken and the player is told. A price below
    /// 0 is refused, because it would be a gift.
    /// </summary>
    public static bool Consume(Currency currency, int amount)
    {
        if (Payment.TryPay(out string message, (currency, amount))) return true;
        App.Instance.SystemMessagePlayer?.Invoke(Localization.Get(message));
        return false;
    }

    public static void AddAmount(CurrencyDefinition currency, int amount) => Find(currency).AddAmount(amount);

    /// <summary>Raises the amount to the given one. A higher amount stays the same.</summary>
    public static void FillUp(Currency currency, int amount)
    {
        if (currency.Amount < amount) currency.AddAmount(amount - currency.Amount);
    }

    private static Currency Find(CurrencyDefinition currency) => CurrencyFactory.Instance.Instances[currency.Id];
}

/// <summary>Reads, tests, spends and adds the player's currencies.</summary>
public static class CurrencyTools
{
    public static int GetAmount(CurrencyDefinition currency) => Find(currency).Amount;

    public static bool IsConsumable(CurrencyDefinition currency, int amount) => IsConsumable(Find(currency), amount);

    public static bool IsConsumable(Currency currency, int amount) => currency.Amount >= amount;

    public static void Consume(CurrencyDefinition currency, int amount) => Consume(Find(currency), amount);

    /// <summary>When there is too little, nothing is taken and the player is told.</summary>
    public static void Consume(Currency currency, int amount)
    {
        if (IsConsumable(currency, amount)) currency.AddAmount(-amount);
        else App.Instance.SystemMessagePlayer?.Invoke(Localization.Get(currency.Definition.NotEnoughMessageKey));
    }

    public static void AddAmount(CurrencyDefinition currency, int amount) => Find(currency).AddAmount(amount);

    private static Currency Find(CurrencyDefinition currency) => CurrencyFactory.Instance.Instances[currency.Id];
}

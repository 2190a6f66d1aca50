namespace Stellan.Beta;

/// <summary>Provides a currency to all objects below it: the player's current amount, or a fixed amount such as a price.</summary>
public sealed class CurrencyContextHolder : EntityContextHolder<CurrencyContext>
{
    /// <summary>The currency that is shown from the start.</summary>
    [Authored] public CurrencyDefinition? currency;

    public string currencyCurrencyId { get; private set; } = "";

    public CurrencyDefinition? Definition { get; private set; }

    public Currency? Currency { get; private set; }

    public override void SetContext() => SetContext(currency);

    public void SetContext(CurrencyDefinition? definition)
    {
        if (definition != null) SetContext(CurrencyFactory.Instance.Instances[definition.Id]);
    }

    public void SetContext(Currency? value)
    {
        if (value == null) return;
        Remember(value);
        Attach(DataHub.CurrencyContexts[value.Id], false);
    }

    public void SetContext(string currencyId, int amount) => SetContext(CurrencyFactory.Instance.Definitions[currencyId], amount);

    public void SetContext(CurrencyDefinition? definition, int amount)
    {
        if (definition != null) SetContext(CurrencyFactory.Instance.Instances[definition.Id], amount);
    }

    public void SetContext(CurrencyExpression? expression)
    {
        if (expression != null) SetContext(expression.Currency, expression.ValueFiltered);
    }

    public void SetContext(Currency? value, int amount)
    {
        if (value == null) return;
        Remember(value);
        var context = new CurrencyContext();
        context.Initialize(value, amount);
        Attach(context, true);
    }

    protected override void Deinitialize(CurrencyContext context) => context.Deinitialize();

    protected override void Forget() => (Definition, Currency, currencyCurrencyId) = (null, null, "");

    private void Remember(Currency value)
    {
        RemoveContext();
        (Definition, Currency, currencyCurrencyId) = (value.Definition, value, value.Id);
    }
}

public static class CurrencyContextHolderExtensions
{
    /// <summary>Shows each reward in one of the holders and hides those that are left.</summary>
    public static void Set(this IReadOnlyList<CurrencyContextHolder> holders, IReadOnlyList<CurrencyExpression>? rewards)
    {
        for (int i = 0; i < holders.Count; i++)
        {
            var reward = rewards != null && i < rewards.Count ? rewards[i] : null;
            holders[i].Owner.ActiveSelf = reward != null;
            holders[i].SetContext(reward);
        }
    }
}

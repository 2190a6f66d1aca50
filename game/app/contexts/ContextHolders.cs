using Corvane.Halcyte.FactoryTypes;
using Corvane.Halcyte.Types;
using Engine;
using Wendmoor.Fablewick;

namespace Stellan.DataBind;

/// <summary>Shows the player's own account.</summary>
public sealed class AccountContextHolder : ContextHolder<AccountContext>
{
    protected override void OnCreate() => Context = DataHub.AccountContext;
}

/// <summary>Shows a currency: the player's own amount, or one that is set by code.</summary>
public sealed class CurrencyContextHolder : ContextHolder<CurrencyContext>
{
    /// <summary>Shown from the start; left out where code sets one.</summary>
    [Authored] public CurrencyDefinition? currency;

    private bool _isSpecificContext;

    public CurrencyDefinition? Definition { get; private set; }

    public Currency? Currency { get; private set; }

    protected override void OnCreate() => SetContext(currency);

    protected override void OnDestroy() => RemoveContext();

    public void SetContext(CurrencyDefinition? definition)
    {
        if (definition != null) SetContext(CurrencyFactory.Instance.Instances[definition.Id]);
    }

    /// <summary>Follows what the player has.</summary>
    public void SetContext(Currency? instance)
    {
        if (instance == null) return;
        Take(instance);
        Context = DataHub.CurrencyContexts[instance.Id];
    }

    public void SetContext(string currencyId, int amount) => SetContext(CurrencyFactory.Instance.Instances[currencyId], amount);

    public void SetContext(CurrencyDefinition? definition, int amount)
    {
        if (definition != null) SetContext(definition.Id, amount);
    }

    public void SetContext(CurrencyExpression? expression)
    {
        if (expression != null) SetContext(expression.Currency, expression.ValueFiltered);
    }

    /// <summary>Shows a fixed amount: a price, a reward.</summary>
    public void SetContext(Currency? instance, int amount)
    {
        if (instance == null) return;
        Take(instance);
        var context = new CurrencyContext();
        context.Initialize(instance, amount);
        _isSpecificContext = true;
        Context = context;
    }

    public void RemoveContext()
    {
        if (Context is not { } held) return;
        Context = null;
        if (_isSpecificContext) held.Deinitialize();
        (_isSpecificContext, Definition, Currency) = (false, null, null);
    }

    private void Take(Currency instance)
    {
        RemoveContext();
        (Definition, Currency) = (instance.Definition, instance);
    }
}

public static class CurrencyContextHolderExtensions
{
    /// <summary>Fills a row of holders from a list of rewards; those left over are hidden.</summary>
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

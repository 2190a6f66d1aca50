namespace Stellan.DataBind;

/// <summary>A currency: either the player's current amount or a fixed amount such as a price.</summary>
public sealed class CurrencyContext() : InstanceContext<CurrencyContext, Currency>(Table)
{
    private static readonly ContextTable<CurrencyContext> Table = new()
    {
        Constants =
        {
            { "AmountLimitWarning", static c => c.Definition.amountLimitWarning },
            { "AmountLimitSoft", static c => c.Definition.amountLimitSoft },
            { "AmountLimitHard", static c => c.Definition.amountLimitHard },
            { "NameKey", static c => c.Definition.NameKey },
            { "DescriptionKey", static c => c.Definition.DescKey },
            { "GatheringHintKey", static c => c.Definition.GatheringHintKey },
            { "ConsumingHintKey", static c => c.Definition.ConsumingHintKey },
            { "Icon", static c => c.Definition.icon },
            { "Background", static c => c.Definition.hasBackground ? c.Definition.background : null },
            { "HasBackground", static c => c.Definition.hasBackground },
            { "TierLevel", static c => c.Definition.tier?.level ?? 0 },
            { "TierNameKey", static c => c.Definition.tier?.NameKey },
            { "TierDescriptionKey", static c => c.Definition.tier?.DescKey },
        },
        Values =
        {
            { "Amount", static c => c.Amount },
            { "AbbreviatedAmount", static c => CurrencyFactory.Instance.ToAbbreviatedString(c.Amount) },
            { "IsEmpty", static c => c.Amount < 1 },
            { "IsMaxWarning", static c => c._fixedAmount == null && c.Owned.IsMaxWarning },
            { "IsMaxSoft", static c => c._fixedAmount == null && c.Owned.IsMaxSoft },
            { "IsMaxHard", static c => c._fixedAmount == null && c.Owned.IsMaxHard },
        },
        Actions =
        {
            { "OpenDetail", static c => SettingHub.I.UI.OpenCurrencyDetailPopup(c.Owned) },
            { "TestGrant", static c => c.TestGrant() },
        },
    };

    private int? _fixedAmount;

    private CurrencyDefinition Definition => Owned.Definition;

    private int Amount => _fixedAmount ?? Owned.Amount;

    /// <summary>Shows the player's own amount and follows its changes.</summary>
    public override void Initialize(Currency currency)
    {
        Instance = currency;
        Refresh();
        Follow<CurrencySaveDataChangedEvent>(ID, static e => e.CurrencyId);
    }

    public void Initialize(CurrencyDefinition definition, int amount) => Initialize(CurrencyFactory.Instance.Instances[definition.Id], amount);

    public void Initialize(CurrencyExpression expression) => Initialize(expression.Currency, expression.ValueFiltered);

    /// <summary>Shows a fixed amount.</summary>
    public void Initialize(Currency currency, int amount)
    {
        (Instance, _fixedAmount) = (currency, amount);
        Refresh();
    }

    private void TestGrant()
    {
        if (SettingHub.I.App.environment != Environments.Production) Owned.AddAmount(Definition.testAmount);
    }
}

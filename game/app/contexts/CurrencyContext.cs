using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte.EventTypes;
using Corvane.Halcyte.FactoryTypes;
using Corvane.Halcyte.Types;
using Stellan.Beta;

namespace Stellan.DataBind;

/// <summary>One currency for screens: what the player has of it, followed, or a fixed amount such as a price.</summary>
public sealed class CurrencyContext : AbstractContext, IPingReceiver
{
    private readonly Property<int> _amount = new();
    private readonly Property<string> _abbreviatedAmount = new();
    private readonly Property<bool> _isEmpty = new(), _isMaxWarning = new(), _isMaxSoft = new(), _isMaxHard = new();

    private bool _isShared;

    public Currency? Instance { get; private set; }

    public override string ID => Instance?.Id ?? "";

    /// <summary>Follows the player's own amount.</summary>
    public void Initialize(Currency currency)
    {
        (Instance, _isShared) = (currency, true);
        Refresh();
        PingSystem.Listen<CurrencySaveDataChangedEvent>(this, OnChanged);
    }

    public void Initialize(CurrencyDefinition definition, int amount) => Initialize(CurrencyFactory.Instance.Instances[definition.Id], amount);

    public void Initialize(CurrencyExpression expression) => Initialize(expression.Currency, expression.ValueFiltered);

    /// <summary>Shows an amount that never changes.</summary>
    public void Initialize(Currency currency, int amount)
    {
        (Instance, _isShared) = (currency, false);
        ShowAmount(amount);
    }

    public void Deinitialize()
    {
        if (_isShared) PingSystem.Unlisten<CurrencySaveDataChangedEvent>(this, OnChanged);
        (Instance, _isShared) = (null, false);
    }

    protected override Dictionary<string, object?> GetDictionary()
    {
        var definition = Instance!.Definition;
        return new()
        {
            ["AmountLimitWarning"] = definition.amountLimitWarning,
            ["AmountLimitSoft"] = definition.amountLimitSoft,
            ["AmountLimitHard"] = definition.amountLimitHard,
            ["NameKey"] = definition.NameKey,
            ["DescriptionKey"] = definition.DescKey,
            ["GatheringHintKey"] = definition.NameKey.Replace("Name", "Hint.Gather", StringComparison.Ordinal),
            ["ConsumingHintKey"] = definition.NameKey.Replace("Name", "Hint.Consume", StringComparison.Ordinal),
            ["Icon"] = definition.icon,
            ["Background"] = definition.hasBackground ? definition.background : null,
            ["HasBackground"] = definition.hasBackground,
            ["TierLevel"] = definition.tier?.level ?? 0,
            ["TierNameKey"] = definition.tier?.NameKey,
            ["TierDescriptionKey"] = definition.tier?.DescKey,
            ["Amount"] = _amount,
            ["AbbreviatedAmount"] = _abbreviatedAmount,
            ["IsEmpty"] = _isEmpty,
            ["IsMaxWarning"] = _isMaxWarning,
            ["IsMaxSoft"] = _isMaxSoft,
            ["IsMaxHard"] = _isMaxHard,
            ["OpenDetail"] = (Action)OpenDetail,
            ["TestGrant"] = (Action)TestGrant,
        };
    }

    private void OpenDetail() => SettingHub.I.UI.OpenCurrencyDetailPopup(Instance!);

    private void TestGrant()
    {
        if (SettingHub.I.App.Environment != Environments.Production) Instance!.AddAmount(Instance.Definition.testAmount);
    }

    // Battles pay many currencies at once: the id decides before anything else is done.
    private bool OnChanged(CurrencySaveDataChangedEvent e)
    {
        if (e.CurrencyId != Instance!.Id) return false;
        Refresh();
        return true;
    }

    private void Refresh()
    {
        ShowAmount(Instance!.Amount);
        (_isMaxWarning.Value, _isMaxSoft.Value, _isMaxHard.Value) = (Instance.IsMaxWarning, Instance.IsMaxSoft, Instance.IsMaxHard);
    }

    private void ShowAmount(int amount)
    {
        if (_amount.Value == amount && _abbreviatedAmount.Value != null) return;
        _amount.Value = amount;
        _abbreviatedAmount.Value = CurrencyFactory.Instance.ToAbbreviatedString(amount);
        _isEmpty.Value = amount < 1;
    }
}

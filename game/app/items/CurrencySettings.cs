namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public CurrencySettings Currency = new();
}

/// <summary>Currencies to which screens refer directly, and texts about their limits.</summary>
public sealed class CurrencySettings : AbstractAsset
{
    /// <summary>The currency that normal fights pay.</summary>
    [Authored(Required = true)] public CurrencyDefinition defaultCurrency;

    /// <summary>The currency of which high expenses need the player's confirmation.</summary>
    [Authored] public CurrencyDefinition? iapCurrency;

    /// <summary>The currencies that pay for normal and for advanced summons.</summary>
    [Authored] public CurrencyDefinition? normalScrollCurrency, advancedScrollCurrency;

    /// <summary>Text keys of the question before a currency exceeds its limit, and of the message that it has reached it.</summary>
    [Authored, TextKey] public string hardLimitWarningTitleKey = "", hardLimitWarningMsgKey = "", hardLimitErrorMsgKey = "";

    public override string ID => nameof(CurrencySettings);

    /// <summary>Calls the action. If the gain would exceed the currency's limit, asks the player first.</summary>
    public void AskIfFull(CurrencyDefinition currency, int gain, Action goOn)
    {
        if (HasRoom(currency, gain)) goOn();
        else SettingHub.I.UI.OpenConfirmPopup(Localization.Get(hardLimitWarningTitleKey),
            string.Format(CultureInfo.InvariantCulture, Localization.Get(hardLimitWarningMsgKey), LimitOf(currency)), goOn, null, false, "Answer.GoOn");
    }

    /// <summary>Does the same for several gains. Asks only about the first one that would exceed its limit.</summary>
    public void AskIfFull(IEnumerable<KeyValuePair<CurrencyDefinition, int>> gains, Action goOn)
    {
        foreach (var (currency, gain) in gains)
        {
            if (HasRoom(currency, gain)) continue;
            AskIfFull(currency, gain, goOn);
            return;
        }
        goOn();
    }

    public void ShowHardLimitErrorMessage() => UIMessageOverlay.ShowMessage(MessageType.System, Localization.Get(hardLimitErrorMsgKey), "");

    private static int LimitOf(CurrencyDefinition currency) => currency.amountLimitHard >= 1 ? currency.amountLimitHard : Currency.AmountMax;

    private static bool HasRoom(CurrencyDefinition currency, int gain) => (long)CurrencyTools.GetAmount(currency) + gain < LimitOf(currency);
}

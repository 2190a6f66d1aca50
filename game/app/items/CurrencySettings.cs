namespace Stellan.Beta;

/// <summary>Currencies that screens name directly.</summary>
public sealed class CurrencySettings : AbstractAsset
{
    /// <summary>What fights bring.</summary>
    [Authored] public CurrencyDefinition? defaultCurrency;

    /// <summary>The precious one.</summary>
    [Authored] public CurrencyDefinition? iapCurrency;

    /// <summary>Pays for a summon of that kind.</summary>
    [Authored] public CurrencyDefinition? normalScrollCurrency, advancedScrollCurrency;

    /// <summary>Text keys of the question before a currency overflows, and of the refusal.</summary>
    [Authored, TextKey] public string hardLimitWarningTitleKey = "", hardLimitWarningMsgKey = "", hardLimitErrorMsgKey = "";

    public override string ID => nameof(CurrencySettings);

    /// <summary>Goes on at once, or asks first when the purse couldn't hold all of the gain.</summary>
    public void AskIfFull(CurrencyDefinition currency, int gain, Action goOn)
    {
        int limit = currency.amountLimitHard >= 1 ? currency.amountLimitHard : Currency.AmountMax;
        if ((long)CurrencyTools.GetAmount(currency) + gain < limit) goOn();
        else SettingHub.I.UI.OpenConfirmPopup(Localization.Get(hardLimitWarningTitleKey), string.Format(CultureInfo.InvariantCulture, Localization.Get(hardLimitWarningMsgKey), limit), goOn, null, false);
    }

    public void ShowHardLimitErrorMessage() => UIMessageOverlay.ShowMessage(MessageType.System, Localization.Get(hardLimitErrorMsgKey), "");
}

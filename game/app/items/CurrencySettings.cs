namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public CurrencySettings Currency = new();
}

/// <summary>Currencies that screens name directly.</summary>
public sealed class CurrencySettings : AbstractAsset
{
    /// <summary>What common fights pay.</summary>
    [Authored(Required = true)] public CurrencyDefinition defaultCurrency;

    /// <summary>Whoever is about to spend much of it is asked first.</summary>
    [Authored] public CurrencyDefinition? iapCurrency;

    /// <summary>Pays for a summon of that kind.</summary>
    [Authored] public CurrencyDefinition? normalScrollCurrency, advancedScrollCurrency;

    /// <summary>Text keys of the question before a currency overflows, and of the refusal.</summary>
    [Authored, TextKey] public string hardLimitWarningTitleKey = "", hardLimitWarningMsgKey = "", hardLimitErrorMsgKey = "";

    public override string ID => nameof(CurrencySettings);

    /// <summary>Goes on at once, or asks first when the purse couldn't hold all of the gain.</summary>
    public void AskIfFull(CurrencyDefinition currency, int gain, Action goOn)
    {
        if (HasRoom(currency, gain)) goOn();
        else SettingHub.I.UI.OpenConfirmPopup(Localization.Get(hardLimitWarningTitleKey), string.Format(CultureInfo.InvariantCulture, Localization.Get(hardLimitWarningMsgKey), LimitOf(currency)), goOn, null, false, "Answer.GoOn");
    }

    /// <summary>The same for all that a purchase brings: the first that doesn't fit is asked about.</summary>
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

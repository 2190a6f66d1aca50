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

    public void ShowHardLimitErrorMessage() => UIMessageOverlay.ShowMessage(MessageType.System, Localization.Get(hardLimitErrorMsgKey), "");
}

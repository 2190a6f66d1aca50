namespace Stellan.Beta;

public readonly record struct UIAgreementRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Shows the terms: two agreements that the player has to give, and an optional one. Declining ends the game.</summary>
public sealed class UIAgreementPopup : AbstractUIPopupCanvas<UIAgreementPopup, UIAgreementRegistry>
{
    /// <summary>Both have to be on before the player can go on.</summary>
    [Authored(Required = true)] public Toggle privacyPolicyToggle, termsOfServiceToggle;

    /// <summary>Allows messages at night. Hidden if there are none.</summary>
    [Authored(Required = true)] public Toggle nightNotificationsToggle;

    /// <summary>Looks of the confirm button while an agreement is missing, and otherwise.</summary>
    [Authored(Required = true)] public SceneObject buttonOnDisabled, buttonOnEnabled;

    /// <summary>Text keys that say which agreement is missing.</summary>
    [Authored, TextKey] public string privacyPolicyNotAgreedMessageKey = "", termsOfServiceNotAgreedMessageKey = "";

    private static FablewickAgreementsValidator Validator => FablewickAgreementsValidator.I;

    /// <summary>The back key does nothing, because the terms can't be skipped.</summary>
    public override bool Escape() => true;

    public override bool IsEventDisposable => false;

    public void OnPrivacyPolicyToggled(bool _) => Refresh();

    public void OnTermsOfServiceToggled(bool _) => Refresh();

    public void Confirm()
    {
        if (!IsActive) return;
        if (!privacyPolicyToggle.IsOn) Tell(privacyPolicyNotAgreedMessageKey);
        else if (!termsOfServiceToggle.IsOn) Tell(termsOfServiceNotAgreedMessageKey);
        else
        {
            Validator.SetAgreed(true);
            Validator.SetNightNotification(nightNotificationsToggle.IsOn && nightNotificationsToggle.Owner.IsActive);
            IsActive = false;
        }
    }

    public void ConfirmAll()
    {
        privacyPolicyToggle.IsOn = termsOfServiceToggle.IsOn = nightNotificationsToggle.IsOn = true;
        Confirm();
    }

    public void Decline()
    {
        if (!IsActive) return;
        Validator.SetAgreed(false);
        App.Instance.Quit();
    }

    public void Refresh()
    {
        bool isComplete = privacyPolicyToggle.IsOn && termsOfServiceToggle.IsOn;
        buttonOnEnabled.ActiveSelf = isComplete;
        buttonOnDisabled.ActiveSelf = !isComplete;
    }

    protected override void ConstructPopup() => launchAction += Refresh;

    private static void Tell(string key) => App.Instance.SystemMessagePlayer?.Invoke(Localization.Get(key));
}

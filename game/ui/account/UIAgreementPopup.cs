namespace Stellan.Beta;

public readonly record struct UIAgreementRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>The terms: two agreements that must be given, one that may. Whoever declines ends the game.</summary>
public sealed class UIAgreementPopup : AbstractUIPopupCanvas<UIAgreementPopup, UIAgreementRegistry>
{
    /// <summary>Both have to be on before the player can go on.</summary>
    [Authored(Required = true)] public Toggle privacyPolicyToggle, termsOfServiceToggle;

    /// <summary>Messages may also come at night. Hidden while there are none.</summary>
    [Authored(Required = true)] public Toggle nightNotificationsToggle;

    /// <summary>The look of the confirm button while something is missing, and when nothing is.</summary>
    [Authored(Required = true)] public SceneObject buttonOnDisabled, buttonOnEnabled;

    /// <summary>Text keys: what is still missing.</summary>
    [Authored, TextKey] public string privacyPolicyNotAgreedMessageKey = "", termsOfServiceNotAgreedMessageKey = "";

    private static FablewickAgreementsValidator Validator => FablewickAgreementsValidator.I;

    /// <summary>There is no way past the terms.</summary>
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

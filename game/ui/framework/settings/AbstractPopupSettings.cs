namespace Stellan.Beta;

/// <summary>Opens the popups that are needed both at start-up and in the game.</summary>
public abstract class AbstractPopupSettings : AbstractAsset
{
    /// <summary>A message with one button.</summary>
    [Authored(Required = true)] public UIAlertPopup alertPopup;

    /// <summary>The question before something that can't be undone.</summary>
    [Authored(Required = true)] public UIConfirmPopup confirmPopup;

    /// <summary>Offers the ways to sign in.</summary>
    [Authored(Required = true)] public UILoginPopup loginPopup;

    /// <summary>Shows the terms, which a new player has to accept.</summary>
    [Authored(Required = true)] public UIAgreementPopup agreementPopup;

    public void OpenAlertPopup(string title, string message, Action? confirmCallback, bool isCancelable, bool showContactButton) =>
        OpenAlertPopup(title, message, "", confirmCallback, isCancelable, showContactButton);

    public void OpenAlertPopup(string title, string message, string info, Action? confirmCallback, bool isCancelable, bool showContactButton) =>
        UIAlertPopup.Open(new UIAlertPopupRegistry(alertPopup.Owner, title, message, info, confirmCallback, isCancelable, showContactButton));

    /// <summary>
    /// Opens a question. The keys name the texts of the answers. If "no" has a text of its own, it is the golden button, because it lets
    /// the player go on.
    /// </summary>
    public void OpenConfirmPopup(string title, string message, Action? confirmCallback, Action? cancelCallback, bool showContactButton, string? confirmKey = null, string? cancelKey = null) =>
        OpenConfirmPopup(title, message, null, confirmCallback, cancelCallback, showContactButton, confirmKey, cancelKey);

    public void OpenConfirmPopup(
        string title, string message, string? suffix, Action? confirmCallback, Action? cancelCallback, bool showContactButton, string? confirmKey = null, string? cancelKey = null) =>
        UIConfirmPopup.Open(new UIConfirmPopupRegistry(confirmPopup.Owner, title, message, suffix, confirmCallback, cancelCallback, showContactButton)
        {
            ConfirmKey = confirmKey, CancelKey = cancelKey, IsCancelMain = cancelKey != null,
        });

    public void OpenLoginPopup() => UILoginPopup.Open(new UILoginRegistry(loginPopup.Owner));

    public void OpenAgreementPopup() => UIAgreementPopup.Open(new UIAgreementRegistry(agreementPopup.Owner));
}

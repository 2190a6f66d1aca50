namespace Stellan.Beta;

/// <summary>The parameters of an alert. All texts are already localised.</summary>
public readonly record struct UIAlertPopupRegistry(
    SceneObject Prefab, string? Title, string? Message, string? Info, Action? ConfirmCallback, bool IsCancelable, bool ShowContactButton)
    : IUICanvasRegistry
{
    public UIAlertPopupRegistry(SceneObject prefab, string? title, string? message, Action? confirmCallback, bool isCancelable, bool showContactButton)
        : this(prefab, title, message, "", confirmCallback, isCancelable, showContactButton) { }
}

/// <summary>A message with one button. Unless the alert is cancelable, only that button closes it.</summary>
public sealed class UIAlertPopup : AbstractUIPopupCanvas<UIAlertPopup, UIAlertPopupRegistry>, IBackHandler
{
    /// <summary>Shows the heading.</summary>
    [Authored]
    public Label? title;

    /// <summary>Says what has happened.</summary>
    [Authored]
    public Label? message;

    /// <summary>Shows small print. Hidden if there is none.</summary>
    [Authored]
    public Label? info;

    /// <summary>Opens a mail to support.</summary>
    [Authored]
    public SceneObject? contactButton;

    /// <summary>Whether requests to clear the screen close the alert. They don't if only its button may close it.</summary>
    public override bool IsEventDisposable => Registry.IsCancelable;

    /// <summary>Whether the alert's only button ends the program.</summary>
    public bool EndsTheGame => !Registry.IsCancelable && Registry.ConfirmCallback is { } callback && (callback.Target is App || callback == SaveAlerts.SaveAndQuit);

    public void OnConfirmButtonClick()
    {
        if (!IsActive) return;
        Registry.ConfirmCallback?.Invoke();
        IsActive = false;
    }

    /// <summary>Closes the alert without calling its callback, if it is cancelable.</summary>
    public override void OnExitClick()
    {
        if (Registry.IsCancelable) IsActive = false;
    }

    /// <summary>Handles the back key itself until the game is loaded, because nothing else does so before.</summary>
    bool IBackHandler.OnBack() => !(ProjectManager.HasInstance && ProjectManager.I.IsInitialized) && Escape();

    protected override void ConstructPopup() => launchAction += Launch;

    private void Launch()
    {
        // The player must not hit the button of such an alert while doing something else.
        if (EndsTheGame) ComeByItself();
        Show(title, Registry.Title);
        if (message != null) message.Text = Registry.Message ?? "";
        Show(info, Registry.Info);
        if (contactButton != null) contactButton.ActiveSelf = Registry.ShowContactButton;
    }

    private static void Show(Label? label, string? text)
    {
        if (label == null) return;
        label.Owner.ActiveSelf = !string.IsNullOrEmpty(text);
        if (label.Owner.ActiveSelf) label.Text = text!;
    }
}

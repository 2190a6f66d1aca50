namespace Stellan.Beta;

/// <summary>What an alert shows; all texts are localised already.</summary>
public readonly record struct UIAlertPopupRegistry(
    SceneObject Prefab, string? Title, string? Message, string? Info, Action? ConfirmCallback, bool IsCancelable, bool ShowContactButton)
    : IUICanvasRegistry
{
    public UIAlertPopupRegistry(SceneObject prefab, string? title, string? message, Action? confirmCallback, bool isCancelable, bool showContactButton)
        : this(prefab, title, message, "", confirmCallback, isCancelable, showContactButton) { }
}

/// <summary>A message with one button. Unless it is cancelable, only that button closes it.</summary>
public sealed class UIAlertPopup : AbstractUIPopupCanvas<UIAlertPopup, UIAlertPopupRegistry>, IBackHandler
{
    /// <summary>Gets the heading.</summary>
    [Authored]
    public Label? title;

    /// <summary>Gets what has happened.</summary>
    [Authored]
    public Label? message;

    /// <summary>Small print; hidden when there is none.</summary>
    [Authored]
    public Label? info;

    /// <summary>Leads to the support mail.</summary>
    [Authored]
    public SceneObject? contactButton;

    /// <summary>An alert that only its button may close also outlives requests to clear the screen.</summary>
    public override bool IsEventDisposable => Registry.IsCancelable;

    /// <summary>Its only button ends the program.</summary>
    public bool EndsTheGame => !Registry.IsCancelable && Registry.ConfirmCallback is { } callback && (callback.Target is App || callback == SaveAlerts.SaveAndQuit);

    public void OnConfirmButtonClick()
    {
        if (!IsActive) return;
        Registry.ConfirmCallback?.Invoke();
        IsActive = false;
    }

    /// <summary>Closes without the callback, where that is allowed.</summary>
    public override void OnExitClick()
    {
        if (Registry.IsCancelable) IsActive = false;
    }

    /// <summary>Before the game is loaded nobody else hears the back key.</summary>
    bool IBackHandler.OnBack() => !(ProjectManager.HasInstance && ProjectManager.I.IsInitialized) && Escape();

    protected override void ConstructPopup() => launchAction += Launch;

    private void Launch()
    {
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

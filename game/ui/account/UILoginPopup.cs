namespace Stellan.Beta;

public readonly record struct UILoginRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Offers two ways into the game: an account that can be found again, or a guest account.</summary>
public sealed class UILoginPopup : AbstractUIPopupCanvas<UILoginPopup, UILoginRegistry>
{
    /// <summary>Shows the platform's icon.</summary>
    [Authored(Required = true)] public Image icon;

    /// <summary>Shows the offer to sign in with the platform's account.</summary>
    [Authored(Required = true)] public Label label;

    private bool _isChosen;

    public override bool IsEventDisposable => false;

    private static AbstractPlatformDefinition Platform => PlatformSettings.Active;

    public void LoginToPlatform()
    {
        if (Choose()) Platform.LoginWithPlatformAccount();
    }

    /// <summary>Signs the player in as a guest, after a warning. A player who declines is offered both ways again.</summary>
    public void LoginAsGuest()
    {
        if (!Choose()) return;
        var settings = SettingHub.Essential.Platform;
        SettingHub.Essential.OpenConfirmPopup(Localization.Get(settings.guestLoginWarningTitleKey), Localization.Get(settings.guestLoginWarningMessageKey),
            Platform.LoginWithBackEndGuestAccount, Platform.OpenLoginPopup, false, "Answer.AsGuest");
    }

    protected override void ConstructPopup() => launchAction += Launch;

    private void Launch()
    {
        icon.Sprite = Platform.Icon;
        label.Text = Localization.Get(Platform.LogInMessageKey);
    }

    /// <summary>
    /// Closes the popup. Returns false for a second click, which is possible because the popup exists until the end of the frame.
    /// </summary>
    private bool Choose()
    {
        if (_isChosen) return false;
        _isChosen = true;
        Owner.Destroy();
        return true;
    }
}

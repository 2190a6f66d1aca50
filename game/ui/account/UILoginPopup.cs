namespace Stellan.Beta;

public readonly record struct UILoginRegistry(SceneObject Prefab) : IUICanvasRegistry;

/// <summary>Two ways into the game: an account that can be found again, or a guest's.</summary>
public sealed class UILoginPopup : AbstractUIPopupCanvas<UILoginPopup, UILoginRegistry>
{
    /// <summary>Stands for the platform.</summary>
    [Authored(Required = true)] public Image icon;

    /// <summary>Offers the platform's account.</summary>
    [Authored(Required = true)] public Label label;

    private bool _isChosen;

    public override bool IsEventDisposable => false;

    private static AbstractPlatformDefinition Platform => PlatformSettings.Active;

    public void LoginToPlatform()
    {
        if (Choose()) Platform.LoginWithPlatformAccount();
    }

    /// <summary>A guest is warned first. Who thinks again is asked again.</summary>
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

    /// <summary>The popup stays until the end of the frame: a second tap must not count.</summary>
    private bool Choose()
    {
        if (_isChosen) return false;
        _isChosen = true;
        Owner.Destroy();
        return true;
    }
}

namespace Stellan.Beta;

// Screens for the player's settings, and the two screens that save power.
public sealed partial class UISettings
{
    /// <summary>Shows the settings.</summary>
    [Authored] public Lazy<UISettingsPopup?>? settingsPopup;

    /// <summary>Open while power is saved.</summary>
    [Authored] public Lazy<UIPowerSaverOverlay?>? powerSaverOverlay;

    /// <summary>Covers the game while the player is away.</summary>
    [Authored] public Lazy<UIScreenSaverPopup?>? screenSaverPopup;

    public void OpenSettingsPopup()
    {
        // The settings lead to the account's page, and from there to the rankings, which lead here again.
        ProjectManager.I.UI.FindOpen<UISettingsPopup>()?.Dispose();
        UISettingsPopup.Open(new UISettingsRegistry(Template(settingsPopup), 0));
    }

    public void ShowPowerSaverOverlay() => UIPowerSaverOverlay.Open(new UIPowerSaverRegistry(Template(powerSaverOverlay)));

    public void HidePowerSaverOverlay()
    {
        if (UIPowerSaverOverlay.IsValid) UIPowerSaverOverlay.Instance!.Dispose();
    }

    /// <summary>Opens the screen saver, unless it is already open.</summary>
    public void ShowScreenSaverOverlay()
    {
        if (!UIScreenSaverPopup.IsValid) UIScreenSaverPopup.Open(new UIScreenSaverRegistry(Template(screenSaverPopup)));
    }

    public void HideScreenSaverOverlay()
    {
        if (UIScreenSaverPopup.IsValid) UIScreenSaverPopup.Instance!.Dispose();
    }
}

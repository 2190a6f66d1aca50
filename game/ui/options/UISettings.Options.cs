namespace Stellan.Beta;

// What the player sets, and the two screens that save power.
public sealed partial class UISettings
{
    /// <summary>What the player can set.</summary>
    [Authored] public Lazy<UISettingsPopup?>? settingsPopup;

    /// <summary>Stands there while power is saved.</summary>
    [Authored] public Lazy<UIPowerSaverOverlay?>? powerSaverOverlay;

    /// <summary>Covers the game while nobody is there.</summary>
    [Authored] public Lazy<UIScreenSaverPopup?>? screenSaverPopup;

    public void OpenSettingsPopup() => UISettingsPopup.Open(new UISettingsRegistry(Template(settingsPopup), 0));

    public void ShowPowerSaverOverlay() => UIPowerSaverOverlay.Open(new UIPowerSaverRegistry(Template(powerSaverOverlay)));

    public void HidePowerSaverOverlay()
    {
        if (UIPowerSaverOverlay.IsValid) UIPowerSaverOverlay.Instance!.Dispose();
    }

    /// <summary>One at a time.</summary>
    public void ShowScreenSaverOverlay()
    {
        if (!UIScreenSaverPopup.IsValid) UIScreenSaverPopup.Open(new UIScreenSaverRegistry(Template(screenSaverPopup)));
    }

    public void HideScreenSaverOverlay()
    {
        if (UIScreenSaverPopup.IsValid) UIScreenSaverPopup.Instance!.Dispose();
    }
}

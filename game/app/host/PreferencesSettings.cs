namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public PreferencesSettings Preferences = new();
}

/// <summary>Settings of power saving and of manual saves.</summary>
public sealed class PreferencesSettings : AbstractAsset
{
    /// <summary>Account level at which the bonuses of the first days begin.</summary>
    [Authored] public int firstActivateLevel;

    /// <summary>Duration in hours of the bonuses of the first days.</summary>
    [Authored] public int firstActivationDuration;

    /// <summary>Shortest time in seconds between two manual saves.</summary>
    [Authored] public float saveNowCooltime = 60;

    /// <summary>Whether the screen saver opens automatically until the player changes that.</summary>
    [Authored] public bool initialAutoScreenSaverFlag = true;

    /// <summary>Time in seconds without input after which the screen saver opens; 0 for never.</summary>
    [Authored] public float inputSaverInterval = 300;

    /// <summary>Time in seconds on the same screen after which the player counts as away.</summary>
    [Authored] public float canvasSaverInterval = 300;

    /// <summary>Frames per second.</summary>
    [Authored] public int targetFrameRate = 60;

    /// <summary>Frames per second while power is saved.</summary>
    [Authored] public int targetFrameRateOnPowerSaver = 30;

    public override string ID => Id;
}

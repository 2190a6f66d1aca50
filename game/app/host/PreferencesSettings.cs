namespace Stellan.Beta;

public sealed partial class SettingHub
{
    [Authored] public PreferencesSettings Preferences = new();
}

/// <summary>How the game spares the machine, and how often players may ask for a save.</summary>
public sealed class PreferencesSettings : AbstractAsset
{
    /// <summary>The account level at which the bonuses of the first days begin.</summary>
    [Authored] public int firstActivateLevel;

    /// <summary>Hours that the bonuses of the first days last.</summary>
    [Authored] public int firstActivationDuration;

    /// <summary>Seconds between two saves that the player asks for.</summary>
    [Authored] public float saveNowCooltime = 60;

    /// <summary>Whether the screen saver opens by itself until the player decides.</summary>
    [Authored] public bool initialAutoScreenSaverFlag = true;

    /// <summary>Seconds without input before the screen saver opens; 0 for never.</summary>
    [Authored] public float inputSaverInterval = 300;

    /// <summary>Seconds on one screen after which the player counts as away.</summary>
    [Authored] public float canvasSaverInterval = 300;

    /// <summary>Pictures a second.</summary>
    [Authored] public int targetFrameRate = 60;

    /// <summary>Pictures a second while power is saved.</summary>
    [Authored] public int targetFrameRateOnPowerSaver = 30;

    public override string ID => Id;
}

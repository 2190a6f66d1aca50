namespace Wendmoor.Fablewick.UI.Assets;

/// <summary>Whether the player saves power.</summary>
public sealed class PowerSaverStatus : AbstractFlagAsset
{
    /// <summary>True while the power saver is off.</summary>
    [Authored] public bool inverted;

    public override bool Value => ProjectManager.I.Preferences.UsePowerSaver != inverted;
}

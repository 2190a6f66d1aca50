namespace Wendmoor.Fablewick.UI.Assets;

/// <summary>Tells whether the player uses the power saver.</summary>
public sealed class PowerSaverStatus : AbstractFlagAsset
{
    /// <summary>Whether the value is inverted, so that it is true while the power saver is off.</summary>
    [Authored] public bool inverted;

    public override bool Value => ProjectManager.I.Preferences.UsePowerSaver != inverted;
}

namespace Wendmoor.Fablewick;

/// <summary>Switches for trying things out.</summary>
public sealed class DebugOptions
{
    /// <summary>The player's fighters finish whom they hit.</summary>
    public static bool OverridePlayerPowerMax { get; set; }

    /// <summary>The player's fighters can't be hurt.</summary>
    public static bool OverridePlayerArmorMax { get; set; }

    /// <summary>The device's clock counts instead of the server's.</summary>
    public static bool OverrideForceLocalTime { get; set; }
}

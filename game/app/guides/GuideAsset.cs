namespace Stellan.Beta;

/// <summary>One step of the player's way through the game.</summary>
public sealed class GuideAsset : EmptyAsset
{
    /// <summary>Its place among all guides.</summary>
    [Authored] public int index;
}

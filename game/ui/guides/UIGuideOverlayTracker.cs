namespace Wendmoor.Fablewick.Guides;

/// <summary>Marks a part of a screen that guides can point at.</summary>
public sealed class UIGuideOverlayTracker : Component
{
    /// <summary>What it is to guides.</summary>
    [Authored] public TrackerType type;

    /// <summary>Off while nobody must be sent there.</summary>
    public bool IsActive { get; set; } = true;
}

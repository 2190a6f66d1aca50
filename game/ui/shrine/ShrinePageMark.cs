namespace Stellan.Beta;

/// <summary>Marks the way to pages of the shrine while the menu calls there.</summary>
public sealed class ShrinePageMark : WayMark
{
    /// <summary>Counted like the window's own.</summary>
    [Authored] public int[] pages = [];

    protected override bool IsWaiting => Array.Exists(pages, static p => UIMenuOverlay.I?.CallsToShrine(p) == true);
}

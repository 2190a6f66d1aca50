namespace Stellan.Beta;

/// <summary>Marks the way to pages of the shrine while the player has something to spend there.</summary>
public sealed class ShrinePageMark : WayMark
{
    /// <summary>Indices of the pages, as the shrine's window counts them.</summary>
    [Authored] public int[] pages = [];

    protected override bool IsWaiting => Array.Exists(pages, static p => UIMenuOverlay.I?.CallsToShrine(p) == true);
}

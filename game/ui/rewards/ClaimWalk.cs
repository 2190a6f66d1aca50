namespace Stellan.Beta;

/// <summary>One press empties all pages of a display: first the open one, then each other where something waits, all before the player's eyes.</summary>
/// <param name="display">Holds the pages.</param>
/// <param name="claim">Takes what the open page gives; false when that is nothing.</param>
/// <param name="goOn">Opens the next page that gives something; false when none does.</param>
public sealed class ClaimWalk(AbstractUICanvas display, Func<bool> claim, Func<bool> goOn)
{
    /// <summary>Time to see what waits on a page, and that it was taken.</summary>
    private const float SecondsToLook = 0.5f;

    private Routine? _walk;

    public void Begin()
    {
        if (display.IsActive && _walk is not { IsRunning: true }) _walk = display.StartRoutine(Walk());
    }

    private IEnumerator<Wait?> Walk()
    {
        while (display.IsActive && (claim() || goOn()))
        {
            yield return Wait.RealSeconds(SecondsToLook);
            // What came lies above the page for a moment.
            yield return Wait.Until(() => !display.IsActive || ProjectManager.I.UI.TargetEscape == display);
        }
    }
}

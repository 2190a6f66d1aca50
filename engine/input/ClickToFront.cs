namespace Engine;

/// <summary>
/// Finds the click that only brings the window to the front: the player has not seen what lies under it. It goes by the
/// frames' clock: what comes in the same frame belongs together, however slow the machine is.
/// </summary>
public sealed class ClickToFront
{
    /// <summary>Systems bring the window to the front just before they hand on the click that does so, or just after.</summary>
    private const double SecondsApart = 0.1;

    /// <summary>Another program was in front when last seen, and nothing was clicked here since.</summary>
    private bool _wasBehind;

    private double? _inFrontSince;

    public void TellFront() => _inFrontSince = Clock.RealSeconds;

    public void TellBehind() => (_wasBehind, _inFrontSince) = (true, null);

    /// <summary>Whether it is this click, whose button goes down.</summary>
    public bool Take()
    {
        bool isIt = _wasBehind && (_inFrontSince is not { } since || Clock.RealSeconds < since + SecondsApart);
        _wasBehind = false;
        return isIt;
    }
}

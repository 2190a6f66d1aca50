namespace Engine;

/// <summary>Finds the click that only brings the window to the front: the player has not seen what lies under it.</summary>
public sealed class ClickToFront
{
    /// <summary>Systems bring the window to the front just before they hand on the click that does so, or just after.</summary>
    private const double SecondsApart = 0.1;

    /// <summary>Another program was in front when last seen, and nothing was clicked here since.</summary>
    private bool _wasBehind;

    private double? _inFrontSince;

    public void TellFront(double seconds) => _inFrontSince = seconds;

    public void TellBehind() => (_wasBehind, _inFrontSince) = (true, null);

    /// <summary>A button goes down.</summary>
    public bool Take(double seconds)
    {
        bool isIt = _wasBehind && (_inFrontSince is not { } since || seconds < since + SecondsApart);
        _wasBehind = false;
        return isIt;
    }
}

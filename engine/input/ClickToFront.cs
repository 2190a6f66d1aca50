namespace Engine;

/// <summary>
/// Recognises the click that only brings the window to the front, when the player hasn't seen yet what lies under the pointer. Times are
/// measured by the frames' clock: events of the same frame belong together, however slow the machine is.
/// </summary>
public sealed class ClickToFront
{
    /// <summary>
    /// Longest time, in seconds, between the window's coming to the front and the click that has caused it. Systems report them in either
    /// order.
    /// </summary>
    private const double SecondsApart = 0.1;

    /// <summary>Whether another program has been in front since the last click in this window.</summary>
    private bool _wasBehind;

    private double? _inFrontSince;

    public void TellFront() => _inFrontSince = Clock.RealSeconds;

    public void TellBehind() => (_wasBehind, _inFrontSince) = (true, null);

    /// <summary>Returns whether the click whose button has just been pressed only brings the window to the front.</summary>
    public bool Take()
    {
        bool isIt = _wasBehind && (_inFrontSince is not { } since || Clock.RealSeconds < since + SecondsApart);
        _wasBehind = false;
        return isIt;
    }
}

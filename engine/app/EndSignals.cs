namespace Engine;

/// <summary>
/// Handles the system's signals to end the program. After the first signal the game saves and quits; a later signal ends the program at
/// once.
/// </summary>
public sealed class EndSignals
{
    /// <summary>
    /// Time, in seconds, within which several signals count as one: logging out sends two at once, a closed terminal up to three.
    /// </summary>
    private const double SecondsTogether = 2;

    private double _firstAt = double.PositiveInfinity;

    public bool HaveCome => Volatile.Read(ref _firstAt) < double.PositiveInfinity;

    /// <summary>
    /// Records a signal. Returns true if the game is to save and quit by itself, false if the program is to end at once. Called on other
    /// threads.
    /// </summary>
    public bool Take(double seconds)
    {
        Interlocked.CompareExchange(ref _firstAt, seconds, double.PositiveInfinity);
        return seconds - Volatile.Read(ref _firstAt) < SecondsTogether;
    }
}

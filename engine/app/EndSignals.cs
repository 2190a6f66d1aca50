namespace Engine;

/// <summary>The system's signals to end. The game follows the first and saves; one that comes later ends it at once.</summary>
public sealed class EndSignals
{
    /// <summary>Signals within so many seconds belong together: logging out sends two at once, a closed terminal up to three.</summary>
    private const double SecondsTogether = 2;

    private double _firstAt = double.PositiveInfinity;

    public bool HaveCome => Volatile.Read(ref _firstAt) < double.PositiveInfinity;

    /// <summary>Whether the game itself follows this one. Called on other threads.</summary>
    public bool Take(double seconds)
    {
        Interlocked.CompareExchange(ref _firstAt, seconds, double.PositiveInfinity);
        return seconds - Volatile.Read(ref _firstAt) < SecondsTogether;
    }
}

namespace Engine;

/// <summary>
/// Timer for work that would take too long in each frame. It is due at once and then at regular intervals of real time, even while game
/// time is paused.
/// </summary>
public sealed class Ticker(double seconds)
{
    private double _next;

    /// <summary>Returns whether the work is due, and if so begins the next interval. To be called in each frame.</summary>
    public bool Tick()
    {
        if (Clock.RealSeconds < _next) return false;
        Restart();
        return true;
    }

    /// <summary>Begins the next interval, because the work has just been done for another reason.</summary>
    public void Restart() => _next = Clock.RealSeconds + seconds;

    /// <summary>Makes the work due in the next frame.</summary>
    public void Hurry() => _next = 0;
}

namespace Engine;

/// <summary>For what would cost too much in each frame: it is time at once, and then every so many real seconds, also while game time stands still.</summary>
public sealed class Ticker(double seconds)
{
    private double _next;

    /// <summary>Asked in each frame whether it is time again. A yes begins the next interval.</summary>
    public bool Tick()
    {
        if (Clock.RealSeconds < _next) return false;
        Restart();
        return true;
    }

    /// <summary>It was done just now, whoever asked for it.</summary>
    public void Restart() => _next = Clock.RealSeconds + seconds;

    /// <summary>It can't wait any longer than to the next frame.</summary>
    public void Hurry() => _next = 0;
}

namespace Engine;

/// <summary>Game time (scaled), real time and physics time. All are stepped from outside, never read off the machine.</summary>
public static class Clock
{
    /// <summary>Length of one physics step in game seconds.</summary>
    public const float PhysicsDelta = 0.02f;

    private static float _timeScale = 1;

    /// <summary>Game seconds since the start.</summary>
    public static double Seconds { get; private set; }

    /// <summary>Real seconds since the start; go on while game time stands still.</summary>
    public static double RealSeconds { get; private set; }

    /// <summary>Game seconds of this frame.</summary>
    public static float Delta { get; private set; }

    /// <summary>Real seconds of this frame.</summary>
    public static float RealDelta { get; private set; }

    public static long Frame { get; private set; }

    /// <summary>How fast game time runs; 0 stops it. Counts from the next frame on.</summary>
    public static float TimeScale
    {
        get => _timeScale;
        set => _timeScale = Math.Clamp(value, 0, 100);
    }

    internal static void Advance(double realSeconds)
    {
        Frame++;
        RealDelta = (float)realSeconds;
        Delta = (float)(realSeconds * _timeScale);
        RealSeconds += realSeconds;
        Seconds += realSeconds * _timeScale;
    }

    internal static void Reset()
    {
        (Seconds, RealSeconds, Delta, RealDelta, Frame, _timeScale) = (0, 0, 0, 0, 0, 1);
    }
}

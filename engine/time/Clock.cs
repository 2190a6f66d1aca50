namespace Engine;

/// <summary>
/// Game time (scaled), real time and physics time. They are advanced by <see cref="World.Step"/>, never read from the machine's clock.
/// </summary>
public static class Clock
{
    /// <summary>Length of one physics step in game seconds.</summary>
    public const float PhysicsDelta = 0.02f;

    private static float _timeScale = 1;

    /// <summary>Game seconds since the start.</summary>
    public static double Seconds { get; private set; }

    /// <summary>Real seconds since the start. They also count while game time is paused.</summary>
    public static double RealSeconds { get; private set; }

    /// <summary>Game seconds of this frame.</summary>
    public static float Delta { get; private set; }

    /// <summary>Real seconds of this frame.</summary>
    public static float RealDelta { get; private set; }

    public static long Frame { get; private set; }

    /// <summary>Speed of game time; 0 pauses it. Takes effect with the next frame.</summary>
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

namespace Engine;

/// <summary>How many pictures a second are shown: as many as the game asks for, and fewer while hardly anybody looks.</summary>
public static class FrameRate
{
    private const int Highest = 240;

    /// <summary>Enough while another program is in front, or nobody has touched anything for so many seconds.</summary>
    private const int Calm = 30;

    private const double SecondsToCalm = 180;

    /// <param name="ofScreen">Pictures a second that the screen shows.</param>
    /// <param name="isInFront">No other program is.</param>
    public static int Choose(int ofScreen, bool isInFront)
    {
        int rate = Application.TargetFrameRate == int.MaxValue ? ofScreen : Math.Clamp(Application.TargetFrameRate, 1, Highest);
        bool isWatched = isInFront && Clock.RealSeconds - InputQueue.TouchedAt <= SecondsToCalm;
        return isWatched ? rate : Math.Min(rate, Calm);
    }
}

namespace Engine;

/// <summary>
/// Chooses how many frames per second are shown: as many as the game asks for, but fewer while the player is probably not watching.
/// </summary>
public static class FrameRate
{
    private const int Highest = 240;

    /// <summary>Frames per second while another program is in front, or after <see cref="SecondsToCalm"/> seconds without input.</summary>
    private const int Calm = 30;

    private const double SecondsToCalm = 180;

    /// <param name="ofScreen">Refresh rate of the screen, in frames per second.</param>
    /// <param name="isInFront">Whether the game, and no other program, is in front.</param>
    public static int Choose(int ofScreen, bool isInFront)
    {
        int rate = Application.TargetFrameRate == int.MaxValue ? ofScreen : Math.Clamp(Application.TargetFrameRate, 1, Highest);
        bool isWatched = isInFront && Clock.RealSeconds - InputQueue.TouchedAt <= SecondsToCalm;
        return isWatched ? rate : Math.Min(rate, Calm);
    }
}

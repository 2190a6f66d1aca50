namespace Wendmoor.Fablewick;

/// <summary>Compares a party's score with the recommended one, in the same way on all screens that show both.</summary>
public static class ScoreOutlook
{
    /// <summary>
    /// Part of the recommended score from which a party often beats bosses and sometimes wins levels. With repeated attempts, a lane then
    /// makes progress.
    /// </summary>
    private const double Hopeful = 0.8;

    /// <summary>Parts of the recommended score from which a party wins most battles: against bosses, and in other levels.</summary>
    private const double MostBosses = 0.75, MostLevels = 0.87;

    /// <summary>Factor of the recommended score from which a party always wins.</summary>
    private const double Sure = 1.1;

    public static int SureFrom(int advised) => (int)Math.Ceiling(advised * Sure);

    public static bool IsHopeful(int score, int advised) => score >= advised * Hopeful;

    public static bool WinsMostly(double score, GameStageLevel level) => score >= level.RecommendedBattleScore * (level.BossVariantCount > 0 ? MostBosses : MostLevels);

    /// <summary>
    /// Returns the colour of a score. A score that is high enough gets the usual colour, or ink if that is left out. On dark surfaces,
    /// scores that are too low get lighter colours than on paper.
    /// </summary>
    public static Colour ColourOf(int score, int advised, Colour? usual = null, bool isOnDark = false) =>
        score >= advised ? usual ?? Palette.Find("Ink") : Palette.Find((IsHopeful(score, advised) ? "Narrow" : "TooWeak") + (isOnDark ? "Light" : ""));
}

namespace Wendmoor.Fablewick;

/// <summary>What a party's score says beside the one that a level advises. Wherever both stand together they read alike.</summary>
public static class ScoreOutlook
{
    /// <summary>From this part of the advised score on a party sometimes wins: most score at a boss goes into his last blows, a level's many foes forgive less.</summary>
    private const double HopefulAtBoss = 0.8, Hopeful = 0.9;

    public static bool IsHopeful(int score, GameStageLevel? level) => level == null || score >= level.RecommendedBattleScore * (level.BossVariantCount > 0 ? HopefulAtBoss : Hopeful);

    /// <summary>The score's colour: the usual one where it is enough, ink when left out, and lighter ones where it stands on the table instead of paper.</summary>
    public static Colour ColourOf(int score, GameStageLevel? level, Colour? usual = null, bool isOnDark = false) =>
        level == null || score >= level.RecommendedBattleScore ? usual ?? Palette.Find("Ink") : Palette.Find((IsHopeful(score, level) ? "Narrow" : "TooWeak") + (isOnDark ? "Light" : ""));
}

namespace Wendmoor.Fablewick;

/// <summary>What a party's score says beside the advised one. Wherever both stand together they read alike.</summary>
public static class ScoreOutlook
{
    /// <summary>From this part of the advised score on bosses are often beaten, and levels sometimes: a lane that tries again and again gets on.</summary>
    private const double Hopeful = 0.8;

    /// <summary>With so many times the advised score a party wins each time.</summary>
    private const double Sure = 1.1;

    public static int SureFrom(int advised) => (int)Math.Ceiling(advised * Sure);

    public static bool IsHopeful(int score, int advised) => score >= advised * Hopeful;

    /// <summary>The score's colour: the usual one where it is enough, ink when left out, and lighter ones where it stands on the table instead of paper.</summary>
    public static Colour ColourOf(int score, int advised, Colour? usual = null, bool isOnDark = false) =>
        score >= advised ? usual ?? Palette.Find("Ink") : Palette.Find((IsHopeful(score, advised) ? "Narrow" : "TooWeak") + (isOnDark ? "Light" : ""));
}

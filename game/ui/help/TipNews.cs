namespace Stellan.Beta;

/// <summary>
/// Finds tips for signs that the player sees for the first time, so that they are shown once without the pointer, one after the other.
/// Which ones were shown is remembered on this device.
/// </summary>
internal static class TipNews
{
    private const string Key = "Tips.Heard";

    /// <summary>Time in seconds that the player has to look around on a page before a tip appears.</summary>
    private const double SecondsToLook = 1.5;

    private static readonly List<Tip> Shown = [];

    static TipNews() => World.Resetting += Shown.Clear;

    public static void Add(Tip tip)
    {
        if (!WasHeard(tip)) Shown.Add(tip);
    }

    public static void Remove(Tip tip) => Shown.Remove(tip);

    /// <summary>Returns the next tip to show, or null if there is none or the player's attention is wanted elsewhere.</summary>
    public static Tip? Find()
    {
        Shown.RemoveAll(WasHeard);
        // When a page that covers the sign has closed, the player looks around first, as on a new page.
        foreach (var tip in Shown)
            if (Pointer.FindPoint(tip.Owner) == null) tip.ShownSince = Clock.RealSeconds;
        return UIGuideOverlay.IsValid || Floor.IsTakenBy(Turn.Note) ? null : Shown.Find(static tip => Clock.RealSeconds >= tip.ShownSince + SecondsToLook);
    }

    public static void Note(Tip tip) => Tools.Data.Save(Key, $"{Tools.Data.Load(Key, "")} {tip.textKey}");

    private static bool WasHeard(Tip tip) => Tools.Data.Load(Key, "").Split(' ').Contains(tip.textKey);
}

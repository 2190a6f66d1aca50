namespace Stellan.Beta;

/// <summary>Signs that the player sees for the first time: one after the other says what it is for, without being asked. Remembered on this device.</summary>
internal static class TipNews
{
    private const string Key = "Tips.Heard";

    /// <summary>The player has looked around on the page by then.</summary>
    private const double SecondsToLook = 1.5;

    private static readonly List<Tip> Shown = [];

    static TipNews() => World.Resetting += Shown.Clear;

    public static void Add(Tip tip)
    {
        if (!WasHeard(tip)) Shown.Add(tip);
    }

    public static void Remove(Tip tip) => Shown.Remove(tip);

    /// <summary>The next that has something to say, while nobody else speaks or points.</summary>
    public static Tip? Find()
    {
        if (Shown.Count == 0 || UIGuideOverlay.IsValid || Floor.IsTakenBy(Turn.Note)) return null;
        Shown.RemoveAll(WasHeard);
        return Shown.Find(static tip => Clock.RealSeconds >= tip.ShownSince + SecondsToLook && Pointer.FindPoint(tip.Owner) != null);
    }

    public static void Note(Tip tip) => Tools.Data.Save(Key, $"{Tools.Data.Load(Key, "")} {tip.textKey}");

    private static bool WasHeard(Tip tip) => Tools.Data.Load(Key, "").Split(' ').Contains(tip.textKey);
}

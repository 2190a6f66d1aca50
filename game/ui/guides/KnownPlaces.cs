namespace Stellan.Beta;

/// <summary>Which parts of the screens the player has touched, led or by himself: the hand needn't hold him there again. Remembered on this device.</summary>
internal static class KnownPlaces
{
    private const string Key = "Guide_KnownPlaces";

    /// <summary>What is touched alike wherever it stands: the menu, the map's and the kingdom's places, the buttons that fill a party and those that begin a trial.</summary>
    private static readonly Predicate<TrackerType>[] Kinds =
    [
        IsLane,
        static p => p is >= TrackerType.MenuTours and <= TrackerType.MenuShrine,
        static p => p is >= TrackerType.WorldInvasion and <= TrackerType.WorldPortal,
        static p => p is >= TrackerType.KingdomLoot and <= TrackerType.KingdomArtifact,
        static p => p is TrackerType.TourDetailAutoFill or TrackerType.TrialDetailAutoFill or TrackerType.ArenaRosterAutoFill,
        static p => p is TrackerType.TourDetailPlayTrial or TrackerType.TourDetailPlayConquer or TrackerType.SectorChallenge or TrackerType.TrialDetailChallenge,
    ];

    private static HashSet<TrackerType>? _places;

    static KnownPlaces() => World.Resetting += static () => _places = null;

    private static HashSet<TrackerType> Places => _places ??= Read();

    /// <summary>He finds that very place by himself.</summary>
    public static bool Has(TrackerType place) => Places.Contains(Name(place));

    /// <summary>He has touched something of that kind.</summary>
    public static bool HasAkin(TrackerType place) => Has(place) || Array.Exists(Kinds, kind => kind(place) && Places.Any(p => kind(p)));

    public static void Add(TrackerType place)
    {
        if (Places.Add(Name(place))) Tools.Data.Save(Key, string.Join(' ', Places));
    }

    /// <summary>The player has pressed something.</summary>
    public static void OnPressing(SceneObject pressed)
    {
        if (pressed.GetAbove<UIGuideOverlayTracker>() is { } place) Add(place.type);
    }

    private static HashSet<TrackerType> Read()
    {
        var places = new HashSet<TrackerType>();
        foreach (string name in Tools.Data.Load(Key, "").Split(' '))
            if (Enum.TryParse(name, out TrackerType place)) places.Add(place);
        return places;
    }

    /// <summary>All lanes' cards are one.</summary>
    private static TrackerType Name(TrackerType place) => IsLane(place) ? TrackerType.ToursFirstSlotNoCharacter : place;

    private static bool IsLane(TrackerType place) => place is >= TrackerType.ToursFirstSlotNoCharacter and <= TrackerType.ToursEighthSlotConquering;
}

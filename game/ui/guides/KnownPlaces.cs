namespace Stellan.Beta;

/// <summary>Which parts of the screens the player has touched, led or by himself: the hand needn't hold him there again. Remembered on this device.</summary>
internal static class KnownPlaces
{
    private const string Key = "Guide_KnownPlaces";

    /// <summary>Every lane has a card, and the menu's, the map's and the kingdom's places are touched alike.</summary>
    private static readonly (TrackerType First, TrackerType Last)[] Kinds =
    [
        (TrackerType.ToursFirstSlotNoCharacter, TrackerType.ToursEighthSlotConquering),
        (TrackerType.MenuTours, TrackerType.MenuShrine),
        (TrackerType.WorldInvasion, TrackerType.WorldPortal),
        (TrackerType.KingdomLoot, TrackerType.KingdomArtifact),
    ];

    private static HashSet<TrackerType>? _places;

    static KnownPlaces() => World.Resetting += static () => _places = null;

    private static HashSet<TrackerType> Places => _places ??= Read();

    /// <summary>He finds that very place by himself.</summary>
    public static bool Has(TrackerType place) => Places.Contains(Name(place));

    /// <summary>He has touched something of that kind.</summary>
    public static bool HasAkin(TrackerType place) => Has(place) || Array.Exists(Kinds, kind => IsOf(kind, place) && Places.Any(p => IsOf(kind, p)));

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
    private static TrackerType Name(TrackerType place) => IsOf(Kinds[0], place) ? Kinds[0].First : place;

    private static bool IsOf((TrackerType First, TrackerType Last) kind, TrackerType place) => kind.First <= place && place <= kind.Last;
}

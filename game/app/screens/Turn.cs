namespace Wendmoor.Fablewick;

/// <summary>
/// The kinds of requests for the <see cref="Floor"/>, in the order of their priority. Each request waits for those above it that could
/// begin where the player is. Requests that can't begin there hold up nothing. A new kind gets a line here, and its callers ask the floor
/// once.
/// </summary>
public sealed class Turn
{
    /// <summary>
    /// Things that the player has received, results and questions. They open without asking, and everything else waits for them.
    /// </summary>
    public static readonly Turn Reveal = new();

    /// <summary>What was earned while the player was away, and rewards that fly to the purse.</summary>
    public static readonly Turn Reward = new();

    /// <summary>A victory and its rewards, while the player sees them.</summary>
    public static readonly Turn Victory = new();

    /// <summary>A fight that the player has started, and its result.</summary>
    public static readonly Turn Fight = new();

    /// <summary>The gifts of the day. They cover the lanes, and must not hide how a fight ends there.</summary>
    public static readonly Turn Gift = new(AtHome, peace: 1.2);

    /// <summary>A page that the player sees for the first time.</summary>
    public static readonly Turn NewPage = new();

    /// <summary>What is said about something that has just happened, and the steps of a lesson.</summary>
    public static readonly Turn Talk = new();

    /// <summary>The news that a goal was reached.</summary>
    public static readonly Turn Note = new();

    /// <summary>
    /// The news that a land was conquered. The player can meet guardians from home, from a lane's page and from the map, and gets the news
    /// after returning there, even while the lanes continue their own fights.
    /// </summary>
    public static readonly Turn LandNews = new(static top => AtHome(top) || OnMap(top) || top is UITourDetailDisplay, passesFights: true);

    /// <summary>
    /// The news that a lane or a land has opened. The player sees the victory first that led to it. The news also waits while the player is
    /// about to press a button.
    /// </summary>
    public static readonly Turn HomeNews = new(AtHome, isShy: true);

    /// <summary>The hand that points at something. It returns after the requests above it.</summary>
    public static readonly Turn Hand = new();

    /// <summary>The news that a place on the map was won.</summary>
    public static readonly Turn MapNews = new(OnMap);

    /// <summary>The lesson of a new goal. The goal's panel at home can start it even during a fight.</summary>
    public static readonly Turn Goal = new(AtHome);

    /// <summary>An offer that has begun. It waits while the player is about to press a button.</summary>
    public static readonly Turn Offer = new(AtHome, isShy: true);

    /// <summary>A line at home that covers nothing: the news of the day, and less important news for days without any.</summary>
    public static readonly Turn Line = new(AtHome, peace: 4), LineAside = new(AtHome, peace: 4);

    /// <summary>The question for a review. Players who are still busy with the first goals aren't asked.</summary>
    public static readonly Turn Review = new(AtHome, peace: 1800);

    private static int _count;

    private readonly Predicate<AbstractUICanvas?>? _place;

    /// <param name="place">Returns whether the request can begin on the given topmost screen. Null if it can begin everywhere.</param>
    /// <param name="peace">Time in seconds that has to pass after the last popup that opened by itself.</param>
    /// <param name="isShy">Whether the request waits while the player is about to press a button.</param>
    /// <param name="passesFights">Whether the request tells how a fight has ended, and doesn't wait for other fights.</param>
    private Turn(Predicate<AbstractUICanvas?>? place = null, double peace = 0, bool isShy = false, bool passesFights = false) =>
        (_place, Peace, IsShy, PassesFights, Rank) = (place, peace, isShy, passesFights, _count++);

    public double Peace { get; }

    /// <summary>Whether the request waits while the player is about to press a button.</summary>
    public bool IsShy { get; }

    /// <summary>Whether the request can begin although a fight has the floor.</summary>
    public bool PassesFights { get; }

    /// <summary>Position in the order, from 0.</summary>
    public int Rank { get; }

    /// <summary>Whether the player is where the request can begin.</summary>
    public bool IsHere => _place == null || _place(ProjectManager.I.UI.TargetEscape);

    private static bool AtHome(AbstractUICanvas? top) => top is UIToursWindow;

    private static bool OnMap(AbstractUICanvas? top) => top is UIWorldWindow;
}

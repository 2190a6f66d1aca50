namespace Wendmoor.Fablewick;

/// <summary>
/// Whatever speaks or opens without a tap, the first first. Each waits for those above it that could begin where the player
/// is; what can't begin there holds nobody up. A new one gets its line here, and asks <see cref="Floor"/> once.
/// </summary>
public sealed class Turn
{
    /// <summary>What came in, results and questions. They don't ask, and all others wait.</summary>
    public static readonly Turn Reveal = new();

    /// <summary>What was earned while the player was away, and whatever flies to the purse.</summary>
    public static readonly Turn Reward = new();

    /// <summary>A victory is being seen, and what it brings.</summary>
    public static readonly Turn Victory = new();

    /// <summary>A fight that the player has begun by hand, and how it ended.</summary>
    public static readonly Turn Fight = new();

    /// <summary>The day's gifts. They cover the lanes: nobody misses for them how a fight of his ends.</summary>
    public static readonly Turn Gift = new(AtHome, peace: 1.2);

    /// <summary>A page is seen for the first time.</summary>
    public static readonly Turn NewPage = new();

    /// <summary>What is said about something that has just happened, and the steps of a lesson.</summary>
    public static readonly Turn Talk = new();

    /// <summary>A goal is reached.</summary>
    public static readonly Turn Note = new();

    /// <summary>A land is conquered. Guardians are met from home, from a lane's page and from the map: whoever has won hears of it where he comes back to, also while the lanes take up their own fights again.</summary>
    public static readonly Turn LandNews = new(static top => AtHome(top) || OnMap(top) || top is UITourDetailDisplay, passesFights: true);

    /// <summary>A lane or a land has opened. The victory that did so is seen first, and whoever reaches for a button presses that.</summary>
    public static readonly Turn HomeNews = new(AtHome, delay: 2.5, isTimely: static () => !Floor.IsReaching);

    /// <summary>The hand that points. It comes back when those above it are done.</summary>
    public static readonly Turn Hand = new();

    /// <summary>A place was won.</summary>
    public static readonly Turn MapNews = new(OnMap);

    /// <summary>A new goal's lesson, which holds the player: it begins behind the reward that led to it, or once he has done nothing for a while, and leaves him time for a boss who stands ready. Its panel at home begins it at any moment, and it waits for nobody for ever.</summary>
    public static readonly Turn Goal = new(AtHome, delay: 0.8, peace: 5, isTimely: static () => HardFight.IsReadyAnywhere ? Floor.HasRested(60) : Floor.IsAnswered || Floor.HasRested(20));

    /// <summary>An offer that has begun. It answers no press that was meant for something else.</summary>
    public static readonly Turn Offer = new(AtHome, isTimely: static () => Floor.HasRested(5));

    /// <summary>A line at home that covers nothing: the news of the day, and what is told when there are none.</summary>
    public static readonly Turn Line = new(AtHome, peace: 4, isAside: true), LineAside = new(AtHome, peace: 4, isAside: true);

    /// <summary>An offer begins by itself: whoever comes back plays for a while before anybody wants to sell.</summary>
    public static readonly Turn Sale = new(peace: 120);

    /// <summary>Who is on his way through the first goals has other things to do than to judge the game.</summary>
    public static readonly Turn Review = new(AtHome, peace: 1800);

    private static int _count;

    private readonly Predicate<AbstractUICanvas?>? _place;
    private readonly Func<bool>? _isTimely;

    /// <param name="place">Looks at the topmost screen; null for everywhere.</param>
    /// <param name="delay">Seconds from the asking on.</param>
    /// <param name="peace">Seconds without a popup that came by itself.</param>
    /// <param name="isTimely">Whether it suits the player now. Until then all behind it wait, too, but for what is aside.</param>
    /// <param name="isAside">It is in nobody's way.</param>
    /// <param name="passesFights">It tells how a fight has ended, and waits for no other fight.</param>
    private Turn(Predicate<AbstractUICanvas?>? place = null, double delay = 0, double peace = 0, Func<bool>? isTimely = null, bool isAside = false, bool passesFights = false) =>
        (_place, Delay, Peace, _isTimely, IsAside, PassesFights, Rank) = (place, delay, peace, isTimely, isAside, passesFights, _count++);

    public double Delay { get; }

    public double Peace { get; }

    /// <summary>It covers nothing, and waits for nobody who takes his time.</summary>
    public bool IsAside { get; }

    /// <summary>It begins though a fight has the floor.</summary>
    public bool PassesFights { get; }

    /// <summary>Its place in the list, the first is 0.</summary>
    public int Rank { get; }

    /// <summary>The player is where it may begin.</summary>
    public bool IsHere => _place == null || _place(ProjectManager.I.UI.TargetEscape);

    public bool IsTimely => _isTimely == null || _isTimely();

    private static bool AtHome(AbstractUICanvas? top) => top is UIToursWindow;

    private static bool OnMap(AbstractUICanvas? top) => top is UIWorldWindow;
}

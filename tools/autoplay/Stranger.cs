namespace Autoplay;

/// <summary>
/// Plays like somebody who has never seen the game. He does what the game asks for. If it asks for nothing, he taps golden buttons first,
/// then those with a badge, and goes back if he has just tried them all. After a lost trial, he avoids trials for a while. Prints each
/// action with its time.
/// </summary>
public sealed class Stranger(HeadlessHost host, Script script)
{
    private const double SecondsToLook = 1, SecondsToHold = 3, SecondsOfMemory = 25, SecondsOfShame = 180;

    /// <summary>Paths, from a button, to the signs that something waits behind it.</summary>
    private static readonly string[] Marks =
    [
        "Mark", "Free/Mark", "NewMark/Mark", "Grade/Open/NewMark/Mark", "HeroUpgradeMark/Open/NewMark/Mark",
        .. Enum.GetNames<CharacterUpgradeType>().Select(static way => $"Marks/Can{way[..^"Level".Length]}/Arrow"),
    ];

    /// <summary>Names of the buttons that lead to a trial.</summary>
    private static readonly string[] Dares = ["Challenge", "Start", "Fight", "Bubble"];

    private static readonly Predicate<SceneObject>[] Tastes =
    [
        HasFinger,
        static o => o.Find("Away/Marks/GoalMark/Mark") is { IsActive: true },
        static o => IsGold(o) || o.Children.Any(IsGold),
        static o => o.Find("Invitation/Worthwhile/Free/Go") is { IsActive: true } || o.Find("Invitation/Needed") is { IsActive: true },
        static o => o is { Name: "Can" or "On", Parent.Name: "One" or "Raise" },
        HasMark,
        static o => o is { Name: "Progress" or "Conquer", Parent.Name: "Goals" } or { Name: "SendOn" } or { Name: "Button" or "Limits" or "Teal", Parent.Name: "LevelUp" },
        static o => o.Parent is { } above && HasMark(above),
    ];

    private readonly Follower _follower = new(script);
    private readonly Dictionary<SceneObject, double> _touched = [];
    private string _goal = "";
    private double _lostAt = -SecondsOfShame;

    private static string Goal => ProjectManager.I.Guide.Current?.AssetID ?? "";

    private static bool IsHome => UIToursWindow.IsValid && Script.FindPages().Count == 0;

    public void Play(double seconds)
    {
        // Right after the program's start, the only possible way is the one to home.
        if (!WayHome.HasArrived) new WayHome(host, script).Enter();
        for (double end = Clock.RealSeconds + seconds; Clock.RealSeconds < end;)
        {
            if (Goal != _goal) Note("new goal", "");
            _goal = Goal;
            if (_follower.FollowOnce()) continue;
            host.Step(SecondsToLook);
            if (FindOffer() is { } offer)
            {
                _touched[offer] = Clock.RealSeconds;
                if (World.Find("TrialDefeat") != null) _lostAt = Clock.RealSeconds;
                Note("touches", offer.Path);
                if (offer is { Name: "Button" or "Gold" or "Teal", Parent.Name: "LevelUp" }) Pointer.Hold(offer, SecondsToHold);
                else Pointer.Tap(offer);
            }
            else if (!IsHome && World.Find<UITrialPopup>() is not { IsActive: true } && !_follower.FollowOnce())
            {
                Note("goes back", "");
                if (Script.FindPages().Count > 0) script.GoBack();
                else if (Script.Sees("Buttons/Tours")) script.Tap("Buttons/Tours");
            }
        }
    }

    private SceneObject? FindOffer()
    {
        bool isAshamed = Clock.RealSeconds < _lostAt + SecondsOfShame;
        var buttons = World.FindAll<Button>().Select(static b => b.Owner)
            .Where(o => !(isAshamed && Dares.Contains(o.Name))
                && Clock.RealSeconds > _touched.GetValueOrDefault(o, -SecondsOfMemory) + SecondsOfMemory
                && Pointer.FindPoint(o) != null)
            // Buttons of the page come before those of the menu.
            .OrderBy(static o => o.GetAbove<UIMenuOverlay>() != null).ToList();
        return Array.ConvertAll(Tastes, taste => buttons.Find(taste)).FirstOrDefault(static o => o != null);
    }

    /// <summary>
    /// Returns whether a lesson's hand points at the object without blocking the rest of the screen. The player needn't follow such a hand.
    /// </summary>
    private static bool HasFinger(SceneObject o) =>
        World.Find<UIGuideOverlay>() is { IsClosing: false, guideRect: { } frame } && frame.WorldRect.Contains(((RectShape)o.Transform).WorldRect.Centre);

    private static bool IsGold(SceneObject o) => o is { IsActive: true } && o.Get<Panel>() is { Style.Name: "MainButton" or "Badge" } && o.Name != "Mark";

    private static bool HasMark(SceneObject o) => Array.Exists(Marks, path => o.Find(path) is { IsActive: true });

    private static void Note(string what, string which)
    {
        string? page = Canvas.All.Select(static c => c.Name)
            .FirstOrDefault(static n => n is not ("StatusOverlay" or "MenuOverlay" or "MessageOverlay" or "LoadOverlay"));
        Console.WriteLine($"{Clock.RealSeconds,6:0.0} {what,-9} {Goal,-16} {CharacterFactory.Instance.Instances.Count,2} heroes  {page}  {which}");
    }
}

namespace Autoplay;

/// <summary>Leads to the home screen, from the program's first picture or from anywhere in the game.</summary>
public sealed class WayHome(HeadlessHost host, Script script)
{
    private const double LongestStart = 60, LongestWay = 60, SecondsBetween = 0.4;

    /// <summary>
    /// Time, in seconds, without a new page after which home counts as free. Pages that open there by themselves come one after the other.
    /// </summary>
    private const double SecondsOfQuiet = 2;

    /// <summary>
    /// Buttons that are pressed between the program's start and home: the answers to a new player's questions, and the title's own button.
    /// An existing player meets fewer of them.
    /// </summary>
    private static readonly string[] Steps = ["All", "Guest", "Answers/Confirm", "Buttons/Confirm", "Touch", "Skip"];

    private int _questions;

    /// <summary>Whether the game has begun and the title is gone.</summary>
    public static bool HasArrived => Script.Sees("Buttons/Tours") && World.Find<UITitleWindow>() == null;

    /// <summary>Accepts all terms and signs in as a guest, until home is open.</summary>
    public void Enter()
    {
        for (double end = Clock.RealSeconds + LongestStart; !HasArrived; host.Step())
        {
            if (Clock.RealSeconds > end) throw new ScriptException($"there is no way home; open screens: {string.Join(", ", Canvas.All.Select(static c => c.Name))}");
            if (Array.Find(Steps, Script.CanTap) is not { } step) continue;
            script.Tap(step);
            host.Step(SecondsBetween);
        }
    }

    /// <summary>Goes home and closes all pages above it. A lesson's hand stays; it is for <see cref="Follower"/> to follow.</summary>
    public void Go()
    {
        if (!HasArrived) Enter();
        double end = Clock.RealSeconds + LongestWay;
        for (double quietSince = Clock.RealSeconds; Clock.RealSeconds < quietSince + SecondsOfQuiet;)
        {
            if (Clock.RealSeconds > end) throw new ScriptException($"home never lies free; open screens: {string.Join(", ", Canvas.All.Select(static c => c.Name))}");
            if (Follower.FindHand() != null) return;
            if (Leave()) quietSince = Clock.RealSeconds;
            host.Step(SecondsBetween);
        }
    }

    /// <summary>Takes one step towards home. Returns false if nothing is open above it.</summary>
    private bool Leave()
    {
        // If the game asks a second time whether to leave, the answer is yes.
        if (Script.CanTap("Answers/Confirm") && !Hand.IsAskedToLeave && ++_questions % 2 == 0) script.Tap("Answers/Confirm");
        else if (World.Find<UIDialogueOverlay>() is { IsActive: true } || Script.FindPages().Exists(static p => p is not UIGuideOverlay)) script.GoBack();
        else if (UIToursWindow.IsValid) return false;
        else script.Tap("Buttons/Tours");
        return true;
    }
}

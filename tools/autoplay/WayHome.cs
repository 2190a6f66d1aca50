namespace Autoplay;

/// <summary>To the home screen, from the program's first picture or from anywhere in the game.</summary>
public sealed class WayHome(HeadlessHost host, Script script)
{
    private const double LongestStart = 60, LongestWay = 60, SecondsBetween = 0.4;

    /// <summary>What opens by itself at home comes one after the other.</summary>
    private const double SecondsOfQuiet = 2;

    /// <summary>What a new player is asked, and the title's own button. Whoever was here before finds fewer of them.</summary>
    private static readonly string[] Steps = ["All", "Guest", "Answers/Confirm", "Buttons/Confirm", "Touch", "Skip"];

    private int _questions;

    /// <summary>The game has begun: no title lies before it any more.</summary>
    public static bool HasArrived => Script.Sees("Buttons/Tours") && World.Find<UITitleWindow>() == null;

    /// <summary>Agrees to everything and signs in as a guest, until home is there.</summary>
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

    /// <summary>Then nothing lies over home but a lesson's hand, which <see cref="Follower"/> would go after.</summary>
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

    /// <summary>One step; false when nothing lies over home.</summary>
    private bool Leave()
    {
        // Who is asked again whether to leave means it.
        if (Script.CanTap("Answers/Confirm") && !Hand.IsAskedToLeave && ++_questions % 2 == 0) script.Tap("Answers/Confirm");
        else if (World.Find<UIDialogueOverlay>() is { IsActive: true } || Script.FindPages().Exists(static p => p is not UIGuideOverlay)) script.Press("Escape");
        else if (UIToursWindow.IsValid) return false;
        else script.Tap("Buttons/Tours");
        return true;
    }
}

using Corvane.EngineTools.LocalizationSystem;

namespace Autoplay;

/// <summary>
/// Taps at random, with a preference for buttons that it has tapped least, and types into every field, like a child left alone with the
/// game. It can always return home from there, or reports that there is no way.
/// </summary>
public sealed class Hand(HeadlessHost host, Script script, Random chance)
{
    private const double LongestWayHome = 300, SecondsToOpen = 0.5;

    /// <summary>Probability of opening another screen from home, and of going back from anywhere else.</summary>
    private const double Restlessness = 0.25, Boredom = 0.08;

    /// <summary>Number of questions that are answered with no on the way home, before one may be answered with yes.</summary>
    private const int QuestionsRefused = 3;

    /// <summary>Texts to type: a coupon, a whispered message, a name, special characters, and letters of another script.</summary>
    private static readonly string[] Words = ["FABLEWICK", "/w Odile hello", "Ember", "<b>&;", "가나다"];

    private readonly Dictionary<string, int> _taps = [];

    /// <summary>Whether home is open and can be used, with no page above it.</summary>
    public static bool IsHome => UIToursWindow.IsValid && Script.FindPages().Count == 0 && World.Find("Buttons/Manager") is { } button && Pointer.FindPoint(button) != null;

    /// <summary>Whether the game asks whether to quit it or to delete the account.</summary>
    public static bool IsAskedToLeave => World.FindAll<UIConfirmPopup>().Exists(static p => p.title!.Text == Localization.Get(SettingHub.I.App.exitTitleKey)
        || p.title.Text == Localization.Get(PlatformSettings.Active.deleteAccountWarningTitleKey2));

    /// <summary>Name of the topmost screen, for reports.</summary>
    public static string Place => World.FindAll<AbstractUICanvas>().Where(static c => c is { IsActive: true, Type: not CanvasType.Persistant }).MaxBy(static c => c.Order)?.Name ?? "";

    /// <summary>Number of different buttons that have been tapped so far.</summary>
    public int Known => _taps.Count;

    /// <summary>Does one random thing in the current screen, and gives the game a moment to react.</summary>
    public void Touch()
    {
        // The last tap may still wait until clicks count again.
        while (Pointer.IsBusy && !host.HasEnded) host.Step();
        if (IsHome && chance.NextDouble() < Restlessness)
        {
            // The page for developers isn't available to players, and leads to the terms of use again.
            var screens = Album.FindScreens().Where(static s => s.Key != nameof(UISettings.OpenDebugPopup)).ToList();
            screens[chance.Next(screens.Count)].Value();
        }
        else if (!IsHome && chance.NextDouble() < Boredom) script.GoBack();
        else if (FindTarget() is { } target)
        {
            _taps[target.Path] = _taps.GetValueOrDefault(target.Path) + 1;
            Pointer.Tap(target);
            // Sometimes taps twice, as players do by mistake.
            if (chance.Next(4) == 0) Pointer.Tap(target);
            if (target.Get<TextField>() != null)
            {
                host.Step(0.1);
                script.Play(new StringReader($"type {Words[chance.Next(Words.Length)]}"));
            }
        }
        Rest(SecondsToOpen * (0.2 + chance.NextDouble()));
    }

    /// <summary>Returns home from anywhere, including battles, adverts and questions.</summary>
    public void GoHome()
    {
        double end = Clock.RealSeconds + LongestWayHome;
        int questions = 0;
        while (!host.HasEnded && !IsHome)
        {
            if (Clock.RealSeconds > end) throw new ScriptException($"there is no way home; open screens: {string.Join(", ", Canvas.All.Select(static c => c.Name))}");
            if (World.Find<UIAlertPopup>()?.Owner.Find("Window/Buttons/Confirm") is { } read) Pointer.Tap(read);
            else if (IsAskedToLeave && Script.CanTap("Answers/Cancel")) Script.TryTap("Answers/Cancel");
            else if (World.Find("Target/Touch") is { } lesson && Pointer.FindPoint(lesson) != null) Pointer.Tap(lesson);
            // If the question whether to leave comes again and again, it is answered with yes, but at random: a question that is just
            // closing ignores its answer, and with a fixed rhythm every yes could meet such a question.
            else if (Script.CanTap("Answers/Cancel")) Script.TryTap(++questions > QuestionsRefused && chance.Next(2) == 0 ? "Answers/Confirm" : "Answers/Cancel");
            // A duel that has been prepared can't be left by key.
            else if (Script.CanTap("Paper/Abort")) Script.TryTap("Paper/Abort");
            // Escape is pressed at random: with a fixed rhythm, the answers to an advert's questions could start the same advert again
            // forever.
            else if (Script.FindPages().Count > 0 && chance.Next(5) != 0) script.GoBack();
            else if (Script.FindPages().Count > 0 && FindTarget() is { } any) Pointer.Tap(any);
            else if (World.Find("Buttons/Tours") is { } home) Pointer.Tap(home);
            Rest(SecondsToOpen);
        }
    }

    private void Rest(double seconds)
    {
        for (double end = Clock.RealSeconds + seconds; Clock.RealSeconds < end && !host.HasEnded;) host.Step();
    }

    /// <summary>Returns one of the reachable controls that have been tapped least.</summary>
    private SceneObject? FindTarget()
    {
        var open = World.FindAll<Control>().Where(static c => c is Button or Toggle or TextField && c.IsUsable && Pointer.FindPoint(c.Owner) != null).Select(static c => c.Owner).ToList();
        return open.Count == 0 ? null : open.OrderBy(o => _taps.GetValueOrDefault(o.Path) + chance.NextDouble() * 2).First();
    }
}

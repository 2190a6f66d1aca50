using Corvane.EngineTools.LocalizationSystem;

namespace Autoplay;

/// <summary>Taps whatever can be tapped, what it knows least first, and types into every field: a child alone with the game. It always finds home again, or says that there is no way.</summary>
public sealed class Hand(HeadlessHost host, Script script, Random chance)
{
    private const double LongestWayHome = 300, SecondsToOpen = 0.5;

    /// <summary>How often it jumps to another screen from home, and goes back from anywhere else.</summary>
    private const double Restlessness = 0.25, Boredom = 0.08;

    /// <summary>On the way home nothing is confirmed before.</summary>
    private const int QuestionsRefused = 3;

    /// <summary>A coupon, a whisper, a name, and what nobody should write.</summary>
    private static readonly string[] Words = ["FABLEWICK", "/w Odile hello", "Ember", "<b>&;", "가나다"];

    private readonly Dictionary<string, int> _taps = [];

    /// <summary>Nothing lies over home, which can be used.</summary>
    public static bool IsHome => UIToursWindow.IsValid && Script.FindPages().Count == 0 && World.Find("Buttons/Manager") is { } button && Pointer.FindPoint(button) != null;

    /// <summary>For now, or for good.</summary>
    public static bool IsAskedToLeave => World.FindAll<UIConfirmPopup>().Exists(static p => p.title!.Text == Localization.Get(SettingHub.I.App.exitTitleKey)
        || p.title.Text == Localization.Get(PlatformSettings.Active.deleteAccountWarningTitleKey2));

    /// <summary>The screen on top, for notes.</summary>
    public static string Place => World.FindAll<AbstractUICanvas>().Where(static c => c is { IsActive: true, Type: not CanvasType.Persistant }).MaxBy(static c => c.Order)?.Name ?? "";

    /// <summary>How many different buttons it has tapped.</summary>
    public int Known => _taps.Count;

    /// <summary>One thing, wherever the game stands; then the game has a moment to answer.</summary>
    public void Touch()
    {
        if (IsHome && chance.NextDouble() < Restlessness)
        {
            // The developers' page is no player's, and asks for the terms again.
            var screens = Album.FindScreens().Where(static s => s.Key != nameof(UISettings.OpenDebugPopup)).ToList();
            screens[chance.Next(screens.Count)].Value();
        }
        else if (!IsHome && chance.NextDouble() < Boredom) script.Press("Escape");
        else if (FindTarget() is { } target)
        {
            _taps[target.Path] = _taps.GetValueOrDefault(target.Path) + 1;
            Pointer.Tap(target);
            // Twice where once was meant.
            if (chance.Next(4) == 0) Pointer.Tap(target);
            if (target.Get<TextField>() != null)
            {
                host.Step(0.1);
                script.Play(new StringReader($"type {Words[chance.Next(Words.Length)]}"));
            }
        }
        Rest(SecondsToOpen * (0.2 + chance.NextDouble()));
    }

    /// <summary>Back from anywhere, also through battles, adverts and questions.</summary>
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
            // Who is asked again and again whether to leave means it. By chance: a question that is just closing takes no answer, and in step with it every one that counts would be a no.
            else if (Script.CanTap("Answers/Cancel")) Script.TryTap(++questions > QuestionsRefused && chance.Next(2) == 0 ? "Answers/Confirm" : "Answers/Cancel");
            // No key leads away from a rival who has been met.
            else if (Script.CanTap("Paper/Abort")) Script.TryTap("Paper/Abort");
            // By chance: in step with an advert's questions it would begin the same advert for ever.
            else if (Script.FindPages().Count > 0 && chance.Next(5) != 0) script.Press("Escape");
            else if (Script.FindPages().Count > 0 && FindTarget() is { } any) Pointer.Tap(any);
            else if (World.Find("Buttons/Tours") is { } home) Pointer.Tap(home);
            Rest(SecondsToOpen);
        }
    }

    private void Rest(double seconds)
    {
        for (double end = Clock.RealSeconds + seconds; Clock.RealSeconds < end && !host.HasEnded;) host.Step();
    }

    /// <summary>Among what can be reached, one of those it has tapped least.</summary>
    private SceneObject? FindTarget()
    {
        var open = World.FindAll<Control>().Where(static c => c is Button or Toggle or TextField && c.IsUsable && Pointer.FindPoint(c.Owner) != null).Select(static c => c.Owner).ToList();
        return open.Count == 0 ? null : open.OrderBy(o => _taps.GetValueOrDefault(o.Path) + chance.NextDouble() * 2).First();
    }
}

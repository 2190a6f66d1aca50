/*
 * The whole game is started on an empty temporary folder and led by taps from the terms through
 * guest sign-in, title and story to home, then on to the settings and the screen saver. Waiting is
 * done by Until and taps by Tap, and both step the game while they try, because screens appear
 * only as the start goes on. End has to undo the shared settings and stop game and services before
 * the folder goes.
 */
using Services;

namespace Scenes.Game;

/// <summary>
/// Shows a new player's way to the home screen, in the whole game with its services. The data folder is deleted afterwards.
/// </summary>
public sealed class FirstStartScene : TestScene
{
    private readonly string _folder = Directory.CreateTempSubdirectory("start").FullName;
    private readonly EmbeddedServices _services;

    public FirstStartScene()
    {
        // Content read in the background would take real time, which the stepped clock doesn't
        // wait for.
        Content.LoadsAtOnce = true;
        (string formerFolder, Application.DataFolder) = (Application.DataFolder, _folder);
        // The data folder is a global setting, so it points to the temporary folder only while the
        // game begins and is put back right after.
        _services = GameProgram.Begin(new DateTimeOffset(2026, 3, 2, 9, 20, 0, TimeSpan.Zero), 1);
        Application.DataFolder = formerFolder;
        // The first dialogue has a scene of its own.
        GuideSettings.IsOff = true;

        AddStep("Terms", UntilOpen<UIAgreementPopup>);
        AddStep("Accept none", () => Tap("Missing"));
        AddStep("Accept all", () => Tap("All"));
        AddStep("Ways to sign in", UntilOpen<UILoginPopup>);
        AddStep("As a guest", () => Tap("Guest"));
        AddStep("Yes", () => Tap("Confirm"), 0.2);
        AddStep("Title", () => Until(static () => World.Find("Touch") != null), 1);
        AddStep("Touch", () => Tap("Touch"), 1.5);
        // Three taps turn to pages 2, 3 and 4; the fourth, in the next step, leaves the story.
        for (int i = 2; i <= 4; i++) AddStep($"Story, page {i}", () => Tap("Next"), 1);
        AddStep("Begin", () => Tap("Next"), 3);
        AddCheck("home is open", static () => App.Instance.IsPlaying && World.Find<UIToursWindow>() != null);
        AddStep("Settings", () => Tap("Settings"), 1);
        AddStep("Korean", () => Tap("Language/Next"));
        AddStep("Account", () => Tap("Tabs/AccountTab"));
        AddStep("Settings closed", () => Tap("SettingsPopup/Window/Header/Close"));
        AddStep("Screen saver", static () => SettingHub.I.UI.ShowScreenSaverOverlay(), 4);
        AddStep("Back", static () => World.Find<UIScreenSaverPopup>()!.slider!.Value = 1);
        AddStep("A review", static () => SettingHub.I.UI.OpenReviewThisGamePopup());
    }

    protected override void End()
    {
        Content.LoadsAtOnce = false;
        // The game is told to quit while its services still run, and the folder is deleted last,
        // once they no longer use it.
        World.TellQuit();
        _services.Dispose();
        Directory.Delete(_folder, true);
    }

    private void UntilOpen<T>() where T : AbstractUICanvas => Until(static () => World.Find<T>() != null);

    private void Until(Func<bool> isTrue)
    {
        // Tests before it steps, so a condition that already holds costs no time. The 20 seconds
        // are game time, in steps of 0.1.
        for (double t = 0; !isTrue(); t += 0.1)
        {
            if (t > 20) throw new TimeoutException("The start stands still");
            Step(0.1);
        }
    }

    private void Tap(string name)
    {
        // Tries 20 times with 0.05 between, about one second, since an element may still be
        // missing or covered while a screen moves in.
        for (int i = 0; i < 20; i++)
        {
            if (World.Find(name) is { } found && Pointer.Tap(found)) return;
            Step(0.05);
        }
        throw new InvalidOperationException($"{name} can't be reached");
    }
}

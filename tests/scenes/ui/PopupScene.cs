/*
 * Opens alerts, questions, toasts and the waiting layer one after another over a copied screen,
 * and checks what closes them, whether they call back and how they affect game time. Popups come
 * from SettingHub, toasts from UIMessageOverlay, and the waiting layer answers requests that this
 * scene sends through PingSystem. Most popups must be closed before the next step, since the
 * checks count those that are open.
 */
namespace Scenes.UI;

/// <summary>Alerts, questions, toasts and the waiting layer over a screen, in both languages.</summary>
public sealed class PopupScene : TestScene, IPingSender
{
    private const string Long = "Old Mossback still guards the far end of the meadow. Do you want to leave your party there for the night and go on without it?";

    /// <summary>
    /// Raised by each popup that is given Count. It is compared once, after the first alert, when a
    /// single answer has come in.
    /// </summary>
    private int _answers;

    public PopupScene()
    {
        Localization.InitializeByAutoLoadedAssets(null, true);
        Localization.Language = DeviceLanguage.English;
        foreach (string part in (string[])["Gallery", "MessageOverlay", "LoadOverlay"]) Content.Get<SceneObject>(part).Copy();
        var hub = SettingHub.Essential;

        // Localization.Get runs inside the step, so the text is in the language chosen by then and
        // not the one at construction.
        AddStep("Alert", () => hub.OpenAlertPopup("Maintenance", Localization.Get("System.Maintenance.Body"), Count, false, false));
        AddStep("Back key", static () => Back<UIAlertPopup>());
        AddCheck("only its button closes it", () => Is<UIAlertPopup>(1));
        AddStep("Confirm", () => Tap("Confirm"));
        AddCheck("it is gone and has called back", () => Is<UIAlertPopup>(0) && _answers == 1);
        AddStep("Server error", () => hub.ServerError.onUserBlock.OpenAlert(null, Count));
        AddStep("Close it", () => Tap("Confirm"));
        // The first of the two flags is true here and false in the first alert. The Back key
        // closes this one but left that one open.
        AddStep("Alert with small print", () => hub.OpenAlertPopup("Three new heroes", Long, "Season 4 ends in 12 days", null, true, false));
        AddStep("Back key closes it", static () => Back<UIAlertPopup>());
        AddCheck("it is gone", () => Is<UIAlertPopup>(0));

        AddStep("Question", () => hub.OpenConfirmPopup("Leave the stage?", Long, Count, null, false));
        // The question holds the time scale at 0, and closing it must bring back 1, or the game
        // would stay frozen.
        AddCheck("game time stands still", () => TimeScale == 0);
        AddStep("Toast over it", () => UIMessageOverlay.ShowMessage(MessageType.System, "", "Not enough gold"));
        AddStep("Cancel", () => Tap("Cancel"));
        AddCheck("game time goes on", () => Is<UIConfirmPopup>(0) && TimeScale == 1);
        AddStep("Question without title", () => hub.OpenConfirmPopup("", "Spend 300 gems on ten summons?", Localization.Get("ServerError.Reconnect"), Count, null, true));
        AddStep("Yes", () => Tap("Confirm"));

        AddStep("In Korean", () => Localization.Language = DeviceLanguage.Korean);
        AddStep("Server error in Korean", () => hub.ServerError.c408EconnAbortedTimeout.OpenConfirm(null, Localization.Get(hub.ServerError.reconnectMessageKey), null, null));
        AddStep("Again", () => Tap("Confirm"));
        AddStep("In English", () => Localization.Language = DeviceLanguage.English);
        AddStep("Preparation alert", () => hub.OpenPreparationAlertPopup("Not open yet", Localization.Get("System.Preparation.Body"), null, true, false));
        AddStep("Close the preparation alert", () => Tap("Confirm"));

        AddStep("Note", () => UIMessageOverlay.ShowMessage(MessageType.Guide, "Goal reached", "Lirael has grown to level 40 and waits at the shrine for the reward that you promised her"));
        AddStep("System toast", () => UIMessageOverlay.ShowMessage(MessageType.System, "Shrine", "Found: Hollow-wood bow"));
        // Long enough for the note and the toasts to leave by themselves, as nothing here
        // dismisses them.
        AddStep("Let them go", static () => { }, 5.5f);
        AddCheck("no toast is left", () => World.FindAll<UIMessageOverlayItem>().Count == 0);

        AddStep("Wait for the server", () => PingSystem.Ping(this, new UILoadActivateRequest("Gathering the party …", 0)), 1);
        // The tap must fail, because the layer has to catch it. Pointer.Tap is called directly,
        // since the helper below would throw.
        AddCheck("it covers everything", () => UILoadOverlay.I!.IsFullyVisible && !Pointer.Tap(World.Find("Level up")!));
        AddStep("Go on", () => PingSystem.Ping(this, new UILoadDeactivateRequest(0)), 1);
        // Asks for IsVisible and not IsFullyVisible, so a layer that is still fading out fails
        // too.
        AddCheck("it is gone again", () => !UILoadOverlay.I!.IsVisible);
    }

    /// <summary>
    /// Compares the exact number, so a popup opened twice is noticed as well.
    /// </summary>
    private static bool Is<T>(int count) where T : Component => World.FindAll<T>().Count == count;

    /// <summary>
    /// Calls Escape on the popup itself, without sending a key through the input.
    /// </summary>
    private static void Back<T>() where T : AbstractUICanvas => World.Find<T>()!.Escape();

    private static void Tap(string name)
    {
        if (!Pointer.Tap(World.Find(name)!)) throw new InvalidOperationException($"{name} can't be reached");
    }

    private void Count() => _answers++;
}

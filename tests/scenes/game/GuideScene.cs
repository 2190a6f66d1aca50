/*
 * Goals are switched on here, so the first dialogue comes by itself after the start and has to be
 * skipped before anything else is shown. The steps then jump to chosen goals, play single lines of
 * dialogue, move the pointing hand and visit the village. Say queues its steps while the
 * constructor runs, so the order of the calls is the order of the show.
 */
namespace Scenes.Game;

/// <summary>
/// Shows everything that leads the player: the next goal, dialogues and moments, the hand in each corner, and the village with its tales.
/// </summary>
public sealed class GuideScene : GameScene
{
    private static readonly TrackerType[] Corners = [TrackerType.MenuTours, TrackerType.MenuShrine, TrackerType.ToursFirstSlotConquering];

    public GuideScene()
    {
        SignIn();
        Step(1);
        AddStep("The first words", static () => { }, 2);
        AddStep("Skipped", static () => UIDialogueOverlay.I!.OnSkip(), 1);
        AddStep("A goal", static () => GoTo("DeeperIn"), 3);
        // Current is the goal that the step before went to.
        AddStep("It is reached", static () => ProjectManager.I.Guide.Current!.Achieve(), 2);
        foreach (string line in new[] { "Guide.SteadyHands.Closing1", "Guide.SecondHush.Opening1", "Tale.CaveAsks.Line2" }) Say(line);
        AddStep("A moment", static () => Speak("Tale.FrontRow.Line5"), 2);
        AddStep("Heard", static () => UIDialogueOverlay.I!.OnSkip(), 1);
        // The hand is moved by a new Begin for each corner, and a single End after the last one
        // puts it away.
        foreach (var target in Corners) AddStep($"The hand at {target}", () => GuidePointer.Begin(new GuidePointing(target)), 1);
        AddStep("It rests", GuidePointer.End, 1);
        AddStep("Somebody in the village", static () =>
        {
            // The goal is set before the window opens, so that the village already has somebody
            // with something to say.
            GoTo("SecondSpring");
            SettingHub.I.UI.OpenKingdomWindow();
        }, 2);
        // The stamp card opens over the village and must be closed before the dialogue can be
        // skipped.
        AddStep("The stamp card was first", static () => World.Find<UIStampPopup>()!.OnExitClick(), 2);
        AddStep("What he said", static () => UIDialogueOverlay.I!.OnSkip(), 1);
        AddStep("All chapters", static () => SettingHub.I.UI.OpenVillagePopup(), 1);
        AddStep("A chapter", static () => DataHub.DialogueCollections[0].Open(), 1);
        AddStep("All taken", static () => World.Find<UIArchiveDetailPopup>()!.CompleteAll(), 1);
        AddStep("It goes by itself", static () => { }, 1.5);
        AddStep("In Korean", static () => Localization.Language = DeviceLanguage.Korean, 1);
    }

    protected override bool HasHost => true;

    /// <summary>
    /// GameScene's constructor reads this before the constructor here runs, so it can't depend on
    /// anything set there.
    /// </summary>
    protected override bool HasGoals => true;

    private static void GoTo(string goal) => ProjectManager.I.Guide.GoTo(SettingHub.I.Guide[goal]);

    private static void Speak(string textKey) => SettingHub.I.UI.OpenDialogueOverlay([new Dialogue { textData = new(textKey) }], null, null);

    /// <summary>
    /// Adds two steps, one that opens the line and one that skips it, so that the next line finds
    /// no open dialogue.
    /// </summary>
    private void Say(string textKey)
    {
        AddStep(textKey, () => Speak(textKey), 3);
        AddStep($"{textKey} heard", static () => UIDialogueOverlay.I!.OnSkip(), 1);
    }
}

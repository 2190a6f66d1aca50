/*
 * From the world map, the steps enter an event's page, open its levels, clear one again at once,
 * and then visit the special page and another event. The pages must be left in the reverse order
 * of opening, since the buttons of the map are tapped through whatever lies above them.
 */
namespace Scenes.Game;

/// <summary>The worlds of events: their pages on the map, their levels, and clearing one again.</summary>
public sealed class EventWorldScene : GameScene
{
    public EventWorldScene()
    {
        SignIn();
        foreach (string id in new[] { "Bram", "Odile", "Lirael", "Aldous" }) Own(id, 40, 3);
        Step(1);
        AddStep("The map", () => SettingHub.I.UI.OpenWorldWindow(), 1);
        AddStep("The fair", () => Tap("ToEvent/Enter"), 1);
        AddStep("Its levels", () => Tap("Levels/Name/Open"), 1);
        AddStep("The tenth", () =>
        {
            // Levels count from 0, so the loop ends at index 9, the tenth level. It passes through
            // each index on the way instead of jumping there.
            var stage = UIEventSectorDisplay.I!.GameStage!;
            stage.SetLevelLock(9);
            stage.SetLevelCleared(8, false);
            for (int i = 1; i <= 9; i++) stage.SetLevelIndex(i);
        }, 0.5);
        AddStep("Cleared at once", () =>
        {
            Give("FairTicket", 5);
            // Goes back from index 9 to 8, the level whose cleared state was set in the step
            // before.
            UIEventSectorDisplay.I!.ToPreviousLevel();
            Tap("Paper/Collect/Can");
        }, 0.5);
        AddStep("The moon garden", () =>
        {
            World.Find<UIEventSectorInstantClearPopup>()!.OnExitClick();
            UIEventSectorDisplay.I!.OnExitClick();
            Step(0.5);
            Tap("ToEvent/Leave");
            Step(1);
            Tap("ToSpecial/Enter");
        }, 1);
        AddStep("Another fair", () =>
        {
            Tap("ToSpecial/Leave");
            Step(1);
            // The override must be set before the page is entered again, so that it opens with the
            // other event.
            ProjectManager.I.Dimension.SetDimensionOverride(10100);
            Tap("ToEvent/Enter");
        }, 1);
    }

    protected override bool HasHost => true;

    private void Tap(string name)
    {
        if (!Pointer.Tap(World.Find(name) ?? throw new InvalidOperationException($"There is no {name}"))) throw new InvalidOperationException($"{name} can't be reached");
        // Some steps tap several times in a row, so each tap gives the screen time to change
        // before the next one looks for its target.
        Step(0.6);
    }
}

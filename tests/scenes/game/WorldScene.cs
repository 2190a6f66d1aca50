/*
 * Sends one lane to the meadow and opens the world map, then unlocks the next place, looks at its
 * details and scrolls through both dimensions of the map. The last step sends three lanes to the
 * far lands and returns to the tours. Map and Scroll work on the one open world window, so the
 * first step has to open it before the others run.
 */
namespace Scenes.Game;

/// <summary>The world map with two lanes on their way.</summary>
public sealed class WorldScene : GameScene
{
    public WorldScene()
    {
        _ = Content.Get<SceneObject>("MessageOverlay").Copy();
        Send("Lane0", "WhisperMeadow", 3, "Bram", "Odile", "Lirael", "Aldous");
        // The menu opens home first.
        Step(1);
        AddStep("Where the player is", () =>
        {
            Screens.OpenWorldWindow();
            Step(1);
        });
        AddStep("The next place is open", () =>
        {
            GameStageFactory.Instance.Instances["GlimmerHollow"].SetIsUnlocked(true);
            // Comes after the unlocking, so that the frontier already includes the hollow.
            Map.MoveToFrontier();
            Step(0.2);
        });
        AddStep("What waits there", () => Pointer.Tap(World.Find("GlimmerHollow/StageNode")!), 1);
        AddStep("Who goes there", () => Pointer.Tap(World.Find("DungeonDetail/Window/Send")!), 1);
        AddStep("Nobody", () =>
        {
            // Closed in the reverse order of opening: the lane selection lies over the details.
            World.Find<UIGameSlotSelectDisplay>()!.OnExitClick();
            UIDungeonDetailPopup.I!.OnExitClick();
        }, 0.5);
        AddStep("Further on", () => Scroll(0.45f));
        AddStep("The top", () => Scroll(1));
        AddStep("The far lands", () =>
        {
            Map.MoveDimension(1);
            Step(1);
        });
        AddStep("Their middle", () => Scroll(0.45f));
        AddStep("Their top", () => Scroll(1));
        AddStep("Lanes in the far lands", () =>
        {
            Send("Lane0", "LanternWood", 0);
            Send("Lane1", "EchoCanyon", 0, "Grunda", "Nyx", "Seren", "Morrow");
            Send("Lane2", "CinderCrown", 0, "Ossus", "Karrog", "Vesper", "Mugwort");
            Screens.OpenToursWindow();
            Step(2);
        });
    }

    protected override bool HasHost => true;

    private static UIWorldWindow Map => UIWorldWindow.I!;

    /// <summary>
    /// The position runs from 0 to 1 with 1 at the top, so 0.45 stops a little below the middle.
    /// The horizontal part stays 0.
    /// </summary>
    private static void Scroll(float to) => Map.scrollView!.NormalisedPosition = new(0, to);
}

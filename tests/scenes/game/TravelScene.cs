/*
 * Sends the first lane to the meadow, then adds steps that unlock a second lane, fill its party
 * and send it to the hollow through the interface. Choosing a place that the other lane holds asks
 * for a confirmation, and confirming swaps the two, first for stages and then for lanes. The last
 * step uses BeatBack, which builds its situation from levels and pings instead of waiting for a
 * fight.
 */
namespace Scenes.Game;

/// <summary>Shows how a second lane opens and is sent to a stage. Then the two lanes exchange their places.</summary>
public sealed class TravelScene : GameScene
{
    public TravelScene()
    {
        _ = Content.Get<SceneObject>("MessageOverlay").Copy();
        // The numbers come from the name's length, which varies the heroes without a table: Odile
        // gets 5 and 2, Lirael 6 and 0, Nyx 3 and 0.
        foreach (string id in new[] { "Odile", "Lirael", "Aldous", "Nyx", "Seren", "Morrow", "Grunda" }) Own(id, id.Length, id.Length % 3);
        Send("Lane0", "WhisperMeadow", 6, "Bram", "Odile", "Lirael", "Aldous");
        GameStageFactory.Instance.Instances["GlimmerHollow"].SetIsUnlocked(true);
        Screens.OpenWorldWindow();
        // Unlocked in a step and not in the preparation, so that the opening itself can be seen.
        AddStep("A lane opens", () => GameSlotFactory.Instance.Instances["Lane1"].SetIsUnlocked(true), 0.5);
        AddStep("Home", () => Tap("Buttons/Tours"), 3);
        AddStep("Who goes", () => Tap("Free/Button"), 0.5);
        AddStep("Fill the party", () => Tap("Window/Buttons/Fill"), 0.5);
        AddStep("Where to", () => Tap("Window/Stage/Travel"), 1);
        AddStep("The hollow", () => Tap("GlimmerHollow/StageNode"), 2);
        AddStep("Elsewhere", () => Tap("Window/Stage/Travel"), 1);
        AddStep("Where Lane 1 is", () => Tap("WhisperMeadow/StageNode"), 0.5);
        AddStep("Swap the stages", () => Tap("Confirm"), 1);
        AddStep("Party closed", () => UITourDetailDisplay.I!.OnExitClick(), 1);
        AddStep("Lanes", () => Screens.OpenGameSlotSelectDisplay(GameSlotFactory.Instance.Instances["Lane0"]), 1);
        AddStep("Lane 2", () => Tap("Item 01"));
        AddStep("Swap the lanes", () => Tap("Confirm"), 1);
        AddStep("Needed elsewhere", () =>
        {
            UITourDetailDisplay.I!.OnExitClick();
            Screens.OpenGameStageSelectDisplay(BeatBack());
        }, 1);
    }

    /// <summary>Lets the second lane lose in the hollow, while the first one has won everything in the meadow.</summary>
    public static GameSlot BeatBack()
    {
        GameStageFactory.Instance.Instances["WhisperMeadow"].SetLevelCleared(59, false);
        GameSlotFactory.Instance.Instances["Lane1"].ResetCharacters();
        // The tuple is evaluated from left to right, so Lane0 is sent before Lane1.
        var (strong, weak) = (Send("Lane0", "WhisperMeadow", 59, "Bram"), Send("Lane1", "GlimmerHollow", 24, "Grunda"));
        Own("Bram").SetLevel(150);
        // No fight is played: the defeat is announced by hand. The stage level can't be missing
        // here, because the lane has just been sent to one.
        PingSystem.Ping(weak, new GameSlotPlayEndedEvent(false, weak.Id, weak.GetStageLevel()!, weak.CharacterIds));
        PingSystem.Ping(strong, new GameSlotRuntimeDataChangedEvent(strong.Id));
        return strong;
    }

    protected override bool HasHost => true;

    private static void Tap(string name)
    {
        if (!Pointer.Tap(World.Find(name) ?? throw new InvalidOperationException($"There is no {name}"))) throw new InvalidOperationException($"{name} can't be reached");
    }
}

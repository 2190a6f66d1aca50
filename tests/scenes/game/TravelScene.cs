using Corvane.Halcyte.FactoryTypes;
using Engine;
using Stellan.Beta;
using Stellan.UI;

namespace Scenes.Game;

/// <summary>A second lane opens and finds its way to a stage; then the two lanes change places.</summary>
public sealed class TravelScene : GameScene
{
    public TravelScene()
    {
        _ = Content.Get<SceneObject>("MessageOverlay").Copy();
        foreach (string id in new[] { "Odile", "Lirael", "Aldous", "Nyx", "Seren", "Morrow", "Grunda" }) Own(id, id.Length, id.Length % 3);
        Send("Lane0", "WhisperMeadow", 6, "Bram", "Odile", "Lirael", "Aldous");
        Send("Lane1", "GlimmerHollow", 2, "Nyx", "Seren");
        Screens.OpenToursWindow();
        AddStep("Home", () => Step(4));
        AddStep("Swap with another lane", () => Screens.OpenGameSlotSelectDisplay(GameSlotFactory.Instance.Instances["Lane0"]), 1);
        AddStep("Lane 2", () => Tap("Item 01"));
        AddStep("Yes", () => Tap("Confirm"), 1);
        AddStep("Elsewhere", () => Tap("Window/Stage/Travel"), 1);
        AddStep("Where Lane 1 is", () => Tap("GlimmerHollow/StageNode"), 0.5);
        AddStep("Swap", () => Tap("Confirm"), 1);
        AddStep("Closed", () => UITourDetailDisplay.I!.OnExitClick(), 1);
    }

    protected override bool HasHost => true;

    private static UISettings Screens => SettingHub.I.UI;

    private static void Tap(string name)
    {
        if (!Pointer.Tap(World.Find(name) ?? throw new InvalidOperationException($"There is no {name}"))) throw new InvalidOperationException($"{name} can't be reached");
    }
}

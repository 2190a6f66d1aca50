/*
 * One lane fights through both waves of a room, and the steps follow the fight's own state instead
 * of fixed times. A wait that lasts too long ends in a TimeoutException, so a party that gets
 * stuck fails the scene.
 */
using Corvane.Halcyte.GameModes;

namespace Scenes.Game;

/// <summary>Shows a room of an expedition: two waves, after which the party waits.</summary>
public sealed class ExpeditionScene : GameScene
{
    public ExpeditionScene()
    {
        Size = new Vector2(1008, 720);
        string[] party = ["Karrog", "Seren", "Vesper", "Morrow"];
        // Must come before Send, which would otherwise create these heroes at level 0 instead of
        // 120.
        foreach (string id in party) Own(id, 120, 1);
        var room = Send("ExpeditionLane", "ExpeditionStage", 0, party);
        ShowLanes(room);
        AddStep("First wave", () => StepUntil(() => room.Manager!.IsPlaying), 2);
        // WaveIndex counts from 0, so 1 is the second wave.
        AddStep("Second wave", () => StepUntil(() => room.Manager!.WaveIndex == 1, 60), 1.8);
        AddStep("Victory", () => StepUntil(() => room.Manager!.IsFinished, 60), 0.4);
        AddStep("Over", () => { }, 1.5);
        AddCheck("it stays won", () => room.Manager!.ModeAI!.CurrentState is RoguelikeModeVictoryState);
    }
}

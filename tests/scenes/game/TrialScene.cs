/*
 * Starts two lanes and then sends a party to the trial lane, which takes the managers from both
 * tours while it runs. CleanUpCompletely ends the trial and the tours get their managers back,
 * which the checks confirm after the victory and again after the defeat. The same trial slot
 * serves both rounds, so the first must be cleaned up before the second is sent.
 */
using Corvane.Halcyte.GameModes;

namespace Scenes.Game;

/// <summary>Shows a trial that interrupts the lanes, is won, and lets them continue. The next trial is lost.</summary>
public sealed class TrialScene : GameScene
{
    private static readonly string[] Party = ["Bram", "Odile", "Lirael", "Aldous"];

    public TrialScene()
    {
        Size = new Vector2(1016, 996);
        GameSlot[] tours = [Send("Lane0", "WhisperMeadow", 5, "Grunda", "Nyx", "Seren"), Send("Lane1", "GlimmerHollow", 0, "Ossus", "Karrog")];
        var trial = GameSlotFactory.Instance.Instances["TrialLane"];
        ShowLanes(trial, tours[0], tours[1]);
        foreach (string id in Party) Own(id, 40, 3);
        AddStep("Tours", () => { }, 3);
        AddStep("Trial", () => Send("TrialLane", "SanctumStage", 0, Party), 0.4);
        AddCheck("the tours rest", () => Array.TrueForAll(tours, static t => !t.HasManager));
        for (int i = 1; i <= 3; i++) AddStep($"Fight {i}", () => { }, 0.8);
        // Waves count from 0, so index 1 is the second wave, and the check below looks at the
        // beaten one, Waves[0].
        AddStep("Boss", () => StepUntil(() => trial.Manager!.WaveIndex == 1), 1.5);
        AddCheck("the fallen have made room for him", () => trial.Manager!.Waves[0].All(static c => !c.Go.IsActive));
        AddStep("Victory", () => StepUntil(() => trial.Manager!.ModeAI!.CurrentState is TrialModeVictoryState { IsDone: true }, 60), 1);
        // Here the fallen must still be active, the opposite of the first wave, whose fallen were
        // hidden to make room.
        AddCheck("it waits to be seen, with whoever has fallen", () => trial.Manager!.Wave.All(static c => c is { isLive: false, Go.IsActive: true }));
        AddStep("Tours again", () => ((IFullscreenGameMode)trial.Manager!).CleanUpCompletely(), 4);
        AddCheck("the stage is given back", () => !trial.HasManager && !trial.HasCharacters && Array.TrueForAll(tours, static t => t.HasManager));
        AddStep("Lost", () =>
        {
            // One hero alone at level 30, where the party of four fought at level 0, so that the
            // fight ends in defeat.
            Own("Hob");
            Send("TrialLane", "SanctumStage", 30, "Hob");
            StepUntil(() => trial.Manager!.ModeAI!.CurrentState is TrialModeDefeatState { IsDone: true }, 60);
        }, 0.5);
        AddStep("Left", () => ((IFullscreenGameMode)trial.Manager!).CleanUpCompletely(), 4);
        AddCheck("the tours play", () => Array.TrueForAll(tours, static t => t.HasManager));
    }
}

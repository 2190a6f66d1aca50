/*
 * Two arena lanes run side by side, one with a time limit of 90 and one with a limit of 6.
 * SetRivals has to fill level 0 of both stages before Send, which starts that level at once. The
 * steps then let time pass or wait until a lane's ModeAI reaches victory or defeat, and at the end
 * both slots are stopped, which must leave them without a manager.
 */
using Corvane.Halcyte.GameModes;

namespace Scenes.Game;

/// <summary>Shows a duel against another player's party, and a second one that is decided by time.</summary>
public sealed class ArenaScene : GameScene
{
    public ArenaScene()
    {
        Size = new Vector2(1016, 660);
        string[] party = ["Ysolde", "Tove", "Hob", "Ilvane"];
        // Send creates a missing hero at level 0, so these four must be owned first to fight at
        // level 12. Lirael and Aldous in the other lane do start at level 0.
        foreach (string id in party) Own(id, 12, 1);
        SetRivals("ArenaStage0", 90, 160, 1400, "Grunda", "Nyx", "Vesper", "Mugwort");
        // With power 0 and health 100,000 against a limit of 6, the clock should end this fight
        // before either party falls.
        SetRivals("ArenaStage1", 6, 0, 100_000, "Bram", "Odile");
        var (duel, draw) = (Send("ArenaLane0", "ArenaStage0", 0, party), Send("ArenaLane1", "ArenaStage1", 0, "Lirael", "Aldous"));
        ShowLanes(duel, draw);
        AddStep("March", () => { }, 2.4);
        for (int i = 1; i <= 4; i++) AddStep($"Fight {i}", () => { }, 0.9);
        AddStep("Time-out", () => StepUntil(() => draw.Manager!.ModeAI!.CurrentState is ArenaModeVictoryState or ArenaModeDefeatState), 0.1);
        AddCheck("who has lost less wins", () => draw.Manager!.ModeAI!.CurrentState is ArenaModeVictoryState);
        AddStep("End", () => StepUntil(() => duel.Manager!.ModeAI!.CurrentState is ArenaModeVictoryState or ArenaModeDefeatState, 90), 0.3);
        AddStep("Left", () =>
        {
            duel.Stop();
            draw.Stop();
        }, 0.5);
        AddCheck("the lanes are free", () => !duel.HasManager && !draw.HasManager);
    }

    /// <summary>Creates the level that the arena makes of a rival's data: one wave with the rival's party.</summary>
    private static void SetRivals(string stageId, int timeLimit, int power, int health, params string[] party)
    {
        // Changes the level in place, because Send later asks the same stage for level 0.
        var level = GameStageFactory.Instance.Definitions[stageId].GetLevel(0);
        var wave = new GameStageLevelWave();
        foreach (string id in party)
        {
            var definition = CharacterFactory.Instance.Definitions[id];
            var foe = new EnemyCharacterSpawnData { asset = definition, element = definition.element, properties = [new GamePropertyData("Power", power), new GamePropertyData("Health", health)] };
            wave.Add(foe);
        }
        (level.TimeLimit, level.Waves) = (timeLimit, new GameStageLevelWaves());
        level.Waves.Add(wave);
    }
}

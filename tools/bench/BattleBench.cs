/*
 * Sends parties to lanes through GameScene and times the running game from there. Crowd replaces
 * the stages' levels with crowds made by MakeCrowded and measures single frames, while Home plays
 * the ordinary levels for ten minutes of game time and reports an average. Stats needs no battle
 * and times only the calculation for one character. Each bench keeps a Field for its whole length
 * and disposes of it at the end.
 */
using System.Diagnostics;
using Corvane.Halcyte.Components.Characters;
using Corvane.Halcyte.FactorySheetTypes;
using Corvane.Halcyte.FactoryTypes;
using Engine;
using Scenes.Game;

namespace Bench;

/// <summary>Measures battles in the started game, without drawing.</summary>
public static class BattleBench
{
    private const double FrameSeconds = 1 / 60.0;

    /// <summary>
    /// Paired with Stages by index, so both arrays must keep the same length and order.
    /// </summary>
    private static readonly string[] Lanes = ["Lane0", "Lane1", "Lane2", "Lane3", "ArenaLane0", "ArenaLane1", "ArenaLane2", "ArenaLane3"];
    private static readonly string[] Stages = ["WhisperMeadow", "GlimmerHollow", "HushedPass", "AmberOrchard", "ArenaStage0", "ArenaStage1", "ArenaStage2", "ArenaStage3"];

    private sealed class Field : GameScene;

    /// <summary>Measures the worst case: 250 fighters who all stand, see each other and fight.</summary>
    [Bench("battle")]
    public static void Crowd()
    {
        const int fighters = 250, party = 3;
        using var field = new Field();
        // Each lane takes its own three heroes from this list, so the 8 lanes need at least 24
        // player characters, or the slice below throws.
        string[] heroes = [.. CharacterFactory.Instance.Definitions.Values.Where(static d => d.isPlayer).Select(static d => d.Id)];
        for (int lane = 0; lane < Lanes.Length; lane++)
        {
            // Shares out 250 fighters: 250 / 8 is 31, less 3 heroes leaves 28 foes, and the first
            // two lanes take one more for the remainder. That makes 226 foes and 24 heroes.
            int foes = fighters / Lanes.Length - party + (lane < fighters % Lanes.Length ? 1 : 0);
            var stage = GameStageFactory.Instance.Definitions[Stages[lane]];
            // Must precede Send, which starts level 0 of the stage.
            stage.InjectLevelPrototypes([MakeCrowded(stage.GetLevel(0), foes)]);
            GameScene.Send(Lanes[lane], Stages[lane], 0, heroes[(lane * party)..((lane + 1) * party)]);
        }
        // Waits until the slowest lane is in battle, then 3 seconds more, so that no lane is
        // measured while it is still starting.
        field.StepUntil(static () => Lanes.All(static l => GameSlotFactory.Instance.Instances[l].Manager!.IsPlaying));
        field.Step(3);
        // Counted from the living, so the printed figure tells how many really take part.
        int count = CharacterGameObject.Instances.Values.Count(static c => c.isLive);
        Figures.Measure($"{count} fighters in {Lanes.Length} lanes, one frame", static () => World.Step(FrameSeconds, draws: false), budgetMilliseconds: 4, runs: 600, warmUp: 600);
    }

    /// <summary>Measures the four lanes at home, through victories and defeats.</summary>
    [Bench("home")]
    public static void Home()
    {
        // The budget for a second of play follows from the second number: 1000 / 50 is 20
        // milliseconds.
        const int seconds = 600, timesRealTime = 50;
        using var field = new Field();
        SendHomeParties();
        // A minute of play beforehand keeps the start of the battles out of the average.
        field.Step(60);
        long start = Stopwatch.GetTimestamp(), garbage = GC.GetAllocatedBytesForCurrentThread();
        field.Step(seconds);
        double milliseconds = Stopwatch.GetElapsedTime(start).TotalMilliseconds / seconds;
        // An average for each second of play, counting only what this thread allocates.
        garbage = (GC.GetAllocatedBytesForCurrentThread() - garbage) / seconds;
        Figures.Print("a second of the home screen's 4 lanes", milliseconds, 1000.0 / timesRealTime, $"{1000 / milliseconds:F0} times real time, {garbage} bytes of garbage");
    }

    [Bench("stats")]
    public static void Stats()
    {
        using var field = new Field();
        var character = GameScene.Own("Bram", 30, 3);
        // Creates each item of the character's definition, so that the calculation has equipment
        // to deal with.
        foreach (var item in character.Definition.items) ItemFactory.Instance.CreateInstance(item.CreateSaveData(20, 3), out _);
        var calculator = CharacterFactory.Instance.playerCharacterSpecCalculator!;
        Figures.Measure("a character's stats", () => calculator.GetCharacterSpec(character), budgetMilliseconds: 0.05, warmUp: 3000);
        Figures.Measure("and all that follows from a change", character.RecalculateSpec, warmUp: 3000);
    }

    internal static GameSlot[] SendHomeParties() =>
    [
        GameScene.Send("Lane0", "WhisperMeadow", 3, "Bram", "Odile", "Lirael", "Aldous"),
        GameScene.Send("Lane1", "GlimmerHollow", 0, "Grunda", "Nyx", "Seren", "Morrow"),
        GameScene.Send("Lane2", "HushedPass", 0, "Ossus", "Karrog", "Vesper", "Mugwort"),
        GameScene.Send("Lane3", "AmberOrchard", 0, "Ysolde", "Tove", "Hob", "Ilvane"),
    ];

    /// <summary>
    /// Returns a copy of the level with a single wave of the given number of foes, all made from
    /// the first foe of the first wave, which must exist. The copy gets a new list of waves, so
    /// adding to it leaves the source's list alone.
    /// </summary>
    private static GameStageLevel MakeCrowded(GameStageLevel source, int count)
    {
        var level = source.Clone();
        (level.StageLevel, level.TimeLimit, level.Waves) = (0, 0, new GameStageLevelWaves());
        var wave = new GameStageLevelWave();
        for (int i = 0; i < count; i++)
        {
            var foe = new EnemyCharacterSpawnData(source.Waves[0][0]!);
            // Enormous health and no power keep the crowd from thinning out, so later frames cost
            // as much as the first.
            foreach (var property in foe.properties)
                if (property.propertyId == "Health") property.value = int.MaxValue;
                else if (property.propertyId == "Power") property.value = 0;
            wave.Add(foe);
        }
        level.Waves.Add(wave);
        return level;
    }
}

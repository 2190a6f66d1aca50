namespace Wendmoor.Fablewick.FactoryTypeHelpers;

/// <summary>Computes each level from the nearest row below it.</summary>
public sealed class FablewickLinearStageLevelGetter : GameStageLevelGetter
{
    /// <summary>Whether levels are computed from the nearest row rather than always from the first one.</summary>
    [Authored] public bool useNearestPrototype = true;

    /// <summary>Number of levels after which the growth starts again; 0 for never.</summary>
    [Authored(Min = 0)] public int levelDiffStep;

    /// <summary>Growth from each level to the next one.</summary>
    [Authored] public Settings settings = new();

    public override GameStageLevel? GetPrototype(GameStageDefinition stage, int index, Dictionary<int, GameStageLevel> cache)
    {
        if (useNearestPrototype) return base.GetPrototype(stage, index, cache);
        stage.TryGetPrototypeLevel(0, out var first);
        return first;
    }

    public override int GetLevelDiff(GameStageLevel prototype, int index)
    {
        int diff = base.GetLevelDiff(prototype, index);
        return levelDiffStep >= 1 ? diff % levelDiffStep : diff;
    }

    public override Settings GetSettings(GameStageLevel prototype, int index) => settings;
}

/// <summary>Repeats the first rows, with more growth in each round.</summary>
public sealed class FablewickRepeativeStageLevelGetter : GameStageLevelGetter
{
    /// <summary>Number of rows that are repeated.</summary>
    [Authored(Min = 0)] public int prototypeIndexStep;

    /// <summary>Growth from each round to the next one.</summary>
    [Authored] public Settings settings = new();

    public override GameStageLevel? GetPrototype(GameStageDefinition stage, int index, Dictionary<int, GameStageLevel> cache)
    {
        stage.TryGetPrototypeLevel(prototypeIndexStep == 0 ? index : index % prototypeIndexStep, out var level);
        return level;
    }

    public override int GetLevelDiff(GameStageLevel prototype, int index) => prototypeIndexStep == 0 ? 0 : index / prototypeIndexStep;

    public override Settings GetSettings(GameStageLevel prototype, int index) => settings;
}

/// <summary>
/// Places a trial after every few levels. It must be won before the stage continues, and a defeat never leads back behind it.
/// </summary>
public sealed class FablewickTourStageLevelGetter : GameStageLevelGetter
{
    /// <summary>Number of levels from one trial to the next; each trial has a boss.</summary>
    [Authored(Min = 2)] public int trialLevelStep = 6;

    /// <summary>Growth from each common level to the next one.</summary>
    [Authored] public Settings normals = new();

    /// <summary>Growth from each trial to the next one.</summary>
    [Authored] public Settings trials = new();

    public override GameStageLevel? GetPrototype(GameStageDefinition stage, int index, Dictionary<int, GameStageLevel> cache)
    {
        stage.TryGetPrototypeLevel(IsTrial(index) ? trialLevelStep - 1 : 0, out var level);
        return level;
    }

    public override int GetPrevLevel(GameStageDefinition stage, int index, GameStageLevel prototype, Settings settings) =>
        index < 1 ? 0 : index % trialLevelStep == 0 ? index : base.GetPrevLevel(stage, index, prototype, settings);

    public override int GetNextLevel(GameStageDefinition stage, int index, GameStageLevel prototype, Settings settings) =>
        index >= stage.LevelLimit ? stage.LevelLimit : index % trialLevelStep == trialLevelStep - 2 ? index : base.GetNextLevel(stage, index, prototype, settings);

    public override Settings GetSettings(GameStageLevel prototype, int index) => IsTrial(index) ? trials : normals;

    public override CharacterDefinition GetBoss(GameStageDefinition stage, int index, CharacterDefinition boss) =>
        stage.laterBosses is { Length: > 0 } bosses && index >= trialLevelStep ? bosses[(index / trialLevelStep - 1) % bosses.Length] : boss;

    private bool IsTrial(int index) => index % trialLevelStep == trialLevelStep - 1;
}

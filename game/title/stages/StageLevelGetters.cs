namespace Wendmoor.Fablewick.FactoryTypeHelpers;

/// <summary>Each level grows from the nearest row before it.</summary>
public sealed class FablewickLinearStageLevelGetter : GameStageLevelGetter
{
    /// <summary>The nearest row counts; else always the first.</summary>
    [Authored] public bool useNearestPrototype = true;

    /// <summary>Growth begins anew after so many levels; 0 for never.</summary>
    [Authored(Min = 0)] public int levelDiffStep;

    /// <summary>How much harder and richer each level is than the one before.</summary>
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

/// <summary>The first rows come again and again, each time grown once more.</summary>
public sealed class FablewickRepeativeStageLevelGetter : GameStageLevelGetter
{
    /// <summary>How many rows take turns.</summary>
    [Authored(Min = 0)] public int prototypeIndexStep;

    /// <summary>How much harder and richer each round of levels is than the one before.</summary>
    [Authored] public Settings settings = new();

    public override GameStageLevel? GetPrototype(GameStageDefinition stage, int index, Dictionary<int, GameStageLevel> cache)
    {
        stage.TryGetPrototypeLevel(prototypeIndexStep == 0 ? index : index % prototypeIndexStep, out var level);
        return level;
    }

    public override int GetLevelDiff(GameStageLevel prototype, int index) => prototypeIndexStep == 0 ? 0 : index / prototypeIndexStep;

    public override Settings GetSettings(GameStageLevel prototype, int index) => settings;
}

/// <summary>Every few levels stands a trial, which has to be won before the stage goes on, and is never fallen back behind.</summary>
public sealed class FablewickTourStageLevelGetter : GameStageLevelGetter
{
    /// <summary>Every so many levels there is a trial, with a boss.</summary>
    [Authored(Min = 2)] public int trialLevelStep = 6;

    /// <summary>How much harder and richer each common level is than the one before.</summary>
    [Authored] public Settings normals = new();

    /// <summary>How much harder and richer each trial is than the one before.</summary>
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

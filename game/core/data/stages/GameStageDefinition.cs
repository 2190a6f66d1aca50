using Corvane.EngineTools.Assets.AsyncAssets;
using Corvane.Halcyte.GameModes;

namespace Corvane.Halcyte.FactoryTypes;

/// <summary>Design data of a stage. Levels without a row in the sheet are computed from those that have one.</summary>
public sealed class GameStageDefinition : AbstractInstanceDefinitionKeyValueBased<GameStageDefinition>
{
    public const string StaticTypeName = "GameStage";

    /// <summary>Icon on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Continent on which the stage lies.</summary>
    [Authored] public Continent? continent;

    /// <summary>Kind of battle that takes place in the stage.</summary>
    [Authored(Required = true)] public GameMode mode;

    /// <summary>Whether the stage can be entered from the start.</summary>
    [Authored] public bool isUnlocked;

    /// <summary>Highest level that can be entered from the start.</summary>
    [Authored] public int levelLock;

    /// <summary>Whether a party that survives until the time is up wins.</summary>
    [Authored] public bool victoryOnTimeOut;

    /// <summary>Whether screens show how much damage each fighter deals.</summary>
    [Authored] public bool useDamageMeter;

    /// <summary>Whether the lane's card counts the rewards.</summary>
    [Authored] public bool useRewardCounter;

    /// <summary>Changes the rewards of the stage's battles; none when left out.</summary>
    [Authored] public AbstractRewardFilerAsset? rewardFilterAsset;

    /// <summary>Whether the lane adds up the damage of its party.</summary>
    [Authored] public bool letSlotRecordDamageTotal;

    /// <summary>Action that runs after a battle; none when left out.</summary>
    [Authored] public AbstractAsyncActionAsset? flushAsset;

    /// <summary>Particles when fighters die in the stage; none when left out.</summary>
    [Authored] public ContextualParticleSettings? contextualParticles;

    /// <summary>Whether the battle waits for a cutscene before the boss.</summary>
    [Authored] public bool useBossEncounterDirections;

    /// <summary>Whether the battle waits for a cutscene after a victory.</summary>
    [Authored] public bool useVictoryDirections;

    /// <summary>Whether the battle waits for a cutscene after a defeat.</summary>
    [Authored] public bool useDefeatDirections;

    /// <summary>Whether the stage works with copies of the sheet's levels, which callers may change.</summary>
    [Authored] public bool levelsAreMutable;

    /// <summary>Whether levels without a row in the sheet are computed.</summary>
    [Authored] public bool computeLevels;

    /// <summary>Whether a computed level is kept until the stage moves on to another one.</summary>
    [Authored] public bool bufferComputedLevels;

    /// <summary>Last level, if levels are computed.</summary>
    [Authored] public int computeLevelLimit;

    /// <summary>Computes the levels without a row in the sheet. Needed with computeLevels.</summary>
    [Authored] public GameStageLevelGetter? computeLevelGetter;

    /// <summary>Bosses that take turns in the stage's trials after the first one. The sheet's rows must name the same ones.</summary>
    [Authored] public CharacterDefinition[] laterBosses = [];

    private readonly Dictionary<int, GameStageLevel> _computedLevels = [];
    private GameStageLevel[] _levelPrototypes = [];
    private Dictionary<int, GameStageLevel>? _prototypeBuffer;

    public override string TypeName => StaticTypeName;
    public override Sprite? Icon => icon;
    public override string NameKey => "";
    public override string DescKey => "";
    public string UnlockConditionKey => $"GameStage.{Id}.UnlockCondition";
    public string NotUnlockedKey => "System.GameStage.NotUnlocked";
    public string OccupiedKey => "System.GameStage.Occupied";
    public string AlreadySelectedKey => "System.GameStage.AlreadySelected";

    /// <summary>Index of the last level.</summary>
    public int LevelLimit => computeLevels ? computeLevelLimit : _levelPrototypes.Length - 1;

    public GameStageLevel this[int index] => GetLevel(index);

    /// <summary>Sets the levels of the sheet, in order. Must be called before any level is requested.</summary>
    public void InjectLevelPrototypes(IEnumerable<GameStageLevel> levels) => (_levelPrototypes, _prototypeBuffer) = ([.. levels], null);

    public GameStageLevel GetLevel(int index)
    {
        if (Prototypes.TryGetValue(index, out var prototype)) return prototype;
        if (computeLevels) return computeLevelGetter!.Get(this, index, _computedLevels, bufferComputedLevels);
        throw new KeyNotFoundException($"[GameStage.GetLevel] matching level not found; {Id}:{index}");
    }

    public bool TryGetPrototypeLevel(int index, out GameStageLevel? level) => Prototypes.TryGetValue(index, out level);

    public bool TryFindLevel(Predicate<GameStageLevel> condition, out GameStageLevel? level)
    {
        for (int i = 0; i <= LevelLimit; i++)
            if (condition(level = GetLevel(i))) return true;
        level = null;
        return false;
    }

    /// <summary>Adds the levels that meet the condition to the list. Returns false if there are none.</summary>
    public bool TryFindAllLevels(Predicate<GameStageLevel> condition, IList<GameStageLevel> levels)
    {
        int before = levels.Count;
        ForEachLevel(level =>
        {
            if (condition(level)) levels.Add(level);
        });
        return levels.Count > before;
    }

    public void ForEachLevel(Action<GameStageLevel> action)
    {
        for (int i = 0; i <= LevelLimit; i++) action(GetLevel(i));
    }

    /// <summary>Discards a computed level. It is computed again when needed, perhaps with other modifiers.</summary>
    public void RemoveLevel(int index)
    {
        if (computeLevels && bufferComputedLevels) _computedLevels.Remove(index);
    }

    public UserDataChunkItem CreateSaveData() => GameStage.CreateSaveData(this);

    internal void LogDebugString()
    {
        if (GameStageFactory.Instance.Instances.ContainsKey(Id)) ForEachLevel(static level => Log.Info(level.ToString()));
    }

    internal void TestToggleUnlock()
    {
        if (App.HasSingleton && App.Instance.IsPlaying && GameStageFactory.Instance.Instances.TryGetValue(Id, out var stage)) stage.SetIsUnlocked(!stage.IsUnlocked);
    }

    private Dictionary<int, GameStageLevel> Prototypes
    {
        get
        {
            if (_prototypeBuffer != null) return _prototypeBuffer;
            if (_levelPrototypes.Length == 0) throw new InvalidOperationException($"[GameStage.GetLevel] prototype level sheets not found; {Id}");
            return _prototypeBuffer = _levelPrototypes.ToDictionary(static l => l.StageLevel, l => levelsAreMutable ? l.Clone() : l);
        }
    }
}

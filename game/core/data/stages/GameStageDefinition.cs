using Corvane.EngineTools.Assets.AsyncAssets;
using Corvane.Halcyte.GameModes;

namespace Corvane.Halcyte.FactoryTypes;

/// <summary>Design data of one stage. Levels that the sheet doesn't have are computed from those that it has.</summary>
public sealed class GameStageDefinition : AbstractInstanceDefinitionKeyValueBased<GameStageDefinition>
{
    public const string StaticTypeName = "GameStage";

    /// <summary>Stands for it on screens.</summary>
    [Authored] public Sprite? icon;

    /// <summary>Where in the world it lies.</summary>
    [Authored] public Continent? continent;

    /// <summary>The kind of battle that is fought there.</summary>
    [Authored(Required = true)] public GameMode mode;

    /// <summary>It can be entered from the first day on.</summary>
    [Authored] public bool isUnlocked;

    /// <summary>The highest level that may be entered at first.</summary>
    [Authored] public int levelLock;

    /// <summary>Lasting until the time is over is a victory.</summary>
    [Authored] public bool victoryOnTimeOut;

    /// <summary>Screens show who deals how much.</summary>
    [Authored] public bool useDamageMeter;

    /// <summary>Its lane's card counts what it brings.</summary>
    [Authored] public bool useRewardCounter;

    /// <summary>Changes the rewards of its battles.</summary>
    [Authored] public AbstractRewardFilerAsset? rewardFilterAsset;

    /// <summary>The lane sums up the damage of its party.</summary>
    [Authored] public bool letSlotRecordDamageTotal;

    /// <summary>Runs after a battle.</summary>
    [Authored] public AbstractAsyncActionAsset? flushAsset;

    /// <summary>Particles that go with deaths here.</summary>
    [Authored] public ContextualParticleSettings? contextualParticles;

    /// <summary>The battle waits for the boss to be introduced.</summary>
    [Authored] public bool useBossEncounterDirections;

    /// <summary>The battle waits for a celebration.</summary>
    [Authored] public bool useVictoryDirections;

    /// <summary>The battle waits after a defeat.</summary>
    [Authored] public bool useDefeatDirections;

    /// <summary>Callers get levels of their own and may change them.</summary>
    [Authored] public bool levelsAreMutable;

    /// <summary>Levels beyond the sheet are computed.</summary>
    [Authored] public bool computeLevels;

    /// <summary>Computed levels are kept while they are played.</summary>
    [Authored] public bool bufferComputedLevels;

    /// <summary>The last level when levels are computed.</summary>
    [Authored] public int computeLevelLimit;

    /// <summary>Makes the levels that the sheet doesn't have; without it there are no others.</summary>
    [Authored] public GameStageLevelGetter? computeLevelGetter;

    /// <summary>Who stands at its trials after the first, by turns. Rows of the sheet name the same.</summary>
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

    /// <summary>The last level.</summary>
    public int LevelLimit => computeLevels ? computeLevelLimit : _levelPrototypes.Length - 1;

    public GameStageLevel this[int index] => GetLevel(index);

    /// <summary>Gives it the levels of the sheet, in order, before any is asked for.</summary>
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

    /// <summary>Adds the levels to the list.</summary>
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

    /// <summary>Forgets a computed level; it may be another one next time.</summary>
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

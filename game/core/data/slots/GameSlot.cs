using Corvane.EngineTools;
using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte.EventTypes;
using Corvane.Halcyte.FactoryInterfaces;
using Corvane.Halcyte.FactorySheetTypes;
using Engine;

namespace Corvane.Halcyte.FactoryTypes;

/// <summary>
/// One battle lane: a party, the stage that it plays, and the battle that runs. Lanes that aren't persistent forget
/// both when they stop.
/// </summary>
public sealed partial class GameSlot : AbstractInstanceKeyValueBased<GameSlotFactory, GameSlot, GameSlotDefinition>,
    IRosterContainer, IPingSender, IPingReceiver
{
    private readonly List<Formation> _formations = [];
    private bool _bossEncounterDirectionsCompleted, _victoryDirectionsCompleted, _defeatDirectionsCompleted;

    public bool IsInstantiated { get; private set; }
    public bool InternalDependenciesBuilt { get; private set; }
    public bool IsInitialized { get; private set; }

    public override IContext? Context => Definition.Context;
    public override bool IsPersistent => Definition.isPersistent;
    public override GameSlotFactory Factory => GameSlotFactory.Instance;

    public bool IsUnlocked => GetBool(GameSlotSaveData.IsUnlockedKey, false);
    public string StageId => GetString(GameSlotSaveData.StageIdKey, "");
    public int StageLevelIndex => GetInt(GameSlotSaveData.StageLevelIndexKey, 0);
    public IReadOnlyList<string?> CharacterIds => SaveData.ls;

    public bool HasStage => StageId != "" && StageLevelIndex >= 0;
    public bool HasCharacters => SaveData.ls.Exists(static id => !string.IsNullOrEmpty(id));
    public bool HasEmptySlot => SaveData.ls.Exists(string.IsNullOrEmpty);

    public IReadOnlyList<Formation> Formations => _formations;

    /// <summary>How fast its battles run.</summary>
    public float TimeScale { get; set; } = 1;

    /// <summary>The battle waits until what introduces the boss is over.</summary>
    public bool BossEncounterDirectionsCompleted
    {
        get => _bossEncounterDirectionsCompleted;
        set => SetFlag(ref _bossEncounterDirectionsCompleted, value);
    }

    /// <summary>The battle waits until the celebration is over.</summary>
    public bool VictoryDirectionsCompleted
    {
        get => _victoryDirectionsCompleted;
        set => SetFlag(ref _victoryDirectionsCompleted, value);
    }

    /// <summary>The battle waits until the mourning is over.</summary>
    public bool DefeatDirectionsCompleted
    {
        get => _defeatDirectionsCompleted;
        set => SetFlag(ref _defeatDirectionsCompleted, value);
    }

    public GameStage? GetStage() => HasStage ? GameStageFactory.Instance.Instances[StageId] : null;

    public GameStageLevel? GetStageLevel() => GetStage()?.Definition.GetLevel(StageLevelIndex);

    /// <summary>False when the game no longer has the stage or the level that was saved.</summary>
    public bool TryGetStageLevel(out GameStageLevel? level)
    {
        level = null;
        if (!HasStage || !GameStageFactory.Instance.Instances.TryGetValue(StageId, out var stage) || StageLevelIndex > stage.Definition.LevelLimit) return false;
        level = stage.Definition.GetLevel(StageLevelIndex);
        return true;
    }

    /// <summary>One entry for each place, owned or not.</summary>
    public CharacterDefinition?[] GetCharacterDefinitions() =>
        [.. CharacterIds.Select(static id => string.IsNullOrEmpty(id) ? null : CharacterFactory.Instance.Definitions.GetValueOrDefault(id))];

    public void SetIsUnlocked(bool value)
    {
        if (value == IsUnlocked) return;
        SetBool(GameSlotSaveData.IsUnlockedKey, value);
        SetDirty();
        if (value) PingSystem.Ping(this, new GameSlotUnlockedEvent(Id));
        else PingSystem.Ping(this, new GameSlotLockedEvent(Id));
        AnnounceSaveData();
    }

    public void Unlock() => SetIsUnlocked(true);

    public void Lock() => SetIsUnlocked(false);

    public void SetStageLevel(GameStageLevel? stageLevel) => SetStageLevel(stageLevel?.StageId ?? "", stageLevel?.StageLevel ?? -1);

    /// <summary>A stage plays in one lane only: taking it here takes it from another lane, which keeps its wish.</summary>
    public void SetStageLevel(string stageId, int stageLevel)
    {
        string oldId = StageId;
        if (stageId == oldId && stageLevel == StageLevelIndex) return;
        SetString(GameSlotSaveData.StageIdKey, stageId);
        SetInt(GameSlotSaveData.StageLevelIndexKey, stageLevel);
        var stages = GameStageFactory.Instance.Instances;
        // A stage that the game no longer has is passed over.
        stages.TryGetValue(stageId, out var stage);
        stage?.SetLevelIndex(stageLevel);
        // Another lane may have taken the old one meanwhile.
        if (stages.TryGetValue(oldId, out var oldStage) && oldStage.Slot == this) oldStage.SetSlot(null);
        stage?.SetSlot(this);
        SetDirty();
        if (HasStage) PingSystem.Ping(this, new GameSlotSetStageEvent(Id, stageId, stageLevel));
        AnnounceSaveData();
    }

    public void ResetStageLevel()
    {
        if (HasManager) Stop();
        SetStageLevel(null);
    }

    public override void InitializeStandaloneProperties()
    {
        // Saved when it had fewer places, or damaged.
        while (SaveData.ls.Count < Definition.rosterLimit) SaveData.ls.Add("");
        InitializeScenery();
        IsInstantiated = true;
    }

    public override void InitializeRelativeProperties()
    {
        if (HasStage)
        {
            if (GameStageFactory.Instance.Instances.TryGetValue(StageId, out var stage))
            {
                Log.Info($"[GameSlot.CompleteProperties][{Id}] stage found; stage id = {StageId}");
                stage.SetSlot(this);
            }
            else
            {
                Log.Error($"[GameSlot.CompleteProperties][{Id}] stage not found; stage id = {StageId}");
            }
        }
        for (int i = 0; i < CharacterIds.Count; i++)
        {
            if (string.IsNullOrEmpty(CharacterIds[i])) continue;
            if (RosterContainerExtensions.FindCharacter(CharacterIds[i]) is { } character) LetSetSlot(character, this);
            else SaveData.SetStringInternally(i, "");
        }
        InternalDependenciesBuilt = true;
    }

    public override void CompleteProperties()
    {
        RecalculateFormations();
        RecalculateSpec();
        IsInitialized = true;
    }

    protected override GameSlotDefinition GetDefinitionInternally(string definitionId) => GameSlotFactory.Instance.Definitions[definitionId];

    private void SetFlag(ref bool flag, bool value)
    {
        flag = value;
        AnnounceSaveData();
    }

    private void AnnounceSaveData() => PingSystem.Ping(this, new GameSlotSaveDataChangedEvent(Id));
}

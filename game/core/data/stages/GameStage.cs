namespace Corvane.Halcyte.FactoryTypes;

public static class GameStageSaveData
{
    public const string IsUnlockedKey = "u";
    public const string IsConqueredKey = "c";
    public const string LevelIndexKey = "l";
    public const string LevelMaxKey = "lm";
    public const string LevelClearedKey = "lc";
    public const string LevelLockKey = "ll";
    public const string ClearCountKey = "cc";
    public const string TotalClearCountKey = "tcc";
    public const string DefeatCountKey = "dc";
    public const string TotalDefeatCountKey = "tdc";
}

/// <summary>Progress on a stage as plain values.</summary>
public sealed class GameStageSnapshot
{
    public static readonly GameStageSnapshot Default = new();

    /// <summary>Whether the stage can be entered.</summary>
    [Authored] public bool isUnlocked;

    /// <summary>Whether the player has conquered the stage.</summary>
    [Authored] public bool isConquered;

    /// <summary>Current level.</summary>
    [Authored] public int levelIndex;

    /// <summary>Highest level played so far.</summary>
    [Authored] public int levelMax;

    /// <summary>Highest level won so far; -1 for none.</summary>
    [Authored] public int levelCleared = -1;

    /// <summary>Highest level that can be entered.</summary>
    [Authored] public int levelLock;

    /// <summary>Victories since the last defeat.</summary>
    [Authored] public int clearCount;

    /// <summary>Number of all victories so far.</summary>
    [Authored] public int totalClearCount;

    /// <summary>Defeats since the last victory.</summary>
    [Authored] public int defeatCount;

    /// <summary>Number of all defeats so far.</summary>
    [Authored] public int totalDefeatCount;
}

/// <summary>The player's progress on one stage. Levels count from 0.</summary>
public sealed partial class GameStage : AbstractInstanceKeyValueBased<GameStageFactory, GameStage, GameStageDefinition>, IPingSender
{
    public bool IsInstantiated { get; private set; }
    public bool PrePolyFillDependenciesBuilt { get; private set; }
    public bool IsInitialized { get; private set; }

    /// <summary>Lane that plays the stage; null for none.</summary>
    public GameSlot? Slot { get; private set; }

    public bool HasSlot => Slot != null;

    public override IContext? Context => Definition.Context;
    public override bool IsPersistent => true;
    public override GameStageFactory Factory => GameStageFactory.Instance;

    public bool IsUnlocked
    {
        get => GetBool(GameStageSaveData.IsUnlockedKey, Definition.isUnlocked);
        private set => SetBool(GameStageSaveData.IsUnlockedKey, value);
    }

    public bool IsConquered
    {
        get => GetBool(GameStageSaveData.IsConqueredKey, GameStageSnapshot.Default.isConquered);
        private set => SetBool(GameStageSaveData.IsConqueredKey, value);
    }

    public int LevelIndex
    {
        get => GetInt(GameStageSaveData.LevelIndexKey, GameStageSnapshot.Default.levelIndex);
        private set => SetInt(GameStageSaveData.LevelIndexKey, value);
    }

    /// <summary>Highest level played so far.</summary>
    public int LevelMax
    {
        get => GetInt(GameStageSaveData.LevelMaxKey, GameStageSnapshot.Default.levelMax);
        private set => SetInt(GameStageSaveData.LevelMaxKey, value);
    }

    /// <summary>Highest level won so far; -1 for none.</summary>
    public int LevelCleared
    {
        get => GetInt(GameStageSaveData.LevelClearedKey, GameStageSnapshot.Default.levelCleared);
        private set => SetInt(GameStageSaveData.LevelClearedKey, value);
    }

    /// <summary>
    /// Next level to win, or the last level if all have been won. Once a boss has been fought, it is at least his level, even if the level
    /// before that hasn't been won.
    /// </summary>
    public int LevelAhead => Math.Min(Math.Max(LevelCleared + 1, LevelMax), Definition.LevelLimit);

    /// <summary>Highest level that can be entered.</summary>
    public int LevelLock
    {
        get => GetInt(GameStageSaveData.LevelLockKey, Definition.levelLock);
        private set => SetInt(GameStageSaveData.LevelLockKey, value);
    }

    /// <summary>Victories since the last defeat.</summary>
    public int ClearCount
    {
        get => GetInt(GameStageSaveData.ClearCountKey, GameStageSnapshot.Default.clearCount);
        private set => SetInt(GameStageSaveData.ClearCountKey, value);
    }

    public int TotalClearCount
    {
        get => GetInt(GameStageSaveData.TotalClearCountKey, GameStageSnapshot.Default.totalClearCount);
        private set => SetInt(GameStageSaveData.TotalClearCountKey, value);
    }

    /// <summary>Defeats since the last victory.</summary>
    public int DefeatCount
    {
        get => GetInt(GameStageSaveData.DefeatCountKey, GameStageSnapshot.Default.defeatCount);
        private set => SetInt(GameStageSaveData.DefeatCountKey, value);
    }

    public int TotalDefeatCount
    {
        get => GetInt(GameStageSaveData.TotalDefeatCountKey, GameStageSnapshot.Default.totalDefeatCount);
        private set => SetInt(GameStageSaveData.TotalDefeatCountKey, value);
    }

    public bool IsCleared => LevelCleared >= Definition.LevelLimit;

    public static UserDataChunkItem CreateSaveData(GameStageDefinition definition)
    {
        var item = UserDataChunkItem.CreateItem(definition.Id);
        item.SetBoolInternally(GameStageSaveData.IsUnlockedKey, definition.isUnlocked);
        item.SetIntInternally(GameStageSaveData.LevelClearedKey, GameStageSnapshot.Default.levelCleared);
        item.SetIntInternally(GameStageSaveData.LevelLockKey, definition.levelLock);
        return item;
    }

    public void SetIsUnlocked(bool value)
    {
        if (value == IsUnlocked) return;
        IsUnlocked = value;
        if (value) Announce(new GameStageUnlockedEvent(Id));
        else Announce(new GameStageLockedEvent(Id));
    }

    public void SetIsConquered(bool value)
    {
        if (value == IsConquered) return;
        IsConquered = value;
        if (value) Announce(new GameStageConqueredEvent(Id));
        else Announce(new GameStageNotConqueredEvent(Id));
    }

    /// <summary>Sets the current level. The previous level is discarded if it was computed.</summary>
    public void SetLevelIndex(int value)
    {
        int old = LevelIndex;
        if (value == old) return;
        LevelIndex = value;
        bool isHighest = value > LevelMax;
        if (isHighest) LevelMax = value;
        Definition.RemoveLevel(old);
        SetDirty();
        PingSystem.Ping(this, new GameStageLevelChangedEvent(Id, value));
        if (isHighest) PingSystem.Ping(this, new GameStageLevelMaxChangedEvent(Id, value));
        AnnounceSaveData();
    }

    public void SetLevelLock(int value)
    {
        if (value == LevelLock) return;
        LevelLock = value;
        Announce(new GameStageLevelLockChangedEvent(Id, value));
    }

    /// <summary>Sets the highest level played. Without force, it can only rise.</summary>
    public void SetLevelMax(int value, bool force)
    {
        if (LevelMax >= value && !force) return;
        LevelMax = value;
        Announce(new GameStageLevelMaxChangedEvent(Id, value));
    }

    /// <summary>Sets the highest level won. Without force, it can only rise.</summary>
    public void SetLevelCleared(int value, bool force)
    {
        if (LevelCleared >= value && !force) return;
        LevelCleared = value;
        Announce(new GameStageLevelClearedChangedEvent(Id, value));
    }

    public void SetSlot(GameSlot? slot)
    {
        if (slot == Slot) return;
        var former = Slot;
        Slot = slot;
        if (former != null) PingSystem.Ping(this, new GameStageUnsetSlotEvent(Id, former.Id));
        if (slot != null) PingSystem.Ping(this, new GameStageSetSlotEvent(Id, slot.Id));
        PingSystem.Ping(this, new GameStageRuntimeDataChangedEvent(Id));
    }

    /// <summary>Adds victories and resets the number of defeats in a row.</summary>
    public void AddClearCount(int amount)
    {
        ClearCount += amount;
        TotalClearCount += amount;
        ResetDefeatCount();
        PingSystem.Ping(this, new GameStageClearCountAddedEvent(Id, amount, ClearCount, TotalClearCount));
        PingSystem.Ping(this, new GameStageSaveDataChangedEvent(Id));
    }

    /// <summary>Adds defeats and resets the number of victories in a row.</summary>
    public void AddDefeatCount(int amount)
    {
        DefeatCount += amount;
        TotalDefeatCount += amount;
        ResetClearCount();
        PingSystem.Ping(this, new GameStageDefeatCountAddedEvent(Id, amount, DefeatCount, TotalDefeatCount));
        PingSystem.Ping(this, new GameStageSaveDataChangedEvent(Id));
    }

    public void ResetClearCount()
    {
        ClearCount = 0;
        PingSystem.Ping(this, new GameStageClearCountResetEvent(Id));
        PingSystem.Ping(this, new GameStageSaveDataChangedEvent(Id));
    }

    public void ResetDefeatCount()
    {
        DefeatCount = 0;
        PingSystem.Ping(this, new GameStageDefeatCountResetEvent(Id));
        PingSystem.Ping(this, new GameStageSaveDataChangedEvent(Id));
    }

    /// <summary>Resets the progress. The stage's lock and its level lock return to the definition's values.</summary>
    public void ResetAllSaveData(GameStageSnapshot? resetData)
    {
        resetData ??= GameStageSnapshot.Default;
        (IsUnlocked, LevelLock) = (Definition.isUnlocked, Definition.levelLock);
        (IsConquered, LevelIndex, LevelMax, LevelCleared) = (resetData.isConquered, resetData.levelIndex, resetData.levelMax, resetData.levelCleared);
        (ClearCount, TotalClearCount) = (resetData.clearCount, resetData.totalClearCount);
        (DefeatCount, TotalDefeatCount) = (resetData.defeatCount, resetData.totalDefeatCount);
        SetDirty();
        PingSystem.Ping(this, new GameStageSaveDataChangedEvent(Id));
    }

    public override void InitializeStandaloneProperties() => IsInstantiated = true;
    public override void InitializeRelativeProperties() => PrePolyFillDependenciesBuilt = true;
    public override void CompleteProperties() => IsInitialized = true;

    protected override GameStageDefinition GetDefinitionInternally(string definitionId) => GameStageFactory.Instance.Definitions[definitionId];

    private void Announce<TEvent>(TEvent change)
    {
        SetDirty();
        PingSystem.Ping(this, change);
        AnnounceSaveData();
    }

    private void AnnounceSaveData()
    {
        PingSystem.Ping(this, new GameStageSaveDataChangedEvent(Id));
        if (Slot is { } slot) PingSystem.Ping(this, new GameSlotSaveDataChangedEvent(slot.Id));
    }
}

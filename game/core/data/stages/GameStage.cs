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

/// <summary>A stage's progress as plain values.</summary>
public sealed class GameStageSnapshot
{
    public static readonly GameStageSnapshot Default = new();

    /// <summary>It may be entered.</summary>
    [Authored] public bool isUnlocked;

    /// <summary>It belongs to the player.</summary>
    [Authored] public bool isConquered;

    /// <summary>The level that is played.</summary>
    [Authored] public int levelIndex;

    /// <summary>The highest level played.</summary>
    [Authored] public int levelMax;

    /// <summary>The highest level cleared; -1 for none.</summary>
    [Authored] public int levelCleared = -1;

    /// <summary>The highest level that may be entered.</summary>
    [Authored] public int levelLock;

    /// <summary>Victories since the last defeat.</summary>
    [Authored] public int clearCount;

    /// <summary>Victories since the first day.</summary>
    [Authored] public int totalClearCount;

    /// <summary>Defeats since the last victory.</summary>
    [Authored] public int defeatCount;

    /// <summary>Defeats since the first day.</summary>
    [Authored] public int totalDefeatCount;
}

/// <summary>The player's progress on one stage. Levels count from 0.</summary>
public sealed partial class GameStage : AbstractInstanceKeyValueBased<GameStageFactory, GameStage, GameStageDefinition>, IPingSender
{
    public bool IsInstantiated { get; private set; }
    public bool PrePolyFillDependenciesBuilt { get; private set; }
    public bool IsInitialized { get; private set; }

    /// <summary>The lane that plays it.</summary>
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

    /// <summary>The highest level ever played.</summary>
    public int LevelMax
    {
        get => GetInt(GameStageSaveData.LevelMaxKey, GameStageSnapshot.Default.levelMax);
        private set => SetInt(GameStageSaveData.LevelMaxKey, value);
    }

    /// <summary>The highest level cleared; -1 for none.</summary>
    public int LevelCleared
    {
        get => GetInt(GameStageSaveData.LevelClearedKey, GameStageSnapshot.Default.levelCleared);
        private set => SetInt(GameStageSaveData.LevelClearedKey, value);
    }

    /// <summary>The next one to be won, or the last where all are.</summary>
    public int LevelAhead => Math.Min(LevelCleared + 1, Definition.LevelLimit);

    /// <summary>The highest level that may be entered.</summary>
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

    /// <summary>The level that is played from now on. A computed level that it leaves is forgotten.</summary>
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

    /// <summary>Only rises, unless forced.</summary>
    public void SetLevelMax(int value, bool force)
    {
        if (LevelMax >= value && !force) return;
        LevelMax = value;
        Announce(new GameStageLevelMaxChangedEvent(Id, value));
    }

    /// <summary>Only rises, unless forced.</summary>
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

    /// <summary>Ends a row of defeats.</summary>
    public void AddClearCount(int amount)
    {
        ClearCount += amount;
        TotalClearCount += amount;
        ResetDefeatCount();
        PingSystem.Ping(this, new GameStageClearCountAddedEvent(Id, amount, ClearCount, TotalClearCount));
        PingSystem.Ping(this, new GameStageSaveDataChangedEvent(Id));
    }

    /// <summary>Ends a row of victories.</summary>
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

    /// <summary>Locks go back to what the definition says.</summary>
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

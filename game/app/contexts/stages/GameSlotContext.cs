using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte.EventTypes;
using Corvane.Halcyte.FactorySheetTypes;
using Corvane.Halcyte.FactoryTypes;
using Corvane.Halcyte.GameModes;
using Engine;
using Stellan.Beta;
using Wendmoor.Fablewick;
using Wendmoor.Fablewick.FactoryTypeHelpers;

namespace Stellan.DataBind;

/// <summary>One lane: who fights there, where, how the battle stands, and what to do next.</summary>
public sealed class GameSlotContext : AbstractStageLevelContext, IInstanceContext<GameSlot>, IPingReceiver
{
    private readonly Property<bool> _hasTimeLimit = new(), _useRewardCounter = new(), _useDamageMeter = new(), _victoryOnTimeOut = new();
    private readonly Property<long> _damageTotal = new(), _healTotal = new();
    private readonly Property<string> _slotState = new(), _stageId = new(), _stageNameKey = new(), _stageDescriptionKey = new();
    private readonly Property<bool> _isUnlocked = new(), _hasCharacters = new(), _hasEmptySlot = new();
    private readonly Property<IReadOnlyList<string?>> _characterIds = new();
    private readonly Property<int> _battleLevel = new(), _battleScore = new();
    private readonly Property<bool> _hasStage = new(), _useBossDirections = new(), _useVictoryDirections = new(), _useDefeatDirections = new();
    private readonly Property<int> _recommendedScore = new(), _bossCount = new(), _clearCount = new(), _defeatCount = new();
    private readonly Property<Sprite> _stageIcon = new();
    private readonly Property<bool> _isStageUnlocked = new(), _isStageCleared = new(), _isStageConquered = new(), _hasManager = new(), _hasTheme = new();
    private readonly Property<Camera> _camera = new();
    private readonly Property<int> _waveIndex = new(), _waveTotal = new();
    private readonly Property<bool> _isStarted = new(), _isFirstWave = new(), _isLastWave = new(), _isBossWave = new(), _isFinished = new(), _isVictory = new(), _isDefeat = new();
    private readonly TrialEntries _slotUnlock = new();

    public GameSlot? Instance { get; private set; }

    public GameStage? TargetStage { get; private set; }

    public override string ID => Instance?.Id ?? "";

    public void Initialize(GameSlot slot)
    {
        Instance = slot;
        Refresh();
        PingSystem.Listen<GameSlotStateChanged>(this, OnStateChanged);
        PingSystem.Listen<GameSlotSaveDataChangedEvent>(this, OnSaveDataChanged);
        PingSystem.Listen<GameSlotRuntimeDataChangedEvent>(this, OnRuntimeDataChanged);
        PingSystem.Listen<GameSlotPlayStartedEvent>(this, OnPlayStarted);
        PingSystem.Listen<GameSlotPlayEndedEvent>(this, OnPlayEnded);
        PingSystem.Listen<GameSlotPlayStoppedEvent>(this, OnPlayStopped);
        PingSystem.Listen<WaveChangedEvent>(this, OnWaveChanged);
    }

    public void Deinitialize()
    {
        PingSystem.Unlisten<GameSlotStateChanged>(this, OnStateChanged);
        PingSystem.Unlisten<GameSlotSaveDataChangedEvent>(this, OnSaveDataChanged);
        PingSystem.Unlisten<GameSlotRuntimeDataChangedEvent>(this, OnRuntimeDataChanged);
        PingSystem.Unlisten<GameSlotPlayStartedEvent>(this, OnPlayStarted);
        PingSystem.Unlisten<GameSlotPlayEndedEvent>(this, OnPlayEnded);
        PingSystem.Unlisten<GameSlotPlayStoppedEvent>(this, OnPlayStopped);
        PingSystem.Unlisten<WaveChangedEvent>(this, OnWaveChanged);
        Instance = null;
    }

    /// <summary>Sends the party to its stage, unless it fights already.</summary>
    public void Play()
    {
        if (!Instance!.HasManager) Instance.Play(TargetStageLevel);
    }

    protected override Dictionary<string, object?> GetDictionary()
    {
        var definition = Instance!.Definition;
        var entries = new Dictionary<string, object?>
        {
            ["Id"] = ID,
            ["NameKey"] = definition.NameKey,
            ["DescriptionKey"] = definition.DescKey,
            ["UnlockConditionKey"] = definition.UnlockConditionKey,
            ["NotUnlockedMessageKey"] = definition.NotUnlockedKey,
            ["NoStageMessageKey"] = definition.NoStageKey,
            ["NoCharacterMessageKey"] = definition.NoCharacterKey,
            ["AlreadySelectedMessageKey"] = definition.AlreadySelectedKey,
            ["HasTimeLimit"] = _hasTimeLimit,
            ["UseRewardCounter"] = _useRewardCounter,
            ["UseDamageMeter"] = _useDamageMeter,
            ["VictoryOnTimeOut"] = _victoryOnTimeOut,
            ["DamageTotal"] = _damageTotal,
            ["HealTotal"] = _healTotal,
            ["SlotState"] = _slotState,
            ["IsUnlocked"] = _isUnlocked,
            ["HasCharacters"] = _hasCharacters,
            ["CharacterIds"] = _characterIds,
            ["HasEmptySlot"] = _hasEmptySlot,
            ["BattleLevel"] = _battleLevel,
            ["BattleScore"] = _battleScore,
        };
        AddStage(entries);
        AddLevel(entries);
        AddBattle(entries);
        _slotUnlock.AddTo(entries, "HasSlotUnlockTrial", null, "SlotUnlockTrialId", "SlotUnlockTrialLevel", null, "SlotUnlockTrialNameKey", "SlotUnlockTrialDescriptionKey",
            "SlotUnlockTrialProgressNameKey", "SlotUnlockTrialProgressShortNameKey", "SlotUnlockTrialRecommendationKey", "SlotUnlockTrialUnlockConditionKey");
        AddTrials(entries);
        AddActions(entries);
        return entries;
    }

    private void AddStage(Dictionary<string, object?> entries)
    {
        entries["HasStage"] = _hasStage;
        entries["StageId"] = _stageId;
        entries["StageRecommendedBattleScore"] = _recommendedScore;
        entries["StageBossCount"] = _bossCount;
        entries["StageIcon"] = _stageIcon;
        entries["StageNameKey"] = _stageNameKey;
        entries["StageDescriptionKey"] = _stageDescriptionKey;
        entries["UseBossEncounterDirections"] = _useBossDirections;
        entries["UseVictoryDirections"] = _useVictoryDirections;
        entries["UseDefeatDirections"] = _useDefeatDirections;
        entries["IsStageUnlocked"] = _isStageUnlocked;
        entries["IsStageCleared"] = _isStageCleared;
        entries["IsStageConquered"] = _isStageConquered;
        entries["StageClearCount"] = _clearCount;
        entries["StageDefeatCount"] = _defeatCount;
        entries["HasManager"] = _hasManager;
        entries["HasTheme"] = _hasTheme;
        entries["CameraRenderTexture"] = _camera;
    }

    private void AddBattle(Dictionary<string, object?> entries)
    {
        entries["WaveIndex"] = _waveIndex;
        entries["WaveTotal"] = _waveTotal;
        entries["IsStarted"] = _isStarted;
        entries["IsFirstWave"] = _isFirstWave;
        entries["IsLastWave"] = _isLastWave;
        entries["IsBossWave"] = _isBossWave;
        entries["IsFinished"] = _isFinished;
        entries["IsVictory"] = _isVictory;
        entries["IsDefeat"] = _isDefeat;
    }

    private void AddActions(Dictionary<string, object?> entries)
    {
        entries["OpenTourDetail"] = (Action)OpenTourDetail;
        entries["PlayTourProgressTrial"] = (Action)PlayTourProgressTrial;
        entries["PlayTourConquerTrial"] = (Action)(() => OpenTrial(StageConquer));
        entries["OpenLoadouts"] = (Action)(() => SettingHub.I.UI.OpenLoadoutPopup(Instance!.CharacterIds, loadout => loadout.LoadToTargetSlot(Instance!)));
        entries["Play"] = (Action)Play;
        entries["OpenStageUnlockTrial"] = (Action)(() => OpenTrial(StageUnlock));
        entries["OpenSlotSelect"] = (Action)OpenSlotSelect;
        entries["OpenStageSelect"] = (Action)OpenStageSelect;
    }

    private static void OpenTrial(TrialEntries entries)
    {
        if (entries.Trial is { } trial) SettingHub.I.UI.OpenTrialDetailDisplay(trial);
    }

    private void OpenTourDetail()
    {
        if (Instance!.IsUnlocked) SettingHub.I.UI.OpenTourDetailPopup(Instance, UITourDetailDisplay.Layout.HidePartySelectButton);
        else UIMessageOverlay.ShowRefusal(Instance.Definition.NotUnlockedKey);
    }

    private void PlayTourProgressTrial()
    {
        if (StageProgress.Trial is not { } trial) return;
        Instance!.SetStageLevel(trial);
        Instance.Play(trial);
    }

    private void OpenSlotSelect()
    {
        if (Instance is not { Exists: true }) throw new InvalidOperationException("[GameSlotContext.OpenSlotSelect] slot not found.");
        SettingHub.I.UI.OpenGameSlotSelectDisplay(Instance);
    }

    private void OpenStageSelect()
    {
        if (Instance is not { Exists: true }) throw new InvalidOperationException("[GameSlotContext.OpenStageSelect] slot not found.");
        if (Instance.HasCharacters) SettingHub.I.UI.OpenGameStageSelectDisplay(Instance);
        else UIMessageOverlay.ShowRefusal(Instance.Definition.NoCharacterKey);
    }

    private void Refresh()
    {
        var slot = Instance!;
        TargetStage = slot.GetStage();
        TargetStageLevel = TargetStage?.Definition.GetLevel(slot.StageLevelIndex);
        RefreshParty(slot);
        RefreshStage(slot, TargetStage);
        ShowLevel();
        RefreshBattle(slot.Manager is { IsStarted: true } && TargetStage != null ? slot.Manager : null);
        RefreshTrials(slot);
        _slotState.Value = GetState(slot);
    }

    private void RefreshParty(GameSlot slot)
    {
        (_damageTotal.Value, _healTotal.Value) = (slot.DamageTotal, slot.HealTotal);
        (_isUnlocked.Value, _hasCharacters.Value, _hasEmptySlot.Value) = (slot.IsUnlocked, slot.HasCharacters, slot.HasEmptySlot);
        _characterIds.Value = slot.CharacterIds;
        int level = 0, score = 0;
        foreach (string? id in slot.CharacterIds)
        {
            if (RosterContainerExtensions.FindCharacter(id) is not { } character) continue;
            level += character.Level + 1;
            score += character.BattleScore;
        }
        (_battleLevel.Value, _battleScore.Value) = (level, score);
    }

    private void RefreshStage(GameSlot slot, GameStage? stage)
    {
        var definition = stage?.Definition;
        (_useRewardCounter.Value, _useDamageMeter.Value, _victoryOnTimeOut.Value) =
            (definition?.useRewardCounter == true, definition?.useDamageMeter == true, definition?.victoryOnTimeOut == true);
        (_useBossDirections.Value, _useVictoryDirections.Value, _useDefeatDirections.Value) =
            (definition?.useBossEncounterDirections == true, definition?.useVictoryDirections == true, definition?.useDefeatDirections == true);
        (_hasStage.Value, _hasTheme.Value, _hasManager.Value) = (stage != null, stage != null, stage != null && slot.HasManager);
        (_stageId.Value, _stageIcon.Value, _stageNameKey.Value, _stageDescriptionKey.Value) =
            (stage?.Id ?? "", definition?.Icon, definition?.NameKey ?? "", definition?.DescKey ?? "");
        (_recommendedScore.Value, _bossCount.Value) = (TargetStageLevel?.RecommendedBattleScore ?? 0, TargetStageLevel?.BossVariantCount ?? 0);
        (_isStageUnlocked.Value, _isStageCleared.Value, _isStageConquered.Value) = (stage?.IsUnlocked == true, stage?.IsCleared == true, stage?.IsConquered == true);
        (_clearCount.Value, _defeatCount.Value) = (stage?.ClearCount ?? 0, stage?.DefeatCount ?? 0);
        _camera.Value = stage == null ? null : slot.Camera?.Camera;
        _hasTimeLimit.Value = stage?.Slot?.Manager?.ModeAI is { HasTimeLimit: true, IsTimerStarted: true };
    }

    private void RefreshBattle(GameMode? mode)
    {
        _isStarted.Value = mode != null;
        (_waveIndex.Value, _waveTotal.Value) = (mode?.WaveIndex ?? 0, mode?.Waves.Count ?? 0);
        (_isFirstWave.Value, _isLastWave.Value, _isBossWave.Value) = (mode?.IsFirstWave == true, mode?.IsLastWave == true, mode?.IsBossWave == true);
        (_isFinished.Value, _isVictory.Value, _isDefeat.Value) = (mode?.IsFinished == true, mode?.IsVictory == true, mode?.IsDefeat == true);
    }

    private void RefreshTrials(GameSlot slot)
    {
        GameStageLevel? trial = null;
        _slotUnlock.Show(TargetStage != null && !slot.IsUnlocked ? IfOpen(GameSlotUnlockFlowMonitor.Instance.GetSlotUnlockTrial(slot.Id, out trial), trial) : null);
        ShowTrials(TargetStage);
        bool canConquer = TargetStage is { IsUnlocked: true }
            && DungeonConquerTrialClearFlowMonitor.Instance.GetDungeonConquerTrial(TargetStage.Id, out trial) && trial!.GetStage()?.Definition.mode is Trial;
        StageConquer.Show(IfOpen(canConquer, trial));
    }

    private string GetState(GameSlot slot)
    {
        if (!slot.Exists) return "NoSlot";
        if (!slot.IsUnlocked) return "SlotLocked";
        if (!slot.HasCharacters) return "NoCharacters";
        if (TargetStage == null) return "NoStage";
        if (!TargetStage.IsUnlocked || !TargetStageLevel!.IsLevelUnlocked()) return "StageLocked";
        if (!slot.HasManager) return "StandBy";
        return TargetStage.IsConquered ? "Conquered" : "Conquering";
    }

    private bool RefreshIf(bool isConcerned)
    {
        if (isConcerned) Refresh();
        return isConcerned;
    }

    private bool OnStateChanged(GameSlotStateChanged e) => RefreshIf(e.GameSlotId == ID);

    private bool OnSaveDataChanged(GameSlotSaveDataChangedEvent e) =>
        RefreshIf(e.GameSlotId == ID || (GameSlotFactory.Instance.Instances.TryGetValue(e.GameSlotId, out var other) && other.Definition.isPersistent));

    private bool OnRuntimeDataChanged(GameSlotRuntimeDataChangedEvent e) => RefreshIf(e.GameSlotId == ID);

    private bool OnPlayStarted(GameSlotPlayStartedEvent e) => RefreshIf(e.GameSlotId == ID);

    private bool OnPlayEnded(GameSlotPlayEndedEvent e) => RefreshIf(e.GameSlotId == ID);

    private bool OnPlayStopped(GameSlotPlayStoppedEvent e) => RefreshIf(e.GameSlotId == ID);

    private bool OnWaveChanged(WaveChangedEvent e)
    {
        if (e.GameSlotId != ID) return false;
        RefreshBattle(Instance!.Manager is { IsStarted: true } mode ? mode : null);
        return true;
    }
}

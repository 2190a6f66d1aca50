using Corvane.EngineTools.GameEventSystem;
using Corvane.Halcyte.EventTypes;
using Corvane.Halcyte.FactorySheetTypes;
using Corvane.Halcyte.FactoryTypes;
using Stellan.Beta;
using Wendmoor.Fablewick;
using Wendmoor.Fablewick.FactoryTypeHelpers;

namespace Stellan.DataBind;

/// <summary>One stage, at the level where it stands, followed, or at one of its levels.</summary>
public sealed class GameStageContext : AbstractStageLevelContext, IInstanceContext<GameStage>, IPingReceiver
{
    private readonly Property<int> _recommendedScore = new(), _bossCount = new(), _progressCurrent = new(), _progressTotal = new(), _clearCount = new(), _defeatCount = new(), _feeLimit = new();
    private readonly Property<float> _progressNormal = new();
    private readonly Property<string> _stageState = new(), _levelId = new(), _slotNameKey = new();
    private readonly Property<bool> _isUnlocked = new(), _isCleared = new(), _isConquered = new(), _hasEnoughFee = new(), _hasSlot = new();

    private bool _followsStage;

    public GameStage? Instance { get; private set; }

    public override string ID => Instance?.Id ?? "";

    public void Initialize(GameStage stage)
    {
        Initialize(stage, stage.LevelIndex);
        _followsStage = true;
        PingSystem.Listen<GameStageSaveDataChangedEvent>(this, OnSaveDataChanged);
        PingSystem.Listen<GameStageRuntimeDataChangedEvent>(this, OnRuntimeDataChanged);
    }

    public void Initialize(GameStage stage, int levelIndex)
    {
        Instance = stage;
        TargetStageLevel = stage.Definition.GetLevel(levelIndex);
        Refresh();
        PingSystem.Listen<CurrencySaveDataChangedEvent>(this, OnCurrencyChanged);
    }

    public void Deinitialize()
    {
        PingSystem.Unlisten<CurrencySaveDataChangedEvent>(this, OnCurrencyChanged);
        if (_followsStage)
        {
            PingSystem.Unlisten<GameStageSaveDataChangedEvent>(this, OnSaveDataChanged);
            PingSystem.Unlisten<GameStageRuntimeDataChangedEvent>(this, OnRuntimeDataChanged);
        }
        (_followsStage, Instance) = (false, null);
    }

    protected override Dictionary<string, object?> GetDictionary()
    {
        var definition = Instance!.Definition;
        var entries = new Dictionary<string, object?>
        {
            ["Id"] = ID,
            ["Icon"] = definition.Icon,
            ["NameKey"] = definition.NameKey,
            ["DescriptionKey"] = definition.DescKey,
            ["UnlockConditionKey"] = definition.UnlockConditionKey,
            ["NotUnlockedKey"] = definition.NotUnlockedKey,
            ["OccupiedKey"] = definition.OccupiedKey,
            ["AlreadySelectedKey"] = definition.AlreadySelectedKey,
            ["HasModifiers"] = TargetStageLevel!.HasModifiers,
            ["RecommendedBattleScore"] = _recommendedScore,
            ["BossCount"] = _bossCount,
            ["StageState"] = _stageState,
            ["IsUnlocked"] = _isUnlocked,
            ["IsCleared"] = _isCleared,
            ["IsConquered"] = _isConquered,
            ["ProgressCurrent"] = _progressCurrent,
            ["ProgressTotal"] = _progressTotal,
            ["ProgressNormal"] = _progressNormal,
            ["ClearCount"] = _clearCount,
            ["DefeatCount"] = _defeatCount,
            ["StageLevelId"] = _levelId,
            ["EnteringFeeLimit"] = _feeLimit,
            ["HasEnoughFee"] = _hasEnoughFee,
            ["HasSlot"] = _hasSlot,
            ["SlotNameKey"] = _slotNameKey,
            ["OpenSlotSelect"] = (Action)(() => SettingHub.I.UI.OpenGameSlotSelectDisplay(Instance!)),
            ["OpenTrialDetail"] = (Action)OpenTrialDetail,
        };
        AddLevel(entries);
        AddTrials(entries);
        return entries;
    }

    private static string GetState(GameStageLevel level)
    {
        var stage = level.GetStage()!;
        if (!stage.IsUnlocked || !level.IsLevelUnlocked()) return "StageLocked";
        if (stage.IsConquered) return "Conquered";
        if (stage.Slot is not { } slot) return "NoSlot";
        if (!slot.IsUnlocked) return "SlotLocked";
        if (!slot.HasCharacters) return "NoCharacters";
        return slot.HasManager ? "Conquering" : "StandBy";
    }

    private void OpenTrialDetail()
    {
        if (TargetStageLevel!.HasPermission()) SettingHub.I.UI.OpenTrialDetailDisplay(TargetStageLevel);
        else UIMessageOverlay.ShowMessage(MessageType.System, TargetStageLevel.GetPermissionMessage(), "");
    }

    private void Refresh()
    {
        var (stage, level) = (Instance!, TargetStageLevel!);
        (_recommendedScore.Value, _bossCount.Value) = (level.RecommendedBattleScore, level.BossVariantCount);
        (_isUnlocked.Value, _isCleared.Value, _isConquered.Value) = (stage.IsUnlocked, stage.IsCleared, stage.IsConquered);
        (_progressCurrent.Value, _progressTotal.Value) = (stage.LevelMax, stage.Definition.LevelLimit);
        _progressNormal.Value = _progressTotal.Value == 0 ? (stage.IsCleared ? 1 : 0) : _progressCurrent.Value / (float)_progressTotal.Value;
        (_clearCount.Value, _defeatCount.Value) = (stage.ClearCount, stage.DefeatCount);
        _levelId.Value = level.StageId;
        ShowLevel();
        (_hasEnoughFee.Value, _feeLimit.Value) = level.HasEnteringFee() ? (level.EnoughEnteringFee(), SettingHub.I.GameStage.sectorFeeLimit) : (false, 0);
        ShowTrials(stage);
        GameStageLevel? trial = null;
        StageConquer.Show(stage is { IsUnlocked: true, IsConquered: false }
            ? IfOpen(DungeonConquerTrialClearFlowMonitor.Instance.GetDungeonConquerTrial(level.StageId, out trial), trial) : null);
        _stageState.Value = GetState(level);
        (_hasSlot.Value, _slotNameKey.Value) = (stage.HasSlot, stage.Slot?.Definition.NameKey ?? "");
    }

    private bool OnSaveDataChanged(GameStageSaveDataChangedEvent e) => OnStageChanged(e.GameStageId);

    private bool OnRuntimeDataChanged(GameStageRuntimeDataChangedEvent e) => OnStageChanged(e.GameStageId);

    private bool OnStageChanged(string id)
    {
        if (id != ID) return false;
        TargetStageLevel = Instance!.Definition.GetLevel(Instance.LevelIndex);
        Refresh();
        return true;
    }

    private bool OnCurrencyChanged(CurrencySaveDataChangedEvent e)
    {
        if (e.CurrencyId != TargetStageLevel?.enteringFee.Currency?.Id || !TargetStageLevel.HasEnteringFee()) return false;
        _hasEnoughFee.Value = TargetStageLevel.EnoughEnteringFee();
        return true;
    }
}

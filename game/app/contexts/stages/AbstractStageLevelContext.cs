using Corvane.Halcyte.FactorySheetTypes;
using Corvane.Halcyte.FactoryTypes;
using Engine;
using Wendmoor.Fablewick;
using Wendmoor.Fablewick.FactoryTypeHelpers;

namespace Stellan.DataBind;

/// <summary>Shows a level of a stage: its texts, its land, what it costs, and the trials that stand in the way.</summary>
public abstract class AbstractStageLevelContext : AbstractContext
{
    private readonly Property<bool> _hasDifficulty = new(), _hasElement = new(), _hasEnteringFee = new(), _isLevelUnlocked = new(), _isLevelCleared = new();
    private readonly Property<Sprite> _difficultyIcon = new(), _levelIcon = new(), _themeIcon = new(), _themePreview = new(), _elementIcon = new(), _feeIcon = new();
    private readonly Property<string> _difficultyNameKey = new(), _difficultyDescriptionKey = new();
    private readonly Property<string> _levelNameKey = new(), _levelDescriptionKey = new(), _recommendationKey = new(), _progressNameKey = new(), _progressShortNameKey = new();
    private readonly Property<string> _themeNameKey = new(), _themeDescriptionKey = new(), _elementNameKey = new(), _elementDescriptionKey = new();
    private readonly Property<string> _feeId = new(), _feeNameKey = new(), _feeDescriptionKey = new();
    private readonly Property<int> _level = new(), _enteringFee = new();

    public GameStageLevel? TargetStageLevel { get; protected set; }

    private protected TrialEntries StageUnlock { get; } = new();
    private protected TrialEntries StageProgress { get; } = new();
    private protected TrialEntries StageConquer { get; } = new();

    /// <summary>The trial when it can be fought now.</summary>
    protected static GameStageLevel? IfOpen(bool isFound, GameStageLevel? trial) =>
        isFound && trial!.GetStage() is { IsUnlocked: true } && trial.IsLevelUnlocked() ? trial : null;

    protected void AddLevel(Dictionary<string, object?> entries)
    {
        entries["HasDifficultyDecorator"] = _hasDifficulty;
        entries["DifficultyDecoratorIcon"] = _difficultyIcon;
        entries["DifficultyDecoratorNameKey"] = _difficultyNameKey;
        entries["DifficultyDecoratorDescriptionKey"] = _difficultyDescriptionKey;
        entries["StageLevel"] = _level;
        entries["StageLevelIcon"] = _levelIcon;
        entries["StageLevelNameKey"] = _levelNameKey;
        entries["StageLevelDescriptionKey"] = _levelDescriptionKey;
        entries["StageLevelRecommendationKey"] = _recommendationKey;
        entries["StageLevelProgressNameKey"] = _progressNameKey;
        entries["StageLevelProgressShortNameKey"] = _progressShortNameKey;
        entries["IsStageLevelUnlocked"] = _isLevelUnlocked;
        entries["IsStageLevelCleared"] = _isLevelCleared;
        entries["ThemeIcon"] = _themeIcon;
        entries["ThemeNameKey"] = _themeNameKey;
        entries["ThemeDescriptionKey"] = _themeDescriptionKey;
        entries["ThemePreview"] = _themePreview;
        entries["HasElement"] = _hasElement;
        entries["ElementIcon"] = _elementIcon;
        entries["ElementNameKey"] = _elementNameKey;
        entries["ElementDescriptionKey"] = _elementDescriptionKey;
        entries["HasEnteringFee"] = _hasEnteringFee;
        entries["EnteringFeeId"] = _feeId;
        entries["EnteringFeeIcon"] = _feeIcon;
        entries["EnteringFeeNameKey"] = _feeNameKey;
        entries["EnteringFeeDescriptionKey"] = _feeDescriptionKey;
        entries["EnteringFee"] = _enteringFee;
    }

    protected void AddTrials(Dictionary<string, object?> entries)
    {
        StageUnlock.AddTo(entries, "HasStageUnlockTrial", null, "StageUnlockTrialId", "StageUnlockTrialLevel", "StageUnlockTrialIcon", "StageUnlockTrialNameKey", "StageUnlockTrialDescriptionKey",
            "StageUnlockTrialProgressNameKey", "StageUnlockTrialProgressShortNameKey", "StageUnlockTrialRecommendationKey", "StageUnlockTrialUnlockConditionKey");
        StageProgress.AddTo(entries, "HasStageProgressTrial", "IsStageProgressTrialRetry", "StageProgressTrialId", "StageProgressTrialLevel", "StageProgressTrialIcon", "StageProgressTrialNameKey",
            "StageProgressTrialDescriptionKey", "StageProgressTrialProgressNameKey", "StageProgressTrialProgressShortNameKey", "StageProgressTrialRecommendationKey", "StageProgressTrialUnlockConditionKey");
        StageConquer.AddTo(entries, "HasStageConquerTrial", "IsStageConquerTrialRetry", "StageConquerTrialId", "StageConquerTrialLevel", "StageConquerTrialIcon", "StageConquerTrialNameKey",
            "StageConquerTrialDescriptionKey", "StageConquerTrialProgressNameKey", "StageConquerTrialProgressShortNameKey", "StageConquerTrialRecommendationKey", "StageConquerTrialUnlockConditionKey");
    }

    /// <summary>Without a level everything is empty.</summary>
    protected void ShowLevel()
    {
        var level = TargetStageLevel;
        // The last one of several counts.
        var difficulty = level?.Decorators?.OfType<DifficultyDecoratorAsset>().LastOrDefault();
        _hasDifficulty.Value = difficulty != null;
        (_difficultyIcon.Value, _difficultyNameKey.Value, _difficultyDescriptionKey.Value) = (difficulty?.icon, difficulty?.nameKey, difficulty?.descriptionKey);

        (_level.Value, _levelIcon.Value) = (level == null ? 0 : level.StageLevel + 1, level?.Icon);
        (_levelNameKey.Value, _levelDescriptionKey.Value, _recommendationKey.Value) = (level?.NameKey ?? "", level?.DescKey ?? "", level?.RecommendationKey ?? "");
        (_progressNameKey.Value, _progressShortNameKey.Value) = (level?.ProgressNameKey ?? "", level?.ProgressShortNameKey ?? "");
        (_isLevelUnlocked.Value, _isLevelCleared.Value) = (level?.IsLevelUnlocked() == true, level?.IsLevelCleared() == true);

        var theme = level?.ThemePrefab;
        (_themeIcon.Value, _themePreview.Value, _themeNameKey.Value, _themeDescriptionKey.Value) = (theme?.icon, theme?.preview, theme?.NameKey ?? "", theme?.DescKey ?? "");

        var element = level?.Element;
        _hasElement.Value = element != null;
        (_elementIcon.Value, _elementNameKey.Value, _elementDescriptionKey.Value) = (element?.Icon, element?.NameKey ?? "", element?.DescKey ?? "");

        var fee = level?.GetEnteringCurrency()?.Definition;
        _hasEnteringFee.Value = fee != null;
        (_feeId.Value, _feeIcon.Value, _feeNameKey.Value, _feeDescriptionKey.Value) = (fee?.Id ?? "", fee?.Icon, fee?.NameKey ?? "", fee?.DescKey ?? "");
        _enteringFee.Value = level?.GetEnteringFee() ?? 0;
    }

    /// <summary>The trials that open the stage and let its party go on. The one that conquers it is the subclass's.</summary>
    protected void ShowTrials(GameStage? stage)
    {
        var level = TargetStageLevel;
        GameStageLevel? trial = null;
        StageUnlock.Show(level != null && stage is { IsUnlocked: false }
            ? IfOpen(GameStageUnlockFlowMonitor.Instance.GetDungeonUnlockTrial(level.StageId, out trial), trial) : null);
        StageProgress.Show(level != null && stage is { IsUnlocked: true }
            ? IfOpen(DungeonProgressTrialClearFlowMonitor.Instance.GetDungeonProgressTrial(level.StageId, level.StageLevel, out trial), trial) : null);
    }
}

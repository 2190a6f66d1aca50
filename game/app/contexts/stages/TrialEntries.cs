/*
 * Keeps one set of properties for a trial and publishes them under names that the caller chooses.
 * AddTo puts the property objects themselves into a context's dictionary, and Show later changes
 * their values in place, so entries handed out once follow each new trial without being added
 * again.
 */
using Corvane.Halcyte.FactorySheetTypes;
using Corvane.Halcyte.FactoryTypes;
using Engine;

namespace Stellan.DataBind;

/// <summary>The entries about one trial that opens, lets on or conquers something. Empty without one.</summary>
internal sealed class TrialEntries
{
    private readonly Property<bool> _has = new(), _isRetry = new();
    private readonly Property<Sprite> _icon = new();
    /// <summary>
    /// Index 0 is a real level, so -1 stands for no trial, the same value that Show(null) sets.
    /// </summary>
    private readonly Property<int> _level = new() { Value = -1 };
    private readonly Property<string> _id = new(), _nameKey = new(), _descriptionKey = new(), _progressNameKey = new(), _progressShortNameKey = new(), _recommendationKey = new(), _unlockConditionKey = new();

    public GameStageLevel? Trial { get; private set; }

    public void AddTo(Dictionary<string, object?> entries, string has, string? isRetry, string id, string level, string? icon, string? nameKey, string? descriptionKey,
        string progressNameKey, string progressShortNameKey, string recommendationKey, string unlockConditionKey)
    {
        // Assigning by index replaces an entry that already has the name, where Add would throw.
        // Names passed as null leave their entries out, though Show still updates those
        // properties.
        entries[has] = _has;
        if (isRetry != null) entries[isRetry] = _isRetry;
        entries[id] = _id;
        entries[level] = _level;
        if (icon != null) entries[icon] = _icon;
        if (nameKey != null) entries[nameKey] = _nameKey;
        if (descriptionKey != null) entries[descriptionKey] = _descriptionKey;
        entries[progressNameKey] = _progressNameKey;
        entries[progressShortNameKey] = _progressShortNameKey;
        entries[recommendationKey] = _recommendationKey;
        entries[unlockConditionKey] = _unlockConditionKey;
    }

    public void Show(GameStageLevel? trial)
    {
        Trial = trial;
        _has.Value = trial != null;
        // True only if the trial's level equals its stage's LevelMax: with a LevelMax of 4, level
        // 4 gives true and level 5 false. A trial that isn't null must have a stage.
        _isRetry.Value = trial != null && trial.GetStage()!.LevelMax == trial.StageLevel;
        (_id.Value, _level.Value, _icon.Value) = (trial?.StageId ?? "", trial?.StageLevel ?? -1, trial?.Icon);
        (_nameKey.Value, _descriptionKey.Value) = (trial?.NameKey ?? "", trial?.DescKey ?? "");
        (_progressNameKey.Value, _progressShortNameKey.Value) = (trial?.ProgressNameKey ?? "", trial?.ProgressShortNameKey ?? "");
        (_recommendationKey.Value, _unlockConditionKey.Value) = (trial?.RecommendationKey ?? "", trial?.UnlockConditionKey ?? "");
    }
}

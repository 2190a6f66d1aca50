/*
 * Defines table entries that turn a nullable level into values for views, as two sets: one for the
 * level itself, built once, and one for a trial, built anew at each call with the given name
 * worked into its keys. A context's table takes them in through ContextValues.Add with a function
 * that finds the level, and the parts given there replace the ones set here. The readers keep no
 * state; they ask the level again at each refresh and turn a missing one into false, 0, an empty
 * text or null. Level indices start at 0: "StageLevel" adds 1, so that 0 means no level, while the
 * trial's level stays an index and uses -1 for none.
 */
namespace Stellan.DataBind;

/// <summary>Entries of a level that the contexts of stages and lanes share. All are empty if there is no level.</summary>
internal static class StageLevelEntries
{
    /// <summary>The level's texts, land, price and difficulty. "IsNumbered" is false for levels with names of their own.</summary>
    public static ContextValues<GameStageLevel?> Level { get; } = new()
    {
        { "HasDifficultyDecorator", static l => Difficulty(l) != null },
        { "DifficultyDecoratorIcon", static l => Difficulty(l)?.icon },
        { "DifficultyDecoratorNameKey", static l => Difficulty(l)?.nameKey },
        { "DifficultyDecoratorDescriptionKey", static l => Difficulty(l)?.descriptionKey },
        { "StageLevel", static l => l == null ? 0 : l.StageLevel + 1 },
        { "IsNumbered", static l => l?.GetStage()?.Definition is { LevelLimit: > 0 } stage && l.NameKey == stage.GetLevel(l.StageLevel == 0 ? 1 : 0).NameKey },
        { "StageLevelIcon", static l => l?.Icon },
        { "StageLevelNameKey", static l => l?.NameKey ?? "" },
        { "StageLevelDescriptionKey", static l => l?.DescKey ?? "" },
        { "StageLevelRecommendationKey", static l => l?.RecommendationKey ?? "" },
        { "StageLevelProgressNameKey", static l => l?.ProgressNameKey ?? "" },
        { "StageLevelProgressShortNameKey", static l => l?.ProgressShortNameKey ?? "" },
        { "VictoryOnTimeOut", static l => l?.GetStage() is { Definition.victoryOnTimeOut: true } },
        { "IsStageLevelUnlocked", static l => l?.IsLevelUnlocked() == true },
        { "IsStageLevelCleared", static l => l?.IsLevelCleared() == true },
        { "HasNothingToWin", static l => l?.IsLevelCleared() == true && Fee(l) == null && l is { killRewards: null or [], victoryRewardsOnRetry: null or [] } },
        { "ThemeIcon", static l => l?.ThemePrefab?.icon },
        { "ThemeNameKey", static l => l?.ThemePrefab?.NameKey ?? "" },
        { "ThemeDescriptionKey", static l => l?.ThemePrefab?.DescKey ?? "" },
        { "ThemePreview", static l => l?.ThemePrefab?.preview },
        { "TimeLimit", static l => TimeSpan.FromSeconds(l?.TimeLimit ?? 0).ToString(@"m\:ss", CultureInfo.InvariantCulture) },
        { "HasElement", static l => l?.HasElement == true },
        { "ElementIcon", static l => l?.Element?.Icon },
        { "ElementNameKey", static l => l?.Element?.NameKey ?? "" },
        { "ElementDescriptionKey", static l => l?.Element?.DescKey ?? "" },
        { "HasEnteringFee", static l => Fee(l) != null },
        { "EnteringFeeId", static l => Fee(l)?.Id ?? "" },
        { "EnteringFeeIcon", static l => Fee(l)?.Icon },
        { "EnteringFeeNameKey", static l => Fee(l)?.NameKey ?? "" },
        { "EnteringFeeDescriptionKey", static l => Fee(l)?.DescKey ?? "" },
        { "EnteringFee", static l => l?.GetEnteringFee() ?? 0 },
    };

    /// <summary>
    /// Entries of a trial that has to be won first, such as "HasStageUnlockTrial", "IsStageUnlockTrialRetry" and "StageUnlockTrialId" for
    /// "StageUnlock".
    /// </summary>
    public static ContextValues<GameStageLevel?> Trial(string name) => new()
    {
        { $"Has{name}Trial", static t => t != null },
        { $"Is{name}TrialRetry", static t => t != null && t.GetStage()!.LevelMax == t.StageLevel },
        { name + "TrialId", static t => t?.StageId ?? "" },
        { name + "TrialLevel", static t => t?.StageLevel ?? -1 },
        { name + "TrialIcon", static t => t?.Icon },
        { name + "TrialNameKey", static t => t?.NameKey ?? "" },
        { name + "TrialDescriptionKey", static t => t?.DescKey ?? "" },
        { name + "TrialProgressNameKey", static t => t?.ProgressNameKey ?? "" },
        { name + "TrialProgressShortNameKey", static t => t?.ProgressShortNameKey ?? "" },
        { name + "TrialAdvisedScore", static t => t?.RecommendedBattleScore ?? 0 },
        { name + "TrialRecommendationKey", static t => t?.RecommendationKey ?? "" },
        { name + "TrialUnlockConditionKey", static t => t?.UnlockConditionKey ?? "" },
    };

    /// <summary>Returns the level's difficulty mark; the last one if there are several.</summary>
    public static DifficultyDecoratorAsset? Difficulty(GameStageLevel? level)
    {
        // Walking from the end makes the first match the last mark: with marks at indices 0 and 2
        // of three decorators, i starts at 2 and that one is returned. A null level, a null array
        // and an empty one all give a start of -1, so the body is never entered, which is why it
        // can use level and Decorators without null checks.
        for (int i = (level?.Decorators?.Length ?? 0) - 1; i >= 0; i--)
            if (level!.Decorators![i] is DifficultyDecoratorAsset difficulty) return difficulty;
        // Reached without a level, without decorators, or if none of them is a difficulty mark.
        // Callers test for null to set their "Has" entries.
        return null;
    }

    /// <summary>
    /// A fee counts only if it is switched on and has a currency, otherwise the result is null and
    /// the fee's texts and icon stay empty. "HasNothingToWin" also relies on this, so a cleared
    /// level with a fee is never reported as having nothing to win. "EnteringFee" takes its amount
    /// from GetEnteringFee() instead and doesn't pass through here.
    /// </summary>
    private static CurrencyDefinition? Fee(GameStageLevel? level) => level is { enteringFee: { HasEnteringFee: true, Currency: { } currency } } ? currency : null;
}

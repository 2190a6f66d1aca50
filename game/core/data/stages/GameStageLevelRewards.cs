namespace Corvane.Halcyte.FactorySheetTypes;

/// <summary>Rewards of a level. With filters, listeners can change each reward before it is paid.</summary>
public sealed partial class GameStageLevel
{
    public CurrencyExpression[]? GetKillRewards(bool applyFilters) => Get<FilterKillRewardsRequest, FilterKillRewardsResult>(killRewards, applyFilters);

    public CurrencyExpression[]? GetVictoryOnFirstRewards(bool applyFilters) => Get<FilterVictoryRewardsRequest, FilterVictoryRewardsResult>(victoryRewardsOnFirst, applyFilters);

    public CurrencyExpression[]? GetVictoryOnRetryRewards(bool applyFilters) => Get<FilterVictoryRewardsRequest, FilterVictoryRewardsResult>(victoryRewardsOnRetry, applyFilters);

    public CurrencyExpression[]? GetDefeatRewards(bool applyFilters) => Get<FilterDefeatRewardsRequest, FilterDefeatRewardsResult>(defeatRewards, applyFilters);

    public CurrencyExpression[]? GetOfflineRewards(bool applyFilters) => Get<FilterOfflineRewardsRequest, FilterOfflineRewardsResult>(offlineRewards, applyFilters);

    /// <summary>Returns the rewards for a victory; the first one has its own.</summary>
    public CurrencyExpression[]? GetVictoryRewards(bool applyFilters) => IsLevelCleared() ? GetVictoryOnRetryRewards(applyFilters) : GetVictoryOnFirstRewards(applyFilters);

    /// <summary>
    /// Pays the rewards for a victory, including those of skipped levels: a trial can be won before the levels that lead to it.
    /// </summary>
    public void ReceiveVictoryRewards()
    {
        var stage = GetStage()!;
        for (int level = stage.LevelCleared + 1; level < StageLevel; level++) CurrencyExpressionExtensions.Receive(stage.Definition.GetLevel(level).GetVictoryOnFirstRewards(true));
        CurrencyExpressionExtensions.Receive(GetVictoryRewards(true));
    }

    public void ReceiveKillRewards() => CurrencyExpressionExtensions.Receive(GetKillRewards(true));
    public void ReceiveDefeatRewards() => CurrencyExpressionExtensions.Receive(GetDefeatRewards(true));
    public void ReceiveOfflineRewards() => CurrencyExpressionExtensions.Receive(GetOfflineRewards(true));

    private CurrencyExpression[]? Get<TRequest, TResult>(RewardDefinition[]? rewards, bool applyFilters)
        where TRequest : FilterStageRewardsRequest, new() where TResult : FilterStageRewardsRequest, new()
    {
        var expressions = CurrencyExpressionExtensions.ToCurrencyExpression(rewards);
        if (expressions == null || !applyFilters) return expressions;
        var stage = GetStage()!;
        PingSystem.Ping(stage, new TRequest { Stage = stage, Expressions = expressions });
        PingSystem.Ping(stage, new TResult { Stage = stage, Expressions = expressions });
        return expressions;
    }
}

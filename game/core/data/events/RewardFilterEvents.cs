namespace Corvane.Halcyte.EventTypes;

/// <summary>
/// Base of messages about rewards that are about to be shown or paid. Listeners to a request change the amounts in place; the result
/// contains the final ones.
/// </summary>
public abstract class FilterStageRewardsRequest
{
    public GameStage Stage { get; init; } = null!;

    public IReadOnlyList<CurrencyExpression> Expressions { get; init; } = [];
}

public sealed class FilterKillRewardsRequest : FilterStageRewardsRequest;
public sealed class FilterKillRewardsResult : FilterStageRewardsRequest;
public sealed class FilterVictoryRewardsRequest : FilterStageRewardsRequest;
public sealed class FilterVictoryRewardsResult : FilterStageRewardsRequest;
public sealed class FilterDefeatRewardsRequest : FilterStageRewardsRequest;
public sealed class FilterDefeatRewardsResult : FilterStageRewardsRequest;
public sealed class FilterOfflineRewardsRequest : FilterStageRewardsRequest;
public sealed class FilterOfflineRewardsResult : FilterStageRewardsRequest;
